/** The guild's camp in a peach grove, its five buildings and its banner; and the altar at dusk. */
import { bird, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boulder,
	box,
	brazier,
	cart,
	drum,
	fence,
	flag,
	gate,
	glow,
	hall,
	many,
	mountain,
	oval,
	pine,
	road,
	roof,
	type Spot,
	scatter,
	shape,
	TILES,
	tent,
	tree,
} from "./scenery";

/**
 * The first is for the sides of the steps; the other two take turns on their tops.
 */
const STONE = ["#94805f", "#b5a280", "#d4c29c"];
const GOLD = "#f0c04a";

/** Three round steps, the lowest of this half width. */
const terrace = (half: number): string =>
	many(3, (i) => {
		// For a half width of 100 the steps are 100, 78 and 56 wide to each side, with feet at 0,
		// -13 and -26. The uppermost surface is thus 0.37 of the half width above the foot. What
		// stands on a terrace is placed by that figure, so changing these factors means moving the
		// cauldrons and the mast too.
		const [rx, y] = [half * (1 - i * 0.22), -i * half * 0.13];
		const [ry, high] = [rx * 0.2, half * 0.11];
		// The arc bulges downwards and makes the round front. The straight upper edge is hidden by
		// the oval laid on it next.
		const side = shape(`M${-rx},${y - high} v${high} a${rx},${ry} 0 0 0 ${rx * 2},0 v${-high} z`, STONE[0] ?? "");
		return `${side}${oval(0, y - high, rx, ry, STONE[1 + (i % 2)] ?? "", `stroke="#2e1a10" stroke-width="1.4"`)}`;
	});

/** Its mouth is 62 above its foot. */
const cauldron = (): string =>
	`${[-22, 0, 22].map((x) => shape(`M${x - 5},-26 L${x * 1.2 - 3},0 h6 L${x + 5},-26 z`, "#3f5a4a")).join("")}
	${[-27, 19].map((x) => box(x, -76, 8, 16, "#4f7660")).join("")}
	${shape("M-34,-62 H34 Q36,-22 0,-20 Q-36,-22 -34,-62 z", "#56806a")}<path d="M12,-62 H34 Q36,-22 0,-20 Q16,-34 12,-62 z" fill="#10201a" opacity="0.3"/>
	<path d="M-31,-50 H31" stroke="${GOLD}" stroke-width="5" stroke-dasharray="7 3"/>${oval(0, -36, 6, 6, GOLD)}${oval(0, -62, 36, 6, "#ffb040", `stroke="#2e1a10" stroke-width="1.6"`)}`;

// ---- the camp

/** The middle of the camp, where the banner stands, and the ways from it. */
const SQUARE: Spot = [450, 935];
/**
 * The buildings are pictures of their own and are not drawn in the camp; these are just the ends
 * of the ways. The last lies below the lower edge at 1500, so that road leads out of the picture.
 */
const DOORS: Spot[] = [
	[450, 670],
	[215, 850],
	[685, 850],
	[285, 1085],
	[615, 1085],
	[450, 1520],
];

