/*
 * Lists the goods of one sale as claim rows and sends the purchases made from them. The sale is
 * looked up by the page's activity id, so the same class serves several ids. Entering sorts the
 * goods once, with what is sold out last; later updates keep the order already on screen. A tap on
 * a row goes through onBuy, which either asks for a choice or takes the whole bundle, and both
 * ways end in sendPurchase.
 */
import { GETREWARDS_TYPE, ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { ActivityType } from "#model/activity/activity-type";
import { getSale, leftOf, type SaleGoods, soldOutLast } from "#model/activity/sales";
import { getItemListByStr, getItemsOf, type ItemRecord } from "#model/items";
import { claimState } from "#model/rewards/claim-state";
import { SceneManager } from "#ui/framework/scene-manager";
import { HELP_ID } from "#ui/help/args";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { BannerPage } from "./banner-page";
import type { Setting } from "./game-activity";
import { sendPurchase } from "./sale-dialogs";

const TITLES: Readonly<Record<number, string>> = {
	[ActivityType.ACTIVITY_ZHEKOU]: STRID.ZKFS,
	[ActivityType.ACTIVITY_BANJIAXIANGOU]: STRID.BJXG,
};

const isChoice = (goods: SaleGoods): boolean => int(goods.shifouquanbulingqu) === GETREWARDS_TYPE.CHOOSEONE;

/** The page of each of the four sales. */
export class ExchangeLayer extends BannerPage {
	private readonly list = claimList<SaleGoods>(this.body, (goods) => this.describe(goods));

	constructor(setting: Setting) {
		super(setting, "jishi");
		this.write("lb_hdrchd1_biaoti", TITLES[this.id] ?? STRID.XSSD);
		this.onButton("btn_hdrchd1_bangzhu", () => SceneManager.getTopLayer().showTopHelp(HELP_ID.DHXZ)).visible = true;
	}

	override myOnEnter(): void {
		// This has to come before updateInfo, which reads the order of the rows back from the
		// list's entries.
		this.list.present(soldOutLast(getSale(this.id).goods));
		this.updateInfo();
	}

	/** What has just sold out keeps its place under the player's finger. */
	updateInfo(): void {
		const { goods, endTime } = getSale(this.id);
		const order = this.list.entries.map(({ id }) => id);
		this.tellEnd(endTime);
		// The order shown until now decides, not the order in the records. A good that was not
		// listed yet has index -1 and so comes first. toSorted works on a copy, so the array of
		// the model keeps its own order.
		this.list.redraw(goods.toSorted((one, other) => order.indexOf(one.id) - order.indexOf(other.id)));
		this.prize.showBest(goods.flatMap(({ shangpin }) => getItemListByStr(shangpin)));
	}

	private describe(goods: SaleGoods): Claim {
		const rewards = getItemListByStr(goods.shangpin);
		// The discount in percent, rounded down: 30 instead of 40 gives 25, and 2 instead of 3
		// gives 33. An original price of 0 gives minus infinity or NaN, which both fail the test
		// below, so that the note then has only the number left.
		const saved = Math.floor(100 - (int(goods.xianjia) * 100) / int(goods.yuanjia));
		const left = makeStr(STRID.HKWC, leftOf(goods), goods.goumaicishu);
		return {
			title: isChoice(goods) ? makeStr(STRID.NXY, rewards.length) : rewards.map(({ name }) => name).join(", "),
			note: saved > 0 ? `${makeStr(STRID.JSBFB, saved)} · ${left}` : left,
			rewards,
			price: getItemsOf({ type: ITEM_TYPE.YUANBAO, id: 0, num: int(goods.xianjia) }),
			state: claimState(true, leftOf(goods) === 0),
			words: { claim: STRID.GM, claimed: STRID.YSHOUQ },
			claim: () => this.onBuy(goods),
		};
	}

	private onBuy(goods: SaleGoods): void {
		// The index comes from the choice dialog, counted from 1, or is 0 for the whole bundle.
		// The things go through claim so that they are remembered before the request is out.
		const buy = (bought: ItemRecord[], index: number): void =>
			this.claim(bought, (callback) => sendPurchase(goods, index, callback));
		if (isChoice(goods)) SceneManager.getTopLayer().showSelectLayer(goods, buy);
		else buy(getItemListByStr(goods.shangpin), 0);
	}
}
