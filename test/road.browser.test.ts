/** The built client in a real browser, whose line to the server is cut or dies while the player acts. */
import type { Browser } from "playwright-core";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from "vitest";
import { WebSocket } from "ws";
import { table } from "#cfg/table";
import { settings } from "#net/settings";
import { signedQuery } from "#net/signed";
import { build, clientAtHome } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { type Account, accountOf } from "../server/accounts";
import { type Listening, listen } from "../server/listen";
import { registry } from "../server/registry";
import { BadLine } from "./support/bad-line";
import { CREATE_ROLE, KNOWN_PLAYER, NEW_PLAYER, Phone } from "./support/phone";

/** The id in the frame that buys in the mall. */
const PURCHASE = "\0\0\x07\xf1";
const WORDS = "Is anybody in this tunnel?";
/** A busy machine takes its time. */
const SOON = { timeout: 30_000 };

let browser: Browser;
let server: Listening;
let line: BadLine;
let phone: Phone;
/** The player's, on the server. */
let account: Account;

beforeAll(async () => {
	await build();
	browser = await openChromium();
	server = await listen({ pages: clientAtHome() });
});
afterAll(async () => {
	// If the build or the start of the browser fails, these are still undefined, and closing them
	// must not hide the first error.
	await browser?.close();
	await server?.close();
});

/** Somebody whom no guide leads any more. */
beforeEach(async () => {
	// The page is opened at the line's address, not the server's, so a test can disturb the
	// player's traffic while others reach the server directly.
	line = await BadLine.open(server.url);
	phone = await Phone.open(browser, line.url, { pace: 10 });
	await phone.tap(...NEW_PLAYER, CREATE_ROLE);
	await phone.order();
	// The player who was just made is the last one in the registry.
	account = accountOf(registry().players.at(-1)?.uid ?? "");
	// This changes the server's record behind the client's back, so the page has to be reloaded to
	// show it. All ids of the Guide table go into the label, which keeps the guide away.
	Object.assign(account.role.roleinfo, { level: 40, ingot: 1000, label: table("Guide").rows.ids.join(",") });
	await phone.page.reload();
	await phone.tap(...KNOWN_PLAYER);
});
afterEach(async () => {
	await phone.close();
	await line.close();
});

test("one tap buys once, though the line ends before the answer and the browser sends the order again", async () => {
	await phone.tap("btn_xnr_shangcheng", "btn_sczx1_daoju");
	const price = await phone.number("lb_price");
	await phone.tap("btn_buy");
	const { ingot } = account.role.roleinfo;
	// Armed before the tap, or the order could be answered before anybody watches for it.
	const cut = line.cutBeforeAnswer(PURCHASE);
	await phone.tap("btn_ok");
	await cut;
	await expect.poll(() => phone.number("lb_snr_zuanshi"), SOON).toBe(ingot - price);
	// The screen alone could hide a second charge, so the server's own record has to show one
	// price less, too.
	expect(account.role.roleinfo.ingot).toBe(ingot - price);
});

test("what is said over a chat line that died unnoticed is back in its field, and the next try is heard, once", async () => {
	await phone.tap("btn_xnr_fuben");
	const query = signedQuery("friend;1", settings.SIGN_KEY);
	// The friend connects straight to the server, so the frozen line doesn't touch him.
	const friend = new WebSocket(`${server.url.replace("http", "ws")}/VarnokServer/servlet/chat?${query}`);
	const heard: string[] = [];
	// Empty messages are skipped, as they can't be parsed; the text of a chat message is its
	// element 9.
	friend.on("message", (message) => String(message) && heard.push(JSON.parse(String(message))[9]));
	const field = async (): Promise<string> => (await phone.widget("tf_gjgj5lt_neirong")).text;
	const say = async (): Promise<void> => {
		await phone.tap("btn_gjgj5lt_fasong");
		// The field empties on sending, whether or not the words arrive.
		await expect.poll(field, SOON).toBe("");
	};

	await phone.tap("tf_gjgj5lt_neirong");
	await phone.page.keyboard.type(WORDS);
	await expect.poll(field, SOON).toBe(WORDS);
	line.freeze();
	await say();
	// Puts the page's clock ten seconds ahead, so that the client finds the line dead without the
	// test waiting that long.
	await phone.page.evaluate((later) => {
		const { now } = Date;
		Date.now = () => now() + later;
	}, 10_000);
	await expect.poll(field, SOON).toBe(WORDS);
	await say();
	await expect.poll(async () => (await phone.widget("lb_gjgj7_neirong")).text, SOON).toBe(WORDS);
	// A single entry shows that the first try never got through and that the second wasn't
	// doubled.
	expect(heard).toEqual([WORDS]);
	friend.close();
});
