/** Colours, as a real browser shows them. */
import { createServer } from "node:http";
import type { Browser, Page as Tab } from "playwright-core";
import { afterAll, beforeAll, expect, it, onTestFinished } from "vitest";
import { openChromium } from "../../../scripts/chromium";
import { openVite } from "../../../scripts/vite-pages";
import { hasWebKit, WebKitPage } from "../../../scripts/webkit";
import { type Listening, listen } from "../../../server/listen";
import type { Effect } from "../node";
import type { Ground, Page } from "./painter.page";

/**
 * Only a type on this side: the value lives in the browser, where painter.page.ts puts it on the
 * global object. Callbacks given to `evaluate` are sent there as source text, so they cannot reach
 * variables of this file and take what they need as an argument.
 */
declare const page: Page;
let server: Listening;
let browser: Browser;
let tab: Tab;

beforeAll(async () => {
	[server, browser] = await Promise.all([openVite(createServer(), false).then(listen), openChromium()]);
	// The design's width, so that a pixel is a unit.
	tab = await browser.newPage({ viewport: { width: 720, height: 960 } });
	const body = '<script type="module" src="/src/kit/draw/painter.page.ts"></script>';
	// Must be in place before the tab goes there; the module's path then resolves against the Vite
	// server, which serves it.
	await tab.route(`${server.url}/`, (route) => route.fulfill({ contentType: "text/html", body }));
	await tab.goto(server.url);
	await tab.waitForFunction(() => "page" in globalThis);
});
afterAll(async () => {
	// If either start in `beforeAll` fails, neither variable is assigned, hence the question
	// marks.
	await browser?.close();
	await server?.close();
});

/**
 * The same bytes as `NOTHING` in quads.ts, with which the window is cleared; the two must change
 * together.
 */
const NOTHING = [0x15, 0x0d, 0x09];
/** Graphics cards round differently. */
const near = (color: number[]): unknown => color.map((part) => expect.closeTo(part, -0.5));

/** Angles at which the middle of the picture shows what lies furthest below it. */
const WAVE = Math.PI * 2.5 - 7.5;
/**
 * Where v is 0.5, the shader takes the cosine of WOBBLE + 10 * 0.5 = 2π, which is 1: the full
 * shift of 0.01.
 */
const WOBBLE = Math.PI * 2 - 5;

// The numbers follow from the fragment program. Steel in gray is 0.8 * (0.299 * 50 + 0.587 * 100 +
// 0.114 * 150) = 72.6. Plain "sepia" has the amount 10, so red becomes 50 + 0.3 * 10 * (169.9 -
// 50) and is cut to 255; with the amount 1 it is 86.
it.each<[Ground, Effect, number[]]>([
	["steel", "", [50, 100, 150]],
	["steel", "gray", [73, 73, 73]],
	["white", "gray", [204, 204, 204]],
	["steel", "dark", [25, 50, 75]],
	["steel", "sepia", [255, 255, 170]],
	["steel", { kind: "sepia", amount: 1 }, [86, 120, 152]],
	["white", "clear", NOTHING],
	["edge", "", [121, 121, 121]],
	["edge", { kind: "wave", amount: WAVE }, [185, 185, 185]],
	["edge", { kind: "wobble", amount: WOBBLE }, [134, 134, 134]],
])("shows %s with the effect %j", async (ground, effect, color) => {
	const seen = await tab.evaluate(([ground, effect]) => page.effect(ground, effect), [ground, effect] as const);
	// A precision of -0.5 lets a part differ by less than 10^0.5 / 2, about 1.58: one step off
	// passes, two fail.
	expect(seen).toEqual(near(color));
});

it("shows nothing of what else its texture holds at the edges of a small picture", async () => {
	expect(await tab.evaluate(() => page.shinesThrough())).toBe(0);
});

