/** Flash sale, group buy, new shop and the hero pass, played by taps. */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Bar, Button, find } from "#kit";
import { ActivityManage } from "#model/activity/activity-manage";
import { MSG_ID_LEVEL_ONLINE } from "#msg/idle";
import { SceneManager } from "#ui/framework/scene-manager";
import { clock, DAY } from "../server/clock";
import { handlers, REFUSED } from "../server/handlers";
import { fromPlayers } from "../server/registry";
import { ask, daysLater, gained, owned, recharge, titles } from "./support/events";
import {
	account,
	has,
	host,
	loseNextReply,
	overAll,
	player,
	press,
	refuseNext,
	refusing,
	row,
	rowAt,
	says,
	screen,
	sent,
	settled,
	shownIn,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, dotted, frames } from "./support/player";

const STONE = 70018;
const BUY = "btn_hdxstg3_goumai";
const tier = (n: number): string => `btn_hdxstg1_huodong${n}`;
const here = (): number => SceneManager.getCurLayerId();

/**
 * The days pass before the home screen is visited, as its buttons depend on the day. After the
 * press, here() is the sale's own layer, which is visited once more so that it stands there with
 * its data.
 */
async function openFromHome(days: number, button: string): Promise<void> {
	await daysLater(days);
	await visit(LAYER_ID.MAIN);
	await press(screen(), button);
	await visit(here());
}

test("a sale that begins while the home screen stands open has its button there", async () => {
	const buttons = ["btn_zjm_tuangou", "btn_zjm_xinshangdian"];
	const offered = () => buttons.filter((name) => shownIn(screen()).some((node) => node.name === name));
	await visit(LAYER_ID.MAIN);
	expect(offered()).toEqual([]);
	// The days add up: the second step leads to day 8. Only the new shop is offered by then, so
	// the button of the group buy must also have gone.
	for (const [days, button] of [
		[1, buttons[0]],
		[7, buttons[1]],
	] as const) {
		await daysLater(days);
		expect(offered()).toEqual([button]);
	}
});

test("one that begins while the patrol stands open has its button there before the next fight", async () => {
	await visit(LAYER_ID.FUBEN);
	const offered = () => shows(screen(), "btn_gjgj0_tuangou");
	expect(offered()).toBe(false);
	// The patrol's own request is refused while the days pass, so the button can't owe its
	// appearance to a successful reply to it.
	await refusing(Number(MSG_ID_LEVEL_ONLINE), REFUSED, () => daysLater(5));
	expect(offered()).toBe(true);
});

