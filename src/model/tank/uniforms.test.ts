/*
 * Checks suit bonuses, handbook order, ownership and strengthening costs through `TankManager`.
 * The suits and their skills get small rows here, so that each sum can be followed by hand.
 * `wardrobe` sets which uniforms the player owns and at what level, and runs again before each
 * test, because some tests lay their own.
 */
import { beforeEach, expect, test } from "vitest";
import { layTable } from "../../../test/support/lay-table";
import { ownHeroes } from "../../../test/support/own-heroes";
import { TankManager } from "./tank-manager";

// The semicolon that ends suit 2 must not count as a third uniform, or the suit could never be
// active.
layTable("fashion_equip_compose", {
	1: { id: 1, compose: "6;7", basicceffect: 10, growingeffect: 11 },
	2: { id: 2, compose: "1;2;", basicceffect: 10, growingeffect: 11 },
	3: { id: 3, compose: "3;6", basicceffect: 10, growingeffect: 11 },
	4: { id: 4, compose: "3;4", basicceffect: 20, growingeffect: 21 },
	5: { id: 5, compose: "5;6;7", basicceffect: 10, growingeffect: 11 },
});
layTable("fashion_equip_skill", { 10: { value: "1,100" }, 11: { value: "1,2.5;9,0.0333" }, 20: { value: "1,7;1,1" } });

const wardrobe = (levels: Record<number, number>): void =>
	ownHeroes(
		{},
		{
			roleinfo: { fashionEquipId: 3 },
			rolefashionequip: Object.entries(levels).map(([id, EquipStrengthLevel]) => ({
				fashionEquipId: Number(id),
				EquipStrengthLevel,
			})),
		},
	);

beforeEach(() => wardrobe({ 1: 30, 2: 12, 3: 1 }));

test("a whole suit gives something, and grows with its weaker uniform", () => {
	// Suit 2 grows by 12 - 1 = 11 steps: 100 + 2.5 * 11 = 127.5, and 0.0333 * 11 = 0.3663.
	expect(TankManager.getUniformHandbookEffect()).toEqual({ 1: 127.5, 9: 0.3663 });
	wardrobe({ 1: 1, 2: 40 });
	expect(TankManager.getUniformHandbookEffect()).toEqual({ 1: 100 });
	// The second suit's skill to grow by is in no table.
	wardrobe({ 1: 2, 2: 2, 3: 9, 4: 9 });
	// Suit 2 gives 100 + 2.5, suit 4 gives 7 + 1, since its skill names attribute 1 twice.
	expect(TankManager.getUniformHandbookEffect()).toEqual({ 1: 110.5, 9: 0.0333 });
});

test("the handbook: whole suits, then those that lack least, two in a row", () => {
	const rows = TankManager.getUnifromHandbookList().map((row) => row.map(({ id }) => id).join());
	// Active suit 2 leads. The others sort by 9003, 9004, 20001 and 30005: suit 3 lacks one
	// uniform and owns one, so 3 + 10000 - 1000.
	expect(rows).toEqual(["2,3", "4,1", "5"]);
});

test("what the player has and wears", () => {
	expect([TankManager.isHaveUniform("2"), TankManager.isHaveUniform(4)]).toEqual([true, false]);
	expect([TankManager.getUniformInfoById(2)?.strengthLevel, TankManager.getUniformInfoById(4)]).toEqual([12, null]);
	expect(TankManager.getCurUniformInfo()?.uniformId).toBe(3);
	expect(TankManager.isActiveUniformSuit(99)).toBe(false);
});

test.each([
	["purple", 4, 1, 2, { costCoin: 3000, costItem: 2 }],
	["red, up to the table's end", 6, 199, 5, { costCoin: 798_000, costItem: 80 }],
	["plain", 0, 1, 5, { costCoin: 0, costItem: 0 }],
])("strengthening a uniform: %s", (_, quality, level, steps, cost) => {
	expect(TankManager.getCostInfoOfUniformStrengthen(quality, level, steps)).toEqual(cost);
});

test("the steps of the masters of gear", () => {
	expect(TankManager.getStrengthRewardInfoByTypeAndLevel(1, "3")?.effect).toBe("1,90;2,900");
	expect(TankManager.getStrengthRewardInfoByTypeAndLevel(1, 99)).toBeNull();
});
