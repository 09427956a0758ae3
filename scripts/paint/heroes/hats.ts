/** What heroes wear on their heads; the origin is the middle of the head. */
import type { Hero } from "./cast";
import { type Layers, streamers } from "./face";
import {
	along,
	type Curve,
	cord,
	dark,
	each,
	flame,
	flat,
	flower,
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
	PLATES,
	put,
	RED,
	round,
	shaggy,
	times,
	WHITE,
} from "./ink";

const BLACK = "#38304a";
const JADE = "#46c8a0";

// ---- helmets

const BROW = "M-41,-7 Q-14,-26 10,-15 Q26,-24 41,-11";

/** A helmet with what stands behind its bowl and what on its brow. */
function helmet(hero: Hero, behind: string, badge: string, back = ""): Layers {
	const { armour, trim } = hero;
	// Somewhat darker than the bowl, which sets the cheek guards off from it. The far guard goes
	// under the face and the near one over it, so the face sits between them.
	const guard = (path: string): string => metal(path, dark(armour, 0.14), { inside: PLATES, trim });
	const ribs = line("M2,-50 Q-20,-40 -22,-18 M2,-50 Q26,-40 29,-20", INK, 1, 0.35);
	const gleam = flat(lock([-30, -26, -28, -36, -20, -42, -10, -45], 4.5, 0), "#fff", 0.65);
	// `behind` is painted before the face and the bowl, so roots of crests and horns vanish under
	// the bowl. `badge` comes last and lies on the brow band.
	return {
		back,
		under: guard("M32,-14 L42,-12 Q43,10 50,25 Q40,33 26,30Z") + behind,
		over:
			guard("M-41,-10 L-24,-16 Q-22,10 -27,28 Q-41,36 -54,27 Q-43,12 -41,-10Z") +
			metal(`${BROW} C45,-62 -47,-62 -41,-7Z`, armour, { depth: 4.5, inside: ribs + gleam }) +
			cord(BROW, trim, 4.2) +
			metal(round(-32, -5, 6), trim) +
			gem(-32, -5, 2.6, hero.second) +
			badge,
	};
}

/**
 * The foot at -47 lies a little below the top of the bowl, which is near -49, so no gap shows
 * between them.
 */
const socket = ({ trim }: Hero): string => metal("M-7,-47 L-3,-56 L0,-68 L4,-56 L8,-47Z", trim);
const diamond = ({ trim, second }: Hero): string =>
	metal("M10,-41 L19,-25 L10,-11 L0,-25Z", trim) + gem(10, -25, 3.6, second);
/**
 * The three locks spring from (0,-56), halfway up the socket. Where there is a socket it is
 * painted afterwards and hides the roots.
 */
const tassel = (color: string): string =>
	each<Curve>(
		[
			[0, -56, -16, -68, -38, -58, -46, -32],
			[0, -56, -8, -84, -44, -78, -60, -48],
			[0, -56, -10, -74, -34, -70, -52, -40],
		],
		(curve) => form(lock(curve, 14, 0.3), color),
	);
/**
 * The origin is the root, and the feathers spread to the left, from nearly level to steep. Callers
 * mirror it with a negative width for the other side of the head.
 */
const wing = (color: string): string =>
	each<Curve>(
		[
			[0, 0, -8, 0, -16, -2, -24, -10],
			[0, 0, -8, -4, -18, -12, -23, -26],
			[0, 0, -4, -10, -12, -22, -13, -40],
		],
		(curve) => metal(lock(curve, 9), color),
	);
/**
 * Built like the wing: rooted at the origin, curving left and up, and mirrored by the caller.
 */
const horn = (color: string): string => metal(lock([0, 0, -22, -2, -30, -22, -18, -46], 13, 0.95), color, { depth: 3 });

/** A snarling face, for helmets, belts and shoulders. */
export const beast = (color: string): string =>
	metal(shaggy(0, 0, 11, 10, 9, 0.25), color) +
	mirrored(
		flat("M2,-1.5 L8,-5 L7,-0.5Z", "#8c1410") + line("M1,-3 L8,-6.5", INK, 1) + flat("M2,5 h3 l-1.5,4Z", "#fff"),
	) +
	line("M-6,5 Q0,2.5 6,5", INK, 1.3) +
	flat(round(0, 1.5, 2.2, 1.5), INK);

