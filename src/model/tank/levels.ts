/**
 * What levels cost. A hero's experience is a running total since level 1, and each point of it costs a coin. 0 stands
 * for the beginning of the level, whichever it is.
 */
import type { TableColumns } from "#cfg/columns.gen";
import { int, type RowId } from "#cfg/table";
import { session } from "#model/session";
import { TANKQUALITY_ID } from "./kinds";

export interface LevelUpInfo {
	levelNum: number;
	needExp: number;
}

export interface LevelAndExp {
	level: number;
	/** Above the beginning of the level. */
	exp: number;
}

const COLUMNS: Readonly<Record<number, Exclude<TableColumns["UpgradeInfo"], "Lead" | "roleexp">>> = {
	[TANKQUALITY_ID.LEAD]: "orangeexp",
	[TANKQUALITY_ID.WHITE]: "whiteexp",
	[TANKQUALITY_ID.GREEN]: "greenexp",
	[TANKQUALITY_ID.BLUE]: "blueexp",
	[TANKQUALITY_ID.PURPLE]: "purpleexp",
	[TANKQUALITY_ID.ORANGE]: "orangeexp",
	[TANKQUALITY_ID.RED]: "redexp",
};

/** In all rules `quality` does not count for the lead. */
export const TankLevels = {
	/** No hero rises above the player. */
	getMaxTankLevel: (): number => session.roleBaseInfo.level,

	/** All the experience that it takes to come to a level; 0 beyond the last one. */
	getAllExpByQuaAndLevel(isLead: boolean, quality: RowId, level: number): number {
		const column = COLUMNS[isLead ? TANKQUALITY_ID.LEAD : int(quality)];
		const row = column && session.getBaseUpgradeInfoById(level - 1);
		return row ? int(row[column]) : 0;
	},

	/** What is missing to the next level. */
	getNeedExpOfLevelUp(isLead: boolean, quality: RowId, level: number, exp: number): number {
		const current = exp || TankLevels.getAllExpByQuaAndLevel(isLead, quality, level);
		return Math.max(1, TankLevels.getAllExpByQuaAndLevel(isLead, quality, level + 1) - current);
	},

	/** From the beginning of this level to that of a later one. */
	getNeedExpOfLevelUpTimes: (isLead: boolean, quality: RowId, level: number, times: number): number =>
		TankLevels.getAllExpByQuaAndLevel(isLead, quality, level + times) -
		TankLevels.getAllExpByQuaAndLevel(isLead, quality, level),

	/** How many levels the coins pay for, `most` of them at most. The player's own level is no limit here. */
	getLevelUpInfoByExp(
		isLead: boolean,
		quality: RowId,
		level: number,
		exp: number,
		coin: number,
		most: number,
	): LevelUpInfo {
		const current = exp || TankLevels.getAllExpByQuaAndLevel(isLead, quality, level);
		let levelNum = 0;
		let needExp = 0;
		while (levelNum < most) {
			const next = TankLevels.getNeedExpOfLevelUp(isLead, quality, level + levelNum, current + needExp);
			if (needExp + next > coin) break;
			needExp += next;
			levelNum++;
		}
		return { levelNum, needExp };
	},

	getCostGoldByExp: (exp: number): number => exp,

	/** The level that a total stands for. */
	getLevelAndExpByAllExp(isLead: boolean, quality: RowId, total: number): LevelAndExp {
		const last = session.getBaseUpgradeInfoById.series().length + 1;
		const startOf = (level: number): number => TankLevels.getAllExpByQuaAndLevel(isLead, quality, level);
		let level = 1;
		while (level < last && total >= startOf(level + 1)) level++;
		return { level, exp: level < last ? total - startOf(level) : 0 };
	},
	getFinalLevelAndExpBySupport: (isLead: boolean, quality: RowId, total: number, added: number): LevelAndExp =>
		TankLevels.getLevelAndExpByAllExp(isLead, quality, total + added),

	/** What is missing to a later level. */
	getNeedExpByQuaAndCurExp: (quality: RowId, total: number, target: number): number =>
		TankLevels.getLevelAndExpByAllExp(false, quality, total).level >= target
			? 0
			: TankLevels.getAllExpByQuaAndLevel(false, quality, target) - total,

	/** Whether the player himself can rise from this level. */
	canLeadRise: (level: number): boolean => session.getBaseLevelUpById(level + 1) !== null,
	/** What he needs for it. */
	getLevelUpExpOfLead: (level: RowId): number => int(session.getBaseUpgradeInfoById(level)?.roleexp ?? 0),
};
