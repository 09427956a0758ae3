import type { ErrorCallback, MsgId, ReplyCallback } from "#net/net";

/** The two callbacks of a request that holds a button: `free` is what `holdButton` gives. */
export const freeing = <Id extends MsgId>(
	free: () => void,
	hear: ReplyCallback<Id>,
): [ReplyCallback<Id>, ErrorCallback] => [
	(...answer) => {
		free();
		hear(...answer);
	},
	free,
];
