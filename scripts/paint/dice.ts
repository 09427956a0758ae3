/** The ring of standing stones, the smelter's yard and his table of prizes, and the dice that are thrown on both. */
import { bird, fixed, mist, type Painting, paintAll, random, SOFT } from "./brush";
import {
	at,
	band,
	boulder,
	box,
	brazier,
	drum,
	flag,
	glow,
	hall,
	island,
	many,
	mountain,
	oval,
	pine,
	placesOf,
	shape,
	TILES,
	wall,
} from "./scenery";

/** The scenes are wider than the window, as short phones show them smaller. A board's middle is at (0, 0). */
const [WIDE, HIGH, MIDDLE] = [960, 1600, 1050];
/**
 * The size given to placesOf for a board, and twice what cellsOf takes off y to move the origin to
 * the middle.
 */
const BOARD = 680;

/**
 * What is behind is drawn in the picture's own coordinates, while what is around is shifted to
 * (480, 1050), so its numbers count from the board's middle. A piece moved from one to the other
 * needs its numbers converted.
 */
const scene = (behind: string, around: string): Painting => ({
	sharpness: 1.25,
	width: WIDE,
	height: HIGH,
	quality: 0.8,
	body: `<defs>${SOFT}</defs>${behind}${at(WIDE / 2, MIDDLE, 1, around)}`,
});
/**
 * Takes the cells from the game's own layout, so the painted stones and hollows follow it when it
 * changes. A place at (360, 340) becomes (0, 0).
 */
const cellsOf = (layout: string, prefix: string): [number, number][] =>
	placesOf(`res/ui/${layout}.json`, prefix, BOARD).map(([x, y]) => [x - 360, y - BOARD / 2]);
/**
 * Mist takes no width of its own, so it is stretched sideways: a strip of 720 becomes about 965,
 * just past WIDE. Its y and height stay as given.
 */
const wideMist = (y: number, height: number, color: string, opacity: number): string =>
	`<g transform="scale(1.34 1)">${mist(y, height, color, opacity)}</g>`;
/**
 * Placed by its middle, unlike box, so plates of different sizes nest round one point. The last
 * argument is raw attributes and must hold the fill or stroke.
 */
const plate = (x: number, y: number, width: number, height: number, corner: number, paint: string): string =>
	`<rect x="${x - width / 2}" y="${y - height / 2}" width="${width}" height="${height}" rx="${corner}" ${paint}/>`;
const stars = (to: number): string =>
	many(70, () => oval(random(0, WIDE), random(0, to), 1.4, 1.4, "#fff6dc", `opacity="${fixed(random(0.2, 0.9))}"`));

// ---- the eight formations

/** 70 wide and some 80 high. */
function menhir(rock: string): string {
	// The two shoulders are drawn once and kept, because the outline, the shaded side and the
	// light edge all pass through them; separate draws would pull the three apart. They are
	// negative because up is negative, and stay below the peak at 80.
	const [left, right] = [fixed(-random(66, 76)), fixed(-random(66, 76))];
	return `${oval(4, 0, 42, 9, "#08100f", `opacity="0.4"`)}${shape(`M-35,0 L-33,-52 L-22,${left} L2,-80 L24,${right} L33,-50 L35,0 z`, rock)}
		<path d="M24,${right} L33,-50 L35,0 H20 z" fill="#10181c" opacity="0.28"/><path d="M-29,-50 L-20,${left} L2,-77" fill="none" stroke="#f0f6ec" stroke-width="2" opacity="0.45"/>
		${oval(random(-22, 10), -2, 14, 4, "#55784a")}`;
}

