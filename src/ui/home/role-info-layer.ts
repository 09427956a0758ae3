/*
 * Shows the player's record in a pop-up and keeps it up to date while it is there. `open` fills
 * every label from the record and is run again by `followRecord`. The vigor and its countdown
 * change with time alone, so a timer redraws just those two. Renaming leads on to another pop-up,
 * if that feature is open.
 */
import { ui_juesexinxi_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, find, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { untilVigorIsFull, vigorOfMost } from "#model/home/vigor";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { drawPortrait } from "./portrait";

/** Who the player is and what he has. */
export class RoleInfoLayer extends PopUpWindow {
	private readonly head = ItemCell.inBox(find(this.ui, "panel_touxiang", Panel), true);

	constructor() {
		super(ui_juesexinxi_json);
		this.onButton("btn_jsxx_gaiming", () => this.rename());
		// `drawVigor` is a field declared further down, yet it is already set here: fields are
		// initialised as soon as `super` returns. Being an arrow function, it keeps its `this`
		// when handed over bare.
		this.schedule(this.drawVigor, 1);
		followRecord(this, () => this.open());
	}

	open(): void {
		const { level, teamexp, fight, vipLevel, ingot, coin } = DataManager.roleBaseInfo;
		const label = (name: string): Text => find(this.ui, `lb_jsxx_${name}`, Text);
		drawPortrait(this.head, label("mingcheng"), label("dengji"), find(this.ui, "pb_jsxx_jingyan", Bar));
		// Each key is the end of a label's name, so `vip` fills "lb_jsxx_vip". A new fact needs a
		// label of that name in the layout.
		const facts = {
			jingyan: TankManager.canLeadRise(level) ? `${teamexp} / ${TankManager.getLevelUpExpOfLead(level)}` : STRID.DJYM,
			zhanli: fight,
			vip: vipLevel,
			yuanbao: ingot,
			jinbi: coin,
			fuwuqi: DataManager.serverName || "–",
			id: DataManager.uid,
			banben: makeStr(STRID.KBB, UI_Tools.getGameVersion()),
		};
		for (const [name, fact] of Object.entries(facts)) label(name).text = String(fact);
		this.drawVigor();
	}

	private readonly drawVigor = (): void => {
		// At 0 or less there is nothing to count down, and the text for full vigor takes the place
		// of the time.
		const left = untilVigorIsFull();
		this.write("lb_jsxx_jingli", vigorOfMost());
		this.write("lb_jsxx_huifu", left > 0 ? UI_Tools.getTimeString(left) : STRID.JLYMAN);
	};

	private rename(): void {
		FunctionOpenManager.ifOpen(LEVELLIMIT_TYPE.CHANGENAME, () => SceneManager.getTopLayer().showTopChangeNameLayer());
	}
}
