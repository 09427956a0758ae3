/** Money, and the families of goods in the bag. */
import {
	BROCADE,
	cord,
	dark,
	each,
	flame,
	flat,
	folds,
	form,
	GOLD,
	gem,
	gold,
	INK,
	light,
	line,
	lock,
	metal,
	mirrored,
	put,
	RED,
	round,
	SCALES,
	times,
	WHITE,
	WOOD,
} from "../heroes/ink";
import { tassel } from "./gear";
import { type Drawing, glint, relief, sheen, slab, star } from "./make";

const PAPER = "#f3e3bc";

// ---- money

const disc = (color: string): string =>
	form(round(-1.5, 2, 25), dark(color, 0.4), { depth: 0 }) +
	metal(round(0, 0, 25), color, { depth: 3, inside: line(round(0, 0, 20.5), dark(color), 1.6) });

/**
 * The square hole is a dark patch laid on the disc, not a real opening. One mark is drawn at the
 * top and repeated at 90, 180 and 270 degrees.
 */
const cash = (color: string): string =>
	disc(color) +
	form(slab(-6, -6, 12, 12, 1), dark(INK, 0.3), { depth: 0 }) +
	times(4, (i) => put(0, 0, line("M-4,-15.5 h8 M0,-17.5 v7 M-3,-11.5 h6", dark(color, 0.5), 1.6), i * 90));

/**
 * The farther coin comes first and is a little smaller; the nearer one overlaps it. Different
 * tilts keep the two from looking like copies.
 */
const coins: Drawing = ({ main }) =>
	put(13, -12, cash(main), 20, 0.92) + put(-9, 9, cash(main), -10, 1.08) + glint(8, -8, 6);
const coin: Drawing = ({ main, second, ornament }) =>
	put(0, 0, disc(main), 0, 1.28) + relief(ornament, 0, 0, 37, second);

/**
 * Back rim, round lump, then the front wall, which hides the lower half of the lump so that it
 * seems to sit in a boat. The glint stays outside the tilted group and is not turned with it.
 */
const ingot: Drawing = ({ main }) =>
	put(
		0,
		0,
		metal("M-37,-12 Q0,-22 37,-12 Q0,16 -37,-12Z", dark(main, 0.2)) +
			metal(round(0, -7, 18, 17), main, { depth: 4, shadow: "#c9791e" }) +
			metal("M-38,-13 Q-20,-8 -12,0 Q0,6 12,0 Q20,-8 38,-13 Q34,10 22,22 Q0,29 -22,22 Q-34,10 -38,-13Z", main, {
				depth: 4,
				shadow: "#b8661c",
				inside: line("M-30,-6 Q-20,-3 -13,4 Q0,10 13,4 Q20,-3 30,-6", "#fff6c8", 1.8),
			}) +
			sheen(7, -16, 5),
		-6,
	) + glint(27, -22, 7);

/**
 * The flame is stretched more in width than in height, 2 against 1.66, and the pale disc in it
 * gives the darker relief something to stand out from.
 */
const soul: Drawing = ({ main, ornament }) =>
	put(-2, 36, flame(main), 0, 2, 1.66) +
	flat(round(-1, 14, 15), light(main, 0.75)) +
	relief(ornament, -1, 14, 25, dark(main, 0.3));

/**
 * Eight round petals, 45 degrees apart, turn around (0, 10). The disc painted over them has the
 * same centre and hides their inner halves, so both must move together.
 */
const medal: Drawing = ({ main, second, ornament }) =>
	mirrored(form("M2,-8 L9,-37 H26 L14,-4Z", second, { inside: line("M17,-38 L8,-6", GOLD, 2) })) +
	times(8, (i) => put(0, 10, metal(round(0, -19, 8), main), i * 45)) +
	metal(round(0, 10, 19), main, { depth: 2.5 }) +
	relief(ornament, 0, 10, 28, dark(second, 0.2));

