/*
 * Shows a day's half-price bag, its contents, both prices and either the buy button or the mark
 * that it has been bought. The screen calls `reloadData` with the chosen day when this tab is
 * drawn, and everything is then read afresh from the day's row. Buying leaves the bag in
 * `day7Args` and sends the day; the reply goes through `hear`, as with the other claims.
 */
import { ui_huodong_banjiaqinggou_json } from "#cfg/res";
import { find, Node, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { Carnival } from "#model/day7/carnival";
import { Day7Manager } from "#model/day7/day7-manager";
import { getItemByStr, getItemListByStr, getThingsByStr } from "#model/items";
import { Msg_day7_buy_item } from "#msg/day7";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { day7Args } from "./args";
import { type Hearer, report } from "./day7-cell";

/** The slots that so many things take, so that they stand evenly below the bag. */
const SLOTS = [[], [5], [1, 4], [1, 4, 5], [1, 2, 3, 4]];
/**
 * Four at present. A longer entry in `SLOTS` would raise this limit with it.
 */
const MOST_SHOWN = SLOTS.length - 1;

/** A day's bag, with what it holds. Whether the player can pay is the server's to say. */
export class HalfPriceNode extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huodong_banjiaqinggou_json));
	private readonly bag = ItemCell.inBox(find(this.ui, "img_hdbjqg_jiangli", Panel));
	private readonly contents = [1, 2, 3, 4, 5].map((slot) =>
		ItemCell.inBox(find(this.ui, `img_hdbjqg_icon${slot}`, Panel)),
	);

	/** It stands in the middle of `box`. */
	constructor(
		box: Node,
		private readonly hear: Hearer,
	) {
		super();
		// A box 600 high and a layout of 500 give 50 below and above.
		this.y = (box.height - this.ui.height) / 2;
		find(this.ui, "lb_name", Text).keepsToOneLine = true;
	}

	reloadData(day: number): void {
		const row = Day7Manager.getLoginRewardById(day);
		const item = getItemByStr(row?.banjiangqianggou);
		this.ui.visible = item !== null;
		// On a day without a bag the whole layout is hidden, so what an earlier day left in the
		// labels isn't seen.
		if (!row || !item) return;
		// The cell drops name and number because the line below carries both, as in "name x2"; the
		// detail still gets the full item.
		this.bag.showItem({ ...item, name: "", num: undefined }).openDetailOnTap(item);
		this.showContents(DataManager.getBaseItemInfoById(item.id)?.reward);
		Parts.write(this.ui, "lb_name", `${item.name} x${item.num}`).color = UI_Tools.getColorWithQuality(item.quality);
		Parts.write(this.ui, "lb_former", row.qianggouyuanjia);
		Parts.write(this.ui, "lb_price", row.qianggouxianjia);
		find(this.ui, "img_hdbjqg_yigoumai", Panel).visible = Carnival.isBought(day);
		Parts.onButton(this.ui, "btn_hdbjqg_goumai", () => {
			// The bag shown is the first thing in the string, so only that one is announced as
			// won.
			day7Args._getItems = getThingsByStr(row.banjiangqianggou).slice(0, 1);
			Msg_day7_buy_item.send(
				day,
				this.hear(() => report("19_七天_半价限购", item.name)),
			);
		}).visible = !Carnival.isBought(day);
	}

	private showContents(rewards: string | undefined): void {
		const items = getItemListByStr(rewards).slice(0, MOST_SHOWN);
		this.contents.forEach((cell, i) => {
			// `SLOTS` is picked by the number of items, and a slot's place in it picks the item.
			// With three items the entry is 1, 4, 5: slot 4 is at index 1 and gets the second
			// item, while slot 2 yields -1, finds nothing and is hidden. With no items all five
			// are hidden.
			const item = items[SLOTS[items.length]?.indexOf(i + 1) ?? -1];
			cell.visible = item !== undefined;
			if (item) cell.showItem({ ...item, name: "", num: undefined }).openDetailOnTap(item);
		});
	}
}
