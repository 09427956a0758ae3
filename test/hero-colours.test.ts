/*
 * Opens three pop-ups that show the same hero, by himself or through his fragments, and checks
 * that the frame of his cell and the colour of his name both follow one quality number.
 */
import { expect, test } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { type Node, Text } from "#kit";
import { Formats } from "#model/formats";
import { ItemCell } from "#ui/framework/item-cell";
import { host, shownIn } from "./support/newcomer";

/** Purple in the table. */
const YUAN_SHAO = 80025;
const HIS_FRAGMENT = 280025;
const ORANGE = 5;

/**
 * A cell that isn't his gives an empty list, which flatMap drops.
 */
const framesIn = (root: Node | null): string[] =>
	shownIn(root).flatMap((node) =>
		node instanceof ItemCell && node.icon.file.includes("yuan_shao") ? node.frame.file : [],
	);

test.each([
	["where to get him", () => host.showPathDetailIndependent(ITEM_TYPE.TANK, YUAN_SHAO)],
	["where to get his fragments", () => host.showPathDetailIndependent(ITEM_TYPE.TANK_PIECE, HIS_FRAGMENT)],
	["a chest", () => host.showPreviewBoxInfo(`${ITEM_TYPE.TANK_PIECE},${HIS_FRAGMENT},5;`, false, 0)],
])("a hero has his one colour in %s", (_, open) => {
	open();
	// Exactly one frame may be found, so a second cell of his fails too.
	expect(framesIn(host)).toEqual([expect.stringContaining(`pinzhikuang${ORANGE}`)]);
	const names = shownIn(host).filter((node) => node instanceof Text && node.text.startsWith("Yuan Shao"));
	expect(names.map(({ color }) => color)).toEqual([Formats.getColorWithQuality(ORANGE)]);
});
