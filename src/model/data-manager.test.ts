/*
 * Checks the session object against small tables laid at load time, before any test runs, with
 * `ports` standing between it and the phone host. The tests share one `DataManager`, so the
 * record, names and cached levels carry over from one to the next. Spies and the system are reset
 * after each test, while fields and switches that a test assigns stay as they are.
 */
import { afterEach, expect, test, vi } from "vitest";
import { FORMATIONSTRENGTHEN, ITEM_TYPE } from "#cfg/item-type";
import { switches } from "#cfg/switches";
import type { System } from "#host/host";
import { log } from "#kit";
import { tableAccessors } from "#model/tables/table-accessors";
import { layTable } from "../../test/support/lay-table";
import { DataManager } from "./data-manager";
import { isGMLogin, isPlayGuide } from "./debug-build";
import { ports } from "./ports";

const person = (country: number, type: number, content: string) => ({ country, type, content });
// Country 1 has one surname and one name of each sex, which makes the random choice predictable.
// The last three rows must not show up: another country, a country for which no lists are made,
// and a type that is no name part.
layTable("NameDataBase", {
	1: person(1, 0, "Zhao "),
	2: person(1, 1, "Yun"),
	3: person(1, 2, "Yan"),
	4: person(2, 2, "Elsewhere"),
	5: person(4, 0, "Nobody"),
	6: person(1, 3, "Neither"),
});
layTable("territory", {
	1: { territory: 1, territoryname: "Market" },
	2: { territory: 2, territoryname: "Ford" },
	3: { territory: 1, territoryname: "Mill" },
});
/**
 * Only rows 1 and 2 have a `lianjinexp` above 0, hence a gold level of 2, while the upgrade level
 * comes from the whole length: 120 rows give 121.
 */
const refine = (count: number) =>
	Object.fromEntries(Array.from({ length: count }, (_, i) => [i + 1, { lianjinexp: i < 2 ? 10 : 0 }]));
layTable("EquipRefine", refine(120));
const step = (type: number, slevel: number) => ({ type, slevel });
// Id 5 is left out, so the 99 of row 6 must not count. For type 1 the last step before the gap is
// row 4 with 8, although row 2 has 10.
layTable("strengthreward", { 1: step(1, 5), 2: step(1, 10), 3: step(2, 4), 4: step(1, 8), 6: step(1, 99) });
// 10003 is the gap; 10004 lies behind it and must not be read.
layTable("Partner_boon", { 10001: { type: 1 }, 10002: { type: 2 }, 10004: { type: 1 } });

// The system is set by plain assignment, which restoring the mocks does not undo.
afterEach(() => {
	ports.system = "other";
	vi.restoreAllMocks();
});

test("every accessor's table is there", () => {
	// Drops errors logged earlier, so that those found below come from reading the tables.
	log.clear();
	for (const ask of Object.values(tableAccessors)) if ("all" in ask) ask.all();
	expect(log.errors()).toEqual([]);
});

// Level 7 is set before the two calls, so a record replaced by `init` would show both as another
// object and as a lost level.
test("the session starts once: names and places are read, the player record stays", () => {
	const { roleBaseInfo, battleData } = DataManager;
	roleBaseInfo.level = 7;
	DataManager.init();
	DataManager.init();
	expect(DataManager.roleBaseInfo).toBe(roleBaseInfo);
	expect(DataManager.battleData).toBe(battleData);
	expect(roleBaseInfo.level).toBe(7);
	expect([0, 1].map((sex) => DataManager.getRandomName(sex))).toEqual(["Zhao Yun", "Zhao Yan"]);
	expect(DataManager.getTerritoryListInfoById(1).map((place) => place.territoryname)).toEqual(["Market", "Mill"]);
	expect(DataManager.getTerritoryListInfoById(9)).toEqual([]);
});

// The role's own flag, 2, follows the kinds, and further flags come last. Equal flags are not
// merged, as 3,3,2 shows; a coin has no part of its own and adds none.
test.each<[number[], string | undefined, string]>([
	[[], undefined, "2"],
	[[ITEM_TYPE.TANK, ITEM_TYPE.EQUIP], undefined, "3,5,2"],
	[[ITEM_TYPE.TANK, ITEM_TYPE.WHITE_TANK], undefined, "3,3,2"],
	[[ITEM_TYPE.COIN], "", "2"],
	[[], "7", "2,7"],
	[[ITEM_TYPE.ITEM, FORMATIONSTRENGTHEN], undefined, "4,23,2"],
])("kinds %j and %j ask for the parts %s", (kinds, more, flags) => {
	expect(DataManager.updateInfoByList(kinds, more)).toBe(flags);
});