/** The eight trigrams round the sign of yin and yang. */
function bagua(): string {
	// Both kinds are 60 wide: the broken line is 24, a gap of 12, and 24 again.
	const line = (isWhole: boolean, y: number): string => (isWhole ? `M-30,${y} h60` : `M-30,${y} h24 m12,0 h24`);
	// The three bits of i choose the lines, the lowest bit nearest the middle, so the numbers 0 to
	// 7 give all eight signs once. For example 5 is 101 in binary: whole, broken, whole, at 108,
	// 124 and 140 from the middle, turned by 225 degrees.
	const trigram = (i: number): string =>
		`<path transform="rotate(${i * 45})" d="${many(3, (bit) => line(((i >> bit) & 1) === 1, -108 - bit * 16))}" stroke="#e8d08a" stroke-width="9" opacity="0.85"/>`;
	// The half step puts the corners at 22.5 degrees and on, so flat sides, not corners, face the
	// trigrams at multiples of 45. The space after each point separates it from the next.
	const octagon = (r: number): string =>
		`M${many(8, (i) => `${fixed(r * Math.sin(((i + 0.5) * Math.PI) / 4))},${fixed(r * Math.cos(((i + 0.5) * Math.PI) / 4))} `)}z`;
	// The same octagon 12 lower makes the slab's edge. The dark half is one path: down the right
	// side on the large arc, then back up through the middle by two arcs of half the radius that
	// bend opposite ways. The two dots sit at the centres of those small arcs, 39 from the middle,
	// each in the other half's colour.
	return `${at(0, 12, 1, shape(octagon(182), "#26363a"))}${shape(octagon(182), "#55686a")}<path d="${octagon(168)}" fill="#3c4e52" stroke="#c9a256" stroke-width="2"/>
		${many(8, trigram)}${oval(0, 0, 80, 80, "#dfe2d0", `stroke="#c9a256" stroke-width="4"`)}<path d="M0,-78 a78,78 0 0 1 0,156 a39,39 0 0 1 0,-78 a39,39 0 0 0 0,-78" fill="#1e2a30"/>
		${oval(0, -39, 11, 11, "#1e2a30")}${oval(0, 39, 11, 11, "#dfe2d0")}`;
}

function stones(): Painting {
	// The trees and rocks at the sides stay within 20 to 90 and 870 to 940, which leaves the
	// middle clear for the board, 140 to 820. The odd ones go left, the even ones right.
	const behind = `${band(0, WIDE, 700, "#121a30", "#1e3048", "#3c6070", "#a8c4b8")}${stars(520)}${glow(700, 560, 190, "#f4f8dc", 0.6)}${oval(700, 560, 36, 36, "#f8f6dc")}
		${bird(250, 560, 10)}${bird(284, 542, 7)}${many(8, (i) => at(i * 138, 690, random(1.2, 2), mountain("#4c6c74")))}${wideMist(680, 18, "#cfe2d8", 0.55)}
		${band(684, WIDE, HIGH - 684, "#54746a", "#2e4a46", "#223836", "#14201f")}
		${many(16, (i) => at(i * 62 + random(0, 30), random(694, 716), random(0.35, 0.6), i % 3 ? menhir("#6c8484") : pine("#2c4c44")))}
		${many(12, (i) => at(i % 2 ? random(20, 90) : random(870, 940), 780 + i * 56, random(1, 1.7), i % 3 ? pine("#24443c") : boulder("#6c7c78")))}
		${many(9, (i) => at(i * 116 + random(0, 40), random(1470, 1590), random(0.9, 1.4), i % 2 ? boulder("#566662") : menhir("#4c5e5e")))}
		${wideMist(730, 20, "#cfe2d8", 0.3)}${wideMist(1120, 46, "#b8d4cc", 0.11)}${wideMist(1440, 30, "#b8d4cc", 0.2)}`;
	// Sorted from top to bottom so that a nearer stone is drawn later and overlaps the one behind
	// it.
	const places = cellsOf("tiaozhan_bzt_bazhentu3_1", "img_tzbzt3gn1_weizhi").sort((one, other) => one[1] - other[1]);
	// A standing stone is placed by its foot and is about 80 high, so 40 is added to y to bring
	// its middle onto the cell.
	const around = `${plate(0, 26, 624, 588, 20, `fill="none" stroke="#8c9478" stroke-width="46" opacity="0.35"`)}${glow(0, -50, 300, "#bfe8dc", 0.35)}${at(0, -52, 0.92, bagua())}
		${[-222, 222].map((x) => at(x, 84, 1.3, flag("#c8362a"))).join("")}${places.map(([x, y]) => at(x, y + 40, 1, menhir("#8a9894"))).join("")}`;
	return scene(behind, around);
}

