import { ui_tiaozhan_yzgq_shuxingjiacheng_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import type { HeldBonus } from "#model/tower/bonuses";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { MORE_BUFF_TYPE } from "./args";
import { showHeld } from "./bonus-cards";

/** Nine bonuses at most, with their values. Any tap closes it. */
export class YZGQMoreBuffLayer extends PopUpWindow {
	static readonly TYPE = MORE_BUFF_TYPE;

	constructor() {
		super(ui_tiaozhan_yzgq_shuxingjiacheng_json, []);
		UI_Tools.onClick(this, () => this.remove());
	}

	/** `type`: a value of `MORE_BUFF_TYPE`. Only the tower's values are all percentages. */
	open(bonuses: readonly HeldBonus[], type: number): void {
		this.write("lb_hint", type === MORE_BUFF_TYPE.MAGIC ? STRID.SJCYX : STRID.SJSXYX);
		showHeld(this.ui, bonuses, type === MORE_BUFF_TYPE.YZGQ ? "%" : "");
	}
}
