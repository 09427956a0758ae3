/** The parts of the patrol's figures: whom the player meets, and what he finds. He himself is painted with the heroes. */
import type { Painting } from "../brush";
import { heroNamed } from "../heroes/cast";
import { dollOf, standing } from "../heroes/doll";
import { DEFINITIONS, put } from "../heroes/ink";
import { at, box, line, many, oval, shape } from "./scenery";

/**
 * Passed as the extra attributes of a shape; it is heavier than the outline used for the beasts
 * and stalls of the meadow.
 */
const INK = 'stroke="#2a140c" stroke-width="3" stroke-linejoin="round"';
const GOLD = "#f4c650";

/** A small picture whose origin is the given point of it. */
const part = (width: number, height: number, x: number, y: number, body: string): Painting => ({
	sharpness: 2,
	width,
	height,
	body: at(x, y, 1, body),
});

/** The player's own. */
export const leg = (): Painting =>
	part(28, 34, 12, 2, shape("M-7,0 H7 V18 Q14,20 13,28 H-8 Z", "#4a3040", INK) + line("M-6,14 H6", GOLD, 2.5));

// ---- whom they meet

export const bandit = (): Painting =>
	part(190, 170, 105, 166, DEFINITIONS + put(0, 0, standing(dollOf(heroNamed("rebelcaptain"))), 0, -0.75));

// ---- what they find

export const chest = (): Painting =>
	part(
		96,
		52,
		48,
		48,
		oval(0, -42, 38, 5, "#ffe680") +
			box(-40, -40, 80, 40, "#a82c1c", `rx="4" ${INK}`) +
			box(-38, -13, 76, 11, "#7a1c14") +
			[-32, 22].map((x) => box(x, -40, 10, 40, GOLD, INK)).join("") +
			oval(0, -30, 9, 10, GOLD, INK) +
			oval(0, -30, 2.5, 4, "#2a140c"),
	);

/**
 * Its origin is the middle of its lower edge. The two straps stand at the same places as those of
 * the chest, -32 and 22, so they line up when both parts share a middle; the lid is 2 wider on
 * either side. Moving a strap in one part means moving it in the other.
 */
export const lid = (): Painting =>
	part(
		96,
		36,
		48,
		33,
		shape("M-42,0 Q-44,-30 -22,-30 H22 Q44,-30 42,0 Z", "#d0402a", INK) +
			line("M-16,-23 H16", "#ff8a64", 4) +
			[-32, 22].map((x) => box(x, -29, 10, 29, GOLD, INK)).join(""),
	);

/**
 * The darker shape on the right goes over the whole shaft and makes its shaded side. The four
 * signs stand 21 apart, from -114 down to -51, and alternate between a long and a short foot
 * stroke, so that neighbours differ.
 */
export const obelisk = (): Painting =>
	part(
		90,
		160,
		45,
		156,
		box(-38, -16, 76, 16, "#7c828a", `rx="3" ${INK}`) +
			box(-28, -28, 56, 13, "#9ca2a4", INK) +
			shape("M-20,-28 L-15,-126 L0,-152 L15,-126 L20,-28 Z", "#b4bac0", INK) +
			shape("M2,-148 L13,-126 L18,-30 H5 Z", "#7c828a") +
			many(4, (i) => line(`M-9,${-114 + i * 21} h12 m-6,-5 v13 m-6,0 h${i % 2 ? 12 : 5}`, "#1c8ca8", 2.6)),
	);

/** The ring of the eight trigrams, in white: its figure colours it. */
export const trigrams = (): Painting =>
	part(
		180,
		180,
		90,
		90,
		[86, 50].map((reach) => oval(0, 0, reach, reach, "none", 'stroke="#fff" stroke-width="4"')).join("") +
			many(8, (sign) => {
				// The bits of the number decide the bars: a set bit is a whole bar, a clear one a
				// broken bar. Number 5, binary 101, has its inner and outer bars whole and the
				// middle one broken. The numbers 0 to 7 therefore give eight different signs. The
				// bars lie at 59, 68 and 77 from the middle, between the circles of 50 and 86.
				const bars = many(3, (i) =>
					line((sign >> i) & 1 ? `M-15,${-59 - i * 9} h30` : `M-15,${-59 - i * 9} h10 m10,0 h10`, "#fff", 4.5),
				);
				// Eight steps of 45 degrees close the circle. The sign is drawn above the origin
				// and turned about it, so the origin must stay the middle of the ring.
				return `<g transform="rotate(${sign * 45})">${bars}</g>`;
			}) +
			shape("M0,-38 a38,38 0 0 1 0,76 a19,19 0 0 1 0,-38 a19,19 0 0 0 0,-38", "#fff") +
			oval(0, -19, 5, 5, "#fff"),
	);

/**
 * The highlight is a short stroke at the upper left and comes last, over both discs.
 */
export const coin = (): Painting =>
	part(
		44,
		44,
		22,
		22,
		oval(0, 0, 20, 20, "#f4b82c", INK) +
			oval(0, 0, 14.5, 14.5, "#ffdc68", 'stroke="#c8841c" stroke-width="2"') +
			box(-5, -5, 10, 10, "#6a3a10") +
			line("M-13,-7 q3,-6 9,-8", "#fffbe0", 2.5),
	);

// ---- the marks of a path; they point upwards

export const arrow = (fill: string, edge: string): Painting =>
	part(
		32,
		32,
		16,
		16,
		shape("M0,-11 L13,6 L8,11 L0,2 L-8,11 L-13,6 Z", fill, `stroke="${edge}" stroke-width="2" stroke-linejoin="round"`),
	);

/**
 * The outline comes from two strokes on the same oval: 8 wide in the edge colour, then 4.5 in the
 * fill, which leaves 1.75 of edge on either side. With half the wider stroke the oval reaches 30
 * by 20 from the middle, just inside the 32 by 22 available.
 */
export const target = (fill: string, edge: string): Painting =>
	part(
		64,
		44,
		32,
		22,
		oval(0, 0, 26, 16, "none", `stroke="${edge}" stroke-width="8"`) +
			oval(0, 0, 26, 16, "none", `stroke="${fill}" stroke-width="4.5"`) +
			oval(0, 0, 10, 6, fill, `stroke="${edge}" stroke-width="2"`),
	);
