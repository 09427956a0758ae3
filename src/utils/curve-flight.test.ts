/*
 * Flies a missile and an arrow through a scene stepped by hand, so each expected position follows
 * from the time added up.
 */
import { beforeEach, expect, test } from "vitest";
import { director, isValid, Node, pt, Scene } from "#kit";
import { BezierNode, ParabolaNode } from "./curve-flight";

let carrier: Node;
beforeEach(() => {
	const scene = new Scene();
	carrier = scene.addChild(new Node());
	director.run(scene);
	director.step(1);
});

test("a missile swings out, is moved along with whoever moves it, and is gone at the end", () => {
	const missile = new BezierNode(1, [pt(0, 300), pt(100, 150)]);
	missile.position = pt(10, 20);
	carrier.addChild(missile);
	director.step(0.25);
	director.step(0.25);
	// Half way the control point weighs 0.5 and the end 0.25, so y gains 75 + 75.
	expect(missile.position).toEqual(pt(10 + 50, 20 + 150));
	missile.x += 20;
	director.step(0.5);
	expect(missile.position).toEqual(pt(10 + 20, 20 + 300));
	// Up and to the left.
	expect(missile.rotation).toBeLessThan(0);
	// At exactly 1 the missile still stands; one step passes it, the next removes it.
	director.step(0.01);
	director.step(0.01);
	expect([isValid(missile), carrier.children.length]).toEqual([false, 0]);
});

test("an arrow is highest half way, where it points ahead, and gone behind its target", () => {
	const arrow = carrier.addChild(new ParabolaNode(400));
	for (let i = 0; i < 26; i++) {
		director.step(0.01);
		// After 25 steps, 0.25 of the 0.5 seconds are over.
		if (i !== 24) continue;
		expect([arrow.x, arrow.y]).toEqual([expect.closeTo(200), expect.closeTo(80)]);
		expect(arrow.rotation).toBeCloseTo(90, -1);
	}
	director.step(0.25);
	director.step(0.01);
	expect(isValid(arrow)).toBe(false);
});
