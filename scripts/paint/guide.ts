/** Master Water Mirror in the parts that move, the pointing hand, the light, and the offers of the pay guide. */
import { gradient, type Painting, paintAll } from "./brush";

/**
 * Goes inside an open tag, as in inked. A scaled group scales the stroke too, so an ingot drawn at
 * 0.8 has an outline of 3.2 instead of 4.
 */
const INK = `stroke="#2e1a10" stroke-width="4" stroke-linejoin="round" stroke-linecap="round"`;
const tint = (id: string, top: string, bottom: string): string =>
	gradient(id, [
		[0, top],
		[1, bottom],
	]);
/**
 * The body refers to these by id, as in url(#robe). part puts the whole set before each body, so a
 * new fill needs its tint added here first.
 */
const TINTS = `<defs>${tint("skin", "#ffe3c0", "#f2bd8e")}${tint("hair", "#ffffff", "#d9dbe2")}${tint("robe", "#4fa08e", "#24584f")}${tint("gold", "#fff0b0", "#d9962c")}${tint("red", "#e0523e", "#8c1f17")}${tint("wood", "#8a5426", "#4a2610")}</defs>`;

const part = (width: number, height: number, body: string, sharpness = 2): Painting => ({
	sharpness,
	width,
	height,
	body: TINTS + body,
});
const inked = (d: string, fill: string): string => `<path d="${d}" fill="${fill}" ${INK}/>`;
/**
 * The fill has to be switched off, because SVG fills an open curve with black by default. One d
 * may hold several strokes, each begun with its own M.
 */
const line = (d: string, color = "#2e1a10", width = 3): string =>
	`<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round"/>`;
/** With its mirror image, in a picture of this width. */
const both = (width: number, half: string): string =>
	`${half}<g transform="translate(${width} 0) scale(-1 1)">${half}</g>`;

// ---- the master

const body = (): Painting =>
	part(
		340,
		230,
		`${inked("M170,14 C120,14 78,34 60,72 C44,108 22,160 12,204 Q10,226 40,226 H300 Q330,226 328,204 C318,160 296,108 280,72 C262,34 220,14 170,14 z", "url(#robe)")}
		${inked("M126,20 L170,120 L214,20 Q170,6 126,20 z", "#f6ecd4")}
		${inked("M222,20 L150,226 H186 L244,30 z", "#1c3f3a")}${inked("M118,20 L176,168 L164,196 L96,30 z", "#1c3f3a")}
		${line("M232,28 L168,222", "#e6bd62", 2.5)}${line("M108,28 L168,180", "#e6bd62", 2.5)}
		${both(340, line("M78,96 Q72,140 84,166", "#1c3f3a", 4))}
		${inked("M14,200 Q40,150 104,158 Q138,166 146,226 H40 Q10,226 14,200 z", "url(#robe)")}${line("M108,164 Q130,180 132,222", "#e6bd62", 5)}
		${inked("M326,200 Q316,150 270,156 Q228,166 222,226 H300 Q330,226 326,200 z", "url(#robe)")}${line("M262,164 Q238,182 236,222", "#e6bd62", 5)}`,
	);

/**
 * Later shapes cover earlier ones: the pin goes behind the topknot, the ears behind the face, and
 * the hairline over the brow. The width given to both must be the picture's own, 220, so that the
 * cheek at x 66 comes back at 154. There is no mouth, nose or eyebrow here; they belong to beard
 * and brows and move with those.
 */
const head = (): Painting =>
	part(
		220,
		230,
		`${inked("M52,40 L170,30 l8,5 -7,6 L52,47 z", "url(#gold)")}
		${inked("M84,62 C72,22 96,6 110,6 C124,6 148,22 136,62 z", "url(#hair)")}${inked("M82,48 H138 L142,72 H78 z", "url(#red)")}
		${both(220, inked("M44,132 C22,122 20,160 46,170 z", "url(#skin)"))}
		${inked("M110,62 C60,62 38,96 40,140 C42,190 70,216 110,216 C150,216 178,190 180,140 C182,96 160,62 110,62 z", "url(#skin)")}
		${inked("M110,60 C58,60 34,92 39,138 C48,108 62,86 110,80 C158,86 172,108 181,138 C186,92 162,60 110,60 z", "url(#hair)")}
		${line("M92,94 Q110,89 128,94 M97,103 Q110,99 123,103", "#d39a6a", 2.5)}
		${both(220, `<ellipse cx="66" cy="158" rx="16" ry="10" fill="#f0806a" opacity="0.55"/>${line("M66,142 Q79,127 93,142", "#2e1a10", 5)}${line("M58,141 l-6,3", "#c98c5c", 2.5)}`)}`,
	);

/**
 * The two halves of the moustache meet at x 80, the middle of 160. They are painted over the upper
 * edge of the mouth, and the nose comes last to cover the top of the joint.
 */
