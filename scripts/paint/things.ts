/**
 * Every thing of things/cast.tsv: one drawing serves a family, and a row gives a member its materials and ornament. A
 * row's paths are the places where the same thing is shown, each with its side: "img/huobi/ingots:84".
 */
import { readText } from "#kit/project";
import { type Painting, paintAll } from "./brush";
import { DEFINITIONS, edged } from "./heroes/ink";
import { GEAR } from "./things/gear";
import { GOODS } from "./things/goods";
import type { Drawing } from "./things/make";
import { TREASURES } from "./things/treasures";

const DRAWINGS: Record<string, Drawing> = { ...GEAR, ...GOODS, ...TREASURES };
const CELL = 84;
/** The smithy and the altar show these four times as large as a cell does. */
const SHOWN_LARGE = /^img\/(equip|treasure)\//;

const paintings: Record<string, () => Painting> = {};
for (const row of (readText("scripts/paint/things/cast.tsv") ?? "").trim().split("\n").slice(1)) {
	const [paths = "", family = "", main = "", second = "", ornament = ""] = row.split("\t");
	const draw = DRAWINGS[family];
	if (!draw) throw new Error(`${paths}: there is no drawing "${family}"`);
	for (const place of paths.split(",")) {
		const [path = "", given = CELL] = place.split(":");
		const side = Number(given);
		const sharpness = SHOWN_LARGE.test(path) ? 4 : side < CELL ? 3 : 2;
		// In a cell it keeps clear of the frame; beside a number it takes all the room.
		const scale = side / (side >= CELL ? 92 : 82);
		const thing = edged(draw({ main, second, ornament }));
		const body = `<defs>${DEFINITIONS}</defs><g transform="translate(${side / 2} ${side / 2}) scale(${scale})">${thing}</g>`;
		paintings[`${path}@${sharpness}x`] = () => ({ sharpness, width: side, height: side, quality: 0.8, body });
	}
}
await paintAll(paintings, "res");
