import { DRAWN } from "../frame";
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

	protected override copy(other: this): void {
		super.copy(other);
		this._ground = other._ground;
	}
}
