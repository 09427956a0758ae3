import { listen, type Node } from "#kit";
import { RECHARGE_ARRIVED } from "#model/recharge/vip-chong-zhi-manager";
import { DAY_TURNED, RECORD_CAUGHT_UP } from "#model/record/role-news";
import { serverNow } from "#model/session";
import { type Failure, NET } from "#net/net";
import { NoAnswer } from "./no-answer";
import { share } from "./spread";

/** Seconds before each further attempt. */
const PAUSES = [1, 2, 4, 6, 8];

interface Patience {
	/** How often it is asked again by itself; five times if nothing is said. */
	again?: number;
	/** Runs when that was in vain. */
	gaveUp?: () => void;
	/** What is shown changes at certain hours: then it is asked again, too. */
	isHourly?: boolean;
}

/** Asks under the overlay. */
export interface Ask {
	(): void;
	quietly(): void;
	/** For a screen whose opener has asked: only when the record has caught up. */
	whenCaughtUp(): void;
}

/**
 * Asks for what a screen or pop-up shows. `send` sends one request that changes nothing. Without an answer it is sent
 * again, quietly and after growing pauses; meanwhile the screen says so, and a tap on it asks at once. One request is
 * under way at a time, and a reply that finds the node off the scene is dropped. Once it has asked, it asks again whenever
 * the player record has caught up, after a recharge, when the day turns, and when the page comes back into sight.
 *
 *     private readonly ask = keepAsking(this, () => MSG_tasks.send(onReply((reply) => this.show(reply))));
 */
export function keepAsking(
	node: Node,
	send: () => void,
	{ again = PAUSES.length, gaveUp, isHourly }: Patience = {},
): Ask {
	let hasAsked = false;
	let hasAnswer = false;
	let isUnderWay = false;
	/** Wanted while a request was under way, whose answer may be too old for it. */
	let next: { isQuiet: boolean } | null = null;
	let failures = 0;

	function attempt(isQuiet: boolean): void {
		isUnderWay = NET.inManner({ isQuiet, isQuestion: true, isWanted: () => node.running, ended }, send);
	}
	const retry = (): void => attempt(true);

	function ended(failure: Failure | null): void {
		const wanted = next;
		isUnderWay = false;
		next = null;
		if (!node.running) return;
		if (!failure) {
			hasAnswer = true;
			NoAnswer.hide(node, ask);
		}
		if (wanted) return begin(wanted.isQuiet);
		if (!failure || failure === "abort") return;
		if (!hasAnswer) NoAnswer.show(node, ask);
		if (failures === again) gaveUp?.();
		else node.scheduleOnce(retry, PAUSES[failures++]);
	}

	function begin(isQuiet: boolean): void {
		if (!node.alive) return;
		hasAsked = true;
		if (isUnderWay) {
			next = { isQuiet: isQuiet && next?.isQuiet !== false };
			return;
		}
		failures = 0;
		node.unschedule(retry);
		attempt(isQuiet);
	}

	const ask = (): void => begin(false);
	// Under the overlay: what the screen shows meanwhile may be a price that holds no more.
	listen(node, RECORD_CAUGHT_UP, () => hasAsked && ask());
	for (const news of [RECHARGE_ARRIVED, DAY_TURNED, "game_on_show"]) listen(node, news, () => hasAsked && begin(true));
	if (isHourly) whenHoursTurn(node, () => hasAsked && begin(true));
	return Object.assign(ask, {
		quietly: () => begin(true),
		whenCaughtUp() {
			hasAsked = hasAnswer = true;
		},
	});
}

/** The hours here, and those of the servers: in some countries they begin half an hour apart. */
function whenHoursTurn(node: Node, act: () => void): void {
	const thisHour = (): string => `${new Date(serverNow()).getHours()} ${new Date(serverNow()).getUTCHours()}`;
	let hour = thisHour();
	node.schedule(() => {
		if (thisHour() === hour) return;
		hour = thisHour();
		node.scheduleOnce(act, share());
	}, 1);
}
