/*
 * Steps a scene frame by frame and reads the effect's amount, which moving effects replace in each
 * frame.
 */
import { beforeEach, expect, it } from "vitest";
import { director, type MovingEffect, Picture, Scene } from "#kit";
import { Filter } from "./filter";

let scene: Scene;
beforeEach(() => {
	scene = new Scene();
	director.run(scene);
});

const picture = (): Picture => scene.addChild(new Picture());
const amount = ({ effect }: Picture): number => (effect as MovingEffect).amount;

it("lets a flash rise from frame to frame, and begin anew", () => {
	const hit = picture();
	Filter.testShader(hit);
	const seen = Array.from({ length: 48 }, () => {
		director.step(1 / 60);
		return Math.round(amount(hit) * 10) / 10;
	});
	// Rounding leaves the sum just under 10 after 45 rises, so a 46th reaches 10.2 before the
	// reset.
	expect([seen[0], ...seen.slice(-3)]).toEqual([1.2, 10.2, 1, 1.2]);
});

it("moves all waves by one count", () => {
	const [one, other] = [picture(), picture()];
	for (const flag of [one, other]) Filter.WaveVShader(flag);
	director.step(1 / 60);
	director.step(1 / 60);
	// Each picture adds 0.05 per frame to the shared count, which must still be 0 when this test
	// starts.
	expect([amount(one), amount(other)]).toEqual([expect.closeTo(0.15), expect.closeTo(0.2)]);
});

it("stops what moves when another effect is set", () => {
	for (const start of [Filter.testShader, Filter.WaveVShader, Filter.UVAnimTest]) {
		const one = picture();
		start(one);
		director.step(1 / 60);
		Filter.defaultShader(one);
		// The running step notices the other effect, and unschedules itself, only in the next
		// frame.
		director.step(1 / 60);
		expect([one.effect, one.busy]).toEqual(["", 0]);
	}
});
