/** Where treasures are put together and grow, where banners are raised, and where the lead dresses. */
import { bird, fixed, GRAIN, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	band,
	box,
	brazier,
	drum,
	flag,
	glow,
	hall,
	many,
	mountain,
	oval,
	pine,
	shape,
	TILES,
	tent,
	wall,
} from "./scenery";

const MIDDLE = WIDTH / 2;
const INK = `stroke="#2e1a10" stroke-width="2"`;
const GOLD = "#d9b268";
/** A room of the growth screens, and where its pedestal has its face. */
const ROOM = 1100;
/**
 * The altar's shadow reaches 194 below its face, to 1094, so it just fits into a room of 1100. A
 * lower face needs a higher room.
 */
const FACE = 900;

/**
 * The piece is moved to each side, not mirrored. One that should differ from left to right has to
 * compare its x with MIDDLE, as the shelves and the curtains do.
 */
const both = (away: number, piece: (x: number) => string): string => piece(MIDDLE - away) + piece(MIDDLE + away);
/**
 * The grain has to be the last thing painted, as it lies over the whole picture. The body can use
 * what the two shared definitions hold, since they stand before it.
 */
const finish = (height: number, body: string): Painting => ({
	sharpness: 1.5,
	height,
	body: `<defs>${SOFT}${GRAIN}</defs>${body}<rect width="${WIDTH}" height="${height}" filter="url(#grain)" opacity="0.25"/>`,
});

/** A round step whose top is at `y`. */
const step = (y: number, half: number, height: number, top: string, side: string): string =>
	`${shape(`M${MIDDLE - half},${y} v${height} a${half},${fixed(half * 0.17)} 0 0 0 ${half * 2},0 v${-height} z`, side)}${oval(MIDDLE, y, half, half * 0.17, top, INK)}`;
/**
 * It is flattened by the same 0.17 as a step, so that a ring stays parallel to the edge around it.
 * Its half width must be less than that of its step, as with 104 on 128.
 */
const inlay = (y: number, half: number): string =>
	oval(MIDDLE, y, half, half * 0.17, "none", `stroke="${GOLD}" stroke-width="2.5"`);

/** The animation "baowu_huopen" lights these two. */
const braziers = (face: number): string =>
	both(290, (x) => `${glow(x, face + 40, 150, "#ff9a3c", 0.3)}${at(x, face + 150, 2, brazier())}`);

/** Three steps of stone, with a lotus on top. */
function altar(face: number, top: string, side: string): string {
	// Nine petals of 30 stand 26 apart and so overlap by 4. The middle one starts at 26 below the
	// face and the outermost at 14, which follows the curve of a round plate seen from above.
	const petals = many(9, (i) => {
		const x = MIDDLE + (i - 4) * 26;
		return shape(
			`M${x - 15},${fixed(face + 26 - Math.abs(i - 4) * 3)} q0,26 15,32 q15,-6 15,-32 z`,
			i % 2 ? "#c8923c" : "#e2b458",
		);
	});
	// Painted from the ground up, since each step covers the back of the one below it. The top
	// plate comes after the petals and hides their upper ends, so that they seem to hang from
	// under it.
	return `${oval(MIDDLE, face + 150, 270, 44, "#000", `opacity="0.35"`)}${step(face + 112, 225, 26, top, side)}${step(face + 84, 172, 24, top, side)}
		${step(face + 30, 92, 52, side, side)}${petals}${step(face, 128, 14, top, "#a8782c")}${inlay(face, 104)}`;
}

function tiles(from: number, to: number, ...colors: string[]): string {
	// Lines that run away from the viewer are 64 apart at the far edge and wider at the near one:
	// over a floor of 140 they spread to 64 + 140 * 0.36 = 114.4.
	const along = many(
		15,
		(i) => `M${MIDDLE + (i - 7) * 64},${from} L${fixed(MIDDLE + (i - 7) * (64 + (to - from) * 0.36))},${to}`,
	);
	// The gaps grow towards the viewer, with lines at 12, 48, 108 and 192 below the far edge.
	// Nothing here stops them at the near edge, so it has to be the lower edge of the picture, as
	// it is for every caller.
	const across = many(9, (i) => `M0,${from + (i + 1) ** 2 * 12} H${WIDTH}`);
	return `${band(from, WIDTH, to - from, ...colors)}<path d="${along}${across}" stroke="#0c0604" stroke-width="2" opacity="0.3"/>`;
}

