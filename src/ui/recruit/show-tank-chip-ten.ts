/*
 * Sums up the results of several camp draws in a scrolling list of fragments and one total of star
 * luck. The constructor builds the empty list once; `open` merges the results, cuts them into
 * lines and hands these to the list, whose cells each show one line.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_shangcheng_ciyuankongjian_kjjiangli_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { getItemByIdAndType, type ItemRecord } from "#model/items";
import type { CampResult } from "#model/recruit/results";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { ListRow, RowList } from "#ui/widgets/row-list";

const IN_LINE = 4;
const LINE_HEIGHT = 168;

/** What several camp draws gave: each kind of fragment once, and all the star luck. A tap beside the list closes. */
export class ZhenYing_ShowTankChip_Ten extends PopUpWindow {
	private readonly area = find(this.ui, "slv_sccykjkjjl_huode", Panel);
	private readonly list = new RowList<ItemRecord[]>(() => new UI_ZhenYingShowTankChipCell(this.area.width));

	constructor() {
		super(ui_shangcheng_ciyuankongjian_kjjiangli_json, []);
		this.list.name = "fragments";
		this.list.size = this.area.size;
		this.list.heightOf = () => LINE_HEIGHT;
		this.area.addChild(this.list);
		UI_Tools.onClick(this, () => this.remove());
	}

	open(results: readonly CampResult[]): void {
		// Pieces are added up by fragment id: two results of 5 for the same id become one entry of
		// 10.
		const counts = new Map<number, number>();
		for (const { tankChipId, tankChipNum } of results)
			counts.set(tankChipId, (counts.get(tankChipId) ?? 0) + tankChipNum);
		// Sorting by id makes the order independent of the order of the draws. An id without an
		// item yields an empty array, which flatMap drops, so it leaves no gap.
		const items = [...counts]
			.sort(([one], [other]) => one - other)
			.flatMap(([id, count]) => getItemByIdAndType(ITEM_TYPE.TANK_PIECE, id, count) ?? []);
		// The last line may be short: 5 items give ceil(5 / 4) = 2 lines, with the slices 0 to 4
		// and 4 to 8 holding 4 items and 1.
		const lines = Math.ceil(items.length / IN_LINE);
		this.list.present(Array.from({ length: lines }, (_, i) => items.slice(i * IN_LINE, (i + 1) * IN_LINE)));
		const luckyNum = results.reduce((sum, { starNum }) => sum + starNum, 0);
		this.write("lb_sccykjkjjl_xingyunzhi", luckyNum);
	}
}

class UI_ZhenYingShowTankChipCell extends ListRow<ItemRecord[]> {
	private readonly row: ItemRow;

	constructor(width: number) {
		super();
		this.row = this.addChild(new ItemRow(IN_LINE, width, LINE_HEIGHT - 18, { centred: true }));
	}
	initData(items: ItemRecord[]): void {
		this.row.show(items);
	}
}
