/** The manner in which heroes are painted: outlined forms, lit from the upper right, with one hard shadow. */
import { fixed, gradient } from "../brush";

export const INK = "#22101a";
export const GOLD = "#f2bd42";
export const STEEL = "#cfdae8";
export const WHITE = "#f8f3ea";
export const RED = "#d8342a";
export const WOOD = "#8c5530";
export const LEATHER = "#46303a";

/**
 * Blends channel by channel: a part of 0 gives `one`, 1 gives `other`. Both need # and six digits,
 * since a short form such as #fff leaves the last channel NaN. Black and white at 0.5 give 127.5,
 * which rounds to 128, so the result is #808080.
 */
export function mix(one: string, other: string, part: number): string {
	const channel = (color: string, at: number): number => Number.parseInt(color.slice(at, at + 2), 16);
	const mixed = [1, 3, 5].map((at) => Math.round(channel(one, at) * (1 - part) + channel(other, at) * part));
	return `#${mixed.map((value) => value.toString(16).padStart(2, "0")).join("")}`;
}
export const dark = (color: string, part = 0.32): string => mix(color, "#2c1244", part);
export const light = (color: string, part = 0.3): string => mix(color, "#fff8e4", part);

export const each = <T>(things: readonly T[], paint: (thing: T, i: number) => string): string =>
	things.map(paint).join("");
export const times = (count: number, paint: (i: number) => string): string =>
	Array.from({ length: count }, (_, i) => paint(i)).join("");

/** Moved, turned clockwise and scaled; a negative width mirrors. */
export const put = (x: number, y: number, body: string, turn = 0, wide = 1, high = Math.abs(wide)): string =>
	`<g transform="translate(${x} ${y}) rotate(${turn}) scale(${wide} ${high})">${body}</g>`;
/**
 * The copy is flipped at x = 0, so a body drawn on the right gains its left half. Ids inside the
 * body then occur twice, with equal definitions.
 */
export const mirrored = (body: string): string => body + put(0, 0, body, 0, -1);

export const flat = (path: string, color: string, opacity = 1): string =>
	`<path d="${path}" fill="${color}" opacity="${opacity}"/>`;
export const line = (path: string, color = INK, width = 1.2, opacity = 1): string =>
	`<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" opacity="${opacity}" stroke-linecap="round" stroke-linejoin="round"/>`;
/** A line with an outline of its own. */
export const cord = (path: string, color: string, width: number): string =>
	line(path, mix(color, INK, 0.8), width + 2) + line(path, color, width) + line(path, light(color, 0.5), width / 4);
export const folds = (path: string): string => line(path, "#2c1244", 1.5, 0.36);

// ---- outlines

export const round = (x: number, y: number, wide: number, high = wide): string =>
	`M${x - wide},${y} a${wide},${high} 0 1 0 ${wide * 2},0 a${wide},${high} 0 1 0 ${-wide * 2},0Z`;

/** Start, two handles and end. */
export type Curve = readonly [number, number, number, number, number, number, number, number];

/**
 * A cubic Bézier point: t = 0 gives the start, t = 1 the end. Values just past 1 work too, which
 * `lock` needs at its last step.
 */
export function along([x0, y0, x1, y1, x2, y2, x3, y3]: Curve, t: number): [number, number] {
	const u = 1 - t;
	const at = (a: number, b: number, c: number, d: number): number =>
		u ** 3 * a + 3 * u * u * t * b + 3 * u * t * t * c + t ** 3 * d;
	return [at(x0, x1, x2, x3), at(y0, y1, y2, y3)];
}

