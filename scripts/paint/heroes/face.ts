/** Faces, beards and hair. The origin is the middle of the head, which looks half to the right. */
import type { Hero } from "./cast";
import { type Curve, cord, dark, each, flat, form, GOLD, INK, line, lock, mix, put, round, shaggy, WHITE } from "./ink";

/**
 * Left open at (36,-6). Each jaw goes on from there and closes at the near temple, so a change to
 * either end has to fit all four builds.
 */
const SKULL = "M-33,-8 C-35,-44 36,-44 36,-6";
const JAWS = {
	slim: `${SKULL} C37,4 37,12 34,19 C30,29 19,35 10,37 C-8,36 -28,28 -32,10Z`,
	fit: `${SKULL} C37,4 37,12 35,19 C32,29 21,37 11,38 C-8,38 -28,30 -32,12Z`,
	broad: `${SKULL} L37,18 C36,31 25,39 11,39 C-8,40 -28,35 -32,16Z`,
	fat: `${SKULL} C45,14 43,39 11,41 C-24,42 -39,28 -33,-8Z`,
};
/**
 * `pair` moves eyes and brows to these places. The patch, the wrinkles and the other marks in
 * `face` have their own fixed numbers and do not follow.
 */
const NEAR_EYE = -7;
const FAR_EYE = 24;
const EYE_LINE = 9;

/** Heights of an eye's inner corner, upper lid, outer corner and lower lid; then of its brow's ends, and its weight. */
const LOOKS = {
	bright: { inner: 1, top: -8.5, outer: -3, low: 8, iris: 5.4, brow: [-10, -14], weight: 3.4 },
	bold: { inner: 2, top: -5, outer: -5, low: 8, iris: 4.8, brow: [-5.5, -14], weight: 4.4 },
	fierce: { inner: 3, top: -2, outer: -5.5, low: 7.5, iris: 3.5, brow: [-2, -15], weight: 6.2 },
	glare: { inner: 1, top: -7, outer: -4, low: 9.5, iris: 3, brow: [-4, -17], weight: 7.5 },
	proud: { inner: 2.5, top: -0.5, outer: -4, low: 5, iris: 3.6, brow: [-3, -14], weight: 6 },
	calm: { inner: 1, top: -4.5, outer: -1.5, low: 6, iris: 4.6, brow: [-9, -11], weight: 3 },
	sly: { inner: 2, top: -1.5, outer: -3.5, low: 6, iris: 3.8, brow: [-5, -13], weight: 2.8 },
	kind: { inner: 1, top: -6.5, outer: 1, low: 6, iris: 4.8, brow: [-12, -8], weight: 3.8 },
	lady: { inner: 2, top: -10, outer: -2.5, low: 9, iris: 6, brow: [-13, -13], weight: 1.9 },
	coy: { inner: 2, top: -6, outer: -3.5, low: 8, iris: 5.6, brow: [-11, -13], weight: 1.9 },
} as const;
/**
 * A new look brings its name with it, but counts as a lady's only if `isLady` lists it.
 */
export type Look = keyof typeof LOOKS;

/**
 * Decides on lashes, blush, the shape of the nose and the earring, by the look alone.
 */
const isLady = ({ look }: Hero): boolean => look === "lady" || look === "coy";
/**
 * The shadow is the skin's own colour with some red in it. Hands and bare chests in the clothes
 * come through here as well, so they match the face.
 */
export const skinned = (path: string, { skin }: Hero, inside = "", depth = 2.4): string =>
	form(path, skin, { shadow: mix(skin, "#a83c3c", 0.3), inside, depth });

/** Both sides of the face from one that is painted with the nose to its left. */
const pair = (hero: Hero, paint: (side: number) => string): string =>
	(hero.marks.has("patch") ? "" : put(NEAR_EYE, EYE_LINE, paint(-1), 0, -1.08, 1.05)) +
	put(FAR_EYE, EYE_LINE, paint(1), 0, 0.86, 1.02);

