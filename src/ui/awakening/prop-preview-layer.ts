/*
 * Lists steps of the awakening, one row each, with the star and level of the step and up to four
 * items it asks for. `open` hands the entries to the list, and each row looks up its items and the
 * owned counts itself. A tap on an item opens its info window.
 */
import { ui_juexing_daojuyulan1_json, ui_juexing_daojuyulan2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, Text } from "#kit";
import type { PropPreviewEntry } from "#model/tank/awakening";
import { AWAKEEQUIPSTATUS, runeOf } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow, listIn } from "#ui/widgets/row-list";
import { AWAKEEQUIP_OPENTYPE } from "./awake-equip-compose-layer";

const STEP_HEIGHT = 200;

/** The items that the coming steps of the awakening ask for. No screen opens it. */
export class PropPreviewLayer extends PopUpWindow {
	private readonly list = listIn(find(this.ui, "panel_list", Panel), STEP_HEIGHT, () => new UI_PropPreviewCell());

	constructor() {
		super(ui_juexing_daojuyulan1_json, ["btn_jxdjyl1_guanbi1"]);
	}

	open(infoArr: readonly PropPreviewEntry[]): void {
		this.list.present(infoArr);
	}
}

class UI_PropPreviewCell extends ListRow<PropPreviewEntry> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juexing_daojuyulan2_json));
	/**
	 * Four fixed places per row; a fifth entry in `itemArr` would not be drawn.
	 */
	private readonly cells = [1, 2, 3, 4].map((i) => ItemCell.inBox(find(this.ui, `cell_item${i}`, Panel)));

	initData({ baseLevel, itemArr }: PropPreviewEntry): void {
		const { star, level } = TankManager.getAwakenStarAndLevel(baseLevel);
		find(this.ui, "lb_level", Text).text = makeStr(STRID.XJ, star, level);
		this.cells.forEach((cell, i) => {
			const item = TankManager.getBaseAwakeItemInfo(runeOf(itemArr[i] ?? ""));
			// Set in both directions, because a row that is filled again may have hidden this
			// place for its earlier entry.
			find(this.ui, `panel_item${i + 1}`, Panel).visible = item !== null;
			if (!item) return;
			const owned = TankManager.getAwakeItemNum(item.itemid);
			cell.setIcon(item.img);
			cell.setQuality(item.quality);
			// Grey marks an item of which none is owned; a single one is enough for colour,
			// whatever the step needs.
			cell.setIconGray(owned === 0);
			find(this.ui, `lb_count${i + 1}`, Text).text = makeStr(STRID.YYYN, owned);
			// The status is fixed to `TOGET`, so the info window offers finding, and composing
			// where there are materials, but not wearing, even for an owned item. `KEEPSTATUS`
			// travels through it to the compose window, which then stays open after composing.
			UI_Tools.onClick(cell, () =>
				SceneManager.getTopLayer().showAwakeItemInfoLayer(
					item.itemid,
					AWAKEEQUIPSTATUS.TOGET,
					AWAKEEQUIP_OPENTYPE.KEEPSTATUS,
				),
			);
		});
	}
}