/**
 * The small arcs of radius 6 bend inwards and cut the notches in the two short sides. A second,
 * plain ticket lies behind at a steeper tilt to suggest a stack.
 */
const ticket: Drawing = ({ main, second, ornament }) =>
	put(2, -4, form(slab(-32, -18, 64, 36), dark(main, 0.25)), -24) +
	put(
		0,
		4,
		form("M-34,-19 H34 V-6 a6,6 0 0 0 0,12 V19 H-34 V6 a6,6 0 0 0 0,-12Z", main, {
			inside: line(slab(-24, -14, 48, 28), second, 1.6),
		}) + relief(ornament, 0, 0, 24, second),
		-10,
	);

// ---- pills and potions

const bead = (x: number, y: number, size: number, color: string, mark = ""): string =>
	metal(round(x, y, size), color, { depth: size / 4 }) + mark + sheen(x + size * 0.42, y - size * 0.5, size / 4);
/**
 * Painted after whatever lies in it, so that its rim covers the lower part of the pill or egg. The
 * rim begins at y = 14, which the things placed in it have to reach.
 */
const dish = (color: string): string =>
	form("M-13,28 H13 L16,36 H-16Z", dark(color, 0.2), { depth: 1 }) +
	metal("M-34,14 Q0,24 34,14 Q26,32 0,32 Q-26,32 -34,14Z", color);
/**
 * Drawn around 0,0 so that pill and orb can each move it onto their own bead.
 */
const swirl = (color: string): string =>
	line("M-14,4 q0,-16 14,-14 q10,3 6,12 q-5,6 -10,0 M-4,12 q14,4 19,-8", color, 2.4);

/**
 * Only the word "star" is looked at here; any other ornament, or none, gives the swirl.
 */
const pill: Drawing = ({ main, second, ornament }) =>
	bead(0, -6, 26, main, ornament === "star" ? gold(star(0, -6, 15)) : put(0, -8, swirl(light(main, 0.75)))) +
	dish(second) +
	glint(-26, -26, 6);
/**
 * The upper pill is listed first, so the two lower ones overlap it. Pills of this size have no
 * swirl: without a star they stay plain.
 */
const pills: Drawing = ({ main, second, ornament }) =>
	each(
		[
			[0, -12],
			[-14, 8],
			[14, 8],
		],
		([x = 0, y = 0]) => bead(x, y, 14, main, ornament === "star" ? gold(star(x, y, 7.5)) : ""),
	) + dish(second);

/**
 * The label is a square turned by 45 degrees and the sign on it is fixed, so a row's ornament has
 * no effect on this family. The cord around the waist ends at (22, 2), and the tassel hangs from
 * there.
 */
const gourd: Drawing = ({ main, second }) =>
	put(
		0,
		0,
		form(slab(-4.5, -39, 9, 10), WOOD, { depth: 1 }) +
			metal("M-5,-31 H5 C18,-28 17,-10 9,-6 C32,2 28,36 0,36 C-28,36 -32,2 -9,-6 C-17,-10 -18,-28 -5,-31Z", main, {
				depth: 5,
			}) +
			put(0, 15, form(slab(-9, -9, 18, 18, 1), PAPER, { depth: 1 }), 45) +
			relief("heart-bottle", 0, 15, 15, second) +
			cord("M-10,-6 Q0,-2 10,-6 Q18,-4 22,2", second, 3) +
			tassel(22, 1, second, -24) +
			sheen(6, -22, 3.5),
		12,
	);

/**
 * The two sticks go first, so the white heap hides their lower ends; the bowl comes last and hides
 * the bottom of the heap.
 */
