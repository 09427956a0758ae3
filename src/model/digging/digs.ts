/** What digging, opening and collecting cost the player as he stands now. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { itemType, type Thing } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";

export const BOX_ID = { COPPER: 1, SILVER: 2, GOLD: 3 } as const;

/** Nothing is found yet; a chest waits to be opened; its reward waits to be collected. */
export const STATUS_ID = { EXCAVATE: 1, OPEN: 2, REWARDS: 3 } as const;
export type Status = (typeof STATUS_ID)[keyof typeof STATUS_ID];

/** The next dig or opening. Its price counts once no free one is left. */
interface Offer {
	freeLeft: number;
	paidLeft: number;
	price: Thing;
}

const ALLOWS_DOUBLE = 2;

const limit = (id: number): number => VIPLimitManager.getVIPLimitValue(DataManager.roleBaseInfo.vipLevel, id) ?? 0;
const priceOf = (type: string | number, num: string | number): Thing => ({
	type: itemType(type),
	id: 0,
	num: int(num),
});
/** An id that the table lacks counts as the plainest chest. */
export const chestOf = (boxId: number): ConfigRow<"boxpro"> =>
	(DataManager.getBaseBoxProInfoById(boxId) ?? DataManager.getBaseBoxProInfoById(BOX_ID.COPPER)) as ConfigRow<"boxpro">;

export const Digs = {
	status(): Status {
		const { boxId, boxReward } = DataManager.roleBaseInfo;
		if (boxReward) return STATUS_ID.REWARDS;
		return boxId ? STATUS_ID.OPEN : STATUS_ID.EXCAVATE;
	},

	nextDig(): Offer {
		const paid = DataManager.roleBaseInfo.pitCount - limit(VIPLIMIT_TYPE.MIANFEIWABAO);
		return {
			freeLeft: Math.max(0, -paid),
			paidLeft: Math.max(0, limit(VIPLIMIT_TYPE.FUFEIWABAO) - Math.max(0, paid)),
			price: priceOf(ITEM_TYPE.YUANBAO, PropsManager.getPropPrice(VIPLIMIT_TYPE.FUFEIWABAO, paid + 1)),
		};
	},

	nextOpening(): Offer {
		const { boxId, boxCount, paidBox } = DataManager.roleBaseInfo;
		const { octype, oc } = chestOf(boxId);
		return {
			freeLeft: Math.max(0, limit(VIPLIMIT_TYPE.MIANFEIKAIQI) - boxCount),
			paidLeft: Math.max(0, int(DataManager.getBaseLimitAuditInfoById(1)?.storehousetime) - paidBox),
			price: priceOf(octype, oc),
		};
	},

	/** Collecting the waiting reward twice: its price, and the VIP level from which it is allowed. */
	doubling(): { price: Thing; vipLevel: number } {
		const { drctype, drc } = chestOf(DataManager.roleBaseInfo.lastBoxId);
		return {
			price: priceOf(drctype, drc),
			vipLevel: VIPLimitManager.getVipLevelByLimitValue(VIPLIMIT_TYPE.SHUANGBEILING, ALLOWS_DOUBLE),
		};
	},
};
