import { ui_haoyou_tianjiahaoyou_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { EditBox, find } from "#kit";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Asks for a player's name. Whether there is such a player, the server says. */
export class AddFriendLayer extends PopUpWindow {
	constructor(apply: (name: string) => void) {
		super(ui_haoyou_tianjiahaoyou_json, ["btn_hytjhy_guanbi", "btn_hytjhy_quxiao"]);
		const box = find(this.ui, "tf_hytjhy_shuru", EditBox);
		box.placeholder = STRID.QSRYHM;
		this.onButton("btn_hytjhy_tianjia", () => {
			if (box.text === "") return UI_Tools.showTips(STRID.QSRWJI);
			apply(box.text);
			this.remove();
		});
	}
}
