/*
 * Plays the arena through its screens and asks its server handlers directly, to check that ranks,
 * vigor, prestige and ingots agree on both sides. Most screen tests start with `atRank`, which
 * makes a fresh account, puts it on the shared ladder and opens the arena; taps follow, then the
 * shown texts are compared with `player`. The server tests skip the client: `ask` calls a handler
 * by its message id, and 1401 has to come first where an index is to name an opponent. Ladder and
 * clock outlive a single test, so ranks are set explicitly and a moved clock is moved back.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, director, find, isShown, Node, touches } from "#kit";
import { type ArenaRole, indexed } from "#model/arena/ladder";
import { gainsOf } from "#model/arena/series";
import { DataManager } from "#model/data-manager";
import { ranksOf } from "#msg/arena";
import { emptyStage, exhibits } from "#ui/exhibits";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { type Account, accountOf, FILLED } from "../server/accounts";
import { clock, DAY } from "../server/clock";
import { arena } from "../server/features/arena";
import { grant } from "../server/goods";
import { handlers } from "../server/handlers";
import { HOME } from "../server/servers";
import {
	has,
	host,
	list,
	newPlayer,
	player,
	press,
	rowAt,
	says,
	screen,
	sent,
	shows,
	sitThroughFight,
	texts,
	tips,
	visit,
	wait,
} from "./support/newcomer";
import { answered, caughtUp, dotted, frames, loseNextReply, refusing } from "./support/player";

const VIGOR_PILL = 70003;
const BREAK_STONE = 70018;

// Set before each test, so that a server chosen by an earlier one doesn't decide where the next
// player lives.
beforeEach(() => {
	DataManager.serverId = HOME;
});

/** Strong enough for any rank beyond the first hundred, unless he is a beginner. */
async function atRank(
	rank: number,
	info: Parameters<typeof newPlayer>[1] = {},
	kind: "veteran" | "beginner" = "veteran",
) {
	// `info` comes last and so overrides the defaults. Without a rank the account is not placed
	// here; the first test relies on that to enter at the ladder's end.
	const account = newPlayer(kind, { level: 46, vigor: 30, prestige: 0, arenaRank: 0, ...info });
	if (rank) arena.swap(account, rank);
	await visit(LAYER_ID.JUNBEIJINGSAI, account);
	return account;
}

/**
 * Read from the list as the client holds it, not from the ladder. After a swap behind the client's
 * back, `rowOf` therefore still finds the row under its old rank; a rank that isn't listed gives
 * index -1.
 */
const ranks = (): number[] => list<ArenaRole>().entries.map(({ rank }) => rank);
const rowOf = (rank: number): Node => rowAt(ranks().indexOf(rank));
/**
 * Goes past the client and its own checks. A refusal comes back as a bare number, a success as an
 * object, which is why the tests below use `toBe` for the one and `toMatchObject` for the other.
 */
const ask = ({ uid }: Account, id: number, request = {}) => handlers.get(id)?.({ uid, ...request });

async function settle(seconds = 1.4): Promise<void> {
	await answered();
	frames(seconds);
}

test("a win over the row above: replay, cards, its rank and ingots once; the other finds himself below", async () => {
	const other = newPlayer("beginner", { level: 46 });
	// The filled account has lengthened the ladder by one.
	accountOf(FILLED);
	// He has to join before the player does: he gets 5002, and the player, who comes next, 5003.
	// So the row directly above is his.
	arena.join(other);
	await atRank(0);
	const { ingot, coin } = player;
	expect([says(screen(), "lb_tzjbjs1_paiming"), says(screen(), "lb_tzjbjs1_jinbi")]).toEqual(["5003", STRID.WWW2]);
	expect(texts(rowOf(5003))).toEqual(["5003", player.rolename, expect.any(String), "You"]);

	await press(rowOf(5002), "btn_challenge");
	expect(await sitThroughFight()).toEqual(expect.arrayContaining(["5003", "5002", "20", "920"]));
	await press(host, "btn_jscbx_baoxiang2");
	frames(1.1);
	touches.tap(20, 20);
	await settle(0.5);
	await settle(0.5);
	expect([says(screen(), "lb_tzjbjs1_paiming"), says(screen(), "lb_tzjbjs1_shengwang"), player.vigor]).toEqual([
		"5002",
		"20",
		28,
	]);
	// The coins are only bounded from below, by the 920 of the fight itself; the ingots need only
	// have grown.
	expect([player.ingot > ingot, player.coin >= coin + 920, texts().includes("Ingots")]).toEqual([true, true, true]);
	frames(5);
	// Leaving for the shop and coming back builds the screen's view again; the ingots of the new
	// best rank must not be announced a second time.
	await press(screen(), "btn_tzjbjs1_swshangdian");
	await press(screen(), "btn_back");
	expect(texts()).not.toContain("Ingots");

	// Taken now, because `player` is whoever visited last: after the next visit it stands for the
	// loser.
	const winner = player.rolename;
	await visit(LAYER_ID.JUNBEIJINGSAI, other);
	expect([player.arenaRank, says(rowOf(5002), "lb_name")]).toEqual([5003, winner]);
	expect(other.notes.at(-1)?.content).toBe(
		`[${winner}] challenged you in the arena and won. You have fallen to rank 5003.`,
	);
});

