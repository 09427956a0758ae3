import { LAYER_ID } from "#cfg/layer-id";
import type { kxBattleOrder, response4004, roadInfo } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { isShown, Node } from "#kit";
import { offerSignIn } from "#model/activity/sign-in";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { GuideManager } from "#model/guide/guide-manager";
import { IdleManager } from "#model/idle/idle-manager";
import { unshownRewards } from "#model/idle/unshown-rewards";
import { getTypeListByStr } from "#model/items";
import { accountNow, perAccount } from "#model/per-account";
import { ports } from "#model/ports";
import { MSG_level_info, MSG_level_offline_record, MSG_level_online } from "#msg/idle";
import { type ErrorCallback, MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** What the loop tells its screen. */
export interface LoopScreen {
	/** The player's record has been read anew. */
	initData(): void;
	/** A countdown begins: to the next event, or, when the server has failed, to the next try. */
	beginCountdown(seconds: number, isRetry: boolean): void;
	showCountdown(seconds: number): void;
	StartEventFight(report: kxBattleOrder, reward: string): void;
}

/** Seconds before a request is sent again: twice as long after each failure, up to the longest. */
const pauseAfter = (failures: number): number => Math.min(2 ** failures, 30);
/** One lost request is not worth a word. */
const TOLD_AT = 2;

/** Seconds between two looks whether a report is still being read. */
const REPORT_CHECK = 0.5;
/** After a shorter time away, in milliseconds, the names of what was won tell enough. */
const WORTH_A_REPORT = 10 * 60_000;

const EVENTCITY = String(ROLE_FLAG.EVENTCITY);
/** An event that is won may have passed a stage. */
const PROGRESS = `${EVENTCITY},${ROLE_FLAG.CITY}`;

/** Kinds of things that the server may have paid for an event whose answer was lost. */
const unread = perAccount(() => new Set<number>());

/** Reads anew, and silently, the parts of the record that a reward has changed, and those that lost answers may have. */
function refreshFor(reward: string, heard?: () => void, failed?: () => void): void {
	const missed = [...unread()];
	const kinds = new Set([...getTypeListByStr(reward), ...missed]);
	const read: ReplyCallback<"1101"> = (_reply, stateCode) => {
		// Not what has been missed since: this answer may be older.
		if (stateCode === MSG_STATE_OK) for (const kind of missed) unread().delete(kind);
		heard?.();
	};
	SceneManager.UpdateRoleBaseInfoByTypelist([...kinds], read, PROGRESS, failed, true);
}

/**
 * The patrol's round: ask how the road stands, count down, fetch the event's fight, and ask again. It is always at one
 * step, which waits for an answer or counts down; a step that begins ends the one before.
 */
export class IdleLoop extends Node {
	curRoadInfo: roadInfo | undefined;
	/** Whole seconds left on the countdown. */
	roradTime = 0;
	/** The app is in the background. */
	isHide = false;

	private step = 0;
	private whenDue = (): void => {};
	/** Requests in a row that came to nothing. */
	private failures = 0;
	/** The player knows that the server does not answer. */
	private isTold = false;
	/** A report is being asked for, and will be until it comes. */
	private isReportDue = false;

	constructor(private readonly screen: LoopScreen) {
		super();
	}

	// ---- the report of the time away

	/** Starts the round whatever comes of it. `isArrival`: where there is nothing to report, a guide or the sign-in follows. */
	askOfflineReport(isArrival: boolean): void {
		if (SceneManager.getCurLayerId() === LAYER_ID.FBFRIENDS) return;
		const isCurrent = this.beginStep();
		this.askReport(isShown(this) ? 0 : 1, () => isCurrent() && this.UpdateItemList(), isArrival);
	}

	private readonly askAfterReport = (): void => this.askReport(1);

	/** Only the first try shows that it waits; behind another screen nobody would know for what. */
	private askReport(failures: number, then = (): unknown => null, isArrival = false): void {
		this.isReportDue = true;
		// The server pays as it answers, and only one report can be read at a time.
		if (isReading()) {
			then();
			return this.scheduleOnce(this.askAfterReport, REPORT_CHECK);
		}
		const failed = (): void => {
			then();
			this.scheduleOnce(() => this.askReport(failures + 1), pauseAfter(failures + 1));
		};
		const heard: ReplyCallback<"4004"> = (reply, stateCode) => {
			if (stateCode !== MSG_STATE_OK) return failed();
			this.isReportDue = false;
			then();
			showReport(reply, isArrival);
		};
		const lost: ErrorCallback = (why) => {
			// A try that is not silent has told the player, and puts the record in doubt by itself.
			if (failures === 0) this.isTold = true;
			// The server may have paid.
			else if (why !== "abort") ports.doubtRecord();
			failed();
		};
		MSG_level_offline_record.send(heard, lost, failures > 0);
	}

	/** Events have also ended while a fight filled the window or the line was down. */
	private fetchMissed({ guajicoin = 0, guajiexp = 0, eventrewardy = "" }: roadInfo): void {
		const isMissing = IdleManager.getRewardString(guajicoin, guajiexp, eventrewardy) !== "";
		if (isMissing && !this.isReportDue) this.askReport(1);
	}

	// ---- the round

	UpdateItemList(): void {
		const { heard, failed } = this.awaitAnswer(() => this.UpdateItemList());
		const read = heard(() => {
			this.screen.initData();
			this.askInfo((road) => this.updateEventNum(road));
		});
		SceneManager.UpdateRoleBaseInfo(EVENTCITY, read, failed, true);
		if (unread().size > 0) refreshFor("");
	}

	private askInfo(then: (road: roadInfo) => void): void {
		const { heard, failed } = this.awaitAnswer(() => this.askInfo(then));
		MSG_level_info.send((reply, stateCode) => {
			const road = stateCode === MSG_STATE_OK ? reply?.roadinfo[0] : undefined;
			if (!road) return failed();
			heard(() => {
				this.fetchMissed(road);
				then(road);
			})();
		}, failed);
	}

	private updateEventNum(road: roadInfo): void {
		this.curRoadInfo = road;
		const left = Math.trunc((Number(road.eventendtime) - Number(road.systemtime)) / 1000) || 0;
		this.countDown(left - 1, false, () => this.EventEndCallback());
	}

	/** Fetches the fight of the event that has ended. */
	EventEndCallback(): void {
		const reward = this.curRoadInfo?.eventrewardn ?? "";
		let again = (): void => this.EventEndCallback();
		const { heard, failed, isCurrent } = this.awaitAnswer(() => again());
		const lost = (): void => {
			for (const kind of getTypeListByStr(reward)) unread().add(kind);
			// It may have been fought, and the next one gives something else.
			again = () => this.afterEvent("");
			failed();
		};
		MSG_level_online.send((reply, stateCode) => {
			if (stateCode !== MSG_STATE_OK) return failed();
			const report = reply?.battleOrderTower;
			if (report?.result === BATTLE_RESULT.WON) unshownRewards.keep(reward);
			if (report && this.alive) this.screen.StartEventFight(report, reward);
			// The server has paid, whoever has taken over meanwhile.
			if (!isCurrent()) refreshFor(reward);
			heard(() => this.afterEvent(reward))();
		}, lost);
	}

	private afterEvent(reward: string): void {
		this.askInfo((road) => this.OnUpdateInfo(road, reward));
	}

	/** Goes on from a new state of the road, after something that gave this reward. */
	OnUpdateInfo(road: roadInfo, reward = ""): void {
		const { heard, failed } = this.awaitAnswer(() => this.afterEvent(reward));
		const read = heard(() => {
			this.updateEventNum(road);
			this.screen.initData();
		});
		refreshFor(reward, read, failed);
	}

	// ---- steps

	/** Gives a test of whether the round is still at this step. */
	private beginStep(): () => boolean {
		const step = ++this.step;
		this.unschedule(this.updateEventFightTime);
		return () => this.alive && this.step === step;
	}

	/** A step that waits for the server. What comes for a step that is over does nothing; a failure leads to `again`. */
	private awaitAnswer(again: () => void) {
		const isCurrent = this.beginStep();
		const heard = (then: () => void) => (): void => {
			if (!isCurrent()) return;
			this.failures = 0;
			this.isTold = false;
			then();
		};
		const failed = (): void => {
			if (!isCurrent()) return;
			if (++this.failures >= TOLD_AT && !this.isTold) {
				this.isTold = true;
				UI_Tools.showTips(STRID.XLWLZD);
			}
			this.countDown(pauseAfter(this.failures), true, again);
		};
		return { heard, failed, isCurrent };
	}

	private countDown(seconds: number, isRetry: boolean, whenDue: () => void): void {
		this.beginStep();
		this.roradTime = seconds;
		this.whenDue = whenDue;
		this.schedule(this.updateEventFightTime, 1);
		this.screen.beginCountdown(seconds, isRetry);
	}

	private readonly updateEventFightTime = (): void => {
		if (this.roradTime > 0) return this.screen.showCountdown(--this.roradTime);
		this.unschedule(this.updateEventFightTime);
		// Coming back from the background starts the round anew.
		if (!this.isHide) this.whenDue();
	};
}

/** A report or the news of a new level, or what a guide points at: the next report would cover it. */
function isReading(): boolean {
	const host = SceneManager.getTopLayer();
	return host.isShowGameReport || Boolean(host.levelUp?.running) || GuideManager.isGuiding();
}

/** On the clock of the pop-ups' host: a fight that keeps the report back ends the patrol that has asked for it. */
function whenFree(act: () => void): void {
	const host = SceneManager.getTopLayer();
	const account = accountNow();
	// What the player waits for may be a fight, with which all pop-ups end.
	const isFree = SceneManager.isGame && SceneManager.getCurLayer() && !host.connectingLayer.parent && !isReading();
	if (isFree) act();
	else host.scheduleOnce(() => account === accountNow() && whenFree(act));
}

function showReport(reply: response4004 | undefined, isArrival: boolean): void {
	const record = reply?.guajirecord;
	if (!record) return goOn(isArrival);
	const { rewardcoin = 0, rewardexp = 0, eventreward = "", offtime } = record;
	refreshFor(eventreward);
	whenFree(() => {
		if (Number(offtime) >= WORTH_A_REPORT) {
			// Whoever comes back after so long has had his rest.
			GuideManager.endRest();
			return SceneManager.getTopLayer().showGameReportLayer(reply, true);
		}
		SceneManager.ShowRewardList(IdleManager.getRewardString(rewardcoin, rewardexp, eventreward));
		goOn(isArrival);
	});
}

/** Whoever has looked away for a moment goes on where he was. */
function goOn(isArrival: boolean): void {
	if (!isArrival) return;
	GuideManager.checkPlayGuide();
	offerSignIn();
}
