import type { Node } from "#kit";
import { type ListRow, RowList } from "#ui/widgets/row-list";

/** A list of equal rows that fills the box a layout keeps for it. */
export function listIn<Entry>(box: Node, rowHeight: number, newRow: () => ListRow<Entry>): RowList<Entry> {
	const list = box.addChild(new RowList(newRow));
	list.name = "list";
	list.size = box.size;
	list.heightOf = () => rowHeight;
	return list;
}
