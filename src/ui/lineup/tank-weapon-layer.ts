/*
 * Shows a hero's weapon effects as text lines beside the banner slots. A redraw passes the hero to
 * the slots, reads his totals once, and from them decides both the notice for an empty list and
 * the rows, so the two agree.
 */
import { attributeName } from "#cfg/attribute-words";
import { bigImage_zhenrong_xingye_webp, ui_zhenrong_xia3_junqi_json } from "#cfg/res.gen";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, layOut, Panel, ScrollView, Text } from "#kit";
import { bannerValueText } from "#model/record/banner-rules";
import type { RoleTank } from "#model/record/role-tank";
import { GrowthPage } from "#ui/widgets/growth-page";
import { BANNER_SLOTS, GearSlots } from "./gear-slots";

/** The hero between his six war banners, and what they give together. The hub redraws it when they change. */
export class TankWeaponLayer extends GrowthPage {
	private readonly slots = new GearSlots(this.ui, BANNER_SLOTS);
	private readonly totals = find(this.ui, "panel_values", Panel);
	private readonly template = find(this.totals, "lb_value", Text);

	constructor() {
		super(ui_zhenrong_xia3_junqi_json, { inset: 128, backdrop: bigImage_zhenrong_xingye_webp });
	}

	protected draw(hero: RoleTank): void {
		this.slots.draw(hero);
		const totals = Object.entries(hero.getWeaponEffect());
		this.write("lb_none", STRID.ZRMYZQ).visible = totals.length === 0;
		// Earlier rows go first, or a redraw would add to them. The template is held in a field,
		// so it can still be cloned after leaving the panel.
		this.totals.removeChildren();
		for (const [id, value] of totals)
			this.totals.addChild(this.template.clone()).text =
				`${attributeName(id)} +${bannerValueText(int(id), value.toFixed(2))}`;
		layOut(find(this.ui, "slv_totals", ScrollView));
	}
}
