/**
 * Layouts are built for one height. When the window has got another shape, what stands in it is built anew, as soon as the
 * player is in the middle of nothing; what is kept for another visit, when it is next asked for.
 */
import { director, isValid, type Node, ScrollView } from "#kit";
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

interface Pages {
	/** The id of the one that stands. */
	current(): unknown;
	turnTo(id: unknown): void;
}
const pages = new WeakMap<Node, Pages>();

/** For a node that shows one of several pages: built anew for another window, it shows the same one again. */
export function hasPages<Id>(node: Node, current: () => Id, show: (id: Id) => void): void {
	pages.set(node, { current, turnTo: (id) => show(id as Id) });
}

/** `screen`: the one that stands, before and afterwards. Lists that are as long as before keep their place, too. */
export function keepingPages(screen: () => Node | undefined, buildAnew: () => void): void {
	const nodes = (): Node[] => screen()?.tree ?? [];
	const all = (): Pages[] => nodes().flatMap((node) => pages.get(node) ?? []);
	const scrolls = (): ScrollView[] => nodes().filter((node) => node instanceof ScrollView);
	const standing = all().map((one) => one.current());
	const scrolled = scrolls().map(({ innerSize, offset, farOffset }) => ({
		length: innerSize.height,
		above: offset.y - farOffset.y,
	}));
	buildAnew();
	standing.forEach((id, at) => {
		const same = all()[at];
		if (same && same.current() !== id) same.turnTo(id);
	});
	const anew = scrolls();
	scrolled.forEach(({ length, above }, at) => {
		const same = anew[at];
		if (above > 0 && same?.innerSize.height === length) same.offset = { x: same.offset.x, y: same.farOffset.y + above };
	});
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
