/*
 * Plays the rebels' screen, its rewards, its ranks and its shop against the server's handlers. A
 * test makes an account, visits the screen with it and acts by taps, then compares the client's
 * view in player with the server's record in account. Some requests go straight to a handler, to
 * see that the server refuses by itself what the screen would not even send. The clock is moved by
 * hand, as prices, merit, the rebel's stay and the payment of ranks depend on the hour or the day.
 */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Bar, find, log, Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { getThingsByStr } from "#model/items";
import { Rebels } from "#model/rebels/rebels";
import { accountOf } from "../server/accounts";
import { clock, DAY, HOUR } from "../server/clock";
import { handlers } from "../server/handlers";
import { fromPlayers } from "../server/registry";
import {
	atHour,
	host,
	newPlayer,
	orders,
	player,
	press,
	rowAt,
	says,
	screen,
	sent,
	sitThroughFight,
	texts,
	tips,
	visit,
	wait,
} from "./support/newcomer";
import { dotted } from "./support/player";

/** How much a reward or a price of the tables is. */
const amount = (things: string | undefined): number => getThingsByStr(things)[0]?.num ?? 0;
/** The rewards for a veteran's exploit, the least first. */
const exploitRewards = () => DataManager.getExploitRewardById.all().filter(({ startlevel }) => int(startlevel) === 50);

/**
 * 100 means an unwounded rebel, so 100 less this value is the share of his life that was taken.
 */
const life = (): number => find(screen(), "pb_tzwjljwjlj2_2_xueliang", Bar).percent;

async function arrive(info: Parameters<typeof newPlayer>[1] = {}) {
	// What a test passes in comes last and so wins over the ten tokens and no exploits given here.
	const account = newPlayer("veteran", { crusade: 10, exploits: 0, ...info });
	Object.assign(account.role.rolevipinfo, { totalexploit: 0, Exploitrewardstr: "" });
	await visit(LAYER_ID.REBELFORCES, account);
	return account;
}

/**
 * The argument is the tail of a button's name, "pugong" or "quangong". The screen's own button
 * opens the choice on the host, which is why the second press starts there.
 */
async function attack(button: string): Promise<void> {
	await press(screen(), "btn_rebel");
	await press(host, `btn_tzwjljgj_${button}`);
	await sitThroughFight();
}

test("a rebel keeps his wounds; their exploit earns a reward once, and a rank that is paid the next day", async () => {
	// At ten neither the cheaper attack of noon nor the double merit of the evening applies, so
	// the plain numbers can be checked.
	await atHour(10);
	const account = await arrive();
	expect([life(), says(screen(), "lb_tzwjljwjlj1_gongxun"), dotted(screen())]).toEqual([100, `0${STRID.KWSBK}`, []]);
	await attack("pugong");
	const wounded = life();
	await attack("quangong");
	expect([wounded < 100, life() < wounded, life() > 0, player.crusade, player.exploits]).toEqual([
		true,
		true,
		true,
		7,
		120,
	]);
	// Merit is ten for each hundredth of life taken: with 60 left on the bar it would be about
	// 400. The margin allows for rounding.
	expect(Math.abs(player.exploitOfTheDay - (100 - life()) * 10)).toBeLessThan(3);

	const [first, second] = exploitRewards();
	// One short of the second goal, so exactly one reward is due. After it is claimed the dot must
	// go out, and the first row shows the goal that is still ahead.
	account.role.rolevipinfo.totalexploit = int(second?.needexploit) - 1;
	await visit(LAYER_ID.REBELFORCES, account);
	expect(dotted(screen())).toEqual(["btn_tzwjljwjlj1_gongxunjiangli"]);
	const { coin } = player;
	await press(screen(), "btn_tzwjljwjlj1_gongxunjiangli");
	await press(rowAt(0, host), "btn_claim");
	expect([player.coin - coin, dotted(screen()), texts(rowAt(0, host))]).toEqual([
		amount(first?.rewardinfo),
		[],
		expect.arrayContaining([`Earn ${second?.needexploit} merit today`]),
	]);
	// The first reward has been claimed already and the second is not earned yet; the server
	// answers 0 to both when asked past the screen.
	expect([1, 2].map((rewardindex) => handlers.get(1503)?.({ uid: account.uid, rewardindex }))).toEqual([0, 0]);
	await press(host, "btn_tzwjljgxjl1_guanbi2");

	await press(screen(), "btn_tzwjljwjlj3_paihang");
	// The entry for the player's own rank and that of the next better one; a rank in the twenties
	// has 10 as its next goal.
	const [own, next] = [2521, 2522].map((id) => `${amount(DataManager.getBaseGameRewardInfoById(id)?.rewardinfo)}`);
	expect(texts(find(host, "pl_tzwjljphb1ph_shuju", Node))).toEqual([
		"Your rank",
		expect.stringMatching(/^2\d$/),
		own,
		"Next goal",
		"10",
		next,
	]);
	await press(host, "btn_tzwjljphb1_shanghaiph");
	expect(texts(rowAt(0, host)).join()).toContain(STRID.SHAI);
	await press(host, "btn_tzwjljphb1_phjiangli");
	expect(texts(host)).toContain("Rank 4–10");

	// A day later the rank's reward has come exactly once, and the day's merit starts again from
	// nothing.
	await wait(DAY);
	expect([account.rewards.filter(({ rewardid }) => rewardid === 2521).length, player.exploitOfTheDay]).toEqual([1, 0]);
});

