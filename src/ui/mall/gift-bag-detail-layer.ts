/*
 * Shows what one gift bag holds. Opening it looks the things up by the bag's id and gives them to
 * the list, which draws each in a row of its own.
 */
import { ui_shangcheng_daoju_libaoyulan1_json, ui_shangcheng_daoju_libaoyulan2_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { find, Panel } from "#kit";
import { getItemsOf, type ItemRecord } from "#model/items";
import { VipGiftBagManager } from "#model/mall/vip-gift-bag-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { GoodsRow } from "#ui/widgets/goods-page";
import { listIn } from "#ui/widgets/row-list";

const ROW_HEIGHT = 140;

/** What a VIP gift bag holds. */
export class GiftBagDetailLayer extends PopUpWindow {
	private readonly list = listIn(find(this.ui, "panel_list", Panel), ROW_HEIGHT, () => new UI_GiftBagDetailCell());

	constructor() {
		super(ui_shangcheng_daoju_libaoyulan1_json);
	}

	open(bagId: RowId): void {
		// The entries are replaced whole and before the reload, so the rows are drawn from this
		// bag and not from one opened earlier.
		this.list.entries = getItemsOf(...VipGiftBagManager.getGiftBagInfoById(bagId));
		this.list.reloadData();
	}
}

class UI_GiftBagDetailCell extends GoodsRow<ItemRecord> {
	constructor() {
		super(ui_shangcheng_daoju_libaoyulan2_json);
	}

	initData(item: ItemRecord): void {
		this.showItem(item);
	}
}
