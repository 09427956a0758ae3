/*
 * Sets the player's vigor against the maximum and pace of one table row, for display and for the
 * wait until it is full.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { serverNow } from "#model/session";

const pace = () => DataManager.getBaseResumedateInfoById(ITEM_TYPE.JINGLI);

/** As "12/30". */
export const vigorOfMost = (): string => `${DataManager.roleBaseInfo.vigor}/${int(pace()?.zuida)}`;

/** In milliseconds; 0 when it is. */
export function untilVigorIsFull(): number {
	const { vigor, Vigor_resume } = DataManager.roleBaseInfo;
	const missing = int(pace()?.zuida) - vigor;
	if (missing <= 0) return 0;
	const next = Math.max(0, Vigor_resume - serverNow());
	// With 3 missing, 40 seconds to the next and `shijian` 5, that is 40 + 2 × 300 = 640 seconds.
	return next + (missing - 1) * int(pace()?.shijian) * 60_000;
}
