/*
 * Lays a handful of small configuration tables and checks what `DataManager` derives from them:
 * texts, figures, attributes, robots, prices and fragments. The tables are laid once while the
 * module loads, and all tests share them. That order matters, because the gear and tactic lookups
 * build an index on the first ask and keep it, so a row laid afterwards would go unseen. The last
 * test also changes the shared `roleBaseInfo`.
 */
import { expect, test } from "vitest";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { RoleTankChip } from "#model/record/role-tank";
import { layTable } from "../../../test/support/lay-table";

// In a description the first "#" becomes the percent of the level and the second the gain, so
// Storm has both and Oath neither.
layTable("Tankskill", {
	1: { name: "Slash", type: 1, art: "100", desc: "Hits one enemy." },
	2: { name: "Storm", type: 2, art: "100;110.4;125;", desc: "Deals # damage#." },
	3: { name: "Oath", type: 3, art: "200;", desc: "Heals." },
});
layTable("SkillConfig", { P_7: { id: "P_7" }, J_7: { id: "J_7" }, H_7: { id: "H_7" }, 7: { id: 7 } });
// Rows 2 and 3 share type, piece and level, and the index keeps the first, so 99 must never
// appear. Within row 2 attribute 1 stands twice, and 25 replaces 20.
layTable("equip_treasure_rongjin_attribute", {
	1: { type: 3, etid: 900, level: 1, attribute: "1,10" },
	2: { type: 2, etid: 900, level: 1, attribute: "1,20;2,7.5;1,25;" },
	3: { type: 2, etid: 900, level: 1, attribute: "1,99" },
});
layTable("fashion_equip_value", { 1: { rolefashionid: "83000;84000" } });
layTable("TankInfo", {
	83000: { TankId: 83000, TankHeadportrait: "touxiang/lead", TankImage: "tank/lead", animation: 3 },
	84000: { TankId: 84000, TankHeadportrait: "touxiang/lady", TankImage: "tank/lady", animation: 4 },
});
layTable("role_ani", { 3: { ani: "lead_ani" } });
// "85.9" is cut to 85 before the division by 100, which gives 0.85. Row 13 points at a figure that
// `TankInfo` lacks.
layTable("tank_size", { 12: { xingxiang: 83000, size: "85.9" }, 13: { xingxiang: 1, size: 100 } });
// Attribute 2 has an empty growth and 3 has none, so both grow by 0. Attribute 4 has no initial
// value and drops out, since the lookup walks `initAttr`.
layTable("tankattributes", { 1: { initAttr: "1,100;2,900;3,40;", growAttr: "1,12.5;2,;4,3" } });
// Level 2 is laid before level 1, so a lookup by row order would fail.
layTable("tactical_level", {
	1: { tacticalid: 1, tacticallevel: 2, icon: "b" },
	2: { tacticalid: 1, tacticallevel: 1, icon: "a" },
});
// These are the first and last ids of each camp: 10 to 660, then 660 + 10 = 670 to 1320.
layTable("officer_info", {
	10: { order: 1 },
	660: { order: 7 },
	670: { order: 1 },
	1320: { order: 7 },
});
layTable("iosmoney", {
	1: { type: 1, rmb: "6" },
	2: { type: 2, rmb: "30", name: "first" },
	3: { type: 2, rmb: "30", name: "second" },
});
layTable("item", { 70012: { value: "30 points" } });
layTable("tank_chip", { 283000: { neednum: 30, tankchipname: "Shards" } });

// Level 9 finds no ninth percent and falls back to the last, 125, so the gain is 125 − 100 = 25.
// Rounding to four places keeps floating-point residue out of 110.4 − 100.
test.each([
	["an attack has its name in front, at any level", 1, 4, false, "[Slash]Hits one enemy."],
	["or left out", 1, undefined, true, "Hits one enemy."],
	["level 1 gains nothing", 2, undefined, true, "Deals 100% damage."],
	["level 0 is level 1", 2, 0, true, "Deals 100% damage."],
	["level 2 tells what it gained", 2, 2, true, `Deals 110.4% damage(${STRID.SHZJC}: 10.4%).`],
	["beyond the last level", 2, 9, true, `Deals 125% damage(${STRID.SHZJC}: 25%).`],
	["a description without places", 3, 1, true, "Heals."],
	["a skill that no table has", 9, 1, false, ""],
])("skill text: %s", (_, skill, level, hideName, text) => {
	expect(DataManager.getTankSkillDescByIdAndReformLevel(skill, level, hideName)).toBe(text);
});

