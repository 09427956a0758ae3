import { EQUIP_TYPE_NAME } from "#cfg/hero-kinds";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_zhongliebiao_zhuangbei_json, ui_zhongliebiao_zhuangbei_xiala_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { Button, find, Panel, Picture } from "#kit";
import { DataManager } from "#model/data-manager";
import { attributeName, attributeValue } from "#model/equipment/attribute-words";
import type { Growth } from "#model/equipment/equip-manager";
import { growthGate } from "#model/equipment/gates";
import { refineBonuses } from "#model/equipment/refining";
import { hasStars } from "#model/equipment/stars";
import { strengthBonus } from "#model/equipment/strengthening";
import type { RoleEquip } from "#model/record/role-equip";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GEAR_DETAIL } from "#ui/lineup/args";
import { EquipmentStar } from "#ui/widgets/equipment-star";
import { GildedCell } from "#ui/widgets/gilded-cell";
import { LayoutRow } from "#ui/widgets/layout-row";
import { Parts } from "#utils/parts";
import { equipmentIntensifyArgs, FLAG } from "./args";
import { GROWTH_NAMES } from "./growth-names";

export const DRAWER_HEIGHT = 138;

/** A piece with its levels and its wearer; below it a drawer with the ways in which it grows. */
export class UI_EquipmentPanel extends LayoutRow<RoleEquip> {
	private readonly drawer = this.addChild(UI_Tools.getUI(ui_zhongliebiao_zhuangbei_xiala_json), -1);
	private readonly head = new GildedCell(find(this.ui, "panel_icon", Panel));
	private readonly stars = EquipmentStar.inBox(find(this.ui, "panel_stars", Panel));
	private info: RoleEquip | null = null;

	constructor(private readonly isOpen: (piece: RoleEquip) => boolean) {
		super(ui_zhongliebiao_zhuangbei_json);
		UI_Tools.onClick(
			this.head,
			() => this.info && SceneManager.getTopLayer().showItemInfo(this.info, GEAR_DETAIL.ITEM_EQUIP),
		);
		for (const [growth, name] of GROWTH_NAMES)
			UI_Tools.onClick(find(this.drawer, `btn_${name}`, Button), () => this.info && grow(this.info, growth));
	}

	initData(piece: RoleEquip): void {
		this.info = piece;
		const { EquipName = "", EquipType } = piece.getBaseInfo() ?? {};
		const { equipStrengthLevel, equipRefiningLevel: refined } = piece;
		this.head.setIcon(piece.getIconSrc());
		this.head.setQuality(piece.getQuality());
		this.head.setGoldLevel(piece.equipLianJinLevel);
		this.stars.visible = hasStars(piece);
		this.stars.reloadData(piece.stars);

		const color = UI_Tools.getColorWithQualityBlack(piece.getQuality());
		this.writeOrHide("lb_name", EquipName).color = color;
		this.writeOrHide("lb_place", `[${textOf(EQUIP_TYPE_NAME[int(EquipType)])}]`).color = color;
		const [[first, plain] = [0, 0], [second, share] = [0, 0]] = refineBonuses(piece);
		this.writeOrHide(
			"lb_attribute1",
			`${attributeName(first)} +${attributeValue(first, strengthBonus(piece)[1] + plain)}`,
		);
		const cut = UI_Tools.cutToTenths(share);
		this.writeOrHide("lb_attribute2", refined > 0 ? `${attributeName(second)} +${attributeValue(second, cut)}` : "");
		this.writeOrHide("lb_level", makeStr(STRID.NJ, equipStrengthLevel));
		this.writeOrHide("lb_refine", STRID.JLJI.replace("#", String(refined)));
		find(this.ui, "panel_refine", Panel).visible = refined > 0;
		const wearer = DataManager.roleBaseInfo.heroList.get(piece.tankSeqId);
		const wearerName = wearer?.isLead() ? DataManager.roleBaseInfo.rolename : wearer?.getBaseInfo()?.Tankname;
		this.writeOrHide("lb_wearer", wearer ? wearerName + STRID.ZBZ : "");
		this.initUI(piece, this.isOpen(piece));
	}

	private initUI(piece: RoleEquip, isOpen: boolean): void {
		this.ui.y = isOpen ? DRAWER_HEIGHT : 0;
		this.drawer.visible = isOpen;
		find(this.ui, "panel_row", Panel).ground = isOpen ? "skin/paper-on" : "skin/paper";
		find(this.ui, "img_expand", Picture).rotation = isOpen ? 90 : 0;
		if (!isOpen) return;
		for (const [growth, name] of GROWTH_NAMES) {
			const gate = growthGate(piece, growth);
			find(this.drawer, `panel_${name}`, Panel).visible = growth !== FLAG.STAR || hasStars(piece);
			find(this.drawer, `btn_${name}`, Button).bright = !gate;
			Parts.writeOrHide(this.drawer, `lb_${name}`, gate?.label ?? "");
		}
	}
}

function grow(piece: RoleEquip, growth: Growth): void {
	const gate = growthGate(piece, growth);
	if (gate) return UI_Tools.showTips(gate.tip);
	equipmentIntensifyArgs.info = piece;
	equipmentIntensifyArgs.type = growth;
	SceneManager.showLayer(LAYER_ID.EQUIPMENTINTENSIFY);
}
