/** The carnival's three tables. */
import { accessor, type ConfigRow, int } from "#cfg/table";
import { getItemListByStr, type ItemRecord } from "#model/items";

export const LAST_DAY = 7;
/** The login row of the last day's second gift, one of four heroes. */
export const HERO_CHOICE = 8;
export const HEROES_OFFERED = 4;
/** Days after the last one on which rewards can still be claimed. */
export const CLAIM_DAYS = 3;

export type LoginRow = ConfigRow<"zeph_activity_login">;
export type TaskRow = ConfigRow<"zeph_activity_task">;

const tasks = accessor("zeph_activity_task");
const logins = accessor("zeph_activity_login");
const titles = accessor("zeph_activity_task_title");

const standsAt =
	(day: number, isLeft: boolean) =>
	({ leixing, leixingzy }: { leixing: string; leixingzy: string }): boolean =>
		int(leixing) === day && int(leixingzy) === (isLeft ? 1 : 2);

export const Day7Manager = {
	getActivityRewardById: tasks,
	getActivityRewardListByInfo: (day: number, isLeft: boolean): TaskRow[] => tasks.all().filter(standsAt(day, isLeft)),

	getLoginRewardById: logins,
	/** Of whom the last day brings one. */
	heroesOffered: (): ItemRecord[] => getItemListByStr(logins(HERO_CHOICE)?.denglujiangli).slice(0, HEROES_OFFERED),
	getLoginRewardNum: (): number => logins.all().length,
	getLoginRewardListByDay: (day: number): LoginRow[] =>
		(day < LAST_DAY ? [day] : [day, day + 1]).flatMap((id) => logins(id) ?? []),

	getActivityInfoById: titles,
	getActivityInfoByType: (day: number, isLeft: boolean) => titles.all().find(standsAt(day, isLeft)),
};
