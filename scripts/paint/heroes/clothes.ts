/** Bodies with their armour and robes. The origin is between the feet; every part is painted where it rests. */
import type { Hero } from "./cast";
import { skinned } from "./face";
import { beast } from "./hats";
import {
	BROCADE,
	type Curve,
	cord,
	dark,
	each,
	flat,
	folds,
	form,
	GOLD,
	gem,
	gold,
	INK,
	LEATHER,
	light,
	line,
	lock,
	metal,
	PLATES,
	put,
	round,
	SCALES,
	shaggy,
	times,
	WHITE,
} from "./ink";

/** How much wider than the common man. */
export const BUILDS = { slim: 0.88, fit: 1.02, broad: 1.2, fat: 1.3 };

/**
 * The fat outline is wider and reaches down to -64 where the other reaches -68. Slim, fit and
 * broad share the second path and differ just by the stretch in `trunk`; a fat chest gets that
 * stretch of 1.3 on top of its wider outline. Cuirass, robe, tunic, jerkin and bare skin are all
 * cut from this, so a change here moves them together.
 */
const chestOf = ({ build }: Hero): string =>
	build === "fat"
		? "M-20,-114 Q0,-122 20,-114 C30,-100 34,-78 25,-64 H-23 C-31,-78 -29,-100 -20,-114Z"
		: "M-23,-113 Q0,-121 23,-113 C30,-100 27,-84 21,-68 H-20 C-26,-84 -30,-100 -23,-113Z";
/**
 * Gives an empty string below rank 5, so callers can join it to other strokes without a test.
 */
const woven = ({ rank }: Hero): string => (rank >= 5 ? BROCADE : "");
/**
 * Scales from rank 4 upwards, plates below.
 */
const mail = ({ rank }: Hero): string => (rank >= 4 ? SCALES : PLATES);
const plated = (path: string, hero: Hero): string =>
	metal(path, hero.armour, { inside: mail(hero), trim: hero.trim, depth: 4 });

// ---- trunks

const kilt = (hero: Hero): string =>
	form("M-21,-72 H22 Q33,-50 37,-30 Q2,-20 -37,-30 Q-32,-52 -21,-72Z", hero.cloth, {
		depth: 5,
		inside:
			folds("M-12,-62 L-19,-32 M5,-62 V-28 M17,-60 L24,-34") +
			cord("M-37,-32 Q2,-22 37,-32", hero.rank > 1 ? hero.trim : dark(hero.cloth), 3),
	});
/**
 * `y` is the height of the upper corners; the band is 11 high at its ends and sags in the middle.
 * The default runs from -75 to -64, which hides the kilt's top at -72 and the chest's lower edge,
 * so it has to be painted after both.
 */
const sash = (color: string, y = -75): string =>
	form(`M-24,${y} Q2,${y + 4} 25,${y} l1,11 Q2,${y + 16} -25,${y + 11}Z`, color, {
		depth: 2,
		inside: folds(`M-22,${y + 6} q20,4 44,-1`),
	});
/**
 * The knot comes last to cover the roots of both tails. One tail drops by the full `length`, the
 * other by 0.9 of it: from -66 with 36 they end at -30 and -33.6. The second points lie a fixed 12
 * below `y`, so a length under 20 would bend a tail back upwards.
 */
const bow = (color: string, y: number, length: number): string =>
	form(lock([6, y, 0, y + 12, 2, y + length * 0.7, -5, y + length], 8), color, { depth: 1.5 }) +
	form(lock([7, y, 14, y + 12, 10, y + length * 0.6, 17, y + length * 0.9], 8), color, { depth: 1.5 }) +
	form(round(6, y, 4.5, 4), color, { depth: 1.5 });
/**
 * Both forms sit around x 5, a little right of the middle, because the body is half turned. They
 * need the sash beneath them.
 */
const buckle = (hero: Hero): string =>
	hero.rank >= 4
		? put(5, -67, beast(hero.trim), 0, 0.86)
		: metal("M-1,-73 h13 v11 h-13Z", hero.trim) + gem(5.5, -67.5, 2.4, hero.second);
/**
 * `foot` is the height of the middle tip, and the sides stop 9 above it: -24 gives corners at -33.
 * The top is fixed at -66, so `foot` must stay greater than -57 or the sides fold over.
 */
const apron = (hero: Hero, foot: number): string =>
	form(`M-4,-66 H14 L16,${foot - 9} L6,${foot} L-5,${foot - 9}Z`, hero.second, {
		trim: hero.trim,
		inside: woven(hero),
	});
