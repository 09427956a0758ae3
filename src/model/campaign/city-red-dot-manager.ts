/** What waits for the player in the campaign, the daily dungeons and the arena's shop. */
import { REWARD_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { hasEarned } from "#model/arena/rank-rewards";
import { DailyDungeons } from "#model/daily-dungeon/daily-dungeons";
import { DataManager } from "#model/data-manager";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { Lists } from "#model/lists";
import { ShopManager } from "#model/shops/shop-manager";
import { CITY_TYPE } from "#model/tables/cities";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { CityManager } from "./city-manager";

function hasBossAttempts(): boolean {
	const { level, vipLevel, HeroDuplicateCount } = DataManager.roleBaseInfo;
	if (level < int(DataManager.getFunctionOpenInfoById(LEVELLIMIT_TYPE.BOSS_DUP)?.openLevel)) return false;
	return HeroDuplicateCount < (VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.MINGJIANGFB) ?? 0);
}

export const CityRedDotManager = {
	/** A kind was left to be won when the daily dungeons were last drawn. */
	haveDailyDup: false,

	/** The player's rank has earned a reward that he has not claimed. */
	checkArenaShop(): boolean {
		if (!isOpen(LEVELLIMIT_TYPE.ARENA)) return false;
		const player = DataManager.roleBaseInfo;
		const claimed = player.getShopRewardsGetInfo(REWARD_TYPE.ARENA_REWARD);
		return ShopManager.getRewardInfoByType(REWARD_TYPE.ARENA_REWARD).some(
			({ ID, limit }) => !Lists.isValueInStr(claimed, ID) && hasEarned(player.arenaRank, int(limit)),
		);
	},

	checkDailyRedDot: (): boolean => isOpen(LEVELLIMIT_TYPE.DAILY_DUP) && DailyDungeons.isBehind(),

	/** `type`: a value of `CITY_TYPE`. */
	checkCityRedDotByType: (type: number): boolean =>
		CityManager.getCityListByType(type).some((city) => city.checkRedDot()) ||
		(type === CITY_TYPE.BOSS && hasBossAttempts()),

	getCityAllRedDot: (): boolean =>
		Object.values(CITY_TYPE).some(CityRedDotManager.checkCityRedDotByType) || CityRedDotManager.checkDailyRedDot(),
};
