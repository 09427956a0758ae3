/** The day's road, on which the chests stand, and the quest book: a scroll of silk. */
import { bird, icon, mist, type Painting, paintAll, random, SOFT } from "./brush";
import { at, BLOSSOM, band, box, flag, gate, glow, many, mountain, oval, pine, TILES, tent, tree } from "./scenery";

/** From the camp at sunrise to the city's gate. */
function road(): Painting {
	// Narrower than the other scenes, so bands and hills are given this width and not the shared
	// one.
	const width = 642;
	// Dividing by one less than the count puts the first hill at 0 and the last at the right edge;
	// the count must therefore be at least 2.
	const hills = (count: number, foot: number, scale: number, rock: string): string =>
		many(count, (i) => at((i * width) / (count - 1), foot, scale * random(0.8, 1.2), mountain(rock)));
	// The trees run from 70 to 520 and leave room for the tent on the left and the gate on the
	// right. Numbers 2, 7 and 12 blossom, the rest are pines.
	const wood = many(16, (i) =>
		at(70 + i * 30 + random(-8, 8), random(146, 154), random(0.5, 0.8), i % 5 === 2 ? tree(BLOSSOM) : pine("#3a5c48")),
	);
	// The road is painted over the wood, and tent, flag and gate over the road.
	const body = `<defs>${SOFT}</defs>${band(0, width, 150, "#39507c", "#b0788a", "#f6b870", "#ffe2a0")}
		${glow(340, 92, 230, "#fff4c8", 0.85)}${oval(340, 84, 27, 27, "#fff8dc")}${bird(420, 40, 9)}${bird(448, 28, 7)}
		${hills(8, 140, 0.95, "#a88490")}${mist(132, 10, "#ffe2b0", 0.5)}${hills(11, 148, 0.5, "#6e7a78")}
		${band(142, width, 102, "#8a9a52", "#4c6234", "#222c1a")}${wood}
		<path d="M0,166 Q320,156 ${width},164 V190 Q320,198 0,194 z" fill="#d8b478" stroke="#8a6631" stroke-width="2"/>
		${many(40, () => oval(random(0, width), random(168, 190), random(2, 6), 1.2, "#a8844c"))}
		${at(36, 170, 1.15, tent())}${at(72, 166, 1.1, flag())}${at(606, 172, 1.25, gate(44, 2, TILES.red))}`;
	// The height is where the ground band ends, 142 + 102.
	return { sharpness: 2, width, height: 244, body };
}

function scroll(): Painting {
	const [width, height] = [648, 300];
	const gold = "#d9b268";
	// `x` is the middle of the rod. The roller is drawn last and hides the axle except at its
	// ends, and its fill needs the `rod` gradient defined in the body.
	const rod = (x: number): string =>
		`${box(x - 7, 1, 14, 298, "#6fb494")}${[8, 282].map((y) => box(x - 13, y, 26, 10, gold)).join("")}
		<rect x="${x - 18}" y="17" width="36" height="266" rx="6" fill="url(#rod)" stroke="#2e1a10" stroke-width="2"/>`;
	const cloud = (x: number, foot: number, size: number): string =>
		icon("fluffy-swirl", x, foot, size, gold, 'opacity="0.13"');
	// The replacement changes the first rectangle alone and moves the silk to 10, so it reaches
	// from 10 to 638 with its edges under the rods at 20 and 628. It relies on `band` writing
	// `<rect` without an x of its own. The rods come last to cover those edges.
	const body = `<linearGradient id="rod"><stop offset="0" stop-color="#8a6631"/><stop offset="0.4" stop-color="#f6e4b4"/><stop offset="1" stop-color="#7a5424"/></linearGradient>
		${band(18, width - 20, 264, "#1a2444", "#24365e", "#141a34").replace("<rect", '<rect x="10"')}
		${icon("dragon-spiral", 324, 275, 250, gold, 'opacity="0.08"')}${cloud(84, 270, 84)}${cloud(566, 268, 76)}
		<path d="M20,20 H628 M20,280 H628" stroke="${gold}" stroke-width="5"/>
		<path d="M20,27 H628 M20,273 H628" stroke="${gold}" stroke-width="1.5" stroke-dasharray="14 4 3 4"/>
		${rod(20)}${rod(628)}`;
	return { sharpness: 2, width, height, body };
}

await paintAll({ renwu_lu: road, renwu_tianshu: scroll });
