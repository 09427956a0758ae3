/** The player as he walks the patrol's map, from before and from behind. */
import type { Painting } from "../brush";
import type { Hero } from "./cast";
import { type Doll, dollOf, standing } from "./doll";
import { HAIRS, haired, type Layers } from "./face";
import { HATS } from "./hats";
import { DEFINITIONS, form, metal, PLATES, put, round, shaggy } from "./ink";

const NOTHING: Doll = {
	...{ cape: "", mane: "", leg: "", weaponArm: "", weapon: "" },
	...{ trunk: "", freeArm: "", head: "", eyes: "", lids: "" },
};

/** Some parts of the hero's own doll: smaller, and without the legs, which the figure moves. */
const walker = (parts: Partial<Doll>): Painting => ({
	// The map shows him small.
	sharpness: 1.25,
	width: 180,
	height: 210,
	body: DEFINITIONS + put(90, 206, standing({ ...NOTHING, ...parts }), 0, 0.72),
});

/** Hair with what is worn on it. A helmet reaches down to the neck, and a hood has no snout behind. */
function backOfHead(hero: Hero): string {
	const [hair, hat]: [Layers, Layers] = [HAIRS[hero.hair](hero), HATS[hero.hat](hero)];
	const turned = (body = ""): string => put(0, 0, body, 0, -1);
	const guard = "M-39,-14 L-42,26 Q0,38 42,26 L39,-14 Q0,-22 -39,-14Z";
	const skull = haired(round(0, 0, 38, 37), hero, "M0,-30 Q-4,0 0,32 M-18,-24 Q-24,4 -14,28 M18,-24 Q24,4 14,28");
	const neck = /helmet|winged/.test(hero.hat) ? metal(guard, hero.armour, { inside: PLATES, trim: hero.trim }) : "";
	const fur = hero.hat === "wolf" ? form(shaggy(0, 0, 40, 40, 16), "#9aa2b8", { depth: 5 }) : "";
	return [hat.under, hair.under, skull, neck, hair.back, hat.over, fur || hat.back].map(turned).join("");
}

/** Robes are closed behind. */
const BACK = "M-23,-115 Q0,-122 23,-115 C30,-100 27,-84 22,-78 H-21 C-26,-84 -30,-100 -23,-115Z";

/** The walker from before and from behind: himself, and what swings behind him. */
export function walking(hero: Hero): Record<"front" | "frontBehind" | "back" | "backBehind", Painting> {
	const { cape, mane, leg: _, weapon, ...front } = dollOf(hero);
	const { trunk, weaponArm, freeArm } = front;
	const isRobe = hero.dress === "robe" || hero.dress === "gown";
	const back = trunk + (isRobe ? form(BACK, hero.cloth, { depth: 5 }) : "");
	return {
		front: walker({ ...front, weapon }),
		frontBehind: walker({ cape, mane }),
		back: walker({ weaponArm, trunk: back, freeArm: freeArm + cape, head: backOfHead(hero) }),
		backBehind: walker({ weapon }),
	};
}
