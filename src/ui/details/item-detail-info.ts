import type { ItemType } from "#cfg/item-type";
import { ui_shangcheng_daoju_xinxi_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, Text } from "#kit";
import { summaryOf } from "#model/details/item-summary";
import { ItemCell } from "#ui/framework/item-cell";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";

/** An item, a currency, a rune: what it is and how many the player has. A tap anywhere closes it. */
export class ItemDetailInfo extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_shangcheng_daoju_xinxi_json));
	private readonly cell = ItemCell.inBox(find(this.ui, "img_scdjwpxx_icon", Panel));

	constructor() {
		super();
		UI_Tools.setUICenter(this.ui);
		for (const widget of [this, find(this.ui, "btn_scdjwpxx_guanbi", Button)])
			UI_Tools.onClick(widget, () => this.remove());
	}

	/** A currency needs no id. */
	open(type: ItemType, id: RowId = 0): void {
		const { item, words, held } = summaryOf(type, id) ?? { item: null, words: STRID.SJYC, held: null };
		const title = find(this.ui, "lb_scdjwpxx_mingcheng", Text);
		this.cell.setIcon(item?.img ?? "");
		this.cell.setQuality(item?.quality ?? 0);
		this.cell.setIsChip(item?.isChip ?? false);
		title.text = item?.name ?? "";
		title.color = UI_Tools.getColorWithQuality(item?.quality ?? 0);
		find(this.ui, "lb_scdjwpxx_jieshao", Text).text = words;
		find(this.ui, "panel_owned", Panel).visible = held !== null;
		find(this.ui, "lb_scdjwpxx_shuliang", Text).text = UI_Tools.getNumString(held ?? 0);
	}

	protected override onEnter(): void {
		UI_Tools.popOut(this.ui);
	}
}
