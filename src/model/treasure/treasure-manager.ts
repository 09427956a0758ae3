/** Treasures. */
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleTreasure } from "#model/record/role-treasure";

export const TreasureManager = {
	/** Worn or not. */
	getHaveTreasureNum: (treasureId: RowId): number =>
		DataManager.roleBaseInfo.treasureList.filter((treasure) => treasure.treasureId === int(treasureId)).length,
	/** The lowest kind first. */
	getUnequipedTreasureList: (): RoleTreasure[] =>
		DataManager.roleBaseInfo.treasureList.filter((one) => !one.tankSeqId).sort((a, b) => a.treasureId - b.treasureId),
};
