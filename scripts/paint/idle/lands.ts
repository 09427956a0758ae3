/**
 * The three lands of the patrol. Each is painted twice: as the map that the hero walks, and as the ground of his fights.
 * What stands on a map is also a wall in its wall file, so that picture and paths cannot disagree.
 */
import { fixed, GRAIN, gradient, type Painting, random, rocks } from "../brush";
import { buffalo, crane, drift, duck, field, haystack, sheep, teaStall, well } from "./farm";
import {
	at,
	bamboo,
	banner,
	bareTree,
	boat,
	box,
	brazier,
	bush,
	FILTERS,
	fence,
	flowers,
	house,
	lamp,
	line,
	lotus,
	many,
	oneOf,
	oval,
	pagoda,
	pine,
	pool,
	rampart,
	rock,
	type Shades,
	shape,
	tent,
	tree,
	tuft,
} from "./scenery";

/**
 * The roads, the things and the stream are placed in absolute numbers for this size, so changing
 * it alone would not scale a land. It must also stay divisible by 32, the tile size of the wall
 * files.
 */
export const SIDE = 1024;

/** Something with its foot at a place. `wall`: half the width and the height of what it covers. */
interface Thing {
	x: number;
	/**
	 * Also the depth: things with a smaller `y` are painted first and get covered by those in
	 * front.
	 */
	y: number;
	/**
	 * Enlarges both the drawing and its wall, but not `below`. It is 1 if left out.
	 */
	scale?: number;
	drawing: string;
	/**
	 * Without it the thing exists in the picture alone, and the wall file has nothing at its
	 * place.
	 */
	wall?: readonly [wide: number, high: number];
	/** How much further its wall reaches in front of it. */
	below?: number;
}

interface Land {
	/**
	 * The horizon colour is used for the clouds as well, and the feet of the mountains fade into
	 * it.
	 */
	sky: readonly [top: string, horizon: string];
	/** Far, nearer, nearest. */
	mountains: readonly [string, string, string];
	/** What stands out of the mountains; its foot is the horizon. */
	landmark(): string;
	/**
	 * From dark to light. The ground is lightest at the horizon and darker towards the viewer; the
	 * patches on it take any of the four.
	 */
	ground: Shades;
	/**
	 * In the order in which `ways` lays them: edge, dark, light, stones.
	 */
	road: Shades;
	/**
	 * SVG paths in the map's coordinates. They start or end beyond the picture's edge where a road
	 * leaves the land, so no blunt end shows.
	 */
	roads: readonly string[];
	/** Water, ice or lava. */
	stream: Shades;
	/** Light of the stream on its banks, if it has any. */
	glow?: string;
	/**
	 * Called anew for each spot, so it should draw something small and different each time.
	 */
	litter(): string;
	/** What lies flat on the map, below roads and things. */
	floor?(): string;
	/** One of what closes the land in. */
	wood(): string;
	/** The town or camp that the road comes from. */
	gate(): string;
	/**
	 * A function, because some of the drawings use chance and are made when a map is painted.
	 */
	things(): Thing[];
	/** Colour of the corners. */
	dusk: string;
}

const GREEN: Shades = ["#26502e", "#3c7436", "#5f9a42", "#93c45c"];
const LIME: Shades = ["#3c5f26", "#5c8a30", "#86b03e", "#bcd66a"];
const PEACH: Shades = ["#b0507a", "#e07c9e", "#f8a8c0", "#ffdce6"];
const FIR: Shades = ["#1c3c38", "#255046", "#33685a", "#4a8468"];
const GREY: Shades = ["#5a6068", "#7c828a", "#9ca2a4", "#c4c8c0"];
const BASALT: Shades = ["#1e1418", "#34242a", "#543838", "#7c5248"];
const FROST: Shades = ["#44506c", "#62708c", "#8492ac", "#b4c0d4"];
const SLATE: Shades = ["#1e2c3c", "#364c62", "#54708a", "#8aa4b8"];
const RUST: Shades = ["#3a120e", "#7a2418", "#a83c24", "#e0a048"];
const SAND: Shades = ["#6a5c4a", "#9a8a70", "#b4a488", "#dccfae"];
const CANVAS: Shades = ["#a82a1c", "#a8865c", "#cfae7c", "#efd8a8"];
/**
 * For water, lava and ice the four mean bank, deep, shallow and glints, not a scale from dark to
 * light. Swapping one of them for a common set of shades would colour the banks wrongly.
 */
