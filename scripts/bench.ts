/**
 * `npm run bench`: how fast the client is, measured in headless Chromium. Each figure is of this machine, now.
 * `npm run bench -- fight` measures the replay alone, `idle` the idle screen, `start` the way to the login scene,
 * `screens` all full screens, `openings` how fast all screens and pop-ups open, and `MALL ZHENRONG` these screens.
 */
import { readdirSync, statSync } from "node:fs";
import { createServer } from "node:http";
import { join } from "node:path";
import type { Browser, Page } from "playwright-core";
import { fight } from "../server/fights/fight";
import { rivalTeam } from "../server/fights/teams";
import { listen } from "../server/listen";
import type { Measures } from "../src/bench/measures";
import type { director as Director } from "../src/kit/director";
import { useDisk } from "../src/kit/disk";
import { PROJECT } from "../src/kit/project";
import { build, buildPage, clientAtHome } from "./build";
import { openChromium } from "./chromium";
import { mediaByFeature, scriptsByFeature, spareFiles } from "./sizes";
import { openVite } from "./vite-pages";

/** A quarter of the design's size: pixels are not what is measured. */
const SMALL = { width: 180, height: 320 };
/**
 * The start is measured at a larger size than the other figures, since there the way to a whole
 * picture counts and not the script alone.
 */
const PHONE = { width: 360, height: 640 };
/**
 * Milliseconds that a bench page may take until its `measures` are there.
 */
const PATIENCE = 60_000;
/** How much slower than this machine a cheap phone is. */
const SLOWER = 4;
/** Bytes from which a share of the size is told. */
const SHARE = 5000;
/**
 * Loads of each page at each latency. An odd number, so that the median is one of the measured
 * times: of five sorted ones, that at index 2.
 */
const STARTS = 5;
/** Milliseconds that a request takes on a good mobile network. */
const LATENCY = 100;
/**
 * So many screens get a row when none is named.
 */
const BUSIEST = 3;
/**
 * So many openings are listed in a row when none is named.
 */
const WORST = 6;

/**
 * Exists in the bench page alone. Functions that name it here are sent there as source text and
 * run there, so they can't use variables of this script.
 */
declare const measures: Measures;

const ms = (time: number): string => `${time.toFixed(2)} ms`;
const kB = (bytes: number): string => `${Math.round(bytes / 1000)} kB`;
const row = (what: string, figure: string): void => console.log(`${what.padEnd(64)} ${figure}`);

/**
 * A rate of 4 makes the page's processor four times slower, and 1 leaves it as it is. It goes
 * through the DevTools protocol, which needs a Chromium.
 */
async function slowDown(page: Page, rate: number): Promise<void> {
	const session = await page.context().newCDPSession(page);
	await session.send("Emulation.setCPUThrottlingRate", { rate });
}

/** A page of its own for each figure, so that none pays for what another left behind. */
async function measured<T>(
	browser: Browser,
	url: string,
	measure: (given: string) => T,
	rate = 1,
	given = "",
): Promise<Awaited<T>> {
	const page = await browser.newPage({ viewport: SMALL });
	// Errors inside the page would not show in this terminal otherwise.
	page.on("pageerror", (error) => console.error(error.stack));
	await page.goto(`${url}/src/bench/index.html`);
	// The page counts as loaded by the time `goto` returns, but its scripts may still be at work
	// before they set `measures`.
	await page.waitForFunction(() => "measures" in globalThis, null, { timeout: PATIENCE });
	// Only now, so that the page loads at full speed and only the measurement is slowed.
	await slowDown(page, rate);
	// Waits for a promise that the function returns. What goes in and comes out is copied between
	// two processes, so it has to be plain data; callers pass lists and reports as JSON in
	// `given`.
	const result = await page.evaluate(measure, given);
	await page.close();
	return result;
}

async function idle(browser: Browser): Promise<void> {
	const server = await openVite(createServer(), false).then(listen);
	// `drawn` is a plain count; each remaining property is a state of the screen with its own
	// times, and gets a row below.
	const { drawn, ...states } = await measured(browser, server.url, () => measures.idle(), SLOWER);
	for (const { name, usual, slow } of Object.values(states))
		row(`the idle screen ${name}, slowed ${SLOWER} times`, `${ms(usual)}, one in ten above ${ms(slow)}`);
	row("  frames drawn while it is out of sight", String(drawn));
	await server.close();
}

/** Without names: the busiest of all. */
async function screens(browser: Browser, names: string[]): Promise<void> {
	const server = await openVite(createServer(), false).then(listen);
	const measure = (given: string) => measures.busy(JSON.parse(given));
	const busy = await measured(browser, server.url, measure, SLOWER, JSON.stringify(names));
	// Two names give up to two rows. Without names the length is 0, which falls through to
	// BUSIEST.
	for (const { name, usual, slow } of busy.slice(0, names.length || BUSIEST))
		row(`${name}, processor slowed ${SLOWER} times: script per frame`, `${ms(usual)}, one in ten above ${ms(slow)}`);
	// Taken over all measured screens, not just the ones that got a row.
	if (names.length === 0) row("  the highest median of any screen", ms(Math.max(...busy.map(({ usual }) => usual))));
	await server.close();
}

