/** The kinds of widgets that a layout can name: how each is made, and which keys it takes besides those of every widget. */

import { TEXT_FACE, TITLE_FACE } from "../fonts";
import type { Insets } from "../paint";
import { getTheme, parseColor } from "../theme";
import { Bar } from "./bar";
import { Button } from "./button";
import { CheckBox } from "./check-box";
import { ClipNode } from "./clip-node";
import { EditBox } from "./edit-box";
import { Fill } from "./fill";
import { Glyphs } from "./glyphs";
import { ListView } from "./list-view";
import { PageView } from "./page-view";
import { Panel } from "./panel";
import { Picture } from "./picture";
import { RichText } from "./rich-text";
import { ScrollView } from "./scroll-view";
import { Slider } from "./slider";
import type { Sides, Spec } from "./spec";
import { TableView } from "./table-view";
import { Text } from "./text";
import type { Widget } from "./widget";

/**
 * `make` builds the widget from its spec, but does not read every key listed beside it: `color`,
 * `clip`, `live`, `hang` and `children` are only permitted here, not applied.
 */
interface Kind {
	make(spec: Spec): Widget;
	keys: readonly (keyof Spec)[];
}

/** A misspelt name must not end as an empty place on the screen. */
function known<T>(all: Record<string, T>, what: string, name: string): T {
	const found = all[name];
	if (!found) throw new Error(`the theme has no ${what} "${name}"`);
	return found;
}
/**
 * Looks the skin up before naming it, so the theme must be set before widgets are made. "bar"
 * becomes "skin/bar".
 */
function skin(name: string): string {
	known(getTheme().skins, "skin", name);
	return `skin/${name}`;
}
/**
 * A skin wins over a file. With neither, the path is empty and a panel paints no ground.
 */
const groundOf = (spec: Spec): string => (spec.skin ? skin(spec.skin) : (spec.file ?? ""));

/**
 * Changes the text it is given and hands it back. `edit` and the "rich" kind pass a throwaway
 * text, just to read its font and colour; the style's shadow and outline go no further there.
 */
function styled(text: Text, name: string): Text {
	const style = known(getTheme().styles, "text style", name);
	text.font = { face: style.face === "title" ? TITLE_FACE : TEXT_FACE, size: style.size, bold: style.bold ?? false };
	text.color = parseColor(style.color);
	text.shadow = style.shadow ?? false;
	if (style.outline) text.setOutline(parseColor(style.outline.color), style.outline.width);
	return text;
}

/**
 * One number counts for all four sides; a list runs top, right, bottom, left, so [0, 14, 0, 14]
 * insets only right and left. Undefined gives null, and then the paint names no insets.
 */
function insetsOf(sides: Sides | undefined): Insets | null {
	if (sides === undefined) return null;
	const [top, right, bottom, left] = typeof sides === "number" ? [sides, sides, sides, sides] : sides;
	return { top, right, bottom, left };
}

/**
 * Returns the type it was given, so that callers can go on setting what only an `EditBox` or a
 * `ScrollView` has.
 */
function grounded<T extends Panel>(made: T, spec: Spec): T {
	made.ground = groundOf(spec);
	made.insets = insetsOf(spec.insets);
	return made;
}

/**
 * The skin is a variant: "red" asks the theme for "button-red", none for "button-main". A button
 * with a file of its own borrows no pressed or disabled picture from the theme.
 */
function button(spec: Spec): Button {
	const made = new Button();
	const name = `button-${spec.skin ?? "main"}`;
	made.ground = spec.file ?? skin(name);
	made.insets = insetsOf(spec.insets);
	// The pressed skin is optional, so it is looked up here first; `skin` would throw for a theme
	// without it.
	made.pressedGround =
		spec.pressed ?? (!spec.file && getTheme().skins[`${name}-pressed`] ? skin(`${name}-pressed`) : "");
	made.disabledGround = spec.disabled ?? (spec.file ? "" : skin("button-off"));
	// Only a missing label leaves the caption out. An empty one still gets a text that code can
	// fill later.
	if (spec.label === undefined) return made;
	const caption = styled(new Text(), spec.style ?? "button");
	caption.align = "center";
	caption.text = spec.label;
	// The layout passes over children that do not flow; without this the caption would get no
	// place in the button.
	caption.flows = true;
	made.addChild(caption);
	return made;
}

/**
 * A file is the filling and stands without a ground. Otherwise both come from the theme, the
 * filling as "bar-green" unless a skin names another.
 */
function bar<T extends Bar>(made: T, spec: Spec): T {
	made.ground = spec.file ? "" : skin("bar");
	made.filling = spec.file ?? skin(`bar-${spec.skin ?? "green"}`);
	made.from = spec.from ?? "left";
	made.percent = spec.percent ?? 0;
	return made;
}

function slider(spec: Spec): Slider {
	const made = bar(new Slider(), spec);
	made.knob.file = skin("tag-gold");
	made.knob.stretch(36, 44);
	return made;
}

