/** The lead's uniforms. Whoever asked fetches the player record anew. */
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

/**
 * Sends the three requests for uniforms. None of them has a `recv` here, so what follows a reply
 * is up to the caller's callback. Upgrading and remaking also note their uniform in `clientInfo`.
 */
export const MSG_ID_UPGRADE_UNIFORM = "2007";
export const MSG_ID_CHANGE_UNIFORM = "2008";
export const MSG_ID_REMAKE_UNIFORM = "2009";

export const MSG_RESULT_UNIFORM = {
	COINS_SHORT: 2,
	TOP_LEVEL: 3,
	SILK_SHORT: 4,
	INGOTS_SHORT: 5,
	LEVEL_TOO_LOW: 22,
} as const;

export const MSG_Upgrade_uniform = {
	clientInfo: { targetId: 0 },

	send(fashionId: number, uplevel: number, callback?: ReplyCallback<"2007">): void {
		// Noted before sending, so that it is already in place when the callback runs.
		MSG_Upgrade_uniform.clientInfo.targetId = fashionId;
		send(MSG_ID_UPGRADE_UNIFORM, { fashionId, uplevel }, callback);
	},
};

export const MSG_Change_uniform = {
	send: request(MSG_ID_CHANGE_UNIFORM, "fashionId"),
};

export const MSG_Remake_uniform = {
	clientInfo: { targetId: 0 },

	send(fashionId: number, callback?: ReplyCallback<"2009">): void {
		MSG_Remake_uniform.clientInfo.targetId = fashionId;
		send(MSG_ID_REMAKE_UNIFORM, { fashionId }, callback);
	},
};
