/** The raid's hours, camps and boxes, as client and server both reckon them. */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export const MSG_RESULT_RAID = {
	FAILED: 0,
	NO_INGOTS: 5,
	HAVE_CLAIMED: 32,
	CAMP_FALLEN: 33,
	/** By somebody else. */
	BOX_OPENED: 34,
	HAVE_OPENED: 35,
	/** It is not the hour for fights. */
	CLOSED: 36,
	NO_ATTEMPTS: 37,
	NO_PURCHASES: 38,
} as const;

/** Wei, Shu, Wu and Qun. */
export const CAMPS = [1, 2, 3, 4] as const;
export type Camp = (typeof CAMPS)[number];
export const campOf = (number: number | undefined): Camp | undefined => CAMPS.find((camp) => camp === number);

/** The attempts, among the things that come back with time. */
export const RAID_ATTEMPTS = 22;

// ---- hours, in the zone of the machine that asks

const CLOSING_HOUR = 22;
/** Milliseconds before the close. */
export const RAID_WINDOW = 12 * 3_600_000;

export function nextClose(now: number): number {
	const close = new Date(now);
	if (close.getHours() >= CLOSING_HOUR) close.setDate(close.getDate() + 1);
	return close.setHours(CLOSING_HOUR, 0, 0, 0);
}

export const isRaidTime = (now: number): boolean => nextClose(now) - now < RAID_WINDOW;

export const percentOf = (left: number, whole: number): number => (whole > 0 ? Math.trunc((left * 100) / whole) : 0);

// ---- boxes

interface Grade {
	amount: number;
	/** Of the boxes that hold so much. */
	count: number;
}

/** The first so many grades are rare. */
export const RARE_GRADES = 2;

export const gradesOf = (chapterId: number, camp: Camp): Grade[] =>
	entries(DataManager.getBaseChapterBoxById(chapterId)?.[`box${camp}`]).map((entry) => {
		const [amount = 0, count = 0] = entry.split(",").map(int);
		return { amount, count };
	});

/** What a camp's boxes hold: the kind of coins, or the id of an item. */
export const boxRewardTypeOf = (chapterId: number, camp: Camp): number =>
	int(DataManager.getBaseChapterBoxById(chapterId)?.[`box${camp}type`]);

/** The item that stands for this currency; no bag holds it. */
const ARMY_SOUL = 70299;

export function contentOf(boxRewardType: number): { kind: ItemType; id: number } {
	if (boxRewardType === ITEM_TYPE.COIN) return { kind: ITEM_TYPE.COIN, id: 0 };
	return boxRewardType === ARMY_SOUL
		? { kind: ITEM_TYPE.ARMYSOUL, id: 0 }
		: { kind: ITEM_TYPE.ITEM, id: boxRewardType };
}
