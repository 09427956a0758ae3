/** The player's equipment and its fragments. Ids are sequence ids, unless a name says otherwise. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleEquip, RoleEquipChip } from "#model/record/role-equip";
import type { GearMasterInfo } from "#model/tank/gear";
import { offerFor } from "#model/tank/worth";
import { refineBonuses, refineExp, refineExpUpTo } from "./refining";
import { EquipStars } from "./stars";
import { strengthBonus } from "./strengthening";

/** The ways in which a piece grows. */
export const GROWTH = { INTENSIFY: 1, REFINE: 2, STAR: 3, GOLD: 4 } as const;
export type Growth = (typeof GROWTH)[keyof typeof GROWTH];

type Pairs = [attribute: number, value: string][];

const pieces = (): RoleEquip[] => DataManager.roleBaseInfo.equipList;
const fragments = (): RoleEquipChip[] => DataManager.roleBaseInfo.equipChipList;
const isComplete = (chip: RoleEquipChip): boolean => chip.equipChipNum >= int(chip.getBaseInfo()?.neednum);

export const EquipManager = {
	...EquipStars,

	// ---- looking things up

	getEquipInfoById: (id: RowId): RoleEquip | null => DataManager.roleBaseInfo.getEquipInfoByEquipId(id),
	getEquipChipInfoById: (id: RowId): RoleEquipChip | undefined => fragments().find((chip) => same(chip.id, id)),
	/** Worn or not. */
	getSameEquipNumByEquipId: (equipId: RowId): number =>
		pieces().filter((piece) => piece.equipId === int(equipId)).length,
	getSameEquipChipNumById: (chipId: RowId): number =>
		DataManager.roleBaseInfo.getEquipChipById(chipId)?.equipChipNum ?? 0,
	/** In fame, for each fragment. */
	getEquipChipPriceById: (quality: RowId): number => offerFor(ITEM_TYPE.EQUIP_PIECE, quality, "Walmart"),

	/** Whether something for this place lies in the bag. */
	isHaveEquip: (place: RowId): boolean =>
		pieces().some((piece) => !piece.tankSeqId && same(piece.getBaseInfo()?.EquipType, place)),
	isHaveTreasure: (place: RowId): boolean =>
		DataManager.roleBaseInfo.treasureList.some((one) => !one.tankSeqId && same(one.getBaseInfo()?.TreasureT, place)),

	// ---- orders

	/** In place, the highest kind first. */
	sortByEquipId: (list: RoleEquip[]): RoleEquip[] => list.sort((a, b) => b.equipId - a.equipId),
	sortByEquipChipId: (list: RoleEquipChip[]): RoleEquipChip[] => list.sort((a, b) => b.equipChipId - a.equipChipId),

	/** What is worn comes first. */
	getSortEquipList(): RoleEquip[] {
		const all = EquipManager.sortByEquipId([...pieces()]);
		return [...all.filter((piece) => piece.tankSeqId), ...all.filter((piece) => !piece.tankSeqId)];
	},
	/** What can be composed comes first. */
	getSortEquipChipList(): RoleEquipChip[] {
		const all = EquipManager.sortByEquipChipId([...fragments()]);
		return [...all.filter(isComplete), ...all.filter((chip) => !isComplete(chip))];
	},
	/** For a sale the lowest kind comes first. */
	get equipOnSellList(): RoleEquip[] {
		return EquipManager.sortByEquipId(pieces().filter((piece) => !piece.tankSeqId)).reverse();
	},
	sortEquipByChipIdToSell: (): RoleEquipChip[] => fragments().toSorted((a, b) => a.equipChipId - b.equipChipId),

	// ---- strengthening and refining

	getEquipStrengthAttribute(piece: RoleEquip, list: Pairs): void {
		const [attribute, value] = strengthBonus(piece);
		list.push([attribute, String(value)]);
	},
	getEquipRefiningAttribute(piece: RoleEquip, list: Pairs): void {
		for (const [attribute, value] of refineBonuses(piece)) list.push([attribute, String(value)]);
	},

	/** 0 where the hero has none. */
	getMasterLevelByType(masters: GearMasterInfo | null, type: typeof GROWTH.INTENSIFY | typeof GROWTH.REFINE): number {
		return int((type === GROWTH.INTENSIFY ? masters?.curUpgradeMaster : masters?.curRefineMaster)?.slevel ?? 0);
	},

	getRefineExpByLevelAndQuality: refineExp,
	/** Of the whole level that the piece is in. */
	getNextEquipRefineLevelExp(id: RowId): number {
		const piece = EquipManager.getEquipInfoById(id);
		return piece ? refineExp(piece.equipRefiningLevel, piece.getQuality()) : 0;
	},
	getAutoRefineNeedExp(id: RowId, target: number): number {
		const piece = EquipManager.getEquipInfoById(id);
		return piece ? refineExpUpTo(piece, target) : 0;
	},
};
