/** A page that is one list of things to buy or to use: the mall's, the member shop's, the bag's. */

import { ui_liebiao_kong_json } from "#cfg/res";
import { find, Panel, pt, type Size, size, type TableView, Text, Widget } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { LayoutRow } from "./layout-row";
import { RowList } from "./row-list";

/** The room below a list's last row. */
export const BOTTOMHEIGHT = 120;

/** Shows a thing in a cell whose tap tells more, and its name on the paper beside it. */
export function showOnPaper(cell: ItemCell, title: Text, item: ItemRecord): void {
	cell.showItem(item).openDetailOnTap(item).setName("");
	title.text = item.name;
	title.color = UI_Tools.getColorWithQualityBlack(cell.raised(item.quality));
}

/** Its layout has a `panel_icon`, an `lb_name` and an `lb_desc`. */
export abstract class GoodsRow<Good> extends LayoutRow<Good> {
	protected readonly icon: ItemCell;

	constructor(layout: string) {
		super(layout);
		this.icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	}

	/** A row that is higher than its layout has the room below it. */
	protected override reshaped(): void {
		this.ui.y = this.height - this.ui.height;
	}

	protected showItem(item: ItemRecord | null, desc = item?.desc ?? ""): void {
		this.ui.visible = item !== null;
		if (item) showOnPaper(this.icon, find(this.ui, "lb_name", Text), item);
		this.write("lb_desc", desc);
	}
}

class GoodsList<Good> extends RowList<Good> {
	override tableCellSizeForIndex(table: TableView, index: number): Size {
		const { width, height } = super.tableCellSizeForIndex(table, index);
		const isLast = index > 0 && index === this.entries.length - 1;
		return size(width, isLast ? height + BOTTOMHEIGHT : height);
	}
}

/** Whoever shows the page gives it its size. It follows the player record: a recharge or a new day may arrive any time. */
export abstract class GoodsPage<Good> extends Widget {
	protected readonly list = this.addChild(new GoodsList(() => this.newRow()));
	private readonly nothing = this.addChild(UI_Tools.getUI(ui_liebiao_kong_json));

	/** `whenEmpty`: what stands in place of a list without rows. */
	constructor(rowHeight: number, whenEmpty: string) {
		super();
		this.list.name = "list";
		this.list.heightOf = () => rowHeight;
		this.nothing.visible = false;
		find(this.nothing, "lb_empty", Text).text = whenEmpty;
		followRecord(this, this.redraw);
	}

	/** What is listed now, in its order. */
	protected abstract read(): Good[];
	protected abstract newRow(): GoodsRow<Good>;

	/** Lists the goods from the first one on. */
	open(fliesIn = true): void {
		this.list.size = this.size;
		this.nothing.position = pt(this.width / 2, this.height / 2);
		if (fliesIn) this.list.present(this.read());
		else {
			this.list.entries = this.read();
			this.list.reloadData();
		}
		this.nothing.visible = this.list.entries.length === 0;
	}

	/** Lists them again and keeps the place; every row's button is free again. For replies, which may come late. */
	readonly redraw = (): void => {
		if (!this.alive) return;
		this.list.redraw(this.read());
		this.nothing.visible = this.list.entries.length === 0;
	};
}
