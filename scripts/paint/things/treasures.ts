/** Treasures, war banners, and the keepsakes with which a hero awakens. */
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
	INK,
	light,
	line,
	lock,
	metal,
	mirrored,
	put,
	RED,
	round,
	STEEL,
	times,
	WHITE,
	WOOD,
} from "../heroes/ink";
import { tassel } from "./gear";
import { type Drawing, glint, relief, sheen, slab } from "./make";

/**
 * The grip is drawn upright and then turned by 40 as one piece. Its seven windings start at y 2
 * and end at 26, which just fills the space between the middle collar, ending at 2, and the last
 * one, starting at 27.
 */
const whip: Drawing = ({ main, second }) =>
	cord("M6,-14 C22,-42 42,-28 31,-8 C24,4 8,8 12,20 Q16,28 27,22", main, 3) +
	tassel(27, 21, second, -40, 0.8) +
	put(
		-13,
		9,
		form(slab(-4.5, -30, 9, 60, 3), main, { inside: times(7, (i) => line(`M-5,${2 + i * 4} l10,-3`, second, 2)) }) +
			each([-31, -4, 27], (y) => gold(slab(-6, y, 12, 6))),
		40,
	);

/**
 * Eight lobes of radius 11 sit 21 away from the middle, one for each 45 degrees, so the rim
 * reaches 32 out. The disc of 24 is painted after them and covers their inner halves; put before
 * them, it would show them as whole circles.
 */
const mirror: Drawing = ({ main, second }) =>
	tassel(0, 22, RED) +
	times(8, (i) => put(0, -6, metal(round(0, -21, 11), main), i * 45)) +
	metal(round(0, -6, 24), main) +
	metal(round(0, -6, 19.5), second, { depth: 3, inside: line("M-14,4 L8,-22 M-4,8 L16,-15", "#fff", 4, 0.6) }) +
	glint(14, -20, 7);

/**
 * The mouth is an ellipse laid over the cut end of the body, which runs from 13,-26 to 37,-14. Its
 * place, 25,-20, is the middle of that edge, and its turn of 26 is the edge's slope of 12 in 24.
 * Whoever moves the edge must move both.
 */
const horn: Drawing = ({ main, second }) =>
	cord("M-22,12 Q-20,-30 14,-14", RED, 2) +
	form("M-37,4 Q-8,22 8,-4 L13,-26 L37,-14 Q30,24 0,28 Q-24,28 -38,10Z", main, {
		depth: 5,
		inside: line("M-20,10 l-4,14 M8,-6 l22,12", second, 5),
	}) +
	put(25, -20, metal(round(0, 0, 15, 7), second) + flat(round(0, 0, 11, 4), INK), 26) +
	gem(-36, 7, 4, second) +
	tassel(2, 24, RED, 0, 0.8);

const tally: Drawing = ({ main, second }) =>
	cord("M26,4 Q40,-2 34,-14 Q30,-22 24,-18", main, 4.4) +
	metal(
		"M-37,-2 Q-36,-14 -27,-16 L-25,-23 L-18,-17 Q-10,-12 0,-10 Q22,-14 29,2 Q33,12 29,23 H12 Q12,18 19,17 L14,12 Q2,14 -8,11 L-9,23 H-30 Q-30,17 -21,16 L-22,6 L-34,8 L-29,2Z",
		main,
		{ depth: 4, inside: times(5, (i) => flat(`M${i * 8 - 14},-16 q7,10 1,22 q0,-10 -5,-22Z`, second)) },
	) +
	gem(-28, -8, 2, second);

/**
 * Stock and tip together are 85 long, too much for an upright thing. The turn of 45 brings them
 * in: the tip at 0,-43 comes to about 30,-30, and the butt at 0,42 to about -30,30. The string
 * comes first, so that the stock lies over it.
 */
const crossbow: Drawing = ({ main, second }) =>
	put(
		0,
		0,
		line("M-37,-6 L0,14 L37,-6", WHITE, 1.6) +
			form(slab(-5, -28, 10, 70, 3), main) +
			form("M-38,-4 Q-28,-30 0,-27 Q28,-30 38,-4 Q26,-21 0,-19 Q-26,-21 -38,-4Z", second, { depth: 1.5 }) +
			form(slab(-8, -16, 16, 30), light(main, 0.15), { inside: folds("M-3,-14 v26 M3,-14 v26") }) +
			each([-18, 11, 34], (y) => gold(slab(-8, y, 16, 4.5, 1))) +
			metal("M0,-43 L6,-29 H-6Z", STEEL),
		45,
	);

/**
 * The cord is drawn in two goes, to look threaded. The loop comes first and vanishes behind the
 * disc; the short piece from -9 to -25 comes after the dark hole and lies on the ring.
 */
