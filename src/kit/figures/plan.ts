/**
 * How a figure is built and moves, as its file says it. A whole figure can be this short:
 *
 *     { "bones": { "body": { "show": "./body.png", "anchor": [0.5, 0] } },
 *       "movements": {
 *         "daiji":  { "frames": 90, "loop": true, "keys": { "body": { "45": { "scaleY": 1.04 } } } },
 *         "gongji": { "frames": 40, "keys": { "body": { "12": { "x": 60, "ease": "backOut", "event": "hit" } } } } } }
 *
 * Keys stand under their frame, 60 to a second, and name only what changes. A bone begins each movement at rest, unless
 * it has a key at frame 0, and ends it as it began, unless it has a key at the last frame. Bones that share
 * keys are named together: "head trunk".
 *
 * `{ "like": "other" }` is built and moves as the file of that name beside it, or at that path, with the pictures of
 * its own folder; movements that it lists take the place of the other's.
 */
import { type Curve, curves } from "../actions";
import { files } from "../files";
import { guarded, log, told } from "../log";
import { pictures } from "../pictures";
import { parseColor } from "../theme";

export const FRAMES_PER_SECOND = 60;

const eases = {
	linear: (part) => part,
	/** Stays as it was, then jumps. */
	hold: (part) => (part < 1 ? 0 : 1),
	sineIn: curves.sineIn,
	sineOut: curves.sineOut,
	sineInOut: curves.sineInOut,
	backIn: curves.backIn,
	backOut: curves.backOut,
	backInOut: curves.backInOut,
	exponentialIn: curves.exponentialIn,
	exponentialOut: curves.exponentialOut,
	bounceOut: curves.bounceOut,
	elasticOut: curves.elasticOut,
} satisfies Record<string, Curve>;

/** How a bone stands. In a key x, y, rotation and skewX add to the bone's rest, scales multiply it. */
interface Stand {
	x?: number;
	y?: number;
	scale?: number;
	scaleX?: number;
	scaleY?: number;
	/** Degrees, clockwise. */
	rotation?: number;
	/** Degrees that the top leans to the right while the foot stays. */
	skewX?: number;
	/** 0 to 255. */
	opacity?: number;
	color?: string;
}

interface KeyLine extends Stand {
	/** Which of the bone's displays is seen from here on; -1 is none. */
	display?: number;
	/** The curve on the way to this key. */
	ease?: keyof typeof eases;
	/** Told to whoever listens when the movement passes here. */
	event?: string;
}

interface BoneLine extends Stand {
	/** The bone it hangs on, named before it. */
	on?: string;
	depth?: number;
	/**
	 * What it shows: a picture, particles (.plist) or another figure (.csb); of several the movements choose. A path
	 * that begins with "./" lies in the figure's own folder.
	 */
	show?: string | string[];
	/** Of its pictures; otherwise their own size. */
	size?: [number, number];
	/** The point of its pictures that stands on the bone; otherwise their middle. */
	anchor?: [number, number];
}

interface MovementLine {
	frames: number;
	loop?: boolean;
	/** How much faster than written. */
	speed?: number;
	/** Frames in which the figure passes over from what it did before. */
	blend?: number;
	/** It is so slight, like breathing, that twenty poses a second are smooth: a crowd then costs a third. */
	calm?: boolean;
	keys?: Record<string, Record<string, KeyLine>>;
}

/** The name of the movement that answers for every one that is not listed. */
const ANY = "*";

interface FigureFile {
	bones: Record<string, BoneLine>;
	/** In order: code may ask for them by number. A movement that is but another name for one says that one's. */
	movements: Record<string, MovementLine | string>;
}

// ---- as it is played

/** What a pose says about each bone. */
const CHANNELS = ["x", "y", "scaleX", "scaleY", "rotation", "skewX", "opacity", "red", "green", "blue"] as const;
export const CHANNEL_COUNT = CHANNELS.length;
type Values = Partial<Record<(typeof CHANNELS)[number] | "display", number>>;

/** One value over time, from frame 0 to the last. */
interface Track {
	/** Place in the pose. */
	at: number;
	frames: number[];
	values: number[];
	/** How each key is reached. */
	curves: Curve[];
}

interface Cue {
	frame: number;
	bone: string;
	event: string;
}

export interface Movement {
	name: string;
	frames: number;
	loop: boolean;
	speed: number;
	blend: number;
	calm: boolean;
	tracks: Track[];
	/** Which display each bone shows, where the movement changes it. */
	displays: Track[];
	/** The numbers of the bones that it has keys for. */
	bones: number[];
	/** In order of frames. */
	cues: Cue[];
	/** Stands for one that the file lacks: it tells of every event that someone waits for. */
	spare: boolean;
}

