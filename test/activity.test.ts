/** The activity hub. Tests begin on a Monday at ten. */
import { beforeEach, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { switches } from "#cfg/switches";
import { makeStr, STRID } from "#cfg/texts";
import { Button, EditBox, find, type Node, ScrollView } from "#kit";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import { getSale, type SaleGoods } from "#model/activity/sales";
import { offerSignIn } from "#model/activity/sign-in";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import { PAGE_SAMPLES } from "#ui/activity/samples";
import { Rewards } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { TOP_BTN_TYPE } from "#ui/home/buttons";
import type { MainLayer } from "#ui/home/main-layer";
import { clock, DAY } from "../server/clock";
import { did } from "../server/deeds";
import { credit } from "../server/features/recharge";
import { handlers } from "../server/handlers";
import { ask } from "./support/events";
import {
	account,
	atHour,
	has,
	host,
	hourTurned,
	list,
	loseNext,
	loseNextReply,
	player,
	press,
	refuseNext,
	requestsOf,
	row,
	says,
	screen,
	sent,
	settled,
	shows,
	texts,
	told,
	visit,
	wait,
} from "./support/newcomer";
import { caughtUp, dotted, frames } from "./support/player";

const T = ActivityType;
/**
 * Product ids for `getBaseChongZhiInfoById`, not amounts of money.
 */
const SIX_YUAN = 1;
const SMALL_CARD = 8;

let rewards: string[] = [];
// Both ways of showing a reward are replaced by a note, so no window opens and the tests compare
// plain strings. One call makes one entry of "type,id,num" parts: 40,000 coins read "6,0,40000",
// 100 ingots "7,0,100", a hero "1,80028,1" and its chips "16,280005,8".
beforeEach(() => {
	rewards = [];
	const note = (items: readonly ItemRecord[]): void =>
		void rewards.push(items.map(({ type, id, num }) => `${type},${id},${num}`).join(";"));
	for (const tools of [Rewards, UI_Tools]) vi.spyOn(tools, "showReward").mockImplementation(note);
});
/** The rewards that were shown since the last look. */
const shown = (): string[] => rewards.splice(0);

async function enter(activity: number): Promise<void> {
	// The way round by another screen makes the hub open anew even when it is already there. The
	// activity has to be chosen before the visit that opens it.
	await visit(LAYER_ID.PACKAGE);
	ActivityManage.openActivity = activity;
	await visit(LAYER_ID.ACTIVITY);
}

/** Taps a tab, wherever in the strip it stands. */
async function turnTo(activity: number): Promise<void> {
	const strip = find(screen(), "slv_huodong_icon", ScrollView);
	// Scrolls the strip until the tab stands at 300, where it can be tapped: one at x = 500 needs
	// an offset of -200.
	strip.offset = { x: 300 - (screen().byName(`tab${activity}`) as Node).x, y: 0 };
	await press(screen(), `tab${activity}`);
	frames(1);
}

/** As a store's purchase arrives: behind the hub's back. */
async function recharge(product: number): Promise<void> {
	// The server's account gets the money first and the client is told afterwards; the other way
	// round it would ask too early. An unknown product fails the test here instead of crediting
	// nothing.
	credit(account(), DataManager.getBaseChongZhiInfoById(product) ?? expect.unreachable());
	await has("");
	VipChongZhiManager.updateAfterRecharge();
	await settled();
}

/**
 * Rows are found by the words they show, so a changed text in the tables breaks the tests that
 * name it.
 */
const claim = (name: string): Promise<void> => press(row(name), "btn_claim");
const hasDot = (activity: number): boolean => dotted(screen()).includes(`tab${activity}`);
const heroes = (kind: number): number => player.tankList.filter(({ tankID }) => tankID === kind).length;

// ---- the sign-in

test("a new day leads to the sign-in; its reward comes once, and a day that is missed is not lost", async () => {
	// On the newcomer's first day the offer does nothing, which makes the change of screen after
	// the wait the work of the new day.
	offerSignIn();
	expect(SceneManager.getCurLayerId()).not.toBe(LAYER_ID.ACTIVITY);
	await wait(3 * DAY);
	offerSignIn();
	await settled();
	expect([SceneManager.getCurLayerId(), dotted(screen())]).toEqual([
		LAYER_ID.ACTIVITY,
		expect.arrayContaining(["btn_tab1"]),
	]);

	const { coin } = player;
	// Three days went by and the next reward is still that of day 2: the count moves with claims,
	// not with the calendar.
	await claim("Day 2");
	expect([shown(), player.coin - coin]).toEqual([["4,70018,40;6,0,40000"], 40_000]);
	// `signactivity` holds the day and whether its reward was claimed: "2,0" waits, "2,1" is done.
	expect([player.signactivity, dotted(screen()).includes("btn_tab1")]).toEqual(["2,1", false]);
	await enter(T.ACTIVITY_QIANDAO);
	expect([shows(row("Day 2"), "img_stamp"), shows(row("Day 3"), "panel_unreached")]).toEqual([true, true]);
});

test("below a double day's VIP level the player is offered a recharge, or the single reward", async () => {
	await has("", { vipLevel: 0, signactivity: "2,0" });
	await enter(T.ACTIVITY_QIANDAO);
	await claim("Day 2");
	expect(texts()).toContain(makeStr(STRID.SJZHYK, 1));
	// This button leads to the recharge and must not claim, hence no request 3019. The other one
	// takes the single reward, half of what the test before got: 20 and 20,000 instead of 40 and
	// 40,000.
	await press(host, "btn_tzyzgqxtts_quxiao");
	expect([host.vipRechrge.running, requestsOf(3019)]).toEqual([true, []]);
	// Clears the recharge layer away, so that the row below can be tapped again.
	host.removeAllLayers();

	const { coin } = player;
	await claim("Day 2");
	await press(host, "btn_tzyzgqxtts_queding");
	expect([shown(), player.coin - coin]).toEqual([["4,70018,20;6,0,20000"], 20_000]);
});

// Both counts fit a round of 30 days: (31 − 1) mod 30 + 1 is day 1, and (90 − 1) mod 30 + 1 is day
// 30.
test.each([
	["31,0", "Day 1", "7,0,120"],
	["90,0", "Day 30", "1,80012,1"],
])("the sign-in %s stands at %s of the second month, in sight", async (signactivity, day, reward) => {
	await has("", { signactivity });
	await enter(T.ACTIVITY_QIANDAO);
	expect(texts(list())).toEqual(expect.arrayContaining([day, STRID.QIANDAO]));
	await claim(day);
	expect(shown()).toEqual([reward]);
});

test("with recharging switched off the luxury sign-in has no dot and does not open", async () => {
	switches.IF_CLOSE_PAY = true;
	await enter(T.ACTIVITY_QIANDAO);
	await press(screen(), "btn_tab2");
	// The dot is read while the switch is still on, and the switch goes back before the check: it
	// is shared, and a failure would otherwise close recharging for later tests.
	const dot = hasDot(T.ACTIVITY_QIANDAO);
	switches.IF_CLOSE_PAY = false;
	expect([told(), dot, shows(screen(), "list")]).toEqual([STRID.CGNZWK, false, true]);
});

// ---- recharges

test("one recharge earns the luxury reward, the day's reward and the first gift, whose buttons then go", async () => {
	await visit(LAYER_ID.FUBEN);
	expect(shows(screen(), "btn_gjgj0_shouchongjiangli")).toBe(true);
	await enter(T.ACTIVITY_QIANDAO);
	await press(screen(), "btn_tab2");
	expect([shows(screen(), "btn_recharge"), hasDot(T.ACTIVITY_SHOUCHONG)]).toEqual([true, false]);
	await recharge(SIX_YUAN);
	await press(screen(), "btn_take");
	expect([requestsOf(3022).length, shown().length, shows(screen(), "panel_taken")]).toEqual([1, 1, true]);
	expect([hasDot(T.ACTIVITY_QIANDAO), hasDot(T.ACTIVITY_SHOUCHONG)]).toEqual([false, true]);

	await turnTo(T.ACTIVITY_LIANXUCHONGZHI);
	await claim(STRID.JRCZRY);
	expect([shown().length, shows(row(STRID.JRCZRY), "img_stamp")]).toEqual([1, true]);

	await turnTo(T.ACTIVITY_SHOUCHONG);
	// The first attempt is refused: no reward may be shown and the gift must stay open, so that
	// the second press gets it.
	refuseNext(3034, 0);
	await press(screen(), "btn_take");
	expect([told(), shown(), shows(screen(), "panel_taken")]).toEqual([STRID.SBAI, [], false]);
	await press(screen(), "btn_take");
	expect([heroes(80013), shown().length, shows(screen(), "panel_taken")]).toEqual([1, 1, true]);

	await visit(LAYER_ID.MAIN);
	expect((screen() as MainLayer).topBtnStateList[TOP_BTN_TYPE.SHOUCHONG]?.isShow).toBe(false);
	await visit(LAYER_ID.FUBEN);
	expect(shows(screen(), "btn_gjgj0_shouchongjiangli")).toBe(false);
	await enter(T.ACTIVITY_SHOUCHONG);
	// Asked for an activity that is over, the hub opens the sign-in instead, and the tab is gone
	// from the strip.
	expect([ActivityManage.openActivity, screen().byName("tab410007")]).toEqual([T.ACTIVITY_QIANDAO, null]);
});

test("three days in a row earn their tier; a day without a recharge begins anew", async () => {
	const THREE = makeStr(STRID.LXCZNT, 3);
	// The wait comes before the recharge, so the three recharges fall on three days in a row.
	for (let day = 0; day < 3; day++) {
		await wait(DAY);
		await recharge(SIX_YUAN);
	}
	await enter(T.ACTIVITY_LIANXUCHONGZHI);
	await claim(THREE);
	expect(shown()).toEqual(["4,70026,2"]);
	await wait(DAY);
	await enter(T.ACTIVITY_LIANXUCHONGZHI);
	// A day on which nothing was paid yet keeps the claimed tier stamped. The row is broken when
	// that day has passed, and the recharge of the day after counts as the first of three.
	expect([shows(row(THREE), "img_stamp"), shows(row(STRID.JRCZRY), "btn_go")]).toEqual([true, true]);
	await wait(DAY);
	await recharge(SIX_YUAN);
	expect(says(row(THREE), "lb_progress")).toBe("1/3");
});

test("a long row of recharges pays each tier once in a cycle, and what was not claimed waits in the reward centre", async () => {
	// Looks and claims in one: an object as the answer means that the tier was paid just now. A
	// second call on the same day would find less, and a tier that is to be missed must not be
	// asked for.
	const tiersOpen = (): number[] => [3, 7, 15].filter((daylimit) => typeof ask(3033, { daylimit }) === "object");
	const claims: string[] = [];
	for (let day = 1; day <= 75; day++) {
		clock.advance(DAY);
		credit(account(), DataManager.getBaseChongZhiInfoById(SIX_YUAN) ?? expect.unreachable());
		// In the first cycle he misses the last tier.
		const open = day === 15 ? [] : tiersOpen();
		if (open.length > 0) claims.push(`${day}: ${open}`);
	}
	// 75 days are five cycles of 15, which pay on days 3, 7 and 15, then 18, 22 and 30, and so on
	// up to 75. Day 15 is taken out, as it was left unclaimed on purpose.
	const cycles = [0, 15, 30, 45, 60].flatMap((day) => [`${day + 3}: 3`, `${day + 7}: 7`, `${day + 15}: 15`]);
	expect(claims).toEqual(cycles.filter((claim) => claim !== "15: 15"));
	const prizes = (): unknown[] => account().rewards.flatMap(({ title, info }) => (title === "Day by day" ? info : []));
	// The missed tier of day 15 has arrived as a single prize, and the sixty days after it have
	// added no second one.
	expect(prizes()).toEqual(["4,70274,1;"]);
	// Three more days reach the first tier of the sixth cycle, and nobody claims it. After a long
	// absence it has to turn up too, once and behind the older prize.
	for (let day = 1; day <= 3; day++) {
		clock.advance(DAY);
		credit(account(), DataManager.getBaseChongZhiInfoById(SIX_YUAN) ?? expect.unreachable());
	}
	clock.advance(90 * DAY);
	expect(prizes()).toEqual(["4,70274,1;", "4,70026,2;"]);
});

test("a new month card shows 30 days, and 29 after its first claim", async () => {
	await enter(T.ACTIVITY_YUEKA);
	await recharge(SMALL_CARD);
	const card = screen().byName("panel_smallcard");
	expect([says(card, "lb_left"), hasDot(T.ACTIVITY_YUEKA)]).toEqual([makeStr(STRID.SYT, 30), true]);
	// Read after the purchase, so that the difference of 100 is the claim's alone.
	const { ingot } = player;
	await press(card, "btn_claim");
	expect([says(card, "lb_left"), hasDot(T.ACTIVITY_YUEKA)]).toEqual([makeStr(STRID.SYT, 29), false]);
	expect([player.ingot - ingot, shown()]).toEqual([100, ["7,0,100"]]);
});

test("the fund asks for VIP 1; once it is bought, the levels and the buyers that are reached pay", async () => {
	await has("", { vipLevel: 0, ingot: 1_000, level: 20 });
	await enter(T.ACTIVITY_KAIFUJIJIN);
	await press(screen(), "btn_tab1", "btn_hdjj01kfjj_goumai");
	// Without VIP 1 the press opens the way to a recharge and sends no request; the rows show that
	// the fund is not bought.
	expect([host.topGoRecharge?.running, sent(), says(row("Lv. 10"), "lb_unreached")]).toEqual([true, [], STRID.WGM]);
	host.removeAllLayers();

	await has("", { vipLevel: 1 });
	await press(screen(), "btn_hdjj01kfjj_goumai");
	// The price takes all 1,000 ingots, so the 1,100 below come from the two claims, 600 and 500.
	// Level 20 reaches the rows of 10 and 20, not that of 30.
	expect([player.ingot, hasDot(T.ACTIVITY_KAIFUJIJIN)]).toEqual([0, true]);
	await claim("Lv. 20");
	await claim("Lv. 10");
	expect([player.ingot, shown(), hasDot(T.ACTIVITY_KAIFUJIJIN)]).toEqual([1_100, ["7,0,600", "7,0,500"], false]);
	expect([says(screen(), "lb_hdjj01kfjj_keling"), shows(row("Lv. 30"), "btn_claim")]).toEqual([
		"To come: 8900 ingots",
		false,
	]);

	await wait(DAY);
	await enter(T.ACTIVITY_KAIFUJIJIN);
	await press(screen(), "btn_tab2");
	frames(1);
	await claim("100 players");
	// The number of buyers is shown in four digits, filled up with zeros. It grows with the days,
	// and after 200 of them it stops at 9999, the most that four digits hold.
	expect([shown(), texts(screen().byName("panel_buyers")).join("")]).toEqual([["6,0,100000"], "0184buyers"]);
	await wait(200 * DAY);
	await enter(T.ACTIVITY_KAIFUJIJIN);
	expect(texts(screen().byName("panel_buyers")).join("")).toBe("9999buyers");
});

// ---- every day

test("the kitchen serves vigor from twelve, once, also who has waited before it, and not at fourteen", async () => {
	await atHour(11, 58);
	await enter(T.ACTIVITY_WEIXIU);
	const { vigor } = player;
	await press(screen(), "btn_hdwxz_baoyang");
	// Two minutes before noon the client refuses by itself: a tip, and no request.
	expect([told(), sent(), hasDot(T.ACTIVITY_WEIXIU)]).toEqual([STRID.WDKFSJ, [], false]);

	// A function, since the button is to be looked at anew after each step.
	const isInvited = () => find(screen(), "btn_hdwxz_baoyang", Button).bright;
	await atHour(12, 3);
	// The page has stayed open since before noon. It has to light its button when the hour turns,
	// without a new visit.
	await hourTurned();
	expect(isInvited()).toBe(true);
	await press(screen(), "btn_hdwxz_baoyang");
	expect([player.vigor - vigor, hasDot(T.ACTIVITY_WEIXIU), texts().includes(STRID.TLJ)]).toEqual([50, false, true]);
	host.removeAllLayers();
	expect(isInvited()).toBe(false);
	await press(screen(), "btn_hdwxz_baoyang");
	// The server's own record is compared here, not the client's copy: the second press must not
	// have added another 50.
	expect([told(), account().role.roleinfo.vigor - vigor]).toEqual([STRID.JLYLQ, 50]);
	await atHour(18);
	await enter(T.ACTIVITY_WEIXIU);
	expect(isInvited()).toBe(true);

	// A new day has no meals eaten yet, so the refusal at fourteen comes from the hour and not
	// from the meal of the day before.
	await wait(DAY);
	await atHour(14);
	await enter(T.ACTIVITY_WEIXIU);
	await press(screen(), "btn_hdwxz_baoyang");
	expect([told(), sent(), hasDot(T.ACTIVITY_WEIXIU)]).toEqual([STRID.WDKFSJ, [], false]);
});

test("the bowl's first draw is free; without ingots it tells so; a box opens, and after the last all begin anew", async () => {
	await has("", { ingot: 0 });
	// One point short of 20, with boxes 1 and 2 already opened. The free draw makes it 20, boxes 4
	// and 3 then open in that order, and the last of the four sets the points back to 0.
	account().bowl = { draws: 0, points: 19, boxes: [1, 2] };
	await enter(T.ACTIVITY_ZHAOCAI);
	const { coin } = player;
	expect(says(screen(), "lb_hdzcjb_shijian")).toBe(STRID.BCMF);
	await press(screen(), "btn_hdzcjb_zhaocai");
	frames(1.6);
	expect([shown(), says(screen(), "lb_hdzcjb_shijian")]).toEqual([[`6,0,${player.coin - coin}`], "10"]);
	await press(screen(), "btn_hdzcjb_zhaocai");
	// The button has to be free again after a refusal, or the player could not draw once he has
	// ingots.
	expect([told(), find(screen(), "btn_hdzcjb_zhaocai", Button).enabled]).toEqual([STRID.YBAOBZ, true]);

	for (const box of [4, 3]) {
		expect(says(screen(), "lb_hdzcjb3_dianshu")).toBe("20");
		await press(screen(), `btn_hdzcjb3_jiangli${box}`);
		await press(host, "btn_fbbxyl_lingqu");
	}
	expect([shown(), says(screen(), "lb_hdzcjb3_dianshu")]).toEqual([["4,70018,100", "4,70038,100"], "0"]);
});

test("a refused pack's rewards are never shown; a weekly pack can be bought again on Monday", async () => {
	const PACK = makeStr(STRID.HYZSDL, 1);
	await has("", { ingot: 0 });
	await enter(T.ACTIVITY_VIPLIBAO);
	await press(screen(), "btn_tab2");
	frames(1);
	await claim(PACK);
	expect([told(), shown()]).toEqual([STRID.YBAOBZ, []]);
	await press(screen(), "btn_tab1");
	frames(1);
	// The daily pack goes through with no ingots at all, while the weekly one on the other tab was
	// refused for want of them.
	await claim(makeStr(STRID.HYZSMR, 4));
	expect(shown()).toEqual(["6,0,50000;4,70018,25;4,70017,40"]);

	// Just the price of the pack: afterwards 0 ingots are left.
	await has("7,0,200");
	await press(screen(), "btn_tab2");
	frames(1);
	await claim(PACK);
	expect([player.ingot, says(row(PACK), "lb_stamp"), shows(row(PACK), "img_stamp")]).toEqual([0, STRID.YGM, true]);
	// The tests begin on a Monday, so seven days later it is Monday again and the weekly pack is
	// back.
	await wait(7 * DAY);
	await enter(T.ACTIVITY_VIPLIBAO);
	await press(screen(), "btn_tab2");
	expect(shows(row(PACK), "btn_claim")).toBe(true);
});

// ---- goals and sales

test("a goal leads to its feature, and counts what was done there since its run began", async () => {
	const TEN = "Fight 10 times on patrol";
	// These 50 fights come before the run of the goals and must not count: the row shows 9/10
	// later, not 59 or a full one.
	did(account(), "idleFight", 50);
	await wait(14 * DAY);
	did(account(), "idleFight", 9);
	await wait(DAY);
	await enter(T.ACTIVITY_ZHUXIANFUBEN2);
	expect([says(row(TEN), "lb_progress"), hasDot(T.ACTIVITY_ZHUXIANFUBEN2)]).toEqual(["9/10", false]);
	await has("", { signactivity: "2,1" });
	await press(row(TEN), "btn_go");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.FUBEN);

	clock.advance(20_000);
	// Calls the server's handler directly, without the screen. It is the tenth fight, so the goal
	// is reached and the dot appears at the next visit.
	handlers.get(4005)?.({ uid: DataManager.uid });
	await enter(T.ACTIVITY_ZHUXIANFUBEN2);
	expect(hasDot(T.ACTIVITY_ZHUXIANFUBEN2)).toBe(true);
	await claim(TEN);
	expect([shown(), hasDot(T.ACTIVITY_ZHUXIANFUBEN2)]).toEqual([["6,0,30000;4,70003,2"], false]);
	// A claimed goal moves to the end of the list.
	expect(list().entries.at(-1)).toMatchObject({ limit: 10 });
});

