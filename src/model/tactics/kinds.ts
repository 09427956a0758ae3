/** 2 to 5 mean one thing for a site or a change of tactic, and another, under the second name, for the mastery. */
export const MSG_RESULT_TACTICAL = {
	ERROR: 0,
	OK: 1,
	GOLDNOTENOUGH: 2,
	MAXLEVEL: 3,
	LESSITEM: 4,
	DIAMONDNOTENOUGH: 5,
	LEVELLIMIT: 20,
	SITEERROR: 107,
	/** No such tactic. */
	TACTICALERROR: 108,
	/** The feature is open already. */
	TACTICAL_300: 2,
	/** This tactic is. */
	TACTICAL_301: 3,
	/** Nothing is known of it. */
	TACTICAL_302: 4,
	/** The point before is not taken. */
	TACTICAL_303: 5,
	/** Its sites are too low. */
	TACTICAL_304: 6,
	/** Too few materials. */
	TACTICAL_305: 7,
	/** The reward is claimed. */
	TACTICAL_306: 8,
	/** Every point is taken. */
	TACTICAL_307: 9,
} as const;

export const TACTIC_TYPES = [1, 2, 3, 4, 5] as const;

export interface Mastery {
	/** The points taken of each tactic, at its type − 1. Absent until the server has told. */
	inTacticalInfos?: readonly (number | undefined)[];
	/** Gems, over all tactics. */
	sumInlayStoneCount: number;
	/** The id of the first reward that is not claimed; after the last, one that no row has. */
	tacticalRewardReceive: number;
}

export const POINT_STATE = { CLOSED: 1, OPEN: 2, TAKEN: 3 } as const;
