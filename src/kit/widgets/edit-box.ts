import { type Font, oneLine } from "../fonts";
import { type Color, type Size, WHITE } from "../geometry";
import type { Node } from "../node";
import type { Touch } from "../touch";
import { Panel } from "./panel";
import { type Align, Text } from "./text";
import type { TouchPhase } from "./widget";

/**
 * What the host does for a box that is being edited. In the browser a real input element lies over the canvas, so that
 * phone keyboards and input methods work; without a browser nothing happens, and `box.type` stands in for the player.
 *
 * For whoever fills it:
 * - `open(box)`: put an input (a textarea if `box.wraps`) over `box.words.worldRect`, with the box's `text`, `font`,
 *   `textColor`, `align` and `password`, and focus it. The box may move: look at the place again before every picture.
 *   While `box.editing` the box draws its ground alone.
 * - The player types: `box.type(input.value, caret)`. Not while an input method composes; the end of the composition counts as
 *   typing. At once, and not with the next frame: the tap that ends it may be on the button that reads the text.
 * - The box keeps no more than `maxLength`, and the game may set `box.text` meanwhile (a chat line is emptied when it is
 *   sent). So before every picture, unless something is being composed, an input that differs from `box.text` takes over
 *   that text.
 * - Return key: `box.finish(true)`. The input lost the focus: `box.finish()`. Both at once as well.
 * - `close(box)`: take the input away. It comes once after every `open`, whoever ended the editing: the player, the game
 *   or a box that left the scene.
 */
export const editBoxes = {
	open: (_box: EditBox): void => {},
	close: (_box: EditBox): void => {},
};

/** "return" follows "ended" when the player ended with the return key. */
type EditEvent = "began" | "changed" | "ended" | "return";
type EditHandler = (event: EditEvent, box: EditBox) => void;

/** What is written there: phones correct words alone, put no capitals into a code, and show digits for a number. */
export type Writing = "words" | "name" | "code" | "number";

/** Between the ground's edge and the letters. */
const PADDING = 12;

/** A field that the player fills in. A tap on it begins the editing. */
export class EditBox extends Panel {
	/** Shows the text, or the placeholder while there is none. */
	readonly words = new Text();
	holds: Writing = "words";
	/** True from "began" to "ended". */
	editing = false;
	private _text = "";
	private _placeholder = "";
	private _maxLength = 0;
	private _password = false;
	private _wraps = false;
	private _textColor: Color = WHITE;
	private _placeholderColor: Color = 0x8a8076;
	private hear: EditHandler = () => {};

	constructor() {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this.touchEnabled = true;
		this.addChild(this.words);
	}

	// ---- what it says

	get text(): string {
		return this._text;
	}
	/** Keeps what fits. Only the player causes events. */
	set text(value: string) {
		this._text = this.fitting(value);
		this.show();
	}
	/** Nothing stands here, and nobody writes: a word that is still composed would take the place of what is put in. */
	get isFree(): boolean {
		return this._text === "" && !this.editing;
	}
	get placeholder(): string {
		return this._placeholder;
	}
	set placeholder(value: string) {
		this._placeholder = value;
		this.show();
	}
	/** Signs that fit, not bytes; 0 is no limit. */
	get maxLength(): number {
		return this._maxLength;
	}
	set maxLength(value: number) {
		this._maxLength = value;
		this.text = this._text;
	}

	private fitting(text: string): string {
		const line = text.replace(/[\r\n]+/g, " ");
		const signs = [...line];
		return this._maxLength > 0 && signs.length > this._maxLength ? signs.slice(0, this._maxLength).join("") : line;
	}

	// ---- how it looks

	/** Dots instead of letters. */
	get password(): boolean {
		return this._password;
	}
	set password(value: boolean) {
		this._password = value;
		this.show();
	}
	/** Whether a long text goes on below. It stays one paragraph: the return key ends the typing here, too. */
	get wraps(): boolean {
		return this._wraps;
	}
	set wraps(value: boolean) {
		this._wraps = value;
		this.clips = value;
		this.words.valign = value ? "top" : "middle";
		this.show();
	}
	get textColor(): Color {
		return this._textColor;
	}
	set textColor(value: Color) {
		this._textColor = value;
		this.show();
	}
	get placeholderColor(): Color {
		return this._placeholderColor;
	}
	set placeholderColor(value: Color) {
		this._placeholderColor = value;
		this.show();
	}
	get font(): Font {
		return this.words.font;
	}
	set font(value: Font) {
		this.words.font = value;
		this.show();
	}
	get align(): Align {
		return this.words.align;
	}
	set align(value: Align) {
		this.words.align = value;
	}

	private show(): void {
		const { words, width, height } = this;
		const room = Math.max(width - PADDING * 2, 1);
		const said = this._password ? "•".repeat([...this._text].length) : this._text;
		const shown = said || this._placeholder;
		words.visible = !this.editing;
		words.color = said ? this._textColor : this._placeholderColor;
		words.setBox(room, this._wraps ? Math.max(height - PADDING * 2, 0) : height);
		words.text = this._wraps ? shown : oneLine(shown, this.font, room);
		words.position = { x: width / 2, y: height - (this._wraps ? PADDING : 0) - words.height / 2 };
	}
	protected override reshaped(): void {
		this.show();
		super.reshaped();
	}

	override natural(): Size {
		return { width: 0, height: 64 };
	}

	// ---- editing

	/** Hears what the player does here. */
	onEdit(handler: EditHandler): this {
		this.hear = handler;
		return this;
	}

	protected override follow(phase: TouchPhase, touch: Touch): void {
		super.follow(phase, touch);
		if (phase === "ended") this.edit();
	}

	/** Begins the editing, as a tap does. */
	edit(): void {
		if (this.editing || !this.running) return;
		this.editing = true;
		this.show();
		editBoxes.open(this);
		this.hear("began", this);
	}

	/** The player changed the text to this one. What is too much goes before the caret: what stands behind it stays. */
	type(text: string, caret = text.length): void {
		const former = this._text;
		const typed = [...text.slice(0, caret)];
		const behind = text.slice(caret);
		const room = this._maxLength > 0 ? Math.max(this._maxLength - [...behind].length, 0) : typed.length;
		this.text = typed.slice(0, room).join("") + behind;
		if (this._text !== former) this.hear("changed", this);
	}

	/** Ends the editing; `byReturn` when the player pressed the return key. */
	finish(byReturn = false): void {
		if (!this.editing) return;
		this.editing = false;
		this.show();
		editBoxes.close(this);
		this.hear("ended", this);
		if (byReturn) this.hear("return", this);
	}

	override exit(): void {
		this.finish();
		super.exit();
	}

	// ---- copies

	protected override owns(child: Node): boolean {
		return child === this.words;
	}
	protected override copy(other: this): void {
		super.copy(other);
		this.words.font = other.font;
		this.words.align = other.align;
		this._text = other._text;
		this._placeholder = other._placeholder;
		this._maxLength = other._maxLength;
		this.holds = other.holds;
		this._password = other._password;
		this._textColor = other._textColor;
		this._placeholderColor = other._placeholderColor;
		this.wraps = other._wraps;
	}
}
