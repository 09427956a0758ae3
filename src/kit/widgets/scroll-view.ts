import { clamp, type Point, type Size } from "../geometry";
import type { Node } from "../node";
import { type Touch, touches } from "../touch";
import { Panel } from "./panel";
import { stale, type TouchPhase, Widget } from "./widget";

/** A finger that moves less than this is a tap. */
const SLACK = 10;
/** What a free scroll keeps of its speed after a second. */
const GLIDE = 0.05;
/** Units a second; a slower scroll has ended. */
const SLOWEST = 20;
/** Units a second; a finger that comes down on a faster scroll only stops it, and presses nothing. */
const SWIFT = 100;
/** Share of the way back to its end that an overstretched content goes in a second, before it slows down. */
const SPRING = 12;
const FRAMES = 60;

type Direction = "vertical" | "horizontal" | "both";

interface Glide {
	from: Point;
	to: Point;
	time: number;
	length: number;
	eased: boolean;
}

/** What a scroll view moves. */
class Inner extends Widget {
	constructor(private readonly window: ScrollView) {
		super();
	}
	override takeBox(width: number, height: number): void {
		this.window.innerSize = { width, height };
	}
	protected override resettle(child: Widget): void {
		this.window.contentReshaped(child);
	}
}

/**
 * A window on a larger inner box that follows the finger, glides on and springs back. What is added to the view stands
 * in that inner box.
 *
 * The offset is the inner box's position: 0 shows its lower (left) end, negative values what lies higher (right).
 * Percents count from the top (left). Content smaller than the window stands at its top (left).
 */
export class ScrollView extends Panel {
	readonly inner: Widget;
	direction: Direction = "vertical";
	/** Whether the content may be pulled past its ends. */
	bounces = true;
	/** Off: the content moves by code alone. */
	scrollEnabled = true;
	readonly scrolls = true;
	protected restsAtTop = true;
	private dragging = false;
	/** Whether something in the view keeps the present touch for itself. */
	private kept = false;
	/** Units a second. */
	private speed: Point = { x: 0, y: 0 };
	/** Where the last frame left the content, to tell a drag's speed. */
	private last: Point = { x: 0, y: 0 };
	private glide: Glide | null = null;
	private knownHeight = 0;

	constructor() {
		super();
		this.clips = true;
		this.touchEnabled = true;
		this.inner = super.addChild(new Inner(this));
	}

	// ---- contents

	override addChild<T extends Node>(child: T, depth = child.depth, tag = child.tag): T {
		return this.inner.addChild(child, depth, tag);
	}
	override removeChildren(): void {
		this.inner.removeChildren();
	}
	override byTag(tag: number): Node | null {
		return this.inner.byTag(tag);
	}

	get innerSize(): Size {
		return this.inner.size;
	}
	/** What stands at the top stays there. */
	set innerSize(value: Size) {
		const { x, y } = this.offset;
		const grown = value.height - this.inner.height;
		this.inner.size = value;
		this.place(this.within({ x, y: y - grown }));
	}

	protected override reshaped(): void {
		const grown = this.height - this.knownHeight;
		this.knownHeight = this.height;
		const { x, y } = this.offset;
		this.place(this.within({ x, y: y + grown }));
		super.reshaped();
	}
	/** Something in the inner box takes more or less room. */
	contentReshaped(child: Widget): void {
		if (child.flows) stale.add(this);
	}

	// ---- where it is

	get offset(): Point {
		return this.inner.position;
	}
	/** Moves at once, within the ends, and stops whatever moved before. */
	set offset(value: Point) {
		this.halt();
		this.place(this.within(value));
	}
	/** The offset that shows the content's upper (right) end. */
	get farOffset(): Point {
		const x = this.width - this.inner.width;
		const y = this.height - this.inner.height;
		return { x: Math.min(x, 0), y: y > 0 && !this.restsAtTop ? 0 : y };
	}
	/** The offset that shows the content's lower (left) end. */
	get nearOffset(): Point {
		return { x: 0, y: Math.max(this.farOffset.y, 0) };
	}
	within(at: Point): Point {
		const far = this.farOffset;
		const near = this.nearOffset;
		return { x: clamp(at.x, far.x, near.x), y: clamp(at.y, far.y, near.y) };
	}

