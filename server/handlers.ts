/** One handler for each message. A feature's file registers its own. */
import type { Replies, Requests } from "#cfg/messages.gen";
import type { Account } from "./accounts";

/** A result code alone, or a reply with it. */
export type Answer<Id extends keyof Replies> = number | Replies[Id];
type Handler = (account: Account, request: never) => Answer<keyof Replies>;

export const handlers = new Map<number, Handler>();

/** A reply record means success; a number refuses with that code. */
export function handle<Id extends keyof Requests & keyof Replies>(
	id: Id,
	answer: (account: Account, request: Requests[Id]) => Answer<Id>,
): void {
	handlers.set(Number(id), answer as Handler);
}
