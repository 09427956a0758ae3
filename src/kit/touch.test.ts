/*
 * Leads made-up fingers over a scene and compares what its nodes report, in order, in one shared
 * list. Director, painting and touches keep their state from test to test, so each test gets a new
 * scene, a clock that has moved on and an empty list. The plain rules are tried with
 * `touches.tap`, which forgets the tap before. The rule of the second tap needs that memory, so
 * its tests go through `tapAfter`, which also moves the clock and the picture count.
 */
import { beforeEach, describe, expect, test } from "vitest";
import {
	Button,
	director,
	Node,
	Panel,
	painting,
	pt,
	Scene,
	ScrollView,
	size,
	Text,
	type Touch,
	type TouchTarget,
	touches,
	Widget,
} from "./index";

let scene: Scene;
let heard: string[];

beforeEach(() => {
	openScene();
	// The last tap of the test before is long over.
	for (let frame = 0; frame < 2; frame++) director.step(1);
	heard = [];
});

function openScene(): void {
	scene = new Scene();
	director.run(scene);
}

/** A box of 100 x 100 that tells what it hears. */
function box(name: string, options: Partial<TouchTarget> = {}, parent: Node = scene): Node {
	const node = parent.addChild(new Node());
	node.size = { width: 100, height: 100 };
	const hear = (what: string) => () => void heard.push(`${name} ${what}`);
	// The options come last, so a test can replace any of these answers; by default a box claims
	// and swallows.
	node.touch = {
		swallows: true,
		began: () => {
			heard.push(`${name} began`);
			return true;
		},
		moved: hear("moved"),
		ended: hear("ended"),
		cancelled: hear("cancelled"),
		...options,
	};
	return node;
}

describe("who gets a touch", () => {
	test("the topmost that claims it; one that swallows keeps it from everything below", () => {
		box("below");
		box("glass", { swallows: false });
		touches.tap(50, 50);
		expect(heard).toEqual(["glass began", "below began", "glass ended", "below ended"]);
		box("above");
		heard.length = 0;
		touches.tap(50, 50);
		expect(heard).toEqual(["above began", "above ended"]);
	});

	test("while the window still shows the picture before, only what is on it", () => {
		box("old").x = 100;
		const page = scene.addChild(new Panel());
		box("page", {}, page);
		page.visible = false;
		// What has entered by now counts as seen. "new" is added after this and the page is shown
		// after it, so both are new, and the box on the page is so through its parent.
		painting.count++;
		box("new").x = 200;
		page.visible = true;
		const tapAll = (): void => {
			heard.length = 0;
			for (const x of [50, 150, 250]) touches.tap(x, 50);
		};
		painting.isBehind = true;
		tapAll();
		painting.isBehind = false;
		expect(heard).toEqual(["old began", "old ended"]);
		tapAll();
		expect(heard.filter((one) => one.endsWith("began"))).toEqual(["page began", "old began", "new began"]);
	});

	test("one that does not claim it lets it pass and hears no more of it", () => {
		box("below");
		// Swallowing counts only after a claim, so this refusal lets the touch go on to "below".
		box("above", { began: () => false });
		touches.tap(50, 50);
		expect(heard).toEqual(["below began", "below ended"]);
	});

	test("nobody who is hidden, cut off or elsewhere", () => {
		const frame = scene.addChild(new Panel());
		frame.size = { width: 60, height: 60 };
		frame.clips = true;
		const inside = box("inside", {}, frame);
		// 80, 80 lies in the inner box but outside the clipping frame of 60; 150, 50 misses both.
		touches.tap(80, 80);
		touches.tap(150, 50);
		frame.visible = false;
		touches.tap(50, 50);
		expect(heard).toEqual([]);
		frame.visible = true;
		inside.rotation = 180;
		touches.tap(50, 50);
		expect(heard).toEqual([]);
	});

	test("a fixed priority goes ahead of the whole tree, wherever its node is drawn", () => {
		// A priority below 0 is collected without a look at the box and sorted ahead of the tree,
		// so it comes before "button", which lies on top.
		box("busy", { priority: -1000, anywhere: true });
		box("button");
		touches.tap(500, 500);
		touches.tap(50, 50);
		expect(heard).toEqual(["busy began", "busy ended", "busy began", "busy ended"]);
	});
});

