/*
 * Plays the shops from both sides: through their pages, and straight through the server's
 * handlers. The tests of pages give the player his means with has(), open a layer with visit(),
 * press buttons, and compare texts, holdings and the messages sent. They often change account(),
 * the server's side, by hand and let a has() or visit() follow, so that the player's side catches
 * up. The last part does without pages: sales() pairs goods with what they should bring and a way
 * to buy them, ask() carries the purchase out, and faultsOf() tries what has arrived.
 */
import { expect, test } from "vitest";
import { LOAD_FLAG, TREASURE_TYPE } from "#cfg/hero-kinds";
import { GIFTBAGOPEN_TYPE, ITEM_TYPE, ITEMUSED_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import type { response1504 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, type Node, Panel, rgb, Text } from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemsOf, getThingsByStr, itemType, type Thing } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { markOf, readGoods } from "#model/shops/mystery-shop";
import { ShopManager } from "#model/shops/shop-manager";
import { VipShopManager } from "#model/shops/vip-shop-manager";
import { nextStep } from "#model/tank/awakening";
import { runeOf } from "#model/tank/rank-steps";
import { SceneManager } from "#ui/framework/scene-manager";
import { MysteryShop } from "#ui/shops/mystery-shop";
import { type PlayerRecord, withPlayer } from "../server/accounts";
import { clock, DAY, HOUR } from "../server/clock";
import { admit } from "../server/features/guild-record";
import { stockOf } from "../server/features/shops-rotating";
import { grant } from "../server/goods";
import { handlers } from "../server/handlers";
import { guildNamed, inGuild } from "./support/guild-life";
import {
	account,
	type Change,
	has,
	host,
	loseNext,
	offline,
	player,
	press,
	row,
	rowAt,
	says,
	screen,
	sent,
	settled,
	texts,
	tips,
	visit,
} from "./support/newcomer";
import { frames } from "./support/player";

const RED = rgb(255, 40, 16);

// ---- the rotating shops

const slot = (place: number): Node => find(screen(), `panel_slot${place}`, Panel);
/**
 * What the server has on offer, empty until the shop has been asked for. The list counts from 0
 * and the slots from 1, so offers()[1] lies in slot 2.
 */
const offers = (shop = 1) => account().rotatingShops[shop]?.offers ?? [];

test("hero shop: too few souls show the ways to more; with enough of them a good is bought once", async () => {
	await has("", { soul: 0, ingot: 0 });
	await visit(LAYER_ID.SHENJIANGSHOP);
	await press(slot(6), "btn_buy");
	expect(texts()).toContain(STRID.YBAOBZ);
	await press(slot(2), "btn_buy");
	// The missing souls are noticed before anything is sent; the server isn't asked.
	expect([texts(host).includes("Hero Souls"), sent()]).toEqual([true, []]);
	// Takes the window with the ways to more away, so that the next press meets the shop again.
	host.removeAllLayers();

	const { id = 0, price = 0, count } = offers()[1] ?? {};
	// One soul more than the price: exactly 1 is left if the price is taken once and in full. At a
	// price of 40 that would be 41 - 40 = 1.
	await has(`14,0,${price + 1}`);
	await press(slot(2), "btn_buy");
	expect([player.soul, heldOf(ITEM_TYPE.TANK_PIECE, id), account().deeds.today.shopBuy]).toEqual([1, count, 1]);
	expect([texts(slot(2)).includes(STRID.YGM), says(screen(), "lb_purse")]).toEqual([true, "1"]);
	expect(texts()).toContain(STRID.GXHDJL);
});

test("the hero shop always has fragments of somebody who fights for the player", async () => {
	await has("1,80006,1;");
	const { role, uid } = account();
	// The hero just granted is the last in the record. The lineup wants his id there, not the
	// 80006 of the tables.
	const zhouYu = role.roletank.at(-1)?.id ?? "";
	Object.assign(role.rolematrix, { Site2: zhouYu });
	const chips = DataManager.getBaseTankChipById.all();
	const kinds = Array.from({ length: 12 }, () => {
		// Emptied so that the handler has to lay out new goods; otherwise the twelve rounds could
		// see the same ones.
		account().rotatingShops = {};
		handlers.get(2031)?.({ uid, type: 1 });
		const ids = offers().map(({ id }) => id);
		expect(new Set(ids).size).toBe(ids.length);
		// The goods carry the id of the fragment, so the table of fragments has to tell whose it
		// is. Only the first good is looked at, the place where the lineup's hero is expected.
		return chips.find(({ tchipid }) => int(tchipid) === ids[0])?.tankid;
	});
	// One single kind after twelve rounds: had the first good been a stranger's fragment even
	// once, the set would hold a second entry.
	expect(new Set(kinds)).toEqual(new Set(["80006"]));
});

