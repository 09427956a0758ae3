/*
 * Shows the rewards of a collected hero, popping up one after another. open() is given no list: it
 * reads serverInfo.rewardList, which must therefore be filled before the window is shown.
 */
import { ui_dianjiangtai_jiangli_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { curves, delay, ease, find, Panel, scaleTo, sequence } from "#kit";
import { MSG_get_dianjiang_rewards } from "#msg/roll-call";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";

const PLACES = 4;
/** Seconds from one thing's arrival to the next one's. */
const BEAT = 0.15;

/** What a hero has brought home. */
export class DianJiangReward extends PopUpWindow {
	private readonly row = ItemRow.inBox(find(this.ui, "panel_rewards", Panel), PLACES, { centred: true });

	constructor() {
		super(ui_dianjiangtai_jiangli_json, ["btn_close", "btn_ok"]);
		this.write("lb_title", STRID.GYJL);
		this.write("lb_ok", STRID.QD);
		for (const name of ["jueseshengji_2", "jueseshengji_3"])
			find(this.ui, "panel_light", Panel).addChild(UI_Tools.createNewUIAnimation(name)).play(0);
	}

	open(): void {
		this.row.show(MSG_get_dianjiang_rewards.serverInfo.rewardList);
		// Each cell starts at nothing and waits its turn: the first begins at 0.15 s, the fourth
		// at 0.6 s. Growing takes 0.25 s, so neighbours overlap.
		for (const [i, cell] of this.row.cells.entries()) {
			cell.scale = 0;
			cell.run(sequence(delay(BEAT * (i + 1)), ease(curves.backOut, scaleTo(0.25, 1))));
		}
	}
}
