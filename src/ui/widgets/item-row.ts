import { type ListView, type Node, pt, size, Widget } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/** From the row's upper edge to the middle of its cells. */
const TOP = 52;
/** With two lines for the names. */
const ROW_HEIGHT = 150;
const WIDEST_NAME = 128;

interface RowOptions {
	/** What may drop has no number. */
	counts?: boolean;
	names?: boolean;
	/** A few things stand in the middle, and not at the left. */
	centred?: boolean;
}

/** Things side by side, each of which tells more when it is tapped. What has no place is not shown. */
export class ItemRow extends Widget {
	/** One for each place; those without a thing are hidden. */
	readonly cells: ItemCell[];

	constructor(
		places: number,
		width: number,
		height: number,
		private readonly options: RowOptions = {},
	) {
		super();
		this.anchor = pt(0, 0);
		this.size = size(width, height);
		this.cells = Array.from({ length: places }, () => this.addChild(new ItemCell()));
		for (const cell of this.cells) {
			cell.swallows = false;
			cell.visible = false;
		}
	}

	/** A row that fills the box that a layout keeps for it. */
	static inBox(box: Node, places: number, options?: RowOptions): ItemRow {
		return box.addChild(new ItemRow(places, box.width, box.height, options));
	}

	/** Fills a list with as many rows as the things need. */
	static fill(list: ListView, items: readonly ItemRecord[], places: number, options?: RowOptions): void {
		list.removeChildren();
		for (const some of UI_Tools.getNewArray(items, places))
			list.addChild(new ItemRow(places, list.width, ROW_HEIGHT, options).show(some));
	}

	show(items: readonly ItemRecord[]): this {
		const { counts = true, names = true, centred = false } = this.options;
		const pitch = this.width / this.cells.length;
		const free = centred ? Math.max(0, this.cells.length - items.length) : 0;
		this.cells.forEach((cell, i) => {
			const item = items[i];
			cell.visible = item !== undefined;
			if (!item) return;
			cell.position = pt((i + 0.5 + free / 2) * pitch, this.height - TOP);
			cell.showItem(item).openDetailOnTap(item);
			if (!counts) cell.setNumber(null);
			if (!names) cell.setName("");
			// There is room beside the cells, and little below them.
			cell.nameLabel?.setBox(Math.min(pitch - 6, WIDEST_NAME), 60);
		});
		return this;
	}
}