const WATER: Shades = ["#c8bc86", "#2f7f92", "#52aeb4", "#dcf6ee"];
const LAVA: Shades = ["#1a0e0e", "#d8380e", "#ff8a1e", "#ffe88a"];
const ICE: Shades = ["#ffffff", "#6aa4cc", "#a4d4ec", "#ffffff"];
const SNOW = "#f6faff";

/**
 * Half the width and the full height, as in `Thing.wall`, shared by the trees that are set singly.
 * The scale of a tree adapts it: at 0.9 it counts as 45 by 106.
 */
const TREE = [50, 118] as const;
const ROCK = [42, 50] as const;

export const meadow: Land = {
	sky: ["#7cb8dc", "#fbf0cc"],
	mountains: ["#a4c4d0", "#7ca8ac", "#5a9080"],
	// Measured from the middle of the horizon, so the same drawing serves both widths: -300 is x
	// 212 on the map and 60 on the field.
	landmark: () => lamp(-300, -120, 150) + oval(-300, -120, 26, 26, "#fffbe6") + at(300, -52, 0.42, pagoda(SLATE)),
	ground: ["#4f8238", "#6ca044", "#86b650", "#b0d06c"],
	road: ["#8c8c48", "#c8a86a", "#dfc48a", "#f0dcaa"],
	roads: [
		"M512,226 C512,330 470,380 480,470 S600,600 560,700 S470,820 500,1040",
		"M-20,600 C140,620 260,560 350,540 S470,500 482,480",
		"M545,590 C640,540 720,560 800,520 S940,480 1050,520",
	],
	stream: WATER,
	litter: () =>
		random() < 0.14
			? flowers(oneOf(["#ffffff", "#ffe27a", "#ffb4cc"]))
			: tuft(oneOf(["#4a7e34", "#5c923c", "#a8cc64"])),
	// Comes before the roads, which may therefore cut across a field or a patch of flowers.
	floor: () =>
		at(330, 300, 1, field(92, 5, "#c8a83c", "#f8e478")) +
		at(700, 312, 1, field(84, 5, "#7a5a34", "#a8d860")) +
		at(770, 660, 1, drift(74, "#c8a0f0")) +
		at(410, 600, 1, drift(52, "#ffe27a")) +
		at(400, 836, 1, drift(70, "#ff9ab8")) +
		at(250, 500, 1, drift(56, "#ff8a6a")),
	// The list holds functions, and the chosen one alone is called, so the other trees are never
	// drawn. Green stands in it twice and has two of the five entries.
	wood: () => oneOf([() => tree(GREEN), () => tree(GREEN), () => tree(LIME), () => tree(PEACH), bamboo])(),
	gate: () => rampart(250, SAND, SLATE),
	// The pond shows how `wall` and `below` work together. Half its height is 230 / 2 + 12 = 127,
	// and the extra 96 moves its middle down to 752 + 14 + 96 - 127 = 735, so the wall runs from
	// about 608 to 862.
	things: () => [
		{
			x: 330,
			y: 752,
			drawing: at(
				0,
				-46,
				1,
				pool(92, 46, WATER) +
					at(-44, 4, 1, lotus()) +
					at(26, -12, 0.9, lotus()) +
					at(34, 22, 1.1, lotus()) +
					at(-10, 20, 1, duck()) +
					at(8, 6, 0.7, duck()) +
					at(-62, -8, 1, crane()),
			),
			// Down to the map's border: just in front of it, he would seem to stand in the water.
			wall: [150, 230],
			below: 96,
		},
		{ x: 236, y: 690, scale: 0.7, drawing: rock(GREY), wall: ROCK },
		{
			x: 690,
			y: 440,
			drawing: house(SLATE) + at(-70, 30, 1, fence("#9a6c3c", 4)) + at(26, 30, 1, fence("#9a6c3c", 4)),
			wall: [78, 92],
		},
		{ x: 790, y: 400, drawing: tree(GREEN), wall: TREE },
		{
			x: 320,
			y: 430,
			scale: 1.1,
			drawing: many(40, () => oval(random(-56, 64), random(-12, 20), 2.6, 1.6, "#ffc4d6")) + tree(PEACH),
			wall: TREE,
		},
		{ x: 246, y: 392, scale: 0.9, drawing: tree(PEACH), wall: TREE },
		{ x: 724, y: 752, drawing: tree(PEACH), wall: TREE },
		{ x: 668, y: 770, drawing: bush(LIME), wall: [24, 30] },
		{ x: 572, y: 480, scale: 0.8, drawing: banner("#c8301f") },
		{ x: 606, y: 300, drawing: haystack(), wall: [16, 30] },
		{ x: 770, y: 492, scale: 0.9, drawing: well(SLATE), wall: [20, 44] },
		{ x: 416, y: 380, drawing: teaStall(), wall: [34, 56] },
		{ x: 222, y: 256, drawing: buffalo(), wall: [24, 30] },
		{
			x: 650,
			y: 846,
			drawing:
				at(-48, -26, 1, fence("#9a6c3c", 7)) +
				at(-26, -4, 1, sheep()) +
				at(14, -12, 0.9, sheep()) +
				at(44, 4, 1, sheep()),
			wall: [52, 36],
		},
		{ x: 640, y: 926, drawing: duck() + at(20, 8, 0.6, duck()) + at(36, 4, 0.6, duck()) },
		{ x: 380, y: 912, drawing: crane() },
		{ x: 250, y: 948, drawing: boat() },
		{ x: 760, y: 930, scale: 0.9, drawing: lotus() + at(40, 14, 1, lotus()) },
	],
	dusk: "#12301c",
};

