/*
 * Runs the carnival screen, where a chosen day and a chosen tab decide what is shown. Entering
 * asks the server for the state; the reply reaches `reloadData`, which settles the day, draws and
 * starts the countdown. A tap on a day or a tab draws again from what is already known. A granted
 * claim comes back through `hear` to `onGranted`, which asks anew, so the rows follow the server's
 * answer.
 */
import { ui_kaifukuanghuan1_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { Carnival, carnival, DAY7_TAB, type Day7Entry } from "#model/day7/carnival";
import { Day7Manager, LAST_DAY } from "#model/day7/day7-manager";
import { getItemsOf } from "#model/items";
import { Msg_day7_get_info } from "#msg/day7";
import { receive } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { hasPages } from "#ui/framework/window-shape";
import { RowList } from "#ui/widgets/row-list";
import { TabFrame } from "#ui/widgets/tab-frame";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { day7Args } from "./args";
import { type Hearer, UI_Day7Cell } from "./day7-cell";
import { Day7HelpLayer } from "./day7-help-layer";
import { HalfPriceNode } from "./half-price-node";
import { Street } from "./street";

const TABS = Object.values(DAY7_TAB);
/**
 * Tab values start at 0 and the button names at 1: tab 0 is `btn_kfkh1_huodong1`.
 */
const tabName = (tab: number): string => `btn_kfkh1_huodong${tab + 1}`;

function captionOf(tab: number, day: number): string {
	if (tab === DAY7_TAB.DAILY) return STRID.MRFL;
	if (tab === DAY7_TAB.HALF_PRICE) return STRID.ZKXG;
	// The two task lists are named after the day's activity; where there is none, the caption is
	// empty.
	return Day7Manager.getActivityInfoByType(day, tab === DAY7_TAB.LEFT)?.mingcheng ?? "";
}

/** A new player's first week: every day brings a gift, two lists of tasks and a bag at half price. */
export class Day7Layer extends PlaceScreen {
	/**
	 * It has to stand above `halfPrice`, which takes its value at once; field initialisers run
	 * from top to bottom.
	 */
	private readonly hear: Hearer = (granted) => onReply(() => this.onGranted(granted));
	private readonly ask = keepAsking(this, () => Msg_day7_get_info.send(onReply(() => this.reloadData())));

	private readonly street = new Street(this.ui, (day) => this.onDayBtnPressed(day));
	/**
	 * The frame brings no pages of its own. `draw` shows the list or the bag instead, both of them
	 * children of `box`.
	 */
	private readonly tabs = new TabFrame(TABS.map((id) => ({ id, button: this.button(tabName(id)), page: () => null })));
	private readonly box = find(this.ui, "slv_kfkh1_liebiao", Panel);
	private readonly list = this.box.addChild(new RowList<Day7Entry>(() => new UI_Day7Cell(this.hear)));
	private readonly halfPrice = this.box.addChild(new HalfPriceNode(this.box, this.hear));
	/** 0 until the visit's first reply. */
	private _curDayIdx = 0;

	constructor() {
		const topInfo = UI_TopInfoPanel.TYPE.VIP;
		super({
			layout: ui_kaifukuanghuan1_json,
			title: STRID.DAY7_TITLE,
			topInfo,
			helpId: 0,
			hasBack: false,
			headUpTo: 440,
		});
		this.hideChatButton();
		this.list.name = "list";
		this.list.size = this.box.size;
		// Setting the day through this only stores it; the drawing is not done here.
		hasPages(
			this,
			() => this._curDayIdx,
			(day) => (this._curDayIdx = day),
		);
		this.addChild(this.tabs).onChange = () => this.draw();
	}

	protected override onEnter(): void {
		super.onEnter();
		// The day must be 0 before the tab is shown, as a change of tab may draw at once. `draw`
		// then hides both list and bag, and nothing of the last visit appears while the reply is
		// awaited.
		this._curDayIdx = 0;
		this.street.stopCounting();
		this.tabs.show(day7Args.firstTab);
		// A wish for a certain tab holds for one visit.
		day7Args.firstTab = DAY7_TAB.DAILY;
		this.ask();
	}

	// ---- drawing

	private reloadData(): void {
		// Read before the next line changes the day. The first reply picks it: with `LAST_DAY` at
		// 7, day 3 stays 3 and day 9 becomes 7. Later replies keep the player's day and, through
		// `keepsPlace`, use `redraw` where the first calls `reloadData`.
		const isFirst = this._curDayIdx === 0;
		this._curDayIdx ||= Math.min(carnival().curDay, LAST_DAY);
		this.draw(!isFirst);
		this.street.countDown();
	}

	private draw(keepsPlace = false): void {
		const [day, shown] = [this._curDayIdx, this.tabs.current ?? DAY7_TAB.DAILY];
		this.street.showDays(day);
		for (const tab of TABS) {
			Parts.caption(this.ui, tabName(tab), captionOf(tab, day));
			this.tabs.mark(tab, Carnival.isTabRedDotAtDay(tab, day));
		}
		this.halfPrice.visible = day > 0 && shown === DAY7_TAB.HALF_PRICE;
		this.list.visible = day > 0 && shown !== DAY7_TAB.HALF_PRICE;
		// The bag is filled only when it is to be seen, so its day is above 0.
		if (this.halfPrice.visible) this.halfPrice.reloadData(day);
		this.list.entries = this.list.visible ? Carnival.listOf(day, shown) : [];
		if (keepsPlace) this.list.redraw();
		else this.list.reloadData();
	}

	// ---- taps

	private onDayBtnPressed(day: number): void {
		// Days to come get a tip and leave the choice as it is; today and earlier days can be
		// opened.
		if (day > carnival().curDay) return UI_Tools.showTips(STRID.HDWKQ);
		this._curDayIdx = day;
		this.draw();
	}

	/**
	 * Help opens a window of its own here, which is why the constructor gives 0 as `helpId`.
	 */
	protected override onHelp(): void {
		SceneManager.getTopLayer().addChild(new Day7HelpLayer());
	}

	// ---- replies

	private onGranted(granted?: () => void): void {
		granted?.();
		this.ask();
		// `splice(0)` takes the things out and leaves the array empty, so a later reply can't show
		// the same winnings again.
		receive(getItemsOf(...day7Args._getItems.splice(0)));
	}
}