const beard = (): Painting =>
	part(
		160,
		180,
		`${inked("M20,22 C14,80 56,120 84,176 C104,124 146,80 140,22 Q112,44 80,26 Q48,44 20,22 z", "url(#hair)")}
		${line("M56,72 Q62,102 74,126 M82,70 Q84,110 83,146 M106,72 Q102,98 94,120", "#aeb2c0", 2.5)}
		${inked("M62,32 Q80,62 98,32 z", "#8c2a20")}
		${both(160, inked("M80,20 C56,10 34,28 24,74 C42,48 66,44 80,30 z", "#ffffff"))}
		${inked("M68,16 C68,0 92,0 92,16 C92,27 68,27 68,16 z", "#f4b088")}`,
	);

/**
 * As wide as the head's picture, so both share the middle line at x 110. The brow spans x 26 to
 * 100 and its mirror image 120 to 194, which leaves 20 between them.
 */
const brows = (): Painting =>
	part(220, 80, both(220, inked("M100,32 C86,12 46,10 26,68 C46,36 76,34 98,41 q6,-3 2,-9 z", "#ffffff")));

/**
 * The feathers turn about (75,150), where the handle begins, from -25.5 to 25.5 degrees. The list
 * runs from the outermost inwards so that the middle feather lies on top. Outer ones are shorter:
 * the tip is at y 6 for 0 but at y 30 for 3, which rounds the fan's edge.
 */
function fan(): Painting {
	const feathers = [-3, 3, -2, 2, -1, 1, 0].map(
		(i) =>
			`<g transform="rotate(${i * 8.5} 75 150)">${inked(`M75,150 C52,100 52,${30 + Math.abs(i) * 7} 75,${6 + Math.abs(i) * 8} C98,${30 + Math.abs(i) * 7} 98,100 75,150 z`, "#fbf6ea")}${line("M75,140 V44", "#b9ad94", 2)}</g>`,
	);
	// The gold socket hides the roots of the feathers and the top of the handle. The hand is last,
	// so that its fingers close over the wood.
	return part(
		150,
		230,
		`${feathers.join("")}${inked("M69,150 h12 v72 h-12 z", "url(#wood)")}${inked("M52,136 Q75,120 98,136 L84,164 H66 z", "url(#gold)")}
		<circle cx="75" cy="143" r="7" fill="#cf4334" ${INK}/>
		${inked("M56,182 Q74,168 94,182 Q102,198 92,212 Q74,220 58,210 Q50,196 56,182 z", "url(#skin)")}${line("M56,192 H74 M56,202 H74", "#2e1a10", 2.5)}`,
	);
}

// ---- the hand, which points down, and the light

function hand(): Painting {
	// One outline serves both the shadow and the hand, so they cannot drift apart. The fingertip
	// is the lowest point, at about (69,140), which is 10 above the picture's lower edge.
	const palm =
		"M24,34 C14,50 10,70 13,84 C15,96 27,97 31,89 C32,101 45,102 47,92 C49,102 59,102 60,93 L60,130 C60,143 78,143 78,130 L78,82 C88,84 97,74 93,62 C90,52 84,44 78,34 z";
	// The shadow, moved 3 left and 5 down, must come first to lie beneath. The sleeve and its gold
	// cuff come last and reach down to y 40, which hides the straight cut of the palm at y 34.
	return part(
		104,
		150,
		`<path d="${palm}" transform="translate(-3 5)" fill="#000" opacity="0.35"/>${inked(palm, "#fff6e4")}
		${line("M31,89 V74 M47,92 V76 M60,93 V78 M78,82 V64", "#2e1a10", 3)}${line("M66,126 q3,8 6,0", "#e2c29a", 3)}
		${inked("M16,6 H86 L82,38 H20 z", "url(#red)")}${inked("M17,28 H85 L84,40 H18 z", "url(#gold)")}`,
		3,
	);
}

/** What is lit stands 40 within each side of both pictures. */
const LIT = `x="34" y="34" width="60" height="60" rx="18"`;
/**
 * The wide region keeps the blur from being cut off. By default a filter reaches 10% beyond its
 * shape, which is 8 for a square of 80, while a blur of 5 spreads about 15.
 */
const blur = (id: string, far: number): string =>
	`<filter id="${id}" x="-100%" y="-100%" width="300%" height="300%"><feGaussianBlur stdDeviation="${far}"/></filter>`;

/**
 * Darkness with a soft opening. White in the mask keeps the black sheet, and the inner square,
 * black for want of a fill, takes it away. Its edge at 24 is blurred by 5, so the fade ends about
 * 15 further in, just before the lit part begins at 40.
 */
const hole = (): Painting =>
	part(
		128,
		128,
		`${blur("soft", 5)}<mask id="m"><rect width="128" height="128" fill="#fff"/><rect x="24" y="24" width="80" height="80" rx="28" filter="url(#soft)"/></mask><rect width="128" height="128" mask="url(#m)"/>`,
		1,
	);

/**
 * A thin bright line over a broad blurred one. The thin stroke covers 32 to 36, outside the lit
 * part. The broad one starts at 28 and fades over about 18, so it dies out near 10 and is not cut
 * by the picture's edge.
 */
const frame = (): Painting =>
	part(
		128,
		128,
		`${blur("soft", 6)}<rect ${LIT} fill="none" stroke="#ffb83a" stroke-width="12" filter="url(#soft)"/><rect ${LIT} fill="none" stroke="#fff0b8" stroke-width="4"/>`,
		1,
	);

