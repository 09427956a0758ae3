/*
 * Cuts a list of things into rows of four and makes itself the table's data source, so nine things
 * give three rows with one thing in the last. Cells that the table has let go are refilled before
 * new ones are built.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { size, type TableView, TableViewCell } from "#kit";
import type { ItemRecord } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";

const PLACES = 4;
const HEIGHT = 150;

/** Four things side by side; a hero among them glows. */
class UI_GameReportRewardCell extends TableViewCell {
	private readonly row: ItemRow;

	constructor(width: number) {
		super();
		this.row = this.addChild(new ItemRow(PLACES, width, HEIGHT - 8));
	}

	initData(items: readonly ItemRecord[]): this {
		// A place without a thing gets false, which puts out the glow that a reused cell may still
		// have from an earlier hero.
		this.row.show(items).cells.forEach((cell, i) => cell.setItemAnimation(items[i]?.type === ITEM_TYPE.TANK));
		return this;
	}
}

/** Fills a table with things, in rows of four. */
export function showInRows(table: TableView, items: readonly ItemRecord[]): void {
	const rows = UI_Tools.getNewArray(items, PLACES);
	table.dataSource = {
		numberOfCellsInTableView: () => rows.length,
		tableCellSizeForIndex: () => size(table.width, HEIGHT),
		tableCellAtIndex(_table, index) {
			const cell = (table.dequeueCell() as UI_GameReportRewardCell | null) ?? new UI_GameReportRewardCell(table.width);
			return cell.initData(rows[index] ?? []);
		},
	};
	table.reloadData();
}
