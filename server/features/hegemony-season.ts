/** The hegemony's week, and what is kept of those who take part in it. */
import { CONTEST_STATE } from "#model/hegemony/kinds";
import { type Account, FILLED, shared } from "../accounts";
import { type Event, latestRun } from "../calendar";
import { clock, DAY } from "../clock";

const SEASON: Event = { every: 7, from: 0, days: 7 };
/** From the season's start. */
export const BEGIN = { heats: 2 * DAY, finals: 5 * DAY, rewards: 6 * DAY };

export interface Season {
	run: number;
	start: number;
}

export interface Rival {
	/** Which of the made-up entrants he is. */
	number: number;
	/** His fight value in this meeting. */
	worth: number;
	isScouted: boolean;
}

export interface Entry {
	joinfight: number;
	points: number;
	/** Of today. */
	fights: number;
	banquets: number;
	buffs: number[];
	rival: Rival | null;
	/** His power in each round of the finals. That of a round stands once it has begun, and so does its outcome. */
	powers: number[];
	/** Values of `STAGE_TYPE`. */
	claimed: number[];
	/** The season is over, and he has been sent what he left. */
	isSettled?: boolean;
}

/** The filled account has no days of waiting: while others sign up, its heats have begun. */
export function seasonOf({ uid }: Account): Season {
	const { run, start } = latestRun(SEASON);
	const isAhead = uid === FILLED && clock.now() < start + BEGIN.heats;
	return { run, start: isAhead ? start - BEGIN.heats : start };
}

export function stateOf({ start }: Season): number {
	const age = clock.now() - start;
	if (age < BEGIN.heats) return CONTEST_STATE.SIGN_UP;
	if (age < BEGIN.finals) return CONTEST_STATE.HEATS;
	return age < BEGIN.rewards ? CONTEST_STATE.FINALS : CONTEST_STATE.REWARDS;
}

/** How much of the time between two moments of the season has passed, from 0 to 1. */
export const passed = ({ start }: Season, from: number, to: number): number =>
	Math.min(1, Math.max(0, (clock.now() - start - from) / (to - from)));

type Entries = Record<string, Entry>;

/** By run. A season stays until all its players are settled: each one's rank depends on the others. */
export const seasons = (): Record<number, Season & { entries: Entries }> => shared("hegemony", () => ({}));

/** By uid. */
export const entriesOf = ({ run }: Season): Entries => seasons()[run]?.entries ?? {};

export function signUp({ uid, role }: Account, points = 0): Entry {
	const { run, start } = latestRun(SEASON);
	const fresh = { fights: 0, banquets: 0, buffs: [], rival: null, powers: [], claimed: [] };
	const entry: Entry = { joinfight: role.roleinfo.fight, points, ...fresh };
	seasons()[run] = { run, start, entries: { ...entriesOf({ run, start }), [uid]: entry } };
	return entry;
}
