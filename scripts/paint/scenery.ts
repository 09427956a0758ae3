/** Buildings, trees and mountains, as pieces of SVG. Each stands with the middle of its foot at a place, lit from the left. */
import { readText } from "#kit/project";
import type { Spec } from "#kit/widgets/spec";
import { fixed, gradient, icon, random } from "./brush";

export type Spot = readonly [x: number, y: number];

const INK = `stroke="#2e1a10" stroke-width="1.6" stroke-linejoin="round"`;
/**
 * A translucent dark, laid over the side away from the light. It works on whatever colour is
 * below, so callers can change cloth, tiles or rock without choosing a second shade.
 */
const SHADE = `fill="#1a0c18" opacity="0.22"`;
export const TILES = { slate: "#4a5a68", jade: "#3f7a66", gold: "#d9a23a", straw: "#c9a458", red: "#a8382a" };

/**
 * Scaling happens around the piece's own origin, the middle of its foot, so the foot stays at the
 * given place at any scale. Outlines grow and shrink with the piece.
 */
export const at = (x: number, y: number, scale: number, body: string): string =>
	`<g transform="translate(${fixed(x)} ${fixed(y)}) scale(${scale.toFixed(3)})">${body}</g>`;
/**
 * Pieces are joined without a separator, so path fragments made here should each begin with their
 * own M. A count of 0 gives "".
 */
export const many = (count: number, one: (i: number) => string): string =>
	Array.from({ length: count }, (_, i) => one(i)).join("");
export const box = (x: number, y: number, width: number, height: number, fill: string): string =>
	`<rect x="${fixed(x)}" y="${fixed(y)}" width="${fixed(width)}" height="${fixed(height)}" fill="${fill}" ${INK}/>`;
export const shape = (d: string, fill: string): string => `<path d="${d}" fill="${fill}" ${INK}/>`;
/**
 * Unlike `box` and `shape` it has no outline of its own; pass INK or other attributes in `more`.
 */
export const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = ""): string =>
	`<ellipse cx="${fixed(x)}" cy="${fixed(y)}" rx="${fixed(rx)}" ry="${fixed(ry)}" fill="${fill}" ${more}/>`;
/**
 * Shifted to the right by a fifth of its radius, as the light comes from the left.
 */
const shadow = (rx: number): string => oval(rx * 0.2, 0, rx, rx * 0.22, "#1a1008", `opacity="0.25"`);

/**
 * Shared by `band`, `glow` and `banner`, and not reset between pictures. An id used twice in one
 * SVG would give two pieces the same colours, so new kinds of gradient should count here too.
 */
