/**
 * When events run. It follows from the clock alone, and each feature names its own days:
 *
 *     const SOUL_GATHERING: Event = { every: FORTNIGHT, from: 3, days: 4 };
 */
import { type Account, complete, FILLED } from "./accounts";
import { clock, dayOf, startOfDay } from "./clock";

export const FORTNIGHT = 14;

export interface Event {
	/** The days of its round. Rounds of whole weeks begin on a Monday. */
	every: number;
	/** The day of the round on which it begins, from 0. */
	from: number;
	days: number;
}

export interface Run {
	/** Rises by one with each run. */
	run: number;
	/** From 1; more than the event has, once the run is over. */
	day: number;
	start: number;
	end: number;
}

function runFrom(firstDay: number, days: number, run: number): Run {
	return { run, day: dayOf(clock.now()) - firstDay + 1, start: startOfDay(firstDay), end: startOfDay(firstDay + days) };
}

/** The run that began last, whether it is over or not. */
export function latestRun({ every, from, days }: Event): Run {
	const run = Math.floor((dayOf(clock.now()) - from) / every);
	return runFrom(run * every + from, days, run);
}

/** null between two runs. For the filled account, which every event answers, each such day is a first day. */
export function running(event: Event, account?: Account): Run | null {
	const latest = latestRun(event);
	const standIn = account?.uid === FILLED ? runFrom(dayOf(clock.now()), event.days, latest.run) : null;
	return clock.now() < latest.end ? latest : standIn;
}

declare module "./accounts" {
	interface Account {
		runs: Record<string, { run: number; state: object }>;
	}
}

complete((account) => {
	account.runs ??= {};
});

/** The run in which a player last took part, whether it is over or not. */
export function lastRunOf(account: Account, key: string, { every, from, days }: Event): Run | null {
	const known = account.runs[key];
	return known && account.uid !== FILLED ? runFrom(known.run * every + from, days, known.run) : null;
}

/** What a player has done in an event: it begins anew with each run. */
export function stateOfRun<T extends object>(
	account: Account,
	key: string,
	{ run }: Pick<Run, "run">,
	make: () => T,
): T {
	const known = account.runs[key];
	if (known?.run === run) return known.state as T;
	const state = make();
	account.runs[key] = { run, state };
	return state;
}
