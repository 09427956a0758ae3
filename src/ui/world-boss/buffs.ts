import { ui_shangcheng_daoju_xinxi_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, type Node, Panel, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { getIconPath } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** The qualities whose frames a buff wears. */
const FRAME = { held: 7, lacking: 0 };

/** A buff in the box that a layout keeps for it. A tap tells what it does. */
export class BossBuffItem {
	buffId: RowId = 0;
	private readonly cell: ItemCell;

	constructor(readonly box: Node) {
		this.cell = UI_Tools.onClick(ItemCell.inBox(box), () =>
			SceneManager.getTopLayer().showBuffDetailInfoLayer(this.buffId),
		);
	}

	initData(buffId: RowId, isGray: boolean): void {
		const buff = DataManager.getBaseBossBattleBuffInfoById(buffId);
		this.buffId = buffId;
		if (buff) this.cell.setIcon(getIconPath(buff.image));
		this.cell.setIconGray(isGray);
		this.cell.setQuality(isGray ? FRAME.lacking : FRAME.held);
	}
}

/** What a buff does. A tap anywhere closes it. */
export class TopBuffDetailInfoLayer extends PopUpWindow {
	private readonly cell = ItemCell.inBox(find(this.ui, "img_scdjwpxx_icon", Panel));

	constructor() {
		super(ui_shangcheng_daoju_xinxi_json, ["btn_scdjwpxx_guanbi"]);
		UI_Tools.onClick(this, () => this.remove());
		this.write("lb_scdjwpxx_biaoti", STRID.JCHEXX);
		// The layout is that of a thing, which can be owned and found.
		for (const name of ["panel_owned", "btn_get"]) find(this.ui, name, Widget).visible = false;
	}

	open(buffId: RowId): void {
		const buff = DataManager.getBaseBossBattleBuffInfoById(buffId);
		if (!buff) return;
		this.cell.setIcon(getIconPath(buff.image));
		this.cell.setQuality(FRAME.held);
		this.write("lb_scdjwpxx_mingcheng", buff.skillname).color = UI_Tools.getColorWithQuality(FRAME.held);
		this.write("lb_scdjwpxx_jieshao", buff.skilldesc);
	}
}
