/** What the hub and the single-hero screen share: tabs, the pages behind them, and the hero's fight value. */
import { LAYER_ID } from "#cfg/layer-id";
import { director, find, Node, Panel, size, Text, type Widget } from "#kit";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { buildPage } from "#ui/framework/pages";
import { TAB_BAR } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { Gains } from "#utils/gains";
import { type LineupHost, type LineupPage, lineupArgs, pageArea, TANKOPENWINDOW_ID } from "./args";
import { TabStrip } from "./tab-strip";
import { lockOf, pageFor, type Tabs } from "./tabs";

const PAGE_DEPTH = 3;
export const NO_PAGE = 0;

/**
 * Opens one page at a time for the hero in `lineupArgs.tankID`. A subclass supplies the layout,
 * the tabs, `heroIdx` and the way its heads are drawn. Pages are built when first opened, then
 * hidden and shown again, so a page has to refresh itself in `open` and not count on being new.
 */
export abstract class PageHost extends Panel implements LineupHost {
	abstract readonly heroIdx: number;
	readonly lb_zrs2zr_zhanli: Text;
	protected readonly middle = this.addChild(new Node());
	protected readonly ui: Widget;
	/** The page in sight. */
	protected openId = NO_PAGE;
	private readonly strip: TabStrip;
	private readonly pages = new Map<number, LineupPage>();

	/** `prefix`: of the names in the layout. */
	constructor(
		layout: string,
		prefix: string,
		private readonly tabs: Tabs,
	) {
		super();
		this.size = size(director.width, director.height);
		this.ground = "skin/lacquer";
		this.middle.y = TAB_BAR;
		this.middle.size = pageArea();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.ui.y = TAB_BAR + this.middle.height;
		this.lb_zrs2zr_zhanli = find(this.ui, `lb_${prefix}_zhanli`, Text);
		this.strip = new TabStrip(find(this.ui, "panel_tabs", Panel), tabs, `btn_${prefix}_anniu`, (id) => this.onTab(id));
	}

	/** Every change of the record, and every entry, draws all that is there. */
	readonly redraw = followRecord(this, () => this.draw(), {
		// Busy while the open page says so or the fight value is counting: `draw` would write the
		// final number over a running count.
		isBusy: () => this.page(this.openId)?.isBusy === true || Gains.areCounting([this.lb_zrs2zr_zhanli]),
	});

	/**
	 * Looked up at each read, so a change of `lineupArgs.tankID` takes effect without being
	 * announced, but shows only with the next draw.
	 */
	protected get hero(): RoleTank | null {
		return TankManager.getTankInfo(lineupArgs.tankID);
	}
	/** Null until it has been shown. */
	protected page(id: number): LineupPage | null {
		return this.pages.get(id) ?? null;
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DUP);
	}
	protected override onExit(): void {
		this.closePage();
	}

	// ---- pages

	/** A page that the hero cannot have gives way to the first one. */
	openTabPageById(wanted: number): void {
		const id = this.allowed(wanted);
		// Has to come before `openId` is set: it stops the animations of the page that is still
		// open and then resets `openId` to `NO_PAGE`.
		this.closePage();
		this.openId = id;
		this.updateRedDot();
		this.updateFight();
		const page = this.page(id) ?? this.build(id);
		// Where no page is registered for the id, the tab and the fight value are already drawn
		// and the middle stays empty.
		if (!page) return;
		page.visible = true;
		page.open();
	}

	/**
	 * First the lock, then `pageFor`, which may name another page for this hero than the one asked
	 * for. No hero or a locked tab means the level-up page.
	 */
	private allowed(id: number): number {
		const { hero } = this;
		return hero && lockOf(this.tabs, id, hero) === null ? pageFor(id, hero) : TANKOPENWINDOW_ID.LEVELUP;
	}

	private build(id: number): LineupPage | null {
		const page = buildPage("lineup", id);
		if (!page) return null;
		page.size = pageArea();
		// Kept under the id that was built, which is the one `allowed` returned and not always the
		// one the caller wanted.
		this.pages.set(id, page);
		return this.middle.addChild(page, PAGE_DEPTH);
	}

	protected closePage(): void {
		this.stopAnimations();
		for (const page of this.pages.values()) page.visible = false;
		this.openId = NO_PAGE;
	}

	/** What floats and counts belongs to one hero on one page. */
	protected stopAnimations(): void {
		UI_Tools.removeChangeLable();
		this.page(this.openId)?.stopLabelAnimation();
		this.lb_zrs2zr_zhanli.stopActions();
		// An action stopped halfway may leave the label enlarged, so its scale is put back by
		// hand.
		this.lb_zrs2zr_zhanli.scale = 1;
	}

	// ---- draw

	protected draw(): void {
		this.updateBottomInfo();
		this.updateHeroListView();
	}

	updateBottomInfo(): void {
		if (this.openId === NO_PAGE) return;
		// The hero or his state may have changed under an open page. Opening it again goes through
		// `allowed` and draws the page that fits, so the rest is skipped here.
		if (this.allowed(this.openId) !== this.openId) return this.openTabPageById(this.openId);
		this.updateRedDot();
		this.updateFight();
		this.page(this.openId)?.UpdateInfo();
	}

	abstract updateHeroListView(): void;

	updateRedDot(): void {
		if (this.hero) this.strip.draw(this.hero, this.openId);
	}

	updateFight(): void {
		// Reads 0 when there is no hero.
		this.lb_zrs2zr_zhanli.text = UI_Tools.getNumString(this.hero?.tankfight ?? 0);
	}

	// ---- taps

	private onTab(id: number): void {
		const { hero } = this;
		if (!hero) return;
		const lock = lockOf(this.tabs, id, hero);
		if (lock !== null) UI_Tools.showTips(lock);
		else if (pageFor(id, hero) !== this.openId) this.openTabPageById(id);
	}

	onDetails(): void {
		if (this.hero) SceneManager.getTopLayer().showTankInfo(this.hero);
	}
	onFashion(): void {
		FunctionOpenManager.goTo(LEVELLIMIT_TYPE.FASHION, LAYER_ID.UNIFORM);
	}
	/** Only the hub has these two buttons. */
	changeHero(): void {}
	onMoveHero(_step: number): void {}
}
