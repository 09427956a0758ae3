/** The parts of the player record that a refresh can ask for, one by one or joined by ",". */
export const ROLE_FLAG = {
	ALL: 1,
	/** Identity, currencies, counters, server time. */
	ROLE: 2,
	TANK: 3,
	ITEM: 4,
	EQUIP: 5,
	TREASURE: 6,
	/** The lineup. */
	MATRIX: 7,
	/** Campaign progress. */
	CITY: 8,
	TREASURE_CHIP: 9,
	EQUIP_CHIP: 10,
	TANK_CHIP: 11,
	/** Daily resets. */
	RESET: 12,
	TOWER: 13,
	/** The guild, and the player's place in it. */
	ARMYGROUP: 14,
	AWAKEEQUIP: 15,
	/** Territory patrol. */
	ZHUDI: 16,
	FASHION: 17,
	FRIEND: 18,
	MESSAGE: 19,
	/** The idle state of each campaign city. */
	EVENTCITY: 20,
	RUNE: 21,
	RUNE_CHIP: 22,
	TACTICAL: 23,
	WEAPON: 24,
	CROSSSERVERARENA: 25,
} as const;
