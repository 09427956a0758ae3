/** The built client in a real browser, over a network and with a server that let it down. */
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import type { ServerResponse } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Browser, Page } from "playwright-core";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from "vitest";
import { build, clientAtHome } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { type Listening, listen } from "../server/listen";
import { Store } from "../server/store";
import { PROJECT } from "../src/kit/project";
import { CREATE_ROLE, KNOWN_PLAYER, NEW_PLAYER, Phone } from "./support/phone";

/** A machine in the local network: its pages come over plain http, and are no secure context. */
const NEIGHBOUR = "game.test";
/**
 * Several tests take the coming of this widget as the sign that the start went through.
 */
const NOTICE = "btn_dlgg_guanbi";
const TRY_AGAIN = "btn_tswlsz_shezhi";

/**
 * Breaks the connection without a status, so the browser reports a network error. The two after it
 * are complete answers that merely say no.
 */
const cut = (response: ServerResponse) => response.destroy();
const refuse = (response: ServerResponse) => response.writeHead(503).end();
const deny = (response: ServerResponse) => response.writeHead(404).end();
/** A café's page answers for every server until somebody signs in, and a browser may keep it. */
const logIn = (response: ServerResponse) =>
	response.writeHead(200, { "Cache-Control": "max-age=600" }).end("<!doctype html><title>Welcome</title>");
/** Others lead there for good, as they say: a browser keeps that for ever. */
const leadAway = (response: ServerResponse) => response.writeHead(301, { Location: "http://127.0.0.1:9/login" }).end();

let browser: Browser;
let phone: Phone;
let page: Page;
let server: Listening;
/**
 * A new folder for each test. It outlives the server, so one that is started again within a test
 * finds the accounts of the one before.
 */
let accounts: string;
/**
 * With 0 the system picks a free port. `startServer` then keeps the number, so later servers come
 * back at the same address.
 */
let port = 0;

/**
 * A function and not a constant, because the port is known only once the first server listens.
 */
const url = (): string => `http://${NEIGHBOUR}:${port}/`;

/** Always at the same address, and knowing only what is on the disk. `mistreats`: whether a request gets no proper answer. */
async function startServer(mistreats = (_path: string, _response: ServerResponse): boolean => false): Promise<void> {
	const files = clientAtHome();
	server = await listen({
		port,
		store: new Store(accounts),
		// `mistreats` is asked first, and true keeps the request from the files. If it returns
		// true without having answered, the request hangs, which is how a silent server is played.
		pages: (request, response, next) => mistreats(request.url ?? "", response) || files(request, response, next),
	});
	port = Number(new URL(server.url).port);
}
/** The page's sign says that something failed; after a while it offers another try in any case. */
const failure = () => page.locator("#loading.failed").getByText("Tap to try again");
/**
 * Compares only the beginning, as the rest of a built file's name may vary. An empty name
 * therefore fits every path under /assets/.
 */
const isProgram = (path: string, name: string): boolean => path.startsWith(`/assets/${name}`);

/** While the server is down the page stays as it is; once it is back, the same tap leads into the login. */
async function expectAnotherTry(tap: () => Promise<void>): Promise<void> {
	// Wants a server that is running, and leaves a new one that treats every request properly.
	await server.close();
	// The page first asks with HEAD whether the server is there, and this request must fail. The
	// wait is set up before the tap, or a quick event could be missed.
	await Promise.all([page.waitForEvent("requestfailed", (request) => request.method() === "HEAD"), tap()]);
	await startServer();
	expect(page.url()).toBe(url());
	await Promise.all([page.waitForEvent("domcontentloaded"), tap()]);
	await phone.widget(NOTICE);
}

beforeAll(async () => {
	await build();
	browser = await openChromium(`--host-resolver-rules=MAP ${NEIGHBOUR} 127.0.0.1`);
});
// There is no browser if the build fails before it, hence the question mark.
afterAll(() => browser?.close());
// The page starts out blank, so that a test can add scripts and choose how its server behaves
// before the first visit.
beforeEach(async () => {
	accounts = mkdtempSync(join(tmpdir(), "accounts-"));
	phone = await Phone.open(browser, "about:blank", { pace: 20 });
	page = phone.page;
});
// The folder goes last, once the server that keeps its accounts there has closed.
afterEach(async () => {
	await server.close();
	await page.close();
	rmSync(accounts, { recursive: true });
});

