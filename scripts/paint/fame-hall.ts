/** The hall of fame: a pedestal stands wherever the layout has a figure. It is wider than the window, for short phones. */
import { icon, type Painting, paintAll } from "./brush";
import { at, band, box, brazier, glow, many, oval, placesOf, roof, shape, TILES } from "./scenery";

const [WIDE, HIGH] = [960, 1300];
const MIDDLE = WIDE / 2;
/** Where the far wall meets the floor. */
const FLOOR = 800;
const GOLD = "#d9a23a";

/**
 * Sets one thing on both sides of the middle for each distance. Distances 352 and 460 give x 128
 * and 832, then 20 and 940.
 */
const mirrored = (distances: readonly number[], one: (x: number) => string): string =>
	distances.flatMap((far) => [one(MIDDLE - far), one(MIDDLE + far)]).join("");

/**
 * The shaft hangs from the top edge down to foot. The light strip left of the middle and the dark
 * one on the right make it look round. The stone base starts 16 above the foot and ends 6 below,
 * hiding the shaft's cut end.
 */
const pillar = (x: number, half: number, foot: number): string =>
	`${box(x - half, 0, half * 2, foot, "#8e2419")}<rect x="${x - half * 0.6}" width="${half * 0.4}" height="${foot}" fill="#d0543a" opacity="0.5"/>
	<rect x="${x + half * 0.4}" width="${half * 0.6}" height="${foot}" fill="#1a0c18" opacity="0.3"/>
	${box(x - half - 2, foot - 34, half * 2 + 4, 10, GOLD)}${box(x - half - 8, foot - 16, half * 2 + 16, 22, "#8a7a62")}`;

/**
 * One line serves as cord and tassel. It is drawn first, disappears behind the body and comes out
 * again for the 28 between y + 34 and y + 62.
 */
const lantern = (x: number, y: number): string =>
	`${glow(x, y, 100, "#ffb050", 0.55)}<path d="M${x},0 V${y + 62}" stroke="${GOLD}" stroke-width="2.5"/>
	${box(x - 13, y - 34, 26, 68, GOLD)}${oval(x, y, 32, 28, "#e2503a")}${oval(x, y, 17, 28, "#ff8a50")}${oval(x, y, 6, 26, "#ffd08a")}`;

const banner = (x: number): string =>
	`${shape(`M${x - 34},470 h68 v210 l-34,-24 -34,24 z`, "#24485a")}${box(x - 42, 464, 84, 8, GOLD)}${icon("laurels", x, 580, 56, GOLD)}`;

/**
 * The point x, y is the centre of the top, where the figure belongs. The side's lower curve uses
 * the same ratio of 0.26 as the top, 26 for a half width of 100, so the two stay parallel. The top
 * is laid later to cover the side's straight upper edge.
 */
const pedestal = (x: number, y: number, half: number, side: string): string =>
	`${oval(x + 8, y + 44, half + 14, half * 0.3, "#120806", `opacity="0.4"`)}
	${shape(`M${x - half},${y} v36 a${half},${half * 0.26} 0 0 0 ${half * 2},0 v-36 z`, side)}
	${oval(x, y, half, half * 0.26, "#e4d2a8", `stroke="#2e1a10" stroke-width="1.6"`)}${oval(x, y, half - 12, half * 0.19, "none", `stroke="${GOLD}" stroke-width="2"`)}`;

