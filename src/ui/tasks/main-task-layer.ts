/*
 * Shows the first quest of the book's group in a pop-up, with its progress, the group's reward and
 * one button, either to jump or to claim. On entering it asks through its `BookReader`, which
 * hands each answer back to `loadUI`. Drawing also keeps the quest's jump for a later tap and
 * announces whether a reward waits. A claim goes back through the same reader, which asks again
 * afterwards.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_renwu_zhuxian_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { announce, Bar, Button, find, Picture } from "#kit";
import { questOf, TASKS_SEEN } from "#model/tasks/tasks";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GuideMark } from "#utils/clicks";
import { type Book, BookReader } from "./book-reader";
import { GroupReward } from "./group-reward";

/** The book in brief: its group's first quest, and the reward. No screen opens it. */
export class MainTaskLayer extends PopUpWindow {
	private readonly reader = new BookReader(this);
	private readonly reward = new GroupReward(this.ui, true);
	private readonly go = this.onButton("btn_go", () => this.goTo());
	private readonly claim = this.onButton("btn_claim", () => this.reader.lingqu());
	private jumpId = 0;

	constructor() {
		super(ui_renwu_zhuxian_json, []);
		this.claim.addChild(new GuideMark(GUIDE_BTN_NAME.MAINTASK_GET));
		UI_Tools.onGuidedClick(find(this.ui, "btn_close", Button), GUIDE_BTN_NAME.MAINTASK_CLOSE, () => this.remove());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.reader.ask();
	}

	/**
	 * Without `info` nothing is drawn here, and the answer to the request in `onEnter` fills the
	 * pop-up.
	 */
	open(info?: Book): void {
		if (info) this.reader.open(info);
	}

	loadUI({ groupId, missionList = [], currentFinish = 0, needFinish = 0, isAllFinish, isCanGetReward }: Book): void {
		const { taskId, currentValue = 0, needValue = 0 } = missionList[0] ?? {};
		const { name, icon, jumpId, jumpName } = questOf(taskId);
		this.write("lb_name", name);
		this.write("lb_progress", `${currentValue}/${needValue}`);
		// A quest at 3 of 4 fills 75 percent. Without a quest both values are 0, and the divisor 1
		// keeps the bar at 0 instead of NaN.
		find(this.ui, "bar_progress", Bar).percent = (100 * currentValue) / (needValue || 1);
		if (icon) find(this.ui, "img_icon", Picture).file = icon;
		this.reward.show(groupId);

		this.jumpId = jumpId;
		this.claim.visible = currentFinish >= needFinish;
		if (this.claim.caption) this.claim.caption.text = isAllFinish ? STRID.YLQ : STRID.LQ;
		// The two buttons exclude each other: a jump is offered only while quests are still
		// lacking, and only if it leads somewhere.
		this.go.visible = !this.claim.visible && GoToAnywhere.leadsSomewhere(jumpId);
		if (this.go.caption) this.go.caption.text = jumpName;
		announce(TASKS_SEEN, { canGetTaiPingReward: Boolean(isCanGetReward) });
	}

	private goTo(): void {
		this.remove();
		GoToAnywhere.go(this.jumpId, 0);
	}
}
