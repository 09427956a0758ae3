/** The pages of the bag. */
export const PACKAGE_PAGE = { PROPSPACKAGE: 1, AWAKEPACKAGE: 2 } as const;

/** Where the bag opens. */
export const packageArgs = {
	/** A value of `PACKAGE_PAGE`, for the next visit alone; 0 is the item page. */
	page: 0,
};

/** What `showChooseRewardLayer` claims. */
export const CHOOSEREWARD_OPENTYPE = {
	CHOOSELUCKYTANK: 1,
	OPENGIFTBAG: 2,
	DAY7LUCKYTANK: 3,
	LEICHONGREWARDS: 4,
	SEVENDAYLOGIN: 5,
	REDTANKLOGIN: 6,
	SPRINGACTIVITY_REWARD: 7,
	SPRINGACTIVITY_EXCHANGE: 8,
} as const;
