import { getIconPath, ui_huodong2_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { fadeTo, find, forever, Picture, pt, sequence, Widget } from "#kit";
import { ActivityType } from "#model/activity/activity-type";
import { DataManager } from "#model/data-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

/** The first and last days of the server on which the discount sale shows each of its first three icons. */
const SALE_DAYS = [
	[8, 9],
	[10, 12],
	[13, 14],
] as const;

function iconOf({ id, icon }: ConfigRow<"huodongliebiao">): string {
	const { openday } = DataManager.roleBaseInfo;
	const isSale = int(id) === ActivityType.ACTIVITY_ZHEKOU;
	// On any other day, its last one.
	const index = isSale ? SALE_DAYS.findIndex(([first, last]) => openday >= first && openday <= last) : 0;
	return getIconPath(icon.split(";").at(index) ?? "");
}

/** A tab of the hub. */
export class ActivityItemCell extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huodong2_json));
	private readonly focus = find(this.ui, "img_huodong2_jiaodiankuang", Widget);

	constructor(readonly entry: ConfigRow<"huodongliebiao">) {
		super();
		this.name = `tab${entry.id}`;
		this.size = this.ui.size;
		this.anchor = pt(0, 0);
		// A drag that begins on it moves the strip.
		this.swallows = false;
		find(this.ui, "img_huodong2_icon", Picture).file = iconOf(entry);
		Parts.write(this.ui, "lb_huodong2_mingcheng", entry.name).keepsToOneLine = true;
	}

	setHighlight(isOn: boolean): void {
		this.focus.visible = isOn;
		this.focus.stopActions();
		if (isOn) this.focus.run(forever(sequence(fadeTo(0.5, 255), fadeTo(0.5, 100))));
	}

	showRedDot(isShow: boolean): void {
		UI_Tools.showRedDotAction(this, isShow, pt(this.width - 20, this.height - 18));
	}
}
