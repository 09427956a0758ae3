/**
 * Layouts are built for one height. When the window has got another shape, what stands in it is built anew, as soon as the
 * player is in the middle of nothing; what is kept for another visit, when it is next asked for.
 */
import { director, isValid, type Node } from "#kit";
import type { TopLayer } from "./top-layer";

/** Seconds between two looks. A window that is still being drawn larger has another shape at each. */
const LOOK = 0.5;

export function followWindow(host: TopLayer, buildAnew: () => void): void {
	let former = director.fullHeight;
	host.schedule(() => {
		const isSettled = director.fullHeight === former;
		former = director.fullHeight;
		if (!isSettled || director.height === former) return;
		if (!director.changing && host.popUps.length === 0 && !host.awaitsPayment) buildAnew();
	}, LOOK);
}

const heights = new WeakMap<Node, number>();

/** For a screen or pop-up that is kept. */
export function fitted<N extends Node>(layer: N): N {
	heights.set(layer, director.height);
	return layer;
}
/** Whether it can be shown again. One that no longer fits the window ends. */
export function stillFits(layer: Node | null | undefined): layer is Node {
	if (!isValid(layer)) return false;
	if ((heights.get(layer) ?? director.height) === director.height) return true;
	layer.destroy();
	return false;
}
