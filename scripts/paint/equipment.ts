/** The smithy: an anvil before a round window, the hearth at its left, a rack of arms at its right. */
import { fixed, GRAIN, gradient, land, type Painting, paintAll, random, rocks, times, WIDTH } from "./brush";

const HEIGHT = 1100;
/** Where the wall meets the floor, and the anvil's face. */
const FLOOR = 975;
/**
 * The anvil's outline and its lit edges are measured from here, but the stump under it has fixed
 * numbers with its top at 1012. Changing this alone would lift the anvil off the stump or sink it.
 */
const FACE = 900;
/**
 * With the widest ring, whose outer edge is 27 beyond the radius, the window reaches down to 770 +
 * 178 + 27 = 975, exactly the floor.
 */
const WINDOW = { x: 360, y: 770, radius: 178 };

/**
 * Both stops have the same colour and only the opacity falls, so the light fades out without a
 * tint at its edge.
 */
const light = (id: string, color: string, opacity: number): string =>
	`<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity="${opacity}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`;

/** Rows of stones that fill a box, each a shade of its own. */
function bricks(left: number, top: number, right: number, bottom: number, width: number, hue: number): string {
	const height = width / 2.3;
	// Rounding up covers the whole box, and one more column is needed because odd rows are shifted
	// left by half a stone. Stones can therefore stick out of the box on all sides but the top;
	// the caller has to clip them or paint over them, as the hearth and the floor do.
	return times(Math.ceil((bottom - top) / height), (row) =>
		times(Math.ceil((right - left) / width) + 1, (column) => {
			const x = left + (column - (row % 2) / 2) * width;
			const shade = `hsl(${fixed(hue + random(-4, 4))} ${fixed(random(18, 28))}% ${fixed(random(14, 20))}%)`;
			// Each stone is 3 smaller than its cell, half of that on either side, and what lies
			// beneath shows through as mortar.
			return `<rect x="${fixed(x + 1.5)}" y="${fixed(top + row * height + 1.5)}" width="${width - 3}" height="${fixed(height - 3)}" rx="3" fill="${shade}"/>`;
		}),
	);
}

function roundWindow(): string {
	const { x, y, radius } = WINDOW;
	const peaks = (list: [number, number, number][], ground: number) =>
		rocks(
			list.map(([at, width, height]) => ({ x: at, width, height })),
			ground,
		);
	// Stars are strewn over a square and the round clip cuts off its corners; the ranges, drawn
	// later, cover the low ones.
	const stars = times(46, () => {
		const at = `cx="${fixed(random(x - radius, x + radius))}" cy="${fixed(random(y - radius, y + 60))}"`;
		return `<circle ${at} r="${fixed(random(0.6, 1.6))}" fill="#dfe6ff" opacity="${fixed(random(0.3, 0.9))}"/>`;
	});
	// The first number is how far the middle of the stroke lies outside the window, so the ring
	// reaches half its width to either side: 10 and 20 gives a band from the window's edge to 20
	// beyond it.
	const ring = (grown: number, width: number, color: string): string =>
		`<circle cx="${x}" cy="${y}" r="${radius + grown}" fill="none" stroke="${color}" stroke-width="${width}"/>`;
	// biome-ignore format: a range a line
	const ranges = land(peaks([[215, 46, 130], [290, 34, 70], [500, 44, 150]], 915), HEIGHT, "#232a48")
		+ land(peaks([[180, 60, 80], [440, 70, 50], [545, 40, 100]], 950), HEIGHT, "#141829");
	// The ranges run on to the picture's foot and the sky over its full width, so the clip is what
	// makes the window round. The rings come outside it and hide the cut edge.
	return `<clipPath id="window"><circle cx="${x}" cy="${y}" r="${radius}"/></clipPath>
		<g clip-path="url(#window)"><rect y="${y - radius}" width="${WIDTH}" height="${radius * 2}" fill="url(#night)"/>${stars}${ranges}</g>
		${ring(12, 30, "#170b07")}${ring(10, 20, "#6e2417")}${ring(0, 3, "#b98a3e")}${ring(20, 2, "#8a5a2a")}`;
}

