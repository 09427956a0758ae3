/*
 * Draws one dungeon kind's tab, with icon and name. The screen drives it from outside:
 * `setBtnHighLight` follows the selection and `showDone` the day's progress, and neither touches
 * what the other sets.
 */
import { getIconPath, ui_richangfuben_yeqian_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { find, Panel, pt, rgb, Text, Widget } from "#kit";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

const ORANGE = 5;
const CHOSEN = rgb(249, 234, 211);
const PLAIN = rgb(201, 181, 159);

/** The tab of one kind of dungeon. */
export class UI_DailyDupPanel extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_richangfuben_yeqian_json));
	private readonly face = find(this.ui, "panel_tab", Panel);
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly caption = find(this.ui, "lb_name", Text);

	constructor({ type, name, tubiao }: ConfigRow<"daily_duplicate">) {
		super();
		this.name = `tab${type}`;
		// With the anchor in the middle, `position` is the tab's centre, which the screen uses to
		// centre the strip on it.
		this.anchor = pt(0.5, 0.5);
		this.size = this.ui.size;
		this.caption.text = name;
		this.icon.setIcon(getIconPath(tubiao));
		this.icon.setQuality(ORANGE);
	}

	setBtnHighLight(on: boolean): void {
		this.face.ground = on ? "skin/tab-on" : "skin/tab";
		this.caption.color = on ? CHOSEN : PLAIN;
	}

	showDone(isDone: boolean): void {
		this.icon.setIconGray(isDone);
		// The dot is the opposite of the grey icon. On a face of 120 by 80 it sits at 106, 66.
		UI_Tools.showRedDotAction(this.face, !isDone, pt(this.face.width - 14, this.face.height - 14));
	}
}
