/** Set before the choice of a horse opens. */
export const horseRaceArgs = {
	/** A value of `CHOOSE_TYPE`. */
	chooseType: 0,
};
