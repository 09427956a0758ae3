/** Wearing, using, buying and selling, over the real wire: what the player gets, pays, and is refused. */
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { MSG_use_item } from "#msg/bag";
import { MSG_adjust_formation, MSG_wear_equipment, MSG_wear_treasure } from "#msg/lineup";
import { Msg_Props, Msg_VipGiftBag } from "#msg/mall";
import { MSG_user_roleInfo } from "#msg/role";
import {
	MSG_sell_equip,
	MSG_sell_equip_chip,
	MSG_sell_rune,
	MSG_sell_tank,
	MSG_sell_tankChip,
	MSG_sell_treasure,
} from "#msg/sell";
import { Msg_mystery_shop, Msg_mystery_shop_buy, Msg_mystery_shop_refresh, Msg_shop_buy } from "#msg/shops";
import { MSG_weapon_sell } from "#msg/treasure";
import type { ReplyCallback } from "#net/net";
import { type Account, accountOf } from "../server/accounts";
import { grant } from "../server/goods";
import { type Listening, listen } from "../server/listen";
import { ask } from "./support/ask";
import { layTable } from "./support/lay-table";

// Fixed rows keep the prices below independent of the real table. The lower price is the one
// charged: 2,350 − 60 = 2,290 ingots. The second bag needs VIP 5, one more than a new player has.
layTable("shop_gift", {
	1: { id: 1, itemid: 70115, viplimit: 0, startprice: 600, endprice: 60 },
	2: { id: 2, itemid: 70274, viplimit: 5, startprice: 600, endprice: 60 },
});
// Row 1 gives ten of 70018 for 100 prestige, at most three times a day. Row 2 asks for level 999,
// so it stays closed to every player here.
layTable("exchange_shop", {
	1: {
		id: 1,
		shoptype: 2,
		position: 1,
		type: 4,
		shopid: 70018,
		num: 10,
		cost1: "12,0,100;",
		cost2: "0",
		buytime: 3,
		limit: 0,
		levelimit: 0,
	},
	2: {
		id: 2,
		shoptype: 3,
		position: 1,
		type: 4,
		shopid: 70037,
		num: 1,
		cost1: "15,0,1;",
		cost2: "0",
		buytime: -1,
		limit: 0,
		levelimit: 999,
	},
});

let server: Listening;
let account: Account;
let player = 0;

beforeAll(async () => {
	server = await listen();
	// Requests take their address from here, so this has to stand before the first one is sent.
	Object.assign(DataManager, { serverUrl: server.url, serverId: "1" });
	await ask(Msg_VipGiftBag.send);
});
afterAll(() => server.close());
/** Each test has somebody new, at level 46 with 2,350 ingots and VIP 4. */
beforeEach(() => {
	// A new id yields a new account, so nothing has to be undone after a test, whatever it did to
	// its player.
	DataManager.uid = `player ${++player}`;
	account = accountOf(DataManager.uid);
});

/** What the player gets, as a reward string; the sequence id of the latest. */
function has(rewards: string): string {
	grant(account, rewards);
	// Ids run on in the order of the grants: after two separate pieces, the earlier one has this
	// number less one. The selling test relies on that.
	return String(account.lastId);
}
/**
 * A stack that is used up may be missing from the list, and it counts as 0.
 */
const held = (itemId: number): number => account.role.roleitem.find((item) => item.itemId === itemId)?.itemNum ?? 0;
/**
 * Places count from one here, but from zero in the message that changes the lineup: its site 1 is
 * Site2.
 */
const hero = (place: 1 | 2 | 3): string => account.role.rolematrix[`Site${place}`];
/**
 * The second part of an answer is the state code, and 1 means done. The refusals expect other
 * codes, often 0.
 */
const code = async (send: (callback: ReplyCallback) => void): Promise<number> => (await ask(send))[1];

// ---- refusals

