/** Days begin where the servers stand, eight hours east of Greenwich. Times are milliseconds. */
export const SERVER_ZONE = 8 * 3_600_000;
const DAY = 24 * 3_600_000;

/** Two times with the same number lie in the same day there. */
export const serverDay = (time: number): number => Math.floor((time + SERVER_ZONE) / DAY);

/** When the next of these days begins, by the reader's own clock: "17:00". */
export function dayBeginsAt(now: number): string {
	const next = new Date((serverDay(now) + 1) * DAY - SERVER_ZONE);
	return [next.getHours(), next.getMinutes()].map((part) => String(part).padStart(2, "0")).join(":");
}
