/** The farmland of the manors in autumn, their road, the six of them, and the patrol's horse. */
import { bird, GRAIN, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boat,
	box,
	brazier,
	cart,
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
	placesOf,
	road,
	type Spot,
	scatter,
	shape,
	TILES,
	trail,
	tree,
	wall,
} from "./scenery";

/**
 * The order counts: yard takes the second colour for its large tree and the manor court the third.
 */
const LEAVES = ["#d8903a", "#c45a30", "#e0b848", "#6c9444"];
const autumnTree = (): string => tree(LEAVES[Math.floor(random(0, LEAVES.length))]);

/** Sky, hills and fields down to the painting's lower edge. */
function farmland(horizon: number, height: number): string {
	const field = ([x, y]: Spot): string => {
		// The furrows start at -50, -30, -10, 10 and 30 and have the same slant as the sides of
		// the field, so they stay within its outline.
		const furrows = many(5, (i) => `M${-50 + i * 20},0 l18,-30`);
		const crop = `<path d="M-60,0 l18,-30 h100 l-18,30 z" fill="${random() < 0.5 ? "#e4c458" : "#8fac54"}"/><path d="${furrows}" stroke="#6b5420" opacity="0.3" stroke-width="2"/>`;
		// Fields grow towards the viewer. With the horizon at 190 the factor is 0.5 there and 1.6
		// at 1400; in yard, with only 200 of ground, it stays below 0.7.
		return `<g opacity="0.75">${at(x, y, 0.5 + (y - horizon) / 1100, crop)}</g>`;
	};
	// The sky reaches 10 below the horizon so that no gap shows above the ground painted over it.
	// Hills and trees are placed up to x 725, just past the right edge. The number of fields
	// follows the depth of the ground: 1210 / 36 is about 34 for map, 200 / 36 about 6 for yard.
	return `<defs>${SOFT}${GRAIN}</defs>${band(0, WIDTH, horizon + 10, "#4a7cb0", "#a0c0d0", "#f6e2b0")}${glow(170, horizon - 90, 280, "#fff6d0", 0.9)}
		${many(6, (i) => at(i * 145, horizon, random(1.1, 1.7), mountain("#9caeb4")))}${mist(horizon - 10, 16, "#f4ecd0", 0.6)}
		${band(horizon, WIDTH, height - horizon, "#d0cc8c", "#a8b05c", "#7c9444")}${scatter((height - horizon) / 36, WIDTH, horizon + 30, height, field)}
		${many(26, (i) => at(i * 29, horizon + random(4, 16), random(0.5, 0.75), autumnTree()))}`;
}
/**
 * The filter it refers to is defined by farmland, so it works only in a body that holds farmland
 * too.
 */
const grain = (height: number): string =>
	`<rect width="${WIDTH}" height="${height}" filter="url(#grain)" opacity="0.25"/>`;

/**
 * The sine leaves out many of the 200 places, so the trees gather in slanting belts with open
 * fields between. At x 0, y 240 it is about 0.82 and a tree is drawn at 0.67 of its size. Places
 * go down to 1420, below the edge, so that crowns still show there.
 */
function map(): Painting {
	const grove = ([x, y]: Spot): string =>
		Math.sin(x / 80 + y / 110) < 0.2 ? "" : at(x, y, 0.55 + y / 2000, autumnTree());
	return {
		sharpness: 1.5,
		height: 1400,
		body: farmland(190, 1400) + scatter(200, WIDTH, 240, 1420, grove) + grain(1400),
	};
}

/** A picture of its own, as the manors move with the phone's height. Its lower edge is 340 below the first one. */
function way(): Painting {
	// Each place is moved 112 to the right and 60 up before the road is laid through it: 100, 200
	// becomes 212, 140.
	const manors = placesOf("res/ui/tiaozhan_ldxl_lingdixunluo2.json", "pl_tzldxl2_lingdi", 1001).map(
		([x, y]): Spot => [x + 112, y - 60],
	);
	// The road follows this order. It begins at 1120, below the painting's edge, passes the first
	// three manors, takes two fixed bends and goes on to the rest. A different order from placesOf
	// would send it criss-cross.
	const spots: Spot[] = [[330, 1120], [250, 900], ...manors.slice(0, 3), [520, 420], [330, 430], ...manors.slice(3)];
	// The dark stroke is wider than the 24 given to the road painted over it, and what remains
	// visible is its rim.
	return {
		sharpness: 1,
		height: 1100,
		body: `<path d="${trail(spots)}" fill="none" stroke="#6b4a22" stroke-width="33"/>${road(spots, 24)}`,
	};
}

function yard(): Painting {
	// The lane starts and ends 20 outside the picture, so its ends are not seen.
	const lane: Spot[] = [
		[-20, 1050],
		[220, 1046],
		[480, 1060],
		[740, 1040],
	];
	const body = `${farmland(900, 1100)}${bird(420, 640, 11)}${bird(456, 622, 8)}${bird(130, 520, 9)}${mist(480, 20, "#ffffff", 0.25)}
		${at(120, 1000, 1.3, fence(100))}${road(lane, 56)}${at(24, 1010, 3, tree(LEAVES[1]))}${grain(1100)}`;
	return { sharpness: 1.5, height: 1100, body };
}

/**
 * The straight spokes reach 28 from the hub and the slanting ones about 28.3, so all stand equally
 * far beyond the rim. It is drawn around 0, 0 for at to place.
 */
const millWheel = (): string =>
	`${oval(0, 0, 24, 24, "none", `stroke="#5c3a1a" stroke-width="6"`)}<path d="M-28,0 H28 M0,-28 V28 M-20,-20 L20,20 M20,-20 L-20,20" stroke="#7a4a22" stroke-width="4"/>`;

