/** The hero pass is bought once. It pays as the best hero's level rises, and for each of the next days of play. */
import { type ConfigRow, int } from "#cfg/table";
import { activityData } from "#model/activity/activity-data";
import { DataManager } from "#model/data-manager";
import { Lists } from "#model/lists";
import { anyToClaim, CELL_BTN_STATE, type ClaimState, claimState } from "#model/rewards/claim-state";

export const PASS_VIP = 3;
/** Ingots. */
export const PASS_PRICE = 1980;
/** In place of the next login reward. */
export const ALL_CLAIMED = -1;

export interface PassState {
	partnerPass: number;
	partnerLevelReward: string;
	partnerPassLogin: number;
	partnerPassLoginReward: number;
}

export interface PassRow {
	id: number;
	data: ConfigRow<"Partner_boon">;
	state: ClaimState;
}

function boons() {
	if (DataManager._basePartnerLevel.length === 0) DataManager.getPartnerBoonList();
	return { levels: DataManager._basePartnerLevel, logins: DataManager._basePartnerLogin };
}

/** In the table's order, as they stand for an owner of the pass. */
export function levelRows({ partnerLevelReward }: PassState = activityData()): PassRow[] {
	const highest = Math.max(0, ...DataManager.roleBaseInfo.tankList.map(({ tankLevel }) => tankLevel));
	return boons().levels.map((data) => {
		const isReached = highest >= int(data.limit);
		const isClaimed = isReached && Lists.isValueInArray(partnerLevelReward, data.id);
		return { id: int(data.id), data, state: claimState(isReached, isClaimed) };
	});
}

/** They are claimed one after the other. */
export function loginRows({ partnerPassLogin, partnerPassLoginReward }: PassState = activityData()): PassRow[] {
	const { logins } = boons();
	const next = partnerPassLoginReward || int(logins[0]?.id);
	return logins.map((data) => {
		const id = int(data.id);
		const isReached = id === next && int(data.limit) <= partnerPassLogin;
		return { id, data, state: claimState(isReached, next === ALL_CLAIMED || id < next) };
	});
}

const allRows = (): PassRow[] => [...levelRows(), ...loginRows()];

export function passTotals(): { total: number; claimed: number } {
	const sum = (rows: PassRow[]): number => rows.reduce((stones, { data }) => stones + int(data.already), 0);
	return { total: sum(allRows()), claimed: sum(allRows().filter(({ state }) => state === CELL_BTN_STATE.COMPLETED)) };
}

/** It has a dot until it is bought. */
export const isActivityPartnerLoginHaveRedDot = (): boolean => !activityData().partnerPass || anyToClaim(allRows());
