/** Two rooms: where a guild holds council, and the library of the hero collection. */
import { icon, type Painting, paintAll, random, WIDTH } from "./brush";
import { at, band, box, brazier, flag, glow, many, mountain, oval, pine, river, shape, tent } from "./scenery";

const GOLD = "#f0c04a";
const PAPER = "#ecd9b0";

/**
 * The shaft starts at -2 to hide its upper outline, and its lower end disappears behind the base.
 * The bright stripe is left of the middle, on the lit side.
 */
const pillar = (x: number, foot: number): string =>
	`${box(x - 14, -2, 28, foot, "#9c2c1e")}<rect x="${x - 8}" width="5" height="${foot - 4}" fill="#e0684a" opacity="0.6"/>${box(x - 19, foot - 12, 38, 14, "#c8963c")}`;

/**
 * The cord runs down behind the lantern and comes out 18 below it as a tassel. The gold box is 52
 * high and the red oval 44, so 4 of gold remain as a cap above and below.
 */
const lantern = (x: number, y: number): string =>
	`${glow(x, y, 90, "#ffb84a", 0.6)}<path d="M${x},0 V${y + 44}" stroke="${GOLD}" stroke-width="2"/>${box(x - 10, y - 26, 20, 52, GOLD)}${oval(x, y, 26, 22, "#e04a2c")}${oval(x, y, 13, 21, "#ff9a50")}`;

/** Boards that run towards the middle of the wall. */
const floor = (top: number, bottom: number): string =>
	`${band(top, WIDTH, bottom - top, "#8a5426", "#3a2012")}<path d="${many(15, (i) => `M${10 + i * 50},${top} L${-200 + i * 80},${bottom}`)}" stroke="#1c100a" stroke-width="2" opacity="0.4"/>`;

function council(): Painting {
	// Drawn for this wall: the two lower corners reach 190 and a notch between them rises to 170.
	// The rod follows the cloth and covers its upper edge.
	const banner = (x: number): string =>
		`${shape(`M${x - 32},60 h64 v130 l-32,-20 -32,20 z`, "#b5301f")}${box(x - 38, 55, 76, 7, GOLD)}${icon("dragon-spiral", x, 142, 50, GOLD)}`;
	const map = `${box(206, 84, 308, 128, "#6b4422")}${box(214, 91, 292, 114, PAPER)}${river(
		[
			[226, 178],
			[300, 156],
			[380, 176],
			[494, 132],
		],
		6,
	)}
		${[250, 290, 420].map((x) => at(x, 138, 0.4, mountain("#a8a078"))).join("")}${[356, 446, 474].map((x, i) => at(x, 140 + i * 26, 0.45, pine())).join("")}`;
	// Legs first, then the top, then its front edge, which is 380 wide like the near side of the
	// top. Camps 0 and 1 fly blue flags, 2 and 3 red ones.
	const table = `${[196, 510].map((x) => box(x, 270, 14, 32, "#4a2610")).join("")}${shape("M226,224 H494 L550,268 H170 z", "#a8692f")}${box(170, 268, 380, 12, "#6a3a1c")}
		${shape("M238,229 H482 L522,262 H198 z", "#9cac68")}${[262, 306, 414, 458].map((x, i) => at(x, 250 + (i % 2) * 7, 0.5, tent()) + at(x + 16, 250, 0.6, flag(i < 2 ? "#3f6fb0" : "#c8362a"))).join("")}`;
	// The table stands before map and pillars, the braziers before everything. A fire at scale 1.1
	// burns about 51 above its foot at 290, so the glow at 234 sits just over the flames.
	const body = `${band(0, WIDTH, 232, "#1c0e08", "#5c3018", "#7a4420")}${floor(230, 300)}${map}${[110, 610].map(banner).join("")}
		${[26, 694].map((x) => pillar(x, 262)).join("")}${glow(360, 200, 300, "#ffc56a", 0.3, 0.5)}${table}
		${[110, 610].map((x) => at(x, 290, 1.1, brazier()) + glow(x, 234, 60, "#ffb040", 0.9)).join("")}`;
	return { sharpness: 1.5, height: 300, body };
}

