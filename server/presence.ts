/** Who is online. Nobody says that he leaves, so the last request tells. */
import { shared } from "./accounts";
import { seeded } from "./chance";
import { clock, DAY, HOUR, MINUTE } from "./clock";

/** So long after his last request a player still counts as online. */
const LINGERS = 5 * MINUTE;
/** How many of the made-up people play on a day, and of those at any of its hours. */
const SHARE = { ofDay: 0.8, ofHour: 0.5 };
const LONGEST_AWAY = 3 * DAY;

const lastSeen = (): Record<string, number> => shared("presence", () => ({}));

/** To the minute, so that not every request has something to save. */
export function noteSeen(uid: string): void {
	lastSeen()[uid] = Math.floor(clock.now() / MINUTE) * MINUTE;
}

function isMadeUpOnline(uid: string, hour: number): boolean {
	const day = Math.floor((hour * HOUR) / DAY);
	return seeded(`${uid} on ${day}`)() < SHARE.ofDay && seeded(`${uid} at ${hour}`)() < SHARE.ofHour;
}

/** Milliseconds since he left; 0 while he is online. Made-up people come and go by the hour. */
export function timeAway(uid: string): number {
	const seen = lastSeen()[uid];
	if (typeof seen === "number") return clock.now() - seen < LINGERS ? 0 : clock.now() - seen;
	const now = Math.floor(clock.now() / HOUR);
	let hour = now;
	while (!isMadeUpOnline(uid, hour) && (now - hour) * HOUR < LONGEST_AWAY) hour--;
	return hour === now ? 0 : Math.max(LINGERS, clock.now() - (hour + 1) * HOUR);
}
