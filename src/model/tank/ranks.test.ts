/*
 * Checks the steps of both awakenings: stars and phases, awake items and runes, and what rising
 * costs or a rebirth returns. Two small tables are laid before the tests run, with numbers low
 * enough to add up by hand, and the expected values follow from their rows. Tests that need a bag
 * or a hero lay them with ownHeroes and then ask TankManager. A changed row in either table can
 * therefore alter the results of several tests.
 */
import { expect, test } from "vitest";
import { DataManager } from "#model/data-manager";
import { layTable } from "../../../test/support/lay-table";
import { heroOf, ownHeroes } from "../../../test/support/own-heroes";
import { AWAKEEQUIPSTATUS } from "./rank-steps";
import { TankManager } from "./tank-manager";

const GUAN_YU = 80011;
const ZHAO_YUN = 80013;

// Two of the older awakening's steps, and the runes of the legendary ones.
const STEP = { material1: "1,121011;2,121012;", awakenum: 10, breaklimt: 6, levelup: 60, reward: "0" };
// Rows 0 to 4 share STEP and differ in what the tests read. Row 7 goes without it and holds what a
// step with awake items asks for.
layTable("awake", {
	0: { ...STEP, level: 0 },
	1: { ...STEP, level: 1, awakenum: 15, material1: "1,121013" },
	2: { ...STEP, level: 2, reward: "6,5;7,5;8,5", awakenum: 20 },
	3: { ...STEP, level: 3, reward: "5,40;" },
	4: { ...STEP, level: 4, reward: "6,3;" },
	7: { level: 7, itemmaterial: "1,5;2,3;3,1;", awakenum: 2, tanknum: 1, coin: 100, itemlevelup: 10, reward: "0" },
});
// 5 is made of two 3 and a 1, 3 of two 1 and a 2; 1 and 2 are found.
layTable("awake_equip", {
	1: { coin: 7, value: "1,10;9,9", material: "", tiaozhua: "22;;26,4" },
	2: { coin: 9, material: "", tiaozhua: "" },
	3: { coin: 100, material: "1,2;2,1;", tiaozhua: "" },
	5: { itemid: 5, img: "bell", coin: 1000, value: "2,300;5,x", material: "3,2;1,1;", tiaozhua: "22" },
});

test.each([
	[0, { toLevel: "At step 3:", addAttr: "Attack, defence and life +5%" }],
	[3, { toLevel: "At step 4:", addAttr: "Defence +40" }],
	[4, { toLevel: "At step 5:" }],
	[5, { toLevel: "" }],
])("what comes after awakening %d: %o", (level, next) => {
	// The reward of row n comes with step n + 1. From 0 on, rows 0 and 1 give none, so row 2 is
	// the first and the text says step 3. toEqual treats an undefined addAttr like a missing one.
	expect(TankManager.getAwakenAddAttr(level)).toEqual(next);
});

test("stars of ten steps, phases of five levels", () => {
	expect([0, 10, 49].map(TankManager.getAwakenStarAndLevel)).toEqual([
		...[0, 1].map((star) => ({ star, level: 0 })),
		{ star: 4, level: 9 },
	]);
	// A negative rank counts as 0. 24 is 4 * 5 + 4, the last level of phase 4, and 25 begins phase
	// 5.
	const phases = [-3, 4, 5, 24, 25].map(TankManager.getLegendaryPhaseAndLevel);
	expect(phases.map(({ phase, level }) => `${phase} ${level}`)).toEqual(["0 0", "0 4", "1 0", "4 4", "5 0"]);
	const pictures = [TankManager.getSlotImgByPhaseLevel(4, 4), TankManager.getSlotImgByPhaseLevel(0, 0)];
	expect(pictures).toEqual(["res/img/chaoshenfuwen/jieduan5_4.png", ""]);
	expect(TankManager.getSlotImgByPhaseLevel(5, 1)).toBe("");
});

test("an awake item: what it gives, what it is made of, where it is found", () => {
	// An entry without a second part gets the number 0, one that has it keeps it as text, and the
	// empty entry in the middle still holds its place.
	expect(TankManager.getBaseAwakeItemInfo(1)).toMatchObject({
		attr: { attack: 10 },
		getPath: [
			["22", 0],
			["", 0],
			["26", "4"],
		],
	});
	const info = TankManager.getBaseAwakeItemInfo("5");
	// The amount "x" can't be read as a number and becomes 0 for defense.
	expect(info).toMatchObject({ coin: 1000, img: "res/img/bell.png", attr: { blood: 300, defense: 0 } });
	expect(info?.material.map(({ materialId, materialNum }) => `${materialNum} of ${materialId}`)).toEqual([
		"2 of 3",
		"1 of 1",
	]);
	expect(TankManager.getBaseAwakeItemInfo(99)).toBeNull();
});

/**
 * Object keys are text, so the id has to be turned back into a number.
 */
const bag = (items: Record<number, number>) =>
	Object.entries(items).map(([awakeId, AwakeNum]) => ({ awakeId: Number(awakeId), AwakeNum }));

