/** Composing heroes from fragments, and the hero collection. */
import type { response2481, response2482 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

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
		const request = { ...sender(), ...MSG_Synthesis_tank.clientInfo };
		NET.send(request, MSG_ID_SYNTHESIS_TANK, callback, errCallback);
	},
	recv(): void {},
};

export const MSG_heroRoster_active = {
	serverInfo: {} as response2481,

	send(taskId: RowId, callback: ReplyCallback<"2481">, errCallback?: ErrorCallback): void {
		NET.send({ ...sender(), taskId: int(taskId) }, MSG_ID_HEROROSTER_ACTIVE, callback, errCallback);
	},
	recv(reply: response2481 = {}): void {
		MSG_heroRoster_active.serverInfo = reply;
	},
};

export const MSG_heroRoster_lock = {
	clientInfo: { fieldGuideId: "" },
	serverInfo: {} as response2482,

	/** `fieldGuideId`: all pages that are locked from now on, each id after a ";". */
	send(fieldGuideId: string, callback: ReplyCallback<"2482">, errCallback?: ErrorCallback): void {
		MSG_heroRoster_lock.clientInfo = { fieldGuideId };
		NET.send({ ...sender(), fieldGuideId }, MSG_ID_HEROROSTER_LOCK, callback, errCallback);
	},
	recv(reply: response2482 = {}): void {
		MSG_heroRoster_lock.serverInfo = reply;
		DataManager.roleBaseInfo.fieldGuideInfo = MSG_heroRoster_lock.clientInfo.fieldGuideId;
	},
};
