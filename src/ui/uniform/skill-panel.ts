import { SKILL_TYPE, SKILL_TYPE_ICON } from "#cfg/hero-kinds";
import { ui_shizhuang3_shuxingshuoming_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { director, find, layOut, Picture, type Point, size, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

/** A balloon that explains a skill, at the lead's destiny level. Any touch takes it away, and does nothing else. */
export class SkillPanel extends Widget {
	/** `above`: what it points at, in the window. */
	constructor(skill: ConfigRow<"Tankskill">, above: Point) {
		super();
		this.size = size(director.width, director.height);
		const ui = this.addChild(UI_Tools.getUI(ui_shizhuang3_shuxingshuoming_json));
		const level = DataManager.roleBaseInfo.getMainTank()?.tankReformLevel ?? 1;
		find(ui, "img_kind", Picture).file = SKILL_TYPE_ICON[int(skill.type)] ?? "";
		Parts.write(ui, "lb_name", skill.name + (int(skill.type) === SKILL_TYPE.NORMAL ? "" : makeStr(STRID.DJN, level)));
		Parts.write(ui, "lb_desc", DataManager.getTankSkillDescByIdAndReformLevel(skill.id, level, true));
		layOut(ui);
		ui.y = above.y;
		find(ui, "img_sz3sxsm_jiantou", Picture).x = above.x;
		this.onTouch((phase) => phase === "ended" && this.remove());
	}
}
