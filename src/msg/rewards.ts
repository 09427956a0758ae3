/** The reward centre, and the one-time rewards of arena, tower and guild. */

import type { response2051, response2053, WaitingReward } from "#cfg/messages.gen";
import { announce } from "#kit";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";
import { send } from "./player-request";

export const MSG_ID_REWARDS_LIST = "2051";
export const MSG_ID_GET_REWARDS = "2052";
export const MSG_ID_GET_ACHIEVEMENT_REWARDS_LIST = "2053";
export const MSG_ID_GET_ACHIEVEMENT_REWARDS = "2054";

export const MSG_RESULT_ACHIEVEMENT = {
	ERROR: 0,
	OK: 1,
	NO_INGOTS: 5,
	NO_PRESTIGE: 55,
	NO_CONTRIBUTION: 56,
	NO_FAME: 57,
} as const;

/** News that the list of waiting rewards is another. */
export const REWARDS_CHANGED = "waiting rewards changed";

export const MSG_rewards_list = {
	/** The one list of them: the reward centre shows it, and a claim takes its entry out. */
	serverInfo: { rewardsList: [] as WaitingReward[] },

	send(callback: ReplyCallback<"2051">, notShowTip = false): void {
		NET.asQuestion(() => send(MSG_ID_REWARDS_LIST, {}, callback, undefined, notShowTip));
	},
	recv(reply: Partial<response2051> | undefined): void {
		const { rewardsList } = MSG_rewards_list.serverInfo;
		rewardsList.splice(0, rewardsList.length, ...(reply?.serverreward ?? []), ...(reply?.personreward ?? []));
		// The oldest first.
		rewardsList.sort((one, other) => (other.time ?? 0) - (one.time ?? 0));
		announce(REWARDS_CHANGED);
	},
};

export const MSG_get_rewards = {
	clientInfo: { type: 0, id: 0 },

	send(callback: ReplyCallback<"2052">): void {
		send(MSG_ID_GET_REWARDS, MSG_get_rewards.clientInfo, callback);
	},
	/** A reward for everybody and a personal one may have the same id. */
	recv({ type, id }: WaitingReward): void {
		const { rewardsList } = MSG_rewards_list.serverInfo;
		const at = rewardsList.findIndex((entry) => entry.type === type && entry.id === id);
		if (at >= 0) rewardsList.splice(at, 1);
		announce(REWARDS_CHANGED);
	},
};

export const MSG_get_achievement_rewards_list = {
	/** A value of `REWARD_TYPE`. */
	clientInfo: { rewardtype: 0 },
	/** The ids of those that were claimed. */
	serverInfo: { list: [] as string[] },

	send(callback: ReplyCallback<"2053">, errCallback?: ErrorCallback): void {
		const { clientInfo } = MSG_get_achievement_rewards_list;
		send(MSG_ID_GET_ACHIEVEMENT_REWARDS_LIST, clientInfo, callback, errCallback);
	},
	recv(reply: response2053 | undefined): void {
		MSG_get_achievement_rewards_list.serverInfo.list = (reply?.rewardstr ?? "").split(",").filter(Boolean);
	},
};

export const MSG_get_achievement_rewards = {
	clientInfo: { rewardtype: 0, rewardid: 0 },

	send(callback?: ReplyCallback<"2054">, errCallback?: ErrorCallback): void {
		const { clientInfo } = MSG_get_achievement_rewards;
		send(MSG_ID_GET_ACHIEVEMENT_REWARDS, clientInfo, callback, errCallback);
	},
	recv(): void {},
};
