/** Numbers by which tables and rules tell heroes apart. */

/** The lead has no quality of its own: rules that read it from a table take this one instead. */
export const TANKQUALITY_ID = { LEAD: -1, WHITE: 1, GREEN: 2, BLUE: 3, PURPLE: 4, ORANGE: 5, RED: 6, GOLD: 7 } as const;
export const TANKQUALITY_TABLE_KEY = ["", "White", "Green", "Blue", "Purple", "Orange", "Red"] as const;

/** What a hero is good at. Experience heroes are food for the others. */
export const TANKTYPE_ID = { LEAD: 0, PHYSICAL: 1, MAGIC: 2, DEFENSE: 3, ASSIST: 4, EXPTANK: 5 } as const;

/** The `isawke` of a kind that has an awakened form, and of that form; all others have 0. */
export const HAS_AWAKENED_FORM = 1;
export const AWAKENED_FORM = 2;

/** What makes a fate or a partner of a combined skill active: nothing, the lineup, or a vice hero. */
export const VICEHERO_ACTIVETYPE = { NOTACTIVE: 0, FORMATION: 1, VICEHERO: 2 } as const;