const buy = (shoptype: number, shopid: number, shopnum: number) => (callback: ReplyCallback) => {
	// The fields belong to a shared message object, so they are filled only when the request is
	// really sent. The table below can then be built long before any account exists.
	Msg_Props.clientInfo = { shoptype, shopid, shopnum };
	Msg_Props.send(callback as ReplyCallback<"2033">);
};
const giftBag = (goodid: number) => (callback: ReplyCallback) => {
	Msg_VipGiftBag.clientInfo.goodid = goodid;
	Msg_VipGiftBag.send(callback as ReplyCallback<"2036">);
};
const sellRunes = (type: 30 | 31, ids: string) => (callback: ReplyCallback) => {
	MSG_sell_rune.clientInfo.type = type;
	MSG_sell_rune.send(ids, callback as ReplyCallback<"2089">);
};
const sellBanner = (change: object) => (callback: ReplyCallback) => {
	// Grants a banner and changes the record just added, so that the one offered for sale is worn
	// or locked as the case demands.
	const id = has("36,130013,1;");
	Object.assign(account.role.roleweaponproduction.at(-1) ?? {}, change);
	MSG_weapon_sell.send(`${id};`, callback as ReplyCallback<"2402">);
};

// biome-ignore format: a table
test.each<[what: string, code: number, send: (callback: ReplyCallback) => void]>([
	["more ingots than there are", 5, (back) => { account.role.roleinfo.ingot = 10; buy(4, 70012, 5)(back); }],
	["more purchases than a day has", 14, buy(4, 70003, 400)],
	["fewer than one", 0, buy(4, 70039, -5)],
	["a good that the mall doesn't have", 0, buy(1, 80001, 1)],
	["a good for higher levels", 0, buy(4, 70296, 1)],
	["a gift bag for a higher VIP level", 28, giftBag(70274)],
	["a gift bag that doesn't exist", 0, giftBag(70003)],
	["an exchange that the tower hasn't opened", 22, (back) => Msg_shop_buy.send(3, 1, 1, back)],
	["more exchanges than a day has", 14, (back) => Msg_shop_buy.send(2, 1, 4, back)],
	["an exchange without the money", 0, (back) => Msg_shop_buy.send(2, 1, 3, back)],
	["an item that he lacks", 4, (back) => MSG_use_item.send(70040, 0, 1, back)],
	["an item for higher levels", 20, (back) => { has("4,70030,1;"); account.role.roleinfo.level = 29; MSG_use_item.send(70030, 110051, 1, back); }],
	["a gift that isn't in the box", 0, (back) => { has("4,70030,1;"); MSG_use_item.send(70030, 80001, 1, back); }],
	["an item that does nothing", 0, (back) => { has("4,70018,1;"); MSG_use_item.send(70018, 0, 1, back); }],
	["selling his lead", 0, (back) => MSG_sell_tank.send(`${hero(1)};`, back)],
	["selling a hero of the lineup", 0, (back) => MSG_sell_tank.send(`${hero(2)};`, back)],
	["selling a hero twice", 0, (back) => { const id = has("1,80012,1;"); MSG_sell_tank.send(`${id};${id};`, back); }],
	["selling what he wears", 0, (back) => {
		const id = has("2,110011,1;");
		// The granted sword is in this list too, so it ends up on the lead together with the rest.
		for (const equip of account.role.roleequip) equip.tankSeqId = hero(1);
		MSG_sell_equip.send(`${id};`, back);
	}],
	["selling a treasure that he wears", 0, (back) => {
		const id = has("3,40011,1;");
		// Treasures spell this field with a small d, unlike equipment; the other spelling would
		// leave the treasure unworn.
		for (const treasure of account.role.roletreasure) treasure.tankSeqid = hero(1);
		MSG_sell_treasure.send(`${id};`, back);
	}],
	["selling a banner that he holds", 0, sellBanner({ tankSeqId: "1" })],
	["selling a banner that he has locked", 0, sellBanner({ state: 1 })],
	["selling more fragments than he has", 0, (back) => { has("16,280001,5;"); MSG_sell_tankChip.send("280001,3;280001,3;", back); }],
	["selling a negative number", 0, (back) => { has("17,111011,5;"); MSG_sell_equip_chip.send("111011,-3;", back); }],
	["selling nothing", 0, (back) => MSG_sell_treasure.send("", back)],
	["selling runes of somebody else", 0, sellRunes(30, "777,")],
	["a place of the lineup that isn't open", 0, (back) => { account.role.roleinfo.level = 24; MSG_adjust_formation.send(has("1,80012,1;"), 5, 3, back); }],
	["a hero in the lead's place", 0, (back) => MSG_adjust_formation.send(has("1,80012,1;"), 0, 2, back)],
	["the same hero twice in the lineup", 0, (back) => MSG_adjust_formation.send(has("1,80037,1;"), 2, 3, back)],
	["two swords", 0, (back) => {
		// The lead takes up the first sword here. The second is granted only in the next call,
		// after the loop, and so is still free when he tries to wear it.
		for (const equip of account.role.roleequip) equip.tankSeqId = hero(1);
		MSG_wear_equipment.send("1", hero(1), has("2,110011,1;"), null, back);
	}],
	["a treasure that is food", 0, (back) => MSG_wear_treasure.send("1", hero(1), has("3,40018,1;"), null, back)],
])("refused, and nothing has changed: %s", async (_what, expected, send) => {
	let before = "";
	const [, stateCode] = await ask((callback: ReplyCallback) => {
		send(callback);
		// The snapshot is taken after the case has made its own changes and sent its request, but
		// before the answer arrives. Taken earlier, it would count the case's own grants as
		// changes made by the server. It is text because the role is a live object.
		before = JSON.stringify(account.role);
	});
	expect(stateCode).toBe(expected);
	expect(JSON.parse(JSON.stringify(account.role))).toEqual(withoutPace(JSON.parse(before)));
});

