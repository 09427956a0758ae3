/** The raid's field, its four camps standing and burnt, and their chests; and the plain of the guild war. */
import { fixed, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	band,
	boulder,
	box,
	brazier,
	distanceTo,
	drum,
	fence,
	flag,
	gate,
	glow,
	hall,
	island,
	many,
	mountain,
	oval,
	pine,
	river,
	road,
	roof,
	type Spot,
	scatter,
	shape,
	TILES,
	tent,
	tree,
	wall,
} from "./scenery";

/** Phones show the middle of it. */
const HEIGHT = 1600;
const GOLD = "#f0c04a";
/** Of Wei, Shu, Wu and the free lords: banner and tent. */
const COLOURS = [
	["#3f6fb0", "#b8d0ec"],
	["#3f9050", "#c4e0b0"],
	["#c8362a", "#f4c0a8"],
	["#8a4fb0", "#dcc4ec"],
] as const;

/**
 * Each tuft is three blades from one foot: the relative moves m3,8 and m-1,10 lead back to it. All
 * 260 share a single path element. A blade rises up to 10, so from should lie at least that far
 * below the top of the ground.
 */
const tufts = (from: number, color: string): string =>
	`<path d="${many(260, () => `M${fixed(random(0, WIDTH))},${fixed(random(from, HEIGHT))} l-3,-8 m3,8 l1,-10 m-1,10 l5,-7`)}" stroke="${color}" stroke-width="1.8" opacity="0.35" fill="none"/>`;

/** Evening over far mountains, down to the horizon. */
const distance = (horizon: number): string =>
	`<defs>${SOFT}</defs>${band(0, WIDTH, horizon + 10, "#2b3050", "#8a5a74", "#f0a868", "#fbe0a0")}${glow(540, horizon - 90, 240, "#fff0b8", 0.8)}
	${many(7, (i) => at(i * 120, horizon, random(1.2, 1.9), mountain("#96707c")))}${mist(horizon - 10, 16, "#fbdcb0", 0.6)}`;

/**
 * The four ways are worked out first because two steps need them: the roads are drawn along them,
 * and grow keeps clear of them.
 */
function field(): Painting {
	const middle: Spot = [360, 835];
	const ways = [-1, 1].flatMap((across) =>
		[-1, 1].map((down): Spot[] => [
			middle,
			[360 + across * 90, 835 + down * 95],
			[360 + across * 215, 835 + down * 190],
		]),
	);
	// It starts left of the picture, at x -20, and ends as far from the middle on the right, so
	// neither end shows. At the middle it passes y 800, under the round place that is painted over
	// it.
	const stream: Spot[] = [
		[-20, 850],
		[90, 820],
		[200, 850],
		[360, 800],
		[520, 850],
		[630, 825],
		[740, 850],
	];
	// An empty string leaves the spot bare. Between y 470 and 1270 plants stand just in a strip 80
	// to each side of the middle, and there too not within 90 of a way. So (360,600) may grow
	// something, being about 166 from the nearest way, while (300,700) is 50 from one and stays
	// bare.
	const grow = (spot: Spot): string => {
		const [x, y] = spot;
		const isInCamp = Math.abs(x - 360) > 80 && y > 470 && y < 1270;
		if (isInCamp || distanceTo(ways, spot) < 90) return "";
		// Nearer means larger: about 1.03 at y 345 and 1.87 at y 1600. The second draw is a fresh
		// one, so it shares out the remaining 85% evenly: 15% boulders, 42.5% pines and 42.5%
		// trees.
		return at(x, y, 0.8 + y / 1500, random() < 0.15 ? boulder() : random() < 0.5 ? pine() : tree("#a8963a"));
	};
	// The sky reaches y 340 and the ground begins at 328, an overlap that leaves no seam at the
	// horizon. Roads cross over the river, and the round place then covers the ends where they
	// meet.
	const body = `${distance(330)}${band(328, WIDTH, HEIGHT - 328, "#b8b068", "#94a058", "#73894a", "#3f5a30")}${tufts(380, "#2f4a24")}
		${river(stream, 26)}${ways.map((way) => road(way, 34)).join("")}${oval(...middle, 116, 62, "#8a6c3a")}${oval(...middle, 111, 58, "#e0c890")}
		${scatter(190, WIDTH, 345, HEIGHT, grow)}`;
	return { sharpness: 1.25, height: HEIGHT, body };
}

const small = (width: number, height: number, body: string): Painting => ({ sharpness: 2, width, height, body });

/**
 * Painted from back to front. The banner's colour also roofs the tower, and the paler cloth is for
 * the tents. The front fence is in two pieces, which leaves a way in between them.
 */
