/*
 * Runs the spring festival's screen: four tabs of goals, plus buttons for the exchange and the
 * gift notice. The tabs read their rows from the manager whenever asked, so each reply is stored
 * by recv before anything is redrawn. A claim goes straight to the server or first through a
 * pop-up where the player chooses, and both ways end in onClaimed. The rewards to show wait in
 * festivalArgs.rewardArr between request and reply, and showGain empties it.
 */
import { GETREWARDS_TYPE, ITEM_TYPE } from "#cfg/item-type";
import { bigImage_jieri_chunjie_webp, getIconPath, ui_huodong_jierihuodong1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { SPRINGACTIVITY_ID, SpringActivityManager, type SpringGoalRow } from "#model/festival/spring-activity-manager";
import { momentOf } from "#model/moment";
import {
	MSG_RESULT_SPRINGACTIVITY,
	MSG_SpringActivity_exchange,
	MSG_SpringActivity_info,
	MSG_SpringActivity_reward,
} from "#msg/festival";
import { CHOOSEREWARD_OPENTYPE } from "#ui/bag/args";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { EventScreen, type EventTab } from "#ui/widgets/event-screen";
import { onReply } from "#utils/replies";
import { festivalArgs } from "./args";
import { SpringGoalPage } from "./spring-goal-page";

const { ERROR, NOACTIVITY, HAVEGET, COSTNOTENOUGH, TIMESNOTENOUGH } = MSG_RESULT_SPRINGACTIVITY;
/**
 * Each of these tables maps the result codes of one request to the text for the player, and goes
 * to onReply with the handler. The same code can read differently: ERROR has its own text in each.
 */
const INFO_REFUSALS = { [ERROR]: STRID.HQHDXT, [NOACTIVITY]: STRID.HDBCZ };
const CLAIM_REFUSALS = { [ERROR]: STRID.LQSBT, [NOACTIVITY]: STRID.HDBCZ, [HAVEGET]: STRID.JLYLQ };
const EXCHANGE_REFUSALS = {
	[ERROR]: STRID.DHSB,
	[NOACTIVITY]: STRID.HDBCZ,
	[COSTNOTENOUGH]: STRID.DJUBZ,
	[TIMESNOTENOUGH]: STRID.DHCSBZ,
};

/** In the order of their numbers. */
const LADDERS = [
	[STRID.JR_DENGLU, "loginArr", "login"],
	[STRID.JR_DANCHONG, "singlePayArr", "singlePay"],
	[STRID.JR_LEICHONG, "totalPayArr", "totalPay"],
	[STRID.JR_MUBIAO, "functionArr", "function"],
] as const;

/**
 * Sent where a chosen reward would go, for rows that give all their rewards.
 */
const TAKE_ALL = 0;

function monthDayHour(time = ""): number[] {
	const { month, day, hour } = momentOf(time);
	return [month, day, hour];
}

/** The spring festival: four ladders of goals. Its exchange and its gift notice open above it. */
export class SpringActivityMainLayer extends EventScreen {
	private readonly host = SceneManager.getTopLayer();
	/**
	 * The arrow looks up onExchanged at the tap. That field is set further down, so its value
	 * could not be passed here directly.
	 */
	private readonly exchange = this.onButton("btn_hdjrhd1_jieriduihuan", () =>
		this.host.showSpringActivityExchangeLayer(this.onExchanged),
	);
	private readonly everyone = this.onButton("btn_hdjrhd1_renrenyouli", () =>
		this.host.showSpringActivityEveryoneGift(),
	);

	constructor() {
		const look = { head: bigImage_jieri_chunjie_webp, extras: ui_huodong_jierihuodong1_json };
		super(
			{ ...look, title: STRID.JR_CHUNJIE, tabName: "btn_hdjrhd1_huodong" },
			LADDERS.map(([caption, list, dot], i): EventTab => {
				// A function and not a list, so that the tab sees the goals as they stand after
				// the latest reply.
				const rows = (): SpringGoalRow[] => SpringActivityManager.goals()[list];
				// The first row speaks for the whole tab. An empty ladder has no hint and no icon.
				const shown = () => rows()[0]?.showInfo;
				return {
					caption,
					// The ladder numbers start at 1 and i at 0, so the order of LADDERS decides
					// which page is treated as the logins.
					page: () => new SpringGoalPage(i + 1 === SPRINGACTIVITY_ID.LOGIN, rows, (row) => this.onGet(row)),
					hint: () => shown()?.tipsdazi,
					icon: () => (shown() ? getIconPath(shown()?.icon ?? "") : undefined),
					hasDot: () => SpringActivityManager.getSpringActivityRedDotInfo(SpringActivityManager.goals())[dot],
				};
			}),
		);
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIP);
		super.onEnter();
	}

	// ---- drawing

	protected timeLine(): string {
		const { starttime, endtime } = SpringActivityManager.serverData;
		// The text takes six numbers: month, day and hour of the start, then of the end. Without a
		// start time the line stays empty.
		return starttime ? makeStr(STRID.YRSYRS, ...monthDayHour(starttime), ...monthDayHour(endtime)) : "";
	}

	protected override drawExtras(): void {
		// Both buttons stay hidden until the server says otherwise.
		const { isholidayexchange = false, isholidaydrop = false } = SpringActivityManager.serverData;
		this.exchange.visible = isholidayexchange;
		this.everyone.visible = isholidaydrop;
		const canExchange = SpringActivityManager.isSpringExchangeShowRedDot(SpringActivityManager.exchanges());
		UI_Tools.showRedDotAction(this.exchange, canExchange);
		// The exchange may be open above this screen, so it is brought up to date with every
		// drawing; when it is not there, nothing happens.
		this.host.springActivityExchangeLayer?.updateAfterRecv();
	}

	// ---- requests

	protected sendInfo(): void {
		const heard = onReply<"3024">((reply) => {
			MSG_SpringActivity_info.recv(reply);
			this.redraw();
		}, INFO_REFUSALS);
		MSG_SpringActivity_info.send(heard);
	}

	private onGet({ activityType, functionId, limit, getType, rewardsArr }: SpringGoalRow): void {
		if (getType === GETREWARDS_TYPE.GETALL) {
			// Kept before the request goes out, because the reply handler takes what it shows from
			// here.
			festivalArgs.rewardArr = rewardsArr;
			MSG_SpringActivity_reward.send(activityType, functionId, limit, TAKE_ALL, this.onClaimed);
			return;
		}
		// Copies just the three fields the chooser gets; a reward without a number counts as one.
		const things = rewardsArr.map(({ type, id, num = 1 }) => ({ type, id, num }));
		const goal = { activityType, functionId, limit };
		this.host.showChooseRewardLayer(things, CHOOSEREWARD_OPENTYPE.SPRINGACTIVITY_REWARD, goal, this.onClaimed);
	}

	private readonly onClaimed = onReply<"3025">((reply) => {
		MSG_SpringActivity_reward.recv(reply);
		// Drawn with places kept, so the claimed row does not jump away under the player's finger.
		// The callback in showGain draws once more.
		this.redraw(true);
		this.showGain();
	}, CLAIM_REFUSALS);

	private readonly onExchanged = onReply<"3026">((reply) => {
		MSG_SpringActivity_exchange.recv(reply);
		// Unlike a claim, an exchange also spends items, so their type goes along as paid.
		this.showGain([ITEM_TYPE.ITEM]);
	}, EXCHANGE_REFUSALS);

	private showGain(paid: readonly number[] = []): void {
		receive(festivalArgs.rewardArr, () => this.redraw(true), paid);
		// A new array replaces the old one. Emptying the old one in place would also empty the
		// list that receive was just given.
		festivalArgs.rewardArr = [];
	}
}
