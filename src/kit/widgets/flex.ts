/** Lays out boxes by flexbox: once when a layout is read, and again whenever the contents of a live box change. */
import {
	Align,
	Direction,
	Edge,
	FlexDirection,
	Gutter,
	Justify,
	loadYoga,
	MeasureMode,
	PositionType,
	Wrap,
	type Yoga,
	type Node as YogaNode,
} from "yoga-layout/load";
import { beforeDraw } from "../frame";
import type { Size } from "../geometry";
import type { Node } from "../node";
import { Button } from "./button";
import { CheckBox } from "./check-box";
import { Glyphs } from "./glyphs";
import { ListView } from "./list-view";
import { PageView } from "./page-view";
import { Picture } from "./picture";
import { RichText } from "./rich-text";
import { ScrollView } from "./scroll-view";
import type { Sides, Spec } from "./spec";
import { Text } from "./text";
import { stale, Widget } from "./widget";

let yoga: Yoga;

/**
 * To be awaited before anything is laid out. The package can also wait by itself, as it is imported; but then Safari runs
 * the page's other scripts before their imports are there.
 */
export async function loadFlex(): Promise<void> {
	yoga ??= await loadYoga();
}

const ALIGN = { start: Align.FlexStart, center: Align.Center, end: Align.FlexEnd, stretch: Align.Stretch };
const JUSTIFY = {
	start: Justify.FlexStart,
	center: Justify.Center,
	end: Justify.FlexEnd,
	between: Justify.SpaceBetween,
};
const EDGES = [Edge.Top, Edge.Right, Edge.Bottom, Edge.Left] as const;
/** Between a button's edge and its caption. */
const BUTTON_PADDING: Sides = [0, 14, 0, 14];

/** How a box places its children: along one direction, or one over the other. */
type Flow = "row" | "column" | "pile";

const flowOf = (spec: Spec): Flow => {
	if (spec.panel !== undefined || spec.mask !== undefined) return "pile";
	return spec.row !== undefined || spec.button !== undefined ? "row" : "column";
};

const wraps = (widget: Widget): boolean => widget instanceof Text || widget instanceof RichText;
/** Keeps its own size where others are stretched. */
const isRigid = (widget: Widget): boolean =>
	widget instanceof Picture || widget instanceof Glyphs || widget instanceof CheckBox;

const flowing = (widget: Widget): Widget[] =>
	(widget.children as Widget[]).filter((child) => child.flows && (child.visible || !widget.spec?.live));

/** Solves a tree that was just read, with all that stands in it. */
export function settle(box: Widget, room: Partial<Size> = {}): void {
	solve(box, room);
	settleRest(box);
}

/** What stands outside the flow: widgets at a place of their own, and the contents of scrolling views. */
function settleRest(box: Node): void {
	if (box instanceof ListView) {
		for (const item of box.items) if (item instanceof Widget) settle(item, itemRoom(box, item));
		return;
	}
	if (box instanceof ScrollView) solveInner(box);
	for (const child of box.children) {
		const at = child instanceof Widget && child.spec?.at;
		if (!at) {
			settleRest(child);
			continue;
		}
		settle(child);
		child.position = { x: at[0], y: at[1] };
	}
}

/** Items are as wide as a list that scrolls upwards, pages as large as their view, unless they have a size. */
function itemRoom(list: ListView, item: Widget): Partial<Size> {
	const [width, height] = item.spec?.size ?? [null, null];
	const room: Partial<Size> = {};
	if (width === null && (list instanceof PageView || list.direction === "vertical")) room.width = list.width;
	if (height === null && (list instanceof PageView || list.direction === "horizontal")) room.height = list.height;
	return room;
}

function solveInner(view: ScrollView): void {
	if (!flowing(view.inner).length) return;
	solve(view.inner, view.direction === "horizontal" ? { height: view.height } : { width: view.width });
}

function solve(box: Widget, room: Partial<Size>): void {
	const tree = toYoga(box, "column");
	// A row that gets its box may lay out its own contents in the middle of this.
	const wasFrozen = stale.frozen;
	stale.frozen = true;
	try {
		if (room.width !== undefined) tree.setWidth(room.width);
		if (room.height !== undefined) tree.setHeight(room.height);
		tree.calculateLayout(undefined, undefined, Direction.LTR);
		place(box, tree);
	} finally {
		stale.frozen = wasFrozen;
		tree.freeRecursive();
	}
}

/** The widget's anchor comes to stand at its part of the solved box, whether or not the widget fills it. */
function place(widget: Widget, node: YogaNode): void {
	// What a view scrolls is laid out after it.
	if (!(widget instanceof ScrollView)) stale.boxes.delete(widget);
	const height = node.getComputedHeight();
	widget.takeBox(node.getComputedWidth(), height);
	flowing(widget).forEach((child, i) => {
		const solved = node.getChild(i);
		place(child, solved);
		child.position = {
			x: solved.getComputedLeft() + child.anchorX * solved.getComputedWidth(),
			y: height - solved.getComputedTop() - (1 - child.anchorY) * solved.getComputedHeight(),
		};
	});
}

