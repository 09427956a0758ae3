/** What is asked before a purchase in a sale: which one, or how many. */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_shangcheng_zx_xuanzejiangli_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { leftOf, type SaleGoods } from "#model/activity/sales";
import { DataManager } from "#model/data-manager";
import { getItemByStr, getItemsOf, getThingsByStr, type ItemRecord } from "#model/items";
import { MSG_Award_BanJiaZheKou } from "#msg/activity-claims";
import { NET, type ReplyCallback } from "#net/net";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Choices } from "#ui/widgets/choices";
import { CountLayer } from "#ui/widgets/count-layer";
import { onReply } from "#utils/replies";
import { refusalsOf } from "./refusals";

/** `index`: the choice, from 1; 0 buys the whole bundle. */
export function sendPurchase(goods: SaleGoods, index: number, callback: ReplyCallback<"3010">): void {
	MSG_Award_BanJiaZheKou.clientInfo = {
		type: int(goods.leixing),
		id: int(goods.id),
		index,
		activityID: goods.activityId,
	};
	MSG_Award_BanJiaZheKou.send(callback);
}

/** One thing of an offer. It closes as soon as the purchase is out. */
export class SelectLayer extends PopUpWindow {
	private readonly choices = new Choices(this.ui);

	constructor() {
		super(ui_shangcheng_zx_xuanzejiangli_json);
	}

	open(goods: SaleGoods, buy: (chosen: ItemRecord[], index: number) => void): void {
		this.choices.offer(getThingsByStr(goods.shangpin));
		this.onButton("btn_ok", () => {
			const { chosen, chooseItemTag } = this.choices;
			if (!chosen) return UI_Tools.showTips(STRID.QXZYGT);
			buy(getItemsOf(chosen), chooseItemTag);
			this.remove();
		});
	}
}

/** Several of one offer. No page opens it. */
export class BuyLayer extends CountLayer {
	open(goods: SaleGoods): void {
		const left = leftOf(goods);
		this.ask(() => ({
			title: STRID.GMSLI,
			verb: STRID.GM,
			good: {
				item: getItemByStr(goods.shangpin),
				owned: makeStr(STRID.NYB, DataManager.roleBaseInfo.ingot),
				left: makeStr(STRID.KGMC, left),
			},
			costs: (count) => [{ type: ITEM_TYPE.YUANBAO, id: 0, num: int(goods.xianjia) * count }],
			bound: (wanted) => Math.max(1, Math.min(wanted, left)),
			confirm(count) {
				buyOneByOne(goods, count);
				return true;
			},
		}));
	}
}

/** The message has no field for a count. What was bought is shown when the last one has come, or one has not. */
function buyOneByOne(goods: SaleGoods, wanted: number, bought = 0): void {
	let have = bought;
	const heard = onReply<"3010">((reply) => {
		MSG_Award_BanJiaZheKou.recv(reply);
		have++;
	}, refusalsOf(3010));
	const ended = (failure: string | null): void => {
		if (have > bought && have < wanted) return buyOneByOne(goods, wanted, have);
		const things = getThingsByStr(goods.shangpin).map((thing) => ({ ...thing, num: thing.num * have }));
		if (have > 0 && failure !== "abort") receive(getItemsOf(...things));
	};
	NET.inManner({ ended }, () => sendPurchase(goods, 0, heard));
}
