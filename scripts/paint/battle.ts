/** The grounds of full-screen fights, dark enough for pale heroes and bright effects, and the parts of those effects. */
import { PARTS } from "./battle-parts";
import {
	bird,
	fixed,
	GRAIN,
	gradient,
	icon,
	land,
	mist,
	type Painting,
	paintAll,
	random,
	rocks,
	SOFT,
	WIDTH,
	waves,
} from "./brush";

/**
 * The ground is painted from the horizon to here, 1180 units, and the tufts, stones and patches
 * are strewn down to this line.
 */
const HEIGHT = 1600;
/** From the top. */
const HORIZON = 420;

const many = (count: number, one: (i: number) => string): string =>
	Array.from({ length: count }, (_, i) => one(i)).join("");
/**
 * Spaces the colours evenly: five get the places 0, 0.25, 0.5, 0.75 and 1. It needs at least two,
 * since a single one would divide 0 by 0.
 */
const spread = (colors: readonly string[]) => colors.map((color, i) => [i / (colors.length - 1), color] as const);
/** How large things are at this height of the picture. */
const nearness = (y: number): number => 0.35 + (y - HORIZON) / 900;

/**
 * flat squeezes the light in height only; the gradient follows the ellipse.
 */
const glow = (x: number, y: number, far: number, color: string, opacity: number, flat = 1): string => {
	// Ids count for the whole picture, and a repeated one would give a later light the colour of
	// an earlier one. The id uses up one random number, so an added light shifts everything drawn
	// after it.
	const id = `glow${Math.round(random(0, 1e6))}`;
	return `<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity="${opacity}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient><ellipse cx="${x}" cy="${y}" rx="${far}" ry="${far * flat}" fill="url(#${id})"/>`;
};

const ridge = (count: number, low: number, high: number, wide: number, fill: string): string => {
	// The width is cut into as many slots as there are peaks, and each peak stays within the
	// middle eight tenths of its own, so they never all crowd on one side.
	const peaks = Array.from({ length: count }, (_, i) => ({
		x: ((i + random(0.1, 0.9)) * WIDTH) / count,
		width: random(wide * 0.6, wide),
		height: random(low, high),
	}));
	// The rock stands 6 above the horizon and is closed 4 below it, so its foot overlaps the seam
	// between sky and earth.
	return land(rocks(peaks, HORIZON - 6), HORIZON + 4, fill);
};

const tufts = (count: number, color: string): string =>
	many(count, () => {
		const [x, y] = [random(0, WIDTH), random(HORIZON + 20, HEIGHT)];
		// nearness grows from 0.35 at the horizon to about 1.66 at the lower edge, so a tuft
		// measures some 4 units far off and up to 36 in front.
		const size = nearness(y) * random(12, 22);
		// The middle blade, i 2, stands straight; the outer ones lean away by up to 0.72 of the
		// size.
		const blades = many(
			5,
			(i) =>
				`M${fixed(x + i * 2)},${fixed(y)} q${fixed((i - 2) * size * 0.1)},${fixed(-size * 0.6)} ${fixed((i - 2) * size * 0.36)},${fixed(-size * random(0.7, 1.1))}`,
		);
		return `<path d="${blades}" fill="none" stroke="${color}" stroke-width="${fixed(size / 9)}" stroke-linecap="round" opacity="${random(0.3, 0.7).toFixed(2)}"/>`;
	});

const stones = (count: number, light: string): string =>
	many(count, () => {
		const [x, y] = [random(0, WIDTH), random(HORIZON + 30, HEIGHT)];
		const size = nearness(y) * random(4, 12);
		// The first ellipse names no fill and is therefore black: it is the shadow, moved right
		// and down under the stone.
		return `<ellipse cx="${fixed(x + size * 0.2)}" cy="${fixed(y + size * 0.3)}" rx="${fixed(size * 1.2)}" ry="${fixed(size * 0.45)}" opacity="0.3"/><ellipse cx="${fixed(x)}" cy="${fixed(y)}" rx="${fixed(size)}" ry="${fixed(size * 0.55)}" fill="${light}" opacity="0.55"/>`;
	});

