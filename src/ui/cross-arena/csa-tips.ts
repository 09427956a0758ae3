/** What all screens of the cross-server arena say alike. */
import type { Replies } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { serverNow } from "#model/session";
import { MSG_RESULT_CSA as RESULT } from "#msg/cross-arena";
import { getServerNameByServerId } from "#msg/server-names";
import type { MsgId, ReplyCallback } from "#net/net";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

const REFUSALS = {
	[RESULT.SAME_HERO]: STRID.ZSYXTWJ,
	[RESULT.CLAIMED]: STRID.YLQ,
	[RESULT.PAYING_OUT]: STRID.JLFFZ,
	[RESULT.OTHER_CAMP]: STRID.ZYBYZ,
	[RESULT.LEAD_HERO]: STRID.ZJBNSZ,
	[RESULT.NO_CAMP]: STRID.ZYWBZ,
	[RESULT.NO_CHALLENGES]: STRID.ZYTZCSBZ,
	[RESULT.PROTECTED]: STRID.GWJMZZ,
	[RESULT.TOO_LITTLE]: STRID.ZJBZ,
	[RESULT.RANK_TOO_LOW]: STRID.PMWDYQ,
	[RESULT.OWN_POST]: STRID.BNTZZJ,
	[RESULT.FOUGHT_OVER]: STRID.XZZ,
};
/** In seconds. */
const BAND = 600;

export const CSATips = {
	showTips: (code: number, msgId: string | number): void => UI_Tools.showRefusal(REFUSALS, msgId, code),

	/** A protection's end is told only roughly, so that nobody can lie in wait for its second. `isShow`: without a caption. */
	showTimeTips(seconds: number, isShow = false): string {
		const band = [STRID.DDD2, STRID.ZZZ][Math.max(0, Math.floor(seconds / BAND))] ?? STRID.CCC;
		return isShow ? band : `${STRID.BHSJ}:${band}`;
	},
};

/** Hands a granted reply to its message, and goes on. */
export const heardBy = <Id extends MsgId>(
	message: { recv(reply: Partial<Replies[Id]>): void },
	then: () => void,
	refused?: () => void,
): ReplyCallback<Id> =>
	onReply<Id>(
		(reply) => {
			message.recv(reply);
			then();
		},
		REFUSALS,
		refused,
	);

export const serverTag = (serverid: string): string => (serverid ? `[${getServerNameByServerId(serverid)}]` : "");

export const secondsUntil = (time: number): number => (time - serverNow()) / 1000;
