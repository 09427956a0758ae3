/*
 * Feeds small hand-written config tables and server-style entries to the records of owned gear,
 * and checks the totals, prices and flags they derive. The tables are laid once at load time, so
 * the tests below share them and their expected figures follow from these rows. Entries go through
 * `made`, which creates a record and calls its `read`; a second `read` on the same record stands
 * for a later reply. The uniform test also works through the shared player record, whose sex and
 * uniform list it sets first.
 */
import { afterEach, expect, test } from "vitest";
import { log } from "#kit";
import { DataManager } from "#model/data-manager";
import { layTable } from "../../../test/support/lay-table";
import { RoleEquip } from "./role-equip";
import { RoleRuneChip } from "./role-rune";
import { RoleTreasure } from "./role-treasure";
import { RoleUniform } from "./role-uniform";
import { RoleWeapon } from "./role-weapon";

const SPEAR = { EquipAttributeType: 1, EquipAttribute: 50, EquipAttributeUp: 5, EquipRefineType: "1;12;" };
const STARS = { star: "2,1.111", moon: "2,10", sun: "2,100;2,200" };
const MORE = { EquipRefineup: "10;0.5;", EquipSkill: "501;502", ljskill: 601, ...STARS };
// The same piece in several qualities, so that a difference between results comes from quality
// alone. Row 7 is the plain one: its skill column is 0, which means none.
layTable("EquipInfo", {
	4: { ...SPEAR, ...MORE, EquipQuality: 4 },
	5: { ...SPEAR, ...MORE, EquipQuality: 5 },
	6: { ...SPEAR, ...MORE, EquipQuality: 6 },
	7: { ...SPEAR, ...MORE, EquipQuality: 1, EquipSkill: 0 },
});
// Levels 10 and 11 lie on either side of the refining level 10 used below: 501 is reached, 502 is
// not. 601 needs level 2 of its own kind of growth.
layTable("refining_effect", {
	501: { level: 10, effect: "9,2;1,1;" },
	502: { level: 11, effect: "9,4" },
	601: { level: 2, effect: "30,7" },
});
// Both rows have the same level and `etid`; `type` alone separates equipment, 1000, from
// treasures, 2000.
layTable("equip_treasure_rongjin_attribute", {
	1: { type: 2, level: 2, etid: 6, attribute: "1,1000;" },
	2: { type: 3, level: 2, etid: 6, attribute: "1,2000;" },
});
layTable("TreasureInfo", {
	6: {
		...{ TreasureQ: 6, TreasureAttrT: "1;9", Treasureinit: "100;1", TreasureUp: "10;0.5" },
		...{ TreasureAttr: "11", TreasureAttrup: "0.5", WeaponSkill: 501, rlSkill: 601 },
	},
});
// Integer-like keys of an object are walked in ascending order, so row 9 comes before row 10
// although it is written after it.
layTable("ConvertInfo", {
	10: { Type: 2, Quality: 3, Money: 999 },
	9: { Type: 2, Quality: 3, Money: "400.9" },
	1: { Type: 3, Quality: 3, Money: 700 },
});
layTable("fashion_equip_value", {
	1: { type: 0, rolefashionid: "83000;84000", basevalue: "1,5", htart: 201, activateid: 0 },
	5: { type: 5, rolefashionid: "83005;84005", basevalue: "1,200", htart: "201;202", activateid: 901 },
	6: { type: 5, rolefashionid: "83006;84006", basevalue: "1,200", htart: "0", activateid: 901 },
});
layTable("fashion_equip_skill", {
	201: { level: 3, value: "6,2" },
	202: { level: 4, value: "6,3" },
	901: { level: 0, value: "2,50" },
});
// Gain for each level above the first: at level 3, attribute 1 gets 2 x 15 = 30.
layTable("fashion_equip_strength", { 5: { streng: "1,15;2,168;3,12;4,10" } });
layTable("fashion_equip_cost", {
	1: { orang: 100, orangcoin: 1 },
	2: { orang: 200, orangcoin: 2 },
	3: { orang: 400, orangcoin: 3 },
});
layTable("weapon_production_info", { 1: { quality: 4, baseprice: 1000 } });
layTable("weapon_production_level_up_consume", {
	1: { purp: "6,0,5;35,0,1000;" },
	2: { purp: "6,0,5;35,0,234;" },
	3: { purp: "6,0,5;35,0,9;" },
});
layTable("rune_chip", { 1: { needchip: 5 } });

/**
 * The entry's type is inferred from the class's own `read`, so a misspelt entry field fails to
 * compile.
 */
function made<R extends { read(entry: E): void }, E>(Kind: new () => R, entry: E): R {
	const record = new Kind();
	record.read(entry);
	return record;
}

const GROWN = { equipStrengthLevel: 3, equipRefiningLevel: 10, stars: 5, equipLianJinLevel: 2 };

