/** The rest that an army takes after a boss fight or a sweep. */
import { type Account, complete } from "./accounts";
import { clock } from "./clock";

declare module "./accounts" {
	interface Account {
		bossPause: { end: number; length: number };
	}
}

complete((account) => {
	account.bossPause ??= { end: 0, length: 0 };
});

/** As replies tell it, in milliseconds. */
export function pauseOf({ bossPause }: Account): { battletype: number; battlecdtime: number; limitcdtime: number } {
	bossPause.end = clock.soonest(bossPause.end, bossPause.length);
	const left = Math.max(0, bossPause.end - clock.now());
	return { battletype: left > 0 ? 1 : 0, battlecdtime: left, limitcdtime: bossPause.length };
}

export function beginPause(account: Account, length: number): { battletype: number; battlecdtime: number } {
	account.bossPause = { end: clock.now() + length, length };
	return { battletype: 1, battlecdtime: length };
}

/** A quick patrol lets so much time pass that the army is rested. */
export function endPause({ bossPause }: Account): { battletype: number; battlecdtime: number } {
	bossPause.end = 0;
	return { battletype: 0, battlecdtime: 0 };
}
