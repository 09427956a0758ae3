/** Rules of the hero collection. */

import { pending } from "#model/pending";
import { rosterBonuses } from "#model/tank/roster-bonuses";

export const HeroRosterManager = {
	...rosterBonuses,
	isRosterShowRedDot: (): boolean => pending("HeroRosterManager.isRosterShowRedDot", false),
};
