import { ui_shangcheng_daoju_goumai_json } from "#cfg/res.gen";
import { makeStr, STRID } from "#cfg/texts";
import { Button, clamp, director, find, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, itemType } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { Msg_Props } from "#msg/mall";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";

/** What is bought, and with which money. */
export const SHOPCOST_TYPE = { MALLPROP: 1 };

/** The largest count that one purchase may carry. */
const MAXNUMONCE = 500;

export interface PropInfo {
	/** Item kind and id. */
	type: number;
	id: number;
	/** Units that one purchase gives. */
	num: number;
}

/** How many of one good? The reply goes to whoever opened the pop-up; it closes as soon as the request is out. */
export class BuyPropsLayer extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_shangcheng_daoju_goumai_json));
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly cost = find(this.ui, "lb_price", Text);
	private readonly count = find(this.ui, "lb_count", Text);
	private propInfo: PropInfo = { type: 0, id: 0, num: 0 };
	private callback: ReplyCallback<"2033"> = () => {};
	private buyNum = 1;

	constructor() {
		super();
		this.ui.anchor = { x: 0.5, y: 0.5 };
		this.ui.position = { x: director.width / 2, y: director.height / 2 };
		const steps = { btn_minus10: -10, btn_minus1: -1, btn_plus1: 1, btn_plus10: 10 };
		const onClick = (name: string, act: () => void) => UI_Tools.onClick(find(this.ui, name, Button), act);
		for (const [name, by] of Object.entries(steps)) onClick(name, () => this.step(by));
		onClick("btn_ok", () => this.buy());
		onClick("btn_cancel", () => this.close());
		onClick("btn_close", () => this.close());
	}

	open(_type: number, info: PropInfo, callback: ReplyCallback<"2033">): void {
		this.propInfo = info;
		this.callback = callback;
		this.buyNum = 1;
		const item = getItemByIdAndType(itemType(info.type), info.id);
		const title = find(this.ui, "lb_name", Text);
		this.icon.setIcon(item?.img ?? "");
		this.icon.setQuality(item?.quality ?? 0);
		title.text = item?.name ?? "";
		title.color = UI_Tools.getColorWithQualityBlack(item?.quality ?? 0);
		find(this.ui, "lb_left", Text).text = makeStr(STRID.JRKGMC, this.left);
		this.draw();
	}

	protected override onEnter(): void {
		UI_Tools.popOut(this.ui);
	}

	private get bought(): number {
		return PropsManager.getHaveBuyPropsTimes(this.propInfo.id);
	}
	private get left(): number {
		return PropsManager.getPropAllCanBuyNum(DataManager.roleBaseInfo.vipLevel, this.propInfo.id) - this.bought;
	}

	private draw(): void {
		this.count.text = String(this.buyNum);
		this.cost.text = String(PropsManager.getPropsCostWithNum(this.propInfo.id, this.bought, this.buyNum));
	}

	// ---- taps

	private step(by: number): void {
		const wanted = this.buyNum + by;
		const { ingot } = DataManager.roleBaseInfo;
		const paid = PropsManager.getBuyPropsNumWithMoney(this.propInfo.id, this.bought, wanted, ingot);
		this.buyNum = clamp(wanted, 1, Math.max(1, Math.min(this.left, paid, MAXNUMONCE)));
		this.draw();
	}

	private buy(): void {
		const { type, id } = this.propInfo;
		Msg_Props.clientInfo = { shoptype: type, shopid: id, shopnum: this.buyNum };
		Msg_Props.send(this.callback);
		this.close();
	}

	private close(): void {
		SceneManager.getTopLayer().removeBuyPropsLayer();
	}
}
