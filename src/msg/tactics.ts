/** Tactics and their mastery. What a raised site or another tactic changes comes with the player record. */
import type { response6000, response6002, response6004 } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import { type Mastery, TACTIC_TYPES } from "#model/tactics/kinds";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_TACTICAL_UPGRADE = "2301";
export const MSG_ID_TACTICAL_CHANGE = "2302";
export const MSG_ID_TACTICAL_INFO = "6000";
export const MSG_ID_TACTICAL_REWARD = "6002";
export const MSG_ID_TACTICAL_INLAY = "6004";

const mastery = perAccount((): Mastery => ({ sumInlayStoneCount: 0, tacticalRewardReceive: 1 }));

/** Only tactics that there are count: any other number would make the list as long as it says. */
function takenBy(
	told: readonly { tacticalId?: number; level?: number }[],
	known: Mastery["inTacticalInfos"] = [],
): Mastery["inTacticalInfos"] {
	const levels = [...known];
	for (const { tacticalId = 0, level = 0 } of told)
		if (TACTIC_TYPES.some((type) => type === tacticalId)) levels[tacticalId - 1] = level;
	return levels;
}

/** The id of the first reward that is not claimed, from a text such as "1=1,2=0". */
export function getTacticalRewardRecerveInfo(state: string): number {
	const flags = new Map(entries(state, ",").map((entry) => entry.split("=").map(int) as [number, number]));
	const last = DataManager.getBaseTacticalRewardInfoById.all().length;
	let id = 1;
	while (id <= last && flags.get(id)) id++;
	return id;
}

/** Raises a site of an owned tactic by a level. */
export const MSG_tactical_upgrade = {
	send: request(MSG_ID_TACTICAL_UPGRADE, "tacticalFormationId", "attackStationId"),
};

/** Puts another owned tactic in use. */
export const MSG_tactical_change = {
	send: request(MSG_ID_TACTICAL_CHANGE, "replaceTacticalFormationSeqId"),
};

/** How far the player has mastered each tactic. */
export const MSG_tactical_info = {
	get serverInfo(): Mastery {
		return mastery();
	},

	send: request(MSG_ID_TACTICAL_INFO),
	recv({ inTacticalInfos = [], sumInlayStoneCount = 0, tacticalRewardReceive = "" }: Partial<response6000>): void {
		Object.assign(mastery(), {
			inTacticalInfos: takenBy(inTacticalInfos),
			sumInlayStoneCount,
			tacticalRewardReceive: getTacticalRewardRecerveInfo(tacticalRewardReceive),
		});
	},
};

/** Claims a reward of the mastery. */
export const MSG_tactical_reward = {
	send: request(MSG_ID_TACTICAL_REWARD, "id"),
	recv({ tacticalRewardReceive = "" }: response6002): void {
		mastery().tacticalRewardReceive = getTacticalRewardRecerveInfo(tacticalRewardReceive);
	},
};

/** Takes the next mastery point of a tactic. Its level is not sent, but kept for the reply. */
export const MSG_tactical_inlay = {
	clientInfo: { id: 0 },

	send(tacticalId: number, level: number, callback?: ReplyCallback<"6004">): void {
		MSG_tactical_inlay.clientInfo = { id: level };
		send(MSG_ID_TACTICAL_INLAY, { tacticalId }, callback);
	},
	recv({ inTacticalInfo = {}, sumInlayStoneCount = 0 }: response6004): void {
		const inTacticalInfos = takenBy([inTacticalInfo], mastery().inTacticalInfos);
		Object.assign(mastery(), { inTacticalInfos, sumInlayStoneCount });
	},
};
