import { find, type Node, Panel } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";

/** Cells in the boxes `panel_reward1`, `panel_reward2`… of a row. A box without a thing is hidden. */
export class RewardCells {
	readonly cells: ItemCell[];

	constructor(ui: Node, places: number) {
		this.cells = Array.from({ length: places }, (_, i) => ItemCell.inBox(find(ui, `panel_reward${i + 1}`, Panel)));
		// A drag that begins on one scrolls the list.
		for (const cell of this.cells) cell.swallows = false;
	}

	/** `unearned` follow the others in grey. */
	show(items: readonly ItemRecord[], unearned: readonly ItemRecord[] = [], most = this.cells.length): void {
		const all = [...items, ...unearned].slice(0, most);
		this.cells.forEach((cell, i) => {
			const item = all[i];
			(cell.parent as Node).visible = item !== undefined;
			if (!item) return;
			cell.showItem({ ...item, name: "" }).openDetailOnTap(item);
			cell.setIconGray(i >= items.length);
		});
	}
}
