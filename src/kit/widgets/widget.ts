import type { Size } from "../geometry";
import { Node } from "../node";
import { hits, type Touch, type TouchTarget } from "../touch";
import type { Spec } from "./spec";

export type TouchPhase = "began" | "moved" | "ended" | "cancelled";
export type TouchHandler = (phase: TouchPhase, widget: Widget, touch: Touch) => void;

/** Boxes that are laid out again before the next picture, because their contents changed. */
export const stale = {
	boxes: new Set<Widget>(),
	/** While boxes are laid out their contents change because of that alone. */
	frozen: false,
	add(box: Widget): void {
		if (!stale.frozen) stale.boxes.add(box);
	},
};

/**
 * A node that a layout can hold and that may take touches. "ended" is a release inside the widget; a release outside
 * is "cancelled". One finger at a time: a second one on the same widget changes nothing.
 */
export class Widget extends Node implements TouchTarget {
	/** Keeps touches from what lies below. Off: they go on, as through an icon to the row it stands in. */
	swallows = true;
	/** Whether the finger is on the widget. */
	pressed = false;
	protected finger: Touch | null = null;
	private handler: TouchHandler | null = null;

	/** What the layout says about this widget; null when code made it. */
	spec: Spec | null = null;
	/** Whether the layout's box around places this widget. */
	flows = false;

	constructor() {
		super();
		this.cascadeOpacity = true;
	}

	// ---- touches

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
		if (this.finger) return true;
		this.finger = touch;
		this.follow("began", touch);
		return true;
	}
	moved(touch: Touch): void {
		if (touch === this.finger) this.follow("moved", touch);
	}
	ended(touch: Touch): void {
		this.leave(hits(this, touch.point) ? "ended" : "cancelled", touch);
	}
	cancelled(touch: Touch): void {
		this.leave("cancelled", touch);
	}
	private leave(phase: TouchPhase, touch: Touch): void {
		if (touch !== this.finger) return;
		this.finger = null;
		this.follow(phase, touch);
	}

	/** What the widget does itself in a phase, before its handler hears of it. */
	protected follow(phase: TouchPhase, touch: Touch): void {
		const pressed = phase === "began" || (phase === "moved" && hits(this, touch.point));
		if (pressed !== this.pressed) {
			this.pressed = pressed;
			this.pressChanged();
		}
		this.handler?.(phase, this, touch);
	}
	/** A button shows here that it is held. */
	protected pressChanged(): void {}

	// ---- its place in a layout

	/** The size it has by itself when it may be `limit` wide (0: no limit); null leaves it to its children. */
	natural(_limit: number): Size | null {
		return null;
	}
	/** The layout gives the widget its box. */
	takeBox(width: number, height: number): void {
		this.size = { width, height };
	}

	/** Whether a change of its size has a live box around laid out before the next picture. */
	protected get isLaidOutSoon(): boolean {
		if (stale.frozen) return false;
		let box: Widget = this;
		while (box.flows && box.parent instanceof Widget) {
			box = box.parent;
			if (box.spec?.live) return true;
		}
		return false;
	}
	protected override reshaped(): void {
		if (this.spec?.live) stale.add(this);
		if (this.parent instanceof Widget) this.parent.resettle(this);
	}
	/** A child takes more or less room than before. */
	protected resettle(child: Widget): void {
		if (child.flows) this.reshaped();
	}

	// ---- copies

	/** Whether a child is a part that every widget of this kind makes for itself: a copy has its own. */
	protected owns(_child: Node): boolean {
		return false;
	}

	override clone(): this {
		const twin = new (this.constructor as new () => this)();
		twin.copy(this);
		for (const child of this.children) if (!this.owns(child)) twin.addChild(child.clone());
		return twin;
	}

	protected override copy(other: this): void {
		super.copy(other);
		this.spec = other.spec;
		this.flows = other.flows;
		this.swallows = other.swallows;
		this.touchEnabled = other.touchEnabled;
		if (stale.boxes.has(other)) stale.add(this);
	}
}
