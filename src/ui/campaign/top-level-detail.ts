import { ui_guanqia_xiangqing_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { CityManager } from "#model/campaign/city-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { challengeBoss } from "./road-fight";

/** One stage of a city, and the way to that city's boss. No screen of today opens it. */
export class TopLevelDetail extends PopUpWindow {
	private cityId: RowId = 0;

	constructor() {
		super(ui_guanqia_xiangqing_json);
		this.onButton("btn_fight", () => challengeBoss(this.cityId));
	}

	open(stageId: RowId, cityId: RowId): void {
		this.cityId = cityId;
		const stage = CityManager.getBaseDuplicateById(stageId);
		this.write("lb_title", stage?.duplicateName ?? "");
		this.write("lb_words", stage?.miaos ?? "");
	}
}
