/** The rules of the daily tasks, of the chests that their points earn, and of the book of the main quests. */
import type { TaskEntry } from "#cfg/messages.gen";
import { getIconPath } from "#cfg/res";
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";

/** Values of a daily task's `isreward`. Any other counts as not finished. */
export const TASK_STATE = { UNFINISHED: 0, FINISHED: 1, CLAIMED: 2 } as const;

export const CHESTS = [1, 2, 3, 4];
const POINTS_A_CHEST = 30;
/** What all tasks of a day give together. */
export const FULL_POINTS = 150;

/** What waits to be claimed, by the last look at the daily tasks and at the book. */
export interface Claimable {
	canGetTaskReward: boolean;
	canGetTaiPingReward: boolean;
}
/** Somebody has looked at one of them; the news is that part of `Claimable`. */
export const TASKS_SEEN = "the tasks were looked at";

/** A `target` of either table: "3,bossWin,2" has icon 3, and is done when the server has counted `bossWin` twice. */
export function targetOf(row: { target: string }): { icon: string; measure: string; goal: number } {
	const [icon = "", measure = "", goal] = entries(row.target, ",");
	return { icon, measure, goal: int(goal) };
}

// ---- daily tasks

function rankOf({ isreward }: TaskEntry): number {
	if (isreward === TASK_STATE.FINISHED) return 0;
	return isreward === TASK_STATE.CLAIMED ? 2 : 1;
}

/** What can be claimed comes first, what was claimed last. */
export const getSortTaskList = (tasks: readonly TaskEntry[]): TaskEntry[] =>
	[...tasks].sort((one, other) => rankOf(one) - rankOf(other) || (one.id ?? 0) - (other.id ?? 0));

interface Points {
	jifen: number;
	jifenreward: string;
}

/** True: the chest can be claimed now; -1: it has been; 0: not yet. */
export type ChestState = true | 0 | -1;

export function chestState(chest: number, { jifen, jifenreward }: Points): ChestState {
	if (entries(jifenreward, ",").map(int).includes(chest)) return -1;
	return jifen >= chest * POINTS_A_CHEST || 0;
}

export const hasDailyReward = (day: Points & { daily: readonly TaskEntry[] }): boolean =>
	day.daily.some(({ isreward }) => isreward === TASK_STATE.FINISHED) ||
	CHESTS.some((chest) => chestState(chest, day) === true);

/** From the highest. */
const LEVEL_BANDS = ["f", "e", "d", "c", "b"] as const;

/** What a chest holds for a player of this level. */
export function chestReward(chest: number, level: number): string {
	const row = DataManager.getBaseTaskJifenInfoById(chest);
	return row?.[`jiangli${LEVEL_BANDS.find((band) => level >= int(row[`Level${band}`])) ?? "a"}`] ?? "";
}

// ---- the book

/** Past its last group the book stays open at that one. */
export const groupOf = (groupId = 0): ConfigRow<"Task_guide"> | null =>
	DataManager.getTaskGuideInfoById(groupId) ?? DataManager.getTaskGuideInfoById(groupId - 1);

interface Quest {
	name: string;
	/** The path of its picture, if it has one. */
	icon: string;
	/** 0: it is done in no one place. */
	jumpId: number;
	jumpName: string;
}

export function questOf(taskId = 0): Quest {
	const row = DataManager.getTaskPoolInfoById(taskId);
	const icon = row && DataManager.getBaseTaskIcon(targetOf(row).icon)?.Icon;
	const jumpId = int(row?.tiaozhuan) || 0;
	const jumpName = jumpId ? DataManager.getBaseJumpById(jumpId)?.name : "";
	return { name: row?.name ?? "", icon: icon ? getIconPath(icon) : "", jumpId, jumpName: jumpName ?? "" };
}
