/*
 * Presents a taken manor that has no hero yet: headings made from its city name, its story, and
 * two rows of up to five things it can yield. The button opens the list of heroes to choose from.
 * updateInfo may run again at any time, as it refills the same boxes.
 */
import { ui_tiaozhan_ldxl_tianjiawujiang3_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { getItemsOf } from "#model/items";
import { SceneManager } from "#ui/framework/scene-manager";
import { ManorScreen } from "./manor-screen";
import { showNamed } from "./reward-boxes";

const PLACES = 5;

/** A manor that is taken and waits for a hero: what it yields, and its story. */
export class LingDiXunLuoVavuJiaWuJiangLayer extends ManorScreen {
	constructor() {
		super(ui_tiaozhan_ldxl_tianjiawujiang3_json);
		// The base screen puts a figure on the stage, but there is no hero to show yet.
		this.figure.visible = false;
		this.onButton("btn_tzldxltjwj2_tianjia", () => SceneManager.getTopLayer().showChoosePatrolTankListLayer());
	}

	protected updateInfo(): void {
		if (!this.manor) return;
		const { cityName, cityDes, tankReward, materialReward } = this.manor;
		this.write("lb_tzldxltjwj3_mingjiang", makeStr(STRID.MJ, cityName));
		this.write("lb_tzldxltjwj3_dechan", makeStr(STRID.TC, cityName));
		this.write("lb_tzldxltjwj3_jianjie", makeStr(STRID.NJJIE, cityName));
		this.write("lb_tzldxltjwj3_neirong", cityDes);
		const generals = showNamed(this.ui, "img_tzldxltjwj3_renwu", PLACES, getItemsOf(...tankReward));
		const produce = showNamed(this.ui, "img_tzldxltjwj3_huode", PLACES, getItemsOf(...materialReward));
		// These cells tell what can be had, not how much, so both rows lose their counts.
		for (const cell of [...generals, ...produce]) cell.setNumber(null);
	}
}
