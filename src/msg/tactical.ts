/** Tactics. */
import { pending } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** Claims a reward of the tactics mastery. */
export const MSG_tactical_reward = {
	send: (_id: number, _callback: ReplyCallback): void => pending("MSG_tactical_reward.send", undefined),
};
