/** What the first recharge brings, and recharges day after day. */
import { accessor, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { Lists } from "#model/lists";
import { type ClaimState, claimState } from "#model/rewards/claim-state";
import { activityData } from "./activity-data";

const FIRST_RECHARGE_GIFT = 70115;
/** So many days in a row earn the last tier. */
export const SERIES_DAYS = 15;

export const firstRechargeGift = (): string => DataManager.getBaseItemInfoById(FIRST_RECHARGE_GIFT)?.reward ?? "";

/** What one day's recharge brings. */
export const baseRewards = accessor("zeph_activity_seriesbase");
const tiers = accessor("zeph_activity_seriesextal");

interface SeriesTier {
	day: number;
	rewardArr: ItemRecord[];
	state: ClaimState;
}

/** Of the cycle that runs, the nearest first. */
export function seriesTiers({ lianxuchongzhiInfo } = activityData()): SeriesTier[] {
	const { seriesday = 0, extalrewardid, extalstates } = lianxuchongzhiInfo;
	return tiers
		.all()
		.filter(({ cycle }) => int(cycle) === extalrewardid)
		.map(({ condition, bonuscontent }) => ({
			day: int(condition),
			rewardArr: getItemListByStr(bonuscontent),
			state: claimState(seriesday >= int(condition), Lists.isValueInStr(extalstates, condition)),
		}))
		.sort((one, other) => one.day - other.day);
}
