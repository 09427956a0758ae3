/*
 * Draws the prizes on a ring of cells and moves an arrow and a highlighted frame over them.
 * Positions count from 1, with 0 for the time before the first throw, while the cell arrays count
 * from 0, hence `position - 1`. `walk` turns the legs from `legsOf` into timed moves, and
 * `SetArrowPos` places both markers at the start and the end.
 */
import type { kxLuckDrawMap } from "#cfg/messages.gen";
import { bigImage_choujiang_kaishibiao_png } from "#cfg/res";
import { call, find, moveTo, type Node, Panel, Picture, type Point, pt, sequence } from "#kit";
import { getItemByStr } from "#model/items";
import { CELLS, legsOf } from "#model/smelt/prize-ring";
import { ItemCell } from "#ui/framework/item-cell";

const STEP_TIME = 0.12;
/** The arrow's tip above a cell's middle. */
const ABOVE = 20;

/** The prizes, and the arrow that walks along them. */
export class PrizeRingView {
	private readonly places: Panel[];
	private readonly iconList: ItemCell[];
	private readonly imgFocus = new ItemCell();
	private readonly spArrow = new Picture(bigImage_choujiang_kaishibiao_png);

	constructor(ring: Node) {
		this.places = Array.from({ length: CELLS }, (_, i) => find(ring, `img_choujiangz_${i + 1}`, Panel));
		this.iconList = this.places.map((place) => ItemCell.inBox(place));
		ring.addChild(this.imgFocus).setHighlight(true);
		ring.addChild(this.spArrow).name = "arrow";
		this.spArrow.anchor = pt(0.5, 0);
		this.SetArrowPos(0);
	}

	showPrizes(mapList: readonly kxLuckDrawMap[]): void {
		for (const { position = 0, rewardStr } of mapList) {
			const item = getItemByStr(rewardStr);
			// A position of 0 or beyond the ring finds no cell and is skipped. The name is blanked
			// only in the cell; the detail view gets the whole item.
			if (item) this.iconList[position - 1]?.showItem({ ...item, name: "" }).openDetailOnTap(item);
		}
	}

	SetArrowPos(position: number): void {
		const { x, y } = this.spotOf(position);
		this.imgFocus.visible = position > 0;
		this.imgFocus.position = pt(x, y);
		this.spArrow.position = pt(x, y + ABOVE);
	}

	walk(begin: number, end: number, points: number, arrived: () => void): void {
		const legs = legsOf(begin, end, points).map(([to, steps]) => {
			const { x, y } = this.spotOf(to);
			// Each step costs the same time, so a leg of 3 steps takes 0.36 s.
			return moveTo(STEP_TIME * steps, x, y + ABOVE);
		});
		const arrive = call(() => {
			this.SetArrowPos(end);
			arrived();
		});
		// Only the arrow travels; the frame waits at `begin` until `arrive` sets it on `end`.
		this.SetArrowPos(begin);
		this.spArrow.run(sequence(...legs, arrive));
	}

	/** Before the first throw the arrow waits over the first cell. */
	private spotOf(position: number): Point {
		return (this.places[position - 1] ?? (this.places[0] as Panel)).position;
	}
}
