/** Names and figures of the guild that client and server share. */

/** Result codes of the guild's messages. */
export const MSG_RESULT_ARMYGROUP = {
	ERROR: 0,
	OK: 1,
	TOO_LONG: 2,
	FORBIDDEN: 3,
	NAME_TAKEN: 4,
	NO_INGOTS: 5,
	LEVEL_TOO_LOW: 22,
	CLOSED: 23,
	HAVE_APPLIED: 24,
	NO_RIGHT: 25,
	HAVE_GUILD: 26,
	/** Said of the one who asks, never of somebody whom he names. */
	NO_GUILD: 27,
	VIP_TOO_LOW: 28,
	HAVE_OFFERED: 29,
	NO_PROGRESS: 30,
	HAVE_CLAIMED: 31,
	NO_ROOM: 32,
	NOT_ON_OFFER: 44,
	LEADER_STAYS: 63,
	/** The guild, the member or the application that the request names. */
	GONE: 64,
	HAS_MEMBERS: 69,
	COOLING_DOWN: 82,
	IS_LEADER: 126,
} as const;

export const POSITION = { MEMBER: 0, LEADER: 1, VICE: 2 } as const;

/** A news entry's `Type`, and the values in its `Desc`. */
export const NEWS_TYPE = {
	/** Name. */
	JOINED: 1,
	/** Name. */
	LEFT: 2,
	/** Kind, name. */
	OFFERED: 3,
	/** Camp, experience. */
	CAMP_FELL: 4,
	/** Uids of winner and loser, then their names. */
	IMPEACHED: 5,
} as const;

export const NOTICE_TAG = { GONGGAO: 1, XUANYAN: 2 } as const;
/** What the player is told; a text stays below it. */
export const NOTICE_LIMIT = { internalNotice: 60, Notice: 40 } as const;

export const DECISION = { REFUSE: 0, ACCEPT: 1 } as const;
export const APPLY_INFO = { OPEN: 0, APPLIED: 1, CLOSED: MSG_RESULT_ARMYGROUP.CLOSED } as const;

export const EMBLEMS = [1, 2, 3] as const;
export const FOUNDING_PRICE = 500;
export const LONGEST_GUILD_NAME = 6;
export const HIGHEST_GUILD_LEVEL = 10;
/** The kind of one-time reward, beside `REWARD_TYPE.ARMYGROUP_REWARD`. */
export const GUILD_UNIFORM = 4;
/** The hours at which the timed goods are renewed, where the device stands. */
export const REFRESH_HOURS: readonly number[] = [9, 12, 18, 21];
