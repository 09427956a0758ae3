import { expect, test } from "vitest";
import { files } from "#kit";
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

/** What players once read under another name. Raw files: whatever stands in them may be read. */
const FORMER_NAMES: readonly (readonly [name: string, former: RegExp])[] = [
	["Carnival", /\b(Seven|7) days"|Seven-day event/],
	["Digging", /Hidden [Tt]reasures/],
	["Eight Formations", /Eight-formation/i],
	["Experience", /Level-up exp|Hero [Ee]xperience/],
	["Four Directions", /Four-direction|Four directions/],
	["Gild", /"btn_\w*lianjin".*"label": "Gold"/],
	["Hall of Fame", /Fame hall/i],
	["Hegemony", /Cross-server hegemony/i],
	["Peacock Terrace", /Bronze Peacock/],
	["Recruitment", /\b(Senior|Common|Camp) draw/i],
	["Territories", /Territory contest/i],
	["World Boss", /boss\.png.*\n.*"label": "Raid"/],
	["copper chests", /bronze, silver or golden|bronze chest/i],
];

const paths = ["src/cfg/strid.ts", "src/cfg/strs.ts", ...files.list("src/cfg/tables/"), ...files.list("res/ui/")];
const texts = paths.map((path) => [path, files.read(path) ?? ""] as const);

test("one thing has one name in every text", () => {
	expect(texts.length).toBeGreaterThan(500);
	const found = FORMER_NAMES.flatMap(([name, former]) =>
		texts.flatMap(([path, text]) => (former.test(text) ? `${path} has another name for ${name}` : [])),
	);
	expect(found).toEqual([]);
});

/** The guild war's week is that of the people here, and whatever is open on all seven days is so everywhere. */
const EVERYWHERE = /the prizes come every Monday|From Monday to Sunday/g;
/** Half a world away the servers' new day begins at noon: "tomorrow" is still today there. */
const DAYS = /(?<!\{)\b((Mon|Tues|Wednes|Thurs|Fri|Satur|Sun)days?|yesterday|tomorrow|next day|midnight)\b/gi;

test("a day is the servers', and its time stands in braces for the reader's clock", () => {
	const found = texts.flatMap(([path, text]) =>
		[...text.replace(EVERYWHERE, "").matchAll(DAYS)].map(([day]) => `${path} says "${day}"`),
	);
	expect(found).toEqual([]);
});
