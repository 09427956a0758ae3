/** The ten places of the trials tab. */

import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { CityRedDotManager } from "#model/campaign/city-red-dot-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { TowerManager } from "#model/tower/tower-manager";

/** Tells a tile's place in the layout, and its picture. */
export const BTN_TYPE = {
	RiChangFuBen: 1,
	JunXieLueDuo: 2,
	YuanZhengGuanQia: 3,
	JunBeiJingSai: 4,
	FuWenFuBen: 5,
	ZhengZhanSiFang: 6,
	KuaFuZhengBa: 7,
	YiZuTanXian: 8,
	CrossServerArena: 9,
	EightBattle: 10,
} as const;

export interface Tile {
	tag: number;
	/** A value of `LEVELLIMIT_TYPE`; its row gives the tile's name. */
	unlock: number;
	screen: LayerId;
	/** What is done there, and what is won. */
	about: string;
	/** `slot`: its place from the top, by which a guide brings it into view. */
	guide?: { target: string; slot: number };
	/** Something waits there. Asked only of a mode that the player's level has opened. */
	hasDot?(): boolean;
}

export const TILES: readonly Tile[] = [
	{
		tag: BTN_TYPE.RiChangFuBen,
		unlock: LEVELLIMIT_TYPE.DAILY_DUP,
		screen: LAYER_ID.DAILYFIGHT,
		about: STRID.TZSM1,
		guide: { target: GUIDE_BTN_NAME.DAILY_DUPLICATE, slot: 4 },
		hasDot: CityRedDotManager.checkDailyRedDot,
	},
	{
		tag: BTN_TYPE.JunXieLueDuo,
		unlock: LEVELLIMIT_TYPE.TREASURE_LUEDUO,
		screen: LAYER_ID.SNATCHTREASURE,
		about: STRID.TZSM2,
		guide: { target: GUIDE_BTN_NAME.ROB_BTN, slot: 3 },
	},
	{
		tag: BTN_TYPE.YuanZhengGuanQia,
		unlock: LEVELLIMIT_TYPE.TOWER,
		screen: LAYER_ID.YUANZHENGGUANQIA,
		about: STRID.TZSM3,
		guide: { target: GUIDE_BTN_NAME.WUSHUANG_BTN, slot: 2 },
		hasDot: () => TowerManager.isFreeToReset() || TowerManager.isHaveRewardsToGet(),
	},
	{
		tag: BTN_TYPE.JunBeiJingSai,
		unlock: LEVELLIMIT_TYPE.ARENA,
		screen: LAYER_ID.JUNBEIJINGSAI,
		about: STRID.TZSM4,
		guide: { target: GUIDE_BTN_NAME.ARENA_BTN, slot: 0 },
		hasDot: CityRedDotManager.checkArenaShop,
	},
	{ tag: BTN_TYPE.FuWenFuBen, unlock: LEVELLIMIT_TYPE.TONGQUETAI, screen: LAYER_ID.TONGQUETAI, about: STRID.TZSM5 },
	{
		tag: BTN_TYPE.ZhengZhanSiFang,
		unlock: LEVELLIMIT_TYPE.ZHENGZHAN,
		screen: LAYER_ID.ZHENGZHANSIFANG,
		about: STRID.TZSM6,
	},
	{
		tag: BTN_TYPE.KuaFuZhengBa,
		unlock: LEVELLIMIT_TYPE.KUAFUZHENGBA,
		screen: LAYER_ID.CROSSSERVERHEGEMONY_MAIN,
		about: STRID.TZSM7,
	},
	{
		tag: BTN_TYPE.YiZuTanXian,
		unlock: LEVELLIMIT_TYPE.YIZUTANXIAN,
		screen: LAYER_ID.FOREIGNEXPLORE,
		about: STRID.TZSM8,
	},
	{
		tag: BTN_TYPE.CrossServerArena,
		unlock: LEVELLIMIT_TYPE.CROSSSERVERARENA,
		screen: LAYER_ID.CROSSSERVERARENA,
		about: STRID.TZSM9,
	},
	{
		tag: BTN_TYPE.EightBattle,
		unlock: LEVELLIMIT_TYPE.EIGHTBATTLE,
		screen: LAYER_ID.EIGHTBATTLEMAINLAYER,
		about: STRID.TZSM10,
	},
];
