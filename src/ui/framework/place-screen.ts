import { ui_difang_biaoti_json } from "#cfg/res";
import { Button, director, find, layOut, Panel, Text } from "#kit";
import { FullScreen } from "./full-screen";
import { SceneManager } from "./scene-manager";
import { UI_TopInfoPanel } from "./top-info-panel";
import { UI_Tools } from "./ui-tools";

/** What the game scene's frame covers. */
export const TAB_BAR = 124;
export const TOP_BAR = 92;
const SHORTEST = 960;
/** Of the room that a phone has beyond that. */
const HEAD_SHARE = 0.3;

interface Place {
	/** It is laid out anew for the room between the bars. */
	layout: string;
	title: string;
	/** A `TYPE` of the top bar. */
	topInfo?: number;
	/** Without one there is no button for help. */
	helpId?: number;
	/** false: the tab bar is the only way out. */
	hasBack?: boolean;
	/** The height of the painting in the layout's `panel_head`: the taller the phone, the more of it is seen. */
	headUpTo?: number;
	/** How much of a tall phone's extra room the painting takes, where what stands below has little use for it. */
	headShare?: number;
}

/** A screen that is a place. Over its upper edge stand its name, the way back and the help. */
export class PlaceScreen extends FullScreen {
	constructor(private readonly place: Place) {
		super(place.layout);
		const { title, helpId, hasBack = true } = place;
		this.ui.height -= TAB_BAR + TOP_BAR;
		this.ui.y = TAB_BAR;
		if (place.headUpTo) this.growHead(place.headUpTo, place.headShare);
		layOut(this.ui);

		const head = this.addChild(UI_Tools.getUI(ui_difang_biaoti_json));
		head.y = director.height - TOP_BAR - head.height;
		find(head, "lb_place", Text).text = title;
		UI_Tools.onClick(find(head, "btn_back", Button), () => this.onBack()).visible = hasBack;
		const help = find(head, "btn_help", Button);
		help.visible = helpId !== undefined;
		UI_Tools.onClick(help, () => this.onHelp());
	}

	private growHead(most: number, share = HEAD_SHARE): void {
		const box = find(this.ui, "panel_head", Panel);
		box.spec = { ...box.spec, size: [null, Math.min(most, box.height + (director.height - SHORTEST) * share)] };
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
