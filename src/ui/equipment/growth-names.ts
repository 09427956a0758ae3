import { FLAG } from "./args";

/** The ways of growing, each with the word by which the layouts name its widgets. */
export const GROWTH_NAMES = [
	[FLAG.INTENSIFY, "qianghua"],
	[FLAG.REFINE, "jinglian"],
	[FLAG.STAR, "shengxing"],
	[FLAG.GOLD, "lianjin"],
] as const;
