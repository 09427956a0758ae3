import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { GoToAnywhere } from "#ui/framework/jump-table";

export const FEATURES_TOLD = 3;

/** The level from which a jump's feature is open. */
export const openingLevelOf = (jumpId: RowId): number =>
	int(DataManager.getBaseFunctionOpenById(DataManager.getBaseJumpById(jumpId)?.lv ?? 0)?.onLv) || 0;

/**
 * The jumps that a rise from one level to another tells of, the earliest first: what has opened on the way, the weightiest
 * of each level before the rest; else the next to come; and when none is left, the latest that came. What a level opens
 * stands in the row of the level before it.
 */
export function featuresAround(level: number, former = level - 1): string[] {
	const rows = DataManager.getBaseLevelUpById
		.all()
		.map(({ kaifangA, kaifangB, kaifangC }) => [kaifangA, kaifangB, kaifangC]);
	const [before, after] = [rows.slice(0, level - 1).reverse(), rows.slice(level - 1)];
	const opened = before.slice(0, level - former);
	const byWeight = [0, 1, 2].flatMap((column) => opened.map((row) => row[column] ?? ""));
	const jumps = new Set([...byWeight, ...after.flat(), ...before.flat()]);
	const told = [...jumps].filter(GoToAnywhere.leadsSomewhere).slice(0, FEATURES_TOLD);
	return told.sort((one, other) => openingLevelOf(one) - openingLevelOf(other));
}
