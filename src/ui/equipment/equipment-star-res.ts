import { ui_zhuangbeishengxing_cailiao_json } from "#cfg/res";
import { find, Panel, pt } from "#kit";
import type { Material } from "#model/equipment/stars";
import { getItemByIdAndType } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";

const COLUMNS = 5;
const MOST = 10;
const PITCH = { x: 118, y: 166 };

/** What a piece could be fed with, for a player who has none of it: each thing tells where it is to be had. */
export class EquipmentStarRes extends PopUpWindow {
	constructor() {
		super(ui_zhuangbeishengxing_cailiao_json, ["btn_close", "btn_ok"]);
	}

	open(materials: readonly Material[]): void {
		const area = find(this.ui, "panel_materials", Panel);
		const items = materials.slice(0, MOST).flatMap(({ type, id }) => getItemByIdAndType(type, id) ?? []);
		area.removeChildren();
		const top = (area.height + Math.ceil(items.length / COLUMNS) * PITCH.y) / 2;
		const middle = (Math.min(items.length, COLUMNS) - 1) / 2;
		items.forEach((item, i) => {
			const cell = area.addChild(new ItemCell().showItem(item).openDetailOnTap(item));
			cell.position = pt(
				area.width / 2 + ((i % COLUMNS) - middle) * PITCH.x,
				top - 52 - Math.floor(i / COLUMNS) * PITCH.y,
			);
		});
	}
}
