/** Which festival the player record announces. */

import { HOLIDAY } from "#model/festival/records";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { type Account, beforeRecord } from "../accounts";
import { running } from "../calendar";
import { DOUBLE_ELEVEN, DOUBLE_TWELVE, HORSE_RACE, SOUL_GATHERING } from "../festival-days";
import { isOpenTo } from "../unlocks";

const HOLIDAYS = [
	[HOLIDAY.DOUBLE_TWELVE, DOUBLE_TWELVE, null],
	[HOLIDAY.SOUL_GATHERING, SOUL_GATHERING, LEVELLIMIT_TYPE.JUHUN],
	[HOLIDAY.HORSE_RACE, HORSE_RACE, LEVELLIMIT_TYPE.HORSERACE],
] as const;

/** A festival that is still closed to a player does not run for him. */
function announce(account: Account): void {
	const { roleinfo } = account.role;
	const isOpen = (feature: number | null): boolean => feature === null || isOpenTo(account, feature);
	const festival = HOLIDAYS.find(([, event, feature]) => running(event) && isOpen(feature));
	roleinfo.isholiday = festival?.[0] ?? HOLIDAY.NONE;
	roleinfo.iselevenopen = running(DOUBLE_ELEVEN) ? 1 : 0;
}
beforeRecord(announce);