function camp(): Painting {
	const [width, height] = [900, 1500];
	// Size grows with nearness: about 1.07 at y 556, 2 at y 1040.
	const grove = ([x, y]: Spot): string => at(x, y, 1 + (y - 520) / 520, random() < 0.65 ? tree(BLOSSOM) : pine());
	// The clearing narrows towards the viewer: 390 to each side down to y 960, 320 down to 1290,
	// then 130 around the road out. The larger y must be tested first, since it passes the second
	// test as well. At x 200, 250 from the middle, y 900 is clear but y 1300 is wooded.
	const isOutside = ([x, y]: Spot): boolean => Math.abs(x - SQUARE[0]) > (y > 1290 ? 130 : y > 960 ? 320 : 390);
	const tufts = many(
		150,
		() => `M${random(0, width).toFixed(0)},${random(660, height).toFixed(0)} l-3,-8 m3,8 l1,-10 m-1,10 l5,-7`,
	);
	// The far grove goes behind the fence and the near one comes last, in front of everything. It
	// is scattered 40 beyond the lower edge so that crowns fill the border there. Each way bends a
	// little at its shifted middle; those straight up and down are 58 wide, the others 40. The
	// round square covers their inner ends.
	const body = `<defs>${SOFT}</defs>${band(0, width, 560, "#2b3050", "#5a5a84", "#c8808a", "#f0b078", "#fbe0a0")}${glow(640, 430, 300, "#fff0b8", 0.9)}${oval(640, 420, 44, 44, "#fff6d8")}
		${bird(230, 360, 11)}${bird(264, 340, 8)}${bird(200, 336, 7)}
		${many(7, (i) => at(i * 150, 530, random(1.5, 2.3), mountain("#a07888")))}${mist(515, 18, "#fbdcb0", 0.7)}
		${many(9, (i) => at(i * 115 - 20, 556, random(0.8, 1.3), mountain("#6f7a6c")))}
		${band(545, width, height - 545, "#a8a860", "#7f9a50", "#5f7f40", "#3f5a30")}${scatter(46, width, 556, 610, grove)}
		<path d="${tufts}" stroke="#2f4a24" stroke-width="1.8" opacity="0.4" fill="none"/>
		${at(450, 640, 1.9, fence(250))}${[150, 245, 655, 750].map((x, i) => at(x, 672 + (i % 3 ? 0 : 8), 1.25, tent())).join("")}
		${[200, 700].map((x) => at(x, 650, 1.4, flag())).join("")}
		${DOORS.map((door) => road([SQUARE, [(SQUARE[0] + door[0]) / 2 + 8, (SQUARE[1] + door[1]) / 2 + 10], door], door[0] === SQUARE[0] ? 58 : 40)).join("")}
		${oval(...SQUARE, 128, 52, "#8a6c3a")}${oval(...SQUARE, 124, 49, "#e0c890")}${at(SQUARE[0], SQUARE[1] + 6, 1, terrace(52))}
		${box(SQUARE[0] - 4, SQUARE[1] - 232, 8, 220, "#6b4422")}${shape(`M${SQUARE[0]},${SQUARE[1] - 256} l8,24 h-16 z`, GOLD)}
		${[-66, 66].map((x) => at(SQUARE[0] + x, SQUARE[1], 0.8, brazier())).join("")}
		${at(370, 1250, 1, boulder())}${scatter(130, width, 700, height + 40, (spot) => (isOutside(spot) ? grove(spot) : ""))}`;
	return { sharpness: 1.25, width, height, body };
}

/** It stands in the middle of its picture's lower edge. */
const building = (width: number, height: number, scale: number, body: string): Painting => ({
	sharpness: 2,
	width,
	height,
	body: `${oval(width / 2 + 4, height - 22, width * 0.47, 19, "#1a1008", `opacity="0.25"`)}${at(width / 2, height - 22, scale, body)}`,
});

/**
 * Two equal copies, not mirror images, so a drawing with a left and a right keeps its direction.
 */
const flanked = (x: number, one: string): string => `${at(-x, 0, 1, one)}${at(x, 0, 1, one)}`;

/**
 * The plinth is 9 high, so the hall is raised by 9 to stand on it. These are measures before
 * scaling: the plinth's 112 becomes about 241 of the picture's 300.
 */
const commandCentre = (): Painting =>
	building(
		300,
		240,
		2.15,
		`${at(-62, -2, 1, flag())}${at(40, -2, 1, flag())}${box(-56, -9, 112, 9, "#b5a280")}${at(0, -9, 1, hall(2, TILES.red))}${shape("M-8,-9 H8 L12,2 H-12 z", "#a82c20")}`,
	);

/**
 * The terrace's top lies at -6 - 0.37 * 108, about -46, so the cauldron's foot at -44 rests on it.
 * Its mouth is then 62 * 1.15 higher, near -115, where the flame sits.
 */
const altar = (): Painting =>
	building(
		240,
		220,
		1,
		`${at(-92, -28, 1.8, flag(GOLD))}${at(64, -28, 1.8, flag(GOLD))}${at(0, -6, 1, terrace(108))}${glow(0, -130, 56, "#ffb040", 0.7)}${at(0, -44, 1.15, cauldron())}${icon("flame", 0, -114, 46, "#ffc850")}`,
	);

const warGate = (): Painting =>
	building(
		240,
		220,
		1.65,
		`${at(-58, -36, 0.85, flag("#3f6fb0"))}${at(44, -36, 0.85, flag("#3f6fb0"))}${gate(62, 2, TILES.slate)}${flanked(38, at(0, 4, 0.45, drum()))}`,
	);

