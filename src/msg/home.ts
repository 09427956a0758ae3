/** What the home screen tells: the player's messages, and the notices for everybody. */

import { DataManager } from "#model/data-manager";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_ROLE_NOTES = "1108";
export const MSG_ID_NOTICES = "3401";

export const MSG_role_notes = {
	send: request(MSG_ID_ROLE_NOTES),
	/** They count as read from now on. */
	recv(): void {
		DataManager.roleBaseInfo.noteNum = 0;
	},
};

/** Nobody waits for them, and nobody is told when they don't come. */
export const MSG_notices = {
	send: (callback: ReplyCallback<"3401">): void => send(MSG_ID_NOTICES, {}, callback, undefined, true),
};
