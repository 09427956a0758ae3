/** The frontier beyond the Great Wall, its twelve far places, and the caravan that goes there. */
import { bird, GRAIN, land, mist, type Painting, paintAll, random, SOFT, WIDTH, waves } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boat,
	boulder,
	box,
	fence,
	flag,
	gate,
	glow,
	hall,
	hut,
	island,
	many,
	mountain,
	oval,
	pine,
	road,
	type Spot,
	scatter,
	shape,
	TILES,
	tent,
	tree,
	wall,
} from "./scenery";

const HEIGHT = 1400;
const HORIZON = 215;
/** Wei, Shu, Wu and Qun. */
const CAMPS = ["#3f82d0", "#3fa04f", "#d23c2c", "#9a55cc"];

/**
 * Drawn around x 0 with the feet at y 0, so at() puts the feet on the spot it is given. The animal
 * faces right, which lets the wagon trail on its left.
 */
const CAMEL =
	"M-20,0 L-19,-20 Q-26,-26 -20,-32 Q-15,-46 -8,-34 Q0,-47 7,-33 Q14,-28 17,-36 L19,-47 Q26,-50 32,-44 L31,-41 L24,-41 Q24,-24 12,-20 L12,0 H8 L6,-18 H-12 L-16,0 z";

/**
 * Builds ridges from the farthest to the nearest, so a later one covers the foot of the one
 * before. frontier calls it with 290, 11 and 105: the tops run from 290 to 1340, and the last fill
 * ends at 1340 + 315 = 1655, well past the bottom edge.
 */
function dunes(from: number, count: number, step: number): string {
	return many(count, (i) => {
		// One crest serves both layers of a ridge, so the lit slope keeps to the line of the
		// shaded one. The number given to waves grows by 2.5 a ridge, from 14 to 39 over eleven.
		const [crest, top] = [waves(14 + i * 2.5, 3), from + i * step];
		// Each fill reaches three steps down, leaving no gap above the next ridge. Hue and
		// lightness fall with i: the shade goes from 62% light at i = 0 to 44% at i = 10.
		const shade = land((x) => top + crest(x), top + step * 3, `hsl(${30 - i} 50% ${62 - i * 1.8}%)`);
		return (
			shade +
			land((x) => top + crest(x) + 14 + crest(x + 130) * 0.5, top + step * 3, `hsl(${38 - i} 58% ${70 - i * 1.8}%)`)
		);
	});
}

/**
 * SVG has no depth, so the order in the string is the order from back to front: sky, mountains,
 * sand, rampart and gate, dunes, road, scattered things, grain.
 */
function frontier(): Painting {
	// Runs from the viewer to the gate. The first point lies 20 below the picture so that the
	// road's end stays out of sight, and the last meets the gate in the middle of the rampart.
	const way: Spot[] = [
		[380, HEIGHT + 20],
		[250, 1150],
		[470, 900],
		[245, 660],
		[480, 440],
		[400, 300],
		[360, HORIZON + 40],
	];
	// Size follows y to give depth. The base is about 0.32 at y 305 and 0.74 at y 1400, then
	// varied by 0.7 to 1.2. Roughly six in ten are boulders, the others trees.
	const waste = ([x, y]: Spot): string =>
		at(x, y, (0.2 + y / 2600) * random(0.7, 1.2), random() < 0.6 ? boulder("#b08c64") : tree("#8a9448"));
	// Nine pieces stand 90 apart, from x 0 to 720. The fifth, at 4 * 90 = 360, shares its place
	// with the gate, which is laid after the rampart to cover it.
	const rampart = many(9, (i) => at(i * 90, HORIZON + 40, 0.62, wall(74, 24, "#c4a078")));
	// Sky and sand overlap: the sky runs down to y 245 and the sand starts at 225, so no bare
	// strip can show along the horizon.
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(0, WIDTH, HORIZON + 30, "#35406c", "#a8687a", "#f6c486")}${glow(520, 170, 260, "#fff0b8", 0.9)}
		${many(7, (i) => at(i * 122, HORIZON + 10, random(1, 1.6), mountain("#a87c84")))}${mist(HORIZON, 14, "#f8d8a8", 0.6)}${bird(150, 150, 9)}${bird(182, 138, 7)}
		${band(HORIZON + 10, WIDTH, HEIGHT, "#e8c48c", "#b8844c")}${rampart}${at(360, HORIZON + 42, 0.6, gate(40, 2, TILES.slate))}
		${dunes(HORIZON + 75, 11, 105)}<g opacity="0.8">${road(way, 16)}</g>${scatter(46, WIDTH, HORIZON + 90, HEIGHT, waste)}
		<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.25"/>`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

