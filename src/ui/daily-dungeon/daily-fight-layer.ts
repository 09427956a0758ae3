/*
 * Shows the daily dungeons as a strip of tabs above a set of pages that move together. The field
 * initialisers build a tab and a page for each kind, and the index in `kinds` ties the two to each
 * other. Taps and page turns both end in `OnDailyBtnClick`, which selects the tab and turns the
 * page. A followed record calls `updateDailyPanel`, which marks what is done and sets the city's
 * red dot.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_richangfuben_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, ListView, PageView } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { CityRedDotManager } from "#model/campaign/city-red-dot-manager";
import { DailyDungeons } from "#model/daily-dungeon/daily-dungeons";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { GuideMark } from "#utils/clicks";
import { followRecord } from "#utils/follow-record";
import { UI_DailyDupPageView } from "./dungeon-page";
import { UI_DailyDupPanel } from "./dungeon-tab";

/** The daily dungeons, each kind on a page of its own. */
export class DailyFightLayer extends PlaceScreen {
	/** The tab that was chosen last. It outlasts the screen, which a fight ends. */
	static CUR_MENU = 0;

	private readonly strip = find(this.ui, "list_tabs", ListView);
	private readonly pages = find(this.ui, "pages", PageView);
	/**
	 * A kind without rows is dropped before its tab or page is made, so the indices stay in step.
	 * Of three kinds with the second empty, the third gets index 1 in `kinds`, on the strip and
	 * among the pages.
	 */
	private readonly kinds = DailyDungeons.inOrder().flatMap((kind) => {
		const [first] = kind;
		if (!first) return [];
		const tab = this.strip.addChild(new UI_DailyDupPanel(first));
		const page = this.pages.addChild(new UI_DailyDupPageView(first, kind, this.pages.size));
		return { type: first.type, tab, page };
	});
	/**
	 * No tab has index -1, so nothing counts as selected before `onEnter`.
	 */
	private selected = -1;

	constructor() {
		super({
			layout: ui_richangfuben_json,
			title: STRID.RCFBT,
			topInfo: UI_TopInfoPanel.TYPE.Rank,
			helpId: HELP_ID.RCFB,
		});
		for (const [i, { tab }] of this.kinds.entries()) tab.onTap(() => this.OnDailyBtnClick(i));
		this.pages.onTurn((i) => this.OnDailyBtnClick(i));
		this.kinds[0]?.page.challenge.addChild(new GuideMark(GUIDE_BTN_NAME.DAILY_FIGHT));
		followRecord(this, () => this.updateDailyPanel());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.updateDailyPanel();
		// A remembered index that has no kind falls back to the first tab.
		this.select(this.kinds[DailyFightLayer.CUR_MENU] ? DailyFightLayer.CUR_MENU : 0);
		this.pages.turnTo(this.selected, 0);
	}

	private updateDailyPanel(): void {
		for (const { type, tab, page } of this.kinds) {
			page.updateInfo(DailyDungeons.isDone(type));
			tab.showDone(DailyDungeons.isDone(type));
		}
		// The dot stays while at least one kind is still to be done.
		CityRedDotManager.haveDailyDup = this.kinds.some(({ type }) => !DailyDungeons.isDone(type));
	}

	private select(index: number): void {
		this.selected = index;
		DailyFightLayer.CUR_MENU = index;
		for (const [i, { tab }] of this.kinds.entries()) tab.setBtnHighLight(i === index);
		const tab = this.kinds[index]?.tab;
		if (tab) UI_Tools.setFoucusCenter(tab.position, this.strip, true);
	}

	// ---- taps

	private OnDailyBtnClick(index: number): void {
		if (index === this.selected) return;
		AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		// `selected` must change before the page turns: if the turn is reported back through
		// `onTurn`, the check at the top then finds the same index and stops there.
		this.select(index);
		this.pages.turnTo(index);
	}

	protected override onBack(): void {
		// Going back forgets the tab, so the next visit starts at the first one. Other ways out
		// leave `CUR_MENU` as it was.
		DailyFightLayer.CUR_MENU = 0;
		super.onBack();
	}
}
