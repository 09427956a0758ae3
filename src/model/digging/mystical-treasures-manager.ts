/** What the diggers' ranking pays. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";

interface RankRewards {
	basicRewardsArr: ItemRecord[];
	/** Listed for every band, but earned only with its score. */
	specialRewardsArr: ItemRecord[];
	isSpecialEnable: boolean;
}

/** A negative last rank leaves a band open. */
export const bandOf = (rank: number): ConfigRow<"pitrank"> | undefined =>
	DataManager.getBaseBoxRankInfoById
		.all()
		.find(({ startrank, endrank }) => rank >= int(startrank) && (rank <= int(endrank) || int(endrank) < 0));

export const MysticalTreasuresManager = {
	getBoxRankRewardsByRankAndScore(rank: number, score: number): RankRewards {
		const band = bandOf(rank);
		return {
			basicRewardsArr: getItemListByStr(band?.rankreward),
			specialRewardsArr: getItemListByStr(band?.scorereward),
			isSpecialEnable: score >= int(band?.score),
		};
	},
};
