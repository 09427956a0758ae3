/*
 * Checks the lists, second costs and affordability of ShopManager against a small table and a
 * player's holdings. Both are set once, before the tests run, and shared by them all.
 */
import { expect, test } from "vitest";
import { DataManager } from "#model/data-manager";
import { getThingsByStr } from "#model/items";
import { layTable } from "../../../test/support/lay-table";
import { ShopManager } from "./shop-manager";

// The places of shop 3 run 10, 9, 1, so neither the table's order nor a sort as text, which puts
// "10" before "9", would pass.
layTable("exchange_shop", {
	1: { shoptype: 3, position: 10, limit: 30, cost1: "15,0,5", cost2: "4,70004,8;4,70037,1" },
	2: { shoptype: 3, position: 9, limit: 31, cost1: "15,0,5", cost2: "4,70018,8;4,70037,1" },
	3: { shoptype: 3, position: 1, limit: "", cost1: "15,0,5", cost2: "0" },
	4: { shoptype: 4, position: 1, limit: 0, cost1: "15,0,5", cost2: "4,70037,2" },
});
Object.assign(DataManager.roleBaseInfo, { walmart: 250, coin: 11, ingot: 21, aegis: 99 });

const places = (goods: { position: string }[]): string[] => goods.map(({ position }) => position);

test("a shop's goods stand by their places, as far as they are reached", () => {
	// This reverses the shared list itself, so the next call has to sort it again.
	ShopManager.getShopInfoByType(3).reverse();
	expect(places(ShopManager.getShopInfoByType("3"))).toEqual(["1", "9", "10"]);
	expect(places(ShopManager.getShopInfoByTypeAndLimit(3, 30))).toEqual(["10"]);
});

test("only essence in the first entry is a special second cost", () => {
	// Place 9 has essence only in its second entry, place 1 has no second cost, and place 77 has
	// no good.
	expect([10, 9, 1, 77].map((place) => ShopManager.getCost2ByTypeAndPos(3, place))).toEqual(["8", null, null, null]);
});

// A holding of 250 pays 100 twice, as 2.5 is cut to 2.
test.each([
	["15,0,100", 2],
	["15,0,100;4,70037,1", 0],
	["15,0,100;6,0,1", 0],
])("exchanges that cost %s: %i", (costs, times) => {
	expect(ShopManager.getExchangeEquipChipsNum(getThingsByStr(costs))).toBe(times);
});

test.each([
	["", true],
	["0", true],
	["6,0,11;7,0,21", true],
	["6,0,11;7,0,22", false],
	["43,0,1", false],
])("enough for %j: %s", (costs, isEnough) => {
	expect(ShopManager.isEnoughForRewardsStr(costs)).toBe(isEnough);
});
