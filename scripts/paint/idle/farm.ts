/** Life on the meadow: fields, beasts and what peasants leave standing. Each has its foot at the origin. */
import { random } from "../brush";
import { at, box, lantern, line, many, oval, roof, type Shades, shape } from "./scenery";

const INK = 'stroke="#2c2018" stroke-width="1.4" stroke-linejoin="round"';
/**
 * Like the other shades, it runs from dark to light, and the drawings pick from it by index.
 */
const THATCH: Shades = ["#7a5a24", "#b08c3c", "#d4b45c", "#f0dc90"];

/**
 * The shadow on the ground, half as wide as the given number on either side. It has to come first
 * in a drawing, so that the figure stands on it.
 */
const shade = (wide: number): string => oval(4, 0, wide, wide / 4, "#12301c", 'opacity="0.35"');

/** A field of rows that lies flat on the ground. */
export const field = (wide: number, rows: number, soil: string, crop: string): string =>
	`<g filter="url(#ragged)">${shape(`M${-wide},6 l14,${-rows * 13 - 10} h${wide * 2} l-14,${rows * 13 + 10}Z`, soil)}</g>` +
	many(rows, (row) =>
		many(Math.floor(wide / 6) - 1, (i) =>
			at(12 - wide + i * 12 + (row * 14) / rows, -row * 13 - 3, 1, line("M0,0 l-4,-7 M0,0 v-10 M0,0 l4,-7", crop, 2)),
		),
	);

/**
 * The straws are strewn by chance, so two calls don't give the same stack.
 */
export const haystack = (): string =>
	shade(26) +
	shape("M-24,0 Q-26,-30 0,-46 Q26,-30 24,0 Q0,8 -24,0Z", THATCH[2], INK) +
	shape("M4,-42 Q25,-28 23,-1 Q14,3 6,3 Q14,-20 4,-42Z", THATCH[1]) +
	many(9, () => line(`M${random(-16, 12).toFixed()},${random(-28, -10).toFixed()} l-2,9`, THATCH[0], 1.2)) +
	line("M0,-44 v-9", "#5a3a22", 3);

/**
 * The posts are drawn after the shaft and its dark opening, so they cross in front of them, and
 * the roof covers their upper ends.
 */
export const well = (tiles: Shades): string =>
	shade(26) +
	shape("M-19,-16 v13 q19,11 38,0 v-13Z", "#8c9094", INK) +
	oval(0, -16, 19, 7, "#b8bcb8", INK) +
	oval(0, -16, 13, 4, "#1e4858") +
	line("M-18,-16 v-32 M18,-16 v-32 M-18,-36 h36 M0,-36 v14", "#6a4426", 3) +
	roof(-46, 30, 16, tiles);

/**
 * The awning is six strips of 12, from -36 to 36, in alternating colours. Each lower edge leans a
 * little more to the right than the one before, by -1.5 at the first and 3.5 at the last. Of the
 * three vessels the middle one is larger and blue.
 */
export const teaStall = (): string =>
	shade(46) +
	line("M-34,0 v-48 M34,0 v-48", "#6a4426", 4) +
	box(-26, -20, 52, 19, "#9a6c3c", INK) +
	many(3, (i) => oval(i * 14 - 14, -23, i === 1 ? 6 : 4, i === 1 ? 6 : 3, i === 1 ? "#3f6c9c" : "#f4ecd8", INK)) +
	many(6, (i) => shape(`M${i * 12 - 36},-66 h12 l${i - 1.5},20 q-7,8 -14,0Z`, i % 2 ? "#f4ecd8" : "#c8301f", INK)) +
	lantern(44, -44);

export const sheep = (): string =>
	shade(13) +
	line("M-7,0 v-7 M6,0 v-7", "#3a2c28", 2.6) +
	shape("M-13,-10 q-4,-8 4,-10 q3,-6 9,-3 q8,-3 10,4 q6,5 0,10 q-12,7 -23,-1Z", "#fbf6ea", INK) +
	oval(-14, -15, 5, 4, "#4a3a34");

/**
 * Legs and tail are one stroke beneath the body, which hides where they begin. Horns come before
 * the head for the same reason.
 */
export const buffalo = (): string =>
	shade(28) +
	line("M-14,0 v-14 M-6,1 v-14 M13,1 v-14 M20,0 v-14 M25,-26 q6,6 3,16", "#3c3c48", 4.4) +
	shape("M-20,-14 q-4,-22 12,-22 h20 q16,0 13,22 q-22,7 -45,0Z", "#5c5c6c", INK) +
	line("M-30,-30 q-12,-4 -6,-14 M-22,-30 q12,-4 6,-14", "#efe4c8", 3.2) +
	oval(-26, -23, 8, 11, "#6c6c7c", INK) +
	oval(-29, -25, 1.2, 1.2, "#111") +
	oval(-23, -25, 1.2, 1.2, "#111");

/**
 * Instead of a shadow it has a pale ripple, as it is mostly set on water.
 */
export const duck = (): string =>
	oval(0, 1, 11, 3, "#dcf6ee", 'opacity="0.7"') +
	shape("M-7,-4 q6,-4 16,-4 q0,9 -9,9 q-7,0 -7,-5Z", "#fffaf0", INK) +
	oval(-6, -8, 3.6, 3.6, "#fffaf0", INK) +
	shape("M-9,-9 l-5,2 l5,1Z", "#f09a28");

export const crane = (): string =>
	line("M-1,0 v-16 M3,0 l-1,-16", "#3a2c28", 1.4) +
	shape("M-8,-22 q10,-9 22,5 q-14,5 -22,-5Z", "#fffaf0", INK) +
	line("M9,-19 l7,4", "#22202a", 3.4) +
	line("M-6,-22 q-7,-6 -2,-12 q2,-5 -3,-7", "#fffaf0", 3) +
	line("M-11,-41 l-8,2", "#c89a38", 1.6) +
	oval(-10, -42, 2, 1.6, "#d8342a");

/** Flowers so thick that they colour the grass. */
export const drift = (wide: number, color: string): string =>
	oval(0, 0, wide, wide / 2.6, color, 'opacity="0.28" filter="url(#blur)"') +
	many(wide, () => {
		// The root spreads the flowers evenly over the area. A draw of 0.25 lands halfway out, and
		// the inner half of the radius does hold a quarter of the area; without the root they
		// would crowd in the middle. A turn of up to 7 covers the full circle of 6.28.
		const [turn, far] = [random(0, 7), Math.sqrt(random()) * wide];
		// Dividing the height by 2.6 flattens the circle to the shape of the blurred patch below.
		// About one flower in five is white.
		return oval(Math.cos(turn) * far, (Math.sin(turn) * far) / 2.6, 2.6, 2, random() < 0.2 ? "#fffaf0" : color);
	});
