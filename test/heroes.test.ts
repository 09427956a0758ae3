/** Growing heroes over the real wire: what it costs, what comes of it, and what is refused. */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import type { TankEntry } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { MSG_tank_awaken, MSG_tank_wearAwakeEquip } from "#msg/awakening";
import {
	MSG_tank_auto_destiny,
	MSG_tank_break,
	MSG_tank_cultivate,
	MSG_tank_destiny,
	MSG_tank_levelUp,
	MSG_tank_saveCultivate,
} from "#msg/growth";
import { MSG_tank_encourage, MSG_tank_viceHero } from "#msg/lineup";
import { MSG_user_roleInfo } from "#msg/role";
import type { ReplyCallback } from "#net/net";
import { type Account, accountOf } from "../server/accounts";
import { grant } from "../server/goods";
import { type Listening, listen } from "../server/listen";
import { ask } from "./support/ask";

let server: Listening;
let account: Account;
/**
 * Makes each uid new, so no test finds what an earlier one left in an account.
 */
let player = 0;
/** Zhao Yun: orange, of Shu, a physical attacker, and one of those who rise in legendary rank. */
let hero: Required<TankEntry>;

beforeAll(async () => {
	server = await listen();
	// The messages take their address from DataManager, so it is set before the first of them is
	// sent.
	Object.assign(DataManager, { serverUrl: server.url, serverId: "1" });
	// The first request loads the game's side of the server.
	await ask<"1101">((callback) => MSG_user_roleInfo.send("1", callback));
});
afterAll(() => server.close());
/** Each test has somebody new, at level 60 with 10,000 coins and VIP 4. */
beforeEach(() => {
	DataManager.uid = `gardener ${++player}`;
	account = accountOf(DataManager.uid);
	account.role.roleinfo.level = 60;
	// The hero joins after the player has level 60, but starts at level 1 himself; tests that need
	// him grown assign the fields.
	hero = has(80013);
});

/**
 * Returns the entry in the server's record itself, not a copy: grant puts a newcomer at the end.
 * Fields assigned to it are what the server then reads, and its changes show up here without a
 * refresh.
 */
function has(kind: number): Required<TankEntry> {
	grant(account, `1,${kind},1;`);
	return account.role.roletank.at(-1) as Required<TankEntry>;
}
/**
 * An item that is missing from the bag counts as 0.
 */
const held = (itemId: number): number => account.role.roleitem.find((item) => item.itemId === itemId)?.itemNum ?? 0;

type Send = (callback: ReplyCallback) => void;
/** Sends a message whose arguments are set beforehand. */
const order =
	<Info extends object>(message: { clientInfo: Info; send(callback: never): void }, info: Partial<Info> = {}): Send =>
	(callback) => {
		// The hero's id is read when the message is sent. The table of refusals is built while the
		// file loads, when there is no hero yet, so an id taken at that point would fail. Whatever
		// info names wins over the default, as with the stranger's "777".
		Object.assign(message.clientInfo, { tankId: hero.id }, info);
		message.send(callback as never);
	};
/**
 * Returns a function for the same reason: hero is looked up at the call, after beforeEach has set
 * it.
 */
const levelUp =
	(levels: number): Send =>
	(callback) =>
		MSG_tank_levelUp.send(hero.id, levels, callback);
const rise: Send = (callback) => MSG_tank_awaken.send(hero.id, callback);
const wear =
	(place: number, rune: number): Send =>
	(callback) =>
		MSG_tank_wearAwakeEquip.send(hero.id, place, rune, callback);

/**
 * The least growth at which a legendary rank can be had. One less of either is refused below,
 * level 59 with 85 and break-through 5 with 86.
 */
const RIPE = { tankLevel: 60, tankBreakthrough: 6 };

