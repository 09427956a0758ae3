/*
 * Shows the stored reply to a reward claim: the team's value, the events it was good for, the
 * items and the land. Only the city id is passed to `open`; the rest is read from the message,
 * which must have received its reply before.
 */
import { ui_tiaozhan_yztx_liangjiang_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Node, Picture, RichText, rgb } from "#kit";
import { DataManager } from "#model/data-manager";
import { ForeignExploreManager } from "#model/exploration/foreign-explore-manager";
import { getItemListByStr } from "#model/items";
import { MSG_foreignExplore_reward } from "#msg/exploration";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RewardCells } from "#ui/widgets/reward-cells";
import { showLand } from "./explore-city-widget";

const HEADING = rgb(255, 96, 0);

/** What the last claim has brought. A tap beside the rewards closes it. */
export class TopExploreGetRewardsLayer extends PopUpWindow {
	private readonly rewardsArr = new RewardCells(this.ui, 8);

	constructor() {
		super(ui_tiaozhan_yztx_liangjiang_json, []);
		UI_Tools.onClick(this, () => this.remove());
		// The cells keep their taps to themselves; otherwise a tap on a reward would reach the
		// click handler above and close the layer.
		for (const cell of this.rewardsArr.cells) cell.swallows = true;
		find(this.ui, "img_tzyztxlj_dianjiguanbi", Node).run(UI_Tools.blingAction());
	}

	open(cityId: string): void {
		const claim = MSG_foreignExplore_reward.serverInfo;
		const city = DataManager.getBaseExploreInfoById(cityId);
		if (!claim) return;
		// A reply without a team value counts as 0, which also goes into the number of events.
		const { teamvalue = 0, rewardstr } = claim;
		this.write("lb_tzyztxlj_tanxianzhi", teamvalue);
		this.write("lb_tzyztxlj_cishu", makeStr(STRID.NCI, ForeignExploreManager.getEventNumByExploreNum(teamvalue)));
		this.rewardsArr.show(getItemListByStr(rewardstr));
		// Checked only after the rewards are drawn, so an unknown city costs just the land and the
		// heading.
		if (!city) return;
		showLand(find(this.ui, "img_land", Picture), city.img, false);
		find(this.ui, "lb_tzyztxlj_chenggong", RichText).elements = [
			{ text: STRID.GXCGTS, color: HEADING },
			{ text: ` ${city.name}`, color: UI_Tools.getColorWithQuality(city.quality) },
		];
	}
}
