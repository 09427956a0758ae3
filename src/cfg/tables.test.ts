/** The check over all tables: whoever adds rows runs `npx vitest run src/cfg/tables.test.ts`. */
import { expect, test } from "vitest";
import { files } from "#kit";
import { isDrawn } from "../../test/support/is-drawn";
import { layText } from "../../test/support/lay-table";
import { attributeGain } from "./attribute-words";
import { attributes, list, one, REFERENCES, type Rule, reward } from "./references";
import { DIR_IMG, getIconPath } from "./res";
import { accessor, entries, recordOf, type TableName, table } from "./table";

/**
 * Listed once, while the module loads, so a table that a test lays later does not join the checks
 * over all tables.
 */
const names = files
	.list("src/cfg/tables/")
	.filter((path) => path.endsWith(".tsv"))
	.map((path) => path.slice("src/cfg/tables/".length, -".tsv".length) as TableName);

/** Lines that would be lost or read wrongly. */
function shape(name: TableName): string[] {
	const { columns, rows } = table(name);
	// The file is read a second time because rows are kept by id: of two lines with one id only
	// the later survives there, and the double could not be seen.
	const lines = (files.read(`src/cfg/tables/${name}.tsv`) ?? "").split("\n").slice(1);
	const ids = lines.filter((line) => line !== "").map((line) => line.split("\t")[0] as string);
	// Each occurrence after the first is reported, so an id that stands three times gives two
	// faults.
	const twice = ids.filter((id, i) => ids.indexOf(id) !== i).map((id) => `${name} ${id}: there are two such rows`);
	const uneven = rows.ids
		.filter((id) => rows.get(id)?.length !== columns.length)
		.map((id) => `${name} ${id}: ${rows.get(id)?.length} values for ${columns.length} columns`);
	// Lists separate their parts with commas, so a row "1,002" could not be named in one.
	// Spreadsheets make such ids out of 1002.
	const marked = rows.ids.filter((id) => id.includes(",")).map((id) => `${name} ${id}: an id has no comma`);
	const quoted = rows.ids.flatMap((id) =>
		[id, ...(rows.get(id) ?? [])]
			.filter((value) => /^".*"$/.test(value))
			.map((value) => `${name} ${id}: take the quotation marks off ${value}`),
	);
	return [...twice, ...uneven, ...marked, ...quoted];
}

/**
 * Runs the rules that REFERENCES has for this table's columns. A rule gets the value and its whole
 * row, and returns a list of faults, empty when all is well. A table without rules yields none.
 */
function references(name: TableName): string[] {
	const { columns, rows } = table(name);
	const rules = Object.entries(REFERENCES[name] ?? {});
	return rows.ids.flatMap((id) => {
		const row: Record<string, string> = recordOf(columns, rows.get(id)) ?? {};
		return rules.flatMap(([column, rule]) =>
			rule(row[column] ?? "", row).map((fault) => `${name} ${id}, ${column} "${row[column]}": ${fault}`),
		);
	});
}

/** "45,000", which the game reads as 45. */
const WITH_COMMAS = /^-?\d{1,3}(,\d{3})+(\.\d+)?$/;

/** What is no plain number in a column that otherwise has numbers or lists of them: "1O0", "45,000". */
function letters(name: TableName): string[] {
	const { columns, rows } = table(name);
	return columns.flatMap((column, i) => {
		// A list such as "1,200" has a rule.
		const hasCommas = (value: string): boolean => !(column in (REFERENCES[name] ?? {})) && WITH_COMMAS.test(value);
		const values = rows.ids.map((id) => rows.get(id)?.[i] ?? "");
		// Values with thousands commas count as numbers here, though Number reads them as NaN.
		// Otherwise a column written wholly as "45,000" would pass for text and escape the check.
		const numbers = values.filter((value) => hasCommas(value) || (value !== "" && !Number.isNaN(Number(value))));
		// Only a column with more than half numbers is judged. Empty values count against it: 3
		// numbers among 6 rows are 6 <= 6, and the column is left alone.
		if (numbers.length * 2 <= values.length) return [];
		return values.flatMap((value, at) =>
			// In place of a level, a guide may be due from the start.
			/^([-\d.,;]*|start)$/.test(value) && !hasCommas(value)
				? []
				: `${name} ${rows.ids[at]}, ${column} "${value}": not a plain number`,
		);
	});
}

