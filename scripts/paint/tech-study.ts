/** The chronicle: a painting on silk for each chapter, the scroll's roller, and the light between two points. */
import { bird, GRAIN, gradient, icon, mist, type Painting, paintAll, random, SOFT } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boat,
	box,
	brazier,
	cart,
	drum,
	fence,
	flag,
	gate,
	glow,
	hall,
	hut,
	many,
	mountain,
	oval,
	pine,
	river,
	road,
	scatter,
	TILES,
	tent,
	tree,
	wall,
} from "./scenery";

/**
 * Drawing coordinates count y from 0 to 720, but the painted picture reaches from -160 to 880, so
 * it comes out 620 wide and 1040 high.
 */
const [WIDTH, HEIGHT] = [620, 720];
/** More sky above and more land below, which only tall phones show. */
const MORE = 160;
/**
 * The sky band runs 10 past this line and the mountains stand 6 below it; the ground, painted
 * later from exactly here, hides both overlaps so that no gap shows.
 */
const HORIZON = 330;
/** Where the chapter's subject stands, and how large. */
const [FOOT, SCALE] = [470, 2.1];
const SILK = "#ecdcb4";
const INK = "#4a2e1c";

/**
 * Each pair is spread into band() as the sky's colours, and the keys are the words a chapter may
 * use for its time of day. chapter() also compares with "night" by name, for the stars, the pale
 * disc and the darker ground.
 */
const SKIES = {
	day: ["#b9cfc4", "#f4e8c4"],
	dusk: ["#c98a6a", "#f6dca0"],
	night: ["#2c3858", "#9a94a0"],
} as const;

/**
 * Takes the scale last, with 1 as the default, where at() wants it before the thing; the chapter
 * table stays short that way.
 */
const put = (x: number, y: number, thing: string, scale = 1): string => at(x, y, scale, thing);
/**
 * Mirrors the position and not the drawing: the same thing appears at -x and at x, turned the same
 * way both times.
 */
const pair = (x: number, y: number, thing: string, scale = 1): string =>
	put(-x, y, thing, scale) + put(x, y, thing, scale);
const figure = (name: string, x: number, y: number, size: number, fill = INK): string => icon(name, x, y, size, fill);
/**
 * Centres the things on 0. With a count of 4 and a pitch of 66 they stand at -99, -33, 33 and 99;
 * with an odd count one of them stands exactly in the middle.
 */
const row = (count: number, pitch: number, one: (x: number) => string): string =>
	many(count, (i) => one((i - (count - 1) / 2) * pitch));
/**
 * The glow lies over the brazier, and the flame comes last so that the glow does not wash it out.
 */
const fire = (): string => brazier() + glow(0, -56, 30, "#ff9a30") + figure("flame", 0, -44, 26, "#e2541c");
const terrace = (half: number): string => wall(half, 22);

