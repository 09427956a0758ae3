/** The spring festival: four ladders of goals, and an exchange for its two tokens. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord, itemType, type Thing } from "#model/items";
import { Lists } from "#model/lists";
import { festivals, numbersOf, type SpringData } from "./records";

export const SPRINGACTIVITY_ID = { LOGIN: 1, SINGLEPAY: 2, TOTALPAY: 3, FUNCTION: 4 } as const;
export const ACHIEVE_TYPE = { NOTACHIEVE: 1, CANREWARD: 2, HAVEREWARD: 3 } as const;
export const SPRINGITEM_SILVER_ID = 70166;
export const SPRINGITEM_GOLD_ID = 70167;

type AchieveType = (typeof ACHIEVE_TYPE)[keyof typeof ACHIEVE_TYPE];
type ShowInfo = ConfigRow<"zeph_activity_holiday_creat">;

/**
 * Rows start with zero counts and NOTACHIEVE, and the set...AchieveInfo methods then write the
 * player's state into them in place.
 */
export interface SpringGoalRow {
	/** A value of `SPRINGACTIVITY_ID`. */
	activityType: number;
	functionId: number;
	/** The goal: a day, the amount of one recharge, of all recharges, or a count. */
	limit: number;
	/**
	 * How many gifts a single-recharge goal gives at most. The other three ladders don't consult
	 * it for their state.
	 */
	allCanGetNum: number;
	havePayNum: number;
	haveGetNum: number;
	/**
	 * Written by climb, so it stays 0 in the rows for logins and single recharges.
	 */
	progress: number;
	achieveType: AchieveType;
	rewardsArr: ItemRecord[];
	/** A value of `GETREWARDS_TYPE`. */
	getType: number;
	/**
	 * Null when no row of the display table matches both the type and the function.
	 */
	showInfo: ShowInfo | null;
}
export type SpringGoalLists = Record<"loginArr" | "singlePayArr" | "totalPayArr" | "functionArr", SpringGoalRow[]>;

export interface SpringExchangeRow {
	id: number;
	exchangeTimes: number;
	haveExchangeTimes: number;
	reward: Thing;
	cost: Thing;
}

const { NOTACHIEVE, CANREWARD, HAVEREWARD } = ACHIEVE_TYPE;
/**
 * The order of display is spelled out because the numbers of the states would put unfinished goals
 * before claimable ones.
 */
const GOAL_ORDER = [CANREWARD, NOTACHIEVE, HAVEREWARD];

const spring = (): SpringData => festivals().spring;
/**
 * A missing day or day 0 offers nothing, whatever the list of days holds.
 */
const isOfferedOn = (day: number | undefined, days: string): boolean => !!day && Lists.isValueInStr(days, day);
const hasClaimable = (rows: readonly SpringGoalRow[]): boolean => rows.some((row) => row.achieveType === CANREWARD);
const isUsedUp = (row: SpringExchangeRow): boolean => row.haveExchangeTimes >= row.exchangeTimes;
const isOwned = ({ id, num }: Thing): boolean => DataManager.roleBaseInfo.getItemNumByItemId(id) >= num;

/**
 * Reads the first entry as type, id and number; whatever is absent becomes 0.
 */
function thingOf(entry: string): Thing {
	const [type = 0, id = 0, num = 0] = numbersOf(entry)[0] ?? [];
	return { type: itemType(type), id, num };
}

/**
 * Progress is tested before the claim, so a goal not yet reached shows as unachieved even if it is
 * marked claimed. With a limit of 500, 300 gives NOTACHIEVE, and 500 gives CANREWARD or, once
 * claimed, HAVEREWARD.
 */
function climb(row: SpringGoalRow, progress: number, isClaimed: boolean): void {
	row.progress = progress;
	if (progress < row.limit) row.achieveType = NOTACHIEVE;
	else row.achieveType = isClaimed ? HAVEREWARD : CANREWARD;
}

/** Only a lack of the two tokens moves a row back. */
function groupOf(row: SpringExchangeRow): number {
	// Tested first, so a row that is used up goes last even when its tokens are lacking too.
	if (isUsedUp(row)) return 2;
	return [SPRINGITEM_SILVER_ID, SPRINGITEM_GOLD_ID].includes(row.cost.id) && !isOwned(row.cost) ? 1 : 0;
}

