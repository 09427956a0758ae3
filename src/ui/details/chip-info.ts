/*
 * Fills a fragment's page from two lookups: whereToGet gives the item, the count and the ways,
 * getPieceDetails the kind and the number needed. reloadData paints the whole page and remembers
 * which fragment it shows. When the player's record changes, only the count is written again, by
 * showOwned.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tiaozhan_jxld_lueduoxiangqing2_1_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { find, Panel, Text, Widget } from "#kit";
import { whereToGet } from "#model/details/get-path";
import { getPieceDetails, type PieceType } from "#model/details/item-details";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { PathDetailScrollView } from "./path-detail-scroll-view";

/** A fragment: what it belongs to, how many the player has, where to get more. */
export class ChipInfo extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing2_1_json));
	private readonly cell = ItemCell.inBox(find(this.ui, "img_tzjxldldxq2_1_icon", Panel));
	private readonly title = find(this.ui, "lb_tzjxldldxq2_1_mingcheng", Text);
	private readonly kind = find(this.ui, "lb_tzjxldldxq2_1_leixing", Text);
	private readonly count = find(this.ui, "lb_tzjxldldxq2_1_shuliang", Text);
	private readonly words = find(this.ui, "lb_tzjxldldxq2_1_shuoming", Text);
	private readonly ways = find(this.ui, "slv_tzjxldldxq2_1_tujing", Panel).addChild(new PathDetailScrollView());

	/**
	 * Null until a fragment that has an item is shown; until then the follower does nothing.
	 */
	private fragment: readonly [PieceType, RowId] | null = null;

	constructor() {
		super();
		followRecord(this, () => this.fragment && this.showOwned(...this.fragment));
	}

	reloadData(type: PieceType, id: RowId): void {
		const { item, ways } = whereToGet(type, id);
		this.ui.visible = Boolean(item);
		// Becomes null when no item is found, so a later change of the record doesn't write a
		// count for the fragment shown before.
		this.fragment = item && [type, id];
		if (!item) return;
		const { type: kind } = getPieceDetails(type, id);
		this.cell.isTank = type === ITEM_TYPE.TANK_PIECE;
		this.cell.setQuality(item.quality);
		this.cell.setIcon(item.img);
		this.cell.setIsChip(true);
		this.title.text = item.name;
		this.title.color = UI_Tools.getColorWithQuality(item.quality, this.cell.isTank);
		this.kind.text = kind;
		this.kind.visible = kind !== "";
		this.showOwned(type, id);
		this.words.text = item.desc;
		this.ways.reloadData(ways);
	}

	/**
	 * Asks for both numbers again, so the count is current. With 12 owned and 30 needed it reads
	 * "12/30"; with nothing needed, just "12".
	 */
	private showOwned(type: PieceType, id: RowId): void {
		const [{ owned }, { needed }] = [whereToGet(type, id), getPieceDetails(type, id)];
		this.count.text = needed ? `${owned}/${needed}` : String(owned);
	}
}
