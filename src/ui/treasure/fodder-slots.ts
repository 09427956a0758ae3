import { Node, pt, type Size } from "#kit";
import type { RoleTreasure } from "#model/record/role-treasure";
import { MOST_FODDER } from "#model/treasure/strengthening";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/** One wing of five, from the edge of the stage; up and down in rows from its middle. */
const WING = [
	[64, 1],
	[64, 0],
	[64, -1],
	[178, 0.5],
	[178, -0.5],
] as const;
const LARGEST_PITCH = 116;

/** Ten places for what a treasure is to be fed, five at each of its sides. */
export class FodderSlots extends Node {
	private readonly cells: ItemCell[];

	constructor(choose: () => void, reduce: (slot: number) => void) {
		super();
		this.cells = Array.from({ length: MOST_FODDER }, (_, slot) => {
			const cell = UI_Tools.onClick(this.addChild(new ItemCell()), choose);
			cell.name = `slot${slot + 1}`;
			cell.setShowReduceBtn(true);
			if (!cell.reduceBtn) return cell;
			// Out on the corner: the middle of the cell stays the way to the list.
			cell.reduceBtn.position = pt(4, cell.height - 4);
			UI_Tools.onClick(cell.reduceBtn, () => reduce(slot)).name = `reduce${slot + 1}`;
			return cell;
		});
	}

	fit({ width, height }: Size): void {
		const pitch = Math.min(LARGEST_PITCH, (height - 40) / 3);
		this.cells.forEach((cell, slot) => {
			const [inward, row] = WING[slot % WING.length] ?? WING[0];
			cell.position = pt(slot < WING.length ? inward : width - inward, Math.min(height / 2, 340) + row * pitch);
		});
	}

	show(fodder: readonly (RoleTreasure | null)[]): void {
		this.cells.forEach((cell, slot) => {
			const treasure = fodder[slot];
			cell.setIcon(treasure?.getIconSrc() ?? "");
			cell.setQuality(treasure?.getQuality() ?? 0);
			cell.setShowPlusIcon(!treasure);
			cell.setShowReduceBtn(Boolean(treasure));
		});
	}

	/** Those that were just filled pop up, one after the other. */
	greet(count: number): void {
		for (const [slot, cell] of this.cells.slice(0, count).entries()) UI_Tools.popOut(cell, slot * 0.02);
	}
}
