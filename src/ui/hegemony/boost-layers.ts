/** Before a boost is bought, and after a banquet. */
import { ui_tianzhan_kfzzr_guwu_json, ui_tianzhan_kfzzr_jiacheng_json } from "#cfg/res";
import { find, forever, Node, rotateBy } from "#kit";
import { DataManager } from "#model/data-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

/**
 * A confirmation with a price, used for more than one purchase. It leaves closing on confirmation
 * to the caller's handler, so a handler that forgets this leaves the pop-up standing.
 */
export class TopCrossServerHegemonyHintLayer extends PopUpWindow {
	constructor() {
		super(ui_tianzhan_kfzzr_guwu_json, ["btn_tzkfzzrgw_guanbi", "btn_tzkfzzrgw_quxiao"]);
		this.closeWhenCaughtUp();
	}

	/** `handler` runs on `target` when the player confirms, and closes the pop-up. `cost`: ingots. */
	open(handler: () => void, target: object | null, content: string, cost = 0): void {
		// `target` matters for plain functions; an arrow function keeps its own `this` and ignores
		// it.
		this.onButton("btn_tzkfzzrgw_queding", () => handler.call(target));
		this.write("lb_tzkfzzrgw_neirong", content);
		this.write("lb_tzkfzzrgw_huafei", cost);
	}
}

export class TopCrossServerHegemonyGetBuffLayer extends PopUpWindow {
	constructor() {
		super(ui_tianzhan_kfzzr_jiacheng_json, []);
		this.ground = "skin/deep-shade";
		// No close button is named above, so a tap on the window itself has to close it.
		UI_Tools.onClick(this, () => this.remove());
		// A full turn ends at the angle where it began, so the endless loop shows no jump.
		find(this.ui, "img_rays", Node).run(forever(rotateBy(40, 360)));
		find(this.ui, "img_kfzzrjc_dianjiguanbi", Node).run(UI_Tools.blingAction());
	}

	open(buffId: number): void {
		const buff = DataManager.getBaseServerBattleBuffInfoById(buffId);
		// An id without a row leaves the label as the layout has it; the window still opens.
		if (buff) this.write("lb_kfzzrjc_jiacheng", buff.miaoshu);
	}
}
