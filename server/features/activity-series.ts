/** Recharges on days in a row: a day's first one adds to the row, a day without one ends it. A full row starts the next cycle. */
import type { response3001 } from "#cfg/messages.gen";
import { ActivityType } from "#model/activity/activity-type";
import { SERIES_DAYS, seriesTiers } from "#model/activity/recharge-gifts";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { MSG_ID_ACTIVE_LIANXU_EXT } from "#msg/activity-claims";
import { type Account, complete, everyDay } from "../accounts";
import { clock, dayOf } from "../clock";
import { handle } from "../handlers";
import { paymentsSince } from "../ledger";
import { asTold, chosenOf, claim } from "./activity-claims";
import { sendUnclaimed } from "./rewards";

interface Row {
	days: number;
	cycle: number;
	/** By their days. */
	claimed: number[];
	/** The number of the day of the last recharge. */
	lastDay: number;
}

declare module "../accounts" {
	interface Account {
		rechargeRow: Row;
	}
}

const CYCLES = 2;

const newRow = (days = 0, lastDay = 0, cycle = 1): Row => ({ days, cycle, claimed: [], lastDay });

const today = (): number => dayOf(clock.now());
const isOver = ({ lastDay }: Row, day = today()): boolean => lastDay < day - 1;

function withDay({ days, cycle, claimed, lastDay }: Row, day: number): Row {
	if (day > lastDay + 1) return newRow(1, day);
	if (days === SERIES_DAYS) return newRow(1, day, (cycle % CYCLES) + 1);
	return { days: days + 1, cycle, claimed, lastDay: day };
}

/**
 * For accounts from before the row was kept, as it stood on their last day. Its claims were noted under the day before its
 * first.
 */
function rowInLedger(account: Account): Row {
	const days = new Set(paymentsSince(account, 0).map(({ time }) => dayOf(time)));
	const row = [...days].reduce(withDay, newRow());
	// Where this is asked of a new account, it has no runs yet.
	const { run, state } = account.runs?.["recharges in a row"] ?? {};
	if (isOver(row, dayOf(Date.parse(account.day)))) return newRow();
	return { ...row, ...(run === row.lastDay - row.days && state) };
}

complete((account) => {
	account.rechargeRow ??= rowInLedger(account);
});

export const seriesInfo = ({ rechargeRow: { days, cycle, claimed } }: Account) => ({
	activityid16: ActivityType.ACTIVITY_LIANXUCHONGZHI,
	seriesday: days,
	extalrewardid: cycle,
	extalstates: claimed.join(),
});

const tiersOf = (account: Account) =>
	asTold(account, { activityid16: seriesInfo(account) } satisfies response3001, seriesTiers);

function turnTo(account: Account, row: Row): void {
	const isNew = row.days <= account.rechargeRow.days;
	const left = isNew ? tiersOf(account).filter(({ state }) => state === CELL_BTN_STATE.REACHED) : [];
	sendUnclaimed(account, "Day by day", [chosenOf(left.flatMap(({ rewardArr }) => rewardArr)) ?? ""]);
	account.rechargeRow = row;
}

everyDay((account) => {
	if (isOver(account.rechargeRow)) turnTo(account, newRow());
});

export function noteRechargeDay(account: Account): void {
	if (account.rechargeRow.lastDay < today()) turnTo(account, withDay(account.rechargeRow, today()));
}

handle(MSG_ID_ACTIVE_LIANXU_EXT, (account, { daylimit = 0 }) => {
	const refusal = claim(
		account,
		tiersOf(account).find(({ day }) => day === daylimit),
	);
	if (refusal !== null) return refusal;
	const { claimed } = account.rechargeRow;
	claimed.push(daylimit);
	return { extalstate: claimed.join() };
});