function camp([banner, cloth]: (typeof COLOURS)[number]): Painting {
	const tower = `<path d="M-13,0 L-9,-52 M13,0 L9,-52 M-12,-8 L10,-44 M12,-8 L-10,-44" stroke="#4a2a14" stroke-width="3"/>${box(-14, -68, 28, 17, "#9a6c3a")}${roof(-68, 22, 13, banner)}`;
	return small(
		240,
		180,
		`${island("#c9b478")}${at(120, 112, 1, fence(84))}${at(192, 122, 1.15, tower)}${at(112, 76, 1.2, flag(banner))}${at(112, 138, 1.7, tent(cloth))}
		${at(26, 130, 1.5, flag(banner))}${at(54, 142, 0.85, tent(cloth))}${at(178, 148, 0.5, drum())}${at(62, 160, 1, fence(26))}${at(170, 163, 1, fence(22))}`,
	);
}

/**
 * Keeps the size and layout of camp, so the remains lie where things stood: stumps from x 40 to
 * 201 along the back fence at y 112, and two more at 190 and 202 for the tower's legs. The front
 * flag has fallen.
 */
function ruin([banner]: (typeof COLOURS)[number]): Painting {
	const stump = (x: number, y: number, high: number): string =>
		`<path d="M${fixed(x)},${fixed(y)} l${fixed(random(-9, 9))},${fixed(-high)}" stroke="#241610" stroke-width="5" stroke-linecap="round"/>`;
	// The puffs climb, drift right, widen and thin out: the first is at (112,92) with opacity 0.7,
	// the sixth at (157,27) with 0.25. More than eight would bring the opacity below zero.
	const smoke = many(6, (i) => glow(112 + i * 9, 92 - i * 13, 22 + i * 2, "#3a3438", 0.7 - i * 0.09));
	const embers = many(12, () => oval(random(60, 180), random(122, 148), 2, 1.5, "#ff9a30"));
	return small(
		240,
		180,
		`${island("#5c5044", "#3a2a1c")}${many(15, (i) => stump(40 + i * 11.5, 112, random(5, 20)))}${oval(116, 134, 66, 17, "#241c18")}${smoke}
		${shape("M66,138 L76,108 L92,118 L108,92 L122,116 L140,104 L162,138 z", "#463830")}${stump(110, 130, 56)}${stump(190, 126, 44)}${stump(202, 128, 26)}
		${glow(116, 128, 52, "#ff7a20", 0.6, 0.5)}${embers}<g transform="translate(48 150) rotate(-24)">${flag(banner)}</g>`,
	);
}

/** 100 wide. */
function chest(isOpen: boolean): string {
	const straps = (y: number, high: number): string => [-34, 26].map((x) => box(x, y, 8, high, GOLD)).join("");
	// Both lids meet the box at y -42, and the gold rim painted afterwards hides the joint. The
	// open one rises to about -90, against -76 when closed.
	const lid = isOpen
		? `${shape("M-46,-42 L-50,-84 Q0,-96 50,-84 L46,-42 z", "#7a2418")}${shape("M-39,-46 L-42,-78 Q0,-88 42,-78 L39,-46 z", "#2e140c")}`
		: `${shape("M-50,-42 Q-52,-76 -30,-76 H30 Q52,-76 50,-42 z", "#c0402c")}<path d="M-38,-68 H30" stroke="#fff8e0" opacity="0.35" stroke-width="4" stroke-linecap="round"/>${straps(-76, 34)}`;
	return `${oval(5, 0, 60, 10, "#1a1008", `opacity="0.35"`)}${lid}${box(-48, -42, 96, 42, "#9c2c1e")}${straps(-42, 42)}${box(-51, -46, 102, 7, GOLD)}${oval(0, -36, 11, 12, GOLD, `stroke="#2e1a10" stroke-width="1.6"`)}${oval(0, -35, 3, 5, "#2e1a10")}`;
}

/**
 * The coins are strewn after the two rear chests and before the front one, so they lie on the
 * former and behind the latter.
 */
function hoard(): Painting {
	const coins = many(46, () => oval(random(14, 166), random(124, 142), 8, 4, GOLD, `stroke="#8a5a14"`));
	return small(
		180,
		150,
		`${at(38, 112, 0.6, chest(false))}${at(142, 112, 0.6, chest(false))}${coins}${at(90, 130, 1.1, chest(false))}`,
	);
}

