/*
 * Builds one caption for each number of dots, from none to five, and a half-second timer then
 * shows them in turn by switching visibility.
 */
import { STRID } from "#cfg/texts";
import { BLACK, director, Fill, pt, Text, Widget } from "#kit";

const DOTS = 5;

/** "Loading" with dots that grow one by one; nothing below it takes touches. */
export class LoadingLayer extends Widget {
	private readonly labels: Text[] = [];
	private _curIdx = 0;

	constructor() {
		super();
		const middle = pt(director.width / 2, (director.height * 2) / 5);
		this.size = { width: director.width, height: director.height };
		this.touch = { swallows: true, anywhere: true, began: () => true };
		const box = new Fill();
		box.size = { width: 200, height: 100 };
		box.color = BLACK;
		box.opacity = 190;
		box.position = pt(middle.x - 100, middle.y - 50);
		this.addChild(box);
		for (let dots = 0; dots <= DOTS; dots++) {
			const label = new Text(STRID.JZZ + ".".repeat(dots), 24);
			// Anchored at the left edge, so the word stays still while the dots lengthen to the
			// right.
			label.anchor = pt(0, 0.5);
			label.position = pt(middle.x - 50, middle.y);
			label.visible = dots === 0;
			this.labels.push(this.addChild(label, 1, 100 + dots));
		}
		this.schedule(this.updateLabel, 0.5);
	}

	/**
	 * An arrow function keeps `this` when the timer calls it.
	 */
	private readonly updateLabel = (): void => {
		// With six labels, index 5 wraps to 0, the caption without dots.
		this._curIdx = (this._curIdx + 1) % this.labels.length;
		this.labels.forEach((label, i) => {
			label.visible = i === this._curIdx;
		});
	};
}
