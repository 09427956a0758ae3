/** Where `ChallengeKingFormationLayer` opens. */
export const csaFormationArgs = {
	/** The camp whose formation it shows. */
	type: 0,
};

/** `type` 1: the official posts open on their list, scrolled as it was. */
export const challengeKingArgs = { type: 0 };

/** News for the board: what it shows of the posts is out of date. */
export const POSTS_CHANGED = "posts changed";
/** News for the board: a salary reward has been claimed. */
export const SALARY_CLAIMED = "salary claimed";
/** News: a camp's formation has changed. */
export const CAMP_FORMATION_CHANGED = "camp formation changed";
