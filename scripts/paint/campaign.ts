/** The campaign map, its kinds of cities, and the grounds of the boss's and the sweep's pop-ups. */
import { bird, GRAIN, icon, type Painting, paintAll, random, SOFT } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boat,
	box,
	brazier,
	distanceTo,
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

function map(): Painting {
	const [width, height] = [1600, 1086];
	const places = placesOf("res/ui/ditu_tu.json", "place", height);
	const way: Spot[] = [[-40, 1010], ...places, [120, 150], [-40, 170]];
	const rivers: Spot[][] = [
		[
			[730, -30],
			[690, 160],
			[715, 400],
			[700, 620],
			[730, 830],
			[700, 1120],
		],
		[
			[1640, 520],
			[1420, 560],
			[1190, 600],
			[1165, 790],
			[1185, 960],
			[1150, 1120],
		],
	];
	const wild = (spot: Spot): string => {
		const [x, y] = spot;
		const room = Math.min(
			distanceTo([way, ...rivers], [x, y - 20]),
			...places.map(([px, py]) => Math.hypot(px - x, py - y + 10) - 75),
		);
		if (room < 38) return "";
		const isHilly = y < 150 || Math.sin(x / 170) + Math.cos(y / 110) > 0.5;
		if (isHilly && room > 62) return at(x, y + 20, random(0.6, 1.05), mountain(y < 500 ? "#9a9c8a" : "#86a082"));
		if (Math.sin(x / 90 + y / 60) < -0.1) return "";
		return at(x, y, random(0.6, 0.9), y < 560 ? pine() : tree(random() < 0.15 ? BLOSSOM : undefined));
	};
	const body = `<defs>${SOFT}${GRAIN}</defs>${band(0, width, height, "#cdbb84", "#b4b872", "#93b064")}
		${many(60, () => glow(random(0, width), random(0, height), random(90, 220), random() < 0.5 ? "#e8dca0" : "#6d964c", 0.45, 0.5))}
		${rivers.map((line) => river(line, 34)).join("")}${road(way, 18)}
		${scatter(1500, width, 20, height + 20, wild)}
		<rect width="${width}" height="${height}" filter="url(#grain)" opacity="0.3"/>`;
	return { sharpness: 1.25, width, height, body };
}

const cloud = (): Painting => ({
	sharpness: 1,
	width: 320,
	height: 120,
	body: many(9, (i) => glow(60 + i * 25, 60 + random(-12, 12), random(45, 60), "#ffffff", 0.7, 0.6)),
});

/** A gate at nightfall; a figure lights its two braziers. */
function cityGate(): Painting {
	const width = 654;
	const body = `${band(0, width, 300, "#1e1830", "#5a2a3a", "#c8582e")}${glow(327, 220, 330, "#ffb050", 0.7)}
		${many(7, (i) => at(i * 110, 270, random(1.3, 1.9), mountain("#4a2838")))}
		${[40, 614].map((x) => at(x, 222, 1.2, hall(1, TILES.slate, "#ffc868"))).join("")}
		${[150, 500].map((x) => at(x, 220, 1.3, flag())).join("")}
		${at(327, 290, 2.2, gate(160, 2, TILES.slate, "#ffc868"))}
		<rect width="${width}" height="292" fill="#24101c" opacity="0.42"/>
		${band(290, width, 110, "#4a2c20", "#24140e")}${glow(327, 338, 260, "#ff9a40", 0.5, 0.22)}
		${[97, 557].map((x) => at(x, 332, 1.3, brazier())).join("")}`;
	return { sharpness: 1.5, width, height: 400, body };
}

