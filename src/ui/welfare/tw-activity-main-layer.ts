/*
 * Shows the running recharge and spending events, with a bar of titles above the tiers or the
 * ranking of one of them. Titles and details live in `TWActivityManager`, filed by place;
 * `selected` is the lit title and `shown` the detail that is drawn, and the two differ while an
 * answer is on its way. `select` draws a stored detail or asks for it, and the reply comes back
 * through `showLayer`. Payments, a caught-up record and a new day mark the stored details as
 * outdated and ask again, while the old content stays in view.
 */
import type { WelfareTitle } from "#cfg/messages.gen";
import { icon_ingot_png, ui_huodong_fulihuodong1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, ListView, listen, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { getItemListByStr } from "#model/items";
import { RECHARGE_ARRIVED } from "#model/recharge/vip-chong-zhi-manager";
import { DAY_TURNED, RECORD_CAUGHT_UP } from "#model/record/role-news";
import { type Detail, type Place, type Tier, TWACTIVITY_TYPE } from "#model/welfare/details";
import { hasEnded, TWActivityManager } from "#model/welfare/tw-activity-manager";
import { getServerNameByServerId } from "#msg/server-names";
import {
	MSG_Get_TWActivity_Info,
	MSG_Get_TWActivity_List,
	MSG_Get_TWActivity_Reward,
	MSG_RESULT_WELFARE,
} from "#msg/welfare";
import { MSG_STATE_OK } from "#net/net";
import { receive } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { hasPages } from "#ui/framework/window-shape";
import type { Claim } from "#ui/widgets/claim-row";
import { eventClaimRow } from "#ui/widgets/event-screen";
import { WELFARE_OVER } from "#ui/widgets/event-ways";
import { type RankLine, RankList } from "#ui/widgets/rank-list";
import { RowList } from "#ui/widgets/row-list";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { RoleAni } from "#utils/role-ani";
import { welfareArgs } from "./args";
import { TitleBar } from "./title-bar";
import { shownOf } from "./tw-rank-reward-layer";

/** Seconds for which the titles take no taps after the content has changed. */
const TITLES_REST = 0.5;
/** The own line of a player of whom the server says nothing. */
const UNPLACED = { rank: 99_999, amount: 0 };
/**
 * Claiming can fail in one more way than asking for a detail, so its reply has this wider table of
 * messages.
 */
const CLAIM_REFUSALS = { ...WELFARE_OVER, [MSG_RESULT_WELFARE.NOT_REACHED]: STRID.BMZLQ };

/** The events that the server sets up for recharging and spending: tiers to claim, or a ranking. */
export class TWActivityMainLayer extends PlaceScreen {
	private readonly bar = new TitleBar(find(this.ui, "slv_titles", ListView), (index) => this.onTitle(index));
	private readonly tiers = new RowList<Tier>(() => eventClaimRow((tier) => this.describeTier(tier)));
	private readonly ranks = new RankList<Place>(find(this.ui, "panel_ranks", Panel), (place) => this.lineOf(place));
	private readonly askDetail = keepAsking(this, () => this.sendDetail(), { gaveUp: () => this.backToShown() });
	private readonly askTitles = keepAsking(this, () =>
		MSG_Get_TWActivity_List.send(onReply((reply) => this.onTitles(reply))),
	);

	/** The title that is lit; its detail may still be on its way. */
	private selected = 0;
	/**
	 * Rows and rank lines read the event's id and type from here, so it has to be set before
	 * anything is drawn.
	 */
	private shown: { index: number; detail: Detail } | null = null;
	/**
	 * Off from the choice of a title until shortly after its detail is drawn, or until the screen
	 * falls back to what it showed before.
	 */
	private takesTitleTaps = true;

	constructor() {
		const topInfo = UI_TopInfoPanel.TYPE.VIP;
		super({ layout: ui_huodong_fulihuodong1_json, title: STRID.ZJM_FULI, topInfo, hasBack: false });
		this.hideChatButton();
		const box = find(this.ui, "panel_tiers", Panel);
		box.addChild(this.tiers).size = box.size;
		this.tiers.name = "list";
		const figure = find(this.ui, "panel_figure", Panel).addChild(new RoleAni("damuboshi", true));
		figure.scale = 0.8;
		figure.playWithIndex(0, true);
		// Does nothing as long as no detail is shown.
		this.onButton(
			"btn_rewards",
			() => this.shown && SceneManager.getTopLayer().showTopTWRewardsLayer(this.shown.detail),
		);
		// Its opener has asked for what it shows first.
		for (const news of [RECHARGE_ARRIVED, RECORD_CAUGHT_UP, DAY_TURNED]) listen(this, news, () => this.askAnew());
		hasPages(
			this,
			() => this.selected,
			(index) => this.bar.titles[index] && this.select(index),
		);
	}

	protected override onEnter(): void {
		super.onEnter();
		PayGuideManager.isGuidedWealActivity = true;
		// The screen is retained between visits, so the last visit's event has to be cleared
		// first.
		this.shown = null;
		this.draw();
		// Without stored titles the bar is still empty, so the reply finds no lit title and
		// `onTitles` goes on to `begin`.
		if (!TWActivityManager.hasAny()) return this.askTitles();
		this.begin();
		// A window of another shape may have come before the answer.
		if (!SceneManager.isLastLayer && !TWActivityManager.isInfoListOutdated()) return;
		// The flag is used up here, so that the next visit does not count as a return as well.
		SceneManager.isLastLayer = false;
		// Nobody has asked for whoever comes back, and what is paid elsewhere counts here. What is there stays meanwhile.
		this.askTitles.whenCaughtUp();
		if (this.shown) this.askDetail.whenCaughtUp();
		this.askAnew();
	}

	/** The bar keeps these titles until events come or go. */
	private begin(): void {
		this.bar.fill(TWActivityManager.getTitleInfoList());
		// Places past the end are not expected here: the opener's choice is taken as it is, and
		// the first title is the default.
		if (this.bar.titles.length > 0) this.select(welfareArgs.firstTitle);
		else {
			this.shown = null;
			this.draw();
			// Written after `draw`, which would otherwise blank the same label.
			this.write("lb_describe", STRID.FLHDZW);
		}
		// Cleared once it has been used, so the choice holds for one visit and the next begins at
		// the first title.
		welfareArgs.firstTitle = 0;
	}

	protected override onExit(): void {
		// With no titles left, a detail that arrives late finds no lit title and is stored without
		// being drawn.
		this.bar.fill([]);
	}

	// ---- drawing

	private showLayer(index: number, detail: Detail): void {
		// Compared before `shown` is replaced. When the same title is drawn again, for instance
		// after a claim, the lists keep their scroll position; another title starts afresh.
		const keepsPlace = this.shown?.index === index;
		this.shown = { index, detail };
		this.draw(keepsPlace);
		this.takesTitleTaps = false;
		// A second detail soon after the first starts the rest anew, instead of letting the first
		// timer end it early.
		this.unschedule(this.freeTitles);
		this.scheduleOnce(this.freeTitles, TITLES_REST);
	}

	private draw(keepsPlace = false): void {
		const detail = this.shown?.detail;
		// Compared with `true` and `false` outright, so that both panels are hidden when there is
		// no detail.
		find(this.ui, "panel_tiers", Panel).visible = detail?.isRanking === false;
		find(this.ui, "panel_ranking", Panel).visible = detail?.isRanking === true;
		this.write("lb_describe", detail?.activitydescribe ?? "");
		this.write("lb_time", detail ? timeOf(detail) : "");
		if (!keepsPlace) this.ranks.list.present([]);
		if (detail?.isRanking) this.drawRanking(detail);
		else this.tiers.present(detail?.tiers ?? [], keepsPlace);
	}

	private drawRanking({ activitytype, places, myRank }: Detail): void {
		this.write("lb_ranked", activitytype === TWACTIVITY_TYPE.EXPENSE_RANKING ? STRID.WJMXF : STRID.WJMCZ);
		// The own line is built like the others, with the name from the player's record and
		// placeholder values where the ranking says nothing of the player.
		this.ranks.showOwn(this.lineOf({ ...(myRank ?? UNPLACED), name: DataManager.roleBaseInfo.rolename, serverId: "" }));
		this.ranks.show(places);
	}

	private lineOf({ rank, amount, name, serverId }: Place): RankLine {
		// The extra rewards are added only from the event's threshold on. With a threshold of
		// 6480, an amount of 6480 shows up to 3 + 2 rewards, and 6479 shows up to 3.
		const { activityid = 0, extrareward = 0 } = this.shown?.detail ?? {};
		const { plain, extra } = shownOf(TWActivityManager.getRankInfoByRank(activityid, rank));
		return {
			rank,
			name,
			detail: getServerNameByServerId(serverId),
			score: makeStr(STRID.YYY, amount),
			scoreIcon: icon_ingot_png,
			rewards: amount >= extrareward ? [...plain, ...extra] : plain,
			isWide: true,
		};
	}

	private describeTier({ id, target, rewardstr, state, progressStr }: Tier): Claim {
		const { activityid = 0, activitytype } = this.shown?.detail ?? {};
		// Recharge tiers offer a way to the recharge screen; spending tiers have none.
		const isSpending = activitytype === TWACTIVITY_TYPE.TOTAL_EXPENSE;
		// After a claim both the detail and the titles are asked for again, since the tier's state
		// and the red dots may have changed.
		const claimed = onReply<"2474">(() => {
			this.askDetail();
			this.askTitles.quietly();
			receive(rewardstr);
		}, CLAIM_REFUSALS);
		return {
			title: `${isSpending ? STRID.HDQJXH : STRID.HDQJDB} ${target} ${STRID.YBAO}`,
			note: progressStr,
			rewards: getItemListByStr(rewardstr),
			state,
			claim: () => MSG_Get_TWActivity_Reward.send(activityid, id, claimed),
			go: isSpending ? undefined : () => SceneManager.getTopLayer().showVipRechargeLayer(),
			words: { go: STRID.QCZ },
		};
	}

	// ---- titles

	private onTitle(index: number): void {
		if (this.takesTitleTaps && index !== this.selected) this.select(index);
	}

	private select(index: number): void {
		this.selected = index;
		this.takesTitleTaps = false;
		this.bar.select(index);
		this.bar.reveal(index);
		// The store files details by place, and may have newer titles than the bar.
		const detail = TWActivityManager.getInfoByIdx(index);
		// A stored detail counts only if it belongs to the event in the bar at this place. After a
		// change in the list, the same index may stand for another event.
		if (!detail || detail.activityid !== this.bar.titles[index]?.activityid) return this.askDetail();
		this.showLayer(index, detail);
		// An outdated detail is still drawn at once, and the fresh one replaces it when it
		// arrives.
		if (TWActivityManager.isInfoListOutdated()) this.askDetail.quietly();
	}

	/**
	 * A field holding one function, because `unschedule` has to be given the same one that was
	 * scheduled.
	 */
	private readonly freeTitles = (): void => {
		this.takesTitleTaps = true;
	};

	private backToShown(): void {
		// Where nothing is shown no title is lit, and each can be tried again.
		this.selected = this.shown?.index ?? -1;
		this.bar.select(this.selected);
		this.freeTitles();
	}

	// ---- requests

	/** What was paid or claimed may count in every event. */
	private askAnew(): void {
		// Marked before asking: the reply to the detail request sees the mark and clears the whole
		// store, so the other events are asked for again when they are chosen.
		TWActivityManager.outdateInfoList();
		this.askDetail.quietly();
		this.askTitles.quietly();
	}

	private sendDetail(): void {
		// Index and title are kept from the time of sending, so the reply is filed under the place
		// it was asked for, even if another title is lit by then.
		const index = this.selected;
		const title = this.bar.titles[index];
		if (!title) return;
		MSG_Get_TWActivity_Info.send(title.activityid ?? 0, (reply, stateCode, msgId) => {
			if (stateCode !== MSG_STATE_OK) UI_Tools.showRefusal(WELFARE_OVER, msgId, stateCode);
			else if (TWActivityManager.isInfoListOutdated()) TWActivityManager.resetInfoList();
			// Stored after the clearing above, which would otherwise wipe out the new detail too.
			const isRead = stateCode === MSG_STATE_OK && TWActivityManager.setInfoByIdx(reply ?? {}, index);
			const detail = isRead && TWActivityManager.getInfoByIdx(index);
			// An answer for a title that is no longer lit stays in the store but does not replace
			// what the player is looking at.
			if (title !== this.bar.titles[this.selected]) return;
			if (detail) this.showLayer(index, detail);
			else this.backToShown();
		});
	}

	private onTitles(reply: Parameters<typeof TWActivityManager.resetTitleInfo>[0]): void {
		// These are the titles as the player sees them, taken before the store changes. If the
		// same events are still running, in whatever order, the bar stays and just its lighting
		// and dots are redrawn.
		const { titles } = this.bar;
		TWActivityManager.resetTitleInfo(reply);
		const running = TWActivityManager.getTitleInfoList();
		// Where no title is lit, its event had not begun, or had ended.
		if (titles[this.selected] && idsOf(titles) === idsOf(running)) return this.bar.select(this.selected);
		// Whatever was shown stays, if it is still there. The store files details by place.
		const known = running.findIndex(({ activityid }) => activityid === titles[this.selected]?.activityid);
		// The lit event may have moved: if one before it ended, place 3 becomes 2, and `begin`
		// takes it up there. An event that is gone gives -1, which leaves `firstTitle` as it is.
		if (known > 0) welfareArgs.firstTitle = known;
		// The details were filed by the old places, so they are dropped before the bar is filled
		// anew.
		TWActivityManager.resetInfoList();
		this.begin();
	}
}

/** In whichever order they stand. */
const idsOf = (titles: readonly WelfareTitle[]): string =>
	titles
		.map(({ activityid }) => activityid)
		.sort()
		.join();

/**
 * An event that is over says so instead of giving its period.
 */
function timeOf({ startime, endtime }: Detail): string {
	return hasEnded(endtime) ? STRID.YJSU : [startime, endtime].map(UI_Tools.getMomentString).join(" ~ ");
}
