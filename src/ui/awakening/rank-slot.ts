/*
 * Draws one slot and keeps what is needed to redraw it. `show` sets the item and ends in
 * `setStatus`, which can also be called alone to change the look without looking up the item
 * again, as a rune flight does.
 */
import { icon_beijing_pinzhidi0_png, icon_slot_compose_png, icon_slot_find_png, icon_slot_wear_png } from "#cfg/res";
import { type Node, Picture, pt } from "#kit";
import type { ItemRecord } from "#model/items";
import { AWAKEEQUIPSTATUS, type AwakeEquipStatus } from "#model/tank/rank-steps";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/**
 * The `Record` type makes the compiler ask for a mark here whenever a status is added.
 */
const MARKS: Record<AwakeEquipStatus, string> = {
	[AWAKEEQUIPSTATUS.HAVEEQUIP]: "",
	[AWAKEEQUIPSTATUS.CANEQUIP]: icon_slot_wear_png,
	[AWAKEEQUIPSTATUS.CANCOMPOSE]: icon_slot_compose_png,
	[AWAKEEQUIPSTATUS.TOGET]: icon_slot_find_png,
};

/** A place for a rune or an awake item: in colour when it is worn, else grey, with a mark for what to do. */
export class RankSlot {
	readonly cell: ItemCell;
	private readonly mark: Picture;
	/** "place,thing"; "" while the step has nothing for this slot. */
	entry = "";
	isWorn = false;
	private quality = 0;

	constructor(
		private readonly box: Node,
		onTap: (entry: string) => void,
		guide = "",
	) {
		this.cell = ItemCell.inBox(box);
		this.mark = box.addChild(new Picture(), 1);
		this.mark.position = pt(box.width - 12, 12);
		// The mark is drawn at full size in a box 92 wide; a box of 46 halves it.
		this.mark.scale = box.width / 92;
		// `entry` is read at the tap, so one handler serves all the entries shown here over time.
		UI_Tools.onGuidedClick(this.cell, guide, () => onTap(this.entry));
	}

	show(entry: string, item: ItemRecord | null, status: AwakeEquipStatus): void {
		this.entry = entry;
		this.box.visible = item !== null;
		// Without an item the box is hidden, but `entry` has already been replaced; the old
		// quality and worn state remain.
		if (!item) return;
		this.cell.showItem({ ...item, name: "" });
		this.quality = item.quality;
		this.setStatus(status);
	}

	setStatus(status: AwakeEquipStatus): void {
		this.isWorn = status === AWAKEEQUIPSTATUS.HAVEEQUIP;
		this.cell.setQuality(this.quality);
		if (!this.isWorn) this.cell.ground.file = icon_beijing_pinzhidi0_png;
		this.cell.setIconGray(!this.isWorn);
		this.cell.icon.opacity = this.isWorn ? 255 : 150;
		this.mark.file = MARKS[status];
		// A blink may be cut off half way, so the mark is made fully opaque again before a new one
		// starts.
		this.mark.stopActions();
		this.mark.opacity = 255;
		// Only `CANEQUIP` and `CANCOMPOSE` blink, the states in which the player can act on the
		// slot at once.
		if (!this.isWorn && status !== AWAKEEQUIPSTATUS.TOGET) this.mark.run(UI_Tools.blingAction());
	}
}
