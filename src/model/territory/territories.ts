/** The territory contest. */
import type { territoryInfo } from "#cfg/messages.gen";
import { same } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export const Territories = {
	/** The player held one when the map was last drawn. */
	HAVE_EARTH: false,

	isOwn: ({ ownuid, ownserverid = "" }: territoryInfo): boolean =>
		ownuid === DataManager.uid && same(ownserverid, DataManager.serverId),

	/** What is left of a holder's fight value. */
	weakened: (fight: number, percent: number): number => Math.trunc((fight * (100 - percent)) / 100),
};
