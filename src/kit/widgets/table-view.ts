import { type Point, type Size, size } from "../geometry";
import { guarded } from "../log";
import { Node } from "../node";
import type { Touch } from "../touch";
import { keepsTouch, ScrollView } from "./scroll-view";
import type { TouchPhase } from "./widget";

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
	/** A finger came down on the row. */
	tableCellHighlight?(table: TableView, cell: TableViewCell): void;
	/** The finger has gone, after the row's own widgets and `tableCellTouched` heard of it, or it began to scroll. */
	tableCellUnhighlight?(table: TableView, cell: TableViewCell): void;
}

/** What rounding may add to a row's end. */
const HAIR = 0.01;

/** A list that only builds the rows in sight. Rows stand one above the other, or side by side. */
export class TableView extends ScrollView {
	dataSource: TableViewSource | null = null;
	delegate: TableViewDelegate | null = null;
	private _fillsFromTop = true;
	/** Where each row begins, counted from the first; one more for the end. */
	private starts: number[] = [0];
	private shown = new Map<number, TableViewCell>();
	private free: TableViewCell[] = [];
	private lit: TableViewCell | null = null;

	/** Row 0 is the topmost; else it is the lowest. */
	get fillsFromTop(): boolean {
		return this._fillsFromTop;
	}
	set fillsFromTop(value: boolean) {
		this._fillsFromTop = value;
		this.restsAtTop = value;
		this.reloadData();
	}

	/** Asks the source for everything anew and shows the upper (left) end. */
	reloadData(): void {
		this.reload(() => {
			this.offset = this.flat ? this.nearOffset : this.farOffset;
		});
	}

	/** Draws the rows in sight again and keeps the place; a list on its way goes on. */
	refresh(): void {
		const { x, y } = this.offset;
		const top = y + this.inner.height;
		this.reload(() => this.carry({ x, y: this._fillsFromTop ? top - this.inner.height : y }));
	}

	/** `place` moves the content, whose length is new. No row is drawn that is out of sight there. */
	protected reload(place: () => void): void {
		const { dataSource: source } = this;
		if (!source) return;
		// Last row first, so that each row gets back the cell it had.
		for (const cell of this.cells.reverse()) this.put(cell);
		const starts = [0];
		let length = 0;
		for (let i = 0, count = source.numberOfCellsInTableView(this); i < count; i++) {
			const cell = source.tableCellSizeForIndex(this, i);
			length += this.flat ? cell.width : cell.height;
			starts.push(length);
		}
		this.starts = starts;
		this.inner.size = this.flat ? size(length, this.height) : size(this.width, length);
		place();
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

	// ---- rows in sight

	protected override scrolled(): void {
		const [first, last] = this.rowsInSight();
		for (const [index, cell] of this.shown) if (index < first || index > last) this.put(cell);
		for (let index = first; index <= last; index++) if (!this.shown.has(index)) this.show(index);
	}

	private show(index: number): void {
		// A row that cannot be drawn leaves a gap, not an empty list.
		guarded(`row ${index} of ${this.label}`, () => {
			const cell = this.dataSource?.tableCellAtIndex(this, index);
			if (!cell) return;
			cell.index = index;
			cell.visible = true;
			const length = (this.starts[index + 1] as number) - (this.starts[index] as number);
			cell.size = this.flat ? size(length, this.height) : size(this.width, length);
			cell.position = this.placeOf(index);
			this.shown.set(index, cell);
			if (cell.parent !== this.inner) this.addChild(cell);
		});
	}
	private put(cell: TableViewCell): void {
		this.shown.delete(cell.index);
		cell.visible = false;
		this.free.push(cell);
	}

	private rowsInSight(): [number, number] {
		const count = this.starts.length - 1;
		const [from, to] = this.window();
		if (count === 0 || to <= HAIR || from >= this.length) return [0, -1];
		return [this.rowAt(from + HAIR), this.rowAt(to - HAIR)];
	}
	private get length(): number {
		return this.starts.at(-1) as number;
	}

	/** The stretch of the content in sight, counted from row 0. */
	private window(): [number, number] {
		const { x, y } = this.offset;
		if (this.flat) return [-x, this.width - x];
		return this._fillsFromTop ? [this.length + y - this.height, this.length + y] : [-y, this.height - y];
	}

	/** The row that covers a place, by halving; the nearest one beyond the ends. */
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

	private placeOf(index: number): Point {
		const start = this.starts[index] as number;
		if (this.flat) return { x: start, y: 0 };
		return { x: 0, y: this._fillsFromTop ? this.length - (this.starts[index + 1] as number) : start };
	}

	// ---- touches on rows

	protected override follow(phase: TouchPhase, touch: Touch): void {
		if (phase === "began") this.light(touch);
		const cell = this.lit;
		super.follow(phase, touch);
		if (phase === "began" || phase === "moved") return;
		if (phase === "ended" && cell && this.lit === cell) this.delegate?.tableCellTouched?.(this, cell);
		this.unlight();
	}

	private light(touch: Touch): void {
		const at = this.inner.toLocal(touch.point);
		const way = this.flat ? at.x : this._fillsFromTop ? this.length - at.y : at.y;
		const cell = way >= 0 && way < this.length ? this.cellAtIndex(this.rowAt(way)) : null;
		if (!cell || keepsTouch(cell)) return;
		this.lit = cell;
		this.delegate?.tableCellHighlight?.(this, cell);
	}
	protected override dragBegan(): void {
		this.unlight();
	}
	private unlight(): void {
		const cell = this.lit;
		this.lit = null;
		if (cell) this.delegate?.tableCellUnhighlight?.(this, cell);
	}

	/** A copy is empty until it has a source of its own. */
	protected override cloneContents(): void {}
	protected override copy(other: this): void {
		super.copy(other);
		this._fillsFromTop = other._fillsFromTop;
		this.restsAtTop = other.restsAtTop;
	}
}