/** When the next point of vigor comes is noted with the first payment. */
function withoutPace(role: Account["role"]): Account["role"] {
	// The present values are copied into the older role, so these fields compare as equal and
	// everything else still has to match exactly.
	const { Vigorresume, Energyresume, Crusaderesume, Guiddareresume, guiddare } = account.role.roleinfo;
	Object.assign(role.roleinfo, { Vigorresume, Energyresume, Crusaderesume, Guiddareresume, guiddare });
	return role;
}

// ---- what works

test("a gift bag costs its lower price, once; its box brings a hero, items and coins", async () => {
	const [reply] = await ask<"2036">(giftBag(70115) as (callback: ReplyCallback<"2036">) => void);
	// Only now does the client learn of the purchase; the request alone doesn't update what it
	// knows.
	Msg_VipGiftBag.recv(reply ?? {});
	expect(DataManager.roleBaseInfo.giftvipbuyinfo).toBe("70115");
	// The second attempt has to be refused without payment: the ingots below show a single price
	// taken.
	expect(await code(giftBag(70115))).toBe(54);
	const { roleinfo, roletank } = account.role;
	expect([roleinfo.ingot, held(70115)]).toEqual([2290, 1]);

	// The number is copied out before the box is opened, since the role's record changes in place.
	const { coin } = roleinfo;
	const [gift] = await ask<"1504">((callback) => MSG_use_item.send(70115, 0, 1, callback));
	expect(gift?.reward).toBe("1,80013,1;4,70026,5;4,70018,100;6,0,200000;");
	expect([roletank.at(-1)?.tankID, held(70018), roleinfo.coin - coin, held(70115)]).toEqual([80013, 100, 200_000, 0]);
});

test.each([
	["a box gives what was chosen, for each box", 70033, 40007, 2, "3,40007,2;"],
	["a pill gives vigor", 70003, 0, 3, "9,0,30;"],
	["a truce lasts eight hours, and tells so in milliseconds", 70040, 0, 1, "4,70040,28800000;"],
	["a diagram activates its tactic", 72342, 0, 1, "37,2,1;"],
	["a crusade token counts", 70001, 0, 2, "20,0,2;"],
])("%s", async (_what, item, choice, count, reward) => {
	// A new player has level 46; the cases run at 50 so that no level limit gets in the way.
	account.role.roleinfo.level = 50;
	has(`4,${item},5;`);
	// Read back and not assumed to be five, so that only the difference counts.
	const before = held(item);
	const [reply] = await ask<"1504">((callback) => MSG_use_item.send(item, choice, count, callback));
	MSG_use_item.recv(reply ?? {});
	const { vigor, crusade } = account.role.roleinfo;
	// The totals that the client received must match the account, not just the reward. Three pills
	// at 10 vigor each give 30, and eight hours are 28,800,000 milliseconds.
	expect(MSG_use_item.serverInfo).toMatchObject({ reward, vigor, crusade });
	expect(held(item)).toBe(before - count);
});

