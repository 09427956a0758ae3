/** The valley of the territory contest, and its five kinds of places. */
import { GRAIN, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boat,
	boulder,
	cart,
	distanceTo,
	fence,
	glow,
	hall,
	hut,
	island,
	many,
	mountain,
	oval,
	pine,
	placesOf,
	river,
	road,
	type Spot,
	scatter,
	shape,
	TILES,
	tree,
} from "./scenery";

const HEIGHT = 1400;
const HORIZON = 430;

function valley(): Painting {
	// The places come from the window's own layout, so moving one there and painting again moves
	// its stretch of road and its clearing too. The road passes 24 below each point.
	const places = placesOf("res/ui/lingdi.json", "panel_place", HEIGHT).map(([x, y]): Spot => [x, y + 24]);
	// Starts 20 below the lower edge so that the road's end is not seen, then joins the places in
	// the order in which placesOf() returns them.
	const way: Spot[] = [[400, HEIGHT + 20], [380, 1270], ...places];
	const water: Spot[] = [
		[420, 450],
		[372, 560],
		[345, 700],
		[375, 850],
		[350, 1000],
		[470, 1170],
		[760, 1240],
	];
	const wild = ([x, y]: Spot): string => {
		// Free space around a spot: the smaller of its distance to road or river and its distance
		// from each place less 115. The factor 1.4 makes the clearings flatter than wide, as seen
		// from above at a slant. With the limit of 34 below, nothing grows within 149 to the side
		// of a place's centre, or about 106 above or below it.
		const room = Math.min(
			distanceTo([way, water], [x, y - 12]),
			...places.map(([px, py]) => Math.hypot(px - x, (py - y + 10) * 1.4) - 115),
		);
		// The slow wave leaves slanting glades bare, about a third of the land, so the wood does
		// not look evenly sown.
		if (room < 34 || Math.sin(x / 70 + y / 95) < -0.45) return "";
		const near = 0.55 + (y - HORIZON) / 1300;
		// One draw decides the kind. Below 0.06 it is a boulder. Above y = 850 in the picture the
		// rest are pines; nearer, up to 0.3 gives a pine, up to 0.82 a plain tree and beyond that
		// one in blossom.
		const kind = random();
		if (kind < 0.06) return at(x, y, near * 0.6, boulder());
		return at(x, y, near * random(0.85, 1.2), y < 850 || kind < 0.3 ? pine() : tree(kind > 0.82 ? BLOSSOM : undefined));
	};
	// The road follows the river and so crosses over it, and the wood comes after both, which is
	// why wild() has to keep clear of them.
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(0, WIDTH, HORIZON + 10, "#5a8ab8", "#a8c4cc", "#f0e4b8")}${glow(560, 300, 260, "#fff6d0", 0.9)}
		${many(6, (i) => at(i * 145, HORIZON - 20, random(1.8, 2.8), mountain("#a4b8bc")))}${mist(HORIZON - 30, 24, "#f4ecd0", 0.6)}
		${band(HORIZON - 20, WIDTH, HEIGHT, "#c0cc94", "#8fb060", "#6d984c", "#567c3c")}
		${many(36, () => glow(random(0, WIDTH), random(520, HEIGHT), random(70, 160), random() < 0.5 ? "#d8dc90" : "#4a7a3c", 0.4, 0.4))}
		${river(water, 30)}${many(7, (i) => at(i * 125 - 10, HORIZON + 34 + (i % 2) * 14, random(1.1, 1.6), mountain("#7f9c88")))}
		${mist(HORIZON + 45, 14, "#eef0d8", 0.45)}${road(way, 20)}${scatter(520, WIDTH, HORIZON + 70, HEIGHT + 20, wild)}
		<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.25"/>`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

