import { ui_shangcheng_zx_choujiang_json } from "#cfg/res";
import { Button, director, find, Panel, scaleTo, size } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

/** An earlier form of the single draw's result. No screen opens it; it fills no label, and its buttons only click. */
export class HuoQuJiangLingLayer extends Panel {
	constructor() {
		super();
		this.size = size(director.width, director.height);
		this.ground = "skin/lacquer";
		const ui = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_choujiang_json));
		UI_Tools.setUICenter(this);
		UI_Tools.setUICenter(ui);
		for (const name of ["btn_sczxcj_xiangqing", "btn_sczxcj_zaizhao"])
			UI_Tools.onClick(find(ui, name, Button), () => {});
	}

	openLayer(): void {
		this.visible = true;
		this.scale = 0.01;
		this.run(scaleTo(0.05, 1));
	}
}
