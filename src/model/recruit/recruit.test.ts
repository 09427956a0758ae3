/*
 * Pins down how spans read, when a sure hero is due, and how reply strings are split.
 */
import { expect, test } from "vitest";
import { campResults, drawResults } from "./results";
import { nextSureHero, ZhaoXianManager } from "./zhao-xian-manager";

test.each([
	[-5000, "00:00:00"],
	[999, "00:00:00"],
	[3_599_999, "00:59:59"],
	[90_061_000, "25:01:01"],
])("%i ms read %s", (span, text) => {
	expect(ZhaoXianManager.convertTime(span)).toBe(text);
});

// At 21 draws, 20 - 21 % 20 leaves 19; at 20 the outer modulo turns 20 into 0.
test.each([
	[0, 0, 4],
	[1, 19, 5],
	[19, 1, 5],
	[20, 0, 5],
	[21, 19, 5],
])("after %i senior draws, %i come before a sure hero of quality %i", (made, times, quality) => {
	expect(nextSureHero(made)).toEqual({ times, quality });
});

// The only luck, 10, goes to the first fragments; the second get 0.
test("of a reply, each screen takes what it can show", () => {
	const tankstrs = "1,80026,1;16,280001,5;6,0,300;1,,1;16,280002,;19,0,10;16,280001,8;";
	expect(drawResults(tankstrs).map(([, id]) => id)).toEqual([80026, 280001, 280002, 280001]);
	expect(campResults(tankstrs)).toEqual([
		{ tankChipId: 280001, tankChipNum: 5, starNum: 10 },
		{ tankChipId: 280001, tankChipNum: 8, starNum: 0 },
	]);
});
