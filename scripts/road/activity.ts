/** He takes all that the activity hub gives for nothing. Where he may choose a hero, he takes a copy of one of his army. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { ActivityType } from "#model/activity/activity-type";
import { bowlBoxes, mealAt } from "#model/activity/every-day";
import { getActivityInfoById } from "#model/activity/goals";
import { VIPBAGS_PAGE } from "#model/activity/vip-packs";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { asTold } from "../../server/features/activity-claims";
import type { Habit, Wayfarer } from "../wayfarer";

/**
 * A fragment counts as the hero that it helps to make, so that whole heroes and fragments can both
 * be compared with the army.
 */
const heroOf = ({ type, id }: ItemRecord): number =>
	type === ITEM_TYPE.TANK_PIECE ? int(DataManager.getBaseTankChipById(id)?.tankid) : id;

/**
 * Gives a position counted from 1, not a hero's id. A match at index 2 gives 3; without a match,
 * -1 is raised to 0 and the first reward is taken.
 */
function choice({ army }: Wayfarer, rewards: ItemRecord[]): number {
	const wanted = rewards.findIndex((reward) => army.some(({ tankID }) => tankID === heroOf(reward)));
	return Math.max(wanted, 0) + 1;
}

export const habit: Habit = {
	arrive(player) {
		player.ask("3019");
		player.ask("3008", { type: VIPBAGS_PAGE.DAILY, Viplevel: player.info.vipLevel });
		// The draw is asked for only while none is on record, and before the boxes. Those are all
		// asked for, earned or not.
		if (player.account.bowl.draws === 0) player.ask("3006");
		for (const { id: rewardid } of bowlBoxes()) player.ask("3007", { rewardid });
	},

	grow(player) {
		// One answer serves all the claims below, so it has to come first. Without an answer the
		// empty object lets the lookups fall back to their defaults.
		const told = player.ask("3001") ?? {};
		// Keeps the goals that are reached and not those in any other state. A missing activity id
		// becomes 0.
		const reached = (id = 0) =>
			asTold(player.account, told, (data) => getActivityInfoById(id, data).listInfo).filter(
				({ state }) => state === CELL_BTN_STATE.REACHED,
			);
		// The meal follows the hour that the server told, or hour 0 if it told none. When no meal
		// fits, the request still goes out, with index 0.
		player.ask("3002", { chooseindex: int(mealAt(told.activityid2?.nowhour ?? 0)?.id ?? 0) });
		for (const { id } of reached(told.activityid9?.activityid9)) player.ask("3021", { goal: id });
		for (const { id } of reached(ActivityType.ACTIVITY_ZHANLITISHENG)) player.ask("3031", { fightid: id });
		// These rewards offer a choice, so the position from `choice` goes along with the day's
		// id.
		for (const { id, rewardArr } of reached(ActivityType.ACTIVITY_QITIANDENGLU))
			player.ask("3018", { id, rewardid: choice(player, rewardArr) });
		// Always the same one: only so do the fragments make a hero.
		for (const { id } of reached(ActivityType.ACTIVITY_HONGJIANGDENGCHANG))
			player.ask("3020", { day: id, rewardid: 1 });
	},
};
