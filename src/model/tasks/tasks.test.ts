/*
 * Checks the daily task rules on literal states and on the real config tables. Sorting and chest
 * states run on literals, while chest rewards and the day's total are compared with table rows, so
 * new table values needn't break them.
 */
import { expect, test } from "vitest";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { CHESTS, chestReward, chestState, FULL_POINTS, getSortTaskList } from "./tasks";

test("what can be claimed stands on top, what was claimed at the bottom", () => {
	// Integer keys are listed ascending, so the reversed input runs 9, 7, 3, 2, 1 and both equal
	// pairs need the tie-break by id.
	const states = { 7: 1, 2: 2, 9: 5, 1: 0, 3: 1 };
	const tasks = Object.entries(states).map(([id, isreward]) => ({ id: int(id), isreward }));
	expect(getSortTaskList(tasks.reverse()).map(({ id }) => id)).toEqual([3, 7, 1, 9, 2]);
});

test.each([
	[29, "", [0, 0, 0, 0]],
	[30, "", [true, 0, 0, 0]],
	[95, "1,2,", [-1, -1, true, 0]],
	[120, "3", [true, true, -1, true]],
])("the chests at %i points, with '%s' claimed", (jifen, jifenreward, states) => {
	expect(CHESTS.map((chest) => chestState(chest, { jifen, jifenreward }))).toEqual(states);
});

test.each([
	["Levelb", -1, "jianglia"],
	["Levelc", -1, "jianglib"],
	["Levelc", 0, "jianglic"],
	["Levelf", 20, "jianglif"],
] as const)("a chest pays by level: %s %i gives %s", (threshold, beyond, reward) => {
	// The level is built from the row's own threshold: -1 lands one below it, in the next lower
	// band.
	const row = DataManager.getBaseTaskJifenInfoById(2);
	expect(chestReward(2, int(row?.[threshold]) + beyond)).toBe(row?.[reward]);
});

test("all tasks of a day fill the bar", () => {
	expect(DataManager.getBaseTaskInfoById.all().reduce((sum, { jifen }) => sum + int(jifen), 0)).toBeGreaterThanOrEqual(
		FULL_POINTS,
	);
});
