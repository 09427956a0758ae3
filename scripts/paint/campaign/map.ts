/** The two sheets of the campaign's map: the plains of the north, and the south along the Long River down to the sea. */
import { fixed, GRAIN, type Painting, random, SOFT } from "../brush";
import {
	at,
	BLOSSOM,
	bamboo,
	band,
	distanceTo,
	glow,
	many,
	mountain,
	palm,
	pine,
	placesOf,
	rivers,
	road,
	type Spot,
	scatter,
	trail,
	tree,
} from "../scenery";

const [WIDTH, HEIGHT] = [1600, 1086];
/**
 * Road and river go on where the sheets meet: there both have the same spot with the same neighbours. Nothing else crosses
 * the seam.
 */
const onBoth = (spots: readonly Spot[]): { north: readonly Spot[]; south: readonly Spot[] } => ({
	north: spots.map(([x, y]) => [x + WIDTH, y]),
	south: spots,
});
/**
 * The middle spot lies on the seam itself: 0 in the south becomes 1600 in the north, both at a
 * height of 66. The outer two lie beyond one sheet's edge and give the curve its direction there.
 */
const ROAD = onBoth([
	[-300, 62],
	[0, 66],
	[80, 110],
]);
const RIVER = onBoth([
	[-180, 560],
	[0, 530],
	[220, 575],
]);

interface Sheet {
	/**
	 * Name of the layout under res/ui from which the cities' places are read; the road and the
	 * clearings around cities follow from it.
	 */
	layout: string;
	/** Before the first city, and behind the last one. */
	way: readonly [readonly Spot[], readonly Spot[]];
	/**
	 * Besides being drawn, these keep mountains and plants at a distance.
	 */
	streams: readonly (readonly Spot[])[];
	/** Soft patches on the ground. */
	patches: readonly [string, string];
	/** What lies under the rivers, and what they flow into. */
	ground?: string;
	/**
	 * Painted over the rivers, so it hides their ends.
	 */
	sea?: string;
	/** Where the other sheet begins. */
	seam: number;
	/** Whether mountains stand here, and where nothing grows. */
	isHilly(spot: Spot): boolean;
	/**
	 * Without it, no spot is excluded on this account.
	 */
	isBare?(spot: Spot): boolean;
	rock(y: number): string;
	plant(spot: Spot): string;
}

function paint({ layout, way: [before, behind], streams, patches, ground = "", sea = "", ...land }: Sheet): Painting {
	const places = placesOf(`res/ui/${layout}.json`, "place", HEIGHT);
	const way = [...before, ...places, ...behind];
	// Gives what grows at a spot, or an empty string where it stays free.
	const wild = (spot: Spot): string => {
		const [x, y] = spot;
		// The smaller of two distances: to the nearest road or river, and to a ring of 75 around
		// the nearest city. A room of 38 therefore means 113 from a city. Both are measured from a
		// little above the foot, nearer to the middle of what stands there.
		const room = Math.min(
			distanceTo([way, ...streams], [x, y - 20]),
			...places.map(([px, py]) => Math.hypot(px - x, py - y + 10) - 75),
		);
		const toSeam = Math.abs(x - land.seam);
		if (room < 38 || toSeam < 20 || land.isBare?.(spot)) return "";
		// Mountains need more room than plants, also towards the seam, which they must not cross.
		// A hilly spot that is too narrow for one isn't lost: it goes on to the plants below.
		if (land.isHilly(spot) && room > 62 && toSeam > 68) return at(x, y + 20, random(0.6, 1.05), mountain(land.rock(y)));
		// The wave leaves winding glades, so that the woods don't cover the sheet evenly.
		if (Math.sin(x / 90 + y / 60) < -0.1) return "";
		return at(x, y, random(0.6, 0.9), land.plant(spot));
	};
	const patch = (): string => {
		const x = random(0, WIDTH);
		// A patch is never wider than its distance to the seam, or it would break off there: in
		// the north, one at 1500 gets a radius of at most 100.
		const radius = Math.min(random(90, 220), Math.abs(x - land.seam));
		return glow(x, random(0, HEIGHT), radius, random() < 0.5 ? patches[0] : patches[1], 0.45, 0.5);
	};
	// The order matters: the road crosses over rivers and sea, and plants come after the road.
	// Spots go 20 beyond the lower edge, so that treetops still show whose feet are below it.
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(0, WIDTH, HEIGHT, "#cdbb84", "#b4b872", "#93b064")}
		${many(60, patch)}
		${ground}${rivers(streams, 34)}${sea}${road(way, 18)}
		${scatter(1500, WIDTH, 20, HEIGHT + 20, wild)}
		<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.3"/>`;
	return { sharpness: 1.25, width: WIDTH, height: HEIGHT, body };
}