test("over plain http a quick account outlives a reload; the kit alone hears of the taps", async () => {
	await startServer();
	await page.goto(url());
	expect(await page.evaluate(() => isSecureContext)).toBe(false);
	await phone.tap(...NEW_PLAYER);
	await phone.widget(CREATE_ROLE);

	// A page can't list the listeners of its own elements, so the browser's debugging protocol is
	// asked. A second listener for `pointerdown` on the canvas would make this fail.
	const tools = await page.context().newCDPSession(page);
	const { result } = await tools.send("Runtime.evaluate", { expression: "document.querySelector('canvas')" });
	const { listeners } = await tools.send("DOMDebugger.getEventListeners", { objectId: result.objectId ?? "" });
	expect(listeners.filter(({ type }) => type === "pointerdown")).toHaveLength(1);

	// After the reload the shorter way of a known player must do, which shows that the account was
	// kept.
	await page.reload();
	await phone.tap(...KNOWN_PLAYER);
	await phone.widget(CREATE_ROLE);
});

test("a phone that has stopped the sound, as when its headphones are unplugged, goes on with the next tap", async () => {
	// Runs before the page's own scripts. A function that is called with `new` and returns an
	// object yields that object, so the game gets a real AudioContext, and the test can reach the
	// same one as `device`.
	await page.addInitScript(() => {
		const Own = AudioContext;
		globalThis.AudioContext = function keep() {
			return Object.assign(globalThis, { device: new Own() }).device;
		} as unknown as typeof Own;
	});
	await startServer();
	await page.goto(url());
	// The first tap of all lets a browser make any sound.
	await phone.tap(NOTICE);
	await phone.widget("btn_dljryx_jinru");
	const state = (): Promise<string> => page.evaluate("device.state");
	// Given as text because `device` exists only in the page, where the types don't know it.
	await page.evaluate("device.suspend()");
	expect(await state()).toBe("suspended");
	await phone.touch({ x: 1, y: 1 });
	// Sound resumes some time after the tap, so the state is asked for repeatedly.
	await expect.poll(state).toBe("running");
});

test.each([
	["is never answered", () => true],
	["comes as a login page that the browser keeps", logIn],
])("a part of the game that %s: the player may try again", async (_what, answer) => {
	// Only this part of the game is held back; the rest loads as usual. The bare `true` of the
	// first row sends nothing, so that request stays open.
	await startServer((path, response) => isProgram(path, "features.gen") && Boolean(answer(response)));
	await page.goto(url());
	await phone.widget(TRY_AGAIN);
	// In the second row the browser may keep the login page for 600 seconds, so the new try must
	// get past its cache.
	await expectAnotherTry(() => phone.tap(TRY_AGAIN));
});

test.each([
	["its layouts are damaged", "", "/first.json", (response: ServerResponse) => response.end("{}")],
	["a login page stands for the settings", "", "/settings.json", logIn],
	["it can't be drawn", "WebGL2RenderingContext.prototype.drawElements = () => { throw new Error(); }", "", cut],
])("a first scene that fails says so at once: %s", async (_why, script, damaged, answer) => {
	// An empty script changes nothing. In the last row it is the drawing that fails: no path
	// equals the empty text, so `cut` is never called there.
	await page.addInitScript(script);
	await startServer((path, response) => path === damaged && Boolean(answer(response)));
	await page.goto(url());
	await failure().waitFor();
});

test("a bad line: the start waits for the servers' names, which come at the third attempt, and for no typeface, nor does a tap begin it anew", async () => {
	// Used up from the front: the first request for the settings gets 503, the second is cut off,
	// and the third finds the list empty and gets the true answer.
	const answers = [refuse, cut];
	let visits = 0;
	await startServer((path, response) => {
		if (path === "/") visits++;
		// Typefaces are left without an answer for good, and all other files come as they should.
		if (path !== "/settings.json") return path.endsWith(".woff2");
		return Boolean((answers.shift() ?? ((last) => last.end('{ "PARAMETER_HOST": "127.0.0.1:9" }')))(response));
	});
	// Set up before the visit, so that the request can't slip by. Its address comes from the
	// settings, so it proves that the third answer was read.
	const asked = page.waitForRequest(/^http:\/\/127\.0\.0\.1:9\/.*version/);
	await page.goto(url(), { waitUntil: "domcontentloaded" });
	// Sent straight to the element, without waiting until it can be tapped.
	await page.locator("#loading").dispatchEvent("click");
	await asked;
	// Both bad answers are spent, and the page was fetched once: the tap did not load it anew.
	expect([answers, visits]).toEqual([[], 1]);
});

