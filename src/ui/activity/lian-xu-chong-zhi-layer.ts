/*
 * Shows one row for today's recharge, followed by one for each tier of consecutive days. Each
 * update builds the rows anew from the activity records, with their claim functions in them, and
 * hands them to the list. A claim for today sends the base message, one for a tier sends the other
 * with its day.
 */
import { makeStr, STRID } from "#cfg/texts";
import { GIFT_STATE } from "#model/activity/activity-data";
import { ActivityManage } from "#model/activity/activity-manage";
import { baseRewards, seriesTiers } from "#model/activity/recharge-gifts";
import { getItemListByStr } from "#model/items";
import { claimState } from "#model/rewards/claim-state";
import { MSG_Activity_LianXu_Base, MSG_Activity_LianXu_Ext } from "#msg/activity-claims";
import { SceneManager } from "#ui/framework/scene-manager";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { BannerPage } from "./banner-page";
import type { Setting } from "./game-activity";

/** Recharging day after day: a reward for today's, and greater ones for several days in a row. */
export class LianXuChongZhiLayer extends BannerPage {
	/**
	 * The entries are finished claims already, so they pass through unchanged.
	 */
	private readonly list = claimList<Claim>(this.body, (claim) => claim);

	constructor(setting: Setting) {
		super(setting, "jinku");
	}

	updateInfo(): void {
		// Missing numbers count as 0, so a player without a series sees 0 days.
		const { seriesday = 0, baserewardid = 0, basestate } = ActivityManage.activitydata.lianxuchongzhiInfo;
		const base = getItemListByStr(baseRewards(baserewardid)?.foundationreward);
		const today: Claim = {
			title: STRID.JRCZRY,
			rewards: base,
			state: claimState(basestate === GIFT_STATE.CLAIMABLE, basestate === GIFT_STATE.CLAIMED),
			claim: () => this.claim(base, MSG_Activity_LianXu_Base.send),
			go: () => SceneManager.getTopLayer().showVipRechargeLayer(),
			words: { go: STRID.QCZ },
		};
		const tiers = seriesTiers().map(
			({ day, rewardArr, state }): Claim => ({
				title: makeStr(STRID.LXCZNT, day),
				progress: [seriesday, day],
				rewards: rewardArr,
				state,
				// The server is told the tier by its number of days, not by its place in the list.
				claim: () => this.claim(rewardArr, (callback) => MSG_Activity_LianXu_Ext.send(day, callback)),
			}),
		);
		this.tell(makeStr(STRID.TTT, seriesday));
		this.list.redraw([today, ...tiers]);
		// Today's reward is left out here, so the prize comes from the tiers alone.
		this.prize.showBest(tiers.flatMap(({ rewards }) => rewards));
	}
}