export const volcano: Land = {
	sky: ["#2a1420", "#e8703a"],
	mountains: ["#8a3c34", "#5c2a2c", "#3c2026"],
	// Smoke first, then the cone over it, then the lava on the slopes. The seven puffs grow as
	// they rise and drift to the right: the last is 68 by 34 and lies about 132 beside the crater
	// and 204 above the horizon.
	landmark: () =>
		at(
			250,
			0,
			1,
			lamp(0, -130, 170) +
				many(7, (i) =>
					oval(
						i * 22 + random(-10, 10),
						-150 - i * 9,
						26 + i * 7,
						16 + i * 3,
						"#2a1a20",
						'opacity="0.6" filter="url(#blur)"',
					),
				) +
				shape("M-190,0 Q-70,-50 -34,-132 L-12,-126 L10,-134 L34,-128 Q70,-50 200,0 Z", "#34202a") +
				shape("M-190,0 Q-70,-50 -34,-132 L-12,-126 Q-40,-50 -90,0 Z", "#50303a") +
				line(
					"M-30,-130 L-12,-124 L10,-132 L32,-127 M-6,-124 q-10,30 4,54 t-14,66 M16,-128 q14,34 8,54 t30,60",
					"#ff7a22",
					5,
				) +
				line("M-6,-124 q-10,30 4,54 t-14,66", "#ffe08a", 1.6),
		),
	ground: ["#3a2628", "#553834", "#6c4a3e", "#8c6248"],
	road: ["#3c2826", "#8a6850", "#a07c5c", "#c09a70"],
	roads: [
		"M512,226 C520,320 600,370 590,460 S440,560 450,680 S510,830 500,1040",
		"M-20,480 C120,470 220,540 320,545 S440,590 456,620",
		"M592,450 C620,540 720,600 820,590 S960,560 1050,600",
	],
	stream: LAVA,
	glow: "#ff6a1a",
	litter() {
		// Nine times in ten a pebble with its shadow; the rest are glowing cracks.
		if (random() > 0.1)
			return oval(1, 1, random(3, 7), 2.6, "#2a1a1c") + oval(0, -1, random(2, 5), 2, oneOf(["#8c6450", "#6a4840"]));
		// Kept in a constant because three strokes follow it: glow, dark edge and bright core.
		// Building it anew for each would give three different cracks. Its four pieces all lead to
		// the right, so it is 20 to 60 long and never doubles back.
		const crack = `M0,0 ${many(4, () => `l${fixed(random(5, 15))},${fixed(random(-8, 8))} `)}`;
		return (
			line(crack, "#ff5a14", 7, 'opacity="0.55" filter="url(#blur)"') +
			line(crack, "#241214", 4) +
			line(crack, "#ffa236", 1.6)
		);
	},
	wood: () =>
		oneOf([
			() => at(0, 0, 1.5, rock(BASALT)),
			() => rock(BASALT),
			() => bareTree("#1c1012"),
			() => tree(["#5a1612", "#962818", "#cc4a20", "#f08a34"]),
		])(),
	gate: () =>
		rampart(190, ["#241a1e", "#46363a", "#5e4a48", "#8c6c5c"], RUST) +
		at(-110, 26, 1, brazier()) +
		at(110, 26, 1, brazier()),
	// The wall of the first lava pool shares its middle with the drawing: half its height is 96 /
	// 2 + 12 = 60, and 450 + 14 - 60 = 404 is also where the pool lies, 46 above its foot. When a
	// pool is moved within its drawing, the wall has to follow.
	things: () => [
		{
			x: 340,
			y: 450,
			drawing: lamp(0, -46, 170) + at(0, -46, 1, pool(84, 42, LAVA) + at(20, 10, 0.45, rock(BASALT))),
			wall: [100, 96],
		},
		{ x: 252, y: 396, drawing: rock(BASALT), wall: ROCK },
		{ x: 730, y: 450, drawing: tent(CANVAS), wall: [58, 80] },
		{ x: 806, y: 424, scale: 0.85, drawing: tent(CANVAS), wall: [58, 80] },
		{ x: 672, y: 400, drawing: banner("#e0a020") },
		{ x: 792, y: 490, drawing: brazier(), wall: [40, 50] },
		{ x: 660, y: 770, drawing: lamp(0, -34, 140) + at(0, -34, 1, pool(62, 30, LAVA)), wall: [78, 74] },
		{ x: 742, y: 750, drawing: bareTree("#1c1012"), wall: [30, 90] },
		{ x: 290, y: 740, scale: 1.3, drawing: rock(BASALT), wall: ROCK },
		{ x: 340, y: 756, scale: 0.6, drawing: rock(BASALT), wall: ROCK },
	],
	dusk: "#14060a",
};

