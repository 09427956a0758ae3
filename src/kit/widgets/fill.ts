/*
 * Paints its whole box in the widget's one colour, and asks for a new drawing whenever that colour
 * is set.
 */
import { DRAWN } from "../frame";
import type { Color } from "../geometry";
import type { Paint } from "../paint";
import { Widget } from "./widget";

/** A box full of one colour. */
export class Fill extends Widget {
	override get color(): Color {
		return super.color;
	}
	override set color(value: Color) {
		super.color = value;
		this.change(DRAWN);
	}
	override paint(): Paint | null {
		return { kind: "fill", color: this.color };
	}
}
