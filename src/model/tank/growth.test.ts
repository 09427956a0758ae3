/*
 * Checks the numbers behind a hero's growth: experience and its price in coins, break-through
 * costs and limits, cultivation, destiny and main attributes. Most cases pass plain numbers to
 * TankManager and need no player; the two that look a hero up by id call ownHeroes first. The
 * attribute table is replaced by two rows while the module loads, before any test runs, and the
 * attribute test at the end relies on them.
 */
import { expect, test } from "vitest";
import { rgb } from "#kit";
import { layTable } from "../../../test/support/lay-table";
import { ownHeroes } from "../../../test/support/own-heroes";
import { TankAttributesManager } from "./tank-attributes-manager";
import { TankManager } from "./tank-manager";

const ORANGE = 5;
const RED = 6;
const GOLD = 7;
const HERO = { type: 1, breaklevel: 2, quality: 5 };
// Both rows fit the same hero, so their order decides. An object lists integer keys in rising
// order, however they are written, which puts row 9 before row 12.
layTable("tankattributes", {
	12: { ...HERO, id: 12, initAttr: "1,1;2,1;3,1;4,1", growAttr: "" },
	9: { ...HERO, id: 9, initAttr: "1,100;2,1000;3,60;4,40", growAttr: "1,10;4,4.5;2,100" },
});

// Orange heroes reach levels 2, 3, 4 and 5 with 100, 300, 600 and 1,000 of experience in all, red ones with a fifth more.
test.each<[string, Parameters<typeof TankManager.getNeedExpOfLevelUp>, number]>([
	["from the first day", [false, ORANGE, 1, 0], 100],
	["0 is the beginning of the level", [false, ORANGE, 2, 0], 200],
	["some way into the level", [false, ORANGE, 2, 150], 150],
	["more than the level takes", [false, ORANGE, 2, 5000], 1],
	["a red hero", [false, RED, 1, 0], 120],
	["the lead, whatever its quality", [true, RED, 1, 0], 100],
	["beyond the table", [false, ORANGE, 166, 0], 1],
	["a quality that the table lacks", [false, GOLD, 1, 0], 1],
])("experience to the next level: %s", (_, args, need) => {
	// The last argument is all the experience so far, not that within the level: at level 2 with
	// 150, 300 - 150 = 150 is missing. A 0 is read as the level's start, so 300 - 100 = 200. The
	// answer doesn't fall below 1, even where the table has no row.
	expect(TankManager.getNeedExpOfLevelUp(...args)).toBe(need);
});

// The numbers are level, experience in all and coins; a coin pays for one point of experience.
// From 250 at level 2, 350 coins reach 600 and thus level 4. needExp is the price of the levels
// gained, so it is 0 when there are none.
test.each([
	["just enough for two", [1, 0, 300], { levelNum: 2, needExp: 300 }],
	["a coin short", [1, 0, 299], { levelNum: 1, needExp: 100 }],
	["nothing", [1, 0, 99], { levelNum: 0, needExp: 0 }],
	["no more than asked for", [1, 0, 1e9], { levelNum: 3, needExp: 600 }],
	["what the hero has counts", [2, 250, 350], { levelNum: 2, needExp: 350 }],
	["0 is the beginning of the level here, too", [3, 0, 700], { levelNum: 2, needExp: 700 }],
] as const)("levels that coins pay for: %s", (_, [level, exp, coin], info) => {
	expect(TankManager.getLevelUpInfoByExp(false, ORANGE, level, exp, coin, 3)).toEqual(info);
});

// Level 3 begins at 300, so 599 leaves 299. At the highest level the surplus is dropped.
test.each([
	[0, { level: 1, exp: 0 }],
	[99, { level: 1, exp: 99 }],
	[100, { level: 2, exp: 0 }],
	[599, { level: 3, exp: 299 }],
	[1e9, { level: 166, exp: 0 }],
])("%d of experience is level and rest: %o", (total, found) => {
	expect(TankManager.getLevelAndExpByAllExp(false, ORANGE, total)).toEqual(found);
});

test("what is missing to a later level, and what a hero is worth as food", () => {
	expect(TankManager.getNeedExpOfLevelUpTimes(false, ORANGE, 1, 4)).toBe(1000);
	// Here too 250 is experience in all: level 5 takes 1000 - 250 = 750. For a level already
	// passed the answer is 0, not the 1 that getNeedExpOfLevelUp gives.
	expect([5, 3, 2].map((level) => TankManager.getNeedExpByQuaAndCurExp(ORANGE, 250, level))).toEqual([750, 50, 0]);
	expect([TankManager.getOfferExpOfTank(5, 1, 40), TankManager.getOfferExpOfTank(5, 5, 40)]).toEqual([5040, 50040]);
	expect([TankManager.getOfferBaseMoney(2, 3), TankManager.getOfferBaseMoney(7, 1)]).toEqual([4000, 0]);
	expect(TankManager.getSoulOfTankChipSellByQuality("4")).toBe(16);
	expect([TankManager.getLevelUpExpOfLead(1), TankManager.getLevelUpExpOfLead(999)]).toEqual([100, 0]);
});

