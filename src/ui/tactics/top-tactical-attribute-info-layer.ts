/*
 * Fills up to three rows with the attributes of a site and the level at which each opens; a tap
 * anywhere on the window removes it. Openings are matched to rows by position.
 */
import { ui_zhenxing_qianghua4_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import type { AttributeOpening } from "#model/tactics/sites";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

const ROWS = [1, 2, 3];

/** Which attributes a site gives, and from which level. */
export class TopTacticalAttributeInfoLayer extends PopUpWindow {
	constructor() {
		super(ui_zhenxing_qianghua4_json, []);
		UI_Tools.onClick(this, () => this.remove());
		find(this.ui, "img_zxqh4_dianjiguanbi", Widget).run(UI_Tools.blingAction());
	}

	open(openings: readonly AttributeOpening[]): void {
		for (const row of ROWS) {
			const opening = openings[row - 1];
			// Visibility is set both ways, so a row hidden by a shorter list comes back with a
			// longer one. Openings past the third are not shown.
			find(this.ui, `panel_row${row}`, Widget).visible = opening !== undefined;
			if (!opening) continue;
			const words = DataManager.getBaseAttributeInfoById(opening.attrId);
			this.write(`lb_zxqh4_mingcheng${row}`, words?.name ?? "");
			this.write(`lb_zxqh4_tiaojian${row}`, makeStr(STRID.ZWJKQ, opening.openLevel));
			this.write(`lb_zxqh4_shuoming${row}`, words?.effect ?? "");
		}
	}
}
