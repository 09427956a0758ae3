import type { RoleTreasure } from "#model/record/role-treasure";

/** The tabs of a treasure's growth screen. */
export const FLAG = { INTENSIFY: 1, REFINE: 2, MERGE: 3 } as const;

/** What `TreasureIntensify` opens on. */
export const treasureIntensifyArgs = {
	info: null as RoleTreasure | null,
	/** A value of `FLAG`. */
	type: FLAG.INTENSIFY as number,
};

/** What `WeaponIntensify` opens on. */
export const weaponIntensifyArgs = {
	/** The banner's sequence id. */
	id: "",
};