type Step = Parameters<typeof TankManager.getBreakMaterialInfoByBreakLevel>;
test.each<[string, Step, string | undefined, object]>([
	["a hero", [3, 5, 2, false], "70018 50", { tankMaterial: 1, needLevel: 30, costGold: 16_000 }],
	["another quality", [15, 6, 4, false], "70018 1070, 70376 8", { tankMaterial: 3, needLevel: 150, costGold: 80_000 }],
	["the lead", [9, 6, 3, true], "70018 470, 70376 4", { tankMaterial: 0, needLevel: 90, costGold: 50_000 }],
	["nobody", [16, 5, 2, false], undefined, { tankMaterial: 0, needLevel: 0, costGold: 0 }],
])("a break-through of %s", (_, step, stones, costs) => {
	// The stones are compared as text, undefined when there is no further step; the other costs
	// have to match as a whole.
	const { breakStone, ...others } = TankManager.getBreakMaterialInfoByBreakLevel(...step);
	expect(breakStone?.map(({ id, num }) => `${id} ${num}`).join(", ")).toBe(stones);
	expect(others).toEqual(costs);
});

test("break-through levels have limits by quality", () => {
	const limits = [1, 2, 3, 4, 5, 6, 7].map((quality) => TankManager.getTankBreakMaxLevel(quality, false));
	// The lead's limit is 16 even with quality 2, where another hero's is 5.
	expect([...limits, TankManager.getTankBreakMaxLevel(2, true)]).toEqual([0, 5, 8, 12, 16, 16, 0, 16]);
});

test.each([
	[20, 200],
	[21, 400],
	[80, 1000],
	[140, 1800],
	[141, 2000],
	[165, 2000],
])("at level %d cultivation reaches %d of life", (tankLevel, blood) => {
	ownHeroes({ white: { tankID: 80078, tankLevel } });
	// Life is ten times the attack and twenty times each defence: at level 21, 400 goes with 40,
	// 20 and 20.
	const rest = { attack: blood / 10, def: blood / 20, Mdef: blood / 20 };
	expect(TankManager.getCultivateInfoByTankId("white")).toEqual({ blood, ...rest });
});

test("destiny: the bar, the price of a try, what a level gives", () => {
	const gifts = { addAttack: 6, addBlood: 6, addDef: 6, addMdef: 6, maxAddExp: 20, minAddExp: 10 };
	expect(TankManager.getDestinyInfo(4)).toEqual({ desLevel: 4, maxExp: 240, costNum: 2, ...gifts });
	const none = { addAttack: 0, addBlood: 0, addDef: 0, addMdef: 0, maxAddExp: 0, minAddExp: 0 };
	// Past the last step maxExp is 1 while the rest is 0, so a share of the bar has no zero to
	// divide by.
	expect(TankManager.getDestinyInfo(16)).toEqual({ desLevel: 16, maxExp: 1, costNum: 0, ...none });
});

// A limit belongs to the step above it: 0.29 has the first text, 0.3 already the second.
test.each([
	[0.29, "HDGL", rgb(108, 108, 108)],
	[0.3, "JDGL", rgb(0, 153, 68)],
	[0.45, "YBGL", rgb(0, 117, 169)],
	[0.6, "JGGL", rgb(154, 0, 154)],
	[0.7, "HGGL", rgb(230, 0, 18)],
])("a bar that is filled to %d: %s", (filled, text, color) => {
	expect(TankManager.getProbText(filled)).toEqual({ text, color });
});

test("main attributes: the first row that fits; what does not grow stays", () => {
	// Taken off their object, both functions have to work without `this`.
	const { getTankAttributesByInfo, getTankAttributesByTankID } = TankAttributesManager;
	expect(getTankAttributesByInfo(1, "2", 5, 1)).toEqual({ attack: 100, blood: 1000, def: 60, Mdef: 40 });
	// Level 11 is ten steps of growth: attack 100 + 10 × 10 = 200, Mdef 40 + 10 × 4.5 = 85.
	// Attribute 3 has no growth, so def stays 60.
	expect(getTankAttributesByInfo(1, 2, 5, 11)).toEqual({ attack: 200, blood: 2000, def: 60, Mdef: 85 });
	expect(getTankAttributesByInfo(1, 3, 5, 1)).toBeNull();
	// The lead counts with the quality of its kind: 5 here, although the player's is 2.
	ownHeroes(
		{ lead: { tankID: 80011, tankBreakthrough: 2, tankLevel: 11 } },
		{ roleinfo: { tankSeqid: "lead", Quality: 2 } },
	);
	expect(getTankAttributesByTankID("lead")?.attack).toBe(200);
});
