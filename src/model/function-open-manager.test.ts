/*
 * Checks which features a role may use, through small tables laid for these tests and one shared
 * `role` whose level and weekday each test sets. The manager reads that role afresh on every call,
 * so a test changes it first and asks afterwards. Level gates come first, then weekday gates, then
 * `goTo`, which joins the two, and last the progress on the idle map.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { switches } from "#cfg/switches";
import { STRID } from "#cfg/texts";
import { RoleEventCity } from "#model/record/campaign-records";
import { layTable } from "../../test/support/lay-table";
import { DataManager } from "./data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "./function-open-manager";
import { ports } from "./ports";

const CLOSED = { isOpen: false, isShow: false, desc: "", openCity: 0, openLevel: 0 };

// Row 29 opens before it shows, so at levels 10 to 14 it is open yet hidden. Row 73 has no usable
// number in either level, and neither comparison may come out true for it.
layTable("gongnengkaifang", {
	29: { onLv: 10, showLv: 15, desc: "Opens at 10", city: 50003 },
	68: { onLv: 20, showLv: 1, desc: "Opens at 20", city: 0 },
	72: { onLv: 1, showLv: 1, desc: "", city: 0 },
	73: { onLv: "", showLv: "soon", desc: "", city: 0 },
});
// Feature 69 has a row with no days, which means closed on each day; feature 29 has no row here,
// which means no weekday rule at all.
layTable("function_week", {
	68: { weeklimit: "1;2;3;4;5;", desc: "On weekdays" },
	69: { weeklimit: "", desc: "Never" },
});

const role = DataManager.roleBaseInfo;
beforeEach(() => {
	role.level = 12;
	role.weekday = 1;
});
// The switch is shared by the whole module, so it is put back here even when an assertion fails
// halfway.
afterEach(() => {
	switches.OPEN_KFZB = 1;
	vi.restoreAllMocks();
});

test.each([
	[9, false, false],
	[10, true, false],
	[15, true, true],
])("at level %d the arena is open: %s, shown: %s", (level, isOpen, isShow) => {
	role.level = level;
	// City and level are laid as numbers but come back as text.
	const info = { isOpen, isShow, desc: "Opens at 10", openCity: "50003", openLevel: "10" };
	expect(FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.ARENA)).toEqual(info);
	expect(FunctionOpenManager.getFunctionOpenInfo("29")).toEqual(info);
});

test("a feature without a row, or without levels in it, is closed and hidden", () => {
	expect(FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.CHAT)).toEqual(CLOSED);
	expect(FunctionOpenManager.getFunctionOpenInfo(73)).toMatchObject({ isOpen: false, isShow: false });
});

test.each([72, "72"])("the hegemony can be switched off, asked for as %j", (id) => {
	expect(FunctionOpenManager.getFunctionOpenInfo(id).isOpen).toBe(true);
	switches.OPEN_KFZB = 0;
	expect(FunctionOpenManager.getFunctionOpenInfo(id)).toEqual({
		...CLOSED,
		desc: STRID.CGNZBKQ,
		openLevel: STRID.GNWKQ,
	});
});

test("some features have days", () => {
	expect(FunctionOpenManager.getWeekOpenInfo(29)).toBeNull();
	const openOn = (day: number, id: number) => {
		role.weekday = day;
		return FunctionOpenManager.getWeekOpenInfo(id)?.isOpen;
	};
	expect([1, 5, 6, 7].map((day) => openOn(day, 68))).toEqual([true, true, false, false]);
	expect([1, 7].map((day) => openOn(day, 69))).toEqual([false, false]);
});

// With level 12 on day 6 both gates are shut, and only the level's tip may appear.
test.each([
	["the level first", 12, 6, "Opens at 20"],
	["then the day", 20, 6, "On weekdays"],
	["and opens the screen, hidden or not", 20, 5, null],
])("goTo minds %s", (_, level, weekday, tip) => {
	const showTips = vi.spyOn(ports, "showTips");
	const showLayer = vi.spyOn(ports, "showLayer");
	Object.assign(role, { level, weekday });
	FunctionOpenManager.goTo(68, LAYER_ID.MAP);
	expect(showTips.mock.calls).toEqual(tip ? [[tip]] : []);
	expect(showLayer.mock.calls).toEqual(tip ? [] : [[LAYER_ID.MAP]]);
});

test("which stages of the idle map are behind the player", () => {
	role.eventCityList = [];
	expect(FunctionOpenManager.isCityPassed(50002, 203)).toBeNull();
	const city = (cityId: number, duplicateid: number) =>
		Object.assign(new RoleEventCity(), { cityId, duplicateid, baseInfo: { enemyid: "201;202;203;" } });
	// The last city in the list counts as the furthest: 50002, at stage 202, the second of three.
	role.eventCityList = [city(50001, 103), city(50002, 202)];
	const passed = (cityId: number, stage: number | string) => FunctionOpenManager.isCityPassed(cityId, stage);
	expect([passed(50001, 999), passed(50003, 201)]).toEqual([true, false]);
	// Places are compared strictly: 2 > 1 passes 201, but 2 > 2 fails for 202, the stage the
	// player is still at.
	expect([passed(50002, 201), passed(50002, "202"), passed(50002, 203)]).toEqual([true, false, false]);
	// A stage not found has place -1, so 2 > -1 is true; below, -1 > -1 is false.
	expect(passed(50002, 999), "a stage that the city lacks").toBe(true);
	role.eventCityList = [city(50002, 888)];
	expect(passed(50002, 999), "when it lacks the player's own, too").toBe(false);
});
