import type { RowId } from "#cfg/table";

export const mapArgs = {
	/** The stage that the player is looking for; "" for none. */
	TARGET_ID: "" as RowId,
};

/** Whose stars `showStarRankInfo` ranks. */
export const STAR_RANK_TYPE = { STORY: 1, HERO: 2, TOWER: 3 } as const;
