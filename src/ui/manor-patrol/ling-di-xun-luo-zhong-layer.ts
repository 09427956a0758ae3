/*
 * Follows one patrol from its start to the collecting of its rewards. Entry draws the record and
 * asks the server for incomes; each granted answer updates the record and redraws. While the
 * patrol lasts, a tick each second moves the countdowns and asks again when an income is due. Once
 * it is over the ticking stops and the collect button works: it opens a popup, whose own button
 * sends the request.
 */
import { ui_tiaozhan_ldxl_xunluo3_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { getRewardList, ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import { ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { serverNow } from "#model/session";
import { TankManager } from "#model/tank/tank-manager";
import {
	MSG_ID_MANORPATROL_GETREWARDS,
	MSG_ID_MANORPATROL_UPDATEREWARDS,
	MSG_manorPatrol_getRewards,
	MSG_manorPatrol_updateRewards,
	MSG_RESULT_MANORPATROL as RESULT,
} from "#msg/manor-patrol";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { listIn } from "#ui/widgets/row-list";
import { manorPatrolArgs } from "./args";
import { ManorScreen } from "./manor-screen";
import { LOG_ROW_HEIGHT, PatrolLogRow } from "./patrol-log-row";
import { awardStrip } from "./reward-boxes";
import { Rider } from "./rider";

/** Seconds between two questions for an income that is overdue. */
const PAUSE = 10;
const REFUSALS = { [RESULT.UNFINISHED]: STRID.ZSWJS, [RESULT.UNPATROL]: STRID.ZDWZS };

/**
 * Looked up afresh at each use, so a changed record is never shown from an old copy.
 */
const slot = () => ManorPatrolManager.getManorInfoFromServer(manorPatrolArgs.manorId);
const hero = () => TankManager.getTankInfo(slot()?.tankId ?? "");
/**
 * A missing time counts as 0 and so lies far in the past: without an entry the patrol is over and
 * an income is due. A time of 1000 at server time 940 gives 60.
 */
const timeUntil = (time = 0): number => time - serverNow();

/** A patrol that is under way or over: its hero, its log, and what it has brought. */
export class LingDiXunLuoZhongLayer extends ManorScreen {
	private readonly rider = find(this.stage, "panel_figure", Panel).addChild(new Rider());
	private readonly log = listIn(
		find(this.ui, "lb_tzldxltz3_shuoming", Panel),
		LOG_ROW_HEIGHT,
		() => new PatrolLogRow(hero),
	);
	private readonly strip = awardStrip(find(this.ui, "slv_tzldxlxl3_jiangli", Panel));
	private readonly collect = this.onButton("btn_tzldxlxl3_lingqu", () => this.getAward());
	private pauseLeft = 0;

	constructor() {
		super(ui_tiaozhan_ldxl_xunluo3_json);
	}

	protected override onEnter(): void {
		// The base registers this screen for replies, so it has to come before the question is
		// sent.
		super.onEnter();
		this.askForIncomes();
	}

	protected override onExit(): void {
		super.onExit();
		SceneManager.getTopLayer().removeXunLuoAwardListLayer();
	}

	private askForIncomes(): void {
		MSG_manorPatrol_updateRewards.clientInfo = { manorId: manorPatrolArgs.manorId };
		MSG_manorPatrol_updateRewards.send();
	}

	// ---- drawing

	protected updateInfo(): void {
		const patrol = slot();
		// No entry or no hero in it means there is no patrol to show, so a redraw can also lead
		// back to the map.
		if (!patrol?.tankId) return this.onBack();
		const isOver = timeUntil(patrol.finishTime) <= 0;
		this.showHero(hero()?.tankID ?? 0, "lb_tzldxlxl2_mingcheng1");
		// The standing figure belongs to a finished patrol and the rider to a running one, so the
		// two are never seen together.
		this.figure.visible = isOver;
		this.rider.show(isOver ? null : hero());
		this.write("lb_tzldxlxl2_xunluo1", isOver ? STRID.YJWCXL : STRID.ZZXLZ);
		this.write("lb_tzldxlxl3_xunluozhong", isOver ? STRID.XLWC : STRID.XLZ);
		this.write("lb_closing", isOver ? STRID.BCXLWC : STRID.XCSYSJ);
		UI_Tools.setBtnEnabled(this.collect, isOver);
		this.strip.redraw(getRewardList(patrol.rewardArr));
		// Compared before the redraw, which gives the log its new entries. The log jumps to its
		// near end only when the number of incomes has changed; other redraws leave the player's
		// scrolling alone.
		const isNews = patrol.rewardArr.length !== this.log.entries.length;
		this.log.redraw(patrol.rewardArr);
		if (isNews) this.log.offset = this.log.nearOffset;
		this.showTimes();
		// Redraws are frequent, so the old timer goes first: one at most is left running, and none
		// after the end.
		this.unschedule(this.scheduleCallFun);
		if (!isOver) this.schedule(this.scheduleCallFun, 1);
	}

	private showTimes(): void {
		const [left, toIncome] = [timeUntil(slot()?.finishTime), timeUntil(slot()?.incomeTime)];
		// Both lines depend on the patrol's end, so the income countdown hides with the other even
		// if its own time lies ahead.
		this.write("lb_tzldxlxl3_daojishi", ZhaoXianManager.convertTime(left)).visible = left > 0;
		this.write("lb_income_time", ZhaoXianManager.convertTime(toIncome)).visible = left > 0;
	}

	private readonly scheduleCallFun = (): void => {
		const isOver = timeUntil(slot()?.finishTime) <= 0;
		const isDue = timeUntil(slot()?.incomeTime) <= 0;
		// Counts ticks of one second. A due income at 0 or below sets it to 10 and asks; ten ticks
		// later it is at 0 again and the next question may go out, unless a message is still being
		// sent. Once the patrol is over, neither condition holds the question back.
		this.pauseLeft--;
		// The last income comes with the end, and no tick follows that could ask for it.
		if (isDue && (isOver || (this.pauseLeft <= 0 && !NetManager.sending))) {
			this.pauseLeft = PAUSE;
			this.askForIncomes();
		}
		if (isOver) this.updateInfo();
		else this.showTimes();
	};

	// ---- collecting

	private getAward(): void {
		// The request is sent from the popup's take button, so closing the popup collects nothing.
		SceneManager.getTopLayer().showXunLuoAwardListLayer(getRewardList(slot()?.rewardArr ?? []), () => {
			MSG_manorPatrol_getRewards.clientInfo = { manorId: manorPatrolArgs.manorId };
			MSG_manorPatrol_getRewards.send();
		});
	}

	override onmessage(reply: Net_Client): void {
		// No refusal texts are given here: the screen asks by itself, so a refusal brings no tip.
		if (this.isGranted(reply, MSG_ID_MANORPATROL_UPDATEREWARDS)) {
			MSG_manorPatrol_updateRewards.recv(reply);
			this.updateInfo();
		} else if (this.isGranted(reply, MSG_ID_MANORPATROL_GETREWARDS, REFUSALS)) {
			MSG_manorPatrol_getRewards.recv(reply);
			// The screen may have been left by the time this callback runs, and then it must not
			// switch layers again.
			receive(MSG_manorPatrol_getRewards.serverInfo.Rewards, () => this.running && this.onBack());
		}
	}
}
