/** What a player has done in a run of the horse race, and when he may do more. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response5102 } from "#cfg/messages.gen";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { HorseRaceManager, type PayTier } from "#model/horse-race/horse-race-manager";
import { MSG_RESULT_HORSERACE } from "#msg/horse-race";
import { type Account, beforeRecord } from "../accounts";
import { type Run, running, stateOfRun } from "../calendar";
import { DAY } from "../clock";
import { HORSE_RACE } from "../festival-days";
import { keep } from "../goods";
import { ingotsPaidIn } from "../ledger";
import { isOpenTo } from "../unlocks";

const KEY = "horseRace";
/** The day after them is for the rewards. */
export const RACE_DAYS = HORSE_RACE.days - 1;

export interface RaceState {
	run: Run;
	points: number;
	/** For purple, orange and red horses: speed, energy, luck and points, in ten-thousandths. */
	stable: number[][];
	/** Those that ingots paid. */
	finds: number;
	today: { day: number; races: number };
	rivals: string;
	/** The amounts of the claimed tiers. */
	tiers: number[];
	hasFreeHorses: boolean;
	hasRankReward: boolean;
}

function stateOf(account: Account, run: Run): RaceState {
	const today = { day: run.day, races: 0 };
	const state = stateOfRun<RaceState>(account, KEY, run, () => ({
		run,
		points: 0,
		stable: Array.from({ length: 3 }, () => [0, 0, 0, 0]),
		finds: 0,
		today,
		rivals: "",
		tiers: [],
		hasFreeHorses: false,
		hasRankReward: false,
	}));
	if (state.today.day !== run.day) state.today = today;
	return Object.assign(state, { run });
}

/** Of the last run in which he took part. Another player's account may be older than the calendar. */
export const lastStateOf = (account: Account): RaceState | undefined =>
	account.runs?.[KEY]?.state as RaceState | undefined;

export const isRewardDay = ({ day }: Run): boolean => day > RACE_DAYS;
export const racesOf = (run: Run): Run => ({ ...run, end: run.start + RACE_DAYS * DAY });

/** His state, or the code that says why he takes no part. */
export function visiting(account: Account): RaceState | number {
	const run = running(HORSE_RACE, account);
	if (!run) return MSG_RESULT_HORSERACE.NOTOPEN;
	return isOpenTo(account, LEVELLIMIT_TYPE.HORSERACE) ? stateOf(account, run) : MSG_RESULT_HORSERACE.LEVELLIMIT;
}
// Whoever plays meanwhile takes part: a recharge counts, whether he comes to the races or not.
beforeRecord(visiting);

/** The same for all that ends with the races. */
export function racing(account: Account): RaceState | number {
	const state = visiting(account);
	return typeof state !== "number" && isRewardDay(state.run) ? MSG_RESULT_HORSERACE.NOTOPEN : state;
}

export function stableOf({ stable }: RaceState): Required<response5102> {
	const [stablepurple = "", stableorange = "", stablered = ""] = stable.map((bonus) => bonus.join(";"));
	return { stablepurple, stableorange, stablered };
}

export const paymentsOf = (account: Account, { run, tiers }: RaceState) => ({
	totalpay: ingotsPaidIn(account, racesOf(run)).reduce((sum, ingots) => sum + ingots, 0),
	totalreward: tiers.join(),
});

export const tiersOf = (account: Account, state: RaceState): PayTier[] =>
	HorseRaceManager.getHorseRaceTotalPayList(paymentsOf(account, state));

keep(ITEM_TYPE.HORSERACEPOINT, {
	held: () => 0,
	add(account, _id, count) {
		const run = running(HORSE_RACE, account);
		if (run) stateOf(account, run).points += count;
	},
});