export const snowfield: Land = {
	sky: ["#3c4c84", "#f4c8b8"],
	mountains: ["#d4d0e8", "#a8b0d4", "#8090bc"],
	// The wide, faint disc is the halo and lies under the small, bright one.
	landmark: () =>
		oval(270, -130, 60, 60, "#fff6e0", 'opacity="0.4" filter="url(#haze)"') +
		oval(270, -130, 22, 22, "#fffaf0") +
		at(-320, -48, 0.4, pagoda(RUST, SNOW)),
	ground: ["#a8bcdc", "#ccdaee", "#e2ecf8", "#ffffff"],
	road: ["#f4f8ff", "#a4aec8", "#bcc2d6", "#dfe4f0"],
	roads: [
		"M512,226 C500,320 430,380 450,480 S560,580 540,700 S490,830 500,1040",
		"M-20,560 C120,540 240,600 340,570 S430,520 452,490",
		"M520,600 C620,560 700,520 800,545 S950,600 1050,570",
	],
	stream: ICE,
	// One in five is a dry tuft; the others are flat ripples, 18 to 40 long, some lighter and some
	// darker than the snow.
	litter: () =>
		random() < 0.2
			? tuft("#9a8c78")
			: line(`M0,0 q12,-6 ${fixed(random(18, 40))},0`, oneOf(["#ffffff", "#b4c6e2"]), 2.4, 'opacity="0.7"'),
	wood: () => (random() < 0.85 ? pine(FIR, SNOW) : bareTree("#3a2a30", "#e02c44")),
	gate: () => rampart(250, FROST, RUST, SNOW),
	things: () => [
		{ x: 660, y: 470, drawing: lamp(0, -10, 110) + pagoda(RUST, SNOW), wall: [56, 150] },
		{ x: 756, y: 430, drawing: bareTree("#3a2a30", "#e02c44"), wall: [40, 100] },
		{ x: 300, y: 440, drawing: lamp(0, 0, 110) + house(SLATE, SNOW), wall: [76, 92] },
		{ x: 222, y: 400, drawing: pine(FIR, SNOW), wall: TREE },
		{
			x: 700,
			y: 770,
			drawing: at(0, -44, 1, pool(88, 42, ICE) + line("M-40,-6 l22,10 l16,-12 l30,16 M-18,4 l-6,18", "#ffffff", 1.4)),
			wall: [104, 98],
		},
		{ x: 320, y: 750, scale: 1.1, drawing: bareTree("#3a2a30", "#e02c44"), wall: [40, 100] },
		{ x: 366, y: 766, scale: 0.7, drawing: rock(FROST, SNOW), wall: ROCK },
		{ x: 590, y: 500, scale: 0.8, drawing: brazier() },
	],
	dusk: "#28346c",
};