/** Columns of "4,70003,3;7,0,100;" whose things nobody checks. */
function unchecked(name: TableName): string[] {
	const { columns, rows } = table(name);
	return columns.flatMap((column, i) => {
		// "0" stands for no thing at all, so it must not dilute the share of rewards.
		const things = rows.ids.flatMap((id) => entries(rows.get(id)?.[i])).filter((entry) => entry !== "0");
		const rewards = things.filter((entry) => /^\d+,\d+,\d+$/.test(entry));
		// More than half of the entries must be triples: 2 of 3 give 4 <= 3, which is false, and
		// the column needs a rule. A column without entries gives 0 <= 0 and is passed over, so
		// rewards[0] exists wherever it is printed.
		return rewards.length * 2 <= things.length || column in (REFERENCES[name] ?? {})
			? []
			: `${name}, ${column} "${rewards[0]}": give it a rule in src/cfg/references.ts, ${name}: { ${column}: reward }`;
	});
}

/** "zhuangyuan/farm"; sounds lie elsewhere. */
const PICTURE = /^(?!music\/)[a-z]\w*(\/[\w-]+)+$/i;

function pictures(name: TableName): string[] {
	const { columns, rows } = table(name);
	return rows.ids.flatMap((id) =>
		(rows.get(id) ?? []).flatMap((value, i) => {
			// Either ending will do. A value without a slash is not taken for a picture, so a
			// misspelt name of that kind goes unreported.
			if (!PICTURE.test(value) || ["png", "jpg"].some((end) => isDrawn(`${DIR_IMG}${value}.${end}`))) return [];
			const help = `put a picture at ${getIconPath(value)}, or a line into res/art.tsv`;
			return `${name} ${id}, ${columns[i]} "${value}": ${help}`;
		}),
	);
}

// The faults of all tables are gathered before the comparison, so one failed run names every bad
// row.
test("every row has one value for each column, and an id of its own", () => {
	expect(names.flatMap(shape)).toEqual([]);
});

test("columns of numbers hold nothing else", () => {
	expect(names.flatMap(letters)).toEqual([]);
});

test("what a spreadsheet does to a value is told by table and row", () => {
	const saved = "saved" as TableName;
	// Both prices have commas, so the column counts as numbers, 2 of 2, and both are reported. The
	// names are no numbers and pass as text, but the quotation marks are found by the check of the
	// shape.
	layText(saved, 'price\tname\n1\t45,000\tWine\n1,002\t1,000\t"Wine, red"\n');
	expect(letters(saved)).toEqual([
		'saved 1, price "45,000": not a plain number',
		'saved 1,002, price "1,000": not a plain number',
	]);
	expect(shape(saved)).toEqual([
		"saved 1,002: an id has no comma",
		'saved 1,002: take the quotation marks off "Wine, red"',
	]);
});

test("what one table names exists in the other", () => {
	expect(names.flatMap(references)).toEqual([]);
});

test("whatever looks like a reward or a cost is checked", () => {
	expect(names.flatMap(unchecked)).toEqual([]);
});

test("skills and talents name what they raise as every other list does", () => {
	// Pairs of the words a player reads and the "attribute,value" they should tell. Talents of
	// another Range get an empty effect, which the filter drops together with lists of several
	// gains.
	const gains = [
		...accessor("refining_effect")
			.all()
			.map(({ effect, desc }) => [desc, effect]),
		...accessor("fashion_equip_skill")
			.all()
			.map(({ value, dese }) => [dese, value]),
		...accessor("Talent")
			.all()
			.map(({ Range, Type, Value, Desc }) => [Desc, Range === "1" ? `${Type},${Value}` : ""]),
	].filter(([, effect = ""]) => /^\d+,\d+$/.test(effect));
	// Without this floor, a renamed column or a changed format could empty the list, and two empty
	// lists would be equal.
	expect(gains.length).toBeGreaterThan(70);
	const named = gains.map(([, effect = ""]) => attributeGain(...(effect.split(",").map(Number) as [number, number])));
	expect(gains.map(([words]) => words)).toEqual(named);
});

test("the pictures that rows name are there", () => {
	expect(names.flatMap(pictures)).toEqual([]);
});

// The rows come from the real tables: vice_count must keep its row 4 and have no 5 or 7, or these
// cases change.
test.each<[string, Rule, string, string[]]>([
	["no row at all", one("vice_count"), "0", []],
	["a row that exists", one("vice_count"), "4", []],
	["a row that does not", one("vice_count"), "5", ['vice_count has no row "5"']],
	["a list with a gap", list("vice_count"), "1;7;2;", ['vice_count has no row "7"']],
	["currencies", reward, "6,0,500;7,7,100;", []],
	["an unknown item", reward, "4,99999,1", ['item has no row "99999"']],
	["an unknown kind", reward, "40,1,1", ['there is no item kind "40"']],
	["a reward without count", reward, "7,100", ['"7,100" is no kind, id and count']],
	["an unknown attribute", attributes, "1,10;35,4;", ['there is no attribute "35"']],
	["an attribute without value", attributes, "1", ['"1" is no attribute and value']],
])("the check knows %s", (_, rule, value, faults) => {
	// The rules get an empty row, as these cases are decided by the value alone.
	expect(rule(value, {})).toEqual(faults);
});
