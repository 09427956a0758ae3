/*
 * Plays the recurring festivals on a clock that the tests move, from the double eleven and double
 * twelve runs to the spring events. Each test sets up the account, lets days or recharges pass,
 * enters a screen through its enter helper and presses buttons; then it compares rows, dots and
 * owned goods with the server's own answer. The clock and the account are shared by client and
 * server, so time has to move before a screen is entered. A plain number from ask is a refusal,
 * while an object is a granted reply.
 */
import { describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Armature, Button, find } from "#kit";
import { ActivityType } from "#model/activity/activity-type";
import { DataManager } from "#model/data-manager";
import { DoubleEleven } from "#model/festival/double-eleven";
import { DoubleTwelve } from "#model/festival/double-twelve";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import type { RowList } from "#ui/widgets/row-list";
import { clock, DAY, dayOf, HOUR, SECOND, startOfDay } from "../server/clock";
import { did } from "../server/deeds";
import { dropFactor } from "../server/double-drop";
import { DOUBLE_ELEVEN } from "../server/festival-days";
import { spend } from "../server/goods";
import { ask, daysLater, owned, recharge, titles } from "./support/events";
import {
	account,
	has,
	host,
	list,
	loseNextReply,
	player,
	press,
	refuseNext,
	requestsOf,
	row,
	says,
	screen,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, dotted, frames } from "./support/player";

const [WINTER, RED_WINTER, SILVER, GOLD] = [70372, 70373, 70166, 70167];
/**
 * Passed as the third argument of recharge, for a payment that must not count towards the spring
 * tiers.
 */
const MONTH_CARD = 2;

// One entry a day: three days of 1, four of 2, five of 3, two of eleven, and the fifteenth day is
// like the first, so the cycle has 14 days. Level 44 gets 0 where level 45 gets 2 or 3, but the
// same entries on the other days.
test.each([
	[45, "1,1,1,2,2,2,2,3,3,3,3,3,eleven 0,eleven 0,1"],
	[44, "1,1,1,0,0,0,0,0,0,0,0,0,eleven 0,eleven 0,1"],
])("the fortnight, as the record tells it to a player of level %i", async (level, expected) => {
	await has("", { level });
	const days: string[] = [];
	for (let day = 0; day < 15; day++) {
		days.push(player.iselevenopen ? `eleven ${player.isholiday}` : String(player.isholiday));
		await daysLater(1);
	}
	expect(days.join()).toBe(expected);
});

test("a festival's token leads to its festival", async () => {
	await has("", { level: 5 });
	// The jump comes from the item's own table entry, so this checks the data as well as the jump.
	GoToAnywhere.go(DataManager.getBaseItemInfoById(WINTER)?.tiaozhuan ?? "");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.DOUBLETWELVEACTIVITY);
});

