/** What the two pages of the tasks have in common. */
import { find, layOut, Node, type Size, Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type ListRow, listIn, type RowList } from "#ui/widgets/row-list";

/** A scene above a list. */
export class TaskPage<Entry> extends Node {
	protected readonly ui: Widget;
	readonly list: RowList<Entry>;
	/** Hears after every answer whether something waits to be claimed. */
	onClaimable = (_isClaimable: boolean): void => {};

	constructor(layout: string, area: Size, rowHeight: number, newRow: () => ListRow<Entry>) {
		super();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.ui.size = area;
		layOut(this.ui);
		this.list = listIn(find(this.ui, "panel_list", Widget), rowHeight, newRow);
	}
}
