/** The parts of the patrol's figures: the player as he or she walks, whom they meet, and what they find. */
import type { Painting } from "../brush";
import { heroNamed } from "../heroes/cast";
import { dollOf, standing } from "../heroes/doll";
import { DEFINITIONS, edged, flower, put } from "../heroes/ink";
import { at, box, line, many, oval, shape } from "./scenery";

const INK = 'stroke="#2a140c" stroke-width="3" stroke-linejoin="round"';
const GOLD = "#f4c650";
const SKIN = "#ffdcb4";

/** A small picture whose origin is the given point of it. */
const part = (width: number, height: number, x: number, y: number, body: string): Painting => ({
	sharpness: 2,
	width,
	height,
	body: at(x, y, 1, body),
});

// ---- the player

export interface Dress {
	cloth: string;
	dark: string;
	armour: string;
	isLady: boolean;
}
export const LORD: Dress = { cloth: "#d8382a", dark: "#8c1c16", armour: "#dfe6ee", isLady: false };
export const LADY: Dress = { cloth: "#2f9c94", dark: "#1a5c60", armour: "#ffe9ee", isLady: true };

/** How far a figure has turned to the right, 0 to 1, and whether it shows its back. */
export interface Turn {
	side: number;
	isBack: boolean;
}

const HAIR = "#30202a";

const spear = (x: number, lean: number): string =>
	`<g transform="translate(${x} -52) rotate(${lean})">${line("M0,46 V-84", "#2a140c", 7)}${line("M0,46 V-84", "#a8683a", 3.5)}${shape("M0,-118 Q11,-96 0,-84 Q-11,-96 0,-118", "#f4f8ff", INK)}${shape("M0,-86 q-12,8 -9,20 l9,-5 l9,5 q3,-12 -9,-20", "#e8402c", INK)}</g>`;

/** The lead's own head; only its back is painted here. */
function head({ cloth, armour, isLady }: Dress, { side, isBack }: Turn): string {
	if (!isBack) {
		const doll = dollOf(heroNamed(isLady ? "lead11" : "lead01"));
		return DEFINITIONS + at(0, -107, 0.8, edged(doll.head) + doll.eyes);
	}
	const x = side * 15;
	if (isLady)
		return (
			oval(-side * 12, -142, 15, 13, HAIR, INK) +
			line(`M${-side * 12 - 24},-148 l48,9`, GOLD, 3.5) +
			oval(0, -108, 33, 30, HAIR, INK) +
			line(`M${-x},-96 q-6,20 0,40`, HAIR, 15) +
			oval(-x, -94, 8, 4, cloth) +
			flower(-22, -128, 10, "#ff9cbc")
		);
	const plume = `M0,-140 Q${-4 - side * 4},-170 ${-22 - side * 18},-158 Q${-14 - side * 12},-152 ${-20 - side * 20},-138 Q-10,-148 0,-140`;
	return (
		shape(plume, cloth, INK) +
		shape("M-32,-112 L-38,-82 Q0,-72 38,-82 L32,-112 Z", "#aab6c6", INK) +
		line("M-35,-84 Q0,-75 35,-84", GOLD, 3) +
		shape("M-33,-110 Q-34,-142 0,-143 Q34,-142 33,-110 Q0,-118 -33,-110", armour, INK) +
		line("M-21,-124 q3,-10 13,-12", "#fff", 4) +
		line("M-32,-111 Q0,-119 32,-111", GOLD, 5) +
		oval(0, -144, 5, 5, GOLD, INK)
	);
}

const cloak = ({ cloth, dark }: Dress, blown: number): string =>
	shape(
		`M-20,-80 H20 Q${30 - blown * 0.7},-50 ${34 - blown},-18 Q${-blown},-8 ${-34 - blown},-22 Q${-32 - blown * 0.4},-56 -20,-80`,
		cloth,
		INK,
	) +
	line(
		`M-8,-68 Q${-12 - blown * 0.4},-44 ${-14 - blown},-22 M8,-68 Q${10 - blown * 0.5},-44 ${12 - blown},-20`,
		dark,
		3,
	);

export function body(dress: Dress, turn: Turn): Painting {
	const { side, isBack } = turn;
	const wide = 23 - side * 5;
	const hand = 31 - side * 9;
	const trunk =
		shape(`M${-wide},-46 H${wide} l7,26 Q0,-12 ${-wide - 7},-20 Z`, dress.isLady ? dress.cloth : dress.dark, INK) +
		shape(
			`M${-wide},-80 H${wide} Q${wide + 3},-58 ${wide - 2},-42 H${2 - wide} Q${-wide - 3},-58 ${-wide},-80`,
			dress.armour,
			INK,
		) +
		box(-wide, -49, wide * 2, 8, GOLD, INK) +
		oval(side * 9, -62, 7, 7, GOLD, INK);
	const arm = (x: number): string =>
		oval(x, -52, 7, 7, SKIN, INK) + oval(x * 0.86, -70, 11, 10, dress.isLady ? dress.cloth : GOLD, INK);
	const front = trunk + spear(hand + 6, 6 + side * 16) + arm(hand + 2) + arm(-hand + side * 14);
	const back = trunk + arm(hand) + arm(-hand) + cloak(dress, side * 16);
	return part(180, 180, 90, 176, (isBack ? back : front) + head(dress, turn));
}

/** What swings behind the figure: the cloak, or, seen from the back, the spear. */
export const behind = (dress: Dress, { side, isBack }: Turn): Painting =>
	part(180, 180, 90, 176, isBack ? spear(34, 8 + side * 14) : cloak(dress, side * 34));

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
				const bars = many(3, (i) =>
					line((sign >> i) & 1 ? `M-15,${-59 - i * 9} h30` : `M-15,${-59 - i * 9} h10 m10,0 h10`, "#fff", 4.5),
				);
				return `<g transform="rotate(${sign * 45})">${bars}</g>`;
			}) +
			shape("M0,-38 a38,38 0 0 1 0,76 a19,19 0 0 1 0,-38 a19,19 0 0 0 0,-38", "#fff") +
			oval(0, -19, 5, 5, "#fff"),
	);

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
