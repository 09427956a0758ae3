/*
 * Shows a row of hero figures that slides by itself inside a given area. The strip is its own data
 * source: the table view asks it for the count, the sizes and the cells, while a scheduled step
 * shifts the offset and turns round at either end.
 */
import { ui_shangcheng_zx_shenjiangzm2_json } from "#cfg/res";
import {
	find,
	type Node,
	pt,
	type Size,
	size,
	TableView,
	TableViewCell,
	type TableViewSource,
	Text,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { standHero, writeHeroName } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";

const CELL_WIDTH = 240;
/** Units a second. */
const PACE = 60;

/** The heroes that a draw can give glide to and fro. It takes no touches. */
export class HeroStrip extends TableView implements TableViewSource {
	private heading = -1;

	constructor(
		area: Node,
		private readonly previewTankList: readonly string[],
	) {
		super();
		this.direction = "horizontal";
		this.touchEnabled = false;
		this.size = area.size;
		// The list is a parameter property, set only once super() has returned, so the source is
		// connected after that and before the first load.
		this.dataSource = this;
		this.reloadData();
		this.schedule((dt) => this.drift(dt));
	}

	private drift(dt: number): void {
		// The way covered depends on the time passed, not on the frame rate: a step of 0.05 s
		// moves 60 * 0.05 = 3 units.
		this.offset = pt(this.offset.x + this.heading * PACE * dt, 0);
		if (this.offset.x >= this.nearOffset.x) this.heading = -1;
		else if (this.offset.x <= this.farOffset.x) this.heading = 1;
	}

	numberOfCellsInTableView(): number {
		return this.previewTankList.length;
	}
	tableCellSizeForIndex(): Size {
		return size(CELL_WIDTH, this.height);
	}
	tableCellAtIndex(_table: TableView, index: number): TableViewCell {
		// A dequeued cell keeps its layout and figure, so scrolling only has to refill it.
		const cell = (this.dequeueCell() as UI_PreviewTankCell | null) ?? new UI_PreviewTankCell();
		cell.initData(this.previewTankList[index] ?? "");
		return cell;
	}
}

class UI_PreviewTankCell extends TableViewCell {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_shenjiangzm2_json));
	private readonly figure = find(this.ui, "img_sczxsjzm2_zhanche", Widget).addChild(new RoleAni());

	initData(tankId: string): void {
		const kind = DataManager.getBaseTankInfoById(tankId);
		if (!kind) return;
		this.figure.scale = 0.85;
		standHero(this.figure, kind);
		writeHeroName(find(this.ui, "lb__sczxsjzm2_mingzi", Text), kind);
	}
}
