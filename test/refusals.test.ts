/*
 * Runs one test for each row of the table and feeds its message ids, with the row's code, to
 * Tips.showErrorInfo. An id counts as wordless if told() then begins with the WZCWDM text built
 * for that id. The ids are gathered before the comparison, so a failure names all wordless ones of
 * its row, not just the first.
 */
import { expect, test } from "vitest";
import { makeStr, STRID } from "#cfg/texts";
import { Tips } from "#utils/tips";
import { told } from "./support/newcomer";

const PLAIN = 0;

// biome-ignore format: a table
test.each<[what: string, code: number, messages: number[]]>([
	["tasks, dungeons and the road", PLAIN, [1206, 1902, 1903, 4502, 4001, 4003, 4007, 4008, 4011]],
	["territories and the roll-call stand", PLAIN, [4102, 4103, 4104, 4106, 4602, 4603, 4605]],
	["the arena between the servers", PLAIN, [5401, 5402, 5403, 5404, 5406, 5407, 5409, 5410, 5411]],
	["the friends of the social network", PLAIN, [2460, 2461, 2462, 2463, 2464]],
	["rankings and the terrace", PLAIN, [2061, 2062, 2063, 2064, 2065, 4908, 4909]],
	["welfare, sales and the hub", PLAIN, [2470, 2474, 2475, 2476, 2478, 3001, 3041]],
	["a war banner's level and the mastery", PLAIN, [2400, 6000]],
	["rebirth", PLAIN, [2083, 2084, 2087, 2088, 2404]],
	["the flash sale and the hero pass", PLAIN, [3042, 3053, 3054, 3055]],
	["a legendary rank", 22, [2027]],
	["a vice hero", 107, [2030]],
	["soul gathering", 80, [5002, 5003]],
])("%s: code %i, for which the screen has no text, has words", (_what, code, messages) => {
	// The text is built from the message's id, not from the code, so it has to be made anew for
	// each one.
	const wordless = messages.filter((id) => {
		Tips.showErrorInfo(id, code);
		return told().startsWith(makeStr(STRID.WZCWDM, id));
	});
	expect(wordless).toEqual([]);
});
