/** The activity hub: three banners, the festive stage, the treasury with its bowl, and the camp kitchen. */
import { bird, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	box,
	cart,
	fence,
	flag,
	glow,
	hall,
	many,
	mountain,
	oval,
	pine,
	shape,
	TILES,
	tent,
	tree,
} from "./scenery";

/**
 * Every banner's backdrop and the dusk laid by banner() take this height, so a change here moves
 * them together, while the things placed by plain numbers near the foot stay where they are.
 */
const BANNER = 300;
/** A place is as high as the highest page; the lowest one shows the 600 in its middle. */
const PLACE = 1280;
/**
 * Attributes to be pasted inside a tag. A tag that gets them must not name stroke or stroke-width
 * again, because a doubled attribute makes the SVG malformed and the browser then refuses the
 * whole picture.
 */
const INK = `stroke="#2e1a10" stroke-width="2"`;

// ---- things

const lantern = (): string =>
	`${glow(0, 20, 46, "#ffb050", 0.55)}${oval(0, 20, 17, 15, "#e0402c", INK)}${oval(-2, 19, 8, 13, "#ffb060", `opacity="0.7"`)}${box(-7, 2, 14, 4, "#e0b030")}${box(-7, 34, 14, 4, "#e0b030")}<path d="M0,38 v13" stroke="#e0b030" stroke-width="3"/>`;

/** A cord that sags from one edge to the other. */
function lanterns(y: number, sag: number, count: number, scale: number): string {
	// Each lantern hangs in the middle of its own share of the width, so none sits on an edge. The
	// height follows the same curve as the cord: for lanterns(20, 26, 9, 0.8) the fifth has part
	// 0.5 and lands at x 360, y 20 + 26 = 46.
	const hung = many(count, (i) => {
		const part = (i + 0.5) / count;
		return at(part * WIDTH, y + 4 * sag * part * (1 - part), scale, lantern());
	});
	// A quadratic curve reaches only half way to its control point, hence twice the sag here and
	// the factor 4 above. Change one without the other and the lanterns leave the cord.
	return `<path d="M0,${y} Q${WIDTH / 2},${y + 2 * sag} ${WIDTH},${y}" fill="none" ${INK}/>${hung}`;
}

/**
 * Takes three random numbers a star. All numbers of a painting come from one sequence, so another
 * star or an earlier call shifts whatever is drawn after it.
 */
const stars = (height: number): string =>
	many(60, () =>
		oval(random(0, WIDTH), random(0, height), 1.4, 1.4, "#fff2d0", `opacity="${random(0.3, 0.9).toFixed(2)}"`),
	);

/**
 * Eighteen rays at steps of 20 degrees close the circle. Each is 38 long and its dashes repeat
 * after 37, so a ray shows a long dash, a short one and a dot at the tip.
 */
const firework = (color: string): string =>
	glow(0, 0, 70, color, 0.35) +
	many(
		18,
		(i) =>
			`<path d="M0,18 V56" transform="rotate(${i * 20})" stroke="${color}" stroke-width="3" stroke-linecap="round" stroke-dasharray="16 8 6 7"/>`,
	);

/**
 * Centred on the origin, unlike the chest and the ingot, which stand on it. With its rim it
 * reaches 14.8 to each side.
 */
const coin = (): string =>
	`${oval(0, 0, 14, 14, "#f0c04a", `stroke="#8a5210" stroke-width="1.6"`)}${oval(0, 0, 10.5, 10.5, "none", `stroke="#fff0b4" stroke-width="1.2"`)}<rect x="-4" y="-4" width="8" height="8" fill="#8a5210"/>`;

const ingot = (): string =>
	`${oval(0, -20, 12, 10, "#ffe28a", INK)}${shape("M-28,-24 Q0,-10 28,-24 Q24,0 12,0 H-12 Q-24,0 -28,-24 z", "#f0b83a")}`;

/** Of coins, from the top down, so that the nearer lie over the further. */
const heap = (half: number, height: number): string =>
	`<path d="M${-half},0 Q0,${-height * 2} ${half},0 z" fill="#b07a1e"/>${many(Math.round((half * height) / 70), (i) => {
		const depth = Math.sqrt((i + 1) / Math.round((half * height) / 70));
		return at(random(-1, 1) * half * Math.sqrt(depth) * 0.92, (depth - 1) * height, random(0.7, 0.95), coin());
	})}`;