test("a token pays for new goods before ingots do; without a refresh left there is a tip", async () => {
	// With 7 refreshes used two are left: the token pays for the first, the 20 ingots for the
	// second, and the label then shows 0.
	account().role.rolevipinfo.soulshoprefreshcount = 7;
	await has("4,70011,1", { ingot: 20 });
	await visit(LAYER_ID.SHENJIANGSHOP);
	await press(screen(), "btn_refresh");
	expect([player.ingot, player.getItemNumByItemId(70011)]).toEqual([20, 0]);
	await press(screen(), "btn_refresh");
	expect([player.ingot, says(screen(), "lb_refreshes")]).toEqual([0, makeStr(STRID.JRSYC, 0)]);
	await has("7,0,100");
	await press(screen(), "btn_refresh");
	// has() has begun the list of messages anew, so the empty list speaks of the third press
	// alone.
	expect([texts().includes(STRID.JRSXCS), sent()]).toEqual([true, []]);
});

test("after a lost request and after a refusal the shop's buttons work again, and nothing is shown as won", async () => {
	await visit(LAYER_ID.SHENJIANGSHOP);
	await offline(() => press(screen(), "btn_refresh"));
	await offline(() => press(slot(6), "btn_buy"));
	// The server knows him as poor, while the player's side is told below that he is rich. So the
	// page lets the press through, and it is the server that refuses.
	account().role.roleinfo.ingot = 0;
	// The second round is the proof: it can send its two messages only if the refusals of the
	// first have set the buttons free.
	for (let twice = 0; twice < 2; twice++) {
		// Each refusal shows him how poor he is.
		player.ingot = 1e6;
		await press(screen(), "btn_refresh");
		player.ingot = 1e6;
		await press(slot(6), "btn_buy");
	}
	// The two presses made offline are each followed by 2031, which asks for the goods again; the
	// four refused ones stand alone.
	expect(sent()).toEqual(["2035", "2031", "2032", "2031", "2035", "2032", "2035", "2032"]);
	expect(texts()).not.toContain(STRID.GXHDJL);
});

test("new goods that are paid for come although the refresh is lost; when they are lost, the button works on", async () => {
	await visit(LAYER_ID.SHENJIANGSHOP);
	loseNext(1101);
	await press(screen(), "btn_refresh");
	expect(says(screen(), "lb_refreshes")).toBe(makeStr(STRID.JRSYC, 8));
	// This time the refresh is paid for, but the list of new goods doesn't arrive.
	loseNext(2031);
	await press(screen(), "btn_refresh");
	frames(2);
	await settled();
	await press(screen(), "btn_refresh");
	// From 8 to 6: the 7 belonged to the list that was lost, and the last press counts on from
	// there.
	expect(says(screen(), "lb_refreshes")).toBe(makeStr(STRID.JRSYC, 6));
});

test("when the time is up the goods are asked for; a server that says 'now' is asked again after five seconds", async () => {
	const list = handlers.get(2031) ?? expect.unreachable();
	// The real handler still answers, with its time replaced by 0. It is put back as soon as the
	// page is open, so that one answer says "now" and later ones, in other tests too, are real.
	handlers.set(2031, (request) => ({ ...(list(request) as object), time: 0 }));
	await visit(LAYER_ID.SHENJIANGSHOP);
	handlers.set(2031, list);
	const pass = async (seconds: number): Promise<void> => {
		// Waiting is played by shifting the player's clock, in milliseconds. Two seconds are too
		// few to ask again; 2 + 3 = 5 are enough for one request.
		player.timedifference -= seconds * 1000;
		frames(1);
		await settled();
	};
	await pass(2);
	expect(sent()).toEqual([]);
	await pass(3);
	expect(sent()).toEqual(["2031"]);
});

test("the awakening shop shows its own goods, though the hero shop's were asked for first; its plus leads to decomposing", async () => {
	// Not awaited: the hero shop's request is still under way when the next line asks for the
	// other shop. Whatever order the answers take, slot 1 has to show a good of shop 2.
	SceneManager.showLayer(LAYER_ID.SHENJIANGSHOP);
	(screen() as MysteryShop).reloadShop(MysteryShop.TYPE.JUE_XING);
	await settled();
	expect(says(slot(1), "lb_name")).toBe(DataManager.getBaseAwakeEquipById(offers(2)[0]?.id ?? 0)?.name);
	await press(screen(), "btn_get");
	expect(texts()).toContain(STRID.MYJXDJ);
});

