/** Which festival the player record announces. */
import { HOLIDAY } from "#model/festival/records";
import { type Account, beforeRecord, everyDay } from "../accounts";
import { running } from "../calendar";
import { DOUBLE_ELEVEN, DOUBLE_TWELVE, HORSE_RACE, SOUL_GATHERING } from "../festival-days";

const HOLIDAYS = [
	[HOLIDAY.DOUBLE_TWELVE, DOUBLE_TWELVE],
	[HOLIDAY.SOUL_GATHERING, SOUL_GATHERING],
	[HOLIDAY.HORSE_RACE, HORSE_RACE],
] as const;

function announce({ role: { roleinfo } }: Account): void {
	roleinfo.isholiday = HOLIDAYS.find(([, event]) => running(event))?.[0] ?? HOLIDAY.NONE;
	roleinfo.iselevenopen = running(DOUBLE_ELEVEN) ? 1 : 0;
}
beforeRecord(announce);
// Prices go by it too, whether the player asks for his record or not.
everyDay(announce);