const chest = (): string =>
	`${box(-44, -40, 88, 40, "#8c2a1c")}${shape("M-44,-40 Q-44,-66 -22,-66 H22 Q44,-66 44,-40 z", "#b23a28")}${box(-32, -65, 9, 65, "#e0b030")}${box(23, -65, 9, 65, "#e0b030")}${box(-8, -47, 16, 17, "#f0c04a")}`;

/**
 * There is no y: the shaft hangs from the top edge of the picture, so foot is its length and its
 * place at once. The base ends 4 below foot.
 */
const pillar = (x: number, foot: number): string =>
	`${box(x - 24, -2, 48, foot, "#8c2218")}<rect x="${x - 16}" width="10" height="${foot}" fill="#ff9a70" opacity="0.22"/>${box(x - 32, foot - 22, 64, 26, "#b98a3e")}`;

/**
 * Drawn from back to front: dark inside, light, counter, wares, awning. The four wares match the
 * four colours of the list; a fifth would find none, and the cast would hide that from the
 * compiler.
 */
const stall = (cloth: string): string =>
	`${box(-40, -62, 80, 62, "#3a2116")}${glow(0, -38, 44, "#ffc060", 0.7)}${box(-44, -22, 88, 22, "#9a6c3a")}${many(4, (i) => oval(-27 + i * 18, -28, 7, 7, ["#e0b030", "#5c9ab0", "#d8502c", "#8fb060"][i] as string, INK))}${many(6, (i) => shape(`M${-51 + i * 17},-54 l3,-26 h17 l-3,26 q-8,8 -17,0 z`, i % 2 ? "#efe2c0" : cloth))}`;

/** Boards or slabs that run towards the eye. */
const floor = (top: number, ...colors: string[]): string =>
	`${band(top, WIDTH, PLACE - top, ...colors)}<path d="${many(13, (i) => `M${i * 60},${top} L${(i - 6) * 190 + 360},${PLACE}`)}${many(7, (i) => `M0,${top + 14 * (i + 1) ** 1.8} H${WIDTH}`)}" stroke="#1a0c08" opacity="0.22" stroke-width="2"/>`;

/** Round, with its top at the origin. */
const dais = (): string =>
	`${oval(0, 52, 250, 50, "#1a0c08", `opacity="0.35"`)}${shape("M-215,0 V36 A215,46 0 0 0 215,36 V0 z", "#7a1a14")}${oval(0, 0, 215, 46, "#d9a23a", INK)}${oval(0, 0, 196, 38, "#b23a28")}${oval(0, 0, 140, 26, "none", `stroke="#f0c04a" stroke-width="3" stroke-dasharray="18 8"`)}`;

// ---- banners: their words stand on the left, where it is dark

function banner(body: string): Painting {
	// A gradient without a direction runs from left to right. The dark holds at 0.8 up to x 252
	// (0.35 of 720) and has faded out by x 576.
	const dusk = `<linearGradient id="dusk"><stop offset="0.35" stop-color="#120806" stop-opacity="0.8"/><stop offset="0.8" stop-color="#120806" stop-opacity="0"/></linearGradient><rect width="${WIDTH}" height="${BANNER}" fill="url(#dusk)"/>`;
	// The dusk comes after the body, so it darkens everything painted there, lanterns and lights
	// included.
	return { sharpness: 1.5, height: BANNER, body: body + dusk };
}

/**
 * Seven hills at steps of 120 reach from x 0 to 720, so both edges are covered. The ground is laid
 * after the halls and hides their lowest 4 units.
 */
const festival = (): Painting =>
	banner(`${band(0, WIDTH, BANNER, "#221a44", "#6a2848", "#d8643a")}${stars(170)}${at(440, 90, 0.9, firework("#ffd060"))}
		${many(7, (i) => at(i * 120, 280, random(1, 1.6), mountain("#54263c")))}
		${many(6, (i) => at(40 + i * 130, 278, 1.1, hall(1 + (i % 3), TILES.slate, "#ffc060")))}${band(274, WIDTH, 26, "#8a4a2c", "#4a2414")}${lanterns(20, 26, 9, 0.8)}`);

/**
 * The awnings are 105 wide, about 142 at this scale, and the stalls stand 150 apart, so neighbours
 * just keep clear of each other.
 */
const market = (): Painting =>
	banner(`${band(0, WIDTH, BANNER, "#1c3a50", "#3f7a78", "#f0c080")}${bird(470, 60, 9)}${many(7, (i) => at(i * 120, 260, random(1.1, 1.7), mountain("#3a625c")))}
		${band(250, WIDTH, 50, "#a8764c", "#54341f")}${many(5, (i) => at(60 + i * 150, 276, 1.35, stall(i % 2 ? "#3f7a66" : "#c8362a")))}${lanterns(30, 22, 8, 0.7)}`);