/**
 * The road comes in at the lower left, passes the cities and leaves over the seam. The shared
 * river is reversed to start beyond the seam, then turns south and leaves at the bottom.
 */
export const north = (): Painting =>
	paint({
		layout: "ditu_tu",
		way: [[[-40, 1010]], [[200, 150], [290, 66], [700, 50], ...ROAD.north]],
		streams: [
			[
				[730, -30],
				[690, 160],
				[715, 400],
				[700, 620],
				[730, 830],
				[700, 1120],
			],
			[...RIVER.north.toReversed(), [1190, 600], [1165, 790], [1185, 960], [1150, 1120]],
		],
		patches: ["#e8dca0", "#6d964c"],
		seam: WIDTH,
		isHilly: ([x, y]) => y < 150 || Math.sin(x / 170) + Math.cos(y / 110) > 0.5,
		rock: (y) => (y < 500 ? "#9a9c8a" : "#86a082"),
		plant: ([, y]) => (y < 560 ? pine() : tree(random() < 0.15 ? BLOSSOM : undefined)),
	});

/**
 * Both ends lie 60 outside the sheet, so neither the corners nor the outline's ends can be seen.
 */
const COAST: readonly Spot[] = [
	[WIDTH + 60, 410],
	[1500, 440],
	[1425, 560],
	[1440, 740],
	[1400, 920],
	[1430, HEIGHT + 60],
];
/**
 * A coarse rectangle instead of the real coast. The coast's spots go no further left than 1400, so
 * a bare strip is left before the shore.
 */
const isAtSea = ([x, y]: Spot): boolean => y > 390 && x > 1350;

/**
 * The stroke has the colour of the filling and widens the shape by half its width: the sand by 17,
 * the water by 10, which leaves a beach of 7. The darker water is moved by 36 to the right and
 * down, away from the shore.
 */
const along = (color: string, width: number, out = 0): string =>
	`<path d="${trail(COAST)} H${WIDTH + 60} z" transform="translate(${out} ${out})" fill="${color}" stroke="${color}" stroke-width="${width}" stroke-linejoin="round"/>`;
const wave = (): string =>
	`<path d="M${fixed(random(1480, WIDTH))},${fixed(random(500, HEIGHT))} q7,-7 14,0 t14,0" fill="none" stroke="#d8eef0" stroke-width="2" opacity="0.7"/>`;

export const south = (): Painting =>
	paint({
		layout: "ditu_tu2",
		way: [ROAD.south, []],
		streams: [
			[...RIVER.south, [480, 560], [720, 610], [960, 575], [1180, 610], [1440, 570]],
			[
				[480, 1120],
				[495, 900],
				[480, 720],
				[520, 590],
			],
		],
		patches: ["#cfe08c", "#4f9250"],
		seam: 0,
		// It grows greener from the seam on.
		ground: `<linearGradient id="lush"><stop offset="0" stop-color="#5fae50" stop-opacity="0"/><stop offset="0.3" stop-color="#5fae50" stop-opacity="0.35"/></linearGradient>
			<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#lush)"/>${along("#d8cf9a", 34)}`,
		sea: along("#5c9ab0", 20) + along("#4a88a4", 20, 36) + many(26, wave),
		// Apart from the northern edge, hills keep to the left of 560.
		isHilly: ([x, y]) => y < 130 || (x < 560 && Math.sin(x / 130) + Math.cos(y / 90) > 0.3),
		isBare: isAtSea,
		rock: (y) => (y < 400 ? "#8c9a88" : "#6f9a78"),
		// The plants change from north to south: pines down to 300, leafy trees down to 640, then
		// bamboo mixed with palms in the west and with green trees in the east.
		plant: ([x, y]) => {
			if (y < 300) return pine();
			if (y < 640) return tree(random() < 0.2 ? BLOSSOM : undefined);
			return x < 700 ? (random() < 0.5 ? palm() : bamboo()) : random() < 0.5 ? bamboo() : tree("#4f9a48");
		},
	});
