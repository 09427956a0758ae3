import type { ConfigRow } from "#cfg/table";

/** The fates and talents of each hero kind, by its id. The lead's change with the player and are not kept. */
export const TankDataCache = {
	fateCache: new Map<number, ConfigRow<"Relationship">[]>(),
	talentCache: new Map<number, ConfigRow<"Talent">[]>(),
};
