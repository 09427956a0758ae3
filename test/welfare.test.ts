/** The welfare events, played by taps. */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, director, find, ListView, Node } from "#kit";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { contentsOf } from "#model/rewards/waiting-rewards";
import { readDetail, TWACTIVITY_TYPE } from "#model/welfare/details";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { clock, DAY, MINUTE } from "../server/clock";
import { payIngots } from "../server/goods";
import { ask, daysLater, gained, owned, recharge, titles } from "./support/events";
import {
	account,
	has,
	holdNextReply,
	host,
	list,
	offline,
	player,
	press,
	refuseNext,
	row,
	rowAt,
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
import { dotted, frames } from "./support/player";

const [IDLE_BUTTON, HOME_BUTTON] = ["btn_gjgj0_fulihd", "btn_zjm_fuli"];

const title = (place: number): Node => find(screen(), `title${place}`, Node);
const events = (): string[] => find(screen(), "slv_titles", ListView).items.flatMap((place) => texts(place));
/**
 * The place in the list of texts is used as the number of the title's node. That holds only while
 * each title has exactly one text.
 */
const lit = (): string[] =>
	events().filter((_, place) => find(title(place), "btn_title", Button).ground === "skin/tab-on");
/**
 * Places count from 0, as in events().
 */
async function turnTo(place: number): Promise<void> {
	frames(0.6);
	await press(title(place), "btn_title");
}

test("it opens from the idle screen, the home screen and the pay guide, while an event runs", async () => {
	await visit(LAYER_ID.FUBEN);
	expect(shows(screen(), IDLE_BUTTON)).toBe(false);
	await daysLater(1);
	expect(shows(screen(), IDLE_BUTTON)).toBe(true);
	const opened = () => [SceneManager.getCurLayerId(), titles()[0]];
	const expected = [LAYER_ID.TWACTIVITY, "Recharge 60 Ingots"];

	// The flag is cleared so that the pay guide may lead to the events once more.
	PayGuideManager.isGuidedWealActivity = false;
	frames(10);
	await settled();
	// The report of that day.
	host.removeAllLayers();
	await visit(LAYER_ID.MAIN);
	await press(host.popUps.at(-1) ?? null, "btn_go");
	expect(opened()).toEqual(expected);
	// Each button is tried from its own screen and has to lead to the same event.
	for (const [place, button] of [
		[LAYER_ID.MAIN, HOME_BUTTON],
		[LAYER_ID.FUBEN, IDLE_BUTTON],
	] as const) {
		await visit(place);
		await press(screen(), button);
		expect(opened()).toEqual(expected);
	}
});

// In the first row the event still runs for most of a day, so only the age of the titles, two
// minutes, can cause a new request. In the second they are half a minute old, but the event ended
// a quarter of a minute before the tap.
test.each([
	["were read a while ago", 2 * MINUTE, DAY],
	["have just ended", MINUTE / 2, MINUTE / 4],
])("titles that %s are asked for again before one of them opens", async (_how, later, left) => {
	await daysLater(1);
	await visit(LAYER_ID.MAIN);
	const endTime = clock.now() + left;
	// An invented title takes the place of the known ones. Had the screen opened without asking
	// again, it would show this one.
	TWActivityManager.reset({ activityid1: [{ activityid: 1, activityname: "Long over", endTime }] });
	await wait(later);
	await press(screen(), HOME_BUTTON);
	expect([SceneManager.getCurLayerId(), titles()[0]]).toEqual([LAYER_ID.TWACTIVITY, "Recharge 60 Ingots"]);
});

test("at midnight the event that ends gives way to the one that begins, and one that runs on stays chosen", async () => {
	await visit(LAYER_ID.TWACTIVITY);
	expect(says(screen(), "lb_describe")).toBe(STRID.FLHDZW);
	await wait(DAY);
	const shown = () => [events(), lit(), titles()[0]];
	const [gifts, spending, patrons] = ["Single recharge", "Spending gifts", "Top patrons"];
	// The days add up: the checks stand on days 1, 3 and 5 after the visit, without leaving the
	// screen. On day 3 the chosen event runs on and stays lit though another joins; on day 5 it is
	// gone, and the first of the remaining ones is chosen.
	for (const [days, expected] of [
		[0, [[gifts, spending], [gifts], "Recharge 60 Ingots"]],
		[2, [[gifts, spending, patrons], [gifts], "Recharge 60 Ingots"]],
		[2, [[spending, patrons], [spending], "Spend 200 Ingots"]],
	] as const) {
		await wait(days * DAY);
		expect(shown()).toEqual(expected);
	}
	// On day 7 nothing runs any more: no titles, no list, and the same words as before the first
	// event.
	await wait(2 * DAY);
	expect([events(), shows(screen(), "list"), says(screen(), "lb_describe")]).toEqual([[], false, STRID.FLHDZW]);
});

test("a recharge from a tier's row makes it claimable on the spot, as often as its limit allows", async () => {
	await daysLater(1);
	await visit(LAYER_ID.TWACTIVITY);
	await press(row("Recharge 60 Ingots"), "btn_go");
	expect(host.popUps).toHaveLength(1);
	// Four payments of 6 make 60 ingots each, one more than the limit of three claims. The fourth
	// must not bring a fourth claim.
	await recharge(6, 4);
	host.removeVipRechargeLayer();
	// The dot on the title tells of the waiting claim, while the tier of 300 still offers its
	// recharge: four times 60 don't add up to it.
	expect([dotted(title(0)), shows(row("Recharge 300 Ingots"), "btn_go")]).toEqual([["btn_title"], true]);
	// The stock is counted before, because only the difference, one piece for each claim, is to be
	// checked.
	const pills = owned(70003);
	for (const left of [3, 2, 1]) {
		expect(says(row("Recharge 60 Ingots"), "lb_note")).toBe(`Left: ${left}/3`);
		await press(row("Recharge 60 Ingots"), "btn_claim");
	}
	expect([owned(70003) - pills, shows(row("Recharge 60 Ingots"), "img_stamp"), dotted(title(0))]).toEqual([
		3,
		true,
		[],
	]);
});

test("on the day after the end only what waits for its claim is left, and nothing asks for a recharge", async () => {
	await daysLater(3);
	await recharge(30, 2);
	await daysLater(1);
	await visit(LAYER_ID.TWACTIVITY);
	// The place is looked up by its title, as it may shift when events come and go.
	await turnTo(events().indexOf("Single recharge"));
	// Payments of 300 ingots fulfil the tier of 60 as well, so both wait. Tiers without a claim
	// are no longer listed.
	expect(titles()).toEqual(["Recharge 60 Ingots", "Recharge 300 Ingots"]);
});

test("spending adds up; a claim keeps the place in the list, and is still granted on the day after the end", async () => {
	await daysLater(1);
	await has("7,0,12000;");
	// He has 12000 ingots and spends half, which reaches the tier of 6000 and leaves the next one
	// at 6000/12000.
	payIngots(account(), 6000);
	await visit(LAYER_ID.TWACTIVITY);
	await turnTo(1);
	expect(says(row("Spend 12000 Ingots"), "lb_note")).toBe("6000/12000");
	const tier = row("Spend 6000 Ingots");
	// The scroll offset is kept from before the claim; the redrawn list must not jump back to its
	// top.
	const place = list().offset.y;
	await press(tier, "btn_claim");
	expect([owned(70084), list().offset.y, gained()]).toEqual([1, place, expect.stringContaining("Break Stone")]);

	await daysLater(5);
	// These 6000 come after the end. Together with the first ones they would make 12000, but that
	// tier isn't listed: late spending doesn't count. The tier of 6000 is missing because it was
	// claimed.
	payIngots(account(), 6000);
	await visit(LAYER_ID.TWACTIVITY);
	const left = [200, 600, 1500, 3000].map((ingots) => `Spend ${ingots} Ingots`);
	expect([says(screen(), "lb_time"), titles()]).toEqual([STRID.YJSU, left]);
	await press(row("Spend 3000 Ingots"), "btn_claim");
	// The claimed tier of 3000, the last one, leaves the list, and the others stay.
	expect([owned(70021), titles()]).toEqual([1, left.slice(0, -1)]);
	expect(ask(2474, { activityid: TWActivityManager.getTitleInfoList()[0]?.activityid, id: 6 })).toBe(63);
});

test("whoever comes back finds what he has spent elsewhere, and without a line what he has seen before", async () => {
	await daysLater(1);
	await has("7,0,2000;");
	await visit(LAYER_ID.MAIN);
	await press(screen(), HOME_BUTTON);
	await turnTo(1);
	// Scrolling first makes the offset differ from that of a fresh list, so that a lost place
	// would show.
	list().centerRow(3);
	const place = list().offset.y;
	// A window of another shape is no new visit.
	SceneManager.fillWindow();
	expect([lit(), list()?.offset.y]).toEqual([["Spending gifts"], place]);
	payIngots(account(), 600);
	// Going to the shop and back is a new visit, which begins with the first title again, unlike a
	// mere change of the window.
	const comeBack = async () => {
		await visit(LAYER_ID.MALL);
		SceneManager.showLastLayer();
		await settled();
	};
	await offline(async () => {
		await comeBack();
		// Twice, since the second return without a line must also find the details that are known.
		await comeBack();
		expect([titles()[0], screen().byName("no answer")]).toEqual(["Recharge 60 Ingots", null]);
	});
	await comeBack();
	// The 600 ingots spent meanwhile have reached tiers of the second event, which its dot tells
	// before it is opened.
	expect(dotted(title(1))).toEqual(["btn_title"]);
	await turnTo(1);
	expect(says(row("Spend 1500 Ingots"), "lb_note")).toBe("600/1500");

	// The window gets another shape before the answer, and the screen is built anew.
	await visit(LAYER_ID.MALL);
	payIngots(account(), 100);
	// The order matters: the reply is held back first, then the screen asks, then the window
	// changes, and only then the reply arrives. It has to reach the screen built last, which shows
	// 600 + 100 = 700.
	const arrive = holdNextReply(2470);
	SceneManager.showLastLayer();
	director.fullHeight += 100;
	SceneManager.fillWindow();
	await arrive();
	await turnTo(1);
	expect(says(row("Spend 1500 Ingots"), "lb_note")).toBe("700/1500");
	// The height goes back to what it was, as the director is shared with the tests that follow.
	director.fullHeight -= 100;
});

test("a title whose detail is refused gives way to the former one; one that is known needs no request", async () => {
	await daysLater(3);
	await visit(LAYER_ID.TWACTIVITY);
	refuseNext(2470, 62);
	await turnTo(1);
	expect([told(), lit(), titles()[0]]).toEqual([STRID.HDYJS, ["Single recharge"], "Recharge 60 Ingots"]);
	await turnTo(1);
	expect([lit(), titles()[0]]).toEqual([["Spending gifts"], "Spend 200 Ingots"]);
	await turnTo(0);
	// Three titles were tapped but only two requests sent: the refused one and its repetition. The
	// way back to the first title needs none, since its detail is known.
	expect([lit(), sent()]).toEqual([["Single recharge"], ["2470", "2470"]]);
});

test.each([
	[648, 2, 3, "4,70030,1;4,70018,500;6,0,1000000;4,70274,1;4,70021,5;", 1],
	[288, 1, 30, "4,70026,3;4,70018,150;6,0,300000;", undefined],
])("a ranking: %i paid %i times is paid out once, also %i days later", async (price, times, days, prize, rank) => {
	await daysLater(3);
	await visit(LAYER_ID.TWACTIVITY);
	await turnTo(2);
	const own = (): string[] => texts(find(screen(), "own", Node));
	expect(own()).toEqual(expect.arrayContaining([player.rolename, STRID.WSB]));
	await recharge(price, times);
	// Ten ingots for each unit of the price: 648 paid twice makes 12960, enough for the extra
	// reward from 6480 on; 288 paid once makes 2880 and falls short.
	expect(own()).toEqual(expect.arrayContaining([String(price * times * 10)]));
	expect(shows(find(screen(), "own", Node), "panel_reward5")).toBe(rank === 1);
	// The second has the prizes of his own range.
	expect(texts(rowAt(1))).toEqual(expect.arrayContaining(["300", "600K"]));
	await press(screen(), "btn_rewards");
	expect(texts(host.topTWRewardsLayer)).toEqual(
		expect.arrayContaining(["Rank 1", "Rank 2–3", "Recharge 6480 ingots or more for the extra reward"]),
	);

	const prizes = () =>
		account()
			.rewards.map(contentsOf)
			.filter((one) => one.title.includes("Top patrons"));
	await daysLater(1);
	// One day later nothing has been paid out yet.
	expect(prizes()).toEqual([]);
	await daysLater(days);
	// Another midnight follows the payout. A single entry in the list shows that it isn't
	// repeated.
	await daysLater(1);
	expect(prizes().map(({ rewards }) => rewards)).toEqual([prize]);
});

test.each([
	["a waiting payment goes before the limit", TWACTIVITY_TYPE.SINGLE_PAY, "7,1,2,1;", "", [1, "Left: 0/1"]],
	["another event's entries don't count", TWACTIVITY_TYPE.TOTAL_PAY, "8,1,1;", "8,900;7,40;", [2, "40/60"]],
	["progress stops at the target", TWACTIVITY_TYPE.TOTAL_EXPENSE, "7,1,1;", "7,900;", [3, "60/60"]],
])("a tier: %s", (_what, activitytype, roleFulfill, plan, expected) => {
	// The first entry is null, so the tier stands at index 1, and its goal is 60. Of the plan
	// "8,900;7,40;" only the part of event 7 counts, hence 40/60; the 900 of the last row are
	// shown as 60/60.
	const details = '[null, {"id": "1", "condition": "60,2", "rewardcount": 1}]';
	const [tier] = readDetail({ activityid: 7, activitytype, roleFulfill, plan, details })?.tiers ?? [];
	expect([tier?.state, tier?.progressStr]).toEqual(expected);
	// Without its closing bracket the text is no valid JSON, and the whole detail is null instead
	// of an exception.
	expect(readDetail({ activityid: 7, activitytype, details: details.slice(0, -1) })).toBeNull();
});
