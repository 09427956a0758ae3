/** The Bronze Peacock Terrace: a high hall above the clouds. Boxes, hammer and platforms belong to its figure. */
import { bird, mist, type Painting, paintAll, random, SOFT } from "./brush";
import { at, band, box, brazier, glow, hall, many, mountain, oval, roof, shape, TILES } from "./scenery";

/** Wider than the window, as the board shrinks on short phones. */
const [WIDE, HEIGHT] = [980, 1400];
const MIDDLE = WIDE / 2;
/** Where the floor ends and the hall begins. */
const EDGE = 770;
const [BRONZE, PATINA, GOLD] = ["#c08a3a", "#2f9a8a", "#f0c04a"];

/**
 * The root lies at 0,0 and the feather points up, so turning it swings it around its root. That
 * lets peacock() and closed() spread a fan simply by giving angles.
 */
const feather = (turn: number): string =>
	`<g transform="rotate(${turn})">${shape("M0,0 Q-13,-34 -8,-52 Q0,-66 8,-52 Q13,-34 0,0 z", PATINA)}${oval(0, -48, 5, 7, GOLD)}${oval(0, -48, 2.6, 3.6, "#24408c")}</g>`;
/**
 * Eleven feathers 17 degrees apart open from -85 to 85. The body follows them and covers the point
 * where their roots meet.
 */
const peacock = (): string =>
	`${many(11, (i) => feather((i - 5) * 17))}${shape("M-11,8 Q-17,-12 -5,-19 L-4,-34 Q0,-41 5,-36 L12,-33 L5,-30 Q3,-22 9,-16 Q16,-6 11,8 z", BRONZE)}
	${many(3, (i) => oval(-4 + i * 4, -44, 1.4, 2.4, GOLD))}${oval(2, -35, 1, 1, "#2e1a10")}${box(-20, 6, 40, 9, "#8a6428")}`;

function terrace(): Painting {
	// Lines of the floor in perspective. The 15 long ones are 74 apart at the hall and 124 apart
	// at the lower edge. The 9 cross lines lie at 770, 816, 870 and so on to 1362, each gap 8
	// wider than the one before; a tenth would fall below the picture.
	const joints =
		many(15, (i) => `M${MIDDLE + (i - 7) * 74},${EDGE} L${MIDDLE + (i - 7) * 124},${HEIGHT}`) +
		many(9, (i) => `M0,${EDGE + i * 42 + i * i * 4} H${WIDE}`);
	// The posts stand 40 apart from x = 5 to 975, just filling the width of 980, and end exactly
	// where the floor begins.
	const rail = box(0, EDGE - 34, WIDE, 8, "#b23a28") + many(25, (i) => box(i * 40 + 5, EDGE - 42, 10, 42, "#c8b490"));
	const fire = (x: number, y: number): string => glow(x, y - 70, 110, "#ffb040", 0.6) + at(x, y, 1.5, brazier());
	// Painted from back to front. The floor comes after the halls and their light, so it cuts off
	// whatever hangs below EDGE. The carpet widens towards the viewer like the joints, and the
	// braziers follow it outwards, 318 from the middle at y = 960 and 400 at y = 1210.
	const body = `<defs>${SOFT}</defs>${band(0, WIDE, EDGE, "#141c38", "#24345c", "#54487c", "#c8747c", "#f8c888")}
		${many(50, () => oval(random(0, WIDE), random(0, 440), 1.3, 1.3, "#fff8e0", `opacity="0.7"`))}${bird(260, 520, 11)}${bird(296, 500, 8)}
		${glow(MIDDLE, 640, 380, "#ffe0a0", 0.6)}${many(8, (i) => at(i * 140, EDGE, random(1, 1.6), mountain("#8c6484")))}${mist(EDGE - 30, 20, "#ffe4c8", 0.7)}
		${[-1, 1].map((side) => at(MIDDLE + side * 250, EDGE, 1.35, hall(3, TILES.jade, "#ffd070"))).join("")}${rail}
		${at(MIDDLE, EDGE, 3.1, hall(2, TILES.jade, "#ffd070"))}${glow(MIDDLE, EDGE - 70, 150, "#ffe8a0", 0.8)}
		${band(EDGE, WIDE, HEIGHT - EDGE, "#8c6448", "#5c3c2c", "#34201a")}<path d="${joints}" stroke="#24130b" stroke-width="2" opacity="0.35"/>
		${shape(`M${MIDDLE - 262},${EDGE + 8} H${MIDDLE + 262} L${MIDDLE + 330},${HEIGHT} H${MIDDLE - 330} z`, "#7c2018")}
		<path d="M${MIDDLE - 316},${HEIGHT} L${MIDDLE - 250},${EDGE + 20} H${MIDDLE + 250} L${MIDDLE + 316},${HEIGHT}" fill="none" stroke="${GOLD}" stroke-width="3" opacity="0.7"/>
		${glow(MIDDLE, 990, 330, "#ffb060", 0.4, 0.8)}${at(MIDDLE, EDGE - 20, 1.8, peacock())}
		${[-1, 1].map((side) => fire(MIDDLE + side * 318, 960) + fire(MIDDLE + side * 400, 1210)).join("")}`;
	return { sharpness: 1.5, width: WIDE, height: HEIGHT, body };
}

