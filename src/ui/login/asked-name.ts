import type { RowId } from "#cfg/table";
import type { AskedName } from "#model/login/stored-account";
import { MSG_Chennel_Login } from "#msg/login";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";

/**
 * Whether an account has the name that was asked for, when nobody has heard how that ended: then the new password opens it.
 * By its number, since another account may have that name. `isNamed` gets the reply to this login.
 */
export function tryName(
	id: RowId,
	{ username, password }: AskedName,
	isNamed: ReplyCallback<"1005">,
	isNot: () => void,
): void {
	MSG_Chennel_Login.send(id, password, (reply, stateCode, msgId) => {
		if (stateCode !== MSG_STATE_OK || !reply) return isNot();
		isNamed({ ...reply, username: reply.username || username }, stateCode, msgId);
	});
}
