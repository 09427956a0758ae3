/*
 * Plays music in a real Chromium, on a page that Vite serves, and watches the state of Howler's
 * audio context. The music file is held back until the sound has been paused, so the track starts
 * during the pause. The context must then end up suspended, and run again after resume.
 */
import { createServer } from "node:http";
import { afterAll, beforeAll, expect, test } from "vitest";
import { openChromium } from "../../../scripts/chromium";
import { openVite } from "../../../scripts/vite-pages";
import { type Listening, listen } from "../../../server/listen";

let server: Listening;
let browser: Awaited<ReturnType<typeof openChromium>>;
beforeAll(async () => {
	[server, browser] = await Promise.all([openVite(createServer(), false).then(listen), openChromium()]);
});
afterAll(async () => {
	await browser.close();
	await server.close();
});

declare const Howler: { ctx: AudioContext };

test("music that comes late stays silent while the player looks away, and is heard when he is back", async () => {
	const tab = await browser.newPage();
	const script = `import { sound } from "/src/kit/sound.ts"; import { openSound } from "/src/kit/web/sound.ts";
		openSound(); Object.assign(globalThis, { sound });`;
	const body = `<!doctype html><script type="module">${script}</script>`;
	await tab.route(`${server.url}/`, (route) => route.fulfill({ contentType: "text/html", body }));
	let send = (): void => {};
	const isHidden = new Promise<void>((done) => {
		send = done;
	});
	// Each request for an mp3 waits here until send() is called.
	await tab.route("**/*.mp3", (route) => isHidden.then(() => route.continue()));
	await tab.goto(server.url);
	await tab.waitForFunction("globalThis.sound");
	// The wait begins before the music is asked for, so the request can't slip by unnoticed.
	const asked = tab.waitForRequest("**/*.mp3");
	await tab.evaluate("sound.playMusic('res/music/game_bg.mp3')");
	// playMusic loads from a timer; pausing before the request is out would test another order of
	// events.
	await asked;
	await tab.evaluate("sound.pause()");
	send();
	await tab.waitForFunction("globalThis.Howler?._howls[0]?.playing()");
	const state = (): Promise<string> => tab.evaluate(() => Howler.ctx.state);
	// Suspending takes effect asynchronously, and the starting track may wake the context first,
	// so the state is polled.
	await expect.poll(state).toBe("suspended");
	await tab.evaluate("sound.resume()");
	await expect.poll(state).toBe("running");
});
