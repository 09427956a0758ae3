/*
 * Runs the daily sign-in and the luxury gift as two tabs of one page. updateInfo reads the
 * records, settles which tab may be shown, and then fills either the list of days or the showcase.
 * A tap on a day goes through QDonClick, which may first point out that a higher VIP level doubles
 * the gift, and then through getRewards. The luxury claim is sent straight from the showcase.
 */
import { ui_huodong_meiriqiandao1_json } from "#cfg/res";
import { switches } from "#cfg/switches";
import { makeStr, STRID } from "#cfg/texts";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import {
	isLuxuryWaiting,
	isSignInWaiting,
	readListQianDao,
	type SignInDay,
	signInFactor,
} from "#model/activity/every-day";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { MSG_Activity_QianDao, MSG_get_haohua_rewards } from "#msg/activity-claims";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { BannerPage } from "./banner-page";
import type { Setting } from "./game-activity";
import { Showcase } from "./showcase";

/**
 * The value of curPage for the first tab; the second is the luxury one.
 */
const DAILY = 1;

/**
 * Read afresh at each call, so that drawing and claiming both use the records of that moment.
 */
const luxuryRewards = (): ItemRecord[] => getItemListByStr(ActivityManage.activitydata.deluxereward);

/** The sign-in: thirty days with a gift each, and the luxury one for a recharge of the day. */
export class QiandaoLayer extends BannerPage {
	private readonly list = claimList<SignInDay>(this.body, (day) => this.describe(day));
	private readonly luxuryPanel = this.addLayout(ui_huodong_meiriqiandao1_json);
	private readonly luxury = new Showcase(this.luxuryPanel, () =>
		this.claim(luxuryRewards(), MSG_get_haohua_rewards.send),
	);

	constructor(setting: Setting) {
		super(setting, "denghui", true);
		this.setTabs(
			{ caption: STRID.MRQD, hasDot: isSignInWaiting },
			{ caption: STRID.HHQD, hasDot: isLuxuryWaiting, allows: allowsLuxury },
		);
	}

	override myOnEnter(): void {
		this.updateInfo(true);
	}

	/** `isNew`: today's row comes to the top. */
	updateInfo(isNew = false): void {
		const { thirtyday, deluxestate, isOpen } = ActivityManage.activitydata;
		const days = readListQianDao(thirtyday);
		const hasLuxury = Boolean(isOpen[ActivityType.ACTIVITY_HAOHUAQIANDAO]);
		// When the luxury sign-in is not open its tab is hidden, so the page must not stay on it.
		// This comes before drawTabs and the visibility below, which depend on curPage.
		if (!hasLuxury) this.curPage = DAILY;
		this.part("btn_tab2").visible = hasLuxury;
		this.drawTabs();
		this.list.visible = this.curPage === DAILY;
		this.luxuryPanel.visible = !this.list.visible;
		const today = days.findIndex(({ isToday }) => isToday);
		// findIndex gives -1 if no day is today's; the list then starts at its first row. Ordinary
		// updates do not move to today's row, so a claim does not pull the list away from where
		// the player is.
		if (isNew) this.list.redrawAt(Math.max(today, 0), this.list.height, days);
		else this.list.redraw(days);
		if (this.luxuryPanel.visible) this.luxury.show(luxuryRewards(), deluxestate);
		this.prize.showBest(this.list.visible ? days.flatMap(({ reward }) => getItemListByStr(reward)) : luxuryRewards());
	}

	private describe(day: SignInDay): Claim {
		return {
			title: makeStr(STRID.DT, day.day),
			note: day.doubleFrom > 0 ? makeStr(STRID.HYSB, day.doubleFrom) : "",
			rewards: getItemListByStr(day.reward),
			state: day.state,
			words: { claim: STRID.QIANDAO },
			claim: () => this.QDonClick(day),
		};
	}

	private QDonClick(day: SignInDay): void {
		// A day without doubling has 0 here and is claimed at once. With doubling from level 3, a
		// player of level 3 claims directly, while one of level 1 is asked first.
		if (day.doubleFrom <= DataManager.roleBaseInfo.vipLevel) return this.getRewards(day);
		const host = SceneManager.getTopLayer();
		const content = makeStr(STRID.SJZHYK, day.doubleFrom);
		host.showSystemPromptLayer(
			{ title: STRID.XTTS, content, leftButtonText: STRID.QCZ, rightButtonText: STRID.LQ },
			() => host.showVipRechargeLayer(),
			() => this.getRewards(day),
		);
	}

	private getRewards(day: SignInDay): void {
		const factor = signInFactor(day, DataManager.roleBaseInfo.vipLevel);
		// Works out what will be shown: 50 of a thing with a factor of 2 are shown as 100. The
		// items are copied, not changed in place. The request itself carries neither the day nor
		// the factor from here.
		const rewards = getItemListByStr(day.reward).map((item) => ({ ...item, num: (item.num ?? 0) * factor }));
		this.claim(rewards, MSG_Activity_QianDao.send);
	}
}

/**
 * Guards the luxury tab: with payment closed it shows a tip and refuses.
 */
function allowsLuxury(): boolean {
	if (switches.IF_CLOSE_PAY) UI_Tools.showTips(STRID.CGNZWK);
	return !switches.IF_CLOSE_PAY;
}
