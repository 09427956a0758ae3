import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";

/** Bags that every player can buy once, from some VIP level on. */
export const VipGiftBagManager = {
	/** The bags that the player has not bought, up to those of the next VIP level. */
	getVipGiftBagsList(): ConfigRow<"shop_gift">[] {
		const { giftvipbuyinfo, vipLevel } = DataManager.roleBaseInfo;
		const bought = giftvipbuyinfo.split(";");
		return DataManager.getBaseVipGiftBagInfoById
			.all()
			.filter((bag) => int(bag.viplimit) <= vipLevel + 1 && !bought.includes(bag.itemid));
	},
};
