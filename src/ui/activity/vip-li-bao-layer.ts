/*
 * Fills one list with the packs of the chosen tab and turns each pack into a claim row. An update
 * reads the packs afresh, then redraws the tabs, the line with the VIP level, the rows and the
 * prize. A row's claim goes out with the pack's own type and level, so both tabs share one
 * message.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { makeStr, STRID } from "#cfg/texts";
import {
	getDailyVipBagsInfo,
	getWeeklyVipBagsInfo,
	isHaveDailyVipBagsToGet,
	isHaveWeeklyVipBagsToGet,
	VIPBAGS_PAGE,
	type VipPackRow,
} from "#model/activity/vip-packs";
import { DataManager } from "#model/data-manager";
import { getItemsOf } from "#model/items";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { VIPLimitManager } from "#model/vip-limit-manager";
import { MSG_Vip_GiftBag } from "#msg/activity-claims";
import { SceneManager } from "#ui/framework/scene-manager";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { BannerPage } from "./banner-page";
import type { Setting } from "./game-activity";

/** The VIP level's free pack of the day, and the packs that it may buy once a week. */
export class VIPLiBaoLayer extends BannerPage {
	private readonly list = claimList<VipPackRow>(this.body, (pack) => this.describe(pack));

	constructor(setting: Setting) {
		super(setting, "jinku", true);
		this.setTabs(
			{ caption: STRID.MRFLI, hasDot: isHaveDailyVipBagsToGet },
			{ caption: STRID.MZLB, hasDot: isHaveWeeklyVipBagsToGet },
		);
	}

	override myOnEnter(): void {
		// The rows are filled first, since `present` is handed the entries that this update has
		// set.
		this.updateInfo();
		this.list.present(this.list.entries);
	}

	updateInfo(): void {
		const packs = this.curPage === VIPBAGS_PAGE.DAILY ? getDailyVipBagsInfo() : getWeeklyVipBagsInfo();
		this.drawTabs();
		this.tell(makeStr(STRID.HYN, DataManager.roleBaseInfo.vipLevel));
		this.list.redraw(packs);
		// Claimed packs count too: two packs of three rewards each give one list of six to pick
		// from.
		this.prize.showBest(packs.flatMap(({ rewardArr }) => rewardArr));
	}

	private describe({ type, vipLevel, rewardArr, state, basePrice, discountPrice }: VipPackRow): Claim {
		const claim = (): void => this.claim(rewardArr, (callback) => MSG_Vip_GiftBag.send(type, vipLevel, callback));
		const pack = { rewards: rewardArr, state, claim };
		// A weekly pack is paid for with `discountPrice`; `basePrice` appears only in the note.
		// This row has no `go`.
		if (type === VIPBAGS_PAGE.WEEKLY)
			return {
				...pack,
				title: makeStr(STRID.HYZSDL, vipLevel),
				note: makeStr(STRID.YJNYB, basePrice),
				price: getItemsOf({ type: ITEM_TYPE.YUANBAO, id: 0, num: discountPrice }),
				words: { claim: STRID.GM, claimed: STRID.YGM, unreached: makeStr(STRID.HYKGM, vipLevel) },
			};
		// Only a daily pack that is still out of reach tells how much is lacking; in the other
		// states the note stays empty.
		const isAhead = state === CELL_BTN_STATE.UNREACHED;
		return {
			...pack,
			title: makeStr(STRID.HYZSMR, vipLevel),
			note: isAhead ? makeStr(STRID.ZCZYBJ, VIPLimitManager.getLoseMoneyToVipLevel(vipLevel)) : "",
			go: () => SceneManager.getTopLayer().showVipRechargeLayer(),
			words: { go: STRID.QCZ },
		};
	}
}
