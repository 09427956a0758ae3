/** A troop, a chariot and a boss from above, facing up. What is white in a cloth takes the colour of its side. */
import { type Painting, times } from "../brush";

/**
 * The bright spot lies up and left of the centre, so all shapes filled this way seem lit from the
 * same side.
 */
const shaded = (id: string, light: string, dark: string): string =>
	`<radialGradient id="${id}" cx="0.38" cy="0.32" r="0.75"><stop offset="0" stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></radialGradient>`;
/**
 * Goes into every painting through `drawn`, so any part may fill with url(#steel) and the like
 * without bringing its own gradient. The cloth runs from white to grey to leave room for a side's
 * colour.
 */
const DEFS = `<defs>${shaded("cloth", "#fff", "#a8a8a8")}${shaded("steel", "#eef2f4", "#5c6672")}${shaded("gold", "#ffe9a0", "#a8701e")}${shaded("wood", "#a8703c", "#54301c")}${shaded("horse", "#f4ead8", "#a08c70")}</defs>`;

type Box = readonly [width: number, height: number];
/** Drawn around its middle. Figures show it at half its size; a shadow is shown as it is. */
const drawn = ([width, height]: Box, body: string, sharpness = 2): Painting => ({
	sharpness,
	width,
	height,
	body: `${DEFS}<g transform="translate(${width / 2} ${height / 2})" stroke="#1c100a" stroke-width="1.6" stroke-linejoin="round" stroke-linecap="round">${body}</g>`,
});
/**
 * Sharpness 1 against 2 matches the sizes at which the two are shown: a figure halves its pictures
 * but leaves the shadow as it is.
 */
const shadow = (box: Box, body: string): Painting =>
	drawn(box, `<filter id="blur"><feGaussianBlur stdDeviation="4"/></filter><g filter="url(#blur)">${body}</g>`, 1);
/**
 * Flips about x 0, which works because `drawn` puts the origin in the middle. Pass the right half
 * alone: whatever lies on the axis would be painted twice.
 */
const mirrored = (half: string): string => `${half}<g transform="scale(-1 1)">${half}</g>`;
/**
 * A stroke can't have an outline of its own, so the path is laid down first in the group's dark
 * stroke, 2.6 wider. That leaves a rim of 1.3 on either side.
 */
const pole = (path: string, width: number, color = "#8a5a2c"): string =>
	`<path d="${path}" fill="none" stroke-width="${width + 2.6}"/><path d="${path}" fill="none" stroke="${color}" stroke-width="${width}"/>`;

// ---- the troop: a captain, and four men behind him

const TROOP: Box = [170, 180];
/**
 * Each row is x, y and size. Up is forward, so the captain at y -18 leads; he comes last to be
 * painted over his men.
 */
const MEN = [
	[-24, 30, 0.9],
	[24, 30, 0.9],
	[-50, 0, 0.9],
	[50, 0, 0.9],
	[0, -18, 1.2],
];
/**
 * Spears, capes and helmets all go through the same places, so the three pictures line up when a
 * figure stacks them.
 */
const each = (man: string): string =>
	MEN.map(([x, y, size]) => `<g transform="translate(${x} ${y}) scale(${size})">${man}</g>`).join("");
/**
 * The captain's spear reaches furthest: -18 - 56 × 1.2 is about -85, just inside the 90 that half
 * the box allows. A longer spear or a larger captain would be cut off.
 */
const SPEARS = each(
	`${pole("M16,16 V-38", 2.4)}<path d="M16,-56 l4.5,14 l-4.5,5 l-4.5,-5Z" fill="url(#steel)"/><circle cx="16" cy="-35" r="3" fill="#d8342a"/>`,
);
const CAPES = each(
	`<path d="M-18,0 Q-22,16 -14,25 Q-7,21 0,27 Q7,21 14,25 Q22,16 18,0 Q0,-14 -18,0Z" fill="url(#cloth)"/><path d="M-8,10 l-2,11 M8,10 l2,11" stroke-opacity="0.35"/>`,
);
const HELMETS = each(
	`${mirrored(`<ellipse cx="14" cy="0" rx="6.5" ry="7.5" fill="url(#gold)"/>`)}<path d="M-25,-7 Q-16,-24 2,-18 Q-12,-14 -25,-7Z" fill="url(#wood)"/><circle r="10.5" fill="url(#steel)"/><path d="M0,-3 Q6,6 0,15 Q-6,6 0,-3Z" fill="#e8402e" stroke-width="1"/><circle cy="-2" r="2.6" fill="url(#gold)" stroke-width="1"/>`,
);

