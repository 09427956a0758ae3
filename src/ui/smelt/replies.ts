import type { Replies } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { MSG_RESULT_SMELT } from "#msg/smelt";
import type { MsgId, ReplyCallback } from "#net/net";
import { onReply } from "#utils/replies";

/** `onReply` for the prize board, which has words for one refusal and names the code of any other. */
export const onBoardReply =
	<Id extends MsgId>(go: (reply: Partial<Replies[Id]>) => void): ReplyCallback<Id> =>
	(reply, code, id) => {
		const refusals = { [code]: makeStr(STRID.CWN, code), [MSG_RESULT_SMELT.NO_VALUE]: STRID.RONGLIANZBZ };
		onReply<Id>(go, refusals)(reply, code, id);
	};
