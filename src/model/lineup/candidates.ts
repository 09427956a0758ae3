/** What the picker offers, the best choice first. */

import { attributeName, unitOf } from "#cfg/attribute-words";
import { int } from "#cfg/table";
import type { NamedValue } from "#model/details/item-details";
import { bannerRules } from "#model/record/banner-rules";
import { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import { RoleWeapon } from "#model/record/role-weapon";
import { sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { isExperienceHero } from "#model/tank/lookups";
import { sortBy } from "#model/tank/orders";
import { heroesToJoin } from "#model/tank/partners";
import { cutShort } from "./attribute-texts";
import { factsOf, type GearKind, ownedOfPart, type Piece } from "./gear";

export interface HeroCandidate {
	hero: RoleTank;
	/** With whom it would complete a combined skill. */
	partners: RoleTank[] | null;
	/** How many fates of the formation it would light; not counted where there are partners. */
	fates: number;
}

/** `replaced`: the hero who would leave. Reinforcements take no part in combined skills. Experience heroes come last. */
export function heroCandidates(replaced: RoleTank | null, isReinforcement: boolean): HeroCandidate[] {
	const candidates = heroesToJoin().map((hero) => {
		const partners = (!isReinforcement && hero.getActivateCoopSkill(replaced)) || null;
		return { hero, partners, fates: partners ? 0 : hero.getActivatedFateCount(replaced) };
	});
	return sortBy(candidates, ({ hero, partners, fates }) => [
		isExperienceHero(hero) ? 1 : 0,
		partners ? 0 : 1,
		-fates,
		-int(hero.getBaseInfo()?.TankQuality ?? 0),
		-hero.tankLevel,
		hero.tankID,
	]);
}

interface GearCandidate {
	piece: Piece;
	/** 1 when it would light a fate of the hero. */
	fates: number;
}

export function gearCandidates(
	kind: GearKind,
	part: number,
	hero: RoleTank | null,
	withWorn: boolean,
): GearCandidate[] {
	const candidates = ownedOfPart(kind, part)
		.filter((piece) => withWorn || !piece.tankSeqId)
		.map((piece) => ({ piece, fates: hero && !(piece instanceof RoleWeapon) ? piece.getActivatedFateCount(hero) : 0 }));
	return sortBy(candidates, ({ piece, fates }) => {
		const { level, baseId } = factsOf(piece);
		return [hero && piece.tankSeqId ? 0 : 1, -fates, -piece.getQuality(), -level, baseId];
	});
}

/** A banner's slots, as far as it has them. */
export const bannerValues = (banner: RoleWeapon): NamedValue[] =>
	bannerRules.getPropertyInfo(banner).flatMap(({ type, valueStr }) => [[attributeName(type), valueStr] as const]);

/** What a row of the picker tells of a piece's attributes. */
export function rowValues(piece: Piece): NamedValue[] {
	if (piece instanceof RoleWeapon) return bannerValues(piece);
	if (!(piece instanceof RoleEquip)) return firstTwo(piece.getAllAtrr(), (value) => String(cutShort(value)));
	const own = sumAttributes(piece.getUpgradeEffect(), piece.getRefineEffect());
	return firstTwo(own, (value, id) => (unitOf(id) ? value.toFixed(2) : String(cutShort(value))));
}

/** The ids are ordered as texts: 10 comes before 2. */
const firstTwo = (map: AttributeMap, write: (value: number, id: string) => string): NamedValue[] =>
	Object.keys(map)
		.filter((id) => map[id])
		.sort()
		.slice(0, 2)
		.map((id) => [attributeName(id), write(map[id] ?? 0, id) + unitOf(id)]);
