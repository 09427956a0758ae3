/*
 * Checks what actions do to a node by stepping the director's clock by hand, so a frame lasts as
 * many seconds as the test says and no real time passes. `acting` puts a fresh node on a fresh
 * running scene; the tests then step and read the node's properties. Director and log are shared
 * by all tests here, which is why each test brings its own scene, and the one that counts errors
 * clears the log first.
 */
import { describe, expect, test } from "vitest";
import {
	type Action,
	bezierBy,
	call,
	curves,
	delay,
	director,
	ease,
	fadeTo,
	flip,
	forever,
	hide,
	jumpTo,
	log,
	moveBy,
	moveTo,
	Node,
	parallel,
	removeSelf,
	repeat,
	rotateBy,
	Scene,
	scaleTo,
	sequence,
	show,
	speed,
	tintTo,
} from "./index";

/**
 * The actions are started side by side, not one after the other; wrap them in `sequence` for that.
 * Running a new scene without a fade also ends the one that the previous test left behind.
 */
function acting(...actions: Action[]): Node {
	const scene = new Scene();
	director.run(scene);
	const node = scene.addChild(new Node());
	for (const action of actions) node.run(action);
	return node;
}

/**
 * Two decimals, so that the remainders of cosines and of added frame times don't fail `toBe`.
 */
const round = (value: number): number => Math.round(value * 100) / 100;

// The values half way follow from the formulas: the tint goes from white, 255 to 0 is 127.5 and
// rounds to 0x80; the curve gives 3 · 0.125 · 80 twice, 60; the bounce stands at 0.765625 of 64,
// 49.
test.each<[string, Action, (node: Node) => number, number, number]>([
	["moveTo", moveTo(1, 100, 0), (node) => node.x, 50, 100],
	["scaleTo", scaleTo(1, 3), (node) => node.scale, 2, 3],
	["rotateBy", rotateBy(1, -90), (node) => node.rotation, -45, -90],
	["fadeTo", fadeTo(1, 55), (node) => node.opacity, 155, 55],
	["tintTo", tintTo(1, 0xff0000), (node) => node.color, 0xff8080, 0xff0000],
	["a card that turns its back", flip(1, 0, 180), (node) => node.scaleX, 0, -1],
	["a jump", jumpTo(1, 0, 0, 80), (node) => node.y, 80, 0],
	["a curve", bezierBy(1, { x: 0, y: 80 }, { x: 0, y: 80 }, { x: 0, y: 0 }), (node) => node.y, 60, 0],
	["at double speed", speed(moveBy(2, 100, 0), 2), (node) => node.x, 50, 100],
	["eased in", ease(curves.in(2), moveBy(1, 100, 0)), (node) => node.x, 25, 100],
	["eased out with a bounce", ease(curves.bounceOut, moveBy(1, 64, 0)), (node) => node.x, 49, 64],
])("%s, half way and at its end", (_, action, read, half, end) => {
	const node = acting(action);
	director.step(0.5);
	expect(round(read(node))).toBe(half);
	// 1.1 seconds in all, past the end on purpose: the node must stop exactly at its goal, and the
	// finished action must be gone.
	director.step(0.6);
	expect(round(read(node))).toBe(end);
	expect(node.busy).toBe(0);
});

