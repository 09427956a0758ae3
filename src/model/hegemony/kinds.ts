/** The numbers by which the hegemony's messages and tables speak. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export const CONTEST_STATE = { NOT_RUNNING: 0, SIGN_UP: 1, HEATS: 2, FINALS: 3, REWARDS: 4 } as const;

/** Of a ranking, a reward table and a claim. */
export const STAGE_TYPE = { HEATS: 1, FINALS: 2 } as const;

export const FINAL_TYPE = { NOT_IN: 0, IN: 1, OVER: 2, FIGHTING: 3 } as const;
export const RECEIVE_STATE = { OPEN: 0, CLAIMED: 1, NONE: 2 } as const;
export const REPORT_TYPE = { HEATS: 0, FINALS: 1 } as const;

export const HEGEMONY_COIN = 70368;
export const HEGEMONY_ORDER = 70367;
export const FULL_MORALE = 100;

/** Rows of `serverbattle_price`. */
export const ACTION = { BANQUET: 1, CHALLENGE: 2, SCOUT: 3, REFRESH: 4, INSPIRE: 5 } as const;

/** In ingots. */
export const priceOf = (action: number): number => int(DataManager.getBaseServerBattlePriceInfoById(action)?.oncecost);
export const timesADay = (action: number): number => int(DataManager.getBaseServerBattlePriceInfoById(action)?.uesnum);
