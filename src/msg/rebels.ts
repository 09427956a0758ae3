/** Rebel suppression. The world boss sends 1501, 1502 and 1505 too, and reads other fields of their replies. */
import type { response1502, response1503 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_RESULT, BATTLE_TYPE } from "#model/battle/kinds";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_REBEL_INFO = "1501";
export const MSG_REBEL_FIGHT = "1502";
export const MSG_GET_EXPLOIT_REWARD = "1503";
export const MSG_REBEL_RANK = "1505";

export const MSG_RESULT_REBEL = { NO_TOKENS: 4, GONE: 44 } as const;

/**
 * Keeps nothing of the reply: whoever sends this reads it in the callback given to `send`.
 */
export const MSG_rebel_info = {
	send: request(MSG_REBEL_INFO),
};

export const MSG_rebel_rank = {
	send: request(MSG_REBEL_RANK),
};

/** It counts by its damage, whoever is left standing. */
const resultOf = (reply: response1502) => ({
	result: BATTLE_RESULT.WON,
	totalInjure: reply.totalhurt ?? 0,
	exploit: reply.totalexploit ?? 0,
	zhangong: reply.zhangong ?? 0,
	crusade: reply.crusade ?? 0,
	curHp: reply.nowhp ?? 0,
	totalHp: reply.totalhp ?? 0,
	injureRank: reply.damagerank ?? 0,
	exploitRank: reply.exploitrank ?? 0,
});

/**
 * Before the first fight `serverInfo` has zeros for its numbers, but `result` already says won, as
 * `resultOf` sets it for any reply.
 */
export const MSG_rebel_fight = {
	serverInfo: resultOf({}),

	/** `battletype`: `NORMAL_FIGHT` or `ALL_OUT_FIGHT`. */
	send: request(MSG_REBEL_FIGHT, "battletype"),
	recv(reply: response1502): void {
		// Each reply makes a new object, and `keepFight` gets this same one beside the report, so
		// a later fight doesn't change the info of an earlier one.
		MSG_rebel_fight.serverInfo = resultOf(reply);
		keepFight({ type: BATTLE_TYPE.REBEL, report: reply.BattleOrder, info: MSG_rebel_fight.serverInfo });
	},
};

export const MSG_get_exploit_reward = {
	clientInfo: { idx: 0, getIdx: 0 },
	serverInfo: { rewardinfo: "" },

	send(index: RowId, callback?: ReplyCallback<"1503">): void {
		const rewardindex = int(index);
		// Set before the request goes out, both fields to the same whole number: an index "3" is
		// kept and sent as 3.
		MSG_get_exploit_reward.clientInfo = { idx: rewardindex, getIdx: rewardindex };
		send(MSG_GET_EXPLOIT_REWARD, { rewardindex }, callback);
	},
	// A reply without `rewardinfo` leaves an empty text, not the one of the claim before.
	recv({ rewardinfo = "" }: response1503): void {
		MSG_get_exploit_reward.serverInfo = { rewardinfo };
	},
};
