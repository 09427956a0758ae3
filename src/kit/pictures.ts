/**
 * What a picture's path stands for. No artist has drawn them yet: a path without a file is described in res/art.tsv
 * (an icon on a ground) and drawn by the painter. A path of the form "skin/NAME" is a skin of the theme.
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
	/** Of the icon, "#rrggbb". */
	color: string;
	width: number;
	height: number;
}

const ART_FILE = "res/art.tsv";
const SKIN = "skin/";
const UNKNOWN: Art = { icon: "help", ground: "", color: "#8a8076", width: 64, height: 64 };

let exact: Map<string, Art> | null = null;
let patterns: { test: RegExp; art: Art }[] = [];
const missed = new Set<string>();

function load(): Map<string, Art> {
	const lines = new Map<string, Art>();
	patterns = [];
	for (const line of (files.read(ART_FILE) ?? "").split("\n").slice(1)) {
		const [path, icon = "", ground = "", color = "", box = ""] = line.split("\t");
		if (!path) continue;
		const [width, height] = box.split("x").map(Number);
		const art = { icon, ground, color: color || "#f3e6c8", width: width || 64, height: height || width || 64 };
		if (path.includes("*")) patterns.push({ test: asPattern(path), art });
		else lines.set(path, art);
	}
	return lines;
}

const asPattern = (path: string): RegExp =>
	new RegExp(`^${path.replace(/[.+?^${}()|[\]\\]/g, "\\$&").replaceAll("*", ".*")}$`);

export const pictures = {
	skin(path: string): Skin | null {
		return path.startsWith(SKIN) ? (getTheme().skins[path.slice(SKIN.length)] ?? null) : null;
	},

	art(path: string): Art {
		exact ??= load();
		const found = exact.get(path) ?? patterns.find((one) => one.test.test(path))?.art;
		if (found) return found;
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
		if (skin) return size(skin.corner * 2 + 8, skin.corner * 2 + 8);
		const art = pictures.art(path);
		return size(art.width, art.height);
	},
};
