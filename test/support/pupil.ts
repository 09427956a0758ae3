/** A player who does what he is told, and nothing else. */
import type { director as Director, Text } from "#kit";

export interface Order {
	/** Where to tap, in the window. */
	x: number;
	y: number;
	/** The hand points there; otherwise a line asks for a tap anywhere. */
	isPointed: boolean;
	/** What the master says, or that line. */
	words: string;
	/** How many lines they fill. */
	lines: number;
}

/** What the screen asks for, if anything. It also runs in the browser, so it uses nothing from outside itself. */
export function orderOf(director: typeof Director): Order | null {
	const seen = (director.scene && !director.changing ? director.scene.inSight : []) as Text[];
	const hand = seen.find(({ name }) => name === "guide_hand");
	const hint = seen.findLast(
		({ text, shownOpacity }) => /^Tap (anywhere|to continue|to go on)/.test(text) && shownOpacity > 0.3,
	);
	const sign = hand ?? hint;
	if (!sign) return null;
	const said = seen.findLast(({ name }) => name === "lb_words" || name === "lb_line");
	const isGuided = hand || sign.name === "lb_guide_tap";
	const { text: words = "", lines = [] } = (isGuided ? said : hint) ?? {};
	const place = sign.toWorld({ x: sign.width / 2, y: sign.height / 2 });
	return { ...place, isPointed: hand !== undefined, words, lines: lines.length };
}
