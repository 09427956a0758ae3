/** The built client in a real browser, played as on a phone. */
import type { Browser, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import type { director as Director, Scene, Text } from "#kit";
import { build, builtClient } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { type Listening, listen } from "../server/listen";

const PHONE = { viewport: { width: 360, height: 640 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true };

const MOMENT = 100;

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

interface Seen {
	/** The middle, in the window. */
	x: number;
	y: number;
	text: string;
}

/** The nearest widget of this name, once it stands still. */
async function widget(name: string): Promise<Seen> {
	let former = "";
	for (;;) {
		await page.waitForFunction((name) => "director" in globalThis && director.scene?.byName(name)?.running, name);
		await page.waitForTimeout(MOMENT);
		const seen = await page.evaluate((name): Seen => {
			const { worldRect, text } = (director.scene as Scene).byName(name) as Text;
			const scale = innerWidth / director.width;
			const x = worldRect.x + worldRect.width / 2;
			const y = worldRect.y + worldRect.height / 2;
			return { x: x * scale, y: (director.height - y) * scale, text };
		}, name);
		if (JSON.stringify(seen) === former) return seen;
		former = JSON.stringify(seen);
	}
}

async function tap(name: string): Promise<void> {
	const { x, y } = await widget(name);
	await page.touchscreen.tap(x, y);
}

test("a new player gets an account and a role, and buys in the mall: the price rises", async () => {
	await tap("btn_dlgg_guanbi");
	await tap("btn_dljryx_jinru");
	await tap("btn_zhdl_kuaisudenglu");
	await tap("btn_cjjs21_kaishi");

	await tap("btn_xnr_shangcheng");
	const before = Number((await widget("lb_price")).text);
	await tap("btn_buy");
	await tap("btn_plus1");
	await tap("btn_plus1");
	await tap("btn_ok");
	await page.waitForFunction(
		(before) => Number(((director.scene as Scene).byName("lb_price") as Text).text) > before,
		before,
	);
	expect(faults).toEqual([]);
});
