/** Where a hero is shown: a palace terrace between red pillars, at dusk and by night. */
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
	times,
} from "./brush";

const HEIGHT = 860;
/** Where the floor begins, and where the hero's feet are. */
const RAIL = 560;
/**
 * The centre of the dais in terrace(). It is 100 below the rail, so the hero stands well in front
 * of it.
 */
const FEET = 660;

/**
 * The colours of one time of day. The shapes are the same for both, so a new hour needs only
 * another such object.
 */
interface Hour {
	sky: [string, string, string, string];
	disc: string;
	far: string;
	near: string;
	haze: string;
	floor: [string, string];
	/**
	 * Also decides between day and night: above 100, distance() leaves out the birds and lets the
	 * stars come further down.
	 */
	stars: number;
}

const DUSK: Hour = {
	sky: ["#1d1626", "#4a2634", "#8f4030", "#d08444"],
	disc: "#e9a04e",
	far: "#7a3a36",
	near: "#46232a",
	haze: "#d98a50",
	floor: ["#6a3d24", "#1e110b"],
	stars: 30,
};
const NIGHT: Hour = {
	sky: ["#0a0c1c", "#161c3c", "#2a3462", "#55588a"],
	disc: "#8f9cd0",
	far: "#2c3460",
	near: "#191d3a",
	haze: "#6a74b0",
	floor: ["#383452", "#12101c"],
	stars: 220,
};

/**
 * Paints what lies beyond the rail, from back to front, with haze between the far and near peaks
 * to part them. It needs the halo gradient that stage() defines.
 */
function distance({ disc, far, near, haze, stars }: Hour): string {
	// The rocks stand on 540, but their land is filled down to 570. The floor, painted later from
	// 560, covers the rest, so no sky shows between.
	const peaks = (...all: [x: number, width: number, height: number][]) =>
		rocks(
			all.map(([x, width, height]) => ({ x, width, height })),
			RAIL - 20,
		);
	// By night the stars reach down to 480, at dusk only to 300, which keeps them out of the
	// bright lower sky.
	const star = (): string =>
		`<circle cx="${fixed(random(0, 720))}" cy="${fixed(random(0, stars > 100 ? 480 : 300))}" r="${fixed(random(0.5, 1.6))}" fill="#fff0d8" opacity="${random(0.2, 0.85).toFixed(2)}"/>`;
	return `
		${times(stars, star)}
		<circle cx="360" cy="440" r="330" fill="url(#halo)"/>
		<circle cx="360" cy="440" r="170" fill="${disc}" opacity="0.42"/>
		${mist(330, 10, haze, 0.2)}${stars > 100 ? "" : bird(520, 270, 12) + bird(552, 252, 9) + bird(196, 300, 9)}
		${land(peaks([110, 44, 190], [200, 40, 110], [540, 40, 130], [630, 50, 220]), RAIL + 10, far)}
		${mist(500, 22, haze, 0.36)}
		${land(peaks([40, 70, 130], [170, 70, 56], [560, 80, 62], [700, 60, 120]), RAIL + 10, near)}
		${icon("pagoda", 566, RAIL - 76, 76, near)}${icon("pine-tree", 160, RAIL - 70, 46, near)}`;
}

/**
 * Rail first, then floor, then dais: the floor covers the lower ends of the posts, which reach 2
 * below its edge.
 */
