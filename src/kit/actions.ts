/**
 * What a node does over time: `node.run(sequence(moveTo(0.2, x, y), call(done)))`.
 *
 * An action is a description. It can be run on many nodes and many times, so it needs no copying.
 */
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
	timed(seconds, (node) => slide(node, x - node.x, y - node.y));
export const moveBy = (seconds: number, x: number, y: number): Action => timed(seconds, (node) => slide(node, x, y));

/** Adds only what is new since the last frame, so that several moves of one node add up. */
function slide(node: Node, dx: number, dy: number): (part: number) => void {
	let done = 0;
	return (part) => {
		node.x += dx * (part - done);
		node.y += dy * (part - done);
		done = part;
	};
}

export const scaleTo = (seconds: number, x: number, y = x): Action =>
	timed(seconds, (node) => {
		const fromX = node.scaleX;
		const fromY = node.scaleY;
		return (part) => {
			node.scaleX = fromX + (x - fromX) * part;
			node.scaleY = fromY + (y - fromY) * part;
		};
	});

export const fadeTo = (seconds: number, opacity: number): Action =>
	timed(seconds, (node) => {
		const from = node.opacity;
		return (part) => {
			node.opacity = Math.min(Math.max(from + (opacity - from) * part, 0), 255);
		};
	});
export const fadeIn = (seconds: number): Action => fadeTo(seconds, 255);
export const fadeOut = (seconds: number): Action => fadeTo(seconds, 0);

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
