/*
 * Sets up an exchange shop with a single tab, paid for in camp money. The tab gives the shared
 * screen a question to ask and a function that lists the wares; each ware buys through
 * `buyByCount`.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { bigImage_tanzi_kuafu_webp } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { ShopManager } from "#model/shops/shop-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { ExchangeShop, type ShopTab } from "#ui/widgets/exchange-shop";
import { askClaimed, buyByCount, wareOfGood } from "#ui/widgets/shop-wares";

const { CSA } = ShopManager.SHOP_TYPE;

const GOODS: ShopTab = {
	id: CSA,
	purse: [{ type: ITEM_TYPE.CAMP_MONEY, id: 0 }],
	ask: (answered) => askClaimed(CSA, answered),
	// A function, so the listed goods are read at each call and not once when the module loads.
	wares: () =>
		ShopManager.getListedGoods(CSA).map((good) => wareOfGood(good, (bought) => buyByCount(good, bought), STRID.GMCSMT)),
};

/** What camp coins buy. */
export class CSAShopLayer extends ExchangeShop {
	constructor() {
		super({
			title: STRID.KFJJCSD,
			stall: bigImage_tanzi_kuafu_webp,
			topInfo: UI_TopInfoPanel.TYPE.CORSSSERVERARENA,
			tabs: [GOODS],
		});
	}
}