// For GROWN, attribute 1 is 50 + 2 x 5 for strength + 10 x 10 for refining + 1 from skill 501 =
// 161. Red adds 1000 from the level 2 row. Attribute 12 is 10 x 0.5.
test.each([
	["a new one has its base value alone", { equipId: 7, equipStrengthLevel: 1 }, { 1: 50, 12: 0 }],
	["levels that are missing take nothing off", { equipId: 7 }, { 1: 50, 12: 0 }],
	["purple: no stars, no gold skills", { ...GROWN, equipId: 4 }, { 1: 161, 12: 5, 9: 2 }],
	["orange: stars, too", { ...GROWN, equipId: 5 }, { 1: 161, 12: 5, 9: 2, 2: 5.55 }],
	["red: everything", { ...GROWN, equipId: 6 }, { 1: 1161, 12: 5, 9: 2, 2: 5.55, 30: 7 }],
	["of a kind that the tables lack", { ...GROWN, equipId: 99 }, {}],
])("what equipment gives. %s", (_, entry, total) => {
	expect(made(RoleEquip, entry).getAllAtrr()).toEqual(total);
});

// Up to 5 stars the first column counts, up to 10 the second, then the third. 5 x 1.111 = 5.555 is
// cut to 5.55, not rounded up; 11 stars give 11 x 200.
test.each([
	[5, 5.55],
	[6, 60],
	[10, 100],
	[11, 2200],
])("%d stars give %d", (stars, value) => {
	expect(made(RoleEquip, { equipId: 6, stars }).getStarEffect()).toEqual({ 2: value });
});

test("a treasure has grown at level 1 already, and its merge skills are not in the total", () => {
	const treasure = made(RoleTreasure, { treasureId: 6, treasureStrengthLevel: 1 });
	// Unlike equipment, level 1 counts as one step: 100 + 10 and 1 + 0.5.
	expect(treasure.getAllAtrr()).toEqual({ 1: 110, 9: 1.5, 11: 0 });
	treasure.read({ treasureId: 6, treasureStrengthLevel: 1, treasureRefiningLevel: 10, treasureRongJinLevel: 2 });
	// 110 + 1 from skill 501 + 2000 from the merge row = 2111, and 1.5 + 2 = 3.5.
	expect(treasure.getAllAtrr()).toEqual({ 1: 2111, 9: 3.5, 11: 5 });
	expect(treasure.getActivatedGoldSkillEffect()).toEqual({ 30: 7 });
});

test("gear sells by its kind and quality: the first offer in the order of the ids", () => {
	const [equip, treasure] = [new RoleEquip(), new RoleTreasure()];
	// The price "400.9" loses its fraction, and a quality without an offer sells for 0.
	expect([equip.getPrice("3"), treasure.getPrice(3), equip.getPrice(4)]).toEqual([400, 700, 0]);
});

test("uniforms: figure, growth, talents, pairs, and what a remake gives back", () => {
	DataManager.roleBaseInfo.sex = 1;
	const uniform = made(RoleUniform, { fashionEquipId: 5, EquipStrengthLevel: 3 });
	expect(uniform.tankId).toBe(84005);
	expect(uniform.getUpgradeAttr()).toEqual({ 1: 30, 2: 336, 3: 24, 4: 20 });
	expect(uniform.getNextUpgradeAttr()).toEqual({ 1: 45, 2: 504, 3: 36, 4: 30 });
	expect(uniform.getActivatedTalentAttr()).toEqual({ 6: 2 });
	// The cost is row 3, the step from the present level; the return adds up rows 1 and 2, already
	// paid: 100 + 200 coins, 1 + 2 stones.
	expect([uniform.getRemakeCost(), uniform.getRemakeReturn()]).toEqual([
		{ coin: 400, stone: 3 },
		{ coin: 300, stone: 3 },
	]);
	// A uniform of type 0 gives nothing, even with a base value in its row and level 9.
	const plain = made(RoleUniform, { fashionEquipId: 1, EquipStrengthLevel: 9 });
	const gifts = [plain.getBaseAttr(), plain.getUpgradeAttr(), plain.getActivatedTalentAttr(), plain.getRemakeCost()];
	expect(gifts).toEqual([{}, {}, {}, null]);
	DataManager.roleBaseInfo.uniformList = [uniform, plain];
	// The pair's effect needs both uniforms that share `activateid` 901, and number 6 is not owned
	// yet.
	expect(uniform.getHandbookEffect()).toEqual({});
	DataManager.roleBaseInfo.uniformList.push(made(RoleUniform, { fashionEquipId: 6 }));
	expect(uniform.getHandbookEffect()).toEqual({ 2: 50 });
});

// Runs after the tests above, too, so that a warning from one test can't be taken for another's.
afterEach(() => log.clear());

test("a war banner: rolled attributes, and four fifths of the army soul in its price", () => {
	const banner = made(RoleWeapon, { weaponProductionId: 1, attributes: '{"1:5":12.5}', baseattributes: '{"1:5' });
	// The cut-off JSON becomes an empty record and a warning instead of an exception.
	expect([banner.attributes, banner.baseattributes]).toEqual([{ "1:5": 12.5 }, {}]);
	expect(log.lines.at(-1)?.level).toBe("warn");
	expect(banner.getPrice()).toBe(1000);
	banner.read({ weaponProductionId: 1, weaponProductionLevel: 2 });
	// Levels 1 and 2 took 1000 + 234 souls; four fifths are 987.2, cut to 987 and added to the
	// base price of 1000.
	expect(banner.getPrice()).toBe(1987);
});

test.each([
	[4, false],
	[5, true],
])("%d of 5 fragments make a rune: %s", (runeChipNum, enough) => {
	expect(made(RoleRuneChip, { runeChipId: 1, runeChipNum }).getEnableCompound()).toBe(enough);
});