function hearth(): string {
	// Called from the tallest and darkest colour to the shortest and palest, so the bright heart
	// lies in front. The tallest flames, 130, stay under the arch, which is 138 above the sill.
	const flames = (color: string, tallest: number): string =>
		times(7, (i) => {
			const [x, height] = [22 + i * 15 + random(-4, 4), random(tallest / 2, tallest)];
			// Each tongue rises by its height, comes down by 0.7 of it along a curve and by 0.3 in
			// a straight line, so it ends on the sill at 915, where it began.
			return `<path d="M${fixed(x - 15)},915 q-4,${fixed(-height / 2)} ${fixed(15 + random(-8, 8))},${fixed(-height)} q4,${fixed(height / 2)} 16,${fixed(height * 0.7)} l0,${fixed(height * 0.3)}z" fill="${color}"/>`;
		});
	const body = "M-10,1010 V740 H20 L44,560 V0 H104 V560 L132,740 H156 V1010z";
	const mouth = "M10,915 V835 a58,58 0 0 1 116,0 V915z";
	// The stones overrun the outline and are clipped to it, as the flames are to the mouth. The
	// reddish sheet warms the stones, which are otherwise as dark as the wall's. The sill comes
	// last to cover the foot of the flames.
	return `<clipPath id="hearth"><path d="${body}"/></clipPath><clipPath id="mouth"><path d="${mouth}"/></clipPath>
		<path d="${body}" fill="#120906" stroke="#0c0604" stroke-width="10"/>
		<g clip-path="url(#hearth)">${bricks(-10, 0, 160, 1010, 44, 12)}<rect width="170" height="1010" fill="#a8502a" opacity="0.16"/></g>
		<rect x="-10" y="728" width="174" height="18" rx="3" fill="#4a3226"/>
		<path d="${mouth}" fill="url(#embers)" stroke="#5a3826" stroke-width="14"/>
		<g clip-path="url(#mouth)">${flames("#e8561e", 130)}${flames("#ffa032", 90)}${flames("#ffe9a0", 48)}</g>
		<rect x="-10" y="912" width="178" height="20" rx="3" fill="#6b4630"/><rect x="-10" y="912" width="178" height="4" fill="#ffb060"/>`;
}

function rack(): string {
	// Each blade is drawn about the top of its shaft, with its point upwards at negative y, so one
	// shift puts it in place.
	const blades = [
		"M0,-84 L11,-30 L4,0 H-4 L-11,-30z",
		"M-4,0 V-70 Q6,-92 22,-112 Q30,-56 14,-22 L4,0z",
		"M0,-90 L7,-50 L4,-40 H14 Q22,-50 20,-66 Q42,-34 20,-2 Q22,-20 14,-28 H4 V0 H-4 V-40 L-7,-50z",
	];
	const arms = blades.map((blade, i) => {
		// The middle weapon stands 14 higher; the shaft's length is taken from its top, so all
		// three end at 1005.
		const [x, top] = [600 + i * 40, 730 - (i % 2) * 14];
		return `<rect x="${x - 3.5}" y="${top}" width="7" height="${1005 - top}" fill="#7a4a28"/>
			<path transform="translate(${x} ${top})" d="${blade}" fill="url(#steel)"/>
			<path d="M${x - 6},${top} h12 l7,34 h-26z" fill="#a82a1e"/>`;
	});
	const beam = (y: number): string =>
		`<rect x="566" y="${y}" width="160" height="13" rx="2" fill="#4e2a16"/><rect x="566" y="${y}" width="160" height="3" fill="#94582c"/>`;
	// The two beams go over the shafts and so appear to hold them.
	return `<rect x="572" y="800" width="12" height="212" fill="#3a1e10"/>${arms.join("")}${beam(815)}${beam(965)}`;
}

