/*
 * Plays one animation whose bones have been filled with a figure and a name for each side. open
 * fills both sides through present, centres the animation and plays it once; when it ends, the
 * layer removes itself.
 */
import { heroFigure } from "#battle/cut-ins";
import { playOnce } from "#battle/timing";
import type { ConfigRow, RowId } from "#cfg/table";
import { director, pt, Text, TITLE_FACE } from "#kit";
import { DataManager } from "#model/data-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Before a campaign fight: the player's lead against the enemy's. It takes every touch, and itself off. */
export class TopFightVSLayer extends TopBaseLayer {
	private readonly anim = this.addChild(UI_Tools.createNewUIAnimation("poke_zhanbao"));

	/** A hero who is missing is left out. */
	open(blue: ConfigRow<"TankInfo"> | null): void {
		const player = DataManager.roleBaseInfo;
		const lead = player.getMainTank();
		// The player's name takes the colour of the player's own quality, not the hero's; the
		// enemy's takes that of his table row.
		if (lead) this.present("Layer8", "Layer7", lead.tankID, lead.getFullName(true), player.quality);
		if (blue) this.present("Layer6", "Layer5", blue.TankId, blue.Tankname, blue.TankQuality);
		this.anim.position = pt(director.width / 2 - 10, director.height / 2);
		playOnce(this.anim, () => this.remove());
	}

	/**
	 * Swaps the contents of two bones, so figure and name follow the animation's own movement.
	 */
	private present(figureBone: string, nameBone: string, kind: RowId, name: string, quality: RowId): void {
		const label = new Text(name);
		label.font = { face: TITLE_FACE, size: 44, bold: true };
		label.color = UI_Tools.getColorWithQuality(quality, true);
		label.align = "center";
		label.setOutline(0x140a05, 4);
		label.setBox(340);
		this.anim.bone(figureBone).replace(heroFigure(kind));
		this.anim.bone(nameBone).replace(label);
	}
}
