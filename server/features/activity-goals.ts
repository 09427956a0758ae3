/** The hub's lists of goals: of the feature whose turn it is, of power, and of days on which the player came. */
import type { response3001 } from "#cfg/messages.gen";
import type { ActivityData } from "#model/activity/activity-data";
import { ActivityType } from "#model/activity/activity-type";
import {
	type ActivityGoalRow,
	getFunctionActivityInfoById,
	getRedTankLoginInfo,
	getSevenDayLoginInfo,
	getZhanLiTiShengInfo,
} from "#model/activity/goals";
import { MSG_RESULT_ACTIVITY } from "#msg/activity-claims";
import { type Account, beforeRecord, complete, everyDay, FILLED, fill } from "../accounts";
import { stateOfRun } from "../calendar";
import { clock, dayOf, startOfDay } from "../clock";
import { turnOf } from "../double-drop";
import { weighHeroes } from "../fights/fight";
import { handle } from "../handlers";
import { ageOf, asTold, claim } from "./activity-claims";

declare module "../accounts" {
	interface Account {
		/** The goals of power that were claimed. */
		powerGoals: number[];
	}
}

const WEEK_DAYS = 7;
/** The days of a role's life on which a red hero can be earned. */
const RED_HERO = { from: 3, until: 16 };

// ---- the feature whose turn it is

function goalsOf(account: Account) {
	const turn = turnOf(account);
	if (!turn) return null;
	const done = (counts: Account["deeds"]["ever"]): number => (turn.deed && counts[turn.deed]) || 0;
	const { ever, today } = account.deeds;
	const state = stateOfRun(account, "hub goals", { run: turn.start }, () => ({
		before: done(ever) - done(today),
		claimed: [] as number[],
	}));
	return { turn, count: done(ever) - state.before, claimed: state.claimed };
}

// ---- logins

interface Logins {
	/** The days of the role's life on which the player came. */
	came: number[];
	claimed: number[];
}

/** Today counts. */
function loginsOf(account: Account, key: string, run: number): Logins {
	const logins = stateOfRun<Logins>(account, key, { run }, () => ({ came: [], claimed: [] }));
	const { openday } = ageOf(account);
	if (!logins.came.includes(openday) && logins.came.length < WEEK_DAYS) logins.came.push(openday);
	return logins;
}

const sevenDaysOf = (account: Account): Logins => loginsOf(account, "seven-day login", ageOf(account).week);

function redHeroOf(account: Account): Logins | null {
	const { openday } = ageOf(account);
	const isRunning = account.uid === FILLED || (openday >= RED_HERO.from && openday <= RED_HERO.until);
	return isRunning ? loginsOf(account, "red-hero login", 0) : null;
}

const listed = ({ came, claimed }: Logins): string =>
	came.map((_, i) => `${i + 1},${Number(claimed.includes(i + 1))},0`).join(";");

complete((account) => {
	account.powerGoals ??= [];
});
fill((account) => {
	account.powerGoals = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];
});
// Deeds and days count whether the player looks at the hub or not.
everyDay((account) => void goalsOf(account));
beforeRecord((account) => {
	sevenDaysOf(account);
	redHeroOf(account);
});

export function goalsInfo(account: Account): response3001 {
	const { openday, week } = ageOf(account);
	const endOfDay = (day: number): number => startOfDay(dayOf(clock.now()) + day - openday + 1);
	const info: response3001 = {
		activityid11: {
			activityid11: ActivityType.ACTIVITY_QITIANDENGLU,
			sevenday: openday - (week - 1) * WEEK_DAYS,
			sevenreward: listed(sevenDaysOf(account)),
			endtime13: endOfDay(week * WEEK_DAYS),
		},
		activityid15: { activityid15: ActivityType.ACTIVITY_ZHANLITISHENG, fightrewardstr: account.powerGoals.join() },
	};
	const [goals, redHero] = [goalsOf(account), redHeroOf(account)];
	if (goals) {
		const { turn, count, claimed } = goals;
		info.activityid9 = { activityid9: turn.id, functioncount: count, rewardstr: claimed.join(), endtime11: turn.end };
	}
	if (redHero) {
		const activityid12 = ActivityType.ACTIVITY_HONGJIANGDENGCHANG;
		info.activityid12 = { activityid12, redreward: listed(redHero), endtime14: endOfDay(RED_HERO.until) };
	}
	return info;
}

/** Gives a row's reward and notes it among those that were `claimed`, or says why not. */
function take(
	account: Account,
	rows: (data: ActivityData) => ActivityGoalRow[],
	claimed: number[],
	id = 0,
	choice = 0,
): number | null {
	const row = asTold(account, goalsInfo(account), rows).find((one) => one.id === id);
	const refusal = claim(account, row, choice);
	if (refusal === null) claimed.push(id);
	return refusal;
}

handle("3021", (account, { goal }) => {
	const claimed = goalsOf(account)?.claimed;
	if (!claimed) return MSG_RESULT_ACTIVITY.NOT_RUNNING;
	const rows = (data: ActivityData) => getFunctionActivityInfoById(data.Activityid11, data);
	return take(account, rows, claimed, goal) ?? { functionreward: claimed.join() };
});

handle("3031", (account, { fightid }) => {
	weighHeroes(account);
	const { powerGoals } = account;
	return take(account, getZhanLiTiShengInfo, powerGoals, fightid) ?? { fightrewardstr: powerGoals.join() };
});

handle("3018", (account, { id, rewardid }) => {
	const logins = sevenDaysOf(account);
	return take(account, getSevenDayLoginInfo, logins.claimed, id, rewardid) ?? { sevenreward: listed(logins) };
});

handle("3020", (account, { day, rewardid }) => {
	const logins = redHeroOf(account);
	if (!logins) return MSG_RESULT_ACTIVITY.NOT_RUNNING;
	return take(account, getRedTankLoginInfo, logins.claimed, day, rewardid) ?? { redtankreward: listed(logins) };
});