function anvil(): string {
	// One closed outline, clockwise from the tip of the horn at the left: along the face, in at
	// the waist, out to the foot and back.
	const shape = `M196,${FACE + 6} H288 V${FACE} H500 V${FACE + 30} Q440,${FACE + 36} 424,${FACE + 62} Q424,${FACE + 84} 462,${FACE + 94} V${FACE + 110} H280 V${FACE + 94} Q320,${FACE + 84} 318,${FACE + 60} Q240,${FACE + 52} 196,${FACE + 6}z`;
	// The stump's top is drawn after its side, its grain and its iron band, and covers the ends of
	// the grain. The anvil then stands on that top, and the pale line on its face and the orange
	// one at its left show where the light falls.
	return `<ellipse cx="385" cy="1082" rx="200" ry="26" fill="#000" opacity="0.5"/>
		<path d="M246,1012 V1076 a124,22 0 0 0 248,0 V1012z" fill="url(#stump)"/>
		${times(11, (i) => `<path d="M${258 + i * 22 + random(-4, 4)},1026 v${fixed(random(40, 62))}" stroke="#1c0e07" stroke-width="2" opacity="0.6"/>`)}
		<path d="M246,1046 a124,22 0 0 0 248,0" fill="none" stroke="#2a2a30" stroke-width="9"/>
		<ellipse cx="370" cy="1012" rx="124" ry="22" fill="#8a5c34"/><ellipse cx="370" cy="1012" rx="102" ry="16" fill="none" stroke="#6b4222" stroke-width="2"/>
		<path d="${shape}" fill="url(#iron)" stroke="#0c0a0c" stroke-width="3" stroke-linejoin="round"/>
		<path d="M200,${FACE + 8} H289 V${FACE + 3} H498" fill="none" stroke="#ffd9a0" stroke-width="4" stroke-linecap="round"/>
		<path d="M206,${FACE + 14} Q246,${FACE + 50} 320,${FACE + 57} Q324,${FACE + 86} 283,${FACE + 96}" fill="none" stroke="#e8843a" stroke-width="2.5" opacity="0.8"/>`;
}

/** Where blades are quenched. */
function tub(): string {
	// The half width must match the tub's slanting sides at that height. They move in by 12 over
	// 72, so 18 below the rim it is 66 - 3 = 63, and 56 below it about 57.
	const hoop = (y: number, half: number): string =>
		`<path d="M${628 - half},${y} a${half},14 0 0 0 ${half * 2},0" fill="none" stroke="#26262c" stroke-width="7"/>`;
	// The staves lean inwards, 17 apart above and 14.4 below, as the tub narrows; the rim, drawn
	// later, covers their upper ends.
	const staves = times(
		7,
		(i) => `<path d="M${577 + i * 17},1006 L${585 + i * 14.4},1078" stroke="#1c0e07" stroke-width="2"/>`,
	);
	return `<ellipse cx="646" cy="1074" rx="84" ry="14" fill="#000" opacity="0.45"/>
		<path d="M562,996 L574,1068 a54,14 0 0 0 108,0 L694,996z" fill="url(#stump)"/>${staves}${hoop(1014, 63)}${hoop(1052, 57)}
		<ellipse cx="628" cy="996" rx="66" ry="16" fill="#7a4e2a"/><ellipse cx="628" cy="997" rx="57" ry="11" fill="#1e2c48"/>
		<path d="M590,997 q22,-5 48,-2" fill="none" stroke="#e8a060" stroke-width="2" opacity="0.7"/>`;
}

/** Iron that waits for the fire. */
function ingots(): string {
	const bar = (x: number, y: number): string =>
		`<path d="M${x},${y} l8,-20 h40 l8,20z" fill="url(#iron)" stroke="#120c0a" stroke-width="2"/><path d="M${x + 9},${y - 18} h38" stroke="#ffc07a" stroke-width="2.5"/>`;
	// Rows of three, two and one. A bar is 56 wide and set every 58, and each row starts 29
	// further right, half a step, so its bars lie across the gaps below. Rows rise by 21 for bars
	// 20 high.
	const pile = [3, 2, 1].map((count, row) => times(count, (i) => bar(28 + row * 29 + i * 58, 1074 - row * 21)));
	return `<ellipse cx="122" cy="1075" rx="104" ry="9" fill="#000" opacity="0.45"/>${pile.join("")}`;
}