describe("what becomes of it", () => {
	test("a widget hears a release inside as ended, outside as cancelled", () => {
		const widget = scene.addChild(new Widget());
		widget.size = { width: 100, height: 100 };
		widget.onTouch((phase) => heard.push(phase));
		touches.tap(50, 50);
		touches.began(1, 50, 50);
		touches.moved(1, 150, 50);
		expect(widget.pressed).toBe(false);
		touches.ended(1, 150, 50);
		expect(heard).toEqual(["began", "ended", "began", "moved", "cancelled"]);
	});

	test("a button hears of taps on the name that hangs below it, and not of those beside", () => {
		const button = scene.addChild(new Button());
		Object.assign(button, { size: { width: 76, height: 76 }, position: pt(100, 100) });
		button.onTap(() => heard.push("tapped"));
		const name = button.addChild(new Text("Ranking"));
		name.anchor = pt(0.5, 0.5);
		name.position = pt(38, -12);
		// Both taps miss the button's own box. The first counts because `hits` also tries the
		// caption.
		for (const x of [100, 20]) touches.tap(x, 48);
		expect(heard).toEqual(["tapped"]);
	});

	test("a list hears of touches on its rows and may take them over", () => {
		const list = box("list", {
			scrolls: true,
			moved: (touch: Touch) => touches.takeOver(touch, list.touch as TouchTarget),
		});
		box("row", {}, list);
		// The row swallows the touch, yet the list around it is asked too, because it scrolls. At
		// the move the row hears first; then the list takes over, which cancels the row and leaves
		// the end to the list alone.
		touches.began(1, 50, 50);
		touches.moved(1, 50, 80);
		touches.ended(1, 50, 80);
		expect(heard).toEqual(["row began", "list began", "row moved", "row cancelled", "list ended"]);
	});

	test("a node that leaves in the middle hears cancelled, once", () => {
		const button = box("button");
		touches.began(1, 50, 50);
		button.retained = true;
		button.remove();
		// The node no longer runs, so this move reaches it as "cancelled" and its claim is
		// dropped; the end then finds nobody.
		touches.moved(1, 51, 50);
		touches.ended(1, 51, 50);
		expect(heard).toEqual(["button began", "button cancelled"]);
	});

	test("a finger that comes down again has let go before, though nobody told", () => {
		box("button");
		touches.began(1, 50, 50);
		// `began` first cancels what this id still holds. A cancelled touch is not remembered as a
		// tap, so the new press is not held back.
		touches.began(1, 50, 50);
		touches.ended(1, 50, 50);
		expect(heard).toEqual(["button began", "button cancelled", "button began", "button ended"]);
	});

	test("two fingers are two touches", () => {
		box("left");
		box("right").position = pt(200, 0);
		touches.began(1, 50, 50);
		touches.began(2, 250, 50);
		touches.ended(1, 50, 50);
		touches.ended(2, 250, 50);
		expect(heard).toEqual(["left began", "right began", "left ended", "right ended"]);
	});
});

