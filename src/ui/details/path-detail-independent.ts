/*
 * Shows a thing with its count and a scrolling list of ways to get more. open does one lookup for
 * the item and the ways, paints the head and fills the list with pooled rows. The thing is
 * remembered, so that a change of the record can renew the count alone.
 */
import type { ItemType } from "#cfg/item-type";
import { ui_tiaozhan_jxld_lueduoxiangqing6_1_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, pt, ScrollView, Text } from "#kit";
import { whereToGet } from "#model/details/get-path";
import { isHeroOrFragment } from "#model/shown-quality";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { createOneIndependentWidget, fillWithWays } from "./get-path-rows";

/** A thing, how many the player has, and where to get more. */
export class PathDetailIndependent extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing6_1_json));
	private readonly cell = ItemCell.inBox(find(this.ui, "img_tzjxldldxq6_1_icon", Panel));
	private readonly title = find(this.ui, "lb_tzjxldldxq6_1_mingcheng", Text);
	private readonly count = find(this.ui, "lb_tzjxldldxq6_1_shuliang", Text);
	private readonly list = find(this.ui, "slv_tzjxldldxq6_1_tujing", ScrollView);
	private readonly nothing = UI_Tools.createLabel(30);
	/**
	 * Null until open; a change of the record before that leaves the count untouched.
	 */
	private thing: readonly [ItemType, RowId] | null = null;

	constructor() {
		super();
		UI_Tools.setUICenter(this.ui);
		this.nothing.text = STRID.ZWKFHD;
		// Centred, but 100 below the middle: in a layout 800 high it stands at 300.
		this.nothing.position = pt(this.ui.width / 2, this.ui.height / 2 - 100);
		this.ui.addChild(this.nothing);
		UI_Tools.onClick(find(this.ui, "btn_tzjxldldxq6_1_guanbi", Button), () => this.close());
		followRecord(this, () => this.showOwned());
	}

	/**
	 * Looks the thing up afresh, because the number from open may be out of date.
	 */
	private showOwned(): void {
		if (this.thing) this.count.text = String(whereToGet(...this.thing).owned);
	}

	protected override onEnter(): void {
		UI_Tools.popOut(this.ui);
	}

	/** The lead hero is no one's to get; it is drawn in the quality that is given. */
	open(type: ItemType, id: RowId, isLead = false, quality: RowId = 0): void {
		const { item, ways } = whereToGet(type, id);
		// An item that isn't found counts as quality 0.
		const shown = isLead ? quality : (item?.quality ?? 0);
		this.cell.isTank = isHeroOrFragment(type);
		this.cell.setIcon(item?.img ?? "");
		this.cell.setQuality(shown);
		this.title.text = item?.name ?? "";
		this.title.color = UI_Tools.getColorWithQuality(shown, this.cell.isTank);
		// Must be set before showOwned, which reads the thing from here.
		this.thing = [type, id];
		this.showOwned();
		// For the lead the list is emptied, so the notice appears in its place.
		const offered = isLead ? [] : ways;
		this.nothing.visible = offered.length === 0;
		// Runs for an empty list too: it takes out the rows of the thing shown before, which frees
		// them for reuse.
		fillWithWays(this.list, offered, createOneIndependentWidget);
	}

	private close(): void {
		// Goes through the host, which opened this pop-up and also removes it.
		SceneManager.getTopLayer().removePathDetailIndependent();
	}
}
