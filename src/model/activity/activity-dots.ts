/** Whether an activity has something for the player. */
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { anyToClaim, CELL_BTN_STATE } from "#model/rewards/claim-state";
import { activityData, GIFT_STATE, SALE_SLOTS } from "./activity-data";
import { ActivityType, DOUBLE_DROPS } from "./activity-type";
import { bowlBoxes, isLuxuryWaiting, isSignInWaiting, mealAt, mealState, monthCardOf } from "./every-day";
import { isHaveDrawKaiFuJiJin, isHaveDrawQuanFuFund } from "./fund";
import { getActivityInfoById } from "./goals";
import { isVipBagsShowRedDot } from "./vip-packs";

/** Whether the player has looked at the activity's page before. */
export const checkIfTaped = (id: number): boolean =>
	DataManager.roleBaseInfo.activityIdList.some((seen) => int(seen) === id);

export const isActivityFundFaveRedDot = (): boolean => isHaveDrawKaiFuJiJin() || isHaveDrawQuanFuFund();

/**
 * Keyed by activity id. An id without an entry falls through to its list of goals in
 * `isShowRedDot`.
 */
const RULES: Readonly<Record<number, () => boolean>> = {
	[ActivityType.ACTIVITY_QIANDAO]: () => isSignInWaiting() || isLuxuryWaiting(),
	// Either is enough: a draw left under the limit, or a box whose points are reached and whose
	// reward is not yet taken.
	[ActivityType.ACTIVITY_ZHAOCAI]: () =>
		activityData().jubaoLimit > activityData().jubaoCount || anyToClaim(bowlBoxes()),
	[ActivityType.ACTIVITY_WEIXIU]() {
		// Between meals `mealAt` finds nothing, so there is no dot.
		const meal = mealAt(activityData().nowhour);
		return meal !== undefined && mealState(meal) === CELL_BTN_STATE.REACHED;
	},
	[ActivityType.ACTIVITY_KAIFUJIJIN]: isActivityFundFaveRedDot,
	[ActivityType.ACTIVITY_VIPLIBAO]: isVipBagsShowRedDot,
	// The strict `=== false` matters: a card that the player lacks gives null, hence undefined,
	// and lights nothing. "30:5:0" lights the dot, "30:5:1" does not.
	[ActivityType.ACTIVITY_YUEKA]: () =>
		[activityData().smallcard, activityData().bigcard].some((card) => monthCardOf(card)?.isClaimed === false),
	[ActivityType.ACTIVITY_SHOUCHONG]() {
		const { ispay, ispayreward } = DataManager.roleBaseInfo;
		return ispay === 1 && ispayreward === GIFT_STATE.CLAIMABLE;
	},
};

export function isShowRedDot(activity: RowId): boolean {
	const id = int(activity);
	// Sales and double drops show their dot only until the page's id is in `activityIdList`,
	// whatever is left to buy.
	if (id in SALE_SLOTS || DOUBLE_DROPS.includes(id)) return !checkIfTaped(id);
	// `??` passes on only a missing rule; a rule that answers false is final.
	return RULES[id]?.() ?? anyToClaim(getActivityInfoById(id).listInfo);
}
