import { ui_tubiao_pinzhi_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Picture, pt, Text, type TouchHandler, Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

/** An awake item over its own black shape, which is all that is seen of one that the player lacks. */
export class awakeItem extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tubiao_pinzhi_json));
	private readonly icon = find(this.ui, "img_tbpz_tubiao", Picture);

	constructor() {
		super();
		this.size = this.ui.size;
		this.anchor = pt(0.5, 0.5);
	}

	setIcon(src: string): void {
		for (const picture of [this.icon, find(this.ui, "img_tbpz_di", Picture)]) picture.file = src;
	}
	setIconColor(isColor: boolean): void {
		this.icon.visible = isColor;
	}
	setTouchEvent(handler: TouchHandler): void {
		find(this.ui, "img_tbpz_jiaodiankuang", Picture).onTouch(handler);
	}
	setHaveNum(count: number): void {
		const label = find(this.ui, "lb_tbpz_mingcheng", Text);
		label.text = makeStr(STRID.YYYN, count);
		label.visible = true;
	}
	/** The label stays hidden. */
	setHaveAndCostNum(haveNum: number, costNum: number): void {
		find(this.ui, "alb_tbpz_shuzi", Text).text = `${haveNum}/${costNum}`;
	}
}
