/*
 * A pop-up with a table of ten equally large cells that acts as the table's own data source, so
 * the source has to be set before `reloadData` asks it for the count, the size and the cells.
 */
import { ui_tiaozhan_yzgq_jingyingtiaozhan1_1_json, ui_tiaozhan_yzgq_jingyingtiaozhan1_2_json } from "#cfg/res";
import { find, type Size, size, TableView, TableViewCell, type TableViewSource } from "#kit";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

const ENEMIES = 10;
const CELL = size(140, 266);

/** The frame of a challenge that is not open: it has no request, table or rule, and nothing opens it. */
export class YZGQEliteChallengeLayer extends PopUpWindow implements TableViewSource {
	constructor() {
		super(ui_tiaozhan_yzgq_jingyingtiaozhan1_1_json);
		const list = find(this.ui, "list", TableView);
		list.dataSource = this;
		list.reloadData();
		for (const name of ["btn_formation", "btn_fight"]) this.onButton(name, () => {});
	}

	numberOfCellsInTableView(): number {
		return ENEMIES;
	}
	tableCellSizeForIndex(): Size {
		return CELL;
	}
	tableCellAtIndex(table: TableView): TableViewCell {
		// A used cell goes back unchanged, because no cell depends on its index. Only a new one
		// needs the layout added.
		const used = table.dequeueCell();
		if (used) return used;
		const cell = new TableViewCell();
		cell.addChild(UI_Tools.getUI(ui_tiaozhan_yzgq_jingyingtiaozhan1_2_json));
		return cell;
	}
}
