/** Which festival the player record announces. */
import { HOLIDAY } from "#model/festival/records";
import { beforeRecord } from "../accounts";
import { running } from "../calendar";
import { DOUBLE_ELEVEN, DOUBLE_TWELVE, HORSE_RACE, SOUL_GATHERING } from "../festival-days";

const HOLIDAYS = [
	[HOLIDAY.DOUBLE_TWELVE, DOUBLE_TWELVE],
	[HOLIDAY.SOUL_GATHERING, SOUL_GATHERING],
	[HOLIDAY.HORSE_RACE, HORSE_RACE],
] as const;

beforeRecord(({ role: { roleinfo } }) => {
	roleinfo.isholiday = HOLIDAYS.find(([, event]) => running(event))?.[0] ?? HOLIDAY.NONE;
	roleinfo.iselevenopen = running(DOUBLE_ELEVEN) ? 1 : 0;
});