test.each([
	[T.ACTIVITY_QITIANDENGLU, "Log in on 3 days", "1,80028,1"],
	[T.ACTIVITY_HONGJIANGDENGCHANG, STRID.DLYT, "16,280005,8"],
])("on the third day, %i gives the thing that was chosen", async (activity, day, chosen) => {
	// Two waits of one day rather than one of two: the goal counts days with a login, not days
	// gone by.
	await wait(DAY);
	await wait(DAY);
	await enter(activity);
	await claim(day);
	await press(host, "choice3", "btn_ok");
	// Heroes first, then chips, both written like rewards. The newcomer's two heroes lead the
	// list, and `slice(2)` leaves what the choice has added.
	const owned = [
		...player.tankList.map(({ tankID }) => `1,${tankID},1`),
		...account().role.roletankchip.map(({ tankChipId, tankChipNum }) => `16,${tankChipId},${tankChipNum}`),
	];
	expect([shown(), owned.slice(2), shows(row(day), "img_stamp")]).toEqual([[chosen], [chosen], true]);
});

test("the gifts for single and summed recharges, which no calendar runs, send their rows", async () => {
	// The sample fills the page, but the server runs no such activity: the claim goes out with the
	// right row and comes back refused.
	PAGE_SAMPLES.singlePay();
	await visit(LAYER_ID.ACTIVITY);
	await claim("Recharge ¥6–29 at once");
	expect([requestsOf(3016), told()]).toMatchObject([[{ type: 1, id: 1 }], STRID.HDYJS]);

	await visit(LAYER_ID.PACKAGE);
	PAGE_SAMPLES.totalPay();
	await visit(LAYER_ID.ACTIVITY);
	const honest = handlers.get(3017) ?? expect.unreachable();
	// For the summed recharges the server's answer is replaced, to see the reward shown. The real
	// handler goes back at once, as the map is shared with the other tests.
	handlers.set(3017, () => ({ totalrewardstr: "5,6" }));
	await claim("Recharge ¥100 in total");
	handlers.set(3017, honest);
	expect(requestsOf(3017)).toMatchObject([{ type: 1, id: 6, index: 0 }]);
	expect(shown()).toHaveLength(1);
});