export interface BonePlan {
	name: string;
	on: string;
	depth: number;
	show: string[];
	size: [number, number] | null;
	anchor: [number, number];
	/** Shows its pictures as they are; shadows and glows rest coloured or transparent. */
	plain: boolean;
}

interface Plan {
	bones: BonePlan[];
	/** All bones at rest, bone after bone, each with its channels. */
	rest: number[];
	movements: Movement[];
	/** Answers for every movement that is not listed. */
	spare: Movement;
}

function standValues(stand: Stand): Values {
	const { x, y, rotation, skewX, opacity } = stand;
	const all: Values = { x, y, rotation, skewX, opacity };
	all.scaleX = stand.scaleX ?? stand.scale;
	all.scaleY = stand.scaleY ?? stand.scale;
	if (stand.color) {
		const color = parseColor(stand.color);
		all.red = color >> 16;
		all.green = (color >> 8) & 255;
		all.blue = color & 255;
	}
	return all;
}

const AT_REST: Required<Omit<Values, "display">> = {
	x: 0,
	y: 0,
	scaleX: 1,
	scaleY: 1,
	rotation: 0,
	skewX: 0,
	opacity: 255,
	red: 255,
	green: 255,
	blue: 255,
};

const ADDED = new Set<string>(["x", "y", "rotation", "skewX"]);
const MULTIPLIED = new Set<string>(["scaleX", "scaleY"]);

/** What a key's value means for a bone that rests like this. */
function placed(channel: string, rest: number, value: number): number {
	if (ADDED.has(channel)) return rest + value;
	return MULTIPLIED.has(channel) ? rest * value : value;
}

interface Key {
	frame: number;
	values: Values;
	ease: Curve;
}

/** The track of one channel, or null when no key names it. */
function track(keys: Key[], channel: keyof Values, rest: number, at: number, frames: number): Track | null {
	const made: Track = { at, frames: [], values: [], curves: [] };
	for (const key of keys) {
		const value = key.values[channel];
		if (value === undefined) continue;
		made.frames.push(key.frame);
		made.values.push(placed(channel, rest, value));
		made.curves.push(key.ease);
	}
	if (made.frames.length === 0) return null;
	if (made.frames[0] !== 0) {
		made.frames.unshift(0);
		made.values.unshift(rest);
		made.curves.unshift(eases.linear);
	}
	if (made.frames.at(-1) !== frames) {
		made.frames.push(frames);
		made.values.push(made.values[0] as number);
		made.curves.push(eases.sineInOut);
	}
	return made;
}

function movementOf(name: string, line: MovementLine, bones: BonePlan[], rest: number[]): Movement {
	const { frames, loop = false, speed = 1, blend = 0, calm = false } = line;
	if (!(frames > 0)) throw new Error(`"${name}" takes no time`);
	const spare = name === ANY;
	const movement: Movement = {
		name,
		frames,
		loop,
		speed,
		blend,
		calm,
		tracks: [],
		displays: [],
		bones: [],
		cues: [],
		spare,
	};
	const moved = Object.entries(line.keys ?? {}).flatMap(([names, lines]) =>
		names.split(" ").map((bone) => ({ bone, lines })),
	);
	for (const { bone, lines } of moved) {
		const number = bones.findIndex((one) => one.name === bone);
		if (number < 0) throw new Error(`"${name}" moves a bone "${bone}" that the figure lacks`);
		if (!movement.bones.includes(number)) movement.bones.push(number);
		const keys = Object.entries(lines).map(([frame, key]): Key => {
			if (key.event) movement.cues.push({ frame: Number(frame), bone, event: key.event });
			const values = { ...standValues(key), display: key.display };
			return { frame: Number(frame), values, ease: eases[key.ease ?? "sineInOut"] };
		});
		const first = number * CHANNEL_COUNT;
		CHANNELS.forEach((channel, i) => {
			const made = track(keys, channel, rest[first + i] as number, first + i, frames);
			if (made) movement.tracks.push(made);
		});
		const shown = track(keys, "display", 0, number, frames);
		if (shown) movement.displays.push({ ...shown, curves: shown.curves.map(() => eases.hold) });
	}
	movement.cues.sort((one, other) => one.frame - other.frame);
	return movement;
}

