import type { RowId } from "#cfg/table";
import { type Node, pt } from "#kit";
import { DataManager } from "#model/data-manager";
import { Filter } from "#utils/filter";
import { RoleAni } from "#utils/role-ani";

/** How high a hero stands, and how large he may be drawn before he leaves the window's sides. */
const HERO = 235;
const LARGEST = 2.6;

/** The boss, as large as his box allows: breathing, or grey and still. */
export class BossFigure extends RoleAni {
	private kind: RowId = "";

	constructor(
		box: Node,
		private readonly isGone: boolean,
	) {
		super("", true);
		this.position = pt(box.width / 2, 10);
		this.scale = Math.min(LARGEST, box.height / HERO);
		box.addChild(this);
	}

	/** The same one breathes on undisturbed. */
	show(kind: RowId): void {
		if (kind === this.kind) return;
		this.kind = kind;
		this.reload(DataManager.getSizeInfoById(DataManager.getBaseTankInfoById(kind)?.size_id ?? 0)?.armature);
		this.playStandAni();
		if (!this.isGone) return;
		this.pause();
		Filter.grayScaleArmature(this.getArmature());
	}
}
