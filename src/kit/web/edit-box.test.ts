/*
 * Drives the edit box in a real Chromium through a page whose frames the tests step by hand. One
 * server and one tab serve all tests; loading the page anew before each gives fresh boxes and an
 * empty record of what was sent. A test taps or types, asks for frames so that input and game
 * agree, then compares texts or places. Scene heights count from below: the box at 800 is tapped
 * at 960 - 800 = 160.
 */
import { createServer } from "node:http";
import type { Browser, Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { openChromium } from "../../../scripts/chromium";
import { openVite } from "../../../scripts/vite-pages";
import { type Listening, listen } from "../../../server/listen";
import type { Form } from "./edit-box.page";

declare const form: Form;

let server: Listening;
let browser: Browser;
let tab: Page;
beforeAll(async () => {
	[server, browser] = await Promise.all([openVite(createServer(), false).then(listen), openChromium()]);
	tab = await browser.newPage({ viewport: { width: 720, height: 960 }, hasTouch: true });
	const body =
		'<!doctype html><body style="margin:0"><script type="module" src="/src/kit/web/edit-box.page.ts"></script>';
	await tab.route(`${server.url}/`, (route) => route.fulfill({ contentType: "text/html", body }));
});
afterAll(async () => {
	await browser.close();
	await server.close();
});
beforeEach(async () => {
	await tab.goto(server.url);
	await tab.waitForFunction(() => "form" in globalThis);
});
const frame = () => tab.evaluate(() => form.frame());

test("a tap within one frame sends the whole text, with the word that is still composed, and it does not come back", async () => {
	const keyboard = await tab.context().newCDPSession(tab);
	await tab.touchscreen.tap(360, 160);
	await tab.keyboard.type("Hello ");
	await frame();
	await keyboard.send("Input.imeSetComposition", { text: "brave", selectionStart: 5, selectionEnd: 5 });
	await frame();
	// The touch blurs the input first, which hands over the whole text; then the button takes it
	// and empties the box, and the closing input must not tell it again.
	await tab.touchscreen.tap(360, 800);
	expect(await frame()).toEqual({ sent: ["Hello brave"], text: "" });
});

test("what is typed into the middle of a full field takes nothing from its end, and the caret stays there", async () => {
	await tab.touchscreen.tap(360, 160);
	await tab.keyboard.type("Hello brave");
	// From the end at 11, six steps back leave the caret at 5, after "Hello".
	for (let step = 0; step < 6; step++) await tab.keyboard.press("ArrowLeft");
	// The box holds 12 characters and the emoji counts as one, so the x is refused. Backspace then
	// removes the emoji only if the caret stayed behind it.
	for (const [key, text] of [
		["😀", "Hello😀 brave"],
		["x", "Hello😀 brave"],
		["Backspace", "Hello brave"],
		["y", "Helloy brave"],
	] as const) {
		await (key.length === 1 || key === "Backspace" ? tab.keyboard.press(key) : tab.keyboard.insertText(key));
		expect((await frame()).text).toBe(text);
	}
});

test("a phone corrects words, and puts its own capitals there, but leaves a code as it is typed", async () => {
	const set: (string | null)[][] = [];
	for (const y of [160, 520]) {
		await tab.touchscreen.tap(360, y);
		await frame();
		// A locator fails on two matches, so the first box's input must be gone by now.
		const field = tab.locator(".edit-box");
		set.push([await field.getAttribute("autocapitalize"), await field.getAttribute("autocorrect")]);
	}
	expect(set).toEqual([
		[null, null],
		["none", "off"],
	]);
});

test("a phone that was turned while somebody typed is filled again, however the typing ends", async () => {
	const width = () => tab.locator("canvas").evaluate((canvas) => Math.round(canvas.getBoundingClientRect().width));
	for (const end of [() => tab.keyboard.press("Enter"), () => tab.touchscreen.tap(360, 600)]) {
		await tab.setViewportSize({ width: 720, height: 960 });
		await expect.poll(width).toBe(720);
		await tab.touchscreen.tap(360, 160);
		await tab.setViewportSize({ width: 960, height: 720 });
		await frame();
		expect(await width()).toBe(720);
		await end();
		// A height of 720 gives 720 * 720 / 960 = 540. It is polled because closing waits 500
		// milliseconds before fitting the canvas.
		await expect.poll(width).toBe(540);
	}
	// The viewport outlives a page load, so the next test would start with it turned.
	await tab.setViewportSize({ width: 720, height: 960 });
});

const placeOf = (what: string) => tab.locator(what).evaluate((one) => one.getBoundingClientRect().top);

test("where the keyboard makes the page lower, the field stands in the middle, and what is below it can be tapped", async () => {
	const finger = await tab.context().newCDPSession(tab);
	await tab.touchscreen.tap(360, 520);
	await tab.setViewportSize({ width: 720, height: 400 });
	await frame();
	// Half of 400 less half the field's 60; a precision of -1 allows less than 5 either way.
	expect(await placeOf(".edit-box")).toBeCloseTo(200 - 30, -1);
	await finger.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [{ x: 360, y: 300 }] });
	// The keyboard goes as soon as something else is touched.
	await frame();
	await tab.setViewportSize({ width: 720, height: 960 });
	await expect.poll(() => placeOf("canvas")).toBe(0);
	await finger.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
	expect((await frame()).sent).toHaveLength(1);
});