test("how a fight shows a skill stands under a prefix for each type", () => {
	// Type 4 has no prefix, so the bare key 7 is asked.
	const ids = [1, 2, 3, 4].map((type) => DataManager.getBaseSkillConfigByIdAndType(7, type)?.id);
	expect(ids).toEqual(["P_7", "J_7", "H_7", "7"]);
});

test("gilded equipment and merged treasures: the first row that fits, the later value of an attribute", () => {
	expect(DataManager.getBaseEquipGoldInfo("900", 1)).toEqual({ 1: 25, 2: 7.5 });
	expect(DataManager.getBaseTreasureMergeInfo(900, "1")).toEqual({ 1: 10 });
	expect(DataManager.getBaseEquipGoldInfo(900, 2)).toEqual({});
});

test("a player's head follows uniform and sex", () => {
	const heads = [0, 1].map((sex) => DataManager.getIconSrcByUniformIdAndSex(1, sex));
	expect(heads).toEqual(["res/img/touxiang/lead.png", "res/img/touxiang/lady.png"]);
	expect(DataManager.getIconSrcByUniformIdAndSex(2, 0)).toBeNull();
});

test("a figure by its size id", () => {
	expect(DataManager.getSizeInfoById(12)).toMatchObject({
		head: "res/img/touxiang/lead.png",
		tankImage: "res/img/tank/lead.png",
		armature: "lead_ani",
		size: 0.85,
	});
	// Size 13 has a row but no figure; 14 has no row at all.
	expect([DataManager.getSizeInfoById(13), DataManager.getSizeInfoById(14)]).toEqual([null, null]);
});

test("base attributes: what only grows is left out", () => {
	expect(DataManager.getTankAttributesAndGrowById(1)).toEqual({
		attack: { initAttr: 100, growAttr: 12.5 },
		blood: { initAttr: 900, growAttr: 0 },
		def: { initAttr: 40, growAttr: 0 },
	});
	expect(DataManager.getTankAttributesAndGrowById(2)).toEqual({});
});

test("attribute lines: percents with two decimals, the others whole, nothing below 1", () => {
	// 0.5 and the empty value both count as 0 and are dropped; 1234.56 loses its decimals because
	// attribute 1 has no unit.
	expect(DataManager.getPropertyInfoByStr("1,1234.56;6,12.5;7,0.5;2,;")).toEqual([
		{ name: "GONGJ", value: 1234 },
		{ name: "GONGJ", value: "12.50%" },
	]);
});

test("tactics by level", () => {
	const icons = [1, 2, 3].map((level) => DataManager.getBaseTacticalLevelInfoById(1, level)?.icon);
	expect(icons).toEqual(["a", "b", undefined]);
	expect(DataManager.getBaseTacticalLevelInfoById(2, 1)).toBeNull();
});

test("each camp has its own robots, by post", () => {
	// The list is indexed by order and has holes, which `Object.entries` skips.
	const posts = (camp: number) =>
		Object.entries(DataManager.getRobotOfficerListByType(camp)).map(([order, holders]) => [
			order,
			Object.keys(holders),
		]);
	expect(posts(1)).toEqual([
		["1", ["10"]],
		["7", ["660"]],
	]);
	expect(posts(2)).toEqual([
		["1", ["670"]],
		["7", ["1320"]],
	]);
});

test("a recharge product by kind and price", () => {
	expect(DataManager.getRechargeItem(2, 30)?.name).toBe("first");
	// Type 1 exists but costs 6; kind and price must both match.
	expect(DataManager.getRechargeItem(1, 30)).toBeNull();
});

test("what an item gives for equipment's stars", () => {
	expect(DataManager.getItemWorthStarExpByTypeAndId(4, 70012)).toBe(30);
	expect(DataManager.getItemWorthStarExpByTypeAndId(4, 1)).toBeNull();
});

test("fragments in hand and needed", () => {
	// This must come before the list is filled below, as it expects 0 in hand.
	expect(DataManager.getTankChipNumInfo(283000)).toEqual({ num: 0, needNum: "30", name: "Shards" });
	DataManager.roleBaseInfo.tankChipList = [Object.assign(new RoleTankChip(), { tankChipId: 283000, tankChipNum: 12 })];
	expect(DataManager.getTankChipNumInfo("283000")?.num).toBe(12);
	expect(DataManager.getTankChipNumInfo(1)).toBeNull();
});
