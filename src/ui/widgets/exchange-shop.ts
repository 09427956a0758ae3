/** The screen of every shop whose goods stand in a table: what differs is a list of `ShopTab`s. */
import { ui_duihuan_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, layOut, Panel, Picture } from "#kit";
import { heldOf, lackingOf } from "#model/cost-test";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType, getItemsOf, type Thing } from "#model/items";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { type Ask, keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { GoodsPage } from "./goods-page";
import { TabFrame } from "./tab-frame";
import { WARE_HEIGHT, type Ware, WareRow } from "./ware-row";

export interface ShopTab {
	id: number;
	/** The name of its button, and what that says. A shop with one tab shows no buttons. */
	button?: string;
	label?: string;
	/** Values of `GUIDE_BTN_NAME`: of the tab's button, and of its first row's. */
	guide?: string;
	firstRowGuide?: string;
	/** The currencies and materials whose amounts stand below the list; three at most. */
	purse: readonly Pick<Thing, "type" | "id">[];
	/** Stands below the list too. */
	hint?: string;
	/** Read anew whenever the player record or the tab's own state has changed. */
	wares(): Ware[];
	/** Sends one request for the tab's own state: when it is first shown, and after each purchase. */
	ask?(answered: () => void): void;
	/** It asks whenever it is chosen. */
	asksEachTime?: boolean;
	/** It asks whenever an hour begins. */
	isHourly?: boolean;
	hasDot?(): boolean;
}

export interface Shop {
	title: string;
	/** The painting of its stall, 720 by 300. */
	stall: string;
	/** A `TYPE` of the top bar. */
	topInfo?: number;
	/** A few words above the list. */
	about?: string;
	/** Four at most. */
	tabs: readonly ShopTab[];
	/** The id of the tab on which a visit begins; without one, or with an unknown one, the first. */
	firstTab?: number;
}

const STALL_HEIGHT = 300;
const TAB_PLACES = [1, 2, 3, 4];
const PURSE_PLACES = [1, 2, 3];

class WaresPage extends GoodsPage<Ware> {
	private readonly ask: Ask;
	private isAwaited = false;

	constructor(
		private readonly tab: ShopTab,
		private readonly answered: () => void,
	) {
		super(WARE_HEIGHT, STRID.ZWSPIN);
		const { isHourly = false } = tab;
		this.ask = keepAsking(this, () => tab.ask?.(() => this.onAnswer()), { isHourly });
	}

	show(isFirst: boolean): void {
		const { ask, asksEachTime } = this.tab;
		if (ask && isFirst) this.isAwaited = true;
		else if (isFirst) this.open();
		if (ask && (isFirst || asksEachTime || this.isAwaited)) this.ask();
	}

	protected read(): Ware[] {
		return this.isAwaited ? [] : this.tab.wares();
	}
	protected newRow(): WareRow {
		const onBuy = ({ prices, buy }: Ware): void => {
			const short = getItemsOf(...lackingOf(prices)).map(({ name }) => name);
			if (short.length > 0) return UI_Tools.showTips(`${short.join(", ")} ${STRID.BZT}`);
			// Such a tab sells each thing once, and the next one moves up to the button.
			if (this.tab.ask) UI_Tools.buyOnce(row.buy, () => buy(this.ask));
			else buy(this.redraw);
		};
		const { firstRowGuide } = this.tab;
		const isFirst = (ware: Ware): boolean => ware === this.list.entries[0];
		const row = firstRowGuide ? new GuidedRow(onBuy, firstRowGuide, isFirst) : new WareRow(onBuy);
		return row;
	}

	private onAnswer(): void {
		const { isAwaited } = this;
		this.isAwaited = false;
		if (isAwaited) this.open();
		else this.redraw();
		this.answered();
	}

	protected override onExit(): void {
		if (this.tab.firstRowGuide) GuideManager.unregisterTarget(this.tab.firstRowGuide);
	}
}

/** Rows are used again and again: the one that shows the first ware is the guide's target. */
class GuidedRow extends WareRow {
	constructor(
		onBuy: (ware: Ware) => void,
		private readonly target: string,
		private readonly isFirst: (ware: Ware) => boolean,
	) {
		super(onBuy);
	}

	override initData(ware: Ware): void {
		super.initData(ware);
		if (this.isFirst(ware)) GuideManager.registerTarget(this.buy, this.target);
		else if (GuideManager.getTarget(this.target) === this.buy) GuideManager.unregisterTarget(this.target);
	}
}

export class ExchangeShop extends PlaceScreen {
	private readonly tabs: TabFrame<WaresPage>;

	constructor(private readonly shop: Shop) {
		super({ layout: ui_duihuan_json, title: shop.title, topInfo: shop.topInfo, headUpTo: STALL_HEIGHT });
		find(this.ui, "img_head", Picture).file = shop.stall;
		this.hideChatButton();
		for (const place of TAB_PLACES) this.button(`btn_tab${place}`).visible = place <= shop.tabs.length;
		find(this.ui, "panel_tabs", Panel).visible = shop.tabs.length > 1;
		Parts.writeOrHide(this.ui, "lb_about", UI_Tools.inLocalTime(shop.about ?? ""));
		const tabs = shop.tabs.map((tab, at) => {
			const button = Parts.caption(this.ui, `btn_tab${at + 1}`, tab.label ?? "");
			button.name = tab.button ?? button.name;
			return { id: tab.id, guide: tab.guide, button, page: () => new WaresPage(tab, this.showStanding) };
		});
		layOut(this.ui);
		this.tabs = new TabFrame(tabs, (page, isFirst) => page.show(isFirst));
		this.tabs.fill(find(this.ui, "panel_pages", Panel));
		this.tabs.onChange = this.showStanding;
		followRecord(this, this.showStanding);
	}

	protected override onEnter(): void {
		super.onEnter();
		const { tabs, firstTab } = this.shop;
		const first = tabs.find(({ id }) => id === firstTab) ?? tabs[0];
		if (first) this.tabs.begin(first.id);
	}

	/** For a state that the tabs do not ask for themselves. */
	protected redraw(): void {
		if (this.tabs.current !== null) this.tabs.page(this.tabs.current)?.redraw();
	}

	/** The dots of the tabs, and what the player has to pay with. */
	private readonly showStanding = (): void => {
		for (const { id, hasDot } of this.shop.tabs) this.tabs.mark(id, hasDot?.() ?? false);
		const { purse = [], hint } = this.shop.tabs.find(({ id }) => id === this.tabs.current) ?? {};
		Parts.writeOrHide(this.ui, "lb_hint", hint);
		for (const place of PURSE_PLACES) {
			const [slot, held] = [find(this.ui, `panel_held${place}`, Panel), purse[place - 1]];
			const item = held && getItemByIdAndType(held.type, held.id);
			slot.visible = Boolean(item);
			if (!item) continue;
			find(slot, "img_held", Picture).file = item.img;
			Parts.write(slot, "lb_what", item.name);
			Parts.write(slot, "lb_held", UI_Tools.getNumString(heldOf(item.type, item.id)));
		}
	};
}
