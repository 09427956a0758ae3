import type { RoleTreasure } from "#model/record/role-treasure";
import { FLAG } from "#model/treasure/treasure-manager";

/** The tabs of a treasure's growth screen. */
export { FLAG };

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

/** What `TreasureList` comes back to. */
export const treasureListArgs = {
	/** 1 the treasures, 2 their pieces. */
	type: 1,
};