/** A brush stroke that ends in a point: a lock, a feather, a ribbon. `root` is its width at the start, 0 to 1. */
export function lock(curve: Curve, width: number, root = 0.5): string {
	const STEPS = 24;
	// The width follows a sine from this angle to half a turn, so it begins at `root` and ends at
	// zero. A root of 0.5 starts at 30 degrees and reaches the full width at t = 0.4; a root of 1
	// is widest at once.
	const start = Math.asin(root);
	const side = (sign: number): string[] =>
		Array.from({ length: STEPS + 1 }, (_, i) => {
			const t = i / STEPS;
			const [[x, y], [ahead, below]] = [along(curve, t), along(curve, t + 0.001)];
			// Dividing by the length of the small step ahead leaves only its direction, so the
			// width does not depend on how fast the curve runs. The points of a curve must not all
			// coincide, or there is no direction to take.
			const half = (sign * width * Math.sin(start + t * (Math.PI - start))) / 2 / Math.hypot(ahead - x, below - y);
			return `${(x - (below - y) * half).toFixed(2)},${(y + (ahead - x) * half).toFixed(2)}`;
		});
	// One side runs to the tip and the other comes back reversed, which makes a single closed
	// loop.
	return `M${[...side(1), ...side(-1).reverse()].join(" L")}Z`;
}

/** An oval of tufts, for fur and bristles. */
export function shaggy(x: number, y: number, wide: number, high: number, tufts: number, depth = 0.2): string {
	const at = (i: number, far: number): string => {
		const angle = (i / tufts) * Math.PI * 2;
		return `${fixed(x + Math.cos(angle) * wide * far)},${fixed(y + Math.sin(angle) * high * far)}`;
	};
	// A tuft swells to its tip at 0.8 of its step, then drops straight to the next notch. With a
	// depth of 0.2 the tips stand at 1.2 of the radius and the notches at 0.9.
	const tuft = (i: number): string => `Q${at(i + 0.2, 1)} ${at(i + 0.8, 1 + depth)} L${at(i + 1, 1 - depth / 2)}`;
	return `M${at(0, 1 - depth / 2)} ${times(tufts, tuft)}Z`;
}

// ---- forms

interface Finish {
	/** Painted within the outline. */
	inside?: string;
	/** Colour of a border along the outline. */
	trim?: string;
	/** How far the shadow reaches in. */
	depth?: number;
	shadow?: string;
	shines?: boolean;
}

/**
 * Shared by all pictures of a run, so that two calls of `form` never use the same id for a clip or
 * gradient. The numbers depend on the order of the calls.
 */
let forms = 0;

/**
 * Layers from below: a faint shifted copy, the shadow colour, the lit copy, `inside` and the
 * border, then the outline. The outline stays outside the clip, which would cut off half its
 * width.
 */
export function form(path: string, color: string, finish: Finish = {}): string {
	const { inside = "", trim, depth = 3, shadow = dark(color), shines = false } = finish;
	const id = `f${forms++}`;
	const tones = gradient(`${id}g`, [
		[0, light(color, shines ? 0.65 : 0.16)],
		[0.45, color],
		[1, mix(color, shadow, shines ? 0.6 : 0.3)],
	]);
	// The lit copy moves right and up, and the shadow shows where it no longer covers the form, at
	// the lower left. A depth of 3 moves it by 2.7 and 2.4; a depth of 0 leaves no shadow edge.
	const lit = put(depth * 0.9, -depth * 0.8, flat(path, `url(#${id}g)`));
	// The clip hides the outer half of both strokes: 2.8 of the trim remains, with 0.8 of its dark
	// rim inside it.
	const border = trim ? line(path, mix(trim, INK, 0.7), 7.2) + line(path, trim, 5.6) : "";
	return (
		`${tones}<clipPath id="${id}"><path d="${path}"/></clipPath>${put(-0.3, 1.7, flat(path, INK, 0.26))}` +
		`<g clip-path="url(#${id})">${flat(path, shadow)}${lit}${inside}${border}</g>` +
		line(path, mix(color, INK, 0.84), 1.25)
	);
}

/**
 * `finish` is spread last, so a caller can replace the shine and the depth.
 */
export const metal = (path: string, color: string, finish: Finish = {}): string =>
	form(path, color, { shines: true, depth: 1.8, ...finish });
