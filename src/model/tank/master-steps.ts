import { type ConfigRow, int, type RowId } from "#cfg/table";
import { session } from "#model/session";

export const TankMasterSteps = {
	/** `type`: 1 and 2 the masters of strengthened and of refined equipment, 3 and 4 those of treasures. */
	getStrengthRewardInfoByTypeAndLevel: (type: RowId, level: RowId): ConfigRow<"strengthreward"> | null =>
		session.getStrengthRewardInfoById
			.all()
			.find((step) => int(step.type) === int(type) && int(step.slevel) === int(level)) ?? null,
};
