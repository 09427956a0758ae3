/** Somebody new plays the built client in a real browser. `FILM=1` leaves a picture of every step in out/film. */
import type { Browser } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { entries } from "#cfg/table";
import { build, clientAtHome } from "../scripts/build";
import { openChromium } from "../scripts/chromium";
import { accountOf, type PlayerRecord } from "../server/accounts";
import { clock, HOUR } from "../server/clock";
import { type Listening, listen } from "../server/listen";
import { registry } from "../server/registry";
import { CREATE_ROLE, KNOWN_PLAYER, NEW_PLAYER, Phone } from "./support/phone";

const FILM = Boolean(process.env["FILM"]);
const PACE = 4;
const QUARTER_OF_AN_HOUR = 15 * 60;

const REPORT_READ = "btn_tckgjkszd2_queding";
const TABS = ["btn_xnr_zhudi", "btn_xnr_zhenrong", "btn_xnr_shangcheng", "btn_xnr_fuben"];
/** With which the master leaves the player to himself: on the first evening, and after the next morning's lesson. */
const FAREWELL = { evening: /having tea/, morning: /Keep your stones|leave you to it/ };
const FIRST_EVENING = "1,3,4,5,6,7,22,";
const NIGHT = 9 * HOUR;
const MOST_ORDERS = 10;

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

const newestRole = (): PlayerRecord => accountOf(registry().players.at(-1)?.uid ?? "").role;
const played = (): string[] => entries(newestRole().roleinfo.label, ",");

function belongings({ roleinfo: { level, fight, coin, ingot }, roletank }: PlayerRecord): string {
	const heroes = roletank.map(({ tankLevel }) => tankLevel).join(" and ");
	return `level ${level}, fight value ${fight}, ${coin} coins, ${ingot} ingots, heroes of level ${heroes}`;
}

/** Does as he is told until the master leaves; gives the guides in the order in which they came, and counts the taps. */
async function followTheHand(phone: Phone, visit: keyof typeof FAREWELL) {
	// With the first order the role is there.
	await phone.order();
	// A role that is still being made has played nothing yet.
	await phone.order();
	const before = played();
	const guides: string[] = [];
	const report: string[] = [];
	let [former, taps] = ["", 0];
	for (let isOver = false; !isOver; taps++) {
		const order = await phone.order();
		const time = await phone.clock();
		expect(time, report.join("\n")).toBeLessThan(QUARTER_OF_AN_HOUR);
		for (const id of played().filter((one) => !before.includes(one) && !guides.includes(one))) {
			guides.push(id);
			report.push(`after guide ${id}, at ${Math.round(time)} s and ${taps} taps: ${belongings(newestRole())}`);
		}
		// Where the server's answer ends a step, the hand stays until it has come.
		const isNew = order.words !== former;
		if (FILM && isNew) {
			await phone.page.waitForTimeout(600);
			await phone.page.screenshot({ path: `out/film/${visit}-${String(taps).padStart(2, "0")}.png` });
		}
		former = order.words;
		expect(order.lines, order.words).toBeLessThanOrEqual(2);
		if (isNew && order.isPointed && order.words) {
			// The home tab is there on every screen, and no guide leads to it.
			await phone.touch({ x: 72, y: 60 });
			expect(await phone.order()).toEqual(order);
		}
		await phone.touch(order);
		isOver = FAREWELL[visit].test(order.words);
	}
	console.log(report.join("\n"));
	return { guides, taps };
}

async function visitTabs(phone: Phone): Promise<void> {
	for (const tab of TABS) {
		await phone.tap(tab);
		expect((await phone.widget("img_xnr_xuanzhong")).x).toBeCloseTo((await phone.widget(tab)).x);
	}
}

test("somebody new follows the hand, buys in the mall, recharges, and finds all of it again", async () => {
	const phone = await Phone.open(browser, server.url, FILM ? { pace: 1.5, sharpness: 2 } : { pace: PACE });
	await phone.tap(...NEW_PLAYER, CREATE_ROLE);

	// The patrol goes on meanwhile: on a slow machine its experience brings the guide of level 5 in between.
	const { guides } = await followTheHand(phone, "evening");
	expect(guides.filter((id) => id !== "6")).toEqual(["1", "3", "4", "5", "7", "22"]);
	const { roleinfo, roletank, rolematrix, roleequip, roleeventcity } = newestRole();
	expect(roleeventcity[0]?.isCross).toBe(1);
	expect(roletank.find(({ id }) => id === rolematrix.Site2)?.tankLevel).toBe(2);
	expect(roleinfo.level).toBeGreaterThanOrEqual(4);
	expect(roleequip.find(({ tankSeqId }) => tankSeqId === roleinfo.tankSeqid)?.equipStrengthLevel).toBeGreaterThan(1);

	await phone.tap("btn_xnr_shangcheng", "btn_sczx1_daoju");
	const price = await phone.number("lb_price");
	await phone.tap("btn_buy", "btn_plus1", "btn_plus1", "btn_ok");
	await phone.rises("lb_price", price);

	const ingots = await phone.number("lb_snr_zuanshi");
	await phone.tap("btn_xnr_zhudi", "btn_zjm_chongzhi", "btn_card");
	await expect.poll(() => newestRole().roleinfo.ingot, { timeout: 30_000 }).toBeGreaterThan(ingots);

	await phone.page.reload();
	await phone.tap(...KNOWN_PLAYER);
	await phone.rises("lb_snr_zuanshi", ingots);
	// No guide has come back to keep him from them.
	await visitTabs(phone);
	await phone.close();
}, 400_000);

test("the first morning brings a report and one lesson, and then every tab is free, in a higher window, too", async () => {
	const phone = await Phone.open(browser, server.url, { pace: PACE });
	await phone.tap(...NEW_PLAYER, CREATE_ROLE);
	await phone.order();
	Object.assign(newestRole().roleinfo, { level: 6, label: FIRST_EVENING });
	clock.advance(NIGHT);
	await phone.page.reload();
	await phone.tap(...KNOWN_PLAYER);
	await phone.widget(REPORT_READ);
	if (FILM) await phone.page.screenshot({ path: "out/film/morning-report.png" });
	await phone.tap(REPORT_READ);
	const { guides, taps } = await followTheHand(phone, "morning");
	expect([guides, taps <= MOST_ORDERS]).toEqual([["20"], true]);
	await visitTabs(phone);
	await phone.stretch(780);
	await visitTabs(phone);
	await phone.close();
}, 200_000);

test("on a phone as wide as a book the same buttons lead into the game, and the hand to the first fight", async () => {
	const phone = await Phone.open(browser, server.url, { height: 480, pace: PACE });
	await phone.tap(...NEW_PLAYER, CREATE_ROLE);
	for (let step = 0; step < 4; step++) await phone.touch(await phone.order());
	await phone.widget("btn_zhandou35_zhankai");
	await phone.close();
});
