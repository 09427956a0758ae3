/*
 * Shows the price of one retrieval and its rewards in rows of four, and sends the claim when the
 * player confirms. The callback given to `open` is passed on with the message untouched, so this
 * layer knows nothing of the outcome.
 */
import { ui_rorad_youxizhushou3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, pt } from "#kit";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import type { RewardBackTaskInfo } from "#model/reward-back/reward-back-manager";
import { MSG_RewardBack_getReward } from "#msg/reward-back";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow, listIn } from "#ui/widgets/row-list";

/**
 * The four cells of a row stand at x 83, 213, 343 and 473.
 */
const LINE = { cells: 4, height: 160, left: 83, pitch: 130, y: 102 };

class UI_RewardBackPreviewCell extends ListRow<ItemRecord[]> {
	private readonly cells = Array.from({ length: LINE.cells }, () => this.addChild(new ItemCell()));

	/**
	 * The last row may be short: six things give rows of four and two. Spare cells are hidden
	 * rather than removed, so the row can be filled again with more.
	 */
	initData(items: ItemRecord[]): void {
		this.cells.forEach((cell, slot) => {
			const item = items[slot];
			cell.visible = item !== undefined;
			cell.position = pt(LINE.left + slot * LINE.pitch, LINE.y);
			// The touch is let through to the list, so that a drag that begins on a cell can still
			// scroll.
			if (item) cell.showItem(item).openDetailOnTap(item).swallows = false;
		});
	}
}

/** What one retrieval costs and gives. It closes as soon as the request is out; the opener hears the reply. */
export class TopRewardBackPreviewLayer extends PopUpWindow {
	private readonly grid = listIn(
		find(this.ui, "slv_gjyxzs3_liebiao", Panel),
		LINE.height,
		() => new UI_RewardBackPreviewCell(),
	);

	constructor() {
		super(ui_rorad_youxizhushou3_json, ["btn_gjyxzs3_guanbi", "btn_gjyxzs3_quxiao"]);
		this.closeWhenCaughtUp();
		this.closeAtMidnight();
	}

	open({ baseInfo, rewardArr }: RewardBackTaskInfo, callback: ReplyCallback<"5315">): void {
		this.write("lb_gjyxzs3_neirong", makeStr(STRID.SFXHNYBHDJL, baseInfo.oncecost));
		this.grid.redraw(UI_Tools.getNewArray(rewardArr, LINE.cells));
		this.onButton("btn_gjyxzs3_queding", () => {
			// Having exactly the price is enough. With less, nothing is sent and the pop-up stays
			// open under the tip.
			if (DataManager.roleBaseInfo.ingot < int(baseInfo.oncecost)) return UI_Tools.showTips(STRID.YBAOBT);
			MSG_RewardBack_getReward.send(int(baseInfo.functionid), callback);
			this.remove();
		});
	}
}
