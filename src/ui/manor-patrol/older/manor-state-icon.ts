import { ui_tiaozhan_ldxl_lingdixunluo4_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { find, Node, pt, Widget } from "#kit";
import { MANORSTATUS } from "#model/manor-patrol/manor-patrol-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** A badge for a manor whose rewards wait. The map has figures of its own for that. */
export class ManorStateIcon extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_ldxl_lingdixunluo4_json));

	constructor() {
		super();
		this.size = this.ui.size;
		this.anchor = pt(0.5, 0.5);
	}

	setStatus(status: RowId): void {
		find(this.ui, "img_tzldxlldxl4_ruqin", Node).visible = false;
		find(this.ui, "img_tzldxlldxl4_kelingqu", Node).visible = int(status) === MANORSTATUS.CANGAIN;
	}
}