function pheasant(curve: Curve, color: string): string {
	// Eleven bars, at 0.1 to 0.9 of the way along the feather. Each direction is taken from a
	// second point 0.01 further on, so the last reaches 0.91 and stays on the curve.
	const bars = times(11, (i) => {
		const [[x, y], [x2, y2]] = [along(curve, 0.1 + i * 0.08), along(curve, 0.11 + i * 0.08)];
		// The bar is drawn upright and turned by the direction of the feather, so it lies across
		// it. `Math.atan2` gives radians, while `put` takes degrees. Where the feather points
		// straight down, the turn is 90.
		return put(x, y, line("M1,-6 L-1,0 L1,6", dark(color, 0.7), 1.8), (Math.atan2(y2 - y, x2 - x) * 180) / Math.PI);
	});
	return form(lock(curve, 8, 0.4), color, { inside: bars, depth: 1.5 });
}

// ---- crowns and caps

const coronet = ({ trim, second }: Hero): string =>
	cord("M-24,-50 L22,-54", trim, 2.4) +
	metal("M-14,-42 L-17,-60 L-8,-56 L0,-70 L8,-57 L16,-62 L14,-43 Q0,-47 -14,-42Z", trim) +
	gem(0, -53, 3.6, second);
/**
 * The plain headband of `taoist`, `band` and `feathers`.
 */
const BAND = "M-40,-10 Q-4,-26 39,-14 L38,-25 Q-4,-38 -40,-22Z";
/**
 * `kerchief` and `turban` share this. The topknot in their lower layer is rooted behind it and
 * shows above.
 */
const wrap = (color: string): string =>
	form("M-41,-4 C-52,-60 46,-64 41,-11 Q4,-28 -41,-4Z", color, {
		depth: 4,
		inside: folds("M-40,-16 Q0,-40 40,-22 M-34,-30 Q-10,-46 22,-44"),
	});
/**
 * The dark half is a single path: a half circle of radius 6 on the right, with a bulge of radius 3
 * added below and another taken away above. The small radius must stay half the large one for the
 * ends to meet.
 */
const yinYang = (x: number, y: number): string =>
	put(
		x,
		y,
		form(round(0, 0, 6), WHITE, {
			depth: 0,
			inside: flat("M0,-6 a6,6 0 0 1 0,12 a3,3 0 0 1 0,-6 a3,3 0 0 0 0,-6Z", INK),
		}),
	);

