/** What an ended run sells cheaply, and the question before it is bought. The tower's screen hears of the reply. */
import { ui_tiaozhan_yzgq_wushuangmizang_json, ui_tiaozhan_yzgq_wushuangmizang2_json } from "#cfg/res";
import { Button, find, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { itemOfOffer, TowerManager, type TowerOffer } from "#model/tower/tower-manager";
import { MSG_tower_buyDiscounts } from "#msg/tower";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showOnPaper } from "#ui/widgets/goods-page";
import { followRecord } from "#utils/follow-record";

/**
 * Shares the drawing of the good and its two prices between the offer and the question that
 * follows it.
 */
abstract class OfferLayer extends PopUpWindow {
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));

	protected showOffer(offer: TowerOffer): void {
		const item = itemOfOffer(offer);
		// An offer whose item cannot be found leaves the icon and the name as they were; the
		// prices are still written.
		if (item) showOnPaper(this.icon, find(this.ui, "lb_name", Text), item);
		this.icon.touchEnabled = false;
		this.write("lb_was", offer.prices);
		this.write("lb_now", offer.disCount);
	}
}

export class YZGQDiscountPropsLayer extends OfferLayer {
	private callback?: ReplyCallback<"1704">;

	constructor() {
		super(ui_tiaozhan_yzgq_wushuangmizang_json, []);
		this.onTouch((phase) => phase === "ended" && this.remove());
		// After a refresh the layer redraws with the callback it was opened with, or goes if there
		// is no offer any more.
		followRecord(this, () => (TowerManager.getOffer() ? this.open(this.callback) : this.remove()));
	}

	open(callback?: ReplyCallback<"1704">): void {
		// Kept for the redraw after a refresh, which has no callback of its own to pass.
		this.callback = callback;
		const { curStar, isbuyreward } = DataManager.roleBaseInfo;
		const offer = TowerManager.getOffer();
		const buy = find(this.ui, "btn_tzyzgwsmz_goumai", Button);
		// With an offer and `isbuyreward` 0 only the button shows; with 1 only the mark does.
		// Without an offer the button is hidden too, and the method ends before it draws a good.
		buy.visible = offer !== null && !isbuyreward;
		find(this.ui, "img_tzyzgwsmz_yigoumai", Panel).visible = isbuyreward === 1;
		this.write("lb_stars", curStar);
		if (!offer) return;
		this.showOffer(offer);
		// The question gets the very offer that is on display, along with the callback, since the
		// purchase is sent from there.
		UI_Tools.onClick(buy, () => SceneManager.getTopLayer().showSureToBuyLayer(offer, callback));
	}
}

export class SureToBuyLayer extends OfferLayer {
	private offer: TowerOffer | null = null;

	constructor() {
		super(ui_tiaozhan_yzgq_wushuangmizang2_json, ["btn_close", "btn_tzyzgwsmz_quxiao"]);
		// The request names no good: once another is offered, not even a finger that is down already may buy.
		this.schedule(() => {
			// Compares by identity, not by content: `getOffer` must return the same object for as
			// long as the offer stands, or the question closes at once. A purchase that has gone
			// through closes it too.
			if (this.offer !== TowerManager.getOffer() || DataManager.roleBaseInfo.isbuyreward) this.remove();
		});
	}

	open(offer: TowerOffer, callback?: ReplyCallback<"1704">): void {
		this.offer = offer;
		this.showOffer(offer);
		// Bound at each opening, because the handler needs the callback of that opening.
		// Confirming sends the purchase, then takes off both this question and the offer beneath
		// it without waiting for the reply.
		this.onButton("btn_tzyzgwsmz_queding", () => {
			MSG_tower_buyDiscounts.send(callback);
			this.remove();
			SceneManager.getTopLayer().removeTowerDiscountPropsLayer();
		});
	}
}
