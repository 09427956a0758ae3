/** Equipment: weapons, helmets, belts and armour. */
import {
	BROCADE,
	cord,
	dark,
	each,
	flat,
	folds,
	form,
	GOLD,
	gem,
	gold,
	LEATHER,
	light,
	line,
	lock,
	metal,
	mirrored,
	PLATES,
	put,
	round,
	SCALES,
	STEEL,
	shaggy,
	times,
	WHITE,
} from "../heroes/ink";
import { type Drawing, glint, type Make, relief, slab, star } from "./make";

/**
 * Hangs from the point given, with the gold bead over its upper end. The turn swings it around
 * that point, so it stays attached to its cord at any angle.
 */
export const tassel = (x: number, y: number, color: string, turn = 0, size = 1): string =>
	put(
		x,
		y,
		form("M-2,0 Q-7,9 -6,17 L-3,14 L0,18 L3,14 L6,17 Q7,9 2,0Z", color, {
			depth: 1.5,
			inside: folds("M-1,3 l-2,10 M1,3 l2,10"),
		}) + gold(round(0, 1, 2.8)),
		turn,
		size,
	);

// ---- weapons, drawn upright and laid across the cell

const across = (body: string): string => put(0, 0, body, 45, 1.06) + glint(17, -25, 6);

/**
 * Each key is also a family name, as kindsOf() turns the table into drawings. The outlines stand
 * upright and end at y = 20, where the guard covers the edge; a new blade should end there too.
 */
const BLADES: Record<string, [outline: string, ridge: string]> = {
	sabre: ["M-5,20 Q-8,-14 -9,-34 L-4,-33 L-6,-47 Q10,-34 10,-16 Q9,4 5,20Z", "M2,18 Q6,-10 4,-22 Q2,-34 -3,-41"],
	straight: ["M-6.5,20 V-34 L0,-48 L6.5,-34 V20Z", "M0,19 V-45"],
	fang: [
		"M-6,20 V6 L-11,0 L-7,-3 L-12,-12 L-8,-14 L-13,-25 L-9,-26 L-8,-48 Q12,-34 12,-12 Q11,6 6,20Z",
		"M2,18 Q8,-8 5,-20 Q2,-32 -5,-41",
	],
};

function sword(kind: string, { main, second, ornament }: Make): string {
	const [outline = "", ridge = ""] = BLADES[kind] ?? [];
	// Seven stars climb the blade from y = 12 to -30 in steps of 7, in turn 2 to the left and 2 to
	// the right of the middle. Any other ornament leaves the blade plain.
	const stars = ornament === "stars" ? times(7, (i) => gold(star(i % 2 ? 2 : -2, 12 - i * 7, 3))) : "";
	// The order hides the joints: the guard lies over the lower end of the blade and the top of
	// the grip, and the knob at 42 covers the point at 41 where the tassel hangs. across() then
	// turns the whole sword.
	return across(
		tassel(0, 41, second, 50, 0.9) +
			metal(outline, main, { inside: line(ridge, light(main, 0.9), 1.6) }) +
			stars +
			form(slab(-3.5, 22, 7, 18), second, { depth: 1.5, inside: times(5, (i) => folds(`M-4,${25 + i * 3.4} l8,-2`)) }) +
			gold("M-14,16 Q-8,21 0,17 Q8,21 14,16 Q14,25 4,26 H-4 Q-14,25 -14,16Z") +
			gem(0, 22, 3, second) +
			gold(round(0, 42, 4.4)),
	);
}

const POINT = "M0,-49 Q3,-36 9,-22 L3,-12 H-3 L-9,-22 Q-3,-36 0,-49Z";
/**
 * Functions rather than finished strings, because the row's main colour is known only when the
 * weapon is drawn. The heads stand on the upper end of the shaft, near y = -10.
 */
const HEADS: Record<string, (steel: string) => string> = {
	pike: (steel) => metal(POINT, steel, { inside: line("M0,-46 V-13", dark(steel), 1.2) }),
	glaive: (steel) =>
		metal("M-4,-6 V-18 L-12,-25 L-5,-27 Q-6,-38 -10,-48 Q16,-40 16,-22 Q15,-10 5,-6Z", steel, {
			inside: line("M8,-9 Q16,-30 -4,-43", "#fff", 1.5) + flat(round(0, -22, 1.8), LEATHER),
		}),
	serpent: (steel) =>
		metal(
			"M-4,-10 Q-11,-17 -5,-23 Q-1,-27 -6,-33 Q-9,-39 -6,-48 L0,-41 L6,-48 Q3,-39 5,-34 Q10,-27 5,-21 Q1,-17 4,-10Z",
			steel,
		),
	// Only the right blade and its two bars are written out; mirrored() supplies the left side.
	// The spike in the middle is POINT again, made narrower and shorter.
	halberd: (steel) =>
		mirrored(
			gold(slab(2, -25, 10, 3, 1) + slab(2, -17, 10, 3, 1)) +
				metal("M20,-37 Q12,-20 20,-3 Q8,-8 9,-20 Q8,-32 20,-37Z", steel),
		) + put(0, -8, metal(POINT, steel), 0, 0.62, 0.84),
};

