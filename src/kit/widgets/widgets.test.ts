/*
 * Plays the part of the player and the clock: touches go in through `touches`, time passes through
 * `director.step`, and results are read from widget state, from recorded handler calls or from
 * what `paint()` returns. Before each test the director gets a new scene, and `shown` lays a
 * widget at its origin so that touch coordinates count from the widget's lower left corner.
 * Widgets answer touches at once, so most checks need no frames; the button's growth is the
 * exception.
 */
import { beforeEach, describe, expect, test } from "vitest";
import {
	Bar,
	Button,
	CheckBox,
	ClipNode,
	director,
	EditBox,
	editBoxes,
	Glyphs,
	Picture,
	pt,
	Scene,
	ScrollView,
	Slider,
	size,
	Text,
	touches,
	type Widget,
} from "../index";

let scene: Scene;
beforeEach(() => {
	scene = new Scene();
	director.run(scene);
	// The last tap of the test before is long over.
	for (let frame = 0; frame < 2; frame++) director.step(1);
});
/**
 * Time passes in steps of a sixtieth, as in play, and the loop stops once the counted time has
 * reached `seconds`.
 */
const frames = (seconds: number): void => {
	for (let time = 0; time < seconds; time += 1 / 60) director.step(1 / 60);
};
/** Puts a widget on the scene, its lower left corner at the origin. */
function shown<T extends Widget>(widget: T, width = 100, height = 100): T {
	widget.size = size(width, height);
	// The anchor's share of the size is added back: anchor 0.5 and width 100 give x = 50, so the
	// left edge is at 0.
	widget.position = pt(widget.anchorX * width, widget.anchorY * height);
	return scene.addChild(widget);
}

describe("a button", () => {
	test("shows how it is: normal, held, not bright", () => {
		const button = shown(new Button());
		button.ground = "a";
		button.pressedGround = "b";
		const file = (): unknown => (button.paint() as { file: string }).file;
		touches.began(1, 50, 50);
		expect(file()).toBe("b");
		touches.ended(1, 50, 50);
		expect(file()).toBe("a");
		button.bright = false;
		// Without a picture of its own for this state, the normal one is painted gray; once
		// `disabledGround` is set, that picture is used and the effect goes.
		expect([file(), button.effect]).toEqual(["a", "gray"]);
		button.disabledGround = "c";
		expect([file(), button.effect]).toEqual(["c", ""]);
	});

	test("of its three switches two let taps pass, one is for the eye alone", () => {
		let taps = 0;
		const button = shown(new Button()).onTap(() => taps++);
		const tapped = (set: Partial<Button>): number => {
			taps = 0;
			// The three switches go back to true before `set` is laid over them, so no case
			// inherits the one before.
			Object.assign(button, { enabled: true, touchEnabled: true, bright: true }, set);
			touches.tap(50, 50);
			return taps;
		};
		expect(tapped({ bright: false })).toBe(1);
		expect(tapped({ enabled: false })).toBe(0);
		expect(tapped({ touchEnabled: false })).toBe(0);
	});

	test("grows while it is held, and is its old self again, even if it closed its own window", () => {
		const button = shown(new Button());
		// A mirrored button shows that growth multiplies the old scale: -1 becomes -1.05, not
		// 1.05.
		button.scaleX = -1;
		touches.began(1, 50, 50);
		frames(0.1);
		expect([button.scaleX, button.scaleY]).toEqual([-1.05, 1.05]);
		touches.ended(1, 50, 50);
		// No frame passes between release and removal, so the old scale must return without
		// waiting for an animation.
		button.remove();
		expect([button.scaleX, button.scaleY]).toEqual([-1, 1]);
	});

	test("a second finger does not tap it twice", () => {
		let taps = 0;
		shown(new Button()).onTap(() => taps++);
		touches.began(1, 50, 50);
		touches.began(2, 60, 50);
		// The widget still holds finger 1, so this release is ignored; the next one makes the
		// single tap.
		touches.ended(2, 60, 50);
		touches.ended(1, 50, 50);
		expect(taps).toBe(1);
	});
});

test("a check box tells what the player changes; its handler may take that back", () => {
	const heard: boolean[] = [];
	const box = shown(new CheckBox()).onChange((selected, self) => {
		heard.push(selected);
		// Setting `selected` in code does not call the handler; otherwise `heard` would get a
		// third entry.
		if (!selected) self.selected = true;
	});
	touches.tap(50, 50);
	touches.tap(50, 50);
	expect([heard, box.selected]).toEqual([[true, false], true]);
});