// biome-ignore format: a table
test.each<[what: string, code: number, send: Send, hero?: Partial<TankEntry>, goods?: string]>([
	["a level without the coins", 2, levelUp(20)],
	["more levels than the player has", 11, levelUp(60)],
	["no level at all", 0, levelUp(-1)],
	["a stranger's hero", 0, order(MSG_tank_break, { tankId: "777" })],
	["a break-through at too low a level", 22, order(MSG_tank_break)],
	["a break-through without a spare hero", 12, order(MSG_tank_break), { tankLevel: 46, tankBreakthrough: 3 }],
	["a break-through without stones", 4, order(MSG_tank_break), { tankLevel: 46 }],
	["a break-through without the coins", 2, order(MSG_tank_break), { tankLevel: 46, tankBreakthrough: 2 }, "4,70018,99;"],
	["a break-through beyond the last", 10, order(MSG_tank_break), { tankLevel: 46, tankBreakthrough: 16 }],
	["cultivation without pills", 4, order(MSG_tank_cultivate, { culType: 1, culTimes: 1 })],
	["cultivation without the coins", 2, order(MSG_tank_cultivate, { culType: 2, culTimes: 5 })],
	["cultivation more often than the VIP level allows", 0, order(MSG_tank_cultivate, { culTimes: 10 })],
	["cultivation beyond the caps", 10, order(MSG_tank_cultivate, { culTimes: 1 }), { cultureInfo: "9999;999;999;999" }],
	["keeping what never was", 0, order(MSG_tank_saveCultivate)],
	["destiny without stones", 6, order(MSG_tank_destiny)],
	["destiny beyond the last level", 7, order(MSG_tank_auto_destiny), { tankReformLevel: 15 }],
	["a rune in the wrong place", 0, wear(2, 121013), RIPE, "30,121013,1;"],
	["a rune that the player lacks", 0, wear(1, 121011), RIPE],
	["a rank without its runes", 64, rise, RIPE, "4,70199,10;30,121011,1;31,122011,4;30,121012,1;30,121013,1;"],
	["a rank without the pills", 4, rise, { ...RIPE, tankWakeInfo: "1,121011;2,121011;3,121012;4,121013;" }],
	["a rank at too low a level", 85, rise, { ...RIPE, tankLevel: 59 }],
	["a rank before its break-through", 86, rise, { ...RIPE, tankBreakthrough: 5 }],
	["a rank beyond the last", 65, rise, { ...RIPE, tankwakeLevel: 25 }],
	["a reinforcement in a place that isn't there", 0, order(MSG_tank_encourage, { site: 7, type: 0 })],
	["taking away a reinforcement that isn't there", 0, order(MSG_tank_encourage, { site: 1, type: 1 })],
	["a vice hero on a fate that isn't the hero's", 106, (back) => MSG_tank_viceHero.send(hero.id, 800121, "", back)],
	["a vice hero whom the fate doesn't ask for", 107, (back) => MSG_tank_viceHero.send(hero.id, 800132, hero.id, back)],
	["a vice hero before the first place is open", 108, (back) => MSG_tank_viceHero.send(hero.id, 800132, has(80020).id, back)],
])("refused: %s", async (_what, expected, send, growth = {}, goods = "") => {
	// Growth and goods come first and the snapshot after them, so the comparison sees what the
	// request did and not the preparation.
	Object.assign(hero, growth);
	account.role.rolematrix.Site2 = hero.id;
	grant(account, goods);
	// Kept as a string because hero is the live entry: a reference would change along with it and
	// always compare equal.
	const before = JSON.stringify(hero);
	const { coin } = account.role.roleinfo;
	// ask gives the reply and then the code. The code says why it was refused, and the next line
	// that it cost nothing and left the hero as he was.
	expect((await ask(send))[1]).toBe(expected);
	expect([JSON.stringify(hero), account.role.roleinfo.coin]).toEqual([before, coin]);
});

// Three levels cost 600 of the 1000 coins. The 400 that remain pay for one more level but not for
// two, so the last request is refused with 2.
test("levels cost a coin for each point of experience, and make stronger", async () => {
	account.role.roleinfo.coin = 1000;
	const { tankfight } = hero;
	expect((await ask(levelUp(3)))[1]).toBe(1);
	expect([hero.tankLevel, hero.tankExp, account.role.roleinfo.coin]).toEqual([4, 600, 400]);
	expect(hero.tankfight).toBeGreaterThan(tankfight);
	expect((await ask(levelUp(1)))[1]).toBe(1);
	expect((await ask(levelUp(1)))[1]).toBe(2);
});

