/*
 * Checks which node the guide finds under a name, with or without a parameter, and which press
 * moves it on. Bare nodes and a mocked overlay serve in place of a screen.
 */
import { expect, test, vi } from "vitest";
import { Node } from "#kit";
import { GuideManager } from "./guide-manager";

test("a target is the last living node of its name; dropping a name drops its parameters too", () => {
	const [first, second, row] = [new Node(), new Node(), new Node()];
	for (const node of [first, second]) GuideManager.registerTarget(node, "button");
	GuideManager.registerTarget(row, "button", 2);
	expect([GuideManager.getTarget("button") === second, GuideManager.getTarget("button", 2) === row]).toEqual([
		true,
		true,
	]);
	second.remove();
	// The first node was not removed, yet the name does not fall back to it.
	expect(GuideManager.getTarget("button")).toBeNull();
	// Number 5 was never registered; the part before "#" decides what is dropped.
	GuideManager.unregisterTarget("button#5");
	expect(GuideManager.getTarget("button", 2)).toBeNull();
});

test("only a press on the very target advances the guide", () => {
	const overlay = { guideId: 1, target: new Node(), nextGuide: vi.fn(), guideFinish() {} };
	vi.spyOn(GuideManager, "running").mockReturnValue(overlay);
	for (const pressed of [new Node(), overlay.target]) GuideManager.onBtnPressed(pressed);
	expect(overlay.nextGuide).toHaveBeenCalledOnce();
});