test.each([
	["a fragment of a hero of the lineup", "16,280003", "inLineup"],
	["a hero who shares his fate", "1,80011", "recommended"],
	["a stranger", "16,280001", null],
	["an id that is but a part of a partner's", "1,8001", null],
	["no hero at all", "4,70018", null],
])("the mark of %s", async (_what, good, mark) => {
	await has("1,80003,1");
	const { rolematrix, roletank } = account().role;
	rolematrix.Site2 = roletank.at(-1)?.id ?? "";
	// Grants nothing, but brings the lineup changed above to the player's side, where markOf()
	// looks.
	await has("");
	// Type and id are filled up to the six numbers of a good, the last of which says that it isn't
	// bought. The id 8001 is the beginning of the partner's 80011, so a search for part of a text
	// would mark it wrongly.
	expect(readGoods(`${good},0,1,1,0`).map((one) => markOf(1, one))).toEqual([mark]);
});

test("whatever is not 0 marks a good as bought", () => {
	expect([0, 1, 2].map((flag) => readGoods(`4,70018,1,50,1,${flag}`)[0]?.isBought)).toEqual([false, true, true]);
});

test("the awakening shop marks what a hero of the lineup has still to wear", async () => {
	await has("1,80003,1");
	const { rolematrix, roletank } = account().role;
	// Object.assign returns the hero of the record itself, so the level, and further down what he
	// wears, are written into the server's side.
	const hero = Object.assign(roletank.at(-1) ?? expect.unreachable(), { tankLevel: 60 });
	rolematrix.Site2 = hero.id;
	await has("");
	const slots = nextStep(player.getTankByTankId(hero.id) ?? expect.unreachable())?.equipArr ?? [];
	// A function, because the same question is asked twice: before he wears the pieces of the next
	// step, and after.
	const mark = () => markOf(2, { type: ITEM_TYPE.AWAKE_ITEM, id: runeOf(slots[0] ?? ""), num: 1 });
	expect(mark()).toBe("wanted");
	hero.tankWakeInfo = slots.join(";");
	await has("");
	expect(mark()).toBeNull();
});

// ---- the member shop

test("a week's coupons are claimed in the next one, once; another account knows nothing of them", async () => {
	await visit(LAYER_ID.VIPSHOP);
	expect([find(screen(), "btn_claim", Button).enabled, says(screen(), "lb_line6")]).toEqual([false, "140 coupons"]);
	// Paid while the first week still runs, so it counts for the claim in the next one: 140 + 30 =
	// 170, the number shown after claiming.
	account().membership.paid = 30;
	clock.advance(7 * DAY);
	// A detour over another layer, so that the member shop is opened anew and learns of the new
	// week.
	await visit(LAYER_ID.SMELT);
	await visit(LAYER_ID.VIPSHOP);
	expect([VipShopManager.isShowRedDot(), says(screen(), "lb_line4")]).toEqual([true, "0 coupons"]);

	// A claim that doesn't get through must neither use up the coupons nor block the button for
	// the next press.
	await offline(() => press(screen(), "btn_claim"));
	await press(screen(), "btn_claim");
	expect([VipShopManager.isShowRedDot(), says(SceneManager.gameLayer as Node, "lb_snr_dianquan")]).toEqual([
		false,
		"170",
	]);
	expect(texts(screen())).toContain("Claimed");
	expect(texts(screen())).not.toContain("Claim");
	// Past the disabled button, straight to the server: it answers with a number, and a number in
	// place of an object is a refusal.
	expect(handlers.get(5312)?.({ uid: DataManager.uid })).toBe(54);

	DataManager.uid = "somebody else";
	// What is known of the shop belongs to the account that asked for it, and is gone under
	// another uid.
	expect(VipShopManager.info).toBeNull();
});