const bowl: Drawing = ({ main, second }) =>
	cord("M4,-8 L30,-36 M10,-6 L37,-29", second, 2.4) +
	form("M-28,2 Q-30,-12 -18,-14 Q-14,-26 0,-23 Q14,-26 18,-14 Q30,-12 28,2Z", WHITE, {
		inside: folds("M-14,-8 l4,-2 M0,-15 l4,1 M8,-6 l4,-2 M-4,-5 l3,1"),
	}) +
	form(slab(-13, 26, 26, 8), dark(main, 0.2)) +
	metal("M-34,-1 Q0,6 34,-1 Q32,28 0,30 Q-32,28 -34,-1Z", main, {
		depth: 4,
		inside: line("M-34,6 Q0,13 34,6", WHITE, 2.4),
	});

// ---- stones

const crystal = (color: string): string =>
	metal("M-10,0 L-13,-34 L0,-52 L13,-34 L10,0Z", color, {
		inside:
			flat("M0,-52 L13,-34 L10,0 H2 L3,-32Z", light(color, 0.5), 0.7) +
			line("M-13,-34 L3,-32 L13,-34 M0,-52 L3,-32", light(color, 0.8), 1),
	});

/**
 * The crystals share the height of their roots, y = 26, and lean to -32, 34 and 3 degrees. The
 * tallest is painted last of the three, and the rock then covers the place where they meet.
 */
const cluster: Drawing = ({ main, second }) =>
	put(-9, 26, crystal(main), -32, 0.8) +
	put(11, 26, crystal(main), 34, 0.72) +
	put(0, 26, crystal(main), 3, 1.2) +
	form("M-28,35 L-23,23 L-10,20 L0,25 L12,19 L25,24 L29,35Z", second) +
	glint(14, -24, 7);

/**
 * The facet lines start and end on corners of the outline, such as (-25, -18) and (33, 0). If the
 * outline changes, they must change with it.
 */
const stone: Drawing = ({ main, second, ornament }) =>
	metal("M-30,10 L-25,-18 L-4,-33 L21,-26 L33,0 L24,27 L-4,34 L-22,27Z", main, {
		depth: 6,
		inside: line(
			"M-25,-18 L-15,-13 L-2,-23 L15,-18 L21,-26 M15,-18 L24,0 H33 M24,0 L17,20 L24,27",
			light(main, 0.6),
			1.2,
		),
	}) + relief(ornament, 0, 0, 36, second);

/**
 * Depth is 0 because the block is shaded by hand: a light top, a dark left face, and the main
 * colour left for the right one. The pale scratches on top show its use.
 */
const whetstone: Drawing = ({ main, second }) =>
	form("M-38,12 L14,-12 L38,2 V12 L-14,36 L-38,22Z", second, { inside: folds("M-38,12 L-14,26 L38,2 M-14,26 V36") }) +
	form("M-31,-4 L13,-25 L31,-14 V1 L-13,22 L-31,11Z", main, {
		depth: 0,
		inside:
			flat("M-31,-4 L13,-25 L31,-14 L-13,7Z", light(main, 0.45)) +
			flat("M-31,-4 L-13,7 V22 L-31,11Z", dark(main)) +
			line("M-17,-5 l24,-11 M-10,-2 l26,-12", "#fff", 1.2, 0.7),
	}) +
	glint(18, -24, 8);

/**
 * Shaded facet by facet, dark on the left and light at the upper right, with no general shading.
 * The pale lines run along the borders of these patches and hide their seams.
 */
const jewel: Drawing = ({ main, ornament }) =>
	metal("M-18,-26 H18 L34,-7 L0,34 L-34,-7Z", main, {
		depth: 0,
		inside:
			flat("M-34,-7 H-13 L0,34Z M-18,-26 L-13,-7 H-34Z", dark(main, 0.4)) +
			flat("M0,-26 L13,-7 H-13Z M18,-26 L34,-7 H13Z", light(main, 0.6)) +
			line("M-34,-7 H34 M-18,-26 L-13,-7 L0,34 L13,-7 L18,-26 M-13,-7 L0,-26 L13,-7", light(main, 0.8), 1),
	}) +
	relief(ornament, 0, 3, 20, WHITE) +
	glint(22, -24, 8);

