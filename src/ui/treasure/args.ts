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

/** What the cards after a robbery read, and what they leave for the snatching screens. */
export const snatchArgs = {
	/** The fragment that the robbery aimed at, and the one that it won in the fight, or 0. */
	aimedAt: 0,
	robbed: 0,
	/** The treasure that `SnatchTreasure` opens on. */
	treasureId: 0,
	/** The fragment has just been won. */
	haveChip: false,
};
