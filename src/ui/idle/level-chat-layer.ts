import { ui_rorad_rorad5_json, ui_rorad_rorad7_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import {
	Button,
	EditBox,
	find,
	layOut,
	Node,
	oneLine,
	Panel,
	type Size,
	size,
	TableView,
	TableViewCell,
	type TableViewSource,
	Text,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { CHAT_SEND_DELAYTIME, chatGuard } from "#model/idle/chat-guard";
import { perAccount } from "#model/per-account";
import { type ChatCallback, ownGuild, type Said, WSChat } from "#msg/chat";
import { CHAT_TYPE, type ChatMsg } from "#msg/chat-msg";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { secondsLeft } from "#utils/seconds-left";

/** Seconds after entering in which the box takes no tap: one meant for the screen before would bring up the keyboard. */
const SETTLING = 2;

/** Seconds between two looks at the clock. */
const LOCK_CHECK = 0.1;

/** Typed and not sent, and for whom. The idle screen ends with every fight, and when the window gets another shape. */
const draft = perAccount(() => ({ text: "", chatType: CHAT_TYPE.WORLD as number }));

/** The public chat, of the world or of the guild. */
export class LevelChatLayer extends Node implements TableViewSource, ChatCallback {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_rorad_rorad5_json));
	private readonly _tableViewSmall = find(this.ui, "slv_gjgj5jl1_neirong", TableView);
	private readonly _editboxChat = find(this.ui, "tf_gjgj5lt_neirong", EditBox);
	private readonly send = find(this.ui, "btn_gjgj5lt_fasong", Button);
	/** The world's, unless something that was written to the guild still stands there. */
	private chatType = draft().text ? draft().chatType : CHAT_TYPE.WORLD;
	/** The player's when it was drawn. */
	private guild = "";
	/** By the device's clock: it goes on while the phone is locked. */
	private sentAt = 0;

	/** `onPrivate`: a private message has come while its window is closed. */
	constructor(
		box: Size,
		private readonly onPrivate: () => void,
	) {
		super();
		this.ui.size = box;
		layOut(this.ui);
		this._tableViewSmall.dataSource = this;
		this._editboxChat.placeholder = STRID.QSRLTN;
		this._editboxChat.text = draft().text;
		this._editboxChat.onEdit((_event, { text }) => {
			Object.assign(draft(), { text, chatType: this.chatType });
		});
		UI_Tools.onClick(find(this.ui, "btn_gjgj5_leixing1", Button), () => this.ChangeChatType());
		// The guild's talk ends with it. Whatever else is new in a guild leaves the talk where the player reads it.
		followRecord(this, () => this.guild !== ownGuild() && this.draw(), { parts: [ROLE_FLAG.ARMYGROUP] });
		UI_Tools.onClick(this.send, () => FunctionOpenManager.ifOpen(LEVELLIMIT_TYPE.CHAT, () => this.OnSendBtnClick()));
	}

	protected override onEnter(): void {
		this.OpenChat();
		WSChat.RegisterChat(this);
		this._editboxChat.touchEnabled = false;
		this.scheduleOnce(() => {
			this._editboxChat.touchEnabled = true;
		}, SETTLING);
		this.draw();
	}
	protected override onExit(): void {
		WSChat.UnRegisterChat(this);
	}

	// ---- the connection

	OpenChat(): void {
		if (!SceneManager.isFight) WSChat.OpenChat(this);
	}
	/** The socket keeps its first caller, who may have ended since; after a logout nobody wants it. */
	OnClose(): void {
		if (SceneManager.isGame) this.OpenChat();
	}
	OnChat({ chatType }: ChatMsg): void {
		if (chatType === this.chatType) this.scheduleOnce(this.draw);
		else if (chatType === CHAT_TYPE.PLAYER && !SceneManager.getTopLayer().chatLayer?.running) this.onPrivate();
	}

	// ---- the list

	private get hasListeners(): boolean {
		return this.chatType !== CHAT_TYPE.GUID || Boolean(DataManager.roleBaseInfo.guid);
	}
	private get chatDataList(): readonly ChatMsg[] {
		return WSChat.getChatListByType(this.chatType);
	}

	/** With the newest message in sight. */
	private readonly draw = (): void => {
		const table = this._tableViewSmall;
		this.guild = ownGuild();
		find(this.ui, "lb_gjgj5_leixing1", Text).text = this.chatType === CHAT_TYPE.WORLD ? STRID.SJIE : STRID.LM;
		const isEmpty = this.chatDataList.length === 0;
		find(this.ui, "lb_quiet", Text).visible = isEmpty && this.hasListeners;
		find(this.ui, "lb_no_guild", Text).visible = isEmpty && !this.hasListeners;
		table.reloadData();
		if (table.offset.y < 0) table.offset = { x: 0, y: 0 };
	};

	numberOfCellsInTableView(): number {
		return this.chatDataList.length;
	}
	tableCellSizeForIndex(table: TableView, index: number): Size {
		return size(table.width, UI_LevelChatCell.heightOf(this.chatDataList[index] as ChatMsg));
	}
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		const cell = (table.dequeueCell() as UI_LevelChatCell | null) ?? new UI_LevelChatCell();
		cell.initData(this.chatDataList[index] as ChatMsg);
		return cell;
	}

	// ---- taps

	private ChangeChatType(): void {
		this.chatType = this.chatType === CHAT_TYPE.WORLD ? CHAT_TYPE.GUID : CHAT_TYPE.WORLD;
		draft().chatType = this.chatType;
		this.draw();
	}

	/** A text that is held back looks to its writer as if it had gone out. */
	private OnSendBtnClick(): void {
		const { text } = this._editboxChat;
		this.OpenChat();
		if (text.trim() === "") return UI_Tools.showTips(STRID.NRBNWK);
		if (!this.hasListeners) return UI_Tools.showTips(STRID.NHMYJT);
		this._editboxChat.type("");
		this.sentAt = Date.now();
		this.chatIntervalTime();
		this.schedule(this.chatIntervalTime, LOCK_CHECK);
		if (chatGuard.admits(text)) WSChat.Send(text, this.chatType);
	}

	/** What nobody has heard goes into the field, if that is free and speaks to the same players. */
	takeBack({ text, chatType }: Said): boolean {
		if (chatType === CHAT_TYPE.PLAYER) return false;
		chatGuard.forget(text);
		if (!this.running || !this._editboxChat.isFree || chatType !== this.chatType) return false;
		this._editboxChat.type(text);
		return true;
	}
	/** The player may have written something else meanwhile. */
	letGo({ text, chatType }: Said): void {
		if (this._editboxChat.text === text && chatType === this.chatType) this._editboxChat.type("");
	}

	private readonly chatIntervalTime = (): void => {
		const left = secondsLeft(this.sentAt, CHAT_SEND_DELAYTIME);
		const countdown = find(this.send, "lb_gjgj5lt_daojishi", Text);
		countdown.text = String(left);
		countdown.visible = left > 0;
		find(this.send, "lb_send", Text).visible = left <= 0;
		UI_Tools.setBtnEnabled(this.send, left <= 0);
		if (left <= 0) this.unschedule(this.chatIntervalTime);
	};
}

