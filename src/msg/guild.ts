/** The guild. */
import { pending } from "#model/pending";
import type { ErrorCallback, ReplyCallback } from "#net/net";

/** Claims a chest of the construction hall; its id is set in `clientInfo` before `send`. */
export const MSG_ArmyGroup_ReceiveFete = {
	clientInfo: { heavenRewardId: 0 },
	send: (_callback: ReplyCallback, _errCallback?: ErrorCallback): void =>
		pending("MSG_ArmyGroup_ReceiveFete.send", undefined),
};
