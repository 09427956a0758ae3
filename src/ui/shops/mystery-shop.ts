/*
 * Runs two rotating shops on one screen, switched by reloadShop(). Each switch empties the
 * shelves, draws, and asks the server for the list; the reply fills the shared fields, draws again
 * and starts a countdown that asks anew when it ends. Purchases and refreshes disable their
 * button, and on success ask for the list again. A refusal or a failed request leads back to
 * draw(), which rebuilds the cells and so frees the buttons.
 */
import { MYSTERY_SHOP_REFRESH_COST } from "#cfg/constants";
import { ITEM_IDS, ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import type { Replies } from "#cfg/messages.gen";
import {
	bigImage_shangdian_juexing_webp,
	bigImage_shangdian_shenjiang_webp,
	ui_zhuye_shenjiangshangdian1_json,
} from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, Picture, Text } from "#kit";
import { heldItems, heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { getItemByIdAndType, getItemsOf } from "#model/items";
import { currencyOf, MYSTERY_SHOP_TYPE, type MysteryShopItem, markOf, readGoods } from "#model/shops/mystery-shop";
import { Msg_mystery_shop, Msg_mystery_shop_buy, Msg_mystery_shop_refresh } from "#msg/shops";
import type { MsgId, ReplyCallback } from "#net/net";
import { PACKAGE_PAGE, packageArgs } from "#ui/bag/args";
import { afterRefresh } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { TickingLabel } from "#utils/ticking-label";
import { MysteryShopCell } from "./mystery-shop-cell";

const SLOTS = [1, 2, 3, 4, 5, 6];
/**
 * Slots with an index below this fly in from the left, the rest from the right.
 */
const ON_THE_LEFT = 3;
/** The item that stands for hero souls. */
const SOULS = 70049;
/** Milliseconds until the goods are asked for again, when the server says that they are due already. */
const ASK_AGAIN = 5000;
/** A lower scene shows the awning in place of the keeper: its lower edge stands so high in the picture. */
const ROOM_FOR_KEEPER = 280;
const AWNING = 312;

const waysToSouls = (): void => SceneManager.getTopLayer().showPathDetailIndependent(ITEM_TYPE.ITEM, SOULS);

function waysToSpirit(): void {
	packageArgs.page = PACKAGE_PAGE.AWAKEPACKAGE;
	SceneManager.showLayer(LAYER_ID.PACKAGE);
}

interface Kind {
	title: string;
	currency: ItemType;
	getMore(): void;
	picture: string;
	/** The keeper's movement. */
	keeper: string;
}

const KINDS = {
	[MYSTERY_SHOP_TYPE.SHEN_JIANG]: {
		title: STRID.SJSDM,
		currency: ITEM_TYPE.JIANGHUN,
		getMore: waysToSouls,
		picture: bigImage_shangdian_shenjiang_webp,
		keeper: "shenjiang",
	},
	[MYSTERY_SHOP_TYPE.JUE_XING]: {
		title: STRID.JXSDM,
		currency: ITEM_TYPE.SHENHUN,
		getMore: waysToSpirit,
		picture: bigImage_shangdian_juexing_webp,
		keeper: "juexing",
	},
} satisfies Record<number, Kind>;
type ShopType = keyof typeof KINDS;

/**
 * Lacking JIANGHUN opens the ways to get more of it. Any other currency gets only a short message.
 */
function tellLack(currency: ItemType): void {
	if (currency === ITEM_TYPE.JIANGHUN) waysToSouls();
	else UI_Tools.showTips(currency === ITEM_TYPE.YUANBAO ? STRID.YBAOBZ : STRID.SHBZ);
}

/** Six goods that the server picks, and replaces every few hours or when the player pays for it. */
export class MysteryShop extends FullScreen {
	static readonly TYPE = MYSTERY_SHOP_TYPE;

	private readonly slots = SLOTS.map((slot) => find(this.ui, `panel_slot${slot}`, Panel));
	private readonly picture = find(this.ui, "img_shop", Picture);
	private readonly keeper = UI_Tools.createNewUIAnimation("shangdian_zhanggui");
	private readonly countdown = new TickingLabel(find(this.ui, "lb_time", Text));
	private readonly refresh = this.onButton("btn_refresh", () => this.onRefresh());

	private type: ShopType = MYSTERY_SHOP_TYPE.SHEN_JIANG;
	private goods: MysteryShopItem[] = [];
	private refreshesLeft = 0;
	private tokens = 0;
	/**
	 * Stays true until a draw has had goods to show, and is set again by a successful refresh, so
	 * ordinary redraws do not repeat the flight.
	 */
	private fliesIn = true;

	constructor() {
		super(ui_zhuye_shenjiangshangdian1_json);
		find(this.ui, "panel_keeper", Panel).addChild(this.keeper);
		this.keeper.visible = find(this.ui, "panel_scene", Panel).height >= ROOM_FOR_KEEPER;
		// The anchor is a fraction of the picture's height, so the pixel height is divided by it:
		// a picture 624 high would get 312 / 624 = 0.5.
		if (!this.keeper.visible) this.picture.anchorY = AWNING / this.picture.height;
		this.write("lb_next", STRID.XCSXSJ);
		this.write("lb_ingots", makeStr(STRID.HZN, MYSTERY_SHOP_REFRESH_COST));
		this.onButton("btn_back", () => SceneManager.showLastLayer());
		this.onButton("btn_get", () => KINDS[this.type].getMore());
		// True while a cell in some slot is still busy. A draw removes all cells, so one made at
		// that moment would cut their flight short.
		const areFlyingIn = (): boolean => this.slots.some(({ children }) => children.some(({ busy }) => busy > 0));
		followRecord(this, this.draw, { isBusy: areFlyingIn });
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIP);
		this.reloadShop(MYSTERY_SHOP_TYPE.SHEN_JIANG);
	}

	/** Whoever wants the awakening shop says so right after showing the screen. */
	reloadShop(type: ShopType): void {
		const { title, currency, picture, keeper } = KINDS[type];
		this.type = type;
		this.write("lb_title", title);
		this.picture.file = picture;
		find(this.ui, "img_purse", Picture).file = getItemByIdAndType(currency, 0)?.img ?? "";
		this.keeper.play(keeper);
		// Goods of the previous shop must go at once, because onBuy() sends the current type along
		// with the slot's index. With refreshesLeft at 0, onRefresh() also turns taps away until
		// the new list arrives.
		this.goods = [];
		this.refreshesLeft = 0;
		this.draw();
		this.askForGoods();
	}

	// ---- drawing

	/** Frees every button, too. */
	private readonly draw = (): void => {
		// Replies and failures can arrive after the screen is gone, and they end up here.
		if (!this.alive) return;
		this.slots.forEach((slot, index) => {
			slot.removeChildren();
			const good = this.goods[index];
			if (!good) return;
			const cell = slot.addChild(new MysteryShopCell(good, markOf(this.type, good)));
			UI_Tools.onClick(cell.buy, () => this.onBuy(good, index, cell));
			// The second argument is the place within the side: index 4 flies in from the right as
			// 4 % 3 = 1.
			if (this.fliesIn) (index < ON_THE_LEFT ? UI_Tools.flyInLeft : UI_Tools.flyInRight)(cell, index % ON_THE_LEFT);
		});
		// The empty draw made by reloadShop() must not use up the flight, so the flag falls only
		// once there were goods.
		if (this.goods.length > 0) this.fliesIn = false;
		this.write("lb_purse", UI_Tools.getNumString(heldOf(KINDS[this.type].currency, 0)));
		this.write("lb_refreshes", makeStr(STRID.JRSYC, this.refreshesLeft));
		this.write("lb_tokens", makeStr(STRID.YGGN, heldItems(ITEM_IDS.REFRESH_TOKEN)));
		UI_Tools.setBtnEnabled(this.refresh, true);
	};

	// ---- taps

	private onBuy(good: MysteryShopItem, index: number, { buy }: MysteryShopCell): void {
		const currency = currencyOf(good.priceType);
		// The good's own price type decides what is checked here, not the currency that the purse
		// shows for the shop.
		if (heldOf(currency, 0) < good.price) return tellLack(currency);
		// Blocks a second purchase of the same good while the first is under way. The button is
		// not enabled again here: the next draw() replaces the whole cell.
		UI_Tools.setBtnEnabled(buy, false);
		const bought = this.ifWell<"2032">(() => {
			// The record is the one held in this.goods, so a draw that comes before the fresh list
			// already shows the good as bought.
			good.isBought = true;
			UmengTools.sendMessageTimes("F_function", "type", "12_神将商店购买次数");
			UI_Tools.showReward(getItemsOf(good));
			afterRefresh(String(ROLE_FLAG.ALL), this.askForGoods);
		});
		Msg_mystery_shop_buy.send(this.type, index, good.type, good.id, bought, this.draw);
	}

	private onRefresh(): void {
		if (this.refreshesLeft <= 0) return UI_Tools.showTips(STRID.JRSXCS);
		// True when a token pays, false when ingots do. Tokens go first: with 2 tokens the ingots
		// are not looked at, and with none they must reach MYSTERY_SHOP_REFRESH_COST.
		const costRefresh = this.tokens > 0;
		if (!costRefresh && DataManager.roleBaseInfo.ingot < MYSTERY_SHOP_REFRESH_COST)
			return UI_Tools.showTips(STRID.YBAOBZ);
		UI_Tools.setBtnEnabled(this.refresh, false);
		const refreshed = this.ifWell<"2035">(() => {
			if (!costRefresh) UmengTools.sendMessageTimes("C_rmbcost", "type", "17_刷新神将商店");
			this.fliesIn = true;
			afterRefresh(`${ROLE_FLAG.ROLE},${ROLE_FLAG.ITEM}`, this.askForGoods);
		});
		// The flag lives on the message object rather than among the arguments of send(), so it
		// has to be set before each request. Otherwise the value of the last refresh would still
		// stand.
		Msg_mystery_shop_refresh.clientInfo.costRefresh = costRefresh;
		Msg_mystery_shop_refresh.send(this.type, refreshed, this.draw);
	}

	// ---- replies

	/** A refusal leaves the shop as it was. */
	private ifWell<Id extends MsgId>(go: (reply: Partial<Replies[Id]>) => void): ReplyCallback<Id> {
		// No texts of its own are passed for refusals. The draw that follows one rebuilds the
		// cells and enables the refresh button.
		return onReply(go, {}, this.draw);
	}

	private readonly askForGoods = keepAsking(this, () => {
		// Remembers which shop this request is for, so that a late reply can be told apart after
		// the player has switched.
		const { type } = this;
		const listed = this.ifWell<"2031">((reply) => {
			// A reply doesn't name its shop.
			if (type !== this.type) return;
			// Missing numbers count as 0. For the countdown below, a time of 1200 becomes 2000
			// milliseconds, while a missing time, 0 or less waits ASK_AGAIN.
			const { shopgoods, freshtime = 0, time = 0, itemnum = 0 } = reply;
			this.goods = readGoods(shopgoods);
			this.refreshesLeft = freshtime;
			this.tokens = itemnum;
			this.draw();
			// In whole seconds, and never early: the goods must have changed when it ends.
			this.countdown.countDown(time > 0 ? Math.ceil(time / 1000) * 1000 : ASK_AGAIN, this.askForGoods);
		});
		Msg_mystery_shop.send(type, listed, this.draw);
	});
}
