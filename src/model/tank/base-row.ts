import { type ConfigRow, int, type RowId } from "#cfg/table";
import { session } from "#model/session";

const keyOf = (type: RowId, breakLevel: RowId, quality: RowId): string =>
	`${int(type)} ${int(breakLevel)} ${int(quality)}`;

/** The rows of `tankattributes` by what they stand for. Of two that stand for the same the first one counts. */
let rows: Map<string, ConfigRow<"tankattributes">> | null = null;

/** What a hero of this type, break-through level and quality is made of; null when there is no such hero. */
export function baseRow(type: RowId, breakLevel: RowId, quality: RowId): ConfigRow<"tankattributes"> | null {
	rows ??= new Map(
		session.getBaseTankAttributesById
			.all()
			.reverse()
			.map((row) => [keyOf(row.type, row.breaklevel, row.quality), row]),
	);
	return rows.get(keyOf(type, breakLevel, quality)) ?? null;
}
