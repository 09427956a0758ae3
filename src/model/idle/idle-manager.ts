/** What the patrol costs and gives, and how far it has come. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";

/** The kinds of report. */
export const REPORT_TYPE = { QUICK: 1, OFFLINE: 2 } as const;

export const IdleManager = {
	/** The city whose road the player patrols. */
	getCity: (): ConfigRow<"CityInformation"> | null =>
		DataManager.getBaseCityInfoById(DataManager.roleBaseInfo.guajicity),

	/** The player's quick patrols of today. Beyond the price table its last price holds. */
	getQuickIdle(): { allowance: number; left: number; price: number } {
		const { vipLevel, buyfastnum } = DataManager.roleBaseInfo;
		const allowance = VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.KUAISUGUAJI_NUM) ?? 0;
		const prices = DataManager.getBasePropsPriceInfoById;
		const price = int((prices(buyfastnum + 1) ?? prices.all().at(-1))?.fastbattle);
		return { allowance, left: Math.max(0, allowance - buyfastnum), price };
	},

	/** The next box for passing a city; none after the last. */
	getPassBox(): { name: string; reward: string; isOpen: boolean } | null {
		const { passrewardid, guajicity } = DataManager.roleBaseInfo;
		const box = DataManager.getBaseDuplicateChallengeRewardById(passrewardid);
		return box && { name: box.name, reward: box.reward, isOpen: guajicity > int(box.numtotal) };
	},

	/** Coin, experience and further things as one reward string. */
	getRewardString: (coin: number, exp: number, things: string): string =>
		(coin > 0 ? `${ITEM_TYPE.COIN},0,${coin};` : "") + (exp > 0 ? `${ITEM_TYPE.UPGRADE_EXP},0,${exp};` : "") + things,

	/** A city's stages, in the order in which they are fought. */
	getStageIds: (cityId: RowId): number[] => entries(DataManager.getBaseCityInfoById(cityId)?.enemyid).map(int),
};