test("coupons buy goods up to the day's limit; a VIP level that is too low leads to the recharge", async () => {
	await has("39,0,170");
	await visit(LAYER_ID.VIPSHOP);
	await press(screen(), "btn_page3");
	const token = row("Senior Recruitment Token");
	const before = player.getItemNumByItemId(70026);
	await offline(() => press(token, "btn_exchange"));
	for (let times = 0; times < 3; times++) {
		// Two seconds between the presses, so that none is swallowed as a quick second tap.
		frames(2);
		await press(token, "btn_exchange");
	}
	// Two tokens in three rounds: 170 - 2 × 50 = 70 coupons are left.
	expect([player.getItemNumByItemId(70026) - before, player.ingot, VipShopManager.info?.vipstamps]).toEqual([
		2, 2230, 70,
	]);
	// Three requests are the one made offline and the two purchases. At 0/2 the last press sends
	// nothing.
	expect([says(token, "lb_desc"), sent().filter((id) => id === "5313").length]).toEqual(["Left today: 0/2", 3]);

	await press(row("Golden Dragon Egg"), "btn_condition");
	expect(host.vipRechrge.parent).toBe(host);

	account().membership.exchanges[13] = 1;
	clock.advance(24 * HOUR);
	// A day later the count of the token is gone, and that of good 13, whose limit isn't a daily
	// one, stays.
	expect(account().membership.exchanges).toEqual({ 13: 1 });
});

test("what coupons have bought is shown although the refresh is lost", async () => {
	await has("39,0,170");
	await visit(LAYER_ID.VIPSHOP);
	await press(screen(), "btn_page3");
	// The message lost here is the refresh after the purchase, not the answer to the purchase
	// itself.
	loseNext(1101);
	await press(row("Destiny Stone"), "btn_exchange");
	expect(texts()).toContain(STRID.GXHDJL);
});

test("a member shop that cannot be reached is asked once and three times more", async () => {
	await offline(async () => {
		SceneManager.showLayer(LAYER_ID.VIPSHOP);
		// Twenty seconds, a second at a time with room for answers between, leave time for more
		// than the four requests expected.
		for (let second = 0; second < 20; second++) {
			await settled();
			frames(1);
		}
	});
	expect(sent()).toEqual(Array(4).fill("5311"));
});

// ---- all goods of all shops

/** Straight to the server's handler: the wire is the other tests' business, and there are hundreds of these. */
const ask = (id: number, request: object) => handlers.get(id)?.({ uid: DataManager.uid, ...request });
/**
 * A handler answers with an object when it has done the deed and with a number when it refuses. An
 * id without a handler gives undefined, which counts as refused too.
 */
const isDone = (answer: unknown): boolean => typeof answer === "object";
/**
 * Counts what the server's record holds, which withPlayer() puts before the model while it is
 * read. Uniforms are counted together, whatever their id, so a new one raises the number by 1.
 */
const holds = ({ type, id }: Thing): number =>
	withPlayer(account(), () =>
		type === ITEM_TYPE.FASHION ? DataManager.roleBaseInfo.uniformList.length : heldOf(type, id),
	);

/**
 * The purchase is a function so that it happens in its turn, after the holdings before it have
 * been counted.
 */
type Sale = [name: string, gives: Thing[], buy: () => unknown];

// biome-ignore format: a table
const sales = (): Sale[] => [
	...DataManager.getBasePropsInfoById.all().map(({ type, shopid }): Sale =>
		[`mall ${shopid}`, [PropsManager.getPurchase(type, shopid)], () => ask(2033, { shoptype: int(type), shopid: int(shopid), shopnum: 1 })]),
	...DataManager.getBaseVipGiftBagInfoById.all().map(({ itemid }): Sale =>
		[`gift ${itemid}`, getThingsByStr(`4,${itemid},1`), () => ask(2036, { goodid: int(itemid) })]),
	...DataManager.getBaseVipShopInfoById.all().map(({ id, rewardstr }): Sale =>
		[`member ${id}`, getThingsByStr(rewardstr), () => ask(5313, { exchangeid: int(id) })]),
	...DataManager.getExchangeShopItemById.all().map(({ id, shoptype, position, type, shopid, num }): Sale =>
		[`exchange ${id}`, getThingsByStr(`${type},${shopid},${num}`), () => ask(2034, { shoptype: int(shoptype), position: int(position) })]),
	...[1, 2, 3, 4].flatMap(ShopManager.getRewardInfoByType).map(({ ID, type, rewardinfo }): Sale =>
		[`reward ${ID}`, getThingsByStr(rewardinfo), () => ask(2054, { rewardtype: int(type), rewardid: int(ID) })]),
	...[1, 2].flatMap((type) => stockOf(type).map(([good, price]): Sale =>
		[`rotating ${good.id}`, [{ type: itemType(good.kind), id: good.id, num: good.count }], () => {
			// Lays out this one good as the whole offer, open for another hour, so that position 1
			// is sure to be it and no draw has to be waited for.
			account().rotatingShops[type] = { until: clock.now() + HOUR, offers: [{ ...good, price, currency: 1, bought: false }] };
			return ask(2032, { type, position: 1, shoptype: good.kind, shopid: good.id });
		}])),
];

