/** Orange and better pieces rise by stars, fed with pills, fragments and other pieces of their place. */
import { attributeName, unitOf } from "#cfg/attribute-words";
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { type RoleEquip, starColumn } from "#model/record/role-equip";
import { attributePairs } from "#model/tables/attribute-maps";
import { TANKQUALITY_ID } from "#model/tank/kinds";

export const MAX_STARS = 15;
/** Below so many stars a piece is fed with things of one quality less. */
export const FED_ITS_LIKE = 5;
export const STAR_PILLS = [70272, 70271, 70270, 70269, 70268, 70267];

interface StarProperty {
	/** The attribute's id. */
	type: number;
	name: string;
	/** With two decimals. */
	value: string;
	/** As players read it. */
	valueStr: string;
}

export interface Material {
	type: ItemType;
	/** The kind of the pill, fragment or piece. */
	id: number;
	num: number;
}

export const hasStars = (piece: RoleEquip): boolean => piece.getQuality() >= TANKQUALITY_ID.ORANGE;
export const isStarOpen = (piece: RoleEquip): boolean => hasStars(piece) && isOpen(LEVELLIMIT_TYPE.TANKAWAKEN);

/** Those that nobody wears and that have not grown in any way, without the piece that is to be fed. */
export const pristinePieces = (fedId: string): RoleEquip[] =>
	DataManager.roleBaseInfo.equipList.filter(
		(piece) =>
			piece.id !== fedId &&
			!piece.tankSeqId &&
			piece.equipStrengthLevel === 1 &&
			piece.equipRefiningLevel + piece.stars + piece.equipStarExp === 0,
	);

const setOneObject = (type: ItemType, id: RowId, num: number): Material => ({ type, id: int(id), num });

/** Which kinds of things can feed a kind of piece that has so many stars. */
function fodderOf(equipId: RowId, stars: number): Record<"pills" | "fragments" | "pieces", number[]> {
	const { EquipType, EquipQuality } = DataManager.getBaseEquipInfoById(equipId) ?? {};
	const quality = int(EquipQuality) - (stars < FED_ITS_LIKE ? 1 : 0);
	const fits = (kind: ConfigRow<"EquipInfo"> | null, its: string): boolean =>
		kind?.EquipType === EquipType && int(its) === quality;
	const kinds = DataManager.getBaseEquipInfoById;
	const fragments = DataManager.getBaseEquipChipById.all().filter((chip) => fits(kinds(chip.equipid), chip.quality));
	const pieces = kinds.all().filter((kind) => fits(kind, kind.EquipQuality));
	return {
		pills: STAR_PILLS.filter((pill) => int(DataManager.getBaseItemInfoById(pill)?.itemquality) === quality),
		fragments: fragments.map((chip) => int(chip.chipid)).sort((a, b) => a - b),
		pieces: pieces.map((kind) => int(kind.EquipID)).sort((a, b) => a - b),
	};
}

export const EquipStars = {
	setOneObject,

	/** All the stars count with what one is worth at this level. */
	getStarPropertyByEquipIdAndLevel: (equipId: RowId, level: number): StarProperty[] =>
		attributePairs(DataManager.getBaseEquipInfoById(equipId)?.[starColumn(level)], level).map(([id, exact]) => {
			const [type, value] = [int(id), exact.toFixed(2)];
			return { type, name: attributeName(type), value, valueStr: value + unitOf(type) };
		}),

	/** All the experience that a piece must have gathered to leave this level behind. */
	getStarUpgradeExp(quality: RowId, level: number): number {
		const row = level < 0 ? null : DataManager.getBaseEquipRefineById(level + 1);
		return int(row?.[int(quality) === TANKQUALITY_ID.ORANGE ? "OrangeStarexp" : "RedStarexp"] ?? 0);
	},

	/** What the player could feed the piece with: pills, fragments, pieces. */
	getStarUpgradeMaterials(seqId: string, equipId: RowId, stars: number): Material[] {
		const player = DataManager.roleBaseInfo;
		const { pills, fragments, pieces } = fodderOf(equipId, stars);
		const spare = pristinePieces(seqId);
		return [
			...pills.map((id) => setOneObject(ITEM_TYPE.ITEM, id, player.getItemNumByItemId(id))),
			...player.equipChipList
				.filter((chip) => fragments.includes(chip.equipChipId))
				.map((chip) => setOneObject(ITEM_TYPE.EQUIP_PIECE, chip.equipChipId, chip.equipChipNum)),
			...pieces
				.reverse()
				.map((id) => setOneObject(ITEM_TYPE.EQUIP, id, spare.filter((piece) => piece.equipId === id).length)),
		].filter(({ num }) => num > 0);
	},

	/** One of everything that would do. */
	getStarUpgradeMaterialsAll(equipId: RowId, stars: number): Material[] {
		const { pills, fragments, pieces } = fodderOf(equipId, stars);
		return [
			...pills.map((id) => setOneObject(ITEM_TYPE.ITEM, id, 1)),
			...fragments.map((id) => setOneObject(ITEM_TYPE.EQUIP_PIECE, id, 1)),
			...pieces.map((id) => setOneObject(ITEM_TYPE.EQUIP, id, 1)),
		];
	},
};

/** How far the piece is on its way to the next star. */
export function starProgress(piece: RoleEquip): { exp: number; need: number } {
	const start = EquipStars.getStarUpgradeExp(piece.getQuality(), piece.stars - 1);
	const end = EquipStars.getStarUpgradeExp(piece.getQuality(), piece.stars);
	return { exp: piece.equipStarExp - start, need: end - start };
}

/** The stars that all this experience is worth. */
export function starsFor(quality: RowId, exp: number): number {
	let stars = 0;
	while (stars < MAX_STARS && exp >= EquipStars.getStarUpgradeExp(quality, stars)) stars++;
	return stars;
}
