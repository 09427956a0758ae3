/** The pages of the hero list. */
export const FLAG = { TANK: 1, CHIP: 2 } as const;

/** Where the hero list opens. */
export const tankListArgs = {
	/** A value of `FLAG`. */
	type: FLAG.TANK as number,
};
