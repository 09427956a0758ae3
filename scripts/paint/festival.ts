/** The heads of the festivals: a street of lanterns, a palace in the snow, a river in blossom. And what their pages show. */
import { bird, fixed, gradient, icon, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { firework, GOLD, garland, LIT, lantern, range } from "./festive";
import {
	at,
	BLOSSOM,
	band,
	boat,
	drum,
	flag,
	gate,
	glow,
	hall,
	many,
	oval,
	pine,
	shape,
	TILES,
	tree,
	wall,
} from "./scenery";

/**
 * Shared by the three heads, whose lowest bands are sized to end exactly here, such as 258 + 42.
 */
const HEAD = 300;

function lanternStreet(): Painting {
	const rising = many(26, () =>
		oval(random(0, WIDTH), random(10, 170), 3, 4.4, LIT, `opacity="${fixed(random(0.3, 0.9))}"`),
	);
	// The far pair is listed first so that the near, larger pair overlaps it. The scale also sets
	// the foot, 252 + 20 * scale: 275 for the far houses and 286 for the near ones.
	const houses = [
		[200, 1.15],
		[520, 1.15],
		[60, 1.7],
		[660, 1.7],
	] as const;
	// The rising lights are laid straight after the sky, so mountains and roofs hide the low ones.
	// The two hanging lanterns start at y 56, 4 above the end of their cords, which closes the
	// joint.
	const body = `${band(0, WIDTH, 270, "#24102c", "#5e1c34", "#c8482c", "#f8a850")}${rising}${glow(360, 250, 320, LIT, 0.7)}
		${range(7, 262, 0.9, "#7a2c38")}${band(258, WIDTH, 42, "#8a4426", "#3a1a12")}${at(360, 264, 1.15, gate(90, 2, TILES.gold, LIT))}
		${houses.map(([x, scale]) => at(x, 252 + scale * 20, scale, hall(2, TILES.red, LIT))).join("")}
		${garland(96, 62, 11, 0.5)}${[44, 676].map((x) => `<path d="M${x},0 V60" stroke="${GOLD}" stroke-width="3"/>${at(x, 56, 1.6, lantern())}`).join("")}`;
	return { sharpness: 1.5, height: HEAD, body };
}

function snowPalace(): Painting {
	// The size is drawn once and used for both radii, which keeps a flake round. Two separate
	// draws would give ovals.
	const snow = many(120, () => {
		const size = random(1, 2.8);
		return oval(random(0, WIDTH), random(0, HEAD), size, size, "#fff", `opacity="0.75"`);
	});
	// Even trees start from 0 and odd ones from 560, with up to 160 added, so no trunk stands
	// between 160 and 560, where the gate is. The feet sink by 3 a tree, putting later ones in
	// front.
	const wood = many(14, (i) => at((i % 2 ? 560 : 0) + random(0, 160), 262 + i * 3, random(1.1, 1.7), pine("#5c8890")));
	// The pale colour given to hall and gate takes the place that TILES has elsewhere, so the
	// roofs look snowed under. Wall, side halls and gate follow in that order, and the snow falls
	// before everything.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 260, "#0e1636", "#24407a", "#6a8cc0")}
		${firework(86, 110, 56, LIT)}${firework(630, 96, 62, "#ff8a9a")}${firework(532, 160, 30, "#9ff0e0")}${firework(190, 166, 26, "#ff8a9a")}
		${range(7, 256, 0.95, "#b4c8e4")}${mist(244, 12, "#e8f0ff", 0.5)}${band(250, WIDTH, 50, "#eef4ff", "#9cb4d8")}
		${glow(360, 230, 200, LIT, 0.55)}${at(360, 264, 1, wall(200, 26, "#a8382a"))}
		${[216, 504].map((x) => at(x, 238, 0.7, hall(1, "#eef4ff", LIT))).join("")}${at(360, 266, 1.25, gate(56, 2, "#eef4ff", LIT))}${wood}${snow}`;
	return { sharpness: 1.5, height: HEAD, body };
}

function blossomRiver(): Painting {
	// The trees keep to the banks, x 0 to 190 and 530 to 720, and leave the river open. Every
	// third, starting with the first, is the paler one.
	const orchard = many(16, (i) =>
		at((i % 2 ? 530 : 0) + random(0, 190), 232 + i * 4, random(1.3, 2.2), tree(i % 3 ? BLOSSOM : "#f8d0d4")),
	);
	// The river widens from 60 at y 220 to 400 at y 300. The bridge is the space between two
	// curves with their tops at y 221 and 233, so it is 12 thick in the middle. The boat is laid
	// after it and passes in front.
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 230, "#4c84b0", "#c8a8c0", "#ffe2b0")}${glow(360, 190, 260, "#fff4c8", 0.8)}
		${bird(150, 130, 11)}${bird(182, 114, 8)}${bird(580, 126, 9)}${range(7, 224, 1, "#7ca898")}${mist(214, 12, "#fff0d8", 0.6)}
		${band(220, WIDTH, 80, "#9cb860", "#4c7238")}<path d="M330,220 H390 Q470,260 560,300 H160 Q250,260 330,220 z" fill="#7fb8c4"/>
		${at(470, 230, 0.7, hall(3, TILES.jade))}${shape("M262,252 Q360,190 458,252 H426 Q360,214 294,252 z", "#c8362a")}${at(330, 284, 0.7, boat())}${orchard}`;
	return { sharpness: 1.5, height: HEAD, body };
}

// ---- pages

function envelope(): Painting {
	// The coins are laid before the envelope, whose edge is at y 54. The centres run 54, 45, 36,
	// 45, 54, so the outer two show only their upper half and the middle one stands highest.
	const coins = many(5, (i) => {
		const [x, y] = [70 + i * 40, 36 + Math.abs(i - 2) * 9];
		return `${oval(x, y, 28, 28, "url(#gold)", `stroke="#8a5210" stroke-width="2"`)}<rect x="${x - 7}" y="${y - 12}" width="14" height="14" fill="#8a5210"/>`;
	});
	// The gradients must stay in this body, since coins, paper and seal refer to them by id. The
	// dark curve before the flap is its shadow: it reaches a little lower, and only that rim
	// remains visible.
	const body = `${gradient("silk", [
		[0, "#f0503a"],
		[1, "#a01812"],
	])}${gradient("gold", [
		[0, "#fff2a8"],
		[1, "#e09a2c"],
	])}${coins}
		<rect x="20" y="54" width="260" height="340" rx="20" fill="url(#silk)" stroke="#5e0e0a" stroke-width="3"/>
		<rect x="32" y="66" width="236" height="316" rx="12" fill="none" stroke="${GOLD}" stroke-width="2"/>
		${icon("dragon-spiral", 150, 372, 150, GOLD, `opacity="0.85"`)}${[66, 234].map((x) => icon("fluffy-swirl", x, 376, 52, GOLD, `opacity="0.5"`)).join("")}
		<path d="M20,140 Q150,226 280,140 V150 Q150,238 20,150 z" fill="#5e0e0a" opacity="0.4"/>
		<path d="M20,74 q0,-20 20,-20 H260 q20,0 20,20 V138 Q150,222 20,138 z" fill="#f8603f" stroke="${GOLD}" stroke-width="4"/>
		${oval(150, 176, 42, 42, "url(#gold)", `stroke="#8a5210" stroke-width="3"`)}${oval(150, 176, 33, 33, "none", `stroke="#b8781c" stroke-width="2"`)}
		<rect x="138" y="164" width="24" height="24" fill="#a01812" stroke="#8a5210" stroke-width="3"/>`;
	return { sharpness: 2, width: 300, height: 400, body };
}

const POSTER = 420;
/**
 * A common backdrop with the things of one poster in front. The floor starts at 340, above the
 * mountains' feet at 346 and the sky's end at 350, and its 80 fill the height of 420.
 */
const poster = (sky: readonly string[], floor: readonly string[], things: string): Painting => ({
	sharpness: 1.25,
	height: POSTER,
	body: `${band(0, WIDTH, 350, ...sky)}${glow(360, 270, 330, "#fff0b8", 0.75)}${range(7, 346, 1.3, "#84485a")}${band(340, WIDTH, 80, ...floor)}${things}`,
});

/**
 * The drum's foot is 40 above the wall's and it is laid later, so it appears to stand on top.
 * Moving the wall means moving the drum as well.
 */
const arenaAndTower = (): Painting =>
	poster(
		["#2b2048", "#8a3c48", "#f0a050"],
		["#a8764c", "#54341f"],
		`${at(600, 384, 1.6, hall(5, TILES.jade, LIT))}${[50, 200].map((x) => at(x, 350, 2, flag())).join("")}
		${at(130, 392, 1.2, wall(90, 30))}${at(128, 352, 1.5, drum())}`,
	);

/**
 * The six figures stand 46 apart, from x 246 to 476, with every second one 8 lower so that the row
 * looks less stiff. One dark colour turns them into silhouettes before the lit halls.
 */
const tavern = (): Painting =>
	poster(
		["#161e44", "#5e2c58", "#e08a4c"],
		["#8a5c3c", "#3a2212"],
		`${[100, 620].map((x) => at(x, 388, 2.1, hall(2, TILES.slate, LIT))).join("")}${garland(150, 50, 9, 0.6)}
		${many(6, (i) => icon("pikeman", 246 + i * 46, 404 + (i % 2) * 8, 88, "#2e1a14"))}`,
	);

await paintAll({
	jieri_shuangshiyi: lanternStreet,
	jieri_shuangshier: snowPalace,
	jieri_chunjie: blossomRiver,
	jieri_hongbao: envelope,
	jieri_shuangbei: arenaAndTower,
	jieri_jiuguan: tavern,
});
