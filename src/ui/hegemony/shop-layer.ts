/*
 * Lists what can be exchanged and shows the two balances. open fills the list; updateInfo only
 * redraws its rows and the balances, so open has to come first. Each row gets its price, gain and
 * purchase function from exchangeOf. The same redraw is handed to the record follower and to the
 * handling of a good purchase, so both can bring the page up to date.
 */
import { ui_tianzhan_kfz_shangdian_json } from "#cfg/res";
import { int } from "#cfg/table";
import { find, Panel } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { CrossServerHegemonyManager, canPay, type ShopOffer } from "#model/hegemony/cross-server-hegemony-manager";
import { HEGEMONY_COIN, HEGEMONY_ORDER } from "#model/hegemony/kinds";
import { getItemListByStr } from "#model/items";
import { MSG_crossServerHegemony_exchangeReward } from "#msg/hegemony";
import { receive } from "#ui/framework/after-refresh";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Exchange, ExchangeRow } from "#ui/widgets/exchange-row";
import { listIn } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { HegemonyPage } from "./page";
import { heardBy } from "./replies";

/** A row of `shuangshierhuodong`. */
const ABOUT = 16;

/** What Hegemony Coins and Orders buy, in any stage and without limits. */
export class CrossServerHegemonyShopLayer extends HegemonyPage {
	private readonly list = listIn(
		find(this.ui, "slv_tzkfz1lbgn4_liebiao", Panel),
		ExchangeRow.HEIGHT,
		() => new ExchangeRow((offer: ShopOffer) => this.exchangeOf(offer)),
	);

	constructor() {
		super(ui_tianzhan_kfz_shangdian_json);
		this.write("lb_tzkfz1lbgn4_shuoming", DataManager.getBaseActivityTwelveDescInfoById(ABOUT)?.description ?? "");
		followRecord(this, this.redraw);
	}

	open(): void {
		this.list.present(CrossServerHegemonyManager.getCrossServerHegemonyShopList());
		this.showPurse();
	}

	updateInfo(): void {
		this.list.redraw();
		this.showPurse();
	}

	private showPurse(): void {
		const held = (item: number): string => UI_Tools.getNumString(heldItems(item));
		this.write("lb_tzkfz1lbgn4_neirong2", held(HEGEMONY_COIN));
		this.write("lb_tzkfz1lbgn4_neirong4", held(HEGEMONY_ORDER));
	}

	private exchangeOf({ id, costitem, gainreward }: ShopOffer): Exchange {
		const [price, gain] = [getItemListByStr(costitem), getItemListByStr(gainreward)];
		const message = MSG_crossServerHegemony_exchangeReward;
		// Only the types of what is paid, not the amounts, are handed to receive after a good
		// reply.
		const paidKinds = price.map(({ type }) => type);
		const exchange = (): void =>
			message.send(
				int(id),
				heardBy<"5212">(message, () => receive(gain, this.redraw, paidKinds)),
			);
		// isAffordable holds for the moment of this call, so the rows need a redraw when holdings
		// change. No purchases are counted: made stays 0 under an infinite limit.
		return { price, gain, made: 0, allowed: Number.POSITIVE_INFINITY, isAffordable: canPay(price), exchange };
	}
}
