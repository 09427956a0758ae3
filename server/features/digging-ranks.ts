/** The diggers' weeks: their scores, the ranking over all servers, and its rewards. */
import { int } from "#cfg/table";
import { bandOf } from "#model/digging/mystical-treasures-manager";
import {
	MSG_ID_MYSTICALTREASURES_INFO,
	MSG_ID_MYSTICALTREASURES_RANKINFO,
	MSG_ID_MYSTICALTREASURES_RANKREWARDS,
} from "#msg/digging";
import { fill } from "../accounts";
import { grant } from "../goods";
import { handle, REFUSED } from "../handlers";
import { thisWeek, type Week, WeeklyScores } from "../weekly-scores";

declare module "../accounts" {
	interface Account {
		diggingWeeks: Week[];
	}
}

/** The twentieth rival ends the week with about 50. */
export const diggers = new WeeklyScores({ field: "diggingWeeks", seed: "diggers", best: 3000, fall: 1.35 });

fill((account) => {
	// Points go in under last week's number as well as without a week, so a filled account has a
	// finished week besides its other score.
	diggers.add(account, 232, thisWeek() - 1);
	diggers.add(account, 86);
});

handle(MSG_ID_MYSTICALTREASURES_INFO, (account) => ({
	isReceive: diggers.waitingOf(account) ? 1 : 0,
	...diggers.placeOf(account),
}));

handle(MSG_ID_MYSTICALTREASURES_RANKINFO, (account, { startRank = 1, endRank = 1 }) => {
	const { places, ...own } = diggers.shownTo(account, startRank, endRank);
	return { ...own, rolepitrank: places };
});

handle(MSG_ID_MYSTICALTREASURES_RANKREWARDS, (account) => {
	const waiting = diggers.waitingOf(account);
	// The rank is looked up for the waiting week, not for the running one. With no week waiting,
	// band stays falsy and the request is refused.
	const band = waiting && bandOf(diggers.placeOf(account, waiting.week).rank);
	if (!waiting || !band) return REFUSED;
	// The rank reward needs only a band, the score reward the band's score as well. If that is
	// 200, a week of 232 earns both, while one of 150 leaves scoreReward empty and the string
	// granted below ends in a bare semicolon.
	const [rankReward, scoreReward] = [band.rankreward, waiting.score >= int(band.score) ? band.scorereward : ""];
	waiting.isClaimed = true;
	grant(account, `${rankReward};${scoreReward}`);
	return { rankReward, scoreReward };
});
