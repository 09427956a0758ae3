/** What the recycle bin takes. Nobody who has a place or an errand is among it, and nothing that is worn. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { canBeSold } from "#model/heroes/hero-lists";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { hasGrown } from "#model/lineup/gear";
import type { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import type { RoleTreasure } from "#model/record/role-treasure";
import { neededCopies } from "#model/tank/copies";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { isAwakened, isExperienceHero, isUntouched } from "#model/tank/lookups";
import { TankManager } from "#model/tank/tank-manager";
import { isExperience, TreasureManager } from "#model/treasure/treasure-manager";
import { WeaponManager } from "#model/treasure/weapon-manager";

const { WHITE, PURPLE, ORANGE } = TANKQUALITY_ID;

/** So many are decomposed at once. */
export const MOST_DECOMPOSED = 5;
/** In ingots, for a hero or a treasure. */
export const REBIRTH_COST = 50;
/** What a war banner's rebirth is paid with. */
export const REBIRTH_STONE = 70375;

/** The player is asked before anything better is decomposed. */
export const isCheap = (thing: RoleTank | RoleEquip): boolean => thing.getQuality() < PURPLE;

const spare = (heroes: readonly RoleTank[]): RoleTank[] => heroes.filter(canBeSold).sort((a, b) => b.tankID - a.tankID);

// ---- decomposing

/** Those of whom one stays who is as good: a stronger one of the same kind, or one with a place. */
function doublesAmong(heroes: readonly RoleTank[]): Set<RoleTank> {
	const staying = DataManager.roleBaseInfo.tankList.filter((hero) => !heroes.includes(hero));
	const kinds = new Set(staying.map(({ tankID }) => tankID));
	const isDouble = ({ tankID }: RoleTank): boolean => kinds.has(tankID) || !kinds.add(tankID);
	return new Set(TankManager.sortTankListBigToSmall([...heroes]).filter(isDouble));
}

/** Those whom nobody needs, the doubles first. */
function needless(): { heroes: RoleTank[]; doubles: Set<RoleTank> } {
	const needed = neededCopies();
	const heroes = spare(TankManager.getTankBreakDownList()).filter((hero) => !needed.has(hero));
	const doubles = doublesAmong(heroes);
	return { heroes: heroes.sort((a, b) => Number(doubles.has(b)) - Number(doubles.has(a))), doubles };
}

/** These the furnace may be offered unasked. */
export const getNeedlessHeroes = (): RoleTank[] => needless().heroes;
export const getDoubles = (): RoleTank[] => [...needless().doubles];

/** Whom the lineup will use up comes last. */
export function getTankBreakDownList(): RoleTank[] {
	const { heroes } = needless();
	return [...new Set([...heroes, ...spare(TankManager.getTankBreakDownList())])];
}

export const getEquipBreakDownList = (): RoleEquip[] =>
	DataManager.roleBaseInfo.equipList
		.filter((piece) => !piece.tankSeqId && piece.getQuality() > WHITE)
		.sort((a, b) => a.equipId - b.equipId);

/** The table quality below which heroes count as dispensable; it rises by one at this level of the player. */
export const qualityLimit = (risesAt: number): number => (DataManager.roleBaseInfo.level < risesAt ? PURPLE : ORANGE);

export const getAutoAddHeroes = (limit: number): RoleTank[] =>
	getNeedlessHeroes()
		.filter((hero) => hero.getQuality() < limit && !HeroRosterManager.isHeroLockedByRoster(hero.tankID))
		.slice(0, MOST_DECOMPOSED);
export const getAutoAddEquipment = (): RoleEquip[] => getEquipBreakDownList().filter(isCheap).slice(0, MOST_DECOMPOSED);

// ---- rebirth

export const getTankRebornList = (): RoleTank[] =>
	spare(DataManager.roleBaseInfo.tankList).filter((hero) => !isExperienceHero(hero) && !isUntouched(hero));

export const getTreasureRebornList = (): RoleTreasure[] =>
	TreasureManager.getUnequipedTreasureList().filter((one) => !isExperience(one) && hasGrown(one));

/** Grown or not. */
export const getWeaponRebornList = WeaponManager.getSortunequipedWeaponList2;

/** A hero in his awakened form comes back in his first one. */
export const rebornKindOf = (hero: RoleTank): number =>
	isAwakened(hero) ? int(hero.getBaseInfo()?.awakeid) : hero.tankID;

// ---- change

/** Experience heroes are sold for a few ingots: none of them becomes a precious hero. */
export const getHeroChangeList = (): RoleTank[] =>
	TankManager.getCanChangeHeroList().filter((hero) => canBeSold(hero) && !isExperienceHero(hero));
