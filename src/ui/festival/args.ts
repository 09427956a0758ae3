import type { ItemRecord } from "#model/items";

export const festivalArgs = {
	/** What the festival's screen shows as won when the claim or exchange that is under way succeeds. */
	rewardArr: [] as ItemRecord[],
};
