import type { Writing } from "./edit-box";
import type { Align, VerticalAlign } from "./text";

/** null leaves a side to the contents or to the box around. */
type Length = number | null;
/** All sides alike, or top, right, bottom, left. */
export type Sides = number | [number, number, number, number];

/**
 * One widget as a layout file writes it. One key is its kind, with the widget's name as value. Which kind takes which
 * keys stands in kinds.ts; res/ui/layout.schema.json tells editors the same.
 */
export interface Spec {
	$schema?: string;

	/** Boxes: children side by side, one below the other, or one over the other (each fills the box or stands in its middle). */
	row?: string;
	column?: string;
	panel?: string;
	image?: string;
	text?: string;
	rich?: string;
	glyphs?: string;
	fill?: string;
	button?: string;
	check?: string;
	bar?: string;
	slider?: string;
	edit?: string;
	mask?: string;
	scroll?: string;
	list?: string;
	pages?: string;
	table?: string;

	// ---- every widget

	size?: [Length, Length];
	/** Share of the room that is left along the box around. */
	grow?: number;
	margin?: Sides;
	/** Across the box around, in place of that box's `align`. */
	self?: "start" | "center" | "end" | "stretch";
	/** Where the widget's anchor stands in the box around, y upwards; takes it out of the flow. */
	at?: [number, number];
	anchor?: [number, number];
	/** Both ways, or across and up; [-1, 1] is a mirror. */
	scale?: number | [number, number];
	/** Degrees, clockwise. */
	rotation?: number;
	visible?: boolean;
	/** 0 to 255. */
	opacity?: number;
	depth?: number;
	tag?: number;
	/** Takes touches. */
	touch?: boolean;

	// ---- boxes

	padding?: Sides;
	gap?: number;
	align?: "start" | "center" | "end" | "stretch";
	justify?: "start" | "center" | "end" | "between";
	wrap?: boolean;
	/** Cuts off what reaches out of the box. */
	clip?: boolean;
	/** Laid out again, within its own box, when that box, a text in it or a visibility changes. Hidden children take no room. */
	live?: boolean;
	/** "top", for the root: its origin is its upper left corner, its children stand at negative y. */
	hang?: "top";
	children?: Spec[];

	// ---- looks

	/** A skin of the theme. Buttons and bars say what follows "button-" or "bar-". */
	skin?: string;
	/** Path of a picture. */
	file?: string;
	/** Parts of the picture at its edges that do not stretch. */
	insets?: Sides;
	/** A button that is held, or cannot be used; a check box that is ticked. */
	pressed?: string;
	disabled?: string;
	ticked?: string;
	/** "#rrggbb". */
	color?: string;

	// ---- texts

	/** What a text, a button or a number says. */
	label?: string;
	/** A text style of the theme. */
	style?: string;
	textAlign?: Align;
	textValign?: VerticalAlign;
	placeholder?: string;
	/** Signs that an edit box takes. */
	limit?: number;
	password?: boolean;
	holds?: Writing;

	// ---- the rest

	/** Of a bar or a slider. */
	percent?: number;
	from?: "left" | "right";
	selected?: boolean;
	/** Which way a view scrolls. */
	direction?: "vertical" | "horizontal" | "both";
	/** Size of what a scroll view scrolls, where its children don't tell. */
	inner?: [number, number];
	/** A mask shows its children where the picture is not. */
	inverted?: boolean;
	threshold?: number;
}

/** Keys that every widget takes. */
export const SHARED_KEYS: readonly (keyof Spec)[] = [
	"$schema",
	"size",
	"grow",
	"margin",
	"self",
	"at",
	"anchor",
	"scale",
	"rotation",
	"visible",
	"opacity",
	"depth",
	"tag",
	"touch",
];

type Check = (value: unknown) => boolean;
const number: Check = (value) => typeof value === "number";
const flag: Check = (value) => typeof value === "boolean";
const listOf =
	(length: number, each: Check): Check =>
	(value) =>
		Array.isArray(value) && value.length === length && value.every(each);
const oneOf =
	(...words: unknown[]): Check =>
	(value) =>
		words.includes(value);
const pair = listOf(2, number);
const sides: Check = (value) => number(value) || listOf(4, number)(value);
const place = oneOf("start", "center", "end", "stretch");

/** Every other key has a text for value. */
const CHECKS: { [K in keyof Spec]: Check } = {
	size: listOf(2, (side) => side === null || number(side)),
	grow: number,
	margin: sides,
	self: place,
	at: pair,
	anchor: pair,
	scale: (value) => number(value) || pair(value),
	rotation: number,
	visible: flag,
	opacity: number,
	depth: number,
	tag: number,
	touch: flag,
	padding: sides,
	gap: number,
	align: place,
	justify: oneOf("start", "center", "end", "between"),
	wrap: flag,
	clip: flag,
	live: flag,
	hang: oneOf("top"),
	children: Array.isArray,
	insets: sides,
	color: (value) => typeof value === "string" && /^#[0-9a-f]{6}$/i.test(value),
	textAlign: oneOf("left", "center", "right"),
	textValign: oneOf("top", "middle", "bottom"),
	limit: number,
	password: flag,
	holds: oneOf("words", "name", "code", "number"),
	percent: number,
	from: oneOf("left", "right"),
	selected: flag,
	direction: oneOf("vertical", "horizontal", "both"),
	inner: pair,
	inverted: flag,
	threshold: number,
};

export const isSound = (key: keyof Spec, value: unknown): boolean =>
	CHECKS[key] ? CHECKS[key](value) : typeof value === "string";
