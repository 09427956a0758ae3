/** The land of the trials, from green hills down to the desert, and its ten places. */
import { bird, GRAIN, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boat,
	boulder,
	box,
	brazier,
	cart,
	distanceTo,
	drum,
	fence,
	flag,
	gate,
	glow,
	hall,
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
	tent,
	tree,
	wall,
} from "./scenery";

const HEIGHT = 2520;
const HORIZON = 210;
/**
 * From here down wild places nothing but a few boulders.
 */
const DESERT = 2080;

function country(): Painting {
	const places = placesOf("res/ui/tiaozhan_liebiao2.json", "pl_tzlb2_tiaozhan", HEIGHT);
	// The road goes through the places in the order in which they come and leaves beyond the lower
	// edge. Since wild keeps clear of the same places, both follow when the layout changes.
	const way: Spot[] = [...places, [300, HEIGHT + 20]];
	const water: Spot[] = [
		[760, 1560],
		[560, 1660],
		[380, 1790],
		[200, 1830],
		[-40, 1900],
	];
	// What grows at a spot, or an empty string where it stays bare.
	const wild = ([x, y]: Spot): string => {
		// The room left to the nearest obstacle: the line of road or river, or a ring around a
		// place. The ring's middle is 40 below the place and 150 is taken off, so with the limit
		// of 34 nothing grows within 184 of it. For a place at 300,1000 that is measured from
		// 300,1040.
		const room = Math.min(
			distanceTo([way, water], [x, y - 12]),
			...places.map(([px, py]) => Math.hypot(px - x, py - y + 40) - 150),
		);
		// The wave leaves slanting glades. It is below -0.5 for a third of its length, so about a
		// third of the land stays open even far from the road.
		if (room < 34 || Math.sin(x / 60 + y / 85) < -0.5) return "";
		// One number settles the whole choice, so the tests below depend on their order. Up to y
		// 1300, for instance, 0.05 gives a boulder, 0.3 a pine, 0.6 a plain tree and 0.9 one in
		// blossom.
		const kind = random();
		if (y > DESERT) return kind < 0.2 ? at(x, y, random(0.5, 1), boulder("#c49868")) : "";
		if (kind < 0.07) return at(x, y, 0.7, boulder());
		const leaves =
			y > 1300 ? ["#d0903a", "#b8562e", "#8a9a3c"][Math.floor(kind * 3)] : kind > 0.8 ? BLOSSOM : undefined;
		return at(x, y, random(0.85, 1.25), kind < 0.4 ? pine() : tree(leaves));
	};
	// Painted from far to near. The meadow starts 20 above the sky's lower end, so no gap can show
	// at the horizon. The road comes after the river and crosses over it, and the plants come
	// after both.
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(0, WIDTH, HORIZON + 10, "#4f7cb0", "#b4c4c8", "#f8dca0")}${glow(540, 150, 240, "#fff6d0", 0.95)}
		${bird(440, 60, 10)}${bird(474, 44, 7)}
		${many(6, (i) => at(i * 145, HORIZON - 4, random(1.1, 1.7), mountain("#9cb0b8")))}${mist(HORIZON - 16, 18, "#f4ecd0", 0.6)}
		${band(HORIZON - 10, WIDTH, HEIGHT - HORIZON + 10, "#b4c48c", "#7fa858", "#6d984c", "#7c9c4c", "#9ca450", "#b0a458", "#d8b878", "#dcb070")}
		${many(60, () => glow(random(0, WIDTH), random(330, HEIGHT), random(70, 160), random() < 0.5 ? "#e8e4a0" : "#4a6a3c", 0.3, 0.4))}
		${many(4, (i) => at(430 + i * 95, HORIZON + 60 + (i % 2) * 26, random(0.9, 1.3), mountain("#7f9c88")))}
		${river(water, 44)}${road(way, 24)}${scatter(1100, WIDTH, HORIZON + 100, HEIGHT + 20, wild)}
		<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.25"/>`;
	return { sharpness: 1.25, height: HEIGHT, quality: 0.8, body };
}

const [RED, BLUE, GREEN, PURPLE] = ["#c8362a", "#3f78b8", "#3f9a5a", "#8a50b0"];

/**
 * Like the other small pieces, it stands on 0,0 and grows upwards. So it can be set down by its
 * foot and scaled without leaving the ground.
 */
const chest = (): string =>
	`${box(-20, -22, 40, 22, "#a8382a")}${shape("M-20,-22 Q-20,-38 0,-38 Q20,-38 20,-22 z", "#c8503a")}${box(-4, -27, 8, 11, "#f0c04a")}`;