function edit(spec: Spec): EditBox {
	const made = grounded(new EditBox(), { skin: "input", ...spec });
	// Never shown: it only resolves the style to a font and a colour for the box.
	const words = styled(new Text(), spec.style ?? "text");
	made.font = words.font;
	made.textColor = words.color;
	made.align = spec.textAlign ?? "left";
	made.placeholder = spec.placeholder ?? "";
	// The box cuts its text to this many signs: with a limit of 3, the label "hello" stays as
	// "hel". 0 cuts nothing.
	made.maxLength = spec.limit ?? 0;
	made.password = spec.password ?? false;
	made.wraps = spec.wrap ?? false;
	made.holds = spec.holds ?? "words";
	made.text = spec.label ?? "";
	return made;
}

function mask(spec: Spec): ClipNode {
	const made = new ClipNode();
	const stencil = new Picture(groundOf(spec));
	// It fills the mask's box.
	stencil.spec = { size: [null, null] };
	stencil.flows = true;
	made.stencil = stencil;
	made.inverted = spec.inverted ?? false;
	made.alphaThreshold = spec.threshold ?? 0;
	return made;
}

/**
 * Without a direction in the spec, the view keeps the one its class starts with.
 */
function scrolling<T extends ScrollView>(made: T, spec: Spec): T {
	if (spec.direction) made.direction = spec.direction;
	return grounded(made, spec);
}

function scroll(spec: Spec): ScrollView {
	const made = scrolling(new ScrollView(), spec);
	const { padding, gap, align, justify, wrap } = spec;
	// These keys arrange the contents, so they go to the inner box and not to the view. `live`
	// also makes the layout leave out hidden children.
	const flow: Spec = { padding, gap, align, justify, wrap, live: true };
	// The layout asks only whether `row` is defined, not what it holds.
	made.inner.spec = spec.direction === "horizontal" ? { row: "", ...flow } : { column: "", ...flow };
	if (spec.inner) made.innerSize = { width: spec.inner[0], height: spec.inner[1] };
	return made;
}

function list(spec: Spec): ListView {
	const made = scrolling(new ListView(), spec);
	// A list stacks its items itself, so the gap goes to the widget and not to the flow of an
	// inner box.
	made.gap = spec.gap ?? 0;
	return made;
}

const GROUND = ["skin", "file", "insets"] as const;
const FLOW = ["padding", "gap", "align", "justify", "wrap"] as const;
const BOX = [...GROUND, ...FLOW, "clip", "live", "hang", "children"] as const;

/**
 * Rows and columns are the same widget. Which way the children run is read from the spec when the
 * box is laid out.
 */
const box: Kind = { make: (spec) => grounded(new Panel(), spec), keys: BOX };

export const KINDS: Record<string, Kind> = {
	row: box,
	column: box,
	panel: { ...box, keys: [...GROUND, "clip", "hang", "children"] },
	image: {
		make(spec) {
			const made = new Picture(groundOf(spec));
			made.insets = insetsOf(spec.insets);
			return made;
		},
		keys: [...GROUND, "color"],
	},
	text: {
		make(spec) {
			const made = styled(new Text(), spec.style ?? "text");
			made.align = spec.textAlign ?? "left";
			made.valign = spec.textValign ?? "middle";
			made.text = spec.label ?? "";
			return made;
		},
		keys: ["label", "style", "color", "textAlign", "textValign"],
	},
	rich: {
		make(spec) {
			const made = new RichText();
			if (spec.style) {
				// Without a style, `plain` stays as `RichText` sets it.
				const { font, color } = styled(new Text(), spec.style);
				made.plain = { font, color };
			}
			made.align = spec.textAlign ?? "left";
			made.gap = spec.gap ?? 0;
			return made;
		},
		keys: ["style", "textAlign", "gap"],
	},
	glyphs: { make: (spec) => new Glyphs(spec.file, spec.label), keys: ["file", "label"] },
	fill: { make: () => new Fill(), keys: ["color"] },
	button: { make: button, keys: [...GROUND, ...FLOW, "pressed", "disabled", "label", "style", "live", "children"] },
	check: {
		make(spec) {
			const made = new CheckBox();
			made.ground = spec.file ?? "res/img/icon/check.png";
			made.tickedGround = spec.ticked ?? "res/img/icon/check_on.png";
			made.selected = spec.selected ?? false;
			return made;
		},
		keys: ["file", "ticked", "selected"],
	},
	bar: { make: (spec) => bar(new Bar(), spec), keys: ["skin", "file", "percent", "from"] },
	slider: { make: slider, keys: ["skin", "percent", "from"] },
	edit: {
		make: edit,
		keys: [...GROUND, "label", "style", "textAlign", "placeholder", "limit", "password", "wrap", "holds"],
	},
	mask: { make: mask, keys: ["skin", "file", "inverted", "threshold", "children"] },
	scroll: { make: scroll, keys: [...GROUND, ...FLOW, "direction", "inner", "children"] },
	list: { make: list, keys: [...GROUND, "direction", "gap", "children"] },
	pages: { make: (spec) => grounded(new PageView(), spec), keys: [...GROUND, "children"] },
	table: { make: (spec) => scrolling(new TableView(), spec), keys: [...GROUND, "direction"] },
};
