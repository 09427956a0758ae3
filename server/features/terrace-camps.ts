/** The four camps of the terrace, ranked week by week by the points of all their members. */
import type { tongqueRank } from "#cfg/messages.gen";
import { Terrace } from "#model/terrace/terrace";
import { MSG_ID_BRONZEPEACOCKTERRACE_RANKINFO, MSG_ID_BRONZEPEACOCKTERRACE_RANKREWARD } from "#msg/terrace";
import { type Account, fill } from "../accounts";
import { seeded } from "../chance";
import { grant } from "../goods";
import { handle, REFUSED } from "../handlers";
import { thisWeek, type Week, WeeklyScores } from "../weekly-scores";

declare module "../accounts" {
	interface Account {
		terraceWeeks: Week[];
	}
}

const CAMPS = [1, 2, 3, 4];

export const campPoints = new WeeklyScores({ field: "terraceWeeks", seed: "terrace", best: 600, fall: 0.4 });

fill((account) => campPoints.add(account, 150, thisWeek() - 1));

/**
 * The camp is not kept in the account but drawn from the uid at each call, so changing the seed
 * text or the number of camps would move players to other camps. A roll of 0.6 gives 1 +
 * floor(2.4), which is camp 3.
 */
const campOf = (uid: string): number => 1 + Math.floor(seeded(`camp ${uid}`)() * CAMPS.length);

/** All camps in their order, and the player's own. */
export function campsIn({ uid }: Account, week = thisWeek()) {
	const members = campPoints.rankingOf(week);
	const pointsOf = (camp: number): number =>
		members.reduce((sum, one) => sum + (campOf(one.uid) === camp ? one.score : 0), 0);
	// Ranks are places after sorting, so no two camps share one. With equal points the lower camp
	// number comes first, because the sort is stable and `CAMPS` is ascending.
	const all = CAMPS.map((camp) => ({ camp, score: pointsOf(camp) }))
		.sort((one, other) => other.score - one.score)
		.map((camp, at) => ({ ...camp, rank: at + 1 }));
	// The cast holds because `campOf` gives a number from 1 to 4, and each of these has its entry
	// in `all`.
	return { all, own: all.find(({ camp }) => camp === campOf(uid)) as Required<tongqueRank> };
}

handle(MSG_ID_BRONZEPEACOCKTERRACE_RANKINFO, (account) => {
	const waiting = campPoints.waitingOf(account);
	// While a past week's reward waits, that week's ranking is shown. Otherwise the week is
	// undefined and the default, this week, applies.
	const { all, own } = campsIn(account, waiting?.week);
	return { isweek: Number(!waiting), camp: own.camp, rank: own.rank, tongquerank: all };
});

handle(MSG_ID_BRONZEPEACOCKTERRACE_RANKREWARD, (account) => {
	const waiting = campPoints.waitingOf(account);
	if (!waiting) return REFUSED;
	// The rank is taken from the week that waits, not from the current one, so that the reward
	// matches the ranking shown.
	const { camp, rank } = campsIn(account, waiting.week).own;
	const rankReward = Terrace.getRankRewards(camp, rank);
	waiting.isClaimed = true;
	grant(account, rankReward);
	return { rankReward };
});
