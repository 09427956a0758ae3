/*
 * Plays the soul gathering event on its screens and by direct requests: draws at the altar (5002),
 * the player's record (5001) and the gifts and exchanges (5003). Before each test the roll is set
 * to the unlucky one and the clock moves three days on, to a day when the event runs; afterwards
 * the roll is put back. Direct requests change only the server's account, so a test that mixes
 * them with taps has to enter the screen again to see their effect. Points, coins and the orb
 * carry over from draw to draw, and later steps count on the earlier ones.
 */
import { afterEach, beforeEach, describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Armature, CheckBox, find, Panel, Picture, pt, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { getThingsByStr } from "#model/items";
import { inLocalTime } from "#model/server-day";
import { SOUL_CHARM, SOUL_STONE } from "#model/soul-gathering/soul-draws";
import { SoulRewards } from "#model/soul-gathering/soul-rewards";
import { MSG_juHunActivity_info, MSG_juHunActivity_juHun } from "#msg/soul-gathering";
import { SceneManager } from "#ui/framework/scene-manager";
import { luck } from "../server/chance";
import { clock, HOUR } from "../server/clock";
import { handlers } from "../server/handlers";
import { ask, daysLater, gained, owned, recharge, toIdleScreen } from "./support/events";
import {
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
	sent,
	settled,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, dotted, frames, tap, until } from "./support/player";

/**
 * Both lower the price of 60 ingots for an hour, the first to 54 and the second to 48.
 */
const [TENTH_OFF, FIFTH_OFF] = [70243, 70235];
const [DRAW, CHARM_BOX] = ["btn_hdjh21gn2_juhun", "cb_hdjh21gn3_juhunquan"];
/** Rolls with which the orb rises and two pools pay, and with which it falls and one does. */
const [LUCKY, UNLUCKY] = [() => 0.1, () => 0.9];

const enter = (): Promise<void> => visit(LAYER_ID.JUHUNACTIVITY);
const tab = (page: number): Promise<void> => press(screen(), `btn_hdjh1_huodong${page}`);
const price = (): string => says(screen(), "lb_hdjh21gn2_huafei");
/**
 * Reads the first digit in the picture's file name. It runs two below the server's `soulquality`:
 * 1 is the lowest orb, 3 is orange and 4 is red.
 */
const orb = (): string | undefined => find(screen(), "img_hdjh21gn2_juhundan", Picture).file.match(/\d/)?.[0];
const prizes = (): string[] => texts(host.topJuHunGetRewardsLayer ?? null);

/** To its end; what the pop-up showed. */
async function draw(): Promise<string[]> {
	await press(screen(), DRAW);
	frames(1.5);
	// The texts must be read before the tap, which closes the pop-up and clears the way for the
	// next draw.
	const shown = prizes();
	touches.tap(360, 640);
	return shown;
}

beforeEach(async () => {
	// Assigned directly rather than through a spy, which is why `afterEach` has to put
	// `Math.random` back by hand.
	luck.roll = UNLUCKY;
	await daysLater(3);
});
afterEach(() => {
	luck.roll = Math.random;
});

test("who comes from the home screen sees his ingots, too", async () => {
	await visit(LAYER_ID.MAIN);
	await enter();
	expect(SceneManager.gameLayer?.topInfo.visible).toBe(true);
});

describe("draws", () => {
	test("the idle screen leads to the altar from level 45, and a draw takes 60 ingots for a prize and five points", async () => {
		await has("", { level: 44 });
		await toIdleScreen();
		// One level short, the button is hidden and the server itself refuses with 80.
		expect([shows(screen(), "btn_gjgj0_juhun"), ask(5001)]).toEqual([false, 80]);

		await has("", { level: 45, ingot: 100 });
		await visit(LAYER_ID.MAIN);
		await toIdleScreen();
		await press(screen(), "btn_gjgj0_juhun");
		frames(1);
		expect(await draw()).toEqual(expect.arrayContaining(["Lu Su Fragment", "Soul Coin"]));
		expect([player.ingot, says(screen(), "lb_hdjh1_daoju1"), says(screen(), "lb_hdjh1_daoju2")]).toEqual([
			40,
			"5",
			"5",
		]);
		expect(says(screen(), "lb_hdjh21gn2_cishu")).toBe("VIP 4: 149 ingot draws left today");

		await press(screen(), "btn_hdjh231_liebiao");
		expect(list().cells.map((cell) => says(cell, "lb_hdjh232_xiaohao"))).toEqual(["60"]);
		await visit(LAYER_ID.FUBEN);
		await enter();
		await press(screen(), "btn_hdjh231_liebiao");
		// The list of draws covers only the present visit: after leaving and coming back it is
		// empty, though the server has booked the draw.
		expect(list().entries).toEqual([]);
	});

	test("without ingots or draws nothing is sent, a stone pays all the same, and the draws return the next day", async () => {
		// One ingot short of the price, so the client stops the draw before sending it.
		await has("", { ingot: 59, vipLevel: 0 });
		await enter();
		await press(screen(), DRAW);
		expect([told(), sent()]).toEqual([STRID.YBAOBT, []]);

		await has("", { ingot: 50 * 60 });
		// Fifty draws use up the day's allowance at VIP 0. The tip that follows is JUHUNCSBZ, not
		// the YBAOBT given for too few ingots.
		for (let i = 0; i < 50; i++) ask(5002);
		expect(ask(5002)).toBe(14);
		await has("");
		await visit(LAYER_ID.FUBEN);
		await enter();
		await press(screen(), DRAW);
		expect([told(), sent()]).toEqual([STRID.JUHUNCSBZ, []]);

		await has(`4,${SOUL_STONE},1;`);
		await tab(2);
		await tab(1);
		expect(price()).toBe("1");
		expect(await draw()).toContain("Soul Coin");
		expect([owned(SOUL_STONE), price()]).toEqual([0, "60"]);
		await daysLater(1);
		// The fifty draws and the one paid by a stone give 51 × 5 = 255 points, which stay
		// overnight while the count of draws returns to 0.
		expect(ask(5001)).toMatchObject({ soulcount: 0, soulpoint: 255 });
	});

	test("the orb climbs to red and begins anew; two pools pay together", () => {
		luck.roll = LUCKY;
		const draws = Array.from({ length: 4 }, () => ask(5002) as Record<string, string>);
		// The orb starts at 3 and rises by one with each lucky draw. The fourth draw is made at
		// red, 6, so it pays out and sets the orb back to 3.
		expect(draws.map(({ soulquality }) => soulquality)).toEqual([4, 5, 6, 3]);
		expect(draws[3]?.rewardtype).toBe("1;2;");
		expect(draws[3]?.rewardstr).toBe("16,280001,5;33,0,100;4,70021,6;16,280004,5;");
		// Ties two tables together: the first prize of each pool must be the item numbered 200000
		// plus the pool's `xingxiang`.
		for (const { xingxiang, prizes } of DataManager.getBaseSoulRewardInfoById.all())
			expect(getThingsByStr(prizes)[0]?.id).toBe(200_000 + Number(xingxiang));
	});

	test("the charm lights orange and its pools, and is spent only below orange", async () => {
		await enter();
		await press(screen(), CHARM_BOX);
		// Without a charm the box does not stay ticked and the orb keeps its colour.
		expect([told(), orb(), find(screen(), CHARM_BOX, CheckBox).selected]).toEqual([STRID.JHQBZ, "1", false]);

		await has(`4,${SOUL_CHARM},2;`);
		await press(screen(), CHARM_BOX, "pool2");
		const lit = find(screen(), "light", Armature).toWorld(pt(0, 0)).x;
		// The light must stand at the orange orb, 30 to the right of its panel's left edge.
		expect([orb(), lit - find(screen(), "img_hdjh21gn3_juhundan3", Panel).worldRect.x]).toEqual(["3", 30]);
		expect(texts(host.topJuHunRewardsPreviewLayer)).toContain("Ma Chao Fragment");
		await press(host, "btn_hdjhjlyl_guanbi");

		luck.roll = LUCKY;
		expect(await draw()).toContain("Guo Jia Fragment");
		expect([orb(), says(screen(), "lb_hdjh21gn3_shuoming5")]).toEqual(["4", STRID.WJBCJB]);
		await draw();
		// The second draw was made at red, where the charm is not spent, so one of the two is
		// left. The orb then fell to the lowest, and the box that is still ticked lifts it to
		// orange again.
		expect([orb(), owned(SOUL_CHARM)]).toEqual(["3", 1]);
		luck.roll = UNLUCKY;
		await draw();
		expect(requestsOf(5002)).toMatchObject([{ issoulitem: 1 }, { issoulitem: 0 }, { issoulitem: 1 }]);
		// The third draw spends the last charm, so the box unticks itself and the orb shows its
		// true colour.
		expect([orb(), find(screen(), CHARM_BOX, CheckBox).selected]).toEqual(["1", false]);
	});

	test("the prizes come when no pool is named, and at once for a player who leaves", async () => {
		await enter();
		const honest = handlers.get(5002) ?? expect.unreachable();
		// Keeps the real result but names a pool that the altar does not have, so the prizes have
		// to appear without a pool to light.
		handlers.set(5002, (request) => ({ ...(honest(request) as object), rewardtype: "9;" }));
		const shown = await draw();
		// Put back before the expectation, so that a failing one cannot leave the altered handler
		// to later tests.
		handlers.set(5002, honest);
		expect(shown).toContain("Soul Coin");

		// A bare tap, since the test has to act while the draw is still playing: the points have
		// arrived but the prizes are not shown yet.
		tap(screen(), DRAW);
		await until("the second draw", () => says(screen(), "lb_hdjh1_daoju2") === "10");
		expect(prizes()).toEqual([]);
		SceneManager.showLayer(LAYER_ID.FUBEN);
		expect(prizes()).toContain("Soul Coin");
	});

	test("a draw whose reply is lost shows in the points; without a record none is sent", async () => {
		refuseNext(5001, 62);
		await enter();
		await press(screen(), DRAW);
		expect([told(), sent(), dotted(screen())]).toEqual([STRID.HDWKQT, [], []]);

		// Entering again asks for the record anew, this time with success.
		await visit(LAYER_ID.FUBEN);
		await enter();
		loseNextReply(5002);
		await press(screen(), DRAW);
		await caughtUp();
		// The answer to the draw itself did not come, so the five points can only stem from the
		// record fetched afterwards.
		expect([says(screen(), "lb_hdjh1_daoju2"), MSG_juHunActivity_juHun.serverInfo]).toEqual(["5", null]);
	});
});

test("a token lowers the price for an hour, and a second one asks first", async () => {
	// With 107 ingots a draw at 48 leaves 59: enough for the later price of 54, but one short of
	// the full 60 once the hour is over.
	await has(`4,${FIFTH_OFF},1;4,${TENTH_OFF},1;`, { ingot: 107 });
	await enter();
	await press(screen(), "btn_hdjh21gn1_zhekou");
	await press(host, "token2");
	expect([price(), says(screen(), "lb_hdjh21gn1_shijian")]).toEqual(["48", "01:00:00"]);
	await draw();
	expect(player.ingot).toBe(59);

	await press(screen(), "btn_hdjh21gn1_zhekou");
	await press(host, "token2");
	expect(told()).toBe(STRID.DJUBZT);
	await press(host, "token1");
	expect(texts(host).join()).toContain("discount of 20% still runs for 60 minutes");
	// The running discount makes the client ask first, so the one 1504 is still that of the first
	// token.
	expect(requestsOf(1504)).toHaveLength(1);
	await press(host, "btn_tzyzgqxtts_queding");
	expect([price(), owned(TENTH_OFF)]).toEqual(["54", 0]);

	clock.advance(HOUR);
	await has("");
	await press(screen(), DRAW);
	expect([told(), sent()]).toEqual([STRID.YBAOBT, []]);
	frames(1);
	expect([price(), shows(screen(), "img_hdjh21gn1_zhekoudi")]).toEqual(["60", false]);
});

describe("gifts", () => {
	test("a recharge makes its row claimable, once", async () => {
		await enter();
		await tab(2);
		await press(row("Recharge ¥30 at once"), "btn_go");
		expect(host.popUps).toHaveLength(1);
		host.popUps[0]?.remove();
		await recharge(30);
		expect(dotted(screen())).toEqual(["btn_hdjh1_huodong2"]);
		await press(row("Recharge ¥30 at once"), "btn_claim");
		expect([owned(SOUL_STONE), says(row("Recharge ¥30 at once"), "lb_note")]).toEqual([3, "Left: 4/5"]);
		// The row is done, but the stones it gave can now pay for draws, so the dot moves to the
		// altar's tab.
		expect(dotted(screen())).toEqual(["btn_hdjh1_huodong1"]);
		// One recharge is good for one claim, even with 4 of 5 left.
		expect(ask(5003, { activitytype: 2, rewardid: 30 })).toBe(14);
	});

	test("a points row returns the next day, a row of spent ingots does not", async () => {
		const stamp = (): string => says(row("Reach 10 points"), "lb_stamp");
		await enter();
		await draw();
		// Two draws are needed: they make 10 points and spend 120 ingots, enough for both rows.
		await draw();
		await tab(3);
		await press(row("Spend 100 ingots"), "btn_claim");
		await tab(4);
		await press(row("Reach 10 points"), "btn_claim");
		expect([gained(), stamp()]).toEqual([
			expect.stringContaining("Soul Discount, 10%"),
			inLocalTime("At {0:00}", clock.now()),
		]);
		expect(ask(5003, { activitytype: 1, rewardid: 1 })).toBe(54);

		// This is the event's last day, as the exchange test finds it closed one day later. The
		// points row can be claimed once more, but then reads "Claimed" instead of the hour of its
		// return.
		await daysLater(3);
		await toIdleScreen();
		await enter();
		await tab(4);
		await press(row("Reach 10 points"), "btn_claim");
		expect([owned(TENTH_OFF), stamp()]).toEqual([2, "Claimed"]);
		expect(ask(5003, { activitytype: 3, rewardid: 1 })).toBe(54);
	});

	test("an exchange takes its coins; those that are left outlast the event, the points do not", async () => {
		await has("33,0,35;32,0,50;");
		await enter();
		await tab(5);
		await press(row("Break Stone"), "btn_exchange");
		// The offer costs 20 of the 35 coins, so this second tap must not lead to a request; asked
		// directly, the server refuses with 4.
		await press(row("Break Stone"), "btn_exchange");
		await settled();
		expect([MSG_juHunActivity_info.serverInfo?.soulticket, says(row("Break Stone"), "lb_left")]).toEqual([
			15,
			"Left: 9/10",
		]);
		expect([requestsOf(5003).length, ask(5003, { activitytype: 4, rewardid: 1 })]).toEqual([1, 4]);

		// Four days on the event is closed and the record is refused with 62. Ten days later it
		// runs again with the 15 coins kept, while the points and the exchange counts start
		// afresh.
		await daysLater(4);
		expect(ask(5001)).toBe(62);
		await daysLater(10);
		expect(ask(5001)).toMatchObject({ soulticket: 15, soulpoint: 0, soulexchange: "" });
	});

	test("the ingots of an exchange count as spent at once, and the list stays where it was", async () => {
		await has("33,0,2500;", { ingot: 2000 });
		await enter();
		await tab(5);
		const offers = list();
		offers.centerRow(9);
		frames(0.5);
		// Read only after the scrolling has come to rest, or the comparison below would measure
		// the movement.
		const place = offers.offset.y;
		await press(offers.cellAtIndex(9) ?? expect.unreachable(), "btn_exchange");
		await settled();
		expect([dotted(screen()), offers.offset.y]).toEqual([["btn_hdjh1_huodong3"], place]);
	});

	test("tiers stand claimable, open, exhausted; one that is claimable beyond its limit among the open ones", () => {
		// Each entry holds the amount, the times paid and the times claimed; a blank one is
		// skipped and one without the third number gives nothing to claim. 648 has one open claim
		// and leads, 6 with 5 of 5 is exhausted and goes last. 288 has 4 - 3 = 1 left but is past
		// its limit, so it keeps its place by amount among the open tiers, and amounts without an
		// entry count as 0.
		const tiers = SoulRewards.getSoulPayInfo({ soulpay: "6,5,5;;30,1;288,4,3;648,1,0;" });
		expect(tiers.map(({ paynum, canGetNum }) => `${paynum}:${canGetNum}`).join()).toBe(
			"648:1,30:0,50:0,128:0,288:1,548:0,6:0",
		);
	});
});