test("the top bar shows the vigor that a fight costs, also to who comes from the home screen, which has none", async () => {
	await atRank(600);
	await visit(LAYER_ID.MAIN);
	await visit(LAYER_ID.JUNBEIJINGSAI);
	const counter = find(SceneManager.gameLayer?.topInfo as Node, "img_snr_jingli", Node);
	expect([isShown(counter), says(counter, "lb_snr_jingli")]).toEqual([true, "30"]);
});

// A beginner loses where a veteran would win. He pays the same 2 vigor, 30 - 2 = 28, but gets 10
// prestige instead of the 20 of a win.
test("a defeat keeps the rank, pays half, and leads straight back", async () => {
	await atRank(600, {}, "beginner");
	await press(rowOf(599), "btn_challenge");
	await sitThroughFight();
	expect([SceneManager.isFight, player.arenaRank, player.prestige, player.vigor]).toEqual([false, 600, 10, 28]);
});

test("what speaks against a challenge is told, and nothing is sent", async () => {
	// From rank 20 the top ten are closed, from 19 they are open. So the first tap ends with a
	// tip, while the second gets as far as the vigor.
	await atRank(20);
	await press(rowOf(10), "btn_challenge");
	expect([tips, sent()]).toEqual([[STRID.WMBHSS], []]);

	await atRank(19, { vigor: 1 });
	await press(rowOf(10), "btn_challenge");
	// A fight costs 2 and he has 1. Instead of a tip a window offers a pill, and nothing is sent
	// until he agrees.
	expect([tips, sent(), player.getItemNumByItemId(VIGOR_PILL) > 0]).toEqual([[], [], true]);
	await press(host, "btn_ok");
	frames(3);
	// The pill has made 11 of the 1 vigor. Now the challenge does go out, and the server's refusal
	// must cost nothing and start no fight.
	await refusing(1402, 73, () => press(rowOf(10), "btn_challenge"));
	expect([tips.at(-1), player.vigor, SceneManager.isFight]).toEqual([STRID.JJCJLF, 11, false]);
});

test("a rank that was lost meanwhile shows with the ranking, and with the refusal of a series", async () => {
	const account = await atRank(600);
	const rank = (): string => says(screen(), "lb_tzjbjs1_paiming");
	// Only the ladder knows of this. The client still believes in 600 and offers a series against
	// 601, which is by now the player's own rank. The refusal must bring the true rank and leave
	// all 30 vigor.
	arena.swap(account, 601);
	await press(rowOf(601), "btn_series");
	await press(host, "btn_tzjxldyjtz1_tiaozhan");
	expect([rank(), player.vigor]).toEqual(["601", 30]);
	host.removeArenaAutoFight();
	arena.swap(account, 602);
	await press(screen(), "btn_tzjbjs1_paihang");
	expect(rank()).toBe("602");
});

