/** The first scene: an evening sky with its mountains, two strips that pass by without an end, and the title. */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { PROJECT } from "#kit/project";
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

/** The horizon lies at 980 of 1600. */
function sky(): Painting {
	// No rock stands between x 150 and x 560. The sun's disc, at 392 with a radius of 118, spans
	// 274 to 510 and so stays clear in that gap.
	const far = rocks(
		[
			{ x: 60, width: 46, height: 210 },
			{ x: 150, width: 40, height: 150 },
			{ x: 560, width: 40, height: 170 },
			{ x: 650, width: 56, height: 260 },
			{ x: 735, width: 40, height: 190 },
		],
		1000,
	);
	const middle = rocks(
		[
			{ x: -10, width: 70, height: 270 },
			{ x: 96, width: 38, height: 176 },
			{ x: 205, width: 44, height: 110 },
			{ x: 600, width: 40, height: 120 },
			{ x: 700, width: 50, height: 200 },
		],
		1030,
	);
	// This range is filled down to 1600, the whole height. The two behind it end at 1110 and 1130
	// and rely on this one to cover their lower ends, so it has to be painted after them.
	const near = rocks(
		[
			{ x: 20, width: 90, height: 120 },
			{ x: 250, width: 120, height: 56 },
			{ x: 470, width: 120, height: 44 },
			{ x: 690, width: 100, height: 110 },
		],
		1070,
	);
	// SVG paints in the order of the text, so the order here is the depth: sky, stars, glow and
	// sun, then the ranges from far to near with mist between them, and the grain over all. The
	// glow ends at opacity 0, which keeps its circle of 430 from showing an edge.
	const body = `
		<defs>${SOFT}${GRAIN}
			${gradient("sky", [
				[0, "#161a2b"],
				[0.2, "#2b2a42"],
				[0.36, "#643a48"],
				[0.48, "#b35a3f"],
				[0.57, "#e89a4c"],
				[0.63, "#f8cf86"],
				[1, "#e0a868"],
			])}
			${gradient("far", [
				[0, "#a8584a"],
				[1, "#f0b070", 0.35],
			])}
			${gradient("middle", [
				[0, "#7c3f42"],
				[1, "#dd9a62", 0.5],
			])}
			${gradient("near", [
				[0, "#58303a"],
				[1, "#a8664e"],
			])}
			<radialGradient id="glow"><stop offset="0" stop-color="#fff0b8" stop-opacity="0.95"/><stop offset="0.3" stop-color="#ffc868" stop-opacity="0.5"/><stop offset="1" stop-color="#ff9a40" stop-opacity="0"/></radialGradient>
			<radialGradient id="sun" cy="0.35"><stop offset="0" stop-color="#fffbe4"/><stop offset="0.75" stop-color="#ffe6a0"/><stop offset="1" stop-color="#ffcf70"/></radialGradient>
		</defs>
		<rect width="720" height="1600" fill="url(#sky)"/>
		${Array.from({ length: 70 }, () => `<circle cx="${fixed(random(0, 720))}" cy="${fixed(random(0, 420))}" r="${fixed(random(0.5, 1.5))}" fill="#ffe9c8" opacity="${random(0.15, 0.7).toFixed(2)}"/>`).join("")}
		${mist(560, 16, "#d8785a", 0.32)}${mist(660, 20, "#f0a05c", 0.34)}${mist(480, 12, "#8a4a58", 0.4)}
		<circle cx="392" cy="838" r="430" fill="url(#glow)"/>
		<circle cx="392" cy="838" r="118" fill="url(#sun)"/>
		${mist(880, 12, "#f6b468", 0.6)}
		${bird(250, 690, 15)}${bird(286, 668, 11)}${bird(212, 664, 9)}${bird(318, 706, 8)}
		${land(far, 1110, "url(#far)")}
		${mist(975, 26, "#ffd898", 0.5)}
		${land(middle, 1130, "url(#middle)")}
		${mist(1020, 26, "#f6c084", 0.5)}
		${land(near, 1600, "url(#near)")}
		${mist(1085, 30, "#e8a870", 0.45)}
		<rect width="720" height="1600" filter="url(#grain)" opacity="0.35"/>`;
	return { sharpness: 1, height: 1600, body };
}

