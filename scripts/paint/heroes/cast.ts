/** Reads cast.tsv, which has a line for every figure. How rich one looks follows from its quality in the hero table. */
import { readText } from "#kit/project";
import type { BUILDS, Dress } from "./clothes";
import type { BEARDS, HAIRS, Look, MOUTHS } from "./face";
import type { HATS } from "./hats";
import { GOLD, mix } from "./ink";
import type { GEAR, WEAPONS } from "./weapons";

export interface Hero {
	/** Where its sheet goes, below res. */
	folder: string;
	/** Its pictures in the hero table, below res/img; soldiers and story figures have none. */
	pictures?: { portrait: string; still: string };
	/** 1 to 6. */
	rank: number;
	build: keyof typeof BUILDS;
	look: Look;
	mouth: keyof typeof MOUTHS;
	beard: keyof typeof BEARDS;
	hair: keyof typeof HAIRS;
	hat: keyof typeof HATS;
	dress: Dress;
	weapon: keyof typeof WEAPONS;
	gear: keyof typeof GEAR;
	marks: Set<string>;
	skin: string;
	iris: string;
	hairColor: string;
	cloth: string;
	/** Of sash, tassel and headband. */
	second: string;
	armour: string;
	trim: string;
	cape?: string;
	aura?: string;
}

// biome-ignore format: a line for each kind of colour
const COLORS: Record<string, string> = {
	fair: "#ffe6d0", warm: "#fcd2a8", tan: "#e4aa78", swarthy: "#b47c58", ruddy: "#d8604a", ashen: "#c8d0e4",
	black: "#302a40", brown: "#6a4028", auburn: "#9c4424", grey: "#a4a4b0", white: "#f4f2f0", cream: "#f4e4c0",
	blue: "#3468c8", navy: "#2a3c80", sky: "#84c0f0", ice: "#60e0f0", teal: "#2a9c98",
	green: "#2e9450", pine: "#226448", jade: "#6cd0a4", olive: "#7c8840",
	red: "#d8382a", wine: "#8c2038", orange: "#f08428", pink: "#ff9cbc", rose: "#e84c80", blush: "#ffe0e8",
	purple: "#7440a8", plum: "#4c2c68", lilac: "#c0a0ec", yellow: "#f4c632", hemp: "#b49468",
	gold: GOLD, silver: "#d8e2ee", steel: "#94a4bc", iron: "#545870", bronze: "#c08444", leather: "#8a5836",
};

function color(name = ""): string {
	const found = COLORS[name];
	if (!found) throw new Error(`"${name}" is no colour`);
	return found;
}

type Row = Record<string, string>;

/** The lines of the game's tables begin with an id that has no column name. */
function rowsOf(file: string, skipped = 0): Row[] {
	const [names = [], ...lines] = (readText(file) ?? "")
		.split("\n")
		.filter(Boolean)
		.map((text) => text.split("\t"));
	return lines.map((cells) => Object.fromEntries(names.map((name, i) => [name, cells[i + skipped] ?? ""])));
}

const kinds = rowsOf("src/cfg/tables/TankInfo.tsv", 1);
const figures = rowsOf("src/cfg/tables/role_ani.tsv", 1);

function heroOf(row: Row): Hero {
	const { figure = "", build, look, mouth, beard, hair, hat, dress, weapon, gear, marks = "", cape, aura } = row;
	const id = figures.find(({ ani }) => ani === figure)?.["id"];
	const kind = kinds.find(({ animation }) => animation === id);
	const rank = Number(row["rank"] || (kind?.["TankQuality"] ?? 1));
	const armour = color(row["armour"]);
	const plainTrim = rank > 1 ? color("bronze") : mix(armour, "#c8b898", 0.5);
	return {
		...({ build, look, mouth, beard, hair, hat, dress, weapon, gear: gear || "none" } as Hero),
		folder: figure.includes("/") ? `armature/${figure}` : `roleani/${figure}`,
		...(kind && { pictures: { portrait: kind["TankHeadportrait"] as string, still: kind["TankImage"] as string } }),
		rank,
		marks: new Set(marks.split(",")),
		skin: color(row["skin"]),
		iris: color(row["iris"]),
		hairColor: color(row["hairColor"]),
		cloth: color(row["cloth"]),
		second: color(row["second"]),
		armour,
		trim: rank > 2 ? GOLD : plainTrim,
		...(cape && { cape: color(cape) }),
		...(aura && { aura: color(aura) }),
	};
}

export const CAST: Hero[] = rowsOf("scripts/paint/heroes/cast.tsv").map(heroOf);
export const heroNamed = (figure: string): Hero => CAST.find(({ folder }) => folder === `roleani/${figure}`) as Hero;