/**
 * The plates leave a gap from x 1 to x 8 at the top, widening downwards. In `armour` the apron
 * covers it; a bare-chested hero has no apron, so there the kilt shows through.
 */
const tassets = (hero: Hero): string =>
	plated("M8,-67 L22,-69 Q32,-56 36,-41 Q28,-34 17,-36 Q9,-50 8,-67Z", hero) +
	plated("M-22,-69 L1,-67 Q0,-48 -7,-35 Q-24,-32 -36,-40 Q-31,-56 -22,-69Z", hero);
const scarf = (color: string): string =>
	form("M-22,-118 Q2,-124 24,-118 Q24,-106 6,-102 Q-18,-104 -22,-118Z", color, {
		depth: 2,
		inside: folds("M-14,-112 Q4,-104 19,-112"),
	});
/**
 * The chest goes first, then the collar plate, then the round boss over the plate's lower edge.
 * Below rank 3 the stone takes the colour of the armour itself, so it does not stand out.
 */
const cuirass = (hero: Hero): string =>
	metal(chestOf(hero), hero.armour, { inside: mail(hero), depth: 5 }) +
	metal("M-24,-113 H24 Q30,-100 25,-91 Q14,-86 5,-92 Q-10,-84 -25,-92 Q-29,-102 -24,-113Z", hero.armour, {
		trim: hero.trim,
		depth: 3,
	}) +
	metal(round(5, -91, 8), hero.trim) +
	gem(5, -91, 4.8, hero.rank >= 3 ? hero.second : hero.armour);
/** Left over right, as the living wear it. */
const lapels = (color: string): string =>
	flat("M-10,-118 H19 L5,-98Z", WHITE) +
	cord("M-12,-117 L5,-97", color, 4.6) +
	cord("M19,-117 Q8,-96 -12,-78", color, 4.6);

/**
 * The order is the order of dressing, and what comes later hides the edges of what came before.
 * `over` lies on the cuirass but beneath the sash, so a robe passed in here looks held by the
 * belt. The scarf takes the cape's colour, or that of the cloth when `cape` is null or undefined.
 */
const armour = (hero: Hero, over = ""): string =>
	kilt(hero) +
	tassets(hero) +
	apron(hero, -24) +
	cuirass(hero) +
	over +
	sash(dark(hero.second, 0.2)) +
	buckle(hero) +
	scarf(hero.cape ?? hero.cloth);

/**
 * The keys are the values of `Hero.dress`. A new dress also needs a look at `hasWideSleeves`,
 * `upperArm`, `bracer`, `weaponArm`, `freeArm`, `leg` and `cape`: they test for dresses by name,
 * and one they don't know silently gets their fallback.
 */
