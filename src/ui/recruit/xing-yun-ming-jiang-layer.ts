/*
 * Lets the player pick one of two heroes and sends the choice. `open` clears the choice and fills
 * the two heads, the check boxes act as a pair through `setCheckBox`, and the confirm button sends
 * the place of the chosen hero.
 */
import { getIconPath, ui_shangcheng_zx_xingyunmingjiang_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { CheckBox, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { MSG_luckyTank, MSG_RESULT_YINYUAN } from "#msg/recruit";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onLuckyHero } from "./zhen-ying-jiang-xing-layer";

/** Star luck for one of exactly two heroes. No screen opens it: the camp screen offers any number. */
export class XingYunMingJiangLayer extends PopUpWindow {
	/**
	 * The places count from 1, as in the names of the layout's nodes, which leaves 0 free for no
	 * choice.
	 */
	private readonly choices = [1, 2].map((place) => ({
		place,
		head: ItemCell.inBox(find(this.ui, `img_sczxxzjl_icon${place}`, Panel), true),
		box: find(this.ui, `cb_sczxxzjl_xuanze${place}`, CheckBox).onChange(() => this.setCheckBox(place)),
	}));
	/** 0 is none. */
	private chooseTank = 0;

	constructor() {
		super(ui_shangcheng_zx_xingyunmingjiang_json, ["btn_sczxxzjl_guanbi"]);
		this.onButton("btn_sczxxzjl_queding", () => this.onSure());
	}

	open(tankArr: readonly RowId[]): void {
		// Clearing comes before the length test, so an old choice is gone even when the list
		// doesn't fit.
		this.setCheckBox(0);
		if (tankArr.length !== this.choices.length) return;
		this.choices.forEach(({ head }, i) => {
			const kind = DataManager.getBaseTankInfoById(tankArr[i] ?? 0);
			head.setIcon(kind ? getIconPath(kind.TankHeadportrait) : "");
			head.setQuality(kind?.TankQuality ?? 0);
		});
	}

	/** A choice can be changed, but not withdrawn. */
	private setCheckBox(chosen: number): void {
		this.chooseTank = chosen;
		// A tap on the box already ticked sets it again, so one box stays ticked once a choice was
		// made.
		for (const { place, box } of this.choices) box.selected = place === chosen;
	}

	private onSure(): void {
		if (this.chooseTank === 0) return UI_Tools.showTips(STRID.QXZYGJ);
		MSG_luckyTank.clientInfo.chooseindex = this.chooseTank;
		MSG_luckyTank.send((reply, stateCode, msgId) => {
			// The window closes only on success; after another answer the player can try again.
			// The shared handler gets the reply in both cases.
			if (stateCode === MSG_RESULT_YINYUAN.OK) this.remove();
			onLuckyHero(reply, stateCode, msgId);
		});
	}
}
