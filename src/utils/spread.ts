import { DataManager } from "#model/data-manager";

/** Seconds over which the players spread when a day or an hour begins, lest all ask at once. */
export const SPREAD = 10;
/** When this player's turn comes: always the same. */
export const share = (): number =>
	1 + ([...DataManager.uid].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % SPREAD);
