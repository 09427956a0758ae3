/** The player's seat: a palace yard in the late afternoon, and the four houses that stand in it. */
import {
	bird,
	fixed,
	GRAIN,
	gradient,
	icon,
	land,
	mist,
	type Painting,
	paintAll,
	random,
	rocks,
	SOFT,
	times,
	WIDTH,
} from "./brush";

/**
 * `more` is put into the tag as it stands, so it must be written as complete attributes.
 */
const box = (x: number, y: number, width: number, height: number, fill: string, more = ""): string =>
	`<rect x="${fixed(x)}" y="${fixed(y)}" width="${fixed(width)}" height="${fixed(height)}" fill="${fill}" ${more}/>`;
const oval = (x: number, y: number, across: number, up: number, fill: string, more = ""): string =>
	`<ellipse cx="${fixed(x)}" cy="${fixed(y)}" rx="${fixed(across)}" ry="${fixed(up)}" fill="${fill}" ${more}/>`;
const line = (path: string, color: string, width: number, opacity = 1): string =>
	`<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" opacity="${opacity}" stroke-linecap="round"/>`;

const GOLD = "#e9b552";
/**
 * The names become gradient ids in DEFS, and `roof` fills with them, so a new kind of tile needs
 * just an entry here. A name must not equal another id of the same picture, such as "stone" or
 * "lit".
 */
const TILES = {
	jade: ["#5aa08a", "#1d4a44"],
	slate: ["#6f7c90", "#252c3c"],
	amber: ["#f0b84c", "#96500f"],
	wine: ["#d2583c", "#6a1a16"],
} as const;
type Tiles = keyof typeof TILES;

/**
 * Goes into every picture of this file, because a `url(#...)` is looked up in the picture that
 * uses it.
 */
const DEFS = `<defs>${SOFT}${GRAIN}
	${Object.entries(TILES)
		.map(([name, [light, dark]]) =>
			gradient(name, [
				[0, light],
				[1, dark],
			]),
		)
		.join("")}
	${gradient("plaster", [
		[0, "#7a4a2c"],
		[0.35, "#e2c08a"],
		[1, "#efd7a6"],
	])}
	${gradient("stone", [
		[0, "#c9b08a"],
		[1, "#75604a"],
	])}
	${gradient("lit", [
		[0, "#ffe9a8"],
		[1, "#f08a30"],
	])}
	<radialGradient id="glow"><stop offset="0" stop-color="#ffc870" stop-opacity="0.85"/><stop offset="1" stop-color="#ff8030" stop-opacity="0"/></radialGradient>
	<radialGradient id="shade"><stop offset="0.5" stop-color="#1a0c06" stop-opacity="0.55"/><stop offset="1" stop-color="#1a0c06" stop-opacity="0"/></radialGradient>
</defs>`;

// ---- what houses are made of; `x` is a piece's middle

function roof(x: number, eaves: number, width: number, height: number, tiles: Tiles, ridge = 0.24): string {
	// Points are given as shares of the roof: `part` of the width from the middle, `up` of the
	// height above the eaves. All curves below therefore scale together.
	const at = (part: number, up: number): string => `${fixed(x + part * width)},${fixed(eaves - up * height)}`;
	// The eaves are level for the middle 60 percent and rise to corners at 0.34 of the height.
	const edge = `M${at(-0.5, 0.34)} Q${at(-0.44, 0)} ${at(-0.3, 0)} L${at(0.3, 0)} Q${at(0.44, 0)} ${at(0.5, 0.34)}`;
	// Fifteen ribs, with `part` from -1 to 1. The sixth power lifts just the outer ones along the
	// curved eaves: by 0.06 of the height at the edge, but by less than 0.001 halfway out.
	const ribs = times(15, (rib) => {
		const part = (rib - 7) / 7;
		return line(
			`M${at(part * ridge, 1)} Q${at(part * (ridge + 0.05), 0.4)} ${at(part * 0.41, 0.04 + part ** 6 * 0.06)}`,
			"#120a08",
			1.3,
			0.3,
		);
	});
	// Follows the same points as the side of the filled shape, so the gold line lies on its edge.
	// Change both together.
	const slope = (side: number): string =>
		`M${at(side * 0.5, 0.34)} Q${at(side * (ridge + 0.07), 0.25)} ${at(side * ridge, 1)}`;
	// The eaves are drawn after the ribs to cover their ends. `ridge` is half the ridge's share of
	// the width: 0.24 leaves a ridge of 48 percent, while 0.03 comes close to a point. The crest
	// turns up to 1.18 of the height.
	return `<path d="${edge} Q${at(ridge + 0.07, 0.25)} ${at(ridge, 1)} L${at(-ridge, 1)} Q${at(-ridge - 0.07, 0.25)} ${at(-0.5, 0.34)}Z" fill="url(#${tiles})"/>
		${ribs}${line(edge, "#2a120c", 5)}${line(edge, GOLD, 2)}${line(slope(-1), GOLD, 2.5)}${line(slope(1), GOLD, 2.5, 0.8)}
		${line(`M${at(-ridge - 0.03, 1.18)} Q${at(-ridge, 1)} ${at(-ridge + 0.04, 1)} L${at(ridge - 0.04, 1)} Q${at(ridge, 1)} ${at(ridge + 0.03, 1.18)}`, GOLD, 4)}`;
}