describe.each([
	{ sale: "flash sale", days: 5, button: "btn_zjm_qianggou", condition: "Opens at 300 points", over: STRID.HDYJS },
	{ sale: "group buy", days: 1, button: "btn_zjm_tuangou", condition: "300 ingots in total", over: STRID.HDZWKQ },
])("the $sale", ({ days, button, condition, over }) => {
	beforeEach(() => openFromHome(days, button));

	test("a locked tier tells its condition, and opens with a recharge", async () => {
		const first = titles();
		// A recharge of 6 gives 60 points, which is short of the 300 for the second tier.
		await recharge(6);
		await press(screen(), tier(2));
		// The locked tier must not be entered, so the goods of the first one are still listed.
		expect([told(), titles()]).toEqual([expect.stringContaining(condition), first]);
		// Four more make five recharges, 5 × 60 = 300, which is just enough.
		await recharge(6, 4);
		await press(screen(), tier(2));
		expect(says(screen(), "lb_hdxstg1_jindu")).toBe("Points: 300");
		const [name = ""] = titles();
		// The price is read from the row itself, so the test holds for whichever good comes first.
		const [ingots, price] = [player.ingot, Number(says(row(name), "lb_hdxstg3_jiage1"))];
		await press(row(name), BUY);
		// The name is missing from the first tier's goods, which proves that the tab really
		// changed. With more left to buy, the good keeps its place at the top.
		expect([first.includes(name), ingots - player.ingot, titles()[0], gained()]).toEqual([
			false,
			price,
			name,
			expect.stringContaining(name),
		]);
	});

	// The points are earned while another layer is open, so the sale must ask again when it is
	// shown once more.
	test("whoever comes back reads the points that he has earned elsewhere", async () => {
		await visit(LAYER_ID.MALL);
		await recharge(6, 5);
		SceneManager.showLastLayer();
		await settled();
		expect(says(screen(), "lb_hdxstg1_jindu")).toBe("Points: 300");
	});

	test("a good that is bought out goes last, also when the last reply is lost", async () => {
		const [name = ""] = titles();
		// Buys until a single one is left; the number is the beginning of the "left" label, and
		// parseInt ignores the words after it.
		for (let left = Number.parseInt(says(row(name), "lb_hdxstg3_tiaojian"), 10); left > 1; left--) {
			await press(row(name), BUY);
			frames(2);
		}
		// The two sales buy with different messages: the flash sale, which opens on day 5, with
		// 3042 and the group buy with 2477. Since only the reply is lost, the good has been sold,
		// and the client has to find that out by itself.
		loseNextReply(days === 5 ? 3042 : 2477);
		await press(row(name), BUY);
		await caughtUp();
		expect([
			titles().at(-1),
			says(row(name), "lb_hdxstg3_tiaojian"),
			find(row(name), BUY, Button).touchEnabled,
		]).toEqual([name, "0 left", false]);
	});

	test("without VIP, without ingots, and after its end, a purchase is refused in words", async () => {
		const sale = here();
		await has("", { ingot: 1, vipLevel: 0 });
		// Leaving and coming back draws the goods anew, with the lowered VIP level.
		await visit(LAYER_ID.MAIN);
		await visit(sale);
		expect(texts(rowAt(2))).toContain("From VIP 1");
		await press(screen(), BUY);
		expect(told()).toBe(STRID.YBAOBZ);
		// The screen has not heard of it yet.
		clock.advance(4 * DAY);
		await press(screen(), BUY);
		// It may hear so at once, and say that, too.
		expect(overAll().flatMap((tip) => texts(tip))).toContain(over);
	});
});

test("the server sells nothing of a closed tier, above the VIP level or beyond the limit", async () => {
	await daysLater(1);
	await has("", { vipLevel: 0 });
	// The id of the running event has to come from the server, as each purchase names it.
	const { activityId } = (ask(2476) as { groupbuy: { activityId: number } }).groupbuy;
	const buy = (what: string) => ask(2477, { shopInfo: `${activityId},${what}` });
	// The orders run in sequence, and {} is a success. The tier at 300 points is closed (83), shop
	// 3 needs a VIP level (28), and shop 1 may be bought twice, so the third time is refused (38).
	expect(["300,4", "0,4", "0,3", "0,1", "0,1", "0,1"].map(buy)).toEqual([83, 0, 28, {}, {}, 38]);
	await daysLater(4);
	expect([4, 13].map((groupid) => ask(3042, { groupid }))).toEqual([83, 0]);
	await daysLater(3);
	// Five a day is the limit: six at once are too many (127), five pass, and after them even one
	// more is refused. Negative and unreadable amounts get 0 and don't use up the limit.
	expect(["1,6", "1,-1", "1,x", "9,1", "1,5", "1,1"].map((buyShop) => ask(2479, { buyShop }))).toEqual([
		127,
		0,
		0,
		126,
		{},
		127,
	]);
});

