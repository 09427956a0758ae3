/** The server's time. Tests and pictures set it, so that an hour or a day passes at once. */
export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** Days begin where the servers stand, eight hours east of Greenwich: clients reckon so, too. */
const ZONE = 8 * HOUR;

let ahead = 0;

export const clock = {
	/** Milliseconds. */
	now: (): number => Date.now() + ahead,
	/** As "2026-12-26". */
	today: (): string => new Date(clock.now() + ZONE).toISOString().slice(0, 10),
	/** When the next day begins. */
	midnight: (): number => (Math.floor((clock.now() + ZONE) / DAY) + 1) * DAY - ZONE,

	advance(milliseconds: number): void {
		ahead += milliseconds;
	},
	/** It runs on from there; without a time, from the real one. */
	set(time = Date.now()): void {
		ahead = time - Date.now();
	},
};
