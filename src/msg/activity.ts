/** Activities. */
import { pending } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** Claims a box of the fortune bowl. */
export const MSG_ZhaoCaiEWai_Award = {
	send: (_rewardid: number, _callback: ReplyCallback): void => pending("MSG_ZhaoCaiEWai_Award.send", undefined),
};
