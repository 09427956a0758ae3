/** The tourney ground of the hegemony, under the banners of the servers. A short phone sees only its middle. */
import { bird, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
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
	shape,
	TILES,
	tent,
	wall,
} from "./scenery";

const HEIGHT = 1300;
/**
 * The wall, hall, banners, tents and braziers are placed from this line, but the ring has fixed
 * heights around y 720. Moving the horizon alone would pull them apart.
 */
const HORIZON = 440;
/**
 * The places mirror each other about x 360: 62 with 658, and 178 with 542.
 */
const BANNERS = [
	{ x: 62, cloth: "#b8322a", beast: "tiger-head" },
	{ x: 178, cloth: "#2f5f9a", beast: "dragon-head" },
	{ x: 542, cloth: "#3f7a4a", beast: "horse-head" },
	{ x: 658, cloth: "#7a3f9a", beast: "eagle-emblem" },
];

/**
 * The cloth hangs from y 244 to its point at 398, and the pole's foot is at 448, 8 below the
 * horizon, so that it stands on the ground.
 */
function banner({ x, cloth, beast }: (typeof BANNERS)[number]): string {
	const top = HORIZON - 196;
	return `${box(x - 3, top - 18, 6, 222, "#4a2a14")}${oval(x, top - 22, 7, 7, "#e8b840")}${box(x - 42, top - 5, 84, 7, "#8a5a26")}
		${shape(`M${x - 36},${top} h72 v128 l-36,26 l-36,-26 z`, cloth)}
		<path d="M${x - 29},${top + 7} h58 v117 l-29,21 l-29,-21 z" fill="none" stroke="#f0cc70" stroke-width="2"/>${icon(beast, x, top + 92, 52, "#ffe8b0")}`;
}

function ground(): Painting {
	const seam = (d: string): string => `<path d="${d}" stroke="#3a2414" stroke-width="1.5" opacity="0.22"/>`;
	// Lengthwise seams fan out from the middle one, i = 8, which is upright. Cross seams lie 0,
	// 23, 56 and 99 below the horizon, each gap 10 wider than the last, which gives the floor its
	// depth.
	const paving =
		many(17, (i) => seam(`M${(i - 8) * 62 + 360},${HORIZON} L${(i - 8) * 170 + 360},${HEIGHT}`)) +
		many(12, (i) => seam(`M0,${HORIZON + 18 * i + 5 * i * i} H${WIDTH}`));
	// Half as high as wide, to lie flat. Rings must be drawn from the largest to the smallest, or
	// the inner ones vanish.
	const ring = (rx: number, fill: string, edge: string): string =>
		oval(360, 720, rx, rx * 0.5, fill, `stroke="${edge}" stroke-width="4"`);
	// The hall's foot is 34 above the horizon, hidden by the wall of 38 painted after it. The dark
	// oval, 18 lower than the rings, shows as the platform's thickness.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, HORIZON, "#161c3c", "#34305c", "#8a4a5c", "#e08a4c", "#f8cf86")}${glow(360, HORIZON - 70, 340, "#fff0b8", 0.75)}
		${many(40, () => oval(random(0, WIDTH), random(0, 210), 1.2, 1.2, "#fff6dc", `opacity="${random(0.3, 0.9).toFixed(2)}"`))}${bird(262, 246, 9)}${bird(470, 232, 11)}
		${many(7, (i) => at(i * 120, HORIZON - 24, random(1, 1.6), mountain("#80566a")))}${mist(HORIZON - 44, 14, "#f8cf96", 0.5)}
		${band(HORIZON, WIDTH, HEIGHT - HORIZON, "#c09864", "#8f6840", "#54341f", "#24130b")}${paving}
		${many(12, (i) => at(8 + i * 63, HORIZON - 36, 0.7, flag(i % 2 ? "#e0b030" : "#c8362a")))}
		${at(360, HORIZON - 34, 1.6, hall(2, TILES.gold))}${at(360, HORIZON, 1, wall(372, 38, "#a08868"))}
		${shape(`M334,${HORIZON} v-14 a26,20 0 0 1 52,0 v14 z`, "#5e1610")}${shape(`M334,${HORIZON} h52 l22,90 h-96 z`, "#a82c20")}
		${BANNERS.map(banner).join("")}${[-4, 724].map((x) => at(x, HORIZON + 52, 1.3, tent())).join("")}
		${[250, 470].map((x) => glow(x, HORIZON - 22, 46, "#ffc060", 0.8) + at(x, HORIZON + 22, 0.9, brazier())).join("")}${[120, 600].map((x) => at(x, HORIZON + 26, 0.7, drum())).join("")}
		${oval(360, 738, 404, 202, "#4a2c18", `stroke="#2e1a10" stroke-width="2"`)}${ring(404, "#c4aa7c", "#2e1a10")}${ring(352, "#8c2a20", "#e0b050")}${ring(220, "#7a2018", "#c8903a")}${ring(110, "#8c2a20", "#c8903a")}
		${glow(360, 700, 380, "#ffd890", 0.28, 0.5)}`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

await paintAll({ zhengba: ground });