/** Lighter and darker stretches of earth. */
const patches = (light: string, dark: string): string =>
	many(44, (i) => {
		// y is drawn first because both radii depend on it. The blot filter is defined in
		// ground(), so patches only work inside a picture made there.
		const y = random(HORIZON + 50, HEIGHT);
		return `<ellipse cx="${fixed(random(0, WIDTH))}" cy="${fixed(y)}" rx="${fixed(nearness(y) * random(70, 170))}" ry="${fixed(nearness(y) * random(8, 22))}" fill="${i % 2 ? light : dark}" opacity="0.3" filter="url(#blot)"/>`;
	});

function banner(x: number, foot: number, high: number, cloth: string, way: 1 | -1): string {
	const top = foot - high;
	// way gives this width its sign, and every sideways step of the cloth is derived from it, so
	// -1 mirrors the banner. The heights use high and stay as they are.
	const wide = high * 0.36 * way;
	return `<path d="M${x},${foot} V${top - high * 0.08}" stroke="#1c100a" stroke-width="${fixed(high / 40)}"/><path d="M${x},${top} q${wide * 0.5},${-high * 0.05} ${wide},${high * 0.04} l${-wide * 0.18},${high * 0.16} l${wide * 0.2},${high * 0.18} q${-wide * 0.5},${-high * 0.08} ${-wide * 1.02},${-high * 0.02}Z" fill="${cloth}" stroke="#e8b45a" stroke-opacity="0.6"/>`;
}

/** Both armies wait at the horizon, under their banners. */
function armies(shade: string): string {
	// Each call strews 44 figures over 230 units. From -10 and from 500 they leave the middle,
	// about x 220 to 500, open.
	const spears = (from: number): string =>
		many(44, () => {
			const x = from + random(0, 230);
			const y = HORIZON + random(0, 12);
			return `<path d="M${fixed(x + 4)},${fixed(y)} l${fixed(random(-3, 3))},${fixed(-random(30, 46))}" stroke="${shade}" stroke-width="1.2"/><path d="M${fixed(x - 5)},${fixed(y)} v-13 q5,-5 10,0 v13Z" fill="${shade}"/><circle cx="${fixed(x)}" cy="${fixed(y - 19)}" r="3.4" fill="${shade}"/>`;
		});
	// The banners stand at x 26, 102 and 178, mirrored on the right, and shrink from 112 to 94 and
	// 76 towards the middle.
	const flags = many(
		3,
		(i) =>
			banner(26 + i * 76, HORIZON + 12, 112 - i * 18, "#b8342a", 1) +
			banner(694 - i * 76, HORIZON + 12, 112 - i * 18, "#34487c", -1),
	);
	// The flags come first, so that the figures stand in front of the poles.
	return flags + spears(-10) + spears(500);
}

/** A hall's roof with swept eaves. */
const roof = (x: number, y: number, wide: number, high: number, fill: string): string =>
	`<path d="M${x - wide},${y - high * 0.3} Q${x - wide * 0.66},${y - high * 0.2} ${x - wide * 0.52},${y - high} H${x + wide * 0.52} Q${x + wide * 0.66},${y - high * 0.2} ${x + wide},${y - high * 0.3} Q${x + wide * 0.9},${y} ${x + wide * 0.7},${y} H${x - wide * 0.7} Q${x - wide * 0.9},${y} ${x - wide},${y - high * 0.3}Z" fill="${fill}"/>`;

/** Pillars with light between them, under a roof. */
function hall(x: number, foot: number, wide: number, high: number, dark: string): string {
	// A bay is about 32 wide, as wide is only half the hall: 64 gives 4 bays and 5 pillars. Below
	// 8 the count rounds to 0 and the pillars get no valid place.
	const bays = Math.round(wide / 16);
	const pillars = many(
		bays + 1,
		(i) =>
			`<rect x="${fixed(x - wide + (i * wide * 2) / bays - 4)}" y="${foot - high}" width="8" height="${high}" fill="#5c1612"/>`,
	);
	// The roof is last and reaches 6 units below the top of the pillars to cover their ends.
	return `<rect x="${x - wide}" y="${foot - high}" width="${wide * 2}" height="${high}" fill="#d8883a" opacity="0.9"/>${pillars}${roof(x, foot - high + 6, wide * 1.36, high * 0.9, dark)}`;
}