test("two players are paid by last night's ranks, whoever comes first in the morning", () => {
	const rivals = [90_000, 80_000].map((totalexploit) => {
		const account = newPlayer("veteran");
		account.role.rolevipinfo.totalexploit = totalexploit;
		return account;
	});
	clock.advance(DAY);
	// The second in rank comes first. If ranks were worked out anew at each arrival, his own
	// coming could change the order; he must still be paid as second. toReversed copies, so the
	// order of rivals holds for the check below.
	for (const { uid } of rivals.toReversed()) handlers.get(2051)?.({ uid });
	const ranksPaid = rivals.map(({ rewards }) => rewards.find(({ rewardid }) => rewardid === 2523 || rewardid === 2524));
	expect(ranksPaid).toMatchObject([{ adddes: "1" }, { adddes: "2" }]);
});

test("however many players there are, the day's first look at them pays each by his rank", () => {
	// Merit falls by one from soldier to soldier, from 90000 down to 89201, so the place in the
	// array settles the rank: index 0 is first.
	const crowd = Array.from({ length: 800 }, (_, at) => {
		const account = accountOf(`soldier ${at}`);
		account.role.rolevipinfo.totalexploit = 90_000 - at;
		return account;
	});
	clock.advance(DAY);
	// This walk through the players is itself the day's first look, and the rewards must already
	// be there when the callback reads them.
	expect(fromPlayers(({ rewards }) => (rewards.length > 0 ? true : null)).length).toBeGreaterThanOrEqual(500);
	expect(crowd.slice(0, 3).map(({ rewards }) => rewards.at(-1)?.adddes)).toEqual(["1", "2", "3"]);
	expect(log.errors()).toEqual([]);
});

test("one token pays an all-out attack at noon alone; in the evening merit counts twice", async () => {
	const account = await arrive({ crusade: 1 });
	await press(screen(), "btn_rebel");
	await press(host, "btn_tzwjljgj_quangong");
	// The screen stops the attack with a tip and sends nothing; the server, asked directly,
	// refuses it with 4.
	expect([tips, sent(), handlers.get(1502)?.({ uid: account.uid, battletype: 1 })]).toEqual([[STRID.WJLBZ], [], 4]);

	await atHour(12);
	// Set back to a single token, as time has passed since the arrival. Ending at 0 then shows
	// that the attack cost just one.
	Object.assign(account.role.roleinfo, { crusade: 1, Crusaderesume: 0 });
	await visit(LAYER_ID.REBELFORCES, account);
	await attack("quangong");
	expect(player.crusade).toBe(0);

	await atHour(18);
	await visit(LAYER_ID.REBELFORCES, account);
	const { exploitOfTheDay } = player;
	await attack("pugong");
	// Double merit makes it twenty for each hundredth, and the margin doubles too. The sum is
	// right only because the rebel was unwounded before this one attack.
	expect(Math.abs(player.exploitOfTheDay - exploitOfTheDay - (100 - life()) * 20)).toBeLessThan(6);
});

test("a rebel flees after his time, and the next is found later; a fight without its kind is not his", async () => {
	const account = await arrive();
	const ask = (request: object) => handlers.get(1502)?.({ uid: account.uid, ...request });
	// Without a battletype no damage comes back, and neither the client's nor the server's count
	// of tokens falls.
	expect(ask({})).not.toHaveProperty("totalhurt");
	expect([player.crusade, account.role.roleinfo.crusade]).toEqual([10, 10]);
	await wait(3 * HOUR);
	// The screen still shows the rebel who has gone in the meantime, so the press ends in a tip,
	// and the server answers 44. Only the new visit shows the empty road.
	await press(screen(), "btn_rebel");
	expect([tips, ask({ battletype: 0 })]).toEqual([[STRID.PJYTZ], 44]);
	await visit(LAYER_ID.REBELFORCES, account);
	expect(texts(screen())).toContain("To the road");
	clock.advance(HOUR);
	await visit(LAYER_ID.REBELFORCES, account);
	expect(texts(screen())).not.toContain("To the road");
});

test.each([
	[0, 50],
	[7, 3],
	[1, 1],
])("from rank %i the next goal is %i", (rank, target) => {
	// Rank 0 is given the outermost goal, and the first in rank, who has nobody above him, keeps
	// 1.
	expect(Rebels.targetOf(rank)).toBe(target);
});

test("the shop sells one at a time, and names what falls short", async () => {
	const good = DataManager.getExchangeShopItemById(1);
	// The purse holds the price of exactly one piece, so the second press below has to fail.
	await arrive({ exploits: amount(good?.cost1) });
	const owned = (): number => player.getItemNumByItemId(good?.shopid ?? 0);
	const before = owned();
	await press(screen(), "btn_tzwjljwjlj1_zhangongshangdian");
	await press(rowAt(0), "btn_buy");
	await press(rowAt(0), "btn_buy");
	expect([owned() - before, says(rowAt(0), "lb_desc")]).toEqual([
		int(good?.num),
		`${int(good?.buytime) - 1} left today`,
	]);
	// A single order went out: the second purchase was stopped by the tip before anything was
	// sent.
	expect([tips, orders()]).toEqual([["Exploits needed."], ["2034"]]);
});
