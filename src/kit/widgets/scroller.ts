import { clamp, type Point } from "../geometry";
import { Node } from "../node";
import { type Touch, touches } from "../touch";
import { Panel } from "./panel";

/** A finger that moves less than this is a tap. */
const SLACK = 10;
/** How much of its speed a free scroll keeps after a second. */
const GLIDE = 0.05;
const SLOWEST = 20;
/** How much of the way back an overstretched content goes in a second's fraction. */
const SPRING = 12;

export type Direction = "vertical" | "horizontal" | "both";

/**
 * What every scrolling widget shares: a window on a larger inner node that follows the finger, glides on and springs
 * back. The offset is the inner node's position: 0 shows its lower (left) end, negative values what lies higher (right).
 */
export class Scroller extends Panel {
	readonly inner = new Node();
	direction: Direction = "vertical";
	/** Whether the content may be pulled past its ends. */
	bounces = true;
	/** Off: the content moves by code alone. */
	scrollEnabled = true;
	/** Content shorter than the window stands at its upper end. */
	protected restsAtTop = true;
	readonly scrolls = true;
	private held = false;
	private dragging = false;
	private speed: Point = { x: 0, y: 0 };
	private glide: { from: Point; to: Point; time: number; length: number; eased: boolean } | null = null;

	constructor() {
		super();
		this.clips = true;
		this.touchEnabled = true;
		this.addChild(this.inner);
		this.inner.cascadeOpacity = true;
	}

	get offset(): Point {
		return this.inner.position;
	}
	/** Moves at once, and stops whatever moved before. */
	set offset(value: Point) {
		this.glide = null;
		this.speed = { x: 0, y: 0 };
		this.place(value);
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

	/** Brings the content to an offset within its ends, in a given time. */
	glideTo(to: Point, seconds: number, eased = true): void {
		if (seconds <= 0) {
			this.offset = this.within(to);
			return;
		}
		this.speed = { x: 0, y: 0 };
		this.glide = { from: this.offset, to: this.within(to), time: 0, length: seconds, eased };
		this.updating = true;
	}

	within(at: Point): Point {
		const far = this.farOffset;
		const near = this.nearOffset;
		return { x: clamp(at.x, far.x, near.x), y: clamp(at.y, far.y, near.y) };
	}

	private place(at: Point): void {
		const wanted = this.bounces && (this.dragging || this.updating) ? at : this.within(at);
		this.inner.position = wanted;
		this.scrolled();
	}

	/** After the content moved. */
	protected scrolled(): void {}
	/** A touch has turned into a scroll. */
	protected dragBegan(): void {}

	override began(touch: Touch): boolean {
		if (this.held) return false;
		this.held = true;
		this.dragging = false;
		this.glide = null;
		this.speed = { x: 0, y: 0 };
		return super.began(touch);
	}

	override moved(touch: Touch): void {
		if (this.scrollEnabled && !this.dragging && this.pulls(touch)) {
			this.dragging = true;
			touches.takeOver(touch, this);
			this.dragBegan();
		}
		if (this.dragging) {
			const dx = this.direction === "vertical" ? 0 : touch.point.x - touch.previous.x;
			const dy = this.direction === "horizontal" ? 0 : touch.point.y - touch.previous.y;
			const { x, y } = this.offset;
			const beyond = this.within({ x, y });
			// Past its ends the content follows at half the finger's way.
			const grip = beyond.x === x && beyond.y === y ? 1 : 0.5;
			this.place({ x: x + dx * grip, y: y + dy * grip });
			this.speed = { x: this.speed.x * 0.4 + dx * 36, y: this.speed.y * 0.4 + dy * 36 };
		}
		super.moved(touch);
	}

	private pulls(touch: Touch): boolean {
		const dx = Math.abs(touch.point.x - touch.start.x);
		const dy = Math.abs(touch.point.y - touch.start.y);
		if (this.direction === "vertical") return dy > SLACK && dy >= dx;
		if (this.direction === "horizontal") return dx > SLACK && dx >= dy;
		return Math.max(dx, dy) > SLACK;
	}

	override ended(touch: Touch): void {
		const dragged = this.dragging;
		this.release();
		if (dragged) super.cancelled(touch);
		else super.ended(touch);
	}
	override cancelled(touch: Touch): void {
		this.release();
		super.cancelled(touch);
	}
	private release(): void {
		this.held = false;
		if (this.dragging) this.updating = true;
		this.dragging = false;
	}

	protected override update(dt: number): void {
		if (this.held) return;
		if (this.glide) this.followGlide(dt, this.glide);
		else this.coast(dt);
	}

	private followGlide(dt: number, glide: NonNullable<Scroller["glide"]>): void {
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
	}

	private coast(dt: number): void {
		const { x, y } = this.offset;
		const next = { x: x + this.speed.x * dt, y: y + this.speed.y * dt };
		const home = this.within(next);
		const slow = GLIDE ** dt;
		const back = Math.min(1, SPRING * dt);
		const axis = (at: number, rest: number, speed: number): [number, number] =>
			at === rest
				? [at, speed * slow]
				: [Math.abs(rest - at) < 0.5 ? rest : at + (rest - at) * back, speed * slow * 0.5];
		const [nx, sx] = axis(next.x, home.x, this.speed.x);
		const [ny, sy] = axis(next.y, home.y, this.speed.y);
		this.speed = { x: Math.abs(sx) < SLOWEST ? 0 : sx, y: Math.abs(sy) < SLOWEST ? 0 : sy };
		this.place({ x: nx, y: ny });
		const resting = this.speed.x === 0 && this.speed.y === 0;
		if (resting && nx === home.x && ny === home.y) this.updating = false;
	}
}
