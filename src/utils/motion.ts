/** The client's uniform motion: pop-ups pop in, lists fly in, hidden pages wait out of sight. */
import {
	curves,
	DESIGN_WIDTH,
	delay,
	director,
	ease,
	fadeIn,
	fadeOut,
	moveBy,
	moveTo,
	type Node,
	pt,
	removeSelf,
	scaleTo,
	sequence,
	type TableView,
	type TableViewSource,
	type Text,
} from "#kit";

/** Seconds of so many frames of the artists' timeline. */
export const frames = (count: number): number => count / 30;

const PARKED = 20_000;

/** How far a node must move, in its parent's box, so that a point of its lower edge comes onto a line of the window. */
function wayTo(line: number, node: Node, inset: number): number {
	const edge = node.toWorld(pt(inset, 0));
	const inParent = (x: number): number => node.parent?.toLocal(pt(x, edge.y)).x ?? x;
	return inParent(line) - inParent(edge.x);
}

function flyIn(node: Node, wait: number, from: number, overshoot: number): void {
	const home = node.position;
	node.x += from;
	node.run(
		sequence(delay(frames(wait)), moveTo(frames(6), home.x + overshoot, home.y), moveTo(frames(2), home.x, home.y)),
	);
}

export const Motion = {
	/** A pop-up's content, anchored at its centre, jumps in. */
	popOut(node: Node, wait = 0, scale = 1): void {
		node.scale = 0.2 * scale;
		node.scheduleOnce(() =>
			node.run(sequence(delay(wait), scaleTo(frames(4), 1.15 * scale), scaleTo(frames(2), scale))),
		);
	},

	/** `wait` counts frames: items that come one after the other pass their index. */
	flyInLeft(node: Node, wait = 0): void {
		flyIn(node, wait, wayTo(0, node, node.width), 60);
	},
	flyInRight(node: Node, wait = 0): void {
		flyIn(node, wait, wayTo(director.width, node, 0), -60);
	},

	/** Parks a page far above the window, where it takes no touches; it keeps its state and goes on working. */
	setPanelOutScreen(page: Node): void {
		if (page.y < PARKED / 2) page.y += PARKED;
		page.visible = false;
	},
	setPanelInScreen(page: Node): void {
		page.visible = true;
		if (page.y >= PARKED / 2) page.y -= PARKED;
	},

	/** The rows in sight fly in, the topmost first. */
	tableAnimation(table: TableView, source: Node & TableViewSource): void {
		table.visible = false;
		source.scheduleOnce(() => {
			table.visible = true;
			const cells = table.fillsFromTop ? table.cells : table.cells.reverse();
			cells.forEach(Motion.cellFlyIn);
		});
	},
	cellFlyIn(node: Node, order: number): void {
		const { x, y } = node;
		node.x -= DESIGN_WIDTH;
		node.run(ease(curves.backOut, sequence(delay(order * 0.1), moveTo(0.3, x, y))));
	},

	/** The bar at the window's top comes in from the left. */
	topInfoFlyIn(node: Node): void {
		node.x = -DESIGN_WIDTH;
		node.run(ease(curves.backOut, moveTo(frames(9), 0, node.y)));
	},
	/** Rises into sight, waits, rises on and is gone. */
	aniFloat(node: Node): void {
		node.y = -250;
		node.opacity = 0;
		node.run(sequence(moveBy(frames(7), 0, 250), delay(frames(18)), moveBy(frames(18), 0, 190), removeSelf()));
		node.run(sequence(fadeIn(frames(7)), delay(frames(18)), fadeOut(frames(7))));
	},

	showShakeEffect(level: number, time = 0.05): void {
		const swings: Record<number, number[]> = { 1: [10], 2: [60, 20, 12, 12] };
		const steps = (swings[level] ?? []).flatMap((far) => [moveBy(time, -far, -far), moveBy(time, far, far)]);
		director.scene?.run(sequence(...steps));
	},

	setHeroBreatheAction(_widget: Node, _scale?: number): void {},

	/** Counts a number up. */
	numberLabelAnim(label: Text, start: number, target: number, prefix = "", suffix = ""): void {
		const show = (value: number): void => {
			label.text = `${prefix}${value}${suffix}`;
		};
		const way = target - start;
		if (way <= 0) return show(target);
		const step = Math.max(1, Math.trunc(way / Math.min(20, way)));
		let value = start + step;
		show(value);
		const tick = (): void => {
			if (value >= target) return label.unschedule(tick);
			value = Math.min(value + step, target);
			show(value);
		};
		label.schedule(tick, 0.01);
	},
};