// ---- painting a land

/** Sky and mountains down to the horizon, and the ground below it. */
function distance(land: Land, width: number, height: number, horizon: number): string {
	// `i` counts from the farthest range. Nearer ones are lower and broader, with peaks up to 138,
	// 100 and 62, so the far ones stay visible above them. It also makes the gradient's id, which
	// has to differ between the ranges of a picture.
	const range = (fill: string, i: number): string => {
		// Nine peaks an eighth of the width apart reach from edge to edge. On the map that is
		// every 128, shifted by up to 51, so neighbours keep their order.
		const peaks = Array.from({ length: 9 }, (_, n) => ({
			x: (n + random(-0.4, 0.4)) * (width / 8),
			width: random(34, 60) + i * 14,
			height: random(0.45, 1) * (138 - i * 38),
		}));
		const top = rocks(peaks, horizon - 8);
		// The ridge is sampled every 4, both ends included: 257 points for 1024. The width should
		// be divisible by 4, or the last point misses the edge.
		const points = many(width / 4 + 1, (n) => `${n * 4},${fixed(top(n * 4))} `);
		const shades = gradient(`range${i}`, [
			[0, fill],
			[0.5, fill],
			[1, land.sky[1]],
		]);
		// The shape goes 30 below the horizon, so that no gap opens above the ragged edge of the
		// ground, which is painted over it later.
		return `${shades}<polygon points="${points}${width},${horizon + 30} 0,${horizon + 30}" fill="url(#range${i})"/>`;
	};
	const { ground } = land;
	const patches = many(90, () =>
		oval(
			random(0, width),
			random(horizon + 40, height),
			random(40, 120),
			random(14, 44),
			oneOf(ground),
			`opacity="${random(0.2, 0.45).toFixed(2)}"`,
		),
	);
	// The landmark stands between the second and the third range, which is why the third is not
	// part of the loop and gets its index by hand. The ground begins 30 outside the picture on the
	// left and ends 30 outside on the right, so its ragged sides stay out of sight.
	return `
		${gradient("sky", [
			[0, land.sky[0]],
			[0.85, land.sky[1]],
		])}
		${gradient("ground", [
			[0, ground[3]],
			[0.2, ground[2]],
			[1, ground[1]],
		])}
		${box(0, 0, width, horizon + 10, "url(#sky)")}
		${many(7, () => oval(random(0, width), random(10, horizon - 70), random(60, 130), random(5, 11), land.sky[1], 'opacity="0.6" filter="url(#blur)"'))}
		${land.mountains.slice(0, 2).map(range).join("")}
		${at(width / 2, horizon, 1, land.landmark())}
		${range(land.mountains[2], 2)}
		<g filter="url(#ragged)">${box(-30, horizon, width + 60, height, "url(#ground)")}${patches}</g>`;
}

/**
 * Each colour is laid along all roads before the next one follows. Road by road, the edge of a
 * later road would cut across an earlier one where they meet. For a width of 58 the strokes are
 * 72, 58, about 39 and 9 wide.
 */