// ---- offers, each on a heap of gold

const ingot = (x: number, y: number, scale = 1): string =>
	`<g transform="translate(${x} ${y}) scale(${scale})"><ellipse cy="-22" rx="22" ry="18" fill="url(#gold)" ${INK}/>${inked("M-50,-30 Q0,-2 50,-30 Q44,16 24,18 H-24 Q-44,16 -50,-30 z", "url(#gold)")}</g>`;
/**
 * The star measures 10 from centre to tip, so size is its reach: 20 gives a scale of 2.
 */
const sparkle = (x: number, y: number, size: number): string =>
	`<path transform="translate(${x} ${y}) scale(${size / 10})" d="M0,-10 Q1,-1 10,0 Q1,1 0,10 Q-1,1 -10,0 Q-1,-1 0,-10 z" fill="#fffbe6"/>`;

/**
 * Gives back a painter, not a painting. The thing is drawn on 400 by 360 around x 200, and the
 * ingots then cover its foot; those at 66 and 136 come again at 334 and 264.
 */
const offer = (thing: string) => (): Painting =>
	part(
		400,
		360,
		`${thing}${both(400, ingot(66, 320, 0.9) + ingot(136, 332, 0.8))}${sparkle(48, 120, 20)}${sparkle(352, 84, 26)}${sparkle(366, 210, 14)}${sparkle(92, 46, 12)}`,
		1.5,
	);

/**
 * The heap is built from the lowest row up, then the bowl and its rim are laid over it. The lowest
 * ingots end near y 178, behind the rim that spans 162 to 188.
 */
const BOWL = `${ingot(130, 160)}${ingot(270, 160)}${ingot(200, 156, 1.1)}${ingot(162, 116)}${ingot(238, 116)}${ingot(200, 72, 1.2)}
	${inked("M140,300 H260 L276,330 H124 z", "url(#gold)")}${inked("M66,176 H334 C340,256 290,308 200,308 C110,308 60,256 66,176 z", "url(#red)")}
	${inked("M54,162 H346 V188 H54 z", "url(#gold)")}<circle cx="200" cy="246" r="36" fill="url(#gold)" ${INK}/>${inked("M188,234 h24 v24 h-24 z", "#8c1f17")}`;
const CROWN = `${inked("M70,270 Q200,236 330,270 L344,322 H56 z", "url(#red)")}
	${inked("M92,262 L58,100 L136,170 L200,52 L264,170 L342,100 L308,262 Q200,284 92,262 z", "url(#gold)")}
	${both(400, `<circle cx="58" cy="92" r="15" fill="#4f9d78" ${INK}/>`)}<circle cx="200" cy="44" r="18" fill="#cf4334" ${INK}/>
	${inked("M166,170 h26 v72 h-26 z M208,170 h26 v72 h-26 z M154,160 h92 v14 h-92 z M154,238 h92 v14 h-92 z", "#a82a20")}`;
/**
 * The plume comes before the dome, which hides its root. The wings stop short of each other at 186
 * and 214, and the jade, 176 to 224, bridges the gap.
 */
const HELMET = `${inked("M200,96 C180,40 220,6 280,22 C246,30 250,56 268,70 C240,64 222,76 214,100 z", "url(#red)")}
	${both(400, inked("M112,200 C90,250 84,290 70,310 Q130,322 164,290 L160,200 z", "url(#red)"))}${inked("M150,200 H250 V280 Q200,300 150,280 z", "#2e1a10")}
	${inked("M104,212 C100,130 150,92 200,92 C250,92 300,130 296,212 Q240,196 200,232 Q160,196 104,212 z", "url(#gold)")}
	${both(400, inked("M186,180 C130,176 84,140 70,76 C110,124 150,138 192,146 z", "#fbf6ea"))}<circle cx="200" cy="168" r="24" fill="#4f9d78" ${INK}/>`;
/**
 * The ribbon follows the box and the lid so that it runs over both, and the knot is last to cover
 * the place where the loops meet.
 */
const GIFT = `${inked("M96,176 H304 V326 H96 z", "url(#red)")}${inked("M80,132 H320 V182 H80 z", "url(#red)")}${inked("M178,132 H222 V326 H178 z", "url(#gold)")}
	${both(400, inked("M200,128 C170,50 100,50 108,96 C114,126 160,132 200,128 z", "url(#gold)") + inked("M184,120 C160,84 132,80 134,98 C138,112 160,118 184,120 z", "#a86a1c"))}<circle cx="200" cy="122" r="20" fill="url(#gold)" ${INK}/>`;

await paintAll({
	yindao_shen: body,
	yindao_tou: head,
	yindao_huzi: beard,
	yindao_mei: brows,
	yindao_shan: fan,
	yindao_shou: hand,
	yindao_dong: hole,
	yindao_kuang: frame,
});
// offer is called here because it returns the painter; the parts above are painters themselves and
// are handed over uncalled.
await paintAll({ jijin: offer(BOWL), vip: offer(CROWN), shenjiang: offer(HELMET), fuli: offer(GIFT) }, "res/img/fufei");
