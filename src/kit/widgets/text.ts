import { breakLines, type Font, fonts, LINE, TEXT_FACE } from "../fonts";
import { DRAWN } from "../frame";
import { BLACK, type Color } from "../geometry";
import type { Paint } from "../paint";
import { Widget } from "./widget";

export type Align = "left" | "center" | "right";
export type VerticalAlign = "top" | "middle" | "bottom";

/** A text in one style. It is as large as its letters unless it is given a box, in which it then wraps. */
export class Text extends Widget {
	private _text = "";
	private _font: Font = { face: TEXT_FACE, size: 24 };
	private _outline: { color: Color; width: number } | null = null;
	private _shadow = false;
	private box = { width: 0, height: 0 };
	private _align: Align = "left";
	private _valign: VerticalAlign = "middle";
	/** As drawn, top line first. */
	lines: string[] = [];

	constructor(text = "", size = 24) {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this._font = { face: TEXT_FACE, size };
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
		const { lines, font, color, outline, shadow, align, valign } = this;
		return { kind: "text", lines, font, color, outline, shadow, align, valign };
	}

	/** A fixed box to wrap in; 0 leaves that side to the letters. */
	setBox(width: number, height = 0): void {
		this.box = { width, height };
		this.measure();
	}

	/** How large the text is when it may be `width` wide at most (0: no limit). */
	extent(width = 0): { width: number; height: number } {
		const lines = breakLines(this._text, this._font, width);
		return {
			width: Math.ceil(Math.max(0, ...lines.map((line) => fonts.width(line, this._font)))),
			height: Math.ceil(lines.length * this._font.size * LINE),
		};
	}

	private measure(): void {
		this.lines = breakLines(this._text, this._font, this.box.width);
		const natural = this.extent(this.box.width);
		this.size = { width: this.box.width || natural.width, height: this.box.height || natural.height };
		this.change(DRAWN);
		// Even within a fixed box the letters may want another one.
		this.reshaped();
	}

	protected override copy(other: this): void {
		this._font = other._font;
		this._outline = other._outline;
		this._shadow = other._shadow;
		this.box = other.box;
		this._align = other._align;
		this._valign = other._valign;
		this._text = other._text;
		this.lines = other.lines;
		super.copy(other);
	}
}