/**
 * The getBase... methods make new rows from the tables, the set... methods fill them from the
 * server's record, and goals and exchanges join the two steps. Sorting is left to the caller.
 */
export const SpringActivityManager = {
	get serverData(): SpringData {
		return spring();
	},

	// ---- goals

	/** The goals of the current day, none of them achieved. */
	getBaseSpringActivityInfo({ openday } = spring()): SpringGoalLists {
		// Each call makes new row objects, so the setters can write into them without changing the
		// table's rows or lists handed out earlier.
		const rows = DataManager.getBaseHolidayInfoById
			.all()
			.filter(({ dijitian }) => isOfferedOn(openday, dijitian))
			.map(
				(row): SpringGoalRow => ({
					activityType: int(row.type),
					functionId: int(row.gntype),
					limit: int(row.mubiao),
					allCanGetNum: int(row.czcishu),
					havePayNum: 0,
					haveGetNum: 0,
					progress: 0,
					achieveType: NOTACHIEVE,
					rewardsArr: getItemListByStr(row.rewards),
					getType: int(row.lingqu),
					showInfo: SpringActivityManager.getActivityUIInfo(int(row.type), int(row.gntype)),
				}),
			);
		// Filtering keeps the table's order within each ladder; a row of any other type lands in
		// none of the four.
		const of = (kind: number): SpringGoalRow[] => rows.filter(({ activityType }) => activityType === kind);
		const { LOGIN, SINGLEPAY, TOTALPAY, FUNCTION } = SPRINGACTIVITY_ID;
		return { loginArr: of(LOGIN), singlePayArr: of(SINGLEPAY), totalPayArr: of(TOTALPAY), functionArr: of(FUNCTION) };
	},

	getActivityUIInfo: (kind: number, functionId: number): ShowInfo | null =>
		DataManager.getBaseHolidayCreatInfoById
			.all()
			.find(({ type, gntype }) => int(type) === kind && int(gntype) === functionId) ?? null,

	setLoginAchieveInfo(rows: SpringGoalRow[], { holidaylogin } = spring()): SpringGoalRow[] {
		// Entries need both a day and a flag: "3,0" makes the goal of day 3 claimable, "3,1"
		// claimed. Without the minimum of two, a bare "3" would have no flag and pass for claimed.
		const logins = numbersOf(holidaylogin, 2);
		for (const row of rows) {
			const login = logins.findLast(([day]) => day === row.limit);
			if (!login) row.achieveType = NOTACHIEVE;
			else row.achieveType = login[1] === 0 ? CANREWARD : HAVEREWARD;
		}
		return rows;
	},

	setSinglePayAchieveInfo(rows: SpringGoalRow[], { holidaysingle } = spring()): SpringGoalRow[] {
		// The amount is the third of the five numbers, followed by the recharges made and the
		// gifts taken. Shorter entries are dropped.
		const counted = numbersOf(holidaysingle, 5);
		for (const row of rows) {
			row.achieveType = NOTACHIEVE;
			const entry = counted.findLast(([, , amount]) => amount === row.limit);
			if (!entry) continue;
			const [, , , paid = 0, got = 0] = entry;
			row.havePayNum = paid;
			row.haveGetNum = got;
			// The limit comes before the comparison: with 2 gifts allowed, 3 paid and 2 taken is
			// finished, though paid exceeds taken. 1 paid and 1 taken stays NOTACHIEVE, since
			// another recharge can still earn a gift.
			if (got >= row.allCanGetNum) row.achieveType = HAVEREWARD;
			else if (paid > got) row.achieveType = CANREWARD;
		}
		return rows;
	},

	setTotalPayAchieveInfo(rows: SpringGoalRow[], { holidaytotalpay = 0, holidaytotal } = spring()): SpringGoalRow[] {
		for (const row of rows) climb(row, holidaytotalpay, Lists.isValueInStr(holidaytotal, row.limit));
		return rows;
	},

	/** The rows of a day are one ladder: that of the first row's function. */
	setFunctionAchieveInfo(rows: SpringGoalRow[], { functioncount, functionreward } = spring()): SpringGoalRow[] {
		// Gives the second number of each entry that begins with the first row's function. With no
		// rows that function is undefined and matches nothing.
		const valuesIn = (text: string | undefined): number[] =>
			numbersOf(text, 2).flatMap(([kind, value = 0]) => (kind === rows[0]?.functionId ? value : []));
		// Progress is a single number, but claims are one entry per goal. For function 4, "4,12"
		// and "4,5;4,10" mean a progress of 12 with goals 5 and 10 claimed; a goal of 12 is then
		// claimable and one of 20 is open.
		const [progress = 0] = valuesIn(functioncount);
		const claimed = valuesIn(functionreward);
		for (const row of rows) climb(row, progress, claimed.includes(row.limit));
		return rows;
	},

	/** The goals of the current day with their states, in the order of the table. */
	goals(data = spring()): SpringGoalLists {
		// The same data goes to every step, so the day that picks the rows and the counts that
		// fill them come from one record.
		const lists = SpringActivityManager.getBaseSpringActivityInfo(data);
		SpringActivityManager.setLoginAchieveInfo(lists.loginArr, data);
		SpringActivityManager.setSinglePayAchieveInfo(lists.singlePayArr, data);
		SpringActivityManager.setTotalPayAchieveInfo(lists.totalPayArr, data);
		SpringActivityManager.setFunctionAchieveInfo(lists.functionArr, data);
		return lists;
	},

	sortByLimit: (one: SpringGoalRow, other: SpringGoalRow): number => one.limit - other.limit,
	// Each filter yields a new array, so sorting in place leaves the caller's rows in their order.
	sortActivityList: (rows: readonly SpringGoalRow[]): SpringGoalRow[] =>
		GOAL_ORDER.flatMap((state) =>
			rows.filter(({ achieveType }) => achieveType === state).sort(SpringActivityManager.sortByLimit),
		),

	// ---- the exchange

	/** What is offered on the current day, none of it taken. */
	getBaseSpringExchangeInfo: ({ exchangeopenday } = spring()): SpringExchangeRow[] =>
		DataManager.getBaseHolidayExchangeInfoById
			.all()
			.filter(({ dhtianshu }) => isOfferedOn(exchangeopenday, dhtianshu))
			.map((row) => ({
				id: int(row.id),
				exchangeTimes: int(row.sycishu),
				haveExchangeTimes: 0,
				reward: thingOf(row.duihuan),
				cost: thingOf(row.xiaohao),
			})),

	setSpringExchangeInfo(rows: SpringExchangeRow[], { exchangestr } = spring()): SpringExchangeRow[] {
		// "7,2" means that the exchange with id 7 was made twice. The last entry for an id wins,
		// and a row without one keeps the count it had.
		const made = numbersOf(exchangestr, 2);
		for (const row of rows)
			row.haveExchangeTimes = made.findLast(([id]) => id === row.id)?.[1] ?? row.haveExchangeTimes;
		return rows;
	},

	/** The exchanges of the current day with their counts, in the order of the table. */
	exchanges: (data = spring()): SpringExchangeRow[] =>
		SpringActivityManager.setSpringExchangeInfo(SpringActivityManager.getBaseSpringExchangeInfo(data), data),

	sortById: (one: SpringExchangeRow, other: SpringExchangeRow): number => one.id - other.id,
	// Exchanges still open come first, then those short of silver or gold tokens, then used-up
	// ones, each group by id. The result is a new array.
	sortSpringExchangeList: (rows: readonly SpringExchangeRow[]): SpringExchangeRow[] =>
		rows.toSorted((one, other) => groupOf(one) - groupOf(other) || SpringActivityManager.sortById(one, other)),

	// ---- red dots

	getSpringActivityRedDotInfo: (
		lists: SpringGoalLists,
	): Record<"login" | "singlePay" | "totalPay" | "function", boolean> => ({
		login: hasClaimable(lists.loginArr),
		singlePay: hasClaimable(lists.singlePayArr),
		totalPay: hasClaimable(lists.totalPayArr),
		function: hasClaimable(lists.functionArr),
	}),
	// Stricter than the sorting: here a lack of any cost item counts, not just of the two tokens.
	isSpringExchangeShowRedDot: (rows: readonly SpringExchangeRow[]): boolean =>
		rows.some((row) => !isUsedUp(row) && isOwned(row.cost)),
	// Builds goals and exchanges afresh from the current record; the exchanges are looked at only
	// when no goal is claimable.
	isSpringActivityShowRedDot: (): boolean =>
		Object.values(SpringActivityManager.goals()).some(hasClaimable) ||
		SpringActivityManager.isSpringExchangeShowRedDot(SpringActivityManager.exchanges()),
};
