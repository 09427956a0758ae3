/**
 * What the player should look at, as far as the player record knows. Whoever has such a button marks it when it enters
 * and whenever `RED_DOTS_CHANGED` is announced. What only the server knows, the features ask for themselves.
 */

import { ITEM_IDS } from "#cfg/item-type";
import { ArmyGroupManage } from "#model/guild/army-group-manage";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { PropsManager } from "#model/mall/props-manager";
import { TankManager } from "#model/tank/tank-manager";
import { DataManager } from "./data-manager";
import { isOpen, LEVELLIMIT_TYPE } from "./function-open-manager";

/** Each of them is worked out when somebody asks. */
export const redDots = {
	// ---- the tab bar: a tab is marked for what lies behind it

	lineupTab: (): boolean => TankManager.isTeamShowRedDot(),
	mallTab: (): boolean => redDots.recruit() || redDots.seniorRecruit() || redDots.campRecruit() || redDots.giftBags(),
	homeTab: (): boolean =>
		redDots.recycleBin() ||
		redDots.heroes() ||
		redDots.equipment() ||
		redDots.techStudy() ||
		ArmyGroupManage.isMainShowRedDot() ||
		redDots.warehouse() ||
		HeroRosterManager.isRosterShowRedDot(),

	// ---- the home screen

	recycleBin: (): boolean => (redDots.recycleHeroes() || redDots.recycleEquipment()) && isOpen(LEVELLIMIT_TYPE.RECYCLE),
	techStudy: (): boolean => DataManager.roleBaseInfo.isLightTech,
	/** A token is there that changes the goods on sale. */
	shop: (): boolean => DataManager.roleBaseInfo.getItemNumByItemId(ITEM_IDS.REFRESH_TOKEN) > 0,
	/** Fragments are enough for a whole one; so with equipment and runes. */
	heroes: (): boolean => DataManager.roleBaseInfo.canAssembleTank,
	equipment: (): boolean => DataManager.roleBaseInfo.canAssembleEquip,
	runes: (): boolean => DataManager.roleBaseInfo.canAssembleRune,
	/** Something in the bag can be opened. */
	warehouse: (): boolean => PropsManager.isPropsPackageShowRedDot(),

	// ---- the recycle bin: so many plain ones lie about that recycling pays

	recycleHeroes: (): boolean => DataManager.roleBaseInfo.isRecycleTank,
	recycleEquipment: (): boolean => DataManager.roleBaseInfo.isRecycleEquip,

	// ---- the mall: a draw is free or paid by a token, a gift bag is on sale

	recruit: (): boolean => DataManager.roleBaseInfo.isFreeZhanjiang || DataManager.roleBaseInfo.isHaveZML1,
	seniorRecruit: (): boolean => DataManager.roleBaseInfo.isFreeShenjiang || DataManager.roleBaseInfo.isHaveZML2,
	campRecruit: (): boolean => DataManager.roleBaseInfo.isFreeJiangxing,
	giftBags: (): boolean => DataManager.roleBaseInfo.isGiftBag,
};
