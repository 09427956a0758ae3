/*
 * Shows the rewards of one floor in four slots, with the floor's points and the camp's total
 * below. Each slot pairs a reward with the VIP level it needs, and the player's own level decides
 * whether it is marked as received or names that level. A tap removes the window and then
 * announces the closing to the terrace.
 */
import { ui_tongquetai_tongguanjiangli_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { announce, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByStr } from "#model/items";
import { Terrace } from "#model/terrace/terrace";
import { MSG_bronzePeacockTerrace_info } from "#msg/terrace";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { PASS_REWARDS_CLOSED } from "./news";

/** What a floor has paid, and what higher VIP levels get beside it. A tap anywhere closes it. */
export class TopBPTGetPassRewardsLayer extends PopUpWindow {
	private readonly cells = [1, 2, 3, 4].map((n) => ItemCell.inBox(find(this.ui, `img_tqttgjl_huode${n}`, Panel)));

	constructor() {
		super(ui_tongquetai_tongguanjiangli_json, []);
		UI_Tools.onClick(this, () => {
			this.remove();
			announce(PASS_REWARDS_CLOSED);
		});
	}

	open(chapter: number): void {
		const rewards = Terrace.passRewardsOf(chapter);
		this.cells.forEach((cell, i) => {
			// Fewer than four rewards are allowed: a missing one falls back to an empty reward at
			// level 0.
			const { reward = "", vip = 0 } = rewards[i] ?? {};
			const item = getItemByStr(reward);
			// At VIP 3, a reward for level 3 is marked as received, while one for level 5 shows
			// the text with a 5.
			const isPaid = DataManager.roleBaseInfo.vipLevel >= vip;
			// Set on every open, so a slot hidden for one floor comes back for the next.
			find(this.ui, `panel_slot${i + 1}`, Panel).visible = item !== null;
			if (item) cell.showItem(item);
			find(this.ui, `img_tqttgjl_yihuode${i + 1}`, Panel).visible = isPaid;
			this.write(`lb_tqttgjl_huode${i + 1}`, makeStr(STRID.HYKHD, vip)).visible = !isPaid;
		});
		this.write("lb_tqttgjl_jifen1", DataManager.getBaseTongqueFloorInfoById(chapter)?.passjifen ?? 0);
		this.write("lb_tqttgjl_jifen2", MSG_bronzePeacockTerrace_info.serverInfo.camppoint ?? 0);
	}
}
