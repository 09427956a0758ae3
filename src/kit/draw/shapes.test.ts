/*
 * Checks the rectangles that fill a box, and those that a cut leaves, as plain numbers. The
 * helpers split the flat array into one row per rectangle and gather the distinct edges along one
 * axis.
 */
import { expect, it } from "vitest";
import { ALL_OF_IT, between, QUAD, stretched } from "./shapes";

/** A picture of 40 x 60 with 4 of room around it. */
const PICTURE = { width: 48, height: 68, margin: 4, uv: ALL_OF_IT };
/**
 * With the margin of 4 the outer slices measure 10, 20, 14 and 24.
 */
const INSETS = { left: 6, right: 16, top: 10, bottom: 20 };

const rows = (quads: Float32Array): number[][] =>
	Array.from({ length: quads.length / QUAD }, (_, i) => [...quads.subarray(i * QUAD, (i + 1) * QUAD)]);
const edges = (quads: Float32Array, side: number): number[] =>
	[...new Set(rows(quads).flatMap((quad) => [quad[side], quad[side + 2]] as number[]))].sort((a, b) => a - b);

it("stretches a picture without insets as a whole, its room outside the box", () => {
	expect(rows(stretched(PICTURE, null, 100, 50))).toEqual([[-4, -4, 104, 54, 0, 1, 1, 0]]);
});

// At 22 the middle column has no width and is left out; at 7 the edges get 15 instead of 30, so
// each is halved.
it.each([
	["large", 100, 80, [-4, 6, 84, 104], [-4, 20, 70, 84]],
	["as narrow as its edges", 22, 80, [-4, 6, 26], [-4, 20, 70, 84]],
	["narrower", 7, 80, [-4, 1, 11], [-4, 20, 70, 84]],
])("keeps the edges' size in a box that is %s", (_, width, height, xs, ys) => {
	const quads = stretched(PICTURE, INSETS, width, height);
	expect(edges(quads, 0)).toEqual(xs);
	expect(edges(quads, 1)).toEqual(ys);
	const lowerLeft = rows(quads)[0] as number[];
	// In pixels of the texture, v from the top: a squeezed box still shows the whole slice.
	expect(lowerLeft.slice(4).map((part, i) => Math.round(part * (i % 2 ? 68 : 48)))).toEqual([0, 68, 10, 44]);
});

it("cuts a bar between two lines, and its texture in proportion", () => {
	const whole = Float32Array.of(0, 0, 50, 10, 0, 1, 0.5, 0, 50, 0, 100, 10, 0.5, 1, 1, 0);
	expect(rows(between(whole, -10, 25))).toEqual([[0, 0, 25, 10, 0, 1, 0.25, 0]]);
	// 0.4 has no exact form in 32 bits.
	expect(rows(between(whole, 40, 200))).toEqual([
		[40, 0, 50, 10, expect.closeTo(0.4), 1, 0.5, 0],
		[50, 0, 100, 10, 0.5, 1, 1, 0],
	]);
});