const WORDS_WIDTH = 380;
/** Around the words in their bubble, and between two bubbles. */
const PADDING = { across: 14, up: 6 };
const GAP = 6;

/** A sender's name, and beside it his words in a bubble. */
class UI_LevelChatCell extends TableViewCell {
	private static readonly sizes = new WeakMap<ChatMsg, Size>();

	private readonly ui = this.addChild(UI_Tools.getUI(ui_rorad_rorad7_json));
	private readonly sender = find(this.ui, "lb_gjgj7_mingcheng", Text);
	private readonly words = find(this.ui, "lb_gjgj7_neirong", Text);
	private readonly bubble = find(this.ui, "img_bubble", Panel);
	private msg: ChatMsg | undefined;

	private static sizeOf(msg: ChatMsg): Size {
		const known = UI_LevelChatCell.sizes.get(msg) ?? new Text(msg.fmsg).natural(WORDS_WIDTH);
		UI_LevelChatCell.sizes.set(msg, known);
		return known;
	}
	static heightOf(msg: ChatMsg): number {
		return UI_LevelChatCell.sizeOf(msg).height + PADDING.up * 2 + GAP;
	}

	constructor() {
		super();
		this.sender.swallows = false;
		this.sender.onTouch((phase, name) => {
			name.scale = name.pressed ? 1.1 : 1;
			if (phase === "ended" && this.msg) SceneManager.getTopLayer().showChatLayer(this.msg);
		});
	}

	initData(msg: ChatMsg): void {
		this.msg = msg;
		const { sender, words, bubble } = this;
		const { width, height } = UI_LevelChatCell.sizeOf(msg);
		// The layout hangs from the cell's top.
		this.ui.y = UI_LevelChatCell.heightOf(msg);
		sender.text = `[${oneLine(msg.name, sender.font, sender.width - 24)}]`;
		sender.color = UI_Tools.getColorWithQuality(msg.quality, true);
		words.setBox(WORDS_WIDTH);
		words.text = msg.fmsg;
		bubble.size = size(width + PADDING.across * 2, height + PADDING.up * 2);
	}
}
