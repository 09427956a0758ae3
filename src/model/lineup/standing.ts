/** How a hero stands, noted before a change so that the player can be shown what it brought. */
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import type { AttributeMap } from "#model/tables/table-lookups";
import { MASTERS, type Master, masterLevel } from "./masters";

export interface HeroStanding {
	totals: AttributeMap;
	tankfight: number;
	/** Those that are lit, by whatever. */
	fates: { FateId: string; FateName: string }[];
	masters: ReadonlyMap<Master, number>;
}

/** Of an empty place. */
export const NOBODY: HeroStanding = { totals: {}, tankfight: 0, fates: [], masters: new Map() };

export const heroStanding = (hero: RoleTank): HeroStanding => ({
	totals: hero.getAllAtrr(),
	tankfight: hero.tankfight,
	fates: hero.getFateInfoList().filter(({ FateId }) => hero.isFateAvtivated(FateId)),
	masters: new Map(Object.values(MASTERS).map((master) => [master, masterLevel(hero, master)])),
});

export const standingsOfFormation = (): Map<string, HeroStanding> =>
	new Map(session.roleBaseInfo.getFormationTankList().map((hero) => [hero.id, heroStanding(hero)]));
