import { ui_zhenrong_cailiao_json } from "#cfg/res";
import { find, type Node, Panel, rgb, Text, type Widget } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

const INK = rgb(67, 40, 21);
const RED = rgb(255, 0, 0);

/** A condition on paper: red while it is not met. */
export function writeNeed(label: Text, text: string, isMet: boolean): void {
	label.text = text;
	label.color = isMet ? INK : RED;
}

/** A thing that a step takes, on paper: its icon, its name, and how many are owned of those needed. */
export class CostCell {
	private readonly ui: Widget;
	private readonly cell: ItemCell;
	private item: ItemRecord | null = null;

	/** It is as wide as the box, and hides with it. */
	constructor(
		private readonly box: Node,
		onTap: (item: ItemRecord) => void,
	) {
		this.ui = box.addChild(UI_Tools.getUI(ui_zhenrong_cailiao_json));
		this.ui.width = box.width;
		this.cell = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
		UI_Tools.onClick(this.ui, () => this.item && onTap(this.item));
	}

	/** Says whether the player has enough. Nothing is shown of what is not needed. */
	show(item: ItemRecord | null | undefined, owned: number, needed: number): boolean {
		this.item = item && needed > 0 ? item : null;
		this.box.visible = this.item !== null;
		if (!this.item) return true;
		this.cell.showItem({ ...this.item, name: "", num: undefined });
		const name = find(this.ui, "lb_name", Text);
		name.keepsToOneLine = true;
		name.text = this.item.name;
		name.color = UI_Tools.getColorWithQualityBlack(this.cell.raised(this.item.quality));
		writeNeed(find(this.ui, "lb_count", Text), `${UI_Tools.getNumString(owned)}/${needed}`, owned >= needed);
		return owned >= needed;
	}
}
