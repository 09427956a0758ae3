/** Fragments of runes. */
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export const RuneChipManager = {
	getHaveRuneChipNum: (chipId: RowId): number =>
		DataManager.roleBaseInfo.runeChipList.find((chip) => chip.runeChipId === int(chipId))?.runeChipNum ?? 0,
};
