/** The horse race: the course with its paddock and stable, the stands, a lane, and four riders. */
import { bird, fixed, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { GOLD, range } from "./festive";
import { at, band, box, drum, flag, gate, glow, many, oval, roof, scatter, shape, TILES, tree } from "./scenery";

/**
 * Four colours are needed: a lane takes the one at its own index, the crowd picks among indices 0
 * to 3, and the two flags use 0 and 3.
 */
const SILKS = ["#d8342a", "#3f86d8", "#4fae5c", "#e8b030"];
/**
 * Body colour first, then the dark tone for the far legs, mane and tail. Lanes index the list
 * directly, while the stable wraps round it with `i % 4`.
 */
const COATS = [
	["#f4ecdc", "#b8ac98"],
	["#9a5a2c", "#54301a"],
	["#4c4656", "#26222e"],
	["#d8a04c", "#7a4a22"],
] as const;

// ---- horses

/** Degrees of thigh and shank: hind leg, then foreleg. The first stands; the others are one stride. */
const POSES = [
	[4, -6, -3, 3],
	[58, 14, -68, -8],
	[30, 40, -18, 10],
	[-38, -10, 34, 62],
	[-4, -8, -62, 84],
] as const;

/** It looks to the right, and stands with its hooves round the place. `silk`: the colour of its rider, if it has one. */
function horse([coat, dark]: readonly [string, string], pose = 0, silk = ""): string {
	// A pose without an entry falls back to the standing one instead of breaking the
	// destructuring.
	const [hip, hock, shoulder, knee] = POSES[pose] ?? POSES[0];
	// The shank is nested in the thigh's group, so its angle adds to the thigh's. The thigh turns
	// about a point 78 above the ground, the shank about one 36 below that, and the hoof ends 42
	// lower still. With both angles at zero the hoof therefore touches the ground: 36 + 42 = 78.
	const leg = (x: number, upper: number, lower: number, fill: string): string =>
		`<g transform="translate(${x} -78) rotate(${upper})"><g transform="translate(0 36) rotate(${lower})">${shape("M-7,-4 H7 L5,34 H-5 z", fill)}${box(-6, 32, 15, 10, "#2e1a10")}</g>${shape("M-17,-10 Q0,-22 17,-10 L7,38 Q0,43 -7,38 z", fill)}</g>`;
	// The far legs repeat the angles of the near ones, shifted by this much: the hind one swings
	// further forward, the foreleg further back. Without the shift each pair would nearly coincide
	// and look like one leg.
	const lag = pose ? 16 : 9;
	// In the stride the tail streams out behind, and its tip sinks a little with the pose, from
	// -108 in pose 1 to -96 in pose 4. Standing, it hangs down.
	const tail = pose
		? `M-74,-112 Q-110,${-136 + pose * 5} -142,${-112 + pose * 4} Q-108,-92 -72,-98 z`
		: "M-74,-114 Q-108,-116 -104,-46 Q-84,-66 -72,-98 z";
	// The cape moves with the pose as well: its loose end rises from -169 in pose 1 to -178 in
	// pose 4.
	const rider = `${shape("M-16,-122 Q-14,-166 22,-174 L40,-156 L12,-120 z", silk)}${shape(`M14,-170 Q-20,${-182 + pose * 3} -52,${-166 - pose * 3} Q-24,-152 -8,-150 z`, silk)}
		${shape("M-14,-126 H12 L30,-106 L18,-78 H30 V-70 H4 L12,-102 z", "#3a2a30")}${shape("M20,-166 L58,-146 L54,-137 L14,-152 z", silk)}${oval(59, -141, 6, 6, "#f4c8a0")}
		${oval(36, -188, 19, 19, "#f4c8a0", `stroke="#2e1a10" stroke-width="1.6"`)}${shape("M16,-184 Q12,-212 38,-210 Q56,-208 57,-194 L32,-194 z", "#2e2430")}${oval(24, -212, 8, 7, silk)}${oval(46, -187, 2.4, 3.2, "#1a0c08")}`;
	// The rider is part of the tack, so saddle, reins and rider appear together or not at all.
	const tack = `${shape("M-34,-124 Q0,-116 34,-124 L30,-80 Q0,-72 -30,-80 z", silk)}<path d="M-28,-87 Q0,-79 28,-87" fill="none" stroke="${GOLD}" stroke-width="5"/>
		<path d="M126,-150 L116,-126 L58,-141 M92,-172 L98,-134" fill="none" stroke="#7a2418" stroke-width="3"/>${rider}`;
	// The order makes the depth: far legs, tail and mane lie under the body, the near legs over
	// it. The oval in the coat's colour then hides where the near thighs join the belly, and the
	// tack comes last so that nothing covers it.
	return `${leg(-40, hip - lag, hock, dark)}${leg(40, shoulder + lag, knee, dark)}${shape(tail, dark)}
		${shape("M80,-180 Q50,-176 44,-160 l8,2 Q32,-146 28,-120 L60,-124 z", dark)}
		${shape("M-78,-100 Q-78,-126 -42,-125 Q0,-116 38,-124 Q54,-160 78,-174 L78,-194 L93,-177 Q112,-170 140,-138 Q146,-118 126,-118 L96,-132 Q84,-110 72,-86 Q62,-62 30,-62 H-38 Q-78,-64 -78,-100 z", coat)}
		${leg(-52, hip, hock, coat)}${leg(50, shoulder, knee, coat)}${oval(-6, -88, 68, 22, coat)}${oval(106, -156, 4.5, 5.5, "#1a0c08")}${oval(134, -132, 2.5, 3, "#1a0c08")}${silk ? tack : ""}`;
}

const riders = (lane: number): Record<string, () => Painting> =>
	Object.fromEntries(
		POSES.map((_, pose) => {
			// The same place and size for all poses keep the horse from jumping between frames. It
			// reaches from -142 to 146 around its origin, which fits the width of 300 when the
			// origin is at 150; the hooves rest near 224 of 230.
			const body = at(150, 224, 1, horse(COATS[lane] ?? COATS[0], pose, SILKS[lane]));
			return [`ma${pose}`, () => ({ sharpness: 1.25, width: 300, height: 230, body })];
		}),
	);

// ---- buildings

function rail(from: number, to: number, y: number, wood = "#f4ecdc"): string {
	// This counts gaps, hence one more post than that. The spacing is stretched so that the last
	// post meets the end: 40 to 320 gives 7 gaps and 8 posts, 40 apart. A span must be at least
	// 20, or there are no gaps to divide by.
	const posts = Math.round((to - from) / 40);
	return `${box(from, y - 22, to - from, 5, wood)}${box(from, y - 11, to - from, 4, wood)}${many(posts + 1, (i) => box(from - 3 + (i * (to - from)) / posts, y - 28, 6, 28, wood))}`;
}

/** 220 wide, and full. */
function stand(): string {
	// Three rows of twelve, from the back to the front, so that nearer heads overlap those behind.
	// Number 25 is the second in the front row: x about -77, y -28.
	const crowd = many(36, (i) => {
		const [x, y] = [-94 + (i % 12) * 17 + random(-2, 2), -56 + Math.floor(i / 12) * 14];
		return `${oval(x, y + 9, 7, 8, SILKS[Math.floor(random(0, 4))] ?? "")}${oval(x, y - 2, 4.6, 5, "#f4c8a0")}${oval(x, y - 6, 4.6, 2.6, "#2e1a10")}`;
	});
	// The pillars stand 69 apart, so the last one, from 101 to 106, closes flush with the right
	// edge of the back wall.
	const pillars = many(4, (i) => box(-106 + i * 69, -80, 5, 80, "#b23a28"));
	return `${box(-106, -80, 212, 80, "#4a2a18")}${crowd}${box(-108, -18, 216, 18, "#c8362a")}<path d="M-106,-9 H106" stroke="${GOLD}" stroke-width="3" stroke-dasharray="12 8"/>${pillars}${roof(-76, 124, 30, TILES.jade)}`;
}

/** A horse looks out of each stall. */
function stable(stalls: number): string {
	// A stall takes 68, so this is half the width of them all. Three stalls give 102, with their
	// middles at -68, 0 and 68.
	const half = stalls * 34;
	const stall = (i: number): string => {
		const x = -half + 34 + i * 68;
		// The nested picture serves as a window: it cuts the horse down to head and neck. 140 by
		// 110 becomes 56 by 44, which is 0.4 both ways, so nothing is distorted. Its lower edge at
		// -30 disappears behind the half door, which begins at -32 and is painted afterwards.
		const inmate = `<svg x="${x - 26}" y="-74" width="56" height="44" viewBox="10 -200 140 110">${horse(COATS[i % 4] ?? COATS[0])}</svg>`;
		return `${box(x - 26, -72, 52, 72, "#2e1a10")}${inmate}${box(x - 26, -32, 52, 32, "#a8743c")}<path d="M${x - 26},-32 l52,32 m0,-32 l-52,32" stroke="#5a3418" stroke-width="3"/>`;
	};
	const hay = shape(`M${half - 6},6 q2,-38 26,-40 q24,2 26,40 z`, "#e8c45c");
	return `${oval(10, 2, half + 30, 14, "#1a1008", `opacity="0.25"`)}${box(-half - 4, -84, half * 2 + 8, 84, "#e2cda0")}${many(stalls, stall)}${roof(-80, half + 26, 44, TILES.straw)}${hay}`;
}

// ---- places

const sky = (horizon: number): string =>
	`<defs>${SOFT}</defs>${band(0, WIDTH, horizon + 4, "#3c78b0", "#8cc0d8", "#ffe8b8")}${glow(360, horizon - 60, 340, "#fff4c8", 0.7)}`;

/**
 * All share one ground line, `foot`, so that both pictures using this group can set it at their
 * own height.
 */
const stands = (foot: number): string =>
	`${[130, 590].map((x) => at(x, foot, 1, stand())).join("")}${at(360, foot, 1.35, gate(70, 2, TILES.gold))}
	${[252, 446].map((x, i) => at(x, foot, 2, flag(SILKS[i * 3]))).join("")}`;

/** Short phones see its lower half. */
function course(): Painting {
	const height = 1160;
	const meadow = scatter(
		90,
		WIDTH,
		900,
		height,
		([x, y]) =>
			`<path d="M${fixed(x)},${fixed(y)} l-4,-8 m4,8 l1,-10 m-1,10 l5,-7" stroke="#3f7030" stroke-width="2"/>`,
	);
	// The second horse is mirrored to face the first: 236 becomes 480 - 236 = 244. The back rail
	// comes before the horses and the front rail after them, which puts them inside the fence.
	const paddock = `${oval(180, 1078, 170, 56, "#b8cc6c")}${rail(40, 320, 1050, "#b8844c")}${at(120, 1086, 0.46, horse(COATS[1]))}
		<g transform="translate(480 0) scale(-1 1)">${at(236, 1096, 0.5, horse(COATS[0]))}</g>${rail(20, 340, 1118, "#b8844c")}`;
	// Painted from far to near. The track lies between two rails, one at 840 on its far side and
	// one at 962 on its near side; later parts cover earlier ones, so a new part belongs where its
	// distance puts it.
	const body = `${sky(790)}${mist(470, 22, "#fff", 0.55)}${mist(250, 26, "#fff", 0.4)}${bird(170, 500, 13)}${bird(206, 478, 9)}${bird(560, 440, 11)}
		${range(5, 780, 2.5, "#9cb8c0")}${mist(760, 16, "#fff0d8", 0.6)}${range(8, 800, 1.2, "#7ca888")}${band(786, WIDTH, 374, "#a8c068", "#6c9c44", "#4c7a38")}
		${many(14, (i) => at(i * 56, 800, random(1.3, 1.9), tree()))}${stands(826)}
		${band(830, WIDTH, 104, "#d8b478", "#c09458")}${many(3, (i) => `<path d="M0,${862 + i * 24} H${WIDTH}" stroke="#fff4d8" opacity="0.5" stroke-width="2" stroke-dasharray="26 16"/>`)}
		${rail(0, WIDTH, 840)}${meadow}${rail(0, WIDTH, 962)}${paddock}${at(540, 1108, 1.1, stable(3))}`;
	return { sharpness: 1.5, height, body };
}

/**
 * The shared backdrop of the two low pictures. The meadow starts at 246 and fills the rest of the
 * 300; `things` come last and stand in front of it.
 */
const head = (things: string): Painting => ({
	sharpness: 1.5,
	height: 300,
	body: `${sky(250)}${bird(130, 90, 11)}${bird(600, 104, 9)}${range(7, 254, 1.4, "#8cb0a0")}${band(246, WIDTH, 54, "#a8c068", "#5c8c40")}${things}`,
});

/**
 * The rail's foot is at 302, just below the picture's edge, so its posts run out of view instead
 * of ending in the grass.
 */
const tribune = (): Painting =>
	head(`${stands(284)}${[22, 698].map((x) => at(x, 296, 1, drum())).join("")}${rail(0, WIDTH, 302)}`);
const yard = (): Painting =>
	head(
		`${[50, 120, 620, 680].map((x) => at(x, 262, 2.4, tree())).join("")}${rail(0, WIDTH, 280, "#b8844c")}${at(360, 290, 1.15, stable(5))}`,
	);

function lane(): Painting {
	const height = 140;
	const clods = many(60, () =>
		oval(random(0, WIDTH), random(8, height), random(2, 7), 1.4, "#8a6030", `opacity="0.35"`),
	);
	// Two columns of ten squares, 14 each, fill the height of 140 exactly. Adding the row to the
	// index shifts the colours by one in every row: squares 0 and 1 are light and dark, 2 and 3
	// dark and light. The index alone would give plain stripes.
	const finish = many(
		20,
		(i) =>
			`<rect x="${600 + (i % 2) * 14}" y="${(i >> 1) * 14}" width="14" height="14" fill="${(i + (i >> 1)) % 2 ? "#2e1a10" : "#fff4e0"}" opacity="0.85"/>`,
	);
	const body = `${band(0, WIDTH, height, "#c09458", "#dcb87c")}${clods}${finish}<path d="M280,0 V${height} M0,${height - 2} H${WIDTH}" stroke="#fff4e0" stroke-width="4" opacity="0.8"/>`;
	return { sharpness: 1, height, body };
}

await paintAll({ saima_saichang: course, saima_kantai: tribune, saima_majiu: yard, saima_saidao: lane });
// The position in this list is the lane, and with it the coat and the silk: the first name gets
// index 0 of both. Reordering the names would exchange the horses between the folders.
for (const [lane, name] of ["saima", "saima2", "saima3", "saima4"].entries())
	await paintAll(riders(lane), `res/armature/newUIAnim/${name}`);
