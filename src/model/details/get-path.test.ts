/*
 * Checks how a list of jumps is parsed, how a single way is presented, and which ways remain for a
 * thing given the city where the player stands. Expected ids, levels and words come from the
 * config tables, so a change of data can break a case without any change of code. The tests share
 * one `DataManager.roleBaseInfo`: they set its level, city, souls or bag and do not restore them,
 * so a later test sees what an earlier one left.
 */
import { describe, expect, test } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { DataManager } from "#model/data-manager";
import { RoleItem } from "#model/record/role-item";
import { WhereToGet, waysOf, whereToGet } from "./get-path";

// A trailing semicolon adds no way, while an empty entry in the middle stays as null: "22;;26"
// gives three places. A missing parameter is the number 0, but one that is given stays a string.
test.each([
	["", []],
	["0", []],
	[
		"2,50010;22;",
		[
			["2", "50010"],
			["22", 0],
		],
	],
	["22;;26", [["22", 0], null, ["26", 0]]],
	[undefined, []],
])("the list %j", (list, ways) => {
	expect(waysOf(list)).toEqual(ways);
});

describe("a way is shown by what the player may do there", () => {
	test.each([
		["the road, which is everywhere", 1, { isShow: false, open: true, openLevel: 0 }],
		["a screen for all", 22, { isShow: true, open: true, openLevel: 0 }],
		["a tower that is still closed", 11, { isShow: true, open: false, openLevel: "16" }],
	])("%s", (_what, jump, expected) => {
		// One level below the "16" that the closed tower asks for, so that case must come out as
		// not open.
		DataManager.roleBaseInfo.level = 15;
		expect(WhereToGet.go([jump, 0])).toMatchObject(expected);
	});

	test("an unknown one is none", () => expect(WhereToGet.go([999_999, 0])).toBeNull());
});

const { TANK, EQUIP, TREASURE, ITEM, COIN, TANK_PIECE } = ITEM_TYPE;

describe("the ways to a thing", () => {
	test.each([
		["plain equipment, listed by itself", EQUIP, 110001, "4224"],
		["better equipment, as its fragments", EQUIP, 110011, "1,50001;14"],
		["a hero, as its fragments", TANK, 80001, "1,50041;22;26;33;8"],
		["one of the plainest heroes, as its fragments and by recruitment", TANK, 80034, "22;1,50021;48;26"],
		["the player's own hero", TANK, 83000, ""],
		["a soldier", TANK, 80078, ""],
		["an experience hero", TANK, 85001, ""],
		["the experience hero that is sold", TANK, 85003, "23"],
		["a treasure, as its first piece", TREASURE, 40001, "9"],
		["a fragment", TANK_PIECE, 280001, "1,50041;22;26;33;8"],
		["an item, by its jump", ITEM, 70199, "24;14;11;8"],
		["coins", COIN, 0, "1;51;28;53"],
	])("%s", (_what, type, id, list) => {
		// `whereToGet` puts a city into the road's way, so "1,50041" stands for the road with that
		// city and a bare "1" for the road with 0. The player's city decides this, and no test
		// above has set it.
		expect(whereToGet(type, id).ways).toEqual(waysOf(list));
	});
});

test.each([
	["where he marches", TANK, 80035, ["Your heroes find it while they march"]],
	["behind him", TANK, 80025, []],
	["behind him, and once more ahead", TANK, 80026, ["Found near Yangping Pass.\nBosses on the way: 4"]],
	[
		"where he marches, and may sweep",
		ITEM,
		70017,
		["Your heroes find it while they march", "Fight again without walking"],
	],
	["behind him, where he swept", ITEM, 70018, []],
])("the road leads to a thing that is to be had %s", (_where, type, id, words) => {
	// Ids cut from a list are strings. A null gap turns into "undefined" here and drops out.
	const ROAD_AND_SWEEP = ["1", "51"];
	// Cities are compared by number, so "behind" means an id below 50019 and "ahead" one above it.
	// Four bosses on the way put the found city at 50023.
	DataManager.roleBaseInfo.guajicity = 50019;
	const ways = whereToGet(type, id).ways.filter((way) => ROAD_AND_SWEEP.includes(String(way?.[0])));
	expect(ways.map((way) => way && WhereToGet.go(way)?.desc)).toEqual(words);
});

test("while a way stands open, he may come to its city", () => {
	DataManager.roleBaseInfo.guajicity = 50009;
	// For his own city the difference is 0, which gives no road words, so the jump's own
	// description is shown. For 50010 it is 50010 - 50009 = 1 boss.
	const told = [50009, 50010].map((city) => WhereToGet.go([1, city])?.desc);
	expect(told).toEqual([
		"Your heroes find it while they march",
		expect.stringMatching(/Guandu.\nBosses on the way: 1$/),
	]);
});

test("hero souls are counted in the purse, other items in the bag", () => {
	const player = DataManager.roleBaseInfo;
	player.soul = 340;
	// The bag holds 7 of the soul item too, so the expected 340 proves that the bag is not asked
	// for it. 70019 is in neither place and counts as 0.
	player.itemList = [70049, 70018].map((itemId) => Object.assign(new RoleItem(), { itemId, itemNum: 7 }));
	expect([70049, 70018, 70019].map((id) => whereToGet(ITEM_TYPE.ITEM, id).owned)).toEqual([340, 7, 0]);
});