// ---- the chariot: horses and wheels below, a crossbow under a parasol above

const CHARIOT: Box = [160, 220];
/**
 * The right horse alone; `mirrored` in GEAR adds its partner. Its head ends at -56 - 49 = -105,
 * within the 110 above the middle.
 */
const HORSE = `<g transform="translate(19 -56)"><ellipse rx="13" ry="27" fill="url(#horse)"/><path d="M-7,-18 Q-7,-40 -3.5,-49 H3.5 Q7,-40 7,-18Z" fill="url(#horse)"/><path d="M-6,-33 l-3,5 M6,-33 l3,5" stroke-width="3"/><path d="M0,-34 V-12 M0,25 v9" stroke="#3a2414" stroke-width="4.5"/><path d="M-13,-4 H13 V9 H-13Z" fill="#a82a20"/></g>`;
const WHEEL = `<rect x="44" y="-26" width="12" height="68" rx="5" fill="url(#wood)"/><path d="${times(5, (at) => `M44,${at * 12 - 16} h12`)}" stroke-opacity="0.5"/><path d="M56,3 l17,5 l-17,5Z" fill="url(#gold)"/>`;
/**
 * Painted from below: axle and shaft, then horses and wheels, then the yoke across the horses'
 * necks, and last the box that covers the middle of the axle.
 */
const GEAR = `${pole("M-50,8 H50 M0,0 V-70", 5)}${mirrored(HORSE + WHEEL)}${pole("M-33,-68 H33", 3.5, "#d8a040")}<rect x="-39" y="-26" width="78" height="70" rx="9" fill="url(#wood)"/>`;
const CAB = `<circle r="36" fill="#7c1c18" stroke="#d8a040" stroke-width="3"/>`;
/**
 * Each wedge spans one share of the turn, so its rim is far × tan(π / ribs) to either side: about
 * 9.7 for 30 and 10 ribs. Keep the count of ribs even, or two grey wedges meet where the circle
 * closes.
 */
const parasol = (far: number, ribs: number): string =>
	times(
		ribs,
		(at) =>
			`<path d="M0,0 L${-far * Math.tan(Math.PI / ribs)},${-far} Q0,${-far * 0.92} ${far * Math.tan(Math.PI / ribs)},${-far}Z" fill="${at % 2 ? "#fff" : "#c8c8c8"}" stroke-width="1" transform="rotate(${(at * 360) / ribs})"/>`,
	);
/**
 * Also serves the boss, enlarged by 1.5 at its two rear corners.
 */
const crossbow = `${pole("M0,-16 V-46", 5)}<path d="M-30,-32 L0,-20 L30,-32" fill="none" stroke="#f3e6c8" stroke-width="1.4"/>${pole("M-30,-32 Q0,-54 30,-32", 4, "#e0b050")}<path d="M0,-62 l5,14 h-10Z" fill="url(#steel)"/>`;

// ---- the boss: a rolling fortress with a dragon's head

const BOSS: Box = [440, 440];
/**
 * Three wheels of the right side, 92 apart and 78 high, so 14 remains between them. They begin at
 * x 128, two units under the hull's edge at 130.
 */
const BIG_WHEELS = times(
	3,
	(at) =>
		`<g transform="translate(128 ${at * 92 - 112})"><rect width="30" height="78" rx="10" fill="url(#wood)"/><path d="${times(5, (rib) => `M0,${rib * 13 + 13} h30`)}" stroke-opacity="0.5"/><path d="M30,30 l26,9 l-26,9Z" fill="url(#steel)"/></g>`,
);
/**
 * The horns come before the skull, which hides their roots, and the eyes and nostrils after it.
 * That is why there are two mirrored groups.
 */
