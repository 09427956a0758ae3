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
/** When the day of this number begins. */
export const startOfDay = (day: number): number => FIRST_DAY + day * DAY;

let ahead = 0;

export const clock = {
	/** Milliseconds. */
	now: (): number => Date.now() + ahead,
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

	advance(milliseconds: number): void {
		ahead += milliseconds;
	},
	/** It runs on from there; without a time, from the real one. */
	set(time = Date.now()): void {
		ahead = time - Date.now();
	},
};
