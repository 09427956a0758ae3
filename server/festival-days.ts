/** The festivals' round of two weeks. */
import { type Event, FORTNIGHT, type Run } from "./calendar";

export const DOUBLE_TWELVE: Event = { every: FORTNIGHT, from: 0, days: 3 };
export const SOUL_GATHERING: Event = { every: FORTNIGHT, from: 3, days: 4 };
/** Four days of races, and a fifth for their rewards. */
export const HORSE_RACE: Event = { every: FORTNIGHT, from: 7, days: 5 };
export const DOUBLE_ELEVEN: Event = { every: FORTNIGHT, from: 12, days: 2 };

/** A run as the state replies tell it: from its first second to its last. */
export const timesOf = ({ start, end }: Run): { starttime: string; endtime: string } => ({
	starttime: String(start),
	endtime: String(end - 1),
});
