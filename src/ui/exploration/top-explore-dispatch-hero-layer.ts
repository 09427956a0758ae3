/*
 * Shows one exploration point with its land, camp, possible rewards and the worth of its team.
 * `open` fills the same layout for a free and for a held point. It takes the team's id or the
 * position from whichever field `info` has, while `isHold` decides the wording and whether the
 * button works. For a free point the button leads to the choice of heroes, which receives the
 * callback and sends the dispatch itself.
 */
import { ui_tiaozhan_yztx_paiqianshenjiang_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Node, Picture, RichText, rgb } from "#kit";
import { DataManager } from "#model/data-manager";
import { ForeignExploreManager } from "#model/exploration/foreign-explore-manager";
import { allowanceOf, type ExplorePoint, type HeldPoint } from "#model/exploration/state";
import { getItemListByStr } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { MSG_foreignExplore_info } from "#msg/exploration";
import type { ReplyCallback } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showCamp } from "#ui/widgets/hero-stage";
import { RewardCells } from "#ui/widgets/reward-cells";
import { showLand } from "./explore-city-widget";

const WORDS = rgb(255, 205, 122);
const HERO = rgb(255, 40, 16);

/** Describes a point: a free one leads to the choice of heroes, a held one tells who went. */
export class TopExploreDispatchHeroLayer extends PopUpWindow {
	private readonly rewardsArr = new RewardCells(this.ui, 4);

	constructor() {
		super(ui_tiaozhan_yztx_paiqianshenjiang_json, ["btn_tzyztxqsj_guanbi"]);
		this.closeWhenCaughtUp();
		this.closeAtMidnight();
	}

	/** `callback` hears the reply to the dispatch. */
	open(info: ExplorePoint | HeldPoint, callback: ReplyCallback<"5302">, isHold = false): void {
		const baseCity = DataManager.getBaseExploreInfoById(info.cityId);
		// For a city id without an entry nothing is written and the button gets no handler.
		if (!baseCity) return;
		const { img, name, quality, desc, drop, camp } = baseCity;
		showLand(find(this.ui, "img_tzyztxqsj_icon", Picture), img, false);
		showCamp(find(this.ui, "img_camp", Picture), camp);
		this.write("lb_tzyztxqsj_mingcheng", name).color = UI_Tools.getColorWithQuality(quality);
		this.write("lb_tzyztxqsj_shuoming", desc);
		this.rewardsArr.show(getItemListByStr(drop));
		for (const cell of this.rewardsArr.cells) cell.setNumber(null);

		// A held point's team is looked up by its `seqId`, although the manager's method speaks of
		// a city. A free point has no team, so its value is reckoned from an empty list.
		const team = "seqId" in info ? ForeignExploreManager.getExploreHaveDispatchHeroListByCityId(info.seqId) : [];
		const value = ForeignExploreManager.getTeamValue(team, camp);
		// Events are counted for a held point only; a free one shows 0 whatever the value is.
		const events = isHold ? ForeignExploreManager.getEventNumByExploreNum(value) : 0;
		this.write("lb_tzyztxqsj_tanxianzhi", value);
		this.write("lb_tzyztxqsj_cishu", makeStr(STRID.NCI, events));
		this.write("lb_tzyztxqsj_paiqian", isHold ? STRID.YPQ : STRID.PQSJ);
		find(this.ui, "lb_tzyztxqsj_biaoti2", Node).visible = !isHold;
		if (isHold) this.tellWhoWent(team);

		const button = this.onButton("btn_tzyztxqsj_paiqian", () => {
			// Narrows the type to a free point, the only one with a position to dispatch to. `int`
			// turns the camp from the table into the number the choice of heroes expects.
			if ("pos" in info) this.onDispatch(int(camp), info.pos, callback);
		});
		UI_Tools.setBtnEnabled(button, !isHold);
	}

	/**
	 * Names the first hero and then gives the size of the team: three heroes take DNMWJ with 3, a
	 * single one takes NMWJ with 1. With an empty team the name is left blank.
	 */
	private tellWhoWent(team: readonly RoleTank[]): void {
		find(this.ui, "rich_team", RichText).elements = [
			{ text: STRID.YPQ, color: WORDS },
			{ text: ` ${team[0]?.getFullName(true) ?? ""} `, color: HERO },
			{ text: makeStr(team.length > 1 ? STRID.DNMWJ : STRID.NMWJ, team.length), color: WORDS },
		];
	}

	private onDispatch(camp: number, pos: number, callback: ReplyCallback<"5302">): void {
		// The dispatches left are worked out from the stored info reply at the time of the tap. At
		// 0 the player gets a tip and this layer stays open.
		if (allowanceOf(MSG_foreignExplore_info.serverInfo).dispatchesLeft <= 0) return UI_Tools.showTips(STRID.TXCHBZ);
		SceneManager.getTopLayer().showTopExploreChooseHeroLayer(camp, pos, callback);
		this.remove();
	}
}
