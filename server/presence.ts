/** Who is online. Nobody says that he leaves, so the last request tells. */
import { shared } from "./accounts";
import { seeded } from "./chance";
import { clock, DAY, HOUR, MINUTE } from "./clock";

/** So long after his last request a player still counts as online. */
const LINGERS = 5 * MINUTE;
/** Of made-up people, at any hour. */
const SHARE_ONLINE = 0.4;
const LONGEST_AWAY = 3 * DAY;

const lastSeen = (): Record<string, number> => shared("presence", () => ({}));

/** To the minute, so that not every request has something to save. */
export function noteSeen(uid: string): void {
	lastSeen()[uid] = Math.floor(clock.now() / MINUTE) * MINUTE;
}

/** Milliseconds since he left; 0 while he is online. Made-up people come and go by the hour. */
export function timeAway(uid: string): number {
	const seen = lastSeen()[uid];
	if (typeof seen === "number") return clock.now() - seen < LINGERS ? 0 : clock.now() - seen;
	const chance = seeded(`${uid} at ${Math.floor(clock.now() / HOUR)}`);
	return chance() < SHARE_ONLINE ? 0 : LINGERS + Math.round(chance() ** 4 * LONGEST_AWAY);
}
