/*
 * Checks the node tree: where nodes stand, how they are found, when they enter, pause and end, and
 * how timers and actions run. Time moves only through `director.step`, so the counts are exact and
 * no test waits. Nodes tick only on the running scene, hence most tests about life and timers
 * begin by running a new one.
 */
import { beforeEach, describe, expect, test } from "vitest";
import {
	call,
	delay,
	director,
	find,
	isShown,
	isValid,
	log,
	MissingWidget,
	Node,
	Panel,
	pt,
	Scene,
	Text,
} from "./index";

/**
 * The scene is already running when it is returned, so whatever is added to it enters at once.
 */
const scene = (): Scene => {
	const made = new Scene();
	director.run(made);
	return made;
};
const named = (name: string): Node => Object.assign(new Node(), { name });

// Faults in hooks end up in the log instead of being thrown, and the tests read its first error;
// older ones would stand before it.
beforeEach(() => log.clear());

describe("where a node stands", () => {
	test("a child is measured from the lower left corner of its parent's box, whatever the parent's anchor", () => {
		const box = new Panel();
		box.size = { width: 200, height: 100 };
		box.anchor = pt(0.5, 0.5);
		box.position = pt(360, 640);
		const child = box.addChild(new Node());
		child.position = pt(10, 20);
		// The parent's lower left corner is at 360 - 0.5 * 200 = 260 and 640 - 0.5 * 100 = 590;
		// the child's 10 and 20 are added to that.
		expect(child.toWorld(pt(0, 0))).toEqual(pt(270, 610));
		expect(child.toLocal(pt(270, 610))).toEqual(pt(0, 0));
	});

	test("rotation is clockwise and turns about the anchor", () => {
		const node = new Node();
		node.size = { width: 100, height: 100 };
		node.position = pt(50, 50);
		node.rotation = 90;
		// The anchor is the lower left corner, at (50, 50). A quarter turn clockwise makes 10 up
		// into 10 to the right, nearly (60, 50), as the cosine of 90 degrees is not quite 0 in
		// floating point.
		const up = node.toWorld(pt(0, 10));
		expect(up.x).toBeCloseTo(60);
		expect(up.y).toBeCloseTo(50);
		expect(node.worldRect).toMatchObject({ width: 100, height: 100 });
	});

	test("siblings are drawn by depth, then by order of adding", () => {
		const parent = new Node();
		for (const [name, depth] of Object.entries({ a: 0, b: 5, c: 0, d: -1 })) parent.addChild(named(name), depth);
		const order = (): string => parent.children.map((child) => child.name).join("");
		expect(order()).toBe("dacb");
		find(parent, "b", Node).depth = 0;
		// With equal depths the order of adding decides, and b was added between a and c.
		expect(order()).toBe("dabc");
	});
});

describe("finding", () => {
	test("by name in the whole subtree, the nearest first; by tag among direct children", () => {
		const root = new Node();
		const inner = root.addChild(new Node());
		// Added first but one level deeper: the search goes level by level, so the later, nearer
		// node wins.
		inner.addChild(named("x"), 0, 7);
		const near = root.addChild(named("x"), 0, 8);
		expect(find(root, "x", Node)).toBe(near);
		expect(root.byTag(7)).toBeNull();
	});

	test("a widget that is missing or of another kind is told at once, with both names", () => {
		const root = new Panel();
		root.addChild(Object.assign(new Text(), { name: "lb_name" }));
		expect(() => find(root, "btn_buy", Panel)).toThrow(MissingWidget);
		// The root has neither a name nor a layout file, so the message falls back on its class.
		expect(() => find(root, "lb_name", Panel)).toThrow('"lb_name" in Panel is a Text, not a Panel');
	});
});

