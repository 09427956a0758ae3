/** What the server has last said of the soul gathering. */
import type { response5001, response5002, response5003 } from "#cfg/messages.gen";
import { perAccount } from "#model/per-account";

export type SoulInfo = response5001;

/** A discount token was used. */
export const SOUL_DISCOUNT_CHANGED = "the soul gathering has another discount";

/** Each is null until its first reply. */
export const soulGathering = perAccount(() => ({
	info: null as SoulInfo | null,
	lastDraw: null as response5002 | null,
	lastClaim: null as response5003 | null,
}));