test.each([
	[3, T.ACTIVITY_JINGJICHANG1, LAYER_ID.JUNBEIJINGSAI],
	[7, T.ACTIVITY_DUOBAO1, LAYER_ID.SNATCHTREASURE],
])("after %i days the goals of %i lead to screen %i", async (days, activity, layer) => {
	await wait(days * DAY);
	await enter(activity);
	// Takes whichever goal stands first, so the test doesn't depend on its words.
	await press(list().cellAtIndex(0), "btn_go");
	expect(SceneManager.getCurLayerId()).toBe(layer);
});

test("a sale sells out at its limit; the offer keeps its place until the next visit; a choice buys one thing", async () => {
	const TOKEN = "Senior Recruitment Token";
	const first = (): string => (list().entries[0] as SaleGoods).id;
	await enter(T.ACTIVITY_BANJIAXIANGOU);
	const { ingot } = player;
	await claim(TOKEN);
	frames(2);
	await claim(TOKEN);
	// Two purchases reach the limit and cost 280 together. The sold-out offer is stamped but stays
	// first, so that no other row slips under the finger; at the next visit offer 7 leads.
	expect([ingot - player.ingot, shows(row(TOKEN), "img_stamp"), first()]).toEqual([280, true, "6"]);
	await enter(T.ACTIVITY_BANJIAXIANGOU);
	expect(first()).toBe("7");

	// Throws the notes of the two purchases away, so that the check below sees the choice alone.
	shown();
	await claim(makeStr(STRID.NXY, 4));
	// Confirming without a choice gives a tip and leaves the window open for the next attempt.
	await press(host, "btn_ok");
	expect(told()).toBe(STRID.QXZYGT);
	await press(host, "choice2", "btn_ok");
	expect([shown(), account().role.roletankchip]).toMatchObject([["16,280011,10"], [{ tankChipId: 280011 }]]);
});

