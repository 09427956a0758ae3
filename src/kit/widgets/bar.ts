/*
 * Draws a trough with a picture in it that is shown up to a percentage. The bar holds the values;
 * its one inner child reads them when it is painted, so a setter only stores the value and asks
 * that child for a redraw. Whenever the bar is reshaped, the child is fitted into it again.
 */
import { DRAWN } from "../frame";
import { clamp, type Size } from "../geometry";
import { Node } from "../node";
import type { Paint } from "../paint";
import { Panel } from "./panel";

/** What of the trough stays in sight around the filling. */
const EDGE = 2;

class Filling extends Node {
	constructor(private readonly bar: Bar) {
		super();
	}
	override paint(): Paint | null {
		const { filling, percent, from } = this.bar;
		// 25 percent gives a part of 0.25. At 0, or without a picture, nothing is painted.
		return filling && percent > 0 ? { kind: "bar", file: filling, part: percent / 100, from } : null;
	}
	redraw(): void {
		this.change(DRAWN);
	}
}

/** A trough, its ground, that fills up. */
export class Bar extends Panel {
	private readonly content = this.addChild(new Filling(this));
	private _filling = "";
	private _percent = 0;
	private _from: "left" | "right" = "left";

	/** Picture of the full bar. */
	get filling(): string {
		return this._filling;
	}
	set filling(path: string) {
		this._filling = path;
		this.content.redraw();
	}
	/** 0 to 100. */
	get percent(): number {
		return this._percent;
	}
	set percent(value: number) {
		// NaN becomes 0 here; it would never equal the stored value. 130 becomes 100, and on a
		// full bar that causes no redraw.
		const percent = clamp(value || 0, 0, 100);
		if (percent === this._percent) return;
		this._percent = percent;
		this.content.redraw();
	}
	get from(): "left" | "right" {
		return this._from;
	}
	set from(side: "left" | "right") {
		this._from = side;
		this.content.redraw();
	}

	override natural(): Size {
		return { width: 0, height: 18 };
	}
	protected override reshaped(): void {
		const edge = this.ground ? EDGE : 0;
		this.content.position = { x: edge, y: edge };
		// With a ground, a bar of 100 by 18 leaves 96 by 14 for the filling; without one it gets
		// the full size. A bar narrower than 4 gives 0, not a negative width.
		this.content.size = { width: Math.max(this.width - edge * 2, 0), height: Math.max(this.height - edge * 2, 0) };
		super.reshaped();
	}

	protected override owns(child: Node): boolean {
		return child === this.content;
	}
	/**
	 * The copy has already made a filling of its own, so only the place and size are taken over,
	 * not the node.
	 */
	protected override copy(other: this): void {
		super.copy(other);
		this._filling = other._filling;
		this._percent = other._percent;
		this._from = other._from;
		this.content.position = other.content.position;
		this.content.size = other.content.size;
	}
}
