/*
 * Lists the features that the config links to the player's current city, each as a panel with its
 * unlock state. The ids come from the city row, lead to jump rows, and the `lv` of each jump row
 * is what the unlock check is asked about. The list is rebuilt at every opening, so the state
 * shown is that of the moment.
 */
import { getIconPath, ui_chengchi_gongneng_json, ui_chengchi_kaifang_json } from "#cfg/res";
import { type ConfigRow, entries } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, ListView, Panel, Text, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager } from "#model/function-open-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

const PANELS = 3;
const ORANGE = 5;

/** The features that belong to the city that the player patrols. No screen of today opens it. */
export class TopFunctionOpenLayer extends PopUpWindow {
	constructor() {
		super(ui_chengchi_kaifang_json);
	}

	open(): void {
		const city = DataManager.getBaseCityInfoById(DataManager.roleBaseInfo.guajicity);
		// An id without a jump row drops out, and so takes up none of the three panels.
		const jumps = entries(city?.functionOpen).flatMap((id) => DataManager.getBaseJumpById(id) ?? []);
		const list = find(this.ui, "list", ListView);
		list.removeChildren();
		for (const jump of jumps.slice(0, PANELS)) list.addChild(featurePanel(jump));
		// Shown when no jump row was found, which includes an unknown city.
		find(this.ui, "lb_nothing", Text).visible = jumps.length === 0;
	}
}

function featurePanel({ name, desc, img, lv }: ConfigRow<"jump">): Widget {
	const panel = UI_Tools.getUI(ui_chengchi_gongneng_json);
	const { isOpen, openLevel } = FunctionOpenManager.getFunctionOpenInfo(lv);
	const icon = ItemCell.inBox(find(panel, "panel_icon", Panel));
	icon.setIcon(getIconPath(img));
	icon.setQuality(ORANGE);
	const lines = { lb_name: name, lb_desc: desc, lb_level: makeStr(STRID.NJ, openLevel), lb_closed: STRID.KQI };
	// The keys are the names of the labels in the layout.
	for (const [label, words] of Object.entries(lines)) find(panel, label, Text).text = words;
	// Exactly one of the two labels is visible.
	find(panel, "lb_open", Text).visible = isOpen;
	find(panel, "lb_closed", Text).visible = !isOpen;
	return panel;
}
