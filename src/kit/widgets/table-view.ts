import { type Size, size } from "../geometry";
import { Node } from "../node";
import type { Touch } from "../touch";
import { Scroller } from "./scroller";

/** One row on the screen. Rows that scroll out of sight are handed out again for others. */
export class TableViewCell extends Node {
	index = -1;
	constructor() {
		super();
		this.cascadeOpacity = true;
	}
}

export interface TableViewSource {
	numberOfCellsInTableView(table: TableView): number;
	tableCellSizeForIndex(table: TableView, index: number): Size;
	/** Takes `table.dequeueCell()` when there is one, and draws row `index` on it. */
	tableCellAtIndex(table: TableView, index: number): TableViewCell;
}

export interface TableViewDelegate {
	/** A tap on a row that none of its widgets kept for itself. */
	tableCellTouched?(table: TableView, cell: TableViewCell): void;
	tableCellHighlight?(table: TableView, cell: TableViewCell): void;
	/** The touch is over or has turned into a scroll. */
	tableCellUnhighlight?(table: TableView, cell: TableViewCell): void;
}

/** A list that only builds the rows in sight. Rows stand one above the other, or side by side. */
export class TableView extends Scroller {
	delegate: TableViewDelegate | null = null;
	private source: TableViewSource | null = null;
	private _fillsFromTop = true;
	/** Where each row begins, counted from the first; one more for the end. */
	private starts: number[] = [0];
	private shown = new Map<number, TableViewCell>();
	private free: TableViewCell[] = [];
	private lit: TableViewCell | null = null;

	get dataSource(): TableViewSource | null {
		return this.source;
	}
	set dataSource(source: TableViewSource | null) {
		this.source = source;
	}

	/** Row 0 is the topmost; else it is the lowest. */
	get fillsFromTop(): boolean {
		return this._fillsFromTop;
	}
	set fillsFromTop(value: boolean) {
		this._fillsFromTop = value;
		this.restsAtTop = value;
		this.reloadData();
	}

	/** Asks the source for everything anew and shows the list's first row. */
	reloadData(): void {
		const { source } = this;
		if (!source) return;
		// Last row first, so that each row gets back the cell it had.
		for (const cell of this.cells.reverse()) this.put(cell);
		this.shown.clear();
		const count = source.numberOfCellsInTableView(this);
		this.starts = [0];
		for (let i = 0; i < count; i++) {
			const cell = source.tableCellSizeForIndex(this, i);
			this.starts.push((this.starts[i] as number) + (this.flat ? cell.width : cell.height));
		}
		const length = this.starts[count] as number;
		this.inner.size = this.flat ? size(length, this.height) : size(this.width, length);
		this.offset = this.flat || !this._fillsFromTop ? this.nearOffset : this.farOffset;
	}

	/** Draws the rows in sight again and keeps the place. */
	refresh(): void {
		const kept = this.offset;
		this.reloadData();
		this.offset = this.within(kept);
	}

	private get flat(): boolean {
		return this.direction === "horizontal";
	}

	/** A row that is no longer in sight, to be drawn anew. */
	dequeueCell(): TableViewCell | null {
		return this.free.pop() ?? null;
	}
	/** The row's cell while it is in sight. */
	cellAtIndex(index: number): TableViewCell | null {
		return this.shown.get(index) ?? null;
	}
	/** Cells in sight, from the first row. */
	get cells(): TableViewCell[] {
		return [...this.shown.values()].sort((one, other) => one.index - other.index);
	}

	protected override scrolled(): void {
		const { source, starts } = this;
		const count = starts.length - 1;
		if (!source || count === 0) return;
		const [from, to] = this.window();
		let first = this.rowAt(from);
		let last = this.rowAt(to);
		first = Math.max(first, 0);
		last = Math.min(last, count - 1);
		for (const [index, cell] of this.shown) {
			if (index >= first && index <= last) continue;
			this.shown.delete(index);
			this.put(cell);
		}
		for (let index = first; index <= last; index++) {
			if (this.shown.has(index)) continue;
			const cell = source.tableCellAtIndex(this, index);
			cell.index = index;
			cell.visible = true;
			cell.position = this.placeOf(index);
			this.shown.set(index, cell);
			if (cell.parent !== this.inner) this.inner.addChild(cell);
		}
	}

	private put(cell: TableViewCell): void {
		cell.visible = false;
		this.free.push(cell);
	}

	/** The stretch of the content in sight, counted from row 0. */
	private window(): [number, number] {
		if (this.flat) return [-this.offset.x, -this.offset.x + this.width];
		const low = -this.offset.y;
		const high = low + this.height;
		return this._fillsFromTop ? [this.inner.height - high, this.inner.height - low] : [low, high];
	}

	/** The row that covers a place, by halving. */
	private rowAt(at: number): number {
		let low = 0;
		let high = this.starts.length - 1;
		while (low < high - 1) {
			const middle = (low + high) >> 1;
			if ((this.starts[middle] as number) <= at) low = middle;
			else high = middle;
		}
		return low;
	}

	private placeOf(index: number): { x: number; y: number } {
		const start = this.starts[index] as number;
		if (this.flat) return { x: start, y: 0 };
		const end = this.starts[index + 1] as number;
		return { x: 0, y: this._fillsFromTop ? this.inner.height - end : start };
	}

	// ---- touches on rows

	override began(touch: Touch): boolean {
		const claimed = super.began(touch);
		if (claimed) {
			const at = this.inner.toLocal(touch.point);
			const way = this.flat ? at.x : this._fillsFromTop ? this.inner.height - at.y : at.y;
			this.lit = way >= 0 && way < this.inner.height + this.inner.width ? this.cellAtIndex(this.rowAt(way)) : null;
			if (this.lit) this.delegate?.tableCellHighlight?.(this, this.lit);
		}
		return claimed;
	}
	protected override dragBegan(): void {
		this.unlight();
	}
	override ended(touch: Touch): void {
		if (this.lit) this.delegate?.tableCellTouched?.(this, this.lit);
		super.ended(touch);
		this.unlight();
	}
	override cancelled(touch: Touch): void {
		super.cancelled(touch);
		this.unlight();
	}
	private unlight(): void {
		const cell = this.lit;
		this.lit = null;
		if (cell) this.delegate?.tableCellUnhighlight?.(this, cell);
	}
}
