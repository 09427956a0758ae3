/** The five daily dungeons. The keeper stands in the middle, at 940 of 1100; short phones show only the lower 600. */
import { bird, fixed, GRAIN, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boulder,
	box,
	brazier,
	cart,
	flag,
	gate,
	glow,
	hall,
	hut,
	many,
	mountain,
	oval,
	pine,
	shape,
	TILES,
	tree,
} from "./scenery";

const HEIGHT = 1100;
/**
 * The sky runs 10 below this line and the ground starts 10 above it, so the two overlap by 20 and
 * no gap can show between them.
 */
const HORIZON = 770;

interface Dungeon {
	/**
	 * Colours from the top down; the last one also tints the mist and, by day, the veil of air.
	 */
	sky: string[];
	/** The sun or the moon. */
	light: string;
	/**
	 * The far range is drawn larger and before the ground, the near one smaller and after it.
	 */
	mountains: [far: string, near: string];
	ground: string[];
	/** What stands behind the keeper; the air dims it. */
	behind: string;
	/**
	 * Drawn after the veil of air, so it keeps its full colour in front.
	 */
	beside: string;
	isNight?: boolean;
}

/**
 * The second copy is mirrored about the middle, so x becomes WIDTH - x. The thing comes as a
 * function and is called twice, so random parts inside it may differ between the two sides.
 */
const both = (x: number, y: number, scale: number, thing: () => string): string =>
	`${at(x, y, scale, thing())}<g transform="translate(${WIDTH} 0) scale(-1 1)">${at(x, y, scale, thing())}</g>`;
const stars = (): string =>
	many(110, () => oval(random(0, WIDTH), random(0, 620), 1.3, 1.3, "#fff2d6", `opacity="${fixed(random(0.2, 0.9))}"`));

function paint({ sky, light, mountains, ground, behind, beside, isNight }: Dungeon): Painting {
	// The colour of the sky at the horizon, so distant things fade into it; an empty sky falls
	// back to the light's colour.
	const haze = sky.at(-1) ?? light;
	// The order makes the depth: sky, sun or moon, far range, ground, near range, then what is
	// behind the keeper. A veil over the whole picture dims all of that, at 0.35 by night and 0.14
	// by day. The pool of light at the keeper's feet and the things beside follow undimmed, and
	// the grain goes over everything.
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(0, WIDTH, HORIZON + 10, ...sky)}
		${isNight ? stars() : bird(150, 370, 13) + bird(190, 346, 9) + bird(118, 338, 8)}
		${glow(560, 390, 300, light, 0.55)}${oval(560, 390, 50, 50, light)}${mist(430, 12, haze, 0.35)}
		${many(5, (i) => at(i * 180, HORIZON - 10, random(2.6, 3.8), mountain(mountains[0])))}${mist(HORIZON - 70, 36, haze, 0.5)}
		${band(HORIZON - 10, WIDTH, HEIGHT - HORIZON + 10, ...ground)}
		${many(6, (i) => at(i * 150 - 20, HORIZON + 6, random(1.3, 2), mountain(mountains[1])))}${mist(HORIZON, 14, haze, 0.35)}
		${behind}<rect width="${WIDTH}" height="${HEIGHT}" fill="${isNight ? "#140c24" : haze}" opacity="${isNight ? 0.35 : 0.14}"/>
		${glow(360, 940, 270, light, 0.5, 0.24)}${beside}
		<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.25"/>`;
	return { sharpness: 1.25, height: HEIGHT, body };
}

const chest = (x: number, y: number): string => box(x, y, 28, 20, "#9a2c20") + box(x + 11, y, 6, 20, "#f0c04a");
/**
 * Chests are placed by their top left corner and are 20 high, so the third, at -68, ends at -48,
 * where the lower two begin. It straddles the gap between them.
 */
const silver = (): string => cart(chest(-29, -48) + chest(1, -48) + chest(-14, -68));
const fire = (): string => brazier() + glow(0, -54, 60, "#ff9a30", 0.8) + icon("flame", 0, -42, 36, "#ffd060");
/**
 * Here y is the lower edge, unlike in chest, so one block stands on another when y drops by 24.
 */
const block = (x: number, y: number): string => box(x, y - 24, 38, 24, "#b8a8c0");
const furnace = (): string =>
	shape("M-40,0 L-30,-70 H-14 V-120 H14 V-70 H30 L40,0 z", "#6b4434") +
	glow(0, -20, 70, "#ff7a20", 0.8) +
	shape("M-17,0 V-22 a17,17 0 0 1 34,0 V0 z", "#ffc850");
