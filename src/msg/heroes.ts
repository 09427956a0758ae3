/** Composing heroes from fragments, and the hero collection. */
import type { response2481, response2482 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

/**
 * Sends the requests for fusing a hero and for activating or locking roster pages, and keeps the
 * replies to the roster ones. Sending stores nothing of the reply: that waits until `recv` is
 * called with it. A missing reply then counts as an empty one.
 */
export const MSG_ID_SYNTHESIS_TANK = "2073";
export const MSG_ID_HEROROSTER_ACTIVE = "2481";
export const MSG_ID_HEROROSTER_LOCK = "2482";

export const MSG_RESULT_HEROROSTER = {
	ERROR: 0,
	OK: 1,
	GOLDNOTENOUGH: 2,
	NOTFINISHED: 118,
	NOSUCHTASK: 119,
	LACKLEVEL: 121,
} as const;

/** The fragment is set in `clientInfo` before `send`. */
export const MSG_Synthesis_tank = {
	clientInfo: { tankchipid: 0 },

	send(callback?: ReplyCallback<"2073">, errCallback?: ErrorCallback): void {
		send(MSG_ID_SYNTHESIS_TANK, MSG_Synthesis_tank.clientInfo, callback, errCallback);
	},
	recv(): void {},
};

export const MSG_heroRoster_active = {
	serverInfo: {} as response2481,

	send: request(MSG_ID_HEROROSTER_ACTIVE, "taskId"),
	recv(reply: response2481 = {}): void {
		MSG_heroRoster_active.serverInfo = reply;
	},
};

export const MSG_heroRoster_lock = {
	clientInfo: { fieldGuideId: "" },
	serverInfo: {} as response2482,

	/** `fieldGuideId`: all pages that are locked from now on, each id after a ";". */
	send(fieldGuideId: string, callback: ReplyCallback<"2482">, errCallback?: ErrorCallback): void {
		// Noted before the request goes out, because `recv` takes the locked pages from here and
		// not from the reply.
		MSG_heroRoster_lock.clientInfo = { fieldGuideId };
		send(MSG_ID_HEROROSTER_LOCK, { fieldGuideId }, callback, errCallback);
	},
	recv(reply: response2482 = {}): void {
		MSG_heroRoster_lock.serverInfo = reply;
		// The whole text is replaced: after sending ";3;7" it is ";3;7", so earlier pages have to
		// be sent again to stay locked.
		DataManager.roleBaseInfo.fieldGuideInfo = MSG_heroRoster_lock.clientInfo.fieldGuideId;
	},
};
