/** Asks for the reports that only the older replay plays. Neither request changes the account. */
import type { Replies } from "#cfg/messages.gen";
import type { RowId } from "#cfg/table";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { MSG_duplicate_battle, MSG_script_battle } from "#msg/chapters";
import { type ErrorCallback, MSG_STATE_OK, type MsgId, NET, type ReplyCallback } from "#net/net";

/** `failed` hears of a refusal as of a lost reply, unless another player has logged in meanwhile. */
function ask<Id extends MsgId>(
	send: (heard: ReplyCallback<Id>, lost: ErrorCallback) => void,
	take: (reply: Replies[Id]) => void,
	failed: () => void,
): void {
	NET.asQuestion(() =>
		send(
			(reply, stateCode) => (stateCode === MSG_STATE_OK && reply ? take(reply) : failed()),
			(why) => why !== "abort" && failed(),
		),
	);
}

/** When `arrived` is called, the wave's report is the one in hand. */
export function fetchWave(duplicateId: RowId, wave: number, arrived: () => void, failed: () => void): void {
	MSG_duplicate_battle.clientInfo = { duplicateId, wave };
	const take = (reply: Replies["1204"]): void => {
		MSG_duplicate_battle.recv(reply);
		arrived();
	};
	ask(MSG_duplicate_battle.send, take, failed);
}

/** The same for a scripted battle. */
export function fetchScript(stageId: RowId, arrived: () => void, failed: () => void): void {
	const take = (reply: Replies["1201"]): void => {
		keepFight({ type: BATTLE_TYPE.SCRIPT, report: reply.battleOrderTower });
		arrived();
	};
	ask<"1201">((heard, lost) => MSG_script_battle.send(stageId, heard, lost), take, failed);
}
