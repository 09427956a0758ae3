/** What feasts are dressed with: lanterns, garlands and fireworks, before a range of mountains. */
import { fixed, random, WIDTH } from "./brush";
import { at, box, glow, many, mountain, oval } from "./scenery";

export const LIT = "#ffd27a";
export const GOLD = "#f0c04a";

/** It hangs from its place. */
export const lantern = (glows = true): string =>
	`${glows ? glow(0, 26, 52, "#ff9a40", 0.55) : ""}<path d="M0,0 V8 M0,44 V62" stroke="${GOLD}" stroke-width="2.4"/>${oval(0, 26, 21, 17, "#e2402c", `stroke="#5e1610"`)}
	${oval(0, 26, 11, 17, "#ff7a40", `stroke="#a82c20"`)}${oval(0, 26, 4, 12, "#ffe2a0")}${box(-8, 6, 16, 5, GOLD)}${box(-8, 41, 16, 5, GOLD)}`;

/**
 * Hangs lanterns on a cord that sags to from + sag in the middle. With 96, 62 and 11, the sixth
 * lantern is at half the width and at height 158. Spacing by i + 0.5 keeps half a gap free at both
 * ends.
 */
export function garland(from: number, sag: number, count: number, scale: number): string {
	const height = (x: number): number => from + sag * (1 - (x / (WIDTH / 2) - 1) ** 2);
	const lanterns = many(count, (i) => {
		const x = ((i + 0.5) * WIDTH) / count;
		return at(x, height(x), scale, lantern());
	});
	// A quadratic curve passes only halfway to its control point, hence sag * 2. This makes the
	// cord the same parabola as height(); change one alone and the lanterns leave the cord.
	return `<path d="M0,${from} Q${WIDTH / 2},${from + sag * 2} ${WIDTH},${from}" fill="none" stroke="#24120a" stroke-width="2"/>${lanterns}`;
}

/**
 * Eighteen rays, 20 degrees apart, alternate between 0.72 of the radius and all of it. For a
 * radius of 56 the long ones run from 22.4 to 56, and a dot follows 6 further out.
 */
export function firework(x: number, y: number, radius: number, color: string): string {
	const sparks = many(18, (i) => {
		const reach = radius * (i % 2 ? 1 : 0.72);
		return `<path transform="rotate(${i * 20})" d="M0,${fixed(reach * 0.4)} V${fixed(reach)} m0,6 v1" stroke="${color}" stroke-width="2.4" stroke-linecap="round"/>`;
	});
	return `${glow(x, y, radius * 1.5, color, 0.35)}${at(x, y, 1, sparks)}`;
}

/**
 * Dividing by count - 1 puts the first and last peak right on the two edges. The count must be at
 * least 2, because 1 would give 0 / 0 for the place.
 */
export const range = (count: number, foot: number, scale: number, rock: string): string =>
	many(count, (i) => at((i * WIDTH) / (count - 1), foot, scale * random(0.8, 1.25), mountain(rock)));
