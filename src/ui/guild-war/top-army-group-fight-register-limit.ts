/*
 * Lets the leader change the power limit and tells the caller once the server has accepted it. The
 * window opens with the present limit in its box, and confirming sends the text. Success shows a
 * tip, calls back and closes the window; a refusal leaves it open for another try.
 */
import { ui_juntuan_juntuanzhan_baomingxianzhi_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { EditBox, find } from "#kit";
import { MSG_RESULT_LIMIT as CODE } from "#model/guild-war/kinds";
import { MSG_Get_ArmyGroup_Fight_Set_Fight } from "#msg/guild-war";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID, helpText } from "#ui/help/args";
import { onReply } from "#utils/replies";

/**
 * The tip for each code with which the server can turn the new limit down.
 */
const REFUSALS = {
	[CODE.FAILED]: STRID.SZBHF,
	[CODE.NO_GUILD]: STRID.MYLM,
	[CODE.NOT_LEADER]: STRID.BSLMZ,
	[CODE.LEVEL_TOO_LOW]: STRID.LMBGCJ,
	[CODE.NO_NUMBER]: STRID.ZLSZBZ,
	[CODE.IN_BATTLE]: STRID.GSDBNS,
};

/** The leader types the power that a sign-up needs. The server judges the text. */
export class TopArmyGroupFightRegisterLimit extends PopUpWindow {
	constructor() {
		super(ui_juntuan_juntuanzhan_baomingxianzhi_json, ["btn_jtjtzbmxz_guanbi"]);
		this.write("lb_jtjtzbmxz_shuoming", helpText(HELP_ID.ZLXZ));
	}

	open(limit: string, wasSet: (limit: string) => void): void {
		const box = find(this.ui, "tf_jtjtzbmxz_zhanli", EditBox);
		const onSet = onReply<"6944">(() => {
			UI_Tools.showTips(STRID.SZCG);
			// Passes on the value held by the message, not the text in the box, which can be
			// edited while the reply is on its way.
			wasSet(MSG_Get_ArmyGroup_Fight_Set_Fight.fight);
			this.remove();
		}, REFUSALS);
		box.text = limit;
		this.onButton("btn_jtjtzbmxz_queding", () => {
			// Only an empty box is stopped here; any other text is sent as it stands.
			if (box.text === "") UI_Tools.showTips(STRID.SRCW);
			else MSG_Get_ArmyGroup_Fight_Set_Fight.send(box.text, onSet);
		});
	}
}
