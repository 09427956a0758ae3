/*
 * Runs the recycle screen: tab buttons and a yard that shows either a page or the hero change
 * layer. `recycleBinArgs.type` is the shared record of the open tab; `onEnter` opens what it
 * names, and both taps and `hasPages` go through `changeTab`, which writes it back. A type found
 * in the tab tables gets a newly built page each time. Any other type gets the hero change layer,
 * which is built once and then opened and closed.
 */
import { GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { ui_huishouzhan_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, Picture, pt } from "#kit";
import { redDots } from "#model/red-dots";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { hasPages } from "#ui/framework/window-shape";
import { HELP_ID } from "#ui/help/args";
import { lightTab } from "#ui/widgets/tab-frame";
import { followRecord } from "#utils/follow-record";
import { FLAG, recycleBinArgs } from "./args";
import { DecomposePage } from "./decompose-page";
import { HeroChangeMainLayer } from "./hero-change-main-layer";
import { RebirthPage } from "./rebirth-page";
import { ringIn } from "./scene";
import { DECOMPOSE_TABS, REBIRTH_TABS } from "./tabs";

/** By `FLAG`. */
const TAB_BUTTONS = ["zcfenjie", "bjfenjie", "zcchushi", "jxchushi1", "wjzhuanhua", "jqchongsheng"];
/** So much of the painting lies below the ring. */
const FOREGROUND = 400;

/** The yard where spare things are decomposed, grown ones reborn, and heroes changed. */
export class RecycleBin extends PlaceScreen {
	static readonly FLAG = FLAG;
	readonly guideSceneName = GUIDE_SCENE_NAME.RECYCLE;

	private readonly yard = find(this.ui, "panel_yard", Panel);
	private readonly tabs = TAB_BUTTONS.map((name) => this.button(`btn_hsz1an_${name}`));
	private page: DecomposePage | RebirthPage | null = null;
	private heroChangeLayer: HeroChangeMainLayer | null = null;

	constructor() {
		super({ layout: ui_huishouzhan_json, title: STRID.HSZ, topInfo: UI_TopInfoPanel.TYPE.VIP, helpId: HELP_ID.TKFJ });
		this.yard.size = this.ui.size;
		// Needs the yard's size from the line above. Up to a height of 945 the ring sits at 180,
		// which puts the picture at -220; on taller yards both move up together.
		find(this.yard, "img_yard", Picture).y = ringIn(this.yard.size).y - FOREGROUND;
		// A tap on the open tab is ignored, since `changeTab` would rebuild the page and lose what
		// was chosen.
		for (const [type, button] of this.tabs.entries())
			UI_Tools.onClick(button, () => type !== recycleBinArgs.type && this.changeTab(type));
		followRecord(this, () => this.markTabs());
		hasPages(
			this,
			() => recycleBinArgs.type,
			(type) => this.changeTab(type),
		);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.changeTab(recycleBinArgs.type);
		this.markTabs();
	}
	protected override onExit(): void {
		// The next visit starts on this tab unless somebody sets another type first.
		recycleBinArgs.type = FLAG.TANKBREAKDOWN;
	}

	private markTabs(): void {
		// The position in this list is the tab's type, so its order has to match `TAB_BUTTONS`.
		[redDots.recycleHeroes(), redDots.recycleEquipment()].forEach((isDue, type) => {
			const button = this.tabs[type] as Button;
			UI_Tools.showRedDotAction(button, isDue, pt(button.width - 8, button.height - 4), 0.8);
		});
	}

	private changeTab(type: number): void {
		recycleBinArgs.type = type;
		for (const [each, button] of this.tabs.entries()) lightTab(button, each === type);
		this.page?.remove();
		this.page = this.newPage(type);
		// Help is taken from the page's tab, so without a page there is nothing for the button to
		// show.
		find(this, "btn_help", Button).visible = this.page !== null;
		if (this.page) this.yard.addChild(this.page);
		else this.heroChangeLayer ??= this.yard.addChild(new HeroChangeMainLayer(this.yard.size));
		// Before the first visit to the hero change there is no layer yet, and closing does
		// nothing.
		if (this.page) this.heroChangeLayer?.close();
		else this.heroChangeLayer?.open();
	}

	/** None for the hero change. */
	private newPage(type: number): DecomposePage | RebirthPage | null {
		// A type in neither table gives null, which `changeTab` takes as the hero change.
		const [decomposing, rebirth] = [DECOMPOSE_TABS[type], REBIRTH_TABS[type]];
		if (decomposing) return new DecomposePage(this.yard.size, decomposing);
		if (!rebirth) return null;
		const ready = type === FLAG.WEAPONREBORN ? recycleBinArgs.passInfo : null;
		// Used up once, so that coming back to this tab later doesn't put the same banner on the
		// stand again.
		if (ready) recycleBinArgs.passInfo = null;
		return new RebirthPage(this.yard.size, rebirth, ready);
	}

	protected override onHelp(): void {
		if (this.page) SceneManager.getTopLayer().showTopHelp(this.page.tab.helpId);
	}
}
