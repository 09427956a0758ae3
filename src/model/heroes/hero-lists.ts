/** The player's heroes and their fragments, as the hero list and the sale offer them. */
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import type { RoleTank, RoleTankChip } from "#model/record/role-tank";
import { neededCopies } from "#model/tank/copies";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { isExperienceHero, isUntouched } from "#model/tank/lookups";
import { sortBy } from "#model/tank/orders";
import { TankManager } from "#model/tank/tank-manager";
import { HeroRosterManager } from "./hero-roster-manager";

const heroes = (): RoleTank[] => [...DataManager.roleBaseInfo.tankList];
const stacks = (): RoleTankChip[] => [...DataManager.roleBaseInfo.tankChipList];

/** A hero belongs to the first of these that it fits. */
const GROUPS: readonly ((hero: RoleTank) => boolean)[] = [
	(hero) => hero.isLead(),
	(hero) => hero.isSite(),
	(hero) => hero.isHelper(),
	(hero) => hero.isViceHero(),
	() => true,
];

/** The lead, the formation, reinforcements, vice heroes, all others; in each group the best first. */
export const getSortTankList = (): RoleTank[] =>
	sortBy(TankManager.sortTankListBigToSmall(heroes()), (hero) => [GROUPS.findIndex((fits) => fits(hero))]);

export const neededOf = (stack: RoleTankChip): number => int(stack.getBaseInfo()?.neednum);

/** Those that make a hero come first. */
export const getSortTankChipList = (): RoleTankChip[] =>
	sortBy(TankManager.sortTankChipList(stacks(), true), (stack) => [stack.tankChipNum >= neededOf(stack) ? 0 : 1]);

// ---- selling and decomposing

/** The lineup doesn't need it, and it is neither on patrol nor exploring. */
export const canBeSold = (hero: RoleTank): boolean => !hero.isLead() && !hero.isShieldHero() && !hero.isAway();

/** What the player is asked before he lets a hero go; undefined for whom nobody will miss. */
export function questionsBeforeParting(): (hero: RoleTank) => string | undefined {
	const needed = neededCopies();
	return (hero) => {
		if (HeroRosterManager.isHeroLockedByRoster(hero.tankID)) return STRID.GWJHMCSD;
		const needy = needed.get(hero);
		return needy && makeStr(STRID.HSZTMWJ, needy.getFullName());
	};
}

/** The least first. */
export const getTankSellList = (): RoleTank[] => TankManager.sortTankListSmallToBig(heroes().filter(canBeSold));
export const getTankChipSellList = (): RoleTankChip[] =>
	TankManager.sortTankChipList(stacks().filter((stack) => stack.getQuality() < TANKQUALITY_ID.RED));

/** In coins. */
export const priceOfHero = (hero: RoleTank): number =>
	TankManager.getOfferBaseMoney(hero.getQuality(), hero.getBaseInfo()?.Tanktype ?? 0) + hero.tankExp;
/** In hero souls. */
export const priceOfStack = (stack: RoleTankChip): number =>
	TankManager.getSoulOfTankChipSellByQuality(stack.getQuality()) * stack.tankChipNum;

/** The player is asked before such a thing is sold. */
export const isPreciousStack = (stack: RoleTankChip): boolean => stack.getQuality() > TANKQUALITY_ID.PURPLE;
export const isPreciousHero = (hero: RoleTank): boolean =>
	hero.getQuality() > TANKQUALITY_ID.PURPLE || isExperienceHero(hero) || !isUntouched(hero);
