/** The expedition tower, climbed by taps. */

import { expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { markers } from "#cfg/switches";
import { makeStr, STRID } from "#cfg/texts";
import { announce, director, find, Node, touches, Widget } from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, itemType } from "#model/items";
import { TowerManager } from "#model/tower/tower-manager";
import { MSG_RESULT_TOWER, MSG_tower_oneKeyChallenge } from "#msg/tower";
import { SceneManager } from "#ui/framework/scene-manager";
import { towerShopArgs, YZGQSHOP_PAGE } from "#ui/tower/args";
import type { PlayerRecord } from "../server/accounts";
import { clock, DAY } from "../server/clock";
import * as guards from "../server/features/tower-guards";
import { rivalTeam, withWorth } from "../server/fights/teams";
import { handlers } from "../server/handlers";
import {
	account,
	has,
	holdNextReply,
	host,
	list,
	loseNextReply,
	player,
	press,
	refuseNext,
	requestsOf,
	row,
	rowOrNull,
	says,
	screen,
	settled,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { answered, caughtUp, dotted, frames, tap } from "./support/player";

/**
 * The server's record of a climb. `towerId` counts the floors won, so the next one is `towerId` +
 * 1, and `result` 2 marks a run that has ended.
 */
type Run = PlayerRecord["roletower"];

const QUICK = "btn_tzyzgqyz3_yijian3xing";
const RESET = "btn_tzyzgqyz3_chongzhi";
const ONE_KEY = "btn_tzyzgqyz3_yijianyuanzheng";
const GO_ON = "btn_tzyzgqxzjc_jixutiaozhan";
const DONE = "btn_tzyzgqyjsx1_wancheng";
const FAMOUS = { fight: 9_000_000 };

const run = (): Run => account().role.roletower;
/**
 * Calls the server's handler directly for the same player, past the client. This tests the
 * server's own refusals, and also plays another phone, since the client hears nothing of it.
 */
const ask = (id: number, request: object = {}) => handlers.get(id)?.({ uid: DataManager.uid, ...request });

/**
 * Writes into the server's record first and enters the tower afterwards, so that the screen starts
 * from the changed run. Fields that `change` does not name keep their values, which matters when a
 * test stands twice.
 */
async function stand(change: Partial<Run>, info: Partial<PlayerRecord["roleinfo"]> = {}): Promise<void> {
	await has("", ({ roletower, roleinfo }) => {
		Object.assign(roletower, change);
		Object.assign(roleinfo, info);
	});
	await visit(LAYER_ID.YUANZHENGGUANQIA);
}

/** The next fights end so, whoever fights them. */
function decide(...wins: boolean[]) {
	// Taken before the spy is set. The mock needs the real fight for its report, and through
	// `guards` it would call itself.
	const { fightFloor } = guards;
	const spy = vi.spyOn(guards, "fightFloor");
	for (const won of wins)
		spy.mockImplementationOnce((...terms) => ({
			won,
			report: { ...fightFloor(...terms).report, result: won ? 1 : 2 },
		}));
	// Each outcome serves one call, and after the last the real fight decides again. Without
	// arguments nothing is queued, and the caller gets a spy to fill himself.
	return spy;
}

const landing = (place: number): Node => find(screen(), `pl_tzyzgqyz2_diren${place}`, Node);

/**
 * Difficulties 0 to 2 belong to buttons 1 to 3, and a win brings one star more than the
 * difficulty.
 */
async function challenge(difficulty: number): Promise<void> {
	// The screen shows a group of three floors, so the place follows from the floors won: after 4
	// the next is floor 5, and 4 % 3 + 1 = 2.
	await press(landing((player.towerId % 3) + 1), "guard");
	await press(host, `btn_tzyzgqtzjb${difficulty + 1}_tiaozhan`);
}

/** Through the replay and its result, back to the tower. Gives what the result said. */
async function fight(difficulty: number): Promise<string[]> {
	await challenge(difficulty);
	// The replay moves with the frames, so they are played until the result is there; the bound
	// keeps a result that never comes from hanging the test. The texts are read before the tap
	// that closes it.
	for (let waited = 0; waited < 600 && !host.battleResult; waited++) frames(0.5);
	frames(3);
	const result = texts(host.battleResult);
	touches.tap(20, 20);
	await settled();
	await settled();
	return result;
}

// ---- floors and bonuses

test("the third floor brings the chest, then the bonuses; the one bought tells in the next fight", async () => {
	const fights = decide(true, true);
	// Two floors are done with 1 and 3 stars, and the third adds 2 at difficulty 1. The 6 stars
	// are too few for card 3 and are used up entirely by card 2.
	await stand({ towerId: 2, rewardStar: 4, rewardStar1: 1, rewardStar2: 3, curStar: 4, availableStar: 4 });
	expect([1, 2].map((place) => shows(landing(place), "img_star2"))).toEqual([false, true]);
	const fragments = heldOf(ITEM_TYPE.EQUIP_PIECE, 111011);
	expect(await fight(1)).toContain(STRID.GXDCGG + STRID.DFQBZW);
	expect([player.availableStar, heldOf(ITEM_TYPE.EQUIP_PIECE, 111011) - fragments]).toEqual([6, 2]);
	expect([texts(host.towerChapterChestsLayer), screen().byName(GO_ON)]).toEqual([
		expect.arrayContaining(["4", "2"]),
		null,
	]);
	await press(host, "btn_tzyzgqgqbx_lingqu");

	await press(screen(), GO_ON);
	expect(told()).toBe(STRID.QXZYGS);
	await press(screen(), "card3", GO_ON);
	expect([told(), requestsOf(1702)]).toEqual([STRID.KYXSBZ, []]);
	// Nothing beneath answers, no floor is fought meanwhile, and who leaves finds the choice again.
	await press(screen(), "btn_tzyzgqyz3_paihang");
	expect([host.starRank, ask(1701)]).toEqual([null, MSG_RESULT_TOWER.ERROR]);
	await visit(LAYER_ID.MAIN);
	await visit(LAYER_ID.YUANZHENGGUANQIA);

	// Read before the tap, while the bonuses are still on offer.
	const bonus = TowerManager.getCanChooseAttr()?.[1] ?? expect.unreachable();
	await press(screen(), "card2", GO_ON);
	expect([says(screen(), "lb_bonus1"), says(screen(), "lb_stars")]).toEqual([`${bonus.attrText} +4.0%`, "0"]);
	await fight(0);
	// The spy has kept the teams of both fights. The bonus was bought between them, so the first
	// fighter's attributes must have changed.
	const [before, after] = fights.mock.calls.map(([team]) => team.fighters[0]?.attributes);
	expect(after).not.toEqual(before);
	expect([player.towerId, player.hightowerid, player.rewardStar]).toEqual([4, 0, 1]);
});

// STANDARD says what VALUE limits: 1 the rounds, 2 the life left in percent, 3 the fallen heroes,
// 0 nothing. The lineup is far too strong to be beaten, so a loss can come only from a condition
// that cannot be met, such as 101 percent of life.
test.each([
	["nothing but the win", { STANDARD: "0", VALUE: "0" }, true],
	["rounds that it keeps", { STANDARD: "1", VALUE: "20" }, true],
	["no round at all", { STANDARD: "1", VALUE: "0" }, false],
	["more life than there is", { STANDARD: "2", VALUE: "101" }, false],
	["no fallen hero", { STANDARD: "3", VALUE: "0" }, true],
])("an overwhelming lineup on a floor that asks %s", (_what, condition, won) => {
	// A copy, so that the table's own entry for floor 1 stays unchanged.
	const floor = { ...(DataManager.getBaseTowerEnemyInfoById(1) ?? expect.unreachable()), ...condition };
	const outcome = guards.fightFloor(withWorth(rivalTeam("Climber", 30), 50_000), floor, 2);
	expect([outcome.won, outcome.report.result]).toEqual([won, won ? 1 : 2]);
});

test("after a lost reply no fight is sent for the floor that is won already", async () => {
	decide(true);
	await stand({});
	loseNextReply(1701);
	// These are bare taps, because the window has to be opened again before the answer is awaited.
	// The server counts floor 1 as won and the client has not heard of it; catching up must close
	// the window.
	tap(landing(1), "guard");
	tap(host, "btn_tzyzgqtzjb3_tiaozhan");
	host.showTowerChooseDifficultyLayer(1);
	await answered();
	await caughtUp();
	expect([host.towerChooseDifficultyLayer, run().towerId, shows(landing(2), "img_swords")]).toEqual([null, 1, true]);
});

test("on its weekend the tower pays double", () => {
	// A fixed draw makes the two rewards comparable: 120 and 2400 on a plain day, exactly twice
	// that on the weekend. The 26 days lead there from the clock's starting date, so another start
	// would need another number.
	vi.spyOn(Math, "random").mockReturnValue(0.5);
	decide(true, true);
	expect(ask(1701, { hard: 2 })).toMatchObject({ walmart: 120, money: 2400 });
	clock.advance(26 * DAY);
	expect(ask(1701, { hard: 2 })).toMatchObject({ walmart: 240, money: 4800 });
});

// ---- an ended run

test("a loss ends the run with an offer, which only Confirm buys", async () => {
	decide(false);
	// He has had his advice for a first defeat.
	markers.g_LoseGuide2 = 1;
	await stand({});
	expect(await fight(2)).toContain(STRID.WXMDFQ);
	expect(says(screen(), "lb_tzldxlksxl2_xushu")).toBe(makeStr(STRID.HLHNJB, 0));
	const { type, goodsid, goodsnum, disCount } = TowerManager.getOffer() ?? expect.unreachable();
	// Ingots and offered goods are read together, so that one comparison shows both the price paid
	// and the goods received.
	const held = (): number[] => [player.ingot, heldOf(itemType(type), Number(goodsid))];
	const [ingots = 0, goods = 0] = held();

	await press(screen(), "offer");
	await press(host, "btn_tzyzgwsmz_goumai", "btn_tzyzgwsmz_quxiao");
	expect(requestsOf(1704)).toEqual([]);
	await press(host, "btn_tzyzgwsmz_goumai", "btn_tzyzgwsmz_queding");
	expect(held()).toEqual([ingots - Number(disCount), goods + Number(goodsnum)]);
	await press(screen(), "offer");
	// The last value asks the server past the hidden button: it answers 0 and does not sell the
	// offer again.
	expect([shows(host, "img_tzyzgwsmz_yigoumai"), shows(host, "btn_tzyzgwsmz_goumai"), ask(1704)]).toEqual([
		true,
		false,
		0,
	]);
});

test("the day's first reset is free, a VIP's second has a price, then none is left until tomorrow", async () => {
	const lose = async (): Promise<string> => {
		// Leaves the tower first, so that it is entered anew with the ended run.
		await visit(LAYER_ID.MAIN);
		await stand({ towerId: 7, result: 2, rewardId: 1, addtion: "9,4", maxStar: 20 });
		return says(screen(), "lb_tzyzgqyz3_mianfei");
	};
	const { ingot } = player;
	for (const [label, paid] of [
		[STRID.KMFCZC, 0],
		["50", 50],
	] as const) {
		expect([await lose(), TowerManager.isFreeToReset()]).toEqual([label, paid === 0]);
		await press(screen(), RESET);
		await press(host, "btn_tzyzgqxtts_queding");
		// A reset clears the climb and its bonuses but keeps `maxStar`, by which the shop decides
		// what is within reach.
		expect(player).toMatchObject({ ingot: ingot - paid, towerId: 0, addtion: "", maxStar: 20 });
		expect(shows(landing(1), "img_swords")).toBe(true);
	}
	await lose();
	await press(screen(), RESET);
	// Both sides keep the limit: the client speaks up at the tap, and the server refuses when it
	// is asked directly.
	expect([told(), ask(1703)]).toEqual([STRID.JRCZCS, MSG_RESULT_TOWER.MAXRESETTIMES]);
	clock.advance(DAY);
	expect(await lose()).toBe(STRID.KMFCZC);
});

test("the top floor ends the run, with its chest and without a bonus", async () => {
	decide(true);
	// Floor 90 is the last, and being divisible by 3 it also finishes a group. That brings the
	// chest, but the offer of an ended run takes the place of the bonuses.
	await stand({ towerId: 89, rewardStar: 6 });
	await fight(2);
	await press(host, "btn_tzyzgqgqbx_lingqu");
	expect([shows(screen(), "offer"), screen().byName(GO_ON), ask(1701)]).toEqual([
		true,
		null,
		MSG_RESULT_TOWER.MAXCHAPTER,
	]);
});

// ---- quick runs

const quickRows = (): string[] =>
	texts(host.towerQuickThreeStarLayer)
		.filter((words) => words.startsWith("Floor"))
		.sort();

test("a quick run is refused to the weak; else it lists each floor and the chest, and the bonuses follow", async () => {
	// One below the power that floors 4 to 6 ask for, so no request may leave the client.
	await stand({ towerId: 3 }, { fight: 4499 });
	await press(screen(), QUICK);
	expect([told(), requestsOf(1701)]).toEqual([STRID.ZLBZBK, []]);
	decide(true, true, true);
	// Raised on the client alone, which is enough because the check before a quick run reads
	// `player.fight`.
	player.fight = 4500;
	await press(screen(), QUICK);
	// The last row is the chest of floors 4 to 6, with 3 × 3 = 9 stars.
	expect(quickRows()).toEqual(["Floor 4", "Floor 5", "Floor 6", makeStr(STRID.GXNZDG, 4, 6, 9)]);
	expect([requestsOf(1701), player.walmart]).toMatchObject([
		[{ hard: 2 }, { hard: 2 }, { hard: 2 }],
		account().role.roleinfo.walmart,
	]);
	// The chest was already in the list, so no chest window comes before the bonuses.
	await press(host, DONE);
	expect([host.towerChapterChestsLayer, shows(screen(), GO_ON)]).toEqual([null, true]);
});

// A row gives the mishap, the floors listed and the floor reached. In the last one they differ:
// the reply for floor 2 is lost, so only floor 1 is listed, yet the server has counted both.
test.each<[string, () => void, string[], number]>([
	["a defeat", () => decide(true, false), ["Floor 1", "Floor 2"], 1],
	["a refusal", () => refuseNext(1701, MSG_RESULT_TOWER.MAXCHAPTER), [], 0],
	[
		"a reply that is lost in the middle",
		() => {
			const { fightFloor } = guards;
			const spy = decide();
			spy.mockImplementation((...terms) => {
				// Vitest records a call before it runs the implementation, so a length of 1 means
				// the first fight. The loss arranged here hits the reply to the second.
				if (spy.mock.calls.length === 1) loseNextReply(1701);
				return { won: true, report: { ...fightFloor(...terms).report, result: 1 } };
			});
		},
		["Floor 1"],
		2,
	],
])("after %s the player can leave a quick run, and stands on the right floor", async (_what, mishap, rows, floor) => {
	await stand({}, FAMOUS);
	player.fight = FAMOUS.fight;
	mishap();
	await press(screen(), QUICK);
	await caughtUp();
	expect(quickRows()).toEqual(rows);
	await press(host, DONE);
	expect([host.towerQuickThreeStarLayer, player.towerId]).toEqual([null, floor]);
});

// ---- one key

test("one key leads from the middle of a group to the record floor, with a bonus for each finished group", async () => {
	// From 4 floors to the record of 10 there are six to climb, at three stars each: `curStar`
	// goes from 4 to 4 + 18 = 22. Floor 10 begins a group, so `rewardStar1` ends at 3.
	const begun = { towerId: 4, hightowerid: 10, rewardStar: 1, rewardStar1: 1, curStar: 4, availableStar: 1 };
	// With the permission denied the client sends nothing and the server's handler refuses too. It
	// has to be restored before the real climb.
	const mayUseOneKey = vi.spyOn(TowerManager, "mayUseOneKey").mockReturnValue(false);
	await stand(begun);
	await press(screen(), ONE_KEY);
	expect([requestsOf(1705), ask(1705)]).toEqual([[], MSG_RESULT_TOWER.VIPLIMITE]);
	mayUseOneKey.mockRestore();
	await visit(LAYER_ID.MAIN);
	// A player of any VIP level.
	await stand(begun, { vipLevel: 0, walmart: 0 });
	await press(screen(), ONE_KEY);
	expect(says(host, "lb_reached")).toBe(makeStr(STRID.GXNYJZG, 10));
	expect(player).toMatchObject({ curStar: 22, availableStar: 21, rewardStar1: 3 });
	expect(player.walmart).toBeGreaterThanOrEqual(6 * 120);
	touches.tap(20, 640);
	frames(1.5);

	// Floors 4 to 6 and 7 to 9 are finished groups, the one from 10 is not, hence two choices.
	// They are read now because confirming uses them up.
	const groups = TowerManager.getOneKeyTowerCanChooseAttr() ?? [];
	expect(groups.map(({ startChapter }) => startChapter)).toEqual([4, 7]);
	await press(list().cellAtIndex(0), "card1");
	await press(screen(), "btn_tzyagqyjjc1_tiaozhan");
	// Pairs of group and card, both counted from 1. Only the first group was tapped; card 3 of the
	// second goes along without a tap. Together they cost 21 - 3 = 18 stars.
	expect(requestsOf(1706)).toMatchObject([{ indexstr: "1,1;2,3;" }]);
	// A set, because both groups may offer the same attribute, which is then expected once.
	const chosen = new Set([groups[0]?.attrArr[0]?.attrText, groups[1]?.attrArr[2]?.attrText]);
	expect(TowerManager.getAddAttribute().map(({ attrType }) => attrType)).toEqual([...chosen]);
	expect([player.availableStar, screen().byName("card1")]).toEqual([3, null]);
});

test("a long one-key climb shows what the highest chest held", async () => {
	await stand({ hightowerid: 66 });
	await press(screen(), ONE_KEY);
	const shown = getItemListByStr(MSG_tower_oneKeyChallenge.serverInfo.oneKeyReward).slice(0, 15);
	// Floor 65 lies in the group 64 to 66, the highest of this climb, and 9 is a group's full
	// count of stars. Its goods must be among the first fifteen entries.
	const highest = TowerManager.getChapterChestsInfo(65, 9);
	expect(shown.map(({ id }) => id)).toEqual(expect.arrayContaining(highest.map(({ id }) => id)));
});

test("a one-key climb whose refresh is lost still tells the floor that it reached", async () => {
	await stand({ hightowerid: 6 });
	// The climb itself succeeds and only the refresh after it is lost, so the floor in the message
	// must not depend on that refresh.
	loseNextReply(1101);
	await press(screen(), ONE_KEY);
	await caughtUp();
	expect(says(host, "lb_reached")).toBe(makeStr(STRID.GXNYJZG, 6));
});

test.each([
	["an empty group keeps the others' floors", '{"1":"8,2","2":"","3":"9,4"}', [1, 7]],
	["a text that is no record", "[1]", undefined],
	["a broken one", "{", undefined],
])("the groups of a one-key climb: %s", (_what, onekeyaddtion, floors) => {
	// Nine floors make three groups, beginning at 1, 4 and 7. The empty second one is left out,
	// but the third must keep its 7 and not move up to 4. A text that cannot be read as a record
	// gives undefined and does not throw.
	Object.assign(player, { towerId: 9, onekeyaddtion });
	expect(TowerManager.getOneKeyTowerCanChooseAttr()?.map(({ startChapter }) => startChapter)).toEqual(floors);
});

// ---- the same player on another phone

/** The page is out of sight while `act` happens. */
async function away(act: () => unknown): Promise<void> {
	// The change lies between the two events, so the client learns of it when the page is shown
	// again.
	announce("game_on_hide");
	act();
	announce("game_on_show");
	await settled();
}
const standsAt = (change: Partial<Run>) => away(() => Object.assign(run(), change));
/**
 * News that leaves the run alone. After it, open windows and ticks have to stay as they were.
 */
const getsRicher = () => away(() => account().role.roleinfo.ingot++);

/**
 * Three bonuses, parted by semicolons, in the form in which the record keeps an open choice.
 */
const OFFERS = "9,2;8,4;12,6";
const ENDED = { towerId: 3, result: 2, rewardId: 1 };

test.each([
	["has climbed on", { towerId: 30 }, "Floor 31"],
	["has begun anew", { towerId: 0 }, "Floor 1"],
	["has lost there", { result: 2, rewardId: 4 }, ""],
])(
	"the window of a floor closes when the other phone %s, and the tower shows where the run is",
	async (_what, change, next) => {
		await stand({ towerId: 4 });
		await press(landing(2), "guard");
		await getsRicher();
		expect(says(host, "lb_title")).toBe("Floor 5");
		await standsAt(change);
		expect(host.towerChooseDifficultyLayer).toBeNull();
		// An ended run is told by its offer. Otherwise landing 1 names the first floor of the
		// current group, which is 31 once 30 floors are won.
		expect(shows(screen(), "offer") ? "" : says(landing(1), "lb_floor")).toBe(next);
	},
);

test("an ended run's offer follows what the other phone does, and its question closes", async () => {
	await stand(ENDED);
	await press(screen(), "offer");
	await press(host, "btn_tzyzgwsmz_goumai");
	await getsRicher();
	expect(host.sureToBuyLayer).not.toBeNull();
	// The question was about goods that are no longer offered, so it closes; the window beneath it
	// stays and names the new ones.
	await standsAt({ rewardId: 8 });
	expect([host.sureToBuyLayer, says(host.towerDiscountPropsLayer, "lb_name")]).toEqual([null, "Good Whetstone"]);
	await press(host, "btn_tzyzgwsmz_goumai");
	await away(() => ask(1704));
	expect([host.sureToBuyLayer, shows(host, "img_tzyzgwsmz_yigoumai"), shows(host, "btn_tzyzgwsmz_goumai")]).toEqual([
		null,
		true,
		false,
	]);
	// 1703 resets the run, and the offer ends with the old one, so this time the whole window
	// closes.
	await away(() => ask(1703));
	expect(host.towerDiscountPropsLayer).toBeNull();
});

test.each<[string, Partial<Run>, () => Promise<void>, string, Partial<Run>]>([
	["fights no other floor", {}, () => press(landing(1), "guard"), "btn_tzyzgqtzjb3_tiaozhan", { towerId: 30 }],
	[
		"buys no other good",
		ENDED,
		() => press(director.scene, "offer", "btn_tzyzgwsmz_goumai"),
		"btn_tzyzgwsmz_queding",
		{ rewardId: 8 },
	],
	[
		"chooses no other bonus",
		{ towerId: 3, availableStar: 9, starAddtion: OFFERS },
		() => press(screen(), "card1"),
		GO_ON,
		{ towerId: 6, starAddtion: "14,2;13,4;11,6" },
	],
])("a finger that is down when the run becomes another %s", async (_what, begun, open, button, change) => {
	await stand(begun);
	await open();
	// Measured before the change, since the button may be gone when the finger lifts.
	const { x, y, width, height } = find(director.scene as Node, button, Widget).worldRect;
	touches.began(0, x + width / 2, y + height / 2);
	// The finger goes down on one run and comes up on another. No fight, bonus or purchase may be
	// sent, because it would apply to something the player had not seen when he pressed.
	await standsAt(change);
	touches.ended(0, x + width / 2, y + height / 2);
	await settled();
	expect([...requestsOf(1701), ...requestsOf(1702), ...requestsOf(1704)]).toEqual([]);
});

test.each<[string, Partial<Run>, () => unknown]>([
	["after a group", { starAddtion: OFFERS }, () => ask(1702, { index: 1 })],
	["after a one-key climb", { onekeyaddtion: `{"1":"${OFFERS}"}` }, () => ask(1706, { indexstr: "1,1;" })],
])("the choice of a bonus %s stands with its tick until the other phone has chosen", async (_what, offers, choose) => {
	await stand({ towerId: 3, availableStar: 9, ...offers });
	const ticks = (): boolean[] => [1, 2].map((place) => shows(find(screen(), `card${place}`, Node), "img_tick"));
	await press(screen(), "card2");
	await getsRicher();
	expect(ticks()).toEqual([false, true]);
	// By now the other phone stands before the next choice.
	await away(() => {
		// The open choice is used up through the handler, then the run is put before another one.
		// The client sees neither step, only different offers when the page returns, and the old
		// tick must not pass to them.
		choose();
		Object.assign(run(), { towerId: 6, availableStar: 9, starAddtion: "14,2;13,4;11,6" });
	});
	expect([ticks(), texts(screen())]).toEqual([[false, false], expect.arrayContaining([STRID.KBL, STRID.SBL])]);
	// Both in sight: this one hears of it by its own tap.
	ask(1702, { index: 1 });
	// This tap comes too late, as the server has no choice open any more. The cards go away
	// without a message.
	await press(screen(), "card1", GO_ON);
	expect([told(), screen().byName("card1")]).toEqual(["", null]);
});

// ---- what the record knows before the player does

test("a fight is seen before its outcome", async () => {
	decide(true);
	await stand({ towerId: 2 });
	// Holding this reply stretches the moment between the server's verdict and the fight on
	// screen. The client's record already counts 3 floors, so a screen that simply followed it
	// would bring the chest and move the swords too early.
	const begin = holdNextReply(1101);
	await challenge(0);
	expect([player.towerId, host.towerChapterChestsLayer, shows(landing(3), "img_swords")]).toEqual([3, null, true]);
	await begin();
	expect(SceneManager.isFight).toBe(true);
});

test("what a one-key climb has brought is seen before the choice that follows", async () => {
	await stand({ hightowerid: 6 });
	const tell = holdNextReply(1101);
	await press(screen(), ONE_KEY);
	// Another refresh gets through while the first is held, so the record already says 6 floors.
	// The bonuses still have to wait until the climb's result has been shown.
	SceneManager.UpdateRoleBaseInfo("1", undefined, undefined, true);
	await settled();
	expect([player.towerId, screen().byName("card1")]).toEqual([6, null]);
	await tell();
	expect([shows(host, "lb_reached"), screen().byName("card1")]).toEqual([true, null]);
});

// ---- the shop

async function shop(maxStar: number, page: number): Promise<void> {
	await has("15,0,5000", ({ roletower }) => Object.assign(roletower, { maxStar }));
	// Set before the visit, so that the shop opens on this page.
	towerShopArgs.CUR_MENU = page;
	await visit(LAYER_ID.TOWERSHOP);
}

test("the shop lists by stars, greys what is not reached, and sells the star pills that point to it", async () => {
	const PILL = 70267;
	await shop(105, YZGQSHOP_PAGE.GOODS);
	await press(row("God Pill"), "btn_buy");
	// Goods out of reach come in two kinds: one is listed but its button opens nothing, the other
	// is not listed at all.
	expect([host.buyPropsLayer, rowOrNull("Hard Break Stone")]).toEqual([null, null]);
	const { walmart } = player;
	await press(row("Small Purple Star Pill"), "btn_buy");
	// One tap on plus makes two pills, at 30 each, and the day's remaining number falls to 48.
	await press(host, "btn_plus1", "btn_ok");
	expect([heldOf(ITEM_TYPE.ITEM, PILL), walmart - player.walmart]).toEqual([2, 60]);
	expect(texts(row("Small Purple Star Pill"))).toContain(makeStr(STRID.JRKGNC, 48));

	// The blade just given is the last in the server's record. The two pills bought above are
	// spent on it and bring 40 points, 20 each.
	const blade = (await has("2,110031,1", { level: 50 })).roleequip.at(-1);
	ask(2300, {
		equipId: blade?.id,
		equipMaterial: [{ materialType: ITEM_TYPE.ITEM, materialId: String(PILL), materialNum: 2 }],
	});
	expect(blade?.equipStarExp).toBe(40);

	// Leaves the shop first, so that the final check shows the pill's path leading back to it.
	await visit(LAYER_ID.MAIN);
	host.showPathDetailIndependent(ITEM_TYPE.ITEM, PILL);
	frames(0.5);
	await press(host, "btn_tzjxldldxq2_2_huoqu");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.TOWERSHOP);
});

test("a star reward is bought once, moves to the end, and takes the dot with it", async () => {
	// Three stars put the Long Pike within reach, which sets the dot on the rewards tab. Once it
	// is bought the dot goes, and the row moves to the end as no longer open.
	await shop(3, YZGQSHOP_PAGE.REWARD);
	expect(dotted(screen())).toEqual(["btn_tzyzgqszsd1_jiangli"]);
	const pieces = player.equipList.length;
	await press(row("Long Pike"), "btn_buy");
	await press(host, "btn_ok");
	expect([dotted(screen()), player.equipList.length - pieces]).toEqual([[], 1]);
	expect(list().entries.at(-1)).toMatchObject({ item: { name: "Long Pike" }, isOpen: false });
});