/** The lead puts on a piece of this kind, and takes it off again. */
function tryOn(msgId: number, piece: object): unknown {
	// The place is freed whatever the answer was, so the next piece of the same kind finds the
	// lead as he was before. What counts is the answer to putting it on.
	const request = { tankSeqId: account().role.roleinfo.tankSeqid, ...piece };
	const answer = ask(msgId, { ...request, state: LOAD_FLAG.EQUIP });
	ask(msgId, { ...request, state: LOAD_FLAG.UNEQUIP });
	return answer;
}

/** Treasures that only feed others are worn by nobody. */
const isFodder = (id: number): boolean =>
	int(DataManager.getBaseTreasureInfoById(id)?.TreasureT) > TREASURE_TYPE.DEFENSE;

/**
 * The handlers want the id of the single piece, so it is looked up in the record by the id from
 * the tables. Fodder gives an empty object, which isDone() takes as success.
 */
const WEARING: Record<number, (record: PlayerRecord, id: number) => unknown> = {
	[ITEM_TYPE.EQUIP]: ({ roleequip }, id) =>
		tryOn(2001, { equipSeqId: roleequip.find((one) => one.equipId === id)?.id }),
	[ITEM_TYPE.TREASURE]: ({ roletreasure }, id) =>
		isFodder(id) ? {} : tryOn(2004, { treasureSeqId: roletreasure.find((one) => one.treasureId === id)?.id }),
	[ITEM_TYPE.WEAPON]: ({ roleweaponproduction }, id) =>
		tryOn(2401, { weaponProductionSeqId: roleweaponproduction.find((one) => one.weaponProductionId === id)?.id }),
};

/** What is wrong with a thing that the player has just got: it opens, is worn, or leads to where it is spent. */
function faultsOf(thing: Thing): string[] {
	// Goes from the general to the particular: it can be shown; if it is a piece to wear, it can
	// be worn; if it is an item not meant for use, it leads somewhere; otherwise it is opened.
	// Kinds that are none of these have nothing more to prove.
	const { type, id } = thing;
	if (getItemsOf(thing).length === 0) return [`${id} cannot be shown`];
	const wear = WEARING[type];
	if (wear) return isDone(wear(account().role, id)) ? [] : [`${id} cannot be worn`];
	const item = type === ITEM_TYPE.ITEM ? DataManager.getBaseItemInfoById(id) : null;
	if (!item) return [];
	if (int(item.funtionType) !== ITEMUSED_TYPE.CANUSE)
		return DataManager.getBaseJumpById(item.tiaozhuan) ? [] : [`${id} leads nowhere`];
	// A chest with a choice is opened once for each thing it offers, others once with the choice
	// 0.
	const choices = int(item.itemType) === GIFTBAGOPEN_TYPE.CHOOSE ? getThingsByStr(item.reward) : [{ id: 0 }];
	// Each opening uses up one, and the purchase has brought the first: for three choices two more
	// are granted, for a single one none.
	grant(account(), `${type},${id},${choices.length - 1}`);
	return choices.flatMap((choice) => {
		const used = ask(1504, { itemid: id, valueid: String(choice.id), itemnum: 1 });
		if (!isDone(used)) return `${id} cannot be used`;
		const gains = getThingsByStr((used as response1504).reward);
		// What comes out is tried in the same way, chests within chests included. A thing that
		// yields itself is left out, or this would not come to an end.
		return gains.filter((gain) => gain.id !== id).flatMap(faultsOf);
	});
}

test.each([
	["TOWERSHOP", "Fame"],
	["REPUTATIONSHOP", "Prestige"],
	["ARMYGROUP_SHOP", "Contribution"],
	["CROSSSERVER_SHOP", "Camp Coins"],
	["EXPLOITSHOP", "Exploits"],
] as const)("%s marks what he can't pay, and names it: %s", async (shop, currency) => {
	await inGuild("me");
	// All five currencies are at 0, so whichever one the shop takes, its first good is out of
	// reach.
	await has("", { walmart: 0, prestige: 0, contribution: 0, aegis: 0, exploits: 0 });
	await visit(LAYER_ID[shop]);
	await press(rowAt(0), "btn_buy");
	// The price is red before anything is bought, and the press brings the tip without a request.
	expect([find(rowAt(0), "lb_price", Text).color, tips, sent()]).toEqual([RED, [`${currency} ${STRID.BZT}`], []]);
});

