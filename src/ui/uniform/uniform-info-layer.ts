/*
 * Fills a shared detail window for one uniform: its name, a glow in the color of its quality, a
 * standing figure and a scrolling list of sections. Everything happens once in the constructor, so
 * a changed uniform needs a new window.
 */
import { ui_xiangqing1_shang_json } from "#cfg/res";
import { find, Node, Picture, pt, ScrollView } from "#kit";
import type { RoleUniform } from "#model/record/role-uniform";
import { uniformSections } from "#model/uniform/details";
import { qualityOf } from "#model/uniform/wardrobe";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { fitSections } from "#ui/widgets/section-list";
import { RoleAni } from "#utils/role-ani";

/** What the layout has for heroes and gear. */
const UNUSED = [
	"img_xq1_renwu",
	"panel_kind",
	"lb_xq1_leixing",
	"panel_fight",
	"pl_xq1_xingji",
	"btn_xq1_shangyi",
	"btn_xq1_xiayi",
	"panel_bar",
];
const FEET = pt(210, 30);

/** All about one of the player's uniforms. No screen opens it. */
export class UniformInfoLayer extends PopUpWindow {
	constructor(uniform: RoleUniform) {
		super(ui_xiangqing1_shang_json, ["btn_xq1_guanbi"]);
		for (const name of UNUSED) find(this.ui, name, Node).visible = false;
		const color = UI_Tools.getColorWithQuality(qualityOf(uniform.getBaseInfo()));
		// The name falls back to an empty text when the uniform has no base row. The same color
		// goes to the glow below, so the two match.
		this.write("lb_xq1_mingcheng", uniform.getBaseInfo()?.name ?? "").color = color;
		find(this.ui, "img_glow", Picture).color = color;
		const figure = find(this.ui, "panel_stage", Node).addChild(new RoleAni(uniform.getOperatorFigureSrc()));
		figure.position = FEET;
		figure.playStandAni();
		// Comes after the unneeded parts are hidden; the sections are built from the uniform and
		// laid into the scroll view.
		fitSections(this.ui, find(this.ui, "slv_xq1_gundongqu", ScrollView), uniformSections(uniform));
	}
}
