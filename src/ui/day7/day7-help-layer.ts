/*
 * Shows the heroes on offer in a help window, filled once in the constructor.
 */
import { ui_huodong_bangzhu_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { Day7Manager } from "#model/day7/day7-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";

/** The heroes of whom the seventh day brings one. */
export class Day7HelpLayer extends PopUpWindow {
	constructor() {
		super(ui_huodong_bangzhu_json, ["btn_huishouzhan4fh_guanbi", "btn_huishouzhan4fh_queding"]);
		this.write("lb_huishouzhan4fh_shuoming1", STRID.QTDLLS);
		this.write("lb_huishouzhan4fh_shuoming2", STRID.DYTJXS);
		// The layout's boxes count from 1, so the first hero goes into `img_huishouzhan4fh_icon1`.
		// The layout needs a box for every hero that `heroesOffered` returns.
		Day7Manager.heroesOffered().forEach((hero, i) => {
			const box = find(this.ui, `img_huishouzhan4fh_icon${i + 1}`, Panel);
			ItemCell.inBox(box).showItem(hero).openDetailOnTap(hero);
		});
	}
}
