import { MSG_STATE_ERROR } from "#cfg/constants";
import type { TaskEntry } from "#cfg/messages.gen";
import { ui_renwu_richang_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Bar, Button, find, listen, pt, type Size, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { LEVEL_RISEN } from "#model/record/role-news";
import {
	CHESTS,
	type ChestState,
	chestReward,
	chestState,
	FULL_POINTS,
	getSortTaskList,
	hasDailyReward,
} from "#model/tasks/tasks";
import { MSG_Get_task_list, MSG_Get_task_reward } from "#msg/tasks";
import type { ReplyCallback } from "#net/net";
import { receive } from "#ui/framework/after-refresh";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { BOX_TYPE } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { TaskPage } from "./page";
import { UI_TaskPanel } from "./task-panel";

type Task = ConfigRow<"task_daily">;

/** The chest's movement, by its state. */
const CHEST_LOOKS = new Map<ChestState, string>([
	[0, "shut"],
	[true, "earned"],
	[-1, "empty"],
]);

/** The day's points with their four chests, above the day's tasks. */
export class TaskDaily extends TaskPage<TaskEntry> {
	private readonly points = find(this.ui, "lb_points", Text);
	private readonly chests = CHESTS.map((number) => this.buildChest(number));
	/** What the chest holds whose preview was opened last. */
	private chestReward = "";

	constructor(area: Size) {
		super(ui_renwu_richang_json, area, UI_TaskPanel.HEIGHT, () => new UI_TaskPanel(this));
		// A higher level brings more tasks.
		listen(this, LEVEL_RISEN, () => this.ask.quietly());
	}

	private buildChest(number: number) {
		const button = find(this.ui, `btn_chest${number}`, Button);
		const figure = button.addChild(UI_Tools.createNewUIAnimation("renwu_baoxiang"));
		figure.position = pt(button.width / 2, 0);
		figure.play("shut");
		const chest = { number, figure, isReceived: 0 as ChestState };
		UI_Tools.onClick(button, () => this.showJifenRewardDetail(number, chest.isReceived));
		return chest;
	}

	protected override onEnter(): void {
		this.ask();
	}

	private readonly ask = keepAsking(this, () => MSG_Get_task_list.send(this.onTasks));

	// ---- drawing

	private draw(): void {
		const day = MSG_Get_task_list.serverInfo;
		for (const chest of this.chests) {
			chest.isReceived = chestState(chest.number, day);
			chest.figure.play(CHEST_LOOKS.get(chest.isReceived) ?? 0);
			chest.figure.effect = chest.isReceived === -1 ? "gray" : "";
		}
		UI_Tools.numberLabelAnim(this.points, int(this.points.text), day.jifen);
		find(this.ui, "bar_points", Bar).percent = (100 * Math.min(day.jifen, FULL_POINTS)) / FULL_POINTS;

		// A server may know of tasks that this version does not.
		const tasks = getSortTaskList(day.daily).filter(({ id = 0 }) => DataManager.getBaseTaskInfoById(id));
		if (this.list.entries.length === 0) this.list.present(tasks);
		else this.list.redraw(tasks);
		this.onClaimable(hasDailyReward(day));
	}

	// ---- taps

	showInfo({ rewards }: Task): void {
		const [first] = getItemListByStr(rewards);
		if (first) SceneManager.getTopLayer().showItemDetailInfoLayer(first.type, first.id);
	}

	showPath({ tiaozhuan }: Task): void {
		// First, as a jump may open a pop-up of its own.
		SceneManager.getTopLayer().removeTaskMainLayer();
		GoToAnywhere.go(tiaozhuan);
	}

	getRewards({ id, rewards }: Task): void {
		MSG_Get_task_reward.clientInfo.taskid = int(id);
		MSG_Get_task_reward.send(this.onClaim(rewards, STRID.HQRWJL));
	}

	private showJifenRewardDetail(chest: number, isReceived: ChestState): void {
		this.chestReward = chestReward(chest, DataManager.roleBaseInfo.Playerlevel);
		SceneManager.getTopLayer().showPreviewBoxInfo(this.chestReward, isReceived, BOX_TYPE.JIFENTASK_BOX, chest);
	}

	// ---- replies

	private readonly onTasks = onReply<"1901">(
		(reply) => {
			MSG_Get_task_list.recv(reply);
			this.draw();
		},
		{ [MSG_STATE_ERROR]: STRID.HQRWLB },
	);

	/** The preview of a chest hands over the answer to its claim. */
	readonly messageCallback: ReplyCallback = (...answer) => this.onClaim(this.chestReward, STRID.HQJFJL)(...answer);

	/** After a refusal, too, it asks anew: most likely midnight has passed, and the page shows yesterday. */
	private onClaim(rewards: string, refusal: string): ReplyCallback {
		return onReply(() => receive(rewards, this.ask), { [MSG_STATE_ERROR]: refusal }, this.ask);
	}
}
