import { listen, type Node } from "#kit";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { type Failure, NET } from "#net/net";

/** Seconds before the second and the third attempt. */
const PAUSES = [2, 4];

/** Asks under the overlay. */
export interface Ask {
	(): void;
	quietly(): void;
	/** For a screen whose opener has asked: only when the record has caught up. */
	whenCaughtUp(): void;
}

/**
 * Asks for what a screen or pop-up shows. `send` sends one request that changes nothing. Without an answer it is sent
 * twice more, quietly; then `gaveUp` runs, and the player can leave. One request is under way at a time, and a reply that
 * finds the node off the scene is dropped. Once it has asked, it asks again whenever the player record has caught up.
 *
 *     private readonly ask = keepAsking(this, () => MSG_tasks.send(onReply((reply) => this.show(reply))));
 */
export function keepAsking(node: Node, send: () => void, gaveUp?: () => void): Ask {
	let hasAsked = false;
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
		if (wanted) return begin(wanted.isQuiet);
		if (!failure || failure === "abort") return;
		const pause = PAUSES[failures++];
		if (pause === undefined) gaveUp?.();
		else node.scheduleOnce(retry, pause);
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

	// Under the overlay: what the screen shows meanwhile may be a price that holds no more.
	listen(node, RECORD_CAUGHT_UP, () => hasAsked && begin(false));
	return Object.assign(() => begin(false), {
		quietly: () => begin(true),
		whenCaughtUp() {
			hasAsked = true;
		},
	});
}
