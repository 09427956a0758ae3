/*
 * Lets the player pick a camp, or leave it to chance, and then moves him on to the next screen. A
 * tap leads to `choose`, which asks for confirmation before anything is sent. The reply stores the
 * camp in the player's record and calls `goOn`; a record that has caught up calls it too, so a
 * camp that became known in another way also ends this screen.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_kfjjc_xuanzezhenying2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { listen } from "#kit";
import { CAMPS, campName, RANDOM_CAMP } from "#model/cross-arena/posts";
import { DataManager } from "#model/data-manager";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { MSG_choose_ck_camp } from "#msg/cross-arena";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { HELP_ID } from "#ui/help/args";
import { askIf } from "#ui/widgets/ask-if";
import { heardBy } from "./csa-tips";

/** Four banners and the lot: the player chooses once under which he will serve. */
export class TopChooseCamp extends PlaceScreen {
	constructor() {
		super({
			layout: ui_tiaozhan_kfjjc_xuanzezhenying2_json,
			title: STRID.KFJJCXZ,
			topInfo: UI_TopInfoPanel.TYPE.CORSSSERVERARENA,
			helpId: HELP_ID.CHOOSECAMP,
		});
		for (const camp of CAMPS) this.onButton(`btn_kfjjcxzzy2_zhenying${camp}`, () => this.choose(camp));
		this.onButton("btn_kfjjcxzzy2_shuiji", () => this.choose(RANDOM_CAMP));
		listen(this, RECORD_CAUGHT_UP, () => this.goOn());
	}

	private choose(curId: number): void {
		// The camp is taken from the reply and not from `curId`, which may be `RANDOM_CAMP` and
		// then doesn't say which camp was drawn.
		const joined = heardBy<"5413">(MSG_choose_ck_camp, () => {
			DataManager.roleBaseInfo.officerCamp = MSG_choose_ck_camp.serverInfo.camp;
			this.goOn();
		});
		// Where `campName` has no name to give, the question uses the text for a random camp.
		askIf(true, makeStr(STRID.QRCJ, campName(curId) || STRID.SJZY), () => MSG_choose_ck_camp.send(curId, joined));
	}

	/**
	 * Both paths can arrive after the screen has stopped or while no camp is set; either case
	 * leaves the player where he is.
	 */
	private goOn(): void {
		if (this.running && DataManager.roleBaseInfo.officerCamp > 0) SceneManager.showLayer(LAYER_ID.CROSSSERVER_GUANWEI);
	}
}