const pendant: Drawing = ({ main, second }) =>
	cord("M0,-22 C-16,-42 16,-42 0,-22 M0,14 V22", second, 2) +
	tassel(0, 21, second) +
	metal(round(0, -3, 23), main, {
		depth: 4,
		inside: times(8, (i) => put(0, -3, line("M-3,-14 q0,-5 4,-4 q3,2 0,4", dark(main), 1.2), i * 45)),
	}) +
	form(round(0, -3, 7), dark(main, 0.7), { depth: 0 }) +
	cord("M0,-9 V-25", second, 2) +
	sheen(12, -15, 4);

/**
 * The feathers are listed from the outside in, so that each lies over its outer neighbour and the
 * upright one is on top. The outer ones are shorter: the last number of the lock is -52 in the
 * middle, but -52 + 46 / 5 = -42.8 at a turn of 46.
 */
const fan: Drawing = ({ main, second }) =>
	put(
		0,
		0,
		each([-46, 46, -31, 31, -16, 16, 0], (turn) =>
			put(
				0,
				12,
				form(lock([0, 0, 0, -20, 0, -42, 0, -52 + Math.abs(turn) / 5], 17, 0.2), main, {
					depth: 2,
					inside: flat("M-12,-60 h24 v20 l-12,4 l-12,-4Z", dark(main, 0.7)) + folds("M0,0 V-40"),
				}),
				turn,
			),
		) +
			form(slab(-3, 14, 6, 26), second) +
			gold(round(0, 9, 11)) +
			relief("yin-yang", 0, 9, 16, INK),
		18,
	);

/**
 * Six slats of 8.4 run from -33 to 17.4, and the rolled-up end starts at 15, so it hides the edge
 * of the last slat. Even slats carry three signs and odd ones four, which keeps the columns
 * uneven.
 */
const slips: Drawing = ({ main, second }) =>
	put(
		0,
		0,
		times(6, (i) =>
			form(slab(i * 8.4 - 33, -27, 8.4, 56), main, {
				depth: 1.5,
				inside: times(i % 2 ? 4 : 3, (n) => line(`M${i * 8.4 - 31},${n * 7 - 11} h4 m-2,-2 v4`, INK, 1.1)),
			}),
		) +
			form(slab(15, -30, 19, 62, 5), light(main, 0.1), { depth: 5, inside: folds("M21,-30 v62 M28,-30 v62") }) +
			cord("M-33,-19 H34 M-33,21 H34", second, 1.8) +
			tassel(33, 20, second, -10, 0.8),
		-10,
	);

/**
 * Each of the four bars crosses the whole wheel, so they make eight teeth. A bar reaches 16 from
 * the hub and the disc on top only 12, which leaves 4 to be seen.
 */
const ox: Drawing = ({ main, second }) =>
	form(slab(-6, -28, 32, 18, 7), "#e8d3a0", { inside: folds("M4,-28 v18 M16,-28 v18") }) +
	each([-16, 22], (x) => form(slab(x, 10, 10, 23), dark(main, 0.2))) +
	form(slab(-20, -14, 54, 32, 6), main, { inside: folds("M-20,-4 h54 M-20,7 h54") }) +
	form("M-26,-14 Q-40,-20 -35,-32 Q-32,-23 -22,-22Z M-14,-14 Q-2,-22 -7,-33 Q-10,-24 -18,-22Z", WHITE, { depth: 1 }) +
	form("M-31,-19 H-11 L-13,2 Q-16,10 -28,10 Q-37,8 -35,0Z", light(main, 0.12)) +
	flat(round(-26, -8, 1.8) + round(-16, -8, 1.8) + round(-30, 4, 1.2) + round(-22, 5, 1.2), INK) +
	times(4, (i) => put(8, 20, metal(slab(-2.5, -16, 5, 32, 1), second), i * 45)) +
	metal(round(8, 20, 12), second) +
	gem(8, 20, 4, main);

/**
 * The block has three faces: light above, the plain material in front, dark at the right. The red
 * band follows both lower edges, 5 above them: 30 over the front's 35, and 17 over the side's 22.
 * A row without an ornament leaves the disc bare, as relief then draws nothing.
 */
const seal: Drawing = ({ main, second, ornament }) =>
	metal("M-30,2 L-12,-8 H32 V22 L16,35 H-30Z", main, {
		depth: 0,
		inside:
			flat("M-30,2 L-12,-8 H32 L16,2Z", light(main, 0.6)) +
			flat("M16,2 L32,-8 V22 L16,35Z", dark(main)) +
			flat("M-30,30 H16 L32,17 V23 L16,36 H-30Z", RED) +
			line("M-24,9 h8 v14 h-8 v-8 h4 M-10,9 h8 v14 h-8 M4,23 v-14 h7 v7 h-4", dark(main), 1.4),
	}) +
	metal(round(1, -17, 17), second, { depth: 3 }) +
	relief(ornament, 1, -17, 26, dark(second, 0.55)) +
	glint(24, -26, 7);

