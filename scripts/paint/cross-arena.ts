/** The field where the servers meet, the four camps' banners, and the palace stair: its throne, a terrace, a flight of steps. */
import { icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import {
	at,
	BLOSSOM,
	band,
	boat,
	box,
	brazier,
	drum,
	flag,
	gate,
	glow,
	hall,
	many,
	mountain,
	oval,
	pine,
	roof,
	shape,
	TILES,
	tent,
	tree,
	wall,
} from "./scenery";

/** Wei, Shu, Wu and Qun. */
const CLOTHS = ["#34589a", "#2f7a4c", "#b0301f", "#6c4694"];
/**
 * The remainder wraps the index, so 4 gives the first colour again; callers pass 0 to 3, and the
 * same index gives a camp one colour on its gate, its flag and its banner.
 */
const cloth = (i: number): string => CLOTHS[i % CLOTHS.length] ?? "";
const GOLD = "#e8b840";
const LINE = `stroke="#2e1a10" stroke-width="2"`;
/**
 * The carpet's fixed 290 to 430 has its middle at 360, so it lines up with this only while WIDTH
 * is 720.
 */
const MIDDLE = WIDTH / 2;

/**
 * Later shapes cover earlier ones, so the parts run from far to near. The flags come between the
 * two large ovals: the upper one, 14 above the lower, hides their feet at 240 and leaves the lower
 * one showing as the platform's edge.
 */
function field(): Painting {
	const body = `${band(0, WIDTH, 170, "#1e2450", "#6a4a7c", "#f0a868")}${glow(MIDDLE, 140, 280, "#ffe8b0", 0.8)}
		${many(7, (i) => at(i * 120, 150, random(0.7, 1.15), mountain("#54466c")))}
		${band(150, WIDTH, 130, "#8a8aa8", "#27405e")}${glow(MIDDLE, 180, 160, "#ffe0a0", 0.6, 0.3)}
		${[70, 240, 480, 650].map((x, i) => at(x, 160, 0.8, gate(50, 1, cloth(i), "#ffd070"))).join("")}
		${oval(MIDDLE, 266, 156, 36, "#5a4a44", LINE)}${many(4, (i) => at([244, 284, 420, 456][i] ?? 0, 240, 1.3, flag(cloth(i))))}
		${oval(MIDDLE, 252, 156, 36, "#d8c8a4", LINE)}${oval(MIDDLE, 252, 110, 24, "#34406c")}${oval(MIDDLE, 254, 52, 10, GOLD)}${at(160, 190, 0.6, boat())}${at(570, 186, 0.6, boat())}`;
	return { sharpness: 1.5, height: 280, body };
}

function camps(): Painting {
	// The tents leave a gap for the gate: the first four stand at 40, 124, 208 and 292, and from
	// the fifth on 52 more is added, giving 428, 512, 596 and 680. The ground starts at 780 and is
	// 620 high, so it ends exactly at the height of 1400.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 800, "#161c40", "#4c3c70", "#b8645c", "#f4bc70")}${glow(MIDDLE, 740, 420, "#fff0b8", 0.75)}
		${many(6, (i) => at(i * 145, 790, random(1.5, 2.4), mountain("#74546c")))}${mist(770, 30, "#f8d8a8", 0.25)}
		${band(780, WIDTH, 620, "#a88850", "#5c4428", "#22140c")}${at(MIDDLE, 800, 1.5, gate(80, 2, TILES.gold, "#ffd070"))}
		${many(8, (i) => at(40 + i * 84 + (i > 3 ? 52 : 0), 860 + (i % 2) * 22, 1.1, tent()))}
		${at(70, 1090, 1.5, drum())}${glow(650, 1020, 90, "#ffb040", 0.6)}${at(650, 1090, 1.6, brazier())}`;
	return { sharpness: 1, height: 1400, body };
}

/**
 * Takes the camp first and returns the painter, because paintAll is given functions and not
 * finished pictures.
 */
const banner = (camp: number) => (): Painting => {
	// The shaded fold must end on the cloth's slanting hem. That hem runs from (80,352) to
	// (150,400), so at x 112 it is at about 374, the number used in the fold's path.
	const body = `${oval(84, 510, 50, 9, "#1a1008", `opacity="0.4"`)}${box(76, 24, 8, 480, "#5a3418")}${shape("M58,510 L66,486 H94 L102,510 z", "#8a8070")}${shape("M80,2 l10,22 -10,12 -10,-12 z", GOLD)}
		${shape("M10,52 H150 V400 L80,352 L10,400 z", cloth(camp))}<path d="M112,52 H150 V400 L112,374 z" fill="#1a0c18" opacity="0.2"/>
		<path d="M20,64 H140 V380 L80,339 L20,380 z" fill="none" stroke="${GOLD}" stroke-width="3"/>${glow(80, 150, 62, "#fff0c0", 0.45)}
		${box(3, 44, 154, 10, GOLD)}${[10, 150].map((x) => shape(`M${x},400 l7,30 h-14 z`, GOLD)).join("")}`;
	return { sharpness: 1.5, width: 160, height: 520, body };
};

/** Runs down the middle of the whole stair. */
const carpet = (top: number, height: number): string =>
	`<rect x="290" y="${top}" width="140" height="${height}" fill="#9c281c" opacity="0.92"/><path d="M298,${top} v${height} M422,${top} v${height}" stroke="${GOLD}" stroke-width="3"/>`;

/**
 * The floor and carpet reach the bottom edge at 490, while the terrace and the flight carry the
 * carpet from edge to edge, so the three pictures join when stacked in that order.
 */
function throne(): Painting {
	const pillars = [120, 222, 498, 600]
		.map((x) => box(x - 12, 180, 24, 240, "#a82c20") + box(x - 17, 408, 34, 14, "#c8b898"))
		.join("");
	const seat = `${shape("M268,400 V250 Q262,206 304,214 Q322,178 360,190 Q398,178 416,214 Q458,206 452,250 V400 z", GOLD)}${shape("M286,400 V256 Q360,196 434,256 V400 z", "#7a1c14")}`;
	const dragons = icon("sea-dragon", 172, 330, 72, GOLD) + icon("sea-dragon", 548, 330, 72, GOLD);
	const body = `${band(0, WIDTH, 420, "#2a2c60", "#b8645c", "#f4bc70")}${glow(MIDDLE, 110, 380, "#fff0b8", 0.7)}
		${[30, 690].map((x) => at(x, 330, 1.9, mountain("#84607a")) + at(x, 420, 1.2, hall(2, TILES.gold, "#ffd070"))).join("")}
		${box(110, 180, 500, 240, "#3a1610")}${glow(MIDDLE, 290, 230, "#ffc860", 0.75)}${dragons}${pillars}
		${box(190, 110, 340, 40, "#a82c20")}${at(MIDDLE, 122, 2.6, roof(0, 88, 22, TILES.gold))}${at(MIDDLE, 190, 2.6, roof(0, 118, 20, TILES.gold))}
		${band(420, WIDTH, 70, "#9c8868", "#7c6a50")}${carpet(400, 90)}${seat}${[180, 540].map((x) => glow(x, 412, 50, "#ffb040", 0.7) + at(x, 466, 1.2, brazier())).join("")}`;
	return { sharpness: 1.5, height: 490, body };
}

function terrace(): Painting {
	const joints = many(5, (i) => `M0,${20 + i * 46} H${WIDTH}`) + many(13, (i) => `M${i * 60},0 V220`);
	// The two sides swap their trees: pine behind blossom on the left, blossom behind pine on the
	// right.
	const sides = [26, WIDTH - 26]
		.map((x, i) => at(x, 110, 1.5, i ? tree(BLOSSOM) : pine()) + at(x, 204, 1.5, i ? pine() : tree(BLOSSOM)))
		.join("");
	const body = `${band(0, WIDTH, 220, "#6c5a46", "#8c785a")}<path d="${joints}" stroke="#2e1a10" opacity="0.16"/>
		${many(3, (i) => box(-4, 220 + i * 10, WIDTH + 8, 10, i % 2 ? "#6c5a44" : "#7c6a50"))}${carpet(0, 250)}${sides}`;
	return { sharpness: 1.5, height: 250, body };
}

/**
 * Eight steps of 14 fill the height of 112 exactly. A change of either number must also reach the
 * carpet, the foot of the rails and the height.
 */
function flight(): Painting {
	const rail = (x: number): string => at(x, 112, 1, wall(128, 70, "#c8bca0"));
	const body = `${many(8, (i) => box(-4, i * 14, WIDTH + 8, 14, i % 2 ? "#8c7858" : "#9c8866"))}${carpet(0, 112)}${rail(120)}${rail(600)}${at(684, 62, 1, flag("#e0b030"))}`;
	return { sharpness: 1.5, height: 112, body };
}

/**
 * A radius of 140 in a square of 280 just touches the edges; a larger one would be cut off flat.
 */
const halo = (): Painting => ({ sharpness: 0.5, width: 280, height: 280, body: glow(140, 140, 140, "#ffe070", 1) });

// The banners' names count from 1, so the order of CLOTHS decides which colour goes to which name.
await paintAll({
	kuafu_jingjichang: field,
	kuafu_zhenying: camps,
	...Object.fromEntries(CLOTHS.map((_, camp) => [`kuafu_qi${camp + 1}`, banner(camp)])),
	guanwei_baozuo: throne,
	guanwei_tai: terrace,
	guanwei_taijie: flight,
	guanwei_guang: halo,
});
