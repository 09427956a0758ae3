import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { GoToAnywhere } from "#ui/framework/jump-table";

export const FEATURES_TOLD = 3;

/** The level from which a jump's feature is open. */
export const openingLevelOf = (jumpId: RowId): number =>
	int(DataManager.getBaseFunctionOpenById(DataManager.getBaseJumpById(jumpId)?.lv ?? 0)?.onLv) || 0;

/**
 * The jumps that a rise to a level tells of, the earliest first. They stand in the row of the level before. An empty
 * place gives way to the next to come, and when none is left, to the latest that came.
 */
export function featuresAround(level: number): string[] {
	const rows = DataManager.getBaseLevelUpById.all();
	const own = Math.max(0, level - 2);
	const nearestFirst = [...rows.slice(own), ...rows.slice(0, own).reverse()];
	const jumps = new Set(nearestFirst.flatMap(({ kaifangA, kaifangB, kaifangC }) => [kaifangA, kaifangB, kaifangC]));
	const told = [...jumps].filter(GoToAnywhere.leadsSomewhere).slice(0, FEATURES_TOLD);
	return told.sort((one, other) => openingLevelOf(one) - openingLevelOf(other));
}
