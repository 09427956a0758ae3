import type { Node } from "#kit";

/** The pages of the hero list. */
export const FLAG = { TANK: 1, CHIP: 2 } as const;

/** Where the player left the hero list. It counts when he comes back; any other visit begins with the heroes. */
export const tankListArgs = {
	/** A value of `FLAG`. */
	type: FLAG.TANK as number,
	/** Sequence id of the hero last tapped, and how high the upper edge of its row stood in the list. */
	markTankId: "",
	fixedHeight: 0,
	/** The fragment last tapped. */
	chipId: 0,
};

/** What others may ask of the hero list once it is open. */
export interface TankList extends Node {
	/** `page`: a value of `FLAG`. */
	showWhichList(page: number): void;
}

/** How the hero was gained that the new-hero pop-up presents: by one draw, by ten, or by fragments or a change. */
export const PRECIOUSTANK_GETWAY = { DANCHOU: 1, SHILIANCHOU: 2, HECHENG: 3 } as const;

/** Which pages of the collection are shown, and the one that the player left. */
export const rosterPageArgs = { camp: 1, curPage: 0 };
