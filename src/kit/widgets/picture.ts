import { DRAWN } from "../frame";
import type { Size } from "../geometry";
import type { Insets, Paint } from "../paint";
import { pictures } from "../pictures";
import { Widget } from "./widget";

/**
 * A picture from a path. Without a size of its own it takes the file's; with one it is stretched, in nine slices where
 * the picture has insets.
 */
export class Picture extends Widget {
	private _file = "";
	private _insets: Insets | null = null;
	private fitted = true;

	constructor(file = "") {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this.file = file;
	}

	get file(): string {
		return this._file;
	}
	set file(path: string) {
		if (path === this._file) return;
		this._file = path;
		this.change(DRAWN);
		if (this.fitted) this.fit();
	}
	/** Parts at the edges that do not stretch. Skins know their own. */
	get insets(): Insets | null {
		return this._insets;
	}
	set insets(value: Insets | null) {
		this._insets = value;
		this.change(DRAWN);
	}

	override paint(): Paint | null {
		const { _file: file, _insets: insets } = this;
		if (!file) return null;
		return insets ? { kind: "picture", file, insets } : { kind: "picture", file };
	}

	/** Takes the picture's own size, now and whenever the file changes. */
	fit(): void {
		this.fitted = true;
		this.size = pictures.size(this._file);
	}
	/** Keeps this size whatever the file. */
	stretch(width: number, height: number): void {
		this.fitted = false;
		this.size = { width, height };
	}

	override natural(): Size {
		return this.fitted ? pictures.size(this._file) : this.size;
	}
	override takeBox(width: number, height: number): void {
		const { size, grow } = this.spec ?? {};
		const own = this.natural();
		// A layout that says nothing of the size leaves it to whatever file comes.
		if (!size && !grow && own.width === width && own.height === height) this.fit();
		else this.stretch(width, height);
	}

	protected override copy(other: this): void {
		super.copy(other);
		this._file = other._file;
		this._insets = other._insets;
		this.fitted = other.fitted;
	}
}
