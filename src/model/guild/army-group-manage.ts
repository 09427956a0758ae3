/** Rules of the guild. */
import { pending } from "#model/pending";

export const ArmyGroupManage = {
	/** One of the guild's buildings has something to look at. */
	isMainShowRedDot: (): boolean => pending("ArmyGroupManage.isMainShowRedDot", false),
};
