import type { ItemRecord } from "#model/items";

/** The pages of the tower's shop. */
export const YZGQSHOP_PAGE = { GOODS: 3, PURPLE_EQUIP: 4, ORANGE_EQUIP: 5, REWARD: 6 } as const;

/** Where the tower's shop opens. */
export const towerShopArgs = {
	/** A value of `YZGQSHOP_PAGE`. */
	CUR_MENU: YZGQSHOP_PAGE.GOODS as number,
	/** What the shop shows as won when the purchase that is under way succeeds. */
	rewardArr: [] as ItemRecord[],
};

/** Whose bonuses `showTowerMoreBuffLayer` lists: the tower's, the tech study's, or those of tactics mastery. */
export const MORE_BUFF_TYPE = { YZGQ: 0, TECH: 1, MAGIC: 2 } as const;
