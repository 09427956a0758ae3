import { DRAWN } from "../frame";
import type { Size } from "../geometry";
import type { Ink, Paint } from "../paint";
import { pictures } from "../pictures";
import { Widget } from "./widget";

/** The size of one sign stands in the names of the atlases: "hurtNum33X50.png". */
const SIGN_SIZE = /(\d+)X(\d+)\.\w+$/i;

/** A number in pictures: the atlas holds signs of equal size, "0" first, the others in the order of their codes. */
export class Glyphs extends Widget {
	private _file = "";
	private _text = "";

	/** Without an ink the signs are golden. Another ink shows with the next file or text. */
	constructor(
		file = "",
		text = "",
		public ink?: Ink,
	) {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this._file = file;
		this.text = text;
	}

	get file(): string {
		return this._file;
	}
	set file(path: string) {
		this._file = path;
		this.measure();
	}
	get text(): string {
		return this._text;
	}
	set text(value: string) {
		if (value === this._text) return;
		this._text = value;
		this.measure();
	}

	private measure(): void {
		this.size = this.natural();
		this.change(DRAWN);
	}
	override natural(): Size {
		const named = SIGN_SIZE.exec(this._file);
		const sign = named ? { width: Number(named[1]), height: Number(named[2]) } : pictures.size(this._file);
		return { width: sign.width * [...this._text].length, height: sign.height };
	}
	/** Stays as large as its signs, wherever a layout puts it. */
	override takeBox(): void {}

	override paint(): Paint | null {
		const { _file: file, _text: text, ink } = this;
		return file && text ? { kind: "glyphs", file, text, ...(ink && { ink }) } : null;
	}

	protected override copy(other: this): void {
		super.copy(other);
		this._file = other._file;
		this._text = other._text;
		this.ink = other.ink;
	}
}
