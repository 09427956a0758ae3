/*
 * Lists the goods on sale with their next price and what is left of them today. A tap opens the
 * count pop-up, which sends the request and closes, so the reply comes back to this page through
 * the callback it passed along. The page then reads from the stored request what was bought,
 * redraws and hands it over.
 */
import { ui_shangcheng_daoju_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find } from "#kit";
import { getItemByIdAndType, getItemsOf, itemType } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { MSG_RESULT_PROPS, Msg_Props } from "#msg/mall";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsPage, GoodsRow } from "#ui/widgets/goods-page";
import { onReply } from "#utils/replies";
import { type MallPage, SHOPCOST_TYPE } from "./args";

type Good = ConfigRow<"item_shop">;

const ROW_HEIGHT = 170;

const REFUSALS: Record<number, string> = {
	[MSG_RESULT_PROPS.ERROR]: STRID.GMDJST,
	[MSG_RESULT_PROPS.DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[MSG_RESULT_PROPS.MAXBUYTIMES]: STRID.YDGMST,
};

/** The mall's item page: goods whose price rises with every purchase of the day. */
export class PropsMainLayer extends GoodsPage<Good> implements MallPage {
	constructor() {
		super(ROW_HEIGHT, STRID.ZWSPIN);
	}

	// ---- the list

	protected read(): Good[] {
		return PropsManager.getSellPropsList();
	}
	protected newRow(): UI_PropsCell {
		return new UI_PropsCell((good) => this.onBuy(good));
	}

	// ---- taps

	private onBuy({ type, shopid }: Good): void {
		// The row's type and id become a plain thing whose `num` comes from the manager's
		// purchase, not from the tapped row.
		const good = { type: itemType(type), id: int(shopid), num: PropsManager.getPurchase(type, shopid).num };
		// OnMsg is a field that holds an arrow function's handler, so it can be passed on bare and
		// still reach this page.
		SceneManager.getTopLayer().showBuyPropsLayer(SHOPCOST_TYPE.MALLPROP, good, this.OnMsg);
	}

	// ---- replies

	private readonly OnMsg = onReply<"2033">((reply) => {
		Msg_Props.recv(reply);
		this.succesCallBack();
	}, REFUSALS);

	private succesCallBack(): void {
		// The count was chosen in the pop-up, so the page knows it only from the request that
		// mallGood stored before sending.
		const { shoptype, shopid, shopnum } = Msg_Props.clientInfo;
		const bought = PropsManager.getPurchase(shoptype, shopid, int(shopnum));
		this.redraw();
		receive(getItemsOf(bought));
	}
}

/** One good with its next price and what is left of it today. */
class UI_PropsCell extends GoodsRow<Good> {
	private readonly buy = find(this.ui, "btn_buy", Button);

	constructor(private readonly onBuy: (good: Good) => void) {
		super(ui_shangcheng_daoju_json);
	}

	initData(good: Good): void {
		const left = PropsManager.getLeftToday(good.shopid);
		this.showItem(getItemByIdAndType(itemType(good.type), good.shopid));
		this.write("lb_price", PropsManager.getNextPrice(good.shopid));
		// With 3 left the text tells 3, with 0 it says that the limit is reached. A good without a
		// limit has an infinite number left, and the text is hidden.
		this.write("lb_left", left > 0 ? makeStr(STRID.JRKGMC, left) : STRID.YDGMSX).visible = Number.isFinite(left);
		UI_Tools.onClick(this.buy, () => this.onBuy(good));
		// Infinity is above 0 as well, so a good without a limit stays open to buy.
		UI_Tools.setBtnEnabled(this.buy, left > 0);
	}
}
