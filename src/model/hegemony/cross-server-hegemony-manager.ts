/** What the hegemony's screens and the local server work out from the tables and the contest record. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response5201 } from "#cfg/messages.gen";
import { type ConfigRow, entries, int, num, same } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { getItemListByStr, type ItemRecord } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { isExperienceHero } from "#model/tank/lookups";
import { sortBy } from "#model/tank/orders";
import { TankManager } from "#model/tank/tank-manager";

type RankReward = ConfigRow<"serverbattle_rank">;
export type ShopOffer = ConfigRow<"serverbattle_exchange">;

/** By standing: the number of players in the last round reached. */
const TITLES: Readonly<Record<number, string>> = {
	0: STRID.WSB,
	1: STRID.BAWANG,
	2: STRID.SHUANGXIONG,
	4: STRID.SISHENG,
};
const PAYABLE: readonly number[] = [ITEM_TYPE.YUANBAO, ITEM_TYPE.COIN, ITEM_TYPE.ITEM];

const rankRewardsOf = (type: number): RankReward[] =>
	DataManager.getBaseServerBattleRankInfoById.all().filter((row) => same(row.type, type));

/** As a reward string; "" for a rank that earns nothing. */
export const rewardOfRank = (type: number, rank: number): string =>
	rankRewardsOf(type).find(({ start, end }) => rank >= int(start) && (rank <= int(end) || int(end) < 0))?.reward ?? "";

export const CrossServerHegemonyManager = {
	/** The lineup. The contest's morale is written into its heroes, and stays there. */
	getFormationHeroList({ tankmorales }: response5201): RoleTank[] {
		const heroes = DataManager.roleBaseInfo.getFormationTankList();
		const morales = entries(tankmorales).map((entry) => entry.split(","));
		for (const hero of heroes) {
			const own = morales.find(([id]) => same(id, hero.id));
			if (own) hero.tankdamping = int(own[1]);
		}
		return heroes;
	},
	/** Experience heroes come last. */
	getUnsiteHeroList(): RoleTank[] {
		const free = DataManager.roleBaseInfo.tankList.filter((hero) => !hero.isShieldHero());
		return sortBy(TankManager.sortTankListBigToSmall(free), (hero) => [isExperienceHero(hero) ? 1 : 0]);
	},

	getFinalsTitle: (rank: number): string => TITLES[rank] ?? makeStr(STRID.NQIANG, rank),
	getNextFinalsTime(rank: number): string {
		const round = DataManager.getBaseServerBattleDescribeInfoById.all().find(({ title }) => same(title, rank));
		return Formats.inLocalTime(round?.describe ?? "");
	},

	/** `type`: a value of `STAGE_TYPE`. */
	getCrossServerHegemonyRankRewardList: rankRewardsOf,
	getCrossServerHegemonyRankRewardByTypeAndRank: (type: number, rank: number): ItemRecord[] =>
		getItemListByStr(rewardOfRank(type, rank)),
	getCrossServerHegemonyShopList: (): readonly ShopOffer[] => DataManager.getBaseServerBattleExchangeInfoById.all(),
};

/** In whole percent since signing up; below 0 for who has grown. */
export function powerLost({ nowfight, joinfight }: response5201): number {
	return Math.trunc(100 - (100 * int(nowfight)) / (int(joinfight) || Number.NaN)) || 0;
}

/** What the banquets of a `buffstr` give in all, by rising attribute id. */
export function bonusOfBuffs(buffstr: string | undefined): AttributeMap {
	const pairs = entries(buffstr, ",").flatMap((id) => {
		const buff = DataManager.getBaseServerBattleBuffInfoById(id);
		const attributes = entries(buff?.bufftype).filter((attribute) => int(attribute) !== 0);
		return attributes.map((attribute): [string, number] => [attribute, num(buff?.effectvalue)]);
	});
	return sumAttributes(pairs);
}

export const canPay = (costs: readonly ItemRecord[]): boolean =>
	costs.every(({ type, id, num: count = 0 }) => (PAYABLE.includes(type) ? heldOf(type, id) : 0) >= count);
