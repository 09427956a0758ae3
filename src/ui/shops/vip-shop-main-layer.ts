/*
 * Hosts the member shop's tabs: one page of coupons and four of goods. Entering the screen opens
 * the coupon page at once with what the manager already knows, then asks the server for the shop's
 * info. The reply goes to the message first, and then the current tab is shown again. The red dot
 * follows its own event and does not wait for that reply.
 */
import { ui_huiyuanshangdian1_json } from "#cfg/res";
import { find, listen, Panel } from "#kit";
import { COUPONS_CHANGED, VIPSHOP_ID, VipShopManager } from "#model/shops/vip-shop-manager";
import { MSG_VipShop_info } from "#msg/shops";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { HELP_ID } from "#ui/help/args";
import { TabFrame } from "#ui/widgets/tab-frame";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { VipShopGetCouponLayer } from "./vip-shop-get-coupon-layer";
import { VipShopGoodsLayer } from "./vip-shop-goods-layer";
import { REFUSALS } from "./vip-shop-refusals";

const PAGE_ID = { GETCOUPON: 1, BRONZESHOP: 2, SILVERSHOP: 3, GOLDSHOP: 4, LIMITSHOP: 5 } as const;

type Page = VipShopGetCouponLayer | VipShopGoodsLayer;

/**
 * Each page is given as a function, so listing the tabs here does not build any page. The id also
 * picks the tab's button: 3 belongs to btn_page3.
 */
const PAGES: readonly [id: number, page: () => Page][] = [
	[PAGE_ID.GETCOUPON, () => new VipShopGetCouponLayer()],
	[PAGE_ID.BRONZESHOP, () => new VipShopGoodsLayer(VIPSHOP_ID.BRONZESHOP)],
	[PAGE_ID.SILVERSHOP, () => new VipShopGoodsLayer(VIPSHOP_ID.SILVERSHOP)],
	[PAGE_ID.GOLDSHOP, () => new VipShopGoodsLayer(VIPSHOP_ID.GOLDSHOP)],
	[PAGE_ID.LIMITSHOP, () => new VipShopGoodsLayer(VIPSHOP_ID.LIMITSHOP)],
];

/** The member shop: the week's coupons, and four tiers of goods that they buy. */
export class VipShopMainLayer extends FullScreen {
	/**
	 * Field initializers run after super() returns, so the layout that holds the buttons is
	 * already loaded here.
	 */
	private readonly tabs = new TabFrame(
		PAGES.map(([id, page]) => ({ id, page, button: this.button(`btn_page${id}`) })),
		(page, isFirst) => page.open(isFirst),
	);

	constructor() {
		super(ui_huiyuanshangdian1_json);
		this.tabs.fill(find(this.ui, "slv_hysd1_liebiao", Panel));
		this.onButton("btn_back", () => SceneManager.showLastLayer());
		this.onButton("btn_help", () => SceneManager.getTopLayer().showTopHelp(HELP_ID.VIPSHOP));
		// Coupons can change while the screen is open, for example through a claim, so the dot is
		// updated on the event as well as on entering.
		listen(this, COUPONS_CHANGED, () => this.updateRedDot());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIPSHOP);
		this.tabs.begin(PAGE_ID.GETCOUPON);
		this.updateRedDot();
		this.askForInfo();
	}

	private updateRedDot(): void {
		this.tabs.mark(PAGE_ID.GETCOUPON, VipShopManager.isShowRedDot());
	}

	// ---- replies

	private readonly askForInfo = keepAsking(this, () => MSG_VipShop_info.send(this.OnMsg), { again: 3 });

	/**
	 * Initialized after askForInfo, which works because that function reads this.OnMsg when it
	 * sends, not when it is created.
	 */
	private readonly OnMsg = onReply<"5311">((reply) => {
		MSG_VipShop_info.recv(reply);
		// The player may have changed tabs while waiting, so the current one is kept. The coupon
		// page is only the fallback when there is none.
		this.tabs.show(this.tabs.current ?? PAGE_ID.GETCOUPON);
	}, REFUSALS);
}
