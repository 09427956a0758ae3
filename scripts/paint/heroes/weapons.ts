/** What heroes hold. The origin is in the fist, and the point is up. */
import type { Hero } from "./cast";
import { beast } from "./hats";
import {
	type Curve,
	cord,
	dark,
	each,
	flame,
	flat,
	flower,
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
	mirrored,
	put,
	RED,
	round,
	STEEL,
	shaggy,
	times,
	WHITE,
	WOOD,
} from "./ink";

const PAPER = "#f4e4b8";

/**
 * Up is negative, so `top` is a negative number and `foot` a positive one. Rank 3 adds a ring
 * above and one below the fist; rank 4 changes the wood for the darkened cloth colour.
 */
const pole = (hero: Hero, top: number, foot = 66): string =>
	cord(`M0,${foot} V${top}`, hero.rank >= 4 ? dark(hero.cloth, 0.4) : WOOD, 4) +
	metal(`M-3.5,${foot - 6} h7 v5 l-3.5,8 l-3.5,-8Z`, hero.trim) +
	(hero.rank >= 3 ? each([-16, 13], (y) => metal(`M-3.5,${y} h7 v4 h-7Z`, hero.trim)) : "");
/** The blades of the greatest burn in their colour. */
const blade = (path: string, hero: Hero, bevel: string): string =>
	metal(path, hero.aura ? light(hero.aura, 0.35) : STEEL, { depth: 0, inside: flat(bevel, "#38487c", 0.36) });
/**
 * `y` is where the tuft is tied. The gold knot comes last and hides the upper end of the hair, and
 * often the joint of blade and pole as well.
 */
const tuft = (y: number, color: string): string =>
	form(
		`M-3,${y} C-12,${y + 4} -10,${y + 16} -15,${y + 23} l8,-3 l2,6 l5,-6 l6,4 C10,${y + 12} 10,${y + 4} 3,${y}Z`,
		color,
		{ depth: 2 },
	) + gold(round(0, y, 4.6, 3.4));
/**
 * `y` is the base, and the tip lies 42 above it. The bevel darkens the left half, in place of the
 * shadow that `blade` turns off with a depth of 0.
 */
const point = (hero: Hero, y: number): string =>
	put(0, y, blade("M0,-42 Q4,-24 9,-13 L3,0 H-3 L-9,-13 Q-4,-24 0,-42Z", hero, "M0,-44 V0 H-12 V-44Z"));
/**
 * One side only, with two bars that reach from the pole to the blade. The halberd mirrors it, the
 * hook uses it as it is.
 */
const crescent = (hero: Hero): string =>
	cord("M0,-7 H13 M0,7 H13", hero.trim, 2.4) +
	blade("M24,-26 C6,-16 6,16 24,26 C17,12 17,-12 24,-26Z", hero, "M0,-30 H20 C10,-12 10,12 20,30 H0Z");
/**
 * Must be painted after the blade: the guard lies from about -18 to -8 and covers the blade's end
 * at -14.
 */
const hilt = (hero: Hero): string =>
	cord("M0,12 V-10", LEATHER, 4.4) +
	form(lock([0, 16, -2, 26, -8, 30, -7, 42], 6, 0.2), RED, { depth: 1 }) +
	metal(round(0, 14, 4), hero.trim) +
	metal("M-12,-17 Q-6,-13 0,-18 Q6,-13 12,-17 Q11,-8 0,-8 Q-11,-8 -12,-17Z", hero.trim) +
	gem(0, -12.5, 2.4, hero.second);
const sword = (hero: Hero): string =>
	blade("M-5.5,-14 V-86 L0,-99 L5.5,-86 V-14Z", hero, "M0,-100 V0 H-9 V-100Z") + hilt(hero);
/**
 * Centred on its own origin, so callers move and scale it with `put`. The band comes after the
 * edge and the spike because it hides where both begin.
 */
const axeHead = (hero: Hero): string =>
	blade("M2,-10 Q16,-10 24,-28 C42,-14 42,14 24,28 Q16,10 2,10Z", hero, "M0,-30 H20 C34,-12 34,12 20,30 H0Z") +
	metal("M-4,-7 L-18,0 L-4,7Z", STEEL) +
	metal("M-5,-12 h10 v24 h-10Z", hero.trim) +
	gem(0, 0, 3, hero.second);
const fanOf = (count: number, step: number, leaf: (i: number) => string): string =>
	times(count, (i) => {
		// From the sides to the middle, which lies on top.
		const place = (i % 2 ? 1 : -1) * Math.floor((count - i) / 2);
		// With 7 leaves the places are -3, 3, -2, 2, -1, 1 and 0. An odd count is needed for equal
		// sides: 4 would give -2, 1, -1, 0. The leaf is told its painting order `i`, not its
		// place.
		return put(0, -10, leaf(i), place * step);
	});
