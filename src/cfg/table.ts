/**
 * Configuration tables: one `<name>.tsv` each, every value a text. The first line has the column names; each further
 * line begins with the row's id, which is no column of its own.
 */
import { files, log } from "#kit";
import type { TableColumns } from "./columns.gen";

export type TableName = keyof TableColumns;
export type RowId = string | number;
/** One row, a text for each column. Everybody shares the one record; features may keep run-time fields on it. */
export type ConfigRow<T extends TableName> = { readonly [C in TableColumns[T]]: string };

interface Table {
	columns: string[];
	/** Whole numbers first, ascending; then the others as in the file. */
	ids: string[];
	lines: Map<string, string>;
	records: Map<string, object>;
}

const tables = new Map<string, Table>();

function load(name: TableName): Table {
	const text = files.read(`src/cfg/${name}.tsv`);
	if (text === null) log.error(`there is no table "${name}"`);
	const [head = "", ...lines] = (text ?? "").split("\n").filter((line) => line !== "");
	const byId = new Map(lines.map((line) => [line.slice(0, `${line}\t`.indexOf("\t")), line]));
	const whole = [...byId.keys()].filter((id) => /^(0|[1-9]\d*)$/.test(id)).sort((one, other) => +one - +other);
	const others = [...byId.keys()].filter((id) => !/^(0|[1-9]\d*)$/.test(id));
	return { columns: head.split("\t"), ids: [...whole, ...others], lines: byId, records: new Map() };
}

function tableOf(name: TableName): Table {
	let table = tables.get(name);
	if (!table) {
		table = load(name);
		tables.set(name, table);
	}
	return table;
}

const plain = (value: string): string =>
	value.includes("\\")
		? value.replace(/\\([tn\\])/g, (_, sign) => ({ t: "\t", n: "\n", "\\": "\\" })[sign as "t"])
		: value;

/** The ids of a table, in the order in which it is walked. */
export const rowIds = (name: TableName): readonly string[] => tableOf(name).ids;

/** The shared record of a row, or null when the table has no such row. */
export function row<T extends TableName>(name: T, id: RowId): ConfigRow<T> | null {
	const table = tableOf(name);
	const key = String(id);
	const known = table.records.get(key);
	if (known) return known as ConfigRow<T>;
	const line = table.lines.get(key);
	if (line === undefined) return null;
	const values = line.split("\t").slice(1).map(plain);
	// A name that occurs twice keeps the later value.
	const record = Object.fromEntries(values.slice(0, table.columns.length).map((value, i) => [table.columns[i], value]));
	table.records.set(key, record);
	return record as ConfigRow<T>;
}

/** The leading whole number of a text, as most columns are read; NaN when it begins with none. */
export const int = (text: string | number | undefined): number => Number.parseInt(String(text ?? ""), 10);
