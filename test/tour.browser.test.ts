/** The filled account looks behind every button of the built client, in a real browser. */
import type { Browser } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { build, clientAtHome } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { accountOf, FILLED } from "../server/accounts";
import { clock, DAY } from "../server/clock";
import { type Listening, listen } from "../server/listen";
import { registry } from "../server/registry";
import { CREATE_ROLE, KNOWN_PLAYER, NEW_PLAYER, Phone } from "./support/phone";

const CLOSES = /guanbi|btn_close|fanhui|btn_back/;
const [HOME, IDLE, TRIALS] = ["btn_xnr_zhudi", "btn_xnr_fuben", "btn_xnr_tiaozhan"];
/** The buttons behind each tab that lead somewhere. */
const WAYS = {
	[TRIALS]: /^img_ditu_\d+$/,
	[HOME]: /^btn_(zjm_\w+|shangdian|juntuan)$/,
	[IDLE]: /^btn_gjgj(0_\w+|1_(gongneng\d|jiasu|saodang|liaotian))$/,
};
/** Days from one festival's beginning to the next one's. */
const FESTIVALS = [3, 4, 5];
/** Milliseconds within which a screen has its answers. */
const SETTLING = 500;

let server: Listening;
let browser: Browser;

beforeAll(async () => {
	await build();
	server = await listen({ pages: clientAtHome() });
	browser = await openChromium();
});
afterAll(async () => {
	await browser?.close();
	await server?.close();
});

async function closePopUps(phone: Phone): Promise<void> {
	for (let view = await phone.view(), tries = 0; view.isPopUp; view = await phone.view()) {
		expect(++tries, `no way out of ${view.names}`).toBeLessThan(6);
		const closer = view.names.find((name) => CLOSES.test(name));
		// A menu closes with a tap beside it.
		await (closer ? phone.tap(closer) : phone.touch({ x: 700, y: 1100 }));
	}
}

/** The night's report and the day's sign-in page come when the server has answered, also over the next screen. */
async function goTo(phone: Phone, tab: string): Promise<string[]> {
	for (let tries = 0; ; tries++) {
		expect(tries, `no way to ${tab}`).toBeLessThan(10);
		await closePopUps(phone);
		await phone.tap(tab);
		await phone.page.waitForTimeout(SETTLING);
		const { isPopUp, names } = await phone.view();
		if (!isPopUp && names.some((name) => WAYS[tab]?.test(name))) return names;
	}
}

async function logIn(phone: Phone): Promise<void> {
	await phone.page.reload();
	await phone.tap(...KNOWN_PLAYER);
	await phone.widget(HOME);
}

test("every tile of the trials, and every button at home and on patrol, leads somewhere and back", async () => {
	const phone = await Phone.open(browser, server.url, { pace: 4 });
	await phone.tap(...NEW_PLAYER);
	await phone.widget(CREATE_ROLE);
	const { uid } = accountOf(FILLED);
	Object.assign(registry().players.at(-1) ?? {}, { uid, name: "Zhao Yun" });
	await logIn(phone);

	const visited = new Set<string>();
	async function lookBehind(tab: string): Promise<void> {
		for (const way of await goTo(phone, tab)) {
			if (!WAYS[tab]?.test(way) || visited.has(way)) continue;
			visited.add(way);
			await phone.scrollTo(way);
			// A button that an answer brings moves its neighbours, perhaps from under the finger.
			const look = async (): Promise<string[]> => {
				await phone.tap(way);
				await phone.page.waitForTimeout(SETTLING);
				return (await phone.view()).names;
			};
			await expect.poll(look, { message: way, timeout: 30_000 }).not.toContain(way);
			await goTo(phone, tab);
		}
	}
	for (const tab of [TRIALS, HOME, IDLE]) await lookBehind(tab);
	for (const days of FESTIVALS) {
		clock.advance(days * DAY);
		await logIn(phone);
		await lookBehind(IDLE);
	}

	expect([...visited].filter((way) => WAYS[TRIALS]?.test(way))).toHaveLength(10);
	const events = ["shuangshier", "juhun", "saima", "shuangshiyi"].map((name) => `btn_gjgj0_${name}`);
	expect([...visited]).toEqual(expect.arrayContaining(events));
	await phone.close();
}, 400_000);
