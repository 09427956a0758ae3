/** The player's own role. */

import type { response1101 } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { DataManager } from "#model/data-manager";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";

export const MSG_ID_USER_ROLE_INFO = "1101";

/** Fetches the player record, whole or by parts. */
export const MSG_user_roleInfo = {
	/** Parts of the record. */
	FLAG: ROLE_FLAG,

	/** `flag`: one part, or several joined by ",". */
	send(flag: string, callback?: ReplyCallback<"1101">, errCallback?: ErrorCallback, notShowTip?: boolean): void {
		const { uid, serverId } = DataManager;
		NET.send({ Uid: uid, serverId, flag }, MSG_ID_USER_ROLE_INFO, callback, errCallback, notShowTip);
	},

	recv(reply: response1101): void {
		DataManager.roleBaseInfo.LoadRoleBaseInfo(reply);
	},
};
