import type { MsgId, ReplyCallback } from "#net/net";

/**
 * Several requests of a message may be on their way at once: whoever hears of a reply finds the request that it answers
 * in this field of the message, and not the latest one.
 */
export function withOwnRequest<Field extends string, Id extends MsgId>(
	message: Record<Field, unknown>,
	field: Field,
	callback?: ReplyCallback<Id>,
): ReplyCallback<Id> {
	const request = message[field];
	return (...reply) => {
		message[field] = request;
		callback?.(...reply);
	};
}
