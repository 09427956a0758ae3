/** What the hero collection gives to heroes. */

/** Whom a bonus is for: the heroes of a camp, of a page of the collection, of a quality, of a type, or of a kind. */
export const ROSTER_SCOPE = { CAMP: 1, PAGE: 2, QUALITY: 3, HERO_TYPE: 4, KIND: 5 } as const;

export interface RosterBonus {
	/** A value of `ROSTER_SCOPE`, and which camp, page and so on. */
	effectType: number;
	effectId: number;
	/** An attribute list. */
	attrStr: string;
	/** The same, by rising attribute. */
	attrArr: { type: number; value: number }[];
}

export const rosterBonuses = {
	/** None, while the collection is dormant. */
	getAttributeList: (): RosterBonus[] => [],
};
