/*
 * Draws one quest of the book as a reusable list row, with its progress, its state and a button
 * that leads to where it is done. initData overwrites every part, so nothing stays from the quest
 * shown before.
 */
import type { MissionEntry } from "#cfg/messages.gen";
import { ui_renwu_tianshu_hang_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Text, Widget } from "#kit";
import { questOf } from "#model/tasks/tasks";
import { ItemCell } from "#ui/framework/item-cell";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow } from "#ui/widgets/row-list";

const [GREEN, BLUE] = [2, 3];

/** The row of one quest of the book. */
export class UI_BookPanel extends ListRow<MissionEntry> {
	static readonly HEIGHT = 124;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_renwu_tianshu_hang_json));
	private readonly head = ItemCell.inBox(find(this.ui, "panel_icon", Widget));
	private readonly go = find(this.ui, "btn_go", Button);
	private jumpId = 0;

	constructor(goTo: (jumpId: number) => void) {
		super();
		// Reads the field at the time of the tap, so this single binding follows the row from
		// quest to quest.
		UI_Tools.onClick(this.go, () => goTo(this.jumpId));
	}

	initData({ taskId, currentValue = 0, needValue = 0, isFinish = false }: MissionEntry): void {
		const { name, icon, jumpId, jumpName } = questOf(taskId);
		this.jumpId = jumpId;
		this.head.setIcon(icon);
		this.head.setQuality(isFinish ? GREEN : BLUE);
		find(this.ui, "lb_name", Text).text = name;
		find(this.ui, "lb_progress", Text).text = makeStr(STRID.JDMNN, currentValue, needValue);
		find(this.ui, "img_stamp", Widget).visible = isFinish;
		this.go.visible = !isFinish && GoToAnywhere.leadsSomewhere(jumpId);
		// Shown for an unfinished quest with jump id 0. An id that is not 0 but leads nowhere
		// shows neither this nor the button.
		find(this.ui, "lb_under_way", Text).visible = !isFinish && jumpId === 0;
		if (this.go.caption) this.go.caption.text = jumpName;
	}
}
