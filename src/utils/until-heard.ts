import type { Node } from "#kit";
import { type Failure, NET } from "#net/net";

/** Seconds after which what was asked in vain is asked again. */
const AGAIN = 5;

/**
 * For what a screen asks in passing, for its red dots and the buttons of events: nobody waits for the answers. When one of
 * the questions got none, they are all asked again, until the line is back.
 *
 *     private readonly askAboutEvents = untilHeard(this, () => NET.quietly(() => MSG_events.send(…)));
 */
export function untilHeard(node: Node, send: () => void): () => void {
	let isBehind = false;
	const ended = (failure: Failure | null): void => {
		isBehind ||= failure !== null;
	};
	const ask = (isQuiet: boolean): void => {
		isBehind = false;
		NET.inManner({ isQuiet, ended }, send);
	};
	node.schedule(() => isBehind && ask(true), AGAIN);
	return () => ask(false);
}
