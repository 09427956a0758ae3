/** Treasures. */
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleTreasure } from "#model/record/role-treasure";

/** Kinds from this one on are not worn: they are food for the others. */
const EXPERIENCE = 3;
export const isExperience = (treasure: RoleTreasure): boolean => int(treasure.getBaseInfo()?.TreasureT) >= EXPERIENCE;

/** By quality. */
const LEVEL_EXP: Readonly<Record<number, keyof ConfigRow<"TreasureRefine">>> = {
	3: "StrengthExpBlue",
	4: "StrengthExpPurple",
	5: "StrengthExpOrange",
	6: "StrengthExpRed",
};

export const TreasureManager = {
	/** Worn or not. */
	getHaveTreasureNum: (treasureId: RowId): number =>
		DataManager.roleBaseInfo.treasureList.filter((treasure) => treasure.treasureId === int(treasureId)).length,
	/** The lowest kind first. */
	getUnequipedTreasureList: (): RoleTreasure[] =>
		DataManager.roleBaseInfo.treasureList.filter((one) => !one.tankSeqId).sort((a, b) => a.treasureId - b.treasureId),

	/** What a treasure can be fed with: others that have not grown, those made for it last. */
	getFodderList: (grown: RoleTreasure): RoleTreasure[] =>
		TreasureManager.getUnequipedTreasureList()
			.filter((one) => one.id !== grown.id && one.treasureStrengthLevel === 1 && one.treasureRefiningLevel === 0)
			.sort((a, b) => Number(isExperience(a)) - Number(isExperience(b))),
	/** What it lacks of its next level. */
	getMissingExp(treasure: RoleTreasure): number {
		const column = LEVEL_EXP[treasure.getQuality()];
		const level = DataManager.getBaseTreasureRefineById(treasure.treasureStrengthLevel);
		return column && level ? int(level[column]) - treasure.treasureexp : 0;
	},
};