test("where the browser moves the view by itself, the field is in sight before and after, and nothing moves twice", async () => {
	// Puts a made-up visual viewport in place and gives the tops of canvas and field, the latter
	// as seen within that view.
	const see = async (offsetTop: number, height: number): Promise<number[]> => {
		await tab.evaluate(
			(visualViewport) =>
				Object.defineProperty(window, "visualViewport", { value: visualViewport, configurable: true }),
			{ offsetTop, height, scale: 1 },
		);
		await frame();
		return [await placeOf("canvas"), (await placeOf(".edit-box")) - offsetTop];
	};
	await tab.touchscreen.tap(360, 520);
	const [, free = 0] = await see(0, 960);
	const [lifted = 0, before = 0] = await see(0, 400);
	expect([lifted < 0, before > 300, before < 360]).toEqual([true, true, true]);
	// The view itself has moved by 100, so the canvas is lifted 100 less; at 300 the field is in
	// sight without any lift.
	expect(await see(100, 400)).toEqual([lifted + 100, before]);
	expect(await see(300, 400)).toEqual([0, free - 300]);
});

test("only the main button touches, and an end that no browser tells is no tap", async () => {
	const hand = await tab.context().newCDPSession(tab);
	type Button = "left" | "right" | "none";
	// `buttons` is the mask of what is still held: 1 left, 2 right, 3 both.
	const tell = (type: "mousePressed" | "mouseReleased" | "mouseMoved", button: Button, buttons: number) =>
		hand.send("Input.dispatchMouseEvent", { type, button, buttons, x: 360, y: 800, clickCount: 1 });
	const press = () => tell("mousePressed", "left", 1);
	const release = () => tell("mouseReleased", "left", 0);
	const lookAway = (news: string) => tab.evaluate((news) => document.dispatchEvent(new Event(news)), news);
	const leave = () => tab.evaluate(() => dispatchEvent(new Event("blur")));
	const finger = (type: "touchStart" | "touchEnd", touchPoints: { x: number; y: number }[]) =>
		hand.send("Input.dispatchTouchEvent", { type, touchPoints });
	const touch = () => finger("touchStart", [{ x: 360, y: 800 }]);
	// While one mouse button is held, a change of another comes as a pointer move: in the last
	// case the end shows only in a move whose mask falls from 3 to 2.
	const cases: [string, (() => Promise<unknown>)[], string[]][] = [
		["the other button", [() => tell("mousePressed", "right", 2), () => tell("mouseReleased", "right", 0)], []],
		["let go outside", [press, () => tell("mouseMoved", "none", 0)], ["began", "cancelled"]],
		["another tab", [press, () => lookAway("visibilitychange"), release], ["began", "cancelled"]],
		["another window", [press, leave, release], ["began", "cancelled"]],
		["a finger under which a keyboard goes", [touch, leave, () => finger("touchEnd", [])], ["began", "ended"]],
		[
			"let go before the other button",
			[press, () => tell("mousePressed", "right", 3), () => tell("mouseReleased", "left", 2)],
			["began", "moved", "ended"],
		],
	];
	const heard: typeof cases = [];
	for (const [what, steps] of cases) {
		for (const step of steps) await step();
		// Asking empties the record, so each case starts with none.
		heard.push([what, steps, await tab.evaluate(() => form.heard())]);
	}
	expect(heard).toEqual(cases);
	const menu = () => document.querySelector("canvas")?.dispatchEvent(new Event("contextmenu", { cancelable: true }));
	// `dispatchEvent` gives false when a listener has prevented the default, here the browser's
	// own menu.
	expect(await tab.evaluate(menu)).toBe(false);
});
