/**
 * What a picture's path stands for: the file at the path, if there is one; else a drawing that res/art.tsv describes
 * (an icon or a word on a ground). A path of the form "skin/NAME" is a skin of the theme, and
 * "PATH#x,y,width,height" a part of a picture, from its upper left corner.
 */
import { files } from "./files";
import { type Size, size } from "./geometry";
import { log } from "./log";
import { getTheme, type Skin } from "./theme";

/** A drawn picture: one line of art.tsv. */
export interface Art {
	/** Name in the icon set; "" is a bare ground. */
	icon: string;
	/** Name of a skin; "" is none. */
	ground: string;
	/** Of the icon and the word, "#rrggbb". */
	color: string;
	width: number;
	height: number;
	/** A short word, below the icon or in its place. */
	label: string;
}

/** A picture that is there: its size in design units, and what stands for it if not a file at its path. */
type Listed = [width: number, height: number, file?: string, sharpness?: number];

/** A line as it is written: of several icons the path picks one. */
interface Line extends Omit<Art, "icon"> {
	icons: string[];
}

const ART_FILE = "res/art.tsv";
/** The picture files that exist, with width and height. The pack brings the list along, so that no file is opened. */
const PICTURE_LIST = "res/pictures.json";
const SKIN = "skin/";
const SMALLEST_SKIN = 64;
const UNKNOWN: Art = { icon: "help", ground: "", color: "#8a8076", width: 64, height: 64, label: "" };

let exact: Map<string, Line> | null = null;
let patterns: { test: RegExp; line: Line }[] = [];
let real: Record<string, Listed> | null = null;
const missed = new Set<string>();

function load(): Map<string, Line> {
	const lines = new Map<string, Line>();
	patterns = [];
	for (const text of (files.read(ART_FILE) ?? "").split("\n").slice(1)) {
		const [path, icon = "", ground = "", color = "", box = "", label = ""] = text.split("\t");
		if (!path) continue;
		const [width, height] = box.split("x").map(Number);
		const line: Line = {
			icons: icon.split(","),
			ground,
			color: color || "#fff2d6",
			width: width || 64,
			height: height || width || 64,
			label,
		};
		if (path.includes("*")) patterns.push({ test: asPattern(path), line });
		else lines.set(path, line);
	}
	return lines;
}

const asPattern = (path: string): RegExp =>
	new RegExp(`^${path.replace(/[.+?^${}()|[\]\\]/g, "\\$&").replaceAll("*", ".*")}$`);

/** Always the same one for a path; neighbours in a numbered row get different ones. */
function pick(icons: string[], path: string): string {
	let sum = 0;
	for (const sign of path) sum += sign.charCodeAt(0);
	return icons[sum % icons.length] as string;
}

/** Pictures that came while the client runs, by their addresses. */
const adopted = new Map<string, Listed>();

function listed(path: string): Listed | undefined {
	real ??= JSON.parse(files.read(PICTURE_LIST) ?? "{}") as NonNullable<typeof real>;
	return real[path] ?? adopted.get(path);
}

export const pictures = {
	skin(path: string): Skin | null {
		return path.startsWith(SKIN) ? (getTheme().skins[path.slice(SKIN.length)] ?? null) : null;
	},

	/** The size of the file at this path; null when the picture has to be drawn. */
	file(path: string): Size | null {
		const found = listed(path);
		return found ? size(found[0], found[1]) : null;
	},

	/** Gives the bytes of a picture file a path, for the rest of the run. */
	adopt({ bytes, width, height }: Size & { bytes: Uint8Array }): string {
		const path = URL.createObjectURL(new Blob([bytes.slice()]));
		adopted.set(path, [width, height]);
		return path;
	},

	/** The file that is loaded for a path: a sharper or smaller one may stand for it. */
	source: (path: string): string => listed(path)?.[2] ?? path,
	/** Pixels per design unit of that file. */
	sharpness: (path: string): number => listed(path)?.[3] ?? 1,

	/** Null when the path means a whole picture. */
	part(path: string): (Size & { of: string; x: number; y: number }) | null {
		const mark = path.indexOf("#");
		if (mark < 0) return null;
		const [x = 0, y = 0, width = 0, height = 0] = path
			.slice(mark + 1)
			.split(",")
			.map(Number);
		return { of: path.slice(0, mark), x, y, width, height };
	},

	/** How to draw the picture. An exact path goes before patterns, an earlier pattern before a later one. */
	art(path: string): Art {
		exact ??= load();
		const line = exact.get(path) ?? patterns.find((one) => one.test.test(path))?.line;
		if (line) return { ...line, icon: pick(line.icons, path) };
		if (!missed.has(path)) {
			missed.add(path);
			log.warn(`no picture and no drawing for "${path}"`);
		}
		return UNKNOWN;
	},

	/** The size a picture has by itself. */
	size(path: string): Size {
		if (path === "") return size(0, 0);
		const skin = pictures.skin(path);
		if (skin) return size(...(skin.size ?? [SMALLEST_SKIN, SMALLEST_SKIN]));
		const { width, height } = pictures.part(path) ?? pictures.file(path) ?? pictures.art(path);
		return size(width, height);
	},
};