describe("the second of two quick taps", () => {
	/** Begins so many seconds after the frame that was busy with the one before; gives who has been tapped. */
	function tapAfter(seconds: number, x = 50): string[] {
		heard.length = 0;
		// Whatever is there by now counts as seen. The next step draws the frame from which the
		// former tap's time runs, and the one after lets the given seconds pass.
		painting.count++;
		director.step(0.1);
		director.step(seconds);
		touches.began(1, x, 50);
		touches.ended(1, x, 50);
		return heard.filter((one) => one.endsWith("ended")).map((one) => one.split(" ")[0] as string);
	}

	test.each<[string, Partial<Node>, (next: Node, button: Node) => void]>([
		["opened", { depth: 1, visible: false }, (next) => Object.assign(next, { visible: true })],
		["uncovered", {}, (_, button) => button.remove()],
		["brought there", { depth: 1, x: 200 }, (next) => Object.assign(next, { x: 0 })],
		[
			"led to in another scene",
			{},
			() => {
				openScene();
				box("next");
			},
		],
	])("is not for what the first has %s, nor for what lies below; a later one is", (_, place, act) => {
		box("below");
		const next = Object.assign(box("next"), place);
		const button = box("button", { ended: () => act(next, button) });
		tapAfter(1);
		// These come 0.2 and 0.2 + 0.1 + 0.05 = 0.35 seconds after the first tap, both under 0.4.
		// Nobody claims them, so the time still runs from the first; the third, at 0.5, gets
		// through.
		expect([tapAfter(0.2), tapAfter(0.05)]).toEqual([[], []]);
		// Whoever goes on tapping is heard in the end.
		expect(tapAfter(0.05)).toEqual(["next"]);
	});

	test("is kept from it as long when the game's time runs faster", () => {
		director.timeScale = 2.5;
		box("next");
		const button = box("button", { ended: () => button.remove() });
		// The limit grows to 0.4 * 2.5 = 1 second of game time. The second tap comes after 0.75 of
		// them, the third after 1.25.
		const tapped = [tapAfter(1), tapAfter(0.3), tapAfter(0.1)];
		// Set back before the check, so that a failure here does not speed up the tests that
		// follow.
		director.timeScale = 1;
		expect(tapped).toEqual([[], [], ["next"]]);
	});

	test("is for the same button, and for its neighbour, unless that has just come", () => {
		const newcomer = box("newcomer");
		Object.assign(newcomer, { x: -100, visible: false });
		box("button", { ended: () => heard.push("button ended") && Object.assign(newcomer, { visible: true }) });
		box("neighbour").x = 100;
		expect([1, 0.1, 0.1].flatMap((seconds) => tapAfter(seconds))).toEqual(["button", "button", "button"]);
		// Only 105 to 95 and back are near, 10 units apart, and rely on the neighbour having been
		// there before. The other steps are longer than 40 and count as new taps.
		expect([105, 95, 105, 150, 10].flatMap((x) => tapAfter(0.1, x))).toEqual([
			"neighbour",
			"button",
			"neighbour",
			"neighbour",
			"button",
		]);
		newcomer.visible = false;
		// -10 is 20 units from 10, so the newcomer is refused at first; after 0.1 + 0.1 + 0.31 =
		// 0.51 seconds it is heard.
		expect([tapAfter(1, 10), tapAfter(0.1, -10), tapAfter(0.31, -10)]).toEqual([["button"], [], ["newcomer"]]);
	});

	test.each<[string, (cover: Node) => void]>([
		["goes", (cover) => cover.remove()],
		["lets touches pass", ({ touch }) => Object.assign(touch as TouchTarget, { began: () => false })],
	])("is not for a neighbour either, if the first has met a cover that then %s", (_, act) => {
		box("button");
		box("neighbour").x = 100;
		const cover: Node = box("cover", { ended: () => act(cover) });
		cover.width = 200;
		tapAfter(1, 90);
		// A cover that has gone leaves the button on top at the first tap's place, so only those
		// asked then are meant. One that stays is still the owner, and the search for neighbours
		// stops at it before it comes to this one.
		expect([tapAfter(0.1, 110), tapAfter(0.31, 110)]).toEqual([[], ["neighbour"]]);
	});

	test("is not for what a window has covered that went at the first one's press, though that finger wandered", () => {
		box("button").x = 100;
		// `remove` returns nothing, so the comparison is true: the cover claims the touch in the
		// very call in which it goes.
		const cover: Node = box("cover", { began: () => cover.remove() === undefined });
		cover.width = 200;
		painting.count++;
		touches.began(1, 90, 50);
		// This drops the cover's claim, but owner and `isTap` were settled at the press, so the
		// release is still remembered as a tap.
		touches.moved(1, 91, 50);
		touches.ended(1, 91, 50);
		expect([tapAfter(0.1, 110), tapAfter(0.31, 110)]).toEqual([[], ["button"]]);
	});

	/** As a finger leads a list, which then rests. */
	function drag(list: ScrollView): number {
		const { y } = list.offset;
		touches.began(1, 50, 50);
		// From the tenth step on the finger stays at 150, so that it rests before it lets go.
		for (let step = 1; step <= 15; step++) {
			touches.moved(1, 50, Math.min(50 + 10 * step, 150));
			director.step(0.05);
		}
		touches.ended(1, 50, 150);
		return list.offset.y - y;
	}

	test("is for the row that a drag has brought there, and scrolls a list that has just come, but taps nothing in it", () => {
		const list = new ScrollView();
		Object.assign(list, { size: size(100, 200), innerSize: size(100, 5000) });
		list.onTap(() => heard.push("list ended"));
		for (let row = 0; row < 50; row++) box(`row${row}`, {}, list).y = row * 100;
		const button = box("button", { ended: () => scene.addChild(list) });
		tapAfter(1);
		button.remove();
		// The list hears of this touch only to scroll: its release is turned into "cancelled", so
		// no tap is told.
		expect(tapAfter(0.1)).toEqual([]);
		for (let drags = 0; drags < 2; drags++) expect(drag(list)).toBeGreaterThan(80);
		expect(tapAfter(0.1)).toContain("row46");
		// It swallows nothing, but being new it still keeps the quick tap from the row below.
		box("newcomer", { swallows: false }, list).y = 4600;
		expect(tapAfter(0.1)).toEqual([]);
		expect(tapAfter(0.31)).toContain("newcomer");
	});

	test("is for whatever it meets, if the first has only stopped a list", () => {
		const list = scene.addChild(new ScrollView());
		Object.assign(list, { size: size(100, 200), innerSize: size(100, 9000) });
		box("row", {}, list).height = 9000;
		touches.began(1, 50, 0);
		for (let y = 20; y <= 100; y += 20) {
			touches.moved(1, 50, y);
			director.step(0.02);
		}
		touches.ended(1, 50, 100);
		// Were this remembered as a tap, the newcomer would be refused 0.1 seconds later.
		expect(tapAfter(0)).toEqual([]);
		box("newcomer", {}, list).height = 9000;
		expect(tapAfter(0.1)).toEqual(["newcomer"]);
	});

	test("is for the button that a change of scenes has kept from the one before", () => {
		scene = new Scene();
		director.run(scene, 0.4);
		box("button");
		// The first falls into the fade and is dropped before anything is held; the second comes
		// after 0.45 seconds, when the fade of 0.4 is over.
		expect([tapAfter(0), tapAfter(0.25)]).toEqual([[], ["button"]]);
	});

	test("is for the button that a shield has kept from the one before", () => {
		box("button");
		tapAfter(1);
		const shield = scene.addChild(new Node());
		// Having no `ended`, the shield leaves nothing that could act on the tap, so the tap is
		// not remembered and the button is free as soon as the shield goes.
		shield.touch = { swallows: true, priority: -1, began: () => true };
		expect(tapAfter(0.5)).toEqual([]);
		shield.remove();
		expect(tapAfter(0.1)).toEqual(["button"]);
	});
});
