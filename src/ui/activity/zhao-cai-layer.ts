/*
 * Shows the state of the fortune bowl and sends its draws. All figures come from the shared
 * activity data at each update: draws left, price of the next one, points and boxes. The draw
 * button only sends the request, while a tap on a box opens a preview that is told the box's
 * state.
 */
import { ui_huodong_zhaocaijinbao_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, Button, find } from "#kit";
import { ActivityManage } from "#model/activity/activity-manage";
import { type BowlBox, bowlBoxes, bowlPrice } from "#model/activity/every-day";
import { DataManager } from "#model/data-manager";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { MSG_ZhaoCai_Award } from "#msg/activity-claims";
import { BOX_TYPE } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GAIN_COLOR, LOSS_COLOR } from "#utils/gains";
import { GameActivity, type Setting } from "./game-activity";

const DIMMED = 120;

/** As the preview of a box names them. */
const BOX_STATE = {
	[CELL_BTN_STATE.UNREACHED]: false,
	[CELL_BTN_STATE.REACHED]: true,
	[CELL_BTN_STATE.COMPLETED]: -1,
} as const;

/** The fortune bowl: a few draws of coins a day, whose points open four boxes. */
export class ZhaoCaiLayer extends GameActivity {
	/**
	 * The price is looked up by the number of draws already made, as in `updateInfo`, so it is
	 * that of the draw about to be sent. Only a free one holds the button before the request.
	 */
	private readonly draw = this.onButton("btn_hdzcjb_zhaocai", () => {
		// The next one costs.
		if (bowlPrice(ActivityManage.activitydata.jubaoCount) === 0) UI_Tools.holdButton(this.draw);
		this.claimOnce(this.draw, MSG_ZhaoCai_Award.send);
	});

	constructor(setting: Setting) {
		super(setting, ui_huodong_zhaocaijinbao_json);
		const bowl = this.part("panel_bowl");
		bowl.addChild(UI_Tools.createNewUIAnimation("huiyuan_guang"), -1).play(0);
		bowl.addChild(UI_Tools.createParticle("jubaopen2"));
	}

	updateInfo(): void {
		const { jubaoPoint, jubaoCount, jubaoLimit, jubaoBaseCoin } = ActivityManage.activitydata;
		// Never below zero: a limit of 5 with 6 draws made gives 0, not -1.
		const left = Math.max(0, jubaoLimit - jubaoCount);
		const price = bowlPrice(jubaoCount);
		this.write("lb_hdzcjb_huode", makeStr(STRID.BCJBZS, UI_Tools.getNumString(jubaoBaseCoin))).opacity =
			left > 0 ? 255 : DIMMED;
		this.write("lb_hdzcjb_zhaocai", makeStr(STRID.JB, left, jubaoLimit));
		// A price equal to the ingots in hand can still be paid: 20 of 20 keeps the gain color, 21
		// of 20 takes the other.
		const isTooDear = price > DataManager.roleBaseInfo.ingot;
		this.write("lb_hdzcjb_shijian", price > 0 ? price : STRID.BCMF).color = isTooDear ? LOSS_COLOR : GAIN_COLOR;
		this.part("img_ingot").visible = price > 0;
		this.part("panel_price").visible = left > 0;
		// With no draw left the button is disabled, the price is hidden and the text above is
		// dimmed, all by the same `left`.
		UI_Tools.setBtnEnabled(this.draw, left > 0);

		const boxes = bowlBoxes();
		this.write("lb_hdzcjb3_dianshu", jubaoPoint);
		// The last box sets the length of the bar, so the boxes must come in rising order of
		// points. With no boxes, 1 keeps the division below defined.
		const full = boxes.at(-1)?.points ?? 1;
		// With a full mark of 120, 30 points fill 25 percent, and 150 points stop at 100.
		find(this.ui, "pb_hdzcjb3_dianshujindu", Bar).percent = Math.min(100, (jubaoPoint * 100) / full);
		for (const box of boxes) this.drawBox(box);
	}

	private drawBox({ id, points, reward, state }: BowlBox): void {
		const button = find(this.ui, `btn_hdzcjb3_jiangli${id}`, Button);
		this.write(`lb_hdzcjb3_dianshutiaojian${id}`, makeStr(STRID.DS, points));
		button.bright = state !== CELL_BTN_STATE.COMPLETED;
		UI_Tools.showButtonLight(button, state === CELL_BTN_STATE.REACHED);
		// Bound in all three states, so a dimmed box still opens its preview. Binding at each
		// update gives the tap the current reward and state.
		UI_Tools.onClick(button, () =>
			SceneManager.getTopLayer().showPreviewBoxInfo(reward, BOX_STATE[state], BOX_TYPE.ZHAOCAI_BOX, id),
		);
	}

	/** Coins burst from the bowl. */
	ReceiveMoneyAnim(): void {
		// Each call adds a new burst, and `autoRemove` keeps spent ones from gathering in the
		// bowl.
		this.part("panel_bowl").addChild(UI_Tools.createParticle("jubaopen1")).autoRemove = true;
	}
}
