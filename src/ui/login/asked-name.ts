import { int, type RowId } from "#cfg/table";
import type { AskedName } from "#model/login/stored-account";
import { MSG_Chennel_Login } from "#msg/login";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";

/**
 * Whether an account has the name that was asked for, when nobody has heard how that ended: a login tells. `isNamed` gets
 * its reply. Another account of that name is not meant, where the server or this device can tell them apart.
 */
export function tryName(
	id: RowId,
	{ username, password }: AskedName,
	isNamed: ReplyCallback<"1005">,
	isNot: () => void,
): void {
	MSG_Chennel_Login.send(username, password, (reply, stateCode, msgId) => {
		const named = { ...reply, id: reply?.id || int(id) };
		if (stateCode === MSG_STATE_OK && reply && named.id === int(id)) isNamed(named, stateCode, msgId);
		else isNot();
	});
}
