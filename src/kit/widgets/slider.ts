import { clamp } from "../geometry";
import type { Node } from "../node";
import type { Touch } from "../touch";
import { Bar } from "./bar";
import { Picture } from "./picture";
import type { TouchPhase } from "./widget";

/** How far beside the bar a finger may come down. */
const REACH = 28;

/** A bar whose filling follows the finger. */
export class Slider extends Bar {
	readonly anywhere = true;
	/** Marks the place that the finger moves. */
	readonly knob = this.addChild(new Picture());
	private hear: (percent: number, slider: Slider) => void = () => {};
	/** Where it stood before the finger came. */
	private former = 0;

	constructor() {
		super();
		this.touchEnabled = true;
	}

	override get percent(): number {
		return super.percent;
	}
	/** Only the player causes the event. */
	override set percent(value: number) {
		super.percent = value;
		this.placeKnob();
	}
	/** Hears of every place that the finger reaches, 0 to 100. */
	onSlide(handler: (percent: number, slider: Slider) => void): this {
		this.hear = handler;
		return this;
	}

	override began(touch: Touch): boolean {
		const { x, y } = this.toLocal(touch.point);
		const near = x >= -REACH && x <= this.width + REACH && y >= -REACH && y <= this.height + REACH;
		if (near && !this.finger) this.former = this.percent;
		return near && super.began(touch);
	}
	/** Whoever only meant to scroll the list around it has chosen nothing. */
	override cancelled(touch: Touch): void {
		const isHeld = touch === this.finger;
		super.cancelled(touch);
		if (isHeld) this.slideTo(this.former);
	}
	protected override follow(phase: TouchPhase, touch: Touch): void {
		super.follow(phase, touch);
		if (phase === "cancelled" || this.width === 0) return;
		const way = clamp(this.toLocal(touch.point).x / this.width, 0, 1) * 100;
		this.slideTo(this.from === "left" ? way : 100 - way);
	}
	private slideTo(percent: number): void {
		const { percent: former } = this;
		this.percent = percent;
		if (this.percent !== former) this.hear(this.percent, this);
	}

	private placeKnob(): void {
		const part = this.percent / 100;
		this.knob.position = { x: this.width * (this.from === "left" ? part : 1 - part), y: this.height / 2 };
	}
	protected override reshaped(): void {
		super.reshaped();
		this.placeKnob();
	}
	protected override owns(child: Node): boolean {
		return child === this.knob || super.owns(child);
	}
	protected override copy(other: this): void {
		super.copy(other);
		this.knob.file = other.knob.file;
		this.knob.size = other.knob.size;
		this.placeKnob();
	}
}
