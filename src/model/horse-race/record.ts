/** What the server has last said of the horse race, and the numbers that both sides know. */
import type { Replies } from "#cfg/messages.gen";
import { perAccount } from "#model/per-account";

export type RaceInfo = Required<Replies["5101"]>;

export const WHIP = 70280;
/** The places of a race, and its lanes. */
export const PLACES = [1, 2, 3, 4] as const;

export const RACE_PHASE = { ACTIVITY: 0, REWARD: 1 } as const;
export const FIND_TYPE = { WHIP: 1, INGOTS: 2 } as const;
export const CHOOSE_TYPE = { ADD: 1, CHANGE: 2 } as const;
/** The values of `isreceive`. */
export const RANK_REWARD = { WAITS: 0, CLAIMED: 1, NOT_NOW: 2 } as const;
/** The values of `isdouble`. */
export const POINTS = { PLAIN: 1, DOUBLED: 2 } as const;

/** The record, the player's horses or his claim on the rank reward have changed. */
export const HORSE_RACE_CHANGED = "the horse race has changed";

export const horseRace = perAccount(() => ({
	/** The last granted reply to each message. */
	replies: {} as { [Id in `510${1 | 2 | 3 | 4 | 5 | 6 | 7 | 8}`]?: Required<Replies[Id]> },
	/** The player's when the server told what he has left, which follows from it. */
	vipLevel: 0,
	/** The item of the horse that is to race. */
	horseId: 0,
	/** The state was asked for, and its reply has not been heard. */
	isUnanswered: false,
}));

/** Null until the first reply. */
export const raceInfo = (): RaceInfo | null => horseRace().replies[5101] ?? null;
