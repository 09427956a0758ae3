/** What a player left undone yesterday. Each daily feature tells its own; the reward retrieval sells it back. */
import type { Account } from "./accounts";

export interface Undone {
	/** How many retrievals it opens today. */
	count: number;
	/** Of the guild raid: yesterday's chapter. */
	chapter?: number;
	/** Of the exploration: the points whose rewards were not claimed, and those rewards as a reward string. */
	points?: readonly number[];
	rewards?: string;
}

const tellers = new Map<number, (account: Account) => Undone>();

/** `feature`: a value of `LEVELLIMIT_TYPE`. `tell` gives the same all day: the retrieval counts what was bought back. */
export const leftUndone = (feature: number, tell: (account: Account) => Undone): void =>
	void tellers.set(feature, tell);

export const undoneIn = (account: Account, feature: number): Undone => tellers.get(feature)?.(account) ?? { count: 0 };