test("several of an offer are bought one by one, until one is refused", async () => {
	await has("", { ingot: 160 });
	await enter(T.ACTIVITY_BANJIAXIANGOU);
	host.showBuyLayer(getSale(T.ACTIVITY_BANJIAXIANGOU).goods[1] as SaleGoods);
	frames(0.5);
	// Ten more are asked for, but the price stops at 225, which is three at 75.
	await press(host, "btn_plus10");
	expect(says(host.buyLayer, "lb_price")).toBe("225");
	await press(host, "btn_ok");
	// 160 ingots pay for two (160 − 2 × 75 = 10) and the third request is refused. What the two
	// brought is still shown, added up in one entry of 6.
	expect([requestsOf(3010).length, told(), shown(), player.ingot]).toEqual([3, STRID.YBAOBT, ["4,70003,6"], 10]);
});

test("a double drop has a dot until it was seen, leads to its feature, is gone with its days, and comes with a dot again", async () => {
	await wait(19 * DAY);
	await enter(T.ACTIVITY_QIANDAO);
	expect(hasDot(T.ACTIVITY_FUBENSHUANGBEI2)).toBe(true);
	await turnTo(T.ACTIVITY_FUBENSHUANGBEI2);
	await has("");
	await enter(T.ACTIVITY_QIANDAO);
	// The dot went by being looked at, and this outlasts a new visit. The sale keeps its own, so
	// the dots were not simply cleared together.
	expect([hasDot(T.ACTIVITY_FUBENSHUANGBEI2), hasDot(T.ACTIVITY_BANJIAXIANGOU)]).toEqual([false, true]);
	await turnTo(T.ACTIVITY_FUBENSHUANGBEI2);
	await press(screen(), "btn_hdgy_qianwang");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.DAILYFIGHT);
	await enter(T.ACTIVITY_QIANDAO);
	// A new day of the same run must not bring the dot back.
	await wait(DAY);
	expect(hasDot(T.ACTIVITY_FUBENSHUANGBEI2)).toBe(false);
	await wait(6 * DAY);
	expect(screen().byName(`tab${T.ACTIVITY_FUBENSHUANGBEI2}`)).toBeNull();
	// 1 + 6 + 21 days make four weeks since the first look. The next run is on, and having seen
	// the last one doesn't count for it.
	await wait(21 * DAY);
	expect(hasDot(T.ACTIVITY_FUBENSHUANGBEI2)).toBe(true);
});

