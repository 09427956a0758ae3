/** Runes. */
import { int, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleRune } from "#model/record/role-rune";

/**
 * Both lookups scan the player's rune list anew at each call and keep nothing between calls.
 */
export const RuneManager = {
	/** Each record is one rune. */
	getHaveRuneNum: (runeId: RowId): number =>
		DataManager.roleBaseInfo.runeList.filter((rune) => rune.runeId === int(runeId)).length,
	// `seqId` is matched against a record's own `id`, not its kind `runeId`; null when none
	// matches.
	getRuneInfoById: (seqId: RowId): RoleRune | null =>
		DataManager.roleBaseInfo.runeList.find((rune) => same(rune.id, seqId)) ?? null,
};
