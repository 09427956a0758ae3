/** The diggers' weeks: their scores, the ranking over all servers, and its rewards. */
import { int } from "#cfg/table";
import { bandOf } from "#model/digging/mystical-treasures-manager";
import { type Account, complete, everyWeek, fill } from "../accounts";
import { seeded } from "../chance";
import { clock, dayOf, weekOf } from "../clock";
import { grant } from "../goods";
import { handle, REFUSED } from "../handlers";
import { madeUpAnywhere, type Person, type Ranked, ranking } from "../people";

interface Week {
	week: number;
	score: number;
	isClaimed: boolean;
}

declare module "../accounts" {
	interface Account {
		/** The weeks with a score, the oldest first. */
		diggingWeeks: Week[];
	}
}

const RIVALS = 100;
/** They are drawn from so many of the strongest; the step reaches every one of those. */
const [STRONGEST, STEP] = [400, 37];
/** The best rival's score at the week's end, and how steeply the others fall: the twentieth has about 50. */
const [BEST, FALL] = [3000, 1.35];
/** A claimed week still counts in the rankings that others have not claimed yet. */
const WEEKS_KEPT = 4;

const thisWeek = (): number => weekOf(clock.now());

complete((account) => {
	account.diggingWeeks ??= [];
});
fill((account) => {
	account.diggingWeeks = [{ week: thisWeek() - 1, score: 232, isClaimed: false }];
	addScore(account, 86);
});
everyWeek((account) => {
	account.diggingWeeks = account.diggingWeeks.filter((one) => !one.isClaimed || one.week > thisWeek() - WEEKS_KEPT);
});

const weekIn = (account: Account | null, week: number): Week | undefined =>
	account?.diggingWeeks?.find((one) => one.week === week);
const waitingOf = ({ diggingWeeks }: Account): Week | undefined =>
	diggingWeeks.find(({ week, isClaimed }) => week < thisWeek() && !isClaimed);

export function addScore(account: Account, score: number): void {
	const known = weekIn(account, thisWeek());
	if (known) known.score += score;
	else account.diggingWeeks.push({ week: thisWeek(), score, isClaimed: false });
}

/** The rivals dig a little every day. */
function rankingOf(week: number): Ranked[] {
	const share = week < thisWeek() ? 1 : ((dayOf(clock.now()) % 7) + 1) / 7;
	const chance = seeded(`diggers ${week}`);
	const first = Math.floor(chance() * STRONGEST);
	const who = (n: number): Person => madeUpAnywhere(1 + ((first + n * STEP) % STRONGEST));
	const scores = new Map<string, number>();
	for (let n = 1; n <= RIVALS; n++)
		scores.set(who(n).uid, 2 * Math.round((BEST * n ** -FALL * (0.9 + chance() * 0.2) * share) / 2));
	const scoreOf = ({ uid, account }: Person): number => weekIn(account, week)?.score ?? scores.get(uid) ?? 0;
	return ranking(scoreOf, 1, undefined, { count: RIVALS, who });
}

export function placeOf({ uid }: Account, ranks = rankingOf(thisWeek())): { rank: number; score: number } {
	const { rank = 0, score = 0 } = ranks.find((one) => one.uid === uid) ?? {};
	return { rank, score };
}

handle("4806", (account) => ({ isReceive: waitingOf(account) ? 1 : 0, ...placeOf(account) }));

handle("4804", (account, { startRank = 1, endRank = 1 }) => {
	const waiting = waitingOf(account);
	const ranks = rankingOf(waiting?.week ?? thisWeek());
	const rolepitrank = ranks
		.filter(({ rank }) => rank >= startRank && rank <= endRank)
		.map(({ name, rank, score, serverId }) => ({ rolename: name, rank, score, serverId }));
	return { isweek: waiting ? 0 : 1, ...placeOf(account, ranks), rolepitrank };
});

handle("4805", (account) => {
	const waiting = waitingOf(account);
	const band = waiting && bandOf(placeOf(account, rankingOf(waiting.week)).rank);
	if (!waiting || !band) return REFUSED;
	const [rankReward, scoreReward] = [band.rankreward, waiting.score >= int(band.score) ? band.scorereward : ""];
	waiting.isClaimed = true;
	grant(account, `${rankReward};${scoreReward}`);
	return { rankReward, scoreReward };
});
