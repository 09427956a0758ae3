/*
 * Lays small tables and a new player, then checks chapters, stages, daily dungeons and red dots
 * against them. The tables are laid once, when the module loads, and shared by the tests; the
 * player is replaced before each test, so records set in one don't reach the next.
 */
import { beforeEach, expect, test } from "vitest";
import { DataManager } from "#model/data-manager";
import { City, Duplicate, EliteCity } from "#model/record/campaign-records";
import { RoleBaseInfo } from "#model/record/role-base-info";
import { layTable } from "../../../test/support/lay-table";
import { CityManager } from "./city-manager";
import { CityRedDotManager } from "./city-red-dot-manager";

/**
 * Each box entry starts with its condition: 4 and 9 stars for the star boxes, stage 12 for the
 * stage box. The red dot cases below depend on these numbers.
 */
const boxes = { starBox: "4,901;9,902;", duplicateBox: "12,903;", boss: "" };
layTable("duplicatecity", {
	1: { cityId: 1, nextCityId: 3, duplicateIdStr: "11;12;13;", ...boxes },
	2: { cityId: 2, nextCityId: 5, duplicateIdStr: "21;;23", ...boxes },
	3: { cityId: 3, nextCityId: 4, duplicateIdStr: "", ...boxes },
});
// The expected `battleNum` values are 1, 2 and 3: stage 11 stays at 1 although its `enemyArray3`
// is set, since `enemyArray2` is 0.
layTable("duplicate", {
	11: { duplicateid: 11, enemyArray2: 0, enemyArray3: "a" },
	12: { duplicateid: 12, enemyArray2: "a", enemyArray3: 0 },
	13: { duplicateid: 13, enemyArray2: "a", enemyArray3: "a" },
});
layTable("daily_duplicate", { 11: { ID: 11, type: 1 }, 31: { ID: 31, type: 3 }, 32: { ID: 32, type: 3 } });
layTable("achieve_reward", { 1: { ID: 1, type: 1, limit: 100 }, 2: { ID: 2, type: 2, limit: 0 } });

const made = <T extends object>(record: T, fields: Partial<T>): T => Object.assign(record, fields);
beforeEach(() => {
	DataManager.roleBaseInfo = new RoleBaseInfo();
});

test("the tables become chapters, stages and kinds of daily dungeons", () => {
	expect([1, 2, 3].map((id) => CityManager.getCityInfoById(id)?.totalStar)).toEqual([9, 9, 0]);
	expect(CityManager.getCityDuplicateListByCityId(1, 1).map((stage) => stage?.battleNum)).toEqual([1, 2, 3]);
	expect(CityManager.getCityDuplicateListByCityId(1, 4)).toEqual([]);
	// The position in the list is the daily type: one dungeon at 1, two at 3, gaps at 0 and 2.
	expect(CityManager.getVisibleDailyDupList().map((kind) => kind?.length)).toEqual([undefined, 1, undefined, 2]);
});

test("the player's chapters come furthest first, and count their stages' stars", () => {
	const player = DataManager.roleBaseInfo;
	player.cityList = [1, 2, 3].map((Id) => made(new City(), { Id }));
	player.duplicateList = [11, 13, 21].map((duplicateId) => made(new Duplicate(), { duplicateId, star: 2 }));
	// The expected sequence follows `nextCityId` downwards, not `Id`: 5, 4 and 3 belong to
	// chapters 2, 3 and 1.
	expect(CityManager.getCityListByType(1).map(({ Id }) => Id)).toEqual([2, 3, 1]);
	expect([CityManager.isLastCity(2, 1), CityManager.isLastCity(2, 3)]).toEqual([true, false]);
	// Stages 11 and 13 give 2 + 2; stage 21 belongs to chapter 2 and adds nothing.
	expect(CityManager.getCurStarByCityIdAndType(1, 1)).toBe(4);
});

test.each<[string, Partial<City>, stageStars: number, boolean]>([
	["one star too few, and the box's stage not passed", { star: 3 }, 0, false],
	["just enough stars", { star: 4 }, 0, true],
	["that box is claimed", { star: 4, starBoxInfo: "4," }, 0, false],
	["the stage is passed", {}, 1, true],
	["its box is claimed", { duplicateBoxInfo: "11,12" }, 1, false],
])("a chapter's red dot: %s", (_, city, star, shown) => {
	DataManager.roleBaseInfo.cityList = [made(new City(), { Id: 1, ...city })];
	DataManager.roleBaseInfo.duplicateList = [made(new Duplicate(), { duplicateId: 12, star })];
	expect(CityRedDotManager.checkCityRedDotByType(1)).toBe(shown);
});

test("an invasion shows until it is beaten", () => {
	const invaded = (killInvadeDuplicateId: number) =>
		made(new EliteCity(), { InvadeDuplicateId: 7, killInvadeDuplicateId });
	// `killInvadeDuplicateId` need not equal the invading id: 1 is enough to end the dot for 7.
	expect([invaded(0), invaded(1), new EliteCity()].map((city) => city.checkRedDot())).toEqual([true, false, false]);
});

// The limit of 100 is inclusive: rank 100 shows the dot, 101 doesn't, and a claimed reward hides
// it even at 100.
test.each([
	[100, "", true],
	[101, "", false],
	[100, "1,1;", false],
])("the arena's shop at rank %i with '%s' claimed", (arenaRank, achievereward, shown) => {
	Object.assign(DataManager.roleBaseInfo, { level: 50, arenaRank, achievereward });
	expect(CityRedDotManager.checkArenaShop()).toBe(shown);
});