describe("double eleven", () => {
	const [TAKE, BUTTON] = ["btn_hdssy2_linghongbao", "btn_gjgj0_shuangshiyi"];
	async function enter(vipLevel: number, tab: number): Promise<void> {
		// The clock moves before the account is set and the screen is opened, as the screen is
		// only of use during the run.
		clock.advance(DOUBLE_ELEVEN.from * DAY);
		await has("", { vipLevel });
		await visit(LAYER_ID.DOUBLEELEVENACTIVITY);
		await press(screen(), `btn_hdssy1_huodong${tab}`);
	}

	test("a recharge makes its tier claimable at once, and the idle screen's button glows until it is claimed", async () => {
		await daysLater(DOUBLE_ELEVEN.from);
		// Takes red envelopes beforehand, so that no dot or glow comes from the second tab and the
		// recharge alone can cause one.
		ask(3044);
		ask(3044);
		await visit(LAYER_ID.FUBEN);
		const button = find(screen(), BUTTON, Button);
		// The button is kept as a node, so its glow can still be read while the festival's screen
		// is in front.
		const glows = (): boolean => button.children.some((part) => part instanceof Armature && part.visible);
		expect(glows()).toBe(false);
		await press(screen(), BUTTON);
		await press(row("Recharge ¥30–49 at once"), "btn_go");
		expect(texts(host)).toContain("¥648");
		// Closes the recharge window that the row has opened, so that the next presses reach the
		// festival's screen again.
		host.removeAllLayers();

		await recharge(30);
		expect([titles()[0], dotted(screen()), glows()]).toEqual([
			"Recharge ¥30–49 at once",
			["btn_hdssy1_huodong1"],
			true,
		]);
		const { ingot } = player;
		await press(row("Recharge ¥30–49 at once"), "btn_claim");
		expect([player.ingot - ingot, dotted(screen()), glows()]).toEqual([150, [], false]);
		// One recharge gives one claim. A second is refused although two of the three are left,
		// because nothing more has been paid.
		expect([says(row("Recharge ¥30–49 at once"), "lb_note"), ask(3045, { money: 30 })]).toEqual(["Left: 2/3", 54]);
	});

	test("arena and tower pay double on both days of every run", () => {
		const { ACTIVITY_JINGJISHUANGBEI: arena, ACTIVITY_YUANZHENGSHUANGBEI: tower } = ActivityType;
		// The steps add up to the days 11, 12, 13, 14 and 26. Each result holds two digits, arena
		// then tower, so "22" means that both pay double. Day 26 is day 12 of the next fortnight.
		const factors = [11, 1, 1, 1, 12].map((days) => {
			clock.advance(days * DAY);
			return `${dropFactor(account(), arena)}${dropFactor(account(), tower)}`;
		});
		expect(factors).toEqual(["11", "22", "22", "11", "22"]);
	});

	test("claimable tiers come first, used-up ones last; of two entries the later counts", () => {
		// For 30 the entry 2,2 replaces 1,0, so nothing is left to claim and it stands with the
		// waiting tiers, after 128 and 288. The tier 6 has 9 against 5 and is still last, as its
		// limit is used up. The empty entry between two semicolons adds nothing.
		const tiers = DoubleEleven.getElevenSinglePayInfo({ elevenstr: "6,9,5;30,1,0;30,2,2;288,1,0;;128,2,1" });
		expect(tiers.map(({ paymoney }) => paymoney)).toEqual(["128", "288", "30", "50", "548", "648", "6"]);
	});

	// The last number is the refusal of one envelope too many. Below VIP 6 it is 28 and holds for
	// the day's remaining hour as well; at VIP 6 it is 84 and passes with time.
	test.each([
		[0, 1, "VIP 0: 1/1 red envelopes", "Next VIP level: 1. From VIP 6 on: all", 28],
		[5, 2, "VIP 5: 2/2 red envelopes", STRID.XJHYKQ, 28],
		[6, 13, "VIP 6: 13/13 red envelopes", undefined, 84],
	])("VIP %i takes %i envelopes; dot and button end together", async (vipLevel, most, taken, next, refusal) => {
		await enter(vipLevel, 2);
		const { ingot } = player;
		for (let i = 0; i < most; i++) {
			// Checked before each press: the dot has to stay until the very last envelope is
			// taken.
			expect(dotted(screen())).toEqual(["btn_hdssy1_huodong2"]);
			await press(screen(), TAKE);
		}
		expect([dotted(screen()), find(screen(), TAKE, Button).touchEnabled, ask(3044)]).toEqual([[], false, refusal]);
		expect(texts(screen()).filter((words) => /VIP \d/.test(words))).toEqual(next ? [taken, next] : [taken]);
		// Each envelope holds at least 8 ingots, so 13 of them bring 104 or more.
		expect(player.ingot - ingot).toBeGreaterThanOrEqual(most * 8);
		clock.advance(HOUR);
		// An hour later VIP 6 gets another envelope, an object, while the lower levels still get a
		// refusal code.
		expect(typeof ask(3044)).toBe(next ? "number" : "object");
	});

	test.each([
		[3, "btn_hdssy4_jinjichang", LAYER_ID.JUNBEIJINGSAI],
		[3, "btn_hdssy4_yuanzheng", LAYER_ID.YUANZHENGGUANQIA],
		[4, "btn_hdssy4_zhaomu", LAYER_ID.MALL],
	])("the notice of tab %i leads on by %s", async (tab, button, id) => {
		await enter(4, tab);
		// For tab 4 the mall is first set to another page, so the test passes only if the button
		// itself chooses ZHAOXIAN.
		mallArgs.CUR_MENU = tab === 4 ? SHOP_PAGE.PROPS : SHOP_PAGE.ZHAOXIAN;
		await press(screen(), button);
		expect([SceneManager.getCurLayerId(), mallArgs.CUR_MENU]).toEqual([id, SHOP_PAGE.ZHAOXIAN]);
	});
});

