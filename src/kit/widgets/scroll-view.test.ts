/*
 * Drives scroll views, lists and pages through the package's public entry, with fingers and time
 * both simulated. A test builds its widget in the scene that the hook before it has started, sends
 * touches, steps the director by hand and reads offsets or the events it has collected. Nothing
 * moves between steps, so a glide or a flick needs `frames` to get anywhere. Heights count from
 * below: a finger going up raises the offset and shows what lies lower in the content.
 */
import { beforeEach, describe, expect, test } from "vitest";
import {
	Button,
	director,
	Fill,
	ListView,
	PageView,
	pt,
	Scene,
	ScrollView,
	size,
	touches,
	type Widget,
} from "../index";

let scene: Scene;
beforeEach(() => {
	scene = new Scene();
	director.run(scene);
});

const FRAME = 1 / 60;
/**
 * Adding up sixtieths is not exact, so one step more may run. Tests that want an exact end
 * therefore wait longer than the movement takes.
 */
const frames = (seconds: number): void => {
	for (let time = 0; time < seconds; time += FRAME) director.step(FRAME);
};
/** A finger goes from one point to another, one step a frame, and stays on the glass. */
function drag(from: [number, number], to: [number, number], steps = 10): void {
	touches.began(1, ...from);
	for (let i = 1; i <= steps; i++) {
		const part = i / steps;
		touches.moved(1, from[0] + (to[0] - from[0]) * part, from[1] + (to[1] - from[1]) * part);
		director.step(FRAME);
	}
}
function block(width: number, height: number): Fill {
	const made = new Fill();
	made.size = size(width, height);
	return made;
}

