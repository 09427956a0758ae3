/** The client's uniform motion: pop-ups pop in, lists fly in, hidden pages wait out of sight, buttons ask for attention. */
import { icon_tishihongdian_png } from "#cfg/res.gen";
import {
	type Action,
	curves,
	DESIGN_WIDTH,
	delay,
	director,
	ease,
	fadeTo,
	forever,
	isValid,
	moveBy,
	moveTo,
	type Node,
	Picture,
	type Point,
	pt,
	scaleTo,
	sequence,
	type TableView,
	type TableViewSource,
	type Text,
} from "#kit";
import { Factories } from "./factories";

/** Seconds of so many frames of the artists' timeline. */
export const frames = (count: number): number => count / 30;

const DOT_TAG = 135422647;
const LIGHT_TAG = 27149;
const MARK_DEPTH = 100;
const PARKED = 20_000;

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
		flyIn(node, wait, -node.toWorld(pt(node.width, 0)).x, 60);
	},
	flyInRight(node: Node, wait = 0): void {
		flyIn(node, wait, director.width - node.toWorld(pt(0, 0)).x, -60);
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

	showShakeEffect(level: number, time = 0.05): void {
		const swings: Record<number, number[]> = { 1: [10], 2: [60, 20, 12, 12] };
		const steps = (swings[level] ?? []).flatMap((far) => [moveBy(time, -far, -far), moveBy(time, far, far)]);
		director.scene?.run(sequence(...steps));
	},

	/** A dot in the node's upper right corner that keeps its size when the node is scaled. */
	showRedDotAction(node: Node | null | undefined, show: boolean, position?: Point): void {
		if (!isValid(node)) return;
		const known = node.byTag(DOT_TAG);
		if (known) known.visible = show;
		else if (show) {
			const dot = new Picture(icon_tishihongdian_png);
			dot.position = position ?? pt(node.width - 20, node.height - 20);
			dot.scaleX = 1 / node.scaleX;
			dot.scaleY = 1 / node.scaleY;
			node.addChild(dot, MARK_DEPTH, DOT_TAG);
		}
	},
	/** A glow round a button. */
	showButtonLight(node: Node | null | undefined, show: boolean): void {
		if (!isValid(node)) return;
		const known = node.byTag(LIGHT_TAG);
		if (known) known.visible = show;
		else if (show) {
			const light = Factories.createNewUIAnimation("tongyong_tubiao");
			light.position = pt(node.width / 2, node.height / 2);
			node.addChild(light, MARK_DEPTH, LIGHT_TAG);
			light.play(0);
		}
	},
	/** A slow blink, for hints and empty places. */
	blingAction: (): Action => forever(sequence(fadeTo(1, 140), fadeTo(1, 255))),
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
