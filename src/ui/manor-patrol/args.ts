import type { RowId } from "#cfg/table";

export const manorPatrolArgs = {
	/** The manor last tapped on the map. */
	manorId: 0 as RowId,
	/** The sequence id of the hero who is chosen for its patrol. */
	tankId: "",
};
