/** Where a player chooses who he will be: a stand before the camp, with the army at its foot, and the two standards. */
import { fixed, gradient, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { at, banner, box, brazier, flag, glow, many, oval, shape, tent } from "./scenery";

const HEIGHT = 1060;
/** The stand's upper edges, and where the army's ground begins. */
const [BACK, FRONT, GROUND] = [232, 296, 690];
const STONE = { light: "#d4b890", wall: "#9a7a58", joint: "#7c5e44" };
const RED = "#a82c20";
const GOLD = "#e0a848";

/**
 * Towers and tents have their feet 6 and 8 below the stand's rear edge. The stand is painted
 * afterwards and hides them, so they seem to rise from behind it.
 */
function camp(): string {
	const tower = (x: number): string =>
		`${icon("watchtower", x, BACK + 6, 150, "#5a3236")}${at(x, BACK - 136, 0.8, flag())}`;
	return `${mist(BACK - 40, 18, "#f0b070", 0.5)}${[70, 650].map(tower).join("")}
		${[-4, 152, 568, 724].map((x) => at(x, BACK + 8, 1.7, tent("#c89878"))).join("")}
		${mist(BACK, 14, "#f6c084", 0.35)}`;
}

function stand(): string {
	// Blocks of 84 by 52 in steps of 88 and 56 leave joints of 4. Odd rows move left by half a
	// step, so their first block starts at -40 and the ninth still ends at 748. The last row
	// reaches 698, past the ground's edge at 690, where the army's ground covers it.
	const courses = many(7, (row) =>
		many(9, (i) => {
			const y = FRONT + 14 + row * 56;
			const x = 4 + i * 88 - (row % 2) * 44;
			return `<rect x="${x}" y="${y}" width="84" height="52" rx="4" fill="${random() < 0.5 ? STONE.wall : "#a38260"}"/>`;
		}),
	);
	const fire = (x: number): string =>
		at(x, FRONT - 12, 1.5, brazier() + glow(0, -60, 70, "#ff9a30", 0.7) + icon("flame", 0, -44, 34, "#ffb040"));
	// The joints are simply the rectangle behind the blocks. The shading lies over the wall alone:
	// the platform, the carpet and the fires come after it and stay bright. The platform's lines
	// are 56 apart at the back and 64 in front, spreading from the middle at 360, which gives it
	// depth.
	return `<rect y="${FRONT}" width="${WIDTH}" height="${GROUND - FRONT}" fill="${STONE.joint}"/>${courses}
		<rect y="${FRONT}" width="${WIDTH}" height="${GROUND - FRONT}" fill="url(#depth)"/>
		${shape(`M-10,${BACK} H730 V${FRONT} H-10 z`, STONE.light)}${box(-10, FRONT, 740, 12, "#b89870")}
		<path d="${many(14, (i) => `M${(i - 6.5) * 56 + 360},${BACK} L${(i - 6.5) * 64 + 360},${FRONT}`)}" stroke="${STONE.joint}" opacity="0.5"/>
		${shape(`M276,${BACK} H444 L470,${FRONT} V${FRONT + 130} H250 V${FRONT} z`, RED)}
		<path d="M284,${BACK} L260,${FRONT} V${FRONT + 130} M436,${BACK} L460,${FRONT} V${FRONT + 130}" fill="none" stroke="${GOLD}" stroke-width="4"/>
		${oval(360, 264, 120, 16, "#3a0c08", `opacity="0.35"`)}${fire(62)}${fire(658)}`;
}

/** Somebody who looks up to the stand, 100 wide. */
function soldier(): string {
	// One value moves both upper points of the plume, so it leans as a whole, and differently for
	// each soldier.
	const plume = random(-5, 5);
	return `<path d="M40,0 V-214" stroke="#4a2a14" stroke-width="5"/>${shape("M40,-246 L48,-222 L40,-204 L32,-222 z", "#c8d0d4")}${shape("M33,-206 h14 l4,22 -11,-6 -11,6 z", "#c8362a")}
		${shape("M-46,10 Q-50,-52 -22,-66 H22 Q50,-52 46,10 z", "#7e2a20")}${shape("M-24,-66 Q0,-46 24,-66 L30,-40 Q0,-24 -30,-40 z", "#8a949c")}
		${shape("M-32,-62 Q-36,-112 0,-114 Q36,-112 32,-62 Q0,-50 -32,-62 z", "#9aa6ae")}<path d="M-33,-72 Q0,-58 33,-72" fill="none" stroke="${GOLD}" stroke-width="6"/>
		${shape(`M-3,-112 Q-10,-140 ${fixed(10 + plume)},-150 Q${fixed(26 + plume)},-144 18,-128 Q12,-114 3,-112 z`, "#d8402c")}<path d="M10,-110 Q36,-104 32,-62 L46,10 H14 z" fill="#1a0c18" opacity="0.22"/>`;
}

function army(): string {
	// One more soldier than there are steps, so that a rank has somebody at both edges of the
	// picture: nine steps take ten soldiers.
	const rank = (foot: number, scale: number, count: number): string =>
		many(count + 1, (i) => at((i * WIDTH) / count + random(-6, 6), foot + random(-6, 6), scale, soldier()));
	// The ranks go from the furthest and smallest to the nearest. The dusk comes last and starts
	// 100 above the ground, so it also darkens the foot of the wall and softens the edge between
	// them.
	return `<rect y="${GROUND}" width="${WIDTH}" height="${HEIGHT - GROUND}" fill="#4a2c1c"/>
		${rank(838, 0.8, 9)}${rank(940, 1, 7)}${rank(1076, 1.3, 5)}
		<rect y="${GROUND - 100}" width="${WIDTH}" height="${HEIGHT}" fill="url(#dusk)"/>`;
}

function place(): Painting {
	// The stand refers to "depth" and the army to "dusk" by these names, so a new name has to be
	// entered there too. Each of the three parts covers the lower end of the one before.
	const body = `<defs>${SOFT}
			${gradient("depth", [
				[0, "#2a120c", 0.1],
				[1, "#1c0e08", 0.85],
			])}
			${gradient("dusk", [
				[0, "#1c0e08", 0],
				[0.1, "#1c0e08", 0.3],
				[0.44, "#1c0e08", 0.66],
			])}</defs>
		${camp()}${stand()}${army()}`;
	return { sharpness: 1.25, height: HEIGHT, body };
}

/**
 * Returns the finished painting rather than a function, which is why it is wrapped when given to
 * paintAll.
 */
const standard = (cloth: string, dark: string, sign: string): Painting => ({
	sharpness: 2,
	width: 116,
	height: 270,
	body: at(58, 2, 1, banner(cloth, dark, sign)),
});

/** The standards hang from its arms. */
function pole(): Painting {
	// The arm runs from 12 to 144 at a height of 32 to 40, so the knobs sit on its ends at 36. The
	// pole's middle, 78, is half the picture's width.
	const knobs = [12, 144].map((x) => oval(x, 36, 7, 7, GOLD, `stroke="#2e1a10"`)).join("");
	const body = `${box(74.5, 24, 7, 396, "#6b4422")}${box(12, 32, 132, 8, "#6b4422")}${knobs}${shape("M78,2 L88,20 L78,36 L68,20 z", GOLD)}`;
	return { sharpness: 2, width: 156, height: 420, body };
}

await paintAll({ chuangjian_dianjiang: place });
await paintAll(
	{
		"gan@2x": pole,
		"nan@2x": () => standard("#2f6aa8", "#1c3f6c", "flame"),
		"nv@2x": () => standard("#96417e", "#5c2350", "moon"),
	},
	"res/armature/newUIAnim/nanzhujue",
);
