/** Who may stand in a camp's formation. */
import type { CampsiteEntry } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { csaFormations } from "#model/record/csa-formations";
import type { RoleTank } from "#model/record/role-tank";
import { kindsOf } from "#model/tank/partners";
import { TankManager } from "#model/tank/tank-manager";

export const SITE_KEYS = ["site1", "site2", "site3", "site4", "site5", "site6"] as const;
export const SET_FORMATION = { JOIN: 0, SWAP: 1 } as const;

/** By site − 1. */
export const heroesOn = (formation: CampsiteEntry = {}): (RoleTank | null)[] =>
	SITE_KEYS.map((key) => TankManager.getTankInfo(formation[key] ?? ""));

/** A kind and its awakened form count as one. */
export const isKindAmong = (hero: RoleTank, placed: readonly RoleTank[]): boolean =>
	placed.some(({ tankID }) => kindsOf([hero]).has(tankID));

interface Candidate {
	hero: RoleTank;
	/** Those of the formation with whom his combined skill would be complete. */
	partners: RoleTank[];
}

/** The best first. */
export function candidatesFor(camp: number, site: number): Candidate[] {
	const current = heroesOn(csaFormations()[camp])[site - 1] ?? null;
	const placed = TankManager.getCSAHeroListByCamp(camp);
	const quality = ({ hero }: Candidate): number => int(hero.getBaseInfo()?.TankQuality);
	return TankManager.getHeroListByCamp(camp)
		.filter((hero) => !isKindAmong(hero, placed))
		.map((hero) => ({ hero, partners: hero.getActivateCoopSkill2(current, placed) || [] }))
		.sort(
			(one, other) =>
				Math.sign(other.partners.length) - Math.sign(one.partners.length) ||
				quality(other) - quality(one) ||
				other.hero.tankLevel - one.hero.tankLevel ||
				one.hero.tankID - other.hero.tankID,
		);
}
