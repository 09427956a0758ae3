/*
 * Plays the terrace by taps against the test server, from buying hammers through strikes, guards
 * and floors to resets, the discount shop and the camp ranking. Tests that need a run under way
 * set it up with `running`, which writes it into the server's account before the layer is visited,
 * so that the screen opens with it. `strike` then fixes the server's luck and taps a box, and the
 * outcome is read from the screen, the client's `player` and the account. Where a button would not
 * let a request through, `send` puts it to the server directly, to show that the server holds the
 * same rule.
 */
import { expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { announce, Button, find, type Node, Panel, Picture, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { RECHARGE_ARRIVED } from "#model/recharge/vip-chong-zhi-manager";
import { discountGoodsOf, fullPriceOf } from "#model/terrace/discount-goods";
import { BOX_STATUS, isClosed, MODEL_ID, Terrace } from "#model/terrace/terrace";
import { SceneManager } from "#ui/framework/scene-manager";
import type { RowList } from "#ui/widgets/row-list";
import type { Account } from "../server/accounts";
import { luck, seeded } from "../server/chance";
import { clock, DAY, WEEK } from "../server/clock";
import { campPoints } from "../server/features/terrace-camps";
import { turnUpOffer } from "../server/features/terrace-shop";
import { handlers } from "../server/handlers";
import {
	account,
	has,
	holdNextReply,
	host,
	loseNext,
	loseNextReply,
	newPlayer,
	player,
	press,
	refuseNext,
	rowAt,
	says,
	screen,
	sent,
	settled,
	shows,
	sitThroughFight,
	swipe,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { caughtUp, frames } from "./support/player";

const { BOX_KEY, BOX_BESTGOODS, BOX_SHOP, BOX_BOSS, BOX_MONSTER, BOX_GOODS } = BOX_STATUS;
/**
 * Box n holds entry n - 1, so tests choose a box by what they need: 1 the key, 2 the best goods, 3
 * a shop offer, 4 the boss, 5 a monster, 6 to 9 ordinary goods.
 */
const HOLDS = [BOX_KEY, BOX_BESTGOODS, BOX_SHOP, BOX_BOSS, BOX_MONSTER, BOX_GOODS, BOX_GOODS, BOX_GOODS, BOX_GOODS];
/**
 * Values for the server's luck: 0 opens a box at one blow, 0.96 cracks it, 0.99 leaves it as it
 * was. A second 0.96 opens a box that is already cracked.
 */
const ROLL = { opens: 0, cracks: 0.96, holds: 0.99 };
/**
 * The first button has two uses: with the key it goes on to the next floor, without key and
 * hammers it changes destiny.
 */
const [GO_ON, RESET] = ["btn_tqt2_gaiming", "btn_tqt2_chongzhi"];

const hammers = (): string => says(screen(), "lb_tqt2_shuliang");
const isOn = (name: string): boolean => find(screen(), name, Button).touchEnabled;
/**
 * Lists what the visible box pictures show, in box order. Hidden ones drop out through the empty
 * array, and the file name is cut to the part between its last underscore and ".png", such as
 * "yaoshi".
 */
const finds = (): string[] =>
	HOLDS.map((_, i) => `img_tqt2bx_baoxiang${i + 1}`).flatMap((name) =>
		shows(screen(), name) ? find(screen(), name, Picture).file.replace(/.*_|\.png/g, "") : [],
	);
/**
 * Counts what the client's bag holds, which can lag behind the account; an item that is not there
 * counts as 0.
 */
const stock = (itemId: number): number => player.itemList.find((item) => item.itemId === itemId)?.itemNum ?? 0;
const send = (...request: Parameters<ReturnType<typeof peer>>) => peer(DataManager.uid)(...request);

/** A run with ten hammers, whose boxes hold `HOLDS`. */
async function running(change: Partial<Account["terrace"]> = {}): Promise<Account["terrace"]> {
	// The account's own terrace object is changed and returned, so a test can read later changes
	// from it. `HOLDS` is copied to keep the constant out of the server's reach, and `change`
	// comes last so that it can override the defaults.
	const run = Object.assign(account().terrace, { pack: 10, hammernum: 10, holds: [...HOLDS] }, change);
	await visit(LAYER_ID.TONGQUETAI);
	return run;
}

async function strike(box: number, roll = ROLL.opens): Promise<void> {
	// The fixed roll stays in force after the strike, for whatever else draws luck, until the next
	// strike sets another.
	vi.spyOn(luck, "roll").mockReturnValue(roll);
	await press(screen(), `btn_tqt2bx_baoxiang${box}`);
	frames(0.5);
}

async function agree(question: string): Promise<void> {
	// The question is checked before it is confirmed, so a wrong warning fails the test even if
	// its button would do the same.
	expect(texts(host.systemHintLayer)).toContain(question);
	await press(host.systemHintLayer, "btn_tzyzgqxtts_queding");
}

function tapAway(): void {
	touches.tap(360, 200);
	frames(1.2);
}

test("a package is refused to the poor, and bought once the money has come; never twice", async () => {
	// One coin and one ingot short of the prices. Both are refused by the client alone, as nothing
	// is sent.
	await has("", { coin: 1_999_999, ingot: 49 });
	await visit(LAYER_ID.TONGQUETAI);
	for (const [n, tip] of [STRID.YBIBZ, STRID.YBAOBZ].entries()) {
		await press(screen(), `btn_tqtxzms_goumai${n + 1}`);
		expect([told(), sent()]).toEqual([tip, []]);
	}
	await has("", { ingot: 50 });
	await press(screen(), "btn_tqtxzms_goumai2");
	expect([hammers(), player.ingot, texts(screen()).includes("Choose your hammers")]).toEqual(["10", 0, false]);
	// Money is no longer the obstacle, so the refusal of a second package comes from the one
	// already bought; the ingots stay at 500.
	await has("", { ingot: 500 });
	expect([send("4901", { chooseid: 3 }), account().role.roleinfo.ingot]).toEqual([0, 500]);
});

test("strikes leave a box whole, crack it and open it, each for a hammer, until none is left", async () => {
	// Five hammers: four go on box 1, which is cracked and then opened by the second crack, the
	// fifth opens box 2, and none is left for box 9.
	await running({ hammernum: 5 });
	const strikes = [
		[ROLL.holds, STRID.HYHNWN],
		[ROLL.cracks, STRID.JYJYKL],
		[ROLL.holds, STRID.ZJBJY],
		[ROLL.cracks, STRID.GXNCGW],
	] as const;
	for (const [n, [roll, tip]] of strikes.entries()) {
		expect(isOn("btn_tqt2bx_baoxiang1")).toBe(true);
		await strike(1, roll);
		expect([told(), hammers()]).toEqual([tip, String(4 - n)]);
	}
	const stones = stock(70012);
	await strike(2);
	expect([finds(), stock(70012) - stones, isOn("btn_tqt2bx_baoxiang1")]).toEqual([["yaoshi", "zuiyou"], 5, false]);
	expect(texts().join()).toContain("Destiny Stone");
	frames(4);
	await strike(9);
	expect([told(), send("4903", { boxid: 9 })]).toEqual([STRID.CZSLBZ, 91]);
});

test("guards lock the terrace until their fight begins; a refusal, a lost reply or a fight without a report do not", async () => {
	// The fight itself is replaced by nothing, so the test can see when it would begin without
	// leaving the terrace.
	const showFight = vi.spyOn(SceneManager, "showFight").mockImplementation(() => {});
	await running();
	refuseNext(4903, 0);
	await strike(5);
	expect([told(), isOn(RESET)]).toEqual([STRID.ZXZSB, true]);
	loseNextReply(4903);
	await strike(6);
	await caughtUp();
	// Ten hammers less one: the refused strike cost nothing, while the one with the lost reply did
	// count on the server.
	expect([finds(), hammers(), isOn(RESET)]).toEqual([["wupin"], "9", true]);

	const honest = handlers.get(4903) ?? expect.unreachable();
	// A won boss fight that carries no report: there is nothing to show, so the terrace must not
	// stay locked waiting for it. The real handler goes back right after the strike.
	handlers.set(4903, () => ({ boxtype: BOX_BOSS, hammerusenum: 2, battleresult: 2, battlereward: "6,0,5;" }));
	await has("");
	await strike(4);
	handlers.set(4903, honest);
	expect([isOn("btn_tqt2bx_baoxiang5"), sent()]).toEqual([true, ["4903"]]);

	await strike(5);
	// The lock is already on while the fight has not begun; within the next second it is called,
	// exactly once.
	expect([told(), isOn(RESET), isOn("btn_tqt2bx_baoxiang1"), showFight.mock.calls.length]).toEqual([
		STRID.GXNCGY,
		false,
		false,
		0,
	]);
	frames(1);
	expect([showFight.mock.calls.length, DataManager.battleType, DataManager.battleInfo]).toEqual([
		1,
		17,
		{ result: 1, reward: "6,0,50000;" },
	]);

	// Far up, the guards win.
	Object.assign(account().terrace, { floor: 200 });
	// The coins are noted first, to show that a lost fight pays nothing.
	const { coin } = account().role.roleinfo;
	expect(send("4903", { boxid: 4 })).toMatchObject({ battleresult: 0, battlereward: "" });
	expect(account().role.roleinfo.coin).toBe(coin);
});

test("what a box held is told to a player who has left before the reply", async () => {
	await running();
	// The reply has to be held before the strike is sent; `arrive` lets it through once the player
	// is on another screen.
	const arrive = holdNextReply(4903);
	await strike(2);
	await visit(LAYER_ID.PACKAGE);
	expect(texts().join()).not.toContain("Destiny Stone");
	await arrive();
	expect(texts().join()).toContain("Destiny Stone");
});

test.each([
	["leaves", async () => SceneManager.showLayer(LAYER_ID.PACKAGE)],
	["has lost the refresh", caughtUp],
])("guards fight a player who %s meanwhile", async (_what, meanwhile) => {
	await running();
	// The refresh after the strike is dropped in both cases, so the fight cannot depend on it.
	loseNext(1101);
	await strike(5);
	await meanwhile();
	expect((await sitThroughFight()).length).toBeGreaterThan(0);
});

test("the key pays the floor with the player's VIP extras, brings hammers and points, and moves strip and boxes on", async () => {
	await running({ floor: 2 });
	// Without the key the way on is closed on both sides, the button and the server.
	expect([isOn(GO_ON), send("4906")]).toEqual([false, 94]);
	await strike(1);
	const { coin } = player;
	await press(screen(), GO_ON);
	await agree(STRID.HYCZKW);
	const paid = host.topBPTGetPassRewardsLayer as Node;
	expect([1, 2, 3, 4].map((n) => shows(paid, `img_tqttgjl_yihuode${n}`))).toEqual([true, true, false, false]);
	expect([stock(70017), player.coin - coin, stock(70015), campPoints.placeOf(account()).score]).toEqual([
		40, 80_000, 0, 20,
	]);

	const strip = find(screen(), "slv_tqt3_ditu", Panel).children[0] as RowList<unknown>;
	const corner = find(screen(), "img_tqt2_pingtai1", Panel);
	// The resting place is noted before the move. Part of the way through, the corner is off it
	// and the strip lies between 0 and -143; afterwards the corner is home again and the strip
	// rests at -143.
	const home = corner.x;
	touches.tap(360, 200);
	frames(0.3);
	expect([corner.x > home, strip.offset.x > -143, strip.offset.x < 0]).toEqual([true, true, true]);
	frames(1);
	// One of the ten hammers found the key, and the nine left over and ten new ones make 19.
	expect([corner.x, strip.offset.x, finds(), hammers(), isOn(GO_ON)]).toEqual([
		expect.closeTo(home),
		-143,
		[],
		"19",
		false,
	]);
	// Both sides are sorted because the new floor may deal the same contents in another order.
	expect(account().terrace.holds.toSorted()).toEqual(HOLDS.toSorted());
});

test("the last floor is claimed once, and then reads as passed", async () => {
	// The single hammer finds the key, so no hammers are left over and no question has to be
	// answered before the claim.
	await running({ floor: 10, hammernum: 1 });
	await strike(1);
	expect(says(screen(), "lb_tqt2_gaiming")).toBe(STRID.LQTGJL);
	await press(screen(), GO_ON);
	tapAway();
	expect([says(screen(), "lb_tqt2_gaiming"), isOn(GO_ON), finds(), send("4906"), stock(70033)]).toEqual([
		STRID.YTG,
		false,
		["yaoshi"],
		0,
		1,
	]);
});

test("without key and hammers, destiny is changed from VIP 2 on, which a recharge opens at once", async () => {
	await has("", { vipLevel: 1 });
	await running({ hammerusenum: 10 });
	expect([says(screen(), "lb_tqt2_gaiming"), isOn(GO_ON), send("4905")]).toEqual([makeStr(STRID.KGM, 0), false, 93]);
	await press(screen(), "btn_tqt2_bangzhu");
	expect(says(host.topBPTChangeDistinyDescLayer, "lb_tqtmm_tishi")).toBe(makeStr(STRID.DDHYKD, 2, 1));
	await press(host.topBPTChangeDistinyDescLayer, "btn_tqtmm_guanbi");
	await has("", { vipLevel: 2 });
	// The button must wake on the announcement itself, which is why it is checked before anything
	// else has settled.
	announce(RECHARGE_ARRIVED);
	expect(isOn(GO_ON)).toBe(true);
	await settled();
	await press(screen(), GO_ON);
	expect([hammers(), says(screen(), "lb_tqt2_gaiming"), account().terrace.changecount]).toEqual(["10", STRID.JRXYC, 1]);
});

test("most runs pass the first floor, also with the fewest hammers", () => {
	// Already the first boxes are dealt by it.
	vi.spyOn(luck, "roll").mockImplementation(seeded("hammers"));
	// The coins outlast all hundred runs: even at the 2,000,000 a package costs in the first test,
	// that is 200 million of a billion.
	const { uid, terrace } = newPlayer("veteran", { coin: 1e9 });
	const ask = peer(uid);
	const passes = (): boolean => {
		// Setting the count back keeps every one of the hundred resets within what the server
		// allows for nothing.
		terrace.resetcount = 0;
		ask("4904");
		ask("4901", { chooseid: MODEL_ID.LOW });
		while (Terrace.canStrike(terrace) && !Terrace.isHaveKey(terrace))
			ask("4903", { boxid: 1 + terrace.boxtypes.findIndex(({ boxtype }) => isClosed(boxtype)) });
		return Terrace.isHaveKey(terrace);
	};
	// The seed makes the rolls the same at each run, so the bound is met or missed for good and
	// not by chance.
	expect(Array.from({ length: 100 }, passes).filter(Boolean).length).toBeGreaterThan(70);
});

/**
 * A floor on which only the key's box is open, without a strike having been made.
 */
const keyed = HOLDS.map((holds) => ({ boxtype: holds === BOX_KEY ? holds : 0 }));
// The question names the most that would be lost. With all ten hammers used and the changes spent
// nothing is at stake, so the empty string stands for no question at all.
test.each([
	["hammers", { boxtypes: keyed }, STRID.HYCZKN],
	["the key", { boxtypes: keyed, hammerusenum: 10 }, STRID.KJRXYC],
	["a change of destiny", { hammerusenum: 10 }, STRID.KJXGMS],
	["nothing", { hammerusenum: 10, changecount: 9 }, ""],
])("a reset that loses %s asks accordingly, and begins on floor 1 for nothing", async (_, change, question) => {
	const run = await running({ floor: 4, ...change });
	expect(shows(screen(), "lb_tqt2_chongzhi2")).toBe(true);
	await press(screen(), RESET);
	if (question) await agree(question);
	// The ingots are still the 2350 a newcomer has, so the first reset of the day is free; with
	// the pack gone, hammers have to be chosen again.
	expect([run.floor, run.pack, player.ingot, finds(), shows(screen(), "btn_tqtxzms_goumai1")]).toEqual([
		1,
		0,
		2350,
		[],
		true,
	]);
});

test("the second reset costs ingots, and the counts return with the day", async () => {
	await has("", { ingot: 49 });
	// With one reset already made the next costs 50, so 49 is refused by the client unsent and by
	// the server with 5.
	const run = await running({ resetcount: 1, changecount: 9, hammerusenum: 10 });
	await press(screen(), RESET);
	expect([told(), sent(), send("4904")]).toEqual([STRID.YBAOBZ, [], 5]);
	await has("", { ingot: 50 });
	await press(screen(), RESET);
	expect([player.ingot, run.resetcount]).toEqual([0, 2]);
	clock.advance(DAY);
	expect(send("4902")).toMatchObject({ resetcount: 0, changecount: 0 });
});

test("a discount good flies to the shop, where it is bought once and below the mall's price", async () => {
	await running();
	await strike(3);
	frames(0.4);
	const offer = host.topBPTShowDiscountGoodLayer;
	expect([says(offer, "lb_tqtsd_jiage"), says(offer, "lb_tqtsd_jiage2"), shows(offer, "btn_tqtsd_goumai")]).toEqual([
		"25",
		"50",
		false,
	]);
	await press(offer, "btn_tqtsd_guanbi");
	expect(screen().byName("discountGoodItem")).toBeTruthy();
	frames(1);
	// Nine further offers fill the shop beyond one page, so that the swipe below has a second page
	// to reach.
	for (let n = 0; n < 9; n++) turnUpOffer(account());
	await press(screen(), "btn_tqt1_anniu2");
	frames(1);
	await press(screen(), "byn_tqtsd4_goumai");
	// 2350 less the discounted 25 leaves 2325.
	expect([stock(70021), player.ingot, shows(screen(), "img_tqtsd4_yigoumai")]).toEqual([2, 2325, true]);
	expect(send("4907", { gooduid: account().terraceOffers[0]?.uid ?? "" })).toBe(0);
	frames(4);
	swipe(screen(), "slv_tqtsd2_xuanxiang", -300);
	expect([
		says(screen(), "lb_tqtsd4_shuliang"),
		shows(screen(), "img_tqtsd2_jiantou1"),
		shows(screen(), "img_tqtsd2_jiantou2"),
	]).toEqual(["2/2", true, false]);
});

test("a good without an item is skipped, and one without a discount has no full price", () => {
	const goods = discountGoodsOf("a,4,70018,1,80,10,0;b,999,1,1,80,10,0;;c,4,70018,1,0,10,1;");
	// Of the four entries, "b" names no known item and one is empty, so two remain. A price of 10
	// at 80 percent means 12.5 in full, shown as 13; a discount of 0 gives no full price.
	expect(goods.map((good) => [good.uniqueId, fullPriceOf(good), good.isBuy])).toEqual([
		["a", 13, false],
		["c", null, true],
	]);
});

test("last week's camp reward is claimed once, by who scored in it; its feathers open in the bag", async () => {
	campPoints.add(account(), 100_000);
	// The points must be made before the week turns, as the claim goes by the week that has ended.
	clock.advance(WEEK);
	expect(peer("idler")("4909")).toMatchObject({ isweek: 1 });
	await running();
	await press(screen(), "btn_tqt1_anniu3");
	const ranks = host.topBPTRankListLayer;
	expect(texts(ranks)).toContain(STRID.SZZY);
	expect(texts(rowAt(3, ranks as Node))).toEqual(expect.arrayContaining(["3", "100"]));
	await press(ranks, "btn_tqtph_lingqu");
	await settled();
	// 500 ingots come on top of 2350, and a second claim is answered with 0.
	expect([stock(70209), player.ingot, shows(ranks, "btn_tqtph_lingqu"), send("4910")]).toEqual([10, 2850, false, 0]);
	expect(texts(ranks)).toContain(STRID.BZZY);
	send("1504", { itemid: 70209, itemnum: 2 });
	await has("");
	// Two of the ten feathers are opened, at five stones each.
	expect([stock(70209), stock(70012)]).toEqual([8, 10]);
	campPoints.add(account(), 10);
	// One more week passes than is needed to end the one with the points; the reward is still
	// there, and still only once.
	clock.advance(2 * WEEK);
	expect([send("4910"), send("4910")]).toEqual([{ rankReward: expect.any(String) }, 0]);
});
