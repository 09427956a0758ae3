/*
 * Offers a sweep and compares its multiple at the current VIP level with that at the next. The
 * fixed texts are written once, while the parts that depend on the level are redrawn whenever the
 * followed record changes.
 */
import { ui_guanqia_saodang_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { sweepMultiple } from "#model/campaign/yields";
import { DataManager } from "#model/data-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { sweep } from "./road-fight";

/** A sweep, and what the next VIP level would make of it. */
export class TopSweepLayer extends PopUpWindow {
	/**
	 * The button is kept because `open` hides it when a higher level brings nothing.
	 */
	private readonly vip = this.onButton("btn_vip", () => {
		this.remove();
		SceneManager.getTopLayer().showVipRechargeLayer();
	});

	constructor() {
		super(ui_guanqia_saodang_json);
		this.write("lb_sweep", STRID.SDANG);
		this.write("lb_what", STRID.SDJDLY);
		this.write("lb_then", STRID.SDHTZG);
		find(this.ui, "panel_lord", Panel).addChild(UI_Tools.getMainRoleAni());
		this.onButton("btn_sweep", () => {
			// Closes first; the reply is handled in the road module, which does not need this
			// pop-up.
			this.remove();
			sweep();
		});
		this.closeWhenCaughtUp();
		followRecord(this, () => this.open());
	}

	open(): void {
		const { vipLevel } = DataManager.roleBaseInfo;
		const [now, next] = [sweepMultiple(vipLevel), sweepMultiple(vipLevel + 1)];
		// With multiples of 2 now and 2 next the button is hidden; with 2 and 3 it shows.
		this.vip.visible = next > now;
		this.write("lb_vip", makeStr(STRID.HYWBDL, vipLevel + 1, next));
		this.write("lb_multiple", makeStr(STRID.DQHYDB, now));
		// A multiple of 1 changes nothing, so its panel is hidden.
		find(this.ui, "panel_multiple", Panel).visible = now > 1;
	}
}