	/**
	 * Brings the content to a place between its ends: vertical 0 is the top and 100 the bottom, horizontal 0 the left.
	 * Without a time at once.
	 */
	scrollTo(percent: { vertical?: number; horizontal?: number }, seconds = 0, eased = true): void {
		const { farOffset: far, nearOffset: near, offset } = this;
		const { vertical, horizontal } = percent;
		const x = horizontal === undefined ? offset.x : near.x + ((far.x - near.x) * horizontal) / 100;
		const y = vertical === undefined ? offset.y : far.y + ((near.y - far.y) * vertical) / 100;
		this.glideTo({ x, y }, seconds, eased);
	}

	/** Brings the content to an offset within its ends, in a given time. */
	glideTo(to: Point, seconds: number, eased = true): void {
		this.halt();
		if (seconds > 0) {
			this.glide = { from: this.offset, to: this.within(to), time: 0, length: seconds, eased };
			this.updating = true;
			return;
		}
		this.offset = to;
		this.arrived();
	}

	/** Puts other contents in, or gives the view another size: what the player looks at stays, and a flick goes on. */
	refill(change: () => void): void {
		const from = this.offset;
		const scrolled = from.y - this.farOffset.y;
		change();
		this.carry({ x: from.x, y: this.farOffset.y + scrolled }, from);
	}

	/**
	 * What stood at one offset stands at another one now that the content has changed. A flick, a glide or a finger leads on
	 * from there, and past an end it still finds the way back.
	 */
	protected carry(to: Point, from: Point = this.offset): void {
		const at = this.updating ? to : this.within(to);
		const along = ({ x, y }: Point): Point => ({ x: x + at.x - from.x, y: y + at.y - from.y });
		const { glide } = this;
		this.last = along(this.last);
		if (glide)
			this.glide = { ...glide, from: at, to: this.within(along(glide.to)), time: 0, length: glide.length - glide.time };
		this.place(at);
	}

	private place(at: Point): void {
		this.inner.position = this.bounces ? at : this.within(at);
		this.scrolled();
	}
	private halt(): void {
		this.glide = null;
		this.speed = { x: 0, y: 0 };
	}

	/** After the content moved. */
	protected scrolled(): void {}
	/** A touch has turned into a scroll. */
	protected dragBegan(): void {}
	/** The finger has gone; a content that is still moving at `speed` glides on. */
	protected released(_speed: Point): void {}
	/** A glide has reached its end. */
	protected arrived(): void {}

	// ---- fingers

	/** The latest finger leads: a thumb that only holds the phone does not keep the content from another one. */
	override began(touch: Touch): boolean {
		if (this.finger) this.cancelled(this.finger);
		return super.began(touch);
	}
	/** One that only brushed it has gone again: the finger that still pulls leads on. */
	override moved(touch: Touch): void {
		if (!this.finger && !this.updating && this.pulls(touch)) super.began(touch);
		super.moved(touch);
	}

	protected override follow(phase: TouchPhase, touch: Touch): void {
		const dragged = this.dragging;
		if (phase === "began") {
			const isSwift = this.scrollEnabled && Math.hypot(this.speed.x, this.speed.y) > SWIFT;
			this.halt();
			this.kept = keepsTouch(this.inner);
			if (isSwift) this.grab(touch);
		} else if (phase === "moved") this.drag(touch);
		else this.release();
		// Neither a scroll nor a tap on a button in here is a tap on the view.
		super.follow(phase === "ended" && (dragged || this.kept) ? "cancelled" : phase, touch);
	}

	private drag(touch: Touch): void {
		if (this.scrollEnabled && this.pulls(touch)) this.grab(touch);
		if (!this.dragging) return;
		const to = this.toLocal(touch.point);
		const from = this.toLocal(touch.previous);
		const { x, y } = this.offset;
		const home = this.within({ x, y });
		// Past its ends the content follows at half the finger's way.
		const grip = home.x === x && home.y === y ? 1 : 0.5;
		this.place({
			x: this.direction === "vertical" ? x : x + (to.x - from.x) * grip,
			y: this.direction === "horizontal" ? y : y + (to.y - from.y) * grip,
		});
	}