test("a break-through uses up stones, coins and a spare hero", async () => {
	Object.assign(hero, { tankLevel: 46, tankBreakthrough: 3 });
	// A second hero of the same kind, whom the break-through uses up.
	const food = has(80013);
	grant(account, "4,70018,55;6,0,100000;");
	// Read after the grant, which adds coins too; the difference is then the price alone.
	const { coin } = account.role.roleinfo;
	expect((await ask(order(MSG_tank_break)))[1]).toBe(1);
	// Stones go from 55 to 5, so fifty are used.
	expect([hero.tankBreakthrough, held(70018), coin - account.role.roleinfo.coin]).toEqual([4, 5, 16_000]);
	expect(account.role.roletank).not.toContain(food);
});

// The change is first offered and not applied: after paying, cultureInfo is still empty. Saving
// moves the offer into it and clears cultureaddInfo, so the same offer can't be kept twice.
test("cultivation offers a change; the player keeps it", async () => {
	grant(account, "4,70017,15;");
	const { ingot } = account.role.roleinfo;
	const [offer] = await ask<"2022">(order(MSG_tank_cultivate, { culType: 3, culTimes: 5 }) as never);
	MSG_tank_cultivate.recv(offer ?? {});
	const { changeCulInfo } = MSG_tank_cultivate.serverInfo;
	// Five times cost all fifteen pills and 25 ingots.
	expect([held(70017), ingot - account.role.roleinfo.ingot, hero.cultureInfo]).toEqual([0, 25, ""]);
	const [kept] = await ask<"2026">(order(MSG_tank_saveCultivate) as never);
	MSG_tank_saveCultivate.recv(kept ?? {});
	expect(MSG_tank_saveCultivate.serverInfo.afterCulInfo).toBe(changeCulInfo);
	expect([hero.cultureInfo, hero.cultureaddInfo]).toEqual([changeCulInfo, ""]);
});

test("destiny: a try fills the bar, and the rest of the tries bring the level", async () => {
	// A fixed draw makes the gain of each try the same in every run, which the exact numbers below
	// depend on.
	vi.spyOn(Math, "random").mockReturnValue(0.5);
	grant(account, "4,70012,9;");
	await ask(order(MSG_tank_destiny));
	expect([hero.tankReformLevel, hero.tankReformInfo, held(70012)]).toEqual([1, 15, 8]);
	const [reply] = await ask<"2029">(order(MSG_tank_auto_destiny) as never);
	MSG_tank_auto_destiny.recv(reply ?? {});
	// The automatic request goes on from the 15 already in the bar and stops at the new level. It
	// takes 3 of the 8 stones left, so 5 remain instead of none.
	expect(MSG_tank_auto_destiny.serverInfo).toEqual({ desLevel: 2, desExp: 0, costNum: 3, addExp: 60 });
	expect(held(70012)).toBe(5);
	vi.restoreAllMocks();
});

// The places count from 1 and two of them take the same rune, hence two of 121011 in the bag. Each
// rune leaves the bag when it is put on, and the rise then clears the places for the next rank.
test("a legendary rank takes four runes and its pills", async () => {
	Object.assign(hero, RIPE);
	grant(account, "30,121011,2;30,121012,1;30,121013,1;4,70199,10;");
	const runes = [121011, 121011, 121012, 121013];
	for (const [i, rune] of runes.entries()) expect((await ask(wear(i + 1, rune)))[1]).toBe(1);
	expect([hero.tankWakeInfo, account.role.rolerune]).toEqual(["1,121011;2,121011;3,121012;4,121013;", []]);
	// Place 1 is taken and the bag is empty by now, so nothing more can be put on.
	expect((await ask(wear(1, 121011)))[1]).toBe(0);
	const [reply] = await ask<"2024">(rise as never);
	expect([reply?.awakelevel, hero.tankwakeLevel, hero.tankWakeInfo, held(70199)]).toEqual([1, 1, "", 0]);
});

