import type { TableColumns } from "#cfg/columns.gen";
import { type ConfigRow, int, table } from "#cfg/table";
import { clamp } from "#kit";
import { DataManager } from "#model/data-manager";
import { pending } from "#model/pending";
import { VIPLimitManager } from "#model/vip-limit-manager";

/** When a good is on sale. */
const SELLCONDITION_TYPE = { LEVEL: 1, TOWERSTAR: 2 };

/** The price column of each good. */
const PRICE: Record<string, TableColumns["item_shop_value"]> = {
	70039: "shop1",
	70021: "shop2",
	70296: "shop3",
	70003: "shop4",
	70030: "shop5",
	70084: "shop6",
	70033: "shop7",
	70295: "shop8",
	70040: "shop9",
	70041: "shop10",
	70012: "shop11",
	40018: "shop12",
	70016: "shop14",
	70038: "shop15",
	70042: "shop16",
};

/** The goods of the mall's item page, and prices that rise with every purchase of the day. */
export const PropsManager = {
	/** The goods on sale to this player now. */
	getSellPropsList(): ConfigRow<"item_shop">[] {
		const { level, maxStar } = DataManager.roleBaseInfo;
		const reached: Record<number, number> = {
			[SELLCONDITION_TYPE.LEVEL]: level,
			[SELLCONDITION_TYPE.TOWERSTAR]: maxStar,
		};
		return DataManager.getBasePropsInfoById
			.all()
			.filter((good) => (reached[int(good.limit)] ?? Number.NaN) >= int(good.value));
	},

	/** How many times a good was bought today. */
	getHaveBuyPropsTimes(propId: string | number): number {
		for (const entry of DataManager.roleBaseInfo.ItembuyInfo.split(";")) {
			const [id, count] = entry.split(",");
			if (id && count && int(id) === int(propId)) return int(count);
		}
		return 0;
	},

	/** What purchase number `curBuyTime` of the day costs, in ingots. */
	getPropPrice(propId: string | number, curBuyTime: number): number {
		const step = clamp(curBuyTime, 1, table("item_shop_value").rows.size);
		const column = PRICE[propId];
		return column ? int(DataManager.getBasePropsPriceInfoById(step)?.[column] ?? "0") : 0;
	},

	/** What `curBuyNum` further purchases cost together. */
	getPropsCostWithNum(propId: string | number, haveBuyNum: number, curBuyNum: number): number {
		let cost = 0;
		for (let i = 1; i <= curBuyNum; i++) cost += PropsManager.getPropPrice(propId, haveBuyNum + i);
		return cost;
	},

	/** How many of the wanted purchases the money pays for, one after the other. */
	getBuyPropsNumWithMoney(propId: string | number, haveBuyNum: number, wantBuyNum: number, money: number): number {
		let left = money;
		for (let i = 0; i < wantBuyNum; i++) {
			left -= PropsManager.getPropPrice(propId, haveBuyNum + i + 1);
			if (left < 0) return i;
		}
		return wantBuyNum;
	},

	/** The daily limit of a good; -1 is none. */
	getPropAllCanBuyNum: (vipLevel: number, propId: string | number): number =>
		VIPLimitManager.getVIPLimitValue(vipLevel, int(propId)) ?? 0,

	/** Whether something in the warehouse waits to be used. */
	isPropsPackageShowRedDot: (): boolean => pending("PropsManager.isPropsPackageShowRedDot", false),
};