describe("a scroll view", () => {
	function view(inner = size(100, 500)): ScrollView {
		const made = scene.addChild(new ScrollView());
		made.size = size(100, 200);
		made.innerSize = inner;
		return made;
	}

	test("shows the top first; percents count from the top and from the left", () => {
		const one = view();
		// The far end is 200 - 500 = -300, and a quarter of the way down from there is -300 + 75 =
		// -225.
		expect(one.offset.y).toBe(-300);
		one.scrollTo({ vertical: 100 });
		expect(one.offset.y).toBe(0);
		one.scrollTo({ vertical: 25 });
		expect(one.offset.y).toBe(-225);
		const wide = view(size(300, 200));
		wide.scrollTo({ horizontal: 10 });
		expect(wide.offset).toEqual(pt(-20, 0));
	});

	// Both ends fall on the same offset: 200 - 200 = 0, or 200 - 50 = 150 for the small box, so no
	// percentage can move it.
	test.each([
		["as large as the view", size(100, 200), 0],
		["smaller: it stands at the top", size(100, 50), 150],
	])("an inner box %s has nowhere to go", (_, inner, y) => {
		const one = view(inner);
		for (const vertical of [0, 50, 100]) {
			one.scrollTo({ vertical, horizontal: vertical });
			expect(one.offset).toEqual(pt(0, y));
		}
	});

	test("scrolls in a given time, evenly or slowing down", () => {
		const one = view();
		one.scrollTo({ vertical: 100 }, 1, false);
		frames(0.5);
		expect(one.offset.y).toBeCloseTo(-150, -1);
		one.scrollTo({ vertical: 0 }, 1);
		frames(0.5);
		// Halfway in time the eased glide has done 1 - 0.5³ = 0.875 of its way, from about -150 to
		// about -281. An even one would only be near -225.
		expect(one.offset.y).toBeLessThan(-250);
		frames(0.6);
		expect(one.offset.y).toBe(-300);
	});

	test("what is added stands in the inner box, and is cloned along", () => {
		const one = view();
		const child = one.addChild(block(100, 50));
		child.name = "child";
		child.position = pt(0, 450);
		expect(child.toWorld(pt(0, 0))).toEqual(pt(0, 150));
		one.scrollTo({ vertical: 100 });
		const twin = one.clone();
		// The one child is the inner box; the block is found below it by name.
		expect(twin.children.length).toBe(1);
		expect(twin.byName("child")?.position).toEqual(pt(0, 450));
		expect(twin.offset.y).toBe(0);
	});

	test("follows the finger, past its end at half the way, and springs back", () => {
		const one = view();
		// Ten moves of 10 units: the first only equals the slack and scrolls nothing, the other
		// nine bring the content from -300 to -210. The negative precision leaves room for that.
		drag([50, 50], [50, 150]);
		expect(one.offset.y).toBeCloseTo(-200, -1.5);
		touches.ended(1, 50, 150);
		frames(3);
		const rest = one.offset.y;
		expect(rest).toBeGreaterThan(-200);
		// The content may have coasted almost to its lower end, 300 away, so it takes several
		// pulls of 160 to get past the top.
		drag([50, 180], [50, 20]);
		drag([50, 180], [50, 20]);
		drag([50, 180], [50, 20]);
		expect(one.offset.y).toBeLessThan(-300);
		touches.ended(1, 50, 20);
		frames(2);
		expect(one.offset.y).toBe(-300);
	});

	test("a finger that rests before it lets go leaves no speed", () => {
		const one = view();
		drag([50, 50], [50, 150]);
		// At rest the measured speed drops to 0.4 of itself each frame: from about 600 to 240, 96,
		// 38, and then below the least speed, where it becomes 0.
		frames(0.2);
		touches.ended(1, 50, 150);
		const { y } = one.offset;
		frames(0.5);
		expect(one.offset.y).toBe(y);
	});

	test("when its contents are replaced the place stays, and a flick or a glide goes on", () => {
		const one = view(size(100, 5000));
		// Distance from the top. Unlike the bare offset it can be compared between contents of
		// different heights.
		const scrolled = (): number => one.offset.y - one.farOffset.y;
		const wayOf = (move: () => void, change: () => void): number => {
			one.scrollTo({ vertical: 0 });
			move();
			frames(0.3);
			change();
			frames(3);
			return scrolled();
		};
		const flick = (): void => {
			drag([50, 50], [50, 150], 5);
			touches.ended(1, 50, 150);
		};
		// The empty box in between forces the offset to 200, so the old place survives only
		// because `refill` puts it back afterwards.
		const refill = (): void =>
			one.refill(() => {
				one.innerSize = size(100, 0);
				one.innerSize = size(100, 7000);
			});
		// The glide's target is worked out when the move runs, after the jump to the top. A refill
		// restarts the glide for its remaining time, so its path may differ and just the end is
		// compared.
		for (const move of [flick, () => one.glideTo(pt(0, one.offset.y + 400), 1)]) {
			const way = wayOf(move, () => {});
			expect(way).toBeGreaterThan(200);
			expect(wayOf(move, refill)).toBeCloseTo(way);
		}
		refill();
		one.refill(() => {
			one.innerSize = size(100, 300);
		});
		// The content had come to rest 400 below its top, but a height of 300 leaves only 100 to
		// scroll, so it is held at the lower end.
		expect(one.offset.y).toBe(0);
	});

	test("a tap reaches the button in it; a drag that begins on the button scrolls and presses nothing", () => {
		const one = view();
		const heard: string[] = [];
		const button = one.addChild(new Button());
		button.size = size(100, 100);
		button.position = pt(50, 450);
		button.onTouch((phase) => heard.push(phase));
		one.onTap(() => heard.push("view tapped"));
		touches.tap(50, 150);
		// The view hears no tap here, because it saw at the start of the touch that the button
		// held the finger.
		expect(heard).toEqual(["began", "ended"]);
		touches.tap(50, 20);
		expect(heard.pop()).toBe("view tapped");
		heard.length = 0;
		// Moves of 4 units: the third, at 12, passes the slack and takes the touch from the
		// button, which has heard "moved" by then. The set drops repeats but keeps the order.
		drag([50, 150], [50, 190]);
		touches.ended(1, 50, 190);
		expect([...new Set(heard)]).toEqual(["began", "moved", "cancelled"]);
		expect(one.offset.y).toBeGreaterThan(-300);
	});

	test("a finger that stops a flick presses neither a button nor the view, and may lead on; the next one presses", () => {
		const one = view(size(100, 5000));
		const heard: string[] = [];
		const button = one.addChild(new Button());
		Object.assign(button, { size: size(100, 5000), position: pt(50, 2500) });
		const flick = (): void => {
			drag([50, 50], [50, 150], 5);
			touches.ended(1, 50, 150);
			frames(0.1);
		};
		one.onTap(() => heard.push("view"));
		button.onTap(() => heard.push("button"));
		// With the button switched off, the same touch falls to the view itself.
		for (const isButton of [true, false]) {
			button.touchEnabled = isButton;
			flick();
			touches.tap(50, 100);
			expect(heard.splice(0)).toEqual([]);
			frames(1);
			touches.tap(50, 100);
			expect(heard.splice(0)).toEqual([isButton ? "button" : "view"]);
		}
		flick();
		const { y } = one.offset;
		touches.began(1, 50, 100);
		// Five units are less than the slack, yet they scroll, since a finger that stops a swift
		// content drags from its first touch.
		touches.moved(1, 50, 95);
		expect(one.offset.y).toBeCloseTo(y - 5);
	});

	test("a finger that brushes it takes the content from the one that drags only for that moment", () => {
		const one = view(size(100, 5000));
		drag([50, 20], [50, 60]);
		touches.tap(5, 50);
		// The view takes the first finger back only once it has stopped updating, which needs a
		// frame after the tap.
		frames(0.05);
		const { y } = one.offset;
		touches.moved(1, 50, 100);
		expect(one.offset.y).toBeCloseTo(y + 40);
		touches.ended(1, 50, 100);
	});

	test("a flick that is stopped and led on leaves the list around it where it is", () => {
		const outer = view(size(100, 5000));
		const one = outer.addChild(new ScrollView());
		// At 4800 the inner view fills just what the outer one shows at its top. The second flick
		// lands while the first still glides.
		Object.assign(one, { size: size(100, 200), innerSize: size(100, 5000), position: pt(0, 4800) });
		const { y } = outer.offset;
		for (let flicks = 1; flicks <= 2; flicks++) {
			drag([50, 50], [50, 150], 5);
			touches.ended(1, 50, 150);
			frames(0.1);
		}
		expect(outer.offset.y).toBe(y);
	});

	test("a thumb that rests on it, or has stirred, does not keep it from another finger", () => {
		const one = view();
		// A stir of 15 passes the slack, so in the second round the thumb is already scrolling
		// when the other finger comes.
		for (const stirred of [0, 15]) {
			one.scrollTo({ vertical: 0 });
			touches.began(2, 5, 50);
			touches.moved(2, 5, 50 + stirred);
			drag([50, 50], [50, 150]);
			touches.moved(2, 5, 50);
			expect(one.offset.y).toBeGreaterThan(-220);
			touches.ended(1, 50, 150);
			touches.ended(2, 5, 50);
		}
	});
});

