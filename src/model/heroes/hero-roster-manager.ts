/**
 * The hero collection: pages of hero kinds, with tasks that give bonuses. It is dormant: every question is answered at
 * once with nothing or no, whatever the tables and the player record hold. Its screens are built to these records.
 */
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { ofKind } from "#model/tank/lookups";
import { rosterBonuses } from "#model/tank/roster-bonuses";

export interface RosterFinish {
	/** The condition is met. */
	isFinish: boolean;
	/** The player has activated the task. */
	isActive: boolean;
	reachedNum: number;
	allNum: number;
	/** The task before it, if there is one, is in force. */
	isPreFinish: boolean;
}

export interface RosterTask {
	baseInfo: ConfigRow<"PMReward">;
	finishInfo: RosterFinish;
}

export type RosterPage = ConfigRow<"PMPokedex"> & { taskList: RosterTask[] };

export interface RosterCamp {
	camp: number;
	list: ConfigRow<"PMPokedex">[];
	/** Tasks in force, of so many. */
	reachedNum: number;
	allNum: number;
	/** Some task can be activated. */
	isRedDot: boolean;
}

export const isInForce = ({ isFinish, isPreFinish, isActive }: RosterFinish): boolean =>
	isFinish && isPreFinish && isActive;

const notBegun = (isPreFinish = false): RosterFinish => ({
	isFinish: false,
	isActive: false,
	reachedNum: 0,
	allNum: 0,
	isPreFinish,
});

/** How far some heroes bring a task: each of its kinds counts with its best hero, of either form. */
const progressBy =
	(measure: (hero: RoleTank) => number) =>
	(kindIds: readonly RowId[], heroes: readonly RoleTank[], target: number): number => {
		const best = (kindId: RowId): number => Math.max(0, ...heroes.filter(ofKind(kindId)).map(measure));
		const reached = kindIds.reduce<number>((sum, kindId) => sum + best(kindId), 0);
		return Math.min(reached, target);
	};

export const HeroRosterManager = {
	...rosterBonuses,

	getAllCampRosterList: (): RosterCamp[] => [],
	getHeroRosterPageByCamp: (_camp: number): RosterPage[] => [],
	/** By task id. */
	getRosterTaskList: (_heroes?: readonly RoleTank[]): Map<string, RosterTask> =>
		new Map(
			DataManager.getBasePMRewardInfoById
				.all()
				.map((baseInfo) => [baseInfo.ID, { baseInfo, finishInfo: notBegun(int(baseInfo.FrontID) === 0) }]),
		),
	getRosterTaskFinishInfo: (_taskId: RowId, _heroes?: readonly RoleTank[]): RosterFinish => notBegun(),
	getHaveActiveRosterTaskList: (): ConfigRow<"PMReward">[] => [],

	getHaveHeroNum: progressBy(() => 1),
	getHeroLevelSum: progressBy((hero) => hero.tankLevel),
	getHeroBreakSum: progressBy((hero) => hero.tankBreakthrough),
	getHeroDestinySun: progressBy((hero) => hero.tankReformLevel),
	getRedQualityHeroNum: progressBy((hero) => Number(hero.getQuality() === TANKQUALITY_ID.RED)),

	/** Whether fewer tasks would be in force without the heroes of these sequence ids. */
	isBreakRosterTaskByCostHeros: (_heroIds: readonly string[]): boolean => false,
	/** Whether a locked page guards this hero kind, or this fragment. */
	isHeroLockedByRoster: (_kindOrChipId: RowId): boolean => false,
	isRosterShowRedDot: (): boolean => false,
};
