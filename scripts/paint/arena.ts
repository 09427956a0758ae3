/** The arena's ring under its stands, and one flight of the stair on which the opponents once stood. */
import { type Painting, paintAll, random, SOFT, WIDTH } from "./brush";
import { at, band, box, brazier, drum, flag, glow, hall, many, mountain, oval, shape, TILES, wall } from "./scenery";

/**
 * random stays below its upper bound, so the rounded-down index runs from 0 to 4 and the fallback
 * where it is used only satisfies the compiler.
 */
const COATS = ["#b8483a", "#3f6898", "#d0a040", "#4f8a5a", "#e8d8b8"];

function ring(): Painting {
	// One row of fifty, 15 apart, from x 0 to 735, so the right edge is filled as well. The rows
	// are painted from the back, each followed by a plank that hides the lower ends of its
	// figures.
	const crowd = (y: number): string =>
		many(50, (i) => {
			const [x, up] = [i * 15 + random(-3, 3), random(0, 4)];
			return (
				oval(x, y - up, 7, 8, COATS[Math.floor(random(0, COATS.length))] ?? "") +
				oval(x, y - up - 10, 4.2, 4.2, "#ecc8a0")
			);
		});
	const body = `<defs>${SOFT}</defs>${band(0, WIDTH, 190, "#3c4c80", "#b06a60", "#f4bc70")}${glow(360, 130, 300, "#fff0b8", 0.8)}
		${many(7, (i) => at(i * 120, 140, random(0.7, 1.1), mountain("#8c6470")))}
		${many(8, (i) => at(30 + i * 93, 132, 1, flag(i % 2 ? "#e0b030" : "#c8362a")))}
		${[128, 146, 164].map((y) => crowd(y) + box(-4, y + 2, WIDTH + 8, 12, "#6b4422")).join("")}
		${band(190, WIDTH, 90, "#c8a068", "#8a6238")}${at(360, 200, 1, wall(372, 26, "#b09470"))}${at(360, 200, 1.7, hall(2, TILES.red))}
		${oval(360, 262, 150, 34, "#7a5634", `stroke="#2e1a10" stroke-width="2"`)}${oval(360, 250, 150, 34, "#e8d4a4", `stroke="#2e1a10" stroke-width="2"`)}${oval(360, 250, 108, 23, "#b23a28")}${oval(360, 252, 52, 10, "#e8b840")}
		${at(250, 232, 0.75, drum())}${at(462, 232, 0.9, brazier())}`;
	return { sharpness: 1.5, height: 280, body };
}

function flight(): Painting {
	// Ten steps of 18.5 fill the height of 185. The number is even, so a copy set above or below
	// carries on the change of light and dark.
	const steps = many(10, (i) => box(-4, i * 18.5, 368, 18.5, i % 2 ? "#8c7858" : "#9c8866"));
	// The landings lie at y 156 and 63.5, half the height apart, so their spacing also holds
	// across stacked copies.
	const landings = [100, 260].map((x, i) => oval(x, 156 - i * 92.5, 62, 14, "#d4c29c", `stroke="#2e1a10"`)).join("");
	return {
		sharpness: 1,
		width: 360,
		height: 185,
		body: steps + shape("M162,-2 H198 V187 H162 z", "#a82c20") + landings,
	};
}

await paintAll({ jingjichang: ring, jingjichang_louti: flight });
