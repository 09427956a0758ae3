/** The eight-formation board: its ring, its kinds of places, and what the server last told of it. */
import type { response5501 } from "#cfg/messages.gen";
import type { ConfigRow } from "#cfg/table";
import { perAccount } from "#model/per-account";

export type Place = ConfigRow<"eightbattle_info">;
export type BoardRecord = Required<response5501>;

export const EVENT_TYPE = {
	BUFF: 1,
	/** A bank: it raises the multiplier of the next reward. */
	MOREREWARDS: 2,
	/** A relay station: one directed die for nothing. */
	SPECIALDICE: 3,
	TREASURE1: 4,
	/** The server throws again at once. */
	NORMALDICE: 5,
	MONSTERS: 6,
	BOSS: 7,
	NOTHING: 8,
	TREASURE2: 9,
	TREASURE3: 10,
} as const;

export const DICE_TYPE = { NORMAL: 0, DIRECTED: 1 } as const;

/** The normal dice of a day. */
export const NORMALDICE_NUM = 30;
export const PLACES = 30;
export const MOST_POINTS = 6;

export const BROKEN_SPIRIT = 70394;

/** Places count from 1. */
export const placeAfter = (grid: number, steps: number): number => ((grid + steps - 1) % PLACES) + 1;
export const stepsBetween = (from: number, to: number): number => (to - from + PLACES) % PLACES;

/** Null until the player's first visit. */
export const known = perAccount(() => ({ board: null as BoardRecord | null }));
