/** What the server tells of the player's exploration, and the counts and prices that follow from it. */
import type { response5301 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { sortBy } from "#model/tank/orders";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";

export type ExploreState = Required<response5301>;
type Counts = Pick<ExploreState, "explorecount" | "refreshcount">;

/** A point on show. */
export interface ExplorePoint {
	pos: number;
	/** A row of `explore`. */
	cityId: string;
	isHold: number;
}

/** A point that a team was sent to. */
export interface HeldPoint {
	/** Its heroes carry it in `tankExplorestr`. */
	seqId: string;
	cityId: string;
	canReward: number;
	haveReward: boolean;
}

/** The last field of a held point whose rewards were claimed. */
export const CLAIMED = 2;

export const getCityInfo = (exploreshow: string | undefined): ExplorePoint[] =>
	getInfoListByStr(exploreshow).map(([pos, cityId = "", isHold]) => ({
		pos: int(pos),
		cityId,
		isHold: int(isHold) || 0,
	}));

/** The claimed ones last. */
export function getCityHoldInfo(exploreown: string | undefined): HeldPoint[] {
	const held = getInfoListByStr(exploreown).map(([seqId = "", cityId = "", canReward, marker]) => ({
		seqId,
		cityId,
		canReward: int(canReward) || 0,
		haveReward: int(marker) === CLAIMED,
	}));
	return sortBy(held, ({ haveReward }) => [Number(haveReward)]);
}

/** The server frees heroes at midnight without a word: then the record has some who belong to no team. */
export function hasStaleExplorers({ exploreown }: ExploreState): boolean {
	const teams = getCityHoldInfo(exploreown).map(({ seqId }) => seqId);
	return DataManager.roleBaseInfo.tankList.some((hero) => hero.isExploring() && !teams.includes(hero.tankExplorestr));
}

const { EXPLORE_HOLD, EXPLORE_REFRESH } = VIPLIMIT_TYPE;
const limitOf = (type: typeof EXPLORE_HOLD | typeof EXPLORE_REFRESH): number =>
	VIPLimitManager.getVIPLimitValue(DataManager.roleBaseInfo.vipLevel, type) ?? 0;

export function allowanceOf({ explorecount, refreshcount }: Counts) {
	const free = PropsManager.getFreeBuyConuts(EXPLORE_REFRESH);
	return {
		dispatchesLeft: limitOf(EXPLORE_HOLD) - explorecount,
		refreshesLeft: limitOf(EXPLORE_REFRESH) - refreshcount,
		/** Of the next refresh, in ingots. */
		price: PropsManager.getPropPrice(EXPLORE_REFRESH, refreshcount + 1),
		free,
		freeLeft: free - refreshcount,
	};
}
