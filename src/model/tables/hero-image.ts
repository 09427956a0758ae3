/*
 * Turns a hero's table row into what is needed to draw it: `getImageInfoById` finds the row by id,
 * and `imageOf` fills in the record.
 */
import { getIconPath } from "#cfg/res";
import type { ConfigRow, RowId } from "#cfg/table";
import type { Point } from "#kit";
import { tableAccessors } from "./table-accessors";

/** How a hero kind is drawn. */
export interface HeroImage {
	image: string;
	/** The name of its skeletal figure. */
	armature: string;
	pos: Point;
	anchor: Point;
	scale: number;
}

/**
 * Position, anchor and scale are the same for each hero; an unknown animation leaves `armature`
 * "".
 */
export const imageOf = (hero: ConfigRow<"TankInfo">): HeroImage => ({
	image: getIconPath(hero.TankImage),
	armature: tableAccessors.getArmatureInfoById(hero.animation)?.ani ?? "",
	pos: { x: 0, y: 0 },
	anchor: { x: 0.5, y: 0.5 },
	scale: 1,
});

export function getImageInfoById(tankId: RowId): HeroImage | null {
	const hero = tableAccessors.getBaseTankInfoById(tankId);
	return hero && imageOf(hero);
}
