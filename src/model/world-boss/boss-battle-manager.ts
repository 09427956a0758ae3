import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemByStr } from "#model/items";

/** Ingots for a set of buffs. */
export const BUFF_PRICE = 20;
/** Places behind this one are none. */
const LAST_PLACE = 5000;

export interface RankReward {
	rankArea: string;
	rewardStr: string;
}

export const isPlace = (rank: number): boolean => rank >= 1 && rank <= LAST_PLACE;

export const BossBattleManager = {
	/** Despite their names, `lvup` is a band's lowest level and `lvdown` its highest. */
	getBossInfoByLevel: (level: number): ConfigRow<"bossbattle_value"> | undefined =>
		DataManager.getBaseBossBattleValueInfoById
			.all()
			.find(({ lvup, lvdown }) => int(lvup) <= level && level <= int(lvdown)),

	getBossBuffList: (): readonly ConfigRow<"bossbuff_effect">[] => DataManager.getBaseBossBattleBuffInfoById.all(),

	getBossRankRewardsInfo: (): RankReward[] =>
		DataManager.getBaseBossBattleRankInfoById.all().map(({ up, down, rewardid }) => {
			const item = getItemByStr(DataManager.getBaseGameRewardInfoById(rewardid)?.rewardinfo);
			return { rankArea: up === down ? up : `${up}-${down}`, rewardStr: item ? `${item.name} x${item.num}` : "" };
		}),
};
