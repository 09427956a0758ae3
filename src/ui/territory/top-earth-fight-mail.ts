import { ui_lingdi_shouhuo_hang_json, ui_lingdi_shouhuo_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { RowList } from "#ui/widgets/row-list";

const ROW_HEIGHT = 178;

/** A list of harvests. No message brings any, so nothing opens it, and its rows have nothing to say of theirs. */
export class TopEarthFightMail extends PopUpWindow {
	private readonly list = new RowList(() => new UI_EarthFightMailCell());

	constructor() {
		super(ui_lingdi_shouhuo_json, ["btn_close", "btn_ok"]);
		const box = find(this.ui, "panel_list", Panel);
		this.list.size = box.size;
		this.list.heightOf = () => ROW_HEIGHT;
		box.addChild(this.list);
	}

	open(dataList: readonly object[]): void {
		this.list.present(dataList);
	}
}

class UI_EarthFightMailCell extends LayoutRow<object> {
	info: object = {};

	constructor() {
		super(ui_lingdi_shouhuo_hang_json);
	}

	initData(info: object): void {
		this.info = info;
		find(this.ui, "panel_rewards", Panel).removeChildren();
	}
}