/**
 * The fringe is laid over the shaft, the head over the fringe, and the gold collar last, since it
 * has to cover the place where all three meet.
 */
const polearm = (kind: string, { main, second }: Make): string =>
	across(
		cord("M0,-10 V44", dark(second, 0.45), 5) +
			each([22, 27, 44], (y) => gold(slab(-4, y - 2, 8, 3.6, 1))) +
			form(shaggy(-1, -1, 9, 8, 8, 0.35), second) +
			HEADS[kind]?.(main) +
			gold(slab(-5, -12, 10, 7)),
	);

// ---- helmets

const DOME = "M-25,8 C-27,-14 -14,-22 0,-23 C14,-22 27,-14 25,8Z";
/**
 * The dark lining goes first so that the opening looks deep, then the cheek pieces. Callers paint
 * the dome after it, which hides its upper edge. An empty cover leaves the cheeks plain.
 */
const neckGuard = (color: string, cover: string): string =>
	form("M-22,2 H22 V24 Q0,31 -22,24Z", dark(LEATHER, 0.5), { depth: 0 }) +
	mirrored(form("M26,2 Q28,18 35,27 Q26,36 14,33 Q17,18 15,2Z", color, { inside: cover }));

const cap: Drawing = ({ main, second }) =>
	neckGuard(dark(main, 0.15), "") +
	form(DOME, main, { inside: line("M0,-22 V6 M-8,-20 Q-17,-10 -15,6 M8,-20 Q17,-10 15,6", dark(main, 0.5), 1.2) }) +
	form("M-28,0 Q0,-6 28,0 V10 Q0,4 -28,10Z", second, { depth: 1.5 }) +
	form(round(0, -25, 5), second);

/**
 * The three locks of the plume come first, so the dome hides their roots. An ornament changes the
 * rank of the helmet: horns, a gold brow and a relief. Without one, the brow is darkened main
 * metal with four studs, set apart so that its point stays free.
 */
const helm: Drawing = ({ main, second, ornament }) =>
	each([0, 1, 2], (i) =>
		form(lock([0, -25, 2 + i * 2, -44 + i * 4, 18, -40 + i * 5, 30 - i * 2, -26 + i * 5], 9), second, { depth: 1.5 }),
	) +
	neckGuard(main, PLATES) +
	metal(DOME, main, { depth: 4, inside: line("M0,-22 V0", dark(main), 1.2) }) +
	gold("M-5,-21 L-2,-30 H2 L5,-21Z") +
	(ornament ? mirrored(gold("M22,6 Q36,2 37,-18 Q32,-10 29,-11 Q31,-5 24,-5Z")) : "") +
	metal("M-27,1 Q-10,-2 0,4 Q10,-2 27,1 V9 Q10,6 0,15 Q-10,6 -27,9Z", ornament ? GOLD : dark(main, 0.2)) +
	(ornament ? relief(ornament, 0, -8, 23, GOLD) : each([-19, -9, 9, 19], (x) => gem(x, 4.5, 1.5, STEEL)));

/**
 * Hangings, cap, gold rim, band, in that order, each covering the edge of the one before. The
 * middle pearl sits 2 lower than those at the sides, as the band sags there.
 */
const crown: Drawing = ({ main, second, ornament }) =>
	mirrored(
		form(lock([8, -2, 8, -22, 14, -34, 27, -39], 13), second, { depth: 1.5 }) +
			cord("M24,18 Q32,22 31,26", second, 1.4) +
			tassel(31, 22, second, 0, 0.8),
	) +
	form("M-21,12 C-22,-14 -10,-18 0,-18 C10,-18 22,-14 21,12Z", main, { inside: BROCADE }) +
	gold("M-26,24 L-32,-10 Q-22,-4 -17,4 Q-15,-10 0,-26 Q15,-10 17,4 Q22,-4 32,-10 L26,24 Q0,32 -26,24Z") +
	form("M-27,16 Q0,23 27,16 L26,25 Q0,33 -26,25Z", main, { depth: 1 }) +
	relief(ornament, 0, 2, 24, main) +
	each([-18, 0, 18], (x) => gem(x, x ? 22.5 : 24.5, 2.6, WHITE)) +
	gem(0, -26, 3.6, second);

// ---- belts

