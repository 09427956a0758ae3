/** The heads of carnival, welfare, sales and pass: a street with a stage, a garden, a market, a caravan, a heap of stones. */
import { bird, fixed, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { firework, GOLD, garland, LIT, lantern, range } from "./festive";
import {
	at,
	BLOSSOM,
	band,
	box,
	brazier,
	cart,
	flag,
	glow,
	hall,
	many,
	oval,
	pine,
	roof,
	shape,
	TILES,
	tent,
	tree,
} from "./scenery";

const RED = "#c8362a";

/** The heroes stand on its stage, and the days hang over the carpet that leads there. */
function street(): Painting {
	// The houses further back come first, so the two large ones in front overlap them.
	const houses = [
		[150, 286, 1.3],
		[570, 286, 1.3],
		[40, 322, 2],
		[680, 322, 2],
	] as const;
	// The same path is stroked twice, gold at 34 and then red at 28, which leaves a golden hem of
	// 3 on each side.
	const carpet = "M-20,410 H630 C740,410 720,330 560,326";
	const pillars = [166, 542].map((x) => box(x, 150, 12, 170, "#b23a28")).join("");
	// Even numbers stand on the left from 6 to 106, odd ones on the right from 610 to 710, so
	// nobody stands before the stage.
	const crowd = many(12, (i) => icon("person", (i % 2 ? 600 : 6) + i * 10, 340 + (i % 3) * 3, 44, "#2e1220"));
	const body = `${band(0, WIDTH, 300, "#160c2c", "#4a1c44", "#b8402c", "#f8a850")}
		${firework(70, 120, 54, LIT)}${firework(650, 130, 46, "#ff8a9a")}${firework(590, 50, 32, "#9ff0e0")}${firework(170, 40, 28, "#ff8a9a")}
		${range(7, 284, 0.9, "#7a2c38")}${band(280, WIDTH, 160, "#8a4a2c", "#4a2418", "#24100c")}
		${houses.map(([x, y, scale]) => at(x, y, scale, hall(2, TILES.red, LIT))).join("")}${garland(128, 30, 12, 0.5)}
		${box(176, 156, 368, 150, "#8c1f17")}${glow(360, 250, 230, "#ffe2a0", 0.95, 0.5)}${oval(360, 236, 74, 74, "none", `stroke="${GOLD}" stroke-width="3" opacity="0.7"`)}
		${shape("M150,324 L176,298 H544 L570,324 z", "#e0b070")}${box(150, 324, 420, 16, "#7a2418")}${pillars}${at(360, 164, 2, roof(0, 118, 26, TILES.gold))}${crowd}
		<path d="${carpet}" fill="none" stroke="${GOLD}" stroke-width="34"/><path d="${carpet}" fill="none" stroke="#8c1f17" stroke-width="28"/>
		<path d="M10,340 ${many(7, (i) => `Q${35 + i * 100},344 ${60 + i * 100},338 Q${85 + i * 100},352 ${110 + i * 100},346`)}" fill="none" stroke="${GOLD}" stroke-width="2"/>`;
	return { sharpness: 1.5, height: 440, body };
}

const dayLantern = (): Painting => ({ sharpness: 2, width: 88, height: 100, body: at(44, -5, 1.95, lantern(false)) });

/**
 * Twelve rays at 30 degrees make the full circle, and with a length of 96 they stay inside the
 * picture's half of 100.
 */
function halo(): Painting {
	const rays = many(12, (i) => `<path transform="rotate(${i * 30})" d="M0,0 L-9,-96 H9 z" fill="url(#ray)"/>`);
	// The gradient is measured in the rays' own coordinates, whose origin is the point they all
	// start from. Measured by each ray's bounding box instead, it would not be centred on that
	// point.
	const fade = `<radialGradient id="ray" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="96"><stop stop-color="#fff0b8"/><stop offset="1" stop-color="#ffc850" stop-opacity="0"/></radialGradient>`;
	return {
		sharpness: 1.5,
		width: 200,
		height: 200,
		body: `${fade}${glow(100, 100, 100, LIT, 0.9)}${at(100, 100, 1, rays)}`,
	};
}

function garden(): Painting {
	// Every third tree, beginning with the first, is paler than the others.
	const orchard = many(12, (i) => at(i * 66, 236 + random(0, 14), random(1.6, 2.4), tree(i % 3 ? BLOSSOM : "#f8d0d4")));
	const petals = many(30, () => oval(random(0, WIDTH), random(20, 290), 3.4, 2, "#ffe0e6", `opacity="0.8"`));
	// The large disc is filled and comes after the orchard, so it covers the trees behind it. The
	// petals come last and drift before everything.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 240, "#3c7890", "#a8c8b8", "#ffe8b8")}${range(7, 226, 1.3, "#6c9c90")}${mist(210, 12, "#fff0d8", 0.6)}
		${at(640, 226, 1.3, hall(3, TILES.jade))}${band(222, WIDTH, 78, "#9cb860", "#4c7238")}${orchard}
		${oval(130, 186, 104, 104, "#fff4d0", `stroke="#a8382a" stroke-width="12"`)}${glow(130, 186, 100, "#ffc870", 0.9)}${oval(130, 288, 112, 20, "#cdb890", `stroke="#6b4a2a" stroke-width="2"`)}${petals}`;
	return { sharpness: 1.5, height: 300, body };
}

/**
 * The wares reach down to -16 and the counter begins at -18. As it is painted after them, they
 * seem to lie behind its edge.
 */
function stall(cloth: string): string {
	// Each stripe is 14 wide at the top and 16.4 at the bottom, and each slants 2.4 further right
	// than the one before. So the lower corners meet: the first ends at -32.8, where the second
	// begins. The awning spreads from 42 to 49.2 on both sides; a change of one number breaks the
	// joints.
	const stripes = many(6, (i) =>
		shape(`M${-42 + i * 14},-62 h14 l${fixed((i - 2) * 2.4)},20 q-8,9 -16.4,0 z`, i % 2 ? "#f6ead0" : cloth),
	);
	const wares = many(5, (i) => oval(-28 + i * 14, -22, 6, 6, [GOLD, "#7fb8c4", BLOSSOM][i % 3] ?? GOLD));
	return `${box(-38, -46, 76, 46, "#3a2014")}${wares}${box(-42, -18, 84, 18, "#9a6c3a")}${stripes}`;
}

/**
 * Takes the colours first and returns the painting function that paintAll expects. Five stalls
 * share the cloths in turn: three cloths give 0, 1, 2, 0, 1. An empty list would make all of them
 * red.
 */
const market = (sky: readonly string[], cloths: readonly string[]) => (): Painting => ({
	sharpness: 1.5,
	height: 300,
	body: `${band(0, WIDTH, 230, ...sky)}${glow(360, 190, 300, "#fff0b8", 0.7)}${range(7, 206, 1, "#84585a")}
		${band(200, WIDTH, 100, "#b88858", "#54341f")}${many(5, (i) => at(40 + i * 160, 206, 1.2, hall(2, TILES.slate, LIT)))}
		${garland(112, 20, 12, 0.45)}${many(5, (i) => at(50 + i * 155, 262, 1.65, stall(cloths[i % cloths.length] ?? RED)))}`,
});

function caravan(): Painting {
	// The third bale overlaps the first by 2 and comes last, so that it lies across the lower two.
	const bales = `${box(-28, -52, 28, 24, "#3f7a66")}${box(0, -48, 28, 20, RED)}${box(-16, -70, 30, 20, GOLD)}`;
	const body = `${band(0, WIDTH, 230, "#4c84b0", "#c8b8b0", "#ffd898")}${glow(360, 200, 260, "#fff4c8", 0.8)}${bird(600, 140, 10)}${bird(632, 126, 7)}
		${range(7, 220, 1, "#b08c70")}${band(214, WIDTH, 86, "#e0b878", "#946234")}${at(620, 230, 1.6, tent())}${at(690, 230, 1.6, flag())}
		${at(84, 256, 1.6, cart(bales))}${icon("camel", 216, 258, 92, "#6b4422")}${at(380, 262, 1.9, stall("#3f7a66"))}`;
	return { sharpness: 1.5, height: 300, body };
}

/** Lit from the left, like the scenery. */
const crystal = (): string =>
	`${shape("M-11,0 L-14,-26 L0,-42 L14,-26 L11,0 z", "#a458e0")}<path d="M-11,0 L-14,-26 L0,-42 L-3,-24 L-2,0 z" fill="#e2b8ff"/><path d="M14,-26 L11,0 H5 L6,-24 L0,-42 z" fill="#6a2ca8"/>`;

function heap(): Painting {
	// The layers go from top to bottom and hold 2, 3, 5, 6, 8, 9 and 11 crystals. Lower ones are
	// painted later and cover the feet of those above.
	const layers = many(7, (layer) =>
		many(layer + 2 + (layer >> 1), (i) => {
			// Subtracts half of the last index to centre the layer: with 11 crystals, i runs to 10
			// and the places from -150 to 150, before the random shift. This has to match the
			// count in the line above.
			const across = (i - (layer + 1 + (layer >> 1)) / 2) * 30 + random(-5, 5);
			// The further out a crystal is, the more it leans outwards: at 150 by 33 degrees, give
			// or take 14.
			const leaning = `<g transform="rotate(${fixed(across * 0.22 + random(-14, 14))})">${crystal()}</g>`;
			return at(192 + across, 186 + layer * 16, random(0.85, 1.25), leaning);
		}),
	);
	const sparks = many(14, () =>
		at(
			random(50, 340),
			random(120, 260),
			random(0.4, 1),
			`<path d="M0,-10 Q0,0 10,0 Q0,0 0,10 Q0,0 -10,0 Q0,0 0,-10" fill="#fff"/>`,
		),
	);
	// The great crystal comes before the layers, which bury its foot. The lowest layer stands at
	// 282, above the middle of the dish at 292.
	const body = `${band(0, WIDTH, 280, "#120c30", "#3a2060", "#8a4488")}${range(7, 270, 1.5, "#3c2c5c")}${band(262, WIDTH, 98, "#4a3058", "#1c1020")}
		${many(5, (i) => at(420 + i * 70, 280, 1.8, pine("#2c2848")))}${glow(192, 210, 220, "#e8a8ff", 0.85)}${at(26, 300, 1.2, brazier())}
		${oval(192, 292, 172, 26, "#6b5478", `stroke="${GOLD}" stroke-width="3"`)}${at(192, 190, 1.9, crystal())}${layers}${sparks}`;
	return { sharpness: 1.5, height: 360, body };
}

// The two markets are called here because the call only yields their painting function; the others
// are handed over as they are.
await paintAll({
	kuanghuan_jie: street,
	kuanghuan_denglong: dayLantern,
	kuanghuan_guang: halo,
	fuli_yuan: garden,
	qianggou_shi: market(["#24184c", "#8a3c48", "#f0a050"], [RED, "#d9843a"]),
	tuangou_shi: market(["#4c84b0", "#a8c8c8", "#ffe2b0"], ["#3f7a66", "#4b73b8", RED]),
	xinshangdian_che: caravan,
	shengji_shi: heap,
});
