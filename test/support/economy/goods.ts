/** Goods as the tables write them. */

import type { TableColumns } from "#cfg/columns.gen";
import { ITEM_TYPE } from "#cfg/item-type";
import { accessor, int, type RowId, type TableName } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, itemType } from "#model/items";
import { type Good, goodsOf } from "../../../server/goods";

export const good = (kind: RowId, id: RowId, count: RowId = 1): Good => ({
	kind: int(kind),
	id: int(id),
	count: Number(count),
});
export const item = (id: RowId, count: RowId = 1): Good => good(ITEM_TYPE.ITEM, id, count);
export const currency = (kind: number, count: RowId = 1): Good => good(kind, 0, count);
export const ingots = (count: RowId = 1): Good => currency(ITEM_TYPE.YUANBAO, count);

export const rows = <T extends TableName>(name: T) => accessor(name).all();
/** All that stands in these columns of a table. */
export const column = <T extends TableName>(name: T, ...columns: TableColumns[T][]): Good[] =>
	rows(name).flatMap((row) => columns.flatMap((one) => goodsOf(row[one] ?? "")));

/** `feature`: a value of `LEVELLIMIT_TYPE`. */
export const levelOf = (feature: RowId): number => int(DataManager.getBaseFunctionOpenById(feature)?.onLv) || 1;

/** Items that no bag holds: they lend a currency their name and their ways. */
const STANDS_FOR: Record<number, number> = {
	70043: ITEM_TYPE.COIN,
	70044: ITEM_TYPE.YUANBAO,
	70049: ITEM_TYPE.JIANGHUN,
	70236: ITEM_TYPE.JUHUNCOIN,
	70245: ITEM_TYPE.JUHUNPOINT,
	70299: ITEM_TYPE.ARMYSOUL,
	70300: ITEM_TYPE.HORSERACEPOINT,
	70369: ITEM_TYPE.SERVERBATTLEPOINT,
	70374: ITEM_TYPE.VIPCOUPON,
	79003: ITEM_TYPE.CAMP_MONEY,
};

/** The same for the same thing. Tables write the id of a currency as 0 or as 1. */
export function keyOf({ kind, id }: Good): string {
	if (kind === ITEM_TYPE.ITEM && STANDS_FOR[id]) return `${STANDS_FOR[id]}`;
	return id > 1 || kind === ITEM_TYPE.FASHION || kind === ITEM_TYPE.TACTICAL ? `${kind},${id}` : `${kind}`;
}

export const nameOf = (one: Good): string => `${getItemByIdAndType(itemType(one.kind), one.id)?.name} (${keyOf(one)})`;