it("cuts off at the edges of a box, not of the upright rectangle around it", async () => {
	// The answers come in this order. The scissor rectangle can only cut upright, so for a turned
	// box `Painter.clipped` also marks the stencil.
	const points = [
		{ x: 25, y: 50 },
		{ x: 75, y: 25 },
		{ x: 75, y: 75 },
		{ x: 110, y: 25 },
		{ x: 75, y: 110 },
	];
	const seen = await tab.evaluate((points) => page.clips(points), points);
	expect(seen).toEqual([[0, 0, 255], [0, 255, 0], [255, 0, 0], NOTHING, NOTHING]);
});

it("keeps a small picture whole up to its edges, also when its page is given up", async () => {
	expect(await tab.evaluate(() => page.survivor())).toEqual([near([0, 255, 0]), near([0, 255, 0])]);
});

it.each(["coarse.png", "sharp.png"])(
	"shows all of %s, whose file has more or fewer pixels than usual",
	async (file) => {
		const corners = [
			[255, 0, 0],
			[0, 255, 0],
			[0, 0, 255],
			[255, 255, 255],
		];
		expect(await tab.evaluate((file) => page.corners(file), file)).toEqual(corners.map(near));
	},
);

it("lets go of a file's pixels with its texture, also when a kept screen has shown it, but not while it is shown", async () => {
	const { open, corner } = await tab.evaluate(() => page.kept());
	expect(open).toBeLessThan(10);
	expect(corner).toEqual(near([255, 0, 0]));
});

it("keeps what a figure shows in turn, however much that is", async () => {
	expect(await tab.evaluate(() => page.repetitions())).toBe(0);
});

it("draws seventy small pictures with one call, from textures that stay bound", async () => {
	// One call needs one region object and at most eight textures, or `Quads.runFor` starts
	// another run.
	expect(await tab.evaluate(() => page.calls())).toEqual({ bindTexture: 0, drawElements: 1 });
});

it("shows the same whether it repeats the branches that stand still or draws everything anew", async () => {
	// An empty list would fail as well, since its set lacks the 0.
	expect(new Set(await tab.evaluate(() => page.leftovers(20)))).toEqual(new Set([0]));
});

it("shows what takes longer than a frame once it is whole, and the former picture until then", async () => {
	const seen = await tab.evaluate(() => page.patience());
	expect(seen.length).toBeGreaterThan(9);
	// All but the last are red. A frame that runs out of time returns before `Quads.draw` clears
	// the window, and the one after it makes at least one new picture before it may stop.
	expect(seen).toEqual([...seen.slice(1).map(() => [255, 0, 0]), [0, 255, 0]]);
});

it("draws on after a lost graphics context", async () => {
	// `Painter.restore` ends in `redraw`, which makes `Quads` set its viewport, clear colour and
	// bindings again before it draws.
	expect(await tab.evaluate(() => page.restored())).toEqual(near([50, 100, 150]));
});

/** Its letters take whole pixels there, and its graphics driver saves digits. */
async function openWebKit(): Promise<WebKitPage> {
	const page = await WebKitPage.open();
	// Registered at once, so that the page is closed even if a later step here fails.
	onTestFinished(() => page.close());
	await page.setViewportSize({ width: 450, height: 800 });
	// Any document of this server.
	await page.goto(`${server.url}/res/theme.json`);
	await page.evaluate(`document.body.replaceChildren(
		Object.assign(document.createElement("script"), { type: "module", src: "/src/kit/draw/painter.page.ts" }))`);
	// Inserting the script does not wait for its module to load.
	await expect.poll(() => page.evaluate("'page' in globalThis"), { timeout: 30_000 }).toBe(true);
	return page;
}

it.skipIf(!hasWebKit())(
	"writes sharp lines and large digits in WebKit, too",
	async () => {
		const webKit = await openWebKit();
		// Source text instead of callbacks, so that both browsers are asked the same and held to
		// the same bounds.
		for (const ask of [(what: string) => tab.evaluate(what), (what: string) => webKit.evaluate(what)]) {
			expect(await ask("page.twins()")).toBeLessThan(20);
			expect(await ask("page.digit()")).toBeGreaterThan(0.6);
		}
	},
	90_000,
);
