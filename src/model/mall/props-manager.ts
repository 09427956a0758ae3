import type { TableColumns } from "#cfg/columns.gen";
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, int, type RowId, table } from "#cfg/table";
import { clamp } from "#kit";
import { DataManager } from "#model/data-manager";
import { itemType, type Thing } from "#model/items";
import { NO_LIMIT } from "#model/shops/shop-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";

/** When a good is on sale. */
export const SELLCONDITION_TYPE = { LEVEL: 1, TOWERSTAR: 2 };

/** The largest count that one confirmation may carry. */
export const MAXNUMONCE = 500;

const SILK_IN_A_BALE = 10;

/** The price column of each good and of each paid action. */
const PRICE: Record<number, TableColumns["item_shop_value"]> = {
	[VIPLIMIT_TYPE.YINLIANG]: "shop1",
	[VIPLIMIT_TYPE.JINLONGTANK]: "shop2",
	[VIPLIMIT_TYPE.TILIDAN]: "shop3",
	[VIPLIMIT_TYPE.JINGLIDAN]: "shop4",
	[VIPLIMIT_TYPE.ZHAUNGBEIXIANG_HONG]: "shop5",
	[VIPLIMIT_TYPE.ZHUANGBEIXIANG_CHENG]: "shop6",
	[VIPLIMIT_TYPE.BAOWUXIANG_CHENG]: "shop7",
	[VIPLIMIT_TYPE.ZHENGTAOLING]: "shop8",
	[VIPLIMIT_TYPE.MIANZHANPAI_BIG]: "shop9",
	[VIPLIMIT_TYPE.MIANZHANPAI_SMALL]: "shop10",
	[VIPLIMIT_TYPE.TIANMINGSHI]: "shop11",
	[VIPLIMIT_TYPE.JINSEBAOWU]: "shop12",
	[VIPLIMIT_TYPE.JINGLIANSHI_JIPIN]: "shop14",
	[VIPLIMIT_TYPE.BAOWUJINGLIANSHI]: "shop15",
	[VIPLIMIT_TYPE.SHIZHUANGJINGHUA]: "shop16",
	[VIPLIMIT_TYPE.FBCHONGZHI]: "fuben",
	[VIPLIMIT_TYPE.YUANZHENGCHONGZHI]: "yuanzheng",
	[VIPLIMIT_TYPE.KUAFUYANWU]: "yanwu",
	[VIPLIMIT_TYPE.JUNTUANFB]: "juntuan",
	[VIPLIMIT_TYPE.BAIZHANSHACHANG_CHONGZHI]: "shachang",
	[VIPLIMIT_TYPE.ZHAOCAI]: "jubao",
	[VIPLIMIT_TYPE.FUFEIWABAO]: "wakuang",
	[VIPLIMIT_TYPE.TONGQUETAI_RESET]: "tqreset",
	[VIPLIMIT_TYPE.HORSERACE_FINDCOUNT]: "horseCost",
	[VIPLIMIT_TYPE.EXPLORE_REFRESH]: "reexploreCost",
	[VIPLIMIT_TYPE.EIGHTBATTLE_DICE]: "SureDiceCost",
};

const LEAST_IN_A_PURSE = 20_000;
/** What a fortune draw yields, and a purse too as soon as that is more than it always held. */
export const fortuneOf = (level: number): number => 4_000 + 1_200 * level;
export const coinsInPurse = (level: number): number => Math.max(LEAST_IN_A_PURSE, fortuneOf(level));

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

	/** What so many purchases of a good bring. Coins have their amount for an id; a bale is opened at the counter. */
	getPurchase(type: RowId, propId: RowId, times = 1): Thing {
		const good = { type: itemType(type), id: int(propId), num: times };
		if (good.type === ITEM_TYPE.COIN) return { ...good, num: good.id * times };
		const isBale = good.type === ITEM_TYPE.ITEM && good.id === VIPLIMIT_TYPE.SHIZHUANGJINGHUA;
		return isBale ? { ...good, id: int(ITEM_IDS.UNIFORM_EXTRACT), num: SILK_IN_A_BALE * times } : good;
	},

	/** How many times a good was bought today. */
	getHaveBuyPropsTimes(propId: RowId): number {
		for (const entry of DataManager.roleBaseInfo.ItembuyInfo.split(";")) {
			const [id, count] = entry.split(",");
			if (id && count && int(id) === int(propId)) return int(count);
		}
		return 0;
	},

	/** What purchase number `curBuyTime` of the day costs, in ingots. */
	getPropPrice(propId: RowId, curBuyTime: number): number {
		const step = clamp(curBuyTime, 1, table("item_shop_value").rows.size);
		const column = PRICE[int(propId)];
		return column ? int(DataManager.getBasePropsPriceInfoById(step)?.[column] ?? "0") : 0;
	},

	/** How many purchases of a day cost nothing, counted from the first. */
	getFreeBuyConuts(propId: RowId): number {
		return PropsManager.getBuyPropsNumWithMoney(propId, 0, MAXNUMONCE, 0);
	},

	/** What `curBuyNum` further purchases cost together. */
	getPropsCostWithNum(propId: RowId, haveBuyNum: number, curBuyNum: number): number {
		let cost = 0;
		for (let i = 1; i <= curBuyNum; i++) cost += PropsManager.getPropPrice(propId, haveBuyNum + i);
		return cost;
	},

	/** How many of the wanted purchases the money pays for, one after the other. */
	getBuyPropsNumWithMoney(propId: RowId, haveBuyNum: number, wantBuyNum: number, money: number): number {
		let left = money;
		for (let i = 0; i < wantBuyNum; i++) {
			left -= PropsManager.getPropPrice(propId, haveBuyNum + i + 1);
			if (left < 0) return i;
		}
		return wantBuyNum;
	},

	/** The daily limit of a good, or `NO_LIMIT`. What no table limits cannot be bought at all. */
	getPropAllCanBuyNum: (vipLevel: number, propId: RowId): number =>
		VIPLimitManager.getVIPLimitValue(vipLevel, int(propId)) ?? 0,

	/** How often the player may still buy a good today; without a limit, for ever. */
	getLeftToday(propId: RowId): number {
		const limit = PropsManager.getPropAllCanBuyNum(DataManager.roleBaseInfo.vipLevel, propId);
		if (limit === NO_LIMIT) return Number.POSITIVE_INFINITY;
		return Math.max(0, limit - PropsManager.getHaveBuyPropsTimes(propId));
	},

	/** What the next purchase of a good costs the player. */
	getNextPrice: (propId: RowId): number =>
		PropsManager.getPropPrice(propId, PropsManager.getHaveBuyPropsTimes(propId) + 1),

	/** Whether something in the bag waits to be used, and can be. An item that the tables lack ends the search. */
	isPropsPackageShowRedDot(): boolean {
		const { itemList, level } = DataManager.roleBaseInfo;
		for (const { itemId } of itemList) {
			const item = DataManager.getBaseItemInfoById(itemId);
			if (!item) return false;
			if (int(item.effect) === 1 && int(item.limit) <= level) return true;
		}
		return false;
	},
};