export const HATS = {
	// No layers at all; `person` joins the missing ones as nothing.
	none: () => ({}),
	helmet: (hero) => helmet(hero, tassel(hero.second) + socket(hero), diamond(hero)),
	spiked: (hero) =>
		helmet(hero, metal("M-6,-46 L0,-80 L7,-46Z", hero.trim) + form(shaggy(0, -51, 12, 5, 9), hero.second), ""),
	// The far wing is mirrored, made narrower and put behind the bowl. The near one belongs to the
	// badge, so it lies on top with its root in view.
	winged: (hero) =>
		helmet(
			hero,
			tassel(hero.second) + socket(hero) + put(36, -18, wing(light(hero.armour)), 0, -0.8, 0.95),
			put(-32, -10, wing(light(hero.armour))) + diamond(hero),
		),
	// Split in the same way as the wings: the far horn is behind the bowl, the near one in front.
	horned: (hero) =>
		helmet(
			hero,
			put(30, -30, horn(WHITE), 0, -0.9, 1) + socket(hero),
			put(-28, -28, horn(WHITE)) + put(10, -27, beast(hero.trim)),
		),
	crescent: (hero) =>
		helmet(
			hero,
			tassel(hero.second),
			metal(
				"M10,-20 C-16,-24 -22,-50 -12,-70 C-10,-48 0,-36 10,-35 C20,-36 28,-48 29,-68 C40,-48 32,-24 10,-20Z",
				hero.trim,
			) + gem(10, -27, 4, hero.second),
		),
	// The fur is painted before the face and the bowl, so it shows around them as a mane.
	lion: (hero) =>
		helmet(hero, form(shaggy(-8, -20, 44, 44, 15, 0.24), WHITE, { depth: 5 }), put(9, -33, beast(hero.trim), 0, 1.6)),
	pot: ({ armour, second }) => ({
		under:
			form("M-40,-14 L-46,24 Q0,34 44,22 L40,-14Z", dark(second, 0.2)) +
			form(lock([0, -48, -2, -66, -16, -68, -26, -54], 11), second),
		over:
			metal("M-39,-16 C-40,-60 40,-60 39,-18Z", armour, {
				depth: 4,
				inside: line("M8,-50 Q14,-36 12,-20", INK, 1, 0.4),
			}) + metal("M-47,-9 Q0,-34 48,-13 Q46,-22 36,-25 Q0,-36 -38,-22Z", armour),
	}),
	// The feathers are in the back layer, so they sweep behind head and body, while the crown in
	// front hides their roots at -44.
	plumes: (hero) => ({
		back:
			pheasant([-2, -44, -8, -126, -78, -126, -92, -36], hero.second) +
			pheasant([8, -44, 6, -116, 44, -124, 56, -80], hero.second),
		over:
			metal(
				"M-38,-16 Q-8,-32 10,-20 Q24,-30 38,-20 L36,-33 L27,-32 L22,-47 L15,-42 L7,-66 L-4,-43 L-14,-50 L-20,-33 L-36,-32Z",
				hero.trim,
			) +
			gem(8, -35, 5.5, RED) +
			gem(-22, -27, 2.6, JADE) +
			gem(29, -28, 2.2, JADE),
	}),
	coronet: (hero) => ({ back: streamers(hero.second, -24), over: coronet(hero) }),
	emperor: ({ second }) => {
		// Four beads 5.5 apart, in the second colour and jade by turns. Hung from -59 they sit at
		// -53, -47.5, -42 and -36.5, and the string of 22 ends inside the last one.
		const beads = (x: number, y: number): string =>
			line(`M${x},${y} v22`, GOLD, 1) +
			times(4, (i) => form(round(x, y + 6 + i * 5.5, 2), i % 2 ? JADE : second, { depth: 0 }));
		// The board is painted last to cover the tops of the strings. Its lower edge slopes from
		// -58 on the left to -65 on the right, which is why the two groups start at different
		// heights.
		return {
			over:
				form("M-39,-13 C-42,-54 41,-55 38,-17 Q0,-31 -39,-13Z", BLACK) +
				cord("M-38,-15 Q0,-32 37,-19", GOLD, 3.4) +
				gem(10, -25, 3.4, second) +
				form("M-20,-38 L-17,-62 H19 L22,-39 Q0,-46 -20,-38Z", BLACK, { trim: GOLD }) +
				cord("M-32,-48 L32,-51", GOLD, 2.4) +
				gem(4, -51, 4, RED) +
				each([-48, -41, -34], (x) => beads(x, -59)) +
				each([32, 39, 46], (x) => beads(x, -65)) +
				form("M-52,-58 L50,-65 L42,-75 L-44,-68Z", BLACK, { trim: GOLD }),
		};
	},
	minister: ({ trim, second }) => ({
		under: form("M-34,-30 L-36,-62 Q-26,-72 -14,-62 L-8,-40Z", BLACK),
		over:
			form("M-16,-36 L-18,-56 L20,-78 Q28,-58 26,-36Z", BLACK, {
				inside: line("M-6,-40 V-62 M5,-40 V-68 M16,-40 V-74", trim, 1.6),
			}) +
			form("M-40,-10 C-44,-52 42,-54 39,-15 Q0,-30 -40,-10Z", BLACK) +
			cord("M-39,-12 Q0,-31 38,-17", trim, 2.6) +
			gem(11, -31, 4.2, second),
	}),
	// The band is painted over the lower end of the cap, and the ribbons leave the head level with
	// it.
	scholar: ({ second, trim }) => ({
		back: streamers(second, -16),
		over:
			form("M-34,-22 C-44,-50 -34,-76 -6,-76 C22,-78 38,-58 34,-25Z", second, {
				depth: 5,
				inside: line(
					"M-20,-28 Q-30,-56 -16,-74 M-4,-30 Q-10,-56 -4,-76 M11,-30 Q12,-56 6,-76 M24,-28 Q30,-54 16,-72",
					light(second, 0.55),
					1.4,
				),
			}) +
			form("M-39,-14 Q0,-30 38,-18 L37,-28 Q0,-40 -39,-25Z", dark(second, 0.25), { trim }) +
			yinYang(10, -30),
	}),
	taoist: ({ second }) => ({
		back: streamers(second, -16),
		over:
			form("M-16,-40 L-22,-74 L0,-84 L22,-75 L18,-41 Q0,-47 -16,-40Z", second, { trim: BLACK }) +
			yinYang(1, -62) +
			form(BAND, second),
	}),
	kerchief: ({ cloth, trim }) => ({
		back: form("M-34,-30 C-56,-10 -50,20 -66,44 Q-40,52 -20,36Z", cloth, { inside: folds("M-40,-6 Q-42,20 -52,42") }),
		under: form(round(-8, -53, 16, 13), cloth),
		over:
			wrap(cloth) +
			cord("M-40,-6 Q4,-29 40,-13", trim, 2.6) +
			gold("M10,-40 Q24,-32 19,-21 H1 Q-4,-32 10,-40Z") +
			gem(10, -28, 4, RED),
	}),
	turban: ({ second }) => ({
		back: streamers(second, -12),
		under: form(round(-6, -52, 12, 10), second),
		over: wrap(second),
	}),
	// The metal plate and its stone start at rank 3; below that it is a plain band.
	band: ({ second, trim, rank }) => ({
		back: streamers(second, -16),
		over:
			form(BAND, second, { depth: 2 }) +
			(rank > 2 ? metal("M-1,-31 L22,-30 L21,-18 L10,-15 L0,-19Z", trim) + gem(10, -24, 2.8, RED) : ""),
	}),
	// The first feather leans by 34 and is blue, the second by 12 and is white. Both are rooted at
	// (-30,-20), where band and stone then cover the quills.
	feathers: (hero) => ({
		back: streamers(hero.second, -16),
		over:
			each([-34, -12], (turn, i) =>
				put(
					-30,
					-20,
					form(lock([0, 0, -2, -20, -4, -36, 2, -56], 13, 0.1), i ? WHITE : "#38b8c8", {
						inside: line("M0,0 Q-4,-30 1,-52", INK, 0.8),
					}),
					turn,
				),
			) +
			form(BAND, hero.second, { depth: 2 }) +
			gem(-30, -19, 5, GOLD),
	}),
	straw: () => ({
		over: form("M-61,-12 Q-26,-36 -2,-66 Q28,-40 61,-22 Q4,-20 -61,-12Z", "#dcb468", {
			depth: 4,
			inside: line(
				"M-2,-66 L-38,-14 M-2,-66 L-14,-16 M-2,-66 L12,-18 M-2,-66 L36,-20 M-32,-34 Q0,-32 32,-39",
				"#7a5020",
				1,
				0.6,
			),
		}),
	}),
	// The lower layer is the dark lining behind the face. The upper one is a single outline that
	// runs around the opening as well, so the face stays free.
	hood: ({ cloth, trim }) => ({
		under: form("M-40,-20 L-50,34 Q0,48 46,30 L40,-20Z", dark(cloth, 0.5)),
		over: form(
			"M-26,38 Q-32,-14 10,-24 Q38,-16 38,30 Q60,-20 20,-50 Q-6,-62 -34,-54 Q-46,-54 -54,-48 Q-44,-40 -46,-24 Q-58,20 -26,38Z",
			cloth,
			{ trim, depth: 5 },
		),
	}),
	wolf: () => {
		const fur = "#9aa2b8";
		// Drawn around its root and used twice: the far ear behind the face, the near one over it
		// but before the pelt, which covers its base.
		const ear = form("M-11,4 L-4,-26 L13,0Z", fur, { inside: flat("M-4,0 L-2,-15 L6,-1Z", "#583848") });
		// The teeth come before the muzzle, so their upper ends at -22 are hidden and just the
		// points hang out.
		return {
			back: form(shaggy(-30, 10, 22, 40, 11), fur),
			under: put(26, -44, ear, 20),
			over:
				put(-22, -42, ear, -18) +
				form("M-42,4 C-54,-62 46,-64 42,-12 Q10,-28 -26,-14 L-28,8 L-35,0Z", fur, { depth: 4 }) +
				each([2, 27], (x) => form(`M${x},-22 l3,11 l4,-11Z`, WHITE, { depth: 0 })) +
				form("M-4,-22 Q2,-38 18,-38 Q36,-36 38,-22 Q18,-15 -4,-22Z", "#e4e6f0") +
				form(round(21, -30, 6, 4), INK) +
				form("M-14,-41 L0,-37 Q-10,-31 -14,-41Z M34,-43 L25,-40 Q32,-36 34,-43Z", "#ffd040", { depth: 0 }),
		};
	},
	flower: ({ second }) => ({ over: flower(-36, -16, 7, WHITE) + flower(-26, -33, 12, second) }),
	blossoms: ({ second }) => ({
		back: streamers(second, -30),
		over: flower(-27, -30, 10, second) + flower(29, -33, 8, second),
	}),
	// The near pendant ends at -8 with its stone at -6, the other at -17 with its stone at -15.
	// The rays are listed from the outside in, so the upright one lies on top, and the stone then
	// covers their common root.
	tiara: ({ trim, second }) => ({
		over:
			each([-43, -38], (x, i) => cord(`M${x},-34 v${26 - i * 9}`, trim, 0.8) + gem(x, -6 - i * 9, 2.4, second)) +
			put(
				6,
				-37,
				each([-66, 66, -34, 34, 0], (turn) =>
					put(0, 0, metal(lock([0, 0, 0, -8, 0, -16, 0, -25], 9, 0.3), trim), turn),
				) + gem(0, -2, 4.6, second),
				6,
			) +
			flower(-33, -33, 10, second),
	}),
} satisfies Record<string, (hero: Hero) => Layers>;

/** The ring of fire behind the heads of the greatest. */
export const halo = (color: string): string =>
	times(8, (i) => put(-2, -6, put(0, -49, flame(color), 0, i > 6 ? 0.42 : 0.72), i * 27 - 122)) +
	cord(round(-2, -6, 53), light(color, 0.5), 3);
