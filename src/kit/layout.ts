/**
 * Reads a layout file into a tree of widgets. Boxes lay out their children by flexbox unless a child says where it
 * stands (`at`). A file is read and solved once; every further use is a clone.
 */
import Yoga, {
	Align,
	Direction,
	Edge,
	FlexDirection,
	Gutter,
	Justify,
	MeasureMode,
	Wrap,
	type Node as YogaNode,
} from "yoga-layout";
import { DESIGN_HEIGHT, DESIGN_WIDTH } from "./director";
import { files } from "./files";
import { TEXT_FACE, TITLE_FACE } from "./fonts";
import { beforeDraw } from "./frame";
import type { Size } from "./geometry";
import { markLayout } from "./node";
import { getTheme, parseColor } from "./theme";
import { Button } from "./widgets/button";
import { Panel } from "./widgets/panel";
import { Picture } from "./widgets/picture";
import { TableView } from "./widgets/table-view";
import { Text, type Align as TextAlign } from "./widgets/text";
import { staleBoxes, type Widget } from "./widgets/widget";

type Length = number | null;

/** One widget as a layout writes it. Its first key is its kind, with the name as value. */
export interface Spec {
	row?: string;
	column?: string;
	image?: string;
	text?: string;
	button?: string;
	table?: string;

	/** Width and height; null leaves a side to the contents or to the box around. */
	size?: [Length, Length];
	grow?: number;
	margin?: number | [number, number, number, number];
	padding?: number | [number, number, number, number];
	gap?: number;
	align?: "start" | "center" | "end" | "stretch";
	justify?: "start" | "center" | "end" | "between";
	wrap?: boolean;
	/** Where the widget's anchor stands in the box around, y upwards; takes it out of the flow. */
	at?: [number, number];
	anchor?: [number, number];
	/** "top": the root's origin is its upper left corner, its children stand at negative y. */
	hang?: "top";
	/** Laid out again, within its own box, when a text in it or a visibility changes. Hidden children take no room. */
	live?: boolean;

	skin?: string;
	/** Path of a picture. */
	file?: string;
	/** What a text or a button says. */
	label?: string;
	/** A text style of the theme. */
	style?: string;
	color?: string;
	textAlign?: TextAlign;
	visible?: boolean;
	opacity?: number;
	depth?: number;
	tag?: number;
	clip?: boolean;
	/** Takes touches. */
	touch?: boolean;
	children?: Spec[];
}

type Maker = (spec: Spec) => Widget;

function styled(text: Text, name: string): Text {
	const style = getTheme().styles[name];
	if (!style) throw new Error(`no text style "${name}"`);
	text.font = { face: style.face === "title" ? TITLE_FACE : TEXT_FACE, size: style.size, bold: style.bold ?? false };
	text.color = parseColor(style.color);
	if (style.outline) text.setOutline(parseColor(style.outline.color), style.outline.width);
	return text;
}

const panel: Maker = (spec) => {
	const made = new Panel();
	if (spec.skin) made.ground = `skin/${spec.skin}`;
	return made;
};

const makers: Record<string, Maker> = {
	row: panel,
	column: panel,
	image: (spec) => new Picture(spec.skin ? `skin/${spec.skin}` : (spec.file ?? "")),
	text(spec) {
		const made = styled(new Text(), spec.style ?? "text");
		made.align = spec.textAlign ?? "left";
		made.text = spec.label ?? "";
		return made;
	},
	button(spec) {
		const made = new Button();
		made.ground = spec.file ?? `skin/button-${spec.skin ?? "main"}`;
		made.disabledGround = spec.file ? "" : "skin/button-off";
		if (spec.label !== undefined) {
			const caption = styled(new Text(), spec.style ?? "button");
			caption.text = spec.label;
			made.addChild(caption);
			caption.spec = {};
		}
		return made;
	},
	table: () => new TableView(),
};

function build(spec: Spec, file: string): Widget {
	const kind = Object.keys(spec)[0] as string;
	const make = makers[kind];
	if (!make) throw new Error(`${file}: unknown kind of widget "${kind}"`);
	const widget = make(spec);
	widget.name = String(spec[kind as keyof Spec]);
	if (spec.anchor) widget.anchor = { x: spec.anchor[0], y: spec.anchor[1] };
	if (spec.color) widget.color = parseColor(spec.color);
	if (spec.visible === false) widget.visible = false;
	if (spec.opacity !== undefined) widget.opacity = spec.opacity;
	if (spec.clip) widget.clips = true;
	if (spec.touch !== undefined) widget.touchEnabled = spec.touch;
	widget.spec = spec;
	for (const child of spec.children ?? []) widget.addChild(build(child, file), child.depth ?? 0, child.tag ?? -1);
	return widget;
}

