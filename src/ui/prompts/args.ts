/** Which bag `showBagIsFullLayer` speaks of. */
export const BAG_TYPE = { BAG_TANK: 1, BAG_EQUIP: 2, BAG_TREASURE: 3 } as const;

/** Which bag `showConfirmationTopLayer` offers to make larger. */
export const EXPAND_TYPE = { TANK: 3094, TREASURE: 3095 } as const;

/** Which offer `showTopGoRecharge` describes: the opening fund, or the hero-upgrade pass. */
export const GO_RECHARGE_TYPE = { KAIFU: 1, SHENJIANG: 2 } as const;
