import type { Replies } from "#cfg/messages.gen";
import { type ErrorCallback, MSG_STATE_OK, type MsgId, NET, type ReplyCallback } from "#net/net";
import { Tips } from "./tips";

/**
 * Goes on with a good reply, which is empty when the server sent its code alone. A refusal is told by its text among
 * `refusals`, or else in the server's own words; then `refused` runs.
 */
export const onReply =
	<Id extends MsgId>(
		go: (reply: Partial<Replies[Id]>) => void,
		refusals: Readonly<Record<number, string>> = {},
		refused?: (stateCode: number) => void,
	): ReplyCallback<Id> =>
	(reply, stateCode, msgId) => {
		if (stateCode === MSG_STATE_OK) return go(reply ?? {});
		Tips.showRefusal(refusals, msgId, stateCode);
		refused?.(stateCode);
	};

/** Both callbacks of a request for which something is locked: `free` runs after a refusal, and when no answer comes. */
export const orElse = <Id extends MsgId>(
	callback: ReplyCallback<Id>,
	free: () => void,
): [ReplyCallback<Id>, ErrorCallback] => [
	(reply, stateCode, ...rest) => {
		if (stateCode !== MSG_STATE_OK) free();
		callback(reply, stateCode, ...rest);
	},
	free,
];

/** The same, where `free` runs after a good reply, too. */
export const freeing = <Id extends MsgId>(
	callback: ReplyCallback<Id>,
	free: () => void,
): [ReplyCallback<Id>, ErrorCallback] => [
	(...answer) => {
		free();
		callback(...answer);
	},
	free,
];

/**
 * Sends what uses up a choice on the screen. `forget` runs when no answer comes: it may have been carried out, and whatever
 * stayed chosen would be paid for again. What is held back has cost nothing, and leaves the choice as it is.
 */
export const usingUp = (send: () => void, forget: () => void): void =>
	void NET.inManner({ unheard: () => void forget() }, send);