const gourd = (color: string): string =>
	form("M-3,-30 H3 V-26 C12,-24 11,-14 6,-11 C20,-6 18,14 0,14 C-18,14 -20,-6 -6,-11 C-11,-14 -12,-24 -3,-26Z", color, {
		shines: true,
	}) + cord("M-6,-11 H6 l6,12", RED, 2);

/**
 * Strings are joined from back to front, so the order of the terms decides what covers what.
 * `satisfies` checks the entries yet keeps their names known, which lets GEAR call
 * `WEAPONS.hatchet`.
 */
export const WEAPONS = {
	spear: (hero) => pole(hero, -110) + point(hero, -114) + tuft(-112, hero.rank > 1 ? hero.second : RED),
	serpent: (hero) =>
		pole(hero, -104) +
		blade(
			"M-4,-106 Q-13,-116 -5,-125 Q-12,-135 -4,-144 Q-7,-154 -7,-166 L1,-156 L9,-165 Q10,-152 5,-144 Q13,-134 5,-125 Q13,-116 4,-106Z",
			hero,
			"M0,-170 V-100 H-14 V-170Z",
		) +
		tuft(-104, RED),
	glaive: (hero) =>
		pole(hero, -90) +
		blade(
			"M-3,-92 V-114 L-13,-124 L-3,-127 C-2,-142 -4,-156 -10,-171 C20,-158 30,-122 12,-92Z",
			hero,
			"M-20,-175 H-12 C12,-152 18,-122 5,-90 H-20Z",
		) +
		(hero.rank >= 5 ? line("M3,-98 C12,-108 -2,-116 6,-126 S2,-140 3,-146", "#1c9c68", 2.6) : "") +
		tuft(-84, RED) +
		put(3, -91, beast(hero.trim), 0, 0.8),
	// The gem sits at the height of the crescents and covers the spot where their bars cross the
	// pole.
	halberd: (hero) =>
		pole(hero, -128) +
		put(0, -112, mirrored(crescent(hero))) +
		point(hero, -128) +
		gem(0, -112, 4, RED) +
		tuft(-88, hero.second),
	hook: (hero) => pole(hero, -120) + put(0, -104, crescent(hero)) + point(hero, -120) + tuft(-82, hero.second),
	// The point is drawn at 0 and placed by `put`, since a height given to `point` itself would be
	// scaled by 0.6 too.
	axe: (hero) => pole(hero, -124) + put(0, -124, point(hero, 0), 0, 0.6) + put(0, -104, axeHead(hero), 0, 1.15),
	hatchet: (hero) => pole(hero, -76, 22) + put(0, -76, point(hero, 0), 0, 0.55) + put(0, -58, axeHead(hero)),
	sword,
	sabre: (hero) =>
		blade(
			"M-4,-14 C-2,-44 -2,-70 -10,-94 L0,-90 L2,-102 C20,-76 14,-40 7,-14Z",
			hero,
			"M-14,-104 H-2 C10,-72 7,-40 2,-10 H-14Z",
		) + hilt(hero),
	// The pole stops at -50, just where the head begins: its middle is at -72 and its half height
	// is 22. The spike is painted first, so the head hides its base.
	hammer: (hero) =>
		pole(hero, -50, 22) +
		metal("M-5,-92 L0,-106 L5,-92Z", hero.trim) +
		put(
			0,
			-72,
			metal(round(0, 0, 23, 22), hero.armour, {
				depth: 6,
				inside: line(round(0, 0, 11, 22), INK, 1, 0.5) + cord("M-24,0 Q0,7 24,0", hero.trim, 5),
			}) + put(2, 2, beast(hero.trim), 0, 0.8),
		),
	// Spikes and gems share the heights -46, -60, -74 and -88. The body goes between them in the
	// order, over the inner ends of the spikes and under the gems.
	mace: (hero) =>
		pole(hero, -40, 22) +
		times(4, (i) => put(0, -46 - i * 14, mirrored(metal("M7,-4 L20,-2 L7,5Z", STEEL)))) +
		metal("M-7,-34 L-12,-90 Q0,-104 12,-90 L7,-34Z", hero.armour, { depth: 4, trim: hero.trim }) +
		times(4, (i) => gem(0, -46 - i * 14, 2.4, STEEL)),
	// The beads widen from 3.6 at the top to about 6.1 near the hand. They are 12 high but 10
	// apart, so each lower one overlaps the one above.
	rod: (hero) => times(8, (i) => metal(round(0, -92 + i * 10, 3.6 + i * 0.36, 6), "#8c94a8")) + hilt(hero),
	// One limb is drawn twice; the negative height flips the second downwards and makes it 8
	// percent shorter.
	bow: (hero) =>
		line("M-16,-68 V62", WHITE, 1) +
		each([1, -0.92], (high) =>
			put(
				0,
				0,
				form(lock([0, 0, 26, -34, -18, -48, -17, -78], 10, 0.9), hero.rank >= 3 ? GOLD : WOOD, { depth: 2 }) +
					cord("M1,-30 l9,2", hero.second, 3),
				0,
				1,
				high,
			),
		) +
		cord("M-22,-2 H30", WOOD, 1.6) +
		metal("M28,-7 L42,-2 L28,3Z", STEEL) +
		form("M-30,-8 l10,1 l4,5 l-4,5 l-10,1 l4,-6Z", RED, { depth: 0 }),
	crossbow: (hero) =>
		line("M-28,-44 L0,-22 L28,-44", WHITE, 1) +
		cord("M-28,-44 Q0,-68 28,-44", hero.trim, 3.6) +
		metal("M-4,-66 L0,-80 L4,-66Z", STEEL) +
		form("M-5,14 V-66 H5 V14Z", WOOD) +
		gold(shaggy(0, -30, 9, 9, 8, 0.3)) +
		gem(0, -30, 3, hero.second),
	// The coloured oval is larger than the feather is wide, and the clip of `form` leaves just a
	// coloured tip.
	feathers: (hero) =>
		put(
			4,
			0,
			fanOf(7, 9, () =>
				form(lock([0, 0, 0, -30, 0, -48, 0, -66], 17, 0.1), hero.look === "sly" ? "#40385c" : WHITE, {
					depth: 2,
					inside: flat(round(0, -66, 12, 13), hero.second, 0.8) + line("M0,0 V-52", INK, 0.7, 0.4),
				}),
			),
			10,
		) +
		cord("M0,14 L5,-12", WOOD, 3.6) +
		gold(round(6, -17, 8, 7)) +
		gem(6, -17, 3.6, "#46c8a0"),
	// `i % 4 < 2` gives both leaves of a pair the same tone, because pairs are painted one after
	// the other. From the outside in, the shares of light are 0.7, 0.5, 0.7 and 0.5.
	fan: (hero) =>
		put(
			4,
			6,
			fanOf(7, 15, (i) =>
				form("M0,0 L-7,-44 Q0,-48 7,-44Z", light(hero.second, i % 4 < 2 ? 0.7 : 0.5), {
					depth: 0,
					inside: line("M-8,-43 Q0,-47 8,-43", hero.second, 9) + line("M0,0 V-20", GOLD, 2),
				}),
			),
			22,
			0.92,
		),
	moon: (hero) =>
		cord("M0,14 L4,-20", WOOD, 2.6) +
		form(round(8, -38, 20), "#fff4ee", {
			trim: GOLD,
			inside:
				line("M-6,-24 Q6,-34 20,-46", WOOD, 1.2) + flower(6, -36, 7, hero.second) + flower(16, -46, 4.5, hero.second),
		}) +
		form(lock([0, 14, -2, 24, 4, 30, 1, 42], 6, 0.2), hero.second),
	lute: (hero) =>
		put(
			2,
			0,
			form("M-3,-56 H3 C4,-24 20,-8 20,14 C20,38 -20,38 -20,14 C-20,-8 -4,-24 -3,-56Z", "#e0a458", {
				trim: WOOD,
				inside: line("M-2,-56 V22 M2,-56 V22", WHITE, 0.7) + cord("M-7,22 H7", WOOD, 3),
			}) +
				cord("M-8,-58 H8 M-8,-64 H8", WHITE, 1.6) +
				form("M-4,-54 V-68 Q2,-78 7,-69 L4,-54Z", WOOD) +
				flower(0, -72, 5, hero.second),
			10,
		),
	flute: (hero) =>
		put(
			0,
			0,
			cord("M0,26 V-58", "#58c898", 4.4) +
				times(5, (i) => flat(round(0, -18 - i * 7, 1.1), INK)) +
				form(lock([2, -52, 14, -48, 10, -34, 16, -20], 6, 0.2), hero.second),
			14,
		),
	lotus: (hero) =>
		cord("M0,24 Q-2,-20 10,-48", "#48a060", 2.6) +
		put(
			12,
			-40,
			fanOf(5, 32, () => form(lock([0, 0, 0, -10, 0, -20, 0, -28], 15, 0.3), light(hero.second, 0.45), { depth: 2 })),
			10,
		),
	// The ring's lowest point, -122 + 18, meets the pole's top at -104. The strips come before the
	// ring, which lies over their upper ends. A hero without an aura gets a blue gem.
	staff: (hero) =>
		pole(hero, -104) +
		each([-15, 15], (x) =>
			form(`M${x - 4},-108 h8 v30 l-4,-3 l-4,3Z`, "#ffe070", {
				depth: 1,
				inside: line(`M${x},-102 l2,4 l-4,3 l4,4 l-2,6`, RED, 1),
			}),
		) +
		cord(round(0, -122, 18), hero.trim, 4) +
		metal("M-4,-140 L0,-156 L4,-140Z", hero.trim) +
		gem(0, -122, 10, hero.aura ?? "#68c8ff"),
	cane: () =>
		cord("M0,70 C4,20 -5,-40 1,-84 C4,-108 30,-104 24,-86", WOOD, 4.6) +
		line("M24,-86 v10", RED, 1.4) +
		put(24, -52, gourd("#e8a040"), 0, 0.85),
	// Inside the entry `gourd` still means the function above, as a key makes no variable.
	gourd: (hero) => put(7, -10, gourd(hero.second), 14, 1.15),
	scroll: (hero) =>
		put(
			4,
			-8,
			form("M-4,-38 Q14,-34 32,-40 V6 Q14,12 -4,8Z", PAPER, {
				inside: line("M8,-28 v22 M15,-28 v28 M22,-29 v16", INK, 1.6, 0.55),
			}) + cord("M-4,-43 V16 M32,-44 V10", hero.second, 4.4),
			4,
		),
	tablet: () => form("M-6,8 Q-4,-30 2,-58 Q8,-62 13,-56 Q7,-28 6,8Z", "#f4ecd4", { shines: true }),
	// The type argument is needed: without it the two lists would be inferred as plain number
	// arrays, which `lock` does not accept.
	whisk: () =>
		cord("M0,16 L4,-54", WOOD, 3.4) +
		each<Curve>(
			[
				[4, -54, 22, -82, 44, -50, 36, -6],
				[4, -54, 18, -72, 32, -46, 24, -12],
			],
			(curve) => form(lock(curve, 11, 0.3), WHITE, { depth: 2 }),
		) +
		gold(round(4, -54, 4)),
	// The flames come first, so the blade stays visible in front of them.
	torch: (hero) =>
		put(1, -62, flame("#ff7a24"), -2, 1.35) +
		put(2, -38, flame("#ff7a24"), 18, 1.1) +
		put(0, -18, flame("#ff7a24"), -10, 1.1) +
		sword(hero),
	stick: (hero) =>
		cord("M0,12 V-44", WOOD, 4) +
		form(round(0, -50, 9), RED) +
		form(lock([0, 12, -4, 22, 8, 28, 2, 42], 7), hero.second),
} satisfies Record<string, (hero: Hero) => string>;

