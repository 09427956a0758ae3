/** How the battle of the guild war is entered: by the player's choice, or as the line-up's time is over. */
export const ENTER_TYPE = { MAIN: 1, REGISTER: 2 } as const;

/** What the battle screen shows when it opens. Both are null before the first visit. */
export const guildBattleArgs = {
	/** A value of `ENTER_TYPE`. */
	TYPE: null as number | null,
	/** Seconds that the battle has run. */
	PAST_TIME: null as number | null,
};

/** What the result overlay tells of: a round of the playback, or a duel that was replayed. */
export type ResultMode = "round" | "duel";
