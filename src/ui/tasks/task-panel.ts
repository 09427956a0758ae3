/*
 * Draws one daily task as a list row: icon, name, progress, up to two rewards and the button that
 * fits its state. `initData` looks up the task's table row and keeps it, and the taps hand that
 * kept row to the page, which does the actual showing, jumping and claiming. The row itself sends
 * nothing and changes no state of the task.
 */
import type { TaskEntry } from "#cfg/messages.gen";
import { getIconPath, ui_renwu_richang_hang_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { TASK_STATE, targetOf } from "#model/tasks/tasks";
import { ItemCell } from "#ui/framework/item-cell";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow } from "#ui/widgets/row-list";

const PURPLE = 4;

type Act = (task: ConfigRow<"task_daily">) => void;

/** The row of one daily task. */
export class UI_TaskPanel extends ListRow<TaskEntry> {
	static readonly HEIGHT = 144;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_renwu_richang_hang_json));
	private readonly head = ItemCell.inBox(find(this.ui, "panel_icon", Widget), true);
	private readonly rewards = [1, 2].map((place) => ({
		box: find(this.ui, `panel_reward${place}`, Panel),
		cell: ItemCell.inBox(find(this.ui, `panel_reward${place}`, Panel)),
		count: find(this.ui, `lb_reward${place}`, Text),
	}));
	private readonly progress = find(this.ui, "lb_progress", Text);
	private readonly go = find(this.ui, "btn_go", Button);
	private readonly claim = find(this.ui, "btn_claim", Button);
	/**
	 * The task now shown, or null before the first `initData` and after an unknown id. The taps
	 * check it, so such a row does nothing.
	 */
	private task: ConfigRow<"task_daily"> | null = null;

	constructor(page: { showInfo: Act; showPath: Act; getRewards: Act }) {
		super();
		this.head.name = "head";
		this.head.setQuality(PURPLE);
		this.head.ground.file = getIconPath("icon/beijing_pinzhidi4_1");
		UI_Tools.onClick(this.head, () => this.task && page.showInfo(this.task));
		UI_Tools.onClick(this.go, () => this.task && page.showPath(this.task));
		UI_Tools.onClick(this.claim, () => this.task && page.getRewards(this.task));
	}

	/**
	 * Called with each entry the row has to show, so everything that depends on the state is set
	 * both ways, not just switched on. An id without a table row returns early and leaves the
	 * former drawing; `TaskDaily` filters out such entries beforehand.
	 */
	initData({ id = 0, isreward, finishnum = 0, jifen = 0 }: TaskEntry): void {
		this.task = DataManager.getBaseTaskInfoById(id);
		if (!this.task) return;
		const { name, img, miaoshu, rewards } = this.task;
		// Three cases follow: finished shows the claim button, claimed shows the stamp and hides
		// the progress, and anything else shows the way there, if the task has one.
		const [isFinished, isClaimed] = [isreward === TASK_STATE.FINISHED, isreward === TASK_STATE.CLAIMED];
		const counts = [finishnum, targetOf(this.task).goal].map((count) => UI_Tools.getNumString(count));
		this.head.setIcon(getIconPath(img));
		find(this.ui, "lb_name", Text).text = name;
		find(this.ui, "lb_content", Text).text = makeStr(STRID.JLJF, miaoshu, jifen);
		this.progress.text = makeStr(STRID.JDMNN, ...counts);
		this.showRewards(getItemListByStr(rewards));

		find(this.ui, "panel_row", Panel).ground = isFinished ? "skin/paper-on" : "skin/paper";
		this.progress.visible = !isClaimed;
		find(this.ui, "img_stamp", Widget).visible = isClaimed;
		this.claim.visible = isFinished;
		const isUnderWay = !isFinished && !isClaimed;
		this.go.visible = isUnderWay && GoToAnywhere.leadsSomewhere(this.task.tiaozhuan);
	}

	/**
	 * The layout has two places. A third reward would not appear, and a place without a reward
	 * hides both its box and its count.
	 */
	private showRewards(items: readonly ItemRecord[]): void {
		for (const [at, { box, cell, count }] of this.rewards.entries()) {
			const item = items[at];
			box.visible = count.visible = item !== undefined;
			if (!item) continue;
			// The cell's own name and number are blanked because the count stands in a label
			// beside it. A reward without `num` reads ×1.
			cell.showItem({ ...item, name: "" }).setNumber("");
			count.text = `×${UI_Tools.getNumString(item.num ?? 1)}`;
		}
	}
}
