import { ui_huodong_weixiuzhan_json, ui_huodong_weixiuzhan3_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { ActivityManage } from "#model/activity/activity-manage";
import { type Meal, mealAt, mealState } from "#model/activity/every-day";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { serverNow } from "#model/session";
import { MSG_Activity_Award } from "#msg/activity";
import { MSG_LingQuTiLi } from "#msg/activity-claims";
import { NET } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { GameActivity, type Setting } from "./game-activity";

/** Milliseconds for which the hour that the server told holds good. */
const A_MINUTE = 60_000;

/** The camp kitchen: vigor at noon and in the evening, by the hour that the server told last. */
export class WeiXiuZhanLayer extends GameActivity {
	private readonly eat = this.onButton("btn_hdwxz_baoyang", () => this.onEat());

	constructor(setting: Setting) {
		super(setting, ui_huodong_weixiuzhan_json);
		this.write("lb_title", setting.entry.name);
		this.write("lb_desc", this.about);
		this.part("img_hdwxz_tankedonghua").addChild(UI_Tools.createNewUIAnimation("weixiuzhan")).play(0);
		this.part("panel_cook").addChild(UI_Tools.getMainRoleAni());
	}

	updateInfo(): void {
		const meals = DataManager.getBaseDrawTiLiInfoById.all();
		for (const meal of meals) this.drawMeal(meal);
		const isReady = meals.some((meal) => mealState(meal) === CELL_BTN_STATE.REACHED);
		this.part("pl_hdwxz_baoyang").visible = isReady;
		// Dim, it still asks what time it is.
		this.eat.bright = isReady;
	}

	private drawMeal(meal: Meal): void {
		const plate = find(this.ui, `panel_meal${meal.id}`, Panel);
		const state = mealState(meal);
		const vigor = makeStr(STRID.NJLI, meal.huifushuliang);
		plate.ground = state === CELL_BTN_STATE.REACHED ? "skin/paper-on" : "skin/paper";
		Parts.write(plate, "lb_hours", `${meal.qishishijian}:00${STRID.YZ}${meal.jieshushijian}:00`);
		Parts.write(plate, "lb_state", state === CELL_BTN_STATE.COMPLETED ? STRID.YLQ : vigor);
	}

	/** What was told a while ago may be of another meal, or of none. */
	private onEat(): void {
		const heard = onReply<"3001">((reply) => {
			MSG_Activity_Award.recv(reply);
			if (!this.running) return;
			this.updateInfo();
			this.WeiXiuCallBack();
		});
		const isNews = serverNow() - ActivityManage.activitydata.toldAt < A_MINUTE;
		if (isNews) this.WeiXiuCallBack();
		else NET.asQuestion(() => MSG_Activity_Award.send(heard));
	}

	private WeiXiuCallBack(): void {
		const meal = mealAt(ActivityManage.activitydata.nowhour);
		if (meal) this.claim([], (callback) => MSG_LingQuTiLi.send(Number(meal.id), callback));
		else UI_Tools.showTips(STRID.WDKFSJ);
	}
}

/** Tells of the ingots that came with a meal. A tap anywhere closes it. */
export class UI_EwaiJiangLi extends PopUpWindow {
	constructor() {
		super(ui_huodong_weixiuzhan3_json, []);
		UI_Tools.onClick(this, () => this.remove());
	}

	open(extra: ItemRecord): void {
		this.write("lb_hdwxz3_neirong", STRID.ZGZSWX);
		this.write("lb_vigor", STRID.TLJ);
		ItemCell.inBox(find(this.ui, "img_hdwxz3_jiangli", Panel))
			.showItem({ ...extra, name: "" })
			.openDetailOnTap(extra);
	}
}
