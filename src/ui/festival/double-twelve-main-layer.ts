/*
 * Sets up an event screen with four pages: gifts for logins, recharges and spending, and an
 * exchange. `sendInfo` fetches the state, and the describe methods turn its records into rows
 * whose buttons end in `claim`. That method leaves the expected rewards in
 * `festivalArgs.rewardArr` before sending, and `onClaimed` picks them up when the reply is there.
 * The pop-up for recharges is given the same `onClaimed`, so the shared list has to be filled for
 * its claims as well.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { bigImage_jieri_shuangshier_webp, ui_huodong_shuangshier1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import type { TwelveExchange, TwelveExpend, TwelveLogin } from "#model/festival/double-twelve";
import { canPay } from "#model/festival/records";
import { getItemByIdAndType, getItemListByStr } from "#model/items";
import {
	MSG_RESULT_TWELVEACTIVITY,
	MSG_twelveActivity_info,
	MSG_twelveActivity_reward,
	TWELVE_CLAIM,
} from "#msg/festival";
import { receive } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import type { Claim } from "#ui/widgets/claim-row";
import { CLAIM_REFUSALS, claimPage, EventScreen, exchangePage, timeRange } from "#ui/widgets/event-screen";
import type { Exchange } from "#ui/widgets/exchange-row";
import { onReply } from "#utils/replies";
import { festivalArgs } from "./args";
import { RechargeTierPage } from "./recharge-tier-page";

/**
 * The numbers serve twice: as the place of a page, counted from 1 in the order given to `super`,
 * and as the row of its hint. Moving a page affects both.
 */
const ACTIVITY_ID = { LOGIN: 1, RECHARGE: 2, EXPEND: 3, EXCHANGE: 4 } as const;
/** The rows of the descriptions that hold the item ids of the two tokens. */
const TOKEN_ROWS = [11, 10];

const { ERROR, NOTOPEN } = MSG_RESULT_TWELVEACTIVITY;
/**
 * Refusals of the info request only; claims use the shared CLAIM_REFUSALS.
 */
const INFO_REFUSALS = { [ERROR]: STRID.SJYC, [NOTOPEN]: STRID.HDWKQT };

/**
 * A missing row gives an empty text, which also becomes the id when a token is looked up.
 */
const described = (row: number): string => DataManager.getBaseActivityTwelveDescInfoById(row)?.description ?? "";

/** Double twelve: gifts for logins, recharges and spent ingots, and the exchange for their tokens. */
export class DoubleTwelveMainLayer extends EventScreen {
	static readonly ACTIVITY_ID = ACTIVITY_ID;

	constructor() {
		const look = { head: bigImage_jieri_shuangshier_webp, extras: ui_huodong_shuangshier1_json };
		super({ ...look, title: STRID.JR_SHUANGSHIER, tabName: "btn_hdsse1_huodong" }, [
			{
				caption: STRID.JR_DENGLU,
				page: () => claimPage(DailyActivitiesManager.getTwelveLoginInfo, (row) => this.describeLogin(row)),
				hint: () => described(ACTIVITY_ID.LOGIN),
				hasDot: DailyActivitiesManager.isHaveRewardsForTwelveLogin,
			},
			{
				caption: STRID.HDQJDB,
				// `this.onClaimed` is read only when a tier is chosen. The field is set after
				// `super` returns, so it could not be passed directly while the pages are being
				// listed.
				page: () =>
					new RechargeTierPage((tier) =>
						SceneManager.getTopLayer().showTwelveGetRechargeRewardsLayer(tier, this.onClaimed),
					),
				hint: () => described(ACTIVITY_ID.RECHARGE),
				hasDot: DailyActivitiesManager.isHaveRewardsForTwelveRecharge,
			},
			{
				caption: STRID.HDQJXH,
				page: () => claimPage(DailyActivitiesManager.getTwelveExpendInfo, (row) => this.describeExpend(row)),
				hint: () => described(ACTIVITY_ID.EXPEND),
				hasDot: DailyActivitiesManager.isHaveRewardsForTwelveExpend,
			},
			{
				caption: STRID.JR_DUIHUAN,
				page: () => exchangePage(DailyActivitiesManager.getTwelveExchangeInfo, (row) => this.describeExchange(row)),
				hint: () => described(ACTIVITY_ID.EXCHANGE),
				hasDot: DailyActivitiesManager.isHaveRewardsForTwelveExchange,
			},
		]);
		// The icons are drawn once, in the order of TOKEN_ROWS: row 11 goes to `panel_icon1`, row
		// 10 to `panel_icon2`. A token that is not found leaves its box unfilled, and the name is
		// blanked on a copy, not on the item itself.
		TOKEN_ROWS.map(described).forEach((id, i) => {
			const token = getItemByIdAndType(ITEM_TYPE.ITEM, id);
			if (token) ItemCell.inBox(find(this.ui, `panel_icon${i + 1}`, Panel)).showItem({ ...token, name: "" });
		});
	}

