/**
 * The seven-day carnival, which counts from the day on which the role was made. A task's `wanchengtiaojian` is a measure,
 * as the quests have them, and its goal: "cities,6".
 */
import { entries, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DAY7_STATE } from "#model/day7/carnival";
import { CLAIM_DAYS, Day7Manager, HERO_CHOICE, HEROES_OFFERED, LAST_DAY, type TaskRow } from "#model/day7/day7-manager";
import { MSG_RESULT_SALES } from "#msg/sales";
import { type Account, beforeRecord, complete, everyDay, FILLED, fill } from "../accounts";
import { clock, dayOf, startOfDay } from "../clock";
import { goodsOf, grant, payIngots, rewardString } from "../goods";
import { handle, REFUSED } from "../handlers";
import { paidSince } from "../ledger";
import { sendUnclaimed } from "./rewards";
import { measured } from "./tasks";

declare module "../accounts" {
	interface Account {
		/** The ids of what was claimed or bought. `final`: how far each task had come when the last day ended. */
		carnival: Record<"logins" | "recharges" | "tasks" | "bags", number[]> & { final?: Record<string, number> };
	}
}

const { OVER, NO_INGOTS } = MSG_RESULT_SALES;
/** The filled account is always in the middle of it. */
const FILLED_DAY = 4;

const firstDayOf = ({ uid, role }: Account): number =>
	uid === FILLED ? dayOf(clock.now()) - FILLED_DAY + 1 : dayOf(role.roleinfo.creattime);
const dayFor = (account: Account): number => dayOf(clock.now()) - firstDayOf(account) + 1;
const endFor = (account: Account): number => startOfDay(firstDayOf(account) + LAST_DAY);
const isOpen = (account: Account): boolean => dayFor(account) <= LAST_DAY + CLAIM_DAYS;
const hasCome = (account: Account, day: number, today = dayFor(account)): boolean => Math.min(day, LAST_DAY) <= today;
const recharged = (account: Account): number => paidSince(account, startOfDay(firstDayOf(account)), endFor(account));

function standing(account: Account, { id, wanchengtiaojian }: TaskRow) {
	const [measure = "", goal] = entries(wanchengtiaojian, ",");
	const { tasks, final } = account.carnival;
	if (tasks.includes(int(id))) return { goal, count: int(goal), state: DAY7_STATE.STATE_GOTTEN };
	const count = Math.min(int(goal), final?.[id] ?? measured(account, measure));
	return { goal, count, state: count < int(goal) ? DAY7_STATE.STATE_CANNOT_GET : DAY7_STATE.STATE_CAN_GET };
}

const tasksOf = (account: Account, today?: number): TaskRow[] =>
	Day7Manager.getActivityRewardById.all().filter(({ leixing }) => hasCome(account, int(leixing), today));

complete((account) => {
	account.carnival ??= { logins: [], recharges: [], tasks: [], bags: [] };
});
fill((account) => {
	account.carnival = { logins: [1, 2, 3], recharges: [], tasks: [], bags: [1, 2] };
	const done = tasksOf(account).filter(({ leixing }) => int(leixing) <= 2);
	account.carnival.tasks = done.map(({ id }) => int(id));
});
everyDay((account) => {
	if (dayFor(account) <= LAST_DAY || !isOpen(account)) return;
	account.carnival.final ??= Object.fromEntries(tasksOf(account).map((row) => [row.id, standing(account, row).count]));
});

/** What he had earned by his last day here, and not claimed. */
function leftBy(account: Account, lastDay: number): string[] {
	const logins = Day7Manager.getLoginRewardById
		.all()
		.filter(({ id }) => hasCome(account, int(id), lastDay) && !account.carnival.logins.includes(int(id)));
	const tasks = tasksOf(account, lastDay).filter((row) => standing(account, row).state === DAY7_STATE.STATE_CAN_GET);
	return [
		// Of the heroes, the first.
		...logins.map(({ id, denglujiangli: gift }) => (int(id) === HERO_CHOICE ? (entries(gift)[0] ?? "") : gift)),
		...tasks.map(({ jianglineirong }) => jianglineirong),
	];
}
everyDay((account, days) => {
	const lastDay = dayFor(account) - days;
	if (!isOpen(account) && lastDay <= LAST_DAY + CLAIM_DAYS)
		sendUnclaimed(account, STRID.DAY7_TITLE, leftBy(account, lastDay));
});
beforeRecord((account) => {
	account.role.roleinfo.isSevenday = isOpen(account) ? 1 : 0;
});

handle("3011", (account) => {
	if (!isOpen(account)) return OVER;
	const { logins, recharges, bags } = account.carnival;
	const tasks = tasksOf(account).map((row) => {
		const { goal, count, state } = standing(account, row);
		return [row.id, 0, goal, count, state].join();
	});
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
	if (!rewards || taken.includes(id)) return REFUSED;
	if (price > 0 && !payIngots(account, price)) return NO_INGOTS;
	taken.push(id);
	grant(account, rewards);
	return {};
}

const dayRow = (account: Account, id: number) => (hasCome(account, id) ? Day7Manager.getLoginRewardById(id) : null);

handle("3012", (account, { id = 0, rewardid }) => {
	const gifts = goodsOf(dayRow(account, id)?.denglujiangli ?? "");
	const given = id === HERO_CHOICE ? gifts.slice(0, HEROES_OFFERED).filter((hero) => hero.id === rewardid) : gifts;
	return take(account, account.carnival.logins, id, rewardString(given));
});

handle("3013", (account, { id = 0 }) => {
	const row = dayRow(account, id);
	const isReached = row && recharged(account) >= int(row.chongzhijiner);
	return take(account, account.carnival.recharges, id, isReached ? row.chongzhijiangli : undefined);
});

handle("3014", (account, { id = 0 }) => {
	const row = tasksOf(account).find((task) => int(task.id) === id);
	const isDone = row && standing(account, row).state === DAY7_STATE.STATE_CAN_GET;
	return take(account, account.carnival.tasks, id, isDone ? row.jianglineirong : undefined);
});

handle("3015", (account, { id = 0 }) => {
	const row = id === HERO_CHOICE ? null : dayRow(account, id);
	return take(account, account.carnival.bags, id, row?.banjiangqianggou, int(row?.qianggouxianjia));
});
