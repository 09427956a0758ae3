/*
 * Checks the overlay of running requests with a button as large as the window beneath it: a tap
 * that the button counts means nothing covers it.
 */
import { beforeEach, expect, test } from "vitest";
import { Button, director, size, touches } from "#kit";
import { answered, frames } from "../../../test/support/player";
import { SceneManager } from "./scene-manager";

let taps = 0;
beforeEach(async () => {
	SceneManager.showScene(true);
	// The scene's own first request fails, and any outcome takes the overlay away.
	await answered();
	frames(1);
	const button = new Button();
	button.size = size(720, 1280);
	button.onTap(() => taps++);
	director.scene?.addChild(button, 10_000);
});

const tapsHeard = (): number => {
	taps = 0;
	touches.tap(360, 640);
	return taps;
};

test("from its first moment the overlay takes every touch, and shows itself only after a while", () => {
	const top = SceneManager.getTopLayer();
	const [animation] = top.connectingLayer.children;
	expect(tapsHeard()).toBe(1);
	// The second round shows that the wait starts afresh: hidden at 1.9 seconds, visible at 2.1.
	for (let time = 0; time < 2; time++) {
		top.showConnecting();
		expect(tapsHeard()).toBe(0);
		frames(1.9);
		expect(animation?.visible).toBe(false);
		frames(0.2);
		expect(animation?.visible).toBe(true);
		expect(tapsHeard()).toBe(0);
		// Shows are not counted: two of them are undone by one removal.
		top.showConnecting();
		top.removeConnecting();
		expect(tapsHeard()).toBe(1);
	}
});
