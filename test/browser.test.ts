/** The built client in a real browser, played as on a phone. */
import type { Browser, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import type { director as Director, Text } from "#kit";
import { build, builtClient } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { type Listening, listen } from "../server/listen";

const PHONE = { viewport: { width: 360, height: 640 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true };

let server: Listening;
let browser: Browser;
let page: Page;
const faults: string[] = [];

beforeAll(async () => {
	await build();
	server = await listen({ pages: builtClient() });
	browser = await openChromium();
	page = await browser.newPage(PHONE);
	page.on("pageerror", (error) => faults.push(String(error.stack)));
	page.on("console", (line) => line.type() === "error" && faults.push(line.text()));
	// The client says when it runs, and hands over its clock, which knows the scene.
	await page.addInitScript(() =>
		addEventListener("running", (event) => Object.assign(globalThis, { director: (event as CustomEvent).detail })),
	);
	await page.goto(server.url);
}, 60_000);
afterAll(async () => {
	await browser?.close();
	await server?.close();
});

declare const director: typeof Director;

/** The nearest widget of this name: its middle in the window, and its words. */
async function widget(name: string): Promise<{ x: number; y: number; text: string }> {
	await page.waitForFunction((name) => "director" in globalThis && director.scene?.byName(name)?.running, name);
	return page.evaluate((name) => {
		const node = director.scene?.byName(name) as Text;
		const { x, y, width, height } = node.worldRect;
		const scale = innerWidth / director.width;
		return { x: (x + width / 2) * scale, y: (director.height - y - height / 2) * scale, text: node.text };
	}, name);
}

async function tap(name: string): Promise<void> {
	const { x, y } = await widget(name);
	await page.touchscreen.tap(x, y);
}

test("a player opens the mall and buys: the price rises", async () => {
	const before = Number((await widget("lb_price")).text);
	await tap("btn_buy");
	await tap("btn_ok");
	await page.waitForFunction((before) => Number(director.scene?.byName("lb_price")?.text) > before, before);
	expect(faults).toEqual([]);
});