/** The time of day, the subject around its foot, and whether it stands by the water. */
// biome-ignore format: a table
const CHAPTERS: [sky: keyof typeof SKIES, subject: () => string, isByWater?: boolean][] = [
	["day", () => put(-70, -6, hut()) + put(78, 0, tree(BLOSSOM), 1.7) + put(-112, 14, tree(BLOSSOM), 1.3) + row(3, 26, (x) => put(x + 6, 22, flag(), 0.7))],
	["day", () => pair(96, -14, tent()) + put(0, -10, drum(), 0.9) + pair(46, -10, flag()) + row(5, 44, (x) => figure("swordman", x, 36, 36))],
	["dusk", () => put(-30, -6, hut(TILES.slate), 1.8) + put(66, 8, fire()) + figure("anvil", 14, 34, 36) + put(-104, 20, fence(22))],
	["day", () => put(-60, -14, hut(), 1.5) + put(20, -12, hut(), 1.1) + put(0, 6, fence(124)) + figure("cavalry", 70, 40, 56) + figure("cavalry", -50, 42, 44, "#7a4a22")],
	["dusk", () => put(0, 0, wall(140, 24)) + put(0, -22, hall(3, TILES.slate), 0.9) + pair(100, -28, flag(), 0.8)],
	["day", () => row(3, 72, (x) => put(x, -12, hut(), 1.25)) + put(-30, 34, cart(oval(0, -32, 28, 14, "#e0b848"))) + figure("wheat", 96, 36, 40, "#a87a20")],
	["day", () => row(3, 62, (x) => figure("archery-target", x + 34, -6, 46, "#a8382a")) + put(30, 0, fence(100)) + figure("bowman", -92, 40, 62)],
	["dusk", () => put(70, -16, gate(70, 1, TILES.slate)) + figure("siege-tower", -30, 14, 84) + figure("catapult", -98, 38, 54)],
	["day", () => put(-80, -22, hut(TILES.slate)) + put(20, 24, boat(), 2) + put(-84, 44, boat()) + put(108, 40, boat(), 0.9), true],
	["night", () => row(3, 96, (x) => put(x, Math.abs(x) * -0.2, wall(22, 50) + put(0, -54, fire(), 0.8), x ? 0.8 : 1.2))],
	["dusk", () => put(-80, -12, hall(1, TILES.slate), 0.9) + put(-26, -10, flag("#d9a23a")) + figure("cavalry", 50, 34, 68) + put(116, -8, pine(), 1.3)],
	["day", () => pair(84, -10, tent()) + put(0, 0, tent("#fff8e8"), 1.6) + figure("cauldron", -50, 40, 28) + figure("herbs-bundle", 56, 40, 30, "#3f7a4a")],
	["dusk", () => put(0, -8, hall(1, TILES.gold), 1.5) + put(-96, 22, fire(), 0.8) + put(70, 36, cart(row(4, 13, (x) => oval(x, -32, 9, 7, "#f0c04a"))))],
	["day", () => pair(86, -8, hall(1, TILES.jade), 0.7) + put(0, 0, hall(2, TILES.jade), 1.2) + pair(122, 30, tree(BLOSSOM), 1.2) + figure("scroll-unfurled", 0, 42, 30)],
	["night", () => put(0, 6, wall(64, 30)) + put(0, -24, terrace(40)) + figure("astrolabe", 0, -50, 66, "#e8c060") + pair(104, 16, pine(), 1.4)],
	["day", () => put(0, -18, hall(1, TILES.slate), 1.6) + figure("treasure-map", 0, 46, 58) + pair(96, 6, flag("#4a86c0"))],
	["night", () => pair(104, -14, tent(), 0.8) + put(0, 0, tent("#e8c890"), 2) + pair(76, 30, fire(), 0.8) + pair(44, -40, flag())],
	["dusk", () => put(0, -4, wall(150, 30)) + put(0, 0, gate(70, 2, TILES.red), 1.1) + row(4, 66, (x) => figure("guards", x, 42, 40))],
	["dusk", () => glow(0, -80, 130, "#fff0b4") + pair(98, -8, hall(1, TILES.gold), 0.7) + put(0, 12, terrace(132)) + put(0, -14, hall(3, TILES.gold)) + pair(60, 40, flag("#d9a23a"))],
];

/**
 * Turns one row of CHAPTERS into a picture. The parts are made first as strings of SVG, and the
 * body then lays them over each other from the sky forward to the borders.
 */