export function openEyes(hero: Hero): string {
	const { inner, top, outer, low, iris } = LOOKS[hero.look];
	// Serves three times: as the upper edge of the white, as a soft shade on the eyeball and as
	// the dark line of the lid. That keeps them from drifting apart.
	const lid = `M-7,${inner} C-5,${top} 4,${top - 1} 8.5,${outer}`;
	const lashes = isLady(hero) ? flat(`M4,${top * 0.72} L12.5,${outer - 4} L8,${outer + 2.5}Z`, INK) : "";
	return pair(hero, (side) => {
		// `pair` mirrors the near eye, so an offset of -1.2 there and 1.2 in the far one both end
		// up to the right, and the eyes look the same way. The gleam uses `side` for the same
		// reason. The height follows the lids: about 0.15 for `bright`, 1.65 for `proud`.
		const [x, y] = [side * 1.2, (top + low) * 0.3 + 0.3];
		// Dark iris, its lighter lower part, pupil, shade of the lid, gleam: each lies on the ones
		// before, and the gleam must be last to stay bright.
		const ball =
			flat(round(x, y, iris, iris * 1.2), dark(hero.iris, 0.55)) +
			flat(round(x, y + iris * 0.4, iris * 0.76, iris * 0.68), hero.iris) +
			flat(round(x, y, iris * 0.44, iris * 0.58), INK) +
			line(lid, INK, 5, 0.22) +
			flat(round(x + side * iris * 0.36, y - iris * 0.3, iris * 0.3), "#fff");
		// Also the clip for the eyeball, which is often taller than the opening. With `proud` the
		// iris would reach up to about -2.7, while the lid passes near -1.
		const white = `${lid} C8,${low} -5,${low + 1} -7,${inner}Z`;
		// Heroes with the same look share this id when they stand on one page. That works because
		// the white depends on nothing but the look; if its shape ever depends on more, the id
		// must too.
		const id = `${hero.look}${side}`;
		return `<clipPath id="${id}"><path d="${white}"/></clipPath>${flat(white, "#fffdf8")}<g clip-path="url(#${id})">${ball}</g>${line(white, INK, 0.7, 0.5)}${line(lid, INK, 2.3)}${lashes}`;
	});
}

/**
 * The same line for every look. It still goes through `pair`, so no lid appears beneath a patch.
 */
export const shutEyes = (hero: Hero): string => pair(hero, () => line("M-7,2 Q1,6.5 8.5,0", INK, 2.3));

export function brows(hero: Hero): string {
	const { brow, weight } = LOOKS[hero.look];
	// The first height is that of the end near the nose, and smaller numbers are higher. `fierce`
	// runs from -2 up to -15, a scowl; `kind` runs from -12 down to -8, which lifts the inner
	// ends.
	const stroke = lock([-8, brow[0], -3, brow[0] - 3, 4, brow[1] - 2, 12, brow[1]], weight, 0.6);
	return pair(hero, () => flat(stroke, dark(hero.hairColor, 0.2)) + line(stroke, INK, 0.6, 0.8));
}

const LIP = "#6e2226";
/**
 * The outline comes last, so the teeth cannot cover it.
 */
const open = (path: string, teeth: string): string =>
	flat(path, "#7c1c24") + flat(teeth, "#fff") + line(path, "#4a1418", 1);
/**
 * Plain strings, not functions as with beards and hair, since nothing in them depends on the hero.
 * They are centred near x 10, below the turned nose.
 */
export const MOUTHS = {
	smile: line("M4,26 Q10,30.5 16,25.5", LIP, 1.5),
	smirk: line("M4,28 Q12,29 17,24.5", LIP, 1.5),
	firm: line("M4,28 Q10,26 16,27.6", LIP, 1.6),
	grin: open("M1,24.5 Q10,26.5 19,24 Q17,33 10,33 Q3,32 1,24.5Z", "M1,24.5 Q10,26.5 19,24 L18,28 Q10,30 2.5,28Z"),
	roar: open("M1,26 Q10,22 20,25.5 Q21,36 10,36 Q0,36 1,26Z", "M1,26 Q10,22 20,25.5 v2.5 Q10,26 1,29Z"),
	lips:
		flat("M5.5,27 Q8,25 10,26.2 Q12,25 14.5,26.6 Q10.5,32 5.5,27Z", "#e2445a") +
		line("M5,26.8 Q10,28.8 15,26.4", LIP, 0.8),
};

