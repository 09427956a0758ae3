/** The daily tasks with their chests, and the book of the main quests. */
import type { response1901, TaskEntry } from "#cfg/messages.gen";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_GET_TASK_LIST = "1901";
export const MSG_ID_GET_TASK_REWARD = "1902";
export const MSG_ID_GET_JIFEN_REWARD = "1903";
export const MSG_ID_GET_TAIPING_LIST = "4501";
export const MSG_ID_GET_TAIPING_REWARD = "4502";

/** The one `tasktype` that can be claimed. */
export const DAILY_TASK = 1;

export const MSG_Get_task_list = {
	serverInfo: {
		jifen: 0,
		jifenreward: "",
		jifenlevel: 0,
		dailynum: 0,
		daily: [] as TaskEntry[],
		achievenum: 0,
		achievement: [] as TaskEntry[],
	},

	send: request(MSG_ID_GET_TASK_LIST),
	// Builds the whole state anew, so a missing field falls back to 0, "" or an empty list and
	// never keeps its old value. The counts come from the lists: two entries in `dailytask` and no
	// `achievetask` give `dailynum` 2 and `achievenum` 0.
	recv(reply: Partial<response1901> = {}): void {
		const { jifen = 0, jifenreward = "", jifenlevel = 0, dailytask: daily = [], achievetask: achievement = [] } = reply;
		const counts = { dailynum: daily.length, achievenum: achievement.length };
		MSG_Get_task_list.serverInfo = { jifen, jifenreward, jifenlevel, daily, achievement, ...counts };
	},
};

export const MSG_Get_task_reward = {
	clientInfo: { taskid: 0 },

	// The task's id must stand in `clientInfo` before the call; the type is fixed, so achievements
	// cannot be claimed this way.
	send(callback: ReplyCallback<"1902">): void {
		const { taskid } = MSG_Get_task_reward.clientInfo;
		send(MSG_ID_GET_TASK_REWARD, { tasktype: DAILY_TASK, taskid }, callback);
	},
	// Keeps nothing of the reply: the lists in `MSG_Get_task_list` are not touched here, and what
	// the claim brought reaches the caller through its callback.
	recv(): void {},
};

export const MSG_Get_jifen_reward = {
	/** The chest's number. */
	clientInfo: { taskid: 0 },

	send(callback: ReplyCallback<"1903">): void {
		send(MSG_ID_GET_JIFEN_REWARD, MSG_Get_jifen_reward.clientInfo, callback);
	},
	recv(): void {},
};

export const MSG_Get_taiping_list = {
	send: request(MSG_ID_GET_TAIPING_LIST),
};

export const MSG_Get_taiping_reward = {
	send: request(MSG_ID_GET_TAIPING_REWARD),
};
