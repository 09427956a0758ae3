import { clamp, type ListView, pt, size, Widget } from "#kit";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/** From the strip's upper edge to the middle of its cells; what is left below them is for names. */
const FROM_TOP = 52;
const GLIDE = 0.5;

/** Item cells side by side in a list that scrolls; one of them is chosen. */
export class CellStrip {
	cells: ItemCell[] = [];
	private chosen = -1;

	/** `pitch`: the width that each cell has for itself. */
	constructor(
		private readonly list: ListView,
		private readonly pitch: number,
	) {}

	/** So many empty cells, in place of those that were there. */
	fill(count: number, onTap: (index: number) => void): void {
		this.list.removeChildren();
		this.chosen = -1;
		this.cells = Array.from({ length: count }, (_, index) => {
			const place = new Widget();
			place.size = size(this.pitch, this.list.height);
			const cell = this.list.addChild(place).addChild(new ItemCell());
			cell.position = pt(this.pitch / 2, place.height - FROM_TOP);
			return UI_Tools.onClick(cell, () => onTap(index));
		});
	}

	/** Frames a cell. To another one than before the strip moves, no further than it takes to see all of it. */
	choose(index: number, seconds = GLIDE): void {
		for (const [at, cell] of this.cells.entries()) cell.setHighlight(at === index);
		if (index === this.chosen) return;
		this.chosen = index;
		const x = clamp(this.list.offset.x, -index * this.pitch, this.list.width - (index + 1) * this.pitch);
		if (x !== this.list.offset.x) this.list.glideTo(pt(x, 0), seconds);
	}
}
