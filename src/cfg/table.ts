/**
 * Configuration tables: one `<name>.tsv` each, every value a text. The first line has the column names; each further
 * line begins with the row's id, which is no column of its own.
 *
 * Accessors hand out one shared record for each row. Feature code reads columns with `int`, `num` and `same`.
 */
import { files, log } from "#kit";
import type { TableColumns } from "./columns.gen";

export type TableName = keyof TableColumns;
/** A number stands for its decimal text: 5 and "5" name the same row, "05" is another one. */
export type RowId = string | number;
/**
 * One row, a text for each column. Everybody shares the one record, and features may keep notes of their own on it:
 * `ConfigRow<"holiday_exchange", { canGetNum: number }>`.
 */
export type ConfigRow<T extends TableName, Notes extends object = object> = {
	readonly [C in TableColumns[T]]: string;
} & Partial<Notes>;

/** The rows of one table. A row is split into its values when somebody first asks for it. */
export class Rows {
	private readonly rows = new Map<string, string | readonly string[]>();
	private order: string[] | null = null;

	/** `lines`: each a row's id and its values, separated by tabs. Empty ones are none. */
	constructor(lines: readonly string[]) {
		for (const line of lines) {
			if (line === "") continue;
			const end = line.indexOf("\t");
			this.rows.set(end === -1 ? line : line.slice(0, end), line);
		}
	}

	get size(): number {
		return this.rows.size;
	}

	/** In the order in which rows are walked: whole numbers first, ascending, then the others as in the file. */
	get ids(): readonly string[] {
		if (!this.order) {
			const ids = [...this.rows.keys()];
			const whole = ids.filter((id) => WHOLE.test(id)).sort((one, other) => Number(one) - Number(other));
			this.order = [...whole, ...ids.filter((id) => !WHOLE.test(id))];
		}
		return this.order;
	}

	/** The values of a row in column order. */
	get(id: RowId): readonly string[] | undefined {
		const row = this.rows.get(String(id));
		if (typeof row !== "string") return row;
		const values = row.split("\t").slice(1);
		if (row.includes("\\")) values.forEach((value, i) => (values[i] = unescaped(value)));
		this.rows.set(String(id), values);
		return values;
	}
}

const WHOLE = /^(0|[1-9]\d*)$/;
const SIGNS: Record<string, string> = { t: "\t", n: "\n", "\\": "\\" };

const unescaped = (value: string): string => value.replace(/\\([tn\\])/g, (_, sign: string) => SIGNS[sign] as string);

interface Table<Column extends string = string> {
	readonly columns: readonly Column[];
	readonly rows: Rows;
}

const tables = new Map<TableName, Table>();

/** A table, read from its file when first asked for. One without a file counts as empty. */
export function table<T extends TableName>(name: T): Table<TableColumns[T]> {
	let found = tables.get(name);
	if (!found) {
		const text = files.read(`src/cfg/tables/${name}.tsv`);
		if (text === null) log.error(`there is no table "${name}"`);
		const lines = (text ?? "").split("\n");
		found = { columns: (lines[0] as string).split("\t"), rows: new Rows(lines.slice(1)) };
		tables.set(name, found);
	}
	return found as Table<TableColumns[T]>;
}

/** A new record of a row. Of a name that occurs twice the later column stays; a short row lacks its last fields. */
export function recordOf<Column extends string>(
	columns: readonly Column[],
	row: readonly string[] | null | undefined,
): Record<Column, string> | null {
	if (!row) return null;
	const record = {} as Record<Column, string>;
	const length = Math.min(columns.length, row.length);
	for (let i = 0; i < length; i++) record[columns[i] as Column] = row[i] as string;
	return record;
}

/** Gives the shared record of a row, or null when the table has no such row. */
interface Accessor<T extends TableName> {
	(id: RowId): ConfigRow<T> | null;
	/** The shared records of the whole table, in the order in which rows are walked. */
	all(): ConfigRow<T>[];
	/** The shared records of the rows 1, 2, 3 and so on, up to the first id without a row. */
	series(): ConfigRow<T>[];
}

/** An accessor with a cache of its own: records are built one by one, and kept for the run. */
export function accessor<T extends TableName>(name: T): Accessor<T> {
	const records = new Map<string, ConfigRow<T>>();
	return withWalks(name, (id) => {
		const key = String(id);
		let record = records.get(key) ?? null;
		if (!record) {
			const { columns, rows } = table(name);
			record = recordOf(columns, rows.get(key));
			if (record) records.set(key, record);
		}
		return record;
	});
}

/** An accessor that builds all records at once, and builds them anew whenever it is asked for an id without a row. */
export function wholeTableAccessor<T extends TableName>(name: T): Accessor<T> {
	let records = new Map<string, ConfigRow<T> | null>();
	return withWalks(name, (id) => {
		const key = String(id);
		if (!records.has(key)) {
			const { columns, rows } = table(name);
			records = new Map(rows.ids.map((each) => [each, recordOf(columns, rows.get(each))]));
		}
		return records.get(key) ?? null;
	});
}

function withWalks<T extends TableName>(name: T, ask: (id: RowId) => ConfigRow<T> | null): Accessor<T> {
	return Object.assign((id: RowId) => ask(id), {
		all: () => table(name).rows.ids.map((id) => ask(id) as ConfigRow<T>),
		series: () => {
			const list: ConfigRow<T>[] = [];
			while (table(name).rows.get(list.length + 1)) list.push(ask(list.length + 1) as ConfigRow<T>);
			return list;
		},
	});
}

/** The leading whole number of a value: "12.5" and "12 men" read 12. NaN when it begins with none. */
export const int = (value: string | number | undefined): number => Number.parseInt(String(value), 10);

/** A value as a decimal number: "" reads 0, "12 men" NaN. */
export const num = (value: string | number | undefined): number => Number(value);

/** Whether two values are equal: "6" is 6; two texts are compared as texts. */
export const same = (one: string | number | undefined, other: string | number | undefined): boolean =>
	typeof one === typeof other ? one === other : num(one) === num(other);

/** The entries of a list such as "4,70003,3;7,0,100;", without empty ones. */
export const entries = (list: string | undefined, separator = ";"): string[] =>
	(list ?? "").split(separator).filter((entry) => entry !== "");