function toYoga(widget: Widget, around: Flow): YogaNode {
	const spec = widget.spec ?? {};
	const node = yoga.Node.create();
	sides(spec.margin, (edge, value) => node.setMargin(edge, value));
	if (spec.self) node.setAlignSelf(ALIGN[spec.self]);
	if (spec.grow) {
		node.setFlexGrow(spec.grow);
		// Without it a long text pushes its neighbours out instead of wrapping.
		node.setFlexShrink(1);
		node.setFlexBasis(0);
	}
	measure(widget, spec, node, around);
	if (wraps(widget)) return node;

	const flow = flowOf(spec);
	const middle = flow === "pile" || widget instanceof Button ? "center" : undefined;
	node.setFlexDirection(flow === "row" ? FlexDirection.Row : FlexDirection.Column);
	node.setAlignItems(ALIGN[spec.align ?? middle ?? "stretch"]);
	node.setJustifyContent(JUSTIFY[spec.justify ?? middle ?? "start"]);
	if (spec.wrap) node.setFlexWrap(Wrap.Wrap);
	if (spec.gap) node.setGap(Gutter.All, spec.gap);
	sides(spec.padding ?? (widget instanceof Button ? BUTTON_PADDING : undefined), (edge, value) =>
		node.setPadding(edge, value),
	);
	const children = flowing(widget);
	for (const child of children) {
		const inside = toYoga(child, flow);
		// A caption keeps the whole button, so that code may give it other words.
		if (widget instanceof Button && children.length === 1 && child instanceof Text) inside.setFlexGrow(1);
		node.insertChild(inside, node.getChildCount());
	}
	return node;
}

const AXES = [
	{
		side: "width",
		along: "row",
		edges: [Edge.Left, Edge.Right],
		fix: (node: YogaNode, length: number) => node.setWidth(length),
		atLeast: (node: YogaNode, length: number) => node.setMinWidth(length),
	},
	{
		side: "height",
		along: "column",
		edges: [Edge.Top, Edge.Bottom],
		fix: (node: YogaNode, length: number) => node.setHeight(length),
		atLeast: (node: YogaNode, length: number) => node.setMinHeight(length),
	},
] as const;

/** Tells how large the widget is, or wants to be at least. */
function measure(widget: Widget, spec: Spec, node: YogaNode, around: Flow): void {
	const pile = around === "pile";
	if (pile) node.setPositionType(PositionType.Absolute);
	const natural = wraps(widget) ? measureLetters(widget, node) : widget.natural(0);
	// In a pile a picture can be told to fill its box: by a size that leaves its sides open.
	const own = pile && spec.size ? null : natural;
	const rigid = isRigid(widget);
	AXES.forEach(({ side, along, edges, fix, atLeast }, i) => {
		const given = spec.size?.[i] ?? null;
		if (given !== null) fix(node, given);
		else if (own && (rigid || own[side] > 0) && !(spec.grow && around === along))
			(rigid ? fix : atLeast)(node, own[side]);
		else if (pile) for (const edge of edges) node.setPosition(edge, 0);
	});
}

function measureLetters(widget: Widget, node: YogaNode): null {
	node.setFlexShrink(1);
	node.setMeasureFunc((limit, mode) => {
		const own = widget.natural(mode === MeasureMode.Undefined ? 0 : limit) as Size;
		return { width: mode === MeasureMode.Exactly ? limit : own.width, height: own.height };
	});
	return null;
}

function sides(value: Sides | undefined, set: (edge: Edge, value: number) => void): void {
	if (typeof value === "number") set(Edge.All, value);
	else value?.forEach((one, i) => set(EDGES[i] as Edge, one));
}

beforeDraw.push(() => {
	if (stale.boxes.size === 0) return;
	// Outer boxes first: they lay out those in their flow, too.
	const boxes = [...stale.boxes].sort((one, other) => depthOf(one) - depthOf(other));
	for (const box of boxes) if (box.alive && stale.boxes.has(box)) layOut(box);
	stale.boxes.clear();
});

function depthOf(node: Node): number {
	let depth = 0;
	for (let one = node.parent; one; one = one.parent) depth++;
	return depth;
}

/** Lays out a box at once, in the size it has now. Live boxes need it only when code reads a place in the same frame. */
export function layOut(box: Widget): void {
	stale.boxes.delete(box);
	if (box instanceof ScrollView) solveInner(box);
	else solve(box, box.size);
}