function hall(): Painting {
	// Forty upright bars stand 24 apart. They stop at 710, just under the upper edge of the panel
	// at 708, which is laid over their ends.
	const lattice =
		many(WIDE / 24, (i) => `M${i * 24},430 V${FLOOR - 90}`) + many(12, (i) => `M0,${430 + i * 24} H${WIDE}`);
	const wall = `${band(0, WIDE, FLOOR, "#150a08", "#2e1610", "#5a2a18", "#6e3a1e")}${band(430, WIDE, FLOOR - 520, "#8a4a22", "#d08a3c")}
		<path d="${lattice}" stroke="#3a180e" stroke-width="5"/>${box(-2, FLOOR - 92, WIDE + 4, 92, "#4a2012")}`;
	// Twelve blocks of 52, 80 apart, start at 14 and end at 894 + 52 = 946, which leaves the same
	// 14 at the right.
	const beams = [90, 230, 380].map(
		(y) =>
			`${box(-2, y, WIDE + 4, 46, "#1f4a48")}${many(12, (i) => box(14 + i * 80, y + 12, 52, 22, i % 2 ? GOLD : "#8e2419"))}`,
	);
	// The boards fan out from 56 apart at the wall to 120 at the front, with the eleventh upright
	// in the middle. This spread makes the floor look deep.
	const boards = many(21, (i) => `M${MIDDLE + (i - 10) * 56},${FLOOR} L${MIDDLE + (i - 10) * 120},${HIGH}`);
	// The power of 1.6 widens the gaps towards the viewer: the first lines lie 17 and about 52
	// below the wall, the last about 474.
	const courses = many(8, (i) => `M0,${FLOOR + (i + 1) ** 1.6 * 17} H${WIDE}`);
	// The red carpet lies on a gold one that is wider by 8 a side at the wall and by 12 at the
	// front, so the border grows with nearness.
	const floor = `${band(FLOOR, WIDE, HIGH - FLOOR, "#8a6238", "#54341f", "#2b1710")}<path d="${boards}${courses}" stroke="#1a0c08" opacity="0.3" stroke-width="2"/>
		${shape(`M${MIDDLE - 80},${FLOOR} h160 L${MIDDLE + 140},${HIGH} h-280 z`, GOLD)}${shape(`M${MIDDLE - 72},${FLOOR} h144 L${MIDDLE + 128},${HIGH} h-256 z`, "#a02a1e")}`;
	// The three steps get 16 wider and 24 lower each time, from 320 at y 788 to 352 at y 836. The
	// widest is therefore the nearest.
	const shrine = `${box(MIDDLE - 150, 500, 300, FLOOR - 500, "#6e1a14")}${oval(MIDDLE, 640, 128, 128, GOLD)}${oval(MIDDLE, 640, 118, 118, "#f6d488")}
		${glow(MIDDLE, 640, 260, "#fff0b8", 0.6)}${at(MIDDLE, 506, 2.4, roof(0, 80, 26, TILES.gold))}
		${many(3, (i) => box(MIDDLE - 160 - i * 8, FLOOR - 12 + i * 24, 320 + i * 16, 24, i % 2 ? "#c4b08c" : "#d4c29c"))}
		${mirrored([130], (x) => at(x, 770, 1.2, brazier()))}`;
	// The spots are read from the layout, so the pedestals follow the figures when it changes.
	// Their order matters: the first is larger and gold, the second and third have colours of
	// their own, and later ones share the brown.
	const pedestals = placesOf("res/ui/mingrentang1.json", "img_mingrent2_1_renwu", HIGH).map(([x, y], i) =>
		pedestal(x, y, i === 0 ? 100 : 88, [GOLD, "#8a9aac", "#b0683a"][i] ?? "#7c6a4e"),
	);
	// The slim pillars go behind the shrine and the broad ones in front of it, with feet 64 lower.
	// The pedestals come last so that no pillar or lantern covers them.
	const body = `${wall}${beams.join("")}${floor}${mirrored([268], banner)}${mirrored([190], (x) => pillar(x, 18, FLOOR + 6))}${shrine}
		${mirrored([352, 460], (x) => pillar(x, 26, FLOOR + 70))}${mirrored([268], (x) => lantern(x, 330))}${mirrored([110], (x) => lantern(x, 190))}${pedestals.join("")}`;
	return { sharpness: 1.25, width: WIDE, height: HIGH, body };
}

await paintAll({ mingrentang: hall });