function ways(paths: readonly string[], [edge, dark, light, stone]: Shades, wide: number): string {
	const all = (color: string, width: number, more = ""): string =>
		paths.map((d) => line(d, color, width, more)).join("");
	return `<g filter="url(#ragged)">${all(edge, wide + 14, 'opacity="0.55"')}${all(dark, wide)}${all(light, wide * 0.68)}${all(stone, 9, 'stroke-dasharray="3 34 10 52" opacity="0.8"')}</g>`;
}

/**
 * Sorts the given array in place, so callers hand over a fresh one.
 */
const inOrder = (things: Thing[]): string =>
	things
		.sort((one, other) => one.y - other.y)
		.map(({ x, y, scale = 1, drawing }) => at(x, y, scale, drawing))
		.join("");

/**
 * Goes over everything else. The corners darken from 55 percent of the radius outwards, and the
 * grain needs its filter from the picture's own `defs`.
 */
const finish = (land: Land, width: number, height: number): string => `
	<radialGradient id="dusk" cx="0.46" cy="0.42" r="0.75"><stop offset="0.55" stop-color="${land.dusk}" stop-opacity="0"/><stop offset="1" stop-color="${land.dusk}" stop-opacity="0.55"/></radialGradient>
	${box(0, 0, width, height, "url(#dusk)")}${box(0, 0, width, height, "#000", 'filter="url(#grain)" opacity="0.22"')}`;

/** The stream below the land, and the bridge on which the road crosses it. */
function stream({ stream: [bank, deep, shallow, light], glow }: Land): string {
	// Begins and ends outside the map, so the round or blunt ends of the broad strokes don't show.
	const course = "M-40,915 C140,960 300,950 500,925 S860,900 1070,950";
	// Thirteen planks, 9 apart and 8 wide, leave thin gaps through which the darker box below
	// shows.
	const planks = many(13, (i) => box(462, 868 + i * 9, 76, 8, oneOf(["#a87848", "#b88a56", "#98683c"])));
	const rail = (x: number): string =>
		line(`M${x},856 V974`, "#b8341f", 5) +
		many(4, (i) => box(x - 4, 850 + i * 39, 8, 18, "#8c2214") + oval(x, 849 + i * 39, 5, 4, "#f0c060"));
	// From the glow and the bank inwards, each stroke is narrower than the last. The shallow one
	// is moved down by 7, which leaves more deep colour along the far bank. The bridge follows
	// with its shadow, boards and, on top, both rails.
	return `
		${glow ? line(course, glow, 150, 'opacity="0.55" filter="url(#haze)"') : ""}
		<g filter="url(#ragged)">${line(course, bank, 100)}${line(course, deep, 80)}${at(0, 7, 1, line(course, shallow, 52))}</g>
		${many(46, () => line(`M${fixed(random(0, SIDE))},${fixed(random(918, 950))} h${fixed(random(8, 30))}`, light, 2, 'opacity="0.65"'))}
		${box(470, 876, 84, 112, "#101828", 'opacity="0.4" filter="url(#blur)"')}${box(460, 866, 80, 119, "#5a3a22")}${planks}${rail(460)}${rail(540)}`;
}

