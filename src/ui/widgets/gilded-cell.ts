import type { RowId } from "#cfg/table";
import { type Armature, type Node, pt } from "#kit";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/** The cell of a piece of gear, in the box that a layout keeps for it: with a gold level it glows. */
export class GildedCell extends ItemCell {
	private aura: Armature | null = null;

	constructor(box: Node) {
		super();
		box.addChild(this);
		this.name = "icon";
		this.scale = box.width / this.width;
		this.fitCount(this.scale);
		this.position = pt(box.width / 2, box.height / 2);
	}

	override setGoldLevel(level: RowId | null | undefined): void {
		super.setGoldLevel(level);
		const glows = Number(level ?? 0) > 0;
		if (glows === (this.aura?.visible ?? false)) return;
		if (!this.aura) {
			this.aura = UI_Tools.createUIAnimation("dz_xiyoudaoju");
			this.setProps(this.aura, 3, pt(this.width / 2, this.height / 2));
		}
		this.aura.visible = glows;
		if (glows) this.aura.play(0);
		else this.aura.stop();
	}
}
