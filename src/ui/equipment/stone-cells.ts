/*
 * Builds the item cells for the refine stones and shows on them how many the player holds, for any
 * layout that has the numbered panels.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { find, type Node, Panel } from "#kit";
import { heldItems } from "#model/cost-test";
import { REFINE_STONES } from "#model/equipment/refining";
import { getItemByIdAndType } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";

/** A cell for each kind of refine stone, in a layout's "panel_stone1" and on. */
export const stoneCells = (ui: Node): ReadonlyMap<number, ItemCell> =>
	new Map(
		REFINE_STONES.map((stone, i) => {
			const cell = ItemCell.inBox(find(ui, `panel_stone${i + 1}`, Panel));
			const item = getItemByIdAndType(ITEM_TYPE.ITEM, stone);
			// A stone without item data keeps its bare cell, so the map has an entry for each
			// stone.
			return [stone, item ? cell.showItem({ ...item, name: "" }) : cell];
		}),
	);

export function showOwnedStones(cells: ReadonlyMap<number, ItemCell>): void {
	for (const [stone, cell] of cells) {
		const owned = heldItems(stone);
		cell.setNumber(owned);
		// Kinds the player has run out of turn grey.
		cell.setIconGray(owned === 0);
	}
}
