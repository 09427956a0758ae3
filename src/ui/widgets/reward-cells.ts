import { find, type Node, Panel, pt, ScrollView, size } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";

/** The room that a box takes in a row, with the gap behind it. */
const STEP = 94;

/** Cells in the boxes `panel_reward1`, `panel_reward2`… of a row. A box without a thing is hidden. */
export class RewardCells {
	readonly cells: ItemCell[];

	constructor(ui: Node, places: number) {
		this.cells = Array.from({ length: places }, (_, i) => ItemCell.inBox(find(ui, `panel_reward${i + 1}`, Panel)));
		// A drag that begins on one scrolls the list.
		for (const cell of this.cells) cell.swallows = false;
	}

	/** `unearned` follow the others in grey. */
	show(items: readonly ItemRecord[], unearned: readonly ItemRecord[] = [], most = this.cells.length): void {
		const all = [...items, ...unearned].slice(0, most);
		this.cells.forEach((cell, i) => {
			const item = all[i];
			(cell.parent as Node).visible = item !== undefined;
			if (!item) return;
			cell.showItem({ ...item, name: "" }).openDetailOnTap(item);
			cell.setIconGray(i >= items.length);
		});
	}
}

/** More rewards than a row has room for: they scroll sideways, and a drag up or down still moves the list. */
export class RewardStrip extends ScrollView {
	private readonly cells: ItemCell[] = [];
	private shown = "";

	/** `box`: where the first one stands. */
	constructor(private readonly box: Node) {
		super();
		this.name = "rewards";
		this.direction = "horizontal";
		this.bounces = false;
		this.swallows = false;
		this.position = box.position;
	}

	/** As many as there is room for, the last of them cut in half: so the eye sees that there are more. */
	fit(room: number): void {
		this.size = size(STEP * (Math.floor(room / STEP - 0.5) + 0.5), this.box.height);
	}

	/** The same things stay where the player has scrolled them. */
	show(items: readonly ItemRecord[]): void {
		const things = items.map(({ type, id, num }) => [type, id, num]).join(";");
		if (things === this.shown) return;
		this.shown = things;
		const { width, height } = this.box;
		this.innerSize = size(STEP * items.length, height);
		this.offset = pt(0, 0);
		for (let i = this.cells.length; i < items.length; i++) {
			const place = this.addChild(new Panel());
			place.size = size(width, height);
			place.x = i * STEP;
			const cell = ItemCell.inBox(place);
			cell.swallows = false;
			this.cells.push(cell);
		}
		this.cells.forEach((cell, i) => {
			const item = items[i];
			cell.visible = item !== undefined;
			if (item) cell.showItem({ ...item, name: "" }).openDetailOnTap(item);
		});
	}
}
