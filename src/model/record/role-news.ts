/**
 * What the player record announces, always after a whole reply has been copied. The record knows no screen: whoever
 * paints or reports something listens here. News reach nodes on the running scene.
 */

/** The record has been loaded anew, whole or in parts. */
export const ROLE_INFO_LOADED = "role info loaded";

/** The record is the server's again, after a reply or a refresh was lost: anything may have changed. */
export const RECORD_CAUGHT_UP = "the player record has caught up";

/** The server's day has turned, and the record has been read since. What was asked for yesterday is out of date. */
export const DAY_TURNED = "the server's day has turned";

/**
 * The role has risen; the news is a `LevelRise`. The record's `needShowLevelUp` stays true until somebody shows the
 * pop-up, `showPreLevel` is the level before the latest rise.
 */
export const LEVEL_RISEN = "level risen";
export interface LevelRise {
	from: number;
	to: number;
}

/**
 * The player has recharged; the news is the VIP experience gained. Not announced on the overseas publisher's channel,
 * whose host the record tells itself.
 */
export const RECHARGED = "recharged";

/** What `redDots` tells may have changed: whoever has such buttons marks them anew. */
export const RED_DOTS_CHANGED = "red dots changed";
