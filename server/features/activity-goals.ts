/** The hub's lists of goals: of the feature whose turn it is, of power, and of days on which the player came. */
import type { response3001 } from "#cfg/messages.gen";
import type { ActivityData } from "#model/activity/activity-data";
import { ActivityType } from "#model/activity/activity-type";
import {
	type ActivityGoalRow,
	getActivityInfoById,
	getFunctionActivityInfoById,
	getRedTankLoginInfo,
	getSevenDayLoginInfo,
	getZhanLiTiShengInfo,
} from "#model/activity/goals";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import {
	MSG_AWARD_GONGNENG,
	MSG_AWARD_REDTANKLOGIN,
	MSG_AWARD_SEVENDAYLOGIN,
	MSG_ID_ACTIVE_FIGHT_REV,
	MSG_RESULT_ACTIVITY,
} from "#msg/activity-claims";
import { type Account, beforeRecord, complete, everyDay, FILLED, fill } from "../accounts";
import { stateOfRun } from "../calendar";
import { clock, dayOf, startOfDay } from "../clock";
import { type Turn, turnOf, turnSince } from "../double-drop";
import { weighHeroes } from "../fights/fight";
import { handle } from "../handlers";
import { ageOf, asTold, chosenOf, claim } from "./activity-claims";
import { sendUnclaimed } from "./rewards";

declare module "../accounts" {
	interface Account {
		/** The goals of power that were claimed. */
		powerGoals: number[];
	}
}

/** Under these names an account keeps what it has done in the present run. */
const [GOALS, SEVEN_DAYS, RED_HERO_DAYS] = ["hub goals", "seven-day login", "red-hero login"] as const;
const WEEK_DAYS = 7;
/** The days of a role's life on which a red hero can be earned. */
const RED_HERO = { from: 3, until: 16 };

// ---- the feature whose turn it is

interface Goals {
	/** How often the deed had been done when its turn came. */
	before: number;
	claimed: number[];
}

const done = (counts: Account["deeds"]["ever"], { deed }: Turn): number => (deed && counts[deed]) || 0;

function goalsOf(account: Account) {
	const turn = turnOf(account);
	if (!turn) return null;
	const { ever, today } = account.deeds;
	const state = stateOfRun<Goals>(account, GOALS, { run: turn.start }, () => ({
		before: done(ever, turn) - done(today, turn),
		claimed: [],
	}));
	return { turn, state };
}

const toldOfGoals = ({ deeds }: Account, turn: Turn, { before, claimed }: Goals) => ({
	activityid9: turn.id,
	functioncount: done(deeds.ever, turn) - before,
	rewardstr: claimed.join(),
});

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

const sevenDaysOf = (account: Account): Logins => loginsOf(account, SEVEN_DAYS, ageOf(account).week);

function redHeroOf(account: Account): Logins | null {
	const { openday } = ageOf(account);
	const isRunning = account.uid === FILLED || (openday >= RED_HERO.from && openday <= RED_HERO.until);
	return isRunning ? loginsOf(account, RED_HERO_DAYS, 0) : null;
}

const listed = ({ came, claimed }: Logins): string =>
	came.map((_, i) => `${i + 1},${Number(claimed.includes(i + 1))},0`).join(";");
const toldOfWeek = (logins: Logins) => ({
	activityid11: ActivityType.ACTIVITY_QITIANDENGLU,
	sevenreward: listed(logins),
});
const toldOfRedHero = (logins: Logins) => ({
	activityid12: ActivityType.ACTIVITY_HONGJIANGDENGCHANG,
	redreward: listed(logins),
});

// ---- when their time is over

/** Sends what was earned and not claimed; where one thing could be chosen, the first. */
function close(account: Account, key: string, id: number, told: response3001, week?: number): void {
	const { title, listInfo } = asTold(account, told, (data) => getActivityInfoById(id, data), week);
	const left = listInfo.filter(({ state }) => state === CELL_BTN_STATE.REACHED);
	const rewards = left.map(({ rewardArr, chooseType }) => chosenOf(rewardArr, chooseType, 1) ?? "");
	sendUnclaimed(account, title, rewards);
	delete account.runs[key];
}

function closeWhatIsOver(account: Account): void {
	const { [GOALS]: goals, [SEVEN_DAYS]: week, [RED_HERO_DAYS]: redHero } = account.runs;
	const { openday, week: thisWeek } = ageOf(account);
	const turn = goals && turnSince(goals.run);
	if (turn && goals.run !== turnOf(account)?.start)
		close(account, GOALS, turn.id, { activityid9: toldOfGoals(account, turn, goals.state as Goals) });
	if (week && week.run !== thisWeek) {
		const activityid11 = toldOfWeek(week.state as Logins);
		close(account, SEVEN_DAYS, activityid11.activityid11, { activityid11 }, week.run);
	}
	if (redHero && openday > RED_HERO.until) {
		const activityid12 = toldOfRedHero(redHero.state as Logins);
		close(account, RED_HERO_DAYS, activityid12.activityid12, { activityid12 });
	}
}

complete((account) => {
	account.powerGoals ??= [];
});
fill((account) => {
	account.powerGoals = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];
});
everyDay(closeWhatIsOver);
// Deeds and days count whether the player looks at the hub or not.
beforeRecord((account) => {
	goalsOf(account);
	sevenDaysOf(account);
	redHeroOf(account);
});

export function goalsInfo(account: Account): response3001 {
	const { openday, week } = ageOf(account);
	const endOfDay = (day: number): number => startOfDay(dayOf(clock.now()) + day - openday + 1);
	const info: response3001 = {
		activityid11: {
			...toldOfWeek(sevenDaysOf(account)),
			sevenday: openday - (week - 1) * WEEK_DAYS,
			endtime13: endOfDay(week * WEEK_DAYS),
		},
		activityid15: { activityid15: ActivityType.ACTIVITY_ZHANLITISHENG, fightrewardstr: account.powerGoals.join() },
	};
	const [goals, redHero] = [goalsOf(account), redHeroOf(account)];
	if (goals) {
		const { turn, state } = goals;
		info.activityid9 = { ...toldOfGoals(account, turn, state), endtime11: turn.end };
	}
	if (redHero) info.activityid12 = { ...toldOfRedHero(redHero), endtime14: endOfDay(RED_HERO.until) };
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

handle(MSG_AWARD_GONGNENG, (account, { goal }) => {
	const claimed = goalsOf(account)?.state.claimed;
	if (!claimed) return MSG_RESULT_ACTIVITY.NOT_RUNNING;
	const rows = (data: ActivityData) => getFunctionActivityInfoById(data.Activityid11, data);
	return take(account, rows, claimed, goal) ?? { functionreward: claimed.join() };
});

handle(MSG_ID_ACTIVE_FIGHT_REV, (account, { fightid }) => {
	weighHeroes(account);
	const { powerGoals } = account;
	return take(account, getZhanLiTiShengInfo, powerGoals, fightid) ?? { fightrewardstr: powerGoals.join() };
});

handle(MSG_AWARD_SEVENDAYLOGIN, (account, { id, rewardid }) => {
	const logins = sevenDaysOf(account);
	return take(account, getSevenDayLoginInfo, logins.claimed, id, rewardid) ?? { sevenreward: listed(logins) };
});

handle(MSG_AWARD_REDTANKLOGIN, (account, { day, rewardid }) => {
	const logins = redHeroOf(account);
	if (!logins) return MSG_RESULT_ACTIVITY.NOT_RUNNING;
	return take(account, getRedTankLoginInfo, logins.claimed, day, rewardid) ?? { redtankreward: listed(logins) };
});
