import { SERVER_ZONE as ZONE } from "#model/server-day";

/** The server's time. Tests and pictures set it, so that an hour or a day passes at once. */
export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
export const WEEK = 7 * DAY;

/** The calendar's day 0, a Monday. */
const FIRST_DAY = Date.UTC(2024, 0, 8) - ZONE;

/** The number of the day, and of the week, in which a time lies. */
export const dayOf = (time: number): number => Math.floor((time - FIRST_DAY) / DAY);
export const weekOf = (time: number): number => Math.floor((time - FIRST_DAY) / WEEK);
/** The week in which a time lies for the people here: the same numbers, but Monday begins at their own midnight. */
export const weekHere = (time: number): number => weekOf(time - new Date(time).getTimezoneOffset() * MINUTE - ZONE);
/**
 * For the people here: that hour of the day in which a time lies, or of one so many days later. When their clocks change, a
 * day is not as long as `DAY`.
 */
export function hourOf(time: number, hour: number, days = 0): number {
	const date = new Date(time);
	date.setDate(date.getDate() + days);
	return date.setHours(hour, 0, 0, 0);
}
/** When the day of this number begins. */
export const startOfDay = (day: number): number => FIRST_DAY + day * DAY;

/** By this hour people have done what they do every day; where the server's day begins in the evening, soon after that. */
const EVENING = 20;
const SOON = 30 * MINUTE;
/** Before midnight. Where the day begins as late as this, the evening to come counts. */
const LATE = 2 * HOUR;
/** By when made-up people have done what they do on the server's day of this number, as the players here have. */
export function eveningOf(day: number): number {
	const start = startOfDay(day);
	return Math.max(start + SOON, hourOf(start + LATE, EVENING));
}

/** What a server remembers of its time. */
export interface Course {
	/** The minute of the last request. */
	latest: number;
	/** How far the machine's clock has gone back, and where it was then. */
	behind: number;
	since: number;
}

let ahead = 0;
let behind = 0;

const machine = (): number => Date.now() + ahead;

export const clock = {
	/** Milliseconds. */
	now: (): number => machine() + behind,
	/** The server's day in which a time lies, as "2026-12-26". */
	date: (time: number): string => new Date(time + ZONE).toISOString().slice(0, 10),
	today: (): string => clock.date(clock.now()),
	/** As people here read it: "2026-12-26 09:30:00". */
	moment: (time: number): string =>
		new Date(time - new Date(time).getTimezoneOffset() * MINUTE).toISOString().slice(0, 19).replace("T", " "),
	/** The hour that people here live by: meals, raids and wars keep it. Days begin where the servers stand. */
	hour: (): number => new Date(clock.now()).getHours(),
	/** When the next day begins. */
	midnight: (): number => startOfDay(dayOf(clock.now()) + 1),
	/** The end of a wait that is never longer than that: since it began, the machine's clock may have gone back. */
	soonest: (end: number, longest: number): number => Math.min(end, clock.now() + longest),

	/**
	 * Before each request. When the machine's clock goes back, the game's goes on: the day would begin twice, and once more when
	 * that one is set right. Whoever leaves it so for a day means it: from then on hours and weekdays are its own.
	 */
	goOn(course: Course): void {
		const time = machine();
		const back = course.latest - time;
		if (back > course.behind) Object.assign(course, { behind: back, since: time });
		// It is right again, or has caught up while nobody played.
		else if (back < course.behind / 2) course.behind = Math.max(0, back);
		else if (time >= course.since + DAY) course.behind -= course.behind % WEEK;
		behind = course.behind;
		course.latest = Math.floor(clock.now() / MINUTE) * MINUTE;
	},

	advance(milliseconds: number): void {
		ahead += milliseconds;
	},
	/** It runs on from there; without a time, from the real one. */
	set(time = Date.now()): void {
		ahead = time - Date.now();
		behind = 0;
	},
};
