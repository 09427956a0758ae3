/*
 * Lists in a scrolling grid what the player will get back, with an optional price in ingots and a
 * button to agree. The pop-up sends no request itself: it checks the ingots, holds the button and
 * calls `confirm` with the function that frees it again. The caller then sends the request and
 * sees to the closing.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_huishouzhan4_fanhuan_json, ui_huishouzhan4_wupin_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, pt, ScrollView, size } from "#kit";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { Parts } from "#utils/parts";
import { writePrice } from "./price";

interface Deal {
	title: string;
	/** In ingots; 0 shows none. */
	cost: number;
	/** Sends the request. Whoever hears that it was granted closes the pop-up. */
	confirm(free: () => void): void;
}

const IN_A_ROW = 5;
const CELL = size(119, 170);

/** What decomposing or a rebirth will return. */
export class RecycleRewardsLayer extends PopUpWindow {
	private readonly grid = find(this.ui, "slv_huishouzhan4fh_wupin", ScrollView);

	constructor(returns: readonly ItemRecord[], { title, cost, confirm }: Deal) {
		super(ui_huishouzhan4_fanhuan_json, ["btn_huishouzhan4fh_guanbi", "btn_huishouzhan4fh_quxiao"]);
		this.write("lb_huishouzhan4fh_biaoti", title);
		find(this.ui, "panel_cost", Panel).visible = cost > 0;
		const showPrice = (): void =>
			writePrice(this.ui, "lb_huishouzhan4fh_xiaohao", cost, DataManager.roleBaseInfo.ingot);
		followRecord(this, showPrice);
		// Writes the first price at once, without waiting for a change in the record.
		showPrice();
		this.layOutGrid(returns);
		const button = find(this.ui, "btn_huishouzhan4fh_queding", Button);
		UI_Tools.onGuidedClick(button, GUIDE_BTN_NAME.DECOMPOSE_RETURN_OK, () => {
			// The ingots are read at the tap, not when the pop-up opened. A cost of 0 is never
			// refused here.
			if (DataManager.roleBaseInfo.ingot < cost) UI_Tools.showTips(STRID.YBAOBZ);
			else confirm(UI_Tools.holdButton(button));
		});
	}

	private layOutGrid(returns: readonly ItemRecord[]): void {
		// Twelve items need three rows, so 510. The height never falls below that of the view,
		// which keeps a short list at the top.
		const height = Math.max(CELL.height * Math.ceil(returns.length / IN_A_ROW), this.grid.height);
		this.grid.innerSize = size(this.grid.width, height);
		for (const [at, item] of returns.entries()) {
			const entry = this.grid.addChild(UI_Tools.getUI(ui_huishouzhan4_wupin_json));
			// Heights count from the bottom, so rows are subtracted from the top. With twelve
			// items, the one at index 7 is in column 2 of the second row: x 238, y 170.
			entry.position = pt(CELL.width * (at % IN_A_ROW), height - CELL.height * (Math.floor(at / IN_A_ROW) + 1));
			// The name is blanked in the cell because the entry has its own text for it.
			const cell = ItemCell.inBox(find(entry, "panel_icon", Panel)).showItem({ ...item, name: "" });
			Parts.write(entry, "lb_name", item.name).color = UI_Tools.getColorWithQuality(cell.raised(item.quality));
		}
		this.grid.scrollTo({ vertical: 0 });
	}
}
