/** The draws of this visit, on a panel that slides up over the altar. */
import { ui_huodong_juhun2_3_1_json, ui_huodong_juhun2_3_2_json } from "#cfg/res";
import { find, hide, layOut, moveTo, Node, Panel, Picture, type Size, sequence, Text, type Widget } from "#kit";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import type { ItemRecord } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { RewardCells } from "#ui/widgets/reward-cells";
import { listIn, type RowList } from "#ui/widgets/row-list";

/**
 * `note` cuts the list to this length, so an eleventh draw pushes the oldest one out.
 */
const KEPT = 10;
const SLIDE = 0.3;
const PRIZES = 5;
const ROW_HEIGHT = 120;

interface DrawRecord {
	time: string;
	costInfo: ItemRecord | null;
	rewardsArr: readonly ItemRecord[];
}

/**
 * Takes what stands between the first and second space of the converted time. Without a space the
 * result is an empty text, not undefined.
 */
const getTimeStr = (time: string): string => DailyActivitiesManager.getConvertTime(time).split(" ")[1] ?? "";

class UI_JuHunGetRewardsCell extends LayoutRow<DrawRecord> {
	private readonly prizes = new RewardCells(this.ui, PRIZES);

	constructor() {
		super(ui_huodong_juhun2_3_2_json);
	}

	initData({ time, costInfo, rewardsArr }: DrawRecord): void {
		this.write("lb_hdjh232_shijian", getTimeStr(time));
		// A draw with no cost blanks both the number and the picture, so a row that is filled
		// again keeps nothing of its former draw.
		this.write("lb_hdjh232_xiaohao", costInfo?.num ?? "");
		find(this.ui, "img_cost", Picture).file = costInfo?.img ?? "";
		this.prizes.show(rewardsArr);
	}
}

export class LastDraws extends Node {
	isOpen = false;
	/** The newest first. */
	private getRewardsList: DrawRecord[] = [];
	private readonly ui: Widget = this.addChild(UI_Tools.getUI(ui_huodong_juhun2_3_1_json));
	private readonly list: RowList<DrawRecord>;

	constructor(room: Size) {
		super();
		this.ui.size = room;
		this.ui.touchEnabled = true;
		layOut(this.ui);
		this.list = listIn(find(this.ui, "slv_hdjh231_liebiao", Panel), ROW_HEIGHT, () => new UI_JuHunGetRewardsCell());
	}

	protected override onExit(): void {
		this.getRewardsList = [];
	}

	note(draw: DrawRecord): void {
		// Builds a new array, so the one last handed to the list stays as it was. A draw noted
		// while the panel is open shows up at its next opening.
		this.getRewardsList = [draw, ...this.getRewardsList].slice(0, KEPT);
	}

	moveRewardsPanel(isOpen: boolean, moves: boolean): void {
		const slide = moveTo(moves ? SLIDE : 0, 0, isOpen ? 0 : -this.ui.height);
		this.isOpen = isOpen;
		// While closing with a slide the panel stays visible until `hide()` ends the sequence;
		// without a slide it disappears at once.
		this.visible = isOpen || moves;
		// Must come before the new run: a closing slide still under way would otherwise finish
		// with `hide()` and blank a panel that has just been opened again.
		this.stopActions();
		this.run(isOpen ? slide : sequence(slide, hide()));
		if (!isOpen) return;
		find(this.ui, "lb_empty", Text).visible = this.getRewardsList.length === 0;
		this.list.entries = this.getRewardsList;
		this.list.reloadData();
	}
}
