/** Who has the most stars. */
import type { Replies } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { request } from "./player-request";

export const MSG_ID_RANK_STORYDUP = "2061";
export const MSG_ID_RANK_HERODUP = "2062";
export const MSG_ID_RANK_TOWERSTAR = "2063";

export type StarRankId = typeof MSG_ID_RANK_STORYDUP | typeof MSG_ID_RANK_HERODUP | typeof MSG_ID_RANK_TOWERSTAR;

export interface StarRanking {
	num: number;
	/** The best first. */
	rankList: { uid: string; rolename: string; star: number }[];
	/** From 1; -1 for a player who is not in the list. */
	myRank: number;
	playerstar: number;
}

/**
 * Builds one ranking message. The three differ only in their id and in the field of a row that
 * holds the stars.
 */
function starRanking(id: StarRankId, stars: "mainstar" | "elitestar" | "towerstar") {
	const message = {
		serverInfo: { num: 0, rankList: [], myRank: -1, playerstar: 0 } as StarRanking,

		send: request(id),
		recv({ role = [], playerstar = 0 }: Partial<Replies[StarRankId]>): void {
			// Keeps the order of the reply, on which `myRank` rests; a row without the field
			// counts 0 stars.
			const rankList = role.map(({ uid = "", rolename = "", [stars]: star = 0 }) => ({ uid, rolename, star }));
			// Index 0 becomes rank 1. A player who isn't found gives -1 + 1 = 0, which `||` turns
			// into -1.
			const myRank = rankList.findIndex(({ uid }) => uid === DataManager.uid) + 1 || -1;
			message.serverInfo = { num: rankList.length, rankList, myRank, playerstar };
		},
	};
	// `recv` writes to `message`, not `this`, so it can be passed on by itself.
	return message;
}

export const MSG_rank_storyDup = starRanking(MSG_ID_RANK_STORYDUP, "mainstar");
export const MSG_rank_heroDup = starRanking(MSG_ID_RANK_HERODUP, "elitestar");
export const MSG_rank_towerStar = starRanking(MSG_ID_RANK_TOWERSTAR, "towerstar");
