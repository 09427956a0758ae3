/*
 * Puts five pages under one event screen: the draw page, three lists of gifts to claim and an
 * exchange. The `describe…` methods turn the model's rows into what the shared claim and exchange
 * rows display, and `offer` gives each row its rewards and the request behind its button. The
 * server's answers are stored in the message objects, from which the time line and the two
 * counters are read. A claim updates the counters first, then has its rewards received, and
 * redraws the page last.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { bigImage_juhun_miao_webp, ui_huodong_juhun1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { CELL_BTN_STATE, claimState } from "#model/rewards/claim-state";
import { SOUL_STONE } from "#model/soul-gathering/soul-draws";
import {
	canExchange,
	type SoulCost,
	type SoulExchange,
	type SoulPay,
	type SoulPoint,
} from "#model/soul-gathering/soul-rewards";
import {
	MSG_juHunActivity_info,
	MSG_juHunActivity_reward,
	MSG_RESULT_JUHUNACTIVITY,
	SOUL_CLAIM,
} from "#msg/soul-gathering";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { Claim } from "#ui/widgets/claim-row";
import { CLAIM_REFUSALS, claimPage, EventScreen, exchangePage, timeRange } from "#ui/widgets/event-screen";
import type { Exchange } from "#ui/widgets/exchange-row";
import { onReply } from "#utils/replies";
import { JuHunPageLayer } from "./ju-hun-page-layer";

/**
 * The numbers follow the order of the pages in the constructor, counted from 1, and are compared
 * with `curPage`. Moving a page means changing its number too.
 */
const ACTIVITY_ID = { JUHUN: 1, RECHARGE: 2, EXPEND: 3, INTEGRAL: 4, EXCHANGE: 5 } as const;
/** The pages' hints follow this row of the descriptions. */
const BEFORE_HINTS = 4;

const { ERROR, NOTOPEN, LEVELLIMIT } = MSG_RESULT_JUHUNACTIVITY;
const INFO_REFUSALS = { [ERROR]: STRID.SJYC, [NOTOPEN]: STRID.HDWKQT, [LEVELLIMIT]: STRID.WDDKFD };

/**
 * Returns a function, so the description is looked up when the hint is asked for. The exchange,
 * page 5, reads row 4 + 5 = 9.
 */
const hintOf = (page: number) => (): string | undefined =>
	DataManager.getBaseActivityTwelveDescInfoById(BEFORE_HINTS + page)?.description;

/** The soul gathering: its altar, gifts for recharges, spent ingots and points, and the exchange for soul coins. */
export class JuHunActivityMainLayer extends EventScreen {
	static readonly ACTIVITY_ID = ACTIVITY_ID;

	constructor() {
		const look = { head: bigImage_juhun_miao_webp, extras: ui_huodong_juhun1_json };
		// The page functions capture `this` while `super` is still being called. That is allowed
		// as long as they run after it has returned; a call during the base constructor would
		// throw.
		super({ ...look, title: STRID.JH_BIAOTI, tabName: "btn_hdjh1_huodong" }, [
			{
				caption: STRID.JH_JUHUN,
				page: () => new JuHunPageLayer(this),
				hint: hintOf(ACTIVITY_ID.JUHUN),
				hasDot: () => heldItems(SOUL_STONE) > 0,
			},
			{
				caption: STRID.HDQJDB,
				page: () => claimPage(DailyActivitiesManager.getSoulPayInfo, (row) => this.describePay(row)),
				hint: hintOf(ACTIVITY_ID.RECHARGE),
				hasDot: DailyActivitiesManager.isHaveRewardsForSoulPay,
			},
			{
				caption: STRID.HDQJXH,
				page: () => claimPage(DailyActivitiesManager.getSoulCostInfo, (row) => this.describeCost(row)),
				hint: hintOf(ACTIVITY_ID.EXPEND),
				hasDot: DailyActivitiesManager.isHaveRewardsForSoulCost,
			},
			{
				caption: STRID.JH_JIFEN,
				page: () => claimPage(DailyActivitiesManager.getSoulPointInfo, (row) => this.describePoints(row)),
				hint: hintOf(ACTIVITY_ID.INTEGRAL),
				hasDot: DailyActivitiesManager.isHaveRewardsForSoulPoint,
			},
			{
				caption: STRID.JR_DUIHUAN,
				page: () => exchangePage(DailyActivitiesManager.getSoulExchangeInfo, (row) => this.describeExchange(row)),
				hint: hintOf(ACTIVITY_ID.EXCHANGE),
				hasDot: DailyActivitiesManager.isHaveRewardsForSoulExchange,
			},
		]);
		this.hideChatButton();
	}

	// ---- drawing

	protected timeLine(): string {
		return timeRange(MSG_juHunActivity_info.serverInfo ?? {});
	}

