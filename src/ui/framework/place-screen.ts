import { ui_difang_biaoti_json } from "#cfg/res";
import { Button, director, find, layOut, Text } from "#kit";
import { FullScreen } from "./full-screen";
import { SceneManager } from "./scene-manager";
import { UI_TopInfoPanel } from "./top-info-panel";
import { UI_Tools } from "./ui-tools";

/** What the game scene's frame covers. */
export const TAB_BAR = 124;
export const TOP_BAR = 92;

interface Place {
	/** It is laid out anew for the room between the bars. */
	layout: string;
	title: string;
	/** A `TYPE` of the top bar. */
	topInfo?: number;
	/** Without one there is no button for help. */
	helpId?: number;
}

/** A screen that is a place. Over its upper edge stand its name, the way back and the help. */
export class PlaceScreen extends FullScreen {
	constructor(private readonly place: Place) {
		super(place.layout);
		const { title, helpId } = place;
		this.ui.height -= TAB_BAR + TOP_BAR;
		this.ui.y = TAB_BAR;
		layOut(this.ui);

		const head = this.addChild(UI_Tools.getUI(ui_difang_biaoti_json));
		head.y = director.height - TOP_BAR - head.height;
		find(head, "lb_place", Text).text = title;
		UI_Tools.onClick(find(head, "btn_back", Button), () => this.onBack());
		const help = find(head, "btn_help", Button);
		help.visible = helpId !== undefined;
		UI_Tools.onClick(help, () => this.onHelp());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(this.place.topInfo ?? UI_TopInfoPanel.TYPE.DEFAUT);
	}

	protected onHelp(): void {
		SceneManager.getTopLayer().showTopHelp(this.place.helpId ?? 0);
	}
	protected onBack(): void {
		SceneManager.showLastLayer();
	}
}
