/*
 * Draws one manor on the map according to its status. redraw shows the lock, the free sign or one
 * of two animated figures, and for a running patrol the rider with a countdown. The constructor
 * fills in only what stays the same, so the owner has to call redraw once after building and again
 * whenever the record changes. Between two calls only the end of the countdown alters the picture.
 */
import { getIconPath, ui_tiaozhan_ldxl_lingdixunluo3_json } from "#cfg/res";
import { type Armature, fadeTo, find, forever, Node, Panel, Picture, sequence, Text } from "#kit";
import { MANORSTATUS, type Manor, ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import { serverNow } from "#model/session";
import { TankManager } from "#model/tank/tank-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { TickingLabel } from "#utils/ticking-label";
import { Rider } from "./rider";

/** A manor on the map, with the one sign that tells what can be done there. */
export class ManorCell extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_ldxl_lingdixunluo3_json));
	private readonly attack = this.sign("dz_lingdixunluo", "img_zhandou");
	private readonly collect = this.sign("dz_keshouhuo", "img_icon");
	private readonly rider = find(this.ui, "panel_rider", Panel).addChild(new Rider());
	private readonly timer = new TickingLabel(find(this.ui, "lb_daojishi", Text));

	constructor(
		private readonly manor: Manor,
		onTap: () => void,
	) {
		super();
		const picture = find(this.ui, "img_lingdi", Picture);
		picture.file = getIconPath(manor.cityImg);
		picture.stretch(224, 168);
		Parts.write(this.ui, "lb_name", manor.cityName);
		// Started once and never stopped: the picture fades up to 255 and down to 50 in turn, and
		// redraw leaves it alone.
		find(this.ui, "img_tianjiawujiang", Node).run(forever(sequence(fadeTo(1, 255), fadeTo(1, 50))));
		UI_Tools.onClick(this.ui, onTap);
	}

	/**
	 * Field initialisers call this, so `ui` has to stay declared above `attack` and `collect`. The
	 * figure plays from the start, and redraw merely shows or hides it.
	 */
	private sign(figure: string, spot: string): Armature {
		const sign = find(this.ui, spot, Panel).addChild(UI_Tools.createUIAnimation(figure));
		sign.play(0);
		return sign;
	}

	redraw(): void {
		const status = ManorPatrolManager.getManorStatus(this.manor.id);
		const slot = ManorPatrolManager.getManorInfoFromServer(this.manor.id);
		find(this.ui, "img_shuoding", Node).visible = status === MANORSTATUS.NOTOPEN;
		find(this.ui, "panel_free", Node).visible = status === MANORSTATUS.CANPATROL;
		this.attack.visible = status === MANORSTATUS.CANATTACK;
		this.collect.visible = status === MANORSTATUS.CANGAIN;
		// Cleared before the status is looked at, so a manor whose patrol has ended keeps neither
		// the rider nor a running timer.
		this.hidePatrol();
		if (!slot || status !== MANORSTATUS.PATROLING) return;
		find(this.ui, "panel_time", Node).visible = true;
		this.rider.show(TankManager.getTankInfo(slot.tankId));
		// A finish time of 5000 at server time 4400 counts down from 600. At the end rider and
		// time vanish, but the sign for collecting waits for the next redraw.
		this.timer.countDown(slot.finishTime - serverNow(), () => this.hidePatrol());
	}

	private hidePatrol(): void {
		this.timer.stop();
		this.rider.show(null);
		find(this.ui, "panel_time", Node).visible = false;
	}
}