describe("together", () => {
	test("a sequence loses no time between its parts, however long the frame", () => {
		const heard: string[] = [];
		const node = acting(
			sequence(
				delay(0.1),
				call(() => heard.push("one")),
				moveBy(0.2, 10, 0),
				call(() => heard.push("two")),
				moveBy(0.7, 70, 0),
			),
		);
		// The frame covers the delay, the first move and 0.2 of the last one's 0.7 seconds: 10 +
		// 20.
		director.step(0.5);
		expect([round(node.x), heard]).toEqual([30, ["one", "two"]]);
		director.step(0.5);
		expect([round(node.x), heard.length]).toEqual([80, 2]);
	});

	test("relative moves of one node add up", () => {
		const node = acting(moveBy(1, 100, 0), moveBy(1, 0, 40), moveBy(2, 100, 0));
		director.step(1);
		expect([round(node.x), round(node.y)]).toEqual([150, 40]);
	});

	test("parallel lasts as long as its longest part", () => {
		const node = acting(sequence(parallel(moveBy(0.5, 10, 0), fadeTo(1, 0)), hide()));
		// The short move has stopped at 10, while the fade still holds back `hide`.
		director.step(0.9);
		expect([round(node.x), node.visible]).toEqual([10, true]);
		director.step(0.1);
		expect(node.visible).toBe(false);
	});

	test("repetition counts rounds, also several in one frame; an endless one ends with its node", () => {
		let rounds = 0;
		const node = acting(
			repeat(
				sequence(
					moveBy(0.1, 1, 0),
					call(() => rounds++),
				),
				3,
			),
			forever(moveBy(0.1, 0, 1)),
		);
		// Two whole rounds and half of the third, whose call is not due yet.
		director.step(0.25);
		expect(rounds).toBe(2);
		// At 1.25 seconds the counted action has stopped after three rounds, the endless one has
		// done 12.5.
		director.step(1);
		expect([rounds, round(node.x), round(node.y)]).toEqual([3, 3, 12.5]);
		node.remove();
		expect(node.busy).toBe(0);
	});

	test("easing may wrap a whole sequence and lead it past its end for a while", () => {
		const node = acting(ease(curves.backOut, sequence(moveBy(0.5, 50, 0), moveBy(0.5, 50, 0))));
		let highest = 0;
		for (let i = 0; i < 20; i++) {
			director.step(0.05);
			highest = Math.max(highest, node.x);
		}
		// The last part of a sequence gets its time uncapped; were it capped like the others, the
		// node would never pass 100.
		expect(highest).toBeGreaterThan(105);
		expect(round(node.x)).toBe(100);
	});
});

describe("beginning and end", () => {
	test("an action waits until its node is on the running scene, and starts from where it then is", () => {
		const scene = new Scene();
		director.run(scene);
		const node = new Node();
		node.run(moveTo(1, 100, 0));
		// This second must not count: the move begins only once the node is on the scene, at 50,
		// and half way from there to 100 is 75.
		director.step(1);
		node.x = 50;
		scene.addChild(node);
		director.step(0.5);
		expect(node.x).toBe(75);
	});

	test("one description serves many nodes and many times", () => {
		const hop = sequence(show(), moveBy(1, 10, 0));
		const node = acting(hop);
		const other = director.scene?.addChild(new Node()) as Node;
		other.run(hop);
		director.step(1);
		// Works because progress is kept by what `begin` returns, not by the action: the second
		// run starts afresh and adds another 10.
		node.run(hop);
		director.step(1);
		expect([node.x, other.x]).toEqual([20, 10]);
	});

	test("actions stop by tag or all at once", () => {
		const node = acting();
		node.run(moveBy(1, 100, 0), 7);
		node.run(moveBy(1, 0, 100));
		node.stopActions(7);
		director.step(0.5);
		node.stopActions();
		director.step(0.5);
		expect([node.x, node.y]).toEqual([0, 50]);
	});

	test("what an action starts begins with the next frame; removeSelf ends the rest", () => {
		const node = acting(
			sequence(
				call((me) => me.run(moveBy(1, 100, 0))),
				delay(0.5),
				removeSelf(),
			),
		);
		director.step(0.25);
		expect(node.x).toBe(0);
		// The sequence reaches its end in this frame and removes the node before the inner move
		// has shifted it.
		director.step(0.25);
		expect([node.x, node.parent]).toEqual([0, null]);
	});

	test("one that throws is dropped and named; the others go on", () => {
		log.clear();
		const node = acting(
			call(() => {
				throw new Error("gone");
			}),
			moveBy(1, 100, 0),
		);
		director.step(1);
		expect([node.x, log.errors().length]).toEqual([100, 1]);
	});
});
