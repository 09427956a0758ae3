/** What a post pays, when, and what the week's sum earns. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { type ClaimState, claimedLast, claimState } from "#model/rewards/claim-state";
import { SERVER_ZONE } from "#model/server-day";

/** The first and the last of the servers' hours in which salary is paid. */
const OFFICE_HOURS = { first: 8, last: 22 };
/** In percent, for a player whose camp was drawn by lot. */
export const LOT_BONUS = 5;

export function salaryOf(grade: number, isByLot = false): number {
	const medal = int(DataManager.getBaseOfficerMedalInfoById(grade)?.medal);
	return isByLot ? Math.trunc((medal * (100 + LOT_BONUS)) / 100) : medal;
}

export function isOfficeHour(time: number): boolean {
	const hour = new Date(time + SERVER_ZONE).getUTCHours();
	return hour >= OFFICE_HOURS.first && hour <= OFFICE_HOURS.last;
}

/** The end of the period in which `time` lies. Periods count from when the post was taken, and a moment before is in the first. */
export function nextPayday(grade: number, holdtime: number, time: number): number {
	const period = int(DataManager.getBaseOfficerMedalInfoById(grade)?.unit) * 60_000;
	return holdtime + period * (Math.max(0, Math.floor((time - holdtime) / period)) + 1);
}

export type SalaryReward = ConfigRow<"officer_salary"> & { state: ClaimState };

/** The highest first; those that are claimed last. */
export function salaryRewards(week: { allExploits: number; officerSalaryWeekStr: string }): SalaryReward[] {
	const claimed = week.officerSalaryWeekStr.split(",");
	return claimedLast(
		DataManager.getOfficerSalaryInfoList()
			.map((row) => ({ ...row, state: claimState(int(row.exploits) <= week.allExploits, claimed.includes(row.id)) }))
			.reverse(),
	);
}