function shop(): Painting {
	// The awning spreads from 88 wide at the top to 97.6 below. Each stripe leans by 1.2 more than
	// the one before and is 12.2 wide at the bottom instead of 11, which makes the lower corners
	// of neighbours meet.
	const stripes = many(8, (i) =>
		shape(`M${-44 + i * 11},-46 h11 l${(i - 3) * 1.2},14 q-6,6 -12.2,0 z`, i % 2 ? "#f3e6c8" : "#c8362a"),
	);
	const wares = ["amphora", "swap-bag", "gold-stack", "rolled-cloth"].map((name, i) =>
		icon(name, -27 + i * 18, -13, 16, GOLD),
	);
	// The wares go between the dark opening and the counter, whose board covers what hangs below y
	// -13. The roof is last and hides the upper edge of the awning.
	const stall = `${box(-40, -54, 80, 54, "#ecd9b0")}${box(-36, -34, 72, 22, "#3a2014")}${wares.join("")}${box(-43, -13, 86, 13, "#9a6c3a")}${stripes}${roof(-50, 56, 24, TILES.jade)}`;
	return building(240, 200, 2, `${stall}${at(38, 6, 0.36, cart(oval(0, -34, 26, 14, "#d8b890")))}`);
}

function raidCamp(): Painting {
	const tower = `<path d="M-13,0 L-9,-52 M13,0 L9,-52 M-12,-8 L10,-44 M12,-8 L-10,-44" stroke="#4a2a14" stroke-width="3"/>${box(-14, -62, 28, 11, "#9a6c3a")}<path d="M-11,-62 v-10 M11,-62 v-10" stroke="#4a2a14" stroke-width="2"/>${roof(-70, 22, 13, TILES.straw)}`;
	const spears = many(3, (i) => icon("pikeman", 24 + i * 12, 6, 30, "#3a2016"));
	return building(
		240,
		200,
		1.85,
		`${at(36, -8, 1, tower)}${at(-16, -30, 1, flag())}${at(-16, 0, 1.4, tent("#e8c890"))}${spears}`,
	);
}

/**
 * sanctuary hangs this same body from its poles, so a change here shows there too.
 */
const banner = (): Painting => ({
	sharpness: 2,
	width: 100,
	height: 150,
	body: `${shape("M8,5 H92 V146 L50,122 L8,146 z", "#a82c20")}<path d="M14,12 H86 V135 L50,115 L14,135 z" fill="none" stroke="${GOLD}" stroke-width="2.5"/>${box(1, 1, 98, 7, "#6b4422")}`,
});

// ---- the altar

/** Short phones show only its lowest third. */
function sanctuary(): Painting {
	// The ground gets a mere 130 of the height, which keeps the horizon, the terrace and the
	// cauldron within the lowest third, from about y 547 down.
	const [height, horizon] = [820, 690];
	const stars = many(60, () =>
		oval(random(0, WIDTH), random(0, 470), 1.4, 1.4, "#fff6d8", `opacity="${random(0.3, 0.9).toFixed(2)}"`),
	);
	// At 0.6 the banner is 60 wide, so starting 30 to the left centres it on the pole.
	const pole = (x: number): string =>
		`${box(x - 3, 500, 6, 250, "#4a2a14")}${at(x - 30, 506, 0.6, banner().body)}${icon("yin-yang", x, 562, 36, GOLD)}`;
	// The red carpet covers the front of the steps and runs past the lower edge at 820. The
	// cauldron follows it and hides its upper end.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, horizon + 10, "#141833", "#1f2448", "#3a3564", "#8a5068", "#f0a060")}${stars}
		${glow(150, 330, 120, "#fff0c8", 0.45)}${oval(150, 330, 40, 40, "#fff2d0")}${mist(400, 12, "#a07898", 0.45)}
		${many(7, (i) => at(i * 120, horizon, random(1.2, 2), mountain("#5c4468")))}${mist(horizon - 12, 14, "#f0b088", 0.55)}
		${band(horizon, WIDTH, height - horizon, "#6a5a44", "#33281c")}${many(14, (i) => at(i * 56, horizon + random(4, 18), random(1.3, 2), tree(i % 3 ? "#c8788c" : "#3f5a44")))}
		${pole(50)}${pole(670)}${glow(360, 760, 330, "#ffb060", 0.5, 0.25)}${at(360, 796, 1, terrace(170))}${shape("M340,742 H380 L400,830 H320 z", "#a82c20")}
		${at(360, 740, 1.15, cauldron())}`;
	return { sharpness: 1.5, height, body };
}

await paintAll({
	juntuan_yingdi: camp,
	juntuan_zhihuibu: commandCentre,
	juntuan_kantanchang: altar,
	juntuan_juntuanzhan: warGate,
	juntuan_shangdian: shop,
	juntuan_yanlianying: raidCamp,
	juntuan_qizhi: banner,
	juntuan_jitan: sanctuary,
});
