/*
 * Shows the five places of the territory map, the fights left and the terms for refreshing the
 * map. Entering the screen, or hearing TERRITORY_CHANGED, asks for the summary and for robberies.
 * The summary fills the labels and is then dealt out to the panels by position. The refresh terms
 * are kept in a field, because they are worked out again when the player's record changes, without
 * a new summary.
 */
import { MSG_STATE_ERROR, MSG_STATE_LOSE_INGOT } from "#cfg/constants";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import type { response4101, territoryInfo } from "#cfg/messages.gen";
import { ui_lingdi_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, listen, Panel, pt, rgb, ScrollView, size, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { Territories } from "#model/territory/territories";
import { MSG_earthFight_fightRecord, MSG_earthFight_info, MSG_earthFight_refresh } from "#msg/territory";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GuideMark } from "#utils/clicks";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { TickingLabel } from "#utils/ticking-label";
import { EarthFightPanel } from "./earth-fight-panel";
import { TERRITORY_CHANGED, TERRITORY_HELP } from "./territory-window";

const PLACES = [1, 2, 3, 4, 5];
const AFFORDABLE = rgb(255, 208, 0);
const TOO_DEAR = rgb(255, 40, 16);

const REFRESH_REFUSALS = { [MSG_STATE_ERROR]: STRID.SXSB, [MSG_STATE_LOSE_INGOT]: STRID.YBAOBZ };

/** The map of the territory contest: five places, and who holds them. */
export class EarthFightLayer extends PlaceScreen {
	/**
	 * The place numbers 1 to 5 choose the node, but the panels sit at indices 0 to 4, which is how
	 * initMap pairs them with the list.
	 */
	private readonly cityList = PLACES.map((place) =>
		find(this.ui, `panel_place${place}`, Panel).addChild(new EarthFightPanel(place)),
	);
	private readonly refresh = find(this.ui, "btn_refresh", Button);
	private readonly rest = find(this.ui, "lb_rest", Text);
	private readonly timer = new TickingLabel(this.rest, (time) => makeStr(STRID.TZLQ, time));
	/** Refreshes that are free, and the price of a further one; unknown until the server has told. */
	private terms: { free: number; cost: number } | null = null;
	/** Why a refresh would be refused; "" when it would not. */
	private refusal = "";

	constructor() {
		super({ layout: ui_lingdi_json, title: STRID.LDZDT, helpId: TERRITORY_HELP });
		const view = find(this.ui, "scroll", ScrollView);
		const map = find(view, "panel_map", Panel);
		map.addChild(UI_Tools.createNewUIAnimation("lingdi_yun"), 1).play(0);
		view.bounces = false;
		// The inner area is never lower than the view itself: a map 600 high in a view of 800
		// gives 800.
		view.innerSize = size(map.width, Math.max(map.height, view.height));
		view.offset = pt(0, 0);
		this.write("lb_fights_title", STRID.TZCS);
		this.cityList[0]?.addChild(new GuideMark(GUIDE_BTN_NAME.ICON_SHIJI));
		UI_Tools.onClick(this.refresh, () => this.onRefresh());
		// Off until a summary tells whether there is any place that a refresh could change.
		UI_Tools.setBtnEnabled(this.refresh, false);
		followRecord(this, () => this.showRefreshTerms());
		listen(this, TERRITORY_CHANGED, () => this.lookAround());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.lookAround();
	}

	private lookAround(): void {
		this.ask();
		// Asked separately from the summary, so a robbery is reported on top of the map whichever
		// answer comes first.
		this.askForRobbers();
	}

	/**
	 * onSummary is declared further down; that works because the arrow reads it only when it is
	 * called.
	 */
	private readonly ask = keepAsking(this, () => MSG_earthFight_info.send(this.onSummary));
	private readonly askForRobbers = keepAsking(this, () => MSG_earthFight_fightRecord.send(this.onRobbed));

	private initMap(list: readonly territoryInfo[]): void {
		// Shared with the challenge windows, which ask for confirmation before a fight while it is
		// true.
		Territories.HAVE_EARTH = list.some(Territories.isOwn);
		// Record i belongs to place i + 1, so the list must come in the order of the places. A
		// list of three leaves places 4 and 5 without a record, and they are drawn as locked.
		for (const [i, panel] of this.cityList.entries()) panel.initData(list[i]);
	}

	private initData(summary: Partial<response4101>): void {
		const { territoryinfo = [], robnum = 0, robnumall = 0, robcdtime = 0, refreshcount = 0, refreshcost = 0 } = summary;
		this.write("lb_fights", `${robnum}/${robnumall}`);
		// Made visible before the countdown starts, so that the callback has the last word and can
		// hide the label when the time is up.
		this.rest.visible = true;
		this.timer.countDown(robcdtime, () => {
			this.rest.visible = false;
		});
		// A refresh leaves the player's own as it is.
		UI_Tools.setBtnEnabled(this.refresh, !territoryinfo.every(Territories.isOwn));
		this.terms = { free: refreshcount, cost: refreshcost };
		this.showRefreshTerms();
	}

	private showRefreshTerms(): void {
		// The player's record can change before the first summary has arrived, when there are no
		// terms to show.
		if (!this.terms) return;
		const { free, cost } = this.terms;
		const { territoryRefresh, ingot } = DataManager.roleBaseInfo;
		// The daily limit less the refreshes used: 10 and 4 leave 6, while 10 and 12 leave 0 and
		// not -2.
		const left = Math.max(0, int(DataManager.getBaseLimitAuditInfoById(1)?.manortime) - territoryRefresh);
		// With no refreshes left the price does not matter, so it is not marked as too dear.
		const isTooDear = left > 0 && ingot < cost;
		this.write("lb_refreshes", free > 0 ? makeStr(STRID.MFSXCS, free) : makeStr(STRID.JRSYSX, left));
		this.write("lb_cost", cost);
		find(this.ui, "lb_cost", Text).color = isTooDear ? TOO_DEAR : AFFORDABLE;
		find(this.ui, "panel_cost", Panel).visible = free <= 0;
		// A free refresh is never refused; after that the spent limit outranks the price. With
		// none free, 6 left, 30 ingots and a cost of 50, the refusal is the one about ingots.
		if (free > 0) this.refusal = "";
		else if (left === 0) this.refusal = STRID.JRSXBZ;
		else this.refusal = isTooDear ? STRID.YBAOBT : "";
	}

	// ---- taps

	private onRefresh(): void {
		// The reason was settled when the terms were last drawn, so a hopeless tap is answered
		// without asking the server.
		if (this.refusal) return UI_Tools.showTips(this.refusal);
		UI_Tools.holdButton(this.refresh);
		MSG_earthFight_refresh.send(this.onRefreshed);
	}

	// ---- replies

	private readonly onSummary = onReply<"4101">((summary) => {
		// A summary without a list leaves the labels and terms as they were, yet the map is still
		// drawn, with all places locked.
		if (summary.territoryinfo) this.initData(summary);
		this.initMap(summary.territoryinfo ?? []);
	});

	/**
	 * Only the first record is reported; a missing or empty list gives undefined and opens
	 * nothing.
	 */
	private readonly onRobbed = onReply<"4106">(({ robrecord: [first] = [] }) => {
		if (first) SceneManager.getTopLayer().showEarthFightRobReport(first);
	});

	private readonly onRefreshed = onReply<"4108">(
		() => afterRefresh(String(ROLE_FLAG.ROLE), this.ask),
		REFRESH_REFUSALS,
	);
}
