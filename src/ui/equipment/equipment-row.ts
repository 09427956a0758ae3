/*
 * Draws a piece of equipment as a row with a drawer of ways to grow. GROWTH_NAMES drives both the
 * buttons set up in the constructor and the gates drawn in the drawer, so the two cover the same
 * ways. A tap ends in grow, which asks the gate once more and then leaves piece and way in
 * equipmentIntensifyArgs for the growth screen.
 */
import { attributeGain } from "#cfg/attribute-words";
import { EQUIP_TYPE_NAME } from "#cfg/hero-kinds";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_zhongliebiao_zhuangbei_json, ui_zhongliebiao_zhuangbei_xiala_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID, textOf } from "#cfg/texts";
import { find, Panel } from "#kit";
import type { Growth } from "#model/equipment/equip-manager";
import { growthGate } from "#model/equipment/gates";
import { refineBonuses } from "#model/equipment/refining";
import { hasStars } from "#model/equipment/stars";
import { strengthBonus } from "#model/equipment/strengthening";
import type { RoleEquip } from "#model/record/role-equip";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GEAR_DETAIL } from "#ui/lineup/args";
import { DrawerRow, type Drawers } from "#ui/widgets/drawer-row";
import { EquipmentStar } from "#ui/widgets/equipment-star";
import { equipmentIntensifyArgs } from "./args";
import { GROWTH_NAMES } from "./growth-names";

/** A piece with its levels and its wearer; below it a drawer with the ways in which it grows. */
export class UI_EquipmentPanel extends DrawerRow<RoleEquip> {
	private readonly stars = EquipmentStar.inBox(find(this.ui, "panel_stars", Panel));

	constructor(drawers: Drawers<RoleEquip>) {
		super(drawers, {
			row: ui_zhongliebiao_zhuangbei_json,
			drawer: ui_zhongliebiao_zhuangbei_xiala_json,
			detail: GEAR_DETAIL.ITEM_EQUIP,
		});
		for (const [growth, name] of GROWTH_NAMES) this.onWay(name, (piece) => grow(piece, growth));
	}

	protected drawPiece(piece: RoleEquip): void {
		// A piece without a table entry gets an empty name here instead of breaking the row.
		const { EquipName = "", EquipType } = piece.getBaseInfo() ?? {};
		const { equipStrengthLevel, equipRefiningLevel: refined } = piece;
		this.head.setGoldLevel(piece.equipLianJinLevel);
		this.stars.visible = hasStars(piece);
		this.stars.reloadData(piece.stars);
		this.writeHeading(piece, EquipName, textOf(EQUIP_TYPE_NAME[int(EquipType)]), equipStrengthLevel);
		// Each bonus is a pair of attribute and amount. Where refineBonuses gives fewer than two,
		// the missing pair reads as 0 and 0.
		const [[first, plain] = [0, 0], [second, share] = [0, 0]] = refineBonuses(piece);
		// Strengthening and the first refining bonus are shown as one sum: 120 and 30 appear as
		// 150.
		this.write("lb_attribute1", attributeGain(first, strengthBonus(piece)[1] + plain));
		// Before the first refining level the second attribute has nothing to show, so an empty
		// text is passed.
		this.writeOrHide("lb_attribute2", refined > 0 ? attributeGain(second, UI_Tools.cutToTenths(share)) : "");
		// Only the first # is replaced, as replace with a string pattern stops after one match.
		this.write("lb_refine", STRID.JLJI.replace("#", String(refined)));
		find(this.ui, "panel_refine", Panel).visible = refined > 0;
	}

	protected drawDrawer(piece: RoleEquip): void {
		find(this.drawer, "panel_shengxing", Panel).visible = hasStars(piece);
		for (const [growth, name] of GROWTH_NAMES) this.showGate(name, growthGate(piece, growth));
	}
}

function grow(piece: RoleEquip, growth: Growth): void {
	const gate = growthGate(piece, growth);
	// A closed way brings its tip and leaves the args as they were.
	if (gate) return UI_Tools.showTips(gate.tip);
	// Both notes have to be made before showLayer, since the growth screen reads them as it opens.
	equipmentIntensifyArgs.info = piece;
	equipmentIntensifyArgs.type = growth;
	SceneManager.showLayer(LAYER_ID.EQUIPMENTINTENSIFY);
}
