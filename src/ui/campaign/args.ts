import type { RowId } from "#cfg/table";

export const mapArgs = {
	/** The stage that the player is looking for; "" for none. */
	TARGET_ID: "" as RowId,
};
