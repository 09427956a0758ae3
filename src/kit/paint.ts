/**
 * What a node draws itself, as plain data. A widget answers with one of these; the painter knows no widget.
 * It fills the node's box and is asked for again after every `change(DRAWN)`.
 */

import type { Font } from "./fonts";
import type { Color } from "./geometry";

/** Parts at a picture's edges that keep their size when the picture is stretched. */
export interface Insets {
	left: number;
	right: number;
	top: number;
	bottom: number;
}

/** The colours of a number's signs. */
export interface Ink {
	color: Color;
	outline: Color;
}

export type Paint =
	/** A picture stretched to the box, in nine slices where it has insets: its own, as skins have, or these. */
	| { kind: "picture"; file: string; insets?: Insets }
	/** The part of a picture that a bar shows: from one side, 0 to 1. */
	| { kind: "bar"; file: string; part: number; from: "left" | "right" }
	/** Digits and signs of a number atlas, side by side. */
	| { kind: "glyphs"; file: string; text: string; ink?: Ink }
	| { kind: "fill"; color: Color }
	| {
			kind: "text";
			lines: string[];
			font: Font;
			color: Color;
			outline: { color: Color; width: number } | null;
			/** A soft dark edge below the letters. */
			shadow: boolean;
			align: "left" | "center" | "right";
			valign: "top" | "middle" | "bottom";
	  };
