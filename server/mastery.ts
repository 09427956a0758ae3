/** The mastery of the tactics. No hero's totals count it: it comes on top, in the lineup's fight value and its fights. */

import type { AttributeMap } from "#model/tables/table-lookups";
import { bonusOf, type MasteryPoint, pointsUpTo } from "#model/tactics/mastery";
import type { Account } from "./accounts";

declare module "./accounts" {
	interface Account {
		/** `levels`: the points taken of each tactic, at its type − 1. `claimed`: the first so many rewards. */
		mastery: { levels: number[]; claimed: number };
	}
}

/** An account that is looked at from outside may have been saved before there was a mastery. */
export const pointsTaken = ({ mastery }: Partial<Account>): MasteryPoint[] =>
	mastery?.levels.flatMap((level, at) => pointsUpTo(at + 1, level)) ?? [];

/** Null without a point. */
export function masteryBonus(account: Account): AttributeMap | null {
	const points = pointsTaken(account);
	return points.length > 0 ? bonusOf(points) : null;
}
