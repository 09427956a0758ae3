/** Coins raise a piece's level, as far as twice the player's own. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleEquip } from "#model/record/role-equip";
import { type Bonus, bonusesOf } from "#model/tables/attribute-maps";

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

/** What the piece gives at a level. */
export function strengthBonus(piece: RoleEquip, level?: number): Bonus {
	const [bonus = [0, 0]] = bonusesOf(piece.getBaseInfo()?.EquipAttributeType, piece.getUpgradeEffect(level));
	return bonus;
}
