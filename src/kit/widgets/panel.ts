import { DRAWN } from "../frame";
import type { Paint } from "../paint";
import { Widget } from "./widget";

/** A box with, perhaps, a ground behind its children. */
export class Panel extends Widget {
	private _ground = "";

	/** Path of the picture that fills the box; "" is none. */
	get ground(): string {
		return this._ground;
	}
	set ground(path: string) {
		if (path === this._ground) return;
		this._ground = path;
		this.change(DRAWN);
	}

	override paint(): Paint | null {
		return this._ground ? { kind: "picture", file: this._ground } : null;
	}

	protected override copy(other: this): void {
		super.copy(other);
		this._ground = other._ground;
	}
}
