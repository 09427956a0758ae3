/** Nobody can take the lead's place. Instead he rises in quality himself, with the titles of his break-through. */
import { TANKQUALITY_ID } from "./kinds";

const { GREEN, BLUE, PURPLE, ORANGE, RED, GOLD } = TANKQUALITY_ID;
/** The break-through levels from which he has each quality, the highest first. */
const RISES = [
	[16, GOLD],
	[10, RED],
	[7, ORANGE],
	[4, PURPLE],
	[2, BLUE],
] as const;

export const leadQuality = (breakLevel: number): number => RISES.find(([from]) => breakLevel >= from)?.[1] ?? GREEN;
