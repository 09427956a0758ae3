/*
 * Sets up an event screen with four pages: gifts for recharges, red envelopes and two notices.
 * `sendInfo` fetches the state of the event and redraws. A claim or an envelope sends a message of
 * its own; its reply is stored, the screen is redrawn from it, and then the winnings are handed to
 * `receive`. The refusal tables give the texts for the result codes of these requests.
 */
import { bigImage_jieri_shuangshiyi_webp, ui_huodong_shuangshiyi1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { DataManager } from "#model/data-manager";
import { type ElevenTier, stateOfTier } from "#model/festival/double-eleven";
import { getItemListByStr } from "#model/items";
import {
	MSG_elevenActivity_info,
	MSG_elevenActivity_redBag,
	MSG_elevenActivity_singlePay,
	MSG_RESULT_ELEVENACTIVITY,
} from "#msg/festival";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { HELP_ID } from "#ui/help/args";
import type { Claim } from "#ui/widgets/claim-row";
import { claimPage, EventScreen } from "#ui/widgets/event-screen";
import { onReply } from "#utils/replies";
import { amountsOf } from "./amounts";
import { NOTICES, NoticePage } from "./notice-page";
import { RedBagPage } from "./red-bag-page";

/**
 * The numbers count from 1 in the order of the pages given to `super`. `drawExtras` compares them
 * with `curPage`, so moving a page means changing its number here too.
 */
const BTN_PAGE = { DANCHONG: 1, HONGBAO: 2, FUBENSHUANGBEI: 3, JIUGUANWUZHE: 4 } as const;

const { ERROR, NOTOPEN, NOVIPNUM, NOREDBAGS, NOREWARDS } = MSG_RESULT_ELEVENACTIVITY;
/**
 * The same code reads differently by request: ERROR gives SJYC here, LQJLST for a tier and LQHBSB
 * for an envelope.
 */
const INFO_REFUSALS = { [ERROR]: STRID.SJYC, [NOTOPEN]: STRID.HDWKQT };
const TIER_REFUSALS = { [ERROR]: STRID.LQJLST, [NOTOPEN]: STRID.HDWKQT, [NOREWARDS]: STRID.MYKLQD };
const RED_BAG_REFUSALS = {
	[ERROR]: STRID.LQHBSB,
	[NOTOPEN]: STRID.HDWKQT,
	[NOVIPNUM]: STRID.DQHYDL,
	[NOREDBAGS]: STRID.QFHBSL,
};

/**
 * A row that does not exist gives an empty text.
 */
const described = (row: number): string => DataManager.getBaseActivityElevenDescInfoById(row)?.description ?? "";

/** Double eleven: gifts for recharges, red envelopes, and the notices of what is cheaper or pays more. */
export class DoubleElevenMainLayer extends EventScreen {
	static readonly BTN_PAGE = BTN_PAGE;

	private readonly help = this.onButton("btn_hdssy1_bangzhu", () =>
		SceneManager.getTopLayer().showTopHelp(HELP_ID.ELEVENREDBAGS),
	);

	constructor() {
		const look = { head: bigImage_jieri_shuangshiyi_webp, extras: ui_huodong_shuangshiyi1_json };
		super({ ...look, title: STRID.JR_SHUANGSHIYI, tabName: "btn_hdssy1_huodong" }, [
			{
				caption: STRID.HDQJDB,
				// The arrows naming `this` are created before `super` has returned and may only
				// run afterwards, as `this` cannot be read earlier.
				page: () => claimPage(DailyActivitiesManager.getElevenSinglePayInfo, (tier) => this.describe(tier)),
				hint: () => described(1),
				hasDot: DailyActivitiesManager.isHaveRewardsForSinglePay,
			},
			{
				caption: STRID.JR_HONGBAO,
				page: () => new RedBagPage((burst) => this.takeRedBag(burst)),
				hint: () => described(2),
				hasDot: DailyActivitiesManager.isHaveRewardsForRedBags,
			},
			{
				caption: STRID.JR_SHUANGBEI,
				// A notice page uses two rows of descriptions: here 4 is its text and 3 its hint,
				// on the next page 6 and 5. The hint's row is therefore not the page's number.
				page: () => new NoticePage(NOTICES.double, described(4)),
				hint: () => described(3),
			},
			{ caption: STRID.BJXG, page: () => new NoticePage(NOTICES.half, described(6)), hint: () => described(5) },
		]);
	}

	// ---- drawing

	protected timeLine(): string {
		const { endtime } = MSG_elevenActivity_info.serverInfo;
		// Without an end time the line stays empty.
		return endtime ? makeStr(STRID.JR_JIESHU, DailyActivitiesManager.getConvertTime(endtime)) : "";
	}

	protected override drawExtras(): void {
		// The button opens the help on red envelopes, so it shows on their page alone.
		this.help.visible = this.curPage === BTN_PAGE.HONGBAO;
	}

	/**
	 * Turns a tier into a row to claim. The note gives what is left beside the limit: with
	 * `canpaynum` 5 and `haveGetNum` 2 it is filled with 3 and 5.
	 */
	private describe(tier: ElevenTier): Claim {
		return {
			title: makeStr(STRID.DBCZNY, amountsOf(tier.paymoney, STRID.YZ)),
			note: makeStr(STRID.SYCSNN, int(tier.canpaynum) - tier.haveGetNum, tier.canpaynum),
			rewards: getItemListByStr(tier.rewardinfo),
			state: stateOfTier(tier),
			claim: () => this.claim(tier),
			go: () => SceneManager.getTopLayer().showVipRechargeLayer(),
			words: { go: STRID.QCZ },
		};
	}

	// ---- requests

	protected sendInfo(): void {
		const heard = onReply<"3043">((reply) => {
			MSG_elevenActivity_info.recv(reply);
			this.redraw(true);
		}, INFO_REFUSALS);
		MSG_elevenActivity_info.send(heard);
	}

	/**
	 * The winnings are the tier's own `rewardinfo`, known before the request; the reply only
	 * updates the stored state, which has to happen before the redraw.
	 */
	private claim({ paymoney, rewardinfo }: ElevenTier): void {
		const heard = onReply<"3045">((reply) => {
			MSG_elevenActivity_singlePay.recv(reply);
			this.redraw();
			receive(rewardinfo);
		}, TIER_REFUSALS);
		MSG_elevenActivity_singlePay.send(paymoney, heard);
	}

	/**
	 * `burst` comes from the envelope page and waits for the reply, so the envelope does not open
	 * on the tap alone.
	 */
	private takeRedBag(burst: () => void): void {
		const heard = onReply<"3044">((reply) => {
			MSG_elevenActivity_redBag.recv(reply);
			this.redraw();
			burst();
			// What an envelope holds is known only from the reply, unlike a tier's gift; a reply
			// without rewards passes on an empty string.
			receive(reply.rewardstr ?? "");
		}, RED_BAG_REFUSALS);
		MSG_elevenActivity_redBag.send(heard);
	}
}
