import type { Replies } from "#cfg/messages.gen";
import { ArmyGroupManage } from "#model/guild/army-group-manage";
import { MSG_RESULT_ARMYGROUP } from "#model/guild/kinds";
import type { MsgId, ReplyCallback } from "#net/net";
import { onReply } from "./replies";
import { OTHERWISE } from "./tips";

const { ERROR, NO_GUILD } = MSG_RESULT_ARMYGROUP;

/** `onReply` for the screens of a guild: a player who is no member any more is told so, once, and taken home. */
export const onGuildReply =
	<Id extends MsgId>(
		go: (reply: Partial<Replies[Id]>) => void,
		refusals: Readonly<Record<number, string>> = {},
		refused?: (stateCode: number) => void,
	): ReplyCallback<Id> =>
	(reply, stateCode, msgId) => {
		const isCommon = stateCode === NO_GUILD || (stateCode === ERROR && !(refusals[ERROR] ?? refusals[OTHERWISE]));
		if (isCommon) ArmyGroupManage.removedFromTheArmy(stateCode);
		else onReply(go, refusals, refused)(reply, stateCode, msgId);
	};
