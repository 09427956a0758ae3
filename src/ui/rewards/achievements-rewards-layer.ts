/*
 * Shows a list of rewards, each with icon, name and description, in a pop-up that only displays.
 * `open` turns the raw number triples into item records, and the list fills one row from each.
 */
import { ui_richangchengjiu_jiangliyuanlan1_json, ui_richangchengjiu_jiangliyuanlan2_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { find, Panel, Text } from "#kit";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow, RowList } from "#ui/widgets/row-list";

/** Rewards with their descriptions, to look at. No screen opens it. */
export class AchievementsRewardsLayer extends PopUpWindow {
	private readonly list = new RowList(() => new UI_AchievementsRewardsPanel());

	constructor() {
		super(ui_richangchengjiu_jiangliyuanlan1_json, ["btn_rccjjlyl1_guanbi"]);
		const area = find(this.ui, "slv_rccjjlyl1_jiangli", Panel);
		area.addChild(this.list).size = area.size;
	}

	/** Each is a kind, an id and a count. */
	open(arr: readonly (readonly RowId[])[]): void {
		// Joining with ";" writes each inner array with its own commas: [[7, 0, 100], [4, 70018,
		// 30]] becomes "7,0,100;4,70018,30", the form that getItemListByStr reads.
		this.list.present(getItemListByStr(arr.join(";")));
	}
}

class UI_AchievementsRewardsPanel extends ListRow<ItemRecord> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_richangchengjiu_jiangliyuanlan2_json));
	private readonly icon = ItemCell.inBox(find(this.ui, "img_rccjjlyl2_icon", Panel));

	initData(thing: ItemRecord): void {
		// The icon gets a copy without the name, which has its own label in the row; the details
		// get the full record.
		this.icon.showItem({ ...thing, name: "" }).openDetailOnTap(thing);
		const name = find(this.ui, "lb_rccjjlyl2_mingcheng", Text);
		name.text = thing.name;
		// The colour follows the quality as the cell raises it, not the plain one of the record.
		name.color = UI_Tools.getColorWithQualityBlack(this.icon.raised(thing.quality));
		find(this.ui, "lb_rccjjlyl2_shuoming", Text).text = thing.desc;
	}
}
