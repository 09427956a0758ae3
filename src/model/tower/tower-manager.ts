/** The expedition tower: where the player's run stands, and what he may do about it. */
import { REWARD_TYPE } from "#cfg/item-type";
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getItemByIdAndType, type ItemRecord, itemType } from "#model/items";
import { Lists } from "#model/lists";
import { PropsManager } from "#model/mall/props-manager";
import { ShopManager } from "#model/shops/shop-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { Bonuses } from "./bonuses";
import { Floors } from "./floors";

/** The `result` of a run whose last fight was not lost. */
export const GOES_ON = 1;

export const THREESTARRESULT_TYPE = { VICTORY: 1, DEFEATED: 2, REWARD: 3 } as const;

export interface QuickFloor {
	result: typeof THREESTARRESULT_TYPE.VICTORY | typeof THREESTARRESULT_TYPE.DEFEATED;
	chapter: number;
	walmartNum: number;
	/** In words, as `moneyType`. */
	walmartType: string;
	moneyNum: number;
	moneyType: string;
}
export type QuickEntry = QuickFloor | { result: typeof THREESTARRESULT_TYPE.REWARD };

export type TowerOffer = ConfigRow<"towerlevelshop">;

export const isRunning = ({ result, rewardId }: { result: number; rewardId: number }): boolean =>
	result === GOES_ON && !rewardId;

export const itemOfOffer = ({ type, goodsid, goodsnum }: TowerOffer): ItemRecord | null =>
	getItemByIdAndType(itemType(type), goodsid, goodsnum);

const byVip = (limit: number): number =>
	int(VIPLimitManager.getVIPLimitValue(DataManager.roleBaseInfo.vipLevel, limit) ?? 0);

export const TowerManager = {
	...Floors,
	...Bonuses,

	/** What the quick run that is shown has brought so far. */
	quickThreeStarInfo: [] as QuickEntry[],

	getResetsLeft: (): number =>
		Math.max(0, byVip(VIPLIMIT_TYPE.YUANZHENGCHONGZHI) - DataManager.roleBaseInfo.towerresetcount),
	/** Of the next one, in ingots. */
	getResetPrice: (): number =>
		PropsManager.getPropPrice(VIPLIMIT_TYPE.YUANZHENGCHONGZHI, DataManager.roleBaseInfo.towerresetcount + 1),
	isFreeToReset: (): boolean => TowerManager.getResetsLeft() > 0 && TowerManager.getResetPrice() === 0,

	mayRunQuickly: (): boolean => isOpen(LEVELLIMIT_TYPE.TOWER_3STAR) || byVip(VIPLIMIT_TYPE.YIJIANSANXING) !== 0,
	mayUseOneKey: (): boolean => byVip(VIPLIMIT_TYPE.ONEKEYTOWER) !== 0,

	/** What an ended run sells. */
	getOffer: (): TowerOffer | null => DataManager.getBaseTowerLevelShopInfoById(DataManager.roleBaseInfo.rewardId),

	isHaveRewardsToGet(): boolean {
		const player = DataManager.roleBaseInfo;
		const claimed = player.getShopRewardsGetInfo(REWARD_TYPE.TOWER_REWARD);
		return ShopManager.getRewardInfoByType(REWARD_TYPE.TOWER_REWARD).some(
			({ ID, limit }) => int(limit) <= player.maxStar && !Lists.isValueInStr(claimed, ID),
		);
	},
};
