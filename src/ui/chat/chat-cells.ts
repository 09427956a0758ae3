import { ui_liaotian0_2_json, ui_liaotian0_3_json } from "#cfg/res";
import { find, oneLine, Panel, size, Text, Widget } from "#kit";
import type { PlayerSummary } from "#model/friends/role-friend-info";
import type { ChatMsg } from "#msg/chat-msg";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { conversations, isOwn } from "./conversations";

/** What a bubble is wider than its words, and what lies between two bubbles. */
const SIDES = 40;
const GAP = 12;

const PARTNER = { panel: "pl_liaotian03_liaotian1", bubble: "img_lt03lt1_ditu", words: "lb_lt03lt1_neirong" };
const OWN = { panel: "pl_liaotian03_liaotian2", bubble: "img_lt03lt2_ditu", words: "lb_lt03lt2_neirong" };

/** One message: the partner's on the left, the player's on the right. The socket has measured it. */
export class UI_ChatCell extends LayoutRow<ChatMsg> {
	static readonly heightOf = (msg: ChatMsg): number => msg.cellH + GAP;

	constructor() {
		super(ui_liaotian0_3_json);
	}

	initData(msg: ChatMsg): void {
		const side = isOwn(msg) ? OWN : PARTNER;
		for (const one of [PARTNER, OWN]) find(this.ui, one.panel, Widget).visible = one === side;
		// The layout hangs from the cell's top.
		this.ui.y = msg.cellH + GAP / 2;
		const width = Math.ceil(msg.cellW);
		find(this.ui, side.bubble, Widget).size = size(width + SIDES, msg.cellH);
		this.write(side.words, msg.fmsg).setBox(width, msg.cellH);
	}
}

export interface HeadActions {
	OnHeadClickCallback(head: PlayerSummary): void;
	OnDeleteHeadCallback(head: PlayerSummary): void;
}

/** One partner. The current one is lit, and can be deleted. */
export class UI_ChatHeadCell extends LayoutRow<PlayerSummary> {
	static readonly HEIGHT = 136;

	private readonly face = ItemCell.inBox(find(this.ui, "img_lt1srd02_taoxiang", Panel), true);

	constructor(private readonly owner: HeadActions) {
		super(ui_liaotian0_2_json);
	}

	initData(head: PlayerSummary): void {
		this.face.setQuality(head.quality);
		this.face.setIcon(head.getIconSrc() ?? "");
		this.face.onTap(() => this.owner.OnHeadClickCallback(head));
		const name = find(this.ui, "lb_name", Text);
		name.text = oneLine(head.name, name.font, name.width);
		name.color = UI_Tools.getColorWithQuality(head.quality, true);
		const isCurrent = head === conversations().current;
		find(this.ui, "pl_lt1srd02_di", Widget).visible = isCurrent;
		this.onButton("btn_lt1srd02_shanchu", () => this.owner.OnDeleteHeadCallback(head)).visible = isCurrent;
	}
}
