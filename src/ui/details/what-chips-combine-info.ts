/*
 * Fills one page about an item: its picture or animated figure, name, kind and a scrolling list of
 * what it can do. reloadData looks the item up, sets the fixed widgets and rebuilds the list with
 * propertyCell. It also keeps its arguments, so that the button can open the path detail for the
 * same item.
 */
import { ui_tiaozhan_jxld_lueduoxiangqing3_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { Button, find, layOut, Panel, Picture, ScrollView, Text, Widget } from "#kit";
import { type DetailedType, getItemDetails } from "#model/details/item-details";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RoleAni } from "#utils/role-ani";
import { propertyCell } from "./property-cell";

/** A hero, or a piece of gear, or a rune: what it looks like and everything it can do. */
export class WhatChipsCombineInfo extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing3_json));
	private readonly picture = find(this.ui, "img_tzjxldldxq3_zhuangbei", Picture);
	private readonly heroView = find(this.ui, "pl_tzjxldldxq3_juese", Panel);
	private readonly figure = this.heroView.addChild(new RoleAni("", true));
	private readonly camp = find(this.ui, "img_tzjxldldxq3_zhenying", Picture);
	private readonly kind = find(this.ui, "lb_tzjxldldxq3_leixing", Text);
	private readonly title = find(this.ui, "lb_tzjxldldxq3_mingcheng", Text);
	private readonly sections = find(this.ui, "slv_tzjxldldxq3_xiangqing", ScrollView);
	/**
	 * The arguments of the last reloadData, kept even if no item was found; null before the first
	 * call, when a tap on the button does nothing.
	 */
	private shown: Parameters<WhatChipsCombineInfo["reloadData"]> | null = null;

	constructor() {
		super();
		// A placeholder in the layout tells where the figure stands and how large it is.
		const place = find(this.heroView, "img_tzjxldldxq3_juese", Widget);
		this.figure.scale = place.scale;
		this.figure.position = place.position;
		UI_Tools.setEnableOutline(this.title);
		UI_Tools.onClick(find(this.ui, "btn_tzjxldldxq3_huoqu", Button), () => this.detail());
	}

	/** `quality`: the lead's, who has none in the tables. */
	reloadData(type: DetailedType, id: RowId, isLead = false, quality: RowId = 0): void {
		this.shown = [type, id, isLead, quality];
		const item = getItemDetails(type, id, { isLead, quality });
		this.ui.visible = Boolean(item);
		if (!item) return;
		// Having an armature makes it a hero here, not the type passed in; the colour of the name
		// and the figure's panel depend on it.
		const isHero = item.armature !== undefined;
		this.title.text = item.name;
		this.title.color = UI_Tools.getColorWithQuality(item.quality, isHero);
		this.kind.text = item.type;
		this.kind.visible = item.type !== "";
		this.picture.file = item.picture ?? "";
		this.heroView.visible = isHero;
		this.camp.file = item.campIcon ?? "";
		this.figure.reload(item.armature);
		this.figure.playStandAni();
		this.sections.removeChildren();
		for (const section of item.sections) this.sections.addChild(propertyCell(section));
		// The cells are new, so they are laid out first; then the list returns to its start, or
		// the next item would open where the last one was scrolled to.
		layOut(this.sections);
		this.sections.scrollTo({ vertical: 0 });
	}

	private detail(): void {
		if (this.shown) SceneManager.getTopLayer().showPathDetailIndependent(...this.shown);
	}
}
