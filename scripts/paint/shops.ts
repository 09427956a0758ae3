/** The two rotating shops with their keeper, and the member shop's treasury with its coupon. */
import { fixed, GRAIN, gradient, icon, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { keeper } from "./keeper";

/**
 * Draws run in ascending index order and their markup is joined in that order, so where shapes
 * overlap the later index lies on top. A count of 0 gives an empty string.
 */
const each = (count: number, draw: (i: number) => string): string =>
	Array.from({ length: count }, (_, i) => draw(i)).join("");

/**
 * Both stops carry the same colour and just the opacity falls to 0, so the edge melts away without
 * a tint. The id is what `url(#…)` refers to and must be unique within one picture.
 */
const glow = (id: string, color: string, opacity: number): string =>
	`<radialGradient id="${id}"><stop offset="0" stop-color="${color}" stop-opacity="${opacity}"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`;

// ---- a shop

interface Trade {
	/**
	 * Fills the wall below its dark top and also colours the lattice bars of the round window.
	 */
	wall: string;
	/**
	 * Fills the round window and tints the lamp glow that lies over moon, window and shelves.
	 */
	light: string;
	/**
	 * Colours the even stripes of the awning; the odd ones are cream in both shops.
	 */
	cloth: string;
	/** Icons on the shelves, four to a board, and their colours. */
	wares: readonly string[];
	/**
	 * Picked by remainder, so the list may be shorter than the wares.
	 */
	colors: readonly string[];
}

const HEROES: Trade = {
	wall: "#6e3a1c",
	light: "#ffc56a",
	cloth: "#b5301f",
	wares: [
		"samurai-helmet",
		"tied-scroll",
		"porcelain-vase",
		"round-shield",
		"teapot",
		"warlord-helmet",
		"abacus",
		"jug",
	],
	colors: ["#e6c78c", "#9cc4b4", "#d98a52", "#c9d6e0"],
};
const AWAKENING: Trade = {
	wall: "#2c3560",
	light: "#8fd4ff",
	cloth: "#3b4f9c",
	wares: [
		"incense",
		"dragon-orb",
		"ringing-bell",
		"bonsai-tree",
		"crystal-shine",
		"column-vase",
		"lotus",
		"rune-stone",
	],
	colors: ["#b9dcf8", "#c9a8ec", "#9fe0c8", "#f0d9a0"],
};

/**
 * `left` is the outer edge of the case and `first` the index of its first ware. Starting at 0, the
 * boards hold wares 0 to 2 and 3 to 5; starting at 5, they hold 5 to 7 and then, wrapping round
 * the eight, 0 to 2.
 */
function shelves({ wares, colors }: Trade, left: number, first: number): string {
	const board = (row: number): string => {
		// The top edge of the board, 590 for the upper and 682 for the lower, both inside the case
		// that spans 490 to 750.
		const foot = 590 + row * 92;
		const things = each(3, (i) => {
			// The running number steps by three from board to board. The colour index adds the row
			// as well, so with four colours the thing below gets the same colour as the one above:
			// 0 + 0 and 3 + 1 both come out as colour 0.
			const n = first + row * 3 + i;
			const ware = wares[n % wares.length] as string;
			// The size is drawn once and shared by the ware and its black shadow; two separate
			// draws would make them differ in shape.
			const [x, size] = [left + 38 + i * 66, random(54, 66)];
			return (
				icon(ware, x + 4, foot + 3, size, "#000", 'opacity="0.35"') +
				icon(ware, x, foot + 2, size, colors[(n + row) % colors.length] as string)
			);
		});
		// The board is painted after the things, so it covers the 2 units by which they reach
		// below its top edge. The second strip is the shade right under it.
		return `${things}<rect x="${left}" y="${foot}" width="208" height="9" fill="#a8692f"/><rect x="${left}" y="${foot + 9}" width="208" height="9" fill="#000" opacity="0.35"/>`;
	};
	// The dark back of the case comes first, otherwise it would dim the boards and wares.
	return `<rect x="${left}" y="490" width="208" height="260" fill="#140a06" opacity="0.5" stroke="#8a5426" stroke-width="8"/>${each(2, board)}`;
}

/** Seen from the street at night. Short phones show only its counter, most see it up to the awning. */
function shop(trade: Trade): Painting {
	const { wall, light, cloth } = trade;
	// Nine bars run each way, at x 256 to 464 and y 506 to 714. That is exactly the span of the
	// window, centre 360,610 with radius 104; the clip path trims the bars to the disc, so moving
	// the window means moving these numbers too.
	const lattice = each(9, (i) => `<path d="M${256 + i * 26},490 v240 M240,${506 + i * 26} h240"/>`);
	const awning = each(12, (i) => {
		// Stripes are 56.7 wide at the top and 62 at the bottom, so the awning spreads from 20–700
		// to -12–732 and seems to lean towards the viewer, running past both picture edges.
		const [top, low] = [20 + i * 56.7, -12 + i * 62];
		// The path goes along the top, down the right side, back along a bulging arc and closes on
		// the left. The arc radius 31 is half of the 62 width; change one and the other must
		// follow.
		return `<path d="M${fixed(top)},392 h56.7 L${low + 62},462 a31,24 0 0 1 -62,0 z" fill="${i % 2 ? "#ecd9ac" : cloth}"/>`;
	});
	// The ribs fan out from x 70–651 at the ridge to 0–720 at the eave, where a round tile end
	// covers the tip of each.
	const tiles = each(
		25,
		(i) =>
			`<path d="M${70 + i * 24.2},268 Q${50 + i * 25.8},340 ${i * 30},384" stroke="#4d5a6e" stroke-width="11" fill="none"/><circle cx="${i * 30}" cy="386" r="9" fill="#6b788c" stroke="#1a1f2b" stroke-width="3"/>`,
	);
	// Later shapes cover earlier ones, so the order is the depth: sky, wall, window, shelves, lamp
	// glow, posts, awning, roof, counter. The awning must precede the roof, which hides its upper
	// edge, and the grain comes last so that it lies over everything.
	const body = `
		<defs>${SOFT}${GRAIN}${glow("lamp", light, 0.75)}
			${gradient("sky", [
				[0, "#0e1224"],
				[1, "#3d2f4c"],
			])}
			${gradient("wall", [
				[0, "#120905"],
				[0.45, wall],
				[1, wall],
			])}
			${gradient("fold", [
				[0, "#000", 0.6],
				[0.7, "#000", 0.05],
				[1, "#000", 0.2],
			])}
			${gradient("wood", [
				[0, "#7a4420"],
				[1, "#35190c"],
			])}
			<clipPath id="moon"><circle cx="360" cy="610" r="104"/></clipPath>
		</defs>
		<rect width="720" height="400" fill="url(#sky)"/>
		${each(50, () => `<circle cx="${fixed(random(0, WIDTH))}" cy="${fixed(random(0, 260))}" r="${fixed(random(0.6, 1.6))}" fill="#ffe9c8" opacity="${random(0.2, 0.8).toFixed(2)}"/>`)}
		<circle cx="580" cy="170" r="130" fill="url(#lamp)" opacity="0.5"/><circle cx="580" cy="170" r="44" fill="#fff2cc"/>
		<rect y="390" width="720" height="410" fill="url(#wall)"/>
		<circle cx="360" cy="610" r="104" fill="${light}"/>
		<g clip-path="url(#moon)" stroke="${wall}" stroke-width="4" opacity="0.55">${lattice}</g>
		<circle cx="360" cy="610" r="108" fill="none" stroke="#3a1c0c" stroke-width="12"/>
		${shelves(trade, 30, 0)}${shelves(trade, 482, 5)}
		<ellipse cx="360" cy="630" rx="380" ry="210" fill="url(#lamp)" opacity="0.55"/>
		${[0, 696].map((x) => `<rect x="${x}" y="390" width="24" height="410" fill="#7c1d14"/><rect x="${x + 6}" y="390" width="5" height="410" fill="#c4482e" opacity="0.7"/>`).join("")}
		<rect y="470" width="720" height="34" fill="#000" opacity="0.55" filter="url(#soft)"/>
		${awning}<rect y="392" width="720" height="72" fill="url(#fold)"/>
		<path d="M60,264 H660 Q690,350 750,392 H-30 Q30,350 60,264z" fill="#232a38"/>${tiles}
		<path d="M30,236 Q50,258 90,256 H630 Q670,258 690,236 Q686,276 640,276 H80 Q34,276 30,236z" fill="#6b788c" stroke="#1a1f2b" stroke-width="3"/>
		<rect y="750" width="720" height="50" fill="url(#wood)"/>
		${each(6, (i) => `<rect x="${14 + i * 117}" y="768" width="106" height="24" rx="4" fill="#000" fill-opacity="0.25" stroke="#b98a3e" stroke-opacity="0.5" stroke-width="2"/>`)}
		<rect y="744" width="720" height="16" fill="#b97a3a"/><rect y="744" width="720" height="4" fill="#f0c078"/>
		${icon("scales", 150, 748, 74, "#e8b850")}${icon("coins-pile", 560, 752, 58, "#ffd36a")}
		<rect width="720" height="800" filter="url(#grain)" opacity="0.3"/>`;
	// The height repeats the 800 of the grain rectangle and the lower end of wall and counter;
	// change them together.
	return { sharpness: 1.5, height: 800, body };
}

// ---- the member shop

/** Coins that lie in a heap whose top stands at `x`. */
function heap(x: number, width: number, height: number, floor: number): string {
	// A bell curve, subtracted because y grows downwards. For the left heap (x 60, width 110,
	// height 130, floor 945) the top is at 815, and one width to the side, at 170, it has sunk to
	// about 897.
	const topAt = (at: number): number => floor - height * Math.exp(-(((at - x) / width) ** 2));
	// Takes 41 points from two widths left to two widths right of the top. There the curve is down
	// to about 2% of the height, so the straight closing edge of the polygon practically lies on
	// the floor.
	const outline = each(41, (i) => `${fixed(x + (i - 20) * width * 0.1)},${fixed(topAt(x + (i - 20) * width * 0.1))} `);
	const coins = each(260, () => {
		// Stays within 1.7 widths, inside the outline's 2, where the heap is still several units
		// high.
		const at = x + random(-1.7, 1.7) * width;
		// Between the surface of the heap at this very x and just below the floor, so no coin's
		// centre hangs in the air.
		const y = random(topAt(at), floor + 6);
		// Rounding down gives index 0, 1 or 2, which needs `random` to stay below 3.
		const gold = ["#ffe08a", "#f0b83a", "#c88a24"][Math.floor(random(0, 3))];
		// The rotation names the coin's own centre; without it the coin would swing round the
		// picture's origin and leave the heap.
		return `<ellipse cx="${fixed(at)}" cy="${fixed(y)}" rx="11" ry="5.5" transform="rotate(${fixed(random(-30, 30))} ${fixed(at)} ${fixed(y)})" fill="${gold}" stroke="#7a4a10" stroke-width="1.2"/>`;
	});
	// The dark gold body lies under the coins, so gaps between them show gold and not the hall.
	return `<polygon points="${outline}" fill="#9a6414"/>${coins}`;
}

/** A hall of red pillars; the coupon floats in its middle. */
function treasury(): Painting {
	// `x` is the middle and `foot` the lower end; the shaft starts at the picture's top. The last
	// rectangle is as wide as the bands, so it darkens them along with the shaft: 0.45 for the
	// rear pair, 0 for the front pair.
	const pillar = (x: number, width: number, foot: number, dark: number): string =>
		`<rect x="${x - width / 2}" width="${width}" height="${foot}" fill="url(#pillar)"/>
		${[foot - 26, foot - 330].map((y) => `<rect x="${x - width / 2 - 4}" y="${y}" width="${width + 8}" height="${width / 3}" rx="4" fill="#c8963c"/>`).join("")}
		<rect x="${x - width / 2 - 4}" width="${width + 8}" height="${foot}" fill="#1a0606" opacity="${dark}"/>`;
	// The glow is painted between the two pairs of pillars, which puts the light behind the front
	// pair. The floor lines run from 110–610 out to -340–1060, both centred on 360, for
	// perspective. The `foot` gradient fades the lower 80 units to dark over the base of the
	// heaps.
	const body = `
		<defs>${GRAIN}${glow("light", "#ffb84a", 0.6)}
			${gradient("hall", [
				[0, "#160606"],
				[0.6, "#4e120e"],
				[1, "#2a0a08"],
			])}
			${gradient("floor", [
				[0, "#6a3414"],
				[1, "#1c100a"],
			])}
			${gradient("foot", [
				[0, "#150d09", 0],
				[1, "#150d09"],
			])}
			<linearGradient id="pillar"><stop offset="0" stop-color="#5a100c"/><stop offset="0.4" stop-color="#c23a26"/><stop offset="1" stop-color="#4a0c0a"/></linearGradient>
		</defs>
		<rect width="720" height="1000" fill="url(#hall)"/>
		<g opacity="0.3"><circle cx="360" cy="560" r="196" fill="none" stroke="#e0a848" stroke-width="5"/><circle cx="360" cy="560" r="182" fill="none" stroke="#e0a848" stroke-width="2"/>${icon("dragon-spiral", 360, 725, 330, "#e0a848")}</g>
		<rect y="840" width="720" height="160" fill="url(#floor)"/>
		${each(11, (i) => `<path d="M${110 + i * 50},840 L${-340 + i * 140},1000" stroke="#1c100a" stroke-width="2" opacity="0.5"/>`)}
		${pillar(130, 40, 850, 0.45)}${pillar(590, 40, 850, 0.45)}
		<ellipse cx="360" cy="680" rx="420" ry="380" fill="url(#light)"/>
		${pillar(34, 64, 900, 0)}${pillar(686, 64, 900, 0)}
		${heap(60, 110, 130, 945)}${heap(670, 105, 150, 945)}
		${icon("gold-bar", 150, 950, 70, "#ffe08a", 'stroke="#7a4a10" stroke-width="8"')}
		<rect y="920" width="720" height="80" fill="url(#foot)"/>
		<rect width="720" height="1000" filter="url(#grain)" opacity="0.3"/>`;
	return { sharpness: 1.25, height: 1000, body };
}

/** The screen writes on its right part. */
function coupon(): Painting {
	// One closed outline with a bite out of each corner and a half-round notch, y 76 to 112, in
	// either side. It spans 6 to 454 across and 6 to 182 down.
	const edge =
		"M24,6 H436 q0,18 18,18 V76 a18,18 0 0 0 0,36 V164 q-18,0 -18,18 H24 q0,-18 -18,-18 V112 a18,18 0 0 0 0,-36 V24 q18,0 18,-18z";
	// The outline is used twice, first as a shadow moved down by 6, then in gold. Right of the
	// dashed line at 160 just the frames are drawn, which keeps that area free.
	const body = `
		<defs>${gradient("gold", [
			[0, "#fff4c8"],
			[0.5, "#f6d688"],
			[1, "#dca648"],
		])}${gradient("seal", [
			[0, "#d64a3a"],
			[1, "#8c1f17"],
		])}</defs>
		<path d="${edge}" transform="translate(0 6)" fill="#000" opacity="0.4"/>
		<path d="${edge}" fill="url(#gold)" stroke="#8a5210" stroke-width="4"/>
		<rect x="34" y="22" width="392" height="144" rx="8" fill="none" stroke="#b5301f" stroke-width="3"/>
		<rect x="40" y="28" width="380" height="132" rx="5" fill="none" stroke="#b5301f" stroke-width="1"/>
		<path d="M160,34 V156" stroke="#b5301f" stroke-width="2" stroke-dasharray="6 6"/>
		<circle cx="100" cy="94" r="48" fill="url(#seal)" stroke="#8a5210" stroke-width="3"/>
		${icon("crown", 100, 126, 66, "#ffe9a0")}`;
	// The width leaves 6 units beside the outline, and the height leaves room for the shadow,
	// which ends at 188.
	return { sharpness: 2, width: 460, height: 196, body };
}

// The keys name the pictures and the values are functions, so nothing is drawn until one is
// called. `treasury` and `coupon` need no arguments and are passed as they stand.
await paintAll({
	shangdian_shenjiang: () => shop(HEROES),
	shangdian_juexing: () => shop(AWAKENING),
	// The keeper is a whole picture of its own here, whereas the stalls take just its body and set
	// it behind their counter.
	shangdian_zhanggui: () => keeper("#3f8f74", "#1f5244", "#2a1a16"),
	shangdian_daoshi: () => keeper("#8f68c0", "#46286c", "#f4f0e8"),
	huiyuan_baoku: treasury,
	huiyuan_dianquan: coupon,
});
