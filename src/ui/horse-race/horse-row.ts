/*
 * Fills one row with a horse, the number held and its four values, and serves both the stable and
 * lists that offer a button.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_saima_majiu1_json } from "#cfg/res";
import { find, Panel, Text } from "#kit";
import { heldItems } from "#model/cost-test";
import type { Horse } from "#model/horse-race/horse-race-manager";
import { getItemByIdAndType } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showOnPaper } from "#ui/widgets/goods-page";
import { LayoutRow } from "#ui/widgets/layout-row";
import { Parts } from "#utils/parts";

/**
 * What a list offers for one horse. It is asked for whenever a row is filled, so isEnabled holds
 * as of that moment.
 */
export interface HorseButton {
	caption: string;
	isEnabled: boolean;
	act(): void;
}

/** A horse, how many of it the player has, and its values. In the stable it has no button. */
export class HorseRow extends LayoutRow<Horse> {
	/**
	 * Static, because a list needs the height before it has made any row.
	 */
	static readonly HEIGHT = 128;

	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));

	constructor(private readonly buttonOf?: (horse: Horse) => HorseButton) {
		super(ui_saima_majiu1_json);
		this.icon.swallows = false;
	}

	initData(horse: Horse): void {
		// The third argument puts the number held into the item, in place of an amount from
		// elsewhere.
		const item = getItemByIdAndType(ITEM_TYPE.ITEM, horse.horseid, heldItems(horse.horseid));
		if (item) showOnPaper(this.icon, find(this.ui, "lb_name", Text), item);
		this.write("lb_shuxing1", horse.allSpeed.toFixed(2));
		this.write("lb_shuxing2", horse.allEnergy.toFixed(2));
		this.write("lb_shuxing3", horse.allLuck.toFixed(2));
		this.write("lb_shuxing4", `${horse.allPoint.toFixed(2)}%`);
		const offer = this.buttonOf?.(horse);
		const button = Parts.caption(this.ui, "btn_smsm2_chuzhan", offer?.caption ?? "");
		button.visible = offer !== undefined;
		// Bound at each filling, so that a row given another horse acts for that one. Without an
		// offer the button is hidden and disabled, and its handler does nothing.
		this.onButton(button.name, () => offer?.act());
		UI_Tools.setBtnEnabled(button, offer?.isEnabled ?? false);
	}
}
