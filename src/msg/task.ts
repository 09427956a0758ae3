/** Tasks. */
import { pending } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** Claims a chest of the daily tasks' points; its number is set in `clientInfo` before `send`. */
export const MSG_Get_jifen_reward = {
	clientInfo: { taskid: 0 },
	send: (_callback: ReplyCallback): void => pending("MSG_Get_jifen_reward.send", undefined),
};

/** How the main quests stand. */
export const MSG_Get_taiping_list = {
	send: (_callback: (reply: { isCanGetReward?: number } | undefined, stateCode: number) => void): void =>
		pending("MSG_Get_taiping_list.send", undefined),
};

/** How the daily tasks stand: each one's `isreward` is 1 while it waits to be claimed. */
export const MSG_Get_task_list = {
	serverInfo: { jifen: 0, jifenreward: "", daily: [] as { isreward?: number }[] },
	send: (_callback: ReplyCallback): void => pending("MSG_Get_task_list.send", undefined),
	recv: (_reply: unknown): void => pending("MSG_Get_task_list.recv", undefined),
};
