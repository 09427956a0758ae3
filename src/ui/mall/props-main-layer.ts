import { ui_shangcheng_daoju_json } from "#cfg/res.gen";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import {
	Button,
	find,
	Panel,
	type Size,
	size,
	TableView,
	TableViewCell,
	type TableViewSource,
	Text,
	type Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, itemType } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { MSG_ID_PROPS, MSG_RESULT_PROPS, Msg_Props } from "#msg/mall";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { SHOPCOST_TYPE } from "./buy-props-layer";

type Good = ReturnType<typeof PropsManager.getSellPropsList>[number];

const ROW = size(720, 170);

const REFUSALS: Record<number, string> = {
	[MSG_RESULT_PROPS.ERROR]: STRID.GMDJST,
	[MSG_RESULT_PROPS.DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[MSG_RESULT_PROPS.MAXBUYTIMES]: STRID.YDGMST,
};

/** The mall's item page: goods whose price rises with every purchase of the day. */
export class PropsMainLayer extends Panel implements TableViewSource {
	private readonly table = new TableView();
	private listArr: Good[] = [];

	constructor() {
		super();
		this.table.name = "list";
		this.table.dataSource = this;
		this.addChild(this.table);
	}

	open(): void {
		this.table.size = this.size;
		this.listArr = PropsManager.getSellPropsList();
		this.table.reloadData();
	}

	// ---- the list

	numberOfCellsInTableView(): number {
		return this.listArr.length;
	}
	tableCellSizeForIndex(): Size {
		return ROW;
	}
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		const cell = (table.dequeueCell() as UI_PropsCell | null) ?? new UI_PropsCell(this.OnMsg);
		cell.initData(this.listArr[index] as Good);
		return cell;
	}

	// ---- replies

	private readonly OnMsg: ReplyCallback<"2033"> = (reply, stateCode, msgId) => {
		if (msgId !== int(MSG_ID_PROPS)) return;
		if (stateCode === MSG_RESULT_PROPS.OK && reply) {
			Msg_Props.recv(reply);
			this.succesCallBack();
			return;
		}
		const refusal = REFUSALS[stateCode];
		if (refusal) UI_Tools.showTips(refusal);
	};

	private succesCallBack(): void {
		this.table.refresh();
		SceneManager.UpdateRoleBaseInfoByTypelist([int(Msg_Props.clientInfo.shoptype)]);
	}
}

/** One good with its next price and what is left of it today. */
class UI_PropsCell extends TableViewCell {
	private readonly ui: Widget = this.addChild(UI_Tools.getUI(ui_shangcheng_daoju_json));
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly title = find(this.ui, "lb_name", Text);
	private readonly words = find(this.ui, "lb_desc", Text);
	private readonly left = find(this.ui, "lb_left", Text);
	private readonly price = find(this.ui, "lb_price", Text);
	private readonly buy = find(this.ui, "btn_buy", Button);
	private info: Good | null = null;

	constructor(callback: ReplyCallback<"2033">) {
		super();
		UI_Tools.onClick(this.buy, () => {
			if (!this.info) return;
			const { type, shopid } = this.info;
			const good = { type: int(type), id: int(shopid), num: 1 };
			SceneManager.getTopLayer().showBuyPropsLayer(SHOPCOST_TYPE.MALLPROP, good, callback);
		});
	}

	initData(info: Good): void {
		this.info = info;
		const { type, shopid } = info;
		const item = getItemByIdAndType(itemType(type), shopid);
		const bought = PropsManager.getHaveBuyPropsTimes(shopid);
		const limit = PropsManager.getPropAllCanBuyNum(DataManager.roleBaseInfo.vipLevel, shopid);
		this.icon.setIcon(item?.img ?? "");
		this.icon.setQuality(item?.quality ?? 0);
		this.title.text = item?.name ?? "";
		this.title.color = UI_Tools.getColorWithQualityBlack(item?.quality ?? 0);
		this.words.text = item?.desc ?? "";
		this.price.text = String(PropsManager.getPropPrice(shopid, bought + 1));
		this.left.visible = limit !== -1;
		this.left.text = bought < limit ? makeStr(STRID.JRKGMC, limit - bought) : STRID.YDGMSX;
		UI_Tools.setBtnEnabled(this.buy, limit === -1 || bought < limit);
	}
}