const loop = (color: string, inside = ""): string =>
	form("M-37,-8 C-37,-28 37,-28 37,-8 V4 C30,-12 -30,-12 -37,4Z", dark(color, 0.5), { depth: 0 }) +
	form("M-37,-9 C-28,2 28,2 37,-9 V8 C28,20 -28,20 -37,8Z", color, { inside });

/**
 * The flap is painted before the loop and so seems to hang from behind it. An ornament turns the
 * studs from steel to gold, gives the flap a gold trim and replaces the square buckle with a round
 * plate.
 */
const belt: Drawing = ({ main, second, ornament }) =>
	form("M-11,12 H11 V29 L0,37 L-11,29Z", second, { trim: ornament ? GOLD : undefined }) +
	loop(main, line("M-37,-6 C-28,5 28,5 37,-6 M-37,5 C-28,17 28,17 37,5", light(main), 1)) +
	mirrored(gem(31, 3, 2.4, ornament ? GOLD : STEEL) + gem(22, 6, 2.8, ornament ? GOLD : STEEL)) +
	(ornament
		? gold(round(0, 7, 16)) +
			form(round(0, 7, 12.5), dark(second, 0.3), { depth: 1 }) +
			relief(ornament, 0, 7, 21, GOLD)
		: metal(slab(-11, -3, 22, 21, 4), STEEL) +
			form(slab(-6, 2, 12, 11), main, { depth: 0 }) +
			cord("M-7,7.5 H4", STEEL, 2));

/**
 * Both tails start near the middle and cross there, and the plate or the knot painted last covers
 * the crossing. Without an ornament the loop gets slanting folds instead of brocade.
 */
const sash: Drawing = ({ main, second, ornament }) =>
	loop(main, ornament ? BROCADE : times(12, (i) => folds(`M${i * 7 - 42},20 l8,-28`))) +
	form("M-3,8 Q-18,18 -24,32 L-15,31 L-10,38 Q-4,24 3,12Z", second) +
	form("M3,8 Q20,16 23,34 L15,31 L8,37 Q8,22 -3,12Z", second) +
	(ornament
		? gold(round(0, 7, 13)) + relief(ornament, 0, 7, 21, main)
		: form(round(0, 8, 8, 9), main, { inside: folds("M-6,3 q6,5 12,0 M-6,10 q6,5 12,0") }));

// ---- armour

const COVERS: Record<string, string> = {
	quilt: times(14, (i) => folds(`M${i * 10 - 90},-40 l70,80 M${i * 10 - 40},-40 l-70,80`)),
	scales: SCALES,
	plates: PLATES,
};

/**
 * Serves all the armour families; the cover only changes the pattern on the plates. Pieces go from
 * the skirt up to the collar, then the belt over the seam between chest and skirt. Quilt is cloth,
 * so its chest is not made to shine.
 */
function armour(cover: string, { main, second, ornament }: Make): string {
	const inside = COVERS[cover] ?? "";
	// Without an ornament this is undefined and the shoulders get no gold edge.
	const trim = ornament ? GOLD : undefined;
	return (
		form("M-15,10 H15 L17,37 H-17Z", second) +
		mirrored(form("M3,12 H18 Q25,22 27,33 Q16,38 5,35Z", main, { inside })) +
		form("M-10,-32 Q0,-22 10,-32 L22,-27 Q22,-4 17,13 H-17 Q-22,-4 -22,-27Z", main, {
			inside,
			shines: cover !== "quilt",
		}) +
		mirrored(form("M18,-30 Q35,-30 38,-8 Q30,-3 21,-7 Q22,-20 18,-30Z", main, { inside, trim })) +
		form("M-13,-34 Q0,-27 13,-34 L15,-28 Q0,-14 -15,-28Z", second, { depth: 1.5 }) +
		form(slab(-19, 8, 38, 8), LEATHER, { depth: 1 }) +
		gold(slab(-5, 7, 10, 10)) +
		(ornament ? gold(round(0, -7, 12)) + relief(ornament, 0, -7, 19, dark(second, 0.2)) : "")
	);
}

/**
 * Makes one drawing for each key of a table and binds the key as its kind. From BLADES come sabre,
 * straight and fang, so adding an outline to the table is enough to add a family.
 */
const kindsOf = (kinds: object, draw: (kind: string, make: Make) => string): Record<string, Drawing> =>
	Object.fromEntries(Object.keys(kinds).map((kind) => [kind, (make: Make) => draw(kind, make)]));

/**
 * The keys are the family names that a row of the cast may use. All tables are spread into one
 * object, where a later key replaces an equal earlier one, so a kind must not share its name with
 * another kind or with a single piece.
 */
export const GEAR: Record<string, Drawing> = {
	...kindsOf(BLADES, sword),
	...kindsOf(HEADS, polearm),
	...kindsOf(COVERS, armour),
	cap,
	helm,
	crown,
	belt,
	sash,
};
