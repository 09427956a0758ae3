/*
 * Gives the hegemony's screens one way to send requests and hear replies. A good reply is stored
 * in its message first, then the caller's function runs on the stored record; known refusal codes
 * have their texts here. Pages read the contest through that shared record, so it needn't be
 * passed around.
 */
import type { Replies } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import type { Node } from "#kit";
import {
	MSG_crossServerHegemony_defenseReport,
	MSG_crossServerHegemony_info,
	MSG_RESULT_HEGEMONY as RESULT,
} from "#msg/hegemony";
import { getServerNameByServerId } from "#msg/server-names";
import { type MsgId, NET, type ReplyCallback } from "#net/net";
import type { WholeReply } from "#net/schema";
import { SceneManager } from "#ui/framework/scene-manager";
import { type Ask, keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";

const REFUSALS = {
	[RESULT.ERROR]: STRID.SJYC,
	[RESULT.NO_MATERIALS]: STRID.DHCLBZ,
	[RESULT.NO_INGOTS]: STRID.YBAOBT,
	[RESULT.LEVEL_TOO_LOW]: STRID.DJIBZT,
	[RESULT.NO_CHALLENGES]: STRID.TZCSBZ,
	[RESULT.MORALE_FULL]: STRID.WJSQQM,
	[RESULT.NOT_REWARD_TIME]: STRID.FLJJD,
	[RESULT.NOT_FIGHTING_TIME]: STRID.FYSJD,
	[RESULT.KIND_IN_LINEUP]: STRID.KFZBTM,
};

/** A good reply is given to its message before `go` runs. `own`: texts for codes that mean something else here. */
export const heardBy = <Id extends MsgId>(
	message: { serverInfo: WholeReply<Id>; recv(reply: Partial<Replies[Id]>): void },
	go: (reply: WholeReply<Id>) => void,
	own: Readonly<Record<number, string>> = {},
): ReplyCallback<Id> =>
	onReply<Id>(
		(reply) => {
			// Stored first because go may read the record through contest(), as the main screen
			// does; in the other order it would see old values.
			message.recv(reply);
			go(message.serverInfo);
		},
		{ ...REFUSALS, ...own },
	);

export const contest = () => MSG_crossServerHegemony_info.serverInfo;

export const askForContest = (node: Node, then: () => void): Ask =>
	keepAsking(node, () => MSG_crossServerHegemony_info.send(heardBy<"5201">(MSG_crossServerHegemony_info, then)));

/**
 * The pop-up is opened by the reply and not at once, since its open draws from the stored report.
 */
export function openReports(): void {
	const message = MSG_crossServerHegemony_defenseReport;
	const show = (): void => SceneManager.getTopLayer().showTopCrossServerHegemonyReportLayer();
	NET.asQuestion(() => message.send(heardBy<"5213">(message, show)));
}

/**
 * A missing name counts as empty text, so the brackets and the space are still there without it.
 */
export const withServer = (serverId = "", name = ""): string => `[${getServerNameByServerId(serverId)}] ${name}`;