const ruyi: Drawing = ({ main, second }) =>
	tassel(-29, 22, RED, 8, 0.9) +
	cord("M-30,22 C-16,34 -14,6 -2,6 C10,6 6,-6 14,-12", main, 7) +
	put(
		16,
		-16,
		metal("M0,16 C-24,14 -24,-8 -11,-8 C-12,-22 12,-22 11,-8 C24,-8 24,14 0,16Z", main, {
			depth: 3,
			inside: mirrored(line("M7,8 q9,0 7,-7 q-4,-3 -5,1", dark(main), 1.4)),
		}) + gem(0, -2, 5.5, second),
		38,
	) +
	gem(-6, 8, 4, second) +
	glint(-10, -22, 6);

/** The beast is the ornament; from brocade on the cloth is flowered. */
const banner =
	(cover: string): Drawing =>
	({ main, second, ornament }) =>
		cord("M0,-32 V39", WOOD, 3) +
		gold("M0,-41 l3.6,7 l-3.6,3 l-3.6,-3Z") +
		form("M-24,-26 H24 V18 L28,30 L17,26 L12,33 L6,27 L0,35 L-6,27 L-12,33 L-17,26 L-28,30 L-24,18Z", second, {
			depth: 1.5,
		}) +
		form("M-20,-26 H20 V18 L0,25 L-20,18Z", main, { inside: cover }) +
		flat(round(0, -3, 17), dark(main, 0.72)) +
		line(round(0, -3, 17), second, 1.2) +
		relief(ornament, 0, -3, 27, light(second, 0.6)) +
		cord("M-30,-27 H30", GOLD, 2.6) +
		mirrored(line("M30,-27 V-18", RED, 1.2) + tassel(30, -19, RED, 0, 0.75));

/**
 * The loops are painted before the weave, whose cords at -9, 0 and 9 run out to 14 and so cover
 * the loops' open ends at 13. The turn of 45 comes last and sets the whole square on its corner.
 */
const knot: Drawing = ({ main }) =>
	cord("M0,-22 C-10,-42 10,-42 0,-22 M0,12 V22", main, 2.6) +
	tassel(0, 21, main) +
	put(
		0,
		-4,
		times(4, (i) => put(0, 0, cord("M-9,-13 C-12,-26 0,-26 0,-13 C0,-26 12,-26 9,-13", main, 3), i * 90)) +
			times(3, (i) => cord(`M${i * 9 - 9},-14 V14 M-14,${i * 9 - 9} H14`, main, 4.4)),
		45,
	);

/**
 * Teeth of 4.2 at steps of 6.4 leave gaps of 2.2 and run from -31 to 30.8. They begin at y -2,
 * while the back's lower edge dips no higher than 2, so the back must come after them to hide
 * their upper ends.
 */
const comb: Drawing = ({ main, second }) =>
	put(
		0,
		0,
		times(10, (i) => form(slab(i * 6.4 - 31, -2, 4.2, 26), light(main, 0.15), { depth: 1 })) +
			form("M-35,6 Q-34,-26 0,-26 Q34,-26 35,6 Q0,-2 -35,6Z", main) +
			relief("lotus-flower", 0, -12, 20, second),
		-16,
	);

/**
 * The clapper reaches from 20 to 34 and is painted before the body, whose rim hangs down to about
 * 25 in the middle. Only the part below the rim is seen.
 */
const bell: Drawing = ({ main, second }) =>
	put(
		0,
		0,
		cord("M0,-24 C-14,-42 14,-42 0,-24", second, 2.6) +
			gem(0, 27, 7, dark(main, 0.2)) +
			metal("M0,-26 C22,-26 16,6 29,21 Q0,30 -29,21 C-16,6 -22,-26 0,-26Z", main, {
				depth: 5,
				inside: folds("M-24,12 Q0,20 24,12 M-16,-10 Q0,-5 16,-10"),
			}) +
			each([-9, 0, 9], (x) => gem(x, 4, 2, main)),
		-14,
	);

/**
 * Legs and handles come before the bowl, which covers their inner ends. The gold band from -5 to 0
 * comes after lid and bowl and hides the seam at -3 where they meet.
 */
const burner: Drawing = ({ main }) =>
	line("M-3,-16 q-9,-7 0,-12 q8,-5 1,-10 M7,-16 q8,-5 3,-12", WHITE, 2.4) +
	mirrored(metal("M12,20 H21 L25,36 H18Z", main) + cord("M24,2 Q38,0 32,-13", main, 3.4)) +
	metal("M-20,-3 Q0,-27 20,-3Z", main) +
	metal("M-28,-3 H28 Q30,27 0,28 Q-30,27 -28,-3Z", main, { depth: 5 }) +
	gold(slab(-29, -5, 58, 5)) +
	relief("yin-yang", 0, 13, 17, GOLD);

/**
 * The check by satisfies holds each entry to the type Drawing but keeps the exact keys, so a wrong
 * name is still an error where it is used. The two banners share one drawing and differ only in
 * the cover laid into the cloth.
 */
export const TREASURES = {
	whip,
	mirror,
	horn,
	tally,
	crossbow,
	pendant,
	fan,
	slips,
	ox,
	seal,
	ruyi,
	banner: banner(""),
	brocadeBanner: banner(BROCADE),
	knot,
	comb,
	bell,
	burner,
} satisfies Record<string, Drawing>;
