/** The countdown of the sign-up, which goes by the seconds of the server's day. */
import { makeStr, STRID } from "#cfg/texts";
import { Formats } from "#model/formats";

const totalSecOneDay = 86_400;
/** Of days further ahead no time is told. */
const DAYS_COUNTED = 2;

export interface SignUpTimes {
	currentTime: number;
	signUpBeginTime: number;
	signUpEndTime: number;
	signUpNeedDayCount: number;
}

const told = (text: string, seconds: number): string => makeStr(text, Formats.getTimeStringForSecond(seconds));

/** What holds in this second; null once the sign-up has closed and the times tell no more. They move on by one. */
export function tickSignUp(times: SignUpTimes): { line: string; isOpen: boolean } | null {
	if (times.signUpNeedDayCount > DAYS_COUNTED) return { line: STRID.XZEKSB, isOpen: false };
	if (times.signUpNeedDayCount > 0 && times.currentTime >= totalSecOneDay) {
		times.signUpNeedDayCount--;
		times.currentTime = 0;
	}
	const now = times.currentTime++;
	const wait = Math.max(0, times.signUpNeedDayCount) * totalSecOneDay + times.signUpBeginTime - now;
	if (wait > 0) return { line: told(STRID.HKSBM, wait), isOpen: false };
	return now > times.signUpEndTime ? null : { line: told(STRID.HKZ, times.signUpEndTime - now), isOpen: true };
}