/** The map, and the corners of its walls, both measured from the upper left. */
export function mapOf(land: Land): { painting: Painting; walls: [x: number, y: number][][] } {
	// Fetched once and used for both the picture and the walls; a second call would be a second
	// source for the same places.
	const things = land.things();
	const wood: Thing[] = [];
	// Shifts and resizes each tree a little, so the rows don't look planted. These trees get no
	// `wall` and so leave no trace in the wall file.
	const plant = (x: number, y: number, scale: number): void =>
		void wood.push({
			x: x + random(-18, 18),
			y: y + random(-14, 14),
			scale: scale * random(0.85, 1.15),
			drawing: land.wood(),
		});
	// Eleven rows from 250 to 870, of which 560, 622 and 684 are left out below. Each remaining
	// row plants three trees on the left and mirrors them on the right, 48 in all.
	for (let y = 250; y < 880; y += 62)
		for (const x of [10, 72, 128]) {
			// The side roads lead out through the wood.
			if (y > 520 && y < 690) continue;
			// Trees further down are nearer and therefore larger: about 0.9 at 250 and 1.13 at
			// 870.
			plant(x, y, 0.8 + y / 2600);
			plant(SIDE - x, y, 0.8 + y / 2600);
		}
	// The back row, small with distance, stays more than 230 from the middle to leave room for the
	// gate.
	for (let x = 0; x < SIDE; x += 30) if (Math.abs(x - SIDE / 2) > 230) plant(x, 190, 0.45);
	// The front row has its feet below the picture's edge, so just the upper parts show. It leaves
	// gaps around 500, where the main road runs out, and around 250.
	for (let x = 0; x < SIDE + 40; x += 70) if (Math.abs(x - 500) > 110 && Math.abs(x - 250) > 70) plant(x, 1075, 1);
	// Lying things first: ground, litter, floor, roads, stream. Then everything upright goes
	// through one sort, so that a gate, a tree and a house cover each other by their place alone.
	const body = `<defs>${FILTERS}${GRAIN}</defs>
		${distance(land, SIDE, SIDE, 160)}
		${many(620, () => at(random(0, SIDE), random(200, SIDE), random(0.7, 1.2), land.litter()))}
		${land.floor?.() ?? ""}${ways(land.roads, land.road, 58)}${stream(land)}
		${inOrder([{ x: SIDE / 2, y: 196, drawing: land.gate() }, ...wood, ...things])}
		${finish(land, SIDE, SIDE)}`;
	// Walls come from the unsorted list of things; those without one yield an empty list and
	// vanish in the flattening.
	const walls = things.flatMap(({ x, y, scale = 1, wall, below = 0 }) => {
		if (!wall) return [];
		// Both are halves, with a margin of 10 and 12 added after scaling. A rock of 42 by 50 at
		// scale 1 gives 52 and 37.
		const [wide, high] = [wall[0] * scale + 10, (wall[1] * scale) / 2 + 12];
		// Eight corners, 45 degrees apart and starting at 22.5, so that the sides lie flat to the
		// left, right, top and bottom. The factor 1.08 is nearly 1 / cos 22.5°, which puts those
		// sides at the full `wide` and `high`. The lower one thus lies at `y + 14 + below`. For
		// the rock at 252,396 the first corner is 304,388.
		const corner = (i: number): [number, number] => {
			const turn = ((i + 0.5) * Math.PI) / 4;
			return [
				Math.round(x + Math.cos(turn) * wide * 1.08),
				Math.round(y + 14 + below - high + Math.sin(turn) * high * 1.08),
			];
		};
		return [Array.from({ length: 8 }, (_, i) => corner(i))];
	});
	return { painting: { sharpness: 1.5, width: SIDE, height: SIDE, body }, walls };
}

/** An open field before the gate; its horizon lies 260 below its top. */
export function fieldOf(land: Land): Painting {
	const [width, height, horizon] = [720, 860, 260];
	// Odd trees go to the left and even ones to the right, at most 190 from the edge, which keeps
	// the middle clear for the gate at 360. Their feet lie 8 to 34 below the horizon and the
	// gate's 14, so some stand behind it and some in front.
	const wood = Array.from({ length: 26 }, (_, i): Thing => {
		const x = i % 2 ? random(-10, 190) : width - random(-10, 190);
		return { x, y: horizon + random(8, 34), scale: random(0.4, 0.62), drawing: land.wood() };
	});
	// The field takes over ground, litter, wood and gate from the land, but none of its roads,
	// things or stream: a single broad road of its own crosses it from side to side, beyond both
	// edges.
	const body = `<defs>${FILTERS}${GRAIN}</defs>
		${distance(land, width, height, horizon)}
		${many(330, () => at(random(0, width), random(horizon + 30, height), random(0.7, 1.3), land.litter()))}
		<g opacity="0.8">${ways(["M-60,480 Q360,450 780,480"], land.road, 190)}</g>
		${inOrder([{ x: width / 2, y: horizon + 14, scale: 0.62, drawing: land.gate() }, ...wood])}
		${finish(land, width, height)}`;
	return { sharpness: 1.25, width, height, body };
}