/**
 * The ground starts at 94, above the mountains' feet at 98 and the sky's end at 100, and hides
 * both. Its 68 bring the picture to exactly 162, so the height and this band change together.
 */
const caravanRoad = (): Painting => ({
	sharpness: 1.5,
	width: 520,
	height: 162,
	body: `${band(0, 520, 100, "#2b3050", "#7a4a58", "#d8905c")}${many(6, (i) => at(i * 104, 98, random(0.5, 0.8), mountain("#744c54")))}${band(94, 520, 68, "#b8885a", "#6a4428")}`,
});

/**
 * With its centre at 52 and a radius of 12 the wheel touches the ground at 64, the same height at
 * which wagon puts the camel's feet.
 */
const wheel = (x: number): string =>
	`${oval(x, 52, 12, 12, "#6b4422", `stroke="#2e1a10" stroke-width="2"`)}<path d="M${x - 11},52 h22 M${x},41 v22" stroke="#d9b268" stroke-width="2"/>`;
/**
 * The shaft is laid before the camel, which hides its end. The width is tight: the muzzle at 32
 * comes to 110 + 32 * 0.74, about 133.7 of 134, so a larger camel would be cut off.
 */
const wagon = (): Painting => ({
	sharpness: 2,
	width: 134,
	height: 70,
	body: `${box(8, 26, 84, 18, "#9a6c3a")}<path d="M92,40 H112" stroke="#4a2a14" stroke-width="3"/>${wheel(26)}${wheel(72)}${at(110, 64, 0.74, shape(CAMEL, "#d8a860"))}`,
});

// ---- the places

const palm = (): string =>
	`<path d="M0,0 Q6,-24 2,-46" fill="none" stroke="#6b4422" stroke-width="5"/>${many(5, (i) => `<g transform="translate(2 -46) rotate(${i * 52 - 194})">${shape("M0,0 Q14,-12 30,2 Q14,-2 0,0 z", "#4f9c48")}</g>`)}`;
/**
 * The openings come last because the stone would cover them. The foot is at y 0, as with the other
 * pieces that at() sets down.
 */
const tower = (stone: string): string =>
	`${shape("M-15,0 L-10,-78 H10 L15,0 z", stone)}${box(-13, -86, 26, 9, stone)}${box(-3, -64, 6, 10, "#2e1a10")}${box(-3, -36, 6, 10, "#2e1a10")}`;
const mound = (): string =>
	`${shape("M-44,0 Q-36,-46 0,-48 Q36,-46 44,0 Q0,10 -44,0 z", "#7c9c54")}${shape("M-10,4 V-18 H10 V4 z", "#2e1a10")}${box(-15, -24, 30, 7, "#b8b0a0")}`;
/**
 * The posts rise to -20 while the hut sits at -18, and this overlap of 2 hides the joint.
 */
const stilts = (): string =>
	`<path d="M-18,0 V-20 M0,2 V-20 M18,0 V-20" stroke="#4a2a14" stroke-width="4"/>${at(0, -18, 1, hut())}`;
const stupa = (): string =>
	`${box(-26, -16, 52, 16, "#c8a06c")}${shape("M-20,-16 Q-22,-50 0,-52 Q22,-50 20,-16 z", "#dcb880")}${shape("M-4,-52 L0,-78 L4,-52 z", "#c8a06c")}`;
/**
 * The snow takes the points -8,-86 and 14,-54 from the rock's outline and starts on its left
 * slope. If one path is reshaped, the other must follow, or white will stick out past the rock.
 */
const snowPeak = (): string =>
	`${shape("M-56,0 L-8,-86 L14,-54 L24,-64 L58,0 Q0,10 -56,0 z", "#8794ac")}${shape("M-26,-54 L-8,-86 L14,-54 L4,-46 L-6,-58 L-14,-46 z", "#ffffff")}`;
/**
 * Unlike the pieces around it, this is in the coordinates of the 240 by 180 picture, so it is
 * added directly and not through at().
 */
const sea = (): string => oval(120, 134, 100, 29, "#4fa8c0") + oval(112, 138, 66, 14, "#7fd0d8");

