import { ui_huamingce1_json } from "#cfg/res";
import { Button, director, find, layOut, Node, size, Widget } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";

/** What both screens of the hero collection stand in. */
export abstract class RosterFrame extends Node {
	protected readonly ui = this.addChild(UI_Tools.getUI(ui_huamingce1_json));
	protected readonly area = find(this.ui, "slv_hmc1_liebiao", Widget);

	constructor() {
		super();
		this.ui.size = size(director.width, director.height);
		layOut(this.ui);
		this.onButton("btn_hmc1_fanhui", () => SceneManager.showLastLayer());
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DUP);
	}

	protected onButton(name: string, act: () => void): void {
		UI_Tools.onClick(find(this.ui, name, Button), act);
	}
	protected show(name: string, isShown: boolean): void {
		find(this.ui, name, Widget).visible = isShown;
	}
}

/** For a bar; nothing of nothing is an empty one. */
export const percentOf = ({ reachedNum, allNum }: { reachedNum: number; allNum: number }): number =>
	allNum > 0 ? (100 * reachedNum) / allNum : 0;
