/**
 * Nodes that fly along a curve, facing where they go, and take themselves off at its end: that they are gone is how
 * their owner learns of it. What hangs on them flies with them.
 */
import { bezierBy, Node, type Point, pt, removeSelf, sequence } from "#kit";
import { Angles } from "#model/angles";

abstract class Flight extends Node {
	constructor() {
		super();
		this.cascadeOpacity = true;
		this.updating = true;
	}
	/** Turns the node's upper side to the next point, and goes there. */
	protected flyTo(next: Point): void {
		this.rotation = Angles.getAngelWithPoint(this.position, next) - 90;
		this.position = next;
	}
}

/** The points count from where the flight starts. */
type BezierPoints = readonly [end: Point, control: Point];

export class BezierNode extends Flight {
	/** Part of the way, 0 to 1. */
	private part = 0;
	private start = pt(0, 0);
	private previous = pt(0, 0);

	constructor(
		private readonly duration: number,
		private readonly points: BezierPoints,
	) {
		super();
	}

	protected override onEnter(): void {
		this.start = this.position;
		this.previous = this.position;
	}

	protected override update(dt: number): void {
		if (this.part > 1) return this.remove();
		this.part += dt / this.duration;
		// Whoever else moves the node moves the rest of its way along.
		this.start = pt(this.start.x + this.x - this.previous.x, this.start.y + this.y - this.previous.y);
		const [end, control] = this.points;
		const at = (c: number, e: number): number => 2 * this.part * (1 - this.part) * c + this.part ** 2 * e;
		this.previous = pt(this.start.x + at(control.x, end.x), this.start.y + at(control.y, end.y));
		this.flyTo(this.previous);
	}
}

/** Points a second along the ground. */
const ARROW_SPEED = 800;

/** From its parent's origin to a point so far to the right; the farther, the higher. */
export class ParabolaNode extends Flight {
	private time = 0;

	constructor(private readonly distance: number) {
		super();
	}

	protected override update(dt: number): void {
		const duration = this.distance / ARROW_SPEED;
		if (this.time > duration) return this.remove();
		this.time += dt;
		const part = this.time / duration;
		const peak = 40 + this.distance / 10;
		this.flyTo(pt(part * this.distance, 4 * peak * part * (1 - part)));
	}
}

/** Swings out to the right and back below its start, in half a second. */
export class BezierTestNode extends Flight {
	private previous = pt(0, 0);

	constructor(distance: number) {
		super();
		const end = pt(distance / 2, -100);
		this.run(sequence(bezierBy(0.5, pt(distance, 0), end, end), removeSelf()));
	}

	protected override onEnter(): void {
		this.previous = this.position;
	}

	/** An action moves it: it faces where it came to since the last frame. */
	protected override update(): void {
		this.rotation = Angles.getAngelWithPoint(this.position, this.previous) + 90;
		this.previous = this.position;
	}
}
