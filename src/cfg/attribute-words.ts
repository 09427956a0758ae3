/** Attributes as players read them. */
import { ATTRI_NAME, IS_ATTRI_PERCENT } from "./attributes";
import { int, type RowId } from "./table";
import { textOf } from "./texts";

export const attributeName = (id: RowId): string => textOf(ATTRI_NAME[int(id)]);
/** "%" where the attribute counts so. */
export const unitOf = (id: RowId): string => (IS_ATTRI_PERCENT[int(id)] ? "%" : "");

/** With two decimals at most. */
export const attributeValue = (id: RowId, value: number): string => Number(value.toFixed(2)) + unitOf(id);
/** "Attack +120". */
export const attributeGain = (id: RowId, value: number): string => `${attributeName(id)} +${attributeValue(id, value)}`;
