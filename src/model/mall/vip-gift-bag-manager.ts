import type { ConfigRow } from "#cfg/table";
import { DataManager } from "#model/data-manager";

/** Bags that every player can buy once, from some VIP level on. */
export const VipGiftBagManager = {
	/** The bags that the player has not bought, up to those of the next VIP level. */
	getVipGiftBagsList: (): ConfigRow<"shop_gift">[] =>
		DataManager.roleBaseInfo.giftBagsUpTo(DataManager.roleBaseInfo.vipLevel + 1),
};
