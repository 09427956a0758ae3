/** Fragments of runes. */
import type { RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export const RuneChipManager = {
	getHaveRuneChipNum: (chipId: RowId): number => DataManager.roleBaseInfo.getRuneChipNum(chipId),
};
