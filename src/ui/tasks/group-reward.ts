import { find, type Node, Widget } from "#kit";
import { getItemListByStr } from "#model/items";
import { groupOf } from "#model/tasks/tasks";
import { ItemCell } from "#ui/framework/item-cell";

/** The cells that show what a group of the book pays, in the boxes of a layout's `panel_rewards`. */
export class GroupReward {
	private readonly cells: [box: Node, cell: ItemCell][];

	/** `raisesAll`: every thing looks one quality better, as heroes do everywhere. */
	constructor(
		ui: Node,
		private readonly raisesAll = false,
	) {
		this.cells = find(ui, "panel_rewards", Widget).children.map((box) => [box, ItemCell.inBox(box)]);
	}

	show(groupId: number | undefined): void {
		const items = getItemListByStr(groupOf(groupId)?.task_reward);
		for (const [i, [box, cell]] of this.cells.entries()) {
			const item = items[i];
			box.visible = item !== undefined;
			if (!item) continue;
			cell.showItem(item).openDetailOnTap(item);
			if (!this.raisesAll) continue;
			cell.isTank = true;
			cell.setQuality(item.quality);
			cell.setName(item.name, item.quality);
		}
	}
}