	// ---- drawing

	protected timeLine(): string {
		return timeRange(MSG_twelveActivity_info.serverInfo);
	}

	protected override drawExtras(): void {
		find(this.ui, "pl_hdsse1_daoju", Panel).visible = this.curPage === ACTIVITY_ID.EXCHANGE;
		// Walks the rows in the same order as the constructor, so an amount carries the number of
		// its icon. The amounts are read anew here because an exchange changes them.
		TOKEN_ROWS.map(described).forEach((id, i) => {
			this.write(`pl_hdsse1_daoju${i + 1}`, heldItems(int(id)));
		});
	}

	private describeLogin({ id, loginday, loginreward, buttonType }: TwelveLogin): Claim {
		// Until the info reply names a day, 0 stands in and no login day counts as past.
		const { openday = 0 } = MSG_twelveActivity_info.serverInfo;
		return {
			title: makeStr(STRID.DT, loginday),
			rewards: getItemListByStr(loginreward),
			state: buttonType,
			words: int(loginday) < openday ? { unreached: STRID.YCG } : {},
			claim: () => this.claim(TWELVE_CLAIM.LOGIN, id, loginreward),
		};
	}

	/**
	 * The note sets what has been spent against the goal: `costNum` 200 for a goal of 500 fills it
	 * with 200 and 500.
	 */
	private describeExpend({ id, rmb, reward, costNum, buttonType }: TwelveExpend): Claim {
		return {
			title: makeStr(STRID.DRXHYB, rmb),
			note: makeStr(STRID.JDYB, costNum, rmb),
			rewards: getItemListByStr(reward),
			state: buttonType,
			claim: () => this.claim(TWELVE_CLAIM.EXPEND, id, reward),
		};
	}

	/**
	 * `exchangeNum` counts the exchanges made and `num` is the limit. Whether the price can be
	 * paid is settled when the row is described, so it takes a redraw to bring it up to date.
	 */
	private describeExchange({ id, num, item, reward, exchangeNum }: TwelveExchange): Exchange {
		return {
			price: getItemListByStr(item),
			gain: getItemListByStr(reward),
			made: exchangeNum,
			allowed: int(num),
			isAffordable: canPay(item),
			exchange: () => this.claim(TWELVE_CLAIM.EXCHANGE, id, reward),
		};
	}

	// ---- requests

	protected sendInfo(): void {
		const heard = onReply<"3051">((reply) => {
			MSG_twelveActivity_info.recv(reply);
			this.redraw(true);
		}, INFO_REFUSALS);
		MSG_twelveActivity_info.send(heard);
	}

	private claim(type: number, id: string, rewards: string): void {
		// Filled before sending, as `onClaimed` shows whatever is in it when the reply comes. It
		// has room for one claim's rewards, and the next claim replaces them.
		festivalArgs.rewardArr = getItemListByStr(rewards);
		MSG_twelveActivity_reward.send(type, id, this.onClaimed);
	}

	/**
	 * One handler answers login, spending, exchange and recharge claims. It is not told which of
	 * them succeeded, hence the shared list.
	 */
	private readonly onClaimed = onReply<"3052">((reply) => {
		MSG_twelveActivity_reward.recv(reply);
		// The redraw is left to `receive` as a callback instead of running at once. `curPage` is
		// looked up when that callback runs, so the flag follows the page open at that moment, not
		// the one the claim was made on.
		receive(festivalArgs.rewardArr, () => this.redraw(this.curPage === ACTIVITY_ID.EXCHANGE), [ITEM_TYPE.ITEM]);
	}, CLAIM_REFUSALS);
}