	private grab(touch: Touch): void {
		// Also while it drags: a finger that stops a flick drags at once, before a list around has heard of the touch.
		touches.takeOver(touch, this);
		if (this.dragging) return;
		this.dragging = true;
		this.last = this.offset;
		this.updating = true;
		this.dragBegan();
	}

	private pulls(touch: Touch): boolean {
		const dx = Math.abs(touch.point.x - touch.start.x);
		const dy = Math.abs(touch.point.y - touch.start.y);
		if (this.direction === "vertical") return dy > SLACK && dy >= dx;
		if (this.direction === "horizontal") return dx > SLACK && dx >= dy;
		return Math.max(dx, dy) > SLACK;
	}

	private release(): void {
		this.dragging = false;
		// Also without a drag: the finger may have stopped a content that was on its way back.
		this.updating = true;
		this.released(this.speed);
	}

	// ---- by itself

	protected override update(dt: number): void {
		if (dt <= 0) return;
		if (this.dragging) this.feelSpeed(dt);
		else if (this.glide) this.followGlide(dt, this.glide);
		else if (!this.pressed) this.coast(dt);
	}

	/** A finger that rests before it lets go leaves no speed. */
	private feelSpeed(dt: number): void {
		const { x, y } = this.offset;
		const mix = (former: number, moved: number): number => former * 0.4 + (moved / dt) * 0.6;
		const felt = (speed: number): number => (Math.abs(speed) < SLOWEST ? 0 : speed);
		this.speed = { x: felt(mix(this.speed.x, x - this.last.x)), y: felt(mix(this.speed.y, y - this.last.y)) };
		this.last = { x, y };
	}

	private followGlide(dt: number, glide: Glide): void {
		glide.time = Math.min(glide.time + dt, glide.length);
		const part = glide.time / glide.length;
		const way = glide.eased ? 1 - (1 - part) ** 3 : part;
		this.place({
			x: glide.from.x + (glide.to.x - glide.from.x) * way,
			y: glide.from.y + (glide.to.y - glide.from.y) * way,
		});
		if (part < 1) return;
		this.glide = null;
		this.updating = false;
		this.arrived();
	}

	private coast(dt: number): void {
		const { x, y } = this.offset;
		const next = { x: x + this.speed.x * dt, y: y + this.speed.y * dt };
		const home = this.within(next);
		const [nx, sx] = settle(next.x, home.x, this.speed.x, dt);
		const [ny, sy] = settle(next.y, home.y, this.speed.y, dt);
		this.speed = { x: sx, y: sy };
		this.place({ x: nx, y: ny });
		if (sx === 0 && sy === 0 && nx === home.x && ny === home.y) this.updating = false;
	}

	// ---- copies

	override clone(): this {
		const twin = super.clone();
		this.cloneContents(twin);
		return twin;
	}
	protected cloneContents(twin: this): void {
		for (const child of this.inner.children) twin.addChild(child.clone());
	}
	protected override owns(child: Node): boolean {
		return child === this.inner;
	}
	protected override copy(other: this): void {
		super.copy(other);
		this.direction = other.direction;
		this.bounces = other.bounces;
		this.scrollEnabled = other.scrollEnabled;
		this.knownHeight = other.knownHeight;
		this.inner.spec = other.inner.spec;
		this.inner.size = other.inner.size;
		this.inner.position = other.inner.position;
	}
}

/** Whether a widget in there holds the finger and keeps it from what lies below. */
export function keepsTouch(node: Node): boolean {
	if (node instanceof Widget && node.pressed && node.swallows) return true;
	return node.children.some(keepsTouch);
}

/** One axis of a free content after a moment: where it is and how fast. Past its end it is drawn back. */
function settle(at: number, home: number, speed: number, dt: number): [number, number] {
	if (at === home) {
		const slower = speed * GLIDE ** dt;
		return [at, Math.abs(slower) < SLOWEST ? 0 : slower];
	}
	const slower = speed * 0.5 ** (dt * FRAMES);
	const place = Math.abs(home - at) < 0.5 ? home : at + (home - at) * Math.min(1, SPRING * dt);
	return [place, Math.abs(slower) < SLOWEST ? 0 : slower];
}
