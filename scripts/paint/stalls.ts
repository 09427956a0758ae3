/** The stall of each exchange shop: it stands where its currency is won, with some of its goods on the counter. */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { PROJECT } from "#kit/project";
import { mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { keeper } from "./keeper";
import {
	at,
	BLOSSOM,
	band,
	boulder,
	box,
	brazier,
	cart,
	drum,
	fence,
	flag,
	gate,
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
	wall,
} from "./scenery";

const HEIGHT = 300;
/**
 * The sky band reaches 2 units past this line, so no gap can show where the ground begins.
 */
const HORIZON = 232;
/**
 * The top edge of the counter board; the goods, the keeper and the planks of the back wall are
 * placed from it.
 */
const COUNTER = 268;
/**
 * The reference edge of the stall. Scenery in `place` is drawn first, so whatever reaches past
 * this line can end up behind the stall.
 */
const LEFT = 392;
/**
 * Used by index, for four flags in one place and for the flags before four tents in another.
 */
const CAMPS = ["#3f6fb0", "#3f9050", "#c8362a", "#8a4fb0"];

interface Stall {
	/**
	 * Colours from top to bottom. The last one also tints the mist on the horizon, which lets the
	 * mountains fade into the sky.
	 */
	sky: readonly string[];
	/**
	 * Colours the mountains, and the mist too should the sky list be empty.
	 */
	rock: string;
	ground: readonly string[];
	/**
	 * Colours the even stripes of the awning.
	 */
	cloth: string;
	/** The keeper's robe, its shade and his beard. */
	keeper: Parameters<typeof keeper>;
	/** Three painted things, as they are named in res/img. */
	goods: readonly string[];
	/** What stands left of the stall. */
	place(): string;
}

/**
 * The glow sits 46 above the brazier's foot, and is drawn second so that it shines over it.
 */
const fire = (x: number, y: number): string => at(x, y, 0.9, brazier()) + glow(x, y - 46, 40, "#ffb040", 0.9);

/**
 * Each key becomes part of a picture's name, and the entries are the full list of stalls painted,
 * so a new entry is all a new stall needs. `place` is a function, so its scenery is built when the
 * stall is painted.
 */
const STALLS: Record<string, Stall> = {
	jingji: {
		sky: ["#6aa4cc", "#cfe0d8", "#fbe6b0"],
		rock: "#9aa8a8",
		ground: ["#e0c890", "#b08c54"],
		cloth: "#b5301f",
		keeper: ["#c8503a", "#7a2418", "#2a1a16"],
		goods: ["item/break_stone", "item/cultivation_pill", "item/essence_of_heroes"],
		// The flags stand at 20 to 384, just short of the stall, in two alternating colours. Gate
		// and drums follow the wall and flags because they stand in front of them.
		place: () =>
			`${at(360, 246, 1.2, wall(310, 26))}${many(8, (i) => at(20 + i * 52, 212, 0.8, flag(i % 2 ? "#f0c04a" : "#c8362a")))}
			${at(190, 250, 1.5, gate(46, 1, TILES.red))}${at(60, 290, 1, drum())}${at(320, 290, 1, drum())}`,
	},
	kuafu: {
		sky: ["#1c2450", "#5a4c8c", "#e09a84"],
		rock: "#5c5480",
		ground: ["#8a8098", "#4c445c"],
		cloth: "#3f6fb0",
		keeper: ["#4f7cc0", "#24406e", "#2a1a16"],
		goods: ["item/hard_break_stone", "item/god_pill", "item/special_banner_box"],
		// The position in the list picks the camp colour, so there may be no more flags here than
		// colours in `CAMPS`.
		place: () =>
			`${at(190, 252, 1.45, hall(2, TILES.gold, "#ffd27a"))}${[30, 82, 280, 332].map((x, i) => at(x, 280, 1.6, flag(CAMPS[i]))).join("")}`,
	},
	juntuan: {
		sky: ["#8a78b0", "#f0b0a0", "#fde4b4"],
		rock: "#b08c9c",
		ground: ["#a8b868", "#6c8c48"],
		cloth: "#3f7a66",
		keeper: ["#d9a23a", "#8a5a14", "#5a4a44"],
		goods: ["item/uniform_silk", "item/awakening_pill", "item/golden_dragon_egg"],
		// The small tree at 112 has the lowest foot, 294, and is drawn last as the nearest.
		place: () =>
			`${at(190, 262, 1.6, hall(2, TILES.red))}${at(52, 280, 2.1, tree(BLOSSOM))}${at(330, 276, 1.8, tree(BLOSSOM))}${at(112, 294, 1.1, tree(BLOSSOM))}`,
	},
	luanjun: {
		sky: ["#1a1838", "#4c3058", "#b8604c"],
		rock: "#3c3050",
		ground: ["#6c5838", "#382c1c"],
		cloth: "#c8962a",
		keeper: ["#7c8894", "#3c4650", "#2a1a16"],
		goods: ["item/break_stone", "item/awakening_pill", "icon/item_chest_red"],
		// The pines run over the full width, 0 to 704, and the stall later covers those on its
		// right. Fence, tents and fire follow with ever nearer ground.
		place: () =>
			`${many(12, (i) => at(i * 64, 240, random(1.1, 1.6), pine("#24402e")))}${at(360, 250, 1.6, fence(226))}
			${at(96, 214, 1, flag("#f0c04a"))}${at(96, 276, 1.9, tent("#d9bc7c"))}${at(300, 272, 1.5, tent("#d9bc7c"))}${fire(204, 290)}`,
	},
	yuanzheng: {
		sky: ["#3c3470", "#a86890", "#f8b878"],
		rock: "#7c5c88",
		ground: ["#a08c78", "#5c4c44"],
		cloth: "#7a48a8",
		keeper: ["#3f8f74", "#1f5244", "#d8d4cc"],
		goods: ["item/good_whetstone", "item/essence_of_red_gear", "item/large_orange_star_pill"],
		place: () =>
			`${at(116, 280, 1.35, hall(4, TILES.jade, "#ffd27a"))}${at(26, 284, 1.7, pine())}${at(226, 270, 1.5, pine())}${at(340, 266, 1.2, pine())}${fire(286, 290)}`,
	},
	sifang: {
		sky: ["#d89868", "#f4cc90", "#fdeec0"],
		rock: "#c09488",
		ground: ["#c0bc70", "#84944c"],
		cloth: "#c8642a",
		keeper: ["#8a5638", "#4c2c18", "#2a1a16"],
		goods: ["item/god_pill", "item/imperial_silk", "item/hard_break_stone"],
		// Four camps 94 apart, at 52, 146, 240 and 334. The flag goes before its tent, whose foot
		// is lower, so the tent stands in front of the pole.
		place: () =>
			`${CAMPS.map((color, i) => at(52 + i * 94, 220, 1, flag(color)) + at(52 + i * 94, 258, 1.25, tent())).join("")}
			${at(190, 296, 0.9, cart(oval(-12, -34, 17, 12, "#e2cda0") + oval(13, -35, 17, 13, "#c9a458")))}`,
	},
	bazhen: {
		sky: ["#24484c", "#5c8c88", "#c4dccc"],
		rock: "#54787c",
		ground: ["#6c8c7c", "#34504c"],
		cloth: "#2f7c84",
		keeper: ["#e8e4d8", "#9aa8a8", "#f4f0e8"],
		goods: ["item/wood_gem", "item/fire_gem", "item/water_gem"],
		// Eight piles of three stones stand 45 degrees apart on a flat ellipse, 160 by 26. The
		// index alternates right and left and moves from back to front: piles 0 and 1 are at plus
		// and minus 22.5 degrees with y near 244, piles 6 and 7 at 157.5 with y near 292. Nearer
		// piles are thus painted later and slightly larger.
		place: () =>
			`${glow(196, 258, 170, "#a8ffe0", 0.7, 0.3)}${many(8, (i) => {
				const turn = ((i % 2 ? -1 : 1) * (Math.floor(i / 2) + 0.5) * Math.PI) / 4;
				const [x, y] = [196 + 160 * Math.sin(turn), 268 - 26 * Math.cos(turn)];
				return at(
					x,
					y,
					0.9 + i * 0.03,
					boulder("#8aa09c") + at(0, -22, 0.75, boulder("#9cb0aa")) + at(0, -39, 0.5, boulder("#b0c4bc")),
				);
			})}`,
	},
};

function thing(path: string, x: number): string {
	// The picture is put into the SVG as base64, so the result refers to no outside file. A
	// missing file makes the read throw, and that stall isn't painted.
	const picture = readFileSync(join(PROJECT, "res/img", `${path}@2x.webp`)).toString("base64");
	// From 210 to 274, which is 6 below the counter's top edge, so the thing stands on the board
	// and not on its rear rim.
	return `<image href="data:image/webp;base64,${picture}" x="${x}" y="${COUNTER - 58}" width="64" height="64"/>`;
}

/** Short phones show it from the awning down, and the shop's name covers its middle. */
function stall({ sky, rock, ground, cloth, keeper: looks, goods, place }: Stall): Painting {
	// The top runs from 406 to 710 and the bottom from 381 to 725, so the cloth widens towards the
	// viewer. The arc's 21.5 is half of the 43 stripe width.
	const awning = many(8, (i) =>
		shape(`M${LEFT + 14 + i * 38},92 h38 L${LEFT + 32 + i * 43},128 a21.5,14 0 0 1 -43,0 z`, i % 2 ? "#ecd9ac" : cloth),
	);
	// The keeper must come after the back wall and before the counter, which hides his lower part;
	// the goods come last because they stand on the counter.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, HORIZON + 2, ...sky)}${glow(270, 170, 150, "#fff0c0", 0.5)}
		${many(7, (i) => at(i * 120, HORIZON, random(1, 1.6), mountain(rock)))}${mist(HORIZON - 8, 12, sky.at(-1) ?? rock, 0.5)}
		${band(HORIZON, WIDTH, HEIGHT - HORIZON, ...ground)}${place()}
		${box(LEFT + 8, 120, 306, 150, "#3a2012")}${glow(590, 216, 170, "#ffc56a", 0.75, 0.55)}
		${many(11, (i) => `<path d="M${LEFT + 30 + i * 27},130 V${COUNTER}" stroke="#2a140c" opacity="0.3" stroke-width="2"/>`)}
		${[LEFT + 2, 706].map((x) => box(x, 120, 11, 180, "#8a3a20")).join("")}${awning}
		${at(566, COUNTER - 136, 0.6, keeper(...looks).body)}
		${box(LEFT - 2, COUNTER + 8, 332, 26, "#6a3a1c")}${box(LEFT - 10, COUNTER, 340, 10, "#c88a46")}
		${goods.map((path, i) => thing(path, LEFT + 10 + i * 56)).join("")}`;
	return { sharpness: 1.5, height: HEIGHT, body };
}

// The inner arrow puts off both the drawing and the reading of the goods until that picture is
// asked for.
await paintAll(Object.fromEntries(Object.entries(STALLS).map(([name, one]) => [`tanzi_${name}`, () => stall(one)])));
