/*
 * Pins down how amounts, durations, dates and quality colours read to the player, with exact texts
 * as the expected values. Most cases are plain calls of Formats, but those about the server's
 * clock freeze the time and set the clock difference in DataManager. That order matters, since the
 * moments under test are computed from the frozen time.
 */
import { afterEach, expect, test, vi } from "vitest";
import { fixFloat } from "#cfg/constants";
import { DataManager } from "./data-manager";
import { Formats } from "./formats";

// Puts the real clock back even after a failed test, so a frozen time can't leak into the next
// one.
afterEach(() => vi.useRealTimers());

const SECOND = 1000;
const DAY = 86_400;

// biome-ignore format: a table
test.each<[formatter: "getNumString" | "NumToString" | "getTimeString" | "getTimeStringForSecond" | "getTimeStringForSecond2" | "getTimeStringWithoutColon" | "getTimeStringWithoutColon2", cases: [value: number, text: string][]]>([
	["getNumString", [
		[0, "0"], [999.9, "999"], [1000, "1K"], [1005, "1K"], [1050, "1.05K"], [1500, "1.50K"], [12_345, "12.34K"],
		[999_999, "999.99K"], [1_000_000, "1M"], [1_234_567, "1.23M"], [2_345_678_901, "2.34B"],
	]],
	["NumToString", [[9999, "9999"], [12_345, "12.35K"], [1_234_567, "1.23M"]]],
	["getTimeString", [[3_725_999, "01:02:05"], [100 * 3600 * SECOND, "100:00:00"]]],
	["getTimeStringForSecond", [[0, "00:00:00"], [3725.9, "01:02:05"], [90_061, "25:01:01"]]],
	["getTimeStringForSecond2", [[65, "1:05"], [3600, "60:00"]]],
	["getTimeStringWithoutColon", [[90_061, "1d 1h 1m 1s"], [59, "0d 0h 0m 59s"]]],
	["getTimeStringWithoutColon2", [[90_061, "1d 1h 1m"], [3700, "1h 1m"]]],
])("%s", (formatter, cases) => {
	// All results of a formatter are compared as one list, so a failure shows every wrong text at
	// once.
	expect(cases.map(([value]) => Formats[formatter](value))).toEqual(cases.map(([, text]) => text));
});

test("a price in tenths is told by what it saves", () => {
	// A price of 7.5 tenths is 75 percent of the full one and saves 25; 10 tenths save nothing.
	expect([5, "1", 7.5, 10].map(Formats.getPercentOff)).toEqual([50, 90, 25, 0]);
});

test("numbers may come as texts, and months have 30 days", () => {
	expect(Formats.getNumString("12345")).toBe("12.34K");
	expect(Formats.getTimeObj(45 * DAY * SECOND)).toEqual({ month: 1, day: 15, hour: 0, minute: 0, second: 0 });
});

test("time since and weekdays go by the server's clock", () => {
	vi.useFakeTimers({ now: Date.UTC(2026, 11, 26, 23, 30) });
	DataManager.init();
	// Puts the server's clock one minute behind the device's, so code that used the device's clock
	// would give other texts below.
	DataManager.roleBaseInfo.timedifference = 60_000;
	const now = Date.now() - 60_000;
	const ago = [0, 59, 3 * 60 + 5, 7200, 2 * DAY + 5, 45 * DAY].map((time) =>
		Formats.getOfflineTime(now - time * SECOND),
	);
	expect(ago).toEqual(["", "59s", "3m", "2h", "2d", "1mo"]);
	// A Saturday evening in Greenwich is a Sunday where the servers stand.
	expect([[0], ["6"], [""]].map(Formats.checkDay)).toEqual([true, false, false]);
	// The remainder is cut to whole seconds: 900 ms becomes 0 and counts as arrived, 1100 ms
	// becomes 1 and does not.
	expect([now + 900, now + 1100].map(Formats.checkIsArriveAtTimeByEndTime)).toEqual([true, false]);
});

// Cutting goes towards zero, so -1.239 gives -1.23, not -1.24.
test("values are cut to two decimals as doubles are: 1.15 is less than that", () =>
	expect([1.239, -1.239, 1.15].map(fixFloat)).toEqual([1.23, -1.23, 1.14]));

test("a hero looks one step better, never better than gold", () => {
	// Quality 7 is the top of the scale: 6 is raised to it, and 7 has to stay there instead of
	// running past the last colour.
	const gold = Formats.getColorWithQuality(7);
	expect(Formats.getColorWithQuality("6", true)).toBe(gold);
	expect(Formats.getColorWithQuality(7, true)).toBe(gold);
	expect(Formats.getColorWithQuality("")).toBe(0xa6a6a6);
});
