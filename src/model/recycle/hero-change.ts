/** What changing a hero costs, and how often other offers can be had. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import type { HeroChangeCost } from "#model/tank/change";
import { TankManager } from "#model/tank/tank-manager";

/** Each has one hero on offer. */
export const OFFERING_CAMPS = [1, 2, 3, 4] as const;

export const changePricesOf = (hero: RoleTank): HeroChangeCost =>
	TankManager.getHeroChangeCostInfo(hero.getQuality(), OFFERING_CAMPS.length);

export const refreshesLeft = (): number =>
	int(DataManager.getBaseLimitAuditInfoById(1)?.generaltime) - DataManager.roleBaseInfo.partnerRefresh;