/**
 * far and near are finished SVG. Both are built before ground() runs, in the order in which the
 * caller writes them, and that order decides which random numbers each gets.
 */
interface Ground {
	sky: readonly string[];
	earth: readonly string[];
	/** What falls on the middle of the field. */
	light: string;
	/**
	 * Painted over the field and its light, because what stands at the horizon reaches a little
	 * below it.
	 */
	far: string;
	/**
	 * Painted straight onto the earth, below the light.
	 */
	near: string;
}

function ground({ sky, earth, light, far, near }: Ground): Painting {
	// The sky goes 4 units past the horizon and the earth covers that strip, so no line shows
	// between them. The dark rim and the grain come last and lie over everything. The ids sky,
	// earth, blot and rim are taken, so far and near must not define them again.
	const body = `
		<defs>${SOFT}${GRAIN}${gradient("sky", spread(sky))}${gradient("earth", spread(earth))}
			<filter id="blot" x="-50%" y="-200%" width="200%" height="500%"><feGaussianBlur stdDeviation="14 5"/></filter>
			<radialGradient id="rim" cy="0.45" r="0.72"><stop offset="0.55" stop-opacity="0"/><stop offset="1" stop-opacity="0.6"/></radialGradient>
		</defs>
		<rect width="${WIDTH}" height="${HORIZON + 4}" fill="url(#sky)"/>
		<rect y="${HORIZON}" width="${WIDTH}" height="${HEIGHT - HORIZON}" fill="url(#earth)"/>
		${near}${glow(360, 760, 400, light, 0.2, 1.2)}${far}
		<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#rim)"/>
		<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.4"/>`;
	return { sharpness: 1, height: HEIGHT, body };
}

/**
 * The sun ends at y 418, just above the horizon, and the ridges painted after it cover its lower
 * part. The last two digits of the ridge colours are opacity: 66 is 40 percent and cc is 80, which
 * makes the further ridges paler.
 */
const plain = (): Painting =>
	ground({
		sky: ["#1a1c30", "#33304a", "#7a4448", "#d07a44", "#f6c47c"],
		earth: ["#70502e", "#483c24", "#3e3822", "#37311e", "#262214"],
		light: "#ffc070",
		near: patches("#8a7440", "#1e2010") + stones(46, "#8a7a5c") + tufts(150, "#8c9248"),
		far: `${glow(360, 372, 260, "#ffe0a0", 0.7, 0.6)}<circle cx="360" cy="372" r="46" fill="#fff0c4"/>${mist(270, 12, "#f0a070", 0.25)}
			${ridge(13, 40, 150, 30, "#b8685066")}${ridge(9, 16, 96, 40, "#96504acc")}${mist(392, 12, "#f0b078", 0.25)}${ridge(5, 10, 56, 100, "#64383c")}${bird(250, 270, 9)}${bird(284, 252, 7)}${bird(470, 286, 8)}
			${mist(HORIZON + 4, 16, "#e8a868", 0.22)}${armies("#2c1a1a")}`,
	});

function forest(): Painting {
	const trees = (count: number, size: number, fill: string, gap: number): string =>
		many(count, (i) => {
			const x = ((i + random(0, 1)) * WIDTH) / count;
			// Trees closer than gap to the middle are left out. The rows use 0, 90 and 220, so the
			// clearing widens towards the viewer, and in the last row only trees up to x 140 or
			// from 580 remain. A tree left out draws no number for its size.
			return Math.abs(x - 360) < gap ? "" : icon("pine-tree", x, HORIZON + size * 0.12, size * random(0.7, 1.2), fill);
		});
	return ground({
		sky: ["#0c1622", "#142a38", "#24505a", "#4c8a80", "#9cc4a4"],
		earth: ["#4c7458", "#2c4a36", "#243e2c", "#1c3224", "#122016"],
		light: "#b8f0d0",
		near: patches("#56845a", "#0c1a12") + stones(30, "#6c8478") + tufts(220, "#6ca468"),
		far: `${glow(360, 300, 220, "#e0fff0", 0.45)}<circle cx="360" cy="300" r="36" fill="#f0fbe8"/>${ridge(5, 40, 120, 80, "#3c6c68")}
			${trees(30, 90, "#2a5450", 0)}${mist(HORIZON - 4, 22, "#b4e0c8", 0.3)}${trees(18, 170, "#183834", 90)}${trees(9, 300, "#0c201e", 220)}
			${many(26, () => glow(random(0, WIDTH), random(300, 1400), 8, "#e8ff9a", 0.6))}`,
	});
}

