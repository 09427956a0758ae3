/*
 * Builds the frame shared by the raid screens: title and gauge of the chapter, countdown to the
 * close, attempts bar, back and help buttons. A subclass fills `middle` and extends draw(), which
 * runs again whenever the raid record changes. `ask` sends the raid question; the clock calls it,
 * after a refresh of the guild's data, once a close has passed. onEnter() here neither asks nor
 * draws, so a subclass has to see to both.
 */
import { ui_juntuan_yanlianying1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, listen, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { RAID_CHANGED, raidRecord } from "#model/guild-raid/record";
import { isRaidTime, percentOf } from "#model/guild-raid/rules";
import { serverNow } from "#model/session";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { keepAsking } from "#utils/keep-asking";
import { ArmyGroupChallengeInfoLayer } from "./army-group-challenge-info-layer";
import { showGauge } from "./faces";
import { askForNewDay, askForRaid } from "./questions";
import { RaidClock } from "./raid-clock";

/** What the chapter list and the map have in common: the chapter above, the bar below. */
export abstract class RaidScreen extends FullScreen {
	/**
	 * Fields are set after the parent's constructor has returned, so `ui` already exists here. For
	 * the same reason a subclass can use `middle` in its own fields.
	 */
	protected readonly middle = find(this.ui, "slv_yly1_gundongqu", Widget);
	protected readonly ask = keepAsking(this, askForRaid);
	/**
	 * The words are made afresh at each tick, so a new chapter number shows without a new clock.
	 * While the number is 0 the time stands alone.
	 */
	private readonly clock = new RaidClock(
		find(this.ui, "lb_yly1_shuoming", Text),
		() => askForNewDay(this.ask),
		(time) => (raidRecord().chapterId ? time + makeStr(STRID.HCZZDNZ, raidRecord().chapterId) : time),
	);

	/** `back`: the screen to which its back button leads. */
	constructor(back: number) {
		super(ui_juntuan_yanlianying1_json);
		this.hideChatButton();
		find(this.ui, "panel_bar", Widget).addChild(new ArmyGroupChallengeInfoLayer());
		find(this.ui, "lb_yly1_zhangjie", Text).keepsToOneLine = true;
		this.onButton("btn_yly1_fanhui", () => SceneManager.showLayer(back));
		this.onButton("btn_yly1_bangzhu", () => SceneManager.getTopLayer().showTopHelp(HELP_ID.FUBEN));
		// Called through `this`, so a subclass's draw() runs and reaches this one by super.draw().
		listen(this, RAID_CHANGED, () => this.draw());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIP);
	}

	isCanAttack(): boolean {
		// Tested against the server's clock at the moment of the tap, so a screen left open past
		// the hours still refuses.
		return isRaidTime(serverNow());
	}

	/** Outside the hours the player is told of them. */
	protected attack(go: () => void): void {
		if (this.isCanAttack()) go();
		else UI_Tools.showTips(STRID.MRSDED);
	}

	protected draw(): void {
		const { chapterId, curHp, allHp } = raidRecord();
		const chapter = DataManager.getBaseGuidDuplicateById(chapterId);
		// Drawn before the check below, so the countdown is right even when no chapter is found.
		// In that case the title and the gauge keep what they showed.
		this.clock.draw();
		if (!chapter) return;
		this.write("lb_yly1_zhangjie", `${makeStr(STRID.DNZ, chapterId)} ${chapter.name}`);
		showGauge(this.ui, "yly1_jindu", percentOf(curHp, allHp));
	}
}
