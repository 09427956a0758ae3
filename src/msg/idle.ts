/** The patrol: its events, its reports and its rewards. Whoever sends one of these reads the reply. */

import type { ErrorCallback, ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_LEVEL_INFO = "4002";
export const MSG_ID_LEVEL_QUICK_RECORD = "4003";
export const MSG_ID_LEVEL_OFFLINE_RECORD = "4004";
export const MSG_ID_LEVEL_ONLINE = "4005";
export const MSG_ID_LEVEL_CITY_REWARD = "4008";
export const MSG_ID_LEVEL_RECIEVE_ROADREWARD = "4009";
export const MSG_ID_LEVEL_ONEKEY_REV = "4010";

/** How the patrol stands. It is asked behind every screen, so the player sees nothing of it. */
export const MSG_level_info = {
	send: (callback: ReplyCallback<"4002">, errCallback?: ErrorCallback): void =>
		send(MSG_ID_LEVEL_INFO, {}, callback, errCallback, true),
};

/** The fight of the event that is due; as silent. */
export const MSG_level_online = {
	send: (callback: ReplyCallback<"4005">, errCallback?: ErrorCallback): void =>
		send(MSG_ID_LEVEL_ONLINE, {}, callback, errCallback, true),
};

/** Buys a quick patrol. */
export const MSG_level_quick_record = {
	send: request(MSG_ID_LEVEL_QUICK_RECORD),
};

/** The report of the time away. */
export const MSG_level_offline_record = {
	send: request(MSG_ID_LEVEL_OFFLINE_RECORD),
};

/** Claims the reward for passing a city. */
export const MSG_level_city_reward = {
	send: request(MSG_ID_LEVEL_CITY_REWARD),
};

/** Collects what waits on the road of `clientInfo`. */
export const MSG_level_recieve_roadReward = {
	clientInfo: { roadid: 0 },
	send(callback: ReplyCallback<"4009">): void {
		send(MSG_ID_LEVEL_RECIEVE_ROADREWARD, MSG_level_recieve_roadReward.clientInfo, callback);
	},
};

/** Collects what waits on every road. */
export const MSG_level_onekey_rev = {
	send: request(MSG_ID_LEVEL_ONEKEY_REV),
};