function chapter([sky, subject, isByWater]: (typeof CHAPTERS)[number]): Painting {
	const isNight = sky === "night";
	const stars = many(isNight ? 100 : 0, () => oval(random(0, WIDTH), random(-MORE, HORIZON - 60), 1.3, 1.3, "#fff6d8"));
	// Held in a constant because the glow, the disc and the birds must agree on it. The birds fly
	// on the other side of the picture: a sun at 150 puts them at 470, 498 and 526.
	const sun = random(90, WIDTH - 90);
	// Six mountains 124 apart cover the whole width, from 0 to 620, each moved by up to 40. It is
	// used twice: large and faint for the far range, then smaller and solid for the near one.
	const range = (scale: number, rock: string): string =>
		many(6, (i) => at(i * 124 + random(-40, 40), HORIZON + 6, random(0.6, 1) * scale, mountain(rock)));
	// The spots reach 20 past the lower edge of 880, so that trees rooted just below the picture
	// still show their crowns.
	const wood = scatter(80, WIDTH, HORIZON + 14, HEIGHT + MORE + 20, ([x, y]) => {
		// Keeps the subject and the way in front of it free. Trees grow across the full width only
		// down to y = 364; from there to 620 there are none, and further down they keep 130 away
		// from the middle. So (100, 500) stays empty, (100, 700) gets a tree and (300, 700) does
		// not.
		const isInTheWay = y > HORIZON + 34 && (y < FOOT + 150 || Math.abs(x - WIDTH / 2) < 130);
		// Trees grow with nearness: 0.65 at y = 344, about 1.6 at y = 620 and about 2.6 at the
		// bottom.
		return isInTheWay ? "" : at(x, y, 0.6 + (y - HORIZON) / 280, random() < 0.6 ? pine("#5a7a58") : tree("#8a9a58"));
	});
	// A row that leaves out the third value gets the road, which starts at the subject's foot and
	// ends below the picture. The river crosses in front of the foot instead. Both run past the
	// edges so that their ends are not seen.
	const way = isByWater
		? river(
				[
					[-40, 540],
					[200, 520],
					[420, 560],
					[660, 530],
				],
				110,
			)
		: road(
				[
					[310, FOOT],
					[270, 580],
					[350, 660],
					[300, 760],
					[360, 900],
				],
				40,
			);
	const height = HEIGHT + 2 * MORE;
	const all = `y="${-MORE}" height="${height}"`;
	const border = (y: number): string => `<rect y="${y}" width="${WIDTH}" height="3" fill="#b98a3e"/>`;
	// Later pieces cover earlier ones, so the order matters. The ground must follow the mountains
	// to hide their feet. The silk wash and the grain lie over the whole scene to bind its
	// colours, and the side strips and borders come after them to stay strong.
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(-MORE, WIDTH, HORIZON + MORE + 10, ...SKIES[sky])}${stars}
		${glow(sun, 190, 90, "#fff6d8")}${oval(sun, 190, 26, 26, isNight ? "#fff6d8" : "#d8543a")}
		<g opacity="0.45">${range(2.3, "#7f9490")}</g>${mist(HORIZON - 40, 24, SILK, 0.4)}${range(1.2, "#8a9a86")}
		${band(HORIZON, WIDTH, HEIGHT + MORE - HORIZON, isNight ? "#8a8c80" : "#d8d0a0", isNight ? "#5a6458" : "#b0b078")}${mist(HORIZON, 16, SILK, 0.35)}
		${many(isNight ? 0 : 3, (i) => bird(WIDTH - sun + i * 28, 190 + random(-20, 20), 11))}${way}${wood}${at(WIDTH / 2, FOOT, SCALE, subject())}
		<rect width="${WIDTH}" ${all} fill="${SILK}" opacity="0.24"/><rect width="${WIDTH}" ${all} filter="url(#grain)" opacity="0.4"/>
		${[0, WIDTH - 14].map((x) => `<rect x="${x}" width="14" ${all} fill="#7a2418"/>`).join("")}${border(-MORE)}${border(HEIGHT + MORE - 3)}`;
	// Moves everything down by 160, since the body starts at y = -160 and would otherwise lose its
	// upper strip.
	return { sharpness: 1.5, width: WIDTH, height, quality: 0.72, body: at(0, MORE, 1, body) };
}

/** Its ends do not stretch. */
function roller(): Painting {
	const wood = `<linearGradient id="round"><stop stop-color="#8a6a3a"/><stop offset="0.35" stop-color="#fbf0d0"/><stop offset="1" stop-color="#7a5a2c"/></linearGradient>`;
	// The knobs cover 1 to 15 and 105 to 119, and the rod, painted after them from 12 to 108,
	// overlaps each by 3 so that no gap opens between them.
	const knobs = [1, 105].map((y) => box(7, y, 22, 14, "#3f7a66")).join("");
	return {
		sharpness: 1,
		width: 36,
		height: 120,
		quality: 1,
		body: `${wood}${knobs}${box(0, 12, 36, 96, "url(#round)")}${[12, 102].map((y) => box(0, y, 36, 6, "#d9a23a")).join("")}`,
	};
}

function light(): Painting {
	// The stops mirror each other around 0.5, and both ends have opacity 0, so the beam fades out
	// without a visible edge.
	const beam = gradient("beam", [
		[0, "#ff9a2a", 0],
		[0.36, "#ff9a2a", 0.55],
		[0.42, "#fffbe8"],
		[0.58, "#fffbe8"],
		[0.64, "#ff9a2a", 0.55],
		[1, "#ff9a2a", 0],
	]);
	return { sharpness: 1, width: 60, height: 34, body: `${beam}<rect width="60" height="34" fill="url(#beam)"/>` };
}

/**
 * The number in the name is the row's place in CHAPTERS: the first row becomes xunzhang_001@2x and
 * the nineteenth xunzhang_019@2x. Moving or inserting a row therefore renames the pictures after
 * it.
 */
const named = CHAPTERS.map((one, i) => [`xunzhang_0${String(i + 1).padStart(2, "0")}@2x`, () => chapter(one)]);
await paintAll(Object.fromEntries(named), "res/img/icon");
await paintAll({ keji_zhou: roller });
await paintAll({ yeji03: light }, "res/img", "png");
