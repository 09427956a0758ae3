/** Contests over all servers: the players there are, and made-up rivals who score a little every day. */
import type { Account } from "./accounts";
import { seeded } from "./chance";
import { madeUpAnywhere, type Person, type Ranked, ranking } from "./people";

export interface Contest {
	/** Tells its rivals from those of other contests. */
	seed: string;
	/** The best rival's score at the end, and how steeply the others fall. */
	best: number;
	fall: number;
	rivals?: number;
}

/** They are drawn from so many times as many of the strongest; the step reaches every one of those. */
const [CHOICE, STEP] = [4, 37];

/** `share`: how much of the contest is over, up to 1. `scoreOf`: of players; whoever takes no part has none. */
export function rankingAmongRivals(
	{ seed, best, fall, rivals = 100 }: Contest,
	share: number,
	scoreOf: (account: Account) => number | undefined,
): Ranked[] {
	const chance = seeded(seed);
	const strongest = CHOICE * rivals;
	const first = Math.floor(chance() * strongest);
	const who = (n: number): Person => madeUpAnywhere(1 + ((first + n * STEP) % strongest));
	const scores = new Map<string, number>();
	for (let n = 1; n <= rivals; n++)
		scores.set(who(n).uid, 2 * Math.round((best * n ** -fall * (0.9 + chance() * 0.2) * share) / 2));
	const score = ({ uid, account }: Person): number => (account ? scoreOf(account) : scores.get(uid)) ?? 0;
	return ranking(score, 1, undefined, { count: rivals, who });
}
