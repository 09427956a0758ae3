import { expect, test } from "vitest";
import { makeStr, textOf } from "./texts";

test.each<[string, string | undefined, (string | number)[], string]>([
	["values in their places", "#1 of #2", [3, 5], "3 of 5"],
	["only the first of two equal places", "#1 and #1", [3], "3 and #1"],
	["nothing when the first place is missing", "only #2", [3, 5], "only #2"],
	["the values up to the first missing place", "#1, #3", [1, 2, 3], "1, #3"],
	["a value that looks like a place", "#1 then #2", ["#2", 7], "7 then #2"],
	["a name as it stands", "Hail #1", ["$& $1 $$"], "Hail $& $1 $$"],
	["no values", "#1 of #2", [], "#1 of #2"],
	["nothing for a text that is missing", undefined, [3], ""],
])("makeStr puts in %s", (_, text, values, filled) => {
	expect(makeStr(text, ...values)).toBe(filled);
});

test("a list's empty place is an empty text", () => {
	expect([textOf(""), textOf(undefined)]).toEqual(["", ""]);
});