/**
 * The height is a fifth of the width, which lays the ring flat on the ground round the keeper: 270
 * across gives 54 down, within the altar's 300 by 62.
 */
const ring = (radius: number): string =>
	oval(360, 940, radius, radius * 0.2, "none", `stroke="#c8b0ff" stroke-width="2.5" opacity="0.8"`);

/**
 * Each scene is a function, so its random numbers are drawn when its picture is painted. The keys
 * become the ends of the file names.
 */
const DUNGEONS: Record<string, () => Dungeon> = {
	convoy: () => ({
		sky: ["#4a7cb0", "#9cc0d0", "#f8dca0"],
		light: "#fff4c8",
		mountains: ["#a8b0b8", "#8a9888"],
		ground: ["#b8b068", "#6d7a3c"],
		behind: `<path d="M335,790 H385 Q440,900 700,1100 H20 Q280,900 335,790 z" fill="#dcc088"/>${at(360, 796, 1.5, gate(130, 2, TILES.slate))}${both(170, 846, 1.1, silver)}${both(40, 850, 2, tree)}`,
		beside: both(60, 930, 2.6, () => flag("#e0b030")) + both(90, 968, 2, silver),
	}),
	// The crane's rope ends at (90,-130). Its block is 38 wide and 24 high, so placing it at
	// (71,-106) puts the middle of its top exactly there.
	quarry: () => ({
		sky: ["#5a6a90", "#c0a098", "#f0c890"],
		light: "#ffecc0",
		mountains: ["#a8909a", "#8c7878"],
		ground: ["#b09c84", "#5c4c40"],
		behind:
			both(20, 850, 3.6, () => mountain("#8a7a78")) +
			both(
				130,
				860,
				1,
				() =>
					`<path d="M0,0 V-170 L90,-200 V-130 M0,-120 L50,-186" fill="none" stroke="#5c3a1a" stroke-width="7"/>${block(71, -106)}`,
			) +
			at(360, 815, 1.3, hut(TILES.slate)),
		beside:
			at(20, 960, 1.7, block(0, 0) + block(40, 0) + block(20, -24)) +
			at(630, 966, 2.6, boulder()) +
			icon("crystal-cluster", 570, 984, 84, "#c890f0") +
			icon("crystal-cluster", 170, 984, 60, "#c890f0"),
	}),
	forge: () => ({
		sky: ["#10101f", "#3a1c2c", "#b0482a"],
		light: "#ffc890",
		mountains: ["#4a2634", "#341c24"],
		ground: ["#54301f", "#1c100a"],
		behind: at(360, 830, 3.6, hall(1, TILES.slate, "#ffb040")) + both(150, 836, 1.1, furnace),
		beside:
			both(64, 950, 2, furnace) +
			icon("anvil", 560, 990, 100, "#6a707c") +
			icon("crossed-swords", 170, 990, 70, "#a8acb4"),
		isNight: true,
	}),
	valley: () => ({
		sky: ["#5a9ca8", "#b0d8c8", "#eef4d0"],
		light: "#fffce0",
		mountains: ["#8cb8ac", "#5c9478"],
		ground: ["#94bc68", "#3f6c38"],
		behind:
			oval(420, 826, 210, 26, "#84c8cc") +
			at(190, 830, 1.8, hut()) +
			at(560, 806, 1.3, hall(2, TILES.jade)) +
			both(50, 850, 2.4, pine),
		beside:
			both(46, 950, 5, () => tree(BLOSSOM)) +
			icon("cauldron", 570, 984, 96, "#6b5428") +
			many(40, () => oval(random(0, WIDTH), random(880, 1080), 4, 2.5, random() < 0.5 ? "#ffd8e0" : "#fff4b0")),
	}),
	// Two equal ovals 16 apart give the altar its thickness, the darker lower one showing as its
	// side. The rings share the upper one's centre.
	altar: () => ({
		sky: ["#0a0c24", "#242058", "#6a4c98"],
		light: "#e8e4ff",
		mountains: ["#38346c", "#282450"],
		ground: ["#3c3464", "#14102a"],
		behind: at(360, 810, 2.4, hall(3, TILES.jade, "#ffe090")) + both(150, 850, 2.4, () => flag("#e0b030")),
		beside:
			oval(360, 956, 300, 62, "#2a2448") +
			oval(360, 940, 300, 62, "#5a5284") +
			ring(270) +
			ring(190) +
			glow(360, 940, 200, "#c8b0ff", 0.6, 0.2) +
			both(96, 944, 1.8, fire),
		isNight: true,
	}),
};

await paintAll(
	Object.fromEntries(Object.entries(DUNGEONS).map(([name, dungeon]) => [`richang_${name}`, () => paint(dungeon())])),
);