const pillar = (x: number, foot: number): string =>
	`${box(x - 22, -4, 44, foot, "#8c2418")}<rect x="${x - 14}" width="8" height="${foot - 6}" fill="#d8583a" opacity="0.5"/>${box(x - 30, foot - 20, 60, 26, "#6b5a48")}`;

/**
 * The string runs from the ceiling to 74 below the middle and is painted first. The body covers
 * its middle part, and the rest below looks like a tassel.
 */
const lantern = (x: number, y: number): string =>
	`${glow(x, y, 130, "#ffb050", 0.4)}<path d="M${x},0 V${y + 74}" stroke="#c8923c" stroke-width="3"/>${oval(x, y, 38, 33, "#c8381e", INK)}${glow(x, y, 34, "#ffe090", 0.9)}${box(x - 15, y - 39, 30, 8, "#c8923c")}${box(x - 15, y + 31, 30, 8, "#c8923c")}`;

/** The edges of a room are dark, so that the eye goes to its middle. */
const dusk = (): string => band(0, WIDTH, 620, "#0c0604d0", "#0c060460", "#0c060400");

// ---- the places

/** On a mountain, at night. Its altar's face is 1000 below the upper edge. */
function nightAltar(): Painting {
	// Everything is drawn in a group moved down by 200, so the face at 800 comes to 1000 in the
	// picture. Inside the group the upper edge is therefore -200, where the sky and the stars
	// begin.
	const [sky, face, height] = [200, 800, 1400];
	const stars = many(110, () =>
		oval(random(0, WIDTH), random(-sky, 700), 1.4, 1.4, "#e8ecff", `opacity="${fixed(random(0.2, 0.9))}"`),
	);
	const range = (foot: number, size: number, rock: string): string =>
		many(6, (i) => at(i * 150 - 20, foot, random(size * 0.7, size), mountain(rock)));
	const rail = many(13, (i) => box(i * 60 - 6, 826, 12, 58, "#5c6078")) + box(-4, 838, WIDTH + 8, 9, "#6c708a");
	return finish(
		sky + height,
		`<g transform="translate(0 ${sky})">${band(-sky, WIDTH, sky + 890, "#05060f", "#080a1c", "#141a3c", "#2a2c5c", "#584070")}${stars}${glow(600, 400, 170, "#fff0c8", 0.35)}${oval(600, 400, 44, 44, "#fff2d0")}
		${range(810, 3, "#303462")}${at(96, 822, 1.1, hall(4, TILES.slate, "#ffd070"))}${mist(800, 26, "#8878a8", 0.5)}${range(890, 2.1, "#20244a")}${mist(870, 18, "#8878a8", 0.4)}
		${both(330, (x) => at(x, 886, 4.2, pine("#16303a")))}${tiles(880, height, "#4a4a68", "#2a2840", "#14101c")}${rail}
		${glow(MIDDLE, 930, 340, "#ffd9a0", 0.25, 0.4)}${altar(face, "#a8a8bc", "#62647e")}${braziers(face)}</g>`,
	);
}

function treasury(): Painting {
	const wares = [
		"porcelain-vase",
		"scroll-unfurled",
		"jeweled-chalice",
		"amphora",
		"gold-bar",
		"cut-diamond",
		"locked-chest",
		"teapot",
	];
	const shelves = (x: number): string =>
		box(x - 70, 330, 140, 620, "#1c0e08") +
		many(5, (i) => {
			// Steps of 3 through eight wares never repeat one on the same side: the left takes 0,
			// 3, 6, 1, 4 and the right, one further on, 1, 4, 7, 2, 5. The fallback only satisfies
			// the type checker, as the remainder is always a valid index.
			const [y, ware] = [450 + i * 120, wares[(i * 3 + (x > MIDDLE ? 1 : 0)) % wares.length] ?? ""];
			return `${glow(x, y - 40, 70, "#ffb050", 0.2)}${icon(ware, x, y + 2, 78, i % 2 ? "#4f8a72" : "#a8782c")}${box(x - 76, y, 152, 11, "#6b3a1c")}`;
		});
	// The bars form a square somewhat larger than the round window, from 180 to 540 across against
	// its 190 to 530. The clip path cuts them to the circle, and the wooden ring is painted later
	// over their ends.
	const lattice = many(13, (i) => `M${180 + i * 30},570 V950 M170,${580 + i * 30} H550`);
	// The dusk lies over shelves, window and pillars but comes before lanterns, altar and
	// braziers, so that these keep their full light.
	return finish(
		ROOM,
		`${band(0, WIDTH, 960, "#1c0c08", "#3a160e", "#4a2012")}${box(-4, 250, WIDTH + 8, 36, "#2c160c")}${both(290, shelves)}
		<clipPath id="moon">${oval(MIDDLE, 760, 170, 170, "#000")}</clipPath>${oval(MIDDLE, 760, 170, 170, "#10282a")}${glow(MIDDLE, 760, 170, "#3f8a7a", 0.6)}
		<path d="${lattice}" clip-path="url(#moon)" stroke="#081614" stroke-width="3" opacity="0.6"/>${oval(MIDDLE, 760, 174, 174, "none", `stroke="#8a5a2a" stroke-width="12"`)}${oval(MIDDLE, 760, 168, 168, "none", `stroke="${GOLD}" stroke-width="2.5"`)}
		${tiles(960, ROOM, "#4a3020", "#21140d")}${both(204, (x) => pillar(x, 972))}${dusk()}${both(110, (x) => lantern(x, 400))}${altar(FACE, "#6aa88c", "#2f6650")}${braziers(FACE)}`,
	);
}