// ---- the smelter's

/** Its fire burns at 40 above its foot. */
function kiln(): string {
	// Each course is 22 above the last and shorter by a growing amount, to follow the curve of the
	// dome: half its length is 132 at the foot and 71.2 for the ninth.
	const courses = many(9, (i) => `M${-132 + i * i * 0.95},${-22 - i * 22} H${132 - i * i * 0.95}`);
	// The chimney goes first, so the dome covers its lower end. The opening is drawn as a gold
	// arch and a dark one set 14 inside it, and the glow comes after both so that the fire lights
	// the frame too.
	return `${oval(10, 4, 190, 30, "#120806", `opacity="0.45"`)}${box(-34, -330, 68, 130, "#7c4430")}${box(-44, -342, 88, 18, "#5c3424")}
		${shape("M-136,0 Q-136,-170 -52,-222 H52 Q136,-170 136,0 z", "#a05a38")}<path d="M52,-222 Q136,-170 136,0 H92 Q100,-150 30,-222 z" fill="#1a0c18" opacity="0.25"/>
		<path d="${courses}" stroke="#2e1a10" stroke-width="2" opacity="0.3" stroke-dasharray="34 3"/>${box(-84, -196, 168, 14, "#c9a256")}${box(-152, -16, 304, 24, "#6c5a4a")}
		${shape("M-74,-16 V-84 a74,70 0 0 1 148,0 V-16 z", "#c9a256")}${shape("M-60,-16 V-84 a60,57 0 0 1 120,0 V-16 z", "#5a1c0c")}${glow(0, -56, 76, "#ffd060", 1)}${oval(0, -26, 54, 9, "#ffb040")}`;
}

/** A walled yard at dusk, whose ground begins at this height. */
function yard(ground: number): string {
	// Joints that fan out towards the viewer: the ninth goes straight down at 480, the first from
	// 0 to -1040. The cross joints lie at 12, 48, 108 and so on below the start of the ground, by
	// squares, so they widen as they come nearer; those past HIGH fall outside the picture.
	const joints =
		many(17, (i) => `M${i * 60},${ground} L${(i - 8) * 190 + 480},${HIGH}`) +
		many(9, (i) => `M0,${ground + (i + 1) ** 2 * 12} H${WIDE}`);
	return `${band(0, WIDE, ground, "#1c1830", "#3a2444", "#8a4440", "#e8944c")}${stars(ground - 300)}${many(7, (i) => at(i * 160, ground - 40, random(1.5, 2.3), mountain("#6c4048")))}
		${[190, 770].map((x) => at(x, ground - 30, 1.7, hall(2, TILES.slate, "#ffc060"))).join("")}${at(WIDE / 2, ground, 1.5, wall(330, 40, "#7c6454"))}
		${band(ground, WIDE, HIGH - ground, "#6c4830", "#40281c", "#1e120c")}<path d="${joints}" stroke="#120806" stroke-width="2" opacity="0.3"/>`;
}

/**
 * Two rows of three, the back one first; the front row is 16 lower and 10 to the right, so its
 * lumps cover the gaps.
 */
const coals = (): string =>
	many(6, (i) => at((i % 3) * 26 - 26 + (i > 2 ? 10 : 0), i > 2 ? 8 : -8, 0.8, boulder("#3a3236")));
const lamp = (): string => `${glow(0, -56, 60, "#ffb050", 0.7)}${brazier()}`;