function terrace(): string {
	const post = (x: number): string =>
		`<rect x="${x - 6}" y="${RAIL - 54}" width="12" height="56"/><circle cx="${x}" cy="${RAIL - 58}" r="8"/>`;
	// The joints spread from 62 apart at the rail to 190 at the bottom, and the eighth, i = 7, is
	// upright. They share their vanishing direction with the middle of the dais.
	const joint = (i: number): string => `M${360 + (i - 7) * 62},${RAIL} L${360 + (i - 7) * 190},${HEIGHT}`;
	// The square makes the gaps grow towards the viewer: 574, 597, 638, 697 and 774 for the first
	// five.
	const course = (i: number): string => `M0,${RAIL + 14 + i * i * 9 + i * 14} H720`;
	// The height is a fifth of the width, 35.2 for 176, so the rings appear to lie flat on the
	// same floor.
	const ring = (rx: number, y: number, more: string): string =>
		`<ellipse cx="360" cy="${y}" rx="${rx}" ry="${fixed(rx * 0.2)}" ${more}/>`;
	// The second ring is the dais' side: it has the same width as the top and lies 14 lower, so
	// just its lower rim shows. The blurred one before it is the shadow.
	return `
		<g fill="#24120f">${times(10, (i) => post(i * 80))}<rect y="${RAIL - 42}" width="720" height="7"/><rect y="${RAIL - 16}" width="720" height="18"/>
			${times(36, (i) => `<rect x="${i * 20 - 2}" y="${RAIL - 38}" width="4" height="24"/>`)}</g>
		<rect y="${RAIL}" width="720" height="${HEIGHT - RAIL}" fill="url(#floor)"/>
		<path d="${times(15, joint)}${times(6, course)}" stroke="#0e0704" stroke-width="1.6" opacity="0.4"/>
		${ring(210, FEET + 20, 'fill="#0e0704" opacity="0.6" filter="url(#soft)"')}
		${ring(176, FEET + 14, 'fill="#3a1410" stroke="#8a6028" stroke-width="2"')}
		${ring(176, FEET, 'fill="url(#dais)" stroke="#d9a850" stroke-width="3"')}
		${ring(150, FEET, 'fill="none" stroke="#d9a850" stroke-width="3" stroke-dasharray="16 7" opacity="0.6"')}
		${ring(124, FEET, 'fill="none" stroke="#d9a850" stroke-width="1.4" opacity="0.6"')}`;
}

/**
 * The shaft ends at 610, below the rail's 560, which brings the pillar in front of it. The base
 * starts at 604 and hides the cut.
 */
const pillar = (x: number): string => `
	<rect x="${x - 24}" width="48" height="${RAIL + 50}" fill="url(#pillar)"/>
	${[250, 262, RAIL + 16].map((y) => `<rect x="${x - 25}" y="${y}" width="50" height="6" fill="#a87a34"/>`).join("")}
	<path d="M${x - 28},${RAIL + 44} h56 l8,24 h-72 z" fill="#2a1a14" stroke="#6b4a22" stroke-width="1.5"/>`;

/**
 * The gradients belong here because distance(), terrace() and pillar() refer to them by id and
 * would lose their fills in a picture without them. The darkened edges and the grain go on last,
 * over the whole scene.
 */
function stage(hour: Hour): Painting {
	const body = `
		<defs>${SOFT}${GRAIN}
			${gradient("sky", [
				[0, hour.sky[0]],
				[0.4, hour.sky[1]],
				[0.75, hour.sky[2]],
				[1, hour.sky[3]],
			])}
			${gradient("floor", [
				[0, hour.floor[0]],
				[0.7, hour.floor[1]],
			])}
			<linearGradient id="pillar"><stop offset="0" stop-color="#2e0b08"/><stop offset="0.55" stop-color="#7c2016"/><stop offset="1" stop-color="#360d09"/></linearGradient>
			<radialGradient id="dais"><stop offset="0" stop-color="#a8452a"/><stop offset="1" stop-color="#5e1c14"/></radialGradient>
			<radialGradient id="halo"><stop offset="0" stop-color="${hour.disc}" stop-opacity="0.5"/><stop offset="1" stop-color="${hour.disc}" stop-opacity="0"/></radialGradient>
			<radialGradient id="edges" cy="0.58" r="0.7"><stop offset="0.5" stop-color="#0e0704" stop-opacity="0"/><stop offset="1" stop-color="#0e0704" stop-opacity="0.7"/></radialGradient>
		</defs>
		<rect width="720" height="${RAIL}" fill="url(#sky)"/>
		${distance(hour)}${terrace()}${pillar(40)}${pillar(680)}
		<rect width="720" height="${HEIGHT}" fill="url(#edges)"/>
		<rect width="720" height="${HEIGHT}" filter="url(#grain)" opacity="0.3"/>`;
	return { sharpness: 1.25, height: HEIGHT, body };
}

await paintAll({ zhenrong_huanghun: () => stage(DUSK), zhenrong_xingye: () => stage(NIGHT) });