/** The top of a city wall, after sunset. */
function rampart(): Painting {
	// The second standard is the same text, flipped: x becomes WIDTH - x, so 30 from the left
	// turns into 30 from the right. Unlike a piece given to both, its cloth is mirrored too.
	const standard = at(30, 960, 4.2, flag("#8c241a"));
	return finish(
		ROOM,
		`${band(0, WIDTH, 900, "#0c1028", "#161c3c", "#242448", "#3c2c50", "#94483c")}${glow(MIDDLE, 900, 420, "#f0a058", 0.5, 0.3)}${mist(420, 14, "#5c4870", 0.4)}${mist(600, 12, "#8a5060", 0.3)}
		${bird(150, 520, 12)}${bird(188, 498, 9)}${bird(570, 470, 10)}${many(6, (i) => at(i * 150 - 10, 890, random(1.3, 2.2), mountain("#3c2c44")))}
		${band(880, WIDTH, 80, "#8a5840", "#54341f")}${[40, 110, 190, 530, 610, 690].map((x) => at(x, 906, 0.7, tent("#c8a078"))).join("")}
		${standard}<g transform="translate(${WIDTH} 0) scale(-1 1)">${standard}</g>${at(MIDDLE, 1000, 3.4, wall(110, 19, "#857058"))}${tiles(998, ROOM, "#6b5844", "#2c2016")}
		${both(196, (x) => at(x, 1020, 1.5, drum()))}${altar(FACE, "#c4b08c", "#7c6a4e")}${braziers(FACE)}`,
	);
}

function dressingHall(): Painting {
	const leaf = (i: number): string => {
		// Six leaves of 88 stand edge to edge from 96 to 624. Every other one starts 10 lower,
		// which makes the screen look folded, while all of them end at 880.
		const [x, top] = [96 + i * 88, 520 + (i % 2) * 10];
		return `${box(x, top, 88, 880 - top, "#3a1a0e")}${box(x + 7, top + 10, 74, 800 - top, i % 2 ? "#8a6a3c" : "#9c7a46")}${at(x + 44, 806, 0.6, mountain("#5a6448"))}${bird(x + random(24, 60), top + random(50, 150), 8)}${box(x + 7, 822, 74, 46, "#6e2417")}`;
	};
	const curtain = (x: number): string => {
		// It is called with the two outer edges of the picture, and this sign turns every width
		// inwards. The curtain is 190 wide at its rail, 46 where it is gathered and 70 at its
		// foot.
		const way = x < MIDDLE ? 1 : -1;
		return shape(
			`M${x},200 h${way * 190} Q${x + way * 150},520 ${x + way * 46},680 L${x + way * 70},900 H${x} z`,
			"#7a1c18",
		);
	};
	return finish(
		ROOM,
		`${band(0, WIDTH, 880, "#1c0c08", "#2c140c", "#42200f")}${tiles(870, ROOM, "#4a3020", "#21140d")}${many(6, leaf)}${both(MIDDLE, curtain)}${box(-4, 180, WIDTH + 8, 40, "#2c160c")}
		${dusk()}${both(170, (x) => lantern(x, 420))}${oval(MIDDLE, FACE + 84, 290, 50, "#000", `opacity="0.35"`)}${step(FACE + 40, 250, 28, "#5a2c18", "#341a0e")}
		${step(FACE - 6, 190, 30, "#a82c20", "#6e1a14")}${inlay(FACE - 6, 166)}${inlay(FACE + 40, 236)}${braziers(FACE)}`,
	);
}

await paintAll({
	duobao_jitan: nightAltar,
	baowu_baoku: treasury,
	junqi_chengtou: rampart,
	shizhuang_dian: dressingHall,
});