describe("the server", () => {
	// Each row gives a name, a message id, the request, the expected code and what differs in the
	// account. "constructor" is a key that plain objects inherit, so a careless lookup would find
	// something there. Sixteen fights would cost 32 of 30 vigor. Level 24 with VIP 4 misses both
	// ways into a series, as the table for the window further down shows.
	test.each<[string, number, object, number, object]>([
		["the top ten from rank 20", 1402, { index: "10" }, 44, {}],
		["a fight without vigor", 1402, { index: "-1" }, 13, { vigor: 1 }],
		["an index that it has not sent", 1402, { index: "constructor" }, 0, {}],
		["a series against a better rank", 1404, { index: "11", count: 2 }, 0, {}],
		["a series that the vigor does not pay", 1404, { index: "-1", count: 16 }, 13, {}],
		["a series of no fights", 1404, { index: "-1", count: -3 }, 0, {}],
		["a series below its level", 1404, { index: "-1", count: 1 }, 22, { level: 24, vipLevel: 4 }],
	])("refuses %s, and takes nothing", (_what, id, request, code, info) => {
		const account = newPlayer("veteran", { vigor: 30, ...info });
		arena.swap(account, 20);
		// The opponents have to be sent before an index can mean anything; otherwise the rows
		// would be refused for the wrong reason.
		ask(account, 1401);
		const { vigor, prestige } = account.role.roleinfo;
		expect(ask(account, id, request)).toBe(code);
		expect(account.role.roleinfo).toMatchObject({ vigor, prestige, arenaRank: 20 });
	});

	test("lets an index follow its opponent, and pays for a best rank once", () => {
		const [one, other] = [newPlayer("veteran", { vigor: 30 }), newPlayer("veteran", { vigor: 30 })];
		arena.swap(one, 4000);
		arena.swap(other, 4400);
		ask(one, 1401);
		// Index 11 is here the opponent at half the player's rank: 2000 for 4000, and later 2200
		// for 4400. The win swaps the two.
		expect(ask(one, 1402, { index: "11", isRaids: 1 })).toMatchObject({ oldrank: 4000, rank: 2000, ingot: 60 });
		// No new list was asked for, so 11 is still the same opponent, now at 4000. Beating him
		// again gains no rank and no ingots.
		expect(ask(one, 1402, { index: "11", isRaids: 1 })).toMatchObject({ oldrank: 2000, rank: 2000, ingot: 0 });
		// Throws the player back to 4400, the other's old rank. The climb to 2200 that follows is
		// a gain, but no better than his 2000 before, so it pays no ingots.
		arena.swap(other, 2000);
		ask(one, 1401);
		expect(ask(one, 1402, { index: "11", isRaids: 1 })).toMatchObject({ oldrank: 4400, rank: 2200, ingot: 0 });
	});

	test("lets a player take the rank of somebody who is gone", () => {
		const account = newPlayer("veteran", { vigor: 30 });
		arena.swap(account, 4000);
		// The copy is shallow: only the uid differs, while `role` is the same object as the
		// account's.
		arena.swap({ ...account, uid: "who has gone" }, 2000);
		ask(account, 1401);
		expect(ask(account, 1402, { index: "11", isRaids: 1 })).toMatchObject({ rank: 2000 });
		expect(arena.holdersOf([2000, 4000]).map(({ n }) => n)).toEqual([0, 2000]);
	});

	test("doubles the prestige on the arena's weekend", () => {
		clock.advance(12 * DAY);
		const account = newPlayer("veteran", { vigor: 30 });
		ask(account, 1401);
		// A win brings 20 prestige on other days, here 40.
		expect(ask(account, 1402, { index: "17", isRaids: 1 })).toMatchObject({ result: 1, prestige: 40, isDouble: 2 });
		// The clock is shared with the tests that follow, so the twelve days are taken back.
		clock.advance(-12 * DAY);
	});
});

test.each([
	[
		[12, 13],
		["-1", "-2"],
	],
	[[12], ["-1"]],
	[[11], ["-2"]],
])("the ranks %j below the player have the indexes %j", (below, indexes) => {
	// The indexes above run on through both lists, hence "1" and "2". Below, the place in the list
	// isn't enough: one row alone is "-1" at rank 12 but "-2" at rank 11, so the rank itself has a
	// say.
	const sections = { beforeList: [{ rank: 1 }], arenaList: [{ rank: 9 }], afterList: below.map((rank) => ({ rank })) };
	expect(indexed(sections).map(([index]) => index)).toEqual(["1", "2", ...indexes]);
});

