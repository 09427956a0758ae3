/** Equipment, treasures and war banners keep the same facts under different names. Here they have one. */
import {
	EQUIP_QUALITY_NAME,
	EQUIP_TYPE_NAME,
	QUALITY_NAME,
	TREASURE_TYPE_NAME,
	WEAPON_TYPE_NAME,
} from "#cfg/hero-kinds";
import { int } from "#cfg/table";
import { type NameList, textOf } from "#cfg/texts";
import { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import { RoleTreasure } from "#model/record/role-treasure";
import type { RoleWeapon } from "#model/record/role-weapon";
import { session } from "#model/session";

/**
 * factsOf tells these apart by class and takes whatever is neither equipment nor treasure for a
 * banner, so a further class would need its own branch there.
 */
export type Piece = RoleEquip | RoleTreasure | RoleWeapon;
export type GearKind = "equipment" | "treasure" | "banner";

interface KindRules {
	/**
	 * A function, so that each call reads the list that the session holds at that moment, not one
	 * caught when this module was loaded.
	 */
	owned(): readonly Piece[];
	partNames: NameList;
	qualityNames: NameList;
}

const KINDS: Record<GearKind, KindRules> = {
	equipment: {
		owned: () => session.roleBaseInfo.equipList,
		partNames: EQUIP_TYPE_NAME,
		qualityNames: EQUIP_QUALITY_NAME,
	},
	treasure: {
		owned: () => session.roleBaseInfo.treasureList,
		partNames: TREASURE_TYPE_NAME,
		qualityNames: QUALITY_NAME,
	},
	banner: { owned: () => session.roleBaseInfo.weaponList, partNames: WEAPON_TYPE_NAME, qualityNames: QUALITY_NAME },
};

/** Pieces of these qualities and better have stars, and gold levels. */
export const QUALITY_WITH = { STARS: 5, GOLD: 6 } as const;

export interface GearFacts {
	kind: GearKind;
	/** The row of its table. */
	baseId: number;
	name: string;
	description: string;
	/** Which of a hero's places of this kind it takes, from 1. */
	part: number;
	level: number;
	refine: number;
	gold: number;
}

/**
 * Without a table row the texts are empty and the type falls back to 0, which is no part, as those
 * count from 1. The levels come from the piece itself and don't depend on the row.
 */
export function factsOf(piece: Piece): GearFacts {
	if (piece instanceof RoleEquip) {
		const { EquipName: name = "", des: description = "", EquipType = 0 } = piece.getBaseInfo() ?? {};
		return { kind: "equipment", baseId: piece.equipId, name, description, part: int(EquipType), ...levelsOf(piece) };
	}
	if (piece instanceof RoleTreasure) {
		const { TreasureName: name = "", Desc: description = "", TreasureT = 0 } = piece.getBaseInfo() ?? {};
		return { kind: "treasure", baseId: piece.treasureId, name, description, part: int(TreasureT), ...levelsOf(piece) };
	}
	const { name = "", desc: description = "", type = 0 } = piece.getBaseInfo() ?? {};
	const { weaponProductionId: baseId, weaponProductionLevel: level } = piece;
	// The zeros let hasGrown and other callers read the same fields for all three kinds.
	return { kind: "banner", baseId, name, description, part: int(type), level, refine: 0, gold: 0 };
}

const levelsOf = (piece: RoleEquip | RoleTreasure) => ({
	level: piece.getUpgradeLevel(),
	refine: piece.getRefineLevel(),
	gold: piece.getGoldLevel(),
});

/** Something was spent on it: the recycle bin gives that back, a merchant doesn't. */
export function hasGrown(piece: Piece): boolean {
	const { kind, level, refine, gold } = factsOf(piece);
	// Equipment and treasures count as untouched at level 1, banners at 0. So level 1 alone marks
	// a banner as grown, but not a piece of equipment.
	if (level > (kind === "banner" ? 0 : 1) || refine > 0 || gold > 0) return true;
	if (!(piece instanceof RoleEquip)) return false;
	// Experience can be there before it makes up a level: equipment at level 1 with 40 in equipexp
	// and nothing else has grown.
	return piece.stars + piece.equipexp + piece.equipStarExp + piece.equipLianJinExp > 0;
}

export const partName = (kind: GearKind, part: number): string => textOf(KINDS[kind].partNames[part]);
export const qualityName = (piece: Piece): string =>
	textOf(KINDS[factsOf(piece).kind].qualityNames[piece.getQuality()]);

/** The same piece as the record has it now. */
export const asOwned = (piece: Piece): Piece | undefined =>
	KINDS[factsOf(piece).kind].owned().find(({ id }) => id === piece.id);

/**
 * The filter makes a new array, so a caller may reorder the result without disturbing the
 * session's list.
 */
export const ownedOfPart = (kind: GearKind, part: number): Piece[] =>
	KINDS[kind].owned().filter((piece) => factsOf(piece).part === part);

/**
 * An empty tankSeqId means that nobody wears the piece.
 */
export const hasFreePiece = (kind: GearKind, part: number): boolean =>
	ownedOfPart(kind, part).some((piece) => !piece.tankSeqId);

/** In the order of their parts. */
export const wornBy = (hero: Pick<RoleTank, "id">, kind: GearKind): Piece[] =>
	KINDS[kind]
		.owned()
		.filter((piece) => piece.tankSeqId !== "" && piece.tankSeqId === hero.id)
		.sort((one, other) => factsOf(one).part - factsOf(other).part);

/**
 * Null for a piece that nobody wears, and also when its tankSeqId is not found among the player's
 * heroes.
 */
export const wearerOf = (piece: Piece): RoleTank | null => session.roleBaseInfo.heroList.get(piece.tankSeqId) ?? null;
