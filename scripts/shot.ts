/**
 * `npm run shot -- NAME`: a picture of a screen ("MALL"), a pop-up ("BuyPropsLayer") or a look page ("hero"), on the
 * filled account. "look" takes all look pages. Without a name everything that is registered, on contact sheets.
 *
 *     MALL:goods+btn_buy+3   after a tap on this widget, and three more seconds
 *     "Tank*"          all whose names begin so
 *     --new            on a new role's account
 *     --sheet          all on contact sheets
 *     --film 10        so many pictures of each on a sheet, one every half second or every `--every` seconds
 */

import { mkdirSync, writeFileSync } from "node:fs";
import { createServer } from "node:http";
import { join } from "node:path";
import { parseArgs } from "node:util";
import type { Browser, Page } from "playwright-core";
import { BEGINNER, FILLED } from "../server/accounts";
import { listen } from "../server/listen";
import { PROJECT } from "../src/kit/project";
import { LOOKS, type Stage } from "../src/shot/stage";
import { openChromium } from "./chromium";
import { openVite } from "./vite-pages";

const OUT = join(PROJECT, "out");
const WIDTH = 720;
const USUAL_HEIGHT = "1280";
const PATIENCE = 90_000;
/** Contact sheets: pictures of this width, so many on each. */
const SMALL = 360;
const COLUMNS = 5;
const ON_A_SHEET = 10;

const { values, positionals } = parseArgs({
	options: {
		height: { type: "string", default: USUAL_HEIGHT },
		new: { type: "boolean" },
		sheet: { type: "boolean" },
		film: { type: "string" },
		every: { type: "string", default: "0.5" },
	},
	allowPositionals: true,
});

declare const stage: Stage;

const A_WHILE = 2;
const pass = (page: Page, seconds: number): Promise<void> => page.evaluate((time) => stage.pass(time), seconds);

/** Opens something and takes the steps that follow its name. */
async function reach(page: Page, way: string): Promise<void> {
	const [name = "", ...steps] = way.split("+");
	if (!(await page.evaluate((name) => stage.open(name), name))) {
		const names = await page.evaluate(() => stage.names());
		throw new Error(`There is no "${name}". There are: ${names.join(", ")}`);
	}
	for (const step of steps) {
		await pass(page, Number(step) || A_WHILE);
		if (!Number(step) && !(await page.evaluate((name) => stage.tap(name), step)))
			throw new Error(`${way}: "${step}" is not in sight`);
	}
}

async function take(page: Page, way: string): Promise<Buffer> {
	await reach(page, way);
	await pass(page, A_WHILE);
	return page.screenshot();
}

async function film(page: Page, way: string): Promise<Map<string, Buffer>> {
	await reach(page, way);
	const pictures = new Map<string, Buffer>();
	for (let at = 1; at <= Number(values.film); at++) {
		await pass(page, Number(values.every));
		pictures.set(`${(at * Number(values.every)).toFixed(2)} s`, await page.screenshot());
	}
	return pictures;
}

/** Many small pictures with their names, on one. */
async function sheet(browser: Browser, pictures: Map<string, Buffer>, name: string): Promise<void> {
	const figures = [...pictures].map(
		([name, png]) => `<figure><img src="data:image/png;base64,${png.toString("base64")}">${name}</figure>`,
	);
	const page = await browser.newPage({ viewport: { width: SMALL * COLUMNS, height: 100 } });
	await page.setContent(`<style>
		body { margin: 0; display: flex; flex-wrap: wrap; background: #222; color: #fff; font: 18px sans-serif }
		figure { margin: 0 0 8px; width: ${SMALL}px; text-align: center }
		img { width: ${SMALL - 4}px; display: block; margin: auto }
	</style>${figures.join("")}`);
	save(name, await page.screenshot({ fullPage: true }));
	await page.close();
}

function save(name: string, png: Buffer): void {
	const kind = `${values.height === USUAL_HEIGHT ? "" : `-${values.height}`}${values.new ? "-new" : ""}`;
	const path = join(OUT, `${name.replace(/[^\w+.]+/g, "-")}${kind}.png`);
	writeFileSync(path, png);
	console.log(path);
}

const [server, browser] = await Promise.all([openVite(createServer(), false).then(listen), openChromium()]);
mkdirSync(OUT, { recursive: true });
try {
	const page = await browser.newPage({ viewport: { width: WIDTH, height: Number(values.height) } });
	page.on("pageerror", (error) => console.error(error.stack));
	page.on("console", (line) => line.type() === "error" && console.error(line.text()));
	await page.goto(`${server.url}/src/shot/index.html?uid=${values.new ? BEGINNER : FILLED}`);
	const ready = () => page.waitForFunction(() => "stage" in globalThis, null, { timeout: PATIENCE });
	await ready();

	const asked = positionals.length > 0 ? positionals.flatMap((name) => (name === "look" ? LOOKS : name)) : ["*"];
	const allNames = () => page.evaluate(() => stage.names());
	// Vite loads the page anew when it meets a package for the first time.
	const names = asked.every((name) => LOOKS.includes(name)) ? [] : await allNames().catch(() => ready().then(allNames));
	const wanted = asked.flatMap((name) =>
		name.endsWith("*") ? names.filter((one) => one.startsWith(name.slice(0, -1))) : name,
	);
	if (values.film) for (const way of wanted) await sheet(browser, await film(page, way), `${way}-film`);
	else if (values.sheet || positionals.length === 0)
		for (let at = 0; at < wanted.length; at += ON_A_SHEET) {
			const pictures = new Map<string, Buffer>();
			for (const way of wanted.slice(at, at + ON_A_SHEET)) pictures.set(way, await take(page, way));
			await sheet(browser, pictures, `${positionals[0] ?? "all"}-sheet-${at / ON_A_SHEET + 1}`);
		}
	else for (const way of wanted) save(way, await take(page, way));
} catch (cause) {
	console.error((cause as Error).message);
	process.exitCode = 1;
} finally {
	await browser.close();
	await server.close();
}
process.exit();
