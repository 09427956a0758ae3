/** Buying back what was missed yesterday. */
import type { response5314, response5315 } from "#cfg/messages.gen";
import { rewardBack } from "#model/reward-back/reward-back-manager";
import { request } from "./player-request";

export const MSG_ID_REWARDBACK_INFO = "5314";
export const MSG_ID_REWARDBACK_GETREWARD = "5315";

export const MSG_RESULT_REWARDBACK = { ERROR: 0, NO_INGOTS: 5, NONE_LEFT: 14, LOCKED: 80 } as const;

export const MSG_RewardBack_info = {
	send: request(MSG_ID_REWARDBACK_INFO),

	// The reply replaces the manager's data as a whole; fields that it lacks are not kept from
	// before.
	recv(reply: response5314): void {
		rewardBack().serverInfo = reply;
	},
};

export const MSG_RewardBack_getReward = {
	send: request(MSG_ID_REWARDBACK_GETREWARD, "functionid"),

	// This reply brings only `gameassist`, so it is laid over the data already held, and the other
	// fields stay. Left out, it becomes an empty text.
	recv({ gameassist = "" }: response5315): void {
		MSG_RewardBack_info.recv({ ...rewardBack().serverInfo, gameassist });
	},
};
