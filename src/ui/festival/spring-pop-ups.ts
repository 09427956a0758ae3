/** What opens above the spring festival's screen. */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huodong_jieriduihuan1_json, ui_huodong_renrenyouli_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { heldItems, heldOf } from "#model/cost-test";
import {
	SPRINGITEM_GOLD_ID,
	SPRINGITEM_SILVER_ID,
	SpringActivityManager,
	type SpringExchangeRow,
} from "#model/festival/spring-activity-manager";
import { getItemByIdAndType, getItemsOf } from "#model/items";
import type { ReplyCallback } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { BATCHBUY_TYPE } from "#ui/mall/args";
import { type Exchange, ExchangeRow } from "#ui/widgets/exchange-row";
import { listIn } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";

/**
 * Built anew on each call, so counts and order follow the latest reply.
 */
const exchangeList = (): SpringExchangeRow[] =>
	SpringActivityManager.sortSpringExchangeList(SpringActivityManager.exchanges());

/** Tokens for rewards. How many times is asked by the count dialog, and the festival's screen hears the reply. */
export class SpringActivityExchangeLayer extends PopUpWindow {
	private readonly list = listIn(
		find(this.ui, "slv_hdjrdh1_liebiao", Panel),
		ExchangeRow.HEIGHT,
		() => new ExchangeRow((row: SpringExchangeRow) => this.describe(row)),
	);
	/**
	 * Does nothing until open hands in the callback of the festival's screen.
	 */
	private onExchanged: ReplyCallback<"3026"> = () => {};

	constructor() {
		super(ui_huodong_jieriduihuan1_json, ["btn_hdjrdh1_guanbi", "btn_hdjrdh1_guanbi2"]);
		// Gives followRecord the same refresh that the festival's screen calls after a drawing, so
		// there is one way to bring the pop-up up to date.
		followRecord(this, () => this.updateAfterRecv());
	}

	/**
	 * Keeps the callback for the count dialog, fills the list and writes the tokens held. Without
	 * an end time the label keeps the text of the layout.
	 */
	open(onExchanged: ReplyCallback<"3026">): void {
		const { exchangeendtime } = SpringActivityManager.serverData;
		this.onExchanged = onExchanged;
		if (exchangeendtime) this.write("lb_hdjrdh1_jieshushijian", DailyActivitiesManager.getConvertTime(exchangeendtime));
		this.list.entries = exchangeList();
		this.list.reloadData();
		this.updateItemInfo();
	}

	/**
	 * Rows and token counts change together after an exchange, so both are refreshed here. It may
	 * run at any time after the constructor, since it needs nothing from open.
	 */
	updateAfterRecv(): void {
		this.list.redraw(exchangeList());
		this.updateItemInfo();
	}

	private updateItemInfo(): void {
		// The place in this array picks the labels: silver writes to those numbered 1, gold to
		// those numbered 2.
		[SPRINGITEM_SILVER_ID, SPRINGITEM_GOLD_ID].forEach((id, i) => {
			this.write(`lb_hdjrdh1_huobi${i + 1}`, makeStr(STRID.DQSL, getItemByIdAndType(ITEM_TYPE.ITEM, id)?.name ?? ""));
			this.write(`lb_hdjrdh1hb${i + 1}_shuliang`, heldItems(id));
		});
	}

	private describe(row: SpringExchangeRow): Exchange {
		return {
			price: getItemsOf(row.cost),
			gain: getItemsOf(row.reward),
			made: row.haveExchangeTimes,
			allowed: row.exchangeTimes,
			// Here the tap tells what is lacking.
			isAffordable: true,
			// Takes the row as it was last described, so the times left are right only if the list
			// is redrawn after each exchange.
			exchange: () => this.onExchange(row),
		};
	}

	/**
	 * Tests the price of a single exchange. With a cost of 5 and 3 held the player gets a tip and
	 * no dialog; with enough for one, the dialog opens and asks how many.
	 */
	private onExchange({ id, reward, cost, exchangeTimes, haveExchangeTimes }: SpringExchangeRow): void {
		if (heldOf(cost.type, cost.id) < cost.num) return UI_Tools.showTips(STRID.DJUBZ);
		// The row's own id goes in as rewardId, so that it does not overwrite a field spread in
		// from the reward.
		const exchange = {
			...reward,
			rewardId: id,
			costArr: [cost],
			buyTimes: exchangeTimes - haveExchangeTimes,
		};
		// The callback travels with the dialog, so the reply reaches the festival's screen without
		// passing through this pop-up.
		SceneManager.getTopLayer().showBatchBuyPropsLayer(BATCHBUY_TYPE.SPRINGEXCHANGE, exchange, this.onExchanged);
	}
}

/** Tells until when there are gifts for everyone. A tap closes it. */
export class SpringActivityEveryoneGift extends PopUpWindow {
	constructor() {
		super(ui_huodong_renrenyouli_json, []);
		// Waits for the end of the touch and not its start. No close buttons are named above, so
		// this is how the notice itself lets the player close it.
		this.ui.onTouch((phase) => phase === "ended" && this.remove());
	}

	open(): void {
		const { giftendtime } = SpringActivityManager.serverData;
		// Without an end time the label keeps what the layout wrote.
		if (giftendtime) this.write("lb_hdrryl_shijian", DailyActivitiesManager.getConvertTime(giftendtime));
	}
}