/** For the other hand. */
export const GEAR = {
	// An empty string keeps the caller free of a special case for an empty hand.
	none: () => "",
	shield: (hero) =>
		form("M-20,-26 Q0,-36 20,-26 V14 Q14,30 0,36 Q-14,30 -20,14Z", hero.second, { trim: hero.armour, depth: 5 }) +
		put(0, -2, beast(hero.trim), 0, 1.15),
	buckler: (hero) =>
		form(round(0, -2, 23), "#c89850", { depth: 5, inside: line(round(0, -2, 17) + round(0, -2, 12), INK, 1, 0.4) }) +
		gem(0, -2, 6, hero.armour),
	// Six studs run from -18 to 18 in steps of 7.2. The skin is painted last and covers the drum's
	// upper edge.
	drum: () =>
		put(
			22,
			4,
			form("M-22,-12 Q-28,4 -20,20 Q0,28 20,20 Q28,4 22,-12Z", RED, {
				depth: 5,
				inside: times(6, (i) => gem(-18 + i * 7.2, 0, 1.4, GOLD)),
			}) + form(round(0, -12, 22, 8), PAPER),
		),
	// Turned anticlockwise past the horizontal, so the blade points down to the left. At 0.62 its
	// tip is about 61 from the fist instead of 99.
	sword: (hero) => put(0, 0, sword(hero), -138, 0.62),
	hatchet: (hero) => put(0, 0, WEAPONS.hatchet(hero), -150, 0.52),
} satisfies Record<string, (hero: Hero) => string>;