// biome-ignore format: a table
test.each<[string, Change, () => unknown]>([
	["new goods of the hero shop below its level", { level: 14 }, () => ask(2035, { type: 1 })],
	["a good of the awakening shop below its level", { spirit: 9000 }, () => {
		// The goods are laid out first, and a real one is named. Otherwise the refusal might be
		// due to a good that isn't there, not to the level.
		ask(2031, { type: 2 });
		return ask(2032, { type: 2, position: 1, shoptype: offers(2)[0]?.kind, shopid: offers(2)[0]?.id });
	}],
	["a rank's reward between the servers, for a guild's level", () => admit(guildNamed("Red Sails"), account().uid), () => ask(2054, { rewardtype: 8, rewardid: 21 })],
	["a good of the member shop above his VIP level", {}, () => ask(5313, { exchangeid: 8 })],
	["less than one of the mall's goods", {}, () => ask(2033, { shoptype: 4, shopid: 70003, shopnum: -1 })],
	["less than one of the arena's goods", {}, () => ask(2034, { shoptype: 2, position: 1, goodnum: -1 })],
	["a gift that is not in the chest", {}, () => ask(1504, { itemid: 70084, valueid: "110051", itemnum: 1 })],
])("the server refuses %s", async (_what, change, cheat) => {
	const record = await has("39,0,900;43,0,9000;4,70084,1", change);
	// A deep copy, because the record itself is what the handlers change. Comparing the two
	// afterwards shows that a refusal has taken and given nothing.
	const before = structuredClone(record);
	expect([isDone(cheat()), record]).toEqual([false, before]);
});

// biome-ignore format: a table
test.each([
	["Jiangdong Silks", 3, LAYER_ID.ARMYGROUP_SHOP, ["btn_jtsd1_shizhuang", "btn_buy"], STRID.YDGMSX, () => ask(2054, { rewardtype: 4, rewardid: 17 })],
	["Crimson Plume", 6, LAYER_ID.VIPSHOP, ["btn_page5", "btn_exchange"], "Left: 0/1", () => ask(5313, { exchangeid: 16 })],
] as const)("the uniform %s counts as bought for one who owns it", async (name, id, shop, [tab, button], mark, cheat) => {
	(await inGuild("me")).level = 5;
	await has(`23,${id},1;10,0,9000;39,0,9000;7,0,9000;`, { vipLevel: 12 });
	await visit(shop);
	await press(screen(), tab);
	expect([says(row(name), "lb_desc"), find(row(name), button, Button).enabled]).toEqual([mark, false]);
	// The copy is made once the page is open, so that opening it doesn't count as a change. The
	// disabled button guards the page; the direct request below shows that the server refuses by
	// itself as well.
	const before = structuredClone(account().role);
	expect([isDone(cheat()), account().role]).toEqual([false, before]);
});

test("every good of every shop can be bought, arrives, and is good for something", async () => {
	const riches = ["7,0", "10,0", "12,0", "13,0", "15,0", "39,0", "43,0", "4,70004", "4,70037", "4,70307", "4,70394"];
	await has(riches.map((thing) => `${thing},900000;`).join(""), { level: 100, vipLevel: 12, arenaRank: 1 });
	// Stars and the guild's level are conditions that money doesn't meet; they are set high so
	// that no good is refused for them.
	account().role.roletower.maxStar = 300;
	account().role.guidinfo = { Level: 10 };
	const all = sales();
	// The goods are bought one after the other on the same account. Faults are gathered rather
	// than thrown, so a failure names the goods concerned all at once.
	const faults = all.flatMap(([name, gives, buy]) => {
		const before = gives.map(holds);
		if (!isDone(buy())) return `${name} is refused`;
		// Compared before faultsOf() runs, since that uses things up. The number must be exact: 5
		// before and 3 bought make 8, and 9 would be a fault as well as 7.
		const lacking = gives.filter((thing, i) => holds(thing) !== (before[i] ?? 0) + thing.num);
		return [...lacking.map(({ id }) => `${id} did not arrive`), ...gives.flatMap(faultsOf)].map(
			(fault) => `${name}: ${fault}`,
		);
	});
	expect(faults).toEqual([]);
});
