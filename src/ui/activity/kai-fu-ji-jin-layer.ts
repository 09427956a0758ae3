/*
 * Draws two tabs on one page: the fund itself, and the welfare that depends on the number of
 * buyers. The current tab decides which rows are read, which panels are visible and which message
 * a claim sends. The tab is kept in activityArgs, outside the page, so that it outlives it:
 * onEnter restores it and myOnEnter stores it. In both tabs the rows can be claimed only after the
 * fund was bought, which passstate tells.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huodong_jijin01_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { ActivityManage } from "#model/activity/activity-manage";
import {
	FUND,
	FUND_KIND,
	type FundRow,
	isHaveDrawKaiFuJiJin,
	isHaveDrawQuanFuFund,
	readSurfaceKaiFuJj,
} from "#model/activity/fund";
import { DataManager } from "#model/data-manager";
import { getItemsOf } from "#model/items";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import { MSG_BUY_XinShouJiJin, MSG_Draw_QuanFuJiJin, MSG_Draw_XinShouJiJin } from "#msg/activity-claims";
import { SceneManager } from "#ui/framework/scene-manager";
import { GO_RECHARGE_TYPE } from "#ui/prompts/args";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { activityArgs } from "./args";
import { BannerPage } from "./banner-page";
import type { Setting } from "./game-activity";

/** As many as the counter has digits for. */
const MOST_BUYERS = 9999;

/** The opening fund, and the welfare that its buyers share. */
export class KaiFuJiJinLayerLayer extends BannerPage {
	private readonly page = this.addLayout(ui_huodong_jijin01_json);
	private readonly list = claimList<FundRow>(find(this.page, "panel_list", Panel), (row) => this.describe(row));

	constructor(setting: Setting) {
		super(setting, "jinku", true);
		this.setTabs(
			{ caption: STRID.KFJJIN, hasDot: isHaveDrawKaiFuJiJin },
			{ caption: STRID.QMFL, hasDot: isHaveDrawQuanFuFund },
		);
		this.write("lb_price", FUND.price);
		this.onButton("btn_hdjj01kfjj_goumai", () => this.onBuy());
		this.onButton("btn_chongzhi", () => SceneManager.getTopLayer().showVipRechargeLayer()).visible = true;
	}

	/** This one opens on the tab that was left. */
	protected override onEnter(): void {
		this.curPage = activityArgs.KaiFuJiJin_TYPE;
	}

	override myOnEnter(): void {
		activityArgs.KaiFuJiJin_TYPE = this.curPage;
		this.updateInfo();
		// updateInfo has just put the rows of the current tab into the list, so presenting its own
		// entries shows those. Called the other way round, it would present the rows from before.
		this.list.present(this.list.entries);
	}

	updateInfo(): void {
		const { passstate, passnum } = ActivityManage.activitydata;
		const isFund = this.curPage === FUND_KIND.KAIFU;
		const rows = readSurfaceKaiFuJj(this.curPage);
		this.drawTabs();
		this.tell(makeStr(STRID.YJYRGM, passnum));
		this.part("pl_hdjj01kfjj_goumai").visible = passstate === 0;
		this.part("pl_hdjj01kfjj_yigoumai").visible = passstate !== 0;
		this.part("panel_buyers").visible = !isFund;
		this.part("panel_totals").visible = isFund;
		// The totals need the rows for what has been taken, the counter needs just the number of
		// buyers.
		if (isFund) this.drawTotals(rows, passstate !== 0);
		else this.drawBuyers(passnum);
		this.list.redraw(rows);
		const returns = getItemsOf({ type: ITEM_TYPE.YUANBAO, id: 0, num: FUND.returns });
		// The fund is represented by the whole sum it returns, the welfare by the best single
		// reward among its rows.
		this.prize.showBest(isFund ? returns : rows.flatMap(({ rewardArr }) => rewardArr));
	}

	/**
	 * Adds up the first reward of each completed row; a row without rewards counts as 0. With
	 * returns of 1000 and rows of 200 and 300 taken, 500 is shown as taken and 500 as still to
	 * come. Before the purchase, the second label names the VIP level needed and the player's own
	 * instead.
	 */
	private drawTotals(rows: readonly FundRow[], isBought: boolean): void {
		const taken = rows.filter(({ state }) => state === CELL_BTN_STATE.COMPLETED);
		const sum = taken.reduce((ingots, { rewardArr }) => ingots + (rewardArr[0]?.num ?? 0), 0);
		const needs = makeStr(STRID.JJHYXQ, STRID.HYY, makeStr(STRID.HYN, DataManager.roleBaseInfo.vipLevel));
		this.write("lb_hdjj01kfjj_keling", makeStr(STRID.JJKL, makeStr(STRID.NYB, FUND.returns - sum)));
		this.write("lb_hdjj01kfjj_yiling", isBought ? makeStr(STRID.JJYL, makeStr(STRID.NYB, sum)) : needs);
	}

	private drawBuyers(buyers: number): void {
		// Padding to four digits means that each label is written anew: 412 becomes 0, 4, 1, 2.
		// More than 9999 stays at 9999, since a fifth digit would have no label.
		const digits = String(Math.min(buyers, MOST_BUYERS)).padStart(4, "0");
		for (const [i, digit] of [...digits].entries()) this.write(`lb_hdjj01qmfl_shuzi${i + 1}`, digit);
	}

	private describe({ id, limit, rewardArr, state }: FundRow): Claim {
		const isFund = this.curPage === FUND_KIND.KAIFU;
		// Without the purchase each row is shown as unreached, whatever state the records give it,
		// and its button says so in other words.
		const isBought = ActivityManage.activitydata.passstate !== 0;
		const { send } = isFund ? MSG_Draw_XinShouJiJin : MSG_Draw_QuanFuJiJin;
		// The empty object keeps this from throwing for a row without rewards; the note is then an
		// empty name.
		const { type, name = "", num = 0 } = rewardArr[0] ?? {};
		return {
			title: makeStr(isFund ? STRID.NJ : STRID.NR, limit),
			note: type === ITEM_TYPE.YUANBAO ? makeStr(STRID.NYB, num) : name,
			rewards: rewardArr,
			state: isBought ? state : CELL_BTN_STATE.UNREACHED,
			words: { unreached: isBought ? STRID.WDC : STRID.WGM },
			claim: () => this.claim(rewardArr, (callback) => send(id, callback)),
		};
	}

	private onBuy(): void {
		// Too low a VIP level leads to the recharge prompt and sends nothing. The purchase itself
		// has no things to show, hence the empty list; its handler in GRANTED shows a tip instead.
		if (DataManager.roleBaseInfo.vipLevel >= FUND.vipLevel) this.claim([], MSG_BUY_XinShouJiJin.send);
		else SceneManager.getTopLayer().showTopGoRecharge(GO_RECHARGE_TYPE.KAIFU);
	}
}
