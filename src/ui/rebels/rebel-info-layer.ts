/*
 * Shows one rebel with his strength and the time until he flees, and sends the attack the player
 * chooses. The constructor draws what belongs to the rebel, while `reloadData` redraws what
 * depends on the player record and the clock. `attack` checks the rebel and the tokens before it
 * sends, and `onFought` takes the reply, closes the popup and starts the fight.
 */
import { ITEM_IDS } from "#cfg/item-type";
import { ui_tiaozhan_wjlj_gongji_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, find, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RebelRole } from "#model/rebels/rebel-role";
import { ALL_OUT_FIGHT, NORMAL_FIGHT, Rebels } from "#model/rebels/rebels";
import { serverNow } from "#model/session";
import { MSG_rebel_fight } from "#msg/rebels";
import { beginFight } from "#ui/framework/begin-fight";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { TickingLabel } from "#utils/ticking-label";
import { isStillThere, RebelFigure } from "./rebel-figure";

/**
 * Just the figure after the slash, no limit: 12 tokens are shown as 12/10.
 */
const MOST_TOKENS = 10;

/** One rebel, and the two ways to attack him. */
export class RebelInfoLayer extends PopUpWindow {
	constructor(private readonly enemy: RebelRole) {
		super(ui_tiaozhan_wjlj_gongji_json, ["btn_tzwjljgj_guanbi"]);
		this.write("lb_tzwjljgj_mingcheng", enemy.name).color = UI_Tools.getColorWithQuality(enemy.quality);
		this.write("lb_tzwjljgj_jibie", makeStr(STRID.NJ, enemy.level));
		this.write("lb_tzwjljgj_shengming", `${enemy.curHp}/${enemy.totalHp}`);
		find(this.ui, "pb_tzwjljgj_shengming", Bar).percent = enemy.percentLeft;
		const figure = new RebelFigure(find(this.ui, "img_tzwjljgj_juese", Panel));
		figure.show(enemy);
		// The label ends on its last whole second.
		const fled = (): void => this.scheduleOnce(() => figure.show(enemy), 1);
		// When the time is up `show` reads the rebel's state afresh, and so can stamp him as fled.
		new TickingLabel(find(this.ui, "lb_tzwjljgj_shijian", Text)).countDown(enemy.runawayTime * 1000, fled);

		const host = SceneManager.getTopLayer();
		this.onButton("btn_tzwjljgj_buzhen", () => host.showFormationLayer());
		this.onButton("btn_tzwjljgj_jia", () => host.showUseBaseItemLayer(ITEM_IDS.CRUSADE));
		this.onButton("btn_tzwjljgj_pugong", () => this.attack(NORMAL_FIGHT));
		this.onButton("btn_tzwjljgj_quangong", () => this.attack(ALL_OUT_FIGHT));
		followRecord(this, this.reloadData);
		this.closeWhenCaughtUp();
		// Noon and evening come by the clock without any change to the record, so following the
		// record alone would leave the costs and hints stale.
		this.schedule(this.reloadData, 1);
		this.reloadData();
	}

	/** The player's tokens, and what the hour does to an attack. */
	private readonly reloadData = (): void => {
		// An arrow function in a field keeps its `this` when passed bare to `followRecord` and
		// `schedule`, and it exists before the constructor's body uses it.
		this.write("lb_tzwjljgj_zhengtaoling", `${DataManager.roleBaseInfo.crusade}/${MOST_TOKENS}`);
		this.write("lb_tzwjljgj_xhzhengtaoling2", Rebels.costOf(ALL_OUT_FIGHT, serverNow()));
		for (const [pair, isNow] of Object.entries({
			pugong: Rebels.isNoon(serverNow()),
			quanji: Rebels.isEvening(serverNow()),
		})) {
			// Two labels share a place and exactly one is visible: at noon `pl_tzwjljgj_pugong_1`
			// shows and `pl_tzwjljgj_pugong` hides.
			find(this.ui, `pl_tzwjljgj_${pair}`, Text).visible = !isNow;
			find(this.ui, `pl_tzwjljgj_${pair}_1`, Text).visible = isNow;
		}
	};

	private attack(battleType: number): void {
		if (!isStillThere(this.enemy)) return;
		// The cost is worked out anew at the press, as the hour may have changed it. Having
		// exactly the cost is enough.
		if (DataManager.roleBaseInfo.crusade < Rebels.costOf(battleType, serverNow())) UI_Tools.showTips(STRID.WJLBZ);
		else MSG_rebel_fight.send(battleType, this.onFought);
	}

	private readonly onFought = onReply<"1502">((reply) => {
		// The reply is taken in before the popup goes and the fight begins.
		MSG_rebel_fight.recv(reply);
		this.remove();
		beginFight({ refresh: [] });
	});
}
