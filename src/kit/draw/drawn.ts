/** From what a node says about itself to rectangles of textures. */
import { type Color, WHITE } from "../geometry";
import type { Node } from "../node";
import type { Paint } from "../paint";
import type { Letters } from "./canvas";
import type { Surface } from "./quads";
import { between, stretched } from "./shapes";
import { type Kept, SIGNS, surfaces } from "./surfaces";

/** What a node draws itself, ready for the graphics card. */
export interface Drawn {
	surface: Surface;
	quads: Float32Array;
	/** null: the node's own colour. */
	color: Color | null;
	/** Letters are written pixel by pixel and stand on whole ones. */
	crisp: boolean;
}

export function drawn(node: Node): Drawn | null {
	const paint = node.paint();
	if (!paint) return null;
	const { width, height } = node;
	switch (paint.kind) {
		case "picture": {
			const kept = surfaces.picture(paint.file);
			return colored(kept, stretched(kept, paint.insets ?? kept.insets, width, height));
		}
		case "bar":
			return bar(paint, width, height);
		case "glyphs":
			return number([...paint.text], width, height);
		case "fill":
			return { ...colored(surfaces.white(), Float32Array.of(0, 0, width, height, 0, 1, 1, 0)), color: paint.color };
		case "text":
			return text(paint, width, height);
	}
}

const colored = ({ surface }: Kept, quads: Float32Array): Drawn => ({ surface, quads, color: null, crisp: false });

function bar({ file, part, from }: Extract<Paint, { kind: "bar" }>, width: number, height: number): Drawn {
	const kept = surfaces.picture(file);
	const whole = stretched(kept, kept.insets, width, height);
	if (part >= 1) return colored(kept, whole);
	const end = width * part;
	return colored(kept, from === "left" ? between(whole, 0, end) : between(whole, width - end, width));
}

/** The signs share the box's width evenly. */
function number(signs: string[], width: number, height: number): Drawn {
	const cell = width / signs.length;
	const kept = surfaces.signs(cell, height);
	const { margin } = kept;
	const part = 1 / SIGNS.length;
	const quads = signs.flatMap((sign, i) => {
		const at = SIGNS.indexOf(sign) * part;
		return at < 0 ? [] : [i * cell - margin, -margin, (i + 1) * cell + margin, height + margin, at, 1, at + part, 0];
	});
	return colored(kept, Float32Array.from(quads));
}

function text(letters: Letters, boxWidth: number, boxHeight: number): Drawn {
	const { surface, width, height, margin } = surfaces.text(letters);
	const spareX = boxWidth - (width - margin * 2);
	const spareY = boxHeight - (height - margin * 2);
	const left = (letters.align === "left" ? 0 : letters.align === "right" ? spareX : spareX / 2) - margin;
	const bottom = (letters.valign === "bottom" ? 0 : letters.valign === "top" ? spareY : spareY / 2) - margin;
	const quads = Float32Array.of(left, bottom, left + width, bottom + height, 0, 1, 1, 0);
	return { surface, quads, color: WHITE, crisp: true };
}