/** Hills with a fortress, pines and a watchtower. */
function hills(): Painting {
	// Kept in one constant because the filled land, the trees and the watchtower all read their
	// height from it through top. With a line of their own they would float above the hill or sink
	// into it.
	const ridge = waves(22, 3);
	// The sixth power makes a flat top with steep flanks: 1 at x 300, still about 0.92 at 200 and
	// 400, 0.37 at 150 and 450, and next to nothing at 500. Where it is 1, top loses the waves
	// completely.
	const rise = (x: number): number => Math.exp(-(((x - 300) / 150) ** 6));
	/** The fortress stands on a rise of its own. */
	const top = (x: number): number => 156 + ridge(x) * (1 - rise(x)) - 30 * rise(x);
	// The same colour as the first stop of the hill's gradient, so the buildings and trees merge
	// with the upper edge of the land.
	const ink = "#7c4543";
	// The foot goes a twentieth of the size below the edge, 4.8 for a tree of 96. The land is
	// painted later and hides it.
	const tree = (x: number, size: number): string => icon("pine-tree", x, top(x) + size * 0.05, size, ink);
	// At x 300 the rise is 1, so top gives 156 - 30 = 126 whatever the waves do, and the wall
	// begins at 110.
	const wall = top(300) - 16;
	// The wall reaches 120 down from its upper edge, far into the hill, so the land must come
	// after it. The 14 battlements stand 15.4 apart, from 196 to about 404, which is the wall's
	// own width; they overlap it by 2 so that no seam shows.
	const body = `
		<defs>${SOFT}${gradient("hill", [
			[0, "#7c4543"],
			[0.4, "#97584a"],
			[1, "#97584a"],
		])}</defs>
		${icon("pagoda", 300, wall + 6, 150, ink)}
		${[268, 300, 332].map((x) => `<rect x="${x - 4}" y="${fixed(wall - 12)}" width="8" height="10" fill="#ffc868"/>`).join("")}
		<path d="M196,${fixed(wall)} h208 v120 h-208 z" fill="${ink}"/>
		${Array.from({ length: 14 }, (_, i) => `<rect x="${196 + i * 15.4}" y="${fixed(wall - 8)}" width="8" height="10" fill="${ink}"/>`).join("")}
		${icon("watchtower", 592, top(592) + 6, 96, ink)}
		<rect x="585" y="${fixed(top(592) - 78)}" width="5" height="6" fill="#ffc868"/><rect x="594" y="${fixed(top(592) - 78)}" width="5" height="6" fill="#ffc868"/>
		${[
			[40, 74],
			[76, 96],
			[118, 66],
			[148, 52],
			[452, 60],
			[482, 84],
			[520, 56],
			[660, 70],
			[692, 50],
		]
			.map(([x = 0, size = 0]) => tree(x, size))
			.join("")}
		${land(top, 420, "url(#hill)")}
		${mist(250, 18, "#8a5044", 0.28)}`;
	return { sharpness: 1.25, height: 420, body };
}

