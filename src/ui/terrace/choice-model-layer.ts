/*
 * Offers the hammer packages and sends the chosen one to the server. Each package with a config
 * row gets its count, price, icons and button; a press checks the player's purse, locks the button
 * and sends the id. The reply goes straight to the callback given at construction, so nothing here
 * closes the window or reads the answer.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tongquetai_xuanzemoshi_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { type Button, find, Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { MODEL_ID, Terrace } from "#model/terrace/terrace";
import { MSG_bronzePeacockTerrace_chooseModel } from "#msg/terrace";
import type { ReplyCallback } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

const LOCK_SECONDS = 4;

/**
 * An empty string means that the player can pay. Coins are checked first, so who lacks both is
 * told of the coins.
 */
function lackFor({ costcoin, costrmb }: ConfigRow<"tongque_hammer">): string {
	const { coin, ingot } = DataManager.roleBaseInfo;
	if (coin < int(costcoin)) return STRID.YBIBZ;
	return ingot < int(costrmb) ? STRID.YBAOBZ : "";
}

/** Three packages of hammers, one of which begins a run. It is the terrace's child, and only a choice ends it. */
export class TopBPTChoiceModelLayer extends PopUpWindow {
	constructor(private readonly onMsg: ReplyCallback<"4901">) {
		super(ui_tongquetai_xuanzemoshi_json, []);
		for (const id of Object.values(MODEL_ID)) {
			const row = DataManager.getBaseTongqueHammerInfoById(id);
			if (row) this.showPackage(id, row);
		}
	}

	private showPackage(id: number, row: ConfigRow<"tongque_hammer">): void {
		const { type, num } = Terrace.costOf(row);
		this.write(`lb_tqtxzms_shuliang${id}`, row.hammernum);
		// A price of zero is shown as a word instead of a number.
		this.write(`lb_tqtxzms_huafei${id}`, num > 0 ? UI_Tools.getNumString(num) : STRID.MF);
		find(this.ui, `img_tqtxzmsgm${id}_icon1`, Node).visible = type === ITEM_TYPE.COIN;
		find(this.ui, `img_tqtxzmsgm${id}_icon2`, Node).visible = int(row.costrmb) > 0;
		const button: Button = this.onButton(`btn_tqtxzms_goumai${id}`, () => this.onChoosed(id, row, button));
	}

	private onChoosed(id: number, row: ConfigRow<"tongque_hammer">, button: Button): void {
		const lack = lackFor(row);
		if (lack) return UI_Tools.showTips(lack);
		const free = (): void => UI_Tools.setBtnEnabled(button, true);
		UI_Tools.setBtnEnabled(button, false);
		// The lock ends by time and not by the reply, so the button comes back after 4 seconds
		// even if no answer arrives.
		this.scheduleOnce(free, LOCK_SECONDS);
		MSG_bronzePeacockTerrace_chooseModel.send(id, this.onMsg);
	}
}