	protected override drawExtras(): void {
		this.updateItemNum();
	}

	/**
	 * Also called by the draw page after each draw. Before the first info has arrived both
	 * counters show 0.
	 */
	updateItemNum(): void {
		const { soulticket = 0, soulpoint = 0 } = MSG_juHunActivity_info.serverInfo ?? {};
		this.write("lb_hdjh1_daoju1", soulticket);
		this.write("lb_hdjh1_daoju2", soulpoint);
	}

	/** The exchange keeps its order, so the player keeps his place in it. */
	private redrawInPlace(): void {
		// The other pages are drawn without keeping the place, which on the draw page also folds
		// the list of last draws.
		this.redraw(this.curPage === ACTIVITY_ID.EXCHANGE);
	}

	private describePay({ paynum, paylimit, payreward, canGetNum, haveGetNum }: SoulPay): Claim {
		// With a limit of 3 and 1 taken, 2 are left; more taken than allowed still gives 0. A gift
		// that waits makes the row REACHED whatever is left, and otherwise `left === 0` marks it
		// as used up.
		const left = Math.max(0, int(paylimit) - haveGetNum);
		return {
			title: makeStr(STRID.DBCZNY, paynum),
			note: makeStr(STRID.SYCSMN, left, paylimit),
			state: canGetNum > 0 ? CELL_BTN_STATE.REACHED : claimState(false, left === 0),
			// This row alone brings its own `go`, which leads to the recharge. Its claim is also
			// sent with `paynum`, where the other rows send their `id`.
			go: () => SceneManager.getTopLayer().showVipRechargeLayer(),
			words: { go: STRID.QCZ },
			...this.offer(SOUL_CLAIM.RECHARGE, paynum, payreward),
		};
	}

	/**
	 * The model has already worked out the button's state, so it is passed on as it is.
	 */
	private describeCost({ id, costrmb, costreward, costNum, buttonType }: SoulCost): Claim {
		return {
			title: makeStr(STRID.DRXHYB, costrmb),
			note: makeStr(STRID.JDYB, costNum, costrmb),
			state: buttonType,
			...this.offer(SOUL_CLAIM.EXPEND, id, costreward),
		};
	}

	private describePoints({ id, needpoint, pointreward, pointNum, buttonType }: SoulPoint): Claim {
		// Read anew for each description, so the word for a claimed gift follows the latest info.
		// Without an info the day does not count as the last.
		const isLastDay = MSG_juHunActivity_info.serverInfo?.islastday === 1;
		return {
			title: makeStr(STRID.JFDD, needpoint),
			note: makeStr(STRID.JDMNN, pointNum, needpoint),
			state: buttonType,
			words: { claimed: isLastDay ? STRID.YLQ : UI_Tools.inLocalTime(STRID.JH_MINGRI) },
			...this.offer(SOUL_CLAIM.POINTS, id, pointreward),
		};
	}

	private describeExchange(row: SoulExchange): Exchange {
		const price = getItemListByStr(row.costitem);
		// One ingot item in the price is enough. `offer` then asks for the info again after the
		// exchange, since the spent ingots move the progress of another page.
		const spendsIngots = price.some(({ type }) => type === ITEM_TYPE.YUANBAO);
		const { rewards, claim } = this.offer(SOUL_CLAIM.EXCHANGE, row.id, row.gainreward, spendsIngots);
		return {
			price,
			gain: rewards,
			made: row.haveExchangeNum,
			allowed: int(row.exchangenum),
			isAffordable: canExchange(row),
			exchange: claim,
		};
	}

	// ---- requests

	protected sendInfo(): void {
		// A refused request leaves the page as it was, since the redraw hangs on a good answer
		// alone.
		const heard = onReply<"5001">((reply) => {
			MSG_juHunActivity_info.recv(reply);
			this.redrawInPlace();
		}, INFO_REFUSALS);
		MSG_juHunActivity_info.send(heard);
	}

	private offer(type: number, id: string, reward: string, spendsIngots = false): Pick<Claim, "rewards" | "claim"> {
		// Parsed once from the row and used twice: for display, and as what is received after the
		// claim. The reply is not asked for the rewards.
		const rewards = getItemListByStr(reward);
		const heard = onReply<"5003">((reply) => {
			MSG_juHunActivity_reward.recv(reply);
			// The counters change as soon as the reply is stored, while the rows wait until
			// `receive` has finished and the record they are drawn from is up to date.
			this.updateItemNum();
			receive(rewards, () => {
				this.redrawInPlace();
				// They count as spent, of which this reply says nothing.
				if (spendsIngots) this.ask.quietly();
			});
		}, CLAIM_REFUSALS);
		// Nothing is sent until the row calls `claim`. The type tells the server which page the id
		// belongs to.
		return { rewards, claim: () => MSG_juHunActivity_reward.send(type, id, heard) };
	}
}
