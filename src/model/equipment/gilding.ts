/** Gold levels: the last growth of red pieces that are fully refined. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleEquip } from "#model/record/role-equip";
import { TANKQUALITY_ID } from "#model/tank/kinds";

export const hasGold = (piece: RoleEquip): boolean => piece.getQuality() >= TANKQUALITY_ID.RED;
export const isFullyGilded = (piece: RoleEquip): boolean =>
	piece.equipLianJinLevel >= DataManager.getMaxEquipGoldLevel();

/** What the next level takes, or the highest one took: experience out of refine stones, and a reward string. */
export function goldStep(piece: RoleEquip): { exp: number; cost: string } {
	const level = Math.min(piece.equipLianJinLevel + 1, DataManager.getMaxEquipGoldLevel());
	const { lianjinexp = 0, lianjinitem = "" } = DataManager.getBaseEquipRefineById(level) ?? {};
	return { exp: int(lianjinexp), cost: lianjinitem };
}

/** All that the piece's gold gives at a level, by attribute. */
export const goldBonuses = (piece: RoleEquip, level: number): [attribute: number, value: number][] =>
	Object.entries(DataManager.getBaseEquipGoldInfo(piece.equipId, level))
		.map(([id, value]): [number, number] => [int(id), value])
		.sort(([one], [other]) => one - other);
