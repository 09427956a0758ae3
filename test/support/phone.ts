/** The built client in a real browser, played as on a phone. */
import type { Browser, Page } from "playwright-core";
import { expect } from "vitest";
import type { director as Director, Node, Point, ScrollView, Text } from "#kit";
// The first request would load it, and on a busy machine the page gives up before.
import "../../server/game";
import { type Order, orderOf } from "./pupil";

/** Few pixels: most machines that test draw without a graphics card. */
const WIDTH = 360;
/** In the game's units. */
const WHOLE_WIDTH = 720;
const MOMENT = 100;
/** Milliseconds that anything may keep the player waiting, a whole fight too. */
const PATIENCE = 120_000;

const TO_THE_ACCOUNT = ["btn_dlgg_guanbi", "btn_dljryx_jinru"];
/** What leads somebody new to the choice of a role, and whoever has an account on this device into the game. */
export const NEW_PLAYER = [...TO_THE_ACCOUNT, "btn_zhdl_kuaisudenglu"];
export const KNOWN_PLAYER = [...TO_THE_ACCOUNT, "btn_zhdl_denglu"];
export const CREATE_ROLE = "btn_cjjs21_kaishi";

declare const director: typeof Director;

// A browser's time runs, and so the server's has to.
const start = Date.now() - performance.now();
Date.now = () => Math.floor(start + performance.now());

/** Its middle, in the game's units. */
type Seen = Point & { text: string };

interface View {
	isPopUp: boolean;
	names: string[];
}

/** What a phone needs of a browser's page. */
type Glass = Pick<Page, "evaluate" | "waitForTimeout" | "setViewportSize" | "close"> & {
	touchscreen: Pick<Page["touchscreen"], "tap">;
};

/**
 * Runs in the page, ahead of its own scripts. The client says when it begins, and hands over its clock, which knows the
 * scene; all of it then goes so many times faster, the time between two taps as well.
 */
export function hasten(pace: number): void {
	addEventListener("running", (event) => {
		const clock: typeof director = (event as CustomEvent).detail;
		const { step } = clock;
		clock.step = (dt, until) => step(dt * pace, until);
		Object.assign(globalThis, { director: clock });
	});
}

/** A phone with nothing on it yet. */
export class Phone<Screen extends Glass = Page> {
	private readonly faults: string[] = [];

	constructor(
		readonly page: Screen,
		private height: number,
		private readonly width = WIDTH,
	) {}

	/** `pace`: how much faster than life the game runs. */
	static async open(browser: Browser, url: string, { height = 640, pace = 1, sharpness = 1 }): Promise<Phone> {
		const viewport = { width: WIDTH, height };
		const page = await browser.newPage({ viewport, deviceScaleFactor: sharpness, hasTouch: true, isMobile: true });
		const phone = new Phone(page, height);
		page.on("pageerror", (error) => phone.faults.push(String(error.stack)));
		page.on("console", (line) => {
			if (line.type() === "error" || line.text().includes("no picture")) phone.faults.push(line.text());
		});
		await page.addInitScript(hasten, pace);
		await page.goto(url);
		return phone;
	}

	/** Gives the window another height, which the game fills after a moment. */
	async stretch(height: number): Promise<void> {
		this.height = height;
		await this.page.setViewportSize({ width: this.width, height });
		const misfit = () => this.page.evaluate(() => (director.height * innerWidth) / director.width - innerHeight);
		await expect.poll(misfit, { timeout: PATIENCE }).toBe(0);
	}

	/** Looks until there is something, and until it is the same a frame and a moment later. */
	private async steady<T>(what: string, look: () => Promise<T | null>): Promise<T> {
		const end = Date.now() + PATIENCE;
		let former = "";
		while (Date.now() < end) {
			const seen = await look();
			if (seen !== null && JSON.stringify(seen) === former) return seen;
			former = JSON.stringify(seen);
			await this.page.waitForTimeout(MOMENT);
			await this.page.evaluate(() => new Promise(requestAnimationFrame));
		}
		throw new Error(`waited in vain for ${what}\n${this.faults.join("\n")}`);
	}

	/** The first widget of this name in sight, once no request or change of scenes keeps touches from it. */
	widget(name: string): Promise<Seen> {
		const look = (name: string): Seen | null => {
			if (!("director" in globalThis) || !director.scene || director.changing) return null;
			const seen = director.scene.inSight as Text[];
			const found = seen.find((node) => node.name === name);
			if (!found || seen.some((node) => node.name === "busy")) return null;
			return { ...found.toWorld({ x: found.width / 2, y: found.height / 2 }), text: found.text };
		};
		return this.steady(name, () => this.page.evaluate(look, name));
	}

	/** The names of what is in sight: of the uppermost pop-up, or else of the screen. */
	view(): Promise<View> {
		const look = (): View | null => {
			if (!director.scene || director.changing) return null;
			const host = director.scene.children.find((node) => "popUps" in node) as Node & { popUps: Node[] };
			const popUp = host.popUps.at(-1);
			if (popUp?.name === "busy") return null;
			const names = (popUp ?? director.scene).inSight.flatMap(({ name }) =>
				/^(btn|img_ditu)_/.test(name) ? name : [],
			);
			return { isPopUp: popUp !== undefined, names: [...new Set(names)] };
		};
		return this.steady("a view", () => this.page.evaluate(look));
	}

	/** Scrolls until a widget stands in the middle of the window, or as near as its list allows. */
	async scrollTo(name: string): Promise<void> {
		const { y } = await this.widget(name);
		await this.page.evaluate(
			([name, y]) => {
				let view = director.scene?.byName(name) as ScrollView | null;
				while (view && !("within" in view)) view = (view as Node).parent as ScrollView | null;
				if (view) view.offset = view.within({ x: view.offset.x, y: view.offset.y + director.height / 2 - y });
			},
			[name, y] as const,
		);
	}

	/** What the screen asks the player to do next. */
	order(): Promise<Order> {
		return this.steady("the hand", () => this.page.evaluate<Order | null>(`(${orderOf})(director)`));
	}
	/** Seconds that have been played since the page was loaded. */
	clock(): Promise<number> {
		return this.page.evaluate(() => director.now);
	}

	touch({ x, y }: Point): Promise<void> {
		const scale = this.width / WHOLE_WIDTH;
		return this.page.touchscreen.tap(x * scale, this.height - y * scale);
	}
	async tap(...names: string[]): Promise<void> {
		for (const name of names) await this.touch(await this.widget(name));
	}

	async number(name: string): Promise<number> {
		return Number((await this.widget(name)).text);
	}
	/** Waits until a text shows a larger number. */
	async rises(name: string, above: number): Promise<void> {
		await expect.poll(() => this.number(name), { timeout: PATIENCE }).toBeGreaterThan(above);
	}

	async close(): Promise<void> {
		await this.page.close();
		expect(this.faults).toEqual([]);
	}
}
