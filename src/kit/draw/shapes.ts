/** Which rectangles of a texture fill a node's box. All numbers in design units, measured from its lower left corner. */
import type { Insets } from "../paint";

/** Numbers per rectangle: left, bottom, right, top in the box; the same four in the texture, from 0 to 1, v downwards. */
export const QUAD = 8;

/** Left, bottom, right and top in a texture, from 0 to 1. */
export type Uv = readonly [number, number, number, number];
export const ALL_OF_IT: Uv = [0, 1, 1, 0];

/** A part of a part of a texture; the inner one counts in the outer one as that does in the texture. */
export function within([left, bottom, right, top]: Uv, [u0, v0, u1, v1]: Uv): Uv {
	const [width, height] = [right - left, bottom - top];
	return [left + u0 * width, top + v0 * height, left + u1 * width, top + v1 * height];
}

/** A picture as large as it is drawn, and the room it has around the picture proper. */
export interface Sizes {
	width: number;
	height: number;
	margin: number;
	uv: Uv;
}

/** Fills the box with the picture; what lies within the insets keeps its size. */
export function stretched(sizes: Sizes, insets: Insets | null, boxWidth: number, boxHeight: number): Float32Array {
	const { width, height, margin, uv } = sizes;
	const right = boxWidth + margin;
	const top = boxHeight + margin;
	if (!insets) return Float32Array.of(-margin, -margin, right, top, ...uv);
	const [xs, us] = cuts(-margin, right, width, insets.left + margin, insets.right + margin);
	const [ys, vs] = cuts(-margin, top, height, insets.bottom + margin, insets.top + margin);
	const quads: number[] = [];
	for (let row = 0; row < 3; row++)
		for (let column = 0; column < 3; column++) {
			const [left, next] = xs.slice(column) as [number, number];
			const [low, high] = ys.slice(row) as [number, number];
			if (left === next || low === high) continue;
			const [u0, u1] = us.slice(column) as [number, number];
			const [v0, v1] = vs.slice(row) as [number, number];
			quads.push(left, low, next, high, ...within(uv, [u0, 1 - v0, u1, 1 - v1]));
		}
	return Float32Array.from(quads);
}

/** Where three slices begin and end, in the box and as parts of the texture. A box too small for both edges squeezes them. */
function cuts(from: number, to: number, length: number, first: number, last: number): [number[], number[]] {
	const squeeze = Math.min((to - from) / (first + last), 1);
	return [
		[from, from + first * squeeze, to - last * squeeze, to],
		[0, first / length, 1 - last / length, 1],
	];
}

/** What lies between two upright lines. */
export function between(quads: Float32Array, from: number, to: number): Float32Array {
	const kept: number[] = [];
	for (let i = 0; i < quads.length; i += QUAD) {
		const [left, bottom, right, top, u0, v0, u1, v1] = [...quads.subarray(i, i + QUAD)] as [
			...[number, number, number, number],
			...[number, number, number, number],
		];
		const low = Math.max(left, from);
		const high = Math.min(right, to);
		if (low >= high) continue;
		const u = (x: number): number => u0 + ((x - left) / (right - left)) * (u1 - u0);
		kept.push(low, bottom, high, top, u(low), v0, u(high), v1);
	}
	return Float32Array.from(kept);
}
