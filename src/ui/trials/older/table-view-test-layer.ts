/*
 * Shows a purse and a table of 25 numbered rows that is filled from the bottom. The constructor
 * hands over the entries and ties the purse to the role record. On entering, the purse is drawn
 * again, the coins count up from 0, and the table is reloaded and scrolled before its topmost
 * cells fly in.
 */
import { ui_tiaozhan_liebiao1_json, ui_tiaozhan_liebiao2_jiu_json } from "#cfg/res";
import { curves, ease, find, moveTo, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { FullScreen } from "#ui/framework/full-screen";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";

const ENTRIES = 25;
const ROW_HEIGHT = 198;
const PANELS = [1, 2, 3, 4, 5, 6];
/** Of the topmost entries: how many fly in, and how many show one panel when their cell is used again. */
const FLYING = 5;
const SINGLE = 4;

class UI_TabelViewTestCell extends LayoutRow<number> {
	private isNew = true;

	constructor() {
		super(ui_tiaozhan_liebiao2_jiu_json);
	}

	initData(entry: number): void {
		// Counts from the top: entry 24 gives 1, entry 21 gives 4, entry 0 gives 25.
		const shown = ENTRIES - entry;
		// The first filling leaves the six panels as the layout has them; only a later one picks a
		// single panel.
		if (!this.isNew && shown <= SINGLE)
			for (const panel of PANELS) find(this.ui, `pl_tzlb2_tiaozhan${panel}`, Panel).visible = panel === shown;
		this.isNew = false;
	}
}

/** Tries out a table that fills from the bottom, and its flying in. Nothing leads here. */
export class TableViewTestLayer extends FullScreen {
	private readonly table = listIn(find(this.ui, "panel_list", Panel), ROW_HEIGHT, () => new UI_TabelViewTestCell());

	constructor() {
		super(ui_tiaozhan_liebiao1_json);
		this.table.fillsFromTop = false;
		this.table.entries = Array.from({ length: ENTRIES }, (_, entry) => entry);
		followRecord(this, () => this.drawPurse());
	}

	private drawPurse(): void {
		const { ingot, energy, vigor, coin } = DataManager.roleBaseInfo;
		this.write("lb_snr_zuanshi", ingot);
		this.write("lb_snr_nengliang", energy);
		this.write("lb_snr_jingli", vigor);
		this.write("lb_snr_jinbi", coin);
	}

	protected override onEnter(): void {
		this.drawPurse();
		UI_Tools.numberLabelAnim(find(this.ui, "lb_snr_jinbi", Text), 0, DataManager.roleBaseInfo.coin);
		// Cells are asked for by index below, so the table has to be filled and scrolled first.
		this.table.reloadData();
		this.table.scrollTo({ vertical: 0 });
		for (let i = 0; i < FLYING; i++) {
			const cell = this.table.cellAtIndex(ENTRIES - 1 - i);
			if (!cell) continue;
			const { x, y } = cell;
			// The place was read before this shift, so the move ends where the table had put the
			// cell. Even turns start 600 to the right, odd ones 600 to the left.
			cell.x += i % 2 ? -600 : 600;
			cell.run(ease(curves.backOut, moveTo(0.3, x, y)));
		}
	}
}
