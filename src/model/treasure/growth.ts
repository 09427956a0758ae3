/** What a treasure gives at a level, what refining and merging it cost, and what keeps it from growing. */
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { atTop, type Gate, locked, saying } from "#model/equipment/gates";
import { Formats } from "#model/formats";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { countIn } from "#model/record/banner-rules";
import type { RoleTreasure } from "#model/record/role-treasure";
import { type Bonus, bonusesOf } from "#model/tables/attribute-maps";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { FLAG, isExperience, TreasureManager } from "./treasure-manager";

/**
 * The union 1 | 2 | 3, so a way added to `FLAG` won't compile until `GATES` has an entry for it.
 */
export type TreasureGrowth = (typeof FLAG)[keyof typeof FLAG];

export const JINGLIANSHI_ID = 70038;
export const BAOWU_RONGJINSHI_ID = 78001;

/** Only these merge, and win skills. */
export const isRed = (treasure: RoleTreasure): boolean => treasure.getQuality() >= TANKQUALITY_ID.RED;

export const isFullyStrengthened = (one: RoleTreasure): boolean => one.getUpgradeLevel() >= one.getMaxUpgradeLevel();
export const isFullyRefined = (one: RoleTreasure): boolean => one.getRefineLevel() >= one.getMaxRefineLevel();
export const isFullyMerged = (one: RoleTreasure): boolean =>
	one.getMergeLevel() >= DataManager.getMaxTreasureGoldLevel();

// ---- what it gives

export const strengthBonuses = (treasure: RoleTreasure, level?: number): Bonus[] =>
	bonusesOf(treasure.getBaseInfo()?.TreasureAttrT, treasure.getUpgradeEffect(level)).map(([id, value]) => [
		id,
		Formats.cutToTenths(value),
	]);
/**
 * Unlike the strength bonuses, these are not cut to tenths.
 */
export const refineBonuses = (treasure: RoleTreasure, level?: number): Bonus[] =>
	bonusesOf(treasure.getBaseInfo()?.TreasureAttr, treasure.getRefineEffect(level));

const MOST_MERGE_BONUSES = 4;
/**
 * Takes the first four entries of the record in key order, which for whole-number keys is
 * ascending. Without a level it uses the present one.
 */
export const mergeBonuses = (treasure: RoleTreasure, level = treasure.treasureMergeLevel): Bonus[] =>
	Object.entries(DataManager.getBaseTreasureMergeInfo(treasure.treasureId, level))
		.slice(0, MOST_MERGE_BONUSES)
		.map(([attribute, value]) => [int(attribute), value]);

// ---- what the next level costs; at the top, what the last one did

export interface StepCost {
	coins: number;
	stones: number;
	mergeStones: number;
	copies: number;
}

export function refineCost(treasure: RoleTreasure): StepCost {
	// The cap keeps the lookup on the last row: with a maximum of 5, level 4 reads row 5 and level
	// 5 reads row 5 again. A missing row costs nothing.
	const level = Math.min(treasure.treasureRefiningLevel + 1, treasure.getMaxRefineLevel());
	const {
		ConsumeCoin = 0,
		TreasureRefine = 0,
		ConsumeTreasure = 0,
	} = DataManager.getBaseTreasureRefineById(level) ?? {};
	return { coins: int(ConsumeCoin), stones: int(TreasureRefine), mergeStones: 0, copies: int(ConsumeTreasure) };
}

export function mergeCost({ treasureMergeLevel: level }: RoleTreasure): StepCost {
	// Here the top shows itself by the lack of a row for the next level; the present level's row
	// then stands in. If that is missing too, no copies are asked.
	const row = DataManager.getTreasureMergeCostByLevel(level + 1) ?? DataManager.getTreasureMergeCostByLevel(level);
	// `costitem` is read by position: stones, coins, then merge stones. Reordering that column
	// would swap the costs without an error.
	const count = (place: number): number => countIn(row?.costitem, place);
	return { stones: count(0), coins: count(1), mergeStones: count(2), copies: int(row?.costtreasure ?? 0) };
}

/** Spare treasures of its own kind; those that hold least experience are given first. */
export const copiesOf = (treasure: RoleTreasure): RoleTreasure[] =>
	TreasureManager.getFodderList(treasure)
		.filter((one) => one.treasureId === treasure.treasureId)
		.sort((a, b) => a.treasureexp - b.treasureexp);

// ---- what stands in the way

export const mergeTabGate = (treasure: RoleTreasure): Gate | null =>
	isFullyStrengthened(treasure) ? null : saying(makeStr(STRID.BWQHNJKQ, treasure.getMaxUpgradeLevel()));

/**
 * Label and tip for experience treasures, as keys of `STRID`; `as const` keeps them literal so
 * that they can index it.
 */
const FOOD = {
	[FLAG.INTENSIFY]: ["BKSJ", "JYBWQH"],
	[FLAG.REFINE]: ["BKJL", "JYBWJL"],
	[FLAG.MERGE]: ["BKRJ", "JYBWJG"],
} as const;

/**
 * In each entry the first gate that isn't null wins, so the order decides which reason the player
 * sees: a locked function is reported before a reached top.
 */
const GATES: Record<TreasureGrowth, (treasure: RoleTreasure) => Gate | null> = {
	[FLAG.INTENSIFY]: (one) =>
		locked(LEVELLIMIT_TYPE.TREASURE_QIANGHUA) ?? atTop(isFullyStrengthened(one), STRID.BWQHYDSX),
	[FLAG.REFINE]: (one) => locked(LEVELLIMIT_TYPE.TREASURE_JINLIAN) ?? atTop(isFullyRefined(one), STRID.BWJLYD),
	// Quality comes first, then full strengthening, then the top merge level. A treasure below red
	// is thus told of its quality even when it isn't fully strengthened.
	[FLAG.MERGE]: (one) =>
		isRed(one) ? (mergeTabGate(one) ?? atTop(isFullyMerged(one), makeStr(STRID.YDSX, STRID.RJ))) : saying(STRID.PJBZ),
};

/** Null when the way is open. */
export function growthGate(treasure: RoleTreasure, growth: TreasureGrowth): Gate | null {
	const [label, tip] = FOOD[growth];
	// Experience treasures are turned away before `GATES` is asked, so for them neither level nor
	// lock matters and the result is never null.
	return isExperience(treasure) ? { label: STRID[label], tip: STRID[tip] } : GATES[growth](treasure);
}