test("a bar fills from either side, never beyond its ends", () => {
	const bar = shown(new Bar(), 100, 20);
	bar.filling = "fill";
	const filling = (): unknown => bar.children[0]?.paint();
	expect(filling()).toBeNull();
	bar.percent = 130;
	expect(filling()).toEqual({ kind: "bar", file: "fill", part: 1, from: "left" });
	// NaN passes through `Math.min` and `Math.max`, so a clamp alone would not turn it into 0.
	bar.percent = 0 / 0;
	expect(bar.percent).toBe(0);
});

test("a slider follows the finger and tells every place it reaches", () => {
	const heard: number[] = [];
	const slider = shown(new Slider(), 200, 20).onSlide((percent) => heard.push(percent));
	touches.began(1, 50, 40);
	touches.moved(1, 120, 10);
	touches.moved(1, 900, 10);
	touches.ended(1, 900, 10);
	// On a width of 200, x = 50 is 25 percent and 120 is 60; 900 is held at 100. The release at
	// the same place tells nothing new.
	expect(heard).toEqual([25, 60, 100]);
	slider.percent = 10;
	expect([heard.length, slider.knob.x]).toEqual([3, 20]);
	const twin = slider.clone();
	// The twin makes its own parts; copying the original's as well would leave it with more than
	// two children.
	expect([twin.percent, twin.children.length]).toEqual([10, 2]);
});

test("a finger that scrolls the list around a slider leaves it where it stood", () => {
	const list = shown(new ScrollView(), 200, 200);
	list.innerSize = size(200, 1000);
	const slider = list.addChild(new Slider());
	Object.assign(slider, { size: size(200, 20), position: pt(0, 900), percent: 10 });
	const { y } = list.offset;
	touches.began(1, 150, 110);
	expect(slider.percent).toBe(75);
	touches.moved(1, 150, 140);
	// Moving up by 30 makes the touch the list's, so the slider drops the 75 it had taken and
	// returns to 10.
	touches.ended(1, 150, 140);
	expect([slider.percent, list.offset.y > y]).toEqual([10, true]);
});

test("a number atlas is as large as its signs, whose size stands in its name", () => {
	// Four signs of 33 by 50 make 132 by 50.
	expect(new Glyphs("res/font/hurtNum33X50.png", ":900").size).toEqual(size(132, 50));
});

test("a mask takes its stencil along when it is cloned", () => {
	const mask = new ClipNode();
	mask.stencil = new Picture("skin/dot");
	mask.addChild(new Text("below"));
	const twin = mask.clone();
	// The stencil must be the twin's own child, neither the original's node nor a further copy.
	expect(twin.stencil).toBe(twin.children[0]);
	expect(twin.children.length).toBe(2);
});

describe("an edit box", () => {
	let heard: string[];
	let box: EditBox;
	beforeEach(() => {
		heard = [];
		box = shown(new EditBox(), 200, 60).onEdit((event) => heard.push(event));
	});

	test("a tap begins, the return key ends; the host hears when to show its keyboard", () => {
		const host: string[] = [];
		Object.assign(editBoxes, { open: () => host.push("open"), close: () => host.push("close") });
		touches.tap(50, 30);
		box.type("Liu Bei");
		box.type("Liu Bei");
		box.finish(true);
		// Editing is already over, so this second call adds nothing to `heard` or `host`.
		box.finish();
		expect(heard).toEqual(["began", "changed", "ended", "return"]);
		box.edit();
		// Removal in the middle of editing also ends it, hence the second "close".
		box.remove();
		expect([host, box.editing]).toEqual([["open", "close", "open", "close"], false]);
	});

	test.each([
		["letters", "abcdefgh", "abcdef"],
		["signs of any plane", "刘备关羽😀张飞", "刘备关羽😀张"],
		["one line", "two\nlines", "two li"],
	])("keeps six signs: %s", (_, typed, kept) => {
		// The limit counts code points: the emoji is one sign though it takes two UTF-16 units. A
		// line break becomes a space and counts too, so "two li" is six.
		box.maxLength = 6;
		box.type(typed);
		expect(box.text).toBe(kept);
	});

	test("shows the placeholder while it is empty, and dots for a password", () => {
		box.placeholder = "Name";
		expect(box.words.text).toBe("Name");
		box.text = "secret";
		box.password = true;
		expect(box.words.text).toBe("••••••");
		const twin = box.clone();
		// The twin keeps the real text, not the dots, and has one label, its own.
		expect([twin.text, twin.words.text, twin.children.length]).toEqual(["secret", "••••••", 1]);
	});
});