test("a gift code that is empty, wrong or used gets a tip of its own", async () => {
	await enter(T.ACTIVITY_LIPINGMA);
	const box = find(screen(), "tf_hdlpm_liaotianshuru", EditBox);
	const redeem = async (code: string): Promise<[string, string]> => {
		box.text = code;
		await press(screen(), "btn_hdlpm_queding");
		// A reward, if one was shown, else the tip, together with what is left in the box: a code
		// that failed stays there to be corrected.
		return [shown()[0] ?? told(), box.text];
	};
	expect(await redeem("")).toEqual([STRID.QSRLPM, ""]);
	// Plain JavaScript objects inherit a property of this name, so a careless lookup by code would
	// find something. It has to count as unknown.
	expect(await redeem("constructor")).toEqual([STRID.WXDHM, "constructor"]);
	expect(await redeem("RedCliffs ")).toEqual(["4,70018,50;4,70003,3", ""]);
	// The code that was just used, in other letters: case makes no second code of it.
	expect(await redeem("REDCLIFFS")).toEqual([STRID.TLXDHM, "REDCLIFFS"]);
	await turnTo(T.ACTIVITY_VIPLIBAO);
	await turnTo(T.ACTIVITY_LIPINGMA);
	expect(box.text).toBe("");
});

test.each([
	["the sign-in", T.ACTIVITY_QIANDAO, "btn_tab1"],
	["the VIP gifts", T.ACTIVITY_VIPLIBAO, "btn_tab1"],
	["the fund", T.ACTIVITY_KAIFUJIJIN, "btn_tab2"],
])("%s, left on the second tab, open on the right one at the next visit", async (_page, activity, expected) => {
	const lit = () => ["btn_tab1", "btn_tab2"].filter((name) => find(screen(), name, Button).ground === "skin/tab-on");
	await enter(activity);
	await press(screen(), "btn_tab2");
	expect(lit()).toEqual(["btn_tab2"]);
	// Both ways back are tried, a hub opened anew and a mere change of tabs. The second tab is
	// pressed again in each round, because the first return may have lit the other one.
	for (const comeBack of [enter, turnTo]) {
		await press(screen(), "btn_tab2");
		await turnTo(T.ACTIVITY_LIPINGMA);
		await comeBack(activity);
		expect(lit()).toEqual([expected]);
	}
});

