import { ui_zhanghao_tishi_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, Text } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Asks whether a quick account is wanted, or another one in place of the device's own. */
export class ZEPHLoginOfHint extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhanghao_tishi_json));

	constructor() {
		super();
		UI_Tools.setCenterUIPos(this.ui);
		UI_Tools.onClick(find(this.ui, "btn_zhts_quxiao", Button), () =>
			SceneManager.getTopLayer().removeZEPHLoginOfHintLayer(),
		);
	}

	/** `selector` is called on `target` when the player agrees. */
	open<Target>(selector: (this: Target) => void, target: Target, question: string = STRID.SFCJLS): void {
		find(this.ui, "lb_zhts_tishi", Text).text = question;
		UI_Tools.onClick(find(this.ui, "btn_zhts_queding", Button), () => selector.call(target));
	}
}
