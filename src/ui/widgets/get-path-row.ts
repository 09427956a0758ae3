/*
 * Draws one source of an item as a row and takes the player there when it is tapped. `reloadData`
 * looks the way up, fills the widgets and sets `isOpen`; a touch that ends later acts on that flag
 * and on the stored way. The row also follows the record and reloads the way it holds, so its lock
 * can change while it is on screen.
 */
import { getIconPath, ui_tiaozhan_jxld_lueduoxiangqing2_2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Picture, Text, type TouchPhase, Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { type Way, WhereToGet } from "#model/details/get-path";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";

/** One way to obtain something; a tap leads there. */
export abstract class GetPathRow extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing2_2_json));
	private readonly icon = find(this.ui, "img_tzjxldldxq2_2_icon", Picture);
	private readonly title = find(this.ui, "lb_tzjxldldxq2_2_tujing", Text);
	private readonly words = find(this.ui, "lb_tzjxldldxq2_2_shuoming", Text);
	private readonly button = find(this.ui, "btn_tzjxldldxq2_2_huoqu", Button);
	private readonly lock = find(this.ui, "lb_tzjxldldxq2_2_weikaiqi", Text);
	private way: Way = [0, 0];
	protected isOpen = false;

	constructor() {
		super();
		this.size = this.ui.size;
		this.onTouch((phase) => this.toGet(phase));
		this.button.onTouch((phase) => this.toGet(phase));
		followRecord(this, () => this.reloadData(this.way));
	}

	/** Says whether there is such a way. */
	reloadData(way: Way): boolean {
		const info = WhereToGet.go(way);
		// An unknown way leaves the former way and contents standing, so the caller has to act on
		// `false`.
		if (!info) return false;
		this.way = way;
		this.isOpen = info.isShow && info.open;
		this.icon.file = getIconPath(info.img);
		this.title.text = info.name;
		this.words.text = info.desc;
		this.button.visible = this.isOpen;
		// Shown and open gives the button, shown but not open gives the lock text, and not shown
		// gives neither.
		this.lock.visible = info.isShow && !this.isOpen;
		this.lock.text = makeStr(STRID.NJKQ, info.openLevel);
		return true;
	}

	private toGet(phase: TouchPhase): void {
		if (phase === "began") AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		// A closed row still clicks on "began", but goes nowhere.
		if (phase !== "ended" || !this.isOpen) return;
		// What the jump opens stays: the pop-ups that led here close after it.
		GoToAnywhere.go(...this.way);
		this.closePopUps();
	}
	protected abstract closePopUps(): void;
}
