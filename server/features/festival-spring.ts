/** The spring festival. Nothing in the game leads to it, so it has no days of its own: each week is a run. */
import { GETREWARDS_TYPE } from "#cfg/item-type";
import type { holidayGoals } from "#cfg/messages.gen";
import { ACHIEVE_TYPE, SPRINGACTIVITY_ID, SpringActivityManager } from "#model/festival/spring-activity-manager";
import type { Thing } from "#model/items";
import {
	MSG_ID_SPRINGACTIVITY_EXCHANGE,
	MSG_ID_SPRINGACTIVITY_INFO,
	MSG_ID_SPRINGACTIVITY_REWARD,
	MSG_RESULT_SPRINGACTIVITY,
} from "#msg/festival";
import { type Account, beforeRecord } from "../accounts";
import { type Event, latestRun, stateOfRun } from "../calendar";
import type { Deed } from "../deeds";
import { timesOf } from "../festival-days";
import { grant, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { add, listed, rechargesIn, type Tally, tierEntry } from "../tallies";

/**
 * Turns the stored claims of a weekly run, its recharges and today's deeds into the strings that
 * SpringActivityManager reads, and lets that model decide what can be claimed or exchanged. The
 * handlers look up the wanted row there, check it, note the claim and grant the goods. State is
 * reached through stateOf, which also notes today's login, so asking for anything counts as being
 * present.
 */
const { LOGIN, SINGLEPAY, TOTALPAY } = SPRINGACTIVITY_ID;
const { HAVEGET, TIMESNOTENOUGH, COSTNOTENOUGH } = MSG_RESULT_SPRINGACTIVITY;

/**
 * Seven days long and repeated every seven, the runs follow each other without a gap.
 */
const SPRING: Event = { every: 7, from: 0, days: 7 };

/** What the functions 1 to 7 count, each on its own day. */
const DEEDS: readonly Deed[] = [
	"commonRecruit",
	"heroLevelUp",
	"equipStrengthen",
	"dailyDungeon",
	"cultivate",
	"mallBuy",
	"dig",
];

interface State {
	/** A day with a login has 0 claims or one. */
	logins: Tally;
	/**
	 * Claims made, by the recharge amount of the tier.
	 */
	tiers: Tally;
	totals: number[];
	/**
	 * The function id is needed beside the goal, because two functions may ask for the same
	 * number.
	 */
	goals: [functionId: number, goal: number][];
	exchanges: Tally;
}

/** Whoever asks is here today. */
function stateOf(account: Account): State {
	const run = latestRun(SPRING);
	const state = stateOfRun<State>(account, "spring", run, () => ({
		logins: {},
		tiers: {},
		totals: [],
		goals: [],
		exchanges: {},
	}));
	// Writes only where the day has no entry yet: a claimed day stays at 1 when the player asks
	// again.
	state.logins[run.day] ??= 0;
	return state;
}
beforeRecord(stateOf);

function goalsOf(account: Account): Required<holidayGoals> {
	const run = latestRun(SPRING);
	const { logins, tiers, totals, goals } = stateOf(account);
	const recharges = rechargesIn(account, run);
	const { singlePayArr } = SpringActivityManager.getBaseSpringActivityInfo({ openday: run.day });
	const singles = singlePayArr.map(({ functionId, limit, allCanGetNum }) => [
		SINGLEPAY,
		functionId,
		...tierEntry(recharges, tiers, limit, allCanGetNum),
	]);
	// Recharges count in two ways: 60 and 30 make a total of 90, but remain two separate payments
	// for the single tiers. The function numbers come from the order of DEEDS, so moving an entry
	// there would change what a goal counts.
	return {
		...timesOf(run),
		openday: run.day,
		holidaylogin: listed(Object.entries(logins)),
		holidaysingle: listed(singles),
		holidaytotalpay: recharges.reduce((sum, paid) => sum + paid, 0),
		holidaytotal: totals.join(),
		functioncount: listed(DEEDS.map((deed, i) => [i + 1, account.deeds.today[deed] ?? 0])),
		functionreward: listed(goals),
	};
}

const exchangesOf = (account: Account): { exchangestr: string } => ({
	exchangestr: listed(Object.entries(stateOf(account).exchanges)),
});

/**
 * A thing without a number counts as one, and times multiplies the whole list for repeated
 * exchanges.
 */
const asRewards = (things: readonly (Omit<Thing, "num"> & { num?: number })[], times = 1): string =>
	rewardString(
		things.map(({ type, id, num = 1 }) => ({ kind: type, id, count: num })),
		times,
	);

/** The window of the drops is told, but nothing drops: nobody could spend it. */
handle(MSG_ID_SPRINGACTIVITY_INFO, (account) => {
	const run = latestRun(SPRING);
	return {
		holidayactivity: goalsOf(account),
		isholidayexchange: { ...timesOf(run), ...exchangesOf(account), openday: run.day },
		holidaydrop: timesOf(run),
	};
});

handle(MSG_ID_SPRINGACTIVITY_REWARD, (account, { holidaytype, functiontype = 0, taskgoal, index = 0 }) => {
	// Type, function and goal together pick the row; for the types without a function,
	// functiontype stays 0.
	const row = Object.values(SpringActivityManager.goals(goalsOf(account)))
		.flat()
		.find((one) => one.activityType === holidaytype && one.functionId === functiontype && one.limit === taskgoal);
	if (row?.achieveType === ACHIEVE_TYPE.HAVEREWARD) return HAVEGET;
	// A row that wasn't found also ends here, since undefined is not CANREWARD.
	if (row?.achieveType !== ACHIEVE_TYPE.CANREWARD) return REFUSED;
	// Either all rewards are given or the one chosen, counted from 1. The default index 0 chooses
	// none, and the next line refuses it before anything is noted.
	const gain = row.rewardsArr.filter((_, i) => row.getType === GETREWARDS_TYPE.GETALL || i + 1 === index);
	if (gain.length === 0) return REFUSED;

	const state = stateOf(account);
	// Each type is noted in the form that goalsOf lists. For a login, the limit of the row is the
	// day itself.
	if (holidaytype === LOGIN) add(state.logins, row.limit);
	else if (holidaytype === SINGLEPAY) add(state.tiers, row.limit);
	else if (holidaytype === TOTALPAY) state.totals.push(row.limit);
	else state.goals.push([functiontype, row.limit]);
	grant(account, asRewards(gain));
	// Read again after the claim, so that the answer already contains it.
	const { holidaylogin, holidaysingle, holidaytotal, functionreward } = goalsOf(account);
	return { holidaylogin, holidaysingle, holidaytotal, functionreward };
});

handle(MSG_ID_SPRINGACTIVITY_EXCHANGE, (account, { exchangeid = 0, exchangecount = 0 }) => {
	const offered = SpringActivityManager.exchanges({ ...exchangesOf(account), exchangeopenday: latestRun(SPRING).day });
	const row = offered.find(({ id }) => id === exchangeid);
	if (!row || exchangecount < 1) return REFUSED;
	// With 3 of 5 exchanges used, 2 more pass and 3 are refused, as 6 is over 5.
	if (row.haveExchangeTimes + exchangecount > row.exchangeTimes) return TIMESNOTENOUGH;
	// The cost for all exchanges is taken at once, after the limit is checked and before anything
	// is noted or given.
	if (!spend(account, asRewards([row.cost], exchangecount))) return COSTNOTENOUGH;
	add(stateOf(account).exchanges, exchangeid, exchangecount);
	grant(account, asRewards([row.reward], exchangecount));
	return exchangesOf(account);
});
