/*
 * Shows a shop whose goods and running time come from the server. Entering clears what was shown
 * and asks for the shop, and onInfo then draws the reply or leaves if the sale isn't running. A
 * tap on a good opens the buying dialog. A successful purchase asks for the shop again, which
 * renews the counts, and hands out what was bought.
 */
import { ui_huodong_xinshangdian_json, ui_shangcheng_daoju_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByStr, getItemsOf, getThingsByStr } from "#model/items";
import { newShop, readNewShop, type ShopGood } from "#model/sales/new-shop";
import { MSG_get_newshop_info, Msg_buy_newshop_item } from "#msg/sales";
import { receive } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { SHOPCOST_TYPE } from "#ui/mall/args";
import { GoodsRow } from "#ui/widgets/goods-page";
import { listIn } from "#ui/widgets/row-list";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { leaveEndedSale, onPurchase } from "./replies";

const ROW_HEIGHT = 170;
const MINUTE = 60_000;

/**
 * Cuts off the part of a minute: 125,000 becomes 120,000.
 */
const toTheMinute = (time: number): string => UI_Tools.getMomentString(time - (time % MINUTE));

/** Why the good can't be bought. */
function hindrance({ leftCount, viplimit }: ShopGood): string | null {
	// Checked first, so a good that is used up says so even to a player whose VIP level is too
	// low. Null means that nothing stands in the way.
	if (leftCount <= 0) return STRID.YDGMSX;
	return DataManager.roleBaseInfo.vipLevel < viplimit ? makeStr(STRID.HYKGM, viplimit) : null;
}

class NewShopCell extends GoodsRow<ShopGood> {
	constructor(private readonly onBuy: (good: ShopGood) => void) {
		super(ui_shangcheng_daoju_json);
	}

	initData(good: ShopGood): void {
		this.showItem(getItemByStr(good.item));
		this.write("lb_price", good.price);
		// The label gives the reason if there is one, otherwise how many may still be bought. The
		// button below follows the same test, so the two agree.
		this.write("lb_left", hindrance(good) ?? makeStr(STRID.JRKGNC, good.leftCount));
		// Set for each good shown, so that the tap buys this one and not the row's former good.
		const button = this.onButton("btn_buy", () => this.onBuy(good));
		button.swallows = false;
		UI_Tools.setBtnEnabled(button, hindrance(good) === null);
	}
}

/** A shop of a few days, whose goods the server names. */
export class NewShopLayer extends PlaceScreen {
	private readonly list = listIn(
		find(this.ui, "slv_hdxsd1_liebiao", Panel),
		ROW_HEIGHT,
		() => new NewShopCell((good) => this.onBuy(good)),
	);
	private readonly ask = keepAsking(this, () => MSG_get_newshop_info.send(this.onInfo));

	constructor() {
		super({ layout: ui_huodong_xinshangdian_json, title: STRID.SALE_SHOP, headUpTo: 300 });
		this.hideChatButton();
		this.onButton("btn_hdxsd1_chongzhi", () => SceneManager.getTopLayer().showVipRechargeLayer());
	}

	/**
	 * The time and the goods are emptied before asking, so nothing from an earlier visit shows
	 * until the reply is in.
	 */
	protected override onEnter(): void {
		super.onEnter();
		this.write("lb_hdxsd1_shijian", "");
		this.list.present([]);
		this.ask();
	}

	/**
	 * The item string may name several things. The dialog shows the first, with the shop's counts
	 * under the names it expects, but all of them are received. A string that yields nothing opens
	 * no dialog.
	 */
	private onBuy({ item, shopId, price, buycount, roleBuyCount }: ShopGood): void {
		const things = getThingsByStr(item);
		if (!things[0]) return;
		const good = { ...things[0], shopId, price, allBuyTimes: buycount, haveBuyTimes: roleBuyCount };
		const heard = onPurchase(() => {
			// How many were bought is read from the request when its reply arrives, as it isn't
			// known here when the dialog opens. Buying 2 of a good that holds 5 of a thing gives
			// 10.
			const times = Msg_buy_newshop_item.clientInfo.num;
			this.ask();
			receive(getItemsOf(...things.map((thing) => ({ ...thing, num: thing.num * times }))));
		});
		SceneManager.getTopLayer().showBuyPropsLayer(SHOPCOST_TYPE.NEWSHOP, good, heard);
	}

	private readonly onInfo = onReply<"2478">((reply) => {
		// The reply is stored first, and newShop() then gives it back in the form drawn below.
		readNewShop(reply);
		const { isRunning, startime, endtime, goods } = newShop();
		if (!isRunning) return leaveEndedSale();
		this.write("lb_hdxsd1_shijian", `${STRID.HDSJ} ${toTheMinute(startime)} ~ ${toTheMinute(endtime)}`);
		this.list.present(goods, true);
	});
}
