/*
 * Plays the hourly world boss from both ends: through one player's screen, and through bare
 * requests sent for an account by `peer`. A test begins with a fresh world on a full hour, moves
 * the shared `clock`, and lets `frames` and `answered` carry the polls between screen and server.
 * Expectations then compare the screen, the client's `player` and the server's `Account`. Tests
 * also write to server state such as `bossNow().hp` directly, so the screen knows of it only after
 * another poll.
 */
import { afterEach, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { response1501, response1502 } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, Button, find, Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { BossBattleManager } from "#model/world-boss/boss-battle-manager";
import { MSG_RESULT_BOSS } from "#msg/world-boss";
import type { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Account, accountOf, stored } from "../server/accounts";
import { luck } from "../server/chance";
import { clock, DAY, HOUR, MINUTE } from "../server/clock";
import { bossNow, fullHp } from "../server/features/world-boss-life";
import { undoneIn } from "../server/undone";
import {
	host,
	newPlayer,
	player,
	press,
	says,
	screen,
	sent,
	sitThroughFight,
	texts,
	tips,
	visit,
	wait,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { answered, frames, silent, tap } from "./support/player";

const CHALLENGE = "btn_sjb2b3_tiaozhan";
const BUY = "btn_sjb2b3_goumai";

const isOn = (name: string): boolean => find(screen(), name, Button).touchEnabled;
/**
 * The numbers come out ascending, which is why the expectation on bought buffs sorts the account's
 * ids first.
 */
const litBuffs = (): number[] =>
	[1, 2, 3, 4, 5, 6].filter(
		(n) => (find(screen(), `img_sjb2b3_icon2_${n}`, Node).children[0] as ItemCell).icon.effect === "",
	);
afterEach(() => {
	// One test stubs the time zone; left in place it would shift local days for the tests after
	// it.
	vi.unstubAllEnvs();
});

/**
 * The cast holds only for a fight that took place. A refused one yields a bare `MSG_RESULT_BOSS`
 * code, so take fields from the result only where the fight must succeed.
 */
const fightOf = ({ uid }: Account) => peer(uid)("1502") as response1502;

/** In a new world, so many minutes into the first boss's hour. */
function begin(minutes = 0, info: Parameters<typeof newPlayer>[1] = {}): Account {
	// Has to come before `newPlayer`, or the new account would be forgotten with the old world.
	stored.forget();
	// Rounds up to the next full hour: at 14:20 real time, `begin(29)` starts at 15:29.
	clock.set(Math.ceil(Date.now() / HOUR) * HOUR + minutes * MINUTE);
	return newPlayer("veteran", info);
}

/**
 * The first stretch makes the screen ask with 1501, then the answer arrives, and the last one lets
 * a tick pass, without which the challenge button stays off.
 */
async function poll(): Promise<void> {
	frames(10);
	await answered();
	frames(1.1);
}

test("a challenge is replayed and paid; then there is one fight less, a minute later", async () => {
	const account = begin();
	await visit(LAYER_ID.BOSSBATTLE, account);
	await poll();
	expect([player.isbossopen, says(screen(), "lb_sjb2b3_tiaozhan")]).toEqual([1, makeStr(STRID.TZSY, 10)]);
	const { coin } = player;
	await press(screen(), CHALLENGE);
	const words = await sitThroughFight();
	const { total } = account.worldBoss.today;
	// No fight brings more coins, whatever its damage.
	expect([total > 1_000_000, player.coin - coin, DataManager.battleInfo]).toMatchObject([
		true,
		60_000,
		{ result: 1, damage: total, rewardcoin: 60_000 },
	]);
	expect(words.join()).toContain("60000");
	frames(1.1);
	expect([isOn(CHALLENGE), texts(find(screen(), CHALLENGE, Button)), says(screen(), "lb_sjboss1_shujue1")]).toEqual([
		false,
		["Ready in", expect.stringMatching(/^00:00:\d\d$/)],
		UI_Tools.getNumString(total),
	]);
	// Asked past the screen, so the server itself must keep the minute's wait, not just the
	// disabled button.
	expect(fightOf(account)).toBe(MSG_RESULT_BOSS.ERROR);
	clock.advance(MINUTE);
	await poll();
	expect([isOn(CHALLENGE), says(screen(), "lb_sjb2b3_tiaozhan")]).toEqual([true, makeStr(STRID.TZSY, 9)]);
});

test("two players hurt one boss; after the last blow the screen names the killer, and turns to the next boss by itself", async () => {
	const account = begin();
	const [rival, killer] = [newPlayer("veteran"), newPlayer("veteran", { rolename: "Slayer" })];
	const { damage = 0 } = fightOf(rival);
	await visit(LAYER_ID.BOSSBATTLE, account);
	await poll();
	// At most, not exactly: the boss also loses life without players as minutes pass.
	expect(find(screen(), "pb_sjb2b2_xuetiao", Bar).percent).toBeLessThanOrEqual(100 - (100 * damage) / fullHp(1));
	expect(texts(screen())).toContain(says(screen(), "lb_sjb2b2_xuezhi"));
	// Low enough that the screen hides the life figure: `says` still reads the label, but `texts`
	// no longer lists it.
	bossNow().hp = 40_000;
	await poll();
	expect(texts(screen())).not.toContain(says(screen(), "lb_sjb2b2_xuezhi"));

	const { iskill, BattleOrder } = fightOf(killer);
	// The boss is in the second team, and enters the fight with no more than the life he had left.
	const [boss] = BattleOrder?.teamList?.[1]?.tankInfo ?? [];
	expect([iskill, killer.rewards.at(-1)?.info]).toEqual([1, BossBattleManager.getBossInfoByLevel(1)?.reward]);
	expect(boss?.Hp).toBeLessThanOrEqual(40_000);
	// No poll has come since the killer's blow, so the screen still offers the challenge.
	await press(screen(), CHALLENGE);
	expect(tips.at(-1)).toBe(STRID.YXYBJS);
	// Stops two seconds short of the next full hour, when the next boss is due.
	clock.advance(HOUR - (clock.now() % HOUR) - 2000);
	await poll();
	expect([texts(screen()), player.isbossopen]).toEqual([
		expect.arrayContaining(["Slayer", "Defeated", "Lv. 1 Hua Xiong"]),
		0,
	]);
	clock.advance(2000);
	frames(3);
	await answered();
	expect([texts(screen()), player.isbossopen]).toEqual([expect.arrayContaining(["Lv. 2 Hua Xiong"]), 1]);
});

test("left alone he keeps his wounds over the pause, and stands ten minutes within one fight of his fall", () => {
	const { uid } = begin(29);
	const seen = (minutes: number): response1501 => {
		clock.advance(minutes * MINUTE);
		return peer(uid)("1501") as response1501;
	};
	const life = (minutes: number): number => seen(minutes).bossinfo?.nowhp ?? 0;
	// He wanes by 1/75 of his life a minute, but only in the first half of an hour: 29/75 are gone
	// at minute 29, and 30/75 at both minute 31 and minute 60.
	expect(life(0) / fullHp(1)).toBeCloseTo(1 - 29 / 75);
	expect(seen(2)).toMatchObject({ killername: "", nextbosstime: 29 * MINUTE });
	expect(life(29) / fullHp(1)).toBeCloseTo(1 - 30 / 75);
	// Minute 135 completes 30 + 30 + 15 = 75 open minutes, yet he still stands there and at minute
	// 144. At 146 he has fallen.
	for (const hp of [life(75), life(9)]) expect([hp > 0, hp <= 40_000]).toEqual([true, true]);
	expect(seen(2)).toMatchObject({ bosslevel: 1, killername: expect.stringMatching(/./) });
	// Each boss left alone takes three hours, so minute 1586, in the 27th hour, belongs to the
	// ninth.
	expect(seen(DAY / MINUTE).bosslevel).toBe(9);
});

test("buffs are bought once a boss, light up, tell what they do, and count against him alone", async () => {
	// One ingot short of the price of 20; with 45 the purchase leaves 25.
	const account = begin(0, { ingot: 19 });
	await visit(LAYER_ID.BOSSBATTLE, account);
	await press(screen(), BUY);
	expect([tips.at(-1), isOn(BUY), litBuffs()]).toEqual([STRID.YBAOBT, true, []]);
	account.role.roleinfo.ingot = 45;
	await press(screen(), BUY);
	expect([litBuffs(), litBuffs().length, isOn(BUY), player.ingot]).toEqual([
		account.worldBoss.buffs.ids.toSorted(),
		3,
		false,
		25,
	]);
	// The 25 ingots left would pay again, so the refusal comes from the once-a-boss rule.
	expect(peer(account.uid)("1507")).toBe(MSG_RESULT_BOSS.ERROR);
	await press(screen(), "img_sjb2b3_icon2_2");
	expect(texts(host.buffDetailInfoLayer as Node)).toEqual([STRID.JCHEXX, "Fury", expect.stringContaining("15%")]);

	const plain = newPlayer("veteran");
	// Fixed ids and a fixed roll make the two fights differ by the buffs alone, not by chance.
	account.worldBoss.buffs.ids = [1, 2, 3];
	vi.spyOn(luck, "roll").mockReturnValue(0.5);
	expect(fightOf(account).damage).toBeGreaterThan(1.25 * (fightOf(plain).damage ?? 0));
	vi.mocked(luck.roll).mockRestore();
	bossNow().hp = 0;
	clock.advance(HOUR);
	expect(peer(account.uid)("1501")).toMatchObject({ bosslevel: 2, bossinfo: { refreshbuff: 0, buffstr: "" } });
});

test("the day's damage is ranked and paid the next day, when the fights return and the unused ones can be bought back", async () => {
	const account = begin();
	const other = newPlayer("veteran");
	for (let n = 0; n < 10; n++) {
		fightOf(account);
		if (n < 3) fightOf(other);
		clock.advance(MINUTE);
	}
	// Overwrites what the fights gave, so that the order is certain: the account with fewer fights
	// comes first.
	Object.assign(account.worldBoss.today, { total: 80_000_000 });
	Object.assign(other.worldBoss.today, { total: 90_000_000 });
	await visit(LAYER_ID.BOSSBATTLE, account);
	await poll();
	expect([fightOf(account), isOn(CHALLENGE), isOn(BUY), player.isbossopen]).toEqual([
		MSG_RESULT_BOSS.LENGTHTIMES,
		false,
		false,
		0,
	]);
	await press(screen(), "btn_sjboss1_paihang");
	const ranks = host.bossBattleRankListLayer as Node;
	expect([says(ranks, "lb_sjbph1gn1_paihang"), texts(ranks)]).toEqual([
		"2",
		expect.arrayContaining([UI_Tools.getNumString(90_000_000)]),
	]);
	await press(ranks, "btn_sjbph1_gongneng2");
	expect(texts(ranks)).toEqual(expect.arrayContaining(["2", "Ingots x80", "4-10"]));

	clock.advance(DAY);
	await wait(0);
	// Keeps only reward ids above 3900, here 3901 for the first place and 3902 for the second, and
	// drops what else the account was given.
	const paid = ({ uid }: Account) =>
		accountOf(uid).rewards.flatMap(({ rewardid = 0 }) => (rewardid > 3900 ? rewardid : []));
	expect([paid(account), paid(other), player.isbossopen]).toEqual([[3902], [3901], 1]);
	// Of ten fights a day, the first player used all and the other three, which leaves 0 and 7.
	expect([account, other].map((one) => undoneIn(one, LEVELLIMIT_TYPE.BOSSBATTLE).count)).toEqual([0, 7]);
});

test("the ranking that a player sees in his evening is the one that is paid", () => {
	vi.stubEnv("TZ", "Europe/Berlin");
	const account = begin();
	// A time without a zone is read as local, so the stub must already be in place: this is 20:30
	// in Berlin, 19:30 UTC.
	clock.set(Date.parse("2026-01-14T20:30"));
	fightOf(account);
	const inTheEvening = peer(account.uid)("1505");
	clock.set(clock.midnight() - MINUTE);
	expect(peer(account.uid)("1505")).toEqual(inTheEvening);
});

test("nobody challenges before the first tick, and the polls of a silent server leave the screen free", async () => {
	await visit(LAYER_ID.MAIN, begin());
	SceneManager.showLayer(LAYER_ID.BOSSBATTLE);
	await answered();
	expect([isOn(CHALLENGE), texts(find(screen(), CHALLENGE, Button))]).toEqual([false, [makeStr(STRID.TZSY, 10)]]);
	// Kept because `screen()` may give another layer once the back button is tapped.
	const boss = screen();
	await silent(() => {
		frames(10);
		expect(sent()).toContain("1501");
		tap(boss, "btn_back");
		expect(boss.running).toBe(false);
	});
});

test("below level 40 the boss is closed, and the rebels are not", () => {
	const account = begin(0, { level: 39 });
	// Below the level the answer still comes, with the rebels' part but no boss level; only the
	// fight is refused with a code.
	const state = peer(account.uid)("1501") as response1501;
	expect([Boolean(state.rebelinfo), state.bosslevel, fightOf(account)]).toEqual([
		true,
		undefined,
		MSG_RESULT_BOSS.LEVELLIMIT,
	]);
});
