import { DAY7_TAB } from "#model/day7/carnival";
import type { Thing } from "#model/items";

export const day7Args = {
	/** What the carnival shows as won when the claim that is under way succeeds. */
	_getItems: [] as Thing[],
	/** Where the next visit begins; a value of `DAY7_TAB`. */
	firstTab: DAY7_TAB.DAILY as number,
};
