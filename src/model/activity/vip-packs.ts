/** What a VIP level gives every day, and what it may buy every week. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { Lists } from "#model/lists";
import { anyToClaim, CELL_BTN_STATE, type ClaimState, claimedLast, claimState } from "#model/rewards/claim-state";
import { activityData } from "./activity-data";

export const VIPBAGS_PAGE = { DAILY: 1, WEEKLY: 2 } as const;

/**
 * One level's pack as a page shows it, made anew from the table and the player's state on each
 * call.
 */
export interface VipPackRow {
	/** A value of `VIPBAGS_PAGE`. */
	type: number;
	vipLevel: number;
	rewardArr: ItemRecord[];
	state: ClaimState;
	basePrice: number;
	/** What is paid. */
	discountPrice: number;
}

/** Up to the next level, whose pack is there to be looked forward to. */
function packsOf(type: number, isTaken: (vipLevel: number) => boolean): VipPackRow[] {
	// At level 3 this lists packs up to level 4. That last one is UNREACHED whatever `isTaken`
	// says, so it cannot count as something to claim.
	const held = DataManager.roleBaseInfo.vipLevel;
	return DataManager.getBaseVipAwardGiftBagInfoById
		.all()
		.filter(({ leixing, vipdengji }) => int(leixing) === type && int(vipdengji) <= held + 1)
		.map(({ vipdengji, jiangli, yuanjia, xianjia }) => ({
			type,
			vipLevel: int(vipdengji),
			rewardArr: getItemListByStr(jiangli),
			state: int(vipdengji) > held ? CELL_BTN_STATE.UNREACHED : claimState(true, isTaken(int(vipdengji))),
			basePrice: int(yuanjia),
			discountPrice: int(xianjia),
		}));
}

/**
 * One string stands for the whole day: if it is not empty, the packs up to the held level all
 * count as taken. Lower levels are then dropped, so a player at level 3 sees only 3 and 4.
 */
export const getDailyVipBagsInfo = ({ vipdaystr } = activityData()): VipPackRow[] =>
	packsOf(VIPBAGS_PAGE.DAILY, () => vipdaystr !== "").filter(
		({ vipLevel }) => vipLevel >= DataManager.roleBaseInfo.vipLevel,
	);

export function getWeeklyVipBagsInfo({ vipweekstr } = activityData()): VipPackRow[] {
	// Unlike the daily packs, each level is looked up on its own in `vipweekstr`, so lower levels
	// stay listed and can still wait.
	const packs = packsOf(VIPBAGS_PAGE.WEEKLY, (vipLevel) => Lists.isValueInStr(vipweekstr, vipLevel));
	// Levels are put in order first, then `claimedLast` moves the taken ones.
	return claimedLast(packs.toSorted((one, other) => one.vipLevel - other.vipLevel));
}

export const isHaveDailyVipBagsToGet = (): boolean => anyToClaim(getDailyVipBagsInfo());
export const isHaveWeeklyVipBagsToGet = (): boolean => anyToClaim(getWeeklyVipBagsInfo());
export const isVipBagsShowRedDot = (): boolean => isHaveDailyVipBagsToGet() || isHaveWeeklyVipBagsToGet();
