/**
 * The seven-day carnival, which counts from the day on which the role was made. A task's `wanchengtiaojian` is a measure,
 * as the quests have them, and its goal: "cities,6".
 */
import { entries, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DAY7_STATE } from "#model/day7/carnival";
import {
	CLAIM_DAYS,
	Day7Manager,
	HERO_CHOICE,
	HEROES_OFFERED,
	LAST_DAY,
	type LoginRow,
	type TaskRow,
} from "#model/day7/day7-manager";
import {
	MSG_ID_DAY7_BUY_ITEM,
	MSG_ID_DAY7_CHARGE_REWARD,
	MSG_ID_DAY7_GET_DAILY,
	MSG_ID_DAY7_GET_REWARD,
	MSG_ID_DAY7_INFO,
} from "#msg/day7";
import { MSG_RESULT_SALES } from "#msg/sales";
import { type Account, beforeRecord, complete, everyDay, FILLED, fill } from "../accounts";
import { clock, dayOf, startOfDay } from "../clock";
import { goodsOf, grant, payIngots, rewardString } from "../goods";
import { handle, REFUSED } from "../handlers";
import { paidSince } from "../ledger";
import { sendUnclaimed } from "./rewards";
import { measured } from "./tasks";

/**
 * Reckons the carnival's day from the role's first day and opens gifts, recharge rewards, tasks
 * and bargains as their days come. What was taken is kept as ids in `carnival`, and the claim and
 * purchase requests add to it through `take`. The daily steps freeze the tasks once the last day
 * is over, and send on what was left unclaimed once the claiming days are over too. That delivery
 * needs `seen` from before the present visit, which `beforeRecord` then overwrites.
 */
declare module "../accounts" {
	interface Account {
		/**
		 * The ids of what was claimed or bought. `final`: how far each task had come when the last day ended. `seen`: the
		 * day on which the player came last.
		 */
		carnival: Record<"logins" | "recharges" | "tasks" | "bags", number[]> & {
			final?: Record<string, number>;
			seen: number;
		};
	}
}

const { OVER, NO_INGOTS } = MSG_RESULT_SALES;
/** The filled account is always in the middle of it. */
const FILLED_DAY = 4;

/**
 * For the filled account the first day moves along with the clock: it is always three days ago,
 * which makes today day 4.
 */
const firstDayOf = ({ uid, role }: Account): number =>
	uid === FILLED ? dayOf(clock.now()) - FILLED_DAY + 1 : dayOf(role.roleinfo.creattime);
/**
 * Days count from 1, so the day on which the role was made is day 1.
 */
const dayFor = (account: Account, time = clock.now()): number => dayOf(time) - firstDayOf(account) + 1;
/**
 * The first moment after the last day. With a first day of 100 and a `LAST_DAY` of 7, it is the
 * start of day 107.
 */
const endFor = (account: Account): number => startOfDay(firstDayOf(account) + LAST_DAY);
/**
 * Stays true for the claiming days after the last day, when rewards can still be fetched.
 */
const isOpen = (account: Account): boolean => dayFor(account) <= LAST_DAY + CLAIM_DAYS;
/**
 * Rows numbered beyond the last day open together with it: with a `LAST_DAY` of 7, row 8 opens on
 * day 7.
 */
const hasCome = (account: Account, day: number, today = dayFor(account)): boolean => Math.min(day, LAST_DAY) <= today;
/**
 * Payments made during the claiming days no longer count.
 */
const recharged = (account: Account): number => paidSince(account, startOfDay(firstDayOf(account)), endFor(account));
const hasPaidFor = (account: Account, { chongzhijiner }: LoginRow): boolean => recharged(account) >= int(chongzhijiner);

function standing(account: Account, { id, wanchengtiaojian }: TaskRow) {
	const [measure = "", goal] = entries(wanchengtiaojian, ",");
	const { tasks, final } = account.carnival;
	// A claimed task shows its full goal, whatever the measure says by now.
	if (tasks.includes(int(id))) return { goal, count: int(goal), state: DAY7_STATE.STATE_GOTTEN };
	// The frozen count, where there is one, goes before the live measure. Nine cities against a
	// goal of six show as 6.
	const count = Math.min(int(goal), final?.[id] ?? measured(account, measure));
	return { goal, count, state: count < int(goal) ? DAY7_STATE.STATE_CANNOT_GET : DAY7_STATE.STATE_CAN_GET };
}

const tasksOf = (account: Account, today?: number): TaskRow[] =>
	Day7Manager.getActivityRewardById.all().filter(({ leixing }) => hasCome(account, int(leixing), today));

complete((account) => {
	account.carnival ??= { logins: [], recharges: [], tasks: [], bags: [], seen: 1 };
	// Taken from the account's own day and not from now, so that an absence since then is still
	// noticed.
	account.carnival.seen ??= dayFor(account, Date.parse(account.day));
});
fill((account) => {
	// Tasks of the first two days count as claimed. With three of four gifts taken, the filled
	// account still has something to fetch.
	const done = tasksOf(account).filter(({ leixing }) => int(leixing) <= 2);
	Object.assign(account.carnival, { logins: [1, 2, 3], tasks: done.map(({ id }) => int(id)), bags: [1, 2] });
});
everyDay((account) => {
	if (dayFor(account) <= LAST_DAY || !isOpen(account)) return;
	// Set only once, on the first daily step after the last day; later progress changes nothing.
	// While it is being built `final` is still missing, so `standing` measures live.
	account.carnival.final ??= Object.fromEntries(tasksOf(account).map((row) => [row.id, standing(account, row).count]));
});

