/** Many fights against one opponent in one request. */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { clamp } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { VIGOR_PER_FIGHT } from "./ladder";

export const FIGHTS = { minValue: 1, atFirst: 5, maxValue: 500 } as const;
export const GAINS_PER_ROW = 4;
/** Opens the arena's series at any level. */
const SERIES_VIP = 5;

/** As many of so many fights as the vigor pays for; one at least. */
export const boundFights = (wanted: number, vigor: number): number =>
	clamp(Math.min(wanted, Math.floor(vigor / VIGOR_PER_FIGHT)), FIGHTS.minValue, FIGHTS.maxValue);

/** Whether the arena shows its buttons for a series, whether they work, and why not. */
export function seriesGate(): { isShow: boolean; isOpen: boolean; desc: string } {
	const { isShow, isOpen, desc } = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.ARENA_5);
	const isVip = DataManager.roleBaseInfo.vipLevel >= SERIES_VIP;
	return { isShow: isShow || isVip, isOpen: isOpen || isVip, desc };
}

const WEIGHTS: Partial<Record<ItemType, number>> = {
	[ITEM_TYPE.PRESTIGE]: 1_000_000_000,
	[ITEM_TYPE.TANK]: 10_000_000,
	[ITEM_TYPE.COIN]: 1_000_001,
	[ITEM_TYPE.UPGRADE_EXP]: 1_000_000,
	[ITEM_TYPE.AWAKE_ITEM]: 10,
};
const weightOf = ({ type, quality }: ItemRecord): number => (WEIGHTS[type] ?? 1000 + type) + quality;

export interface Gains {
	rewardStr: string;
	/** What weighs most first. */
	rewardsList: ItemRecord[];
	rewardsTypeList: ItemType[];
	/** In rows of four; the last is filled up with empty places. */
	sortList: (ItemRecord | null)[][];
}

export function gainsOf(rewardStr: string): Gains {
	const rewardsList = getItemListByStr(rewardStr).sort((one, other) => weightOf(other) - weightOf(one));
	const sortList = Array.from({ length: Math.ceil(rewardsList.length / GAINS_PER_ROW) }, (_row, row) =>
		Array.from({ length: GAINS_PER_ROW }, (_place, place) => rewardsList[row * GAINS_PER_ROW + place] ?? null),
	);
	return { rewardStr, rewardsList, rewardsTypeList: rewardsList.map(({ type }) => type), sortList };
}
