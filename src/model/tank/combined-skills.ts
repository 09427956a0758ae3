import { entries, int } from "#cfg/table";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { RoleTankFates } from "./fates";
import { VICEHERO_ACTIVETYPE } from "./kinds";
import { TankLookups } from "./lookups";
import { isAmong, linkedKind } from "./partners";
import type { ViceHeroActiveType } from "./vice-heroes";

/** A partner of a hero's combined skill, and what makes it present. */
export interface CoopPartnerInfo {
	/** The hero kind. */
	tankId: string;
	activeType: ViceHeroActiveType;
}

/** From this level on the lead's uniform stands for the hero whose it is. */
export const SPEAKING_UNIFORM = 120;

/** The kinds that take part in the hero's skill, mostly its own among them; null without such a skill. */
function participants(hero: RoleTank): string[] | null {
	const skill = int(hero.getBaseInfo()?.TankCooperationskillID);
	const row = skill ? session.getBaseTankSkillById(skill) : null;
	return row && entries(row.composeTankid);
}

/** A kind and its linked form. */
function formsOf(kindId: string | number): number[] {
	const linked = linkedKind(kindId);
	return linked ? [int(kindId), linked] : [int(kindId)];
}

/** The hero kind whose uniform the lead wears. */
const uniformKind = (): number => int(session.roleBaseInfo.getCurrentUniform()?.getBaseInfo()?.tankid);

const isUniformAmong = (kinds: readonly number[]): boolean =>
	(session.roleBaseInfo.getCurrentUniform()?.strengthLevel ?? 0) >= SPEAKING_UNIFORM && kinds.includes(uniformKind());

/** `isUniformCounted`: a partner that is missing may be the lead in its uniform. */
function partnersIn(hero: RoleTank, pool: readonly RoleTank[], isUniformCounted: boolean): RoleTank[] | false | null {
	const kinds = participants(hero);
	if (!kinds) return null;
	const partners: RoleTank[] = [];
	for (const forms of kinds.map(formsOf)) {
		if (forms.includes(hero.tankID)) continue;
		const lead = isUniformCounted && isUniformAmong(forms) ? session.roleBaseInfo.getMainTank() : null;
		const partner = pool.find((other) => isAmong(other, forms)) ?? lead;
		if (!partner) return false;
		partners.push(partner);
	}
	return partners;
}

/** A part of `RoleTank`: skills for which heroes have to stand in the formation together. */
export class RoleTankCombinedSkills extends RoleTankFates {
	/**
	 * The partners that the hero would find in the formation in the place of another, or in an empty one. False when one
	 * is missing, null when the hero has no combined skill.
	 */
	getActivateCoopSkill(this: RoleTank, replaced: RoleTank | null = null): RoleTank[] | false | null {
		const pool = session.roleBaseInfo.getFormationTankList().filter((hero) => hero !== replaced);
		return partnersIn(this, pool, true);
	}
	/** The same in another formation, in which uniforms don't count. */
	getActivateCoopSkill2(
		this: RoleTank,
		replaced: RoleTank | null,
		formation: readonly RoleTank[],
	): RoleTank[] | false | null {
		return partnersIn(
			this,
			formation.filter((hero) => hero !== replaced),
			false,
		);
	}

	/** The hero's partners. Here its vice heroes count as well. */
	getCooperationSkillHeroAndAvtiveType(this: RoleTank): CoopPartnerInfo[] {
		const own = this.isLead() ? [uniformKind()] : formsOf(this.tankID);
		const formation = session.roleBaseInfo.getFormationTankList();
		const viceHeroes = this.getHaveViceHeroList().flatMap(({ tankId }) => TankLookups.getTankInfo(tankId) ?? []);
		const activeTypeOf = (forms: readonly number[]): ViceHeroActiveType => {
			const isThere = (hero: RoleTank): boolean => forms.includes(hero.tankID);
			if (formation.some(isThere) || isUniformAmong(forms)) return VICEHERO_ACTIVETYPE.FORMATION;
			return viceHeroes.some(isThere) ? VICEHERO_ACTIVETYPE.VICEHERO : VICEHERO_ACTIVETYPE.NOTACTIVE;
		};
		return (participants(this) ?? [])
			.filter((kind) => !own.includes(int(kind)))
			.map((tankId) => ({ tankId, activeType: activeTypeOf(formsOf(tankId)) }));
	}
	isActivatedCooperationSkill(this: RoleTank): boolean {
		const partners = this.getCooperationSkillHeroAndAvtiveType();
		return partners.length > 0 && partners.every(({ activeType }) => activeType !== VICEHERO_ACTIVETYPE.NOTACTIVE);
	}
}
