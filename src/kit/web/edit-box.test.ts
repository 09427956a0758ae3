import { createServer } from "node:http";
import type { Browser, Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { openChromium } from "../../../scripts/chromium";
import { openVite } from "../../../scripts/vite-pages";
import { type Listening, listen } from "../../../server/listen";
import type { Form } from "./edit-box.page";

declare const form: Form;

let server: Listening;
let browser: Browser;
let tab: Page;
beforeAll(async () => {
	[server, browser] = await Promise.all([openVite(createServer(), false).then(listen), openChromium()]);
	tab = await browser.newPage({ viewport: { width: 720, height: 960 }, hasTouch: true });
	const body = '<body style="margin:0"><script type="module" src="/src/kit/web/edit-box.page.ts"></script>';
	await tab.route(`${server.url}/`, (route) => route.fulfill({ contentType: "text/html", body }));
});
afterAll(async () => {
	await browser.close();
	await server.close();
});
beforeEach(async () => {
	await tab.goto(server.url);
	await tab.waitForFunction(() => "form" in globalThis);
});
const frame = () => tab.evaluate(() => form.frame());

test("a text that is sent by a tap within one frame, while its field has the focus, does not come back", async () => {
	await tab.touchscreen.tap(360, 160);
	await tab.keyboard.type("Hello");
	await frame();
	await tab.touchscreen.tap(360, 800);
	expect(await frame()).toEqual({ sent: ["Hello"], text: "" });
});

test("where the keyboard makes the page lower, the field stays in sight, and everything comes back", async () => {
	const placeOf = (what: string) => tab.locator(what).evaluate((one) => one.getBoundingClientRect().bottom);
	await tab.touchscreen.tap(360, 520);
	await tab.setViewportSize({ width: 720, height: 400 });
	await frame();
	const bottom = await placeOf(".edit-box");
	expect([bottom > 340, bottom <= 400]).toEqual([true, true]);
	await tab.evaluate(() => (document.activeElement as HTMLElement).blur());
	await frame();
	await tab.setViewportSize({ width: 720, height: 960 });
	await expect.poll(() => placeOf("canvas")).toBe(960);
});
