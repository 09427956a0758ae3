/*
 * Shows one item with its price, owned count and purchases left today, and lets the player buy or
 * use one unit. Subclasses supply the two reply callbacks and reloadData, which followRecord also
 * calls. The getters query the models on every read by itemId, so itemId has to be set before
 * anything is drawn or sent.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_goumaidaoju_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Panel, Text } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { MSG_use_item } from "#msg/bag";
import { Msg_Props } from "#msg/mall";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { showOnPaper } from "./goods-page";

/** One item that is bought for ingots and used on the spot. */
export abstract class BuyOrUseLayer extends PopUpWindow {
	itemId = 0;
	abstract response_buy: ReplyCallback<"2033">;
	abstract response_use: ReplyCallback<"1504">;
	abstract reloadData(): void;
	/**
	 * this.buy is read inside the arrow, on a tap, when the field already holds its button.
	 */
	protected readonly buy = this.onButton("btn_gmdj_goumai", () => UI_Tools.buyOnce(this.buy, () => this.onBuy()));
	protected readonly use = this.onButton("btn_gmdj_shiyong", () => this.onUse());
	private readonly icon = ItemCell.inBox(find(this.ui, "img_gmdj_icon", Panel));

	constructor() {
		super(ui_goumaidaoju_json, ["btn_gmdj_guanbi"]);
		followRecord(this, () => this.reloadData());
	}

	get table(): ConfigRow<"item"> | null {
		return DataManager.getBaseItemInfoById(this.itemId);
	}
	protected get left(): number {
		return PropsManager.getLeftToday(this.itemId);
	}
	protected get owned(): number {
		return heldItems(this.itemId);
	}

	protected draw(tip: string): void {
		const item = getItemByIdAndType(ITEM_TYPE.ITEM, this.itemId);
		if (item) showOnPaper(this.icon, find(this.ui, "lb_gmdj_mingcheng", Text), item);
		this.write("lb_gmdj_tishi", tip);
		this.write("lb_gmdj_shuliang", this.owned);
		this.write("lb_gmdj_jiage", PropsManager.getNextPrice(this.itemId));
		this.write("lb_gmdj_goumaicishu", this.left);
		// A count that isn't finite, such as Infinity, hides the panel; 3 or 0 shows it. onBuy
		// stops only at exactly 0, so Infinity passes there too.
		find(this.ui, "pl_gmdj_goumaicishu", Panel).visible = Number.isFinite(this.left);
	}

	private onBuy(): void {
		if (this.left === 0) return UI_Tools.showTips(STRID.GMCSYY);
		// send gets only the reply callback, so the purchase is put into clientInfo beforehand.
		Msg_Props.clientInfo = { shoptype: ITEM_TYPE.ITEM, shopid: this.itemId, shopnum: 1 };
		Msg_Props.send(this.response_buy);
	}

	private onUse(): void {
		if (this.owned === 0) return UI_Tools.showTips((this.table?.itemName ?? "") + STRID.SLBZQX);
		MSG_use_item.send(this.itemId, 0, 1, this.response_use);
	}
}
