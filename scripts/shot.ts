/**
 * `npm run shot -- NAME`: a picture of a screen ("MALL"), a pop-up ("BuyPropsLayer") or a look page ("hero"), on the
 * filled account. "look" takes all look pages. Without a name everything that is registered, on contact sheets.
 */
import { mkdirSync, writeFileSync } from "node:fs";
import { createServer } from "node:http";
import { join } from "node:path";
import { parseArgs } from "node:util";
import type { Browser, Page } from "playwright-core";
import { listen } from "../server/listen";
import { PROJECT } from "../src/kit/project";
import { LOOKS, type Stage } from "../src/shot/stage";
import { openChromium } from "./chromium";
import { openVite } from "./vite-pages";

const OUT = join(PROJECT, "out");
const WIDTH = 720;
const PATIENCE = 15_000;
/** Contact sheets: pictures of this width, so many on each. */
const SMALL = 360;
const COLUMNS = 5;
const ON_A_SHEET = 10;

const { values, positionals } = parseArgs({
	options: { height: { type: "string", default: "1280" } },
	allowPositionals: true,
});

declare const stage: Stage;

async function take(page: Page, name: string): Promise<Buffer> {
	if (await page.evaluate((name) => stage.open(name), name)) return page.screenshot();
	const names = await page.evaluate(() => stage.names());
	throw new Error(`There is no "${name}". There are: ${names.join(", ")}`);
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
	const path = join(OUT, `${name}.png`);
	writeFileSync(path, png);
	console.log(path);
}

const [server, browser] = await Promise.all([openVite(createServer(), false).then(listen), openChromium()]);
mkdirSync(OUT, { recursive: true });
try {
	const page = await browser.newPage({ viewport: { width: WIDTH, height: Number(values.height) } });
	page.on("pageerror", (error) => console.error(error.stack));
	page.on("console", (line) => line.type() === "error" && console.error(line.text()));
	await page.goto(`${server.url}/src/shot/index.html`);
	const ready = () => page.waitForFunction(() => "stage" in globalThis, null, { timeout: PATIENCE });
	await ready();

	const wanted = positionals.flatMap((name) => (name === "look" ? LOOKS : name));
	const onlyLooks = wanted.length > 0 && wanted.every((name) => LOOKS.includes(name));
	// Vite loads the page anew when it meets a package for the first time.
	if (!onlyLooks) await page.evaluate(() => stage.names()).catch(ready);
	for (const name of wanted) save(name, await take(page, name));
	if (wanted.length === 0) {
		const names = await page.evaluate(() => stage.names());
		for (let at = 0; at < names.length; at += ON_A_SHEET) {
			const pictures = new Map<string, Buffer>();
			for (const name of names.slice(at, at + ON_A_SHEET)) pictures.set(name, await take(page, name));
			await sheet(browser, pictures, `sheet-${at / ON_A_SHEET + 1}`);
		}
	}
} catch (cause) {
	console.error((cause as Error).message);
	process.exitCode = 1;
} finally {
	await browser.close();
	await server.close();
}
process.exit();