function pass(): Painting {
	// Both peaks stand right on the edges, so only their inner halves show. The second call is
	// lower, narrower and darker and is painted later, which sets it in front.
	const cliffs = (high: number, wide: number, fill: string): string =>
		land(
			rocks(
				[
					{ x: 0, width: wide, height: high },
					{ x: WIDTH, width: wide, height: high * 0.92 },
				],
				HORIZON + 14,
			),
			HORIZON + 14,
			fill,
		);
	// The merlons end 2 units below the top of the wall, so that no gap shows between them.
	const merlons = many(26, (i) => `<rect x="${100 + i * 20}" y="${HORIZON - 88}" width="12" height="12"/>`);
	const courses = many(5, (i) => `<path d="M90,${HORIZON - 66 + i * 14} H630" stroke="#000" stroke-opacity="0.18"/>`);
	// Bends both sides of the road. The outline goes down the left side and back up the right,
	// from 60 wide at the horizon to 474 before the bends, and its last points at y 1616 lie below
	// the picture. The sides read the wave at steps of 30 and 20, so they don't bend alike.
	const rut = waves(10, 3);
	return ground({
		sky: ["#161c2c", "#28344c", "#4c5670", "#9a8484", "#e0b48c"],
		earth: ["#7c6654", "#54463c", "#463a34", "#382e2a", "#241e1c"],
		light: "#ffd8a8",
		near: `<path d="M330,${HORIZON} ${many(24, (i) => `L${fixed(330 - i * 9 + rut(i * 30))},${HORIZON + i * 52} `)}${many(24, (i) => `L${fixed(390 + (23 - i) * 9 + rut(i * 20))},${HORIZON + (23 - i) * 52} `)}Z" fill="#a88c68" opacity="0.22" filter="url(#blot)"/>${patches("#86725c", "#1c1614")}${stones(110, "#8c8078")}${tufts(50, "#8c8458")}`,
		far: `${ridge(6, 90, 200, 70, "#626078")}${mist(340, 20, "#e0c0a8", 0.25)}${hall(360, HORIZON - 82, 56, 34, "#1e1a24")}
			<g fill="#463c40"><rect x="90" y="${HORIZON - 78}" width="540" height="84"/>${merlons}</g>${courses}
			<path d="M332,${HORIZON + 6} v-36 a28,28 0 0 1 56,0 v36Z" fill="#160e0c"/>${glow(312, HORIZON - 34, 34, "#ffb050", 0.9)}${glow(408, HORIZON - 34, 34, "#ffb050", 0.9)}
			${banner(220, HORIZON - 80, 62, "#b8342a", 1)}${banner(490, HORIZON - 80, 62, "#b8342a", 1)}${cliffs(270, 150, "#38323e")}${cliffs(200, 84, "#241f28")}${mist(HORIZON + 16, 14, "#b89c84", 0.25)}`,
	});
}

