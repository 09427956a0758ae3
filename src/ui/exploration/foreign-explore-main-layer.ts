/*
 * Runs the frontier screen: it asks the server for the state, draws points, caravan and allowance
 * from it, and sends the dispatch, refresh and claim requests. The state lives in
 * MSG_foreignExplore_info.serverInfo, where each answer is first taken in by recv. After that
 * updateInfo redraws, in most cases once afterRefresh has brought the player's record up to date.
 * Refused requests lead to a quiet new question, and so does the minute's look-out while a team is
 * away.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tiaozhan_yizutanxian1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, pt } from "#kit";
import { DataManager } from "#model/data-manager";
import {
	allowanceOf,
	type ExplorePoint,
	getCityHoldInfo,
	getCityInfo,
	type HeldPoint,
	hasStaleExplorers,
} from "#model/exploration/state";
import { getTypeListByStr } from "#model/items";
import {
	MSG_foreignExplore_dispatch,
	MSG_foreignExplore_info,
	MSG_foreignExplore_refresh,
	MSG_foreignExplore_reward,
	MSG_RESULT_FOREIGNEXPLORE as RESULT,
} from "#msg/exploration";
import type { ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { Strip } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { CELL_WIDTH, UI_exploreCityCell } from "./explore-city-cell";
import { UI_exploreCityWidget } from "./explore-city-widget";

/**
 * The numbers of the icon panels in the layout; the first place shows the first point of the
 * state.
 */
const PLACES = [1, 2, 3, 4, 5, 6];
/** Seconds in which the caravan moves on to a new team. */
const MOVE_TIME = 0.4;
/** Seconds between two questions whether a team has come home. */
const LOOK_OUT = 60;

/**
 * One table for all four kinds of answer.
 */
