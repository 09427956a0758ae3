/*
 * Puts a thing's icon into a box and writes its name, coloured by quality, to a label apart.
 */
import { find, Panel } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

/** A pop-up about one rune or awake item. */
export class ThingWindow extends PopUpWindow {
	protected readonly cell = ItemCell.inBox(find(this.ui, "panel_icon", Panel));

	protected showThing(thing: ItemRecord): void {
		// The cell gets a copy without the name, which the label carries.
		this.cell.showItem({ ...thing, name: "" });
		this.write("lb_name", thing.name).color = UI_Tools.getColorWithQuality(thing.quality);
	}
}