const TRUNKS = {
	armour,
	/** A robe thrown over one shoulder of the armour. */
	general: (hero) =>
		armour(
			hero,
			form("M-22,-70 L2,-68 Q0,-40 -8,-16 Q-28,-12 -42,-22 Q-34,-50 -22,-70Z", hero.cloth, {
				trim: hero.trim,
				depth: 5,
				inside: woven(hero) + folds("M-14,-62 L-24,-22"),
			}) +
				form("M-25,-114 L-8,-118 Q2,-92 22,-76 L21,-68 H-22 C-28,-84 -31,-100 -25,-114Z", hero.cloth, {
					depth: 4,
					inside: woven(hero) + cord("M-9,-118 Q1,-92 22,-75", hero.trim, 5),
				}),
		),
	// The bow is painted before chest and sash, so the upper part of its knot, which spans -70 to
	// -62, is tucked beneath them. From rank 3 an apron replaces it, and a gold disc with a stone
	// is laid on the sash at the end.
	robe: (hero) =>
		form("M-21,-76 H22 C28,-52 32,-28 39,-8 Q2,0 -42,-8 C-32,-28 -27,-52 -21,-76Z", hero.cloth, {
			depth: 7,
			inside:
				woven(hero) +
				folds("M-13,-60 Q-16,-34 -24,-12 M20,-56 Q22,-32 27,-12") +
				cord("M-42,-11 Q2,-3 40,-11", hero.second, 7) +
				line("M-42,-16 Q2,-8 40,-16", hero.trim, 1.4),
		}) +
		(hero.rank >= 3 ? apron(hero, -16) : bow(hero.second, -66, 36)) +
		form(chestOf(hero), hero.cloth, { depth: 5, inside: woven(hero) + lapels(hero.second) }) +
		sash(hero.second, -78) +
		(hero.rank >= 3 ? gold(round(5, -70, 6.5)) + gem(5, -70, 3.8, "#46c8a0") : ""),
	// A pale underskirt comes first and shows between the two panels of the shorter overskirt,
	// which are one path with two closed pieces. The sash is squeezed to 0.78 because the waist
	// here runs from -17 to 18: its ends at -24 and 25 come to about -19 and 20.
	gown: (hero) =>
		form(
			"M-17,-84 H18 C24,-56 30,-30 44,-8 Q24,0 4,-4 Q-26,2 -58,-6 C-34,-22 -24,-56 -17,-84Z",
			light(hero.second, 0.6),
			{ depth: 6, inside: folds("M-4,-50 L-10,-6 M10,-50 L12,-6 M18,-40 L27,-6 M-20,-30 L-34,-6") },
		) +
		form(
			"M-17,-84 H4 C2,-56 -8,-30 -20,-20 Q-34,-14 -46,-18 C-30,-36 -23,-60 -17,-84Z M6,-84 H18 C23,-60 28,-42 37,-24 Q28,-22 22,-28 C12,-42 8,-60 6,-84Z",
			hero.cloth,
			{ trim: hero.trim, inside: woven(hero), depth: 4 },
		) +
		form("M-21,-112 Q0,-120 21,-112 C26,-100 23,-90 17,-78 H-16 C-21,-90 -26,-100 -21,-112Z", hero.cloth, {
			inside:
				skinned("M-10,-122 H18 L13,-100 H-3Z", hero) +
				form("M-6,-104 Q5,-108 17,-104 L12,-84 H-2Z", WHITE) +
				cord("M-11,-117 L-1,-86 M19,-117 L12,-86", hero.trim, 2.6),
		}) +
		put(0, 0, sash(hero.second, -88), 0, 0.78, 1) +
		bow(hero.second, -80, 52) +
		gem(6, -80, 3, GOLD),
	tunic: (hero) =>
		kilt(hero) +
		form(chestOf(hero), hero.cloth, { depth: 5, inside: lapels(hero.second) }) +
		sash(hero.second) +
		bow(hero.second, -67, 28),
	// The vest reaches down to about -45, well below the sash that is painted over it, so it looks
	// girded with a short skirt of its own.
	jerkin: (hero) =>
		kilt(hero) +
		form(chestOf(hero), hero.cloth) +
		form("M-18,-108 H22 L23,-66 L26,-48 Q3,-42 -23,-48 L-19,-66Z", hero.armour, {
			inside: PLATES,
			trim: dark(hero.armour),
			depth: 4,
		}) +
		sash(LEATHER) +
		buckle(hero) +
		scarf(hero.second),
	// The three studs follow the strap: they land at (-9,-103), (1,-93) and (11,-83), on the line
	// from (-20,-114) to (21,-74). Move the strap and they must move too.
	bare: (hero) =>
		kilt(hero) +
		(hero.rank >= 3 ? tassets(hero) : "") +
		skinned(
			chestOf(hero),
			hero,
			line("M-19,-97 Q-8,-88 5,-95 Q15,-89 24,-97 M5,-106 V-78 M-6,-84 q11,3 20,0", "#7c3028", 1.2, 0.7),
			5,
		) +
		cord("M-20,-114 L21,-74", LEATHER, 5) +
		times(3, (i) => gem(-9 + i * 10, -103 + i * 10, 1.9, hero.trim)) +
		sash(hero.second) +
		buckle(hero),
} satisfies Record<string, (hero: Hero) => string>;
/**
 * Taken from the keys of `TRUNKS`, which `satisfies` leaves as literal names, so a new entry there
 * widens this type by itself.
 */
export type Dress = keyof typeof TRUNKS;

export function trunk(hero: Hero): string {
	const fur = hero.marks.has("fur") ? form(shaggy(1, -112, 29, 10, 15, 0.22), "#ece6e0") : "";
	const bells = hero.marks.has("bells")
		? each([-20, -9, 20], (x) => gold(round(x, -59, 4.6), line(`M${x},-59 v5`)))
		: "";
	// Fur and bells are stretched along with the body, so they stay on its shoulders and belt: on
	// a broad hero the bell at -20 moves to -24. The height is left at 1 so that neck and
	// shoulders stay level with the joints of head and arms.
	return put(0, 0, TRUNKS[hero.dress](hero) + fur + bells, 0, BUILDS[hero.build], 1);
}

