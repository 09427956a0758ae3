/*
 * Lists the VIP gift bags with their prices, the level they ask for and a small preview of their
 * contents. A tap on a row's button comes back to the page, which sends the request; once it is
 * granted, the page takes in the reply, hands over the bag and redraws. A tap on the icon opens
 * the full list of contents instead.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_shangcheng_libao_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, getItemsOf } from "#model/items";
import { VipGiftBagManager } from "#model/mall/vip-gift-bag-manager";
import { MSG_RESULT_PROPS, Msg_VipGiftBag } from "#msg/mall";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsPage, GoodsRow } from "#ui/widgets/goods-page";
import { ItemRow } from "#ui/widgets/item-row";
import { onReply } from "#utils/replies";
import type { MallPage } from "./args";

type Bag = ConfigRow<"shop_gift">;

const ROW_HEIGHT = 200;
/** So many of a bag's things are shown in its row, this much smaller than usual. */
const PREVIEW = { places: 5, scale: 0.76 };

const REFUSALS: Record<number, string> = {
	[MSG_RESULT_PROPS.ERROR]: STRID.GMDJST,
	[MSG_RESULT_PROPS.DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[MSG_RESULT_PROPS.VIPNOTENOUGH]: STRID.HYDJBT,
	[MSG_RESULT_PROPS.HAVEBUY]: STRID.LBYJGM,
};

/** The mall's VIP gift bags: one tap buys one, and each is there only once. */
export class GiftBagMainLayer extends GoodsPage<Bag> implements MallPage {
	constructor() {
		super(ROW_HEIGHT, STRID.LBYQGM);
	}

	protected read(): Bag[] {
		return VipGiftBagManager.getVipGiftBagsList();
	}
	protected newRow(): UI_VipGiftBagCell {
		return new UI_VipGiftBagCell((bag) => this.onBuy(bag));
	}

	private onBuy({ itemid }: Bag): void {
		// The request takes the bag's id from this shared field, so it must be set before the send
		// below, which is given only the reply handler.
		Msg_VipGiftBag.clientInfo.goodid = itemid;
		const bought = onReply<"2036">((reply) => {
			Msg_VipGiftBag.recv(reply);
			// The player is shown the bag itself as one item, not the things inside it. The reply
			// has been taken in by then, and the redraw comes last.
			receive(getItemsOf({ type: ITEM_TYPE.ITEM, id: int(itemid), num: 1 }));
			this.redraw();
		}, REFUSALS);
		Msg_VipGiftBag.send(bought);
	}
}

class UI_VipGiftBagCell extends GoodsRow<Bag> {
	private readonly buy = find(this.ui, "btn_buy", Button);
	private readonly contents: ItemRow;

	constructor(private readonly onBuy: (bag: Bag) => void) {
		super(ui_shangcheng_libao_json);
		const box = find(this.ui, "panel_contents", Panel);
		const { places, scale } = PREVIEW;
		// The row is made larger by the same factor by which it is then shrunk, so it fills the
		// box exactly: a box 380 wide gets a row of 500, which at 0.76 covers 380 again.
		this.contents = box.addChild(new ItemRow(places, box.width / scale, box.height / scale, { names: false }));
		this.contents.scale = scale;
		for (const cell of this.contents.cells) cell.fitCount(scale);
	}

	initData(bag: Bag): void {
		this.showItem(getItemByIdAndType(ITEM_TYPE.ITEM, bag.itemid), bag.desc);
		this.write("lb_level", makeStr(STRID.VIPNJ, bag.viplimit));
		this.write("lb_full", bag.startprice);
		this.write("lb_price", bag.endprice);
		this.contents.show(getItemsOf(...VipGiftBagManager.getGiftBagInfoById(bag.itemid)));
		// The handlers are set with the data, not in the constructor, because they must act on the
		// bag that the cell shows now.
		UI_Tools.onClick(this.icon, () => SceneManager.getTopLayer().showGiftBagDetailLayer(bag.itemid));
		UI_Tools.onClick(this.buy, () => UI_Tools.buyOnce(this.buy, () => this.onBuy(bag)));
		// Reaching the limit is enough: a bag for level 3 can be bought at level 3 but not at 2.
		UI_Tools.setBtnEnabled(this.buy, DataManager.roleBaseInfo.vipLevel >= int(bag.viplimit));
	}
}
