import { curves, delay, ease, moveTo, Node, parallel, pt, scaleTo, sequence } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";

/** From the middle outwards, left and right by turns. */
const PLACES = { odd: [0, -90, 90, -180, 180], even: [-45, 45, -135, 135] };
const CELL_SCALE = 0.88;

/** Up to five things with their names, round the node's place. */
export class RewardFan extends Node {
	private readonly cells = PLACES.odd.map(() => this.addChild(new ItemCell()));

	show(items: readonly ItemRecord[]): void {
		const places = items.length % 2 === 0 && items.length <= PLACES.even.length ? PLACES.even : PLACES.odd;
		this.cells.forEach((cell, i) => {
			const item = items[i];
			cell.stopActions();
			cell.visible = item !== undefined;
			if (!item) return;
			cell.showItem(item).openDetailOnTap(item);
			cell.scale = CELL_SCALE;
			cell.position = pt(places[i] ?? 0, 0);
		});
	}

	/** What is shown flies to its places, one after the other, from so far below. */
	springUp(depth: number): void {
		this.cells.forEach((cell, i) => {
			const flight = parallel(moveTo(0.35, cell.x, cell.y), scaleTo(0.35, CELL_SCALE));
			cell.position = pt(0, -depth);
			cell.scale = 0;
			cell.run(sequence(delay(i * 0.08), ease(curves.backOut, flight)));
		});
	}
}