test("a random box gives one of its banners each", async () => {
	has("4,70296,9;");
	// The box is closed below level 55, and a new player would be refused.
	account.role.roleinfo.level = 55;
	await ask<"1504">((callback) => MSG_use_item.send(70296, 0, 9, callback));
	// Which banners come is left to chance, so only their number can be checked: nine boxes, nine
	// banners.
	expect(account.role.roleweaponproduction).toHaveLength(9);
});

test("an exchange is paid and counted", async () => {
	account.role.roleinfo.prestige = 250;
	expect(await code((callback) => Msg_shop_buy.send(2, 1, 2, callback))).toBe(1);
	// Two exchanges at 100 leave 50 of 250 prestige, and twice ten goods arrive.
	expect([account.role.roleinfo.prestige, held(70018), account.role.roleinfo.exchangegoods]).toEqual([50, 20, "1,2,2"]);
	// Two more would make four, above the three a day. Prestige is short as well, but the code
	// tells of the daily limit, so that has to be checked first.
	expect(await code((callback) => Msg_shop_buy.send(2, 1, 2, callback))).toBe(14);
});

test("the hero shop has six goods; one is bought once; new ones cost a token, then ingots", async () => {
	const list = async () => (await ask<"2031">((callback) => Msg_mystery_shop.send(1, callback)))[0];
	const goods = async (): Promise<number[][]> =>
		entries((await list())?.shopgoods).map((good) => good.split(",").map(int));
	const first = await goods();
	expect(first).toHaveLength(6);
	// A good is a row of numbers: kind, id, one that is skipped, price and count. The sixth, read
	// further down, turns from 0 to 1 once it is bought.
	const [kind = 0, id = 0, , price = 0, count = 0] = first[1] ?? [];
	const take = (callback: ReplyCallback<"2032">) => Msg_mystery_shop_buy.send(1, 1, kind, id, callback);
	expect((await ask(take))[1]).toBe(0);
	// Enough for two, so that the second refusal can only come from the good being sold already
	// and not from an empty purse.
	account.role.roleinfo.soul = 2 * price;
	expect((await ask(take))[1]).toBe(1);
	expect((await ask(take))[1]).toBe(0);
	expect(account.role.roleinfo.soul).toBe(price);
	expect(account.role.roletankchip).toMatchObject([{ tankChipId: id, tankChipNum: count }]);
	// Only the second good was bought, and asking for the list again must not bring new goods.
	expect((await goods()).map((good) => good[5])).toEqual([0, 1, 0, 0, 0, 0]);

	has("4,70011,1;");
	const left = (await list())?.freshtime ?? 0;
	const refresh = (callback: ReplyCallback<"2035">) => Msg_mystery_shop_refresh.send(1, callback);
	for (let i = 0; i < 2; i++) expect((await ask(refresh))[1]).toBe(1);
	// The first refresh takes the token and the second 20 ingots: 2,350 − 20 = 2,330. Both count
	// against the refreshes left.
	expect([held(70011), account.role.roleinfo.ingot, (await list())?.freshtime]).toEqual([0, 2330, left - 2]);
	// New goods start unsold, so the mark on the second place is gone too.
	expect((await goods()).map((good) => good[5])).toEqual([0, 0, 0, 0, 0, 0]);
});

