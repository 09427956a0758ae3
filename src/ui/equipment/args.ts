import { GROWTH, type Growth } from "#model/equipment/equip-manager";
import type { RoleEquip } from "#model/record/role-equip";
import type { RoleTreasure } from "#model/record/role-treasure";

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

/** What the list to choose from is opened for. */
export const itemType = {
	INTENSIFYTREASURE: 1,
	EQUIPSELL: 2,
	TREASURESELL: 3,
	EQUIPCHIPSELL: 4,
	RUNESELL: 5,
	RUNECHIPSELL: 6,
	WEAPONSELL: 7,
} as const;
export type SaleKind = Exclude<(typeof itemType)[keyof typeof itemType], typeof itemType.INTENSIFYTREASURE>;

/** The list offers all that can be sold of a kind, sells it and refreshes the record, of which its opener hears. */
export interface SaleRequest {
	type: SaleKind;
	/** The sequence id of something that is not to be offered. */
	except?: string;
}

/** The list offers what a treasure can be fed with. */
export interface FeedRequest {
	type: typeof itemType.INTENSIFYTREASURE;
	grown: RoleTreasure;
	/** Sequence ids of what was chosen before. The list works on a copy. */
	chosedArr: readonly string[];
	/** Gets the new choice, when the player confirms it. */
	showHeads(chosen: string[]): void;
}

/** The lines of growth along which gear wins skills. */
export const SKILL_LINE = { EQUIP_REFINE: 2, TREASURE_REFINE: 3, TREASURE_MERGE: 4, EQUIP_GOLD: 5 } as const;
export type SkillLine = (typeof SKILL_LINE)[keyof typeof SKILL_LINE];
