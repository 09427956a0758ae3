import { FATE_TYPE } from "#cfg/hero-kinds";
import { type ConfigRow, int, type RowId } from "#cfg/table";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { attributePairs, sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TankDataCache } from "./data-cache";
import { RoleTankGear } from "./gear";
import { kindList } from "./kind-lists";
import { TANKQUALITY_ID, TANKTYPE_ID, VICEHERO_ACTIVETYPE } from "./kinds";
import { kindsOf, lineup, partnersOf } from "./partners";
import { TankViceHeroes } from "./vice-heroes";

type Fate = ConfigRow<"Relationship">;

const fatesOf = kindList<"Relationship">({
	ofKind: "Fate",
	ofLead: "fatestrs",
	ask: (id) => session.getBaseRelationshipById(id),
	kept: () => TankDataCache.fateCache,
	gap: "缺少fate id:",
});

const bonusOf = (fateId: string): string | undefined => session.getBaseRelationshipById(fateId)?.FateUptype;

/** Whether the hero's gear or the heroes present make a fate active. */
function isActive(hero: RoleTank, fate: Fate, present: ReadonlySet<number>): boolean {
	const { EQUIP, TREASURE, TANK } = FATE_TYPE;
	const wanted = int(fate.FateCondition);
	switch (int(fate.FateType)) {
		case EQUIP:
			return hero.equipList.some((equip) => equip.equipId === wanted);
		case TREASURE:
			return hero.treasureList.some((treasure) => treasure.treasureId === wanted);
		case TANK:
			return partnersOf(fate).every((kind) => present.has(kind));
		default:
			return false;
	}
}

/** How many person fates of the owners a newcomer would complete. */
function completedBy(newcomer: RoleTank, owners: readonly RoleTank[], others: readonly RoleTank[]): number {
	const own = kindsOf([newcomer]);
	const present = kindsOf(others);
	const isCompleted = (fate: Fate): boolean => {
		const partners = int(fate.FateType) === FATE_TYPE.TANK ? partnersOf(fate) : [];
		return partners.some((kind) => own.has(kind)) && partners.every((kind) => own.has(kind) || present.has(kind));
	};
	return owners.flatMap((owner) => owner.getFateInfoList()).filter(isCompleted).length;
}

/** A part of `RoleTank`: bonuses for gear and partners that belong to the hero. */
export class RoleTankFates extends RoleTankGear {
	getFateInfoList(this: RoleTank): Fate[] {
		return fatesOf(this);
	}

	// ---- which are active, and what they give

	/** By the lineup and the hero's gear. Only heroes of the formation have any. */
	getActivatedFateIdList(this: RoleTank): string[] {
		if (!this.isInTeam()) return [];
		const present = kindsOf(lineup());
		const active = this.getFateInfoList().filter((fate) => isActive(this, fate, present));
		return active.map((fate) => fate.FateId);
	}
	getActivatedFateEffect(this: RoleTank): AttributeMap {
		return sumAttributes(...this.getActivatedFateIdList().map((id) => attributePairs(bonusOf(id))));
	}
	/** By vice heroes, where the lineup doesn't do it. */
	getViceHeroActivatedFateIdList(this: RoleTank): string[] {
		return this.getFateInfoList()
			.map((fate) => fate.FateId)
			.filter((id) => TankViceHeroes.getHeroFateAvtiveType(this, id) === VICEHERO_ACTIVETYPE.VICEHERO);
	}
	/** A part of the bonus, by the stage of the vice hero. One without a stage gives nothing. */
	getViceHeroActivatedFateEffect(this: RoleTank): AttributeMap {
		const bonuses = this.getViceHeroActivatedFateIdList().map((id) => {
			const stage = TankViceHeroes.getViceHeroFateStage(this.getViceHeroIdByFateId(id) ?? "");
			const percent = int(session.getBaseViceAdditionInfoById(stage)?.addition ?? 0);
			return attributePairs(bonusOf(id), percent).map(([attribute, value]): [string, number] => [
				attribute,
				value / 100,
			]);
		});
		return sumAttributes(...bonuses);
	}
	isFateAvtivated(this: RoleTank, fateId: RowId): boolean {
		const active = [...this.getActivatedFateIdList(), ...this.getViceHeroActivatedFateIdList()];
		return active.some((id) => int(id) === int(fateId));
	}

	// ---- what a hero would do for the formation

	/** How many person fates of the formation it would complete in the place of another hero, or in an empty one. */
	getActivatedFateCount(this: RoleTank, replaced: RoleTank | null = null): number {
		const kind = this.getBaseInfo();
		if (int(kind?.TankQuality) < TANKQUALITY_ID.BLUE || int(kind?.Tanktype) === TANKTYPE_ID.EXPTANK) return 0;
		const owners = session.roleBaseInfo.getFormationTankList().filter((hero) => hero !== replaced);
		return completedBy(this, owners, [...owners, ...session.roleBaseInfo.getHelpTankList()]);
	}
	/** The same in another formation. */
	getActivatedFateCount2(this: RoleTank, replaced: RoleTank | null, formation: readonly RoleTank[]): number {
		const owners = formation.filter((hero) => hero !== replaced);
		return completedBy(this, owners, owners);
	}
}
