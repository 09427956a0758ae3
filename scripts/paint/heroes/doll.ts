/** Puts a hero together: as parts on one sheet, as a whole figure, and as a portrait. */
import { readText } from "#kit/project";
import type { Painting } from "../brush";
import type { Hero } from "./cast";
import { cape, fist, freeArm, leg, trunk, weaponArm } from "./clothes";
import { cub } from "./cub";
import { BEARDS, brows, ear, face, HAIRS, type Layers, MOUTHS, openEyes, shutEyes } from "./face";
import { HATS, halo } from "./hats";
import { DEFINITIONS, each, edged, put } from "./ink";
import { GEAR, WEAPONS } from "./weapons";

/** The pictures of a hero. Each is shown by the bone of its name, but for `lids`, which take turns with the eyes. */
export type Doll = Record<
	"cape" | "mane" | "leg" | "weaponArm" | "weapon" | "trunk" | "freeArm" | "head" | "eyes" | "lids",
	string
>;
type Part = keyof Doll;

function person(hero: Hero): Doll {
	const hair: Layers = HAIRS[hero.hair](hero);
	const hat: Layers = HATS[hero.hat](hero);
	const [beard, moustache] = BEARDS[hero.beard](hero);
	const head = [
		hair.under,
		hat.under,
		face(hero),
		beard,
		MOUTHS[hero.mouth],
		moustache,
		ear(hero),
		hair.over,
		brows(hero),
		hat.over,
	];
	return {
		cape: cape(hero),
		mane: [hero.aura && halo(hero.aura), hair.back, hat.back].join(""),
		leg: leg(hero),
		weaponArm: weaponArm(hero),
		weapon: WEAPONS[hero.weapon](hero) + fist(hero),
		trunk: trunk(hero),
		freeArm: freeArm(hero, GEAR[hero.gear](hero)),
		head: head.join(""),
		eyes: openEyes(hero),
		lids: shutEyes(hero),
	};
}

// ---- the bones, as the figure file has them

interface Bone {
	on?: string;
	x?: number;
	y?: number;
	rotation?: number;
	show?: string | string[];
	anchor?: [number, number];
}
const { bones } = JSON.parse(readText("res/roleani/hero.json") as string) as { bones: Record<string, Bone> };

/** Where a bone rests, with y downwards. */
function jointOf(name: string): [number, number] {
	const { on, x = 0, y = 0 } = bones[name] as Bone;
	const [left, top] = on ? jointOf(on) : [0, 0];
	return [left + x, top - y];
}

const SHEET = { width: 412, height: 424 };
const HEAD = { x: 3, y: -151 };
const OF_THE_HEAD = new Set<Part>(["mane", "head", "eyes", "lids"]);

/** A part with its joint at the origin. */
function aroundJoint(doll: Doll, part: Part): string {
	if (part === "leg" || part === "weapon") return edged(doll[part]);
	const isEyes = part === "eyes" || part === "lids";
	const [x, y] = jointOf(isEyes ? "eyes" : part);
	const placed = OF_THE_HEAD.has(part) ? put(HEAD.x, HEAD.y, doll[part]) : doll[part];
	return put(-x, -y, isEyes ? placed : edged(placed));
}

export const dollOf = (hero: Hero): Doll => (hero.marks.has("cub") ? cub(hero) : person(hero));

export function sheet(doll: Doll): Painting {
	const parts = each(Object.keys(doll) as Part[], (part) => {
		const { show = "", anchor = [0.5, 0.5] } = bones[part === "lids" ? "eyes" : part] as Bone;
		const path = [show].flat()[part === "lids" ? 1 : 0] as string;
		const [x, y, width, height] = path.replace(/.*#/, "").split(",").map(Number) as [number, number, number, number];
		const placed = put(width * anchor[0], height * (1 - anchor[1]), aroundJoint(doll, part));
		return `<svg x="${x}" y="${y}" width="${width}" height="${height}">${placed}</svg>`;
	});
	return { ...SHEET, sharpness: 2, quality: 0.6, body: DEFINITIONS + parts };
}

/** At rest, with the feet on the origin. */
export function standing(doll: Doll, isArmed = true): string {
	const order = ["cape", "mane", "leg", "farLeg", "weaponArm", "weapon", "trunk", "freeArm", "head", "eyes"] as const;
	return each(
		order.filter((bone) => isArmed || bone !== "weapon"),
		(bone) => put(...jointOf(bone), aroundJoint(doll, bone === "farLeg" ? "leg" : bone), bones[bone]?.rotation),
	);
}

export const still = (doll: Doll): Painting => ({
	width: 400,
	height: 400,
	sharpness: 2,
	quality: 0.7,
	body: DEFINITIONS + put(205, 394, standing(doll), 0, 1.45),
});

/** Head and shoulders, cut to lie within the frame of an item cell. */
export const portrait = (doll: Doll): Painting => ({
	width: 84,
	height: 84,
	sharpness: 2,
	quality: 0.74,
	body: `${DEFINITIONS}<clipPath id="cell"><rect x="3" y="3" width="78" height="78" rx="8"/></clipPath><g clip-path="url(#cell)">${put(39.5, 148, standing(doll, false), 0, 0.69)}</g>`,
});
