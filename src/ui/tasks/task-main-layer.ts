import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_renwu_zhujiemian_json } from "#cfg/res";
import { announce, Button, director, find, layOut, type Node, Widget } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { type Claimable, TASKS_SEEN } from "#model/tasks/tasks";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { TabFrame } from "#ui/widgets/tab-frame";
import { TaiPingMagicBook } from "./tai-ping-magic-book";
import { TaskDaily } from "./task-daily";

/** What a short phone keeps free above and below. */
const MARGIN = 18;

/** The pop-up of the idle screen's task button: the daily tasks and the book, a tab for each. */
export class TaskMainLayer extends PopUpWindow {
	static readonly BTN_TYPE = { TASKDAILY: 0, TAIPING: 1 } as const;
	/** The tab with which it opens. */
	static btnType: number = TaskMainLayer.BTN_TYPE.TASKDAILY;

	readonly taskUI: TaskDaily;
	readonly taiPingUI: TaiPingMagicBook;
	private readonly tabs: TabFrame<Node>;

	constructor() {
		super(ui_renwu_zhujiemian_json, []);
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DEFAUT);
		this.ui.height = Math.min(this.ui.height, director.height - 2 * MARGIN);
		layOut(this.ui);
		const button = (name: string): Button => find(this.ui, name, Button);
		UI_Tools.onGuidedClick(button("btn_close"), GUIDE_BTN_NAME.CLOSE_TAIPINGYAOSHU, () => this.remove());

		const box = find(this.ui, "panel_page", Widget);
		this.taskUI = new TaskDaily(box.size);
		this.taiPingUI = new TaiPingMagicBook(box.size);
		this.taskUI.onClaimable = this.marker(TASKDAILY, "canGetTaskReward");
		this.taiPingUI.onClaimable = this.marker(TAIPING, "canGetTaiPingReward");
		this.tabs = new TabFrame<Node>([
			{ id: TASKDAILY, button: button("btn_daily"), page: () => this.taskUI },
			{ id: TAIPING, button: button("btn_book"), page: () => this.taiPingUI, guide: GUIDE_BTN_NAME.PAGE_TAIPINGYAOSHU },
		]);
		this.tabs.fill(box);
	}

	/** What a page has found shows as a dot on its tab, and on the idle screen's button. */
	private marker(tab: number, flag: keyof Claimable) {
		return (isClaimable: boolean): void => {
			this.tabs.mark(tab, isClaimable);
			announce(TASKS_SEEN, { [flag]: isClaimable });
		};
	}

	protected override onEnter(): void {
		super.onEnter();
		// Both ask at once, for the sake of their dots.
		for (const tab of [TASKDAILY, TAIPING]) this.tabs.page(tab);
		// A guide points at the book's tab next.
		this.tabs.begin(GuideManager.isGuiding() ? TASKDAILY : TaskMainLayer.btnType);
	}

	protected override onExit(): void {
		TaskMainLayer.btnType = TAIPING;
	}
}

const { TASKDAILY, TAIPING } = TaskMainLayer.BTN_TYPE;