// ---- the figure's pictures

const piece = (width: number, height: number, foot: number, body: string): Painting => ({
	sharpness: 2.5,
	width,
	height,
	body: at(width / 2, height - foot, 1, body),
});

/**
 * One path for both strokes in cracked(): a dark one 6 wide and a bright one 2.4 wide over it,
 * which leaves a dark rim on each side of the light.
 */
const CRACKS = "M-8,-88 l8,16 -12,12 10,14 -8,16 6,14 M0,-72 l18,6 8,16 14,4 M-12,-60 l-18,8 -6,18";
/**
 * The lower part of the box, shared by closed() and burst(). Its foot is at y = 0 and its top at
 * -52, where the lid and the broken rim both begin, so a change of height must be made in all
 * three.
 */
const trunk = (): string =>
	`${oval(4, -4, 60, 10, "#1a1008", `opacity="0.35"`)}${box(-52, -52, 104, 46, "#27786e")}${box(-54, -14, 108, 10, BRONZE)}
	${[-54, 42].map((x) => box(x, -52, 12, 48, BRONZE)).join("")}<path d="M-36,-24 v-14 h12 v8 h-6 M36,-24 v-14 h-12 v8 h6" fill="none" stroke="${GOLD}" stroke-width="2.4"/>`;
/**
 * The lid goes over the trunk, then a fan of seven small feathers from -78 to 78 degrees, and the
 * lock last, to hide their roots.
 */
const closed = (): string =>
	`${trunk()}${shape("M-56,-52 V-64 L-44,-90 H44 L56,-64 V-52 z", PATINA)}${shape("M-56,-64 L-44,-90 H44 L56,-64 z", "#4cb8a2")}${box(-57, -60, 114, 9, GOLD)}
	${at(
		0,
		-62,
		0.42,
		many(7, (i) => feather((i - 3) * 26)),
	)}${box(-9, -56, 18, 24, GOLD)}${oval(0, -43, 3, 4, "#2e1a10")}`;
const cracked = (): string =>
	`${closed()}${glow(0, -52, 40, "#ffe080", 0.6)}<g fill="none" stroke-linejoin="round"><path d="${CRACKS}" stroke="#24130b" stroke-width="6"/><path d="${CRACKS}" stroke="#ffe890" stroke-width="2.4"/></g>`;
/**
 * The jagged inside and the light come before the trunk, which hides their lower parts; the two
 * shards come after it and lie in front.
 */
const burst = (): string =>
	`${shape("M-52,-50 L-44,-72 L-24,-62 L-10,-74 L12,-62 L30,-74 L44,-66 L52,-50 z", "#16443e")}${glow(0, -58, 48, "#ffd070", 0.8)}${trunk()}
	${shape("M-62,-2 l8,-14 14,8 -4,8 z", "#4cb8a2")}${shape("M40,0 l6,-12 16,6 -2,7 z", "#4cb8a2")}`;
const hammer = (): string =>
	`${box(-5, -66, 10, 64, "#9a5c2a")}${box(-6, -24, 12, 20, "#b23a28")}${box(-28, -94, 56, 32, BRONZE)}${box(-28, -94, 56, 9, "#e8c070")}${[-36, 26].map((x) => box(x, -98, 10, 40, GOLD)).join("")}${oval(0, -76, 6, 6, PATINA)}`;
/**
 * The side is a half ellipse 14 below the top one, with the same radii of 74 and 22, so the two
 * curves run parallel. The shadow ends at y = -1, which just fits a picture whose foot is 0.
 */
const platform = (): string =>
	`${oval(4, -20, 78, 19, "#1a0808", `opacity="0.4"`)}${shape("M-74,-42 V-28 a74,22 0 0 0 148,0 V-42 z", "#94805f")}${shape("M-74,-42 a74,22 0 0 0 148,0 a74,22 0 0 0 -148,0 z", "#e0cfa8")}${oval(0, -42, 62, 16, "none", `stroke="${BRONZE}" stroke-width="2"`)}`;
/**
 * The second roof is placed inside the hall's scaled group, so it shrinks along with the hall.
 */
const storey = (tiles: string, windows: string): string =>
	box(-48, -10, 96, 10, "#94805f") + at(0, -10, 0.95, hall(2, tiles, windows) + roof(-83, 9, 9, tiles));

await paintAll({ tongquetai: terrace });
await paintAll(
	{
		// All three states of the box share one size and one foot, so the box keeps its place when
		// one picture replaces another. The keys become the names of the pictures.
		box: () => piece(128, 120, 8, closed()),
		box_cracked: () => piece(128, 120, 8, cracked()),
		box_open: () => piece(128, 120, 8, burst()),
		hammer: () => piece(104, 104, 2, hammer()),
		platform: () => piece(164, 74, 0, platform()),
		floor_lit: () => piece(112, 104, 1, storey(TILES.gold, "#ffd070")),
		floor_dark: () => piece(112, 104, 1, `<g opacity="0.5">${storey(TILES.slate, "#24130b")}</g>`),
	},
	"res/armature/newUIAnim/tongquetai",
);
