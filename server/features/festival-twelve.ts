/** Double twelve: gifts for logins, recharges and spent ingots, and the exchange. */
import type { response3052 } from "#cfg/messages.gen";
import { int, type RowId, same } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { DoubleTwelve, type TwelveExpend } from "#model/festival/double-twelve";
import { CELL_BTN_STATE, type ClaimState } from "#model/rewards/claim-state";
import {
	MSG_ID_TWELVEACTIVITY_INFO,
	MSG_ID_TWELVEACTIVITY_REWARD,
	MSG_RESULT_TWELVEACTIVITY,
	TWELVE_CLAIM,
} from "#msg/festival";
import type { Account } from "../accounts";
import { type Run, running, stateOfRun } from "../calendar";
import { DAY } from "../clock";
import { DOUBLE_TWELVE, timesOf } from "../festival-days";
import { goodsOf, grant, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { spentSince } from "../ledger";
import { add, listed, rechargesIn, type Tally, tierEntry } from "../tallies";
import { sendWhenOver } from "./rewards";

/**
 * Serves four kinds of claim for one event, picked by number from CLAIMS. Each one has
 * DoubleTwelve turn the stored counts into rows, checks the wanted row, notes the claim and
 * returns its reward or a refusal code; granting is left to the caller. The handlers enter through
 * runOf, which notes the login as well. Logins, recharges and consumption are also handed to
 * sendWhenOver, but exchanges are not, since they cost the player something.
 */
const { NOTOPEN, NOTIMES, HAVEREWARD, LACKITEM } = MSG_RESULT_TWELVEACTIVITY;

const KEY = "doubleTwelve";

interface State {
	/** A day with a login has 0 claims or one. */
	logins: Tally;
	/**
	 * Claims made, by the recharge amount of the tier.
	 */
	tiers: Tally;
	/** The claimed rows of consumption. */
	spending: number[];
	/**
	 * Exchanges made, by the id of their row.
	 */
	exchanges: Tally;
}

const stateOf = (account: Account, run: Run): State =>
	stateOfRun(account, KEY, run, () => ({ logins: {}, tiers: {}, spending: [], exchanges: {} }));

function join(account: Account, run: Run): void {
	// Leaves an existing entry alone, so a login that was already claimed doesn't open again.
	stateOf(account, run).logins[run.day] ??= 0;
}

function runOf(account: Account): Run | null {
	const run = running(DOUBLE_TWELVE, account);
	if (run) join(account, run);
	return run;
}

/** On the run's day. */
function spentOn(account: Account, { start, day }: Run): number {
	// Days count from 1: day 3 begins two full days after the start.
	const morning = start + (day - 1) * DAY;
	return spentSince(account, morning, morning + DAY);
}

/**
 * The ingots spent are those of the run's day alone, while the claimed rows of consumption are
 * kept for the whole run.
 */
function countsOf(account: Account, run: Run): Required<response3052> {
	const { logins, tiers, spending, exchanges } = stateOf(account, run);
	const recharges = rechargesIn(account, run);
	const rows = DataManager.getBaseTwelvePayInfoById.all();
	return {
		newholidaylogin: listed(Object.entries(logins)),
		newholidaypay: listed(rows.map(({ paynum, paylimit }) => tierEntry(recharges, tiers, int(paynum), int(paylimit)))),
		newholidaycost: spentOn(account, run),
		newholidaycoststr: spending.join(),
		newholidayexchange: listed(Object.entries(exchanges)),
	};
}

handle(MSG_ID_TWELVEACTIVITY_INFO, (account) => {
	const run = runOf(account);
	return run ? { ...countsOf(account, run), ...timesOf(run), openday: run.day } : NOTOPEN;
});

/** Of the run's day. */
const spendingRowsOf = (account: Account, run: Run): TwelveExpend[] =>
	DoubleTwelve.getTwelveExpendInfo({ ...countsOf(account, run), openday: run.day });

/** Notes the claim and says what it gives, or refuses with a code. */
type Claim = (account: Account, run: Run, id: number) => string | number;

/**
 * Only a completed row is reported as already claimed. A row not yet reached and one that doesn't
 * exist are both simply refused.
 */
const refusalOf = (state: ClaimState | undefined): number =>
	state === CELL_BTN_STATE.COMPLETED ? HAVEREWARD : REFUSED;

const CLAIMS: Record<number, Claim> = {
	[TWELVE_CLAIM.LOGIN](account, run, id) {
		const row = DoubleTwelve.getTwelveLoginInfo(countsOf(account, run)).find((one) => same(one.id, id));
		if (row?.buttonType !== CELL_BTN_STATE.REACHED) return refusalOf(row?.buttonType);
		// Counted under the day of the login, as join does, and not under the row's id.
		add(stateOf(account, run).logins, int(row.loginday));
		return row.loginreward;
	},
	// Here the id is the amount of the recharge. All open claims of the tier are taken in one go:
	// with two open, the count rises by 2 and the goods are doubled.
	[TWELVE_CLAIM.RECHARGE](account, run, amount) {
		const tier = DoubleTwelve.getTwelveRechargeInfo(countsOf(account, run)).find((one) => same(one.paynum, amount));
		if (!tier) return REFUSED;
		if (tier.canGetNum < 1) return NOTIMES;
		add(stateOf(account, run).tiers, amount, tier.canGetNum);
		return rewardString(goodsOf(tier.payreward), tier.canGetNum);
	},
	[TWELVE_CLAIM.EXPEND](account, run, id) {
		// The rows are those of the run's day, so a row of another day isn't found and is refused.
		const row = spendingRowsOf(account, run).find((one) => same(one.id, id));
		if (row?.buttonType !== CELL_BTN_STATE.REACHED) return refusalOf(row?.buttonType);
		stateOf(account, run).spending.push(id);
		return row.reward;
	},
	[TWELVE_CLAIM.EXCHANGE](account, run, id) {
		const row = DoubleTwelve.getTwelveExchangeInfo(countsOf(account, run)).find((one) => same(one.id, id));
		if (!row) return REFUSED;
		// With 2 exchanges allowed, the third is refused here, before the player pays for it.
		if (row.exchangeNum >= int(row.num)) return NOTIMES;
		if (!spend(account, row.item)) return LACKITEM;
		add(stateOf(account, run).exchanges, id);
		return row.reward;
	},
};

/**
 * An unknown type has no entry in the table and ends in REFUSED, like an unknown row.
 */
const claim = (account: Account, run: Run, type: number, id: RowId): string | number =>
	CLAIMS[type]?.(account, run, int(id)) ?? REFUSED;

sendWhenOver({
	event: DOUBLE_TWELVE,
	key: KEY,
	title: STRID.JR_SHUANGSHIER,
	join,
	// The counts serve only to list the rows. Each closure goes through claim, which counts afresh
	// and refuses what isn't due.
	claims(account, run) {
		const counts = countsOf(account, run);
		return [
			...DoubleTwelve.getTwelveLoginInfo(counts).map((row) => () => claim(account, run, TWELVE_CLAIM.LOGIN, row.id)),
			...DoubleTwelve.getTwelveRechargeInfo(counts).map(
				(row) => () => claim(account, run, TWELVE_CLAIM.RECHARGE, row.paynum),
			),
		];
	},
	// Consumption is handed over by the day and not at the end, because its rows and the sum spent
	// belong to one day of the run.
	claimsOfDay: (account, run) =>
		spendingRowsOf(account, run).map((row) => () => claim(account, run, TWELVE_CLAIM.EXPEND, row.id)),
});

handle(MSG_ID_TWELVEACTIVITY_REWARD, (account, { activitytype = 0, rewardid = 0 }) => {
	const run = runOf(account);
	if (!run) return NOTOPEN;
	// The claim is noted by now, so the counts returned below include it.
	const outcome = claim(account, run, activitytype, rewardid);
	if (typeof outcome === "number") return outcome;
	grant(account, outcome);
	return countsOf(account, run);
});
