/** Who stands for whom: fates and combined skills name hero kinds, and the linked form of a kind does as well. */
import { type ConfigRow, entries, int, type RowId } from "#cfg/table";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { isExperienceHero } from "./lookups";

/** The kind's awakened form, or the kind that it came from; null for none. */
export const linkedKind = (kindId: RowId): number | null => int(session.getBaseTankInfoById(kindId)?.awakeid) || null;

/** The kinds that these heroes stand for. */
export function kindsOf(heroes: readonly RoleTank[]): Set<number> {
	const kinds = new Set<number>();
	for (const { tankID } of heroes) {
		kinds.add(tankID);
		const linked = linkedKind(tankID);
		if (linked) kinds.add(linked);
	}
	return kinds;
}

/** Whether the hero stands for one of these kinds. */
export function isAmong(hero: RoleTank, kinds: readonly number[]): boolean {
	const own = kindsOf([hero]);
	return kinds.some((kind) => own.has(kind));
}

/** The hero kinds that a person fate asks for. */
export const partnersOf = (fate: ConfigRow<"Relationship">): number[] => entries(fate.FateCondition).map(int);

/** The formation and the reinforcements: together they make person fates active. */
export const lineup = (): RoleTank[] => [
	...session.roleBaseInfo.getFormationTankList(),
	...session.roleBaseInfo.getHelpTankList(),
];

/** Who may join the lineup: nobody of a kind that is there, and no vice hero. */
export function heroesToJoin(): RoleTank[] {
	const taken = lineup().map(({ tankID }) => tankID);
	return session.roleBaseInfo.tankList.filter((hero) => !isAmong(hero, taken) && !hero.isViceHero());
}

/** Whom to advise. An experience hero may join, and be of no use there. */
export const spareHeroes = (): RoleTank[] => heroesToJoin().filter((hero) => !isExperienceHero(hero));
