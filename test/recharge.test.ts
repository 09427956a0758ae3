/** A player of the game's own channel recharges: every tap, the real server, and what he sees of it. */

import "#ui/shops/index";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { find, listen as hear, isShown, type Node, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { ports } from "#model/ports";
import { RECHARGE_ARRIVED, VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import { MSG_VipShop_info } from "#msg/shops";
import { Rewards } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import "#ui/recharge/index";
import { accountOf } from "../server/accounts";
import { rechargeRules } from "../server/features/recharge";
import type { Listening } from "../server/listen";
import { answered, caughtUp, frames, logIn, loseNext, loseNextReply, tap } from "./support/player";

/**
 * The spy lets the real method run and only notes its calls.
 */
const tips = vi.spyOn(UI_Tools, "showTips");
const host = SceneManager.getTopLayer();

let server: Listening;
beforeAll(async () => {
	server = await logIn("a payer");
	DataManager.channel = "ZEPH";
	SceneManager.showScene(true);
	frames(1);
});
afterAll(() => server.close());
// All tests share one account, so the order of the tests and their prices matter: the extra for
// the first recharge of an amount is there once, and a test that expects it needs a price that no
// earlier one has paid.
beforeEach(async () => {
	tips.mockClear();
	frames(2);
	host.showVipRechargeLayer();
	await answered();
});

/**
 * The client's live record. Tests copy single numbers out of it before they act, because the
 * object itself changes.
 */
const record = () => DataManager.roleBaseInfo;
const tier = (price: string): Node => {
	// The price label is the one thing that tells the tiers apart. From it the search climbs until
	// an ancestor holds the mark for a first recharge; that ancestor is the tier. Without a label
	// the loop does not run, and the price is reported as missing.
	const label = texts(host.vipRechrge).find(({ text, name }) => name === "lb_price" && text === price);
	for (let node: Node | null = label ?? null; node; node = node.parent) if (node.byName("img_first")) return node;
	throw new Error(`nothing costs ${price}`);
};
const texts = (root: Node): Text[] => root.tree.filter((node) => node instanceof Text);
const card = (size: string): Widget => find(host.vipRechrge, `panel_card_${size}`, Widget);
/**
 * Gives back those of the names that are in sight, in the order in which they were asked for; an
 * empty list means that none is.
 */
const shown = (root: Node, ...names: string[]): string[] => names.filter((name) => isShown(find(root, name, Widget)));

test("the first recharge of an amount brings more; ingots and VIP level rise at once", async () => {
	const { ingot, vipexp } = record();
	// Opening the window again with a callback ties it to this one recharge, which has to call it
	// once.
	const heard = vi.fn();
	host.showVipRechargeLayer(heard);
	await answered();
	expect(shown(tier("¥648"), "img_first", "panel_gift")).toEqual(["img_first", "panel_gift"]);
	tap(tier("¥648"), "btn_buy");
	await answered();
	// 6480 bought, 3000 on top as always, 6480 for the first time.
	expect([record().ingot - ingot, record().vipexp - vipexp]).toEqual([15960, 6480]);
	// The VIP level follows vipexp, which grows by the 6480 bought but not by what came on top.
	expect(record().vipLevel).toBe(5);
	expect(find(host.vipRechrge, "lb_level", Text).text).toBe("5");
	expect(shown(tier("¥648"), "img_first", "panel_gift")).toEqual([]);
	expect(heard).toHaveBeenCalledTimes(1);
});

// Each row names a price, the message whose reply gets lost, and the ingots expected. At ten to
// the yuan, as for ¥648, ¥30 buys 300, gives 300 more for the first time and 100 on top: 700. The
// prices differ because each has its first time only once.
test.each([
	["the recharge", "¥30", 3101, 700],
	["the refresh that follows it", "¥50", 1101, 1200],
	["what the window asks then", "¥128", 3104, 3060],
])("a recharge is shown as made although the reply to %s is lost", async (_what, price, msgId, ingots) => {
	const { ingot } = record();
	const [opener, screens] = [vi.fn(), vi.fn()];
	host.showVipRechargeLayer(opener);
	hear(host, RECHARGE_ARRIVED, screens);
	await answered();
	expect(shown(tier(price), "img_first")).toEqual(["img_first"]);
	// Set after the window has its answers, so that only words spoken during the recharge are
	// collected.
	const told = vi.spyOn(ports, "showTips");
	// Only the reply disappears; the server has carried out the request. The client has to find
	// out that the ingots are there without sending the recharge again, which would charge twice.
	loseNextReply(msgId);
	tap(tier(price), "btn_buy");
	await answered();
	await caughtUp();
	// Nobody is asked to pay again.
	expect(told.mock.calls.flat().filter((words) => words !== STRID.CZWHD)).toEqual([]);
	expect([record().ingot - ingot, shown(tier(price), "img_first")]).toEqual([ingots, []]);
	expect(tips.mock.calls.flat()).toContain("The recharge has arrived.");
	// However the news gets through, by a reply or by catching up, the one who opened the window
	// hears of it a single time.
	expect(opener).toHaveBeenCalledOnce();
	expect(screens).toHaveBeenCalled();
});

test("a recharge that never reached the server is told as failed, and can be made again", async () => {
	const { ingot } = record();
	const buy = async (): Promise<void> => {
		tap(tier("¥6"), "btn_buy");
		await answered();
		await caughtUp();
	};
	// Here the request itself is lost, not its reply, so the server knows of nothing. This is the
	// one case in which failure may be told and a second try is right.
	loseNext(3101);
	await buy();
	expect([record().ingot, tips.mock.lastCall]).toEqual([ingot, ["The recharge failed."]]);
	await buy();
	expect([record().ingot > ingot, tips.mock.lastCall]).toEqual([true, ["The recharge has arrived."]]);
});

test("a month card is bought once and claimed once a day", async () => {
	// One of these panels is in sight at a time, and it tells the state of the card: to be bought,
	// to be claimed, claimed for today.
	const states = ["panel_buy", "panel_claim", "panel_claimed"];
	const press = async (): Promise<void> => {
		tap(card("big"), "btn_card");
		await answered();
		// The card follows the record.
		frames(0.05);
	};
	expect(shown(card("big"), ...states)).toEqual(["panel_buy"]);
	await press();
	expect([shown(card("big"), ...states), tips.mock.lastCall]).toEqual([["panel_claim"], ["The month card is yours."]]);
	// Comes too soon after the purchase and is turned away. A second has to pass before the next
	// tap counts, hence the frames before each of the later presses.
	await press();
	expect(tips.mock.lastCall).toEqual(["Not so fast, please."]);
	frames(1);
	const { ingot } = record();
	await press();
	expect([shown(card("big"), ...states), record().ingot - ingot]).toEqual([["panel_claimed"], 200]);
	frames(1);
	await press();
	// The gain is still 200 since the purchase: the claim a second ago was paid, this one was not.
	expect([record().ingot - ingot, tips.mock.lastCall]).toEqual([200, ["Claimed"]]);

	// The next morning there is more.
	accountOf(DataManager.uid).day = "2000-01-01";
	// The day was set back in the server's account alone, so the client learns of the new morning
	// only by asking for its record.
	SceneManager.UpdateRoleBaseInfo("2");
	await answered();
	host.showVipRechargeLayer();
	frames(1);
	// The 0 at the end is that of a card whose ingots can be claimed today; the next test uses the
	// same form to get one.
	expect(record().monthopenstr2).toBe("30:2:0");
});

test("today's ingots of a month card are there, and the card says so, although the reply is lost", async () => {
	const { ingot } = record();
	// Written into the server's account, which gives the player a small card without a purchase;
	// the refresh then brings it to the client.
	accountOf(DataManager.uid).role.roleinfo.monthopenstr1 = "30:1:0";
	SceneManager.UpdateRoleBaseInfo("2");
	await answered();
	loseNextReply(3009);
	tap(card("small"), "btn_card");
	await answered();
	await caughtUp();
	expect([record().ingot - ingot, shown(card("small"), "panel_claim", "panel_claimed")]).toEqual([
		100,
		["panel_claimed"],
	]);
	frames(1);
});

test("a reward that the server refuses is not shown", async () => {
	const { roleinfo } = accountOf(DataManager.uid).role;
	// The two sides are made to disagree: the client believes in a card that the server does not
	// know. Otherwise the tap would not lead to a claim that gets refused.
	record().monthopenstr1 = "30:1:0";
	roleinfo.monthopenstr1 = "";
	const reward = vi.spyOn(Rewards, "showReward");
	tap(card("small"), "btn_card");
	await answered();
	expect([reward.mock.calls, tips.mock.lastCall]).toEqual([[], ["The reward could not be claimed."]]);
	// The client's record is shared with the tests that follow, so the invented card is taken out
	// again.
	record().monthopenstr1 = "";
});

test("a server that takes no recharges without money says so", async () => {
	const { ingot } = record();
	rechargeRules.direct = false;
	tap(tier("¥6"), "btn_buy");
	await answered();
	// The server runs in this process and its rules are shared, so the switch goes back at once,
	// before the expectation: a failure there would otherwise leave recharges closed for all later
	// tests.
	rechargeRules.direct = true;
	expect([record().ingot, tips.mock.lastCall]).toEqual([ingot, ["Recharging is not open yet."]]);
});

test("the analytics hear of every unit of money, also when the pop-up is closed in the middle of it", async () => {
	const count = vi.spyOn(UmengTools, "sendMessageTimes");
	// One call is made for each unit of money, so a recharge of ¥648 has to end in 648 of them.
	const units = (): number => count.mock.calls.filter(([, label]) => label === "付费金额").length;
	tap(tier("¥648"), "btn_buy");
	await answered();
	// Long enough for some of the calls but not for all. The window is closed in between, and the
	// rest must still be made afterwards.
	frames(0.1);
	host.removeVipRechargeLayer();
	expect(units()).toBeLessThan(648);
	host.showVipRechargeLayer();
	frames(1);
	expect(units()).toBe(648);
});

test("when a recharge arrives, the screen behind and the closed pop-up know of it", async () => {
	host.removeVipRechargeLayer();
	SceneManager.showLayer(LAYER_ID.VIPSHOP);
	await answered();
	// Set after the shop has opened, so its own first request is not counted; the one that remains
	// is caused by the recharge.
	const asked = vi.spyOn(MSG_VipShop_info, "send");
	// With payInfo emptied, ¥648 looks like a first recharge again, although it was made above.
	// The mark can return only if the reopened window draws itself from the record anew.
	record().payInfo = "";
	VipChongZhiManager.updateAfterRecharge();
	await answered();
	host.showVipRechargeLayer();
	expect([asked.mock.calls.length, shown(tier("¥648"), "img_first")]).toEqual([1, ["img_first"]]);
});

test("the pages of the privileges tell what is missing to each level", () => {
	// Changes the client's copy alone. Level 4 needs 2000, so with 1500 the page must say that 500
	// are missing.
	Object.assign(record(), { vipLevel: 3, vipexp: 1500 });
	tap(host, "btn_privileges");
	const says = (...names: string[]): string[] => names.map((name) => find(host, name, Text).text);
	const turn = (arrow: string, times: number): void => {
		for (let i = 0; i < times; i++) tap(host, arrow);
	};
	expect(says("lb_next", "lb_missing", "lb_page")).toEqual(["vip4", "500", "VIP 3 privileges"]);
	// From the page of level 3 to that of 7, which needs 20000: 1500 from that leaves 18500.
	turn("btn_next", 4);
	expect(says("lb_next", "lb_missing")).toEqual(["7", "18500"]);
	// Back to the page of level 1. For a level already reached the window names the next one
	// ahead, 4, and not the page's own.
	turn("btn_last", 6);
	expect(says("lb_next", "lb_missing", "lb_gift")).toEqual(["4", "500", "For sale in the mall from VIP 1"]);
	// Thirteen turns from page 1 would lead to 14, but the pages end at 12. One back and one on
	// then has to arrive at 12 again.
	turn("btn_next", 13);
	expect(says("lb_next", "lb_missing", "lb_gift")).toEqual(["12", "198500", "For sale in the mall from VIP 12"]);
	turn("btn_last", 1);
	turn("btn_next", 1);
	expect(says("lb_gift")).toEqual(["For sale in the mall from VIP 12"]);
	tap(host, "btn_recharge");
	expect([host.vipLayer, host.vipRechrge.running]).toEqual([null, true]);
});
