/*
 * Draws the book's page: the group's name and words, its reward, the list of its quests and a
 * claim button that lights up when the reward is due. Entering the page makes the `BookReader`
 * ask, and each answer comes back through `loadUI`, which redraws everything and reports to
 * `onClaimable`. A tap on the claim goes to the reader, which asks anew once the reward has been
 * received. The rows of the list get `goTo` for their jumps.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import type { MissionEntry } from "#cfg/messages.gen";
import { ui_renwu_tianshu_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, Button, find, pt, type Size, Text, Widget } from "#kit";
import { groupOf } from "#model/tasks/tasks";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GuideMark } from "#utils/clicks";
import { UI_BookPanel } from "./book-panel";
import { type Book, BookReader } from "./book-reader";
import { GroupReward } from "./group-reward";
import { TaskPage } from "./page";

/**
 * The pop-up goes first, since the jump may open another one in its place.
 */
function goTo(jumpId: number): void {
	SceneManager.getTopLayer().removeTaskMainLayer();
	GoToAnywhere.go(jumpId, 0);
}

/** The book of the main quests, open at the player's group: its reward, its quests and the claim. */
export class TaiPingMagicBook extends TaskPage<MissionEntry> {
	private readonly reader = new BookReader(this);
	private readonly reward = new GroupReward(this.ui);
	private readonly claim = find(this.ui, "btn_claim", Button);
	private readonly light = UI_Tools.createNewUIAnimation("renwu_tianshu");
	private readonly glow = UI_Tools.createNewUIAnimation("tongyong_anniu");

	constructor(area: Size) {
		super(ui_renwu_tianshu_json, area, UI_BookPanel.HEIGHT, () => new UI_BookPanel(goTo));
		const silk = find(this.ui, "panel_light", Widget);
		silk.addChild(this.light).position = pt(silk.width / 2, silk.height * 0.4);
		this.claim.addChild(this.glow).position = pt(this.claim.width / 2, this.claim.height / 2);
		this.glow.scaleX = 1.12;
		this.glow.play(0);
		// A guide goes on by the server's answer, not by the tap.
		this.claim.addChild(new GuideMark(GUIDE_BTN_NAME.GET_TAIPINGYAOSHU));
		UI_Tools.onClick(this.claim, () => this.reader.lingqu());
		// Until the first answer nothing is known to be due, so the button starts disabled.
		this.allowClaim(false);
	}

	protected override onEnter(): void {
		this.reader.ask();
	}

	loadUI({ groupId, missionList = [], currentFinish = 0, needFinish = 0, isAllFinish, isCanGetReward }: Book): void {
		const group = groupOf(groupId);
		find(this.ui, "lb_chapter", Text).text = group ? `${group.id}. ${group.name}` : "";
		find(this.ui, "lb_words", Text).text = group?.words ?? "";
		this.reward.show(groupId);
		// The second argument tells whether the list still begins with the same quest, so it is
		// true when the same group is drawn again and false when the next group arrives. Two empty
		// lists count as the same.
		this.list.present(missionList, missionList[0]?.taskId === this.list.entries[0]?.taskId);
		// The wording depends on whether some quests may be left out: 3 needed of 5 listed takes
		// the first text, 5 of 5 the second.
		const progress = needFinish < missionList.length ? STRID.JDRYNG : STRID.JDMNN;
		find(this.ui, "lb_progress", Text).text = makeStr(progress, currentFinish, needFinish);
		// With 2 of 5 done the bar stands at 40. A missing `needFinish` would divide by zero,
		// hence the 1.
		find(this.ui, "bar_progress", Bar).percent = (100 * currentFinish) / (needFinish || 1);
		if (this.claim.caption) this.claim.caption.text = isAllFinish ? STRID.YLQ : STRID.LQ;
		this.allowClaim(Boolean(isCanGetReward));
		this.onClaimable(Boolean(isCanGetReward));
	}

	/**
	 * Button, glow and painting change together here, so that they can't contradict each other.
	 */
	private allowClaim(isAllowed: boolean): void {
		UI_Tools.setBtnEnabled(this.claim, isAllowed);
		this.glow.visible = isAllowed;
		this.light.play(isAllowed ? "earned" : "waits");
	}
}
