/** From what a node says about itself to rectangles of textures. */
import { LINE } from "../fonts";
import { type Color, WHITE } from "../geometry";
import type { Node } from "../node";
import type { Paint } from "../paint";
import type { Letters } from "./canvas";
import { between, stretched } from "./shapes";
import type { Cut, Surfaces } from "./surfaces";

/** Rectangles that a node draws from one texture. */
export interface Drawn {
	from: Cut;
	/**
	 * Eight numbers for each rectangle: left, bottom, right and top in the node's box, with y
	 * growing upwards, then the four of `uv` in the same order.
	 */
	quads: Float32Array;
	/** null: the node's own colour. */
	color: Color | null;
	/** Letters are written pixel by pixel and stand on whole ones. */
	crisp: boolean;
}

/**
 * A node without paint gives an empty list, as do texts of which nothing is to be seen.
 */
export function drawn(node: Node, surfaces: Surfaces): Drawn[] {
	const paint = node.paint();
	if (!paint) return [];
	const { width, height } = node;
	switch (paint.kind) {
		case "picture": {
			const from = surfaces.picture(paint.file, typeof node.effect === "object");
			return [picture(from, stretched(from, paint.insets ?? from.insets, width, height))];
		}
		case "bar":
			return [bar(paint, width, height, surfaces)];
		case "glyphs":
			return number(paint, width, height, surfaces);
		case "fill": {
			const from = surfaces.white();
			return [{ from, quads: Float32Array.of(0, 0, width, height, ...from.uv), color: paint.color, crisp: false }];
		}
		case "text":
			return text(paint, width, height, surfaces);
	}
}

const picture = (from: Cut, quads: Float32Array): Drawn => ({ from, quads, color: null, crisp: false });

function bar(paint: Extract<Paint, { kind: "bar" }>, width: number, height: number, surfaces: Surfaces): Drawn {
	const from = surfaces.picture(paint.file);
	// Stretched to the full width first and cut afterwards, so that the ends keep their shape
	// however full the bar is. With a width of 200 and a part of 0.25, 0 to 50 stays from the
	// left, otherwise 150 to 200.
	const whole = stretched(from, from.insets, width, height);
	if (paint.part >= 1) return picture(from, whole);
	const end = width * paint.part;
	return picture(from, paint.from === "left" ? between(whole, 0, end) : between(whole, width - end, width));
}

/** The signs share the box's width evenly. */
function number(paint: Extract<Paint, { kind: "glyphs" }>, width: number, height: number, surfaces: Surfaces): Drawn[] {
	// Spreading splits by code points, so a sign made of two UTF-16 units stays whole. An empty
	// text yields no rectangles, and `cell` is then never used.
	const signs = [...paint.text];
	const cell = width / signs.length;
	return signs.flatMap((sign, i) => {
		const from = surfaces.sign(sign, cell, height, paint.ink);
		// A sign without a picture leaves its cell empty; the others keep their places, since `i`
		// still counts it.
		return from ? [picture(from, placed(from, i * cell, 0))] : [];
	});
}

function text(letters: Letters, width: number, height: number, surfaces: Surfaces): Drawn[] {
	const { lines, align, valign } = letters;
	const lineHeight = letters.font.size * LINE;
	const spare = height - lines.length * lineHeight;
	// Measured from the lower edge. In a height of 100, two lines of 30 leave 40 spare; centred,
	// `top` is 80 and the lines stand at 50 and 20.
	const top = height - (valign === "top" ? 0 : valign === "bottom" ? spare : spare / 2);
	return lines.flatMap((words, i) => {
		// A blank line needs no texture but still takes its height, because `i` goes on counting.
		if (words.trim() === "") return [];
		const from = surfaces.line(words, letters);
		// The margin is left out, so that the words themselves are aligned. It is negative for
		// words wider than the box, which then stick out, when centred, equally on both sides.
		const free = width - (from.width - from.margin * 2);
		const left = align === "left" ? 0 : align === "right" ? free : free / 2;
		return [{ from, quads: placed(from, left, top - (i + 1) * lineHeight), color: WHITE, crisp: true }];
	});
}

/** In its own size, the picture proper with its lower left corner here. */
const placed = ({ width, height, margin, uv }: Cut, x: number, y: number): Float32Array =>
	Float32Array.of(x - margin, y - margin, x - margin + width, y - margin + height, ...uv);
