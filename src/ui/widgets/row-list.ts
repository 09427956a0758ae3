/** A list with one row for each of some records. */
import {
	clamp,
	type Node,
	pt,
	type Size,
	size,
	TableView,
	TableViewCell,
	type TableViewDelegate,
	type TableViewSource,
} from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

export const ROW_HEIGHT = 168;
const GLIDE = 0.2;

export abstract class ListRow<Entry> extends TableViewCell {
	/** Rows are used again and again: this draws all of one. */
	abstract initData(entry: Entry): void;
}

export class RowList<Entry> extends TableView implements TableViewSource, TableViewDelegate {
	entries: readonly Entry[] = [];
	heightOf: (entry: Entry) => number = () => ROW_HEIGHT;
	/** A tap on a row that none of its widgets kept for itself. */
	onRowTap: (entry: Entry, index: number) => void = () => {};

	constructor(private readonly newRow: () => ListRow<Entry>) {
		super();
		this.dataSource = this;
		this.delegate = this;
	}

	/** From the top, and the rows fly in. `keepsPlace`: unless there were rows already, which it only shows anew. */
	present(entries: readonly Entry[], keepsPlace = false): void {
		if (keepsPlace && this.entries.length > 0) return this.redraw(entries);
		this.entries = entries;
		this.reloadData();
		this.cells.forEach(UI_Tools.cellFlyIn);
	}
	/** Keeps the place. */
	redraw(entries: readonly Entry[] = this.entries): void {
		this.entries = entries;
		this.refresh();
	}

	/** Brings a row's upper edge to this height, as far as the list's ends allow. */
	redrawAt(index: number, top: number, entries: readonly Entry[] = this.entries): void {
		this.entries = entries;
		this.reload(() => this.placeRow(index, top));
	}

	// ---- places

	/** How far above the view's lower edge a row's upper edge stands. Beyond the last row is the list's end. */
	topOf(index: number): number {
		return this.entries.slice(index).reduce((sum, entry) => sum + this.heightOf(entry), this.offset.y);
	}
	/** Brings a row's upper edge to this height at once, as far as the list's ends allow. */
	placeRow(index: number, top: number): void {
		this.offset = pt(0, this.offset.y + top - this.topOf(index));
	}
	centerRow(index: number): void {
		this.placeRow(index, (this.height + ROW_HEIGHT) / 2);
	}
	/** Glides until all of a row is in sight, with some room below it. */
	revealRow(index: number, room = 0): void {
		const shift = clamp(0, room - this.topOf(index + 1), this.height - this.topOf(index));
		if (shift !== 0) this.glideTo(pt(0, this.offset.y + shift), GLIDE);
	}

	// ---- the table

	numberOfCellsInTableView(): number {
		return this.entries.length;
	}
	tableCellSizeForIndex(_table: TableView, index: number): Size {
		return size(this.width, this.heightOf(this.entries[index] as Entry));
	}
	tableCellAtIndex(_table: TableView, index: number): TableViewCell {
		const row = (this.dequeueCell() as ListRow<Entry> | null) ?? this.newRow();
		// It may still be flying to its former place.
		row.stopActions();
		row.initData(this.entries[index] as Entry);
		return row;
	}
	tableCellTouched(_table: TableView, { index }: TableViewCell): void {
		this.onRowTap(this.entries[index] as Entry, index);
	}
}

/** A list whose cells stand side by side, in the box that a layout keeps for it. */
export class Strip<Entry> extends RowList<Entry> {
	constructor(
		box: Node,
		private readonly cellWidth: number,
		newCell: () => ListRow<Entry>,
	) {
		super(newCell);
		this.direction = "horizontal";
		this.size = box.size;
		box.addChild(this);
	}

	override tableCellSizeForIndex(): Size {
		return size(this.cellWidth, this.height);
	}
}

/** A list of equally high rows that fills the box that a layout keeps for it. */
export function listIn<Entry>(box: Node, rowHeight: number, newRow: () => ListRow<Entry>): RowList<Entry> {
	const list = box.addChild(new RowList(newRow));
	list.name = "list";
	list.size = box.size;
	list.heightOf = () => rowHeight;
	return list;
}
