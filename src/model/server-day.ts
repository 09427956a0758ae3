import { two } from "./moment";

const [MINUTE, HOUR, DAY] = [60_000, 3_600_000, 86_400_000];

/** Days begin where the servers stand, eight hours east of Greenwich. Times are milliseconds. */
export const SERVER_ZONE = 8 * HOUR;

/** Two times with the same number lie in the same day there. */
export const serverDay = (time: number): number => Math.floor((time + SERVER_ZONE) / DAY);

const WEEKDAYS = ["Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"];
/** Day 0 was a Thursday. */
const BEFORE_SUNDAY = 3;

/**
 * Texts name the servers' times in braces: "{Monday 0:00}", or "{0:00}" for every day's. The player reads when the next
 * one comes by his own clock: "Sunday at 17:00" and "17:00" in Berlin's winter.
 */
export const inLocalTime = (words: string, now: number): string =>
	words.replace(/\{(?:(\w+day) )?(\d+):(\d\d)\}/g, (_, weekday = "", hour, minute) => {
		const first = (WEEKDAYS.indexOf(weekday) + BEFORE_SUNDAY) * DAY + hour * HOUR + minute * MINUTE;
		const turn = weekday ? 7 * DAY : DAY;
		const next = new Date(now + turn - ((now + SERVER_ZONE - first) % turn));
		const clock = `${next.getHours()}:${two(next.getMinutes())}`;
		return weekday ? `${WEEKDAYS[next.getDay()]} at ${clock}` : clock;
	});