/** Riders on a plain in the morning. */
function sweep(): Painting {
	const width = 654;
	const rider = (x: number, foot: number, size: number, ink: string): string =>
		glow(x - size * 0.5, foot - 8, size * 0.6, "#f8e0a8", 0.7, 0.35) + icon("mounted-knight", x, foot, size, ink);
	const body = `${band(0, width, 210, "#6a9ac0", "#d8d0b0", "#ffd890")}${glow(500, 160, 240, "#fff4c8", 0.95)}
		${bird(130, 60, 11)}${bird(165, 44, 8)}${many(7, (i) => at(i * 112, 204, random(0.7, 1.3), mountain("#a8a8a4")))}
		${band(200, width, 120, "#c8b870", "#7a8a44")}${at(580, 212, 0.6, gate(70, 1, TILES.slate))}
		${many(7, (i) => rider(20 + i * 72, 226 + (i % 2) * 6, 54, "#8a6c48"))}${[60, 200, 420].map((x) => at(x, 214, 0.8, flag())).join("")}
		${rider(70, 296, 120, "#4a2e1c")}${rider(180, 276, 96, "#5c3c24")}${rider(540, 290, 112, "#4a2e1c")}`;
	return { sharpness: 1.5, width, height: 320, body };
}

const GRASS = "#8fb05c";
const EARTH = "#cdb47c";
const WATER = `<path d="M14,140 Q70,118 120,140 T228,136 Q200,166 120,166 Q40,164 14,140 z" fill="#5c9ab0"/>`;
const CITIES = {
	village: () =>
		island(GRASS) +
		at(150, 112, 1.2, tree(BLOSSOM)) +
		at(105, 118, 1.2, hut()) +
		at(40, 132, 1, tree()) +
		at(180, 140, 1, hut()) +
		at(78, 150, 1, hut()) +
		at(140, 158, 0.8, fence(30)),
	town: () =>
		island(EARTH) +
		at(62, 116, 0.7, hall(1, TILES.slate)) +
		at(178, 116, 0.7, hall(1, TILES.slate)) +
		at(120, 152, 1.1, gate(78, 1, TILES.slate)) +
		at(200, 116, 0.7, flag()),
	capital: () =>
		island(EARTH) +
		at(120, 112, 0.8, wall(100, 24)) +
		at(52, 122, 0.6, hall(2, TILES.gold)) +
		at(188, 122, 0.6, hall(2, TILES.gold)) +
		at(120, 154, 1.25, gate(72, 2, TILES.gold)),
	pass: () =>
		island(EARTH) +
		at(62, 132, 0.95, mountain("#948c7c")) +
		at(178, 132, 0.95, mountain("#948c7c")) +
		at(120, 152, 1.1, gate(52, 2, TILES.red)) +
		at(36, 148, 0.7, pine()) +
		at(202, 148, 0.7, pine()),
	camp: () =>
		island(EARTH) +
		at(120, 104, 0.9, fence(80)) +
		at(150, 110, 1.3, flag()) +
		at(116, 126, 1.4, tent()) +
		at(56, 144, 1, tent()) +
		at(182, 146, 1, tent()) +
		at(116, 162, 0.8, flag("#e0b030")),
	ferry: () =>
		island(GRASS) +
		WATER +
		at(170, 116, 1.1, tree()) +
		at(96, 122, 1, hall(2, TILES.slate)) +
		box(86, 124, 20, 26, "#9a6c3a") +
		at(160, 154, 1, boat()) +
		at(52, 148, 0.6, boat()),
	temple: () =>
		island(GRASS) +
		at(56, 126, 1.3, pine()) +
		at(186, 126, 1.3, pine()) +
		shape("M74,150 l6,-10 h80 l6,10 z", "#b8a888") +
		at(120, 140, 1, hall(3, TILES.jade)) +
		at(46, 150, 0.8, flag("#e0b030")) +
		at(182, 154, 0.8, flag("#e0b030")),
	fields: () =>
		island("#d9b850") +
		many(4, (i) => oval(120, 132 + i * 8, 96 - i * 14, 1.5, "#9a7a28")) +
		at(70, 118, 1, hut()) +
		at(146, 122, 1.05, hall(1, TILES.straw)) +
		at(204, 134, 0.9, tree()) +
		many(5, (i) => icon("wheat", 60 + i * 28, 158, 26, "#8a6420")),
};

await paintAll({ ditu: map, yun: cloud, guanqia_chengmen: cityGate, guanqia_saodang: sweep });
const cities = Object.entries(CITIES).map(([name, body]) => [
	name,
	() => ({ sharpness: 1.5, width: 240, height: 180, body: body() }),
]);
await paintAll(Object.fromEntries(cities), "res/img/city", "png");