/** For tall phones, which see the wall up to the roof. */
function lantern(x: number, y: number): string {
	const ribs = [12, 28].map(
		(half) => `<ellipse cx="${x}" cy="${y}" rx="${half}" ry="36" fill="none" stroke="#7a1a10" stroke-width="1.5"/>`,
	);
	const cap = (at: number): string => `<rect x="${x - 16}" y="${at}" width="32" height="9" rx="2" fill="#c8923c"/>`;
	// The cord starts at 214, the underside of the roof beam at 180, so the two must move
	// together. It is drawn before the lantern, which hides the part that would cross it.
	return `<circle cx="${x}" cy="${y}" r="170" fill="url(#fire)" opacity="0.45"/>
		<path d="M${x},214 V${y + 62}" stroke="#8a5a2a" stroke-width="2.5"/><path d="M${x - 4},${y + 56} h8 l5,40 h-18z" fill="#b02c1c"/>
		<ellipse cx="${x}" cy="${y}" rx="42" ry="36" fill="#c8381e"/><ellipse cx="${x}" cy="${y}" rx="36" ry="32" fill="url(#candle)"/>
		${ribs.join("")}${cap(y - 42)}${cap(y + 33)}`;
}

function floor(): string {
	// The gaps grow from 18 to 28 to 38, as boards seem wider the nearer they are.
	const across = [18, 46, 84].map((down) => `<path d="M0,${FLOOR + down} H${WIDTH}"/>`).join("");
	// The seventh joint is upright at 360; the others spread from 76 apart at the wall to 150 at
	// the front.
	const along = times(13, (i) => `<path d="M${360 + (i - 6) * 76},${FLOOR} L${360 + (i - 6) * 150},${HEIGHT}"/>`);
	// The dark strip lies from 967 to 977 over the meeting of wall and floor, and also covers the
	// lower edge of the window's frame.
	return `<rect y="${FLOOR}" width="${WIDTH}" height="${HEIGHT - FLOOR}" fill="url(#floor)"/>
		<g stroke="#140a06" stroke-width="2.5" opacity="0.7">${across}${along}</g><rect y="${FLOOR - 8}" width="${WIDTH}" height="10" fill="#150b07"/>`;
}

/**
 * The gradients that the other parts name by id are defined here, so those parts can't be drawn
 * without this body. The fire's glow is laid over the room before the anvil, which therefore keeps
 * its own colours. The darkness, fading to nothing three quarters of the way down, comes before
 * the lanterns so that they stay bright in it.
 */
function smithy(): Painting {
	// The lowest 4 of the 34 are lighter, as the light comes from below.
	const beam = (y: number): string =>
		`<rect y="${y}" width="${WIDTH}" height="34" fill="#2c160c"/><rect y="${y + 30}" width="${WIDTH}" height="4" fill="#6b3a1c"/>`;
	// biome-ignore format: a colour a line
	const body = `
		<defs>${GRAIN}${light("fire", "#ff8a30", 0.6)}${light("candle", "#ffd070", 1)}
			${gradient("night", [[0, "#0a0c1c"], [0.6, "#1c2444"], [1, "#3c4068"]])}
			${gradient("embers", [[0, "#3a0e06"], [1, "#d84a14"]])}
			${gradient("steel", [[0, "#e8dcc8"], [1, "#7c7672"]])}
			${gradient("iron", [[0, "#7a7680"], [0.25, "#45434c"], [1, "#1c1a20"]])}
			${gradient("stump", [[0, "#5e3a1e"], [1, "#2a160b"]])}
			${gradient("floor", [[0, "#3e2a1e"], [1, "#21140d"]])}
			${gradient("dark", [[0, "#0c0604", 0.9], [0.5, "#0c0604", 0.45], [0.75, "#0c0604", 0]])}
		</defs>
		<rect width="${WIDTH}" height="${HEIGHT}" fill="#140b08"/>${bricks(0, 0, WIDTH, FLOOR, 84, 22)}
		${beam(180)}${beam(490)}${roundWindow()}${floor()}${hearth()}${rack()}
		${tub()}${ingots()}
		<ellipse cx="70" cy="880" rx="400" ry="330" fill="url(#fire)" style="mix-blend-mode:screen" opacity="0.7"/>
		${anvil()}
		<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#dark)"/>
		${lantern(196, 340)}${lantern(524, 340)}
		<rect width="${WIDTH}" height="${HEIGHT}" filter="url(#grain)" opacity="0.3"/>`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

await paintAll({ duanzao_tiejiangpu: smithy });
