/** The pages of the lineup hub. */
export const TANKOPENWINDOW_ID = {
	LEVELUP: 1,
	BREAK: 2,
	CULTIVATE: 3,
	DESTINY: 4,
	AWAKEN: 5,
	EQUIPMENT: 6,
	LEGENDARY: 7,
} as const;

/** Where the lineup hub opens. */
export const lineupArgs = {
	/** A value of `TANKOPENWINDOW_ID`. */
	pageId: TANKOPENWINDOW_ID.LEVELUP as number,
	/** Whose head is chosen: 0 the lead, 1 to 5 the other places of the formation, 6 the reinforcements. */
	heroIdx: 0,
};
