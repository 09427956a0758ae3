/** The idle screen among the features that there really are. */
import { afterAll, beforeAll, expect, test } from "vitest";
import { STRID } from "#cfg/texts";
import { Button, director, type Node, Text } from "#kit";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import type { Listening } from "../server/listen";
import { answered, frames, inSight, logIn, tap } from "./support/player";

let server: Listening;
beforeAll(async () => {
	server = await logIn("filled");
});
afterAll(() => server.close());

test("no button of the idle screen says that its feature is not open", async () => {
	// Builds the idle screen anew for every button, since the tap before may have led elsewhere,
	// and clears the windows that would cover it.
	const enter = async (): Promise<Node> => {
		SceneManager.showLogin();
		SceneManager.showScene();
		await answered();
		SceneManager.getTopLayer().removeAllLayers();
		frames(1.2);
		return SceneManager.getCurLayer() as Node;
	};
	const buttons = inSight(await enter()).filter((node) => node instanceof Button);
	// Without this an empty screen would pass, as the loop would have nothing to tap.
	expect(buttons.length).toBeGreaterThan(10);
	// Only names are kept, because the nodes themselves belong to a screen that the next enter()
	// replaces.
	for (const { name } of buttons) {
		tap(await enter(), name);
		await answered();
		const words = inSight(director.scene as Node).flatMap((node) => (node instanceof Text ? node.text : []));
		expect(words, name).not.toContain(STRID.GNZWKQ);
	}
});
