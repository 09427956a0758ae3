/*
 * Lets the player found a guild by choosing an emblem and typing a name. `open` resets both,
 * `choose` keeps the emblem and its mark in step, and `confirm` sends them. Success closes the
 * window and leads to the guild's main screen; a refusal shows its text and leaves the window
 * open.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_juntuan_zhihuibu_chuangjianjuntuan_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { EditBox, find, Widget } from "#kit";
import { MSG_RESULT_ARMYGROUP as CODE, EMBLEMS, FOUNDING_PRICE } from "#model/guild/kinds";
import { MSG_ArmyGroup_Create } from "#msg/guild";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

const REFUSALS = {
	[CODE.HAVE_GUILD]: STRID.YJYJTW,
	[CODE.LEVEL_TOO_LOW]: STRID.DJIBZ,
	[CODE.NO_INGOTS]: STRID.YBAOBZ,
	[CODE.TOO_LONG]: STRID.JTMTC,
	[CODE.FORBIDDEN]: STRID.JTMZHY,
	[CODE.NAME_TAKEN]: STRID.JTMYCZ,
};

/** An emblem and a name for a new guild. After a refusal both stay. */
export class TopArmyGroupCreate extends PopUpWindow {
	private readonly box = find(this.ui, "tf_jtzhbcjjt_shuru", EditBox);
	private emblem: number = EMBLEMS[0];

	constructor() {
		super(ui_juntuan_zhihuibu_chuangjianjuntuan_json, ["btn_jtzhbcjjt_guanbi", "btn_jtzhbcjjt_quxiao"]);
		for (const emblem of EMBLEMS) this.onButton(`img_jtzhbcjjt_icon${emblem}`, () => this.choose(emblem));
		this.onButton("btn_jtzhbcjjt_baocun", () => this.confirm());
	}

	open(): void {
		this.box.text = "";
		this.write("lb_jtzhbcjjt_huafei", FOUNDING_PRICE);
		this.choose(EMBLEMS[0]);
	}

	private choose(emblem: number): void {
		this.emblem = emblem;
		// Goes through every emblem, so the former mark is cleared as the new one is set and
		// exactly one is visible.
		for (const one of EMBLEMS) find(this.ui, `img_jtzhbcjjt_xuanze${one}`, Widget).visible = one === emblem;
	}

	private confirm(): void {
		// Only an empty name is stopped here. One that is too long, forbidden or taken comes back
		// from the server as a refusal.
		if (this.box.text === "") return UI_Tools.showTips(STRID.LMMBNW);
		MSG_ArmyGroup_Create.clientInfo = { imagerId: this.emblem, guidName: this.box.text };
		MSG_ArmyGroup_Create.send(this.OnMsg);
	}

	private readonly OnMsg = onReply<"6904">(() => {
		this.remove();
		SceneManager.showLayer(LAYER_ID.ARMYGROUP);
	}, REFUSALS);
}