describe("a list", () => {
	// Turns positions counted from below into distances from the top of the inner box.
	const tops = (list: ListView): number[] => list.items.map((item) => list.inner.height - item.y - item.height);

	test("stacks what it gets; the inner box follows", () => {
		const list = scene.addChild(new ListView());
		list.size = size(100, 200);
		list.gap = 10;
		const [a, b, c] = [block(100, 40), block(100, 60), block(100, 80)];
		for (const item of [a, c]) list.addChild(item);
		list.insert(b, 1);
		expect(tops(list)).toEqual([0, 50, 120]);
		expect(list.innerSize).toEqual(size(100, 200));
		a.height = 100;
		expect(tops(list)).toEqual([0, 110, 180]);
		// The heights 100, 60 and 80 with two gaps of 10 make 260, which is 60 more than the
		// window.
		expect(list.offset.y).toBe(-60);
		// A hidden item gives up its room and its gap, 100 + 10 = 110, but stays among the items.
		b.visible = false;
		expect(tops(list)[2]).toBe(110);
		list.removeItem(a);
		expect(list.items).toEqual([b, c]);
		expect(list.innerSize.height).toBe(80);
		expect(list.clone().items.length).toBe(2);
	});

	test("may lie on its side", () => {
		const list = scene.addChild(new ListView());
		list.size = size(100, 50);
		list.direction = "horizontal";
		for (const width of [80, 60]) list.addChild(block(width, 50));
		expect(list.items.map((item) => item.x)).toEqual([0, 80]);
		expect(list.innerSize.width).toBe(140);
	});
});

describe("pages", () => {
	let turns: number[];
	function pages(): PageView {
		const view = scene.addChild(new PageView());
		view.size = size(300, 100);
		for (let i = 0; i < 3; i++) view.addChild(block(300, 100));
		view.onTurn((index) => turns.push(index));
		return view;
	}
	beforeEach(() => {
		turns = [];
	});

	test.each([
		["a swipe to the left", 200, 100, 1, 2],
		["a swipe to the right", 100, 200, 1, 0],
		["a small pull falls back", 100, 140, 1, 1],
		["there is nothing after the last page", 200, 100, 2, 2],
	])("%s", (_, from, to, start, end) => {
		const view = pages();
		view.turnTo(start, 0);
		// Thirty steps spread the pull over half a second, so 100 units go at about 200 a second.
		drag([from, 50], [to, 50], 30);
		touches.ended(1, to, 50);
		frames(0.3);
		expect(view.current).toBe(end);
		expect(view.offset.x).toBeCloseTo(end * -300);
		// Falling back to the same page is reported as a turn too.
		expect(turns).toEqual([start, end]);
	});

	test("code turns in a moment or at once; the event comes when the page is there", () => {
		const view = pages();
		view.turnTo(2);
		// The current page changes at once, while the event waits for the movement to end.
		expect([view.current, turns]).toEqual([2, []]);
		frames(0.3);
		expect(turns).toEqual([2]);
		// An index past the end is held to the last page, and the event comes again although the
		// page is the same.
		view.turnTo(9, 0);
		expect(turns).toEqual([2, 2]);
		view.removeChildren();
		expect(view.current).toBe(0);
	});

	test("a list within a page scrolls upwards, the pages sideways", () => {
		const view = pages();
		const list = new ScrollView();
		list.size = size(300, 100);
		list.innerSize = size(300, 400);
		(view.items[0] as Widget).addChild(list);
		drag([150, 20], [150, 80]);
		touches.ended(1, 150, 80);
		expect([view.offset.x, list.offset.y > -300]).toEqual([0, true]);
		// A level pull never counts for the vertical list, so the pages get it.
		drag([200, 50], [50, 50]);
		touches.ended(1, 50, 50);
		frames(0.3);
		expect(view.current).toBe(1);
	});
});