// biome-ignore format: a table
test.each<[what: string, own: string, sell: (ids: string[], callback: ReplyCallback) => void, purse: "coin" | "soul", worth: number]>([
	["heroes", "1,80012,1;1,80045,1;", (ids, back) => MSG_sell_tank.send(ids.map((id) => `${id};`).join(""), back), "coin", 61_000],
	["equipment", "2,110001,1;2,110002,1;", (ids, back) => MSG_sell_equip.send(ids.map((id) => `${id};`).join(""), back), "coin", 4000],
	["treasures", "3,40001,1;3,40002,1;", (ids, back) => MSG_sell_treasure.send(ids.map((id) => `${id};`).join(""), back), "coin", 14_400],
	["fragments of heroes", "16,280001,3;16,280002,2;", (_, back) => MSG_sell_tankChip.send("280001,3;280002,2;", back), "soul", 125],
])("%s are gone, and the money is there", async (_what, own, sell, purse, worth) => {
	const { roleinfo } = account.role;
	// A copy is needed because the record changes in place; a mere reference would always show a
	// gain of 0.
	const before = { ...roleinfo };
	const things = (): number => {
		const { roletank, roleequip, roletreasure, roletankchip } = account.role;
		return roletank.length + roleequip.length + roletreasure.length + roletankchip.length;
	};
	// Counted before the grant, so that the same number afterwards means that exactly the sold
	// things are gone.
	const owned = things();
	const last = int(has(own));
	// The two pieces granted last are offered by their ids. The fragments ignore these and name
	// kinds and amounts instead.
	const [reply] = await ask<"2091">((callback) => sell([String(last - 1), String(last)], callback as ReplyCallback));
	expect([reply?.reward, roleinfo[purse] - before[purse]]).toEqual([worth, worth]);
	expect(things()).toBe(owned);
});

test("runes and their fragments become god pills", async () => {
	const rune = has("30,121011,1;");
	const chips = has("31,122011,4;");
	expect((await ask(sellRunes(ITEM_TYPE.RUNE, `${rune},`)))[0]).toEqual({ itemnum: 10 });
	expect((await ask(sellRunes(ITEM_TYPE.RUNE_PIECE, `${chips},`)))[0]).toEqual({ itemnum: 8 });
	// One rune gives 10 and four fragments give 8, so 18 pills in all. Both lists have to end
	// empty, not with entries of zero.
	expect([held(70199), account.role.rolerune, account.role.rolerunechip]).toEqual([18, [], []]);
});

test("gear is put on, swapped and taken off", async () => {
	const { roleequip } = account.role;
	const [sword] = roleequip;
	const better = has("2,110011,1;");
	const wear = async (...wish: Parameters<typeof MSG_wear_equipment.send>) => {
		const [flag, hero, piece, former] = wish;
		await ask<"2001">((callback) => MSG_wear_equipment.send(flag, hero, piece, former, callback));
		// One wearer for each piece, in the order of the list: the first sword, then the better
		// one. An empty string means that nobody wears it.
		return roleequip.map((equip) => equip.tankSeqId);
	};
	expect(await wear("1", hero(1), sword?.id ?? "", null)).toEqual([hero(1), ""]);
	// A swap has to name the piece that comes off, and both change in one request: the old sword
	// is freed as the new one is put on.
	expect(await wear("2", hero(1), better, sword?.id ?? "")).toEqual(["", hero(1)]);
	expect(await wear("0", hero(1), better, null)).toEqual(["", ""]);
});

test("whoever takes a place in the lineup takes the gear with it; moving heroes change places", async () => {
	const { role } = account;
	const former = hero(2);
	// All gear goes to the hero who is about to be replaced, so that it can be seen to move.
	for (const equip of role.roleequip) equip.tankSeqId = former;
	const newcomer = has("1,80012,1;");
	const place = async (id: string, site: number) => {
		const [record] = await ask<"1101">((callback) => MSG_user_roleInfo.send(7, callback));
		// The client's copy of the role is renewed before each move, since the move before it has
		// changed the lineup on the server.
		MSG_user_roleInfo.recv(record);
		return code((callback) => MSG_adjust_formation.send(id, site, 0, callback));
	};
	expect(await place(newcomer, 1)).toBe(1);
	expect([hero(2), role.roleequip[0]?.tankSeqId]).toEqual([newcomer, newcomer]);
	expect(await place(former, 2)).toBe(1);
	// A hero from outside is refused in the lead's place, but one who already stands in the lineup
	// may change places with the lead.
	expect(await place(newcomer, 0)).toBe(1);
	expect([hero(1), hero(2), hero(3)]).toEqual([newcomer, role.roleinfo.tankSeqid, former]);
	// The player's strength is the sum over all heroes owned, and it has to be brought up to date
	// after the moves.
	expect(role.roleinfo.fight).toBe(role.roletank.reduce((sum, { tankfight }) => sum + tankfight, 0));
});
