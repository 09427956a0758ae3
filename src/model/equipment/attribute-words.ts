/** Attributes as players read them. */
import { ATTRI_NAME, IS_ATTRI_PERCENT } from "#cfg/attributes";
import { int, type RowId } from "#cfg/table";
import { textOf } from "#cfg/texts";

export const attributeName = (id: RowId): string => textOf(ATTRI_NAME[int(id)]);

/** With two decimals at most, and "%" where the attribute counts so. */
export const attributeValue = (id: RowId, value: number): string =>
	`${Number(value.toFixed(2))}${IS_ATTRI_PERCENT[int(id)] ? "%" : ""}`;

/** "Attack +120". */
export const attributeGain = (id: RowId, value: number): string => `${attributeName(id)} +${attributeValue(id, value)}`;
