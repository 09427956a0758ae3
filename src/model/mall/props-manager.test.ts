/*
 * Checks prices that rise with each purchase, and which goods the tower's shop shows, against
 * small tables laid before the tests run.
 */
import { expect, test } from "vitest";
import { DataManager } from "#model/data-manager";
import { layTable } from "../../../test/support/lay-table";
import { PropsManager } from "./props-manager";

const PILL = 70003;
const TOWER_RESET = 1006;

// Row n prices the nth purchase, and the last row holds for all later ones. Three pills after the
// first cost 0 + 10 + 20 = 30; 25 ingots pay for two, as the third would bring the sum to 30.
layTable("item_shop_value", Object.fromEntries([0, 0, 10, 20, 40].map((shop4, i) => [i + 1, { shop4, yuanzheng: 7 }])));
layTable("item_shop", {
	1: { type: 4, shopid: 1, limit: 1, value: 20 },
	2: { type: 4, shopid: 2, limit: 2, value: 30 },
	3: { type: 4, shopid: 3, limit: 3, value: 0 },
});

// biome-ignore format: a table
test.each<[string, () => number, number]>([
	["a purchase before the first", () => PropsManager.getPropPrice(PILL, 0), 0],
	["one beyond the last row", () => PropsManager.getPropPrice("70003", 9), 40],
	["a paid action", () => PropsManager.getPropPrice(TOWER_RESET, 1), 7],
	["what has no price", () => PropsManager.getPropPrice(1, 3), 0],
	["three after the first", () => PropsManager.getPropsCostWithNum(PILL, 1, 3), 30],
	["what 25 ingots pay", () => PropsManager.getBuyPropsNumWithMoney(PILL, 1, 5, 25), 2],
	["the free ones", () => PropsManager.getFreeBuyConuts(PILL), 2],
	["the free ones without end", () => PropsManager.getFreeBuyConuts(1), 500],
])("the ladder of prices: %s", (_what, ask, answer) => {
	expect(ask()).toBe(answer);
});

// Each case misses one condition by one: level 20 for the first item, 30 stars for the second.
test.each([
	[19, 30, ["2"]],
	[20, 29, ["1"]],
])("level %i with %i stars of the tower", (level, maxStar, onSale) => {
	Object.assign(DataManager.roleBaseInfo, { level, maxStar });
	expect(PropsManager.getSellPropsList().map(({ shopid }) => shopid)).toEqual(onSale);
});
