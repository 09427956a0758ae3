/** The rebels and the world boss share three messages. Each mode tells its part here, and one handler answers for both. */
import type { Replies, request1502 } from "#cfg/messages.gen";
import type { Account } from "./accounts";
import { type Answer, handle, REFUSED } from "./handlers";

export interface GreatFoe {
	/** Its own fields of the reply, or the code by which it would refuse. */
	info(account: Account): Answer<"1501">;
	ranks(account: Account): Answer<"1505">;
	/** A rebel's fight has a `battletype`, the boss's has none. */
	isMeant(request: request1502): boolean;
	fight(account: Account, request: request1502): Answer<"1502">;
}

const foes: GreatFoe[] = [];
export const addGreatFoe = (foe: GreatFoe): void => void foes.push(foe);

/** These requests do not say who asks, so they are refused only when every mode refuses. */
function joined<Id extends "1501" | "1505">(answers: readonly Answer<Id>[]): Answer<Id> {
	const parts = answers.filter((answer): answer is Replies[Id] => typeof answer !== "number");
	return parts.length > 0 ? Object.assign({}, ...parts) : (answers[0] ?? REFUSED);
}

handle("1501", (account) => joined<"1501">(foes.map((foe) => foe.info(account))));
handle("1505", (account) => joined<"1505">(foes.map((foe) => foe.ranks(account))));
handle("1502", (account, request) => foes.find((foe) => foe.isMeant(request))?.fight(account, request) ?? REFUSED);