function smithy(): Painting {
	// The channels leave the kiln close together, at a fifth of their final x, and end on an arc:
	// the middle one at 176, the next at about 158, the outer ones at about 110.
	const channels = [-268, -138, 0, 138, 268]
		.map((x) => `M${x / 5},70 Q${x * 0.7},84 ${x},${176 - (x / 33) ** 2}`)
		.join("");
	// The same path is stroked twice, dark at 18 and bright at 7, which leaves 5.5 of dark bank on
	// either side of the metal. The kiln comes last because its base must hide where the channels
	// begin.
	const around = `${glow(0, 110, 420, "#ff9a40", 0.35, 0.5)}<path d="${channels}" fill="none" stroke="#24120a" stroke-width="18" stroke-linecap="round"/><path d="${channels}" fill="none" stroke="#ff9a30" stroke-width="7" stroke-linecap="round"/>
		${[-210, 210].map((x) => at(x, 30, 1, coals())).join("")}${[-300, 300].map((x) => at(x, 0, 1.4, lamp())).join("")}${at(0, 66, 1.1, kiln())}`;
	return scene(yard(MIDDLE - 50), around);
}

function prizeTable(): Painting {
	// The hollows are cut at the layout's own places, so the prizes laid there fall into them.
	const hollows = cellsOf("choujiang_zhong", "img_choujiangz_").map(([x, y]) =>
		plate(x, y, 90, 88, 10, `fill="#24120a"`),
	);
	// The kiln, lamps and coals stand beyond the table and are drawn first. The dark plate reaches
	// down to 352 and the top to 336, so 16 of it shows as the front edge; the legs go before both
	// so that they start under it.
	const around = `${at(0, -366, 0.62, kiln())}${[-250, 250].map((x) => at(x, -356, 1, lamp())).join("")}${[-140, 140].map((x) => at(x, -368, 0.7, coals())).join("")}
		${[-310, 270].map((x) => box(x, 330, 40, 80, "#4a2412")).join("")}${plate(0, 14, 692, 676, 22, `fill="#3a1c0e"`)}${plate(0, 0, 692, 672, 22, `fill="#7c4422" stroke="#d9b268" stroke-width="4"`)}${hollows.join("")}
		${plate(0, 0, 452, 440, 16, `fill="#7a1e16" stroke="#d9b268" stroke-width="4"`)}${plate(0, 0, 428, 416, 10, `fill="none" stroke="#d9b268" stroke-dasharray="14 6" stroke-width="2" opacity="0.6"`)}
		${glow(0, -30, 200, "#ffb060", 0.45)}${oval(0, -32, 112, 112, "none", `stroke="#d9b268" stroke-width="3" opacity="0.6"`)}`;
	// The ground begins 400 above the board's middle, not 50 as in the smithy, so that the kiln's
	// foot at -366 still stands on it.
	return scene(yard(MIDDLE - 400), around);
}

// ---- dice

/** For each number of points, the pips on a grid of three by three. */
const PIPS = [[4], [2, 6], [2, 4, 6], [0, 2, 6, 8], [0, 2, 4, 6, 8], [0, 2, 3, 5, 6, 8]];

/**
 * The nine cells count from the top left, row by row: the remainder by 3 is the column, the
 * quotient the row. Cell 5 is thus at 73 across and 48.5 down. The darker plate behind shows below
 * the face as the die's thickness.
 */
function die(pips: readonly number[], sharpness: number, face = "#f8efd6", rim = "#2e1a10"): Painting {
	// One and four are red, the others dark; the single pip is also nearly twice as wide.
	const color = [1, 4].includes(pips.length) ? "#c02c20" : "#23283a";
	const radius = pips.length === 1 ? 15 : 8;
	const body = `${plate(50, 53, 90, 88, 18, `fill="#b09868" stroke="${rim}" stroke-width="4"`)}${plate(50, 48, 86, 80, 16, `fill="${face}"`)}
		${pips.map((pip) => oval(27 + (pip % 3) * 23, 27 + Math.floor(pip / 3) * 21.5, radius, radius, color)).join("")}`;
	return { sharpness, width: 100, height: 100, body };
}