function planOf(file: FigureFile): Plan {
	const bones: BonePlan[] = [];
	const rest: number[] = [];
	for (const [name, line] of Object.entries(file.bones)) {
		const { on = "", depth = 0, show = [], size = null, anchor = [0.5, 0.5] } = line;
		if (on && !bones.some((bone) => bone.name === on))
			throw new Error(`"${name}" hangs on "${on}", which is not above it`);
		const plain = !line.color && (line.opacity ?? 255) === 255;
		bones.push({ name, on, depth, show: typeof show === "string" ? [show] : show, size, anchor, plain });
		const values = standValues(line);
		for (const channel of CHANNELS) rest.push(values[channel] ?? AT_REST[channel]);
	}
	const { [ANY]: spare = { frames: 30 }, ...listed } = file.movements;
	const movement = (name: string, written: MovementLine | string): Movement => {
		const line = typeof written === "string" ? file.movements[written] : written;
		if (typeof line !== "object") throw new Error(`"${name}" is said to be "${written}", which is none`);
		return movementOf(name, line, bones, rest);
	};
	return {
		bones,
		rest,
		movements: Object.entries(listed).map(([name, line]) => movement(name, line)),
		spare: movement(ANY, spare),
	};
}

export function valueAt({ frames, values, curves }: Track, frame: number): number {
	let next = 1;
	while (next < frames.length - 1 && frame >= (frames[next] as number)) next++;
	const start = frames[next - 1] as number;
	const from = values[next - 1] as number;
	const part = (frame - start) / ((frames[next] as number) - start);
	return from + ((values[next] as number) - from) * (curves[next] as Curve)(part);
}

// ---- where the files lie

const HERO = "res/roleani/hero.json";
/** Figures of these folders that have no file of their own are built after a common one. */
const TEMPLATES: Record<string, string> = { "res/roleani/": HERO, "res/armature/newRole/": HERO };
/** Whose pictures a hero shows who has none of his own: the player's two figures are the leads, all others a soldier. */
const DOUBLES: Record<string, string> = { nanzhujue: "lead01", nvzhujue: "lead11" };
const dollFolder = (folder: string, name: string): string =>
	pictures.file(`${folder}doll.png`) ? folder : `res/roleani/${DOUBLES[name] ?? "spearman"}/`;
/** Stands for every other figure without a file, so that no screen waits in vain for its end. */
const MISSING = "res/armature/missing.json";

/** A figure: the plan it shares with others, and what is its own. */
export interface Figure {
	name: string;
	/** Where paths beginning with "./" lead. */
	folder: string;
	plan: Plan;
}

const figures = new Map<string, Figure>();
const plans = new Map<string, Plan>();

/** What a file says, with all that it takes over from the one it is like. */
function written(file: string): FigureFile {
	const { like, ...own } = told(file, () => JSON.parse(files.read(file) ?? "") as FigureFile & { like?: string });
	if (!like) return own;
	const model = written(like.startsWith("res/") ? `${like}.json` : file.replace(/[^/]*$/, `${like}.json`));
	return { bones: model.bones, movements: { ...model.movements, ...own.movements } };
}

function planAt(file: string): Plan | null {
	if (!plans.has(file) && files.exists(file)) guarded(`reading ${file}`, () => plans.set(file, planOf(written(file))));
	return plans.get(file) ?? null;
}

const stemOf = (path: string): string => path.replace(/\.\w+$/, "");

function build(path: string): Figure {
	const stem = stemOf(path);
	const name = stem.slice(stem.lastIndexOf("/") + 1);
	// "zhaoyun/zhaoyun.csb" has a folder of its own already, "newRole/daobing.csb" lies among others.
	let folder = stem.endsWith(`/${name}/${name}`) ? stem.slice(0, -name.length) : `${stem}/`;
	let plan = planAt(`${stem}.json`);
	if (!plan) {
		const home = Object.keys(TEMPLATES).find((start) => path.startsWith(start));
		if (home) folder = dollFolder(folder, name);
		else log.warn(`no figure at "${path}"`);
		plan = planAt(home ? (TEMPLATES[home] as string) : MISSING);
	}
	if (!plan) throw new Error(`no figure at "${path}", nor one to stand in`);
	return { name, folder, plan };
}

/** The store of figures by path. A path may end in .csb or .ExportJson: the ending names the kind of thing. */
export const figureFiles = {
	/** Reads a figure, unless it is known already. */
	load(path: string): Figure {
		const figure = figures.get(path) ?? build(path);
		figures.set(path, figure);
		return figure;
	},
	/** Forgets it; those on the scene go on. */
	unload(path: string): void {
		figures.delete(path);
		plans.delete(`${stemOf(path)}.json`);
	},
};
