/*
 * Shows one player in a pop-up and turns its buttons into requests or further pop-ups. The
 * constructor writes the texts, then gives each choice to `offer`, which takes the pop-up off
 * before it acts. A removal or a blocking reports to the callback of whoever opened it; a friend
 * request reports to `tellAnswer`, which shows a tip and, on success, announces `FRIEND_ASKED` to
 * its listeners.
 */
import { ui_haoyou_wanjiaxinxi_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { announce, find, Panel } from "#kit";
import type { PlayerSummary } from "#model/friends/role-friend-info";
import { unread } from "#msg/chat-unread";
import {
	MSG_RESULT_FRIEND,
	Msg_friends_add_friend_with_uid,
	Msg_friends_add_to_black_list,
	Msg_friends_remove_friend,
} from "#msg/friends";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

/**
 * A code without an entry here still gets a tip: `tellAnswer` falls back to a general text with
 * the number in it.
 */
const ANSWERS: Record<number, string> = {
	[MSG_STATE_OK]: STRID.TJHYCG,
	[MSG_RESULT_FRIEND.FRIENDS_ALREADY]: STRID.DFYJSN,
	[MSG_RESULT_FRIEND.TAKES_NONE]: STRID.DFHYSQ,
};

/** A request was granted: two who ask each other are friends at once. */
export const FRIEND_ASKED = "friend asked";

/**
 * Stands outside the class and touches no pop-up, as the one that sent the request is already off
 * the host.
 */
const tellAnswer: ReplyCallback<"2202"> = (_reply, stateCode) => {
	UI_Tools.showTips(ANSWERS[stateCode] ?? makeStr(STRID.CWMN, stateCode));
	if (stateCode === MSG_STATE_OK) announce(FRIEND_ASKED);
};

/** Another player, and what one can do with him. Every choice closes it, so its replies find it gone. */
export class FriendInfoLayer extends PopUpWindow {
	/** `callback` hears of a removal or a blocking. */
	constructor(
		player: PlayerSummary,
		isFriend = false,
		isInBlackList = false,
		callback: ReplyCallback<"2201" | "2209"> = onReply(() => {}),
	) {
		super(ui_haoyou_wanjiaxinxi_json, ["btn_hywjxx_guanbi"]);
		this.draw(player);
		const { uid, serverId } = player;
		const host = SceneManager.getTopLayer();
		this.write("lb_hywjxx_shanchuhy", isFriend ? STRID.SCHY : STRID.TJHY);
		// The label above and the deed here hang on the same `isFriend`, so they have to change
		// together.
		this.offer("btn_hywjxx_shanchuhy", () => {
			if (isFriend) Msg_friends_remove_friend.send(uid, serverId, callback);
			else Msg_friends_add_friend_with_uid.send(uid, serverId, tellAnswer);
		});
		// The unread messages of this player are dropped as the request goes out, not when the
		// reply comes.
		const block = (): void => {
			unread().drop(uid);
			Msg_friends_add_to_black_list.send(uid, serverId, callback);
		};
		this.offer("btn_hywjxx_lahei", block, !isInBlackList);
		this.offer("btn_hywjxx_siliao", () => host.showChatLayer(player));
		this.offer("btn_hywjxx_chanzhenrong", () => host.showUserFormationLayer(uid, serverId));
	}

	private draw(player: PlayerSummary): void {
		const head = ItemCell.inBox(find(this.ui, "img_hywjxx_icon", Panel));
		head.setQuality(player.quality);
		head.setIcon(player.getIconSrc() ?? "");
		this.write("lb_hywjxx_mingcheng", player.name);
		this.write("lb_hywjxx_dengji", makeStr(STRID.NJ, player.level));
		this.write("lb_hywjxx_zhili", UI_Tools.getNumString(player.zhanli));
		this.write("lb_hywjxx_juntuan", player.guidName);
	}

	/**
	 * Removes first and acts second, so a chat or a line-up opens after this pop-up has left.
	 * `act` may therefore use only what the constructor captured, not the place of the pop-up on
	 * the screen.
	 */
	private offer(name: string, act: () => void, isUsable = true): void {
		const button = this.onButton(name, () => {
			this.remove();
			act();
		});
		UI_Tools.setBtnEnabled(button, isUsable);
	}
}