describe("many fights at once", () => {
	const count = (): string => says(host, "lb_tzjxldyjtz1_fjshuliang");

	test("only weaker rows offer them; the count keeps within the vigor, and the sums appear, prestige first", async () => {
		await atRank(3000, { vigor: 31 });
		expect([2999, 3001].map((rank) => isShown(find(rowOf(rank), "btn_series", Button)))).toEqual([false, true]);
		await press(rowOf(3001), "btn_series");
		const counts = [count()];
		for (const step of ["jian10", "jia10", "jia10", "jian1"]) {
			await press(host, `btn_tzjxldyjtz1_${step}`);
			counts.push(count());
		}
		// It opens at 5. Ten less stops at 1, ten more gives 11, and another ten stops at 15,
		// since 31 vigor pays for fifteen fights of 2 each. One less leaves 14.
		expect(counts).toEqual(["5", "1", "11", "15", "14"]);
		await press(host, "btn_tzjxldyjtz1_tiaozhan");
		frames(2);
		expect(texts(find(host, "img_tzjxldyjtz2_icon1", Node))).toEqual(["Prestige", "280"]);
		// Fourteen wins give 14 × 20 = 280 prestige and cost 28 vigor. The 3 that remain pay for
		// one more fight, so the count drops to 1 by itself.
		expect([count(), says(host, "lb_tzjxldyjtz1_jingli"), says(screen(), "lb_tzjbjs1_shengwang")]).toEqual([
			"1",
			"3",
			"280",
		]);
		// This spends 2 of the 3. The next tap finds only 1 and gets a tip, and the vigor stays as
		// it is.
		await press(host, "btn_tzjxldyjtz1_tiaozhan");
		frames(2);
		await press(host, "btn_tzjxldyjtz1_tiaozhan");
		expect([tips, player.vigor]).toEqual([[STRID.JLBZQX], 1]);
	});

	test.each([
		[{ level: 20, vipLevel: 4 }, false],
		[{ level: 10, vipLevel: 5 }, true],
	])("for %j they open: %s", async (info, opens) => {
		// Either VIP 5 or level 25 is enough: level 10 with VIP 5 gets in, level 20 with VIP 4
		// does not.
		await atRank(3000, info);
		await press(rowOf(3001), "btn_series");
		expect([host.arenaAutoFight !== null, tips]).toEqual([opens, opens ? [] : ["Opens at level 25"]]);
	});

	test("vigor is added there as from the list below: the bought pill is shown, and a used one says so", async () => {
		await atRank(3000);
		// With no pill left in the record, the window has to sell one before it can be used.
		await has("", (record) => {
			record.roleitem = record.roleitem.filter(({ itemId }) => Number(itemId) !== VIGOR_PILL);
		});
		await press(rowOf(3001), "btn_series");
		await press(host, "btn_tzjxldyjtz1_fanhui", "btn_gmdj_goumai");
		expect([tips, texts().includes(STRID.GXHDJL)]).toEqual([[], true]);
		await press(host, "btn_gmdj_shiyong");
		expect(tips).toEqual([STRID.SYDJCG]);
	});

	test("after a lost reply the window and the screen tell what is left", async () => {
		await atRank(3000);
		await press(rowOf(3001), "btn_series");
		// The server has fought all the same. Five fights, the count it opens with, cost 10 of 30
		// vigor and bring 100 prestige, and the client must show this although it never got the
		// answer.
		loseNextReply(1404);
		await press(host, "btn_tzjxldyjtz1_tiaozhan");
		await caughtUp();
		expect([says(host, "lb_tzjxldyjtz1_jingli"), says(screen(), "lb_tzjbjs1_shengwang")]).toEqual(["20", "100"]);
	});

	test("their gains stand by weight, four in a row", () => {
		const { rewardsTypeList, sortList } = gainsOf("5,120104,1;4,70018,1;6,0,5;1,80003,1;12,0,9;");
		// Five gains fill one row of four and start a second. `filter(Boolean)` counts only the
		// places that are taken.
		expect([rewardsTypeList, sortList.map((row) => row.filter(Boolean).length)]).toEqual([
			[12, 1, 6, 4, 5],
			[4, 1],
		]);
	});
});

test("the ranks show everybody's lineup, but none of another server's robots; the next morning the rank's reward waits", async () => {
	const account = await atRank(128);
	// The first tap is refused and must leave the button usable, for the same tap then opens the
	// ranks.
	await refusing(1403, 0, () => press(screen(), "btn_tzjbjs1_paihang"));
	expect(tips).toEqual([STRID.WLCW]);
	await press(screen(), "btn_tzjbjs1_paihang");
	expect(texts(find(host, "panel_own", Node))).toEqual([
		"Your rank",
		"128",
		"450",
		"35",
		"Next goal",
		"100",
		"600",
		"50",
	]);
	await press(rowAt(1, host), "btn_act");
	expect(host.popUps.at(-1)?.constructor.name).toBe("UserFormationLayer");
	host.removeUserFormationLayer();
	// Handed to the window directly, with no more than a rank, a name and a tankid. The name is
	// shown, but the button that opened a lineup above is hidden.
	host.showJBJSRankInfo(ranksOf({ tankMessage: [{ rank: 1, roleName: "Robot", tankid: 80006 }] }));
	expect([texts(rowAt(0, host)).includes("Robot"), shows(rowAt(0, host), "btn_act")]).toEqual([true, false]);

	await wait(DAY);
	expect(account.rewards.filter(({ adddes }) => adddes === "128")).toMatchObject([{ rewardid: 2505 }]);
});

