/**
 * Daily tasks count today's deeds. The book's quests count deeds of all time, or look at what the player has now.
 * The server alone reads `jifen` and `opens` of the table `task_daily`, and `tasks` and `need` of `Task_guide`.
 */
import type { MissionEntry, response4501, TaskEntry } from "#cfg/messages.gen";
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { CHESTS, chestReward, chestState, groupOf, TASK_STATE, targetOf } from "#model/tasks/tasks";
import {
	DAILY_TASK,
	MSG_ID_GET_JIFEN_REWARD,
	MSG_ID_GET_TAIPING_LIST,
	MSG_ID_GET_TAIPING_REWARD,
	MSG_ID_GET_TASK_LIST,
	MSG_ID_GET_TASK_REWARD,
} from "#msg/tasks";
import { type Account, complete, everyDay, fill, type PlayerRecord } from "../accounts";
import { type Deed, did, isDeed } from "../deeds";
import { grant } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";

declare module "../accounts" {
	interface Account {
		/** The tasks and chests that were claimed today, the book's current group, and how many it then had. */
		tasks: { claimed: number[]; chests: number[]; group: number; groups?: number };
	}
}

/** Of the book by which the oldest accounts were stored. */
const FIRST_GROUPS = 7;

/** New groups stand before the last one, whose prize is given once: who has finished the book stays finished. */
complete((account) => {
	account.tasks ??= { claimed: [], chests: [], group: 1 };
	const { tasks } = account;
	const groups = DataManager.getTaskGuideInfoById.all().length;
	if (tasks.group > (tasks.groups ?? FIRST_GROUPS)) tasks.group = groups + 1;
	tasks.groups = groups;
});
everyDay(({ tasks }) => {
	tasks.claimed = [];
	tasks.chests = [];
});
/** The middle of a day, and of the book. */
fill((account) => {
	Object.assign(account.tasks, { claimed: [1, 3, 4, 7], chests: [1], group: 5 });
	did(account, "equipStrengthen", 3);
	did(account, "heroLevelUp", 2);
	did(account, "dailyDungeon");
	did(account, "equipRefine", 5);
});

// ---- daily tasks

type Daily = ConfigRow<"task_daily">;

function entryOf({ tasks, deeds }: Account, row: Daily): TaskEntry {
	const { measure, goal } = targetOf(row);
	const id = int(row.id);
	const finishnum = Math.min(goal, deeds.today[measure as Deed] ?? 0);
	const state = finishnum < goal ? TASK_STATE.UNFINISHED : TASK_STATE.FINISHED;
	return { id, finishnum, jifen: int(row.jifen), isreward: tasks.claimed.includes(id) ? TASK_STATE.CLAIMED : state };
}

/** Nobody is asked for what he may not do yet. */
const dailiesOf = (account: Account): Daily[] =>
	DataManager.getBaseTaskInfoById.all().filter(({ opens }) => opens === "0" || isOpenTo(account, int(opens)));

const pointsOf = ({ tasks }: Account) => ({
	jifen: tasks.claimed.reduce((sum, id) => sum + int(DataManager.getBaseTaskInfoById(id)?.jifen ?? 0), 0),
	jifenreward: tasks.chests.join(","),
});

handle(MSG_ID_GET_TASK_LIST, (account) => ({
	...pointsOf(account),
	jifenlevel: account.role.roleinfo.level,
	dailytask: dailiesOf(account).map((row) => entryOf(account, row)),
	achievetask: [],
}));

handle(MSG_ID_GET_TASK_REWARD, (account, { tasktype, taskid = 0 }) => {
	const row = dailiesOf(account).find(({ id }) => int(id) === taskid);
	if (tasktype !== DAILY_TASK || !row || entryOf(account, row).isreward !== TASK_STATE.FINISHED) return REFUSED;
	account.tasks.claimed.push(taskid);
	grant(account, row.rewards);
	return {};
});

handle(MSG_ID_GET_JIFEN_REWARD, (account, { taskid: chest = 0 }) => {
	if (!CHESTS.includes(chest) || chestState(chest, pointsOf(account)) !== true) return REFUSED;
	account.tasks.chests.push(chest);
	grant(account, chestReward(chest, account.role.roleinfo.level));
	return {};
});

// ---- the book

const highest = (values: number[]): number => Math.max(0, ...values);

/** Measures that are no deeds: it does not matter when or how the player came by these. */
const STANDINGS: Readonly<Record<string, (role: PlayerRecord) => number>> = {
	level: ({ roleinfo }) => roleinfo.level,
	power: ({ roleinfo }) => roleinfo.fight,
	cities: ({ roleeventcity }) => roleeventcity.filter(({ isCross }) => isCross).length,
	lineup: ({ rolematrix: { Site1, Site2, Site3, Site4, Site5, Site6 } }) =>
		[Site1, Site2, Site3, Site4, Site5, Site6].filter((id) => int(id) > 0).length,
	heroLevel: ({ roletank }) => highest(roletank.map(({ tankLevel }) => tankLevel)),
	gearWorn: ({ roleequip }) => roleequip.filter(({ tankSeqId }) => int(tankSeqId) > 0).length,
	gearLevel: ({ roleequip }) => highest(roleequip.map(({ equipStrengthLevel }) => equipStrengthLevel)),
};

/** `measure`: a standing, or a deed, which counts for all time. */
export const measured = ({ role, deeds }: Account, measure: string): number =>
	STANDINGS[measure]?.(role) ?? deeds.ever[measure as Deed] ?? 0;
export const isMeasure = (name: string): boolean => name in STANDINGS || isDeed(name);

function missionOf(account: Account, row: ConfigRow<"Task_pool">, isPast: boolean): MissionEntry {
	const { measure, goal } = targetOf(row);
	const value = isPast ? goal : measured(account, measure);
	return { taskId: int(row.id), currentValue: Math.min(value, goal), needValue: goal, isFinish: value >= goal };
}

function bookOf(account: Account): response4501 {
	const groupId = account.tasks.group;
	const group = groupOf(groupId);
	const isAllFinish = int(group?.id) !== groupId;
	const missionList = entries(group?.tasks)
		.flatMap((id) => DataManager.getTaskPoolInfoById(id) ?? [])
		.map((row) => missionOf(account, row, isAllFinish));
	const needFinish = int(group?.need);
	const currentFinish = Math.min(needFinish, missionList.filter(({ isFinish }) => isFinish).length);
	const isCanGetReward = !isAllFinish && currentFinish === needFinish;
	return { groupId, missionList, currentFinish, needFinish, isAllFinish, isCanGetReward };
}

handle(MSG_ID_GET_TAIPING_LIST, bookOf);

handle(MSG_ID_GET_TAIPING_REWARD, (account) => {
	if (!bookOf(account).isCanGetReward) return REFUSED;
	grant(account, groupOf(account.tasks.group++)?.task_reward ?? "");
	return {};
});
