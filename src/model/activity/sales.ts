/** The four sales: goods for ingots, each a few times. */
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr } from "#model/items";
import { activityData, SALE_SLOTS } from "./activity-data";

export type SaleGoods = ConfigRow<"zeph_activity_discount"> & { activityId: number; buyNum: number };

/**
 * Never below 0, even when more were bought than the table allows, so `soldOutLast` finds each
 * entry in exactly one of its two halves.
 */
export const leftOf = ({ goumaicishu, buyNum }: SaleGoods): number => Math.max(0, int(goumaicishu) - buyNum);

/** In the server's order. Goods that the table lacks are left out. */
export function getSale(activityId: number, data = activityData()): { goods: SaleGoods[]; endTime: number } {
	const slot = SALE_SLOTS[activityId];
	if (!slot) return { goods: [], endTime: 0 };
	const purchases = getInfoListByStr(data[`buystr${slot}`]);
	const goods = entries(data[`showids${slot}`], ",").flatMap((id) => {
		const row = DataManager.getBaseDrawBanJiaZheKouInfoById(int(id));
		// Field 1 of a purchase is the goods' id, field 2 the count. The last record for an id
		// wins, and goods without one count as 0 bought.
		const buyNum = int(purchases.findLast((fields) => int(fields[1]) === int(id))?.[2]) || 0;
		return row ? { ...row, activityId, buyNum } : [];
	});
	return { goods, endTime: data[`endtime${slot}`] };
}

/**
 * With B and D sold out, A B C D becomes A C D B: the sold-out half is turned round.
 */
export const soldOutLast = (goods: readonly SaleGoods[]): SaleGoods[] => [
	...goods.filter((one) => leftOf(one) > 0),
	...goods.filter((one) => leftOf(one) === 0).reverse(),
];
