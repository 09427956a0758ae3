/**
 * What a node does over time: `node.run(sequence(moveTo(0.2, x, y), call(done)))`.
 *
 * An action is a description. It can be run on many nodes and many times, so it needs no copying.
 */
import { type Color, clamp, type Point } from "./geometry";
import type { Node } from "./node";

/** Puts the node where it belongs at a time since the action began. */
export type Step = (time: number) => void;

export interface Action {
	/** Seconds; 0 happens at once, infinity never ends. */
	readonly duration: number;
	begin(node: Node): Step;
}

/** An action that goes from 0 to 1; easing may lead it outside for a while. */
const timed = (duration: number, begin: (node: Node) => (part: number) => void): Action => ({
	duration,
	begin(node) {
		const go = begin(node);
		return (time) => go(duration > 0 ? time / duration : 1);
	},
});

const instant = (act: (node: Node) => void): Action => ({
	duration: 0,
	begin(node) {
		let done = false;
		return () => {
			if (!done) act(node);
			done = true;
		};
	},
});

export const delay = (seconds: number): Action => timed(seconds, () => () => {});
export const call = (act: (node: Node) => void): Action => instant(act);
export const show = (): Action =>
	instant((node) => {
		node.visible = true;
	});
export const hide = (): Action =>
	instant((node) => {
		node.visible = false;
	});
export const removeSelf = (): Action => instant((node) => node.remove());

export const moveTo = (seconds: number, x: number, y: number): Action =>
	timed(seconds, (node) => {
		const go = drift(node);
		const dx = x - node.x;
		const dy = y - node.y;
		return (part) => go(dx * part, dy * part);
	});
export const moveBy = (seconds: number, x: number, y: number): Action =>
	timed(seconds, (node) => {
		const go = drift(node);
		return (part) => go(x * part, y * part);
	});

/** Moves a node so far from where it was, adding only what is new: several moves of one node add up. */
function drift(node: Node): (x: number, y: number) => void {
	let doneX = 0;
	let doneY = 0;
	return (x, y) => {
		node.x += x - doneX;
		node.y += y - doneY;
		doneX = x;
		doneY = y;
	};
}

/** Between two values that the node has and shall have. */
const blend = (from: number, to: number, part: number): number => from + (to - from) * part;

export const scaleTo = (seconds: number, x: number, y = x): Action =>
	timed(seconds, (node) => {
		const { scaleX, scaleY } = node;
		return (part) => {
			node.scaleX = blend(scaleX, x, part);
			node.scaleY = blend(scaleY, y, part);
		};
	});

/** Clockwise, in degrees. */
export const rotateTo = (seconds: number, angle: number): Action =>
	timed(seconds, (node) => {
		const { rotation } = node;
		return (part) => {
			node.rotation = blend(rotation, angle, part);
		};
	});
export const rotateBy = (seconds: number, angle: number): Action =>
	timed(seconds, (node) => {
		const { rotation } = node;
		return (part) => {
			node.rotation = rotation + angle * part;
		};
	});

/**
 * Turns the node about its vertical axis, as a card is turned over: 0 faces the player, 90 shows the edge, 180 the back.
 * A card is two of these, with the change of pictures at the edge.
 */
export const flip = (seconds: number, from: number, to: number): Action =>
	timed(seconds, (node) => {
		const full = node.scaleY;
		return (part) => {
			node.scaleX = full * Math.cos((blend(from, to, part) * Math.PI) / 180);
		};
	});

export const fadeTo = (seconds: number, opacity: number): Action =>
	timed(seconds, (node) => {
		const from = node.opacity;
		return (part) => {
			node.opacity = clamp(blend(from, opacity, part), 0, 255);
		};
	});
export const fadeIn = (seconds: number): Action => fadeTo(seconds, 255);
export const fadeOut = (seconds: number): Action => fadeTo(seconds, 0);

export const tintTo = (seconds: number, color: Color): Action =>
	timed(seconds, (node) => {
		const from = node.color;
		const mix = (shift: number, part: number): number =>
			clamp(Math.round(blend((from >> shift) & 255, (color >> shift) & 255, part)), 0, 255) << shift;
		return (part) => {
			node.color = mix(16, part) | mix(8, part) | mix(0, part);
		};
	});

/** A curve with two control points; all three are measured from where the node stands. */
export const bezierBy = (seconds: number, one: Point, two: Point, end: Point): Action =>
	timed(seconds, (node) => {
		const go = drift(node);
		const at = (c1: number, c2: number, e: number, t: number): number =>
			3 * (1 - t) ** 2 * t * c1 + 3 * (1 - t) * t ** 2 * c2 + t ** 3 * e;
		return (part) => go(at(one.x, two.x, end.x, part), at(one.y, two.y, end.y, part));
	});
/** The same with points of the parent's box. */
export const bezierTo = (seconds: number, one: Point, two: Point, end: Point): Action => ({
	duration: seconds,
	begin(node) {
		const from = (point: Point): Point => ({ x: point.x - node.x, y: point.y - node.y });
		return bezierBy(seconds, from(one), from(two), from(end)).begin(node);
	},
});

