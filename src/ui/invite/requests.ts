/** What is sent on a tap or on the host's word, and has to end well with the invite screen or without it. */
import type { Replies } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { announce, listen, type Node } from "#kit";
import { ACCOUNT_BOUND, INVITE_SENT, VeshkaManager } from "#model/invite/veshka-manager";
import {
	AWARD_STATE,
	BIND_STATE,
	MSG_RESULT_INVITE,
	Msg_FB_invite_friend_by_id,
	Msg_get_bind_info,
	Msg_get_bind_rewards,
	Msg_get_fbfriends,
	Msg_get_invited_rewards,
} from "#msg/invite";
import { MSG_STATE_OK, type MsgId, NET, type ReplyCallback } from "#net/net";
import { receive } from "#ui/framework/after-refresh";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

/** Who is invited or what is claimed is no longer as it was. */
export const INVITES_CHANGED = "the invitations have changed";

const REFUSALS = {
	[MSG_RESULT_INVITE.CANNOT_INVITE]: STRID.DQBNYQ,
	[MSG_RESULT_INVITE.NOT_REACHED]: STRID.RWSWWC,
	[MSG_RESULT_INVITE.NO_SUCH_TASK]: STRID.RWBCZ,
};

const heard = <Id extends MsgId>(go: (reply: Partial<Replies[Id]>) => void): ReplyCallback<Id> => onReply(go, REFUSALS);

function askInvites(): void {
	Msg_get_fbfriends.send(
		heard<"2462">((reply) => {
			Msg_get_fbfriends.recv(reply);
			announce(INVITES_CHANGED);
		}),
	);
}

export function claimTask(id: number): void {
	Msg_get_invited_rewards.send(
		id,
		heard<"2461">((reply) => {
			Msg_get_invited_rewards.recv(reply);
			receive(Msg_get_invited_rewards.serverInfo.rewards, askInvites);
		}),
	);
}

const onBound = heard<"2463">((reply) => {
	Msg_get_bind_rewards.recv(reply);
	Msg_get_bind_info.serverInfo.awardState = AWARD_STATE.CLAIMED;
	announce(INVITES_CHANGED);
	receive(Msg_get_bind_rewards.serverInfo.rewards);
});
/** The host may report a binding that was paid for long ago: its refusal passes in silence. */
const onReported: ReplyCallback<"2463"> = (reply, stateCode, msgId) => {
	if (stateCode === MSG_STATE_OK) onBound(reply, stateCode, msgId);
};

const isUnbound = (): boolean => Msg_get_bind_info.serverInfo.bindState === BIND_STATE.UNBOUND;
export const isBindRewardClaimed = (): boolean => Msg_get_bind_info.serverInfo.awardState === AWARD_STATE.CLAIMED;

export function claimBindReward(): void {
	if (isBindRewardClaimed()) return UI_Tools.showTips(STRID.YLQ);
	if (!isUnbound() || !VeshkaManager.wantsBinding()) return Msg_get_bind_rewards.send(onBound);
	Msg_get_bind_info.send(
		heard<"2464">((reply) => {
			Msg_get_bind_info.recv(reply);
			if (isUnbound()) VeshkaManager.bindAccount();
			else Msg_get_bind_rewards.send(onBound);
		}),
	);
}

/** `node`: one that is in every scene. */
export function hearHost(node: Node): void {
	const report = (): void => Msg_FB_invite_friend_by_id.send(VeshkaManager.nickname, heard(askInvites));
	// The host says it once, and it costs nothing: it is not held back while the record is in doubt.
	listen(node, INVITE_SENT, () => NET.inManner({ isReceipt: true }, report));
	listen(node, ACCOUNT_BOUND, () => NET.inManner({ isReceipt: true }, () => Msg_get_bind_rewards.send(onReported)));
}