// ---- dots, and the line

test("the home's dots come and go with what waits", async () => {
	const dots = async (): Promise<boolean[]> => {
		await visit(LAYER_ID.PACKAGE);
		// Time passes on another screen before the home is opened, so that its dots are fresh and
		// not those of the last look.
		frames(10);
		await visit(LAYER_ID.MAIN);
		const { topBtnStateList } = screen() as MainLayer;
		return [TOP_BTN_TYPE.HUODONG, TOP_BTN_TYPE.KAIFUJIJIN].map((type) => Boolean(topBtnStateList[type]?.isShowRed));
	};
	expect(await dots()).toEqual([true, false]);
	await has("", { vipLevel: 0, activitypoint: "410008,410009,410029,410030" });
	// Uses up by hand what else would light the hub's dot: the bowl's free draw, the packs, the
	// luxury gift and both meals. The login reward is left, and the claim below takes it. The
	// meals need today's date by the server's clock to count as eaten.
	Object.assign(account(), {
		bowl: { draws: 10, points: 0, boxes: [] },
		vipPacks: { hasDaily: true, weekly: [0] },
		dailyGifts: ["luxury"],
		// Where these tests run it may be time for one.
		...{ meals: [1, 2], mealDay: new Date(clock.now()).toDateString() },
	});
	await enter(T.ACTIVITY_QITIANDENGLU);
	await claim(STRID.DLYT);
	expect(await dots()).toEqual([false, false]);
	// A bought fund has levels to pay out, which lights its own button and the hub's.
	account().fund.isBought = true;
	expect(await dots()).toEqual([true, true]);
});

test("after a lost reply the page catches up, the button is free, and no stale reward is shown", async () => {
	// Here the question itself is lost, so the page opens without its data and has to ask again.
	loseNext(3001);
	await enter(T.ACTIVITY_QITIANDENGLU);
	frames(2);
	await settled();
	frames(1);
	// The server has paid, just its reply is lost. The page must learn from fresh data that the
	// row is done, and must not show a reward it was never told of.
	loseNextReply(3018);
	await claim(STRID.DLYT);
	await caughtUp();
	expect(shows(row(STRID.DLYT), "img_stamp")).toBe(true);

	await turnTo(T.ACTIVITY_ZHAOCAI);
	loseNextReply(3006);
	await press(screen(), "btn_hdzcjb_zhaocai");
	await caughtUp();
	// The free draw counts as used although its reply was lost: the label stands at "10", as after
	// a draw that went well.
	expect([says(screen(), "lb_hdzcjb_shijian"), find(screen(), "btn_hdzcjb_zhaocai", Button).enabled]).toEqual([
		"10",
		true,
	]);
	expect(shown()).toEqual([]);
});