describe("double twelve", () => {
	async function enter(tab = 1): Promise<void> {
		// Goes by way of another screen, so that a repeated call leaves the festival and enters it
		// again with the current record.
		await visit(LAYER_ID.PACKAGE);
		await visit(LAYER_ID.DOUBLETWELVEACTIVITY);
		await press(screen(), `btn_hdsse1_huodong${tab}`);
	}
	// Relies on the state's caption being the last text of its row.
	const stateOf = (name: string): string | undefined => texts(row(name)).at(-1);

	test("a login counts without a visit; a day without one stays closed; the next run begins anew", async () => {
		await daysLater(2);
		await enter();
		// The account existed on day 1, which counts as a login. Two days are then skipped to day
		// 3, so day 2 had none and is missed.
		expect(["Day 1", "Day 2", "Day 3"].map(stateOf)).toEqual(["Claim", "Missed", "Claim"]);
		await press(row("Day 3"), "btn_claim");
		expect([stateOf("Day 3"), owned(WINTER), owned(RED_WINTER)]).toEqual(["Claimed", 88, 8]);
		// The two refusals differ: 0 for the day without a login, 54 for the one that is already
		// claimed.
		expect([2, 3].map((rewardid) => ask(3052, { activitytype: 4, rewardid }))).toEqual([0, 54]);

		// Fourteen days on it is the third day of the next run. The claim from the last run no
		// longer counts, day 1 is missed this time, and the 88 tokens are kept.
		await daysLater(14);
		await enter();
		expect([["Day 1", "Day 3"].map(stateOf), owned(WINTER)]).toEqual([["Missed", "Claim"], 88]);
	});

	test.each([
		[2, "Claim (2)", "3/5 left", "Recharge"],
		[7, "Claim (5)", "0/5 left", "Done"],
	])("a tier paid %i times gives all that its limit allows in one claim", async (times, caption, left, then) => {
		await enter(2);
		await recharge(6, times);
		expect(dotted(screen())).toContain("btn_hdsse1_huodong2");
		await press(screen(), "btn_hdsse22_goumai");
		expect(texts(host)).toContain(caption);
		await press(host, "btn_hdsse6_lingqu");
		// Each payment is worth 10 tokens up to the limit of 5: two payments give 20, seven give
		// 50 and not 70.
		const tokens = 10 * Math.min(times, 5);
		expect([owned(WINTER), says(screen(), "lb_hdsse22_tiaojian")]).toEqual([tokens, left]);
		expect(texts()).toContain(String(tokens));
		expect(dotted(screen())).not.toContain("btn_hdsse1_huodong2");
		frames(2);
		await press(screen(), "btn_hdsse22_goumai");
		// The chest's last text is its button: it offers a recharge while claims are left and says
		// that it is done after the fifth.
		expect(texts(host).at(-1)).toBe(then);
	});

	test("every tier has its chest", async () => {
		await enter(2);
		const chests = texts(screen()).filter((words) => words.startsWith("Recharge ¥"));
		// Compares with the table's length, so a tier that is added without a chest on the screen
		// makes this fail.
		expect(chests).toHaveLength(DoubleTwelve.getTwelveRechargeInfo().length);
	});

	test("spent ingots count for their day alone; what is claimed goes to the end", async () => {
		// 500 ingots reach the goals of 100 and 500. Only the first is claimed, so 100 moves
		// behind 4000 while 500 stays in front.
		spend(account(), "7,0,500;");
		await enter(3);
		await press(row("Spend 100 ingots"), "btn_claim");
		expect([owned(WINTER), DoubleTwelve.getTwelveExpendInfo().map(({ rmb }) => rmb)]).toEqual([
			10,
			["500", "1500", "4000", "100"],
		]);
		expect(says(row("Spend 500 ingots"), "lb_note")).toBe("500/500 ingots");
		// On the next day the sum starts at nothing, and yesterday's spending supports no claim,
		// neither on the screen nor at the server.
		await daysLater(1);
		await enter(3);
		expect(stateOf("Spend 100 ingots")).toBe("Not reached");
		expect(ask(3052, { activitytype: 2, rewardid: 2 })).toBe(0);
	});

	test("an exchange takes both its prices and the list stays put; with too few it is grey", async () => {
		const CHEST = "Orange Treasure Chest";
		// One exchange takes 12 of these tokens: 23 leave 11, one too few for the second, so the
		// button turns grey although one exchange is left. The server then answers 4.
		await has(`4,${RED_WINTER},23;`);
		await enter(4);
		const chest = row(CHEST);
		// The offset is read before the press, because the exchange refreshes the list and must
		// not scroll it.
		const { offset } = list();
		await press(chest, "btn_exchange");
		expect([owned(70033), player.ingot, says(screen(), "pl_hdsse1_daoju2")]).toEqual([1, 2290, "11"]);
		expect(list().offset).toEqual(offset);
		expect([says(row(CHEST), "lb_left"), find(row(CHEST), "btn_exchange", Button).bright]).toEqual([
			"Left: 1/2",
			false,
		]);
		expect(ask(3052, { activitytype: 3, rewardid: 8 })).toBe(4);

		// Now there are tokens for more than one exchange, so the final refusal, 14, comes from
		// the limit of two and not from a lack of tokens.
		await has(`4,${RED_WINTER},30;`);
		await enter(4);
		await press(row(CHEST), "btn_exchange");
		expect([stateOf(CHEST), ask(3052, { activitytype: 3, rewardid: 8 })]).toEqual([STRID.YDH, 14]);
	});

	test("a claim whose reply was lost shows as claimed; a refused one can be tried again", async () => {
		await enter();
		// A refusal leaves the row claimable, which the second press below depends on.
		refuseNext(3052, 0);
		await press(row("Day 1"), "btn_claim");
		expect(told()).toBe(STRID.LQJLST);
		// The server carries out this claim and only its answer is lost. Once the client has
		// caught up, the row is claimed, and 20 tokens show that it was granted exactly once.
		loseNextReply(3052);
		await press(row("Day 1"), "btn_claim");
		await caughtUp();
		expect([stateOf("Day 1"), owned(WINTER)]).toEqual(["Claimed", 20]);
	});

	test("after the run an open screen says so, and the button is gone", async () => {
		await visit(LAYER_ID.FUBEN);
		await press(screen(), "btn_gjgj0_shuangshier");
		// The run covers three days, so three days later the open screen is out of date; its
		// button still sends the claim, which gives a message and no tokens.
		await daysLater(3);
		await press(row("Day 1"), "btn_claim");
		expect([told(), owned(WINTER)]).toEqual([STRID.HDWKQT, 0]);
		await visit(LAYER_ID.FUBEN);
		expect(shows(screen(), "btn_gjgj0_shuangshier")).toBe(false);
	});
});

