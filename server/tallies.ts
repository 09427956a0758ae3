/** How events count what a player did, and how they tell it. */
import type { Account } from "./accounts";
import type { Run } from "./calendar";
import { paymentsSince } from "./ledger";

/** Times, by a day, an amount or a row. */
export type Tally = Record<number, number>;

export function add(tally: Tally, key: number, times = 1): void {
	tally[key] = (tally[key] ?? 0) + times;
}

/** "1,0;2,1;" */
export const listed = (entries: readonly (readonly (number | string)[])[]): string =>
	entries.map((fields) => `${fields.join()};`).join("");

/** The prices of a run's recharges. Month cards don't count. */
export const rechargesIn = (account: Account, { start, end }: Run): number[] =>
	paymentsSince(account, start, end).flatMap(({ money, isMonthCard }) => (isMonthCard ? [] : money));

/** Amount, recharges and claims of a tier. Recharges count only up to its limit, so that its dot can go out. */
export function tierEntry(recharges: readonly number[], claims: Tally, amount: number, limit: number): number[] {
	return [amount, Math.min(recharges.filter((paid) => paid === amount).length, limit), claims[amount] ?? 0];
}
