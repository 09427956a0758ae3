import { type ConfigRow, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getThingsByStr, type Thing } from "#model/items";

/** Bags that every player can buy once, from some VIP level on. */
export const VipGiftBagManager = {
	/** The bags that the player has not bought, up to those of the next VIP level. */
	getVipGiftBagsList: (): ConfigRow<"shop_gift">[] =>
		DataManager.roleBaseInfo.giftBagsUpTo(DataManager.roleBaseInfo.vipLevel + 1),

	/** What the bag with this item id holds. */
	getGiftBagInfoById(bagId: RowId): Thing[] {
		const isSold = DataManager.getBaseVipGiftBagInfoById.all().some(({ itemid }) => same(itemid, bagId));
		return isSold ? getThingsByStr(DataManager.getBaseItemInfoById(bagId)?.reward) : [];
	},
};
