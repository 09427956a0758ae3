/*
 * Offers one, five or ten cultivations and hands the chosen number to the caller's function, then
 * closes. A count above the VIP limit stays tappable, but its tap tells which VIP level opens it.
 */
import { ui_peiyang_cishu_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { WHITE } from "#kit";
import { DataManager } from "#model/data-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { LOSS_COLOR } from "#utils/gains";

export const CULTIVATETIMES = { ONETIME: 1, FIVETIMES: 2, TENTIMES: 3 } as const;

const CHOICES = [
	[CULTIVATETIMES.ONETIME, 1],
	[CULTIVATETIMES.FIVETIMES, 5],
	[CULTIVATETIMES.TENTIMES, 10],
] as const;

/** How many cultivations one tap buys; the VIP level sets the limit. */
export class CultivateChooseTimesLayer extends PopUpWindow {
	/**
	 * Kept so that the followRecord callback can run `open` again for the same receiver.
	 */
	private chosen: (count: number) => void = () => {};

	constructor() {
		super(ui_peiyang_cishu_json, ["btn_pycs_tuanbi"]);
		followRecord(this, () => this.open(this.chosen));
	}

	open(chosen: (count: number) => void): void {
		this.chosen = chosen;
		const { CULTURE_TIMES } = VIPLIMIT_TYPE;
		const limit = VIPLimitManager.getVIPLimitValue(DataManager.roleBaseInfo.vipLevel, CULTURE_TIMES) ?? 0;
		// `choice` is the number in the widget names, `count` what is bought: choice 2 stands for
		// 5. With a limit of 5, counts 1 and 5 are allowed and 10 is refused; a missing limit
		// counts as 0 and refuses all three.
		for (const [choice, count] of CHOICES) {
			const isAllowed = count <= limit;
			this.write(`lb_pycs${choice}_tiaojian`, isAllowed ? STRID.DJXZ : STRID.HYWKQ).color = isAllowed
				? WHITE
				: LOSS_COLOR;
			this.onButton(`btn_pycs_cishu${choice}`, () => {
				if (!isAllowed)
					return UI_Tools.showTips(makeStr(STRID.HYKQ, VIPLimitManager.getVipLevelByLimitValue(CULTURE_TIMES, count)));
				chosen(count);
				this.remove();
			});
		}
	}
}