const heap = (fill: string): string => shape("M-20,0 Q-8,-26 0,-26 Q8,-26 20,0 Q0,6 -20,0 z", fill);
const pan = (x: number, y: number): string => oval(x, y, 30, 9, "#a8d4dc", `stroke="#f8f4e8" stroke-width="4"`);
const DERRICK = `<path d="M-20,0 L-5,-100 H5 L20,0 M-16,-25 H16 L-12,-50 H12 L-9,-75 H9" fill="none" stroke="#5c3a1a" stroke-width="4" stroke-linejoin="round"/>${oval(0, -102, 8, 8, "#9a6c3a", `stroke="#2e1a10" stroke-width="2"`)}`;
/**
 * Five steps from the bottom up, with half widths of 96, 79, 62, 45 and 28. Each is painted over
 * the back of the one below it. The top step is centred on x = 104, where the small hall of the
 * hills stands.
 */
const terraces = (): string =>
	many(5, (i) => {
		const half = 96 - i * 17;
		return at(
			120 - i * 4,
			140 - i * 17,
			1,
			shape(
				`M${-half},0 Q${-half},-26 0,-28 Q${half},-26 ${half},0 Q0,${20 - i * 2} ${-half},0 z`,
				i % 2 ? "#7fb454" : "#4f8c40",
			),
		);
	});

/**
 * Each key becomes a file name and each function gives a body for a picture of 240 by 180. The
 * pieces are painted in the order they are added, so the island must come first and near things
 * last.
 */
const LANDS = {
	store: () =>
		island("#d8c898") +
		at(92, 122, 1, DERRICK) +
		at(160, 118, 1.2, hut(TILES.slate)) +
		pan(58, 136) +
		pan(112, 150) +
		at(170, 150, 1.1, heap("#ffffff")) +
		at(202, 140, 0.8, heap("#ffffff")),
	mine: () =>
		island("#a8946c") +
		at(160, 122, 0.9, mountain("#7c746c")) +
		at(104, 132, 1.3, mountain("#948a7c")) +
		`<path d="M86,136 V104 H122 V136" fill="#1c100a" stroke="#a8743a" stroke-width="6"/>` +
		at(162, 156, 0.8, cart(at(0, -26, 1.3, heap("#5a6270")))) +
		at(46, 148, 0.8, boulder()),
	pasture: () =>
		island("#9cc05c") +
		at(110, 106, 0.9, fence(84)) +
		at(62, 118, 1.6, tree()) +
		at(160, 120, 1.35, hut()) +
		at(96, 150, 0.9, horse("#7a4420")) +
		at(160, 158, 0.8, horse("#f4ecdc")) +
		at(42, 144, 0.8, heap("#e0c060")),
	hills: () =>
		island("#7fa850") +
		terraces() +
		at(104, 56, 0.6, hall(1, TILES.red)) +
		at(196, 146, 0.9, hut()) +
		at(40, 146, 1, tree(BLOSSOM)),
	river: () =>
		island("#c8c490") +
		at(70, 114, 0.95, mountain("#6fa08c")) +
		oval(122, 138, 94, 24, "#4fb0a8") +
		oval(110, 138, 60, 12, "#7fd4c4") +
		at(164, 122, 0.95, hall(2, TILES.jade)) +
		at(104, 150, 0.9, boat()) +
		at(42, 142, 0.8, boulder("#6fe0a0")) +
		at(190, 154, 0.7, boulder("#6fe0a0")),
};

/**
 * The hooves stand at y = 0, so at() places the horse by its feet.
 */
function horse(coat: string): string {
	return shape(
		"M-22,-28 Q-30,-26 -30,-10 L-24,-22 L-22,0 H-17 L-14,-14 H6 L9,0 H14 L15,-20 L22,-34 L30,-29 L33,-34 L22,-46 L19,-50 L16,-44 L6,-30 z",
		coat,
	);
}

await paintAll({ lingdi: valley });
const lands = Object.entries(LANDS).map(([name, body]) => [
	name,
	() => ({ sharpness: 2, width: 240, height: 180, body: body() }),
]);
await paintAll(Object.fromEntries(lands), "res/img/lingdi", "png");