/** The scroll on the desk is still blank. */
function library(): Painting {
	const scrolls = (x: number, foot: number): string =>
		many(Math.floor(random(3, 6)), (i) => {
			// The first three scrolls lie side by side, 22 apart. The others begin half a step,
			// 11, further right and 19 higher, so they rest in the hollows between the lower ones.
			const [across, up] = i < 3 ? [x + 20 + i * 22, foot - 11] : [x + 31 + (i - 3) * 22, foot - 30];
			return oval(across, up, 10.5, 10.5, PAPER, `stroke="#2e1a10"`) + oval(across, up, 4, 4, "#a8382a");
		});
	// Books pile upwards, 11 apiece. The chance shift of 10 to 18 keeps the 56 wide covers inside
	// a compartment of 81.
	const books = (x: number, foot: number): string =>
		many(Math.floor(random(2, 5)), (i) =>
			box(x + random(10, 18), foot - 11 - i * 11, 56, 11, i % 2 ? "#3f7a66" : "#3f5f90"),
		);
	// Eight compartments, two to a row: `i % 2` picks the column, `i / 2` rounded down the row.
	// Compartment 5 is in the right column of the third row, at 235. Numbers 0, 3 and 6 hold
	// books, the rest scrolls.
	const shelves = (left: number): string =>
		`${box(left, 90, 176, 286, "#7a4420")}${many(8, (i) => {
			const [x, y] = [left + 5 + (i % 2) * 85, 97 + Math.floor(i / 2) * 69];
			return box(x, y, 81, 62, "#24130b") + (i % 3 ? scrolls : books)(x - 2, y + 62);
		})}`;
	// The night view is cut to a circle of radius 112. The frame covers radii from 110 to 122, so
	// it hides the cut edge.
	const window = `<clipPath id="moon"><circle cx="360" cy="200" r="112"/></clipPath>
		<g clip-path="url(#moon)">${band(80, WIDTH, 240, "#1c2450", "#6a6ca0")}${glow(396, 156, 80, "#fff2cc")}${oval(396, 156, 26, 26, "#fff2cc")}${at(300, 310, 1.4, mountain("#3c4070"))}${at(420, 316, 1.1, mountain("#30345c"))}</g>
		<circle cx="360" cy="200" r="116" fill="none" stroke="#a8692f" stroke-width="12"/>`;
	// The red rollers reach 3 beyond the paper at both ends. The glow comes last, so its light
	// falls on desk and scroll together.
	const desk = `${[170, 530].map((x) => box(x, 440, 20, 50, "#4a2610")).join("")}${shape("M200,362 H520 L580,432 H140 z", "#a8692f")}${box(140, 432, 440, 16, "#6a3a1c")}
		${shape("M256,372 H464 L488,422 H232 z", "#fdf3d9")}<path d="M256,369 L230,425 M464,369 L490,425" stroke="#a8382a" stroke-width="12" stroke-linecap="round"/>
		${oval(200, 410, 18, 9, "#241a26")}<path d="M506,384 L536,418" stroke="#2e1a10" stroke-width="5" stroke-linecap="round"/>${glow(360, 396, 170, "#fff0b8", 0.4, 0.4)}`;
	// Wall and floor overlap by 2 at 370, which leaves no seam. The desk is last because it stands
	// in front of the room.
	const body = `${band(0, WIDTH, 372, "#1c0e08", "#5c3018", "#6e3a1c")}${floor(370, 503)}${window}${[48, 496].map(shelves).join("")}
		${[20, 700].map((x) => pillar(x, 410)).join("")}${lantern(236, 58)}${lantern(484, 58)}${desk}`;
	return { sharpness: 1.5, height: 503, body };
}

await paintAll({ shinei_zhihuibu: council, shinei_shuge: library });
