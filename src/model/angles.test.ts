/*
 * Pins both ways in which `Angles` measures direction, degrees from the left and radians from the
 * right, with y growing upward.
 */
import { expect, test } from "vitest";
import { pt } from "#kit";
import { Angles } from "./angles";

test("angles count from the left, clockwise", () => {
	const up = Angles.getPosByAngelAndRadial(pt(100, 100), 90, 50);
	expect([Math.round(up.x), up.y]).toEqual([100, 150]);
	// Straight below is -90, not 270, because `atan2` turns negative there.
	expect([pt(-10, 0), pt(0, 10), pt(10, 0), pt(0, -10)].map((to) => Angles.getAngelWithPoint(pt(0, 0), to))).toEqual([
		0, 90, 180, -90,
	]);
});

test("headings count from the right, the other way round, and stay below a full turn", () => {
	const heading = (a: [number, number], b: [number, number]): number =>
		Angles.getDirectionBetweenDots(pt(...a), pt(...b)) / Math.PI;
	// The heading runs from the second point to the first: the last pair looks down, and -0.5
	// becomes 1.5.
	expect([heading([10, 0], [0, 0]), heading([0, 0], [10, 0]), heading([0, 0], [0, 10])]).toEqual([0, 1, 1.5]);
});
