/** What the hero collection gives to heroes. */
import { pending } from "#model/pending";

/** Whom a bonus is for: the heroes of a camp, of a page of the collection, of a quality, of a type, or of a kind. */
export const ROSTER_SCOPE = { CAMP: 1, PAGE: 2, QUALITY: 3, HERO_TYPE: 4, KIND: 5 } as const;

export interface RosterBonus {
	/** A value of `ROSTER_SCOPE`, and which camp, page and so on. */
	effectType: number;
	effectId: number;
	/** An attribute list. */
	attrStr: string;
}

export const rosterBonuses = {
	getAttributeList: (): RosterBonus[] => pending("HeroRosterManager.getAttributeList", []),
};