export const gold = (path: string, inside = ""): string => metal(path, GOLD, { shadow: "#b8661c", depth: 1.3, inside });
export const gem = (x: number, y: number, size: number, color: string): string =>
	metal(round(x, y, size), color, { depth: size / 3 }) + flat(round(x + size / 3, y - size / 3, size / 3.4), "#fff");

/**
 * Drawn at size 10 and then scaled, so the outlines grow thinner or thicker with the flower.
 */
export const flower = (x: number, y: number, size: number, color: string): string =>
	put(
		x,
		y,
		times(5, (i) => put(0, 0, form(round(0, -5.5, 4.4, 5), color, { depth: 1 }), i * 72)) + gem(0, 0, 2.6, GOLD),
		12,
		size / 10,
	);

export const flame = (color: string): string =>
	form("M0,0 C-16,-2 -16,-18 -9,-28 Q-8,-20 -4,-19 C-7,-30 0,-38 5,-44 C4,-32 15,-26 14,-13 Q12,-1 0,0Z", color, {
		depth: 0,
		inside: flat("M0,-2 C-10,-5 -6,-14 -3,-13 Q-2,-22 2,-26 C3,-18 13,-6 0,-2Z", light(color, 0.75)),
	});

// ---- what cloth and armour are covered with

const tile = (id: string, width: number, height: number, body: string): string =>
	`<pattern id="${id}" width="${width}" height="${height}" patternUnits="userSpaceOnUse">${body}</pattern>`;
/**
 * A sheet larger than the parts it covers. Pass it as `inside`, where the clip of `form` cuts it
 * to shape; the picture must contain DEFINITIONS, or the pattern is not found.
 */
const covered = (id: string): string => flat("M-150,-280 h300 v380 h-300Z", `url(#${id})`);
/**
 * The second row is moved by half a scale and runs over both sides of the tile, so the repeats
 * join without a gap.
 */
const SCALE_ROWS = "M0,0 a4,5 0 0 0 8,0 M-4,5 a4,5 0 0 0 8,0 a4,5 0 0 0 8,0";

const BLOSSOM =
	"M6,1 q2.4,2.4 0,5 q2.6,-2.4 5,0 q-2.4,2.4 -5,0 q2.4,2.6 0,5 q-2.4,-2.4 0,-5 q-2.6,2.4 -5,0 q2.4,-2.4 5,0 q-2.4,-2.6 0,-5Z";

export const SCALES = covered("scales");
export const PLATES = covered("plates");
export const BROCADE = covered("brocade");

/** What every picture of a hero begins with. Edges have four steps of opacity only: that keeps the files small. */
export const DEFINITIONS =
	tile("scales", 8, 10, line(SCALE_ROWS, INK, 0.9, 0.5) + line("M3,2.6 h2 M-1,7.6 h2 M7,7.6 h2", "#fff", 1, 0.45)) +
	tile("plates", 6, 9, line("M0,8.5 h6 M3,0 v8", INK, 0.9, 0.42) + line("M0,1 h6", "#fff", 1, 0.25)) +
	tile(
		"brocade",
		26,
		24,
		each([0, 1], (i) => put(i * 13, i * 12, flat(BLOSSOM, "#ffdc80", 0.55))),
	) +
	`<filter id="edge" filterUnits="userSpaceOnUse" x="-200" y="-320" width="400" height="400" color-interpolation-filters="sRGB"><feGaussianBlur in="SourceAlpha" stdDeviation="0.95"/><feColorMatrix values="0 0 0 0 0.13  0 0 0 0 0.06  0 0 0 0 0.1  0 0 0 7 -0.7"/><feComposite in="SourceGraphic"/><feComponentTransfer><feFuncA type="discrete" tableValues="0 0.33 0.67 1"/></feComponentTransfer></filter>`;

/** With the heavier line that sets a part off from any ground. */
export const edged = (body: string): string => `<g filter="url(#edge)">${body}</g>`;
