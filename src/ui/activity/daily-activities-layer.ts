/*
 * One page class serves many activities: the activity's id picks a `Kind` from a table, and the
 * goals of that id supply the rows. `updateInfo` fetches the goals, keeps them and redraws the
 * list, which turns each row into a claim through `describe`. A tap on a claim goes either
 * straight to the `send` of the kind or to a pop-up where the player chooses a reward. The
 * pop-up's reply goes to the callback of the hub, which then calls `updateInfo` on the open page.
 */
import { GETREWARDS_TYPE } from "#cfg/item-type";
import { makeStr, STRID } from "#cfg/texts";
import { ActivityType } from "#model/activity/activity-type";
import { type ActivityGoalRow, getActivityInfoById } from "#model/activity/goals";
import { VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import {
	MSG_Activity_Fight_Rev,
	MSG_GongNengActivity_Award,
	MSG_LeiChong_Award,
	MSG_RedTankLogin_Award,
	MSG_SevenDayLogin_Award,
	MSG_Vip_ChongZhi_Award,
} from "#msg/activity-claims";
import type { ReplyCallback } from "#net/net";
import { CHOOSEREWARD_OPENTYPE } from "#ui/bag/args";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { BannerPage } from "./banner-page";
import type { Setting } from "./game-activity";

interface Kind {
	/** The claim of a row that gives all its rewards. */
	send(row: ActivityGoalRow, callback: ReplyCallback): void;
	/** How a row with a choice is claimed: a value of `CHOOSEREWARD_OPENTYPE`. */
	openType?: number;
	/** The way to a goal that is not reached; null where only time leads there. */
	go?: string | null;
	/** A row's limit in its title. */
	target?(limit: number): string;
	/** Its rows count the claims that are left. */
	countsDown?: boolean;
}

const money = (amount: number | string): string => makeStr(STRID.RMBN, amount);

/** Any amount between two prices counts as the lower one. */
function singleRecharge(price: number): string {
	// If the price spans a range, both ends are shown: a `min` of 30 and a `max` of 97 give "30",
	// the joining text, then "97", all inside the money text. If they are equal, the price stands
	// alone.
	const { min, max } = VipChongZhiManager.getRechargeExtentByPayValue(price);
	return money(min === max ? price : `${min}${STRID.YZ}${max}`);
}

/**
 * Serves every id that `KINDS` lacks. It claims by the row's `limit`, whereas the other kinds send
 * its `id`.
 */
const OF_FEATURE: Kind = { send: ({ limit }, callback) => MSG_GongNengActivity_Award.send(limit, callback) };

const KINDS: Readonly<Record<number, Kind>> = {
	[ActivityType.ACTIVITY_ZHANLITISHENG]: { send: ({ id }, callback) => MSG_Activity_Fight_Rev.send(id, callback) },
	[ActivityType.ACTIVITY_QITIANDENGLU]: {
		send: ({ id }, callback) => MSG_SevenDayLogin_Award.send(id, 0, callback),
		openType: CHOOSEREWARD_OPENTYPE.SEVENDAYLOGIN,
		go: null,
	},
	[ActivityType.ACTIVITY_HONGJIANGDENGCHANG]: {
		send: ({ id }, callback) => MSG_RedTankLogin_Award.send(id, 0, callback),
		openType: CHOOSEREWARD_OPENTYPE.REDTANKLOGIN,
		go: null,
	},
	[ActivityType.ACTIVITY_DANCHONGSONGLI]: {
		send: ({ activityType = 0, id, limit }, callback) => MSG_Vip_ChongZhi_Award.send(activityType, id, limit, callback),
		go: STRID.QCZ,
		target: singleRecharge,
		countsDown: true,
	},
	[ActivityType.ACTIVITY_LEICHONGSONGLI]: {
		send: ({ activityType = 0, id, limit }, callback) => MSG_LeiChong_Award.send(activityType, id, 0, limit, callback),
		openType: CHOOSEREWARD_OPENTYPE.LEICHONGREWARDS,
		go: STRID.QCZ,
		target: money,
	},
};

/** Every activity that is a list of goals. */
export class DailyActivitiesLayer extends BannerPage {
	/**
	 * These fields are set only after the constructor of `BannerPage` has returned, so nothing
	 * that it calls may use them.
	 */
	private readonly kind = KINDS[this.id] ?? OF_FEATURE;
	private readonly list = claimList<ActivityGoalRow>(this.body, (row) => this.describe(row));
	private activityInfo = getActivityInfoById(this.id);

	constructor(setting: Setting) {
		super(setting, "denghui");
	}

	/**
	 * Drawing comes first, so that `present` gets the entries of this visit. A mere update calls
	 * `updateInfo` alone and does not present the list again.
	 */
	override myOnEnter(): void {
		this.updateInfo();
		this.list.present(this.list.entries);
	}

	updateInfo(): void {
		// Has to be renewed before the list is redrawn, because `describe` takes the condition and
		// the jump from this field and not from the row.
		this.activityInfo = getActivityInfoById(this.id);
		const { title, activityOverTime, listInfo } = this.activityInfo;
		this.write("lb_hdrchd1_biaoti", title);
		this.tellEnd(activityOverTime);
		this.list.redraw(listInfo);
		// Sorts a copy, so the list on screen keeps its own order. Limits of 30, 10 and 20 hand
		// over the rewards of 10 first and those of 30 last.
		this.prize.showBest(listInfo.toSorted((one, other) => one.limit - other.limit).flatMap((row) => row.rewardArr));
	}

	private describe(row: ActivityGoalRow): Claim {
		const { limit, rewardArr, chooseType, state, progress } = row;
		const { condition, jumpTo } = this.activityInfo;
		// Defaults stand in for undefined only: a kind that leaves `go` out gets the usual words,
		// while null stays null and the claim below gets neither `go` nor `words`. A progress that
		// counts down replaces the note about the choice, since it is spread in later.
		const { go = STRID.QIANWANG, target = UI_Tools.getNumString, countsDown } = this.kind;
		return {
			title: condition === STRID.LJDLT2 && limit === 1 ? STRID.DLYT : condition.replace("#", target(limit)),
			note: chooseType === GETREWARDS_TYPE.CHOOSEONE ? makeStr(STRID.NXY, rewardArr.length) : "",
			...(progress && (countsDown ? { note: makeStr(STRID.HKWC, ...progress) } : { progress })),
			rewards: rewardArr,
			state,
			claim: () => this.onClaim(row),
			...(go && { go: () => GoToAnywhere.go(jumpTo), words: { go } }),
		};
	}

	private onClaim(row: ActivityGoalRow): void {
		const { id, activityType = 0, limit, rewardArr, chooseType } = row;
		const { send, openType } = this.kind;
		// A row with a choice is still sent directly if its kind has no `openType`, for then no
		// pop-up could claim it.
		if (chooseType !== GETREWARDS_TYPE.CHOOSEONE || !openType)
			return this.claim(rewardArr, (callback) => send(row, callback));
		// Here `id` is the reward's and hides the row's. A reward without a number is passed on
		// with 0.
		const things = rewardArr.map(({ type, id, num = 0 }) => ({ type, id, num }));
		// The row's id goes in twice, as `day` and as `activityId`.
		const info = { day: id, activityId: id, activityType, limit };
		SceneManager.getTopLayer().showChooseRewardLayer(things, openType, info, this.setting.messageCallback);
	}
}