function palace(): Painting {
	// The square term widens the gaps towards the viewer: the first is 16.2 units, and the row for
	// i 20 lies at y 1580. The last one falls below the picture.
	const rows = many(22, (i) => `M0,${fixed(HORIZON + 14 * i + 2.2 * i * i)} H${WIDTH} `);
	// The lanes are 44 apart at the horizon and 170 at the lower edge; the middle one, i 12, runs
	// straight down.
	const lanes = many(25, (i) => `M${360 + (i - 12) * 44},${HORIZON} L${360 + (i - 12) * 170},${HEIGHT} `);
	// Each step is 28 wider than the one above and starts 14 further left, which keeps all four
	// centred on x 360.
	const steps = many(
		4,
		(i) =>
			`<rect x="${170 - i * 14}" y="${HORIZON - 24 + i * 8}" width="${380 + i * 28}" height="8" fill="${i % 2 ? "#6c5a58" : "#84706a"}"/>`,
	);
	// The lanterns stand at 60 to 660 in steps of 120, so none is at 360, where the carpet begins.
	const lanterns = many(6, (i) => {
		const x = 60 + i * 120;
		return `${glow(x, HORIZON - 44, 46, "#ff9a40", 0.6)}<path d="M${x},${HORIZON + 6} v-44" stroke="#1c100a" stroke-width="3"/><ellipse cx="${x}" cy="${HORIZON - 46}" rx="8" ry="10" fill="#ffb860" stroke="#c8341e" stroke-width="3"/>`;
	});
	return ground({
		sky: ["#120e24", "#241a3c", "#4a2448", "#8c3444", "#d0644a"],
		earth: ["#6c5250", "#463a40", "#3a3038", "#2e262e", "#1e181e"],
		light: "#ffb080",
		near: `${patches("#6c5c60", "#181218")}<path d="${rows}${lanes}" stroke="#120c10" stroke-width="2" opacity="0.4"/>
			<path d="M326,${HORIZON} H394 L470,${HEIGHT} H250Z" fill="#7c1c18" stroke="#c8963e" stroke-width="3" opacity="0.6"/>`,
		far: `${many(40, () => `<circle cx="${fixed(random(0, WIDTH))}" cy="${fixed(random(0, 280))}" r="${fixed(random(0.6, 1.5))}" fill="#fff" opacity="0.6"/>`)}
			${ridge(5, 50, 120, 90, "#54284a")}<rect y="${HORIZON - 34}" width="${WIDTH}" height="38" fill="#4c1816"/>
			${hall(60, HORIZON - 30, 64, 32, "#22141e")}${hall(660, HORIZON - 30, 64, 32, "#22141e")}
			${hall(360, HORIZON - 104, 84, 36, "#1c101a")}${hall(360, HORIZON - 24, 144, 50, "#1c101a")}${steps}${lanterns}`,
	});
}

/** The ribbon under the word of a result, with its ends folded back. */
function ribbon(light: string, dark: string, edge: string): Painting {
	// Only the left end is drawn. The group below mirrors it, x becoming 640 - x, so 110 lands at
	// 530. The triangle without a fill is black and shades the fold.
	const end = `<path d="M110,52 L6,60 L40,100 L10,146 L124,134Z" fill="${dark}" stroke="${edge}" stroke-width="3" stroke-linejoin="round"/><path d="M78,116 L124,134 V106Z" opacity="0.6"/>`;
	// The ends come first, so that the front cloth lies over their inner edges.
	const body = `<defs>${gradient("cloth", spread([light, dark]))}</defs>${end}<g transform="translate(640 0) scale(-1 1)">${end}</g>
		<path d="M74,22 Q320,-12 566,22 L562,116 Q320,84 78,116Z" fill="url(#cloth)" stroke="${edge}" stroke-width="4" stroke-linejoin="round"/>
		<path d="M84,31 Q320,-2 556,31 M87,105 Q320,74 553,105" fill="none" stroke="${edge}" stroke-opacity="0.5" stroke-width="1.5"/>`;
	return { sharpness: 1.5, width: 640, height: 150, body };
}

await paintAll({
	jiesuan_shengli: () => ribbon("#d8442e", "#7c1610", "#ffd27a"),
	jiesuan_shibai: () => ribbon("#4c5670", "#232838", "#9aa4b8"),
	zhandou_plain: plain,
	zhandou_forest: forest,
	zhandou_pass: pass,
	zhandou_palace: palace,
});
// This call needs its own folder, or the parts would land among the large pictures.
await paintAll(PARTS, "res/armature/battle/parts");
