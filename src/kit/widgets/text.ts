import { breakLines, type Font, fonts, LINE, TEXT_FACE, widestWord } from "../fonts";
import { DRAWN } from "../frame";
import { BLACK, type Color, type Size } from "../geometry";
import type { Paint } from "../paint";
import { Widget } from "./widget";

export type Align = "left" | "center" | "right";
export type VerticalAlign = "top" | "middle" | "bottom";

/** Letters shrink to this part of their size before a word is cut. */
const SMALLEST = 0.6;
/** One more step, for a word that is still too long. */
const LESS = 0.97;

interface Shape extends Size {
	lines: string[];
	font: Font;
}

/**
 * A text in one style. It is as large as its letters unless it is given a box: then it keeps the width, wraps, and
 * grows in height. A word too long for a line makes the letters smaller.
 */
export class Text extends Widget {
	private _text = "";
	private _font: Font;
	private _outline: { color: Color; width: number } | null = null;
	private _shadow = false;
	private _align: Align = "left";
	private _valign: VerticalAlign = "middle";
	private box: Size = { width: 0, height: 0 };
	/** As drawn. */
	private shape: Shape;
	/** The shape stands in until the box around is laid out, which gives the letters their room. */
	private isRough = false;

	constructor(text = "", size = 24) {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this._font = { face: TEXT_FACE, size };
		this.shape = { lines: [], font: this._font, width: 0, height: 0 };
		this.text = text;
	}

	get text(): string {
		return this._text;
	}
	set text(value: string) {
		if (value === this._text) return;
		this._text = value;
		this.measure();
	}
	/** Top line first. */
	get lines(): readonly string[] {
		return this.shape.lines;
	}
	get font(): Font {
		return this._font;
	}
	set font(value: Font) {
		this._font = value;
		this.measure();
	}
	get fontSize(): number {
		return this._font.size;
	}
	set fontSize(value: number) {
		this.font = { ...this._font, size: value };
	}
	get align(): Align {
		return this._align;
	}
	set align(value: Align) {
		this._align = value;
		this.change(DRAWN);
	}
	get valign(): VerticalAlign {
		return this._valign;
	}
	set valign(value: VerticalAlign) {
		this._valign = value;
		this.change(DRAWN);
	}
	get outline(): { color: Color; width: number } | null {
		return this._outline;
	}
	setOutline(color: Color = BLACK, width = 1): void {
		this._outline = width > 0 ? { color, width } : null;
		this.change(DRAWN);
	}
	/** A soft dark edge below the letters, for texts on pictures. */
	get shadow(): boolean {
		return this._shadow;
	}
	set shadow(value: boolean) {
		this._shadow = value;
		this.change(DRAWN);
	}
	override get color(): Color {
		return super.color;
	}
	/** The letters are drawn in their colour, so that an outline keeps its own. */
	override set color(value: Color) {
		super.color = value;
		this.change(DRAWN);
	}

	override paint(): Paint | null {
		if (this._text.trim() === "") return null;
		const { color, outline, shadow, align, valign } = this;
		const { lines, font } = this.shape;
		return { kind: "text", lines, font, color, outline, shadow, align, valign };
	}

	// ---- room

	/** The letters shrink before the line is broken. Set before the words are. */
	keepsToOneLine = false;

	/** A box to wrap in; 0 leaves that side to the letters. */
	setBox(width: number, height = 0): void {
		if (!this.isRough && width === this.box.width && height === this.box.height) return;
		this.box = { width, height };
		this.measure();
	}
	override takeBox(width: number, height: number): void {
		this.setBox(width, height);
	}
	override natural(limit: number): Size {
		const { width, height } = this.shaped(limit);
		return { width, height };
	}

	private shaped(limit: number): Shape {
		const whole = fonts.width(this._text, this._font) + 2;
		// Most texts fit as they are, and their words need no measuring.
		const widest =
			limit <= 0 || whole <= limit || this.keepsToOneLine ? whole : widestWord(this._text, this._font, limit);
		let font = this._font;
		if (limit > 0 && widest > limit) {
			const smallest = font.size * SMALLEST;
			const shrinkTo = (size: number): void => {
				font = { ...font, size: Math.max(size, smallest) };
			};
			shrinkTo((font.size * limit) / widest);
			// Browsers that give each letter whole pixels don't make it narrower with every size.
			const isCut = (): boolean =>
				(this.keepsToOneLine ? fonts.width(this._text, font) : widestWord(this._text, font, limit)) > limit;
			while (font.size > smallest && isCut()) shrinkTo(font.size * LESS);
		}
		const lines = breakLines(this._text, font, limit);
		return {
			lines,
			font,
			width: Math.ceil(Math.max(0, ...lines.map((line) => fonts.width(line, font)))),
			height: Math.ceil(lines.length * font.size * LINE),
		};
	}

	private measure(): void {
		const { width, height } = this.box;
		this.isRough = width > 0 && this.isLaidOutSoon;
		this.shape = this.shaped(this.isRough ? 0 : width);
		this.size = { width: width || this.shape.width, height: Math.max(height, this.shape.height) };
		this.change(DRAWN);
		// Even within a fixed box the letters may want another one.
		this.reshaped();
	}

	protected override copy(other: this): void {
		super.copy(other);
		this._text = other._text;
		this._font = other._font;
		this._outline = other._outline;
		this._shadow = other._shadow;
		this._align = other._align;
		this._valign = other._valign;
		this.box = other.box;
		this.shape = other.shape;
		// Nobody may lay out what is around the copy.
		if (other.isRough) this.measure();
	}
}