describe("the prestige shop", () => {
	test("sells a good until it is sold out", async () => {
		await atRank(4000, { prestige: 2500 });
		const stones = player.getItemNumByItemId(BREAK_STONE);
		await press(screen(), "btn_tzjbjs1_swshangdian");
		await press(rowAt(0), "btn_buy");
		for (const name of ["btn_plus10", "btn_plus10"]) await press(host, name);
		// The refused purchase must leave the window open with its count, because the next tap
		// buys the same amount: 200 stones for 2000 of the 2500 prestige.
		await refusing(2034, 14, () => press(host, "btn_ok"));
		await press(host, "btn_ok");
		expect([tips, Boolean(host.armyGroupShopBuyProps?.running)]).toEqual([[STRID.GMTJBZ], false]);
		expect([player.getItemNumByItemId(BREAK_STONE) - stones, says(screen(), "lb_held")]).toEqual([200, "500"]);
		expect([says(rowAt(0), "lb_desc"), find(rowAt(0), "btn_buy", Button).enabled]).toEqual([STRID.YDDGMS, false]);
	});

	test("sells a rank's reward once, and the dots of tab, button and tile go", async () => {
		const account = await atRank(4000, { prestige: 9 });
		const dots = (): string[] => dotted(screen());
		// The dot tells of a rank reached, not of prestige enough: with 9 the reward can't be paid
		// yet, and one more makes it possible.
		expect(dots()).toEqual(["btn_tzjbjs1_swshangdian"]);
		await press(screen(), "btn_tzjbjs1_swshangdian");
		await press(screen(), "btn_tzjbjsswsd1_jiangli");
		expect([dots(), find(rowAt(1), "btn_buy", Button).enabled]).toEqual([["btn_tzjbjsswsd1_jiangli"], false]);
		await press(rowAt(0), "btn_buy");
		expect(tips).toEqual([`Prestige ${STRID.BZT}`]);

		grant(account, "12,0,1;");
		await wait(0);
		const { ingot } = player;
		await press(rowAt(0), "btn_buy");
		expect([player.ingot - ingot, dots(), says(rowAt(0), "lb_desc")]).toEqual([50, [], "Needs arena rank 3000"]);
		expect(says(rowAt(5), "lb_desc"), "what is bought comes last").toBe(STRID.YDDGMS);
		// Asked directly, the server refuses too: reward 1 is already bought, and reward 2 isn't
		// given either.
		expect([1, 2].map((rewardid) => ask(account, 2054, { rewardtype: 1, rewardid }))).toEqual([0, 0]);
		await press(screen(), "btn_back");
		expect(dots()).toEqual([]);
		SceneManager.showLayer(LAYER_ID.CHALLENGELIST);
		await settle();
		expect(dots()).not.toContain("img_ditu_4");
	});

	test.each([
		[0, false],
		[3000, true],
	])("opened by a jump at rank %i, its dot and its row agree", async (rank, isReached) => {
		// Reward 1 counts as bought, so the top row is the next one, which needs rank 3000. The
		// jump starts from another screen, so dot and row can't lean on an arena that was opened
		// before.
		const account = newPlayer("veteran", { arenaRank: rank, achievereward: "1,1;" });
		await visit(LAYER_ID.PACKAGE, account);
		GoToAnywhere.go(13);
		await settle(0.1);
		await settle();
		expect([dotted(screen()).length > 0, find(rowAt(0), "btn_buy", Button).enabled]).toEqual([isReached, isReached]);
	});
});

test("the older arena fights five times in a row, until the vigor ends", async () => {
	await atRank(3000, { vigor: 7 });
	emptyStage();
	const older = exhibits().find(({ name }) => name === "JunBeiJingSaiLayer");
	older?.open();
	await settle();
	await press(find(director.scene as Node, "rank 3001", Node), "btn_five");
	// One wait more than there are fights: 7 vigor pays for three, which bring 60 prestige, and
	// the fourth attempt ends in the tip.
	for (let fight = 0; fight < 4; fight++) await settle(0.6);
	expect([list(host).entries.length, player.prestige, tips]).toEqual([3, 60, [STRID.JLBZQX]]);
	await press(host, "btn_tzjbjsz5c3_wancheng");
	expect([host.showingFightFiveLayer, SceneManager.isFight]).toEqual([false, false]);
	older?.close();
});
