/** Tasks. */
import { pending } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** Claims a chest of the daily tasks' points; its number is set in `clientInfo` before `send`. */
export const MSG_Get_jifen_reward = {
	clientInfo: { taskid: 0 },
	send: (_callback: ReplyCallback): void => pending("MSG_Get_jifen_reward.send", undefined),
};
