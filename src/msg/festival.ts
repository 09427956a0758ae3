/** The spring festival. */
import { notBuilt } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** A choice counts from 1; 0 takes everything. */
export const MSG_SpringActivity_reward = {
	send: (_type: number, _functionId: number, _goal: number, _choice: number, _callback: ReplyCallback): void =>
		notBuilt("MSG_SpringActivity_reward.send"),
};

export const MSG_SpringActivity_exchange = {
	send: (_exchangeId: number, _count: number, _callback: ReplyCallback): void =>
		notBuilt("MSG_SpringActivity_exchange.send"),
};
