/** Treasures. */
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export const TreasureManager = {
	/** Worn or not. */
	getHaveTreasureNum: (treasureId: RowId): number =>
		DataManager.roleBaseInfo.treasureList.filter((treasure) => treasure.treasureId === int(treasureId)).length,
};