describe("spring", () => {
	async function enter(tab: number): Promise<void> {
		// As with double twelve, the detour makes a second call enter the screen anew, which is
		// when claimed rows move to the end.
		await visit(LAYER_ID.PACKAGE);
		await visit(LAYER_ID.SPRINGACTIVITY);
		await press(screen(), `btn_hdjrhd1_huodong${tab}`);
	}

	test("the day's goal is claimed where it stands, and is last on the next visit", async () => {
		await daysLater(1);
		// Deeds belong to the day on which they are done, so the clock moves first.
		did(account(), "heroLevelUp", 5);
		await enter(4);
		await press(row("Hero level-ups: 1"), "btn_claim");
		// The claimed row keeps its place while the screen is open, so that the list does not jump
		// under the finger.
		expect([owned(SILVER), titles()[0]]).toEqual([5, "Hero level-ups: 1"]);
		// Goal 1 is already claimed and gives 54; goal 10 is not reached with 5 level-ups and
		// gives 0.
		expect(ask(3025, { holidaytype: 4, functiontype: 2, taskgoal: 1 })).toBe(54);
		expect(ask(3025, { holidaytype: 4, functiontype: 2, taskgoal: 10 })).toBe(0);
		await enter(4);
		expect(titles()).toEqual([5, 10, 1].map((goal) => `Hero level-ups: ${goal}`));
		await press(row("Hero level-ups: 10"), "btn_go");
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.ZHENRONG);
	});

	test("recharges count singly and in all; month cards don't", async () => {
		await enter(2);
		await recharge(30, 2);
		await recharge(50, 1, MONTH_CARD);
		await press(row("Recharge ¥30 at once"), "btn_claim");
		// After one claim of two, "2/3" are left and the button still offers the second.
		expect([owned(GOLD), texts(row("Recharge ¥30 at once"))]).toEqual([2, expect.arrayContaining(["2/3", "Claim"])]);
		await press(screen(), "btn_hdjrhd1_huodong3");
		// Two recharges of 30 make 60. With the month card's 50 it would read 110.
		expect(says(row("Recharge ¥200 in all"), "lb_progress")).toBe("60/200");
		await press(row("Recharge ¥30 in all"), "btn_claim");
		expect([owned(GOLD), dotted(screen()).includes("btn_hdjrhd1_huodong3")]).toEqual([4, false]);
	});

	test("the logins open at the day that waits; the last one is a choice", async () => {
		ask(3025, { holidaytype: 1, taskgoal: 1 });
		await daysLater(6);
		await enter(1);
		// The last day needs a choice: index 0 is refused, and the claim stays open for the press
		// below.
		expect(ask(3025, { holidaytype: 1, taskgoal: 7, index: 0 })).toBe(0);
		await press(list().cellAtIndex(6), "btn_claim");
		await press(host, "choice2", "btn_ok");
		// Choices count from 1, so the second one sends index 2 and brings the second of the three
		// items below.
		expect(requestsOf(3025)).toMatchObject([{ holidaytype: 1, taskgoal: 7, index: 2 }]);
		expect([70026, 70084, 70033].map(owned)).toEqual([0, 1, 0]);
	});

	test("the exchange asks how many times, and shows the tokens that are left", async () => {
		await has(`4,${SILVER},12;`);
		await enter(1);
		expect(dotted(screen())).toContain("btn_hdjrhd1_jieriduihuan");
		await press(screen(), "btn_hdjrhd1_jieriduihuan");
		const rows = host.springActivityExchangeLayer?.byName("list") as RowList<unknown>;
		await press(rows.cellAtIndex(1), "btn_exchange");
		expect(told()).toBe(STRID.DJUBZ);
		const { coin } = player;
		await press(rows.cellAtIndex(0), "btn_exchange");
		await press(host.batchBuyPropsLayer, "btn_ok");
		// Of 12 tokens 10 are spent, so the 2 that remain no longer pay for an exchange and the
		// dot goes out.
		expect([player.coin - coin, says(host, "lb_hdjrdh1hb1_shuliang")]).toEqual([40_000, "2"]);
		expect(says(rows.cellAtIndex(0), "lb_left")).toBe("Left: 9/10");
		expect(dotted(screen())).not.toContain("btn_hdjrhd1_jieriduihuan");
		// A count of -1 is refused as such, 1 for want of tokens, and 10 because only 9 are left.
		// The limit is checked before the price, as 10 would lack tokens too.
		expect([-1, 1, 10].map((exchangecount) => ask(3026, { exchangeid: 1, exchangecount }))).toEqual([0, 4, 14]);
	});

	test("a tap closes the notice of the gifts", async () => {
		await enter(1);
		await press(screen(), "btn_hdjrhd1_renrenyouli");
		// The last second of the seventh day, today included: the start of the day seven days on,
		// less one second.
		const end = clock.moment(startOfDay(dayOf(clock.now()) + 7) - SECOND);
		// Cuts the year and its dash off and turns the next dash into a slash, which leaves
		// month/day and the time.
		expect(says(host, "lb_hdrryl_shijian")).toBe(end.slice("2026-".length).replace("-", "/"));
		await press(host, "lb_hdrryl_shijian");
		expect(host.springActivityEveryoneGift).toBe(null);
	});
});
