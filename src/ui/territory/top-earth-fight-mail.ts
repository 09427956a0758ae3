import { ui_lingdi_shouhuo_hang_json, ui_lingdi_shouhuo_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";

const ROW_HEIGHT = 178;

/** A list of harvests. No message brings any, so nothing opens it, and its rows have nothing to say of theirs. */
export class TopEarthFightMail extends PopUpWindow {
	private readonly list = listIn(find(this.ui, "panel_list", Panel), ROW_HEIGHT, () => new UI_EarthFightMailCell());

	constructor() {
		super(ui_lingdi_shouhuo_json, ["btn_close", "btn_ok"]);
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
