/** Who has the highest level, and who the most fight power. */
import type { PlayerRankEntry, response2064, response2065 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { request } from "./player-request";

/**
 * Makes two ranking messages from one factory, which differ only in their id and in the name of
 * the field with the player's own value.
 */
export const MSG_ID_RANK_LEVEL = "2064";
export const MSG_ID_RANK_FIGHT = "2065";
export type PlayerRankId = typeof MSG_ID_RANK_LEVEL | typeof MSG_ID_RANK_FIGHT;

/** `rank` counts from 1. */
export type RankedPlayer = Required<PlayerRankEntry> & { rank: number };

const NOBODY: Required<PlayerRankEntry> = {
	uid: "",
	fashionID: 0,
	sex: 0,
	quality: 0,
	viplevel: 0,
	rolename: "",
	rolelevel: 0,
	rolefighting: 0,
	unionname: "",
};

/** `own`: the field with the player's own value. */
function playerRanking<Own extends "playerlevel" | "playerfight">(id: PlayerRankId, own: Own) {
	const read = ({ role = [], [own]: value = 0 }: Partial<response2064 & response2065>) => {
		// The rank comes from the place in the reply, so the order must not change before this
		// step. Fields that an entry lacks are taken from `NOBODY`.
		const rankList = role.map((entry, i): RankedPlayer => ({ ...NOBODY, ...entry, rank: i + 1 }));
		// The third entry gives 3, a player who is not listed -1. Should a uid occur twice, the
		// later entry counts.
		const myRank = rankList.findLast(({ uid }) => uid === DataManager.uid)?.rank ?? -1;
		return { num: rankList.length, rankList, myRank, ...({ [own]: value } as Record<Own, number>) };
	};
	// The first `serverInfo` is the reading of an empty reply, so the list is there, with no
	// entries, before any answer.
	const message = {
		serverInfo: read({}),
		send: request(id),
		recv(reply: Parameters<typeof read>[0]): void {
			message.serverInfo = read(reply);
		},
	};
	return message;
}

export const MSG_rank_level = playerRanking(MSG_ID_RANK_LEVEL, "playerlevel");
export const MSG_rank_fight = playerRanking(MSG_ID_RANK_FIGHT, "playerfight");