/** In `jumps` hops of this height. */
export const jumpBy = (seconds: number, x: number, y: number, height: number, jumps = 1): Action =>
	timed(seconds, (node) => {
		const go = drift(node);
		return (part) => {
			const hop = (part * jumps) % 1;
			go(x * part, y * part + height * 4 * hop * (1 - hop));
		};
	});
export const jumpTo = (seconds: number, x: number, y: number, height: number, jumps = 1): Action => ({
	duration: seconds,
	begin: (node) => jumpBy(seconds, x - node.x, y - node.y, height, jumps).begin(node),
});

/** One after the other. */
export function sequence(...actions: Action[]): Action {
	const starts: number[] = [];
	let duration = 0;
	for (const action of actions) {
		starts.push(duration);
		duration += action.duration;
	}
	return {
		duration,
		begin(node) {
			const steps: Step[] = [];
			return (time) => {
				for (let i = 0; i < actions.length; i++) {
					const action = actions[i] as Action;
					const start = starts[i] as number;
					const last = i === actions.length - 1;
					if (i > 0 && time < start - 1e-9) return;
					if (i < steps.length - 1 && time >= start + action.duration) continue;
					steps[i] ??= action.begin(node);
					(steps[i] as Step)(last ? time - start : Math.min(time - start, action.duration));
				}
			};
		},
	};
}

/** All at the same time. */
export const parallel = (...actions: Action[]): Action => ({
	duration: Math.max(0, ...actions.map((action) => action.duration)),
	begin(node) {
		const steps = actions.map((action) => action.begin(node));
		return (time) => steps.forEach((step, i) => step(Math.min(time, (actions[i] as Action).duration)));
	},
});

export const repeat = (action: Action, times = Number.POSITIVE_INFINITY): Action => ({
	duration: action.duration === 0 ? 0 : action.duration * times,
	begin(node) {
		let round = 0;
		let step = action.begin(node);
		return (time) => {
			while (round < times - 1 && time >= (round + 1) * action.duration) {
				step(action.duration);
				step = action.begin(node);
				round++;
			}
			step(time - round * action.duration);
		};
	},
});
/** An endless action, for as long as the node stays. */
export const forever = (action: Action): Action => repeat(action);

/** Faster above 1, slower below. */
export const speed = (action: Action, factor: number): Action => ({
	duration: action.duration / factor,
	begin(node) {
		const step = action.begin(node);
		return (time) => step(time * factor);
	},
});

/** From the part of the time that has passed, 0 to 1, to the part of the way that is done; it may overshoot. */
export type Curve = (part: number) => number;

/** Bends the time of an action, a whole sequence with its pauses too. */
export const ease = (curve: Curve, action: Action): Action => ({
	duration: action.duration,
	begin(node) {
		const step = action.begin(node);
		return (time) => step(curve(time / action.duration) * action.duration);
	},
});

const BACK = 1.70158;
const mirrored =
	(curve: Curve): Curve =>
	(part) =>
		1 - curve(1 - part);
const bothWays =
	(curve: Curve): Curve =>
	(part) =>
		part < 0.5 ? curve(part * 2) / 2 : 1 - curve(2 - part * 2) / 2;

const sine: Curve = (part) => 1 - Math.cos((part * Math.PI) / 2);
const back: Curve = (part) => part * part * ((BACK + 1) * part - BACK);
const exponential: Curve = (part) => (part === 0 ? 0 : 2 ** (10 * (part - 1)));
const bounce: Curve = (part) => {
	// The last hop first: each is a parabola that ends on the floor.
	const t = 1 - part;
	const hops: [number, number, number][] = [
		[1 / 2.75, 0, 0],
		[2 / 2.75, 1.5 / 2.75, 0.75],
		[2.5 / 2.75, 2.25 / 2.75, 0.9375],
	];
	const [, middle, floor] = hops.find(([end]) => t < end) ?? [1, 2.625 / 2.75, 0.984375];
	return 1 - (7.5625 * (t - middle) ** 2 + floor);
};
const elastic: Curve = (part) =>
	part === 0 || part === 1 ? part : -(2 ** (10 * (part - 1))) * Math.sin(((part - 1.075) * 2 * Math.PI) / 0.3);

/** `In` begins slowly, `Out` ends slowly. */
export const curves = {
	in:
		(rate: number): Curve =>
		(part) =>
			Math.max(part, 0) ** rate,
	out:
		(rate: number): Curve =>
		(part) =>
			Math.max(part, 0) ** (1 / rate),
	sineIn: sine,
	sineOut: mirrored(sine),
	sineInOut: bothWays(sine),
	backIn: back,
	backOut: mirrored(back),
	backInOut: bothWays(back),
	exponentialIn: exponential,
	exponentialOut: mirrored(exponential),
	bounceIn: bounce,
	bounceOut: mirrored(bounce),
	elasticIn: elastic,
	elasticOut: mirrored(elastic),
};