const HEAD = `${mirrored(`<path d="M22,-140 Q60,-130 70,-92 Q48,-112 18,-116Z" fill="#f3e6c8"/><path d="M16,-196 Q52,-204 62,-170" fill="none" stroke="#ffd870" stroke-width="3"/>`)}<path d="M-40,-118 Q-48,-160 -24,-176 L-20,-206 Q0,-218 20,-206 L24,-176 Q48,-160 40,-118 Q0,-100 -40,-118Z" fill="url(#gold)" stroke-width="2.5"/>${mirrored(`<path d="M12,-166 l20,10 l-16,8Z" fill="#e8301e"/><circle cx="9" cy="-200" r="3" fill="#1c100a"/>`)}<path d="${times(4, (at) => `M-10,${at * 11 - 150} l10,8 l10,-8`)}" fill="none" stroke-opacity="0.6"/>`;
/**
 * Wheels, spikes and rear blocks go first so that the deck covers their inner ends; the head lies
 * over everything.
 */
const HULL = `${mirrored(`${BIG_WHEELS}${times(3, (at) => `<path d="M${56 + at * 26},${-132 + at * 10} l14,-38 l8,44Z" fill="url(#steel)"/>`)}<rect x="118" y="150" width="80" height="56" rx="10" fill="url(#wood)"/>`)}<path d="M-130,-100 L-60,-138 H60 L130,-100 V190 H-130Z" fill="url(#wood)" stroke-width="3"/><path d="${times(10, (at) => `M${at * 24 - 108},-108 V188`)}" stroke-opacity="0.3"/><path d="M-122,-96 L-58,-130 H58 L122,-96 V182 H-122Z" fill="none" stroke="#d8a040" stroke-width="5"/>${HEAD}`;
/**
 * The seams are 11 apart and their number follows from the length: from -84 to 146 there are
 * floor(206 / 11) = 18, the last at y 121, clear of the lower edge.
 */
const roof = (wide: number, top: number, foot: number): string =>
	`<path d="M${-wide},${top} Q0,${top + 16} ${wide},${top} Q${wide - 14},${(top + foot) / 2} ${wide},${foot} Q0,${foot - 16} ${-wide},${foot} Q${14 - wide},${(top + foot) / 2} ${-wide},${top}Z" fill="url(#cloth)" stroke-width="2.5"/><path d="${times(Math.floor((foot - top - 24) / 11), (at) => `M${12 - wide},${top + 18 + at * 11} H${wide - 12}`)}" stroke-opacity="0.25"/>`;
const RIDGES = `${pole("M-64,-44 L0,0 L64,-44 M-64,104 L0,60 L64,104 M0,0 V60", 5, "#e0b050")}<circle cy="30" r="12" fill="url(#gold)"/>`;

/**
 * The names must match those that writeFigure's bones show: the plain name for the hull, then
 * _cloth, _arms and, for the chariot, _gear. The parts are built as strings on loading; the
 * functions just wrap them.
 */
export const UNITS: Record<string, () => Painting> = {
	troop: () => drawn(TROOP, HELMETS),
	troop_cloth: () => drawn(TROOP, CAPES),
	troop_arms: () => drawn(TROOP, SPEARS),
	// Stacked in the order of the troop's depths in its figure, with spears at the bottom and
	// helmets on top.
	troop_yingzi: () => shadow(TROOP, `<g transform="translate(-12 -12)">${SPEARS}${CAPES}${HELMETS}</g>`),
	chariot: () => drawn(CHARIOT, CAB),
	chariot_cloth: () =>
		drawn(CHARIOT, `<g transform="translate(0 8)">${parasol(30, 10)}<circle r="5" fill="#fff"/></g>`),
	chariot_arms: () => drawn(CHARIOT, crossbow),
	chariot_gear: () => drawn(CHARIOT, GEAR),
	chariot_yingzi: () => shadow(CHARIOT, `<g transform="translate(-8 -4)">${GEAR}</g>`),
	boss: () => drawn(BOSS, HULL),
	// The smaller roof is painted second, to lie on the larger as an upper tier.
	boss_cloth: () => drawn(BOSS, roof(104, -84, 146) + roof(66, -46, 106)),
	boss_arms: () => drawn(BOSS, RIDGES + mirrored(`<g transform="translate(160 216) scale(1.5)">${crossbow}</g>`)),
	boss_yingzi: () => shadow(BOSS, HULL),
};
