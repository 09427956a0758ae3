/** What heroes are worth abroad, and who can go. */
import { num, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { sortBy } from "#model/tank/orders";

/** A free hero, as the last listing has rated him for a point. */
export type Explorer = RoleTank & { exploreNum: number; isRecommend: 0 | 1 };

/** Heroes in a team. */
export const MAXHERO = 6;
const OWN_CAMP = 1.5;

const heroes = (): RoleTank[] => DataManager.roleBaseInfo.tankList;

export const ForeignExploreManager = {
	getExploreNumberOfHero(tankInfo: RoleTank, camp: RowId): number {
		const { tankLevel, tankBreakthrough, tankReformLevel, tankwakeLevel } = tankInfo;
		const growth = tankLevel + 10 * tankBreakthrough + 15 * tankReformLevel + 1.5 * tankwakeLevel;
		return Math.round(((2 * tankInfo.getQuality()) ** 2 + growth) * (same(tankInfo.getCamp(), camp) ? OWN_CAMP : 1));
	},

	getTeamValue: (team: readonly RoleTank[], camp: RowId): number =>
		team.reduce((sum, hero) => sum + ForeignExploreManager.getExploreNumberOfHero(hero, camp), 0),

	/** Everybody who has not gone today, the best for this camp first. */
	getExploreDispatchHeroLsit(camp: RowId): Explorer[] {
		const rated = (hero: RoleTank): Explorer =>
			Object.assign(hero, {
				exploreNum: ForeignExploreManager.getExploreNumberOfHero(hero, camp),
				isRecommend: same(hero.getCamp(), camp) ? (1 as const) : (0 as const),
			});
		const free = heroes()
			.filter((hero) => !hero.isExploring())
			.sort((one, other) => (one.id < other.id ? 1 : -1))
			.map(rated);
		return sortBy(free, (hero) => [-hero.exploreNum, -hero.isRecommend, -hero.getQuality(), -hero.tankID]);
	},

	/** `cityId`: the sequence id of a held point's record. */
	getExploreHaveDispatchHeroListByCityId: (cityId: string): RoleTank[] =>
		heroes().filter(({ tankExplorestr }) => tankExplorestr === cityId),

	getEventNumByExploreNum(exploreNum: number): number {
		const row = DataManager.getBaseExploreEventInfoById
			.all()
			.find(({ min, max }) => exploreNum >= num(min) && (exploreNum <= num(max) || num(max) < 0));
		return row ? num(row.event) : 0;
	},
};
