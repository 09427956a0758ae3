/** How the seven-day carnival stands for the player: its lists by day and tab, and their dots. */
import type { response3011 } from "#cfg/messages.gen";
import { entries, int, same } from "#cfg/table";
import { getInfoListByStr } from "#model/items";
import { perAccount } from "#model/per-account";
import { anyToClaim, type ClaimState, claimState, sortedByState } from "#model/rewards/claim-state";
import { Day7Manager, LAST_DAY, type LoginRow, type TaskRow } from "./day7-manager";

/**
 * `listOf` takes every value besides DAILY and LEFT for the right list, so HALF_PRICE has to be
 * branched off before it is called, as `isTabRedDotAtDay` does. A tab added here also joins the
 * dots at once, because `isDayRedDot` walks all these values.
 */
export const DAY7_TAB = { DAILY: 0, LEFT: 1, RIGHT: 2, HALF_PRICE: 3 } as const;
/** A task's state on the wire. */
export const DAY7_STATE = { STATE_CANNOT_GET: 0, STATE_CAN_GET: 1, STATE_GOTTEN: 2 } as const;
export const CLAIM_KIND = { GET_RECHARGE_REWARD: 1, GET_LOGIN_REWARD: 2, GET_TASK_REWARD: 3 } as const;

interface Entry<Kind, Row> {
	kind: Kind;
	id: number;
	data: Row;
	/** How far the player has come. */
	count: number;
	state: ClaimState;
}
/**
 * Login and recharge rewards both come from the login table, so a row or its id cannot tell them
 * apart; `kind` must be checked as well.
 */
export type Day7LoginInfo = Entry<typeof CLAIM_KIND.GET_LOGIN_REWARD | typeof CLAIM_KIND.GET_RECHARGE_REWARD, LoginRow>;
export type Day7RewardInfo = Entry<typeof CLAIM_KIND.GET_TASK_REWARD, TaskRow>;
export type Day7Entry = Day7LoginInfo | Day7RewardInfo;

/**
 * Fields absent from the reply become 0 or an empty list, so an empty reply yields a complete
 * state. That is how the state before the first reply is made.
 */
function read(reply: Partial<response3011>, isOpen: boolean) {
	const ids = (list?: string): number[] => entries(list).map(int);
	return {
		isOpen,
		/** Seconds from the reply until the last day ends; negative afterwards. */
		timeLeft: Number(reply.time ?? 0) / 1000,
		curDay: reply.day ?? 0,
		loginRewardGetInfo: ids(reply.loginreward),
		rechargeAmount: reply.activityrmb ?? 0,
		rechargeRewardInfo: ids(reply.payreward),
		taskInfo: getInfoListByStr(reply.activitytask),
		halfBuyInfo: ids(reply.shopbuy),
	};
}

/**
 * Until `UpdateLayer` runs for the account, `isOpen` is false and `curDay` is 0, so no dot shows.
 */
export const carnival = perAccount(() => read({}, false));

function loginEntry(data: LoginRow): Day7LoginInfo {
	const id = int(data.id);
	// The first argument is true whatever the day, so a row of a day still to come also counts as
	// reached. `isTabRedDotAtDay` therefore compares the day with `curDay` before it asks for the
	// list.
	const state = claimState(true, carnival().loginRewardGetInfo.includes(id));
	return { kind: CLAIM_KIND.GET_LOGIN_REWARD, id, data, count: 0, state };
}

function taskEntry(data: TaskRow): Day7RewardInfo {
	// Only the id, the count and the state are used from a record. A task without a record falls
	// back to an empty one, and its count to 0.
	const [, _limit, _condition, count, told] = carnival().taskInfo.find(([id]) => same(id, data.id)) ?? [];
	const state = claimState(int(told) === DAY7_STATE.STATE_CAN_GET, int(told) === DAY7_STATE.STATE_GOTTEN);
	return { kind: CLAIM_KIND.GET_TASK_REWARD, id: int(data.id), data, count: Number(count) || 0, state };
}

export const Carnival = {
	DAYS: Array.from({ length: LAST_DAY }, (_, i) => i + 1),

	// Replaces every field, since `read` fills them all: a list missing from the reply is emptied,
	// not kept. The state object itself stays the same.
	UpdateLayer(reply: Partial<response3011>): void {
		Object.assign(carnival(), read(reply, true));
	},

	/** `tab`: any but the half-price one. */
	listOf: (day: number, tab: number): Day7Entry[] =>
		sortedByState<Day7Entry>(
			tab === DAY7_TAB.DAILY
				? Day7Manager.getLoginRewardListByDay(day).map(loginEntry)
				: Day7Manager.getActivityRewardListByInfo(day, tab === DAY7_TAB.LEFT).map(taskEntry),
		),

	/** No list holds these. */
	rechargeEntry(data: LoginRow): Day7LoginInfo {
		// The amount paid is measured against the row's own threshold: with 60 paid, a row that
		// asks for 50 is reached and one that asks for 100 is not.
		const { rechargeAmount: count, rechargeRewardInfo } = carnival();
		const state = claimState(count >= int(data.chongzhijiner), rechargeRewardInfo.includes(int(data.id)));
		return { kind: CLAIM_KIND.GET_RECHARGE_REWARD, id: int(data.id), data, count, state };
	},

	isBought: (day: number): boolean => carnival().halfBuyInfo.includes(day),

	// ---- dots; a half-price bag has one until it is bought

	isTabRedDotAtDay(tab: number, day: number): boolean {
		// With `curDay` 3, day 3 may have a dot and day 4 may not, even if its list holds
		// something to claim.
		if (day < 1 || day > carnival().curDay) return false;
		return tab === DAY7_TAB.HALF_PRICE ? !Carnival.isBought(day) : anyToClaim(Carnival.listOf(day, tab));
	},
	isDayRedDot: (day: number): boolean => Object.values(DAY7_TAB).some((tab) => Carnival.isTabRedDotAtDay(tab, day)),
	isRedDot: (): boolean => carnival().isOpen && Carnival.DAYS.some(Carnival.isDayRedDot),
};
