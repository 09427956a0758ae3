/** A device on which nobody has played yet, at the login scene of a server of its own. */
import { afterAll, afterEach, beforeAll, beforeEach, expect, vi } from "vitest";
import { switches } from "#cfg/switches";
import { director, EditBox, find, log, storage, vault } from "#kit";
import { settings } from "#net/settings";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import "#ui/login/index";
import type { LoginScene } from "#ui/login/login-scene";
import { type Listening, listen } from "../../server/listen";
import { answered, frames, noMishaps } from "./player";

export let server: Listening;
export let scene: LoginScene;
export const host = SceneManager.getTopLayer();
export const tips = vi.spyOn(UI_Tools, "showTips");

beforeAll(async () => {
	// The first request would load it, and might wait for that in vain on a busy machine.
	await import("../../server/game");
	server = await listen();
	settings.origin = server.url;
	SceneManager.init();
});
afterAll(() => server.close());
beforeEach(async () => {
	for (const key of storage.keys()) storage.remove(key);
	for (const key of vault.keys()) vault.remove(key);
	enter();
	await answered();
	tips.mockClear();
});
afterEach(() => {
	noMishaps();
	switches.IS_OPEN_ACTIVITY = 1;
	expect(log.errors()).toEqual([]);
});

/** From the game scene, as after a change of accounts. */
export function enter(isHideNotice = false): LoginScene {
	SceneManager.showScene(true);
	frames(0.5);
	SceneManager.showLogin(isHideNotice);
	scene = director.scene as LoginScene;
	return scene;
}

/** Fills in fields of the pop-up. */
export function type(texts: Record<string, string>): void {
	for (const [name, text] of Object.entries(texts)) find(host, name, EditBox).type(text);
}
