/** What all rewards of the activity hub have in common. */
import { GETREWARDS_TYPE } from "#cfg/item-type";
import type { response3001 } from "#cfg/messages.gen";
import { type ActivityData, readActivities } from "#model/activity/activity-data";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { CELL_BTN_STATE, type ClaimState } from "#model/rewards/claim-state";
import { MSG_RESULT_ACTIVITY } from "#msg/activity-claims";
import { type Account, withPlayer } from "../accounts";
import { clock, dayOf } from "../clock";
import { grant, rewardString } from "../goods";
import { REFUSED } from "../handlers";

/** The server is as old as the player's role: its days and weeks count from 1 on the day of the creation. */
export function ageOf({ role }: Account): { openday: number; week: number } {
	const openday = Math.max(1, dayOf(clock.now()) - dayOf(role.roleinfo.creattime) + 1);
	return { openday, week: Math.ceil(openday / 7) };
}

/** Applies one of the client's rules to what it would be told, or was told in an earlier week. */
export const asTold = <T>(
	account: Account,
	told: response3001,
	rule: (data: ActivityData) => T,
	week = ageOf(account).week,
): T =>
	withPlayer(account, () => {
		DataManager.roleBaseInfo.week = week;
		return rule(readActivities(told));
	});

/** Why a reward in this state is not to be had; null when it is. */
export function refusalOf(state: ClaimState | undefined): number | null {
	if (state === undefined) return REFUSED;
	if (state === CELL_BTN_STATE.COMPLETED) return MSG_RESULT_ACTIVITY.CLAIMED;
	return state === CELL_BTN_STATE.UNREACHED ? MSG_RESULT_ACTIVITY.NOT_REACHED : null;
}

/** All of the rewards, or the one that was chosen; null for a choice that there is not. */
export function chosenOf(rewards: readonly ItemRecord[], chooseType?: number, choice = 0): string | null {
	const chosen = rewards.filter((_, i) => chooseType !== GETREWARDS_TYPE.CHOOSEONE || i === choice - 1);
	return rewardString(chosen.map(({ type, id, num = 0 }) => ({ kind: type, id, count: num }))) || null;
}

/** Gives a row's reward, or says why not. */
export function claim(
	account: Account,
	row: { state: ClaimState; rewardArr: ItemRecord[]; chooseType?: number } | undefined,
	choice?: number,
): number | null {
	const refusal = refusalOf(row?.state);
	if (refusal !== null) return refusal;
	const reward = chosenOf(row?.rewardArr ?? [], row?.chooseType, choice);
	if (!reward) return REFUSED;
	grant(account, reward);
	return null;
}