// ---- limbs

const hasWideSleeves = ({ dress }: Hero): boolean => dress === "robe" || dress === "gown";

/** Of the right shoulder; the other is its mirror image. */
function pauldron(hero: Hero): string {
	// Needs rank 5 and a build other than slim. It is painted first, so that the shoulder piece
	// hides its root.
	const spike =
		hero.rank >= 5 && hero.build !== "slim"
			? metal(lock([34, -110, 42, -112, 48, -116, 51, -126], 10, 1), hero.trim)
			: "";
	// The lower plate begins at -104, under the dome, which has to follow it to look overlapped.
	return (
		spike +
		plated("M24,-104 L45,-104 Q50,-96 48,-88 Q36,-84 27,-92Z", hero) +
		metal("M16,-114 C30,-123 46,-114 47,-99 Q34,-92 20,-99Z", hero.armour, { trim: hero.trim, depth: 3 }) +
		(hero.rank >= 4 ? gem(32, -107, 3.2, hero.second) : "")
	);
}

/**
 * Reached just for dresses without wide sleeves; of those, `bare` alone shows skin.
 */
const upperArm = (path: string, hero: Hero): string =>
	hero.dress === "bare" ? skinned(path, hero) : form(path, hero.cloth);
const bracer = (path: string, hero: Hero): string =>
	hero.dress === "tunic" ? form(path, WHITE, { inside: PLATES }) : metal(path, hero.armour, { trim: hero.trim });
/**
 * The cuff is stroked twice along the same path, 12 wide and then 9, which leaves 1.5 of trim on
 * either side of the inner colour.
 */
const sleeve = (path: string, cuff: string, crease: string, hero: Hero): string =>
	form(path, hero.cloth, {
		depth: 5,
		inside: woven(hero) + folds(crease) + cord(cuff, hero.trim, 12) + line(cuff, hero.second, 9),
	});

/**
 * The origin is the middle of the hand, where a weapon or a held thing is painted too. Growth
 * stops at 1.12, so broad and fat heroes have equal hands, while slim and fit keep their own
 * factor.
 */
export const fist = (hero: Hero): string =>
	put(
		0,
		0,
		skinned(
			"M-7,-4 Q-6,-8 0,-8 Q8,-8 8,-2 V3 Q8,8 1,8 Q-7,8 -7,2Z",
			hero,
			line("M2,-3 h6 M2,1 h6 M2,4.5 h5", "#7c3028", 0.8, 0.7),
			1.6,
		),
		0,
		Math.min(BUILDS[hero.build], 1.12),
	);

/**
 * There is no hand here: the fist belongs to the picture of the weapon, so that both turn together
 * on one bone.
 */
export function weaponArm(hero: Hero): string {
	if (hasWideSleeves(hero))
		return sleeve(
			"M14,-113 Q32,-113 40,-95 L52,-90 C55,-72 52,-54 43,-42 C24,-50 14,-80 14,-113Z",
			"M52,-92 C55,-72 52,-54 43,-40",
			"M30,-90 Q30,-70 38,-54",
			hero,
		);
	// The arm itself is the same for every build; the shoulder piece alone shifts with the trunk's
	// width, 3.6 outwards for fat and 1.44 inwards for slim.
	return (
		upperArm("M16,-111 Q35,-114 44,-90 Q45,-75 34,-74 Q19,-80 16,-111Z", hero) +
		bracer("M38,-90 L53,-87 V-73 L37,-72 Q32,-81 38,-90Z", hero) +
		(hero.dress === "armour" || hero.dress === "general" ? put((BUILDS[hero.build] - 1) * 12, 0, pauldron(hero)) : "")
	);
}

