/*
 * Lists a patrol's rewards in a popup, four to a row, and leaves the taking to whoever opened it.
 * The rewards become items, the items are cut into groups, and each group fills the boxes of one
 * row. The callback runs from the take button alone.
 */
import { ui_tiaozhan_ldxl_xunluojiangli_json, ui_tiaozhan_ldxl_xunluojiangli2_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { getItemsOf, type ItemRecord, type Thing } from "#model/items";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { showNamed } from "./reward-boxes";

const IN_A_ROW = 4;
const ROW_HEIGHT = 160;

class UI_AwardListCell extends LayoutRow<ItemRecord[]> {
	initData(group: ItemRecord[]): void {
		showNamed(this.ui, "panel_reward", IN_A_ROW, group);
	}
}

/** All that a patrol has brought, and the button that takes it. */
export class XunLuoAwardListLayer extends PopUpWindow {
	constructor(rewards: readonly Thing[], getAward: () => void) {
		super(ui_tiaozhan_ldxl_xunluojiangli_json, ["btn_tzldxlxljl_guanbi"]);
		const box = find(this.ui, "slv_tzldxlxljl_jingli", Panel);
		const list = listIn(box, ROW_HEIGHT, () => new UI_AwardListCell(ui_tiaozhan_ldxl_xunluojiangli2_json));
		const items = getItemsOf(...rewards);
		// A group starts at each index divisible by 4: nine items give 0 to 3, 4 to 7, and 8
		// alone, whose row hides its three spare boxes.
		list.entries = items.flatMap((_, at) => (at % IN_A_ROW === 0 ? [items.slice(at, at + IN_A_ROW)] : []));
		list.reloadData();
		this.onButton("btn_tzldxlxljl_lingqu", () => {
			this.remove();
			getAward();
		});
	}
}