export function face(hero: Hero): string {
	const { marks, skin } = hero;
	const blush = isLady(hero) ? 0.42 : 0.16;
	const crease = mix(skin, "#601820", 0.55);
	// Painted within the skin in this order, so marks lie over blush and shade. The second piece
	// is the shade beneath the hair; for a bald head it stays in place with an opacity of 0.
	const inside = [
		flat(round(-12, 21, 7, 3.6) + round(30, 21, 4.6, 3.4), "#ff6a6a", blush),
		flat("M-40,-40 H40 V-8 Q10,-22 -20,-10 L-24,20 H-40Z", "#a83c3c", hero.hair === "bald" ? 0 : 0.18),
		isLady(hero) ? line("M12,18.5 l1,1.4", crease) : line("M12.5,13 L15,19.5 L11,21", crease),
		marks.has("old") ? line("M-15,18 q6,3 12,0 M20,18 q5,2 9,0 M-2,-12 q11,-3 22,0", crease, 0.9, 0.7) : "",
		marks.has("scar") ? line("M-18,15 L-8,27 M-17,22 l5,-3 M-13,26 l5,-3", "#9c3030", 1.3) : "",
		marks.has("dot") ? flat(lock([10, -3, 10, -6, 10, -8, 10, -12], 4, 0.1), "#e02848") : "",
		marks.has("paint") ? line("M-16,17 l-2,9 M-9,19 l-1,9 M28,18 l1,8", "#c01828", 2.2) : "",
	];
	const patch = line("M-33,14 L30,-20", INK, 2.4) + form("M-17,4 L2,-1 Q5,17 -7,18 Q-17,17 -17,4Z", "#34283a");
	// The patch is added after the skin, as its strap and edge are not part of the face. `pair`
	// leaves out the near eye and brow to match.
	return skinned(JAWS[hero.build], hero, inside.join(""), 3) + (marks.has("patch") ? patch : "");
}

/**
 * One ear is enough: the head is turned, and the far one would be out of sight.
 */
export const ear = (hero: Hero): string =>
	skinned(round(-31, 12, 5.5, 7.5), hero, line("M-30,9 q-4,1 -1,7", "#a83c3c", 1, 0.6), 1) +
	(isLady(hero) ? cord("M-31,20 v5", GOLD, 1) + form(round(-31, 28, 2.4, 3.2), hero.second, { depth: 1 }) : "");

// ---- hair

export const haired = (path: string, { hairColor }: Hero, strands = "", shine = ""): string =>
	form(path, hairColor, {
		inside: line(strands, mix(hairColor, INK, 0.6), 1, 0.7) + flat(shine, mix(hairColor, "#d8dcff", 0.36)),
	});
/**
 * Depth and shine grow with the width: a lock 10 wide gets a depth of 2 and a streak about 1.7
 * wide along the same curve.
 */
const strand = (curve: Curve, width: number, hero: Hero, root = 0.6): string =>
	form(lock(curve, width, root), hero.hairColor, {
		depth: width / 5,
		inside: flat(lock(curve, width / 6, 0), mix(hero.hairColor, "#d8dcff", 0.25)),
	});

/**
 * `droop` is added to the height of both tips. With 17 they hang down to 41 and 40, with -5 they
 * turn up to 19 and 18.
 */
const moustache = (hero: Hero, droop: number, width: number): string =>
	strand([10, 22.5, 3, 20, -2, 24, -7, 24 + droop], width, hero) +
	strand([11, 22.5, 17, 20, 22, 24, 26, 23 + droop], width, hero);
/**
 * The upper edge of the big beards, open at (36,12). What is appended must start there and lead
 * back to the near cheek.
 */
const CHEEKS = "M-26,8 Q-20,27 -3,26 Q10,19 23,25 Q33,24 36,12";

