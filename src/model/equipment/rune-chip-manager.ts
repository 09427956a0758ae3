/** Fragments of runes. */
import { type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleRuneChip } from "#model/record/role-rune";

const stacks = (): RoleRuneChip[] => DataManager.roleBaseInfo.runeChipList;

export const RuneChipManager = {
	getHaveRuneChipNum: (chipId: RowId): number => DataManager.roleBaseInfo.getRuneChipNum(chipId),
	getRuneChipInfoById: (seqId: RowId): RoleRuneChip | null => stacks().find((chip) => same(chip.id, seqId)) ?? null,
	/** The stack that this kind of rune is composed from. */
	getRuneChipInfoByRuneId(runeId: RowId): RoleRuneChip | null {
		const rune = DataManager.getBaseRuneInfoById(runeId);
		return stacks().find((chip) => same(chip.runeChipId, rune?.chip)) ?? null;
	},
	/** What can be composed comes last. */
	getSortedRuneChipsList: (): RoleRuneChip[] => [
		...stacks().filter((chip) => !chip.getEnableCompound()),
		...stacks().filter((chip) => chip.getEnableCompound()),
	],
};
