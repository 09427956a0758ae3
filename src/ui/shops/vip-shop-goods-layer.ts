/*
 * Lists the goods of one member shop tier and exchanges them for their costs. The page reads its
 * entries from VipShopManager and builds the rows; a row only draws its entry and hands it back
 * through a callback when tapped. The page then sends the request, and after a granted exchange
 * receives the reward and passes its redraw along.
 */
import { ui_huiyuanshangdian4_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, getItemByStr, getThingsByStr } from "#model/items";
import { VIPSHOP_ID, type VipShopEntry, VipShopManager } from "#model/shops/vip-shop-manager";
import { MSG_VipShop_changeReward } from "#msg/shops";
import { receive } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsPage, GoodsRow } from "#ui/widgets/goods-page";
import { onReply } from "#utils/replies";
import { REFUSALS } from "./vip-shop-refusals";

const ROW_HEIGHT = 162;

/** The goods of one tier: one tap exchanges once. */
export class VipShopGoodsLayer extends GoodsPage<VipShopEntry> {
	/** `tier`: a value of `VIPSHOP_ID`. */
	constructor(private readonly tier: number) {
		super(ROW_HEIGHT, STRID.ZWSPIN);
	}

	protected read(): VipShopEntry[] {
		return VipShopManager.getVipShopInfoByType(this.tier);
	}
	protected newRow(): UI_VipShopCell {
		// The row gets a callback instead of the page itself, so sending requests and handling
		// replies stay in the page.
		return new UI_VipShopCell((entry) => this.onExchange(entry));
	}

	private onExchange({ baseInfo: { id, rewardstr } }: VipShopEntry): void {
		const heard = onReply<"5313">((reply) => {
			// The message handles the reply before the reward is received, since the redraw passed
			// along reads the entries from the manager again.
			MSG_VipShop_changeReward.recv(reply);
			receive(rewardstr, this.redraw);
		}, REFUSALS);
		MSG_VipShop_changeReward.send(id, heard);
	}
}

class UI_VipShopCell extends GoodsRow<VipShopEntry> {
	private readonly exchange = find(this.ui, "btn_exchange", Button);
	private readonly condition = find(this.ui, "btn_condition", Button);
	/**
	 * The layout has places for two costs. Their item cells are made once here, and initData()
	 * only fills them. A third cost in the text would not be shown.
	 */
	private readonly costs = [1, 2].map((place) => {
		const box = find(this.ui, `panel_cost${place}`, Panel);
		return { box, cell: ItemCell.inBox(box), amount: find(this.ui, `lb_cost${place}`, Text) };
	});

	constructor(private readonly onExchange: (entry: VipShopEntry) => void) {
		super(ui_huiyuanshangdian4_json);
		UI_Tools.onClick(this.condition, () => SceneManager.getTopLayer().showVipRechargeLayer());
	}

	/**
	 * Sets both the shown and the hidden state of each part, so a row filled again keeps nothing
	 * of its former entry.
	 */
	initData(entry: VipShopEntry): void {
		const { shoptype, numlimit, viplimit, rewardstr, coststr } = entry.baseInfo;
		const left = int(shoptype) === VIPSHOP_ID.LIMITSHOP ? STRID.SYCSNN : STRID.JRSYCSNN;
		// Remaining and total exchanges: a limit of "10" with 3 already made gives 7 and 10.
		this.showItem(getItemByStr(rewardstr), makeStr(left, int(numlimit) - entry.haveExchangeNum, numlimit));
		this.showCosts(coststr);

		// Exactly one of the two buttons shows. A player at the required level is allowed: level 5
		// meets a limit of 5. Below it, the other button names the level and leads to recharging.
		const isAllowed = DataManager.roleBaseInfo.vipLevel >= int(viplimit);
		this.exchange.visible = isAllowed;
		this.condition.visible = !isAllowed;
		if (this.condition.caption) this.condition.caption.text = makeStr(STRID.HYKGM, viplimit);
		UI_Tools.onClick(this.exchange, () => UI_Tools.buyOnce(this.exchange, () => this.onExchange(entry)));
		// Being allowed by level only makes the button visible. Whether it can be tapped is
		// decided separately by canExchange().
		UI_Tools.setBtnEnabled(this.exchange, VipShopManager.canExchange(entry));
	}

	private showCosts(coststr: string): void {
		const costs = getThingsByStr(coststr);
		this.costs.forEach(({ box, cell, amount }, i) => {
			// Undefined when the good has fewer costs than places. The item is then missing too,
			// and both the box and its amount are hidden.
			const cost = costs[i];
			const item = cost && getItemByIdAndType(cost.type, cost.id);
			box.visible = amount.visible = Boolean(item);
			if (!item) return;
			cell.showItem(item).openDetailOnTap(item).setName("");
			UI_Tools.setLabelColor(amount, VipShopManager.heldOf(cost.type), cost.num);
		});
	}
}
