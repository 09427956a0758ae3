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