describe("life", () => {
	test("nodes inside an entering parent enter too, and hear when it leaves", () => {
		const heard: string[] = [];
		class Ear extends Node {
			protected override onEnter(): void {
				heard.push(`${this.name} in`);
			}
			protected override onExit(): void {
				heard.push(`${this.name} out`);
			}
		}
		const outer = Object.assign(new Ear(), { name: "outer" });
		outer.addChild(Object.assign(new Ear(), { name: "inner" }));
		// The parent is not on a running scene yet, so nobody has entered.
		expect(heard).toEqual([]);
		scene().addChild(outer);
		outer.remove();
		// Entering goes from the children outwards, leaving from the parent inwards.
		expect(heard).toEqual(["inner in", "outer in", "outer out", "inner out"]);
	});

	test("a node that is taken off ends; a retained one pauses, as does one that only moves", () => {
		const root = scene();
		let ticks = 0;
		const node = root.addChild(new Node());
		node.schedule(() => ticks++, 1);
		director.step(1);
		const box = root.addChild(new Node());
		// Moving takes the node off and puts it in again, but its timer is kept and fires a second
		// time.
		box.addChild(node);
		director.step(1);
		expect(ticks).toBe(2);

		node.retained = true;
		// The box ends, but lets go of its retained child first. The 5 seconds that follow do not
		// count for the child, whose timer resumes when it is back.
		box.remove();
		director.step(5);
		root.addChild(node);
		director.step(1);
		expect([ticks, isValid(box)]).toEqual([3, false]);

		node.retained = false;
		const child = node.addChild(new Node());
		// No longer retained, the node ends together with its child, and its timer is dropped for
		// good.
		node.remove();
		director.step(5);
		expect([ticks, isValid(node), isValid(child)]).toEqual([3, false, false]);
		// Adding an ended node does not throw; it is only logged.
		root.addChild(node);
		expect(log.errors()[0]).toMatch(/has ended/);
	});

	test("a hook that throws is logged with the node's name and stops nothing else", () => {
		class Broken extends Node {
			protected override onEnter(): void {
				throw new Error("no data");
			}
		}
		const root = scene();
		root.addChild(Object.assign(new Broken(), { name: "shop" }));
		const after = root.addChild(new Node());
		expect(after.running).toBe(true);
		expect(log.errors()[0]).toMatch(/entering Broken "shop": Error: no data/);
	});

	test("hidden nodes are not shown but go on working", () => {
		const root = scene();
		const box = root.addChild(new Node());
		const child = box.addChild(new Node());
		let ticks = 0;
		child.schedule(() => ticks++);
		box.visible = false;
		director.step(0.1);
		// A timer without an interval fires once per frame, whether or not its node is seen.
		expect([isShown(child), ticks]).toEqual([false, 1]);
	});
});

describe("timers", () => {
	test("one that is shorter than the frame fires several times in it", () => {
		const node = scene().addChild(new Node());
		let ticks = 0;
		node.schedule(() => ticks++, 0.1);
		director.step(0.35);
		// Due at 0.1, 0.2 and 0.3. The remaining 0.05 is carried over, so the next 0.05 brings the
		// fourth call.
		expect(ticks).toBe(3);
		director.step(0.05);
		expect(ticks).toBe(4);
	});

	test("one may stop itself, or take its node away, in the middle of a frame", () => {
		const node = scene().addChild(new Node());
		let ticks = 0;
		const tick = (): void => {
			if (++ticks === 2) node.unschedule(tick);
		};
		// Must be scheduled before the other counter: both raise `ticks`, and at 0.2 this one has
		// to find exactly 2 in order to stop.
		node.schedule(tick, 0.1);
		node.scheduleOnce(() => node.remove(), 0.5);
		node.schedule(() => ticks++, 0.2);
		for (let i = 0; i < 10; i++) director.step(0.1);
		// Two calls at 0.1 and 0.2, then two of the other timer at 0.2 and 0.4. The node goes at
		// 0.5, before a third at 0.6.
		expect(ticks).toBe(2 + 2);
	});

	test("the clock's scale speeds up everything it drives", () => {
		const node = scene().addChild(new Node());
		let done = false;
		node.run(delay(2));
		node.scheduleOnce(() => {
			done = true;
		}, 2);
		director.timeScale = 2;
		director.step(1);
		// Set back before the check, as the director is shared and a failure would otherwise leave
		// later tests at double speed.
		director.timeScale = 1;
		expect([done, node.busy]).toEqual([true, 0]);
	});
});

test("opacity is handed down only where it is switched on", () => {
	const outer = new Node();
	const child = outer.addChild(new Node());
	outer.opacity = 51;
	expect(child.shownOpacity).toBe(1);
	outer.cascadeOpacity = true;
	// 51 of 255 is 0.2, multiplied by the child's own full opacity.
	expect(child.shownOpacity).toBe(0.2);
});

test("a copy looks the same, stands alone and does nothing yet", () => {
	const original = new Panel();
	original.size = { width: 30, height: 40 };
	original.addChild(Object.assign(new Text("Zhao Yun"), { name: "lb_name" })).x = 5;
	// Gives the original something to do, so that the copy's 0 at the end shows that actions are
	// left behind.
	original.run(call(() => {}));
	const copy = original.clone();
	find(copy, "lb_name", Text).text = "Lu Bu";
	expect(find(original, "lb_name", Text).text).toBe("Zhao Yun");
	expect([copy.width, find(copy, "lb_name", Text).x, copy.busy]).toEqual([30, 5, 0]);
});
