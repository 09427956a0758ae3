import { ui_shangcheng_zx_xuanzejiangli2_json } from "#cfg/res";
import { CheckBox, find, layOut, Panel, Picture, type Size, Text, Widget } from "#kit";
import { getItemsOf, type ItemRecord, type Thing } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Two rows of four: more don't fit on a short phone. */
export const MOST_CHOICES = 8;

/** One candidate. A tap on its icon tells more; anywhere else it chooses. */
class ChooseRewardItem extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_xuanzejiangli2_json));
	private readonly box = find(this.ui, "cb_choose", CheckBox);

	constructor() {
		super();
		this.flows = true;
		this.box.touchEnabled = false;
	}

	override natural(): Size {
		return this.ui.size;
	}

	setItemInfo(item: ItemRecord): void {
		const cell = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
		cell.showItem(item).openDetailOnTap(item).setName("");
		const title = find(this.ui, "lb_name", Text);
		title.text = item.name;
		title.color = UI_Tools.getColorWithQuality(cell.raised(item.quality));
	}

	setSelected(isSelected: boolean): void {
		this.box.selected = isSelected;
		find(this.ui, "img_chosen", Picture).visible = isSelected;
	}
}

/** Things of which the player takes one. The choice can be moved, but not taken back. */
export class Choices {
	/** Counts from 1; 0 while nothing is chosen. */
	chooseItemTag = 0;
	private things: readonly Thing[] = [];

	private readonly box: Panel;

	/** `ui`: a pop-up's layout, with a row `panel_choices` that wraps. */
	constructor(private readonly ui: Widget) {
		this.box = find(ui, "panel_choices", Panel);
	}

	get chosen(): Thing | null {
		return this.things[this.chooseItemTag - 1] ?? null;
	}

	offer(things: readonly Thing[]): void {
		this.things = things.slice(0, MOST_CHOICES);
		this.chooseItemTag = 0;
		this.box.removeChildren();
		const cards = this.things.map((thing, i) => {
			const card = this.box.addChild(new ChooseRewardItem());
			card.name = `choice${i + 1}`;
			for (const item of getItemsOf(thing)) card.setItemInfo(item);
			return UI_Tools.onClick(card, () => {
				this.chooseItemTag = i + 1;
				for (const other of cards) other.setSelected(other === card);
			});
		});
		this.box.visible = true;
		layOut(this.ui);
	}
}
