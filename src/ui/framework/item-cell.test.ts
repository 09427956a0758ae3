/*
 * Checks what a cell shows after its setters have run, reading the parts themselves: file names,
 * visibility, sizes and the number of children. That number matters because a cell makes most
 * parts on first need and later hides them instead of removing them. Each test has a new running
 * scene, but only those about actions and touches put their cell into it.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { icon_beijing_pinzhidi3_png, Aguaji_zhenrong_zi_zhenrong_suipian_png as WIDE } from "#cfg/res";
import { delay, director, Node, pt, Scene, type Text, touches } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "./item-cell";
import { UI_Tools } from "./ui-tools";

let scene: Scene;
beforeEach(() => {
	scene = new Scene();
	director.run(scene);
	director.step(1);
});

const numberIn = (path: string): number => Number(/(\d+)\.png$/.exec(path)?.[1]);

// A hero's quality is raised by one, 4 to 5, but 7 stays 7. The frame takes the absolute value and
// the ground needs at least 0: an item at -1 has frame 1 and no ground, while a hero at -1 is
// raised to 0 and has both.
test.each([
	{ isTank: false, quality: "4", frame: 4, ground: 4 },
	{ isTank: true, quality: 4, frame: 5, ground: 5 },
	{ isTank: true, quality: 7, frame: 7, ground: 7 },
	{ isTank: true, quality: 0, frame: 1, ground: 1 },
	{ isTank: true, quality: -1, frame: 0, ground: 0 },
	{ isTank: false, quality: -1, frame: 1, ground: null },
])("quality $quality, a hero: $isTank", ({ isTank, quality, frame, ground }) => {
	const cell = new ItemCell(isTank);
	cell.setQuality(quality);
	expect(numberIn(cell.frame.file)).toBe(frame);
	expect(cell.ground.visible ? numberIn(cell.ground.file) : null).toBe(ground);
});

test.each([
	[12345, "12.34K"],
	["2/5", "2/5"],
	[0, "0"],
	[null, ""],
])("the count %j reads %j", (count, text) => {
	const cell = new ItemCell();
	// Makes the label first; on a new cell a null count would leave `count` null, with no text to
	// compare.
	cell.setNumber(1);
	cell.setNumber(count);
	expect(cell.count?.text).toBe(text);
});

test("a count is read in a small box as in a large one, and keeps to its box", () => {
	// A box of 50 scales the cell by 50 / 84, about 0.6, so the count is set at 17 / 0.6, about
	// 28.6, and is drawn at 17 again.
	const drawn = [84, 50].map((side) => {
		const box = new Node();
		box.size = { width: side, height: side };
		const cell = ItemCell.inBox(box);
		cell.setNumber("123.45K");
		const count = cell.count as Text;
		expect(count.natural(count.width).width).toBeLessThanOrEqual(count.width);
		// The size is read with a short count, as a long one may have to shrink to fit its box.
		cell.setNumber(5);
		return Math.round(count.fontSize * cell.scale);
	});
	expect(drawn).toEqual([17, 17]);
});

test("a record shows whole, and the next one leaves nothing of it", () => {
	const piece: ItemRecord = {
		...{ type: ITEM_TYPE.TANK_PIECE, id: 1, name: "Part", quality: 4, desc: "", img: WIDE, isChip: true, num: 3 },
	};
	const cell = new ItemCell().showItem(piece);
	expect([numberIn(cell.frame.file), cell.nameLabel?.color]).toEqual([5, UI_Tools.getColorWithQuality(5)]);
	expect([cell.icon.width * cell.icon.scale, cell.icon.scaleX === cell.icon.scaleY]).toEqual([84, true]);
	const shown = cell.children.length;
	// Without `num` the old count has to be cleared, not just left alone.
	const { num: _, ...coins } = { ...piece, type: ITEM_TYPE.COIN, isChip: false, img: "" };
	cell.showItem(coins);
	expect([numberIn(cell.frame.file), cell.icon.visible, (cell.count as Text).text]).toEqual([4, false, ""]);
	// No part is added or removed. The icon and the fragment mark are the two hidden ones; the
	// emptied count still counts as visible.
	expect([cell.children.length, cell.children.filter((part) => part.visible).length]).toEqual([shown, shown - 2]);
});

test("what is not shown is not made", () => {
	const cell = new ItemCell();
	cell.setName("");
	cell.setNumber(null);
	cell.setGoldLevel(0);
	cell.setZhekou(10);
	cell.setOpenLevel(30, false);
	cell.setHighlight(false);
	cell.setItemAnimation(false);
	for (const set of [
		"setIsChip",
		"setVip",
		"setIsInTeam",
		"setIsDouble",
		"setShowReduceBtn",
		"setShowPlusIcon",
	] as const)
		cell[set](false);
	// Ground, icon and frame come from the constructor; the setters above must return before they
	// make anything.
	expect(cell.children.length).toBe(3);
});

test("a chosen cell goes on pulsing when its list takes it off and puts it back", () => {
	const cell = scene.addChild(new ItemCell());
	cell.setHighlight(true);
	// The second call changes nothing, so it adds no other frame: three parts and the selection
	// make 4.
	cell.setHighlight(true);
	const frame = cell.children.at(-1) as Node;
	cell.retained = true;
	cell.remove();
	scene.addChild(cell);
	director.step(0.01);
	// The pulse holds 255 for half a second, then fades to 100 in another half. After about 0.75
	// it is near 177; a stopped one would still be at 255.
	director.step(0.75);
	expect(cell.children.length).toBe(4);
	expect(frame.opacity).toBeLessThan(200);
});

test("an action colours a copy of the icon until the icon is asked for again", () => {
	const cell = scene.addChild(new ItemCell());
	cell.setIcon(icon_beijing_pinzhidi3_png);
	cell.setIconGray(true);
	cell.runColorAction(delay(1));
	const seen = (): boolean[] => [cell.icon.visible, cell.actionIcon?.visible === true];
	expect(seen()).toEqual([false, true]);
	cell.setIconGray(false);
	expect([...seen(), cell.icon.effect]).toEqual([true, false, ""]);
});

describe("touches", () => {
	test("both listeners hear of every phase, once the caller lets the cell take touches", () => {
		const cell = scene.addChild(new ItemCell());
		cell.position = pt(100, 100);
		const heard: string[] = [];
		const target = { name: "list" };
		cell.addTouchEventListener(function (this: typeof target, one, phase) {
			heard.push(`${this.name} ${phase} ${one === cell}`);
		}, target);
		cell.addTouchEventListener((_, phase) => heard.push(phase));
		touches.tap(100, 100);
		// Adding a listener restores `touchEnabled` as it was, so the cell is still deaf here.
		expect(heard).toEqual([]);
		cell.touchEnabled = true;
		touches.tap(100, 100);
		// The listener without a target is called first, although it was added last.
		expect(heard).toEqual(["began", "list began true", "ended", "list ended true"]);
	});
});