/** Without names: of all screens and pop-ups. */
async function openings(browser: Browser, names: string[]): Promise<void> {
	const server = await openVite(createServer(), false).then(listen);
	const measure = (given: string) => measures.opened(JSON.parse(given));
	const opened = await measured(browser, server.url, measure, SLOWER, JSON.stringify(names));
	// In the order in which the page returned them: of seven, the one at index 3. Undefined when
	// nothing was opened, hence the check before its row.
	const middle = opened[opened.length >> 1];
	// Sorts a copy, the highest first, so that the second call and `middle` don't depend on the
	// first. The two rows may therefore name different screens.
	const worst = (what: "longest" | "seen"): string =>
		[...opened]
			.sort((one, other) => other[what] - one[what])
			.slice(0, names.length || WORST)
			.map((one) => `${one.name} ${Math.round(one[what])}`)
			.join(", ");
	row(`${opened.length} openings, processor slowed ${SLOWER} times: longest frame in ms`, worst("longest"));
	row("  from the tap until the new picture is seen whole, in ms", worst("seen"));
	if (middle) row("  the longest frame of the opening in the middle", ms(middle.longest));
	await server.close();
}

/**
 * Runs only when nothing was asked for by name. It takes in `screens` and `openings` with empty
 * lists, and these start servers of their own while this one is still open.
 */
async function frames(browser: Browser): Promise<void> {
	const server = await openVite(createServer(), false).then(listen);
	const { kit, pixi } = await measured(browser, server.url, () => measures.versus());
	row("2,000 moving sprites, 300 texts, 40 buttons: script per frame", ms(kit));
	// Above 1 the kit is the slower one: 6 ms against 4 ms is told as 1.50 times.
	row("  the same with PixiJS alone", `${ms(pixi)}: the kit takes ${(kit / pixi).toFixed(2)} times that`);
	const { cells, time } = await measured(browser, server.url, () => measures.scrolled());
	row("a list of 5,000 rows, scrolled: script per frame", `${ms(time)}, with ${cells} cells`);
	await screens(browser, []);
	await openings(browser, []);
	const { first, later } = await measured(browser, server.url, () => measures.loaded());
	row("a player record with 2,000 things: first load, later ones", `${ms(first)}, ${ms(later)}`);
	row("the attributes of six heroes", ms(await measured(browser, server.url, () => measures.totals())));
	await server.close();
}

/** Two made-up players of one level. */
async function replay(browser: Browser): Promise<void> {
	const server = await openVite(createServer(), false).then(listen);
	useDisk();
	// Fought here in Node, outside the measurement; the page gets only the finished report. Teams,
	// levels and seed are fixed, so that every run starts from the same input.
	const { report } = fight(rivalTeam("Cao Pi", 60), rivalTeam("Sun Jian", 60), { seed: 1 });
	const fought = (given: string) => measures.fought(JSON.parse(given));
	const { frames, usual, slow, slowest } = await measured(browser, server.url, fought, SLOWER, JSON.stringify(report));
	row(
		`a fight, six against six, processor slowed ${SLOWER} times: script per frame`,
		`${ms(usual)}, one in ten above ${ms(slow)}`,
	);
	row(`  the slowest of its ${frames} frames, in ${report.battleOrderStr.length} orders`, ms(slowest));
	await server.close();
}

/** Notes when the page first draws something, and keeps the client's clock, which knows the scene. */
const WATCH = `
	const { drawElements } = WebGL2RenderingContext.prototype;
	WebGL2RenderingContext.prototype.drawElements = function (...call) {
		globalThis.firstPicture ??= performance.now();
		drawElements.apply(this, call);
	};
	addEventListener("running", ({ detail }) => Object.assign(globalThis, { director: detail }));`;

/**
 * Set by WATCH at the first `drawElements` call; later calls leave it alone.
 */
declare const firstPicture: number;
/**
 * Set by WATCH on the page's `running` event, and absent until then.
 */
declare const director: typeof Director;