test("the highest levels come from the tables, and anew after a change of account", () => {
	expect(DataManager.getMaxEquipUpgradeLevel()).toBe(121);
	expect(DataManager.getMaxEquipGoldLevel()).toBe(2);
	expect(DataManager.getMaxEquipUpgradeMasterLevel(), "the last step, not the highest").toBe(8);
	expect(DataManager.getMaxEquipRefineMasterLevel()).toBe(4);
	expect(DataManager.getMaxTreasureUpgradeMasterLevel()).toBe(0);

	const order: string[] = [];
	for (const port of ["stopGuiding", "resetHomeVisit", "closeChat"] as const)
		vi.spyOn(ports, port).mockImplementation(() => order.push(port));
	// Set only after the levels were first asked for, so it counts just the reads that follow the
	// switch. The gold level makes no use of `series`; the upgrade level has been forgotten and
	// reads it once more.
	const levels = vi.spyOn(tableAccessors.getBaseEquipRefineById, "series");
	DataManager.onSwitchAccount();
	expect(order).toEqual(["stopGuiding", "resetHomeVisit", "closeChat"]);
	DataManager.getMaxEquipGoldLevel();
	expect(levels).not.toHaveBeenCalled();
	expect(DataManager.getMaxEquipUpgradeLevel()).toBe(121);
	expect(levels).toHaveBeenCalledOnce();
});

// The second call must empty the lists first, or each would hold two entries.
test("the hero-upgrade pass ends at the first gap", () => {
	DataManager.getPartnerBoonList();
	DataManager.getPartnerBoonList();
	expect([DataManager._basePartnerLevel.length, DataManager._basePartnerLogin.length]).toEqual([1, 1]);
});

test.each<[System, number, string[]]>([
	["android", 203, []],
	["android", 204, ["com/vyq/comm/GameUmeng"]],
	["ios", 0, ["FileTools"]],
	["other", 0, []],
])("on %s with host version %d the role is reported to %j", (system, version, classes) => {
	ports.system = system;
	const callHost = vi.spyOn(ports, "callHost");
	// The host answers in text, so the version arrives as a string.
	vi.spyOn(ports, "askHost").mockReturnValue(String(version));
	Object.assign(DataManager.roleBaseInfo, { rolename: 'Ma "Meng" Chao', level: 12, sex: 0 });
	DataManager.serverName = "Xiliang";
	DataManager.sendUserInfo();
	const reports = callHost.mock.calls.filter(([, operation]) => operation === "sendUserInfo");
	expect(reports.map(([hostClass]) => hostClass)).toEqual(classes);
	// The quotes in the name must survive parsing, and the level is sent as text while the gender
	// stays a number. Without reports the loop does nothing, and the check of classes above
	// decides.
	for (const [, , report] of reports)
		expect(JSON.parse(report as string)).toEqual({
			roleName: 'Ma "Meng" Chao',
			roleLevel: "12",
			zoneName: "Xiliang",
			gender: 0,
		});
});

// The prefix goes only where it is present: ZEPH_12 becomes 12, while a bare 12 stays whole with
// or without a channel.
test("the host knows the player without the channel", () => {
	const known = (uid: string, channel: string) => {
		Object.assign(DataManager, { uid, channel });
		return DataManager.getUidWithoutChannelId();
	};
	expect([known("ZEPH_12", "ZEPH"), known("12", "ZEPH"), known("12", "")]).toEqual(["12", "12", "12"]);
});

// The difference is subtracted from the local clock: 10,000 − 4,000 = 6,000.
test("the server's clock", () => {
	vi.spyOn(Date, "now").mockReturnValue(10_000);
	DataManager.roleBaseInfo.timedifference = 4_000;
	expect(DataManager.getServerTime().getTime()).toBe(6_000);
});

// The three stages build on each other, as switches set in one still hold in the next, so their
// order matters.
test("only the Windows build heeds the debug switches", () => {
	const both = (system: System) => {
		ports.system = system;
		return [isPlayGuide(), isGMLogin()];
	};
	expect([both("windows"), both("other")]).toEqual([
		[false, false],
		[true, false],
	]);
	Object.assign(switches, { IS_PLAY_GUIDE: 1, IS_GM_LOGIN: 1 });
	expect([both("windows"), both("android")]).toEqual([
		[true, true],
		[true, false],
	]);
	// With this switch on, the guide is off on android too, where it was on a moment before.
	switches.SCRIPT_LOGIN = true;
	expect(both("android")).toEqual([false, false]);
});
