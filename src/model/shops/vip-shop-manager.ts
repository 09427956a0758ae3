/** The member shop: the player's coupons as the server last told them, and the goods that they buy. */

import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import type { response5311 } from "#cfg/messages.gen";
import { type ConfigRow, int, num } from "#cfg/table";
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr, getThingsByStr } from "#model/items";
import { perAccount } from "#model/per-account";
import { ShopManager } from "./shop-manager";

/** The tiers of goods. Those of the last one are not there anew every day. */
export const VIPSHOP_ID = { BRONZESHOP: 1, SILVERSHOP: 2, GOLDSHOP: 3, LIMITSHOP: 4 } as const;

/** The balance, a week's figures or the exchanges made have changed. */
export const COUPONS_CHANGED = "coupons changed";

export type VipShopInfo = Required<response5311>;

export interface VipShopEntry {
	baseInfo: ConfigRow<"vipshop">;
	haveExchangeNum: number;
}

const NOTHING: VipShopInfo = {
	vipstamps: 0,
	weekpay: 0,
	weekvipstamps: 0,
	weekpaystamps: 0,
	rewardtime: "",
	lastweekstr: "",
	vipexchangestr: "",
};

const known = perAccount(() => ({ info: null as VipShopInfo | null }));

export const VipShopManager = {
	/** Null until the server has told it, and again when another account plays. */
	get info(): VipShopInfo | null {
		return known().info;
	},
	keep(info: response5311): void {
		known().info = { ...NOTHING, ...info };
		announce(COUPONS_CHANGED);
	},
	/** What a claim or an exchange has changed. */
	amend(changes: response5311): void {
		const { info } = VipShopManager;
		if (info) VipShopManager.keep({ ...info, ...changes });
	},

	getVipShopInfoByType(type: number): VipShopEntry[] {
		const made = getInfoListByStr(VipShopManager.info?.vipexchangestr);
		return DataManager.getBaseVipShopInfoById
			.all()
			.filter(({ shoptype }) => int(shoptype) === type)
			.map((baseInfo) => {
				const { id: row, rewardstr, numlimit } = baseInfo;
				const haveExchangeNum = ShopManager.isNeedless(rewardstr) ? numlimit : made.find(([id]) => id === row)?.[1];
				return { baseInfo, haveExchangeNum: int(haveExchangeNum) || 0 };
			});
	},

	/** Only coupons and ingots count here. */
	heldOf(currency: ItemType): number {
		if (currency === ITEM_TYPE.YUANBAO) return DataManager.roleBaseInfo.ingot;
		return currency === ITEM_TYPE.VIPCOUPON ? (VipShopManager.info?.vipstamps ?? 0) : 0;
	},
	canExchange: ({ baseInfo, haveExchangeNum }: VipShopEntry): boolean =>
		haveExchangeNum < int(baseInfo.numlimit) &&
		getThingsByStr(baseInfo.coststr).every((cost) => cost.num <= VipShopManager.heldOf(cost.type)),

	/** Null when the server says nothing of that week. */
	getLastWeek(): { count: number; isClaimed: boolean } | null {
		const [count, flag] = (VipShopManager.info?.lastweekstr ?? "").split(";");
		return flag === undefined ? null : { count: int(count) || 0, isClaimed: num(flag) !== 0 };
	},
	isShowRedDot: (): boolean => VipShopManager.getLastWeek()?.isClaimed === false,
};
