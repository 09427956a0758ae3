import { createServer } from "node:http";
import { expect, onTestFinished, test } from "vitest";
import { openChromium } from "../../../scripts/chromium";
import { openVite } from "../../../scripts/vite-pages";
import { listen } from "../../../server/listen";
import type { Form } from "./edit-box.page";

declare const form: Form;

test("a text that is sent by a tap within one frame, while its field has the focus, does not come back", async () => {
	const [server, browser] = await Promise.all([openVite(createServer(), false).then(listen), openChromium()]);
	onTestFinished(async () => {
		await browser.close();
		await server.close();
	});
	const tab = await browser.newPage({ viewport: { width: 720, height: 960 }, hasTouch: true });
	const body = '<script type="module" src="/src/kit/web/edit-box.page.ts"></script>';
	await tab.route(`${server.url}/`, (route) => route.fulfill({ contentType: "text/html", body }));
	await tab.goto(server.url);
	await tab.waitForFunction(() => "form" in globalThis);
	const frame = () => tab.evaluate(() => form.frame());

	await tab.touchscreen.tap(360, 160);
	await tab.keyboard.type("Hello");
	await frame();
	await tab.touchscreen.tap(360, 800);
	expect(await frame()).toEqual({ sent: ["Hello"], text: "" });
}, 60_000);
