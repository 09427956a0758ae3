/** What heroes and fragments are worth, as goods and as food. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int, type RowId } from "#cfg/table";
import { tableAccessors } from "#model/tables/table-accessors";
import { TANKTYPE_ID } from "./kinds";

/** Experience heroes are dearer than others: they have rows of their own. */
const EXPERIENCE_HEROES = 5;

const rowsOfType = (tankType: RowId): number =>
	int(tankType) === TANKTYPE_ID.EXPTANK ? EXPERIENCE_HEROES : ITEM_TYPE.TANK;

/** What a thing of this kind and quality gives; 0 when nobody takes it. */
export function offerFor(
	type: number,
	quality: RowId,
	column: "Money" | "Walmart" | "Soulstone" | "Figureexp",
): number {
	const offer = tableAccessors.getBaseConvertInfoById
		.all()
		.find((row) => int(row.Type) === type && int(row.Quality) === int(quality));
	return offer ? int(offer[column]) : 0;
}

export const TankWorth = {
	/** In coins. */
	getOfferBaseMoney: (quality: RowId, tankType: RowId): number => offerFor(rowsOfType(tankType), quality, "Money"),
	/** In experience, for a hero that eats it. */
	getOfferBaseExp: (quality: RowId, tankType: RowId): number => offerFor(rowsOfType(tankType), quality, "Figureexp"),
	/** The same with what the hero has gained by itself. */
	getOfferExpOfTank: (quality: RowId, tankType: RowId, ownExp: number): number =>
		TankWorth.getOfferBaseExp(quality, tankType) + ownExp,
	/** In hero souls, for each fragment. */
	getSoulOfTankChipSellByQuality: (quality: RowId): number => offerFor(ITEM_TYPE.TANK_PIECE, quality, "Soulstone"),
};