/** Red pillars with lit lattices between them; the middle bay of a ground floor is its door. */
function storey(x: number, foot: number, width: number, height: number, bays: number, hasDoor = false): string {
	const [left, top, bay] = [x - width / 2, foot - height, width / bays];
	const openings = times(bays, (at) => {
		// Needs an odd number of bays: 5 make bay 2 the door, but 4 give 1.5, which matches none,
		// and the storey stays without one.
		const isDoor = hasDoor && at === (bays - 1) / 2;
		const [from, wide, y] = [left + at * bay + 7, bay - 14, top + height * 0.3];
		// A door goes down to the foot, a window takes 42 percent of the height. For a storey of
		// 78 that is 54.6 against about 32.8.
		const high = isDoor ? foot - y : height * 0.42;
		const lattice = times(
			3,
			(bar) =>
				line(`M${fixed(from + (wide * (bar + 1)) / 4)},${fixed(y)} v${fixed(high)}`, "#5a2412", 1.2) +
				line(`M${fixed(from)},${fixed(y + (high * (bar + 1)) / 4)} h${fixed(wide)}`, "#5a2412", 1.2),
		);
		return box(from, y, wide, high, "url(#lit)", 'stroke="#4a1c10" stroke-width="2"') + (isDoor ? "" : lattice);
	});
	// One more than the bays, so that both ends have a pillar. They stand in the gaps of 14
	// between the openings, with a lighter strip on the left.
	const pillars = times(
		bays + 1,
		(at) =>
			box(left + at * bay - 3.5, top, 7, height, "#a8281c") + box(left + at * bay - 3.5, top, 2.2, height, "#e0603c"),
	);
	return (
		box(left, top, width, height, "url(#plaster)") +
		openings +
		pillars +
		box(left - 4, top, width + 8, height * 0.2, "#3a1610", 'opacity="0.75"')
	);
}

/**
 * `foot` is the ground. The slab's top is 25 above it, so a house standing at 24 overlaps it
 * slightly and shows no gap. The four steps widen from 48 to 72 as they come down.
 */
const plinth = (x: number, foot: number, width: number): string =>
	oval(x + 6, foot - 2, width * 0.62, 17, "url(#shade)") +
	box(x - width / 2, foot - 22, width, 20, "url(#stone)", 'rx="2"') +
	box(x - width / 2 - 3, foot - 25, width + 6, 5, "#e4cfa6", 'rx="2"') +
	times(4, (step) => box(x - 24 - step * 4, foot - 22 + step * 6, 48 + step * 8, 6, step % 2 ? "#b59c76" : "#d9c39a"));

const lantern = (x: number, y: number, size = 8): string =>
	oval(x, y, size * 3, size * 3, "url(#glow)", 'opacity="0.7"') +
	line(`M${x},${y - size * 2} v${size * 4.2}`, GOLD, 1.4) +
	oval(x, y, size, size * 1.15, "#e03a22") +
	oval(x - 1, y, size * 0.45, size * 0.9, "#ffb060");

/**
 * `side` is 1 for a cloth that hangs to the right of its pole and -1 for the left; it turns the
 * sign of the sideways measures.
 */
