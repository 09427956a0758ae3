/*
 * Explains the change of destiny and offers the way to a higher VIP level. The text for a player
 * who has nothing more to gain comes from the layout itself: it is read into a field before open
 * first overwrites that label. The constructor also hands open to followRecord, so open must bear
 * being run again.
 */
import { ui_tongquetai_mingming_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { Terrace } from "#model/terrace/terrace";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { HELP_ID, helpText } from "#ui/help/args";
import { followRecord } from "#utils/follow-record";

/** What a change of destiny is, and which VIP level allows more of them. */
export class TopBPTChangeDistinyDescLayer extends PopUpWindow {
	private readonly raise = this.onButton("btn_tqtmm_vip", () => {
		SceneManager.getTopLayer().showVipRechargeLayer();
		this.remove();
	});

	/** For whom no VIP level has more. */
	private readonly atBest = find(this.ui, "lb_tqtmm_tishi", Text).text;

	constructor() {
		super(ui_tongquetai_mingming_json, ["btn_tqtmm_guanbi"]);
		this.write("lb_title", STRID.GMGZ);
		followRecord(this, () => this.open());
	}

	open(): void {
		// Undefined when no level offers more; the button is then hidden and the layout's own text
		// put back.
		const prompt = Terrace.getAddVipInfo(DataManager.roleBaseInfo.vipLevel);
		this.write("lb_tqtmm_shuoming", helpText(HELP_ID.TONGQUETAI_CHANGEDISTINY));
		this.raise.visible = prompt !== undefined;
		this.write("lb_tqtmm_tishi", prompt ? makeStr(STRID.DDHYKD, prompt.vip, prompt.more) : this.atBest);
	}
}
