/** Names and figures of the guild war that client and server share. */

/** How far the war is, for this player. */
export const JTZ_STATE = {
	/** Not signed up, and too late. */
	CANT: 1,
	/** Signed up; heroes take their places. */
	LINEUP: 2,
	FIGHT: 3,
	/** Not signed up yet. */
	REGISTER: 4,
} as const;

/** How a sign-up has ended; the question before it has the last three as its codes. */
export const SIGN_UP = { Fail: 0, Succeed: 1, ArmyLevelNotEnough: 102, FightNotEnough: 103, Enough: 104 } as const;

export const MSG_RESULT_LIMIT = {
	FAILED: 0,
	NO_GUILD: 101,
	NOT_LEADER: 102,
	LEVEL_TOO_LOW: 103,
	NO_NUMBER: 104,
	IN_BATTLE: 105,
} as const;

/** The answer to a war team with a hero who cannot be rented any more. */
export const NOT_ON_LOAN = 2;

/** Of a round, between its two guilds; and the same as the player's guild sees it. */
export const ROUND_RESULT = { BYE: 1, A_WON: 2, B_WON: 3 } as const;
export const OWN_RESULT = { BYE: 1, WON: 2, LOST: 3 } as const;
export const DUEL_RESULT = { NONE: 0, A_WON: 1, B_WON: 2 } as const;

export const WAR_ROUNDS = 3;
/** The array: so many lines of so many places. */
export const LINES = 6;
export const PLACES = 5;
export const HEROES_LENT = 2;
/** Of a war team, beside its lead. */
export const TEAM_LIMITS = { heroes: 5, rented: 2, own: 3 } as const;