const banner = (x: number, top: number, foot: number, side: number): string =>
	`${line(`M${x},${foot} V${top - 10}`, "#3a1c10", 3.5)}<path d="M${x},${top} h${side * 26} q${side * 5},35 0,78 l${side * -13},-11 l${side * -13},11Z" fill="url(#wine)" stroke="${GOLD}" stroke-width="1.5"/>${oval(x + side * 13, top + 28, 7, 7, GOLD)}${oval(x, top - 12, 3.5, 5, GOLD)}`;

// ---- the four houses

const [MIDDLE, FOOT] = [125, 312];
/**
 * MIDDLE is half this width, and FOOT leaves 18 below the house for the shadow and the lowest
 * step.
 */
const house = (body: string): Painting => ({ sharpness: 2, width: 250, height: 330, body: DEFS + body });

function library(): Painting {
	// Floors are 62 apart but storeys just 46 high; the roofs fill the rest. They are painted
	// upwards, so the next storey covers the ridge below it. The top roof is higher and nearly
	// pointed.
	const floors = times(4, (floor) => {
		const [foot, width] = [FOOT - 24 - floor * 62, 128 - floor * 20];
		return (
			storey(MIDDLE, foot, width, 46, 3, floor === 0) +
			roof(MIDDLE, foot - 40, width + 76, floor === 3 ? 36 : 26, "jade", floor === 3 ? 0.03 : 0.26)
		);
	});
	// The last roof has its eaves at 62 and its ridge at 26. The spire starts at 28, so it is
	// rooted in the roof; changed floor measures need a new start here.
	const spire = line(`M${MIDDLE},28 V4`, GOLD, 3) + oval(MIDDLE, 19, 5, 5, GOLD);
	return house(plinth(MIDDLE, FOOT, 170) + floors + spire + lantern(38, 262, 7) + lantern(212, 262, 7));
}

function guildHall(): Painting {
	// The lower roof ends at FOOT - 134, which is where the upper storey stands.
	const lower = storey(MIDDLE, FOOT - 24, 176, 78, 5, true) + roof(MIDDLE, FOOT - 94, 240, 40, "amber", 0.3);
	const upper = storey(MIDDLE, FOOT - 134, 128, 48, 3) + roof(MIDDLE, FOOT - 176, 204, 54, "amber");
	const board =
		box(MIDDLE - 22, FOOT - 112, 44, 34, "#1d3a5a", `stroke="${GOLD}" stroke-width="2.5" rx="3"`) +
		icon("crossed-swords", MIDDLE, FOOT - 82, 26, GOLD);
	// The banners come first because their poles run down behind the wide lower roof and the
	// plinth.
	return house(
		banner(32, 62, FOOT - 24, -1) +
			banner(218, 62, FOOT - 24, 1) +
			plinth(MIDDLE, FOOT, 206) +
			lower +
			upper +
			board +
			lantern(54, 238) +
			lantern(196, 238),
	);
}

function furnace(): Painting {
	const chimney =
		box(160, 96, 34, 110, "url(#stone)") +
		times(7, (row) => line(`M160,${108 + row * 13} h34`, "#4a3a2a", 1.2, 0.6)) +
		box(155, 90, 44, 11, "#54402e", 'rx="2"');
	// An open hall: a dark room, a glow in it and a post at either side. Its top edge is left
	// bare, since the roof is painted over it.
	const hall =
		box(42, 196, 166, 94, "#26120a") +
		oval(MIDDLE, 262, 86, 66, "url(#glow)") +
		times(2, (side) => box(38 + side * 165, 196, 9, 94, "#a8281c"));
	// The cauldron follows the flame, so it stands in front of the fire.
	const fire =
		icon("flame", MIDDLE, 246, 44, "#ffd060") +
		icon("cauldron", MIDDLE, 290, 66, "#3a2414", `stroke="${GOLD}" stroke-width="9"`);
	const tools = icon("anvil", 66, 291, 38, "#1a0e08") + icon("wood-pile", 184, 293, 38, "#5a3218");
	// The roof comes last and hides the foot of the chimney as well as the top of the hall.
	return house(chimney + plinth(MIDDLE, FOOT, 196) + hall + fire + tools + roof(MIDDLE, 204, 236, 62, "slate"));
}

