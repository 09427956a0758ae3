import { afterEach, expect, test, vi } from "vitest";
import { DataManager } from "./data-manager";
import { Formats } from "./formats";

afterEach(() => vi.useRealTimers());

test.each([
	[999.9, "999"],
	[1000, "1K"],
	[1005, "1K"],
	[1050, "1.05K"],
	["12345", "12.34K"],
	[999_999, "999.99K"],
	[1_234_567, "1.23M"],
	[2_345_678_901, "2.34B"],
])("%s reads as %s", (amount, text) => {
	expect(Formats.getNumString(amount)).toBe(text);
});

test("durations", () => {
	expect(Formats.getTimeString(3_725_999)).toBe("01:02:05");
	expect(Formats.getTimeStringForSecond(90_061)).toBe("25:01:01");
	expect([65, 3600].map(Formats.getTimeStringForSecond2)).toEqual(["1:05", "60:00"]);
	expect(Formats.getTimeObj(45 * 86_400_000)).toEqual({ month: 1, day: 15, hour: 0, minute: 0, second: 0 });
});

test("time since and weekdays go by the server's clock", () => {
	vi.useFakeTimers({ now: Date.UTC(2026, 11, 26, 23, 30) });
	DataManager.init();
	DataManager.roleBaseInfo.timedifference = 60_000;
	const now = Date.now() - 60_000;
	expect(Formats.getOfflineTime(now)).toBe("");
	expect(Formats.getOfflineTime(now - 59_000)).toBe("59s");
	// A Saturday evening in Greenwich is a Sunday where the servers stand.
	expect([[0], ["6"], [""]].map(Formats.checkDay)).toEqual([true, false, false]);
	expect([now + 900, now + 1100].map(Formats.checkIsArriveAtTimeByEndTime)).toEqual([true, false]);
});

test("a hero looks one step better, never better than gold", () => {
	const gold = Formats.getColorWithQuality(7);
	expect(Formats.getColorWithQuality("6", true)).toBe(gold);
	expect(Formats.getColorWithQuality(7, true)).toBe(gold);
	expect(Formats.getColorWithQuality("")).toBe(0xa6a6a6);
});
