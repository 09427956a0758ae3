/**
 * Reads a layout file into a tree of widgets. A file is read and solved once; every further use is a clone. Whatever is
 * wrong in it is told with the file's and the widget's name, and nothing of it is kept.
 */
import { DESIGN_HEIGHT, DESIGN_WIDTH } from "./director";
import { files } from "./files";
import { told } from "./log";
import { markLayout } from "./node";
import { spareTime } from "./spare-time";
import { parseColor } from "./theme";
import { settle } from "./widgets/flex";
import { KINDS } from "./widgets/kinds";
import { RichText } from "./widgets/rich-text";
import { isSound, SHARED_KEYS, type Spec } from "./widgets/spec";
import { Text } from "./widgets/text";
import type { Widget } from "./widgets/widget";

const templates = new Map<string, Widget>();

/** The widgets of a layout file, as a fresh copy. */
export function loadLayout(file: string): Widget {
	const copy = templateOf(file).clone();
	markLayout(copy, file);
	return copy;
}

function templateOf(file: string): Widget {
	let template = templates.get(file);
	if (!template) {
		template = read(file);
		templates.set(file, template);
	}
	return template;
}

/** Reads the layouts of a folder in spare time, so that what opens them later only copies. */
export function readLayoutsAhead(folder: string): void {
	const layouts = files.list(folder).filter((file) => file.endsWith(".json") && !file.endsWith(".schema.json"));
	spareTime.fill(...layouts.map((file) => () => templateOf(file)));
}

function read(file: string): Widget {
	const text = files.read(file);
	if (text === null) throw new Error(`${file}: no such layout`);
	return told(file, () => {
		const spec = { size: [DESIGN_WIDTH, DESIGN_HEIGHT], ...JSON.parse(text) } as Spec;
		const root = build(spec);
		settle(root);
		checkRoom(root);
		if (spec.hang) hang(root, spec);
		return root;
	});
}

function build(spec: Spec): Widget {
	const kinds = Object.keys(spec).filter((key) => KINDS[key]);
	const word = kinds[0] as keyof Spec;
	const kind = KINDS[word];
	if (!kind || kinds.length > 1) throw new Error(`not one kind of widget: ${JSON.stringify(spec).slice(0, 80)}`);
	const name = String(spec[word]);
	const widget = told(`"${name}"`, () => {
		check(spec, word, kind.keys);
		return dress(kind.make(spec), spec);
	});
	widget.name = name;
	widget.spec = spec;
	for (const child of spec.children ?? []) {
		const made = build(child);
		made.flows = !child.at;
		widget.addChild(made);
	}
	return widget;
}

function check(spec: Spec, kind: keyof Spec, own: readonly (keyof Spec)[]): void {
	for (const [key, value] of Object.entries(spec) as [keyof Spec, unknown][]) {
		if (key !== kind && !own.includes(key) && !SHARED_KEYS.includes(key))
			throw new Error(`a ${kind} takes no "${key}"`);
		if (!isSound(key, value)) throw new Error(`"${key}" cannot be ${JSON.stringify(value)}`);
	}
}

/** What every widget takes. */
function dress(widget: Widget, spec: Spec): Widget {
	if (spec.anchor) widget.anchor = { x: spec.anchor[0], y: spec.anchor[1] };
	if (spec.color) widget.color = parseColor(spec.color);
	if (spec.scale !== undefined) {
		const [across, up] = typeof spec.scale === "number" ? [spec.scale, spec.scale] : spec.scale;
		widget.scaleX = across;
		widget.scaleY = up;
	}
	widget.rotation = spec.rotation ?? 0;
	widget.opacity = spec.opacity ?? 255;
	widget.visible = spec.visible ?? true;
	widget.depth = spec.depth ?? 0;
	widget.tag = spec.tag ?? -1;
	if (spec.clip) widget.clips = true;
	if (spec.touch !== undefined) widget.touchEnabled = spec.touch;
	return widget;
}

/** A text without any width would never be seen, whatever code writes into it. */
function checkRoom(box: Widget): void {
	if (box.spec?.live) return;
	for (const child of box.children as Widget[]) {
		if ((child instanceof Text || child instanceof RichText) && child.flows && child.width === 0)
			throw new Error(`"${child.name}" has no room: give it a label, a size or "grow", or make a box around it "live"`);
		checkRoom(child);
	}
}

/** The origin moves to the upper left corner. Widgets with a place of their own already count from there. */
function hang(root: Widget, { skin, file, live, clip }: Spec): void {
	if (skin || file || live || clip)
		throw new Error("a root that hangs has no box of its own for a ground, live or clip");
	for (const child of root.children as Widget[]) if (child.flows) child.y -= root.height;
	root.height = 0;
}