function shop(): Painting {
	const upper = storey(MIDDLE, 196, 140, 56, 3) + roof(MIDDLE, 148, 208, 52, "wine");
	const store =
		box(40, 194, 170, 96, "#3a1c0e") +
		oval(MIDDLE, 252, 90, 50, "url(#glow)") +
		times(2, (side) => box(36 + side * 169, 194, 9, 96, "#a8281c"));
	// Wares and colours are matched by position, so both lists must have the same length.
	const wares = ["porcelain-vase", "scroll-unfurled", "swap-bag", "amphora"]
		.map((ware, at) => icon(ware, 68 + at * 38, 266, 32, ["#bfe0e8", "#fff0c8", "#e9b552", "#c87848"][at] as string))
		.join("");
	// The stripes are 21.25 wide at the top and 25.25 below, so the awning spreads from 170 to
	// 202. The arc's radius of 12.6 is a little short of half a stripe; SVG enlarges such a radius
	// until the arc reaches its end.
	const awning = times(
		8,
		(stripe) =>
			`<path d="M${40 + stripe * 21.25},192 h21.25 L${24 + (stripe + 1) * 25.25},220 a12.6,9 0 0 1 -25.25,0Z" fill="${stripe % 2 ? "#f3e2b8" : "#c8362a"}"/>`,
	);
	const counter = box(44, 264, 162, 25, "#7a4420") + box(40, 262, 170, 6, "#b8783a");
	// The counter follows the wares and hides what reaches below its top; the awning covers the
	// seam between shop and upper storey.
	return house(
		plinth(MIDDLE, FOOT, 196) + upper + store + wares + counter + awning + lantern(22, 244) + lantern(228, 244),
	);
}

// ---- the yard

const HEIGHT = 1620;
/** Where the far wall stands on the ground. */
const WALL = 630;

function blossoms(x: number, foot: number, size: number): string {
	const trunk = line(
		`M${x},${foot} q${-size * 0.15},${-size * 0.5} ${size * 0.05},${-size} M${x - size * 0.06},${foot - size * 0.5} q${size * 0.3},${-size * 0.1} ${size * 0.45},${-size * 0.4}`,
		"#3a2018",
		size * 0.09,
	);
	// Blobs are painted from dark to pale, 28 to a colour except for 26 of the last. Later ones
	// are smaller, down to about half, and sit higher, so the light seems to fall on top.
	const crown = times(110, (at) => {
		// A turn of up to 7 is a little more than a full circle. The square root moves the blobs
		// outwards, as an even draw would crowd them in the middle.
		const [turn, far] = [random(0, 7), Math.sqrt(random())];
		const color = ["#b8506a", "#dc7c8c", "#f4aab0", "#ffd6cc"][Math.floor(at / 28)] as string;
		const wide = random(0.05, 0.13) * size * (1 - at / 220);
		return oval(
			x + Math.cos(turn) * far * size * 0.62,
			foot - size * (1.02 + at / 900) + Math.sin(turn) * far * size * 0.36,
			wide,
			wide * 0.8,
			color,
			'opacity="0.9"',
		);
	});
	return trunk + crown;
}

function paving(): string {
	// The joints are 34 apart at the wall and 150 at the lower edge, spreading from x = 360, which
	// gives the depth of the yard.
	const fan = times(25, (at) =>
		line(`M${360 + (at - 12) * 34},${WALL} L${360 + (at - 12) * 150},${HEIGHT}`, "#3a2414", 1.6, 0.22),
	);
	// The power makes the gaps grow towards the viewer: the first rows lie 10 and about 28 below
	// the wall, the last about 970, just inside the picture.
	const rows = times(22, (at) => line(`M0,${fixed(WALL + 10 * (at + 1) ** 1.48)} h${WIDTH}`, "#3a2414", 1.6, 0.22));
	const way = `<polygon points="330,${WALL} 390,${WALL} 520,${HEIGHT} 200,${HEIGHT}" fill="url(#carpet)" stroke="${GOLD}" stroke-width="3" stroke-opacity="0.7"/>`;
	return box(0, WALL, WIDTH, HEIGHT - WALL, "url(#ground)") + fan + rows + way;
}