const REFUSALS = {
	[RESULT.ERROR]: STRID.SJYC,
	[RESULT.DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[RESULT.LEVELLIMIT]: STRID.DJIBZT,
	[RESULT.NOTDISPATCHTIME]: STRID.BNTX,
	[RESULT.HAVEHOLD]: STRID.YBZL,
	[RESULT.NOTREWARDTIME]: STRID.BNLJ,
	[RESULT.NODISPATCHCOUNT]: STRID.TXCHBZ,
	[RESULT.NOREFRESHCOUNT]: STRID.SXCSYD,
};

/**
 * Read through a function each time, so no caller keeps an outdated state.
 */
const state = () => MSG_foreignExplore_info.serverInfo;
/**
 * Having exactly the price is enough.
 */
const isTooDear = (): boolean => allowanceOf(state()).price > DataManager.roleBaseInfo.ingot;

/** The frontier: six points to send teams to, and below them the caravan of those that were sent. */
export class ForeignExploreMainLayer extends PlaceScreen {
	/**
	 * The widgets are made once and refilled by index in updateInfo.
	 */
	private readonly cityList = PLACES.map((place) =>
		find(this.ui, `img_tzyztx2_1_icon${place}`, Panel).addChild(new UI_exploreCityWidget((one) => this.onPoint(one))),
	);
	private readonly tableView_holdCity = new Strip<HeldPoint>(
		find(this.ui, "slv_tzyztx3_1_icon", Panel),
		CELL_WIDTH,
		() => new UI_exploreCityCell((held) => this.onHeld(held)),
	);
	private readonly refresh = this.onButton("btn_tzyztx3_1_shuaxin", () => this.onRefresh());
	/** The state as it was drawn last. */
	private drawn = "";

	constructor() {
		super({
			layout: ui_tiaozhan_yizutanxian1_json,
			title: STRID.YZTXBT,
			topInfo: UI_TopInfoPanel.TYPE.VIP,
			helpId: HELP_ID.FOREIGNEXPLORE,
		});
		this.hideChatButton();
		this.tableView_holdCity.name = "list";
		this.write("lb_tzyztx2_1_tishi", STRID.PQLJSJ);
		find(this.ui, "panel_sky", Panel).addChild(UI_Tools.createNewUIAnimation("yizu_yun")).play(0);
		// Off until the first allowance is drawn, as the refreshes left are not known before.
		UI_Tools.setBtnEnabled(this.refresh, false);
		// The price's colour depends on the player's ingots, so a change of the record redraws the
		// allowance. Before the first answer there is no exploreshow, and nothing is drawn.
		followRecord(this, () => state().exploreshow && this.showAllowance());
		this.schedule(() => this.lookOut(), LOOK_OUT);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
	}

	/**
	 * onInfo is assigned further down; the arrow function reads it only when a question is sent.
	 */
	private readonly ask = keepAsking(this, () => MSG_foreignExplore_info.send(this.onInfo));

	private lookOut(): void {
		// Asks only while some team is neither ready nor claimed, since no other has a return to
		// wait for.
		if (getCityHoldInfo(state().exploreown).some(({ canReward, haveReward }) => !canReward && !haveReward))
			this.ask.quietly();
	}

	// ---- drawing

	private updateInfo(): void {
		// Answers may arrive after the player has left the screen.
		if (!this.running) return;
		// Kept as text so that onInfo can tell whether a later answer differs from what is on the
		// screen.
		this.drawn = JSON.stringify(state());
		const points = getCityInfo(state().exploreshow);
		const held = getCityHoldInfo(state().exploreown);
		// With fewer points than places the rest get undefined and hide.
		for (const [at, widget] of this.cityList.entries()) widget.initData(points[at]);
		this.tableView_holdCity.redraw(held);
		find(this.ui, "panel_nobody", Panel).visible = held.length === 0;
		this.showAllowance();
		const { dispatchesLeft, refreshesLeft } = allowanceOf(state());
		// every is true for an empty list, so the length is tested as well. The hint to refresh
		// comes only if a refresh and a dispatch are both left.
		const areAllHeld = points.length > 0 && points.every(({ isHold }) => isHold);
		if (areAllHeld && dispatchesLeft > 0 && refreshesLeft > 0) UI_Tools.showTips(STRID.TSSX);
	}

	/** What the player may still do today, and what a refresh costs him. */
	private showAllowance(): void {
		const { dispatchesLeft, refreshesLeft, price, free, freeLeft } = allowanceOf(state());
		this.write("lb_tzyztx1_kepaiqian2", makeStr(STRID.GGG, dispatchesLeft));
		this.write("lb_tzyztx3_1_cishu", makeStr(STRID.NCI, refreshesLeft));
		UI_Tools.setBtnEnabled(this.refresh, refreshesLeft > 0);
		// At price 0 the label with the free refreshes is shown, otherwise the panel with the
		// cost.
		this.write("lb_tzyztx3_1_shuaxin1", makeStr(STRID.MFSX, `${freeLeft}/${free}`)).visible = price === 0;
		this.write("lb_tzyztx3_1_huafei", price).color = UI_Tools.priceColor(isTooDear());
		find(this.ui, "pl_tzyztx3_1_shuaxin2", Panel).visible = price > 0;
	}

	/** The newest team is the last of those that are not claimed: the caravan moves on to it, and it grows. */
	private showNewTeam(): void {
		const list = this.tableView_holdCity;
		const index = list.entries.findLastIndex(({ haveReward }) => !haveReward);
		// The offset at which the cell ends at the right edge. In a list 536 wide, index 5 gives
		// 536 - 6 * 134 = -268; a cell that fits without scrolling gives 0.
		const end = Math.min(0, list.width - (index + 1) * CELL_WIDTH);
		// Far enough for its cell to be there.
		list.offset = pt(end + CELL_WIDTH - 1, 0);
		if (end < 0) list.glideTo(pt(end, 0), MOVE_TIME);
		const cell = list.cellAtIndex(index);
		// The wagon waits for the glide to finish, or grows at once if there is none.
		if (cell instanceof UI_exploreCityCell) cell.growAfter(end < 0 ? MOVE_TIME : 0);
	}

	// ---- taps

	private onPoint(point: ExplorePoint): void {
		if (state().iscanexplore !== 1) return UI_Tools.showTips(STRID.BNTX);
		SceneManager.getTopLayer().showTopExploreDispatchHeroLayer(point, this.onDispatched);
	}

	private onHeld(held: HeldPoint): void {
		// A team that is not ready opens the dispatch window, with true as the mark for a team
		// already sent. A ready one is claimed.
		if (!held.canReward)
			return SceneManager.getTopLayer().showTopExploreDispatchHeroLayer(held, this.onDispatched, true);
		// The claim is sent by seqId; the city is noted here because onClaimed needs it for the
		// rewards window.
		MSG_foreignExplore_reward.clientInfo = { cityId: held.cityId };
		MSG_foreignExplore_reward.send(held.seqId, this.catchingUp(this.onClaimed));
	}

	private onRefresh(): void {
		// The server's permission is tested before the price, so a player who may not explore is
		// not told about ingots.
		if (state().iscanexplore !== 1) return UI_Tools.showTips(STRID.BNTX);
		if (isTooDear()) return UI_Tools.showTips(STRID.YBAOBT);
		MSG_foreignExplore_refresh.send(this.catchingUp(this.onRefreshed));
	}

	// ---- replies

	/** A refusal mostly means that the screen is behind the server's day or hour, so it asks again. */
	private catchingUp<Id extends "5302" | "5303" | "5304">(hear: ReplyCallback<Id>): ReplyCallback<Id> {
		// The wrapped handler runs first and deals with the answer; only then is a code other than
		// OK followed by the new question.
		return (reply, stateCode, msgId) => {
			hear(reply, stateCode, msgId);
			if (stateCode !== RESULT.OK) this.ask.quietly();
		};
	}

	private readonly onInfo = onReply<"5301">((reply) => {
		// recv must come before the comparison, as it is what changes the state.
		MSG_foreignExplore_info.recv(reply);
		// The look-out mostly hears nothing new, and gives no hint again.
		if (JSON.stringify(state()) !== this.drawn) this.updateInfo();
		// Stale explorers mean that the heroes' record lags behind, so it is fetched again.
		if (hasStaleExplorers(state())) afterRefresh([ITEM_TYPE.TANK]);
	}, REFUSALS);

	/**
	 * Wrapped once here, because both onPoint and onHeld hand it to the window.
	 */
	private readonly onDispatched = this.catchingUp(
		onReply<"5302">((reply) => {
			MSG_foreignExplore_dispatch.recv(reply);
			// The order matters: the caravan must hold the new team before showNewTeam can look
			// for it. updateInfo guards itself against a closed screen, showNewTeam does not.
			afterRefresh([ITEM_TYPE.TANK], () => {
				this.updateInfo();
				if (this.running) this.showNewTeam();
			});
		}, REFUSALS),
	);

	private readonly onRefreshed = onReply<"5303">((reply) => {
		MSG_foreignExplore_refresh.recv(reply);
		// Without stale explorers the list of records is empty, but redrawing and message still
		// hang on the same callback.
		afterRefresh(hasStaleExplorers(state()) ? [ITEM_TYPE.TANK] : [], () => {
			this.updateInfo();
			UI_Tools.showTips(STRID.SXCG);
		});
	}, REFUSALS);

	private readonly onClaimed = onReply<"5304">((reply) => {
		// Read before the refresh starts, since another claim could overwrite clientInfo until the
		// callback runs.
		const { cityId } = MSG_foreignExplore_reward.clientInfo;
		MSG_foreignExplore_reward.recv(reply);
		// The kinds of reward decide which records are fetched, and the rewards window opens after
		// that.
		afterRefresh(getTypeListByStr(reply.rewardstr ?? ""), () => {
			this.updateInfo();
			SceneManager.getTopLayer().showTopExploreGetRewardsLayer(cityId);
		});
	}, REFUSALS);
}