/** Three to a camp, in the order of the camps. */
const PLACES: Record<string, () => string> = {
	// In these pictures too, what is added later lies in front. Here the fence at y 108 comes
	// first and the largest tent, at 150, last.
	pastures: () =>
		island("#a8c064") + at(116, 108, 0.9, fence(80)) + at(74, 130, 1.3, tent()) + at(132, 150, 1.6, tent()),
	barrows: () =>
		island("#98ac68") + at(76, 124, 1, mound()) + at(130, 144, 1.35, mound()) + at(46, 146, 0.6, boulder()),
	peak: () =>
		island("#e8f0f4") +
		at(116, 136, 1.35, snowPeak()) +
		at(44, 142, 1, pine()) +
		at(70, 156, 0.8, pine()) +
		at(150, 158, 0.7, tent()),
	towers: () =>
		island("#a8a878") +
		at(70, 130, 0.95, tower("#b0a48c")) +
		at(158, 128, 0.85, tower("#b0a48c")) +
		at(114, 148, 1.4, tower("#c4b89c")),
	village: () =>
		island("#68a04c") + at(44, 134, 1.4, palm()) + at(150, 122, 1.15, stilts()) + at(98, 150, 1.6, stilts()),
	temple: () =>
		island("#548c48") +
		at(56, 124, 1.9, tree("#3f7a3c")) +
		at(170, 118, 1.8, tree("#3f7a3c")) +
		at(114, 144, 1, hall(3, TILES.jade)) +
		at(66, 154, 0.9, tree()),
	harbour: () =>
		island("#e0d09c") + sea() + at(70, 118, 1.3, hut()) + at(134, 110, 1.1, hut(TILES.red)) + at(124, 156, 1.5, boat()),
	// The sand has to follow the sea, or the water would cover it. The palms and the boat come
	// after both.
	isle: () =>
		island("#e0d09c") +
		sea() +
		oval(112, 126, 58, 17, "#f0e0a8") +
		at(88, 126, 1.7, palm()) +
		at(134, 130, 1.25, palm()) +
		at(60, 154, 0.8, boat()),
	// The hall's foot at y 72 is far above the mountain's at 138, so it appears to stand on the
	// slope. That works only while the mountain is laid first.
	penglai: () =>
		island("#e0d09c") +
		sea() +
		at(114, 138, 1.05, mountain("#6fa890")) +
		at(114, 72, 0.62, hall(2, TILES.gold)) +
		at(66, 140, 1.2, tree(BLOSSOM)) +
		at(152, 146, 1, tree(BLOSSOM)),
	oasis: () =>
		island("#ecd090") +
		at(132, 116, 0.95, gate(44, 1, TILES.red)) +
		oval(110, 142, 50, 13, "#4fb0c0") +
		at(48, 138, 1.5, palm()) +
		at(156, 156, 0.85, shape(CAMEL, "#c08c4c")),
	ruins: () =>
		island("#dcbc80") +
		at(74, 126, 1, wall(36, 34, "#c09c68")) +
		at(132, 140, 1.5, stupa()) +
		at(66, 152, 0.8, boulder("#c8a878")),
	shrine: () =>
		island("#d8d4e8") +
		at(84, 124, 1.2, snowPeak()) +
		at(132, 148, 0.95, hall(3, TILES.gold)) +
		at(54, 150, 1, tree(BLOSSOM)),
};

/**
 * Object.entries keeps the order in which the names are written, so moving a place can change its
 * camp. The harbour is seventh: i = 6, 6 / 3 = 2, and it gets the third colour.
 */
const places = Object.entries(PLACES).map(([name, body], i) => {
	const color = CAMPS[Math.floor(i / 3)] ?? "";
	const ring = oval(120, 139, 113, 38, "none", `stroke="${color}" stroke-width="9"`);
	// The body is built here, while the map runs, and the function returned below only hands over
	// the finished string. The ring goes under the island and the flag over it.
	const picture = glow(120, 100, 118, color, 0.55, 0.66) + ring + body() + at(192, 140, 1.35, flag(color));
	return [name, () => ({ sharpness: 1.5, width: 240, height: 180, body: picture })];
});

await paintAll({ yizu: frontier, yizu_lu: caravanRoad, yizu_che: wagon });
// These pictures have no background band, and PNG can keep the space around an island transparent.
await paintAll(Object.fromEntries(places), "res/img/yizu", "png");
