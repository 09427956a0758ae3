/*
 * Follows reward strings and similar lists into the items, kinds and sums the game shows, then
 * checks what the player can pay. The tables laid here hold just the rows the cases need, some
 * with a gap on purpose, so the expected names, pictures and warnings can be traced to them.
 * Before each test the data manager is initialised and the log emptied.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { STRID } from "#cfg/texts";
import { log } from "#kit";
import { RoleAwakeItem, RoleItem } from "#model/record/role-item";
import { layTable } from "../../test/support/lay-table";
import { CostTest } from "./cost-test";
import { DataManager } from "./data-manager";
import {
	getAttributeByStr,
	getInfoListByStr,
	getItemByIdAndType,
	getItemByStr,
	getItemListByStr,
	getTypeItemListByStr,
	getTypeListByStr,
	itemType,
} from "./items";
import { ports } from "./ports";

// Kind 32 takes its look from item 70245, whatever id the entry itself names.
layTable("item", {
	70018: { itemName: "Stone", itemquality: 4, desc: "Hard.", itemimg: "item/stone" },
	70245: { itemName: "Points", itemquality: 5, desc: "Counted.", itemimg: "item/points" },
});
// The key is the kind, not an id: currencies are looked up by kind alone. Their name comes from
// the texts, so the row has none.
layTable("icon", { 6: { pinzhi: 2, img: "huobi/silver", desc: "Money." } });
layTable("TankInfo", {
	80001: { Tankname: "Cao Cao", TankQuality: 5, TankHeadportrait: "touxiang/cao_cao" },
	80078: { Tankname: "Spearman", TankQuality: 1, TankHeadportrait: "touxiang/spearman" },
});
// A fragment takes its picture from the whole piece. 111012 points to equipment 1, which is not
// laid below, so it has no look although its own row exists.
layTable("equip_chip", { 111011: { equipid: 110011, name: "Pike, part", quality: 3 }, 111012: { equipid: 1 } });
layTable("EquipInfo", { 110011: { Icon: "equip/pike" } });
layTable("fashion_equip_value", { 2: { name: "Robe", type: 4, tubiao: "touxiang/he", tubiaonv: "touxiang/she" } });
layTable("tacticalActivate", { 3: { icon: "zhenfa/wall" } });
layTable("resource_type", { 4: { itemname: "Goods", picturename: "ziyuan/goods", quality: 3 } });

beforeEach(() => {
	DataManager.init();
	// A test further down compares the whole log, so warnings from earlier tests must be gone.
	log.clear();
});

const COINS = {
	type: 6,
	id: 1,
	name: STRID.YB,
	quality: 2,
	desc: "Money.",
	img: "res/img/huobi/silver.png",
	isChip: false,
};

test.each<[string | undefined, object[]]>([
	["", []],
	[undefined, []],
	[
		"6,1,3000;;4,70018,100,9;",
		[
			{ ...COINS, num: 3000 },
			{ type: 4, id: 70018, name: "Stone", num: 100 },
		],
	],
	["19,0,5;x,0,5;;6,1,10", [{ ...COINS, num: 10 }]],
	["6,1", [COINS]],
	["6,1,some", [COINS]],
	["6,1, +12.9", [{ ...COINS, num: 12 }]],
	["32,0,100", [{ type: 32, id: 0, name: "Points", quality: 5, img: "res/img/item/points.png", num: 100 }]],
	["1,80001,5", [{ name: "Cao Cao", num: 5 }]],
	["1,80078,5", [{ name: "Spearman ×5", num: 1 }]],
	["17,111011,2", [{ name: "Pike, part", img: "res/img/equip/pike.png", isChip: true, num: 2 }]],
	[
		"37,3,1;37,9,1",
		[
			{ type: 37, id: 3, name: "", img: "res/img/zhenfa/wall.png", num: 1 },
			{ id: 9, img: "" },
		],
	],
])("the reward string %j", (rewards, items) => {
	const list = getItemListByStr(rewards);
	expect(list).toMatchObject(items);
	// The comparison above lets extra fields pass, so a count that is there but not a number would
	// go unnoticed without this.
	for (const item of list) if (item.type === 6 && !item.num) expect(item).not.toHaveProperty("num");
	expect(getItemByStr(rewards)).toEqual(list[0] ?? null);
});

test("a thing that no table has is left out and told", () => {
	expect(getItemListByStr("17,111012,1;4,5,1;4,70018,1").map(({ id }) => id)).toEqual([70018]);
	expect(log.lines.map(({ text }) => text)).toEqual([
		"no table has the item 111012 of kind 17",
		"no table has the item 5 of kind 4",
	]);
});

test("a uniform looks as the player would in it", () => {
	const icons = [0, 1].map((sex) => {
		// The picture is chosen by the session's record, so this relies on the data manager
		// handing out that same record.
		DataManager.roleBaseInfo.sex = sex;
		return getItemByIdAndType(ITEM_TYPE.FASHION, "2")?.img;
	});
	expect(icons).toEqual(["res/img/touxiang/he.png", "res/img/touxiang/she.png"]);
});

test("other lists", () => {
	expect(getTypeListByStr("6,1,3000;4,70018,100;")).toEqual([6, 4]);
	// Kind 99 has no row in the resource table and is skipped.
	expect(getTypeItemListByStr("99,1,1;4,70018,100;")).toEqual([
		{ name: "Goods", img: "res/img/ziyuan/goods.png", quality: 3 },
	]);
	expect(getInfoListByStr("1,2;;3,4,5")).toEqual([
		["1", "2"],
		["3", "4", "5"],
	]);
	// Attribute 1 comes twice and adds up to 100 + 50; unlike counts, the values keep their
	// decimals.
	expect(getAttributeByStr("1,100;7,5.5;1,50;")).toEqual({ 1: 150, 7: 5.5 });
});

// ---- what the player can pay

afterEach(() => vi.restoreAllMocks());

// The same id counts separately for each kind: 120101 is held three times as an awake item, but
// not at all as an ordinary one.
test.each([
	[ITEM_TYPE.COIN, 0, 99],
	[ITEM_TYPE.FAME, 0, 7],
	[ITEM_TYPE.ITEM, 70018, 12],
	[ITEM_TYPE.AWAKE_ITEM, 120101, 3],
	[ITEM_TYPE.ITEM, 120101, 0],
	[ITEM_TYPE.TANK_PIECE, 280001, 0],
])("of kind %i, id %i the player has %i", (type, id, held) => {
	// Restoring the mocks after each case matters: calls left over from the one before would break
	// the check that no tip was shown.
	const tips = vi.spyOn(ports, "showTips");
	Object.assign(DataManager.roleBaseInfo, {
		coin: 99,
		walmart: 7,
		itemList: [Object.assign(new RoleItem(), { itemId: 70018, itemNum: 12 })],
		awakeItemList: [Object.assign(new RoleAwakeItem(), { awakeId: 120101, awakeNum: 3 })],
	});
	const cost = { type: itemType(String(type)), id, name: "it", quality: 1, desc: "", img: "", isChip: false };
	// Holding exactly the price is enough, and one more is not. The third argument keeps the
	// failed check silent; the call further down omits it and gets the tip.
	expect([CostTest.checkItemNum(cost, held), CostTest.checkItemNum(cost, held + 1, true)]).toEqual([true, false]);
	expect(tips).not.toHaveBeenCalled();
	CostTest.checkItemNum(cost, held + 1);
	expect(tips).toHaveBeenCalledWith("Not enough: it.");
});
