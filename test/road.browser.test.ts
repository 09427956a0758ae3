/** The built client in a real browser, whose line to the server is cut or dies while the player acts. */
import type { Browser } from "playwright-core";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from "vitest";
import { table } from "#cfg/table";
import { build, builtClient } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { type Account, accountOf } from "../server/accounts";
import { type Listening, listen } from "../server/listen";
import { registry } from "../server/registry";
import { BadLine } from "./support/bad-line";
import { CREATE_ROLE, KNOWN_PLAYER, NEW_PLAYER, Phone } from "./support/phone";

/** The id in the frame that buys in the mall. */
const PURCHASE = "\0\0\x07\xf1";

let browser: Browser;
let server: Listening;
let line: BadLine;
let phone: Phone;
/** The player's, on the server. */
let account: Account;

beforeAll(async () => {
	await build();
	browser = await openChromium();
	server = await listen({ pages: builtClient() });
}, 120_000);
afterAll(async () => {
	await browser?.close();
	await server?.close();
});

/** Somebody whom no guide leads any more. */
beforeEach(async () => {
	line = await BadLine.open(server.url);
	phone = await Phone.open(browser, line.url, { pace: 10 });
	await phone.tap(...NEW_PLAYER, CREATE_ROLE);
	await phone.order();
	account = accountOf(registry().players.at(-1)?.uid ?? "");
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
	const cut = line.cutBeforeAnswer(PURCHASE);
	await phone.tap("btn_ok");
	await cut;
	await expect.poll(() => phone.number("lb_snr_zuanshi")).toBe(ingot - price);
	expect(account.role.roleinfo.ingot).toBe(ingot - price);
});