/**
 * A darker copy, moved 2 to the left and about as far down, peeps out behind the face and gives
 * the slab its thickness.
 */
const rune: Drawing = ({ main, second, ornament }) =>
	form("M-2,-34 L27,-17 V19 L-2,37 L-33,19 V-15Z", dark(main, 0.45), { depth: 0 }) +
	metal("M0,-36 L30,-18 V16 L0,34 L-30,16 V-18Z", main, {
		depth: 3,
		inside: line("M0,-29 L24,-14.5 V12.5 L0,27 L-24,12.5 V-14.5Z", dark(main, 0.4), 1.6),
	}) +
	relief(ornament, 0, -1, 33, second);

/**
 * With an ornament the relief takes the place of the swirl. The stand comes after the bead, so its
 * points seem to hold the ball from the front.
 */
const orb: Drawing = ({ main, second, ornament }) =>
	bead(
		0,
		-7,
		28,
		main,
		ornament ? relief(ornament, 0, -7, 34, light(main, 0.8)) : put(0, -8, swirl(light(main, 0.7))),
	) + metal("M-24,6 Q-18,16 -10,14 L0,19 L10,14 Q18,16 24,6 Q24,22 11,27 L19,36 H-19 L-11,27 Q-24,22 -24,6Z", second);

/**
 * The dish is painted last and hides the egg's lower end; the sheen lies above the scales and
 * stays clear of the dish.
 */
const egg: Drawing = ({ main, second }) =>
	metal("M0,-36 C17,-36 28,-8 27,8 C26,38 -26,38 -27,8 C-28,-8 -17,-36 0,-36Z", main, { depth: 6, inside: SCALES }) +
	sheen(10, -20, 5) +
	dish(second);

// ---- paper, cloth and tokens

const scroll: Drawing = ({ main, second, ornament }) =>
	put(
		0,
		0,
		form("M-24,-22 H24 V22 H-24Z", main, { depth: 0 }) +
			form("M-24,-17 H24 V17 H-24Z", PAPER, {
				depth: 2,
				inside: ornament
					? relief(ornament, 0, 0, 29, second)
					: times(5, (i) => line(`M${i * 7 - 14},-12 v${i % 2 ? 24 : 15}`, INK, 2, 0.7)) +
						flat(slab(-17, 6, 6, 6, 1), RED),
			}) +
			mirrored(gold(slab(23, -32, 7, 64, 3)) + form(slab(20, -26, 13, 52, 3), main)),
		-12,
	);

/**
 * The second material makes the frame and the main one the panel within it. The tassel is always
 * red and goes first, so its upper end vanishes behind the frame.
 */
const token: Drawing = ({ main, second, ornament }) =>
	put(
		0,
		0,
		tassel(0, 22, RED, 0, 0.95) +
			metal("M0,-39 Q7,-31 20,-30 L23,-22 L19,17 L0,27 L-19,17 L-23,-22 L-20,-30 Q-7,-31 0,-39Z", second, {
				depth: 2,
			}) +
			form("M-16,-23 H16 L13.5,13 L0,20 L-13.5,13Z", main, { depth: 2 }) +
			relief(ornament, 0, -4, 26, light(second, 0.3)) +
			gem(0, -30, 2.6, main),
		12,
	);

/**
 * The written strokes belong to the paper and are the same in every talisman. They keep to the top
 * line and the lower half, leaving the space around y = -12 for the relief.
 */
const talisman: Drawing = ({ main, second, ornament }) =>
	put(
		0,
		0,
		form("M-17,-36 H19 Q14,0 20,33 L10,30 L2,36 L-6,31 L-16,35 Q-21,0 -17,-36Z", main, {
			inside: line("M-12,-31 H13 M-10,10 h20 M0,6 v20 M-9,17 q9,-5 18,0 M-8,24 h17", second, 2),
		}) + relief(ornament, -1, -12, 26, second),
		14,
	);

