import { ui_liaotian0_1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { EditBox, find, Panel, pt, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import type { PlayerSummary } from "#model/friends/role-friend-info";
import { type ChatCallback, type Said, WSChat } from "#msg/chat";
import { CHAT_TYPE, type ChatMsg } from "#msg/chat-msg";
import { unread } from "#msg/chat-unread";
import { MSG_user_roleInfo } from "#msg/role";
import { NET } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RowList } from "#ui/widgets/row-list";
import { type HeadActions, UI_ChatCell, UI_ChatHeadCell } from "./chat-cells";
import { conversations, isOwn } from "./conversations";

/** The private chat: the talk with one partner, and beside it the heads of all. */
export class ChatLayer extends PopUpWindow implements HeadActions, ChatCallback {
	private readonly heads = this.listIn("slv_lt1srd01_taoxiang", new RowList(() => new UI_ChatHeadCell(this)));
	private readonly talk = this.listIn("slv_lt1srd01_liaotian", new RowList(() => new UI_ChatCell()));
	private readonly box = find(this.ui, "tf_liaotian01_liaotianshuru", EditBox);

	constructor() {
		super(ui_liaotian0_1_json, ["btn_liaotian01_guanbi"]);
		this.heads.heightOf = () => UI_ChatHeadCell.HEIGHT;
		this.talk.heightOf = UI_ChatCell.heightOf;
		this.box.placeholder = STRID.QSRLTN;
		this.box.onEdit((_event, { text }) => {
			conversations().draft = text;
		});
		this.onButton("btn_liaotian01_fasong", () => this.onSend());
	}

	private listIn<List extends Widget>(name: string, list: List): List {
		const area = find(this.ui, name, Panel);
		list.size = area.size;
		return area.addChild(list);
	}

	get isShow(): boolean {
		return this.running;
	}

	/** Without a partner, on the newest conversation. */
	open(info?: PlayerSummary): void {
		const talks = conversations();
		const isSelf = info?.uid === DataManager.uid && info.serverId === DataManager.serverId;
		talks.current = info && !isSelf ? talks.headFor(info) : talks.headList[0];
		this.redraw();
		if (talks.current) this.heads.centerRow(talks.headList.indexOf(talks.current));
	}

	protected override onEnter(): void {
		super.onEnter();
		unread().isAny = false;
		// A connection that was lost in a fight is otherwise opened by the idle screen alone.
		WSChat.OpenChat(this);
	}
	OnClose(): void {
		if (SceneManager.isGame) WSChat.OpenChat(this);
	}

	// ---- drawing

	/** A message was filed under this head. All of a frame's are drawn at once. */
	heard(head: PlayerSummary): void {
		if (head === conversations().current) this.scheduleOnce(this.ReloadChatData);
		if (!this.heads.entries.includes(head)) this.scheduleOnce(this.drawHeads);
	}

	private redraw(): void {
		this.box.text = conversations().draft;
		this.drawHeads();
		this.ReloadChatData();
	}

	private readonly drawHeads = (): void => this.heads.redraw([...conversations().headList]);

	/** With the newest message in sight. */
	private readonly ReloadChatData = (): void => {
		const { current, curChatList } = conversations();
		this.write("lb_liaotian01_biaoti", current?.name ?? STRID.SLIAO);
		find(this.ui, "img_liaotian01_tishi", Widget).visible = !current;
		this.talk.redraw(curChatList);
		if (this.talk.offset.y < 0) this.talk.offset = pt(0, 0);
		if (current) unread().drop(current.uid);
	};

	// ---- taps

	OnHeadClickCallback(head: PlayerSummary): void {
		const talks = conversations();
		if (head === talks.current) return SceneManager.getTopLayer().showFriendInfoLayer(head);
		talks.current = head;
		this.redraw();
	}

	OnDeleteHeadCallback(head: PlayerSummary): void {
		conversations().delete(head);
		this.redraw();
	}

	/** The text shows in the talk when the server sends it back. */
	private onSend(): void {
		const talks = conversations();
		const { text } = this.box;
		if (!talks.current) return UI_Tools.showTips(STRID.QXXZSL);
		if (text.trim() === "") return UI_Tools.showTips(STRID.NRBNWK);
		if (!WSChat.isOpen()) return UI_Tools.showTips(STRID.WLCW);
		WSChat.Send(text, CHAT_TYPE.PLAYER, talks.current.uid, talks.current.serverId);
		this.box.type("");
	}

	/** What nobody has heard goes into the field, if that is free, and he sees that it speaks to the same partner. */
	takeBack({ text, uid }: Said): boolean {
		if (!this.isShow || !this.box.isFree || conversations().current?.uid !== uid) return false;
		this.box.type(text);
		return true;
	}
	/** The player may write to somebody else meanwhile. */
	letGo({ text, uid }: Said): void {
		conversations().dropDraft(uid, text);
		this.box.text = conversations().draft;
	}
}

/** Seconds without another private message, after which all that the browser has taken in are on the device. */
const ALL_KEPT = 0.5;

/** Every private message comes this one way, whether the window is shown or not. */
export function GetAMsg(msg: ChatMsg): void {
	const head = conversations().file(msg);
	const host = SceneManager.getTopLayer();
	if (!isOwn(msg)) {
		unread().add(msg);
		host.scheduleOnce(confirm, ALL_KEPT);
	}
	if (host.chatLayer?.isShow) host.chatLayer.heard(head);
	else unread().isAny = true;
}

/**
 * A browser also takes in what a frozen page never hears, so the server keeps private words until the page asks for the
 * player's record. Without that question they would come once more after a reload.
 */
function confirm(): void {
	NET.quietly(() => MSG_user_roleInfo.send(ROLE_FLAG.MESSAGE));
}