let gradients = 0;
/** A band over the whole width, its colours at even distances from the top down. */
export function band(y: number, width: number, height: number, ...colors: string[]): string {
	const id = `band${gradients++}`;
	// Four colours give 0, 1/3, 2/3 and 1. At least two are needed, since one would divide 0 by 0.
	const stops = colors.map((color, i) => [i / (colors.length - 1), color] as const);
	return `${gradient(id, stops)}<rect y="${y}" width="${width}" height="${height}" fill="url(#${id})"/>`;
}
export function glow(x: number, y: number, radius: number, color: string, opacity = 0.8, flat = 1): string {
	const id = `glow${gradients++}`;
	// The gradient takes its size from the oval's bounds, so with `flat` below 1 it is squashed
	// along with the oval and still fades to nothing at the rim.
	return `<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity="${opacity}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>${oval(x, y, radius, radius * flat, `url(#${id})`)}`;
}

// ---- buildings

/** With upturned eaves, whose line is at `y`. */
export function roof(y: number, half: number, height: number, tiles: string): string {
	// The ridge is 0.55 of the half width. For the lowest storey of a hall, with a half of 54, a
	// height of 20 and eaves at -23, it runs to 29.7 on both sides at -43, and the tips turn up to
	// -29.
	const ridge = half * 0.55;
	const top = y - height;
	const ribs = many(9, (i) => {
		// Runs from about -0.87 to 0.87, which keeps the outer ribs inside the outline: at the
		// eaves they reach 0.75 of the half width, where the straight part ends.
		const part = (i - 4) / 4.6;
		return `M${fixed(part * ridge)},${fixed(top)} L${fixed(part * half * 0.86)},${fixed(y)}`;
	});
	const outline = `M${-half},${y - height * 0.3} Q${-half * 0.68},${y - height * 0.25} ${-ridge},${top} H${ridge} Q${half * 0.68},${y - height * 0.25} ${half},${y - height * 0.3} Q${half * 0.92},${y} ${half * 0.75},${y} H${-half * 0.75} Q${-half * 0.92},${y} ${-half},${y - height * 0.3} z`;
	return `${shape(outline, tiles)}<path d="${ribs}" stroke="#1a0c08" opacity="0.3" stroke-width="1.2"/>
		<path d="M${-ridge - 4},${top - 4} l4,4 H${ridge} l4,-4" fill="none" stroke="#e8cf98" stroke-width="2.6" stroke-linecap="round"/>`;
}

/** 100 wide; each storey is smaller than the one below. */
export function hall(storeys: number, tiles: string, windows = "#4a2a18"): string {
	// Storeys are painted from the ground up, so a higher one covers the ridge below it: the
	// second stands at -40, while the first roof rises to -43.
	return many(storeys, (i) => {
		// The first storey has a half width of 38, the second 31.5, the third 25. The width turns
		// negative from the seventh on, so six is the most.
		const [half, foot] = [38 - i * 6.5, -i * 40];
		// The step is a third of the width less one pillar, so the outer two stand flush with the
		// corners.
		const pillars = many(4, (n) => box(-half + (n * (half * 2 - 5)) / 3, foot - 26, 5, 26, "#b23a28"));
		// The middle opening is 19 high and reaches the floor as a door; the side ones are 11 high
		// and end 8 above it as windows.
		const openings = many(3, (n) => box((n - 1) * half * 0.62 - 5, foot - 19, 10, n === 1 ? 19 : 11, windows));
		return `${box(-half, foot - 26, half * 2, 26, "#ecd9b0")}${openings}${pillars}${roof(foot - 23, half + 16, 20, tiles)}`;
	});
}

export const hut = (tiles = TILES.straw): string =>
	`${shadow(32)}${box(-22, -20, 44, 20, "#e2cda0")}${box(-5, -14, 10, 14, "#4a2a18")}${shape("M-30,-17 L-17,-38 H17 L30,-17 z", tiles)}<path d="M6,-38 H17 L30,-17 H12 z" ${SHADE}/>`;

/** With battlements. */
export function wall(half: number, height: number, stone = "#a89478"): string {
	// One tooth for about every 14 of width. At least two are needed, because the spacing divides
	// by `count - 1`; a half width of 10.5 or more gives that.
	const count = Math.round(half / 7);
	// The last tooth starts 8 before the right end, its own width, so the row fills the wall
	// exactly. Teeth reach 1 into the wall, which covers their lower outline.
	const teeth = many(count, (i) => box(-half + (i * (half * 2 - 8)) / (count - 1), -height - 6, 8, 7, stone));
	const courses = many(Math.floor(height / 9), (i) => `M${-half},${-4 - i * 9} H${half}`);
	return `${teeth}${shape(`M${-half - 3},0 L${-half},${-height} H${half} L${half + 3},0 z`, stone)}
		<path d="${courses}" stroke="#2e1a10" opacity="0.2" stroke-dasharray="15 2"/><rect x="${-half}" y="${-height}" width="${half * 2}" height="4" ${SHADE}/>`;
}

/**
 * The hall's foot is at the wall's height of 34 and is painted first, so the battlements stand in
 * front of it. The doorway is 15 straight and 13 of arch, which makes the 28 of the line between
 * its leaves.
 */
export const gate = (half: number, storeys: number, tiles: string, windows?: string): string =>
	`${at(0, -34, 0.8, hall(storeys, tiles, windows))}${wall(half, 34)}${shape("M-13,0 V-15 a13,13 0 0 1 26,0 V0 z", "#7a2418")}<path d="M0,0 V-28" ${INK}/>`;

export const tent = (cloth = "#efe2c0"): string =>
	`${shadow(36)}${shape("M-30,0 V-16 Q-10,-24 0,-42 Q10,-24 30,-16 V0 z", cloth)}<path d="M0,-42 Q10,-24 30,-16 V0 H10 z" ${SHADE}/><path d="M-30,-16 Q0,-11 30,-16" fill="none" stroke="#b23a28" stroke-width="4"/>${shape("M-8,0 L0,-16 L8,0 z", "#4a2a18")}`;

/**
 * The cloth leaves the pole at -57 and comes back to it at -39. Its two waves are mirrored curves,
 * so a change to one bends the next as well.
 */
export const flag = (cloth = "#c8362a"): string =>
	`<path d="M0,0 V-58" stroke="#2e1a10" stroke-width="2.4"/>${shape("M1,-57 q10,-4 16,1 t14,2 l-7,8 6,9 q-8,2 -14,-2 t-15,0 z", cloth)}`;

/** It hangs from its place, 112 wide and 266 high, with the sign of whoever fights under it. */
export function banner(cloth: string, dark: string, sign: string): string {
	// Every banner needs its own id, as two in one picture may have different cloth. The upper
	// half keeps the plain colour and the lower half darkens towards the point.
	const id = `cloth${gradients++}`;
	return `<linearGradient id="${id}"><stop offset="0.5" stop-color="${cloth}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
		${shape("M-56,0 H56 V222 L0,266 L-56,222 z", `url(#${id})`)}<path d="M-46,0 V216 L0,252 L46,216 V0" fill="none" stroke="#e0a848" stroke-width="4"/>
		${oval(0, 102, 40, 40, dark, `stroke="#e0a848" stroke-width="3"`)}${icon(sign, 0, 132, 60, "#ffe2a0")}`;
}

/**
 * Stakes are 6 wide and 7 apart, so 1 stays open between them. Their heights are drawn by chance,
 * 16 to 20 with the point.
 */
export const fence = (half: number): string =>
	many(Math.round(half / 3.5), (i) =>
		shape(`M${-half + i * 7},0 v${fixed(-random(12, 16))} l3,-4 3,4 V0 z`, "#9a6c3a"),
	);

/** Its fire burns at 46 above its foot. */
export const brazier = (): string =>
	`${shadow(20)}<path d="M-13,0 L-5,-30 M13,0 L5,-30 M0,2 V-30" stroke="#2e1a10" stroke-width="4" stroke-linecap="round"/>${shape("M-21,-45 H21 Q18,-27 0,-27 Q-18,-27 -21,-45 z", "#8a6428")}${oval(0, -45, 21, 4, "#ffb040", INK)}`;

/**
 * The studs follow the rim: the squared distance from the middle stud pulls them in, from 20 at
 * the centre to 18.4 and 13.6 towards the ends.
 */
export const drum = (): string =>
	`<path d="M-20,0 L14,-34 M20,0 L-14,-34" stroke="#4a2410" stroke-width="6" stroke-linecap="round"/>${oval(0, -42, 27, 27, "#b23a28", INK)}${oval(-5, -42, 20, 24, "#ecd9b0", INK)}${many(5, (i) => oval(20 - (i - 2) ** 2 * 1.6, -58 + i * 8, 1.5, 1.5, "#f0c04a"))}`;

/**
 * `load` is drawn in the cart's own measures and before the box, whose top is at -28, so it should
 * start a little lower to look as if it lies inside.
 */
export const cart = (load: string): string =>
	`${shadow(40)}<path d="M28,-18 L58,-10" stroke="#4a2a14" stroke-width="4" stroke-linecap="round"/>${load}${box(-32, -28, 64, 13, "#9a6c3a")}${oval(-2, -13, 14, 14, "#6b4422", INK)}<path d="M-16,-13 h28 M-2,-27 v28 M-12,-23 l20,20 M8,-23 l-20,20" stroke="#d9b268" stroke-width="1.6"/>`;

export const boat = (): string =>
	`${shape("M2,-12 V-52 Q24,-42 26,-14 z", "#e8cf98")}<path d="M2,-40 l15,2 M2,-28 l21,2" stroke="#2e1a10"/>${shape("M-28,-14 Q0,-6 32,-15 L22,0 H-18 z", "#7a4a22")}`;

// ---- land

export const pine = (leaves = "#35653f"): string =>
	`${shadow(14)}<rect x="-2" y="-10" width="4" height="10" fill="#4a2a14"/><path d="M0,-48 L10,-31 H5 L14,-19 H8 L18,-7 H-18 L-8,-19 H-14 L-5,-31 H-10 z" fill="${leaves}"/><path d="M0,-48 L10,-31 H5 L14,-19 H8 L18,-7 H1 z" ${SHADE}/>`;

export const tree = (leaves = "#5c8f42"): string =>
	`${shadow(16)}<rect x="-2" y="-16" width="4" height="16" fill="#4a2a14"/>${oval(-9, -21, 11, 9, leaves)}${oval(9, -21, 11, 9, leaves)}${oval(0, -30, 13, 11, leaves)}${oval(9, -19, 10, 6, "#1a0c18", `opacity="0.18"`)}${oval(-4, -34, 7, 5, "#fff8c0", `opacity="0.25"`)}`;
export const BLOSSOM = "#f0a0b0";

/**
 * Four stalks, 7 apart, with chance heights. The `h0` strokes have no length, but their round caps
 * show as dots: these are the joints. Leaves alternate left and right down from the top.
 */
export const bamboo = (): string =>
	`${shadow(14)}${many(4, (i) => {
		const [x, top] = [i * 7 - 11, -random(38, 54)];
		const leaves = many(3, (n) => `M${x},${fixed(top + 1 + n * 9)} l${n % 2 ? 9 : -9},6`);
		return `<path d="M${x},0 V${fixed(top)}" stroke="#a0b850" stroke-width="3"/><path d="M${x},-12 h0 M${x},-24 h0" stroke="#5c7a34" stroke-width="3.4" stroke-linecap="round"/><path d="${leaves}" stroke="${i % 2 ? "#3f7a38" : "#5a9c4a"}" stroke-width="3.4" stroke-linecap="round"/>`;
	})}`;

/**
 * Six fronds from the crown at -41. They are drawn twice, wide and dark, then thin and light with
 * a small shift up and left, which gives them a lit edge.
 */
const FRONDS =
	"M0,-41 Q-14,-54 -28,-36 M0,-41 Q-22,-46 -25,-24 M0,-41 Q-10,-38 -12,-20 M0,-41 Q14,-54 28,-36 M0,-41 Q22,-46 25,-24 M0,-41 Q10,-38 12,-20";
export const palm = (): string =>
	`${shadow(14)}<path d="M0,0 Q6,-20 0,-41" fill="none" stroke="#8a6238" stroke-width="4.5"/>
	<path d="${FRONDS}" fill="none" stroke="#2f6a38" stroke-width="6" stroke-linecap="round"/><path d="${FRONDS}" transform="translate(-1 -1.5)" fill="none" stroke="#5fa44c" stroke-width="2.6" stroke-linecap="round"/>`;

/**
 * The lengths look uneven but are fixed: `(i * 7) % 9` gives 0, 7, 5, 3, 1, 8, 6, 4, 2, so no two
 * strands are alike and every willow is the same.
 */
export const willow = (): string =>
	`${shadow(16)}<path d="M0,0 Q-4,-18 2,-34" fill="none" stroke="#5a3a22" stroke-width="5"/>${oval(0, -38, 20, 12, "#7fae4a")}
	<path d="${many(9, (i) => `M${i * 5 - 20},-36 q${i < 4 ? -3 : 3},12 0,${18 + ((i * 7) % 9)}`)}" fill="none" stroke="#7fae4a" stroke-width="4" stroke-linecap="round"/>`;

/** 120 wide and some 90 high. */
export function mountain(rock = "#8a9a86"): string {
	// Drawn once and kept, because the rock, its shaded side and the light strokes must share one
	// summit.
	const [x, top] = [random(-10, 10), -random(78, 100)];
	const summit = `${fixed(x)},${fixed(top)}`;
	// The right flank from the summit to the foot, used by both rock and shade so that their edges
	// coincide.
	const right = `Q${fixed(x + 14)},${fixed(top)} 26,-48 Q34,-58 42,-36 T62,0`;
	return `<path d="M-60,0 Q-46,-20 -40,-40 Q-32,-58 -24,-48 Q${fixed(x - 14)},${fixed(top)} ${summit} ${right} Q0,12 -60,0 z" fill="${rock}"/>
		<path d="M${summit} ${right} Q30,7 4,6 L14,-22 L${fixed(x - 4)},-44 L${fixed(x + 5)},-62 z" ${SHADE}/>
		<path d="M-24,-48 l-4,22 M${fixed(x - 5)},${fixed(top + 10)} l-8,30" stroke="#fff8e0" opacity="0.3" stroke-width="2" stroke-linecap="round"/>`;
}

export const boulder = (rock = "#9a9488"): string =>
	`${shadow(24)}${shape("M-22,0 L-17,-19 L-2,-28 L16,-21 L23,0 z", rock)}<path d="M-2,-28 L16,-21 L23,0 H4 L6,-14 z" ${SHADE}/>`;

/** The patch of ground on which a small picture stands; the picture is 240 by 180. */
export const island = (top: string, side = "#6b4a2a"): string =>
	`${oval(124, 148, 114, 30, "#10180a", `opacity="0.3"`)}${oval(120, 138, 110, 36, side, INK)}${oval(120, 130, 110, 36, top, INK)}`;

/** A smooth line through places. */
export function trail(spots: readonly Spot[]): string {
	// Past either end the nearest place is given again, so the first and last place count as their
	// own missing neighbour.
	const spot = (i: number): Spot => spots[Math.max(0, Math.min(spots.length - 1, i))] as Spot;
	// The handle lies along the line between both neighbours, a fifth of its length away. For
	// 226,178 then 300,156 then 380,176, the middle place gets 330.8,155.6 ahead and 269.2,156.4
	// behind. Both are on one straight line through it, which avoids a kink.
	const handle = (i: number, way: number): string =>
		[0, 1]
			.map((axis) => fixed((spot(i)[axis] ?? 0) + (way * ((spot(i + 1)[axis] ?? 0) - (spot(i - 1)[axis] ?? 0))) / 5))
			.join();
	// A place turns into "x,y" when put in a string. The places above begin as M226,178
	// C240.8,173.6 269.2,156.4 300,156. A single place gives a start without a curve.
	return `M${spot(0)} ${many(spots.length - 1, (i) => `C${handle(i, 1)} ${handle(i + 1, -1)} ${spot(i + 1)} `)}`;
}
const stroke = (d: string, color: string, width: number, more = ""): string =>
	`<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" ${more}/>`;
/**
 * Three strokes over the same line: an edge that shows 2.5 on both sides, the surface, and a
 * dashed track in the middle.
 */
export const road = (spots: readonly Spot[], width: number): string =>
	stroke(trail(spots), "#8a6c3a", width + 5, `opacity="0.6"`) +
	stroke(trail(spots), "#e0c890", width) +
	stroke(trail(spots), "#b89858", 2.5, `stroke-dasharray="10 14"`);
/** Those that meet flow into each other. */
export const rivers = (lines: readonly (readonly Spot[])[], width: number): string =>
	(
		[
			["#d8cf9a", width + 12],
			["#5c9ab0", width],
			["#7fb8c4", width * 0.5],
			["#e8f6f0", 2, `stroke-dasharray="14 46"`],
		] as const
	)
		.flatMap(([color, wide, more]) => lines.map((spots) => stroke(trail(spots), color, wide, more)))
		.join("");
/**
 * With a width of 6 this gives a bank of 18, water of 6, a lighter middle of 3 and dashes of 2.
 */
export const river = (spots: readonly Spot[], width: number): string => rivers([spots], width);

/** How far a place is from the nearest of some lines. */
export function distanceTo(lines: readonly (readonly Spot[])[], [x, y]: Spot): number {
	const steps = lines.flatMap((line) =>
		line.slice(1).flatMap(([toX, toY], i) => {
			// `slice(1)` moves the index by one, so `line[i]` is the place before the one in hand.
			const [fromX, fromY] = line[i] as Spot;
			// Eleven points including both ends, so the distance is near but not exact: on a
			// stretch of 100 they are 10 apart, and a place on the line itself can measure up to
			// 5. It follows the straight stretches, not the curve of `trail`.
			return Array.from(
				{ length: 11 },
				(_, n) => [fromX + ((toX - fromX) * n) / 10, fromY + ((toY - fromY) * n) / 10] as const,
			);
		}),
	);
	// Without any stretch, as with no lines or lines of a single place, the result is Infinity,
	// which reads as far from everything.
	return Math.min(...steps.map(([stepX, stepY]) => Math.hypot(stepX - x, stepY - y)));
}

/** Things at chance places of a region, the nearer ones over the further. `grow` gives "" where nothing may stand. */
export function scatter(count: number, width: number, from: number, to: number, grow: (spot: Spot) => string): string {
	// Places are chosen before `grow` runs, so chance numbers drawn inside it come after all of
	// them. `count` is the most that can appear, as refused places are not replaced.
	const spots = Array.from({ length: count }, (): Spot => [random(0, width), random(from, to)]);
	return spots
		.sort((one, other) => one[1] - other[1])
		.map(grow)
		.join("");
}

/** Where a layout has the widgets whose names begin so, on a painting of this height. */
export function placesOf(layout: string, prefix: string, height: number): Spot[] {
	// Layouts count y from the bottom and paintings from the top, so 30 in a layout becomes 410 at
	// a height of 440. A parent's place is not added to its child's, and the children of a match
	// are not searched.
	const walk = (spec: Spec): Spot[] =>
		spec.panel?.startsWith(prefix) && spec.at
			? [[spec.at[0], height - spec.at[1]]]
			: (spec.children ?? []).flatMap(walk);
	// A layout that gives no text yields no places, while text that is not JSON throws.
	return walk(JSON.parse(readText(layout) ?? "{}") as Spec);
}