const ALIGN = { start: Align.FlexStart, center: Align.Center, end: Align.FlexEnd, stretch: Align.Stretch };
const JUSTIFY = {
	start: Justify.FlexStart,
	center: Justify.Center,
	end: Justify.FlexEnd,
	between: Justify.SpaceBetween,
};
const EDGES = [Edge.Top, Edge.Right, Edge.Bottom, Edge.Left] as const;

function toYoga(widget: Widget): YogaNode {
	const spec = widget.spec ?? {};
	const node = Yoga.Node.create();
	const button = widget instanceof Button;
	node.setFlexDirection(spec.row !== undefined || button ? FlexDirection.Row : FlexDirection.Column);
	node.setAlignItems(ALIGN[spec.align ?? (button ? "center" : "stretch")]);
	node.setJustifyContent(JUSTIFY[spec.justify ?? (button ? "center" : "start")]);
	if (spec.wrap) node.setFlexWrap(Wrap.Wrap);
	if (spec.gap) node.setGap(Gutter.All, spec.gap);
	sides(spec.padding, (edge, value) => node.setPadding(edge, value));
	sides(spec.margin, (edge, value) => node.setMargin(edge, value));
	const own = widget instanceof Picture ? [widget.width || null, widget.height || null] : [null, null];
	const [width, height] = [spec.size?.[0] ?? own[0], spec.size?.[1] ?? own[1]];
	if (width != null) node.setWidth(width);
	if (height != null) node.setHeight(height);
	if (spec.grow) {
		node.setFlexGrow(spec.grow);
		// Without it a long text pushes its neighbours out instead of wrapping.
		node.setFlexShrink(1);
		node.setFlexBasis(0);
	}
	if (widget instanceof Text) {
		node.setFlexShrink(1);
		node.setMeasureFunc((limit, mode) => {
			const extent = widget.extent(mode === MeasureMode.Undefined ? 0 : limit);
			return { width: mode === MeasureMode.Exactly ? limit : extent.width, height: extent.height };
		});
		return node;
	}
	for (const child of flowing(widget)) node.insertChild(toYoga(child), node.getChildCount());
	return node;
}

function sides(value: Spec["margin"], set: (edge: Edge, value: number) => void): void {
	if (typeof value === "number") set(Edge.All, value);
	else value?.forEach((one, i) => set(EDGES[i] as Edge, one));
}

const flowing = (widget: Widget): Widget[] =>
	(widget.children as Widget[]).filter(
		(child) => child.spec && !child.spec.at && (child.visible || !widget.spec?.live),
	);

function place(widget: Widget, node: YogaNode): void {
	const width = node.getComputedWidth();
	const height = node.getComputedHeight();
	if (widget instanceof Picture) widget.stretch(width, height);
	else if (widget instanceof Text) widget.setBox(width, height);
	else widget.size = { width, height };
	flowing(widget).forEach((child, i) => {
		const solved = node.getChild(i);
		place(child, solved);
		child.x = solved.getComputedLeft() + child.anchorX * child.width;
		child.y = height - solved.getComputedTop() - child.height + child.anchorY * child.height;
	});
	for (const child of widget.children as Widget[]) {
		const at = child.spec?.at;
		if (!at) continue;
		solve(child);
		child.position = { x: at[0], y: at[1] };
	}
}

function solve(root: Widget, size?: Size): void {
	const tree = toYoga(root);
	if (size) {
		tree.setWidth(size.width);
		tree.setHeight(size.height);
	}
	tree.calculateLayout(undefined, undefined, Direction.LTR);
	place(root, tree);
	tree.freeRecursive();
}

beforeDraw.push(() => {
	if (staleBoxes.size === 0) return;
	// The outermost box does it for those inside.
	const boxes = [...staleBoxes].filter((box) => !(box.parent && staleBoxes.has(box.parent as Widget)));
	for (const box of boxes) if (box.alive) solve(box, box.size);
	staleBoxes.clear();
});

const templates = new Map<string, Widget>();

/** The widgets of a layout file, as a fresh copy. */
export function loadLayout(file: string): Widget {
	let template = templates.get(file);
	if (!template) {
		template = read(file);
		templates.set(file, template);
	}
	const copy = template.clone();
	markLayout(copy, file);
	return copy;
}

function read(file: string): Widget {
	const text = files.read(file);
	if (text === null) throw new Error(`${file}: no such layout`);
	let spec: Spec;
	try {
		spec = JSON.parse(text) as Spec;
	} catch (cause) {
		throw new Error(`${file}: ${(cause as Error).message}`);
	}
	const root = build(spec, file);
	spec.size ??= [DESIGN_WIDTH, DESIGN_HEIGHT];
	solve(root);
	if (spec.hang === "top") {
		for (const child of root.children) child.y -= root.height;
		root.height = 0;
	}
	return root;
}
