/*
 * Two pop-ups that are filled entirely in their constructors and do not follow later changes of
 * the uniform. One lists its talents with the level each needs. The other shows the price and the
 * returns of a remake, and sends the request once the player confirms.
 */
import { UNIFORM_REMAKE_INGOT_COST } from "#cfg/constants";
import {
	ui_shizhuang_chongzhuyulan_json,
	ui_shizhuang_qianghuayulan1_json,
	ui_shizhuang_qianghuayulan2_json,
} from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, ListView, Panel, rgb } from "#kit";
import { getItemsOf } from "#model/items";
import type { RoleUniform } from "#model/record/role-uniform";
import { remakeReturn } from "#model/uniform/wardrobe";
import { MSG_Remake_uniform } from "#msg/uniform";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

const UNLOCKED = rgb(0, 153, 68);

/** A uniform's talents; those that it has reached are green. */
export class UpgradePreviewLayer extends PopUpWindow {
	constructor(uniform: RoleUniform) {
		super(ui_shizhuang_qianghuayulan1_json, ["btn_szqhyl1_guanbi"]);
		this.write("lb_szqhyl1_biaoti", STRID.SZYL);
		this.write("lb_szqhyl1_dengji", makeStr(STRID.NJ, uniform.strengthLevel));
		// Adds one row for each talent, in the order in which the uniform lists them.
		for (const { name, dese, level } of uniform.getTalentInfoList()) {
			const row = find(this.ui, "slv_szqhyl1_yuanlan", ListView).addChild(
				UI_Tools.getUI(ui_shizhuang_qianghuayulan2_json),
			);
			const words = Parts.write(row, "lb_szqhyl2_neirong", `[${name}]\n${dese}`);
			// The level is turned into a number before it is compared. A talent of level 10 is
			// green from level 10 on; the others keep the layout's color.
			if (int(level) <= uniform.strengthLevel) words.color = UNLOCKED;
			Parts.write(row, "lb_level", makeStr(STRID.NJ, level));
		}
	}
}

/** What a remake costs and gives back. It is gone before the request leaves, so there is no second one. */
export class RemakePreviewLayer extends PopUpWindow {
	constructor(uniform: RoleUniform, callback: ReplyCallback<"2009">) {
		super(ui_shizhuang_chongzhuyulan_json, ["btn_szczyl_guanbi", "btn_szczyl_quxiao"]);
		this.write("lb_szczyl_biaoti", STRID.CZYL);
		this.write("lb_szczyl_pinzhishizhuang", uniform.getBaseInfo()?.name ?? "");
		this.write("lb_szczyl_xiaohao", UNIFORM_REMAKE_INGOT_COST);
		// Returns fill the panels from panel_return1 on, so the layout needs a panel for each item
		// that remakeReturn leads to.
		for (const [at, item] of getItemsOf(...remakeReturn(uniform)).entries())
			ItemCell.inBox(find(this.ui, `panel_return${at + 1}`, Panel)).showItem(item);
		// The uniform and the callback are held by this handler, so both are still at hand after
		// the window has been removed.
		this.onButton("btn_szczyl_queding", () => {
			this.remove();
			MSG_Remake_uniform.send(uniform.uniformId, callback);
		});
	}
}
