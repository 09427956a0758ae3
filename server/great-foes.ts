/** The rebels and the world boss share three messages. Each mode tells its part here, and one handler answers for both. */
import type { Replies, request1502 } from "#cfg/messages.gen";
import { MSG_ID_BOSS_FIGHT, MSG_ID_BOSS_INFO, MSG_ID_BOSS_RANK } from "#msg/world-boss";
import type { Account } from "./accounts";
import { type Answer, handle, REFUSED } from "./handlers";

/** A mode's own fields of the reply, or the code by which it would refuse. */
type Part<Id extends "1501" | "1505"> = Partial<Replies[Id]> | number;

interface GreatFoe {
	info(account: Account): Part<"1501">;
	ranks(account: Account): Part<"1505">;
	/** A rebel's fight has a `battletype`, the boss's has none. */
	isMeant(request: request1502): boolean;
	fight(account: Account, request: request1502): Answer<"1502">;
}

const foes: GreatFoe[] = [];
export const addGreatFoe = (foe: GreatFoe): void => void foes.push(foe);

/** These requests do not say who asks, so they are refused only when every mode refuses: by the code that says most. */
function joined<Id extends "1501" | "1505">(answers: readonly Part<Id>[]): Answer<Id> {
	const parts = answers.filter((answer) => typeof answer !== "number");
	return parts.length > 0 ? Object.assign({}, ...parts) : Math.max(REFUSED, ...answers.map(Number));
}

handle(MSG_ID_BOSS_INFO, (account) => joined<"1501">(foes.map((foe) => foe.info(account))));
handle(MSG_ID_BOSS_RANK, (account) => joined<"1505">(foes.map((foe) => foe.ranks(account))));
handle(
	MSG_ID_BOSS_FIGHT,
	(account, request) => foes.find((foe) => foe.isMeant(request))?.fight(account, request) ?? REFUSED,
);
