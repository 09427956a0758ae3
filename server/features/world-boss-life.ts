/** The one boss of all players. Nothing runs between requests: whoever looks at him lets the time since pass. */
import { shared } from "../accounts";
import { seeded } from "../chance";
import { clock, HOUR, MINUTE } from "../clock";
import { madeUp } from "../people";

export interface Boss {
	/** Each level comes once, so it also tells one boss from another. */
	level: number;
	/** 0 from his fall until the next hour. */
	hp: number;
	killer: string;
	/** Up to here the made-up players have had their turn. */
	seenAt: number;
}

const STANDS = 30 * MINUTE;
/** So long he stands before the made-up players have brought him to his last stand. */
const WORN_IN = 75 * MINUTE;
/** They are slow to take this rest of his life, which one fight of a player of level 40 takes. */
const LAST_STAND = { hp: 40_000, lasts: 10 * MINUTE };
const KILLERS = 20;

const startOfHour = (time: number): number => Math.floor(time / HOUR) * HOUR;

/** Ever more slowly, as there is no last level. */
export const fullHp = (level: number): number => 1_000_000 * Math.round(300 + 10 * Math.sqrt(level - 1));

function wearDown(boss: Boss, time: number): void {
	const pace = fullHp(boss.level) / WORN_IN;
	const quickly = Math.min(time, Math.max(0, boss.hp - LAST_STAND.hp) / pace);
	const damage = quickly * pace + ((time - quickly) * LAST_STAND.hp) / LAST_STAND.lasts;
	boss.hp = Math.max(0, Math.round(boss.hp - damage));
	if (boss.hp === 0) boss.killer = madeUp(1 + Math.floor(seeded(`killer ${boss.level}`)() * KILLERS)).name;
}

export function bossNow(): Boss {
	const now = clock.now();
	const boss = shared<Boss>("world boss", () => ({ level: 1, hp: fullHp(1), killer: "", seenAt: startOfHour(now) }));
	boss.seenAt = clock.soonest(boss.seenAt, 0);
	while (boss.seenAt < now) {
		const hour = startOfHour(boss.seenAt);
		const until = Math.min(now, hour + HOUR);
		if (boss.hp > 0) wearDown(boss, Math.max(0, Math.min(until, hour + STANDS) - boss.seenAt));
		boss.seenAt = until;
		if (boss.hp === 0 && until === hour + HOUR)
			Object.assign(boss, { level: boss.level + 1, hp: fullHp(boss.level + 1), killer: "" });
	}
	return boss;
}

/** Milliseconds until he leaves; 0 when he has left or fallen. */
export const timeLeftOf = ({ hp }: Boss): number => (hp > 0 ? Math.max(0, STANDS - (clock.now() % HOUR)) : 0);
export const timeToNext = (): number => HOUR - (clock.now() % HOUR);
