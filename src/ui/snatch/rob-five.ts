/*
 * Lists rob results in a layer that is filled anew as a run goes on. Each `open` takes the whole
 * array so far, turns it into pairs of index and booty, scrolls to the newest row and disables the
 * finish button; a row draws itself from its pair alone. Both buttons lead to `close`, which calls
 * the callback of the latest `open`.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tiaozhan_jxld_lueduo5ci1_json, ui_tiaozhan_jxld_lueduo5ci2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, layOut, Panel, Widget } from "#kit";
import { getItemByIdAndType, itemType } from "#model/items";
import type { Booty } from "#model/snatch/robbing";
import { ItemCell } from "#ui/framework/item-cell";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { RowList } from "#ui/widgets/row-list";
import { Parts } from "#utils/parts";

const ROW = 188;

/** One rob: its coins, its piece, and the card that was turned for the player. */
class UI_RobTreasurePanel extends LayoutRow<[at: number, Booty]> {
	private readonly cell = ItemCell.inBox(find(this.ui, "img_tzjxldld3c2_icon", Panel));

	constructor() {
		super(ui_tiaozhan_jxld_lueduo5ci2_json);
	}

	initData([at, { money, treasureChipId, reward }]: [number, Booty]): void {
		const piece = treasureChipId ? getItemByIdAndType(ITEM_TYPE.TREASURE_PIECE, treasureChipId) : null;
		const card = reward ? getItemByIdAndType(itemType(reward.type ?? 0), reward.id ?? 0, reward.num) : null;
		this.write("lb_tzjxldld3c2_cishu", makeStr(STRID.DC, at + 1));
		this.write("lb_tzjxldld3c2_yinliang", money);
		this.writeOrHide("lb_tzjxldld3c2_neirong", piece?.name).color = UI_Tools.getColorWithQualityBlack(
			piece?.quality ?? 0,
		);
		this.writeOrHide("lb_tzjxldld3c2_neirong2", piece ? "" : STRID.HYHMYQ);
		find(this.ui, "panel_row", Panel).ground = piece ? "skin/paper-on" : "skin/paper";
		find(this.ui, "pl_tzjxldld3c2_huode", Panel).visible = card !== null;
		find(this.ui, "img_tzjxldld3c2_shibai", Widget).visible = card === null;
		// A rob without a card ends here: the lines below read `card`, and the two `visible` flags
		// above have already told the cases apart.
		if (!card) return;
		// The cell gets an empty name because the row writes the card's name in a label of its
		// own.
		this.cell.showItem({ ...card, name: "" });
		this.write("lb_tzjxldld3c2_mingcheng", card.name).color = UI_Tools.getColorWithQualityBlack(
			this.cell.raised(card.quality),
		);
	}
}

/** The results of a run of robs, one more with each `open`. Whoever runs it enables `finish` at its end. */
export class RobFive extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduo5ci1_json));
	private readonly list = new RowList<[number, Booty]>(() => new UI_RobTreasurePanel());
	readonly finish = Parts.onButton(this.ui, "btn_tzjxldld3c3_wancheng", () => this.close());
	private closed = (): void => {};

	constructor() {
		super();
		this.ui.size = this.size;
		layOut(this.ui);
		const area = find(this.ui, "slv_tzjxldld3c1_liebiao", Panel);
		area.addChild(this.list).size = area.size;
		this.list.heightOf = () => ROW;
		Parts.caption(this.ui, this.finish.name, STRID.TZWC);
		Parts.onButton(this.ui, "btn_tzjxldld3c1_fanhui", () => this.close());
	}

	open(results: readonly Booty[], closed: () => void): void {
		this.closed = closed;
		// The pairs count from 0 and the row adds 1, so the third booty is `[2, booty]` and shows
		// as 3. A booty pushed to `results` later appears with the next `open`.
		this.list.entries = [...results.entries()];
		this.list.reloadData();
		this.list.centerRow(results.length - 1);
		UI_Tools.setBtnEnabled(this.finish, false);
	}

	private close(): void {
		// The layer goes before the callback runs: in a finished run the callback calls `leave` at
		// once, which counts on closed results.
		this.remove();
		this.closed();
	}
}
