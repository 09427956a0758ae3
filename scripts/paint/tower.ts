/** The expedition tower above the clouds: the sky, one storey that the screen repeats, and the roof. */
import { bird, mist, type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { at, band, box, glow, many, mountain, oval, roof, shape, TILES } from "./scenery";

const RED = "#a8301f";
/**
 * The fixed numbers below are laid out around 360, such as the door from 326 to 394. They agree
 * with this middle only while WIDTH is 720.
 */
const MIDDLE = WIDTH / 2;

function sky(): Painting {
	const height = 1200;
	const stars = many(60, () =>
		oval(random(0, WIDTH), random(0, 620), 1.3, 1.3, "#fff4d6", `opacity="${random(0.3, 0.9).toFixed(2)}"`),
	);
	// Sizes go from the least up to 1.3 more. The far range is painted first, and a mist over each
	// foot parts it from what comes next.
	const range = (foot: number, rock: string, least: number): string =>
		many(6, (i) => at(i * 150 + random(-40, 10), foot, random(least, least + 1.3), mountain(rock)));
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, height, "#141a38", "#2b3060", "#5c4470", "#b8645c", "#f0a860", "#f8d494")}${stars}
		${glow(56, 600, 150, "#ffe9c0", 0.5)}${oval(56, 600, 38, 38, "#fff2d0")}${bird(676, 720, 11)}${bird(700, 752, 8)}${bird(34, 800, 9)}
		${range(1040, "#7c5878", 1.6)}${mist(1030, 26, "#f8c8a0", 0.75)}${range(1190, "#4c3a5c", 1.4)}${mist(1170, 34, "#ffe4c0", 0.85)}`;
	return { sharpness: 1, height, body };
}

/** The eave over a wall, with its ridge at `y`. */
const eave = (y: number): string =>
	at(MIDDLE, y + 62, 1, `<g transform="scale(3.5 3.1)">${roof(0, 100, 20, TILES.jade).replaceAll("1.6", "0.7")}</g>`);

function lattice(x: number, y: number): string {
	// Four bars each way cut the window into five: 64 / 5 = 12.8 and 84 / 5 = 16.8.
	const bars = many(4, (i) => `M${x + 12.8 * (i + 1)},${y} v84 M${x},${y + 16.8 * (i + 1)} h64 `);
	return `${glow(x + 32, y + 42, 80, "#ffb850", 0.2)}${box(x, y, 64, 84, "#b87434")}<path d="${bars}" stroke="#5a2410" stroke-width="3"/>`;
}

const lantern = (x: number, y: number): string =>
	`${glow(x, y + 26, 52, "#ffb040", 0.7)}<path d="M${x},${y - 14} v70" stroke="#e8b84a" stroke-width="2.5"/>${oval(x, y + 24, 15, 19, "#e2452c")}${oval(x - 2, y + 24, 7, 16, "#ffb060")}`;

/** Its guard stands 84 above its lower edge. The next storey's eave hides as much of the wall as it needs to. */
function storey(): Painting {
	const floor = 268;
	const pillars = many(
		6,
		(i) => box(122 + i * 92, 0, 16, floor, RED) + box(119 + i * 92, floor - 12, 22, 12, "#b8a888"),
	);
	// Bay 2 is left out for the door. Between two pillars there are 76 free, from 138 to 214 in
	// the first bay, so a window of 64 keeps 6 at each side.
	const windows = [0, 1, 3, 4].map((i) => lattice(144 + i * 92, floor - 150)).join("");
	const door = `${box(326, floor - 156, 68, 156, "#2a120c")}${glow(MIDDLE, floor - 40, 60, "#ff9a40", 0.45)}`;
	const rails = [76, 598]
		.map((x) => box(x, floor - 40, 46, 7, RED) + many(3, (i) => box(x + i * 20, floor - 46, 7, 46, RED)))
		.join("");
	// The floor comes after the eave, because its lower board, from 292 to 302, has to cover the
	// eave's ridge at 294.
	const body = `${box(126, 0, 468, floor, "#4c2e22")}${box(126, floor - 190, 468, 16, "#2f5a58")}${windows}${door}${pillars}${rails}
		${shape(`M150,${floor + 28} H570 L690,${floor + 74} H30 z`, TILES.jade)}${eave(floor + 26)}
		${shape(`M72,${floor} H648 L664,${floor + 24} H56 z`, "#c8a870")}${box(56, floor + 24, 608, 10, "#7a2418")}${[24, 696].map((x) => lantern(x, floor + 72)).join("")}`;
	return { sharpness: 1.5, height: 400, body };
}

function top(): Painting {
	// The rings widen downwards, from 12 to 30 in steps of 6.
	const spire = `${box(355, 30, 10, 130, "#d9a23a")}${many(4, (i) => oval(MIDDLE, 70 + i * 20, 12 + i * 6, 7, "#f0c04a"))}${glow(MIDDLE, 34, 34, "#fff0b4")}${oval(MIDDLE, 34, 11, 11, "#fff0b4")}`;
	// Scaling by 3.4 thickens lines as well, so 1.6 is swapped for 0.7, which ends up near 2.4.
	// The swap goes by text and relies on roof writing exactly that figure.
	return {
		sharpness: 1.5,
		height: 300,
		body: `${spire}${at(MIDDLE, 290, 3.4, roof(0, 100, 42, TILES.jade).replaceAll("1.6", "0.7"))}`,
	};
}

await paintAll({ yuanzheng_tian: sky, yuanzheng_ceng: storey, yuanzheng_ding: top });
