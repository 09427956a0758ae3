/** A score that is counted by the week and ranked over all servers. An ended week waits until its reward is claimed. */
import { type Account, complete, everyWeek } from "./accounts";
import { clock, dayOf, weekOf } from "./clock";
import type { Ranked } from "./people";
import { type Contest, rankingAmongRivals } from "./rivals";

export interface Week {
	week: number;
	score: number;
	isClaimed: boolean;
}

/** The parts of an account that hold weeks with a score, the oldest first. */
type Field = { [Key in keyof Account]-?: Account[Key] extends Week[] ? Key : never }[keyof Account];

interface WeeklyContest extends Contest {
	field: Field;
}

/** A claimed week still counts in the rankings that others have not claimed yet. */
const WEEKS_KEPT = 4;

export const thisWeek = (): number => weekOf(clock.now());

export class WeeklyScores {
	constructor(private readonly contest: WeeklyContest) {
		const { field } = contest;
		complete((account) => {
			account[field] ??= [];
		});
		everyWeek((account) => {
			account[field] = account[field].filter((one) => !one.isClaimed || one.week > thisWeek() - WEEKS_KEPT);
		});
	}

	add(account: Account, score: number, week = thisWeek()): void {
		const known = this.weekIn(account, week);
		if (known) known.score += score;
		else account[this.contest.field].push({ week, score, isClaimed: false });
	}

	waitingOf(account: Account): Week | undefined {
		return account[this.contest.field].find(({ week, isClaimed }) => week < thisWeek() && !isClaimed);
	}

	placeOf({ uid }: Account, week = thisWeek(), ranks = this.rankingOf(week)): { rank: number; score: number } {
		const { rank = 0, score = 0 } = ranks.find((one) => one.uid === uid) ?? {};
		return { rank, score };
	}

	/** Some places and the player's own: of the week that waits for him, or else of the running one. */
	shownTo(account: Account, from: number, to: number) {
		const week = this.waitingOf(account)?.week ?? thisWeek();
		const ranks = this.rankingOf(week);
		const places = ranks
			.filter(({ rank }) => rank >= from && rank <= to)
			.map(({ name, rank, score, serverId }) => ({ rolename: name, rank, score, serverId }));
		return { isweek: Number(week === thisWeek()), ...this.placeOf(account, week, ranks), places };
	}

	/** Another player's account may be older than the contest. */
	private weekIn(account: Account, week: number): Week | undefined {
		return account[this.contest.field]?.find((one) => one.week === week);
	}

	rankingOf(week: number): Ranked[] {
		const share = week < thisWeek() ? 1 : ((dayOf(clock.now()) % 7) + 1) / 7;
		const contest = { ...this.contest, seed: `${this.contest.seed} ${week}` };
		return rankingAmongRivals(contest, share, (account) => this.weekIn(account, week)?.score);
	}
}
