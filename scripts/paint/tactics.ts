/** The drill field of the mastery, and the five figures in which the soldiers stand on it. */
import { FIGURE_SIZE, FIGURES } from "#model/tactics/figures";
import { GRAIN, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	band,
	drum,
	fence,
	flag,
	gate,
	glow,
	many,
	mountain,
	oval,
	type Spot,
	scatter,
	TILES,
	tent,
} from "./scenery";

const HEIGHT = 1400;
/**
 * Mountains stand on this line, and camp, gate and drums are set a little below it.
 */
const HORIZON = 660;
/** By tactic type: wood, fire, earth, metal, water. */
const COATS = ["", "#4f9d5a", "#d64a3a", "#d09a46", "#c8d0d8", "#4a86c0"];
/** Between two soldiers of a rank, and how far they keep from a point. */
const [STEP, CLEARING] = [17, 46];

function field(): Painting {
	// Mountains stand about 120 apart with up to 30 of scatter. The factor sets the distance: the
	// range at 2 is drawn first and paler, the one at 1.1 in front of it.
	const range = (scale: number, rock: string): string =>
		many(7, (i) => at(i * 120 + random(-30, 30), HORIZON, random(0.7, 1) * scale, mountain(rock)));
	// Three tents on either side leave the middle, around 360, free for the gate.
	const camp = [50, 140, 230, 490, 580, 670]
		.map((x) => at(x, HORIZON + 26, 1.05, tent()) + at(x + 44, HORIZON + 28, 1, flag()))
		.join("");
	// Three short strokes from one root make a tuft; the field starts 60 below the horizon, clear
	// of the mountains' feet.
	const grass = scatter(
		260,
		WIDTH,
		HORIZON + 60,
		HEIGHT,
		([x, y]) =>
			`<path d="M${x},${y} l-3,-7 M${x},${y} l1,-9 M${x},${y} l5,-6" stroke="#2c3a1e" stroke-width="1.4" opacity="0.4"/>`,
	);
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(0, WIDTH, HORIZON, "#141c34", "#24304e", "#4a4a68", "#b87a5a", "#f0b868")}${glow(540, HORIZON - 60, 240, "#ffd890")}
		<g opacity="0.6">${range(2, "#5a5670")}</g>${range(1.1, "#4a5058")}${band(HORIZON - 2, WIDTH, HEIGHT - HORIZON + 2, "#7a7444", "#4a5630", "#2c3820")}${mist(HORIZON, 18, "#f0c890", 0.2)}
		${camp}${at(360, HORIZON + 40, 1.15, gate(66, 1, TILES.red, "#ffc860"))}${[130, 590].map((x) => at(x, HORIZON + 48, 1.1, fence(124))).join("")}${[262, 458].map((x) => at(x, HORIZON + 62, 0.6, drum())).join("")}
		${glow(360, 1010, 440, "#c8a868", 0.4, 0.7)}${grass}<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.35"/>`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

/**
 * The origin lies between the feet and the body rises into negative y, so a soldier is placed by
 * where he stands.
 */
const soldier = (coat: string): string =>
	`${oval(2, 0, 8, 3, "#10180a", `opacity="0.4"`)}<path d="M7,0 V-34" stroke="#e8dab8" stroke-width="1.4"/><path d="M-6,0 L-5,-15 H5 L6,0 z" fill="${coat}" stroke="#1a0d06"/>${oval(0, -18, 4, 4, "#e8c090")}<path d="M-5,-19 Q0,-29 5,-19 z" fill="#3a3038"/>`;

function figure(type: number): Painting {
	// A type without a figure falls back to empty lists and gives an empty picture instead of an
	// error.
	const { marks = [], ranks = [] } = FIGURES[type] ?? {};
	// The marks count y upwards from the bottom, SVG downwards from the top, hence the flip: y 0
	// becomes the full height.
	const spots = marks.map(([x, y]): Spot => [x, FIGURE_SIZE.height - y]);
	// A rank lists indexes into the marks, so several ranks can share a point. Each index must
	// exist, as the cast hides a miss from the type check.
	const lines = ranks.map((rank) => rank.map((mark) => spots[mark] as Spot));
	// Joining turns each pair into `x,y` by itself, which is the form a polyline expects.
	const stroke = (color: string, width: number, opacity: number): string =>
		lines
			.map(
				(line) =>
					`<polyline points="${line.join(" ")}" fill="none" stroke="${color}" stroke-width="${width}" opacity="${opacity}" stroke-linejoin="round" stroke-linecap="round"/>`,
			)
			.join("");
	const places = lines.flatMap((line) =>
		line.slice(1).flatMap(([toX, toY], i) => {
			// The slice drops the first point, so index `i` here names the point before the
			// current one, the start of this stretch.
			const [x, y] = line[i] as Spot;
			const length = Math.hypot(toX - x, toY - y);
			// The direction as a unit vector. Two equal points would divide by zero, but then the
			// count below is 0 as well and the result goes unused.
			const [alongX, alongY] = [(toX - x) / length, (toY - y) / length];
			// Two files march 12 to either side of the line. A stretch of 100 gives 5 pairs, at 0,
			// 17, 34, 51 and 68. The extra 8 moves the feet down, so that the bodies are nearer
			// the line.
			return Array.from({ length: Math.floor(length / STEP) }, (_, n) => n * STEP).flatMap((way) =>
				[-12, 12].map((side): Spot => [x + alongX * way - alongY * side, y + alongY * way + alongX * side + 8]),
			);
		}),
	);
	// Below each point stand its words.
	const isClear = ([x, y]: Spot): boolean =>
		spots.every(
			([px, py]) =>
				Math.hypot(px - x, py - y + 10) > CLEARING && !(Math.abs(px - x) < 90 && y > py + 30 && y < py + 84),
		);
	// With a point at 100,100, a soldier at 150,140 is about 58 away and passes the distance test,
	// but he stands in the strip kept for the words and is dropped. Sorting by y lets the nearer
	// soldiers cover those behind.
	const soldiers = places
		.filter(isClear)
		.sort((one, other) => one[1] - other[1])
		.map(([x, y]) => at(x, y, 0.9, soldier(COATS[type] ?? "")))
		.join("");
	// The same lines are drawn 62 wide in a light tone and then 56 wide in a dark one, which
	// leaves a rim of 3 on both sides of the path.
	const body = `${stroke("#e8d8a0", 62, 0.3)}${stroke("#4a3820", 56, 0.75)}${spots.map(([x, y]) => glow(x, y, 70, COATS[type] ?? "", 0.7)).join("")}${soldiers}`;
	return { sharpness: 2, height: FIGURE_SIZE.height, body };
}

/**
 * Object keys are strings, so the type is turned back into a number before it serves as an index.
 */
const figures = Object.keys(FIGURES).map((type) => [`zhenfa_tu${type}`, () => figure(Number(type))]);
await paintAll({ zhenfa_jiaochang: field, ...Object.fromEntries(figures) });