/** The road with grass and stones at its edges; below it the ground sinks into the dark. */
function road(): Painting {
	// Both borders of the road use this line. The lower one reads it 200 further on, so the two do
	// not run parallel.
	const edge = waves(3, 6);
	const blades = (y: number, count: number, color: string): string =>
		Array.from({ length: count }, () => {
			const [x, high, lean] = [random(8, WIDTH - 8), random(8, 24), random(-7, 9)];
			// Two curves relative to the foot: up to the tip, then down again. With high 20 and
			// lean 6 the tip lies at x + 4, y - 14, and the second curve comes back to x + 2, y +
			// 6. The foot is thus 4 wide whatever the lean, as lean and 4 - lean add up to 4.
			return `<path d="M${fixed(x - 2)},${y + 6} q${fixed(lean / 3)},${fixed(-high * 0.7)} ${fixed(lean)},${fixed(-high)} q${fixed(2 - lean / 2)},${fixed(high * 0.5)} ${fixed(4 - lean)},${fixed(high)} z" fill="${color}"/>`;
		}).join("");
	const stones = Array.from({ length: 26 }, () => {
		const [x, y, size] = [random(12, WIDTH - 12), random(48, 92), random(2, 7)];
		// Less than half as high as wide, so that the stones seem to lie flat on the road.
		return `<ellipse cx="${fixed(x)}" cy="${fixed(y)}" rx="${fixed(size)}" ry="${fixed(size * 0.45)}" fill="#7a4a2e" opacity="0.55"/>`;
	}).join("");
	// A dash and the gap after it add up to 30, since what one gains the other loses, and 24 of
	// them fill 720 exactly. The dashes run 12, 14, 16, 13, 15 and then repeat.
	const rut = (y: number): string =>
		`<path d="M0,${y} ${Array.from({ length: 24 }, (_, i) => `h${12 + ((i * 7) % 5)} m${18 - ((i * 7) % 5)},0`).join(" ")}" stroke="#8a5a38" stroke-width="3" stroke-linecap="round" opacity="0.5"/>`;
	// The first blades come before the road, which covers their feet; the others come after the
	// earth and stand in front of it. The road is filled to 120 while the earth begins around 104,
	// an overlap that keeps a gap from opening between them.
	const body = `
		<defs>${gradient("way", [
			[0, "#e0b070"],
			[1, "#a87446"],
		])}${gradient("earth", [
			[0, "#4a2a1c"],
			[0.3, "#2e1a12"],
			[1, "#150d09"],
		])}</defs>
		${blades(36, 150, "#3a2018")}
		${land((x) => 36 + edge(x), 120, "url(#way)")}
		${rut(62)}${rut(80)}${stones}
		${land((x) => 104 + edge(x + 200), 480, "url(#earth)")}
		${blades(106, 190, "#4a2a1c")}${blades(112, 120, "#331d14")}`;
	return { sharpness: 1.25, height: 480, body };
}

/** The name in gold, between two lines, with the seal of the three kingdoms. */
function title(): Painting {
	// Read without an encoding, so that it stays a buffer and can be turned into base64 below. If
	// the font package is not installed, this throws.
	const font = readFileSync(join(PROJECT, "node_modules/@fontsource/cinzel/files/cinzel-latin-700-normal.woff2"));
	// Used three times, for the blurred shadow, the dark outline and the gold. The positions stand
	// here once, so the layers cannot drift apart.
	const words = (more: string): string => `
		<text x="360" y="104" font-size="84" letter-spacing="14" ${more}>THREE</text>
		<text x="360" y="196" font-size="84" letter-spacing="2" ${more}>KINGDOMS</text>`;
	// The diamond is a square of 10 turned about the middle of the line: from 150 to 318 that
	// middle is 234. The gold gradient has to be in user space, because a level line has a
	// bounding box without height, and a gradient measured by that box would not be drawn.
	const line = (y: number, from: number, to: number): string =>
		`<path d="M${from},${y} H${to}" stroke="url(#gold)" stroke-width="3"/><rect x="${(from + to) / 2 - 5}" y="${y - 5}" width="10" height="10" transform="rotate(45 ${(from + to) / 2} ${y})" fill="#ffe2a0"/>`;
	const strokes = [
		// Three
		"M12,14 h24 M15,24 h18 M10,35 h28",
		// Kingdom: a wall around a mouth, the ground below it and a halberd
		"M9,46 h30 v32 h-30 z M14,53 h20 M15,59 h8 v7 h-8 z M14,72 h11 M26,49 q2,16 8,23 M33,60 l-8,12",
	];
	// The font is embedded in the picture, so drawing it needs no font installed. The shadow's
	// filter region is larger than the text to leave room for the blur. The seal, 48 wide from
	// 336, stands in the middle of the opening from 318 to 402 that the two lines leave.
	const body = `
		<defs>
			<style>@font-face { font-family: T; src: url(data:font/woff2;base64,${font.toString("base64")}) } text { font-family: T; text-anchor: middle }</style>
			<linearGradient id="gold" gradientUnits="userSpaceOnUse" x1="0" y1="36" x2="0" y2="200"><stop offset="0" stop-color="#fff6d0"/><stop offset="0.22" stop-color="#ffd873"/><stop offset="0.44" stop-color="#b8721e"/><stop offset="0.56" stop-color="#fff0bc"/><stop offset="0.78" stop-color="#ffca58"/><stop offset="1" stop-color="#a86216"/></linearGradient>
			<filter id="shade" x="-10%" y="-20%" width="120%" height="150%"><feGaussianBlur stdDeviation="7"/></filter>
		</defs>
		<g filter="url(#shade)" opacity="0.85" transform="translate(0 6)">${words('fill="#1a0a06" stroke="#1a0a06" stroke-width="14"')}</g>
		${words('fill="#5a2a10" stroke="#3a160a" stroke-width="9" stroke-linejoin="round" transform="translate(0 3)"')}
		${words('fill="url(#gold)"')}
		${line(226, 150, 318)}${line(226, 402, 570)}
		<g transform="translate(336 216)">
			<rect x="0" y="0" width="48" height="86" rx="6" fill="#b3261c" stroke="#ffd27a" stroke-width="2"/>
			${strokes.map((d) => `<path d="${d}" fill="none" stroke="#fff0d0" stroke-width="3.4" stroke-linecap="square"/>`).join("")}
		</g>`;
	return { sharpness: 2, height: 310, body };
}

