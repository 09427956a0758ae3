import { STRID } from "#cfg/texts";
import { find, type Node, Panel } from "#kit";
import { REBEL_STATE, type RebelRole } from "#model/rebels/rebel-role";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Filter } from "#utils/filter";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";

const GONE: Partial<Record<number, { stamp: string; tip: string }>> = {
	[REBEL_STATE.STATE_DEAD]: { stamp: STRID.YJSHA, tip: STRID.PJYBJS },
	[REBEL_STATE.STATE_RUNAWAY]: { stamp: STRID.YTZ, tip: STRID.PJYTZ },
};

/** Tells the player when the rebel has fallen or fled. */
export function isStillThere({ state }: RebelRole): boolean {
	const gone = GONE[state];
	if (gone) UI_Tools.showTips(gone.tip);
	return !gone;
}

/** A rebel in the box that a layout keeps for him: grey and stamped once he has fallen or fled. */
export class RebelFigure extends RoleAni {
	constructor(private readonly box: Node) {
		super("", true);
		this.x = box.width / 2;
		this.y = 14;
		this.scale = box.height / 270;
		box.addChild(this);
	}

	show({ icon, state }: RebelRole): void {
		const gone = GONE[state];
		// Anew, so that the next rebel is not grey.
		this.reload();
		this.reload(icon);
		this.playStandAni();
		find(this.box, "panel_stamp", Panel).visible = gone !== undefined;
		if (!gone) return;
		this.pause();
		Filter.grayScaleArmature(this.getArmature());
		Parts.write(this.box, "lb_stamp", gone.stamp);
	}
}
