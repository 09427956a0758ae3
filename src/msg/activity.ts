/** Activities. */
import { pending } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** Claims a box of the fortune bowl. */
export const MSG_ZhaoCaiEWai_Award = {
	send: (_rewardid: number, _callback: ReplyCallback): void => pending("MSG_ZhaoCaiEWai_Award.send", undefined),
};

/** How all activities of the hub stand. */
export const MSG_Activity_Award = {
	send: (_callback: ReplyCallback): void => pending("MSG_Activity_Award.send", undefined),
	/** The reply becomes `activitydata` of `ActivityManage`. */
	recv: (_reply: unknown): void => pending("MSG_Activity_Award.recv", undefined),
};

/** How the double-eleven event stands. */
export const MSG_elevenActivity_info = {
	send: (_callback: ReplyCallback): void => pending("MSG_elevenActivity_info.send", undefined),
	recv: (_reply: unknown): void => pending("MSG_elevenActivity_info.recv", undefined),
};
