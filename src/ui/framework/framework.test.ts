/*
 * Tests the helpers of `UI_Tools` and two layers that cover the screen, on a running scene.
 * `director.step` moves time on, so a motion can be looked at midway and after its end, while
 * `touches` sends taps through whatever lies on top. Each test gets a fresh scene in a window 720
 * by 1280, and results are read from the nodes themselves: place, text, colour, parent.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { director, log, Node, pt, rgb, Scene, Text, touches, Widget } from "#kit";
import { LoadingLayer } from "./loading-layer";
import { TopBaseLayer } from "./top-base-layer";
import { UI_Tools } from "./ui-tools";

const window = (height: number): void => {
	director.reshape(720, height);
	director.refit();
};
let scene: Scene;
// The fitting tests leave windows of other heights behind, so the height is set back before the
// new scene runs.
beforeEach(() => {
	log.clear();
	window(1280);
	scene = new Scene();
	director.run(scene);
	director.step(1);
});

// Sizes and hanging positions move by the difference from 1280: at 1240 a height of 800 becomes
// 760. The lerp spreads its value over the 320 between 1280 and 960, so 40 missing give 140 × 40 /
// 320 = 17.5, and a taller window gives a negative one. The new centre is half of what exceeds
// 960.
describe("fitting layouts to the window", () => {
	test.each([
		[1280, { size: 800, hanging: -900, lerp: 0, center: 0, newCenter: 160, scale: 1.2 }],
		[1240, { size: 760, hanging: -860, lerp: 17.5, center: 0, newCenter: 140, scale: 1.2 }],
		[960, { size: 480, hanging: -580, lerp: 140, center: -140, newCenter: 0, scale: 1 }],
		[1400, { size: 920, hanging: -1020, lerp: -52.5, center: 0, newCenter: 220, scale: 1 }],
	])("%i high", (height, expected) => {
		window(height);
		const node = new Node();
		const moved = new Node();
		UI_Tools.setNewCenterUIPos(moved);
		UI_Tools.setFormationScale(node, 1.2);
		expect({
			size: UI_Tools.getAdjustSize({ width: 720, height: 800 }).height,
			hanging: UI_Tools.getAdjustPos(pt(0, -900)).y,
			lerp: UI_Tools.getLerpHeight(140),
			center: UI_Tools.setCenterUIPos(node),
			newCenter: moved.y,
			scale: node.scale,
		}).toEqual(expected);
	});
});

describe("motion", () => {
	// Parking must not add up: if the second call moved the page further, one call back would
	// leave it away from 0.
	test("a page parked twice is back with one call", () => {
		const page = scene.addChild(new Widget());
		UI_Tools.setPanelOutScreen(page);
		UI_Tools.setPanelOutScreen(page);
		UI_Tools.setPanelInScreen(page);
		expect([page.y, page.visible]).toEqual([0, true]);
	});

	test("a panel flies in from the window's edge, however large its parent is drawn", () => {
		const parent = scene.addChild(new Node());
		parent.position = pt(100, 0);
		parent.scale = 0.5;
		const panels = [UI_Tools.flyInLeft, UI_Tools.flyInRight].map((flyIn) => {
			const panel = parent.addChild(new Node());
			panel.size = { width: 200, height: 100 };
			panel.x = 300;
			flyIn(panel);
			return panel;
		});
		// At half scale the panel is drawn 100 wide, so -100 and 720 put it just outside either
		// edge of the window.
		expect(panels.map(({ worldRect }) => worldRect.x)).toEqual([-100, 720]);
		director.step(1);
		expect(panels.map(({ x }) => x)).toEqual([300, 300]);
	});

	test("a row that flies in overshoots and ends at its place", () => {
		const row = scene.addChild(new Node());
		UI_Tools.cellFlyIn(row, 3);
		let furthest = -720;
		// Small steps are needed to catch the overshoot; a single long one would show the end
		// position alone.
		for (let i = 0; i < 60; i++) {
			director.step(0.01);
			furthest = Math.max(furthest, row.x);
		}
		expect(furthest).toBeGreaterThan(90);
		expect(row.x).toBeCloseTo(0);
	});

	test("a red dot is made once, when it is first needed, and keeps its size", () => {
		const button = scene.addChild(new Widget());
		button.size = { width: 100, height: 60 };
		button.scale = 2;
		UI_Tools.showRedDotAction(button, false);
		expect(button.children.length).toBe(0);
		UI_Tools.showRedDotAction(button, true);
		UI_Tools.showRedDotAction(button, true, pt(0, 0));
		const [dot] = button.children as [Node];
		// The dot's scale of 0.5 cancels the button's 2, so it is drawn at its own size. The third
		// call finds the dot and adds no other.
		expect([dot.position, dot.scale, button.children.length]).toEqual([pt(80, 40), 0.5, 1]);
	});

	// A rising number shows its first step at once, such as 2 on the way to 45. A falling one is
	// not counted: from 7 to 3 it reads 3 immediately.
	test.each([
		[0, 45, "2", "45"],
		[0, 10, "1", "10"],
		[7, 3, "3", "3"],
	])("a number counts from %i to %i", (from, to, first, last) => {
		const label = scene.addChild(new Text());
		UI_Tools.numberLabelAnim(label, from, to);
		expect(label.text).toBe(first);
		director.step(1);
		expect([label.text, label.busy]).toEqual([last, 0]);
	});
});

describe("what a growth changed", () => {
	test("texts start in the middle, one below the other, and fly to their labels", () => {
		const label = scene.addChild(new Widget());
		label.size = { width: 100, height: 40 };
		const texts = [0, 1, 2].map(() => new Node());
		// `data` names the label a text flies to. The other two texts have none, and must still be
		// gone after the removal.
		(texts[0] as Node).data = label;
		UI_Tools.showChangeLabel(texts, 100, 100);
		expect(texts.map((text) => text.y)).toEqual([700, 660, 620]);
		// Stops when the first text has reached the middle of its label, 50 and 20, and has not
		// begun to fade.
		director.step(2.6666);
		const [first] = texts as [Node];
		expect([Math.round(first.x), Math.round(first.y), first.opacity]).toEqual([50, 20, 255]);
		UI_Tools.removeChangeLable();
		expect(texts.map((text) => text.parent)).toEqual([null, null, null]);
	});

	test("a label counts to its new value; drawn anew meanwhile it keeps what it says", () => {
		const label = scene.addChild(new Text("1%"));
		// The number takes the place of "#" in the pattern. After 0.06 seconds a tenth of the way
		// from 1 to 3 is done, hence "1.2%".
		UI_Tools.lableChangeAni(label, 1, 3, true, "#%", 0);
		director.step(0.06);
		expect(label.text).toBe("1.2%");
		director.step(1);
		expect(label.text).toBe("3%");
		UI_Tools.lableChangeAni(label, 3, 5, true, "#%", 0);
		// Stands for a screen that redraws during the count; the steps still to come must not
		// overwrite the new text.
		label.text = "Max";
		director.step(1);
		expect(label.text).toBe("Max");
	});
});

describe("a hint round a button", () => {
	const button = (): Widget => {
		const made = scene.addChild(new Widget());
		made.size = { width: 200, height: 80 };
		return made;
	};

	test("any tap ends it, and reaches nothing below", () => {
		const taps: string[] = [];
		UI_Tools.showGuide(button().onTap(() => taps.push("button")));
		// The first tap hits the button's middle and is still swallowed, as it only ends the hint.
		// The second gets through.
		touches.tap(100, 40);
		expect(taps).toEqual([]);
		touches.tap(100, 40);
		expect(taps).toEqual(["button"]);
	});

	test("a compulsory one ends only with a tap on the button's middle, which the button gets", () => {
		const taps: string[] = [];
		UI_Tools.showGuide(
			button().onTap(() => taps.push("button")),
			true,
		);
		// This tap is on the button but far from its middle at 100, 40, and the next is outside
		// it. Both leave the hint standing, so the scene keeps two children.
		touches.tap(10, 40);
		touches.tap(500, 500);
		expect([taps, scene.children.length]).toEqual([[], 2]);
		touches.tap(100, 40);
		expect([taps, scene.children.length]).toEqual([["button"], 1]);
	});

	test("none that could not be answered", () => {
		const gone = button();
		// Far outside the window the button can't be tapped, and a compulsory hint there would
		// block the screen for good.
		gone.y = 20_000;
		UI_Tools.showGuide(gone, true);
		expect(scene.children.length).toBe(1);
	});
});

// The third column is the returned value: true when the player has too little, which also turns
// the text red. Numbers and strings may be mixed.
test.each([
	[5, "10", true, "5/10"],
	[12_000, 10_000, false, "12K/10K"],
	["9", 10, true, "9/10"],
])("of %s with a cost of %s", (owned, needed, lacks, text) => {
	const label = new Text();
	expect([UI_Tools.setLabelColor(label, owned, needed, true), label.text]).toEqual([lacks, text]);
	expect(label.color).toBe(lacks ? 0xff0000 : 0x432815);
});

// Without `both` the text is the cost alone, "10" rather than "5/10". As strings "10" would sort
// before "9" and count as too little. Having exactly the cost is enough.
test.each([
	["5", 10, true, "5/10", true],
	[5, "10", false, "10", true],
	// Compared as numbers.
	["10", "9", true, "10/9", false],
	[12_345, 12_345, false, "12.34K", false],
] as const)("of a cost the player has %j of %j", (owned, needed, both, text, lacks) => {
	const label = new Text();
	expect([UI_Tools.setLabelColor(label, owned, needed, both), label.text]).toEqual([lacks, text]);
	expect(label.color === rgb(255, 0, 0)).toBe(lacks);
});

test("a refusal is told in the server's words, or by its number", () => {
	UI_Tools.showErrorInfo(1504, 20);
	UI_Tools.showErrorInfo(9999, 5);
	const words = scene.children.map((tip) => (tip.children[1] as Text).text);
	expect(words[0]).not.toContain("1504");
	// A code without words of its own is shown with the second argument behind it in two digits:
	// 9999 and 5 make "999905".
	expect(words[1]).toContain("999905");
	director.step(2);
	expect(scene.children).toEqual([]);
});

test("below a pop-up nothing takes touches, even where the pop-up shows nothing", () => {
	const taps: string[] = [];
	const below = scene.addChild(new Widget());
	below.size = { width: 720, height: 1280 };
	below.onTap(() => taps.push("below"));
	const layer = scene.addChild(new TopBaseLayer());
	// Even fully transparent, the layer has to keep the tap from the widget below. It is removed
	// before the loading layer comes, so that each is tried by itself.
	layer.opacity = 0;
	touches.tap(10, 10);
	layer.remove();
	const loading = scene.addChild(new LoadingLayer());
	touches.tap(10, 10);
	expect(taps).toEqual([]);
	director.step(1);
	expect(loading.children.filter((child) => child instanceof Text && child.visible).length).toBe(1);
});
