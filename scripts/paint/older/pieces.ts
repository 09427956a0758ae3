/** What the effects of the older replay are written with: pieces that appear, move and go. Times are seconds. */
import { mkdirSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { PROJECT } from "#kit/project";

export const FOLDER = "res/armature/battle/older";
const PARTS = "res/armature/battle/parts";

export const PICTURES = {
	glow: "res/armature/glow.png",
	ring: "res/armature/ring.png",
	arrow: `${PARTS}/arrow.webp`,
	band: `${PARTS}/band.webp`,
	bolt: `${PARTS}/bolt.webp`,
	burst: `${PARTS}/burst.webp`,
	crescent: `${PARTS}/crescent.webp`,
	flame: `${PARTS}/flame.webp`,
	petal: `${PARTS}/petal.webp`,
	pillar: `${PARTS}/pillar.webp`,
	rays: `${PARTS}/rays.webp`,
	streak: `${PARTS}/streak.webp`,
	cross: `${PARTS}/cross.png`,
	dragon: `${PARTS}/dragon.png`,
	lotus: `${PARTS}/lotus.png`,
	rock: `${PARTS}/rock.png`,
	star: `${PARTS}/star.png`,
	wave: `${PARTS}/wave.png`,
	versus: "res/armature/newUIAnim/poke_zhanbao/versus.png",
	seal: `${FOLDER}/seal.webp`,
	plank: `${FOLDER}/sui_1.webp`,
	tile: `${FOLDER}/sui_2.webp`,
};
export type Part = keyof typeof PICTURES;
export type Pair = readonly [number, number];

type Stand = Partial<Record<"x" | "y" | "scale" | "scaleX" | "scaleY" | "rotation" | "opacity", number>>;
type Key = Stand & { ease?: string; skewX?: number };
export type Keys = readonly (readonly [time: number, key: Key])[];

/** A bone that is seen only while its keys say so. */
interface Piece {
	bone: Stand & { show: string; size: Pair; color?: string; anchor?: Pair };
	keys: Keys;
}
export type Pieces = Piece | readonly Pieces[];

export const piece = (
	part: Part,
	size: number | Pair,
	color: string,
	rest: Stand & { anchor?: Pair },
	keys: Keys,
): Piece => ({
	bone: { show: PICTURES[part], size: typeof size === "number" ? [size, size] : size, color, ...rest, opacity: 0 },
	keys,
});

export const several = (count: number, one: (at: number) => Pieces): Pieces[] =>
	Array.from({ length: count }, (_, at) => one(at));
/** So far from the middle, in the direction of this part of a turn. */
export const around = (turn: number, far: number): Pair => [
	Math.sin(turn * 2 * Math.PI) * far,
	Math.cos(turn * 2 * Math.PI) * far,
];

/** Comes and goes between two times, from one stand to another. */
export const passing = (at: number, life: number, from: Key, to: Key, opacity = 255): Keys => [
	[at, { ...from, opacity: 0 }],
	[at + Math.min(0.1, life * 0.2), { opacity }],
	[at + life * 0.7, { opacity }],
	[at + life, { ease: "sineOut", ...to, opacity: 0 }],
];

/** A glow at its full opacity would hide what it falls on. */
const HAZE = 130;

/** Grows and fades. */
export const pop = (
	part: Part,
	size: number | Pair,
	color: string,
	at = 0,
	life = 0.45,
	[x, y]: Pair = [0, 0],
	turn = 0,
): Piece =>
	piece(
		part,
		size,
		color,
		{ x, y },
		passing(at, life, { scale: 0.3 }, { scale: 1.1, rotation: turn }, part === "glow" ? HAZE : 255),
	);

/** Of the parts that point somewhere, all but these point to the right. */
const UPRIGHT: readonly Part[] = ["flame", "dragon", "bolt", "wave"];

/** Flies head first. */
export function fly(
	part: Part,
	size: number | Pair,
	color: string,
	at: number,
	life: number,
	from: Pair,
	to: Pair,
): Piece {
	const [x, y] = [to[0] - from[0], to[1] - from[1]];
	const rotation = (Math.atan2(x, y) * 180) / Math.PI - (UPRIGHT.includes(part) ? 0 : 90);
	return piece(part, size, color, { x: from[0], y: from[1], rotation }, [
		[at, { x: 0, y: 0, opacity: 0 }],
		[at + Math.max(0.02, life * 0.12), { opacity: 255 }],
		[at + life - 0.02, { opacity: 255 }],
		[at + life + 0.03, { x, y, opacity: 0, ease: "linear" }],
	]);
}

/** Light, a star and a ring. */
export const blast = (color: string, size: number, at = 0, place: Pair = [0, 0]): Pieces => [
	pop("glow", size * 1.5, color, at, 0.5, place),
	pop("ring", size * 1.2, color, at + 0.04, 0.45, place),
	pop("burst", size, "#fff6dc", at, 0.32, place, 20),
];

/** Small things thrown out all around. */
export const scatter = (
	part: Part,
	size: number | Pair,
	color: string,
	count: number,
	far: number,
	at = 0,
	life = 0.4,
): Pieces =>
	several(count, (i) =>
		fly(part, size, color, at, life, around((i + 0.3) / count, far / 5), around((i + 0.3) / count, far)),
	);

/** Stays for a whole round of a loop, turning and swelling. */
export const steady = (part: Part, size: number, color: string, round: number, turn = 0, opacity = 230): Piece =>
	piece(part, size, color, {}, [
		[0, { opacity, rotation: 0 }],
		[round / 2, { scale: 1.08 }],
		[round, { rotation: turn, ease: "linear" }],
	]);

export const burning = (size: number, [x, y]: Pair, lean = 8): Piece =>
	piece("flame", [size * 0.6, size], "#ffffff", { x, y, anchor: [0.5, 0.1] }, [
		[0, { opacity: 235 }],
		[0.25, { scaleY: 1.25, skewX: lean }],
		[0.55, { scaleY: 0.85, skewX: -lean }],
		[0.8, { scaleY: 1, skewX: 0 }],
	]);

// ---- files

export interface Movement {
	pieces?: Pieces;
	/** Of the figure's own bones. */
	keys?: Record<string, Keys>;
	loop?: boolean;
	/** Otherwise until its last key. */
	seconds?: number;
}

const frameOf = (seconds: number): number => Math.round(seconds * 60);
const flat = (pieces: Pieces): Piece[] => ("bone" in pieces ? [pieces] : pieces.flatMap(flat));
const line = (value: object): string =>
	JSON.stringify(value, (name, one) => {
		if (typeof one === "number") return Math.round(one * 100) / 100;
		return name === "color" && one === "#ffffff" ? undefined : one;
	});
const lines = (record: Record<string, object>, indent: string): string =>
	Object.entries(record)
		.map(([name, value]) => `\n${indent}"${name}": ${line(value)}`)
		.join(",");

function byFrame(keys: Keys): Record<number, Key> {
	const frames: Record<number, Key> = {};
	for (const [time, key] of keys) frames[frameOf(time)] = { ...frames[frameOf(time)], ...key };
	return frames;
}

/** `bones`: those that code looks for, or that several movements share. */
export function writeFigure(
	name: string,
	movements: Record<string, Movement>,
	own: Record<string, object> = {},
	folder = FOLDER,
): void {
	const bones = { ...own };
	const written = Object.entries(movements).map(([movement, { pieces = [], keys: ownKeys, loop, seconds = 0 }]) => {
		const keys = { ...ownKeys };
		for (const one of flat(pieces)) {
			const bone = `p${Object.keys(bones).length}`;
			bones[bone] = one.bone;
			keys[bone] = one.keys;
		}
		const frames = frameOf(Math.max(seconds, ...Object.values(keys).flatMap((list) => list.map(([time]) => time))));
		const tracks = Object.fromEntries(Object.entries(keys).map(([bone, list]) => [bone, byFrame(list)]));
		return `\n    "${movement}": { "frames": ${frames},${loop ? ' "loop": true,' : ""} "keys": {${lines(tracks, "      ")} } }`;
	});
	mkdirSync(join(PROJECT, folder), { recursive: true });
	const text = `{\n  "bones": {${lines(bones, "    ")} },\n  "movements": {${written.join(",")} }\n}\n`;
	writeFileSync(join(PROJECT, folder, `${name}.json`), text);
}

/** Figures of one movement, which is called as they are. */
export function writeEffects(effects: Record<string, Pieces>, loop = false): void {
	for (const [name, pieces] of Object.entries(effects)) writeFigure(name, { [name]: { pieces, loop } });
}
