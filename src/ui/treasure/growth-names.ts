import { FLAG } from "./args";

/** The ways in which a treasure grows, each with the word by which the layouts name its widgets. */
export const GROWTH_NAMES = [
	[FLAG.INTENSIFY, "qianghua"],
	[FLAG.REFINE, "jinglian"],
	[FLAG.MERGE, "rongjin"],
] as const;