/** A paper lantern on its string. */
function lantern(): Painting {
	// A quadratic curve goes half as far out as its control point. For 0.75 that point is at 118.5
	// and the rib reaches 89.25, inside the paper's edge at 104; for 0 the rib is straight.
	const ribs = [-0.75, -0.4, 0, 0.4, 0.75].map(
		(part) =>
			`<path d="M60,74 Q${60 + part * 78},128 60,182" fill="none" stroke="#7a1410" stroke-width="1.6" opacity="0.7"/>`,
	);
	// Taking 4 from the index puts the fifth thread in the middle, hanging straight down, with
	// four fanned out to each side as far as 8.8.
	const tassel = Array.from(
		{ length: 9 },
		(_, i) =>
			`<path d="M60,204 q${(i - 4) * 1.5},20 ${(i - 4) * 2.2},46" fill="none" stroke="#d8a040" stroke-width="2"/>`,
	);
	// The two caps come after the string and the ribs and hide their ends: the ribs run from 74 to
	// 182, the caps cover 66 to 77 and 179 to 190.
	const body = `
		<defs>
			<radialGradient id="light"><stop offset="0" stop-color="#ffb060" stop-opacity="0.6"/><stop offset="1" stop-color="#ff8030" stop-opacity="0"/></radialGradient>
			<radialGradient id="paper" cy="0.6"><stop offset="0" stop-color="#ffd070"/><stop offset="0.35" stop-color="#f0622c"/><stop offset="1" stop-color="#a81c14"/></radialGradient>
		</defs>
		<path d="M60,0 V66" stroke="#3a1a10" stroke-width="3"/>
		<circle cx="60" cy="128" r="60" fill="url(#light)"/>
		<ellipse cx="60" cy="128" rx="44" ry="55" fill="url(#paper)"/>
		${ribs.join("")}
		<rect x="40" y="66" width="40" height="11" rx="3" fill="#e0a848"/><rect x="40" y="179" width="40" height="11" rx="3" fill="#e0a848"/>
		<path d="M60,190 v16" stroke="#e0a848" stroke-width="4"/>${tassel.join("")}`;
	return { sharpness: 1.5, width: 120, height: 256, body };
}

// The functions are handed over uncalled, so painting a scene is left to paintAll.
await paintAll({
	denglu_tian: sky,
	denglu_shan: hills,
	denglu_lu: road,
	denglu_biaoti: title,
	denglu_denglong: lantern,
});