const die = (): string =>
	`${shape("M0,-44 L22,-34 L0,-23 L-22,-34 z", "#fffaf0")}${shape("M-22,-34 L0,-23 V2 L-22,-9 z", "#ecdcc0")}${shape("M22,-34 L0,-23 V2 L22,-9 z", "#cdb898")}
	${oval(0, -34, 5, 3, RED)}${many(2, (i) => oval(-16 + i * 10, -24 + i * 15, 2.4, 3, "#2e1a10"))}${many(3, (i) => oval(5 + i * 6, -8 - i * 8, 2.2, 2.8, "#2e1a10"))}`;
const cauldron = (): string =>
	`${many(3, (i) => box(-22 + i * 19, -18, 7, 18, "#b8862a"))}${box(-26, -62, 9, 14, "#b8862a")}${box(17, -62, 9, 14, "#b8862a")}${shape("M-31,-50 H31 Q34,-14 0,-14 Q-34,-14 -31,-50 z", "#e8b840")}<path d="M-26,-38 h8 v6 h8 v-6 h8 v6 h8 v-6 h8 v6 h8" fill="none" stroke="#7a4a12" stroke-width="2"/>`;
/**
 * Seven feathers turn around 0,0, from -72 to 72 degrees in steps of 24. The body is painted last
 * and covers the point where they meet.
 */
const peacock = (): string =>
	many(
		7,
		(i) =>
			`<g transform="rotate(${(i - 3) * 24})">${oval(0, -18, 5, 16, "#2f9a8a", `stroke="#2e1a10"`)}${oval(0, -27, 2.6, 3.2, "#f0c04a")}</g>`,
	) + shape("M-6,2 Q-8,-10 -2,-13 L-1,-20 L6,-18 L3,-15 Q9,-6 6,2 z", "#d9a23a");
const pillar = (height: number): string =>
	box(-7, -height, 14, height, "#e8d4a8") + box(-10, -height - 5, 20, 6, "#f4e4c0");
/**
 * The leaf is drawn pointing right and turned around the trunk's tip at 2,-54. The turns go from
 * -186 to 6 in steps of 48, from left over the top to right.
 */
const palm = (): string =>
	`<path d="M0,0 Q8,-26 2,-54" fill="none" stroke="#6b4422" stroke-width="5"/>${many(5, (i) => `<g transform="translate(2 -54) rotate(${i * 48 - 186})">${shape("M0,0 Q14,-12 30,3 Q14,-2 0,0 z", "#4f9a4a")}</g>`)}`;
/**
 * The half step turns the corners by 22.5 degrees, so that a flat side faces the viewer, and 0.33
 * lays the shape on the ground: a radius of 100 starts at 92.4,12.6. The pairs after the first
 * need no letter, as a path goes on with straight lines after M.
 */
const octagon = (radius: number, fill: string): string =>
	shape(
		`M${many(8, (i) => `${(Math.cos(((i + 0.5) * Math.PI) / 4) * radius).toFixed(1)},${(Math.sin(((i + 0.5) * Math.PI) / 4) * radius * 0.33).toFixed(1)} `)}z`,
		fill,
	);