// Place 1 is already filled. The bag gives 121011 and 121012 for places 2 and 3, and 121013 is
// made of five of the seven fragments, which leaves 2. Rune 121015 isn't asked for and stays.
test("a rise puts on the runes in the bag and makes the others of fragments", async () => {
	Object.assign(hero, RIPE, { tankWakeInfo: "1,121011;" });
	grant(account, "30,121011,1;30,121012,1;30,121015,1;31,122013,7;4,70199,10;");
	expect((await ask(rise))[1]).toBe(1);
	expect([hero.tankwakeLevel, hero.tankWakeInfo]).toEqual([1, ""]);
	const { rolerune, rolerunechip } = account.role;
	expect([rolerune.map(({ runeId }) => runeId), rolerunechip.map(({ runeChipNum }) => runeChipNum)]).toEqual([
		...[[121015], [2]],
	]);
});

// Each row gives the codes for wearing a rune and for rising. The player's level is looked at as
// well as the hero's: at 59 both are refused with 22 although the hero is at 60.
test("legendary growth: not before its level, not for everybody, not beyond the last rank", async () => {
	grant(account, "30,121011,1;");
	const rank = { ...RIPE, tankwakeLevel: 25 };
	for (const [growth, level, codes] of [
		[RIPE, 59, [22, 22]],
		[{ ...RIPE, tankID: 80030 }, 60, [0, 0]],
		[{ ...rank, tankID: 80013 }, 60, [0, 65]],
	] as const) {
		account.role.roleinfo.level = level;
		// The same hero goes through all rows and keeps what was assigned before, so the last row
		// has to set tankID back to 80013.
		Object.assign(hero, growth);
		expect([(await ask(wear(1, 121011)))[1], (await ask(rise))[1]]).toEqual(codes);
	}
	// The rune granted at the start is still there: none of the refused attempts used it up.
	expect(account.role.rolerune).toHaveLength(1);
});

test("a vice hero is placed, and taken away", async () => {
	Object.assign(hero, { tankLevel: 60 });
	account.role.rolematrix.Site2 = hero.id;
	const vice = has(80020);
	// Fills the client's record after both heroes exist on the server. The reply to the vice
	// hero's message changes the entry in heroList, which must be there by then.
	const [record] = await ask<"1101">((callback) => MSG_user_roleInfo.send("1", callback));
	MSG_user_roleInfo.recv(record);
	for (const [chosen, placed] of [
		[vice.id, `800132,${vice.id};`],
		["", ""],
	] as const) {
		// An empty id takes the vice hero away.
		const [reply] = await ask<"2030">((callback) => MSG_tank_viceHero.send(hero.id, "800132", chosen, callback));
		MSG_tank_viceHero.recv(reply ?? {});
		// The client's fighting strength has to follow the server's both when he comes and when he
		// goes.
		expect(DataManager.roleBaseInfo.heroList.get(hero.id)).toMatchObject({
			tankvicestr: placed,
			tankfight: hero.tankfight,
		});
	}
});

test("a reinforcement comes and goes", async () => {
	account.role.roleinfo.level = 29;
	// The first place opens at level 30, so 29 is one too few. Type 0 puts the hero there and type
	// 1 takes him away.
	expect((await ask(order(MSG_tank_encourage, { site: 1, type: 0 })))[1], "the place is closed").toBe(0);
	account.role.roleinfo.level = 30;
	expect((await ask(order(MSG_tank_encourage, { site: 1, type: 0 })))[1]).toBe(1);
	expect(account.role.rolematrix.helpSite1).toBe(hero.id);
	expect((await ask(order(MSG_tank_encourage, { site: 1, type: 1 })))[1]).toBe(1);
	expect(account.role.rolematrix.helpSite1).toBe("");
});
