/*
 * Lists the tactics and lets the player activate one with an item or put an active one in use.
 * Each row hands its tactic and the tapped button to the screen, which switches the button off,
 * sends, and wraps the reply with the base class's granted. The redraw that follows runs initData
 * on the rows again, and that sets the buttons for the new state.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { getIconPath, ui_zhenxing_qianghua3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { type Button, find, Panel, Picture } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType } from "#model/items";
import { FormationStrengthenManager } from "#model/tactics/formation-strengthen-manager";
import { MSG_RESULT_TACTICAL as CODE } from "#model/tactics/kinds";
import type { ListedTactic } from "#model/tactics/sites";
import { MSG_RESULT_USE, MSG_use_item } from "#msg/bag";
import { MSG_tactical_change } from "#msg/tactics";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { Gains } from "#utils/gains";
import { Parts } from "#utils/parts";
import { TacticScreen } from "./tactic-screen";

const ROW_HEIGHT = 166;

/**
 * Refusal texts by result code, for putting a tactic in use and, below, for activating one.
 * Activation is sent as the use of an item, so its table also holds a code of that message.
 */
const NOT_CHANGED = { [CODE.ERROR]: STRID.GHZFSB, [CODE.TACTICALERROR]: STRID.ZFBCZ, [CODE.LEVELLIMIT]: STRID.DJBZGN };
const NOT_ACTIVATED = {
	[CODE.ERROR]: STRID.JHZFSB,
	[CODE.LESSITEM]: STRID.DJUBZT,
	[MSG_RESULT_USE.LEVELNOTENOUGH]: STRID.DJBZGN,
};

type Tap = (tactic: ListedTactic, button: Button) => void;

class UI_BaseTacticalCell extends LayoutRow<ListedTactic> {
	private readonly needed = ItemCell.inBox(find(this.ui, "img_zxqh3_xuqiu", Panel));

	constructor(
		private readonly onActive: Tap,
		private readonly onChange: Tap,
	) {
		super(ui_zhenxing_qianghua3_json);
		this.write("lb_zxqh3_xiangguo", STRID.ZXTD);
		Parts.caption(this.ui, "btn_zxqh3_huanzhen", STRID.HZHEN);
	}

	initData(tactic: ListedTactic): void {
		const { icon, name, gongnengxiaoguo, goto, isActive, isUse } = tactic;
		find(this.ui, "img_zxqh3_icon", Picture).file = getIconPath(icon);
		find(this.ui, "panel_emblem", Panel).effect = isActive ? "" : "gray";
		this.write("lb_name", name);
		this.write("lb_zxqh3_shuoming", gongnengxiaoguo);

		// The item that activates the tactic, with `goto` as its id. An active tactic or a `goto`
		// of 0 needs none, and null then hides the panel and disables the button.
		const item = isActive || int(goto) === 0 ? null : getItemByIdAndType(ITEM_TYPE.ITEM, goto);
		find(this.ui, "panel_need", Panel).visible = item !== null;
		if (item) this.needed.showItem({ ...item, name: "" }).openDetailOnTap(item);
		this.write("lb_zxqh3_zhentu", item?.name ?? "");

		// Bound at each draw, so that the tap hands over the tactic this row shows now. The
		// handler may name `activate` because it runs only after the assignment.
		const activate: Button = this.onButton("btn_zxqh3_jihuo", () => this.onActive(tactic, activate));
		activate.visible = !isActive;
		UI_Tools.setBtnEnabled(activate, item !== null && heldItems(item.id) > 0);
		const change: Button = this.onButton("btn_zxqh3_huanzhen", () => this.onChange(tactic, change));
		// Three cases exclude each other for an active or inactive tactic: inactive shows the
		// activate button, active but unused shows this one, and in use shows the mark below.
		change.visible = isActive && !isUse;
		// Undoes the switching off in onChange; without it a reused row could keep a dead button.
		change.touchEnabled = true;
		find(this.ui, "img_zxqh3_yishiyong", Panel).visible = isUse;
	}
}

/** All tactics: one is activated by its item, and then it can be put in use. */
export class TacticalListLayer extends TacticScreen<ListedTactic> {
	constructor() {
		super({ title: STRID.ZF_LIEBIAO }, ROW_HEIGHT);
		// The layout is shared with the other screen of this base class, and these two buttons
		// have no use here.
		for (const name of ["btn_zxqh1_buzhen", "btn_zxqh1_huanzhen"]) this.button(name).visible = false;
	}

	protected newRow(): UI_BaseTacticalCell {
		return new UI_BaseTacticalCell(this.onActive, this.onChange);
	}
	protected entries(): ListedTactic[] {
		return FormationStrengthenManager.getTacticalList();
	}

	private readonly onActive: Tap = ({ goto }, button) => {
		const told = (): void => UI_Tools.showTips(STRID.JHZFCG);
		// Items and tactics are both refreshed before the success is told, since the use of the
		// item changes both.
		const OnMsg = this.granted([ITEM_TYPE.ITEM, ITEM_TYPE.TACTICAL], told, NOT_ACTIVATED);
		button.touchEnabled = false;
		MSG_use_item.send(goto, 0, 1, OnMsg, this.redraw);
	};

	private readonly onChange: Tap = ({ limit, seqId = "" }, button) => {
		// Both are read at the tap: `fight` has to be the value from before the change, because
		// `told` runs after the refresh and floats the difference from it.
		const { level, fight } = DataManager.roleBaseInfo;
		// Checked here before anything is sent: at level 20 with a limit of 25 the player gets a
		// tip, and the button stays on.
		if (level < int(limit)) return UI_Tools.showTips(makeStr(STRID.ZFNJKY, limit));
		const told = (): void => {
			UI_Tools.showTips(STRID.GHZFCG);
			Gains.float([], fight);
		};
		button.touchEnabled = false;
		MSG_tactical_change.send(seqId, this.granted([ITEM_TYPE.TACTICAL], told, NOT_CHANGED), this.redraw);
	};
}
