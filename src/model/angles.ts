/** Directions as battles and maps measure them. */
import { type Point, pt } from "#kit";

const DEGREE = Math.PI / 180;

export const Angles = {
	/** Angles count from the left and turn clockwise: 90 is above. */
	getPosByAngelAndRadial: (center: Point, angle: number, radius: number): Point =>
		pt(center.x - radius * Math.cos(angle * DEGREE), center.y + radius * Math.sin(angle * DEGREE)),
	getAngelWithPoint: (from: Point, to: Point): number => Math.atan2(to.y - from.y, from.x - to.x) / DEGREE,
	/** From `b` to `a`, in radians, counter-clockwise from the right, below a full turn. */
	getDirectionBetweenDots(a: Point, b: Point): number {
		const angle = Math.atan2(a.y - b.y, a.x - b.x);
		return angle < 0 ? angle + 2 * Math.PI : angle;
	},
	/** One step of this length on the way from one point to another, with x turned round. */
	getMovePos(from: Point, to: Point, speed: number): Point {
		const angle = Angles.getAngelWithPoint(from, to) * DEGREE;
		return pt(Math.cos(angle) * speed, Math.sin(angle) * speed);
	},
	testRange: (min: number, max: number, value: number): boolean => min <= value && value <= max,
};
