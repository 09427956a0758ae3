/** The pages of the hero list. */
export const FLAG = { TANK: 1, CHIP: 2 } as const;

/** Where the hero list opens. */
export const tankListArgs = {
	/** A value of `FLAG`. */
	type: FLAG.TANK as number,
};

/** How the hero was gained that the new-hero pop-up presents: by one draw, by ten, or by fragments or a change. */
export const PRECIOUSTANK_GETWAY = { DANCHOU: 1, SHILIANCHOU: 2, HECHENG: 3 } as const;
