/*
 * Lists the tasks of the four directions and lets the player claim their awards. A claim does not
 * change the list itself: once the award is received, progress is asked for again, and the
 * announcement of that reply redraws the rows.
 */
import { ui_tiaozhan_zzsf_renwu1_json } from "#cfg/res";
import { find, listen, Panel } from "#kit";
import { FourDirections, type Task } from "#model/four-directions/four-directions";
import { getItemListByStr } from "#model/items";
import { MSG_zhengzhan_info, MSG_zhengzhan_task } from "#msg/four-directions";
import { receive } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { onReply } from "#utils/replies";
import { askForProgress, PROGRESS_HEARD } from "./progress";

/**
 * Works the tasks out from the last server info on each call, so a redraw needs no state kept
 * here.
 */
const tasks = (): Task[] => FourDirections.tasksWith(MSG_zhengzhan_info.serverInfo.taskInfo);

const describe = ({ id, desc, award, state }: Task): Claim => ({
	title: desc,
	rewards: getItemListByStr(award),
	state,
	// The award comes from the task in hand, not from the reply, whose content is ignored.
	claim: () =>
		MSG_zhengzhan_task.send(
			id,
			onReply(() => receive(award, askForProgress)),
		),
});

export class TopZhengZhanTask extends PopUpWindow {
	private readonly list = claimList(find(this.ui, "slv_tzzzsfrw1_liebiao", Panel), describe);

	constructor() {
		super(ui_tiaozhan_zzsf_renwu1_json, ["btn_tzzzsfrw1_guanbi"]);
		listen(this, PROGRESS_HEARD, () => this.list.redraw(tasks()));
	}

	open(): void {
		this.list.present(tasks());
	}
}
