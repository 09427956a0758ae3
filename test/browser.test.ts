/** The built client in a real browser, played as on a phone. */
import type { Browser, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import type { director as Director, Scene, Text } from "#kit";
import type { TopLayer } from "#ui/framework/top-layer";
import { build, builtClient } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { type Listening, listen } from "../server/listen";

/** Few pixels: most machines that test draw without a graphics card. */
const WIDTH = 360;
const MOMENT = 100;

let server: Listening;
let browser: Browser;

beforeAll(async () => {
	await build();
	server = await listen({ pages: builtClient() });
	browser = await openChromium();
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

/** A phone with nothing on it yet. */
class Phone {
	readonly faults: string[] = [];

	private constructor(private readonly page: Page) {}

	static async open(height: number): Promise<Phone> {
		const viewport = { width: WIDTH, height };
		const page = await browser.newPage({ viewport, hasTouch: true, isMobile: true });
		const phone = new Phone(page);
		page.on("pageerror", (error) => phone.faults.push(String(error.stack)));
		page.on("console", (line) => line.type() === "error" && phone.faults.push(line.text()));
		// The client says when it runs, and hands over its clock, which knows the scene.
		await page.addInitScript(() =>
			addEventListener("running", (event) => Object.assign(globalThis, { director: (event as CustomEvent).detail })),
		);
		await page.goto(server.url);
		return phone;
	}

	/** The nearest widget of this name, once it stands still. */
	async widget(name: string): Promise<Seen> {
		const { page } = this;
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

	async tap(...names: string[]): Promise<void> {
		for (const name of names) {
			const { x, y } = await this.widget(name);
			await this.page.touchscreen.tap(x, y);
		}
	}

	async number(name: string): Promise<number> {
		return Number((await this.widget(name)).text);
	}
	/** Waits until a text shows a larger number. */
	async rises(name: string, above: number): Promise<void> {
		await this.page.waitForFunction(
			([name, above]) => Number((director.scene?.byName(name) as Text | null)?.text) > above,
			[name, above] as const,
		);
	}

	async reload(): Promise<void> {
		await this.page.reload();
	}
	async close(): Promise<void> {
		await this.page.close();
		expect(this.faults).toEqual([]);
	}

	/** No button of the game leads there yet. */
	async openRecharge(): Promise<void> {
		await this.page.evaluate(() => {
			const host = (director.scene as Scene).children.find((one) => "showVipRechargeLayer" in one);
			(host as unknown as TopLayer).showVipRechargeLayer();
		});
	}
}

const NEW_PLAYER = ["btn_dlgg_guanbi", "btn_dljryx_jinru", "btn_zhdl_kuaisudenglu", "btn_cjjs21_kaishi"];
const TABS = ["btn_xnr_shangcheng"];
const KNOWN_PLAYER = ["btn_dlgg_guanbi", "btn_dljryx_jinru", "btn_zhdl_denglu"];

test("somebody new comes into the game, buys in the mall, recharges, and finds all of it again", async () => {
	const phone = await Phone.open(640);
	await phone.tap(...NEW_PLAYER);

	await phone.tap("btn_xnr_shangcheng", "btn_sczx1_daoju");
	const price = await phone.number("lb_price");
	await phone.tap("btn_buy", "btn_plus1", "btn_plus1", "btn_ok");
	await phone.rises("lb_price", price);

	const ingots = await phone.number("lb_snr_zuanshi");
	await phone.openRecharge();
	await phone.tap("btn_card");
	await phone.rises("lb_level", 0);
	await phone.rises("lb_snr_zuanshi", ingots);

	await phone.reload();
	await phone.tap(...KNOWN_PLAYER);
	await phone.rises("lb_snr_zuanshi", ingots);
	await phone.close();
});

test("on a phone as wide as a book the same buttons lead into the game, and every tab lights up", async () => {
	const phone = await Phone.open(480);
	await phone.tap(...NEW_PLAYER);
	for (const tab of TABS) {
		await phone.tap(tab);
		const marker = await phone.widget("img_xnr_xuanzhong");
		expect(marker.x).toBeCloseTo((await phone.widget(tab)).x);
	}
	await phone.close();
});
