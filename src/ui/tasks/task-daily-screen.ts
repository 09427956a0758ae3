import { ui_renwu_quanping_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Widget } from "#kit";
import { PlaceScreen } from "#ui/framework/place-screen";
import { TaskDaily } from "./task-daily";

/** The daily tasks by themselves, for those who jump to them. */
export class TaskDailyScreen extends PlaceScreen {
	readonly taskUI: TaskDaily;

	constructor() {
		super({ layout: ui_renwu_quanping_json, title: STRID.MRRW });
		const box = find(this.ui, "panel_page", Widget);
		this.taskUI = box.addChild(new TaskDaily(box.size));
	}
}
