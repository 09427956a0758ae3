/**
 * What the player should look at, as far as the player record knows. Whoever has such a button marks it when it enters
 * and whenever `RED_DOTS_CHANGED` is announced.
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
	// ---- the tab bar; the marks stand 30 in from the upper right corner

	/** `btn_xnr_zhenrong` */
	lineupTab: (): boolean => TankManager.isTeamShowRedDot(),
	/** `btn_xnr_shangcheng` */
	mallTab: (): boolean => redDots.recruit() || redDots.seniorRecruit() || redDots.campRecruit() || redDots.giftBags(),
	/** `btn_xnr_zhudi` */
	homeTab: (): boolean =>
		redDots.recycleBin() ||
		redDots.heroes() ||
		redDots.equipment() ||
		redDots.techStudy() ||
		ArmyGroupManage.isMainShowRedDot() ||
		redDots.warehouse() ||
		HeroRosterManager.isRosterShowRedDot(),

	// ---- the home screen

	/** `img_zhujiamian_huishouzhan`, at (210, 278), half as large */
	recycleBin: (): boolean => (redDots.recycleHeroes() || redDots.recycleEquipment()) && isOpen(LEVELLIMIT_TYPE.RECYCLE),
	/** `img_zhujiamian_sanguozhi`, at (212, 314), half as large */
	techStudy: (): boolean => DataManager.roleBaseInfo.isLightTech,
	/** `btn_shangdian` */
	shop: (): boolean => DataManager.roleBaseInfo.getItemNumByItemId(ITEM_IDS.REFRESH_TOKEN) > 0,
	/** Bottom button 1; also the fragment tab of the hero list, `Button_suipian` */
	heroes: (): boolean => DataManager.roleBaseInfo.canAssembleTank,
	/** Bottom button 2; also the fragment tab of the equipment list, `Button_suipian` */
	equipment: (): boolean => DataManager.roleBaseInfo.canAssembleEquip,
	/** Bottom button 4 */
	warehouse: (): boolean => PropsManager.isPropsPackageShowRedDot(),
	/** Bottom button 6; also the fragment tab of the rune list, `btn_sflfw_fuwenshuipian` */
	runes: (): boolean => DataManager.roleBaseInfo.canAssembleRune,

	// ---- the recycle bin

	/** `btn_hsz1an_zcfenjie` */
	recycleHeroes: (): boolean => DataManager.roleBaseInfo.isRecycleTank,
	/** `btn_hsz1an_bjfenjie` */
	recycleEquipment: (): boolean => DataManager.roleBaseInfo.isRecycleEquip,

	// ---- the mall

	/** `img_sczx2_zhanjiang`, at (610, 185) */
	recruit: (): boolean => DataManager.roleBaseInfo.isFreeZhanjiang || DataManager.roleBaseInfo.isHaveZML1,
	/** `img_sczx2_shenjiang`, at (610, 200) */
	seniorRecruit: (): boolean => DataManager.roleBaseInfo.isFreeShenjiang || DataManager.roleBaseInfo.isHaveZML2,
	/** `img_sczx2_qunxiong`, at (610, 185) */
	campRecruit: (): boolean => DataManager.roleBaseInfo.isFreeJiangxing,
	/** `btn_sczx1_libao` */
	giftBags: (): boolean => DataManager.roleBaseInfo.isGiftBag,
};