const arrow = (): Painting => ({
	sharpness: 1,
	width: 56,
	height: 60,
	body: `<path d="M17,4 H39 V26 H52 L28,56 4,26 H17 z" fill="#ffd040" stroke="#5a1c0c" stroke-width="4" stroke-linejoin="round"/>`,
});

/** What the player finds on a stone of the ring. */
const find = (body: string): Painting => ({ sharpness: 2, width: 240, height: 180, body: island("#c9b478") + body });

function trainingGround(): Painting {
	// Each spear's parts share one middle, 1.5 right of the shaft's left edge, and stand 14 apart.
	// The tassel comes last to hide the joint at the top of the shaft.
	const spears = many(
		4,
		(i) =>
			`${box(-22 + i * 14, -62, 3, 62, "#8a5426")}${shape(`M${-20.5 + i * 14},-80 l5,18 h-10 z`, "#dfe6f0")}${oval(-20.5 + i * 14, -60, 4, 3, "#d8342a")}`,
	);
	const rack = `${spears}${[-34, 30].map((x) => box(x, -50, 5, 50, "#9c2c1e")).join("")}${box(-38, -44, 77, 6, "#b23a28")}${box(-38, -12, 77, 6, "#b23a28")}`;
	// From the largest ring to the smallest, 22 down to 5.5, since each one would hide any smaller
	// ring drawn before it.
	const rings = ["#c9a458", "#c8362a", "#ecd9b0", "#c8362a"].map((color, i) =>
		oval(0, -38, 22 - i * 5.5, 22 - i * 5.5, color),
	);
	const target = `${shape("M-14,0 L0,-40 L14,0 h-5 L0,-26 L-9,0 z", "#6b4422")}${rings.join("")}`;
	return find(
		`${at(176, 112, 1.5, flag())}${at(116, 126, 1.35, rack)}${at(50, 146, 1.05, target)}${at(186, 150, 0.85, drum())}`,
	);
}

function bank(): Painting {
	// Built from the bottom coin up, 5 at a time, so each coin covers the one beneath and shows
	// only its rim; six coins end with the top one at -25.
	const stack = (coins: number): string =>
		many(coins, (i) => oval(0, -i * 5, 13, 5, "#f0c04a", `stroke="#8a5a14" stroke-width="1.4"`));
	// Across, foot and number of coins. On either side of the bank the stacks run from back to
	// front, so the nearer ones overlap.
	const stacks = [
		[44, 138, 6],
		[66, 148, 4],
		[196, 136, 7],
		[174, 148, 4],
		[152, 156, 2],
	] as const;
	return find(
		`${at(120, 134, 1.45, hall(2, TILES.gold, "#ffd27a"))}${stacks.map(([x, y, coins]) => at(x, y, 1, stack(coins))).join("")}`,
	);
}

/**
 * Makes the six faces under one scheme of names. The number of points is the length of the pip
 * list, so the name and the picture can't disagree.
 */
const faces = (name: (points: number) => string, paint: (pips: number[]) => Painting): Record<string, () => Painting> =>
	Object.fromEntries(PIPS.map((pips) => [name(pips.length), () => paint(pips)]));

await paintAll({
	bazhentu: stones,
	ronglian: smithy,
	ronglian_zhuo: prizeTable,
	bazhen_xiwuchang: trainingGround,
	bazhen_qianzhuang: bank,
});
// The die goes out in three sets of six: a sharper one with the default colours, a duller one, and
// one with a bright face and a pale rim. These keys contain whole paths, and the folder and format
// are passed along with them.
await paintAll(
	{
		"bigImage/choujiang_kaishibiao": arrow,
		...faces(
			(points) => `armature/newUIAnim/shaizi/${points}`,
			(pips) => die(pips, 2.4),
		),
		...faces(
			(points) => `ui/bazhen/dian${points}`,
			(pips) => die(pips, 1.3, "#cdbf9f"),
		),
		...faces(
			(points) => `ui/bazhen/dian${points}_xuan`,
			(pips) => die(pips, 1.3, "#ffe070", "#fff6dc"),
		),
	},
	"res",
	"png",
);
