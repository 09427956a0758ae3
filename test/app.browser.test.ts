/** The built client in a phone's app: its files come along, and its host logs the player in and takes the money. */
import { generateKeyPairSync, sign } from "node:crypto";
import { join } from "node:path";
import type { Browser, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { FakeAndroid } from "#host/fake-android";
import type { Client } from "#host/host";
import { MSG_ID_CHENNEL_LOGIN } from "#msg/login";
import { build } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { accountOf, BEGINNER, useStore } from "../server/accounts";
import { payKeys } from "../server/features/payment";
import { handlers } from "../server/handlers";
import { type Listening, listen } from "../server/listen";
import { registry } from "../server/registry";
import { Store } from "../server/store";
import { PROJECT } from "../src/kit/project";
import { Phone } from "./support/phone";

/** Where Android's apps load their own files from. */
const APP = "https://appassets.androidplatform.net";
const ENTER = "btn_dljryx_jinru";
const PATROL = "btn_gjgj1_jiasu";

/** What the app runs before the page's own scripts. `prompt` waits for its answer, as an app's bridge does. */
const AHEAD = `phoneHost = {
	system: "android",
	call: (...call) => JSON.parse(prompt(JSON.stringify(call))),
	connect: (client) => { phoneClient = client; },
}`;
declare const phoneClient: Client;

const storeKeys = generateKeyPairSync("rsa", { modulusLength: 2048 });
const native = new FakeAndroid((text) => sign("sha256", Buffer.from(text), storeKeys.privateKey).toString("base64"));

let browser: Browser;
let server: Listening;
beforeAll(async () => {
	await build();
	const store = new Store();
	useStore(store);
	server = await listen({ store });
	payKeys.store = storeKeys.publicKey.export({ type: "spki", format: "pem" }).toString();
	// A web view asks nobody whether its app may speak to this machine.
	browser = await openChromium("--disable-features=LocalNetworkAccessChecks");
});
afterAll(async () => {
	await browser?.close();
	await server?.close();
});

async function install(page: Page): Promise<void> {
	const settings = { OUTNET: server.url, SERVER_LIST_HOST: server.url, PARAMETER_HOST: server.url };
	await page.route(`${APP}/**`, (route) => {
		const { pathname } = new URL(route.request().url());
		if (pathname === "/settings.json") return route.fulfill({ json: settings });
		return route.fulfill({ path: join(PROJECT, "dist", pathname === "/" ? "index.html" : pathname) });
	});
	await page.addInitScript(AHEAD);
	page.on("dialog", (dialog) => {
		const [hostClass, operation, ...args] = JSON.parse(dialog.message());
		dialog.accept(JSON.stringify(native.call(hostClass, operation, ...args) ?? null));
	});
	native.connect({ tell: (...news) => void page.evaluate((news) => phoneClient.tell(...news), news), ask: () => "" });
}

test("a channel's player comes to the patrol, pays, and changes the account in the channel's own menu", async () => {
	// He has played before, on another phone.
	handlers.get(Number(MSG_ID_CHENNEL_LOGIN))?.({ Channel: "OVERSEA", serverId: "1", tokenKey1: native.token });
	const { uid, role } = accountOf(BEGINNER);
	Object.assign(registry().players[0] ?? {}, { uid, name: role.roleinfo.rolename });
	const { ingot } = role.roleinfo;

	const phone = await Phone.open(browser, "about:blank", { pace: 20 });
	await install(phone.page);
	await phone.page.goto(APP);
	await phone.tap("btn_dlgg_guanbi", ENTER);
	await phone.widget(PATROL);

	await phone.tap("btn_xnr_zhudi", "btn_zjm_chongzhi", "btn_buy");
	// The advertisers hear of it once the server has taken it.
	const told = () => native.calls.map(([operation]) => operation);
	await expect.poll(told, { timeout: 30_000 }).toContain("AdjustTrackIncomeEvent");
	expect(role.roleinfo.ingot).toBeGreaterThan(ingot);

	native.token = "the second player";
	native.logIn("callbackLogin");
	await phone.widget(ENTER);
	await phone.close();
});