/** By the tiles' tags. */
const PLACES: Record<number, () => string> = {
	1: () =>
		island("#8c8498") +
		at(62, 124, 0.8, mountain("#6c6480")) +
		at(180, 124, 0.85, mountain("#6c6480")) +
		at(120, 136, 1.25, mountain("#857c9c")) +
		glow(120, 116, 52, "#7fe8ff", 0.9) +
		shape("M100,138 V112 a20,22 0 0 1 40,0 V138 z", "#58c8f0") +
		oval(120, 120, 11, 16, "#e8fcff") +
		at(56, 150, 0.8, boulder("#b888f0")) +
		at(186, 152, 0.7, boulder("#70d8f0")),
	// The chest is placed inside the cart's own drawing, so it takes the cart's scale and stays on
	// its bed.
	2: () =>
		island("#c8a468") +
		at(54, 122, 0.85, mountain("#b87850")) +
		at(190, 120, 0.75, mountain("#a86c48")) +
		at(164, 118, 1.1, flag("#2a2228")) +
		glow(112, 86, 60, "#ffe070", 0.8) +
		at(110, 148, 1.35, cart(at(0, -27, 1, chest()))) +
		at(192, 150, 0.65, chest()) +
		many(5, (i) => oval(42 + i * 7, 146 + (i % 2) * 5, 5, 3, "#f0c04a", `stroke="#7a4a12"`)),
	3: () =>
		island("#94a088") +
		at(58, 130, 0.7, mountain()) +
		at(182, 128, 0.8, mountain()) +
		at(120, 146, 0.8, hall(4, TILES.slate)) +
		at(56, 150, 0.9, pine()) +
		at(188, 154, 0.8, pine()),
	// The stage gets its thickness from two equal ovals, a dark one 8 below the light one.
	4: () =>
		island("#c8b078") +
		at(120, 104, 0.95, hall(2, TILES.red)) +
		oval(120, 138, 84, 24, "#8a6a48", `stroke="#2e1a10" stroke-width="1.6"`) +
		oval(120, 130, 84, 24, "#e8d4a4", `stroke="#2e1a10" stroke-width="1.6"`) +
		oval(120, 130, 54, 14, "#b23a28") +
		oval(120, 130, 20, 5, "#f0c04a") +
		at(52, 112, 1.15, flag(RED)) +
		at(180, 112, 1.15, flag(BLUE)) +
		at(34, 146, 0.7, drum()) +
		at(206, 146, 0.7, drum()),
	5: () =>
		island("#88ac78") +
		at(120, 50, 1.3, peacock()) +
		at(56, 112, 0.6, hall(1, TILES.jade)) +
		at(184, 112, 0.6, hall(1, TILES.jade)) +
		at(120, 92, 0.95, hall(1, TILES.gold)) +
		at(120, 116, 1, wall(46, 20, "#c8b494")) +
		at(120, 146, 1, wall(88, 30, "#c8b494")) +
		shape("M110,94 H130 L138,150 H102 z", "#ecdcb8") +
		at(30, 146, 0.9, tree(BLOSSOM)) +
		at(212, 144, 0.9, tree(BLOSSOM)),
	// The tents are listed from back to front, by growing y, so that nearer ones overlap farther
	// ones. Without the constant tuples, coordinates and colour would share one type and the sums
	// below would not compile.
	6: () =>
		island("#98b060") +
		(
			[
				[120, 108, BLUE],
				[52, 130, GREEN],
				[188, 130, PURPLE],
				[120, 158, RED],
			] as const
		)
			.map(([x, y, cloth]) => at(x + 8, y - 24, 0.9, flag(cloth)) + at(x, y, 1, tent()))
			.join("") +
		at(68, 158, 0.7, fence(22)) +
		at(174, 158, 0.7, fence(22)),
	7: () =>
		island("#b85040") +
		glow(120, 70, 90, "#ffe070", 0.8) +
		at(120, 116, 1.25, hall(2, TILES.gold)) +
		at(36, 128, 1.2, flag("#e8b840")) +
		at(192, 128, 1.2, flag("#e8b840")) +
		at(120, 156, 0.95, cauldron()) +
		at(62, 152, 0.65, brazier()) +
		at(178, 152, 0.65, brazier()),
	8: () =>
		island("#ecc888", "#a87840") +
		shape("M84,122 L134,44 L190,122 z", "#dcb070") +
		shape("M134,44 L190,122 H150 z", "#b88850") +
		at(46, 132, 1.25, palm()) +
		at(86, 146, 1, pillar(44)) +
		at(116, 154, 1, pillar(20)) +
		at(176, 152, 0.85, tent("#78b0b8")),
	9: () =>
		island("#58a8c0", "#3a6078") +
		oval(120, 132, 40, 20, "#88d0dc") +
		at(56, 132, 0.95, gate(40, 2, TILES.red)) +
		at(184, 132, 0.95, gate(40, 2, "#3f68a8")) +
		shape("M92,112 Q120,88 148,112 V122 Q120,100 92,122 z", "#d8c8a8") +
		at(120, 160, 0.8, boat()),
	// The octagons go from large to small, as a later one covers what lies under it. The first and
	// the last flag stand at 124 and the two between them at 104, so they curve around the back of
	// the board.
	10: () =>
		island("#607888") +
		at(
			120,
			130,
			1,
			octagon(100, "#2e3c50") + octagon(80, "#e8d8b0") + octagon(60, "#2e3c50") + octagon(40, "#e8d8b0"),
		) +
		[RED, GREEN, BLUE, PURPLE]
			.map((cloth, i) => at([28, 72, 162, 204][i] ?? 0, i % 3 ? 104 : 124, 0.9, flag(cloth)))
			.join("") +
		at(108, 134, 1.5, die()) +
		at(160, 152, 0.85, die()),
};

await paintAll({ zhengzhan: country });
/**
 * Each body is called only within its function, so a place is drawn when paintAll asks for it. The
 * size of 240 by 180 belongs to the coordinates above, which are laid out around x 120.
 */
const places = Object.entries(PLACES).map(([tag, body]) => [
	tag,
	() => ({ sharpness: 2.25, width: 240, height: 180, body: body() }),
]);
// A call of its own, because the places go to another folder than the land. They have no
// background around their island, and png can keep that part transparent.
await paintAll(Object.fromEntries(places), "res/img/tiaozhan", "png");
