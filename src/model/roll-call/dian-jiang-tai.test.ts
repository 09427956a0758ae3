/*
 * Runs the stand's red dot through player records that differ in level, last city and heroes sent
 * out, against a mocked table of five cities and a stopped clock.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { DataManager } from "#model/data-manager";
import { RoleEventCity } from "#model/record/campaign-records";
import { DianJiangTai } from "./dian-jiang-tai";

DataManager.init();
/**
 * Taken once, so that the end times below and the stopped clock agree.
 */
const now = Date.now();
const gone = (end: number): string[] => ["50001", "0", String(end)];
const away = gone(now + 60_000);

beforeEach(() => {
	const places = [1, 2, 3, 4, 5].map((cityid) => ({ cityid: String(cityid) }));
	vi.spyOn(DataManager, "getBaseDianJiangTaiInfoList").mockReturnValue(places as never);
	vi.useFakeTimers({ now, toFake: ["Date"] });
	// Vitest runs the returned function after each test.
	return () => void vi.useRealTimers();
});

// Last city 3 means that 1 and 2 are passed: two places. City 5 gives four, but min(3, 4) - 3
// leaves none.
test.each<[string, level: number, city: number, out: string[][], shown: boolean]>([
	["the stand is not open yet", 1, 4, [], false],
	["nobody is out, even before the first city", 200, 0, [], true],
	["one more could go", 200, 3, [away], true],
	["every place is taken: the last city is not passed", 200, 3, [away, away], false],
	["three are out, and more places are no help", 200, 5, [away, away, away], false],
	["one of them is as good as back", 200, 5, [away, gone(now + 900), away], true],
])("%s", (_, level, cityId, waitforinfo, shown) => {
	const eventCityList = cityId ? [Object.assign(new RoleEventCity(), { cityId })] : [];
	Object.assign(DataManager.roleBaseInfo, { level, eventCityList, waitforinfo });
	expect(DianJiangTai.isShowDianJiangTaiRedPoint()).toBe(shown);
});
