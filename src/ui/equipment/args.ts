import { GROWTH, type Growth } from "#model/equipment/equip-manager";
import type { RoleEquip } from "#model/record/role-equip";

/** The tabs of the growth screen. */
export const FLAG = GROWTH;

/** What the growth screen opens on. It notes here where the player turns, for whoever he goes back to. */
export const equipmentIntensifyArgs = {
	info: null as RoleEquip | null,
	type: FLAG.INTENSIFY as Growth,
};

/** What a sale is warned of. */
export const SELL_CONFIRM = {
	TANK: 1,
	EQUIP: 2,
	TANKCHIP: 3,
	EQUIPCHIP: 4,
	TREASURE: 5,
	RUNE: 6,
	RUNECHIP: 7,
	WEAPON: 8,
} as const;
export type SellConfirmKind = (typeof SELL_CONFIRM)[keyof typeof SELL_CONFIRM];
