/*
 * Shows the prizes of the war as a list with one row for each band of ranks in the config table.
 * `open` hands over the whole table, and each row fills its heading and its prize cells from its
 * band.
 */
import { ui_juntuan_juntuanzhan_jiangli1_json, ui_juntuan_juntuanzhan_jiangli2_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByStr } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";

type Band = ConfigRow<"legionaward">;

class UI_ArmyGroupFightPrizePanel extends LayoutRow<Band> {
	static readonly HEIGHT = 204;

	/**
	 * The cells follow the widgets numbered 1 to 4, so a fifth prize in a band would not be shown.
	 */
	private readonly cells = [1, 2, 3, 4].map((n) => ItemCell.inBox(find(this.ui, `img_jtjtzjl2_jiangli${n}`, Widget)));

	constructor() {
		super(ui_juntuan_juntuanzhan_jiangli2_json);
	}

	initData({ bestnumber, lastnumber, reward }: Band): void {
		// A band from 1 to 1 gets the heading for a single rank; one from 4 to 10 gets the heading
		// for a range.
		const isOneRank = bestnumber === lastnumber;
		this.write("lb_jtjtzjl2_biaoti", makeStr(isOneRank ? STRID.DM : STRID.DNNM, bestnumber, lastnumber));
		this.cells.forEach((cell, at) => {
			// The prizes are parted by semicolons, and the cell's position picks its part. With
			// two prizes the last two cells find none and are hidden.
			const prize = getItemByStr(reward.split(";")[at]);
			// Set both ways, so a cell hidden for one band appears again if the row is given
			// another.
			cell.visible = prize !== null;
			if (prize) cell.showItem(prize).openDetailOnTap(prize);
		});
	}
}

/** The war's prizes, by rank. */
export class ArmyGroupFightPrize extends PopUpWindow {
	private readonly list = listIn<Band>(
		find(this.ui, "slv_jtjtzjl1_neirong", Widget),
		UI_ArmyGroupFightPrizePanel.HEIGHT,
		() => new UI_ArmyGroupFightPrizePanel(),
	);

	constructor() {
		super(ui_juntuan_juntuanzhan_jiangli1_json, ["btn_jtjtzjl1_guanbi"]);
	}

	open(): void {
		this.list.present(DataManager.getArmyGroupFightPrizeById.all());
	}
}
