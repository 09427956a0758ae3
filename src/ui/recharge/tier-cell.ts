/*
 * Draws one ingot tier of the recharge pop-up and passes a tap on its button to the owning layer.
 * The layer builds the cell once and calls initData again on refreshes, so the price kept for the
 * button changes together with the texts and icons.
 */
import { ui_chongzhi2_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, Picture, pt, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { getItemListByStr } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { VipRechargeLayer } from "./vip-recharge-layer";

/** One amount that can be recharged, with what the player gets on top: more the first time. */
export class UI_ChongZhiView extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_chongzhi2_json));
	private readonly bonus = iconIn(find(this.ui, "panel_bonus", Panel));
	private readonly gift = iconIn(find(this.ui, "panel_gift", Panel));
	private money = "";

	constructor(owner: VipRechargeLayer) {
		super();
		this.size = this.ui.size;
		this.anchor = pt(0.5, 0.5);
		// The price is read at the tap, not here, so it is that of the latest initData. The 1
		// equals the layer's RECHARGE_TYPE.
		UI_Tools.onClick(find(this.ui, "btn_buy", Button), () => owner.buy(1, this.money));
	}

	initData({ RMB, shouchong, zhanshi, xianshi, ewai }: ConfigRow<"pay">): void {
		this.money = RMB;
		const [first, second] = getItemListByStr(shouchong) as [ItemRecord, ItemRecord];
		// A tier counts as unbought until its `ewai` value appears in the player's payInfo.
		const isFirst = !UI_Tools.isValueInArray(DataManager.roleBaseInfo.payInfo, ewai);
		find(this.ui, "lb_ingots", Text).text = zhanshi;
		find(this.ui, "lb_price", Text).text = xianshi;
		find(this.ui, "lb_caption", Text).text = isFirst ? STRID.SCCZEW : STRID.EWZS;
		find(this.ui, "img_first", Picture).visible = isFirst;
		find(this.ui, "panel_gift", Panel).visible = isFirst;
		// With an `ewai` of 50 and a first item of 200, the icon says 250 before the first
		// purchase and 50 after it.
		show(this.bonus, first, int(ewai) + (isFirst ? (first.num ?? 0) : 0));
		show(this.gift, second, second.num);
	}
}

/** The list scrolls under a finger on the icon, too. */
function iconIn(box: Panel): ItemCell {
	const icon = ItemCell.inBox(box);
	icon.swallows = false;
	return icon;
}

function show(icon: ItemCell, item: ItemRecord, count: number | undefined): void {
	icon.setIcon(item.img);
	icon.setQuality(item.quality);
	icon.setNumber(count);
	icon.openDetailOnTap(item);
}