/** Milliseconds from the start of loading to the first picture, and to the scene with the button that logs in. */
async function load(browser: Browser, url: string, latency: number): Promise<[number, number]> {
	// A new context has an empty cache, so each load is that of a first visit.
	const context = await browser.newContext({ viewport: PHONE });
	const page = await context.newPage();
	// Before `goto`, because it has to replace `drawElements` before the page's own scripts draw.
	await page.addInitScript(WATCH);
	if (latency > 0) {
		const session = await context.newCDPSession(page);
		await session.send("Network.enable");
		// The -1 sets no limit on throughput: only the delay of each request is imitated.
		await session.send("Network.emulateNetworkConditions", {
			offline: false,
			latency,
			downloadThroughput: -1,
			uploadThroughput: -1,
		});
	}
	await page.goto(url);
	// Asked again and again inside the page until the answer is something other than false.
	const times = await page.waitForFunction((): [number, number] | false => {
		// A page whose `running` event brings no director is there as soon as the event has come.
		// With a director, its scene must also have the button, and the button must be running.
		const isThere =
			"director" in globalThis && (!director || director.scene?.byName("btn_dljryx_jinru")?.running === true);
		// Both times count from the start of the page's navigation, as `performance.now()` does.
		return isThere ? [firstPicture, performance.now()] : false;
	});
	const value = (await times.jsonValue()) as [number, number];
	await context.close();
	return value;
}

/** In turns, so that a machine that is busy for a while slows both. */
async function start(browser: Browser): Promise<void> {
	const client = clientAtHome();
	// The second server tries the measurement page's own files first and hands everything else to
	// the client's, so that both pages can load the same resources.
	const [game, pixi] = await Promise.all([
		listen({ pages: client }),
		buildPage("src/bench/first.html").then((own) =>
			listen({ pages: (request, response, next) => own(request, response, () => client(request, response, next)) }),
		),
	]);
	for (const latency of [0, LATENCY]) {
		const loads: [number, number, number][] = [];
		// Each entry holds the client's first picture, its login scene, and the first picture of
		// the page with PixiJS alone. The last page's second time is dropped.
		for (let i = 0; i < STARTS; i++)
			loads.push([
				...(await load(browser, game.url, latency)),
				(await load(browser, `${pixi.url}/src/bench/first.html`, latency))[0],
			]);
		// One slow load does not move it: 900, 950, 1000, 1100 and 3000 give 1000.
		const median = (which: 0 | 1 | 2): number =>
			loads.map((times) => times[which]).sort((a, b) => a - b)[STARTS >> 1] as number;
		row(`from the start of loading to the first picture, at ${latency} ms latency`, ms(median(0)));
		row(
			"  the same pictures with PixiJS alone",
			`${ms(median(2))}: the client takes ${(median(0) / median(2)).toFixed(2)} times that`,
		);
		row("  to the login scene", ms(median(1)));
	}
	await Promise.all([game.close(), pixi.close()]);
}

/**
 * Reads dist as it lies there, so the build has to come first.
 */
function size(): void {
	const dist = join(PROJECT, "dist");
	// Goes by the whole ending: `a.js.br` counts for `.js.br` and not for `.js`. Files too small
	// to have a twin are therefore missing from the compressed sums.
	const total = (ending: string): number =>
		readdirSync(dist, { recursive: true, encoding: "utf8" })
			.filter((file) => file.endsWith(ending))
			.reduce((sum, file) => sum + statSync(join(dist, file)).size, 0);
	for (const [what, ending] of [
		["scripts", ".js"],
		["tables, layouts, figures", ".json"],
	] as const)
		row(
			`${what}: size, with gzip, with brotli`,
			[ending, `${ending}.gz`, `${ending}.br`].map(total).map(kB).join(", "),
		);
}

async function shares(): Promise<void> {
	// Leaves out owners below SHARE, so none is shown as 0 kB: 4,900 bytes are dropped, 5,400 are
	// told as 5.
	const list = (parts: [string, number][]): string =>
		parts.flatMap(([owner, bytes]) => (bytes < SHARE ? [] : `${owner} ${Math.round(bytes / 1000)}`)).join(", ");
	console.log(`scripts by feature, in kB: ${list(await scriptsByFeature())}`);
	console.log(`pictures and sounds, loaded when first used, in kB: ${list(mediaByFeature())}`);
	row("large files that come twice or are never named", spareFiles().join(", ") || "none");
}

const browser = await openChromium();
try {
	const asked = process.argv.slice(2);
	// Without arguments every part is wanted.
	const wants = (part: string): boolean => asked.length === 0 || asked.includes(part);
	// A capital first letter tells the names of screens from the words for parts, which are lower
	// case.
	const named = asked.filter((name) => /^[A-Z]/.test(name));
	if (wants("start")) {
		// Both `size` and `start` need the finished dist.
		await build();
		size();
		await shares();
		await start(browser);
	}
	if (asked.length === 0) await frames(browser);
	// Names alone run this and `openings`, each limited to those names. With no arguments neither
	// runs here, since `frames` has done both.
	if (named.length > 0 || asked.includes("screens")) await screens(browser, named);
	if (named.length > 0 || asked.includes("openings")) await openings(browser, named);
	if (wants("idle")) await idle(browser);
	if (wants("fight")) await replay(browser);
} finally {
	// Also after a failed measurement, so that no Chromium is left running.
	await browser.close();
}
// Does not wait for connections or timers that would keep the process alive.
process.exit();
