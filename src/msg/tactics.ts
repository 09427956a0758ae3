/** Tactics and their mastery. */
import { pending } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** How far the player has mastered each tactic. */
export const MSG_tactical_info = {
	send: (_callback: (reply: object | undefined, stateCode: number, msgId: number) => void): void =>
		pending("MSG_tactical_info.send", undefined),
	recv: (_reply: object): void => pending("MSG_tactical_info.recv", undefined),
};

/** Claims a reward of the tactics mastery. */
export const MSG_tactical_reward = {
	send: (_id: number, _callback: ReplyCallback): void => pending("MSG_tactical_reward.send", undefined),
};