/**
 * The pillars end at y 272 and the floor, drawn later, starts at 264 and covers their feet. The
 * first heap gets Math.round(110 * 46 / 70) = 72 coins with three random numbers each, so changing
 * its size also rearranges the second heap.
 */
const vault = (): Painting =>
	banner(`${band(0, WIDTH, BANNER, "#2a120e", "#6a3014", "#b8701e")}${[90, 280, 460, 710].map((x) => pillar(x, 268)).join("")}${band(264, WIDTH, 36, "#7a4a22", "#3a2010")}
		${at(180, 290, 1, heap(110, 46))}${at(380, 288, 0.9, chest())}${at(590, 304, 1, heap(150, 40))}${lanterns(8, 18, 6, 0.9)}`);

// ---- places

function stage(): Painting {
	// The lowest page shows y 340 to 940, and the dais at 678 lies well inside that. The sky runs
	// 20 units under the floor so that no gap opens between them. Lists made with map need the
	// join, or commas would end up in the SVG.
	const body = `${band(0, WIDTH, 660, "#151230", "#2c1c4c", "#7a2c48", "#e07840")}${stars(520)}
		${at(130, 250, 1.3, firework("#ffd060"))}${at(600, 190, 1, firework("#ff8a9a"))}${at(620, 470, 0.7, firework("#9fd4ff"))}
		${many(7, (i) => at(i * 120, 645, random(1.2, 1.9), mountain("#54263c")))}
		${[70, 650].map((x) => at(x, 644, 1.7, hall(3, TILES.slate, "#ffc060"))).join("")}${floor(640, "#8a4a2c", "#4a2414", "#22110a")}
		${[0, 720].map((x) => at(x, 720, 3.4, tree(BLOSSOM))).join("")}${at(360, 678, 1, dais())}${lanterns(110, 50, 6, 1.3)}`;
	return { sharpness: 1.25, height: PLACE, body };
}

function treasury(): Painting {
	// The round window reaches down to y 750, and the floor laid over it from 690 cuts it off. The
	// pillars come after the floor here, so that their bases stand on it.
	const body = `${band(0, WIDTH, 700, "#1c0c08", "#4a1c10", "#8a4418")}${oval(360, 520, 230, 230, "#2a1420", `stroke="#d9a23a" stroke-width="10"`)}${glow(360, 560, 260, "#ffb040", 0.6)}
		${floor(690, "#7a4a22", "#40220f", "#1c0e08")}${[46, 674].map((x) => pillar(x, 730)).join("")}${lanterns(170, 50, 6, 1.3)}
		${at(130, 730, 1.1, chest())}${at(600, 724, 1, chest())}${at(360, 776, 1, dais())}${at(40, 830, 1, heap(130, 70))}${at(690, 836, 1, heap(130, 80))}
		${at(150, 900, 1.3, ingot())}${at(570, 920, 1.5, ingot())}${many(14, () => at(random(40, 680), random(880, 1180), random(0.8, 1.2), coin()))}`;
	return { sharpness: 1.25, height: PLACE, body };
}

function bowl(): Painting {
	// The closing line is swapped below for a curve that dips to y 28, the half height of the
	// opening, so the front rim follows the oval. The swap looks for " z": without that text it
	// would do nothing and the wall would cover the front of the opening.
	const belly = "M-160,0 Q-176,120 -70,146 H70 Q176,120 160,0 z";
	// The gradient measures itself by each shape it fills, so foot and belly are both shaded over
	// their full width. The opening, the heap and the ingots come before the belly, which then
	// hides their lower parts. Nothing is laid behind the bowl, so its surroundings stay
	// transparent.
	const body = `<linearGradient id="brass"><stop stop-color="#b8741c"/><stop offset="0.3" stop-color="#ffe28a"/><stop offset="0.6" stop-color="#e0a030"/><stop offset="1" stop-color="#8a4c10"/></linearGradient>
		${at(
			190,
			118,
			1,
			`${[-1, 1].map((side) => `<path d="M${side * 158},34 c${side * 36},-6 ${side * 32},58 ${side * -12},54" fill="none" stroke="#b8741c" stroke-width="10"/>`).join("")}
		${shape("M-74,140 L-98,176 H98 L74,140 z", "url(#brass)")}${oval(0, 0, 168, 28, "#7a4410", INK)}${at(0, 12, 1, heap(150, 72))}
		${at(-72, -14, 1.3, ingot())}${at(76, -10, 1.3, ingot())}${at(0, -50, 1.7, ingot())}
		${shape(belly.replace(" z", " Q0,56 -160,0 z"), "url(#brass)")}<path d="M-164,0 Q0,58 164,0" fill="none" stroke="#fff0b4" stroke-width="10" stroke-linecap="round"/>
		<path d="M-156,44 Q0,96 156,44" fill="none" stroke="#8a4c10" stroke-width="9" stroke-dasharray="14 8" opacity="0.7"/>
		<rect x="-32" y="-32" width="64" height="64" transform="translate(0 92) rotate(45)" fill="#b8281c" stroke="#fff0b4" stroke-width="3"/>${at(0, 92, 1.6, coin())}`,
		)}`;
	return { sharpness: 1.5, width: 380, height: 300, body };
}

