import { type ConfigRow, entries, int, num, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import type { AttributeMap } from "#model/tables/table-lookups";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { type BoardRecord, known, type Place } from "./board";

export interface LapReward {
	baseInfo: ConfigRow<"eightbattle_circlereward">;
	isReach: boolean;
	isGet: boolean;
}

export interface SmeltableGem {
	itemInfo: (typeof DataManager.roleBaseInfo.itemList)[number];
	haveChoosedNum: number;
}

type Laps = Pick<BoardRecord, "circleid" | "circlereward">;

const GEM = 7;
const [UNREACHED_LATER, CLAIMED_LAST] = [999, 999_999];

const orderOf = ({ baseInfo, isReach, isGet }: LapReward): number =>
	int(baseInfo.circle) + (isReach ? 0 : UNREACHED_LATER) + (isGet ? CLAIMED_LAST : 0);

/** What buffs give together. `battlebuff`: their ids, joined by ",". */
export function bonusOf(battlebuff: string): AttributeMap {
	const sums: AttributeMap = {};
	for (const buff of entries(battlebuff, ",").flatMap((id) => DataManager.getBaseEightBattleBuffById(id) ?? []))
		for (const id of entries(buff.bufftype).map(int)) if (id > 0) sums[id] = (sums[id] ?? 0) + num(buff.effectvalue);
	return sums;
}

/** The directed dice of a player who has used so many today, and the price of his next one. */
export function directedDice(vipLevel: number, used: number): { allowed: number; left: number; price: number } {
	const allowed = VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.EIGHTBATTLE_DICE) ?? 0;
	const price = PropsManager.getPropPrice(VIPLIMIT_TYPE.EIGHTBATTLE_DICE, used + 1);
	return { allowed, left: Math.max(0, allowed - used), price };
}

/** The broken spirit that one of these leaves behind; null for what is no gem. */
export function spiritOf(itemId: RowId): number | null {
	const item = DataManager.getBaseItemInfoById(itemId);
	return item && int(item.itemType) === GEM ? int(item.value) : null;
}

/** Of overlapping bands the last counts. */
export const bandOf = (rank: number): ConfigRow<"eightbattle_rankreward"> | undefined =>
	DataManager.getBaseEightBattleRankReward
		.all()
		.findLast(({ startRank, endRank }) => rank >= int(startRank) && (rank <= int(endRank) || int(endRank) < 0));

export const EightBattleManager = {
	/** The places of one board, in the order in which they are walked. */
	getPlaceListInfoById: (id: RowId): Place[] =>
		DataManager.getBaseEightBattleInfoById
			.all()
			.filter(({ jackpotid }) => same(jackpotid, id))
			.sort((one, other) => int(one.grid) - int(other.grid)),

	/** `name` is an attribute's id. */
	getAllHaveBuffInfo: (): { name: string; value: number }[] =>
		Object.entries(bonusOf(known().board?.battlebuff ?? ""))
			.map(([name, value]) => ({ name, value }))
			.sort((one, other) => one.name.localeCompare(other.name)),

	/** Those to claim, then those ahead, then the claimed ones. */
	getEightBattleCircleRewardsList(laps: Laps | null = known().board): LapReward[] {
		const claimed = entries(laps?.circlereward).map(int);
		return DataManager.getBaseEightBattleCircleReward
			.all()
			.map((baseInfo) => ({
				baseInfo,
				isReach: laps !== null && laps.circleid >= int(baseInfo.circle),
				isGet: claimed.includes(int(baseInfo.id)),
			}))
			.sort((one, other) => orderOf(one) - orderOf(other));
	},

	isEightBattleCircleRewardShowRedDot: (): boolean =>
		EightBattleManager.getEightBattleCircleRewardsList().some(({ isReach, isGet }) => isReach && !isGet),

	getEightBattleRankRewardsByRankAndScore: (rank: number, _score?: number): ItemRecord[] =>
		getItemListByStr(bandOf(rank)?.reward),

	/** By quality, then by id. */
	getCanSmeltTacticalItemList(): SmeltableGem[] {
		const qualityOf = (itemId: RowId): number => int(DataManager.getBaseItemInfoById(itemId)?.itemquality);
		return DataManager.roleBaseInfo.itemList
			.filter(({ itemId }) => spiritOf(itemId) !== null)
			.sort((one, other) => qualityOf(one.itemId) - qualityOf(other.itemId) || one.itemId - other.itemId)
			.map((itemInfo) => ({ itemInfo, haveChoosedNum: 0 }));
	},
};