test.each([
	["broken JSON", '{"0": [', [], [false, false, false, false]],
	[
		"a single tier at 0",
		'{"0": [{"shopid": 1, "item": "4,70018,1;", "buycount": 1}]}',
		["Break Stone"],
		[true, false, false, false],
	],
])("a group buy with %s has closed tabs and an empty bar", async (_what, groupBuyInfo, goods, open) => {
	// The real handler is put back right after the visit, so that the made-up reply reaches this
	// screen only and no later test.
	const honest = handlers.get(2476) ?? expect.unreachable();
	// The player's own record is broken JSON in both cases, so even the readable event has to cope
	// without it.
	handlers.set(2476, () => ({ state: 1, groupbuy: { amount: 50, groupBuyInfo, roleGroupBuyInfo: "{" } }));
	await visit(LAYER_ID.NEWGROUPON);
	handlers.set(2476, honest);
	// Tapping a closed tab must leave the list as it was.
	await press(screen(), tier(3));
	expect([titles(), [1, 2, 3, 4].map((n) => find(screen(), tier(n), Button).bright)]).toEqual([goods, open]);
	expect(find(screen(), "pb_hdxstg1_jindu", Bar).percent).toBe(0);
});

test("the new shop: three bought are three got, limits are daily, and a recharge opens what needs a VIP level", async () => {
	await openFromHome(8, "btn_zjm_xinshangdian");
	await press(row("Break Stone"), "btn_buy");
	await press(host.buyPropsLayer, "btn_plus1", "btn_plus1", "btn_ok");
	// Two taps on plus make three: 3 × 10 stones are 30, for 3 × 16 = 48 ingots.
	expect([owned(STONE), player.ingot, gained()]).toEqual([30, 2350 - 48, expect.stringContaining("30")]);
	expect(says(row("Break Stone"), "lb_left")).toBe("2 left today");
	// A code without a text of its own must still be told, with its number.
	refuseNext(2479, 77);
	await press(row("Break Stone"), "btn_buy");
	await press(host.buyPropsLayer, "btn_ok");
	expect([told(), says(row("Orange Armoury Chest"), "lb_left")]).toEqual(["Unknown error 77", "From VIP 5"]);
	// The new day restores all five stones, and the recharge lifts the VIP level far enough for
	// the chest.
	await daysLater(1);
	await recharge(648);
	expect(["Break Stone", "Orange Armoury Chest"].map((name) => says(row(name), "lb_left"))).toEqual([
		"5 left today",
		"1 left today",
	]);
});

test("several purchases multiply every entry of what is shown", async () => {
	await daysLater(8);
	const honest = handlers.get(2478) ?? expect.unreachable();
	handlers.set(2478, () => ({
		state: 1,
		shopinfo: [{ shopId: 1, item: "4,70018,10;4,70017,7;", price: 1, buycount: 5 }],
	}));
	await visit(LAYER_ID.NEWSHOP);
	handlers.set(2478, honest);
	await press(row("Break Stone"), "btn_buy");
	await press(host.buyPropsLayer, "btn_plus1", "btn_ok");
	// Two purchases of 10 and 7 are shown as 20 and 14; multiplying only the first entry would
	// leave the 7.
	expect(gained().match(/\d+/g)).toEqual(["20", "14"]);
});

test.each([
	[5, "btn_zjm_qianggou"],
	[1, "btn_zjm_tuangou"],
	[8, "btn_zjm_xinshangdian"],
])("an event that has ended behind its button says so (day %i, %s)", async (days, button) => {
	await daysLater(days);
	await visit(LAYER_ID.MAIN);
	// The home screen was drawn while the event ran, so its button is still there when the time
	// jumps four days ahead. The press must be answered in words, and no layer may open.
	vi.spyOn(Date, "now").mockReturnValue(Date.now() + 4 * 86_400_000);
	await press(screen(), button);
	expect([told(), here()]).toEqual([STRID.HDYJS, LAYER_ID.MAIN]);
});

