/*
 * Draws one good of a rotating shop from the record given to its constructor: icon, name, price,
 * buy button and an optional tag. It sends nothing and keeps no state of its own. The owner
 * attaches the purchase to the public button, and builds a new cell when the good changes.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhuye_shenjiangshangdian2_2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, Picture, Text, Widget } from "#kit";
import { heldOf } from "#model/cost-test";
import { getItemByIdAndType } from "#model/items";
import { currencyOf, type Mark, type MysteryShopItem } from "#model/shops/mystery-shop";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

const MARKS: Record<Mark, [skin: string, words: string]> = {
	inLineup: ["skin/tag-green", STRID.SDYSZ],
	wanted: ["skin/tag-red", STRID.SDXQ],
	recommended: ["skin/tag-blue", STRID.SDTJ],
};

/** One good on the shelves of a rotating shop. */
export class MysteryShopCell extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhuye_shenjiangshangdian2_2_json));
	readonly buy = find(this.ui, "btn_buy", Button);

	constructor(good: MysteryShopItem, mark: Mark | null) {
		super();
		this.size = this.ui.size;
		this.showGood(good);
		this.showPrice(good);
		if (mark) this.showMark(mark);
	}

	private showGood({ type, id, num, isBought }: MysteryShopItem): void {
		const item = getItemByIdAndType(type, id, num);
		// The button is set before the early return below, so a good whose item cannot be found
		// still shows its price but cannot be bought.
		UI_Tools.setBtnEnabled(this.buy, item !== null && !isBought);
		if (this.buy.caption) this.buy.caption.text = isBought ? STRID.YGM : STRID.GM;
		if (!item) return;
		const cell = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
		cell.showItem(item).openDetailOnTap(item).setName("");
		const title = find(this.ui, "lb_name", Text);
		title.text = item.name;
		title.color = UI_Tools.getColorWithQuality(cell.raised(item.quality));
	}

	private showPrice({ priceType, price }: MysteryShopItem): void {
		const currency = currencyOf(priceType);
		const label = find(this.ui, "lb_price", Text);
		find(this.ui, "img_price", Picture).file = getItemByIdAndType(currency, 0)?.img ?? "";
		label.text = String(price);
		// The comparison is true when the player has too little: 80 held against a price of 100.
		// Prices in SHENHUN keep the colour of the layout.
		if (currency !== ITEM_TYPE.SHENHUN) label.color = UI_Tools.priceColor(heldOf(currency, 0) < price);
	}

	private showMark(mark: Mark): void {
		const tag = find(this.ui, "panel_mark", Panel);
		// One assignment fills two targets from the pair: the tag's background skin, then its
		// words. For "wanted" these are "skin/tag-red" and STRID.SDXQ.
		[tag.ground, find(tag, "lb_mark", Text).text] = MARKS[mark];
		tag.visible = true;
	}
}
