import type { Spec } from "../layout";
import { Node } from "../node";
import { hits, type Touch, type TouchTarget } from "../touch";

/** Live boxes whose contents changed; laid out again before the next picture. */
export const staleBoxes = new Set<Widget>();

export type TouchPhase = "began" | "moved" | "ended" | "cancelled";
export type TouchHandler = (phase: TouchPhase, widget: Widget, touch: Touch) => void;

/**
 * A node that a layout can hold and that may take touches. "ended" is a release inside the widget; a release outside
 * is "cancelled".
 */
export class Widget extends Node implements TouchTarget {
	/** Keeps touches from what lies below. Off: they go on, as through a button to the row it stands in. */
	swallows = true;
	/** Whether the finger is on the widget. */
	pressed = false;
	/** What the layout says about this widget; null when code made it. */
	spec: Spec | null = null;
	private handler: TouchHandler | null = null;

	constructor() {
		super();
		this.cascadeOpacity = true;
	}

	get touchEnabled(): boolean {
		return this.touch === this;
	}
	set touchEnabled(value: boolean) {
		this.touch = value ? this : null;
	}

	/** Hears of every phase of a touch; also makes the widget take touches. */
	onTouch(handler: TouchHandler): this {
		this.handler = handler;
		this.touchEnabled = true;
		return this;
	}
	/** Hears only of a full tap. */
	onTap(handler: (widget: this) => void): this {
		return this.onTouch((phase) => phase === "ended" && handler(this));
	}

	began(touch: Touch): boolean {
		this.press(true);
		this.handler?.("began", this, touch);
		return true;
	}
	moved(touch: Touch): void {
		this.press(hits(this, touch.point));
		this.handler?.("moved", this, touch);
	}
	ended(touch: Touch): void {
		const inside = hits(this, touch.point);
		this.press(false);
		this.handler?.(inside ? "ended" : "cancelled", this, touch);
	}
	cancelled(touch: Touch): void {
		this.press(false);
		this.handler?.("cancelled", this, touch);
	}

	private press(value: boolean): void {
		if (value === this.pressed) return;
		this.pressed = value;
		this.pressChanged();
	}
	protected override reshaped(): void {
		for (let box: Node | null = this.parent; box instanceof Widget && box.spec; box = box.parent)
			if (box.spec.live) staleBoxes.add(box);
	}

	/** A button shows here that it is held. */
	protected pressChanged(): void {}

	protected override copy(other: this): void {
		super.copy(other);
		this.spec = other.spec;
		this.swallows = other.swallows;
		this.touchEnabled = other.touchEnabled;
	}
}
