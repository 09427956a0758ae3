/**
 * The screen of an event: a painted head with its time, tabs with dots, a hint, and a page for each tab. Every visit
 * begins on the first tab, draws what is known and asks how the event stands; a recharge asks again.
 */
import { ui_huodong_biaoqian_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { clamp, find, layOut, type Node, Panel, Picture, size, Widget } from "#kit";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { MSG_RESULT_TWELVEACTIVITY } from "#msg/festival";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { type Claim, ClaimRow } from "./claim-row";
import { type Exchange, ExchangeRow } from "./exchange-row";
import { type ListRow, ROW_HEIGHT, RowList } from "./row-list";
import { TabFrame } from "./tab-frame";

/** It has its size, all the room below the hint, before it is first drawn. */
export interface EventPage extends Node {
	/** `keepsPlace`: only a row has changed, and the player stays where he is. */
	draw(keepsPlace: boolean): void;
	/** Something goes on in it that ends with a drawing of its own. */
	readonly isBusy?: boolean;
}

export interface EventTab {
	caption: string;
	/** Builds the page when it is first shown. */
	page(): EventPage;
	hint(): string | undefined;
	hasDot?(): boolean;
	/** The path of a small picture before the caption. */
	icon?(): string | undefined;
}

interface EventLook {
	title: string;
	/** A painting of 720 by 300; short phones lose its top. */
	head: string;
	/** A layout of 720 by 90 that lies over the head: counters, buttons. */
	extras?: string;
	/** The tabs' buttons are named so, followed by their number. */
	tabName: string;
}

const MOST_TABS = 5;
const HEAD = { share: 0.21, least: 196, most: 300 };
const MARGIN = 18;
/** The rewards that a row of the page's width has room for. */
const REWARDS = 5;

const { ERROR, NOTOPEN, NOTIMES, HAVEREWARD, LACKITEM } = MSG_RESULT_TWELVEACTIVITY;
/** Of claims and exchanges, where the event has no words of its own. */
export const CLAIM_REFUSALS = {
	[ERROR]: STRID.LQJLST,
	[NOTOPEN]: STRID.HDWKQT,
	[NOTIMES]: STRID.JLLQBT,
	[HAVEREWARD]: STRID.YJLQGJ,
	[LACKITEM]: STRID.DHCLBZ,
};

/** "Event time: 01/05 00:00:00 ~ 01/08 00:00:00"; nothing until both are known. */
export function timeRange({ starttime, endtime }: { starttime?: string; endtime?: string }): string {
	if (!starttime || !endtime) return "";
	return `${STRID.HDSJ} ${[starttime, endtime].map(DailyActivitiesManager.getConvertTime).join(" ~ ")}`;
}

export abstract class EventScreen extends FullScreen {
	private readonly frame: TabFrame<EventPage>;
	protected readonly ask = keepAsking(this, () => this.sendInfo());

	/** `tabs`: five at most, numbered from 1. */
	constructor(
		{ title, head, extras, tabName }: EventLook,
		private readonly tabs: readonly EventTab[],
	) {
		super(ui_huodong_biaoqian_json);
		this.write("lb_title", title);
		find(this.ui, "img_head", Picture).file = head;
		if (extras) find(this.ui, "panel_extras", Panel).addChild(UI_Tools.getUI(extras));
		const box = find(this.ui, "panel_head", Panel);
		box.spec = { ...box.spec, size: [null, clamp(this.ui.height * HEAD.share, HEAD.least, HEAD.most)] };
		for (let id = tabs.length + 1; id <= MOST_TABS; id++) this.button(`btn_tab${id}`).visible = false;
		const framed = tabs.map(({ caption, page }, i) => {
			const button = Parts.caption(this.ui, `btn_tab${i + 1}`, caption);
			button.name = `${tabName}${i + 1}`;
			return { id: i + 1, button, page };
		});
		layOut(this.ui);
		this.frame = new TabFrame(framed, () => this.redraw());
		this.frame.fill(find(this.ui, "panel_pages", Panel));
		followRecord(this, () => this.redraw(true), { isBusy: () => this.frame.page(this.curPage)?.isBusy === true });
	}

	/** Sends the state request; whoever hears its reply keeps it and calls `redraw`. */
	protected abstract sendInfo(): void;
	/** When the event runs, in words. */
	protected abstract timeLine(): string;
	/** Draws what the screen has put over its head. */
	protected drawExtras(): void {}

	/** The number of the tab that is shown. */
	get curPage(): number {
		return this.frame.current ?? 0;
	}

	protected override onEnter(): void {
		// The bar stays as it was, but the home screen has none.
		if (!SceneManager.gameLayer?.topInfo.visible) SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DEFAUT);
		this.frame.begin(1);
		this.ask();
	}

	/** Draws the head, the dots and the page that is shown. For replies, which may come late. */
	redraw(keepsPlace = false): void {
		if (!this.alive) return;
		this.write("lb_time", this.timeLine());
		this.write("lb_hint", UI_Tools.inLocalTime(this.tabs[this.curPage - 1]?.hint() ?? ""));
		this.showRedDot();
		this.showIcons();
		this.drawExtras();
		this.frame.page(this.curPage)?.draw(keepsPlace);
	}

	showRedDot(): void {
		for (const [i, tab] of this.tabs.entries()) this.frame.mark(i + 1, tab.hasDot?.() ?? false);
	}

	private showIcons(): void {
		for (const [i, tab] of this.tabs.entries()) {
			const [picture, file] = [find(this.ui, `img_tab${i + 1}`, Picture), tab.icon?.()];
			picture.visible = file !== undefined;
			if (file) picture.file = file;
		}
	}
}

/** A page that is one list. */
export class EventList<Entry> extends Widget implements EventPage {
	protected readonly list: RowList<Entry>;

	constructor(
		private readonly read: () => readonly Entry[],
		newRow: () => ListRow<Entry>,
		rowHeight = ROW_HEIGHT,
	) {
		super();
		this.list = this.addChild(new RowList(newRow));
		this.list.name = "list";
		this.list.x = MARGIN;
		this.list.heightOf = () => rowHeight;
	}

	draw(keepsPlace: boolean): void {
		if (keepsPlace) return this.list.redraw(this.read());
		this.list.size = size(this.width - 2 * MARGIN, this.height);
		this.list.entries = this.read();
		this.list.reloadData();
	}
}

export const eventClaimRow = <Entry>(describe: (entry: Entry) => Claim): ClaimRow<Entry> =>
	new ClaimRow(describe, REWARDS);

export const claimPage = <Entry>(read: () => readonly Entry[], describe: (entry: Entry) => Claim): EventPage =>
	new EventList(read, () => eventClaimRow(describe));

export const exchangePage = <Entry>(read: () => readonly Entry[], describe: (entry: Entry) => Exchange): EventPage =>
	new EventList(read, () => new ExchangeRow(describe), ExchangeRow.HEIGHT);
