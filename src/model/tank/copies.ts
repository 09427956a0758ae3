/** A hero grows by using up others of his kind: who may still need them doesn't want them burnt or sold unasked. */
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { copiesToAwaken } from "./awakening";
import { copiesToBreak } from "./break-through";
import { TANKQUALITY_ID } from "./kinds";
import { isExperienceHero, TankLookups } from "./lookups";
import { lineup } from "./partners";

const copiesToCome = (hero: RoleTank): number =>
	copiesToBreak(hero) + (hero.getQuality() >= TANKQUALITY_ID.ORANGE ? copiesToAwaken(hero) : 0);

/** All shield heroes at once: to ask each hero of a long list would take too long for a red dot. */
export function shieldHeroes(): Set<RoleTank> {
	const { roleBaseInfo } = session;
	const abroad = roleBaseInfo.campsitelist.flatMap((id) => roleBaseInfo.heroList.get(id) ?? []);
	return new Set([...lineup(), ...roleBaseInfo.getViceHeroList(), ...abroad]);
}

/** The spare heroes whom those of the lineup will use up, each with the one who needs him. */
export function neededCopies(): Map<RoleTank, RoleTank> {
	const needed = new Map<RoleTank, RoleTank>();
	for (const hero of shieldHeroes()) {
		if (isExperienceHero(hero)) continue;
		const copies = TankLookups.getTankMaterialList(hero.id).filter((copy) => !needed.has(copy));
		if (copies.length > 0) for (const copy of copies.slice(0, copiesToCome(hero))) needed.set(copy, hero);
	}
	return needed;
}
