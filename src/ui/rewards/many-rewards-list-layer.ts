/*
 * Cuts a flat list of items into rows of four and serves them to a table view, whose data source
 * is the layer itself. `open` stores the rows and then reloads, upon which the table asks back for
 * the count, the size and the cells. Both buttons close it through the top layer's remove method.
 */
import { ui_changku_djbx_huodejiangli_json } from "#cfg/res";
import { Button, find, type Size, size, TableView, TableViewCell, type TableViewSource } from "#kit";
import type { ItemRecord } from "#model/items";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";

const ROW = size(556, 150);
const PLACES = 4;

/** Everything that the player has just got, in rows of four. */
export class TopShowManyRewardsListLayer extends TopBaseLayer implements TableViewSource {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_changku_djbx_huodejiangli_json));
	private readonly table = find(this.ui, "slv_ckdjbxhdjl_huode", TableView);
	private rewardList: ItemRecord[][] = [];

	constructor() {
		super();
		UI_Tools.setUICenter(this.ui);
		this.table.dataSource = this;
		for (const name of ["btn_ckdjbxhdjl_guanbi", "btn_ckdjbxhdjl_queding"])
			UI_Tools.onClick(find(this.ui, name, Button), () => this.onClose());
	}

	open(list: readonly ItemRecord[]): void {
		// Nine things become rows of 4, 4 and 1. The rows must be in place before the reload,
		// which reads them.
		this.rewardList = UI_Tools.getNewArray(list, PLACES);
		this.table.reloadData();
		UI_Tools.popOut(this.ui);
	}

	private onClose(): void {
		SceneManager.getTopLayer().removeTopShowManyRewardsListLayer();
	}

	// ---- the list

	numberOfCellsInTableView(): number {
		return this.rewardList.length;
	}
	tableCellSizeForIndex(): Size {
		return ROW;
	}
	/**
	 * Takes a row that the table has to spare and makes a new one only when there is none. The
	 * cast holds because this method creates no other kind of cell. A reused row still shows its
	 * old items until `initData` replaces them.
	 */
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		const row = (table.dequeueCell() as UI_ManyRewardCell | null) ?? new UI_ManyRewardCell();
		row.initData(this.rewardList[index] as ItemRecord[]);
		return row;
	}
}

class UI_ManyRewardCell extends TableViewCell {
	private readonly row = this.addChild(new ItemRow(PLACES, ROW.width, ROW.height));

	initData(items: readonly ItemRecord[]): void {
		this.row.show(items);
	}
}
