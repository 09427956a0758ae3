/** The arena between the servers. */
import { notBuilt } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** Uses so many of the camp's protection coins. */
export const MSG_ck_use_campmoney = {
	send: (_num: number, _callback?: ReplyCallback): void => notBuilt("MSG_ck_use_campmoney.send"),
};