// Item 5 takes two 3 and a 1, and each 3 takes two 1 and a 2, so an empty bag costs 1253 coins.
// Two of item 1 in the bag save 2 * 7. As a part item 1 costs 7, but asked for by itself it gives
// 0, as it has no material.
test.each([
	["nothing in the bag", 5, {}, 1000 + 2 * 100 + 7 + 4 * 7 + 2 * 9],
	["one of two parts", 5, { 3: 1 }, 1000 + 100 + 7 + 2 * 7 + 9],
	["what one part uses up another one lacks", 5, { 1: 2 }, 1000 + 2 * 100 + 3 * 7 + 2 * 9],
	["it is made of nothing", 1, {}, 0],
])("composing an item with all its parts: %s", (_, item, items, coin) => {
	ownHeroes({}, { roleawake: bag(items) });
	expect(TankManager.getCoinOfOneKeyCompose(item)).toBe(coin);
});

// Row 7 wants the items 5, 3 and 1. A missing 5 is composed of two 3 and a 1, so three 3 and two 1
// are used, and its 1000 coins join the step's own 100. With one 1 too few no coins help, since it
// can't be composed.
test.each([
	["compose what is missing", { 3: 3, 1: 2 }, 1100, {}, "4:70009x2 1:80011x1 5:3x3 5:1x2 6:0x1100"],
	[
		"what is worn costs nothing",
		{ 3: 1, 1: 1 },
		100,
		{ tankWakeInfo: "1,5;" },
		"4:70009x2 1:80011x1 5:3x1 5:1x1 6:0x100",
	],
	["a coin short", { 3: 3, 1: 2 }, 1099, {}, false],
	["a part that can't be composed is missing", { 3: 3, 1: 1 }, 9999, {}, false],
	["the level is too low", { 3: 3, 1: 2 }, 1100, { tankLevel: 9 }, false],
])("awaken with one tap: %s", (_, items, coin, hero, needs) => {
	// The second Guan Yu is the one copy that tanknum asks for.
	ownHeroes(
		{ hero: { tankID: GUAN_YU, tankwakeLevel: 7, tankLevel: 10, ...hero }, food: { tankID: GUAN_YU } },
		{ roleawake: bag(items), roleinfo: { coin }, roleitem: [{ itemId: 70009, itemNum: 2 }] },
	);
	const found = TankManager.isCanOneKeyAwake("hero");
	expect(found ? found.map(({ type, id, num }) => `${type}:${id}x${num}`).join(" ") : found).toBe(needs);
});

test("a place for a rune: worn, in the bag, to be composed, to be found", () => {
	const { HAVEEQUIP, CANEQUIP, CANCOMPOSE, TOGET } = AWAKEEQUIPSTATUS;
	ownHeroes(
		{ hero: { tankID: GUAN_YU, tankWakeInfo: "1,121011;" } },
		{
			rolerune: [121011, 121011].map((runeId, i) => ({ Id: `${i}`, runeId, runeNum: 1 })),
			rolerunechip: [122012, 122013].map((runeChipId, i) => ({ Id: `${i}`, runeChipId, runeChipNum: 5 - i })),
		},
	);
	const places = ["1,121011", "2,121011", "2,121012", "2,121013"];
	// An entry matches by place and rune together, so what is worn at place 1 does not count at
	// place 2, where the bag decides. Five fragments are enough for 121012, four are too few for
	// 121013.
	expect(places.map((place) => TankManager.getAwakeEquipStatus("hero", place))).toEqual([
		...[HAVEEQUIP, CANEQUIP, CANCOMPOSE, TOGET],
	]);
	// Two stacks of one add up to 2. A count of 0 is raised to 1, so it still fails for a rune
	// that the player lacks.
	expect([0, 2, 3].map((count) => TankManager.isHaveAwakeItem(121011, count))).toEqual([true, true, false]);
	expect(TankManager.isHaveAwakeItem(121012, 0)).toBe(false);
});

// Rank 3 returns rows 0 and 1: the runes 121011 to 121013, and 10 + 15 = 25 of 70199. With row 2
// it would be 45. The rune worn now is added, and at rank 1 it is all there is.
test.each([
	[0, "", ""],
	[1, "2,121014;", "30,121014,1;"],
	[3, "2,121014;", "30,121011,1;30,121012,1;30,121013,1;30,121014,1;4,70199,25;"],
])("a rebirth from rank %d gives back the runes of all ranks but the last", (tankwakeLevel, tankWakeInfo, reward) => {
	ownHeroes({ hero: { tankID: ZHAO_YUN, tankwakeLevel, tankWakeInfo } });
	const { rewardStr, runeList } = TankManager.getAllRuneCost(heroOf("hero"));
	expect(rewardStr).toBe(reward);
	expect(runeList.map(({ type, id, num }) => `${type},${id},${num};`).join("")).toBe(reward);
});

test("a step asks by the hero's type; the prices of another hero", () => {
	expect(TankManager.getLegendaryInfo(1, 1)).toEqual({
		...{ equipArr: ["1,121013"], godNum: 15, rewardAttr: "0", levelLimit: 60, breakLimit: 6 },
	});
	// A type without a column of materials gets an empty list, while a step without a row makes
	// the whole answer null.
	expect([TankManager.getLegendaryInfo(1, 5)?.equipArr, TankManager.getLegendaryInfo(25, 1)]).toEqual([[], null]);
	expect(TankManager.getHeroChangeCostInfo(6, 4)).toEqual({ refreshCost: 50, changeCost: 1500 });
	expect(TankManager.getHeroChangeCostInfo(4, 4)).toEqual({ refreshCost: 0, changeCost: 0 });
	// This test lays no heroes, so the count rests on the state that it finds.
	expect(DataManager.roleBaseInfo.tankList).toHaveLength(1);
});
