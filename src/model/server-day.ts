import { momentOf } from "./moment";

/** Days begin where the servers stand, eight hours east of Greenwich. Times are milliseconds. */
export const SERVER_ZONE = 8 * 3_600_000;
const DAY = 24 * 3_600_000;

/** Two times with the same number lie in the same day there. */
export const serverDay = (time: number): number => Math.floor((time + SERVER_ZONE) / DAY);

/** When the next of these days begins, by the reader's own clock: "17:00". */
export function dayBeginsAt(now: number): string {
	return momentOf((serverDay(now) + 1) * DAY - SERVER_ZONE).clock.slice(0, "17:00".length);
}