test.each([
	["without a lantern the rider rides on, and the notice comes", "first.json", "img_dldl1_denglong1", NOTICE],
	["without the notice's button the way into the game is there", "pack.json", NOTICE, "btn_dljryx_jinru"],
	["without the button into the game the player may try again", "pack.json", "btn_dljryx_jinru", TRY_AGAIN],
])("a fault covers no more than it has to: %s", async (_what, file, name, next) => {
	// Takes the built file and renames one thing wherever it occurs, so that the file stays
	// readable and only this name is missing.
	const damaged = readFileSync(join(PROJECT, "dist", file), "utf8").replaceAll(name, "lost");
	await startServer((path, response) => path === `/${file}` && Boolean(response.end(damaged)));
	await page.goto(url());
	await phone.widget(next);
	// The sign of loading must be gone as well, or it would lie over a game that runs.
	expect(await page.locator("#loading").count()).toBe(0);
});

test("pictures, music and letters that a bad line kept back come once it is better, without a reload", async () => {
	// Paths that were asked for while the line was bad and have not been asked for since.
	const missing = new Set<string>();
	const answers = [cut, refuse, logIn, leadAway];
	let isBad = true;
	await startServer((path, response) => {
		if (!/\.(png|webp|mp3|woff2)$/.test(path)) return false;
		if (isBad) missing.add(path);
		else missing.delete(path);
		// The answers take turns with the number of missing paths: the first path makes the size 1
		// and gets 503, the second the login page, the third the redirect, the fourth a cut. The
		// click sound is denied with 404 instead.
		const answer = path.endsWith("click_btn.mp3") ? deny : answers[missing.size % answers.length];
		return isBad && Boolean(answer?.(response));
	});
	await page.goto(url());
	await phone.tap(...NEW_PLAYER, CREATE_ROLE);
	await phone.order();
	const kinds = new Set([...missing].map((path) => path.split(".").at(-1)));
	// Makes sure that enough was held back, and some of each kind, before the line gets better;
	// otherwise the rest would prove little.
	expect([missing.size > 12, [...kinds].sort()]).toEqual([true, ["mp3", "png", "webp", "woff2"]]);
	isBad = false;
	// What was denied is asked for when it is next to be heard.
	await phone.touch(await phone.order());
	// Nobody reloads the page, so the set empties only if the game itself asks for each path
	// again.
	await expect.poll(() => [...missing], { timeout: 30_000 }).toEqual([]);
	await page.waitForFunction(() => document.fonts.size === 3);
});

test("every connection that a browser opens to one server has died: a tap begins the load anew all the same", async () => {
	let dead = 0;
	// The first six requests after the page itself never get an answer. Six is the number of
	// connections that Chromium opens to one host over HTTP/1.1, so nothing else can get through.
	await startServer((path) => path !== "/" && dead < 6 && Boolean(++dead));
	// Waits only until the page begins to arrive, since its load event can't come while the
	// programs hang.
	await page.goto(url(), { waitUntil: "commit" });
	await expect.poll(() => dead).toBe(6);
	// The offer comes after a while.
	await page.addStyleTag({ content: "#loading small { animation-delay: 0s !important }" });
	// The tap goes through the browser's page and not through the game, of which nothing runs yet.
	await Promise.all([page.waitForEvent("framenavigated"), page.tap("#loading")]);
	await phone.widget(NOTICE);
});

test.each([
	["a connection that drops in the graphics code", "pixi", cut],
	["a connection that drops in the code that opens the stored account", "aes", cut],
	["a login page that the browser keeps in place of every program", "", logIn],
])("%s: the page offers another try, and blames no browser", async (_what, file, answer) => {
	// The empty name in the last row fits every program, so there the page must manage with what
	// it brings itself.
	await startServer((path, response) => isProgram(path, file) && Boolean(answer(response)));
	await page.goto(url());
	await failure().waitFor();
	// A failed download must not be taken for a browser that can't draw.
	expect(await page.getByText("WebGL").count()).toBe(0);
	await expectAnotherTry(() => page.tap("#loading"));
});