/** The arm without a weapon: on the hip, or before the belt. `held` is painted around its hand. */
export function freeArm(hero: Hero, held: string): string {
	// The hand comes before the sleeve, so the cuff covers the wrist. What it holds lies beneath
	// the hand, unlike in `narrow`, where it is painted last.
	const wide = (): string =>
		put(-6, -81, held + put(0, 0, fist(hero), 0, 0.85)) +
		sleeve(
			"M-15,-114 C-36,-115 -44,-92 -44,-74 C-44,-56 -34,-42 -20,-36 C-12,-50 -10,-70 -11,-88 Q-14,-89 -17,-91 Q-12,-102 -15,-114Z",
			"M-20,-34 C-12,-50 -10,-70 -11,-90",
			"M-21,-92 q-5,0 -9,4 M-32,-80 Q-34,-62 -26,-48",
			hero,
		);
	// A `general` gets no shoulder piece on this side, since the thrown robe lies over this
	// shoulder. A bare-chested hero of rank 4 or more wears his single one here.
	const narrow = (): string =>
		upperArm("M-17,-111 Q-40,-116 -50,-87 Q-49,-75 -37,-77 Q-21,-88 -17,-111Z", hero) +
		bracer("M-51,-85 Q-45,-92 -37,-87 L-28,-76 L-37,-64 L-48,-75Z", hero) +
		(hero.dress === "armour" || (hero.dress === "bare" && hero.rank >= 4) ? put(-1, 0, pauldron(hero), 0, -1) : "") +
		put(-29, -67, fist(hero) + held);
	// Follows the trunk's edge: stretched by 1.2, a shoulder at -22 comes to -26.4, and the arm
	// moves by the same -4.4.
	return put((1 - BUILDS[hero.build]) * 22, 0, hasWideSleeves(hero) ? wide() : narrow());
}

/** Hangs from the origin; both legs show this picture. */
export function leg(hero: Hero): string {
	// The skirt hides the rest, so the picture starts 8 below the joint with a bit of shin and the
	// shoe.
	if (hasWideSleeves(hero))
		return form("M-6,8 H5 V43 Q10,45 13,42 Q17,50 11,52 H-7Z", hero.dress === "gown" ? hero.second : LEATHER, {
			inside: line("M-7,51 H14", WHITE, 2.4),
		});
	const isPlated = hero.dress === "armour" || hero.dress === "general";
	// Thigh and boot meet between 28 and 30; the greave or the wrapping starts at 27 and is
	// painted last to cover that seam.
	const parts =
		form("M-9,0 H9 Q14,18 9,30 H-9 Q-14,18 -9,0Z", dark(hero.cloth, 0.45)) +
		form("M-8,28 H8 L7,41 Q14,43 17,42 Q19,50 13,52 H-9Z", LEATHER, { inside: line("M-9,51.5 H16", "#d8c8b0", 2.6) }) +
		(isPlated
			? metal("M-9,27 Q1,22 10,27 L8,42 Q0,45 -8,42Z", hero.armour, { trim: hero.trim })
			: form("M-9,27 H9 L8,38 H-8Z", "#e0d4bc", {
					inside: line("M-9,30 l18,3 M-9,34 l18,3", INK, 0.8, 0.5),
					depth: 2,
				}));
	// Stops at 1.2, so fat legs are no wider than broad ones. The height stays 1 to keep the soles
	// on the ground.
	return put(0, 0, parts, 0, Math.min(BUILDS[hero.build], 1.2), 1);
}

// ---- behind the back

/** Ladies in gowns wear a floating stole in place of a cape. */
export function cape(hero: Hero): string {
	const { cape: color, rank } = hero;
	if (!color) return "";
	if (hero.dress === "gown")
		return each<Curve>(
			[
				[-20, -100, -84, -150, -92, -90, -58, -70],
				[-40, -84, -70, -70, -56, -40, -96, -24],
				[30, -80, 76, -70, 40, -40, 64, -12],
			],
			(curve) => form(lock(curve, 11, 0.6), color, { depth: 2.5 }),
		);
	// Used for the outline and again for the trim. Both arrive at (45,-30) before it, which keeps
	// the trim exactly on the edge.
	const hem = "Q20,-22 -10,-27 Q-30,-12 -48,-22 Q-68,-17 -86,-38";
	const shadows = flat(
		lock([-24, -104, -36, -70, -38, -44, -47, -16], 12, 0) +
			lock([-30, -100, -44, -66, -54, -44, -68, -22], 6, 0) +
			"M-20,-110 H30 L46,-14 H-22Z",
		"#2c1244",
		0.34,
	);
	const cloak = form(`M-22,-116 H20 C34,-92 42,-52 45,-30 ${hem} C-58,-52 -50,-96 -22,-116Z`, color, {
		depth: 0,
		inside: shadows + (rank >= 4 ? cord(`M45,-30 ${hem}`, hero.trim, 6) : ""),
	});
	// Moves the neck from -116 to the origin, scales, and moves it back, so the cloak grows
	// downwards and outwards while its collar stays put. The hem point at -27 comes to about -24
	// above rank 2 and to about -40 otherwise.
	return put(0, -116, put(0, 116, cloak), 0, rank > 2 ? 1.05 : 0.88, rank > 2 ? 1.03 : 0.86);
}
