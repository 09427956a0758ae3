/** How far vigor, the guild challenges and the pause after a boss fight are. */

import type { response1104 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { whole } from "#net/schema";
import { send } from "./player-request";

export const MSG_ID_RESUME = "1104";

export const MSG_resume = {
	clientInfo: { Type: 0 },
	serverInfo: {
		Guiddare: 0,
		/** When the next guild challenge arrives, in milliseconds of the server's clock. */
		Guiddare_resume: 0,
		/** 0: the boss may be challenged; else the fight is cooling down. */
		battletype: 0,
		/** Milliseconds left of the pause; the pop-up host counts them down. */
		battlecdtime: 0,
		/** The whole pause, in seconds. */
		limitcdtime: 0,
	},

	send(type: number, callback: ReplyCallback<"1104">, errCallback?: ErrorCallback): void {
		MSG_resume.clientInfo.Type = type;
		send(MSG_ID_RESUME, { type }, callback, errCallback, true);
	},

	/** `isOld`: the record has been read since, and knows vigor and challenges better. */
	recv(reply: response1104, isOld = false): void {
		const { Vigor, Vigorresume, Guiddare, Guiddareresume, limitcdtime, ...pause } = whole(MSG_ID_RESUME, reply);
		Object.assign(MSG_resume.serverInfo, pause, { limitcdtime: limitcdtime / 1000 });
		if (isOld) return;
		Object.assign(MSG_resume.serverInfo, { Guiddare, Guiddare_resume: Guiddareresume });
		Object.assign(DataManager.roleBaseInfo, { vigor: Vigor, Vigor_resume: Vigorresume, guiddare: Guiddare });
	},
};
