import { DRAWN } from "../frame";
import type { Paint } from "../paint";
import { pictures } from "../pictures";
import { Widget } from "./widget";

/**
 * A picture from a path. Without a size of its own it takes the file's; with one it is stretched, in nine slices where
 * the picture has insets.
 */
export class Picture extends Widget {
	private _file = "";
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

	override paint(): Paint | null {
		return this._file ? { kind: "picture", file: this._file } : null;
	}

	/** Takes the picture's own size, now and whenever the file changes. */
	fit(): void {
		const size = pictures.size(this._file);
		this.size = size;
		this.fitted = true;
	}
	/** Keeps this size whatever the file. */
	stretch(width: number, height: number): void {
		this.fitted = false;
		this.size = { width, height };
	}

	protected override copy(other: this): void {
		super.copy(other);
		this._file = other._file;
		this.fitted = other.fitted;
	}
}