/**
 * The ornament here is a word and not a sign: "bale" adds a second roll behind the first, and
 * anything else leaves a single one. The loose cloth goes under the roll, and the spiral at the
 * left end shows that it is wound.
 */
const silk: Drawing = ({ main, second, ornament }) =>
	put(
		0,
		0,
		form("M-27,-4 H27 Q24,12 34,26 Q20,34 4,28 Q-12,34 -22,28 Q-31,12 -27,-4Z", light(main, 0.15), {
			inside: BROCADE,
			trim: second,
		}) +
			(ornament === "bale" ? form(slab(-27, -33, 56, 19, 8), second) : "") +
			metal(slab(-32, -20, 64, 26, 9), main, { depth: 4, inside: BROCADE }) +
			form(round(-26, -7, 7, 12.5), light(main), {
				depth: 1,
				inside: line("M-26,-7 q3,3 0,6 q-5,0 -3,-10 q5,-8 8,2", dark(main, 0.5), 1.2),
			}),
		-14,
	);

/**
 * The larger ragged cloth in the second colour lies behind and shows as a torn border. The pole is
 * painted after both cloths and covers their straight edges.
 */
const flag: Drawing = ({ main, second, ornament }) =>
	put(
		0,
		0,
		form("M-22,-28 Q4,-34 36,-14 L28,-9 L30,-2 L20,0 L20,8 L9,8 L6,16 L-5,13 L-10,21 L-22,17Z", second) +
			form("M-22,-24 Q0,-28 26,-14 Q4,6 -22,12Z", main) +
			relief(ornament, -6, -10, 21, second) +
			cord("M-23,-30 V37", WOOD, 3.6) +
			gold("M-23,-41 l4.5,9 l-4.5,4 l-4.5,-4Z"),
		6,
	);

/**
 * Nine slanting barbs, from y = 24 up to -32, are drawn for the right half and mirrored to the
 * left. The eye is three shapes of shrinking size, gold, second colour and ink, so their order
 * must stay.
 */
const feather: Drawing = ({ main, second }) =>
	put(
		0,
		0,
		form("M0,32 C-10,14 -24,0 -21,-22 Q-16,-42 0,-45 Q16,-42 21,-22 C24,0 10,14 0,32Z", main, {
			inside: mirrored(times(9, (i) => folds(`M0,${24 - i * 7} l22,-18`))),
		}) +
			cord("M0,46 V-10", WHITE, 1.6) +
			gold(round(0, -21, 12, 14)) +
			form(round(0, -19, 8, 9.5), second) +
			flat(round(0, -17, 4), INK),
		40,
	);

// ---- what holds other things

const chest: Drawing = ({ main, second, ornament }) =>
	form("M20,-2 L35,-9 V21 L20,32Z", dark(main, 0.25), { depth: 0 }) +
	form("M-33,-2 Q-34,-24 -18,-27 L20,-30 Q36,-28 35,-9 L20,-2Z", light(main, 0.12)) +
	form("M-33,-2 Q-33,-22 -24,-23 H12 Q21,-20 20,-2Z", main) +
	form("M-33,-2 H20 V32 H-33Z", main, { inside: folds("M-33,10 H20 M-33,21 H20") }) +
	each([-34, 14], (x) => metal(`M${x},33 V-2 Q${x},-20 ${x + 6},-24 h5 Q${x + 7},-16 ${x + 7},-2 V33Z`, second)) +
	metal(slab(-35, -5, 57, 6), second) +
	metal(round(-6.5, 5, ornament ? 14 : 9), second) +
	(ornament ? relief(ornament, -6.5, 5, 21, dark(main, 0.2)) : flat(`${round(-6.5, 3, 2.6)} M-8,4 h3 l1,6 h-5Z`, INK));

/**
 * The ribbon's upright band and both loops meet at the middle of the lid, and the gem painted over
 * that point serves as the knot. Only one loop is written out. An ornament brings its own gold
 * disc, which lies over the ribbon.
 */
