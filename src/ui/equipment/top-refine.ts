import { ui_jinglian_queren_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { CheckBox, find } from "#kit";
import { DataManager } from "#model/data-manager";
import { REFINE_STONES } from "#model/equipment/refining";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Asks before a kind of refine stone is used. No screen does so at present. */
export class TopRefine extends PopUpWindow {
	/** By stone: whether the player wants to be asked. It holds for the rest of the run. */
	static readonly BTN_RECORD: Record<string, boolean> = Object.fromEntries(REFINE_STONES.map((stone) => [stone, true]));

	constructor() {
		super(ui_jinglian_queren_json, []);
	}

	open(itemId: RowId, refineUp: () => void): void {
		const { itemName = "", itemquality = 0 } = DataManager.getBaseItemInfoById(itemId) ?? {};
		this.write("lb_stone", itemName).color = UI_Tools.getColorWithQualityBlack(itemquality);
		const notAgain = find(this.ui, "cb_not_again", CheckBox);
		notAgain.selected = false;
		const answer = (asksAgain: boolean): void => {
			TopRefine.BTN_RECORD[int(itemId)] = asksAgain;
			this.remove();
		};
		for (const name of ["btn_close", "btn_cancel"]) this.onButton(name, () => answer(true));
		this.onButton("btn_ok", () => {
			answer(!notAgain.selected);
			refineUp();
		});
	}
}