function yard(): Painting {
	const far = rocks(
		[
			{ x: 70, width: 90, height: 250 },
			{ x: 230, width: 70, height: 150 },
			{ x: 520, width: 80, height: 190 },
			{ x: 670, width: 80, height: 280 },
		],
		WALL - 40,
	);
	const near = rocks(
		[
			{ x: 0, width: 110, height: 130 },
			{ x: 160, width: 70, height: 90 },
			{ x: 600, width: 110, height: 120 },
		],
		WALL - 30,
	);
	const wall =
		box(0, WALL - 62, WIDTH, 64, "url(#wall)") +
		box(0, WALL - 72, WIDTH, 13, "url(#slate)") +
		box(0, WALL - 8, WIDTH, 10, "#7a6248");
	// The arch is 56 wide around x = 360 and fits the end of the carpet, which is 60 wide there.
	// Move the gate, the tower and the way in `paving` together.
	const gate =
		box(282, WALL - 96, 156, 98, "url(#wall)") +
		`<path d="M332,${WALL + 2} v-44 a28,28 0 0 1 56,0 v44Z" fill="url(#lit)" stroke="#4a1c10" stroke-width="4"/>`;
	// The tower stands on the gate's upper edge at WALL - 96, and its second storey on the ridge
	// of the first roof at WALL - 156.
	const tower =
		storey(360, WALL - 96, 132, 40, 5) +
		roof(360, WALL - 130, 200, 26, "slate", 0.28) +
		storey(360, WALL - 156, 100, 30, 3) +
		roof(360, WALL - 182, 168, 42, "slate");
	// Painted from the sky forwards: far rocks, mist, near rocks, ground, wall and trees. The
	// grain lies over everything and must stay last. The gradients defined here are used by
	// `paving` too, which therefore works in this picture alone.
	const body = `${DEFS}<defs>
		${gradient("sky", [
			[0, "#39507e"],
			[0.4, "#b8809a"],
			[0.72, "#f6b878"],
			[1, "#ffe6a8"],
		])}
		${gradient("far", [
			[0, "#80648e"],
			[1, "#eeb48c"],
		])}${gradient("near", [
			[0, "#4e4a6c"],
			[1, "#b8806e"],
		])}
		${gradient("wall", [
			[0, "#5a1a14"],
			[0.4, "#a03424"],
			[1, "#8a2c1e"],
		])}
		${gradient("ground", [
			[0, "#e0b478"],
			[0.25, "#a87c50"],
			[0.6, "#63422a"],
			[1, "#24140c"],
		])}
		${gradient("carpet", [
			[0, "#e87840"],
			[0.25, "#b03424"],
			[0.7, "#5c1612"],
			[1, "#2a0c0a"],
		])}</defs>
		${box(0, 0, WIDTH, WALL, "url(#sky)")}${oval(360, 400, 260, 240, "url(#glow)")}${oval(360, 392, 74, 74, "#fff2c4")}
		${land(far, WALL, "url(#far)")}${mist(520, 22, "#ffe0b8", 0.4)}${land(near, WALL, "url(#near)")}
		${bird(470, 330, 11)}${bird(500, 312, 8)}${bird(448, 304, 7)}
		${paving()}${wall}${gate}${tower}${oval(360, WALL + 30, 220, 60, "url(#glow)", 'opacity="0.6"')}
		${blossoms(258, WALL + 26, 74)}${blossoms(468, WALL + 26, 68)}${blossoms(-6, WALL + 230, 130)}${blossoms(730, WALL + 230, 124)}
		${box(0, 0, WIDTH, HEIGHT, "#000", 'filter="url(#grain)" opacity="0.35"')}`;
	return { sharpness: 1.25, height: HEIGHT, body };
}

/**
 * The middles are 85 apart and the ovals at least 60 to either side, so neighbours overlap
 * sideways and read as one bank of cloud.
 */
const clouds = (): Painting => ({
	sharpness: 0.5,
	height: 200,
	body:
		DEFS +
		times(5, (at) =>
			oval(
				190 + at * 85,
				random(70, 130),
				random(60, 110),
				random(8, 15),
				"#ffe6d0",
				'opacity="0.55" filter="url(#soft)"',
			),
		),
});

// The functions themselves are handed over, not their results, so a picture is composed when
// `paintAll` calls for it. Importing this module starts the painting.
await paintAll({
	zhujiemian_tingyuan: yard,
	zhujiemian_yun: clouds,
	zhujiemian_sanguozhi: library,
	zhujiemian_juntuan: guildHall,
	zhujiemian_huishouzhan: furnace,
	zhujiemian_shangdian: shop,
});
