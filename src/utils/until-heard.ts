import type { Node } from "#kit";
import { type Failure, NET } from "#net/net";

/** Seconds before each further attempt; the last pause stays. */
const PAUSES = [5, 10, 20, 40];

/**
 * For what a screen asks in passing, for its red dots and the buttons of events: nobody waits for the answers. When one of
 * the questions got none, they are all asked again, after growing pauses, until the line is back.
 *
 *     private readonly askAboutEvents = untilHeard(this, () => NET.quietly(() => MSG_events.send(…)));
 */
export function untilHeard(node: Node, send: () => void): () => void {
	let failures = 0;
	let isWaiting = false;
	const ended = (failure: Failure | null): void => {
		if (!failure || isWaiting) return;
		isWaiting = true;
		node.scheduleOnce(retry, PAUSES[Math.min(failures++, PAUSES.length - 1)]);
	};
	const ask = (isQuiet: boolean): void => {
		isWaiting = false;
		NET.inManner({ isQuiet, ended }, send);
	};
	const retry = (): void => ask(true);
	return () => {
		failures = 0;
		node.unschedule(retry);
		ask(false);
	};
}
