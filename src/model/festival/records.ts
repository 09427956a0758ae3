/** What the server has last said of the festivals, and what their rules share. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { holidayGoals, response3043, response3051 } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getThingsByStr } from "#model/items";
import { perAccount } from "#model/per-account";
import type { ClaimState } from "#model/rewards/claim-state";

/** The values of `isholiday`. */
export const HOLIDAY = { NONE: 0, DOUBLE_TWELVE: 1, SOUL_GATHERING: 2, HORSE_RACE: 3 } as const;

export interface SpringData extends holidayGoals {
	exchangeopenday?: number | undefined;
	exchangestr?: string | undefined;
	exchangestarttime?: string | undefined;
	exchangeendtime?: string | undefined;
	giftstarttime?: string | undefined;
	giftendtime?: string | undefined;
	isholidayexchange?: boolean;
	isholidaydrop?: boolean;
}

/** The double-eleven record has changed. */
export const ELEVEN_CHANGED = "double eleven has changed";

/** Each is empty until its first reply. */
export const festivals = perAccount(() => ({
	eleven: {} as response3043,
	twelve: {} as response3051,
	spring: {} as SpringData,
}));

/** "6,2,1;30,1,0;" as lists of numbers. Entries with fewer than `fields` are none. */
export const numbersOf = (text: string | undefined, fields = 1): number[][] =>
	entries(text)
		.map((entry) => entry.split(",").map(int))
		.filter(({ length }) => length >= fields);

/** Claimable rows first, then open ones, then finished ones; each group by rising goal. */
export function inClaimOrder<Row>(
	rows: readonly Row[],
	stateOf: (row: Row) => ClaimState,
	goalOf: (row: Row) => number,
): Row[] {
	return rows.toSorted((one, other) => stateOf(one) - stateOf(other) || goalOf(one) - goalOf(other));
}

/** Whether the player has a price of ingots and tokens. */
export function canPay(price: string): boolean {
	const player = DataManager.roleBaseInfo;
	return getThingsByStr(price).every(
		({ type, id, num }) => (type === ITEM_TYPE.YUANBAO ? player.ingot : player.getItemNumByItemId(id)) >= num,
	);
}