const present: Drawing = ({ main, second, ornament }) =>
	form(slab(-27, -6, 54, 40), main, { depth: 5, inside: BROCADE }) +
	form(slab(-32, -17, 64, 15), light(main, 0.15)) +
	metal(slab(-6, -17, 12, 51, 1), second) +
	mirrored(
		metal("M1,-18 C8,-40 30,-38 24,-24 Q18,-16 1,-18Z", second, {
			inside: flat("M6,-20 Q14,-31 19,-28 Q18,-22 6,-20Z", dark(second, 0.5)),
		}),
	) +
	gem(0, -19, 5, main) +
	(ornament ? gold(round(0, 15, 12)) + relief(ornament, 0, 15, 18, main) : "");

/**
 * The word "cash" puts a gold coin of the same design as the money on the bag, at 0.58 of its
 * size; any other word is passed on as a relief. The tassel starts where the cord ends, near (27,
 * -9).
 */
const bag: Drawing = ({ main, second, ornament }) =>
	form("M-9,-16 L-21,-31 Q-10,-37 -4,-31 Q4,-39 10,-32 Q16,-35 21,-30 L9,-16Z", light(main, 0.15), {
		inside: folds("M-4,-30 l2,13 M9,-31 l-5,14"),
	}) +
	form("M-10,-17 H10 C34,-4 42,35 0,35 C-42,35 -34,-4 -10,-17Z", main, {
		depth: 6,
		inside: folds("M-6,-14 q-8,6 -12,15 M6,-14 q8,6 12,15"),
	}) +
	cord("M-12,-16 Q0,-12 12,-16 Q22,-16 27,-9", second, 3) +
	tassel(27, -10, second, -18, 0.8) +
	(ornament === "cash" ? put(0, 13, cash(GOLD), 0, 0.58) : relief(ornament, 0, 13, 26, second));

// ---- horses

const horse: Drawing = ({ main, second }) =>
	times(6, (i) =>
		form(
			lock([2 + i * 2, -27 + i * 7, 18 + i * 2, -36 + i * 9, 26 + i, -22 + i * 9, 33 + i, -16 + i * 9.6], 13),
			second,
			{ depth: 1.5 },
		),
	) +
	form("M-4,-26 L-7,-39 L3,-30Z", dark(main)) +
	form(
		"M-8,-27 Q-18,-18 -23,-7 L-34,7 Q-36,17 -26,19 Q-19,18 -15,11 Q-6,10 -2,4 Q0,20 -12,33 Q10,41 29,31 Q30,-6 10,-25 L9,-39 L1,-29Z",
		main,
		{ depth: 4, inside: folds("M-2,4 Q4,-3 1,-10") + flat("M-25,-4 L-36,6 V22 H-18 Q-18,6 -25,-4Z", dark(main), 0.5) },
	) +
	form(lock([2, -29, -8, -33, -14, -26, -17, -17], 8), second, { depth: 1 }) +
	cord("M-25,-3 Q-17,2 -16,11 M-19,3 L3,-13 L8,-22", GOLD, 2) +
	gem(-18, 3, 2.4, RED) +
	flat(round(-10, -13, 2.6, 3) + round(-29, 9, 1.5, 2), INK) +
	flat(round(-9.2, -14, 0.9), "#fff");

/**
 * The keys are family names for the cast, merged with those of GEAR and TREASURES, so a name used
 * in two of them would lose one drawing. The check with satisfies holds every entry to the Drawing
 * type and still keeps the exact keys.
 */
export const GOODS = {
	coins,
	coin,
	ingot,
	soul,
	medal,
	ticket,
	pill,
	pills,
	gourd,
	bowl,
	cluster,
	stone,
	whetstone,
	jewel,
	rune,
	orb,
	egg,
	scroll,
	token,
	talisman,
	silk,
	flag,
	feather,
	chest,
	present,
	bag,
	horse,
} satisfies Record<string, Drawing>;
