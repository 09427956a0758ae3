/** A treasure is fed with others. Their experience fills its levels, and each point of it costs a coin. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleTreasure } from "#model/record/role-treasure";
import { isExperience, TreasureManager } from "./treasure-manager";

/** So many can be fed at once. */
export const MOST_FODDER = 10;
/** From this quality on a treasure is too good to be fed without being asked for. */
const PRECIOUS = 4;

/** By quality. */
const LEVEL_EXP: Readonly<Record<number, keyof ConfigRow<"TreasureRefine">>> = {
	3: "StrengthExpBlue",
	4: "StrengthExpPurple",
	5: "StrengthExpOrange",
	6: "StrengthExpRed",
};

const top = (): number => DataManager.getMaxTreasureUpgradeLevel();

/** What fills this level. */
export function getTotalExp(level: number, quality: number): number {
	const column = LEVEL_EXP[quality];
	return column ? int(DataManager.getBaseTreasureRefineById(level)?.[column] ?? 0) : 0;
}

/** What it takes from level 1 to this one. */
export function getTheTreasureTotalIntensifyExp(level: number, quality: number): number {
	let sum = 0;
	for (let each = 1; each < Math.min(level, top()); each++) sum += getTotalExp(each, quality);
	return sum;
}

export const getCurTreasureMaxExp = (treasure: RoleTreasure): number =>
	getTheTreasureTotalIntensifyExp(top(), treasure.getQuality());

/** All that it has been fed. */
export const accumulatedExp = (treasure: RoleTreasure): number =>
	getTheTreasureTotalIntensifyExp(treasure.treasureStrengthLevel, treasure.getQuality()) + treasure.treasureexp;

/** What it lacks of its next level. */
export const getMissingExp = (treasure: RoleTreasure): number =>
	Math.max(0, getTotalExp(treasure.treasureStrengthLevel, treasure.getQuality()) - treasure.treasureexp);

/** What these are worth as food, and so what feeding them costs. */
export const checkForExp = (fodder: readonly RoleTreasure[]): number =>
	fodder.reduce((sum, one) => sum + int(one.getBaseInfo()?.exp ?? 0) + accumulatedExp(one), 0);

/** Where a treasure stands after a meal. To leave its level it takes more than fills it; each further one, just that. */
export function afterFeeding(treasure: RoleTreasure, exp: number): { level: number; exp: number } {
	const span = (level: number): number => getTotalExp(level, treasure.getQuality());
	let level = treasure.treasureStrengthLevel;
	let rest = treasure.treasureexp + exp;
	if (span(level) > 0 && rest > span(level)) while (level < top() && rest >= span(level)) rest -= span(level++);
	return { level, exp: rest };
}

/** Cheap food, the lowest kind first, and no more of it than the top level takes. */
export function autoFodder(treasure: RoleTreasure): RoleTreasure[] {
	const cheap = TreasureManager.getFodderList(treasure).filter(
		(one) => one.getQuality() < PRECIOUS || isExperience(one),
	);
	const room = getCurTreasureMaxExp(treasure) - accumulatedExp(treasure);
	const chosen: RoleTreasure[] = [];
	for (const one of TreasureManager.sortByTreasureId(cheap).slice(0, MOST_FODDER)) {
		chosen.push(one);
		if (checkForExp(chosen) >= room) break;
	}
	return chosen;
}
