export const welfareArgs = {
	/** The place of the title at which the next visit begins. */
	firstTitle: 0,
};