/**
 * Each is laid out on 240 by 180, and what is added later covers what came before. They are
 * functions so that the random parts are drawn when a manor is painted.
 */
const MANORS: Record<string, () => string> = {
	farm: () =>
		island("#a0c060") +
		at(60, 120, 2, tree(BLOSSOM)) +
		at(184, 122, 1.8, tree(BLOSSOM)) +
		at(122, 134, 1.9, hut()) +
		at(120, 158, 0.9, fence(66)),
	// The pond comes before the wheel, whose lower end at 144 therefore dips into the water.
	mill: () =>
		island("#98b85c") +
		oval(160, 142, 56, 15, "#5c9ab0") +
		at(48, 128, 2.1, tree("#8cb454")) +
		at(116, 132, 1.9, hut(TILES.slate)) +
		at(172, 116, 1, millWheel()) +
		at(84, 158, 0.6, cart("")),
	ford: () =>
		island("#b0a878") +
		oval(120, 148, 84, 13, "#5c9ab0") +
		at(116, 128, 1.25, gate(58, 1, TILES.slate)) +
		at(36, 136, 0.7, brazier()) +
		at(204, 134, 1.1, flag()) +
		at(150, 158, 0.7, boat()),
	// The red door comes last. It is 24 wide around the middle at 120 and ends at 152, where the
	// wall stands.
	court: () =>
		island("#9cb860") +
		at(48, 122, 1.8, tree()) +
		at(192, 122, 1.8, tree(LEAVES[2])) +
		at(120, 132, 1.35, hall(2, TILES.jade)) +
		at(120, 152, 1, wall(78, 12, "#ecdcb8")) +
		box(108, 132, 24, 20, "#a82c20"),
	keep: () =>
		island("#a09878") +
		at(44, 118, 1.3, pine()) +
		at(198, 118, 1.3, pine()) +
		at(120, 146, 1.3, gate(64, 2, TILES.red)) +
		at(44, 100, 0.8, flag("#e0b030")) +
		at(190, 100, 0.8, flag("#e0b030")),
	// The key does not hide the imported hall; the calls inside still reach the function.
	hall: () =>
		island("#d8c898") +
		at(54, 128, 0.7, hall(2, TILES.gold)) +
		at(186, 128, 0.7, hall(2, TILES.gold)) +
		at(120, 154, 1, wall(58, 12, "#f0e8d8")) +
		at(120, 138, 1.05, hall(3, TILES.gold)),
};

/** At one of four moments of its trot; it looks to the right. */
function horse(coat: string, dark: string, moment: number): Painting {
	// Gives about 14.7, 21.5, -14.7 and -21.5 for the four moments. Without the 0.6 the moments 0
	// and 2 would both be 0 and look the same.
	const swing = Math.sin((moment * Math.PI) / 2 + 0.6) * 26;
	const leg = (x: number, turn: number, fill: string): string =>
		`<g transform="translate(${x} 140) rotate(${turn})">${shape("M-14,-6 H14 L7,36 L8,62 H-6 L-7,36 z", fill)}${box(-8, 60, 18, 10, "#2e1a10")}</g>`;
	// Legs move in diagonal pairs, as in a trot: 98 with 194, and 84 with 182. The dark ones are
	// those of the far side and come first; the body comes after all four and covers where they
	// join it.
	const body = `${oval(140, 212, 100, 7, "#1a1008", `opacity="0.25"`)}${leg(98, -swing, dark)}${leg(182, swing, dark)}
		${shape(`M62,104 Q24,92 ${14 + swing / 4},150 Q44,146 66,122 z`, dark)}${leg(84, swing, coat)}${leg(194, -swing, coat)}
		${shape("M206,32 Q176,50 172,98 L200,92 z", dark)}
		${shape("M58,118 Q58,90 96,92 Q140,102 182,92 Q194,50 214,32 L216,12 L230,28 Q250,34 282,70 Q288,90 268,92 L236,78 Q228,104 216,136 Q206,160 170,160 H100 Q58,158 58,118 z", coat)}
		${shape("M100,92 Q138,102 174,93 L170,146 Q136,154 104,146 z", "#b23a28")}<path d="M106,138 Q136,146 168,138" fill="none" stroke="#f0c04a" stroke-width="5"/>
		<path d="M268,58 L256,84 Q210,104 172,96 M228,34 L238,76" fill="none" stroke="#b23a28" stroke-width="3.5"/>${oval(246, 52, 4.5, 5.5, "#1a0c08")}`;
	return { sharpness: 1.5, width: 300, height: 220, body };
}

/**
 * The const assertion keeps each entry a pair, so coat and dark are known to be there when it is
 * taken apart below.
 */
const COATS = { bay: ["#9a5a2c", "#54301a"], white: ["#f4ecdc", "#b8ac98"] } as const;
/**
 * Makes eight entries, from bay0 to bay3 and from white0 to white3.
 */
const horses = Object.entries(COATS).flatMap(([name, [coat, dark]]) =>
	[0, 1, 2, 3].map((moment) => [`${name}${moment}`, () => horse(coat, dark, moment)]),
);
const manors = Object.entries(MANORS).map(([name, body]) => [
	name,
	() => ({ sharpness: 2, width: 240, height: 180, body: body() }),
]);

await paintAll({ zhuangyuan: map, zhuangyuan_lu: way, zhuangyuan_yuan: yard });
await paintAll(Object.fromEntries(manors), "res/img/zhuangyuan", "png");
await paintAll(Object.fromEntries(horses), "res/armature/newUIAnim/xunluo_tanke");
