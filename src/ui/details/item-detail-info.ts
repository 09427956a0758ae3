/*
 * Sums up one thing in a small pop-up and leads on to the ways of getting it. open stores the
 * thing and redraws; draw takes everything from summaryOf, and runs again when the player's record
 * changes. The button closes this window before it opens the one with the ways.
 */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { ui_shangcheng_daoju_xinxi_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, find, Panel } from "#kit";
import { whereToGet } from "#model/details/get-path";
import { summaryOf } from "#model/details/item-summary";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";

/** An item, a currency, a rune: what it is, how many the player has, and the way to more. A tap anywhere else closes it. */
export class ItemDetailInfo extends PopUpWindow {
	private readonly cell = ItemCell.inBox(find(this.ui, "img_scdjwpxx_icon", Panel));
	/**
	 * A placeholder until open sets the real thing.
	 */
	private thing: readonly [ItemType, RowId] = [ITEM_TYPE.ITEM, 0];
	/**
	 * The arrow reads this.thing each time it runs, so it draws whatever was opened last.
	 */
	private readonly redraw = followRecord(this, () => this.draw(...this.thing));

	constructor() {
		super(ui_shangcheng_daoju_xinxi_json, ["btn_scdjwpxx_guanbi"]);
		UI_Tools.onClick(this, () => this.remove());
	}

	/** A currency needs no id. */
	open(type: ItemType, id: RowId = 0): void {
		this.thing = [type, id];
		this.redraw();
	}

	private draw(type: ItemType, id: RowId): void {
		// Without a summary the name is empty, the words come from STRID.SJYC and the count is
		// hidden.
		const { item, words, held } = summaryOf(type, id) ?? { item: null, words: STRID.SJYC, held: null };
		this.cell.setIcon(item?.img ?? "");
		this.cell.setQuality(item?.quality ?? 0);
		this.cell.setIsChip(item?.isChip ?? false);
		this.write("lb_scdjwpxx_mingcheng", item?.name ?? "").color = UI_Tools.getColorWithQuality(item?.quality ?? 0);
		this.write("lb_scdjwpxx_jieshao", words);
		// Null means there is no count to tell; a count of 0 is still shown.
		find(this.ui, "panel_owned", Panel).visible = held !== null;
		this.write("lb_scdjwpxx_shuliang", UI_Tools.getNumString(held ?? 0));
		find(this.ui, "btn_get", Button).visible = item !== null && whereToGet(item.type, item.id).ways.length > 0;
		// Bound on each draw, so the handler holds the item just drawn.
		this.onButton("btn_get", () => item && this.showWays(item));
	}

	private showWays({ type, id }: ItemRecord): void {
		this.remove();
		SceneManager.getTopLayer().showPathDetailIndependent(type, id);
	}
}
