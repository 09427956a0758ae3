/** When a player paid money and spent ingots, for events that count from their own beginning. */
import { type Account, complete, everyDay } from "./accounts";
import { clock, DAY } from "./clock";

interface Payment {
	time: number;
	/** The product's price, as in the column `RMB`. */
	money: number;
	/** What it bought, without any extra. */
	ingots: number;
	isMonthCard: boolean;
}

declare module "./accounts" {
	interface Account {
		ledger: { paid: Payment[]; spent: { time: number; ingots: number }[] };
	}
}

/** Longer than any event runs. */
const KEPT = 60 * DAY;

const between = <T extends { time: number }>(lines: T[], from: number, until = Number.POSITIVE_INFINITY): T[] =>
	lines.filter(({ time }) => time >= from && time < until);

complete((account) => {
	account.ledger ??= { paid: [], spent: [] };
});
everyDay(({ ledger }, days) => {
	// However long he was away: what his last day has earned is told this morning.
	const from = clock.now() - days * DAY - KEPT;
	ledger.paid = between(ledger.paid, from);
	ledger.spent = between(ledger.spent, from);
});

export function notePayment({ ledger }: Account, payment: Omit<Payment, "time">): void {
	ledger.paid.push({ time: clock.now(), ...payment });
}

export function noteSpending({ ledger }: Account, ingots: number): void {
	ledger.spent.push({ time: clock.now(), ingots });
}

export const paymentsSince = ({ ledger }: Account, from: number, until?: number): Payment[] =>
	between(ledger.paid, from, until);

/** Money. */
export const paidSince = (account: Account, from: number, until?: number): number =>
	paymentsSince(account, from, until).reduce((sum, { money }) => sum + money, 0);

/** What each recharge of a time has bought. Month cards don't count. */
export const ingotsPaidIn = (account: Account, { start, end }: { start: number; end: number }): number[] =>
	paymentsSince(account, start, end).flatMap(({ ingots, isMonthCard }) => (isMonthCard ? [] : ingots));

/** Ingots. */
export const spentSince = ({ ledger }: Account, from: number, until?: number): number =>
	between(ledger.spent, from, until).reduce((sum, { ingots }) => sum + ingots, 0);
