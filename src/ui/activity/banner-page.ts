import { DIR_BIGIMAGE, ui_huodong_richanghuodong1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, layOut, Picture, pt, size, type Widget } from "#kit";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { hasPages } from "#ui/framework/window-shape";
import { lightTab } from "#ui/widgets/tab-frame";
import { Parts } from "#utils/parts";
import { GameActivity, type Setting } from "./game-activity";
import { Prize } from "./prize";

const PRIZE_SCALE = 0.7;

/** A night of lanterns, a market, a treasury. */
type Scene = "denghui" | "jishi" | "jinku";

interface SubTab {
	caption: string;
	hasDot(): boolean;
	/** Asked at a tap; whoever refuses tells the player why. */
	allows?(): boolean;
}

/** A page under a painted banner, which tells what it is about and shows its prize. It may have two tabs of its own. */
export abstract class BannerPage extends GameActivity {
	protected readonly prize = this.part("panel_banner").addChild(new Prize());
	/** Counts from 1. */
	protected curPage = 1;
	private subTabs: readonly SubTab[] = [];

	constructor(setting: Setting, scene: Scene, hasTabs = false) {
		super(setting, ui_huodong_richanghuodong1_json);
		this.part("panel_tabs").visible = hasTabs;
		layOut(this.ui);
		find(this.ui, "img_scene", Picture).file = `${DIR_BIGIMAGE}huodong_${scene}.webp`;
		this.prize.position = pt(590, 8);
		this.prize.scale = PRIZE_SCALE;
		this.write("lb_hdrchd1_biaoti", setting.entry.name);
		this.write("lb_hdrchd1_shuoming", this.about);
		hasPages(
			this,
			() => this.curPage,
			(page) => this.turnTo(page),
		);
	}

	/** Whatever tab was left, the page opens on the first one. */
	protected override onEnter(): void {
		this.curPage = 1;
	}

	/** All the room below the banner and the tabs. */
	protected get body(): Widget {
		return this.part("panel_body");
	}

	/** Hangs a layout into the body, as large as that, but no higher than `most`. */
	protected addLayout(layout: string, most = this.body.height): Widget {
		const ui = this.body.addChild(UI_Tools.getUI(layout));
		ui.size = size(this.body.width, Math.min(this.body.height, most));
		ui.y = this.body.height - ui.height;
		layOut(ui);
		return ui;
	}

	/** The banner's last line. */
	protected tell(words: string): void {
		this.write("lb_hdrchd1_shijian", words);
	}
	protected tellEnd(time: number): void {
		this.tell(time ? makeStr(STRID.HDJSSJ, DailyActivitiesManager.getConvertTime(time)) : "");
	}

	/** A tab is a new entry into the page. */
	private turnTo(page: number): void {
		this.curPage = page;
		this.myOnEnter();
	}

	protected setTabs(...tabs: SubTab[]): void {
		this.subTabs = tabs;
		tabs.forEach(({ caption, allows }, i) => {
			UI_Tools.onClick(Parts.caption(this.ui, `btn_tab${i + 1}`, caption), () => {
				if (this.curPage !== i + 1 && allows?.() !== false) this.turnTo(i + 1);
			});
		});
	}

	protected drawTabs(): void {
		this.subTabs.forEach(({ hasDot }, i) => {
			const button = find(this.ui, `btn_tab${i + 1}`, Button);
			lightTab(button, this.curPage === i + 1);
			UI_Tools.showRedDotAction(button, hasDot(), pt(button.width - 8, button.height - 6));
		});
	}
}