/** Claims what he had earned by the last day on which he came. */
function takeLeft(account: Account, lastDay: number): string[] {
	const { logins, recharges, tasks } = account.carnival;
	// Goes by the last visit and not by today: who last came on day 3 gets the gifts of days 1 to
	// 3.
	const days = Day7Manager.getLoginRewardById.all().filter(({ id }) => hasCome(account, int(id), lastDay));
	const gifts = days.filter(({ id }) => !logins.includes(int(id)));
	const paid = days.filter((row) => !recharges.includes(int(row.id)) && hasPaidFor(account, row));
	const done = tasksOf(account, lastDay).filter((row) => standing(account, row).state === DAY7_STATE.STATE_CAN_GET);
	// The ids are noted only after all three selections, because these read the same lists to
	// leave out what was claimed before.
	logins.push(...gifts.map(({ id }) => int(id)));
	recharges.push(...paid.map(({ id }) => int(id)));
	tasks.push(...done.map(({ id }) => int(id)));
	return [
		// Of the heroes, the first.
		...gifts.map(({ id, denglujiangli: gift }) => (int(id) === HERO_CHOICE ? (entries(gift)[0] ?? "") : gift)),
		...paid.map(({ chongzhijiangli }) => chongzhijiangli),
		...done.map(({ jianglineirong }) => jianglineirong),
	];
}
everyDay((account) => {
	const { seen } = account.carnival;
	// Happens once: the visit that triggers it moves `seen` past the limit. Who last came within
	// the claiming days gets the delivery on returning after them.
	if (!isOpen(account) && seen <= LAST_DAY + CLAIM_DAYS)
		sendUnclaimed(account, STRID.DAY7_TITLE, takeLeft(account, seen));
});
beforeRecord((account) => {
	account.role.roleinfo.isSevenday = isOpen(account) ? 1 : 0;
	account.carnival.seen = dayFor(account);
});

handle(MSG_ID_DAY7_INFO, (account) => {
	if (!isOpen(account)) return OVER;
	const { logins, recharges, bags } = account.carnival;
	const tasks = tasksOf(account).map((row) => {
		const { goal, count, state } = standing(account, row);
		// A task becomes `id,0,goal,count,state`, so 4 of 6 cities for task 12 begins with
		// "12,0,6,4".
		return [row.id, 0, goal, count, state].join();
	});
	// `time` is in milliseconds and falls below zero during the claiming days.
	return {
		time: String(endFor(account) - clock.now()),
		day: dayFor(account),
		loginreward: logins.join(";"),
		activityrmb: recharged(account),
		payreward: recharges.join(";"),
		activitytask: tasks.join(";"),
		shopbuy: bags.join(";"),
	};
});

/** Each thing is had once. `rewards` is undefined for what is not the player's to take. */
function take(account: Account, taken: number[], id: number, rewards: string | undefined, price = 0) {
	if (!isOpen(account)) return OVER;
	// Comes before the payment, so asking again for something already bought costs nothing.
	if (!rewards || taken.includes(id)) return REFUSED;
	if (price > 0 && !payIngots(account, price)) return NO_INGOTS;
	// `taken` is the account's own list, so this push is what records the claim.
	taken.push(id);
	grant(account, rewards);
	return {};
}

/**
 * A day that has not come gives no row, and `take` then refuses for want of rewards.
 */
const dayRow = (account: Account, id: number) => (hasCome(account, id) ? Day7Manager.getLoginRewardById(id) : null);

handle(MSG_ID_DAY7_GET_DAILY, (account, { id = 0, rewardid }) => {
	const gifts = goodsOf(dayRow(account, id)?.denglujiangli ?? "");
	// On the day of the choice only the hero asked for is given, and only if he is among the first
	// `HEROES_OFFERED`.
	const given = id === HERO_CHOICE ? gifts.slice(0, HEROES_OFFERED).filter((hero) => hero.id === rewardid) : gifts;
	return take(account, account.carnival.logins, id, rewardString(given));
});

handle(MSG_ID_DAY7_CHARGE_REWARD, (account, { id = 0 }) => {
	const row = dayRow(account, id);
	// A row not yet paid for passes `undefined` on, which `take` refuses.
	const isReached = row && hasPaidFor(account, row);
	return take(account, account.carnival.recharges, id, isReached ? row.chongzhijiangli : undefined);
});

handle(MSG_ID_DAY7_GET_REWARD, (account, { id = 0 }) => {
	// Searches only tasks whose day has come, so the id of a later one finds nothing.
	const row = tasksOf(account).find((task) => int(task.id) === id);
	const isDone = row && standing(account, row).state === DAY7_STATE.STATE_CAN_GET;
	return take(account, account.carnival.tasks, id, isDone ? row.jianglineirong : undefined);
});

handle(MSG_ID_DAY7_BUY_ITEM, (account, { id = 0 }) => {
	// The day of the hero choice has no bargain, so its id is refused even though it has a row.
	const row = id === HERO_CHOICE ? null : dayRow(account, id);
	return take(account, account.carnival.bags, id, row?.banjiangqianggou, int(row?.qianggouxianjia));
});
