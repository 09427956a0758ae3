/** Runes. */
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export const RuneManager = {
	/** Each record is one rune. */
	getHaveRuneNum: (runeId: RowId): number =>
		DataManager.roleBaseInfo.runeList.filter((rune) => rune.runeId === int(runeId)).length,
};
