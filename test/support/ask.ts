import type { Replies } from "#cfg/messages.gen";
import type { MsgId, ReplyCallback } from "#net/net";
import { until } from "./player";

/** Sends a request and lets frames pass until its answer is there: the record and the result code. */
export async function ask<Id extends MsgId>(
	send: (callback: ReplyCallback<Id>) => void,
): Promise<[Replies[Id] | undefined, number]> {
	let answer: [Replies[Id] | undefined, number] | undefined;
	send((reply, stateCode) => {
		answer = [reply, stateCode];
	});
	await until("an answer", () => answer !== undefined);
	return answer as unknown as [Replies[Id] | undefined, number];
}
