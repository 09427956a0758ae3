import { int } from "#cfg/table";
import { getInfoListByStr, getItemByIdAndType, type ItemRecord, itemType } from "#model/items";

export interface DiscountGood {
	uniqueId: string;
	info: ItemRecord;
	/** The share of the full price that is paid, in percent. */
	percent: number;
	/** Ingots. */
	cost: number;
	isBuy: boolean;
}

/** Of "uid,kind,id,count,percent,price,bought;". A good that the tables don't know is left out. */
export const discountGoodsOf = (goods: string | undefined): DiscountGood[] =>
	getInfoListByStr(goods).flatMap(([uniqueId = "", type = "", id = "", num, percent, cost, bought]) => {
		const info = getItemByIdAndType(itemType(type), id, num);
		return info ? { uniqueId, info, percent: int(percent), cost: int(cost), isBuy: int(bought) !== 0 } : [];
	});

/** There is none without a discount. */
export const fullPriceOf = ({ cost, percent }: DiscountGood): number | null =>
	percent > 0 ? Math.round((cost * 100) / percent) : null;
