/** One item that is bought for ingots and used on the spot. */

import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { int, type RowId, same } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { getTypeListByStr } from "#model/items";
import { MSG_use_item } from "#msg/bag";
import { Msg_Props } from "#msg/mall";
import type { ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { TopLayer } from "#ui/framework/top-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { BuyOrUseLayer } from "#ui/widgets/buy-or-use-layer";
import { onReply } from "#utils/replies";

/** Its opener hears of both replies, refreshes the player record and opens it again. It never closes by itself. */
export class BuyOneItem extends BuyOrUseLayer {
	response_buy: ReplyCallback<"2033"> = () => {};
	response_use: ReplyCallback<"1504"> = () => {};

	open(itemId: RowId, response_buy: ReplyCallback<"2033">, response_use: ReplyCallback<"1504">): void {
		this.itemId = int(itemId);
		this.response_buy = response_buy;
		this.response_use = response_use;
		this.reloadData();
	}

	reloadData(): void {
		this.draw(this.table?.desc ?? "");
	}
}

/** Looks after its replies itself. Only a rebel's pop-up opens it. */
export class UseBaseItemLayer extends BuyOrUseLayer {
	constructor(itemId: RowId) {
		super();
		this.tag = TopLayer.TAG_USE_ITEM_LAYER;
		this.itemId = int(itemId);
		this.reloadData();
	}

	reloadData(): void {
		if (!this.alive) return;
		this.draw(same(this.itemId, ITEM_IDS.CRUSADE) ? this.crusadeTip() : "");
		UI_Tools.setBtnEnabled(this.buy, this.left > 0);
		UI_Tools.setBtnEnabled(this.use, this.owned > 0);
	}

	protected crusadeTip(): string {
		return STRID.JJNMQZ;
	}

	response_buy = onReply<"2033">((reply) => {
		Msg_Props.recv(reply);
		afterRefresh([ITEM_TYPE.ITEM], () => this.reloadData());
	});
	response_use = onReply<"1504">((reply) => {
		MSG_use_item.recv(reply);
		const gained = getTypeListByStr(MSG_use_item.serverInfo.reward);
		afterRefresh([...gained, ITEM_TYPE.ITEM], () => this.reloadData());
	});
}

/** Its older form, which nothing opens. */
export class UseItemLayer extends UseBaseItemLayer {
	protected override crusadeTip(): string {
		return STRID.JRSXCS;
	}
}
