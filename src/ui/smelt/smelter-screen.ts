import { find, Panel } from "#kit";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { BoardScreen } from "#ui/widgets/board-screen";

const HELP = 15;

/** A screen in the smelter's yard. The furnace burns in its layout's `panel_fire`. */
export class SmelterScreen extends BoardScreen {
	constructor(layout: string, title: string) {
		super({ layout, title, topInfo: UI_TopInfoPanel.TYPE.VIP, helpId: HELP });
		find(this.ui, "panel_fire", Panel).addChild(UI_Tools.createNewUIAnimation("ronglian_huo")).play(0);
	}
}