/** Trodden bare along the middle, where the two fronts meet. */
function plain(): Painting {
	const spears = many(26, () => {
		const [x, y] = [random(0, WIDTH), random(420, 1400)];
		return `<path d="M${fixed(x)},${fixed(y)} l${fixed(random(-16, 16))},-34" stroke="#3a2412" stroke-width="2" opacity="0.55"/>`;
	});
	// Two hosts face each other across the glow at y 816: seven small blue tents far off at y 350,
	// and four red ones at 1.9 times the size close by at 1440. The last number of each glow
	// flattens it onto the ground.
	const body = `${distance(300)}${band(298, WIDTH, HEIGHT - 298, "#6c6440", "#44462c", "#5c4c30", "#383c24", "#262c1a")}${tufts(340, "#22301a")}
		${glow(360, 816, 620, "#e8c078", 0.85, 0.3)}${glow(360, 816, 420, "#ff9a40", 0.55, 0.13)}${spears}${mist(816, 22, "#f4dcae", 0.22)}
		${many(7, (i) => `${at(40 + i * 108, 350, 1, tent(COLOURS[0][1]))}${at(88 + i * 108, 350, 1, flag(COLOURS[0][0]))}`)}
		${many(4, (i) => `${at(70 + i * 190, 1440, 1.9, tent(COLOURS[2][1]))}${at(150 + i * 190, 1440, 1.9, flag(COLOURS[2][0]))}`)}`;
	return { sharpness: 1.25, height: HEIGHT, body };
}

/** Seen from behind. */
const soldier = (cloth: string): string =>
	`${oval(3, 0, 13, 4, "#1a1008", `opacity="0.3"`)}<path d="M12,0 V-58" stroke="#3a2412" stroke-width="2"/>${shape("M12,-70 l4,13 h-8 z", "#dfe6f0")}
	${shape("M-10,0 L-8,-23 H8 L10,0 z", cloth)}${box(-9, -12, 18, 3, GOLD)}${shape("M-11,-21 Q-12,-41 0,-41 Q12,-41 11,-21 z", "#8a929c")}${oval(0, -43, 3, 5, "#d8342a")}`;

/** The guild's host stands in ranks before the city gate, to both sides of the way to its standard. */
function muster(): Painting {
	const rank = (row: number): string =>
		many(12, (i) => {
			// Even numbers go left and odd ones right, and each pair shares a file. In row 2, i =
			// 5 is the right side, file 2: x = 360 + (104 + 32 + 2 * 52) = 600, at y 1000.
			const [side, file] = [i % 2 ? 1 : -1, Math.floor(i / 2)];
			const x = 360 + side * (104 + row * 16 + file * (44 + row * 4));
			// The innermost files move out by 16 a row, while the way widens by about 9 to each
			// side over the same 50, so no soldier stands on it. Far rows are drawn first and
			// nearer, larger ones overlap them.
			return at(x, 900 + row * 50, 1.05 + row * 0.12, soldier(COLOURS[side < 0 ? 0 : 2][0]));
		});
	const body = `${distance(610)}${band(608, WIDTH, HEIGHT - 608, "#c0b070", "#94a058", "#5c7440", "#33482a")}${tufts(680, "#2f4a24")}
		${[90, 630].map((x) => at(x, 650, 1.5, wall(130, 34)) + at(x, 596, 0.9, hall(1, TILES.slate, "#ffd27a"))).join("")}
		${at(360, 654, 2.3, gate(62, 2, TILES.slate, "#ffd27a"))}
		<path d="M330,655 H390 L560,${HEIGHT} H160 z" fill="#e0c890" opacity="0.85"/>${many(6, rank)}`;
	return { sharpness: 1.25, height: HEIGHT, body };
}

/** The guild's banner hangs on it, and its fires burn in the braziers. */
const standard = (): Painting =>
	small(
		300,
		320,
		`${oval(150, 284, 140, 32, "#8a6c3a")}${oval(150, 281, 134, 28, "#e0c890")}${box(146, 40, 8, 242, "#6b4422")}${shape("M150,14 l9,28 h-18 z", GOLD)}
		${[84, 216].map((x) => at(x, 280, 0.8, brazier())).join("")}`,
	);

// The order of COLOURS gives the numbers: the first pair becomes juntuan_ying1 and
// juntuan_ying1_fen. Moving a pair would put other colours under the same names.
await paintAll({
	juntuan_zhanchang: field,
	...Object.fromEntries(
		COLOURS.flatMap((colours, i) => [
			[`juntuan_ying${i + 1}`, () => camp(colours)],
			[`juntuan_ying${i + 1}_fen`, () => ruin(colours)],
		]),
	),
	juntuan_xiang: () => small(140, 120, at(68, 104, 1.1, chest(false))),
	// The open lid needs the height: with the foot at 106 and a scale of 1.1, its top comes to
	// about y 7.
	juntuan_xiang_kai: () => small(140, 120, at(68, 106, 1.1, chest(true))),
	juntuan_baozang: hoard,
	juntuan_pingyuan: plain,
	juntuan_dianbing: muster,
	juntuan_qigan: standard,
});
