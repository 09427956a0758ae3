/** Recruitment. */
import { draws } from "#model/tables/draws";

export const ZhaoXianManager = { ...draws };
