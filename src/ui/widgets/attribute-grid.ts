import { ui_zhenrong_shuxing_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, type Node, pt, Text } from "#kit";
import type { AttributeMap } from "#model/tables/table-lookups";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type AttributeLabels, MAIN_ATTRIBUTES, type MainAttribute } from "#utils/gains";

/** Short enough for half a page. */
export const SHORT_NAMES: Record<MainAttribute, string> = { 1: STRID.GONGJ, 2: STRID.SM, 3: STRID.WFJX, 4: STRID.FFJX };

/** A hero's four main attributes, two by two, each with what the next step adds. */
export class AttributeGrid {
	/** The values now. */
	readonly labels = {} as AttributeLabels;
	private readonly gains = {} as AttributeLabels;

	/** `box`: 648 wide and 68 high. */
	constructor(box: Node) {
		MAIN_ATTRIBUTES.forEach((id, i) => {
			const cell = box.addChild(UI_Tools.getUI(ui_zhenrong_shuxing_json));
			cell.name = `attribute${id}`;
			cell.position = pt(i < 2 ? 0 : box.width - cell.width, i % 2 === 0 ? cell.height : 0);
			find(cell, "lb_name", Text).text = SHORT_NAMES[id];
			this.labels[id] = find(cell, "lb_now", Text);
			this.gains[id] = find(cell, "lb_gain", Text);
		});
	}

	/** Without a next step nothing is added. */
	show(now: AttributeMap, next = now): void {
		for (const id of MAIN_ATTRIBUTES) {
			const value = now[id] ?? 0;
			this.labels[id].text = UI_Tools.getNumString(value);
			this.gains[id].text = `+${UI_Tools.getNumString((next[id] ?? 0) - value)}`;
		}
	}
}