function kitchen(): Painting {
	// Three baskets of 18 stack upwards from y 0 to -54, and the lid added further down sits on
	// them at -56.
	const steamers = many(3, (i) => box(-34, -18 - i * 18, 68, 18, i % 2 ? "#d4b070" : "#c9a458"));
	// The pieces in the soup take their random numbers here, before the mist and the hills of the
	// body do, so moving this block changes those too.
	const pot = `${oval(10, 6, 150, 24, "#1a1008", `opacity="0.3"`)}${shape("M-122,0 L-108,-92 H108 L122,0 z", "#94805f")}<path d="M-117,-30 H117 M-112,-62 H112" ${INK} opacity="0.35" stroke-dasharray="34 4"/>
		${shape("M-52,0 V-28 a52,40 0 0 1 104,0 V0 z", "#2a120e")}${shape("M-112,-160 Q-124,-84 -70,-80 H70 Q124,-84 112,-160 z", "#3c3a40")}<path d="M-96,-146 Q-100,-106 -76,-96" fill="none" stroke="#9a98a4" stroke-width="6" stroke-linecap="round"/>
		${oval(0, -160, 118, 22, "#5a5860", INK)}${oval(0, -159, 104, 15, "#e8b060")}${many(9, (i) => oval(-80 + i * 20, -159 + random(-6, 6), 8, 4, ["#fff2d6", "#6ea658", "#d8502c"][i % 3] as string))}<path d="M50,-160 L104,-236" stroke="#6b4422" stroke-width="9" stroke-linecap="round"/>`;
	// The mist names its filter by id, so SOFT has to be among the definitions of this picture.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 620, "#34507a", "#7a9ab0", "#f0c890")}${glow(560, 470, 260, "#fff0b8", 0.8)}${bird(170, 300, 12)}${bird(210, 276, 9)}${mist(200, 26, "#ffffff", 0.25)}
		${many(7, (i) => at(i * 120, 610, random(1.2, 2), mountain("#7c8c88")))}${mist(600, 16, "#f8dcb0", 0.6)}${band(600, WIDTH, PLACE - 600, "#a8945c", "#7a5c34", "#3a2414")}
		${[20, 690].map((x) => at(x, 620, 2, pine())).join("")}${at(360, 622, 1.6, fence(230))}${[110, 290, 610].map((x) => at(x, 648, 2.3, tent())).join("")}${at(470, 640, 2.2, flag())}
		${at(400, 750, 1, pot)}${at(630, 770, 1, `${box(-62, -46, 124, 12, "#9a6c3a")}${box(-54, -34, 10, 34, "#6b4422")}${box(44, -34, 10, 34, "#6b4422")}${at(0, -46, 1, steamers + oval(0, -56, 34, 9, "#e0c890", INK))}`)}
		${at(590, 1010, 2, cart(many(3, (i) => oval(-20 + i * 20, -38, 13, 13, "#e2cda0", INK))))}${many(3, (i) => icon("amphora", 60 + i * 56, 960 + (i % 2) * 22, 96, i % 2 ? "#6b3a22" : "#8a4c2a"))}`;
	return { sharpness: 1.25, height: PLACE, body };
}

// The key is the file's name and also the seed of its random numbers, so a renamed painting comes
// out different. The values are functions because the seed is set just before each is called.
await paintAll({
	huodong_denghui: festival,
	huodong_jishi: market,
	huodong_jinku: vault,
	huodong_wutai: stage,
	huodong_baoku: treasury,
	huodong_jubaopen: bowl,
	// Placed at 16, 16 the coin leaves 1.2 units free on each side, and the file measures 96 by 96
	// pixels.
	huodong_tongqian: () => ({ sharpness: 3, width: 32, height: 32, body: at(16, 16, 1, coin()) }),
	huodong_huofang: kitchen,
});