describe("the hero pass", () => {
	const [BUY_PASS, LEVELS, DAYS] = ["btn_hdsjsj1_goumai", "btn_hdsjsj1_huodong1", "btn_hdsjsj1_huodong2"];

	test("it prompts at VIP 2; at VIP 3 it is bought, and pays for days and levels", async () => {
		await has("", ({ roleinfo, roletank }) => {
			// VIP 2 is one level short of the pass, while heroes of level 30 already fulfil the
			// rows for 20 and 30.
			roleinfo.vipLevel = 2;
			for (const hero of roletank) hero.tankLevel = 30;
		});
		await visit(LAYER_ID.TANK_UPGRADE_REWARDS);
		// A fulfilled row still says that the pass isn't bought. The server refuses the purchase
		// (28) and a daily reward without the pass (62).
		expect([says(row("A hero of Lv. 20"), "lb_unreached"), ask(3053), ask(3055)]).toEqual([STRID.WGM, 28, 62]);
		await press(screen(), BUY_PASS);
		// The prompt names all that the pass can pay, 36075, and nothing is sent to the server.
		expect([sent(), texts(host.popUps.at(-1)).join(" ")]).toEqual([[], expect.stringContaining("36075")]);
		host.popUps.at(-1)?.remove();

		await has("", { vipLevel: 3 });
		const price = Number(says(screen(), "lb_price"));
		await press(screen(), BUY_PASS);
		await press(screen(), DAYS);
		await press(row("The first day"), "btn_claim");
		// The first day pays 75 stones and its row leaves the top. A second claim on the same day
		// is refused with 90.
		expect([player.ingot, owned(STONE), titles()[0], ask(3055)]).toEqual([2350 - price, 75, "2 days of play", 90]);

		await press(screen(), LEVELS);
		// The higher level is claimed first, as the claims don't depend on their order.
		for (const level of [30, 20]) await press(row(`A hero of Lv. ${level}`), "btn_claim");
		// The two levels add 900 to the 75 of the first day. Claimed and outstanding, 975 + 35100,
		// make up the 36075 that the prompt promised.
		expect([owned(STONE), says(screen(), "lb_hdsjsj1_yiling"), says(screen(), "lb_hdsjsj1_keling")]).toEqual([
			975,
			"975",
			"35100",
		]);
		// With everything within reach claimed, no red dot may remain on this screen, nor on its
		// button at home.
		expect([ask(3054, { id: 10001 }), ask(3054, { id: 10003 }), dotted(screen())]).toEqual([54, 22, []]);
		await visit(LAYER_ID.MAIN);
		expect(dotted(screen())).not.toContain("btn_zjm_shengji");
	});

	test("days of play count, not days of the calendar, up to the last one", async () => {
		// Buys the pass; without it each claim below would get 62.
		ask(3053);
		const next: unknown[] = [];
		for (let day = 0; day < 7; day++) {
			// Two claims on each day of play: the first must pay and the second must not.
			next.push(ask(3055), ask(3055));
			// He stays away for a day, on which somebody else looks at all players.
			clock.advance(DAY);
			fromPlayers((one) => one);
			await daysLater(1);
		}
		// Two calendar days pass in each round, yet the reward's id rises by one only, from 10010
		// to 10011.
		expect(next.slice(0, 4)).toEqual([{ loginRewardInfo: 10010 }, 90, { loginRewardInfo: 10011 }, 90]);
		// The seventh claim answers -1, as no reward follows it. After that the refusal is 0
		// instead of 90.
		expect([next.slice(-2), owned(STONE)]).toEqual([[{ loginRewardInfo: -1 }, 0], 1975]);
		await visit(LAYER_ID.TANK_UPGRADE_REWARDS);
		await press(screen(), DAYS);
		expect(says(row("The first day"), "lb_note")).toBe("Progress: 1/1");
	});

	test("opened before the activities have answered, it asks, and does not offer a bought pass", async () => {
		Object.assign(account().pass, { partnerPass: 1, partnerPassLogin: 1 });
		// The pass is set on the server only; the client's model still says that there is none,
		// and a screen that believed it would offer the pass again.
		expect(ActivityManage.activitydata.partnerPass).toBe(0);
		// Shown without waiting for any answer, unlike visit(), so the next line sees the screen
		// before it knows. Until then it must not show the button.
		SceneManager.showLayer(LAYER_ID.TANK_UPGRADE_REWARDS);
		expect(shows(screen(), BUY_PASS)).toBe(false);
		await visit(here());
		expect([shows(screen(), BUY_PASS), shows(screen(), "pl_hdsjsj1_yigoumai")]).toEqual([false, true]);
	});
});
