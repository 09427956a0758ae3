/*
 * Draws one good of a tiered sale with both prices, the count left and a buy button. The remark's
 * wording and the purchase itself are handed in by the owner, so the row serves different sales.
 */
import { ui_huodong_xianshituangou3_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { rgb } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByStr } from "#model/items";
import type { SaleGood } from "#model/sales/tiered-sale";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsRow } from "#ui/widgets/goods-page";
import { Parts } from "#utils/parts";

const LEFT = { some: rgb(48, 150, 78), none: rgb(250, 45, 20) };
const BUY = "btn_hdxstg3_goumai";

/** One good of a tier, with its price and the one it had. */
export class UI_SalePanel extends GoodsRow<SaleGood> {
	static readonly HEIGHT = 165;

	constructor(
		private readonly remark: (told: string) => string,
		private readonly buy: (good: SaleGood) => void,
	) {
		super(ui_huodong_xianshituangou3_json);
	}

	initData(good: SaleGood): void {
		const { price, formerPrice, leftCount, viplimit } = good;
		const item = getItemByStr(good.item);
		// A VIP level equal to the limit is enough.
		const mayBuy = DataManager.roleBaseInfo.vipLevel >= viplimit;
		this.showItem(item, this.remark(good.remark));
		this.icon.setNumber(`x${UI_Tools.getNumString(item?.num ?? 0)}`);
		this.write("lb_hdxstg3_jiage1", price);
		this.write("lb_hdxstg3_jiage2", formerPrice);
		// A count below zero reads as 0. Red is kept for a good that is used up for a player who
		// may buy it. With too low a level the line stays green and the button names the level
		// needed.
		this.write("lb_hdxstg3_tiaojian", makeStr(STRID.SYCSN, Math.max(leftCount, 0))).color =
			mayBuy && leftCount <= 0 ? LEFT.none : LEFT.some;
		Parts.caption(this.ui, BUY, mayBuy ? STRID.GM : makeStr(STRID.HYKGM, viplimit));
		// The handler uses the button it is bound to, which works because it runs only at a tap,
		// after the assignment.
		const button = this.onButton(BUY, () => UI_Tools.buyOnce(button, () => this.buy(good)));
		UI_Tools.setBtnEnabled(button, mayBuy && leftCount > 0);
	}
}
