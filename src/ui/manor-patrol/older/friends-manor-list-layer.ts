/*
 * Fills a popup with ten rows, each with a button that closes the popup and switches to another
 * layer. A row doesn't know where it leads: the layer hands it the step as a callback, and the
 * list gives it the number to show.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_ldxl_baifanghaoyou1_json, ui_tiaozhan_ldxl_baifanghaoyou2_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";

const friendsNum = 10;
const ROW_HEIGHT = 180;

class UI_FriendsManorCell extends LayoutRow<number> {
	constructor(enter: () => void) {
		super(ui_tiaozhan_ldxl_baifanghaoyou2_json);
		this.onButton("btn_tzldxlbfhy2_jinru", enter);
	}

	initData(index: number): void {
		this.write("lb_name", index);
	}
}

/** Friends whose manors could be visited. No message tells of them, so its rows are only numbered, and nothing opens it. */
export class FriendsManorListLayer extends PopUpWindow {
	constructor() {
		super(ui_tiaozhan_ldxl_baifanghaoyou1_json, ["btn_tzldxlbfhy1_guanbi", "btn_tzldxlbfhy1_guanbi2"]);
		const box = find(this.ui, "slv_tzldxlbfhy1_haoyou", Panel);
		const list = listIn(box, ROW_HEIGHT, () => new UI_FriendsManorCell(() => this.visit()));
		// The index is itself the row's data, so the rows read 0 to 9.
		list.present(Array.from({ length: friendsNum }, (_, index) => index));
	}

	private visit(): void {
		// The row's number isn't passed on, so each row leads to the same place.
		this.remove();
		SceneManager.showLayer(LAYER_ID.LINGDI_XUNLUOZHONG);
	}
}
