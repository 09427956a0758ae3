import { ui_huamingce1_json } from "#cfg/res";
import { find, Widget } from "#kit";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";

/** What both screens of the hero collection stand in. */
export abstract class RosterFrame extends FullScreen {
	protected readonly area = find(this.ui, "slv_hmc1_liebiao", Widget);

	constructor() {
		super(ui_huamingce1_json);
		this.onButton("btn_hmc1_fanhui", () => SceneManager.showLastLayer());
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DUP);
	}

	protected show(name: string, isShown: boolean): void {
		find(this.ui, name, Widget).visible = isShown;
	}
}

/** For a bar; nothing of nothing is an empty one. */
export const percentOf = ({ reachedNum, allNum }: { reachedNum: number; allNum: number }): number =>
	allNum > 0 ? (100 * reachedNum) / allNum : 0;
