/** Coins raise a piece's level, as far as twice the player's own. */
import { type ConfigRow, int, num } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleEquip } from "#model/record/role-equip";

/** By quality. */
const COST: Readonly<Record<number, keyof ConfigRow<"EquipRefine">>> = {
	2: "Green",
	3: "Bule",
	4: "Purple",
	5: "Orange",
	6: "Red",
};

/** The table knows no further level. */
export const isFullyStrengthened = (piece: RoleEquip): boolean =>
	piece.equipStrengthLevel >= DataManager.getMaxEquipUpgradeLevel();

/** How far this player can take it. */
export const strengthenCap = (piece: RoleEquip): number =>
	Math.min(piece.getMaxUpgradeLevel(), DataManager.getMaxEquipUpgradeLevel());

/** The coins for the next level. A quality without a column of its own pays like red. */
export const strengthenCost = (piece: RoleEquip, level = piece.equipStrengthLevel): number =>
	int(DataManager.getBaseEquipRefineById(level)?.[COST[piece.getQuality()] ?? "Red"] ?? 0);

/** What the piece gives at a level; the first one has the base value alone. */
export function strengthBonus(piece: RoleEquip, level = piece.equipStrengthLevel): [attribute: number, value: number] {
	const { EquipAttributeType = 0, EquipAttribute = 0, EquipAttributeUp = 0 } = piece.getBaseInfo() ?? {};
	return [int(EquipAttributeType), num(EquipAttribute) + num(EquipAttributeUp) * (level - 1)];
}