/** What lies under the mouth, and what over it. */
export const BEARDS = {
	none: () => ["", ""],
	// Thin ink instead of the hair's colour, so it looks the same on every hero.
	stubble: () => [flat("M-26,18 Q-8,30 0,24 Q10,20 21,24 Q30,26 35,18 Q30,36 11,38 Q-16,38 -26,18Z", INK, 0.22), ""],
	moustache: (hero) => ["", moustache(hero, -3, 4.4)],
	goatee: (hero) => [strand([10, 32, 10, 38, 12, 44, 10, 52], 10, hero), moustache(hero, 3, 3.4)],
	wisps: (hero) => [strand([10, 33, 9, 44, 14, 52, 10, 68], 9, hero), moustache(hero, 17, 2.8)],
	full: (hero) => [
		haired(`${CHEEKS} Q40,36 24,44 L12,53 L2,46 Q-28,40 -26,8Z`, hero, "M-10,34 l6,7 M10,39 l2,8 M26,33 l-4,7"),
		moustache(hero, 5, 5),
	],
	long: (hero) => [
		haired(
			`${CHEEKS} C40,36 30,50 25,62 L23,56 Q20,74 9,85 Q9,74 2,66 L1,72 C-8,54 -26,40 -26,8Z`,
			hero,
			"M-10,34 Q-2,48 2,62 M8,40 Q14,56 11,74 M25,34 Q22,46 19,58",
			lock([16, 38, 18, 46, 17, 54, 15, 64], 3, 0),
		),
		moustache(hero, 16, 5),
	],
	bristle: (hero) => [
		haired(
			`${CHEEKS} L45,14 L41,22 L49,29 L39,32 L43,43 L31,42 L30,54 L20,47 L12,59 L4,48 L-7,55 L-10,44 L-24,47 L-22,37 L-36,35 L-29,27 L-37,20 L-28,17Z`,
			hero,
			"M-14,32 l-5,7 M0,40 l-3,6 M22,39 l4,6 M32,30 l6,5",
		),
		moustache(hero, -5, 6),
	],
} satisfies Record<string, (hero: Hero) => [string, string]>;

/**
 * The outer edge of the hair, open at (39,-2) on the far side. `swept`, `fringe` and `parted`
 * differ in the hairline that leads back from there.
 */
const SCALP = "M-33,16 C-48,-4 -45,-46 0,-46 C31,-46 44,-28 39,-2";
const SHINE = "M-26,-26 Q0,-44 28,-31 l-4,4 l-3,-4 l-5,4 l-4,-5 l-6,4 l-5,-3 l-6,5 l-5,-2 l-6,6Z";
const swept = (hero: Hero): string =>
	haired(
		`${SCALP} C36,-10 34,-17 29,-21 Q18,-23 10,-16 Q-2,-25 -16,-20 Q-23,-10 -23,12 L-28,4Z`,
		hero,
		"M10,-18 Q8,-32 0,-44 M-14,-22 Q-16,-34 -8,-44 M27,-23 Q22,-36 10,-44 M-26,-6 Q-34,-22 -22,-38",
		SHINE,
	);
const fringe = (hero: Hero): string =>
	haired(
		`${SCALP} L37,10 Q36,-8 30,-17 Q30,-11 26,-6 Q23,-15 18,-21 Q17,-8 8,2 Q8,-11 3,-20 Q-3,-10 -12,-6 Q-10,-13 -12,-18 Q-21,-8 -22,20 L-28,4Z`,
		hero,
		"M18,-21 Q15,-32 8,-40 M3,-20 Q3,-30 4,-40 M-12,-18 Q-10,-30 -2,-40",
		SHINE,
	);
/**
 * The far lock is painted before the cap, which hides its root; the near one comes after and falls
 * over the cap.
 */
const parted = (hero: Hero): string =>
	strand([35, -10, 42, 8, 38, 24, 35, 42], 7, hero) +
	haired(
		`${SCALP} L38,8 Q33,-14 13,-24 Q2,-6 -22,-3 L-28,6Z`,
		hero,
		"M13,-24 Q10,-36 6,-45 M8,-28 Q-6,-14 -28,-12 M17,-28 Q30,-22 36,-8",
		SHINE,
	) +
	strand([-22, -10, -27, 8, -20, 26, -25, 48], 8, hero);
/**
 * Strand and shine are worked out from the size, so any bun keeps them inside: at -9 with a half
 * width of 18 the strand runs from -27 to 9.
 */
const bun = (x: number, y: number, wide: number, high: number, hero: Hero): string =>
	haired(
		round(x, y, wide, high),
		hero,
		`M${x - wide},${y} q${wide},${-high} ${wide * 2},2`,
		lock([x - 6, y - high / 2, x, y - high, x + 4, y - high * 0.7, x + wide * 0.7, y - high / 3], 3, 0),
	);
