/** Somebody new plays the built client in WebKit, as on every iPhone and iPad. */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { afterAll, beforeAll, expect, onTestFinished, test } from "vitest";
import { build, clientAtHome } from "../scripts/build";
import { hasWebKit, WebKitPage } from "../scripts/webkit";
import { type Listening, listen } from "../server/listen";
import { registry } from "../server/registry";
import { PROJECT } from "../src/kit/project";
import { CREATE_ROLE, hasten, KNOWN_PLAYER, NEW_PLAYER, Phone } from "./support/phone";

const [WIDTH, HEIGHT, PACE] = [450, 800, 4];
const IN_A_FIGHT = "btn_zhandou35_zhankai";
const HOME = "btn_xnr_zhudi";

/** This driver runs nothing before the page's own scripts: it has to stand in the page. */
const AHEAD = `<script>
	faults = [];
	const note = (...words) => faults.push(words.join(" "));
	console.error = note;
	addEventListener("error", ({ message }) => note(message));
	addEventListener("unhandledrejection", ({ reason }) => note(reason));
	(${hasten})(${PACE});
</script>`;

/** One of the programs comes only in part when it is first asked for. */
const PROGRAM = "/assets/pixi";
/**
 * These 13 characters are a declaration without its value, so they are no whole program even if
 * the browser takes them for one.
 */
const PART = "const half = ";

let server: Listening;
beforeAll(async () => {
	// The build has to be finished before the page is read, since dist/index.html comes from it.
	await build();
	const client = clientAtHome();
	const page = readFileSync(join(PROJECT, "dist/index.html"), "utf8").replace("<head>", `<head>${AHEAD}`);
	// It turns true with the first request for the program; from then on the client answers in
	// full.
	let isWhole = false;
	server = await listen({
		pages(request, response, next) {
			if (request.url === "/") return response.end(page);
			if (isWhole || !request.url?.startsWith(PROGRAM)) return client(request, response, next);
			isWhole = true;
			// The header announces 26 bytes, of which 13 follow, so the browser can tell that the
			// answer broke off.
			response.writeHead(200, { "Content-Type": "text/javascript", "Content-Length": 2 * PART.length });
			// The connection is cut only in the callback of the write, so that the first half is
			// on its way before.
			response.write(PART, () => response.destroy());
		},
	});
});
// If the build fails there is no server yet, hence the question mark.
afterAll(() => server?.close());

/** Which part of the window's upper half is not black, from 0 to 1: there lies the patrol's painted ground. */
function painted(): Promise<number> {
	// This runs inside the page, so it can use nothing of this module, only its own values and
	// what the browser offers.
	const [wide, high] = [60, 50];
	const pen = Object.assign(document.createElement("canvas"), { width: wide, height: high }).getContext("2d");
	const canvas = document.querySelector("canvas") as HTMLCanvasElement;
	return new Promise((done) =>
		requestAnimationFrame(() => {
			pen?.drawImage(canvas, 0, 0, canvas.width, canvas.height / 2, 0, 0, wide, high);
			const values = pen?.getImageData(0, 0, wide, high).data ?? [];
			let lit = 0;
			// A pixel has four bytes, of which red and green are looked at: one that is only blue
			// counts as black. Of 60 x 50 = 3000 pixels, more than 1800 have to be lit to exceed
			// 0.6.
			for (let at = 0; at < values.length; at += 4) if (Math.max(values[at] ?? 0, values[at + 1] ?? 0) > 20) lit++;
			done(lit / (wide * high));
		}),
	);
}

test.skipIf(!hasWebKit())(
	"a tap loads what came only in part; somebody new comes into the first fight, and finds his account again",
	async () => {
		const page = await WebKitPage.open();
		onTestFinished(() => page.close());
		const phone = new Phone(page, HEIGHT, WIDTH);
		await page.setViewportSize({ width: WIDTH, height: HEIGHT });
		await page.goto(server.url);
		const hasFailed = () => page.evaluate("document.querySelector('#loading.failed') !== null");
		// The first visit must fail, as the program was cut off. The tap that follows gets it
		// whole, because isWhole is set by now.
		await expect.poll(hasFailed, { timeout: 30_000 }).toBe(true);
		await page.evaluate("document.getElementById('loading').click()");
		await phone.tap(...NEW_PLAYER, CREATE_ROLE);
		await phone.order();
		const letters = await page.evaluate<string[], void>("[...document.fonts].map(({ status }) => status)");
		expect(letters).toEqual(["loaded", "loaded", "loaded"]);
		await expect.poll(() => page.evaluate(painted), { timeout: 30_000 }).toBeGreaterThan(0.6);
		for (let step = 0; step < 4; step++) await phone.touch(await phone.order());
		await phone.widget(IN_A_FIGHT);
		// A reload runs the script in the head again and so empties the list; the faults of the
		// first visit have to be read before it.
		expect(await page.evaluate("faults")).toEqual([]);

		await page.reload();
		await phone.tap(...KNOWN_PLAYER);
		await phone.widget(HOME);
		await expect.poll(() => page.evaluate(painted), { timeout: 30_000 }).toBeGreaterThan(0.6);
		// Still one player: the second login found the account and made no other.
		expect(registry().players).toHaveLength(1);
		expect(await page.evaluate("faults")).toEqual([]);
	},
	200_000,
);
