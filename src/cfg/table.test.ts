/*
 * Checks how rows are found, ordered, split and shared, and how their values read as numbers and
 * lists. Most tests lay a small text under a table's name and then ask through an accessor. That
 * order matters: a table is kept from its first reading, so a text laid later goes unseen.
 */
import { expect, test } from "vitest";
import { log } from "#kit";
import { layText } from "../../test/support/lay-table";
import { accessor, entries, int, num, recordOf, same, type TableName, table, wholeTableAccessor } from "./table";
import { STRID } from "./texts";

test("a row is one record for everybody, whether asked for by number or text", () => {
	// The id stands twice because a line's first value only names the row; the column "id" reads
	// the second.
	layText("vipshop", "id\tcoststr\n5\t5\t7,0,10\n05\t05\tother");
	const ask = accessor("vipshop");
	const row = ask(5);
	expect(row).toEqual({ id: "5", coststr: "7,0,10" });
	expect(ask("5")).toBe(row);
	expect(ask("05")?.coststr).toBe("other");
	Object.assign(row ?? {}, { canBuy: true });
	expect(ask(5)).toHaveProperty("canBuy", true);
	expect(accessor("vipshop")(5), "another accessor has records of its own").not.toBe(row);
});

// A leading zero or a sign keeps "007" and "-1" out of the whole numbers, so they follow "P_2" in
// file order.
test("rows are walked by whole number, then in the file's order", () => {
	layText("rune", "id\n10\t\nP_2\t\n9\t\n007\t\n-1\t\n2\t\n0\t");
	expect(table("rune").rows.ids).toEqual(["0", "2", "9", "10", "P_2", "007", "-1"]);
	expect(table("rune").rows.size).toBe(7);
});

test("a column's name can occur twice, and a row can end early or late", () => {
	const columns = ["lv", "bai", "lv"] as const;
	expect(recordOf(columns, ["7", "white", "green"])).toEqual({ lv: "green", bai: "white" });
	expect(recordOf(columns, ["7"])).toEqual({ lv: "7" });
	expect(recordOf(columns, ["7", "white", "green", "too much"])).toEqual({ lv: "green", bai: "white" });
	expect(recordOf(columns, undefined)).toBeNull();
});

test("tabs, line ends and backslashes in values", () => {
	// The pair of backslashes is consumed first and gives one, which leaves the last n a plain
	// letter.
	layText("battle_map", "id\tmapPath\n1\t1\ttwo\\nlines\\tand\\\\n");
	expect(accessor("battle_map")(1)?.mapPath).toBe("two\nlines\tand\\n");
});

test("a whole-table accessor keeps its records until it is asked for an id without a row", () => {
	layText("officer_salary", "id\n1\t1\n2\t2\n4\t4");
	const ask = wholeTableAccessor("officer_salary");
	const first = ask(1);
	expect(ask(2)?.id).toBe("2");
	expect(ask("1")).toBe(first);
	// The walk stops at the missing 3, so row 4 is left out. It looks for 3 in the table itself,
	// not through the accessor, and so does not cause a rebuild.
	expect(ask.series()).toEqual([{ id: "1" }, { id: "2" }]);
	expect(ask.series()[0]).toBe(first);
	expect(ask(3)).toBeNull();
	expect(ask(1)).toEqual(first);
	expect(ask(1)).not.toBe(first);
});

test("a table is read once; one without a file is empty and told in the log", () => {
	log.clear();
	const ask = accessor("no_such_table" as TableName);
	expect(ask(1)).toBeNull();
	expect(ask.all()).toEqual([]);
	expect(log.errors()).toEqual(['there is no table "no_such_table"']);
	layText("no_such_table" as TableName, "id\n1\t1");
	expect(ask(1)).toBeNull();
});

test.each<[string | undefined, number, number]>([
	["12", 12, 12],
	[" 12.75", 12, 12.75],
	["-3", -3, -3],
	["12 men", 12, Number.NaN],
	["men", Number.NaN, Number.NaN],
	["", Number.NaN, 0],
	[undefined, Number.NaN, Number.NaN],
])("%j reads as the whole number %d and as the number %d", (value, whole, decimal) => {
	expect([int(value), num(value)]).toEqual([whole, decimal]);
});

// Values of different types are compared as numbers, where "" counts as 0 and "6 men" as NaN,
// which equals nothing.
test("a text equals a number by its value, and another text by its letters", () => {
	expect([same("6", 6), same(6, "6.0"), same("", 0), same("6", "6.0"), same("6 men", 6)]).toEqual([
		true,
		true,
		true,
		false,
		false,
	]);
});

test("lists end with a separator or not", () => {
	expect(entries("4,70003,3;7,0,100;")).toEqual(["4,70003,3", "7,0,100"]);
	expect(entries("")).toEqual([]);
});

// Vitest does not check types. It takes the type checker to report an expect-error mark whose next
// line compiles.
test("a misspelt table, column or text does not compile", () => {
	// @ts-expect-error
	expect(accessor("vipshops")).toBeDefined();
	// @ts-expect-error
	expect(accessor("vipshop")(5)?.cost).toBeUndefined();
	// @ts-expect-error
	expect(STRID.QQCSS).toBeUndefined();
});
