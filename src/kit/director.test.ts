/*
 * Checks the director's change of scenes, its inbox for what comes from outside, the delivery of
 * news, and the height it derives from the window. Frames are stepped by hand, and the director
 * keeps its state from one test to the next.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { announce, director, listen, log, Node, Scene } from "./index";

// The log is shared too, and a test below reads its first error.
beforeEach(() => log.clear());

describe("scenes", () => {
	test("one runs; the former ends unless someone keeps it", () => {
		const first = new Scene();
		const child = first.addChild(new Node());
		director.run(first);
		expect(child.running).toBe(true);
		const second = new Scene();
		director.run(second);
		expect([first.alive, child.running, second.running]).toEqual([false, false, true]);
	});

	test("a fade shows the former picture under a rising black, then the new one", () => {
		const first = new Scene();
		const second = new Scene();
		director.run(first);
		director.run(second, 1);
		expect([director.scene, director.shown, director.shade]).toEqual([second, first, 0]);
		// A quarter of the fade is half way to black: 1 - |0.25 · 2 - 1| = 0.5.
		director.step(0.25);
		expect([director.shown, director.shade]).toEqual([first, 0.5]);
		// At the middle the former scene is dismissed, just when the black is full and hides the
		// swap.
		director.step(0.25);
		expect([director.shown, director.shade, director.changing]).toEqual([second, 1, true]);
		director.step(0.5);
		expect([director.shade, director.changing]).toEqual([0, false]);
	});
});

test("what comes from outside waits for the next frame and keeps its order; one failure stops nothing", () => {
	const heard: string[] = [];
	director.post("the first reply", () => {
		heard.push("one");
		// Posted while the inbox is being emptied: a frame opens no more letters than were there
		// when it began, so this one waits.
		director.post("an answer to it", () => heard.push("next frame"));
	});
	director.post("a bad reply", () => {
		throw new Error("truncated");
	});
	director.post("the last reply", () => heard.push("two"));
	expect(heard).toEqual([]);
	director.step(0);
	expect(heard).toEqual(["one", "two"]);
	expect(log.errors()[0]).toMatch(/^a bad reply: Error: truncated/);
	director.step(0);
	expect(heard).toEqual(["one", "two", "next frame"]);
});

test("a frame without time opens one letter all the same", () => {
	const heard: number[] = [];
	for (const i of [1, 2, 3]) director.post("a reply", () => heard.push(i));
	// A limit of 0 has passed already, yet it is checked after a letter is opened, so one gets
	// through. The others keep their places.
	director.step(0, 0);
	expect(heard).toEqual([1]);
	director.step(0);
	expect(heard).toEqual([1, 2, 3]);
});

test("news reach a listener only while its node is on the running scene", () => {
	const node = new Node();
	const heard: unknown[] = [];
	listen(node, "level risen", (level) => heard.push(level));
	// Not kept for later: the listener's node is on no scene yet, and 1 never arrives.
	announce("level risen", 1);
	const scene = new Scene();
	director.run(scene);
	scene.addChild(node);
	announce("level risen", 2);
	node.remove();
	announce("level risen", 3);
	expect(heard).toEqual([2]);
});

test("the height follows the window's shape, within reason, and waits for a window that has no size yet", () => {
	// The height is 720 · height / width, held between 960 and 1600: 1920 by 1080 would give 405
	// and gets 960. The empty window leaves the 1280 before it.
	const heights = [
		[720, 1280],
		[0, 0],
		[1080, 2400],
		[768, 1024],
		[1920, 1080],
	].map(([width, height]) => {
		director.reshape(width as number, height as number);
		return director.fullHeight;
	});
	// Puts the shared director back to the design's shape.
	director.reshape(720, 1280);
	expect(heights).toEqual([1280, 1280, 1600, 960, 960]);
});
