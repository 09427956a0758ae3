/** The pages of the prestige shop. */
export const BTN_TYPE = { BACK: 0, SHOP: 1, REWARD: 2 } as const;

/** Where the prestige shop opens. */
export const reputationShopArgs = {
	/** A value of `BTN_TYPE`. */
	CUR_MENU: BTN_TYPE.SHOP as number,
};
