/** Where the army is drawn up: the drill ground before the camp's gate, and the stone that each hero stands on. */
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

/**
 * The drawing is 720 wide as well, so 360 is the middle on which gate, road and paving are
 * centred.
 */
const HEIGHT = 720;
/** Where the ground meets the palisade. */
const FENCE = 190;
const TIMBER = "#2a150f";

/**
 * Needs the `sun` gradient that `drillGround` defines. The paler range is painted first, then
 * mist, then the darker one, which makes it look nearer. No peak is placed between 190 and 520, so
 * the sun stays free behind the gate.
 */
function hills(): string {
	const peaks = (...all: [x: number, width: number, height: number][]) =>
		rocks(
			all.map(([x, width, height]) => ({ x, width, height })),
			FENCE - 20,
		);
	return `
		<circle cx="360" cy="150" r="240" fill="url(#sun)"/>
		${land(peaks([70, 50, 120], [190, 44, 76], [520, 46, 90], [650, 56, 130]), FENCE, "#84443a")}
		${mist(150, 14, "#e09a58", 0.36)}
		${land(peaks([10, 70, 70], [140, 60, 40], [600, 70, 46], [720, 50, 80]), FENCE, "#52292a")}
		${bird(470, 54, 10)}${bird(498, 42, 7)}${bird(236, 60, 8)}`;
}

function palisade(): string {
	// Stakes are 11 wide and 12 apart. Those from `i` 26 to 33 are left out, which opens a gap
	// from 311 to 408 for the gate, whose posts stand at its two sides.
	const stake = (i: number): string => {
		const [x, top] = [i * 12, FENCE - random(38, 46)];
		return Math.abs(x + 5 - 360) < 44 ? "" : `<path d="M${x},${FENCE} V${fixed(top)} l5.5,-8 l5.5,8 V${FENCE} z"/>`;
	};
	// Symmetrical about 360: the three upper pieces add up to twice `half`, and the underside is
	// 14 shorter at either end.
	const roof = (half: number, y: number): string =>
		`<path d="M${360 - half},${y - 8} q${half * 0.45},6 ${half * 0.6},-20 h${half * 0.8} q${half * 0.15},26 ${half * 0.6},20 l-14,12 h${28 - 2 * half} z"/>`;
	const banner = (x: number): string =>
		`<rect x="${x - 1.5}" y="${FENCE - 112}" width="3" height="114" fill="${TIMBER}"/><path d="M${x + 2},${FENCE - 108} q16,-5 34,3 l-7,9 l8,9 l-8,9 l7,10 q-18,-8 -34,-2 z" fill="#b8342a" stroke="#e0a850" stroke-width="1.4"/>`;
	return `
		<rect x="318" y="${FENCE - 70}" width="84" height="70" fill="#f0b060" opacity="0.5"/>
		<g fill="${TIMBER}">${times(61, stake)}${roof(92, FENCE - 72)}${roof(62, FENCE - 108)}
			<path d="M310,${FENCE} v-74 h12 v74 z M398,${FENCE} v-74 h12 v74 z M330,${FENCE - 94} v-14 h60 v14 z"/></g>
		${[60, 190, 500, 630].map(banner).join("")}`;
}

function ground(): string {
	// Joints are 44 apart at the palisade and 120 at the lower edge, so they seem to run towards
	// the viewer; number 9 goes straight down the middle.
	const joint = (i: number): string => `M${360 + (i - 9) * 44},${FENCE} L${360 + (i - 9) * 120},${HEIGHT}`;
	// The gaps grow by 10 each time, as 19, 29, 39, which makes the near slabs look deeper.
	const course = (i: number): string => `M0,${FENCE + 10 + i * i * 5 + i * 14} H720`;
	const brazier = (x: number): string =>
		`<circle cx="${x}" cy="${FENCE - 8}" r="60" fill="url(#sun)"/>${icon("fire-bowl", x, FENCE + 20, 46, "#ffb75a")}`;
	return `
		<rect y="${FENCE}" width="720" height="${HEIGHT - FENCE}" fill="url(#ground)"/>
		<path d="${times(19, joint)}${times(10, course)}" stroke="#1a0d06" stroke-width="1.5" opacity="0.28"/>
		<path d="M322,${FENCE} h76 L560,${HEIGHT} H160 z" fill="url(#light)"/>
		${brazier(276)}${brazier(444)}`;
}

function drillGround(): Painting {
	// Ground comes after the palisade and covers the feet of its banners. The dark edges and the
	// grain go over everything, so that they bind the layers together.
	const body = `
		<defs>${SOFT}${GRAIN}
			${gradient("sky", [
				[0, "#3a2236"],
				[0.55, "#9a4a34"],
				[1, "#e09a50"],
			])}
			${gradient("ground", [
				[0, "#7a4a2a"],
				[0.4, "#4e2e1b"],
				[1, "#24140c"],
			])}
			${gradient("light", [
				[0, "#ffc070", 0.3],
				[1, "#ffc070", 0],
			])}
			<radialGradient id="sun"><stop offset="0" stop-color="#ffc878" stop-opacity="0.65"/><stop offset="1" stop-color="#ffc878" stop-opacity="0"/></radialGradient>
			<radialGradient id="edges" cy="0.4" r="0.75"><stop offset="0.5" stop-color="#0e0704" stop-opacity="0"/><stop offset="1" stop-color="#0e0704" stop-opacity="0.6"/></radialGradient>
		</defs>
		<rect width="720" height="${FENCE}" fill="url(#sky)"/>
		${hills()}${palisade()}${ground()}
		<rect width="720" height="${HEIGHT}" fill="url(#edges)"/>
		<rect width="720" height="${HEIGHT}" filter="url(#grain)" opacity="0.3"/>`;
	// No width is given here, though the whole body counts on 720.
	return { sharpness: 1.25, height: HEIGHT, body };
}

function dais(): Painting {
	// Every ring is 0.3 times as high as it is wide, so all seem to lie flat under the same eye.
	const ring = (rx: number, y: number, more: string): string =>
		`<ellipse cx="95" cy="${y}" rx="${rx}" ry="${fixed(rx * 0.3)}" ${more}/>`;
	// The dark ring and the red top have the same radius but lie 11 apart, and the strip left
	// showing is the side of the stone.
	const body = `
		<defs><radialGradient id="top"><stop offset="0" stop-color="#a8452a"/><stop offset="1" stop-color="#5e1c14"/></radialGradient></defs>
		${ring(94, 52, 'fill="#0e0704" opacity="0.4"')}
		${ring(86, 47, 'fill="#3a1410" stroke="#8a6028" stroke-width="1.5"')}
		${ring(86, 36, 'fill="url(#top)" stroke="#d9a850" stroke-width="2.4"')}
		${ring(70, 36, 'fill="none" stroke="#d9a850" stroke-width="2" stroke-dasharray="10 5" opacity="0.6"')}`;
	return { sharpness: 2, width: 190, height: 84, body };
}

// The functions are handed over uncalled under the names of their pictures, and the work starts as
// soon as the module is loaded.
await paintAll({ zhenrong_xiaochang: drillGround, zhenrong_taizi: dais });
