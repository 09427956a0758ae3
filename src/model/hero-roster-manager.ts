/** Rules of the hero collection. */
import { pending } from "./pending";

export const HeroRosterManager = {
	isRosterShowRedDot: (): boolean => pending("HeroRosterManager.isRosterShowRedDot", false),
};