const flowing = (hero: Hero): string =>
	haired(
		"M-34,-20 C-52,6 -46,36 -66,62 Q-54,64 -47,56 Q-48,70 -56,80 C-20,76 30,70 40,44 Q44,10 34,-20Z",
		hero,
		"M-38,10 Q-40,36 -48,54 M-30,26 Q-30,52 -42,72",
	);
const ponytail = (hero: Hero): string =>
	strand([-18, -42, -62, -56, -44, 10, -78, 30], 18, hero) + strand([-14, -44, -56, -80, -62, -10, -56, 48], 22, hero);
/**
 * Ink 10 wide under hair 8 wide leaves an outline of 1 on both sides of the ring. Its foot is near
 * the origin, so `turn` tilts it about the place where it leaves the head.
 */
const loop = (x: number, turn: number, hero: Hero): string =>
	put(
		x,
		-40,
		line(round(0, -19, 9, 18), INK, 10) +
			line(round(0, -19, 9, 18), hero.hairColor, 8) +
			line("M3,-36 q6,5 6,16", "#8a86b0", 1.6, 0.7),
		turn,
	);

/** Painted behind the body, behind the face, and over it. */
export interface Layers {
	/**
	 * Goes into the mane picture, behind the body, with the hair's before the hat's. A layer left
	 * out adds nothing, since `join` makes an empty string of undefined.
	 */
	back?: string;
	/**
	 * The hat's comes after the hair's, and the face covers both.
	 */
	under?: string;
	/**
	 * The hair's lies beneath the brows and the hat's above them, so a low hat can hide the brows.
	 */
	over?: string;
}

export const HAIRS = {
	// Just a gleam on the skull; `face` drops the shade beneath the hair for this name.
	bald: () => ({ over: flat(lock([2, -29, 10, -32, 18, -29, 24, -23], 4, 0), WHITE, 0.55) }),
	swept: (hero) => ({ over: swept(hero) }),
	knot: (hero) => ({
		under: bun(-4, -51, 12, 11, hero) + cord("M-13,-46 q9,-4 18,-1", hero.second, 4),
		over: swept(hero),
	}),
	loose: (hero) => ({ back: flowing(hero), over: swept(hero) + strand([-23, -8, -26, 10, -21, 26, -26, 44], 6, hero) }),
	fringe: (hero) => ({ over: fringe(hero) }),
	long: (hero) => ({ back: flowing(hero), over: fringe(hero) }),
	// The tie sits at the roots of the tail but in a layer further forward, so it covers them.
	tail: (hero) => ({ back: ponytail(hero), under: form(round(-17, -45, 8, 7), hero.second), over: fringe(hero) }),
	wild: (hero) => ({ under: haired(shaggy(-4, -18, 43, 38, 13, 0.3), hero), over: fringe(hero) }),
	bun: (hero) => ({
		back: flowing(hero),
		under: cord("M-38,-60 L20,-49", GOLD, 2.4) + bun(-9, -53, 18, 15, hero),
		over: parted(hero),
	}),
	buns: (hero) => ({
		back: strand([-38, -30, -62, -6, -44, 30, -62, 62], 15, hero) + strand([34, -30, 54, -6, 40, 20, 48, 48], 11, hero),
		under: bun(-31, -38, 15, 15, hero) + bun(29, -41, 13, 13, hero),
		over: fringe(hero),
	}),
	loops: (hero) => ({ back: flowing(hero), under: loop(-10, -24, hero) + loop(6, 18, hero), over: parted(hero) }),
	bob: (hero) => ({
		under: haired("M-36,-20 Q-54,16 -40,36 Q0,42 40,32 Q48,10 36,-20Z", hero),
		over: parted(hero),
	}),
} satisfies Record<string, (hero: Hero) => Layers>;

/** Ribbons that fly from the back of the head. */
export const streamers = (color: string, y: number): string =>
	each<Curve>(
		[
			[-36, y, -58, y + 4, -50, y + 36, -74, y + 46],
			[-36, y, -54, y - 14, -64, y + 14, -86, y + 6],
		],
		(curve) => form(lock(curve, 10, 0.5), color, { depth: 2 }),
	);
