/*
 * Steps the director by hand and counts the particles of a node on a running scene. Each test lays
 * its own particle file, made of the sparks below and a few changes, before the node that reads it
 * is built.
 */
import { beforeEach, expect, test } from "vitest";
import { director, files, Node, Particles, Scene } from "../index";

/**
 * At 60 a second and half a second of life 30 would be alive together, so the count does run into
 * the limit of 20.
 */
const SPARKS = { picture: "res/armature/glow.png", rate: 60, life: [0.5, 0.5], most: 20, size: [10], speed: [0, 0] };

let home: Node;

/**
 * The length of the changes names the file: none gives "2", so changes of equal length share a
 * path.
 */
function sparks(more: object = {}): Particles {
	files.lay(
		new Map([[`res/test/${JSON.stringify(more).length}.particles.json`, JSON.stringify({ ...SPARKS, ...more })]]),
	);
	return home.addChild(new Particles(`res/test/${JSON.stringify(more).length}.plist`));
}

const seconds = (time: number): void => {
	for (let i = 0; i < Math.round(time * 60); i++) director.step(1 / 60);
};

beforeEach(() => {
	const scene = new Scene();
	director.run(scene);
	home = scene.addChild(new Node());
});

test("particles come at their rate, never more than allowed, and their pictures are used again", () => {
	const made = sparks();
	seconds(0.2);
	expect(made.count).toBeGreaterThan(10);
	// Long enough for many lives to end; 20 children afterwards mean that no picture was added for
	// the later ones.
	seconds(3);
	expect(made.count).toBe(20);
	expect(made.children.length).toBe(20);
});

test("stopped, they live out their lives, and then the node takes itself off if it was told to", () => {
	const made = sparks();
	made.autoRemove = true;
	seconds(0.3);
	made.stop();
	seconds(0.1);
	expect(made.count).toBeGreaterThan(0);
	seconds(0.6);
	expect(made.count).toBe(0);
	expect(made.parent).toBeNull();
});

test("some come for a while only, until they are started again", () => {
	const made = sparks({ seconds: 0.1 });
	seconds(1);
	expect([made.count, made.updating]).toEqual([0, false]);
	made.start();
	seconds(0.1);
	expect(made.count).toBeGreaterThan(0);
});

test("nothing is born where nobody sees it", () => {
	const made = sparks();
	home.visible = false;
	seconds(1);
	expect(made.count).toBe(0);
});

test.each([
	["they stay where they were born", false, 0],
	["unless they belong to the box around", true, 100],
])("when the box moves, %s", (_what, relative, x) => {
	const made = sparks();
	made.relative = relative;
	seconds(0.1);
	home.x = 100;
	// Without newcomers, the first child is still one that was born before the box moved.
	made.stop();
	seconds(0.1);
	expect(made.children[0]?.toWorld({ x: 32, y: 32 }).x).toBeCloseTo(x);
});
