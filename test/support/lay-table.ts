import type { TableColumns } from "#cfg/columns.gen";
import type { TableName } from "#cfg/table";
import { files } from "#kit";

/** The rows of a small table, by id. Columns that nobody gives don't exist. */
type SmallTable<T extends TableName> = Record<string | number, Partial<Record<TableColumns[T], string | number>>>;

/** Puts a small table in place of the game's own. Call it before anybody asks for the table. */
export function layTable<T extends TableName>(name: T, rows: SmallTable<T>): void {
	const columns = [...new Set(Object.values(rows).flatMap((row) => Object.keys(row)))] as TableColumns[T][];
	const lines = Object.entries(rows).map(([id, row]) => [id, ...columns.map((column) => row[column] ?? "")].join("\t"));
	layText(name, [columns.join("\t"), ...lines].join("\n"));
}

/** The same, from the text as it stands in the file. */
export function layText(name: TableName, text: string): void {
	files.lay(new Map([[`src/cfg/tables/${name}.tsv`, text]]));
}
